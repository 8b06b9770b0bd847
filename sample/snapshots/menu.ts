/*
 * Adds the clap index page to the menu on loading.
 */
import { addToMenu } from '../menu.ts'

addToMenu({ id: 34, menuId: 1107, text: '随手拍', url: 'pages/clap/clapIndex', icon: 'index1/suishoupai' })
