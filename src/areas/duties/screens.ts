import type { RosterDuty } from '../../api/administrApi.ts'
import type { PlannedDay, ShiftPlan, Swap } from '../../api/shiftApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

export const duties = {
  'pages/scheduling/inScheduling': screen('值班'),
  'pages/administration/indexAdmin': screen('值日管理'),
  'pages/administration/detailAdmin': screen<{ id: Id }>('我的下级值日详情'),
  'pages/administration/confirmAdmin': screen<{ id?: Id; showInfo: RosterDuty }>('我的值日'),
  'pages/attendance/shift/shiftAdd': screen('值班调班'),
  'pages/attendance/shift/shiftList': screen('调班记录'),
  'pages/attendance/shift/shiftDetails': screen<{ id: Id }>('调班详情'),
  'pages/shift/shiftList': screen('调班记录'),
  'pages/shift/dutyList': screen('值日调班记录'),
  'pages/shift/dutyList2': screen<{ shiftInfo: Swap }>('值日调班详情'),
  'pages/shift/dutyShiftApply': screen<{ dutyInfo?: Swap }>('值日列表'),
  'pages/shift/shiftApplyList': screen<{ shift_type: number }>('调班审批'),
  'pages/shift/shiftDetail': screen<{ shiftInfo: Swap }>('调班详情'),
  'pages/shift/shiftApply': screen('申请调班'),
  'pages/shift/shiftApply2': screen<{ shiftInfo: Swap }>('调班详情'),
  'pages/shift/frequencyList': screen('调休记录'),
  'pages/shift/frequencyList2': screen('调休申请'),
  'pages/shift/frequencyList3': screen<{ item: Swap }>('调休详情'),
  'pages/shift/frequencyApply': screen<{ timeInfo?: PlannedDay; frequencyInfo?: ShiftPlan }>('排班调休'),
}
