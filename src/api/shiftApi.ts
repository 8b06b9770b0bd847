import { find, list, post, record } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

// Swaps of all kinds: a duty (值班), a day duty (值日), or a day of the shift plan that becomes one of rest or work

export interface Swap {
  id: Id
  /** The applicant. Among the user's own days of the shift plan, nobody is named. */
  user_id?: Id
  user_name?: string
  /** 1 a duty, 2 a day duty, 3 a working day, 4 a day of rest */
  shift_type: number
  /** 0 待审批, 1 已通过, 2 已拒绝 */
  shift_state: number
  /** Who decides: the colleague, or for a day of the shift plan a superior */
  by_user_id?: Id | null
  by_user_name?: string | null
  by_user_dept_name?: string | null
  by_user_post_name?: string | null
  passiveImg?: string | null
  /** The duty */
  beonDutyInfo?: { beonduty_name: string } | null
  /** The day duty, by which getDutyInfo finds it */
  p_id?: Id | null
  /** 2024-05-06 08:00:00 */
  beginTime?: string | null
  /** When it was decided */
  updateTime?: string | null
  /** What the applicant gives, and what they get. Both begin with the day. */
  active_time?: string | null
  passive_time?: string | null
  shift_reason?: string | null
  /** Picture addresses, joined with commas */
  shift_image?: string | null
  check_remark?: string | null
  /** An unread mark, unless it is empty or 0 */
  remind_id?: Id | null
}

/** Asks for the user's own by user_id, for what they decide by by_user_id, and for all subordinates' without either. */
export interface SwapQuery {
  pageIndex: number
  /** The company, under either name */
  org_id?: Id
  orgId?: Id
  user_id?: Id
  by_user_id?: Id | null
  /** null, with rest 1, for days of the shift plan */
  shift_type: number | string | null
  rest?: 1
}

export interface SwapDecision {
  id: Id
  /** 1 agrees, 2 refuses */
  shift_state: number
  check_remark: string
}

export const getShiftList = list<SwapQuery, ListPage<Swap>>('/rest/v1/draloOaShiftService/getDraloOaShiftListPage')
export const getDutyshift = getShiftList
/** Decides any swap. */
export const approval = post<SwapDecision>('/rest/v1/draloOaShiftService/updateDraloOaShift')
/** Decides that of a day duty. */
export const checkShift = post<SwapDecision>('/rest/v1/draloOaShiftService/checkShiftInfo')
/** Revokes a swap. */
export const deleteDraloOaShift = post<{ id: Id; user_id: Id; orgId: Id }>('/rest/v1/draloOaShiftService/deleteDraloOaShift')

// Duties and day duties

interface NewSwap {
  orgId: Id
  user_id: Id
  by_user_id: Id
  beonduty_id: Id
  active_time: string
  passive_time: string
  shift_reason: string
}

export interface DutySwap extends NewSwap {
  /** Picture addresses, joined with commas */
  shift_image: string | null
}

export interface DayDutySwap extends NewSwap {
  /** The colleague */
  user_name: string
  shift_type: 2
  shift_state: 0
}

export interface SwapPartner {
  user_id: Id
  user_name: string
}

/** A date on which somebody has a duty */
export interface DutyDate {
  /** For people to read */
  time1: string
  go_time: string
  out_time: string
}

export interface DayDuty {
  id: Id
  p_id?: Id | null
  duty_id: Id
  duty_name: string
  duty_place?: string | null
  duty_cont?: string | null
  /** 2024-05-06, from 08:00 to 09:00 */
  duty_time: string
  go_time: string
  down_time: string
}

export const addShift = post<DutySwap | DayDutySwap>('/rest/v1/draloOaShiftService/addDraloOaShift')
export const getDutyList = list<Who, ListPage<{ id: Id; beonduty_name: string }>>(
  '/rest/v1/draloOaShiftService/getDutyListByEmployeeApp',
)
export const startTimeList = list<{ beonduty_id: Id; user_id: Id }, ListPage<DutyDate>>(
  '/rest/v1/draloOaShiftService/getFutureDutyDate',
)
export const getFutureDutyList = startTimeList
/** Who else has the duty */
export const getApplyChangeEmployee = list<{ beonduty_id: Id; user_id: Id }, ListPage<SwapPartner>>(
  '/rest/v1/draloOaShiftService/getFutureDuty',
)
/** Some answers are the bare list. */
export const getDraloOaDutyByUserId = find<Who, Partial<ListPage<DayDuty>> | DayDuty[]>(
  '/rest/v1/draloOaDutyService/getDraloOaDutyByUserId',
)
export const getDutyInfo = record<{ id: Id }, DayDuty>('/rest/v1/draloOaDutyService/getDraloOaDutyById')
/** Who could take the day duty. duty_id is the id of its row. */
export const getDutyUserList = list<{ user_id: Id; duty_id: Id }, ListPage<SwapPartner>>(
  '/rest/v1/draloOaShiftService/getUserInfoListByDuty',
)
/** The day duties that a colleague could give for one: beonduty_id is its duty_id, start_time its day. */
export const getDutyFutureList = list<
  { user_id: Id; orgId: Id; beonduty_id: Id; start_time: string },
  ListPage<Pick<DayDuty, 'duty_time' | 'go_time' | 'down_time'>>
>('/rest/v1/draloOaShiftService/getDutyFutureList')
export const getDutyshiftList = post('/rest/v1/draloOaShiftService/getEmployeeBeondutyByld')
export const getUserList = post('/rest/v1/draloOaShiftService/getDutyUserInfoList')
export const getApplyNameList = post('/rest/v1')

// Days of the shift plan

export interface ShiftPlan {
  id: Id
  /** The employee */
  user_name: string
  frequency_name?: string | null
  position_remark?: string | null
  work_time?: string | null
  post_name?: {
    org_name?: string | null
    pro_name?: string | null
    dept_name?: string | null
    post_name?: string | null
  } | null
}

export interface PlannedDay {
  /** 2024-05-06 */
  frequency_time: string
  /** "0" is a working day, "1" one of rest. */
  frequency_state: number | string
}

export interface DayMove {
  orgId: Id
  user_id: Id
  /** The shift plan */
  p_id: Id
  active_time: string
  passive_time: string
  /** 3 from a working day, 4 from a day of rest */
  shift_type: 3 | 4
  shift_state: 0
  shift_reason: string
  /** Picture addresses, joined with commas */
  shift_image?: string
  by_user_id: null
  user_name: null
}

/** The days ahead, or those for which the day start_time can be given */
export const getFutureFrequencyList = record<
  { user_id: Id; org_id?: Id; start_time?: string },
  { frequencyList?: PlannedDay[] | null; frequencyInfo?: ShiftPlan | null }
>('/rest/v1/draloOaShiftService/getFutureFrequencyList')
export const addFrequencyShiftApply = post<DayMove>('/rest/v1/draloOaShiftService/addFrequencyShiftApply')

// The user's own raises. Amounts are in yuan.

export interface OwnRaise {
  id: Id
  /** The pay before it */
  total_wages: number | string
  approver_money: number | string
  begin_time: string
  /** 0 待审批, 1 已通过, 2 已拒绝 */
  latest_approver_state: number
}

export interface OwnRaiseDetail extends Omit<OwnRaise, 'id' | 'total_wages'> {
  content?: string | null
  composition_salary?: PayStructure | null
  approval_list?: OwnRaiseStep[] | null
}

export interface OwnRaiseStep {
  ause_portrait?: string | null
  approval_user_name: string
  /** The approver's post */
  approval_user_info?: string | null
  approver_time?: string | null
  /** 0 待审批, 1 已审批, 2 已拒绝 */
  approver_state: number
}

/** The pay before the raise */
export interface PayStructure {
  /** 基本薪资 */
  salary_basic_salary?: number | string | null
  /** 总计薪酬 */
  salary_total_salary?: number | string | null
  /** 津贴 */
  salary_post_subsidy?: number | string | null
  /** 全勤 */
  salary_total_management_system?: number | string | null
  /** 餐补 */
  salary_meal_cost?: number | string | null
  /** 话补 */
  salary_phone_cost?: number | string | null
  /** 交补 */
  salary_traffic_cost?: number | string | null
  /** 住房 */
  salary_housing_subsidy?: number | string | null
  /** 绩效 */
  salary_performance_salary?: number | string | null
  /** 加班 */
  salary_overtime_cost?: number | string | null
  /** 奖金 */
  salary_bonus?: number | string | null
  /** 社保 */
  salary_employee_sicial_money?: number | string | null
  /** 个税 */
  salary_person_income_tax?: number | string | null
  /** 公积金 */
  salary_employee_reserve_money?: number | string | null
}

export const getApprovalList = list<Who, ListPage<OwnRaise>>('/rest/v1/draloOaRaiseApprovalService/geMyRaiseApprovalListAll')
export const geMyApplicationDetails = record<Who & { id: Id }, { data?: OwnRaiseDetail | null }>(
  '/rest/v1/draloOaRaiseApprovalService/geMyApplicationDetails',
)
