/*
 * Adds a menu item that opens the billing page.
 */
import { addToMenu } from '../menu.ts'

addToMenu({ id: 45, menuId: 1206, text: '开票信息', url: 'pages/mine/billing', icon: 'index/fapiao-icon' })
