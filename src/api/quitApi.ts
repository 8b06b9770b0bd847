import { post, list, record } from './endpoint.ts'
import type { ApprovalStep, EmployeePost, Id, ListPage } from './types.ts'

export interface ResignationStep extends ApprovalStep {
  approvalPostList?: EmployeePost[]
}

/** A resignation, as its applicant lists it. */
export interface ResignationApplication {
  id: Id
  applicant_user_name: string
  /** 0 待审批, 1 审批中, 2 已通过, 3 已拒绝, 4 closed */
  applicant_state: number
  /** 离职 or 合同到期 */
  dimission_type: string
  dimission_content: string
  begin_time: string
  approvalList?: ResignationStep[]
  /** 0 until the employee has left */
  dimission_state: number
  /** 1 once the applicant has forced the departure */
  mandatory_dimission: number
  /** An unread mark, unless it is 0 */
  red_dot?: number
  remind_id?: Id | null
}

/** The applicant's pay, in yuan */
export interface SalaryInfo {
  /** 应发工资 */
  shouldSendMoney2: number | string
  /** 基本工资 */
  salary_basic_salary: number | string
  /** 其它补助 */
  otherSubsidies: number | string
  /** 社保扣除 */
  socialSecuritySum: number | string
  /** 加班费 */
  salary_overtime_cost: number | string
  /** 奖金 */
  salary_bonus: number | string
}

/** A resignation by itself. It has the id by which it was asked for. */
export interface ResignationDetail extends Omit<ResignationApplication, 'id' | 'dimission_type' | 'dimission_state'> {
  dimission_state?: number
  applicant_user_id: Id
  head_portrait?: string
  org_id?: Id
  org_name?: string
  dept_name?: string
  post_name?: string
  /** 0 待审批, 1 已通过, 2 已拒绝 */
  approval_state: number
  /** Who may decide now, and their step, which the decision names */
  approval_user_id?: Id | null
  p_id?: Id | null
  /** The day of departure. Only the date counts. */
  dimission_time?: string
  /** Picture addresses, joined with commas */
  dimission_image?: string | null
  /** Whether the day has come on which the applicant may confirm the departure */
  confirm: boolean
  salaryInfo?: SalaryInfo | null
}

/** A resignation, as the applicant's superiors list it. */
export interface SubordinateResignation {
  id: Id
  employee_name: string
  /** 0 待审批, 1 已通过, 2 已驳回 */
  approval_state: number
  /** Colours the type: 1 green, 2 red, 3 orange, 4 blue, 5 grey */
  resignation_type: number
  dimission_type: string
  dimission_content: string
  begin_time: string
  byUserInfo?: { byUserPostList?: EmployeePost[] }
}

export interface SubordinateResignationQuery {
  pageIndex: number
  org_id: Id
  approval_user_id: Id
  /** 1 what waits for the user's decision, 2 what all subordinates filed */
  dataType: number
  pro_id: null
  approval_state: null
}

export interface ResignationDecision {
  /** The approver's step, p_id */
  id: Id
  /** 1 agrees, 2 refuses */
  approval_state: number
  approval_note: string
  approval_user_id: Id
}

/** What still has to be handed over before a forced departure */
export interface HandOver {
  /** 1 goods, 2 open work, 3 cash */
  transferType?: number
  msg?: string
}

export const selectQuitApplicationList = list<
  { pageIndex: number; org_id: Id; applicant_user_id: Id },
  ListPage<ResignationApplication>
>('/rest/v1/draloEmployeeDimissionApplyForService/getDraloEmployeeDimissionApplyForListPageByCondition')
export const selectQuitList = list<SubordinateResignationQuery, ListPage<SubordinateResignation>>(
  '/rest/v1/draloEmployeeDimissionApprovalService/getDraloEmployeeDimissionApprovalListPageByCondition',
)
/** approval_user_id is null for the applicant. */
export const getDetail = record<{ id: Id; approval_user_id: Id | null }, ResignationDetail>(
  '/rest/v1/draloEmployeeDimissionApplyForService/getDraloEmployeeDimissionApplyForInfoByCdo',
)
export const updateQuit = post<ResignationDecision>(
  '/rest/v1/draloEmployeeDimissionApprovalService/updateDraloEmployeeDimissionApprovalById',
)
export const confirmSeparation = post<{ id: Id }>('/rest/v1/draloEmployeeDimissionApplyForService/addDraloEmployeeDimissionInfo')
/** Has recorded the departure if it answers nothing or no transferType. */
export const forcedSeparation = post<{ id: Id }, HandOver>('/rest/v1/draloEmployeeDimissionApplyForService/addForcedRemoval')
export const abandonApplyFor = post<{ id: Id }>('/rest/v1/draloEmployeeDimissionApplyForService/abandonApplyFor')
