import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

/** Screens name the work as its calls do: by the work and its record, or the earlier ones by the record's id alone. */
interface Work {
  pid: Id
  work_detail_id: Id
}
type EitherWork = Work | { id: Id }
interface Punishment {
  /** "true" asks the arranger whether to punish. Otherwise that is decided. */
  itIsPunish1?: 'true' | 'false'
  punishment?: '0' | '1'
  punishment_reason?: string
}

export const work = {
  /** 1 begins with what the user has arranged. */
  'pages/arrangement/indexArrangement': screen<{ current?: 1 }>('工作安排'),
  'pages/arrangement/detailArrangement': screen<Work & { current: number }>('工作安排详情'),
  'pages/arrangement/completed/index': screen('工作安排待完成列表'),
  'pages/arrangement/completed/indexTow': screen('我安排的待完成列表'),
  'pages/arrangement/completed/detailcompleted': screen<{ id: Id }>('工作安排详情'),
  'pages/arrangement/completed/complete': screen<EitherWork & { project_id?: Id }>('完成工作'),
  'pages/arrangement/completed/modifyCompleted': screen<{ id: Id }>('修改时间'),
  'pages/arrangement/completed/besCompleted': screen<{ id?: Id }>('工作安排待完成详情'),
  'pages/arrangement/applyed/index': screen('我的申请'),
  'pages/arrangement/applyed/detaliApplyed': screen<{ id: Id; type?: number }>('工作安排已完成详情'),
  'pages/arrangement/applyed/refuseApplyed': screen('详情'),
  'pages/arrangement/examine/index': screen('待审核'),
  'pages/arrangement/examine/tiemModify': screen('详情'),
  'pages/arrangement/examine/workModify': screen('详情'),
  'pages/arrangement/reviewed/index': screen('已审核'),
  'pages/arrangement/reviewed/detaliReviewed': screen('详情'),
  'pages/arrangement/hang/index': screen('未完成工作'),
  'pages/arrangement/hang/indexTow': screen('我安排的未完成工作'),
  'pages/arrangement/hang/detaliHang': screen<{ id: Id; type?: 1 | 2 }>('工作安排未完成详情'),
  'pages/arrangement/cancellation': screen<Work & Punishment & { org_id?: Id; project_id?: Id; name?: string }>('工作安排取消'),
  'pages/arrangement/hang/upReassignment': screen<EitherWork & Punishment & { org_id: Id; project_id?: Id; name?: string }>(
    '工作安排改派',
  ),
  'pages/arrangement/examineAndApprove': screen<Work & { org_id?: Id; project_id?: Id; punishment_reason?: string }>(
    '工作安排批示',
  ),
  'pages/arrangement/upcompleted/index': screen<{ type?: 1 }>('已完成工作'),
  'pages/arrangement/upcompleted/indexTow': screen('我安排的已完成工作'),
  'pages/arrangement/upcompleted/detailupcompleted': screen<{ id: Id; type?: number }>('详情'),
  'pages/arrangement/newlyAdd': screen('新建工作安排'),
  'pages/mine/waitThingDetail': screen<Work & { current?: number }>('待办事项详情'),
}
