import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

export const plans = {
  'pages/cycleplan/indexCycle': screen('循环计划'),
  'pages/cycleplan/plan/index': screen('循环计划'),
  'pages/cycleplan/newlyPlan': screen('新建循环计划'),
  'pages/cycleplan/plan/detaliPlan': screen<{ id: Id }>('详情'),
  'pages/cycleplan/plan/editPlan': screen('新建循环计划'),
  'pages/cycleplan/applyes/index': screen('我的申请'),
  'pages/cycleplan/applyes/detailApplyes': screen('详情'),
  'pages/cycleplan/review/index': screen('待审核'),
  'pages/cycleplan/review/xiangqing': screen('详情'),
  'pages/cycleplan/updata/indesUp': screen('已审核'),
  'pages/cycleplan/updata/detailUp': screen('详情'),
  'pages/cycleplan/becompleted/index': screen('我的待完成'),
  'pages/cycleplan/becompleted/indexTow': screen('直属下级待完成'),
  'pages/cycleplan/becompleted/indexThree': screen('全部下级待完成'),
  'pages/cycleplan/becompleted/xiangBe': screen<{ id: Id }>('循环计划待完成详情'),
  'pages/cycleplan/becompleted/completedTime': screen<{ id: Id; name: string; redDot?: number }>('循环计划完成'),
  'pages/cycleplan/theair/indexAr': screen('我的未完成'),
  'pages/cycleplan/theair/indexArTow': screen('直属下级未完成'),
  'pages/cycleplan/theair/indexArThree': screen('全部下级未完成'),
  /** Type 3 is all subordinates' work. */
  'pages/cycleplan/theair/xiangqingAr': screen<{ id: Id; type?: 3 }>('循环计划未完成详情'),
  'pages/cycleplan/success/index': screen('我的已完成'),
  'pages/cycleplan/success/indexTow': screen('直属下级已完成'),
  'pages/cycleplan/success/indexThree': screen('全部下级已完成'),
  /** Type 1 is the user's own work. */
  'pages/cycleplan/success/detailSuccess': screen<{ id: Id; type?: 1 }>('循环计划已完成详情'),
  /** state: 0 待完成, 1 未完成, 2 已完成. type: 0 the user's own, 1 that of direct subordinates, 2 that of all */
  'pages/cycleplan/cycleList': screen<{ state: number; type: number }>('循环计划列表'),
  'pages/cycleplan/cycleDetail': screen<{ state: number; type: number; id: Id; redDot?: number }>('循环计划详情'),
}
