import { post, list, record as read } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** One round along a route, which a plan asks for again and again. */
export interface PatrolRecord {
  id: Id
  /** The plan */
  p_id: Id
  patrol_name: string
  /** 0 待巡逻, 1 巡逻中, 2 已巡逻, 3 未巡逻, 4 巡逻未完成 */
  patrol_state: number
  /** What to do on the way */
  patrol_content?: string | null
  /** How often it comes: every 2 and 小时 */
  patrol_frequency: number | string
  patrol_cycle: string
  /** When it begins: as lists show it, and to the second */
  re_begin_times: string
  re_start_time: string
  /** When it was created */
  re_begin_time: string
  /** How near to a point one must be, in metres. Without it the patrol can't begin. */
  scope?: number | string | null
  /** The post that patrols, whose employees may follow */
  post_id: Id
  post_name?: string | null
  pro_id?: Id | null
  org_id: Id
  /** Who walked it */
  initiate_user_id?: Id | null
  user_name?: string | null
  /** Whether it may be punished as a fake */
  isPunish?: boolean | number | null
  /** 1 is unread. */
  dot?: number
  clockInList?: RecordedPoint[] | null
}

/** What a round needs to begin */
export type PatrolStart = 're_begin_times' | 're_start_time' | 'scope' | 'post_id' | 'pro_id'

/** A round, as the history of its plan lists it */
export interface PastPatrol extends Omit<PatrolRecord, PatrolStart | 'p_id' | 'patrol_name' | 'user_name'> {
  /** Who walked it */
  personnel_name?: string | null
  start_time: string
  end_time?: string | null
}

/** What somebody found at a point */
interface PatrolFinding {
  /** 0 is nothing. */
  problem?: number | null
  /** 0 自行处理, 1 请示汇报, 2 报修处理 */
  handling?: number | null
  specific_location?: string | null
  /** 暂无发现问题 where there was nothing */
  patro_content?: string | null
}

/** A point of a round, which waits for its check-in or has it */
export interface PatrolPoint extends PatrolFinding {
  id: Id
  /** The number by which the map's list calls it */
  rank?: number | string
  /** WGS-84 */
  lng: number | string
  lat: number | string
  /** Who checked in, and when. Empty before. */
  patrol_user_id?: Id | null
  patrol_time?: string | null
  /** From when on the point could be visited */
  begin_time?: string | null
  problemCount?: number
  /** Picture addresses, joined with commas */
  patro_image?: string | null
}

/** The same among the records of a round */
export interface RecordedPoint extends PatrolPoint {
  record_id: Id
  /** Its number along the route, from 1 */
  sort: number
}

/** What happened at a place in one round */
export interface PatrolHistoryRow extends PatrolFinding {
  /** Empty where nobody came */
  user_id?: Id | null
  user_name?: string | null
  /** The codes of PatrolRecord */
  patrol_state: number
  begin_time?: string | null
  start_time?: string | null
  patrol_time?: string | null
  /** Picture addresses, joined with commas */
  images?: string | null
  /** Of the repair: 1 客服待接单, 2 客服待派单, 3 维修待接单, 4 待维修, 5 维修中, 6 维修已完成 */
  status?: number | null
  /** Who repaired it */
  take_orders?: string | null
  DraloOaTakePhotosOrderRecord?: {
    completeTime?: string | null
    completeContent?: string | null
    /** Picture addresses, joined with commas */
    completeImage?: string | null
  } | null
}

export interface PatrolProblem {
  /** The point */
  id: Id
  patrol_user_id: Id
  /** 0 自行处理, 1 请示汇报, 2 报修处理 */
  handling: number
  specific_location: string
  patro_content: string
  /** Picture addresses, joined with commas */
  patro_image: string
  problem: 1
  /** 1 tells the superior. */
  isReport: number
  /** 1 shows it to owners. */
  isPublicity: number
  /** 0 不文明公示, 1 文明公示, which is made if the type is 1 */
  record_civilization: number
  record_civilization_type: number
}

interface PlaceQuery {
  pageIndex: number
  pageSize: number
  lng: number | string
  lat: number | string
}

// Rounds

/** clock_in 1 lists what the user still has to walk. */
export const patrolRecord = list<Who & { pageIndex: number; clock_in: 1 | null }, ListPage<PatrolRecord>>(
  '/rest/v1/draloOaPatrolRecordService/employeesPatrol',
)
export const getPatrolList = patrolRecord
/** All rounds of a plan */
export const getPatrolStayListPage = list<{ pageIndex: number; patrol_id: Id }, ListPage<PastPatrol>>(
  '/rest/v1/draloOaPatrolRecordService/getDraloOaPatrolRecordListPage',
)
export const getPatrolRecord = read<
  { recordId: Id },
  { patrolFrequency?: number | string; patrolCycle?: string; postName?: string; beginTime?: string }
>('/rest/v1/draloOaPatrolRecordService/getPatrolRecord')
export const getPatrolFollow = list<{ post_id: Id; user_id: Id }, ListPage<{ sys_user_id: Id; employee_name: string }>>(
  '/rest/v1/draloOaPatrolRecordService/getPatrolFollowUserId',
)
export const sndToPatrol = post<{ patrol: 'start'; record_id: Id; user_id: Id; follow_user_id: Id | null }>(
  '/rest/v1/draloOaPatrolRecordService/startedAndEndToPatrol',
)
/** Punishes a round as a fake. Takes picture addresses, joined with commas. */
export const shamPunish = post<{ recordId: Id; orgId: Id; userId: Id; punish_content: string; punish_img: string }>(
  '/rest/v1/draloOaPatrolRecordService/updatePatrolRecordPunish',
)
export const getPatrolStayList = post('/rest/v1/draloOaPatrolRecordService/getDraloOaPatrolRecordListPageByCondition')
export const record = post('/rest/v1/draloOaPatrolRecordService/record')

// Points

/** In the order of the route */
export const getPatrolClockInfo = list<{ record_id: Id }, ListPage<PatrolPoint>>(
  '/rest/v1/draloOaPatrolClockInService/getPatrolClockInfo',
)
export const setInThePatrolSpot = post<{ id: Id; patrol_user_id: Id; patro_content: '暂无发现问题'; problem: 0 }>(
  '/rest/v1/draloOaPatrolClockInService/punchInThePatrolSpot',
)
export const discoveryOfPatrolIssues = post<PatrolProblem>('/rest/v1/draloOaPatrolClockInService/discoveryOfPatrolIssues')
/** The problems at a place */
export const getIssRecord = list<PlaceQuery, ListPage<PatrolHistoryRow>>(
  '/rest/v1/draloOaPatrolClockInService/getDraloOaPatrolClockHistoryIssueRecord',
)
/** All check-ins at a place */
export const getClockHistory = list<PlaceQuery, ListPage<PatrolHistoryRow>>(
  '/rest/v1/draloOaPatrolClockInService/getDraloOaPatrolClockHistoryIssue',
)
export const getClockInByRecordId = post('/rest/v1/draloOaPatrolClockInService/getDraloOaPatrolClockInByRecordId')
export const getCondition = post('/rest/v1/draloOaPatrolClockInService/getDraloOaPatrolClockInListPageByCondition')
