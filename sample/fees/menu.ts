import { addToMenu } from '../menu.ts'

addToMenu({
  id: 13,
  menuId: 573,
  text: '现场收费',
  url: 'pages/charge/indexCharge',
  icon: 'index1/swyf',
  parts: ['物业费', '车位费', '水电费', '冷暖费'],
})
