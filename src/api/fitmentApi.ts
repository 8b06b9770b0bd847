import { post, list, record } from './endpoint.ts'
import type { Renovation } from './applyApi.ts'
import type { Id, ListPage } from './types.ts'

/** Where the renovation is: house_type says which of the fields name the place. */
export type RenovatedPlace = Pick<
  Renovation,
  'house_type' | 'renovate_district' | 'renovate_floor' | 'renovate_unit' | 'renovate_house_number' | 'pubilc_name' | 'roomInfo'
>

/** How many items were found 合格, 基本合格 and 不合格 */
interface CheckCounts {
  pass_count?: number | null
  basic_pass_count?: number | null
  not_pass_count?: number | null
}

/** A check of a renovation on site, due or done */
export interface InspectionRecord extends RenovatedPlace, CheckCounts {
  /** The renovation's id */
  id: Id
  /** Who has to check */
  user_id: Id
  room_id: Id
  project_id: Id
  project_name?: string
  /** 14 待巡检, 15 已巡检, 19 待验收, 20 已验收 */
  check_state: number
  /** Of a due check: 1 may be made now, 2 and 4 not yet, 3 is over. */
  type?: number
  /** Of a check that was made: 1 巡检, 2 验收 */
  check_type?: number
  /** The day by which the check is saved and read */
  backend_check_date: string
  /** The post that checks */
  dept_info?: string
  last_record?: { user_name?: string } | null
  renovate_begin_time?: string
  renovate_last_time?: string
  check_time?: string | null
  /** Above 0 is unread. */
  redDotId?: number | null
}

export interface CheckAnswer {
  /** The item */
  pid: Id
  /** 1 合格, 2 基本合格, 3 不合格 */
  check_result: number
  check_remarks: string
  check_images: string | null
}

export interface Inspection {
  pageIndex: 1
  /** In the order of the checklist */
  check_data: CheckAnswer[]
  pro_id: Id
  room_id: Id
  renovate_id: Id
  /** The record's user_id, backend_check_date and kind: 1 巡检, 2 验收 */
  check_user_id: Id
  update_date: string
  check_type: number
}

export interface InspectionDetail extends RenovatedPlace, CheckCounts {
  dept_name?: string | null
  post_name?: string | null
  user_name?: string | null
  renovateTime: string
  record_list?: CheckedItem[] | null
}

export interface CheckedItem {
  check_target: string
  /** 1 合格, 2 基本合格, 3 不合格 */
  check_result: number
  check_remarks?: string | null
  /** Picture addresses, joined with @ */
  check_images?: string | null
}

interface InspectionQuery {
  pageIndex: number
  user_id: Id
  project_id: Id
}

export const getEmployeeInspectionRecord = list<InspectionQuery, ListPage<InspectionRecord>>(
  '/rest/v1/draloOaRenovateService/getEmployeeInspectionRecord',
)
/** The checks that were made of one renovation */
export const getEmployeeInspectionRecordById = list<InspectionQuery & { renovate_id: Id }, ListPage<InspectionRecord>>(
  '/rest/v1/draloOaRenovateService/getEmployeeInspectionRecordById',
)
/** The checklist for 巡检 (1) or 验收 (2). Without an answer nobody may pass a renovation unchecked. */
export const inspFitment = record<{ pageIndex: 1; check_type: number }, Partial<ListPage<{ id: Id; check_target: string }>>>(
  '/rest/v1/draloOaRenovateManageCheckTypeService/getDraloOaRenovateManageCheckType',
)
export const increaseFitment = post<Inspection>(
  '/rest/v1/draloOaRenovateManageCheckRecordService/addDraloOaRenovateManageCheckRecord',
)
/** Takes the backend_check_date, kind and id of the record. */
export const getRenovatRecords = record<{ select_date: string; check_type: number | string; renovate_id: Id }, InspectionDetail>(
  '/rest/v1/draloOaRenovateService/getDraloOaRenovateEmployeeInfo',
)
export const getRenovatDecoration = post('/rest/v1/draloOaRenovateService/getDraloOaRenovatEmployeeDecorationInspection')
export const getData = post('/rest/v1/draloOaRenovateService/getDraloOaRenovateLoggingInformation')
export const getincreaseFitment = post('/rest/v1/draloOaRenovateManageCheckRecordService/getDraloOaRenovateManageCheckRecord')
export { getRenovate as getRenovationAcceptance } from './userApi.ts'
