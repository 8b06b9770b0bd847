/*
 * Adds the entry for arranged work to the menu.
 */
import { addToMenu } from '../menu.ts'

addToMenu({
  id: 1,
  menuId: 539,
  text: '工作安排',
  url: 'pages/arrangement/indexArrangement',
  icon: 'index3/dn',
  parts: ['我安排的工作', '待审核'],
})
