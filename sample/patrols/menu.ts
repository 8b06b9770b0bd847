import { addToMenu } from '../menu.ts'

addToMenu(
  {
    id: 29,
    menuId: 850,
    text: '巡逻管理',
    url: 'pages/patrol/patrolIndex',
    icon: 'img/img/xlz',
    parts: ['巡逻点位', '历史问题'],
  },
  { id: 28, menuId: 834, text: '设备保养', url: 'pages/facilities/myFacilities', icon: 'index/equipment' },
  { id: 280, menuId: 1207, text: '下级保养', url: 'pages/facilities/facilitiesIndex', icon: 'index/equipment' },
  { id: 9, menuId: 513, text: '装修巡检', url: 'pages/fitment/pollingFitment', icon: 'index1/fitment1' },
)
