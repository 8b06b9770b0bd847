import { addToMenu } from '../menu.ts'

addToMenu(
  { id: 22, menuId: 489, text: '我的仓库', url: 'pages/mine/goods', icon: 'index1/wupin' },
  { id: 33, menuId: 661, text: '失物招领', url: 'pages/lostarticle/lostarticleIndex', icon: 'index1/notice' },
)
