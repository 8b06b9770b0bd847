/*
 * Registers, for pages of recurring work, the parameters with which they open as examples.
 */
import { openWith } from '../examples.ts'

// The ids follow the order of the examples in the store, where works are numbered from 2301 and
// plans from 2201. There 2301 is today's lobby round, 2305 yesterday's missed one and 2307 a
// finished one, so reordering them would open the wrong state.
openWith({
  'pages/cycleplan/cycleList': { state: 0, type: 0 },
  'pages/cycleplan/cycleDetail': { state: 0, type: 0, id: 2301 },
  'pages/cycleplan/becompleted/completedTime': { id: 2301, name: '大厅巡检' },
  'pages/cycleplan/becompleted/xiangBe': { id: 2301 },
  'pages/cycleplan/theair/xiangqingAr': { id: 2305 },
  'pages/cycleplan/success/detailSuccess': { id: 2307 },
  'pages/cycleplan/plan/detaliPlan': { id: 2201 },
})
