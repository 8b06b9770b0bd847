import type { IncidentReport } from '../../api/eventApi.ts'
import type { LawsuitRecord } from '../../api/reimApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

export const incidents = {
  'pages/complaint/complaintindex': screen('检举揭发'),
  'pages/complaint/complaintList': screen('投诉列表'),
  'pages/complaint/continue': screen('被投诉人'),
  'pages/complaint/detailcomplaint': screen<{ id: Id }>('详情'),
  'pages/event/eventReport': screen<{ type?: number }>('事件报告'),
  'pages/event/eventDetail': screen<{ item: IncidentReport; current: number }>('事件报告详情'),
  'pages/event/InstructionsList': screen<{ item: IncidentReport }>('事件报告批示'),
  'pages/event/newEvent': screen('新增事件报告'),
  'pages/litigation/index': screen<{ type?: number }>('诉讼管理'),
  'pages/litigation/detail': screen<{ item: LawsuitRecord }>('诉讼详情'),
}
