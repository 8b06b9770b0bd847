import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 12, menuId: 773, text: '抄水表', url: 'pages/watthour/index', icon: 'index1/csb' },
  { id: 16, menuId: 780, text: '抄电表', url: 'pages/meter/index', icon: 'index1/watthour' },
)
