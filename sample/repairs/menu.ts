/*
 * Adds three entries to the menu, each with its page address and icon, as the module loads.
 */
import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 6, menuId: 1100, text: '报修接单', url: 'pages/repair/index', icon: 'index3/bxdjd', parts: ['业主室内维修'] },
  { id: 3, menuId: 1101, text: '代报修', url: 'pages/repair/replaceRepair', icon: 'index1/baoxui' },
  { id: 4, menuId: 1108, text: '公区待处理', url: 'pages/withyou/pending', icon: 'index/suishoupai-icon' },
)
