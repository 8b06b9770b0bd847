import type { DepositRefundApplication, RenovationApplication } from '../../api/applyApi.ts'
import type { MaintenanceTask } from '../../api/eventApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screen.ts'
import type { DueCheck } from './renovations.ts'

export const patrols = {
  'pages/fitment/pollingFitment': screen('装修巡检'),
  'pages/fitment/inspectionFitment': screen<DueCheck>('装修现场管理巡查'),
  'pages/fitment/inspectionFitment2': screen<{ id: Id; backend_check_date: string; check_type?: number }>('装修检查记录'),
  'pages/mine/apply/renovation': screen('装修审批'),
  'pages/mine/apply/house_depost': screen<{ flag?: 1 | 2 }>('装修退款审批'),
  'pages/mine/apply/renovationInfo': screen<{ item: DepositRefundApplication; project_id: Id }>('装修退款审批详情'),
  'pages/mine/apply/renovationdetail': screen<{ item: RenovationApplication; project_id: Id }>('装修审批详情'),
  'pages/pendings/approvals': screen('装修待审批'),
  'pages/facilities/facilitiesIndex': screen('设备设施保养'),
  'pages/facilities/facilitiesDetail': screen<{ item: MaintenanceTask }>('设备设施维护保养详情'),
  'pages/facilities/confirmFacilites': screen<{ record_id: Id; equipment_name: string; equipment_type?: number }>('设备设施保养'),
  'pages/facilities/myFacilities': screen('设备设施待保养'),
  'pages/patrol/patrolIndex': '巡逻管理',
  'pages/patrol/patrolDetail': '巡逻记录',
  'pages/patrol/handleproblems': '巡逻中发现的问题',
  'pages/patrol/patrolRecord': '历史问题',
  'pages/patrol/detailPatol': '巡逻点位纪录',
  'pages/patrol/certificatePatrol': '开始巡逻',
  'pages/patrol/patrolMap': '巡逻管理',
  'pages/patrol/patrolHistoryIndex': '历史巡逻记录',
}
