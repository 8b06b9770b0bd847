/*
 * Puts the page for day duties into the menu when loaded.
 */
import { addToMenu } from '../menu.ts'

addToMenu({ id: 17, menuId: 689, text: '值日管理', url: 'pages/administration/indexAdmin', icon: 'pb' })
