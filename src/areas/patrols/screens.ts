import type { DepositRefundApplication, RenovationApplication } from '../../api/applyApi.ts'
import type { MaintenanceTask, Subordinates } from '../../api/eventApi.ts'
import type { PatrolPoint, PatrolRecord, PatrolStart, RecordedPoint } from '../../api/patrolApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'
import type { DueCheck } from './renovations.ts'

/** A round from any list: the history of its plan doesn't tell what it needs to begin. */
export type Round = Omit<PatrolRecord, PatrolStart> & Partial<PatrolRecord>

/** A point of a round that is being walked, about which somebody reports a problem */
export interface ReachedPoint {
  /** Its place along the route, from 0 */
  index: number
  /** How many points the route has */
  len: number
  pro_id?: PatrolRecord['pro_id']
  itemData: PatrolPoint & { title: string; longitude2: number; latitude2: number }
}

/** What stands above the history of a point: how often the patrol comes, whose post it is, and when it was created */
export interface PatrolHead {
  pl?: string
  gw?: string | null
  cjTime?: string
}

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
  /** Without subordinates it is due from the user. */
  'pages/facilities/facilitiesDetail': screen<{ item: MaintenanceTask; subordinates?: Subordinates }>('设备设施维护保养详情'),
  'pages/facilities/confirmFacilites': screen<{ id: Id; record_id: Id; equipment_name: string; equipment_type?: number }>(
    '设备设施保养',
  ),
  'pages/facilities/myFacilities': screen('设备设施待保养'),
  'pages/patrol/patrolIndex': screen('巡逻管理'),
  'pages/patrol/patrolDetail': screen<{ item: { item: Round } }>('巡逻记录'),
  'pages/patrol/handleproblems': screen<{ item: ReachedPoint; flag?: string }>('巡逻中发现的问题'),
  'pages/patrol/patrolRecord': screen<{ item: ReachedPoint }>('历史问题'),
  'pages/patrol/detailPatol': screen<{ item: RecordedPoint; index: number; obj?: PatrolHead }>('巡逻点位纪录'),
  'pages/patrol/certificatePatrol': screen<{ item: { item: PatrolRecord } }>('开始巡逻'),
  /** mine is 1 for those whose task it is: they are checked in on the way. Others only look. */
  'pages/patrol/patrolMap': screen<{ item: { item: Round }; mine?: 1 }>('巡逻管理'),
  'pages/patrol/patrolHistoryIndex': screen<{ item: Pick<PatrolRecord, 'p_id' | 'patrol_name'> }>('历史巡逻记录'),
}
