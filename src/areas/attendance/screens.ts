import type { SubordinateResignation } from '../../api/quitApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

/** What only the lists say of a resignation: those of the superiors both, the applicant's own the type */
export type ResignationFacts = Partial<Pick<SubordinateResignation, 'byUserInfo' | 'dimission_type'>>

export const attendance = {
  'pages/attendance/daka/index': screen('打卡'),
  'pages/attendance/clockIn/index': screen('打卡'),
  'pages/attendance/clockIn/index2': screen('值班打卡'),
  'pages/attendance/quit/quitsubmission': screen('离职记录'),
  'pages/attendance/quit/quitsubmission2': screen('申请离职'),
  'pages/attendance/quit/quitDetail': screen<{ id: Id; type?: 1; item?: ResignationFacts }>('离职详情'),
  'pages/attendance/quit/quitList': screen('离职审批'),
  'pages/attendance/quit/quitApplication': screen('离职申请记录'),
  'pages/attendance/clockIn/workattend': screen('考勤'),
  'pages/attendance/daka/index2': screen('值班打卡'),
  'pages/attendance/daka/result': screen<{ type?: number; time: string; status?: number }>(''),
  'pages/attendance/attendance/index': screen('考勤统计'),
  'pages/attendance/attendance/staff': screen('考勤统计'),
  'pages/attendance/attendance/staffList': screen(''),
  'pages/apply/apply': screen('请假记录'),
  'pages/apply/applyAdd': screen('请假记录'),
  'pages/apply/applyAdd2': screen('申请请假'),
  'pages/apply/applyDatetime': screen('选择请假时间'),
  'pages/apply/buka': screen('补卡记录'),
  'pages/apply/buka2': screen('申请补卡'),
  'pages/apply/buka3': screen<{ approvalrecord_id: Id }>('补卡详情'),
  'pages/apply/quit': screen('离职列表'),
  'pages/apply/quitAdd': screen('增加离职人员'),
  'pages/apply/quitDetail': screen<{ id: Id }>('列表点击详情'),
  'pages/apply/approval': screen('审批'),
  'pages/apply/applyAgree': screen('确认同意'),
  'pages/apply/approvalDetail': screen<{ repairsId: Id; id?: Id; type?: number }>('详情'),
  'pages/apply/applyDetail': screen<{ id: Id }>('详情'),
  'pages/approval/indexApproval': screen<{ flag: 1 | 2 }>('考勤审批'),
  'pages/approval/dataliDaishenpi': screen<{ approvalrecord_id: Id; type?: string; source?: 1 | 2 }>('考勤审批详情'),
}
