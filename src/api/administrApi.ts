import { post, list, record } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** A day duty (值日), as the roster has it */
export interface RosterDuty {
  id: Id
  /** The employee's part in it */
  ry_id?: Id | null
  duty_name: string
  duty_place?: string | null
  duty_cont?: string | null
  /** 1 周循环值日, 2 循环值日 */
  duty_type: number
  /** The day, and the hours */
  duty_bag_time: string
  go_time: string
  down_time: string
  /** 1 未值日, 2 已值日, 3 超时已值日, 4 未开始, 5 待值日, 6 超时 */
  duty_state: number
  /** Whether it waits for the user */
  dot?: number | null
  dept_name?: string | null
  post_name?: string | null
  user_name?: string | null
  /** When it was done, with what words and pictures, whose addresses are joined with commas */
  duty_rt_time?: string | null
  remark?: string | null
  picture?: string | null
  /** 0 until somebody has punished it */
  punish?: number | null
  /** 3 值日未达标, 4 虚假值日 */
  duty_punish_type?: number | null
  punish_content?: string | null
  /** In yuan */
  duty_punish?: number | string | null
  /** Picture addresses, joined with commas */
  duty_image_prove?: string | null
}

export interface RosterQuery extends Who {
  pageIndex: number
  pro_id: Id | null
  employee_user_id: Id | null
  /** 1 the user's own, 2 those of subordinates */
  chaType: 1 | 2
}

export interface DutyCompletion {
  id: Id
  /** Picture addresses, joined with commas */
  picture: string
  remark: string
  duty_ry_state: 2
  /** As the list had it */
  duty_state: number
}

export interface DutyPunishment {
  id: Id
  org_id: Id
  /** 3 值日未达标, 4 虚假值日 */
  duty_punish_type: 3 | 4
  punish_content: string
  /** Picture addresses, joined with commas */
  duty_image_prove: string
  /** Who punishes */
  duty_punish_user_id: Id
}

/** count1 is how many of the user's own wait for them. */
export const dutyDayList = list<RosterQuery, ListPage<RosterDuty> & { count1?: number }>(
  '/rest/v1/draloOaDutyService/getDraloOaDutyLowerchaList',
)
export const getdutyDayById = record<{ id: Id }, RosterDuty>('/rest/v1/draloOaDutyService/getDutyParticularsById')
/** Has refused if it answers nothing. */
export const zrXgDuty = post<DutyCompletion>('/rest/v1/draloOaDutyStaffService/updateDraloOaDutyStaffState')
export const getMoneyPush = post<DutyPunishment>('/rest/v1/draloOaDutyRecordService/updateDraloOaDutyRecordById')
/** How many day duties wait for the user */
export const getDurtRedInfo = record<Who, { data: number | string | null }>(
  '/rest/v1/draloOaApprovalrecordService/getdraloOaDutyRedinformation',
)
export const dutyDayListRy = post('/rest/v1/draloOaDutyService/getDraloOaDutyListPage')
export const getPunish = post('/rest/v1/draloOaDutyStaffService/updateDraloOaDutyStaffById')
export const getMoney = post('/rest/v1/draloOaDutySetAmountService/getDraloOaDutySetAmountById')
