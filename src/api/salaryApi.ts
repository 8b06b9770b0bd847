import { find, list, post, record } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** In yuan */
type Amount = number | string | null

/** What somebody earned in a month */
export interface SalaryRecord {
  record_id: Id
  /** 2024-05 */
  time: string
  /** 0 waits for the employee's confirmation, 1 confirmed, 2 已发放 */
  salary_state: number
  /** 实发金额, under either name */
  shouldSendMoney?: Amount
  actual?: Amount
  /** 应发金额 */
  shouldSendMoney2?: Amount
  /** 基本工资 */
  salary_basic_salary?: Amount
  /** 岗位津贴 */
  salary_post_subsidy?: Amount
  /** 餐补 */
  salary_meal_cost?: Amount
  /** 电话费 */
  salary_phone_cost?: Amount
  /** 交通费 */
  salary_traffic_cost?: Amount
  /** 住房补贴 */
  salary_housing_subsidy?: Amount
  /** 加班 */
  salary_overtime_cost?: Amount
  /** 全勤奖 */
  salary_total_management_system?: Amount
  /** 绩效工资 */
  salary_performance_salary?: Amount
  /** 奖金 */
  salary_bonus?: Amount
  /** 罚金 */
  punish?: Amount
  /** 社保 */
  salary_employee_sicial_money?: Amount
  /** 个税 */
  salary_person_income_tax?: Amount
  /** 公积金 */
  salary_employee_reserve_money?: Amount
  clockInfo?: SalaryAttendance | null
}

export interface SalaryAttendance {
  /** Days of leave */
  leaveTotalStr?: number | string | null
  /** Days attended */
  mouthAttendanceTotalStr?: number | string | null
  /** What the leave costs */
  leaveMoneySum?: Amount
}

/** The wages of a month in one of the employee's posts */
export interface SalaryStatement {
  user_name: string
  post_id: Id
  /** 2024-05 */
  time: string
  salaryInfo: SalaryRecord
}

export interface SalaryDetail {
  /** Its year holds the 应出勤天数, unless it is above 31. */
  salaryInfo?: (SalaryRecord & { year?: number | string | null }) | null
  /** Its fields replace those of salaryInfo. */
  employeeInfo?: (Partial<SalaryRecord> & { user_name?: string }) | null
  clockInfo?: {
    /** Days of leave */
    leaveTotalStr?: number | string | null
    /** What each kind of absence costs, such as 请假 */
    clockList?: { clockName: string; moneySum: Amount }[] | null
  } | null
}

/** selectType 0 lists last month, 1 the half year before. */
export const getSalary = list<Who & { pageIndex: number; selectType: 0 | 1; withinMonth: 1 }, ListPage<SalaryStatement>>(
  '/rest/v1/draloOaSalaryAdminService/getEmployeeSalaryList',
)
export const getDetails = find<Who & { time: string; post_id: Id }, SalaryDetail>(
  '/rest/v1/draloOaSalaryAdminService/getDetailSalaryInfoByCDO',
)
/** Confirms the wages that id, their record_id, names. */
export const updateSalaryStateById = post<{ id: Id; salary_state: 1; pro_id?: Id; org_id?: Id }>(
  '/rest/v1/draloOaSalaryAdminService/updateSalaryStateById',
)
/** Asks for a raise of so many yuan. */
export const getaddDraloOaRaise = post<Who & { post_id: Id; approver_money: string; content: string }>(
  '/rest/v1/draloOaRaiseApprovalService/addDraloOaRaiseApproval',
)

/** The user's points and portrait */
export const getUserScore = record<
  { selectType: 3; user_id: Id; orgId: Id },
  { score?: number | string | null; imgUrl?: string | null }
>('/rest/v1/draloScoreRecordService/getDetailScoreInfo')
export const getScore = post('/rest/v1/draloScoreRecordService/getCheckPositionScoreByCDO')
