/*
 * Adds two menu entries for recurring work, the works themselves and the list of plans, under one
 * shared menuId.
 */
import { addToMenu } from '../menu.ts'

addToMenu(
  {
    id: 2,
    menuId: 622,
    text: '循环计划',
    url: 'pages/cycleplan/indexCycle',
    icon: 'index3/pectd',
    parts: ['我的待完成', '下级待完成'],
  },
  { id: 46, menuId: 622, text: '计划一览', url: 'pages/cycleplan/plan/index', icon: 'index3/pectd' },
)
