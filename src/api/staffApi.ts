import type { ApproverPost } from './applyApi.ts'
import { find, list, post, record } from './endpoint.ts'
import type { Id, InnerAnswer, ListPage, RecordPage, Who } from './types.ts'

// Rewards, punishments and warnings

/** One of somebody's posts, with who they are */
export interface PostHolder extends ApproverPost {
  sysUserId?: Id
}

export interface PrizepunForm extends Who {
  /** The current company */
  orgId: Id
  project_id: Id | null
  dept_id: Id | null
  post_id: Id | null
  /** 1 奖励, 2 处罚, 3 警告 */
  prizepun_type: number
  /** In yuan */
  prizepun_money: string | null
  prizepun_explain: string | null
  /** Up to three picture addresses, joined with commas */
  prizepun_images: string
  employee_id_list: Id[]
  /** 0 adds the case to the warnings that other companies see, 1 doesn't. */
  employee_alerts: 0 | 1
  whether_joint: '1'
}

/** What each level of superiors pays with a punished employee, in percent. Missing is 0. */
export interface PrizepunSetInfo {
  joint_one_per?: number | string | null
  joint_two_per?: number | string | null
  joint_three_per?: number | string | null
}

export interface JointQuery extends PrizepunSetInfo {
  user_id: Id
  orgId: Id
  post_id: Id
  money: string
  /** The user ids of the punished employees */
  checkUserIdList: string[]
}

/** A superior who would pay with the punished employees */
export interface JointEmployee {
  positionName: string
  userInfo: { user_name: string }
  money: number | string
}

/** An employee with the amount that they receive or pay, in yuan */
export interface PrizepunShare {
  prizepunMoney?: number | string | null
  punishedPostInfo?: PostHolder | null
}

export interface PrizepunApplication {
  id: Id
  /** 1 奖励, 2 处罚, 3 警告 */
  prizepunType: number
  /** 1 待审批, 2 审批中, 3 通过, 4 驳回 */
  prizepunState: number
  prizepunExplain?: string | null
  /** Picture addresses, joined with commas */
  prizepunImages?: string | null
  beginTime: string
  /** "1" is unread. */
  redDot?: string | null
  /** A single record or a list of them, as all posts here */
  applyPostInfo?: PostHolder | PostHolder[] | null
  /** The employee concerned */
  draloPrizepunEmployeeRelationalVO?: PrizepunShare | null
}

/** Who should decide, and who did. Each is one post or several. */
export interface PrizepunCheck {
  /** 1 待审批, 3 已通过, 4 已拒绝 */
  approvelState: number
  approveTime?: string | null
  opinion?: string | null
  approvedByPostInfo?: PostHolder | PostHolder[] | null
  actualApproverPostInfo?: PostHolder | PostHolder[] | null
}

/** The same, with the names and portraits of both */
export interface NamedPrizepunCheck extends PrizepunCheck {
  approvalUserLogo?: string | null
  approvedUserName?: string | null
  actualApproverUserLogo?: string | null
  actualApproverUserName?: string | null
}

export interface PrizepunDetail extends PrizepunApplication {
  /** The superiors who pay with the employee */
  employeeRelationalVOList?: PrizepunShare[] | null
  approvalRecordVO?: NamedPrizepunCheck | null
}

export interface PrizepunQuery {
  userId: Id
  pageIndex: number
  /** 1 what the user decides, 2 what all subordinates filed, 3 what the user filed */
  data_type: number
  org_id: Id
}

export type PrizepunPage = RecordPage<PrizepunApplication> & { isEndPage?: boolean }

export interface PrizepunDecision {
  id: Id
  prizepunType: number
  opinion: string | null
  /** rewardAndPunishmentApprovalList agrees by 1 and refuses by 2, rewardAndPunishmentApprovalDetails by 3 and 4. */
  approvel_state: 1 | 2 | 3 | 4
}

/** Without a code in its answer, any answer means that it was filed. */
export const addIncentive1 = post<PrizepunForm, InnerAnswer>(
  '/prizepun/draloprizepunapplicationrecord/saveDraloPrizepunApplicationRecord',
)
/** The page may stand in data. */
export const approvalListPage = list<PrizepunQuery, PrizepunPage & InnerAnswer<PrizepunPage>>(
  '/prizepun/draloprizepunapplicationrecord/getDraloPrizepunApplicationRecordListPage',
  'records',
)
export const getApprovalDetails = record<{ id: Id }, InnerAnswer<PrizepunDetail>>(
  '/prizepun/draloprizepunapplicationrecord/getDraloPrizepunApplicationRecordById',
)
export const infoByUpdate1 = post<PrizepunDecision, InnerAnswer>('/prizepun/draloprizepunapplicationrecord/aduitDraloPrizepun')
export const getSetInfo = find<{ org_id: Id }, PrizepunSetInfo>('/rest/v1/draloOaPrizepunService/getIncentiveSetInfoByOrgId')
export const getJointUserInfo = list<JointQuery, ListPage<JointEmployee>>('/rest/v1/draloOaPrizepunService/getJointPunishInfo')

// Their older records, which also stand behind the wages

export interface IncentiveRecord {
  id: Id
  /** 1 奖励, 2 惩罚, 3 警告 */
  incentive_type: number
  /** 1 奖励, anything else 处罚 */
  prizepun_type?: number
  /** 1 待审批, 2 审批中, 3 已通过, 4 已驳回 */
  prizepun_state?: number
  /** Whom it concerns */
  user_name: string
  org_id?: Id
  org_name?: string | null
  pro_name?: string | null
  dept_name?: string | null
  post_name?: string | null
  /** In yuan. The approval lists name it prizepun_money. */
  money?: number | string
  prizepun_money?: number | string
  /** The reason. The approval lists name it prizepun_explain. */
  remark?: string | null
  prizepun_explain?: string | null
  data_remark?: string | null
  applicant?: string | null
  applicantDeptName?: string | null
  applicantPostName?: string | null
  begin_time: string
  /** 0 is unread in the record list, anything else among the decided approvals. */
  redDots?: number
  /** The unread mark */
  dotId?: Id | null
  /** 1 where it came from an application, which these fields tell. */
  add_type?: number | string
  prizepunApplicationRecord?: { orgId?: Id; applyPostInfo?: PostHolder | null } | null
  /** Only the first counts. */
  checkList?: PrizepunCheck[] | null
  /** Picture addresses, joined with commas */
  prizepunImages?: string | null
}

/** The user's rewards (incentive_type 1) or punishments (2) of a month, such as 2024-05, in one post */
export interface MonthIncentiveQuery {
  orgId: Id
  user_id: Id
  pageIndex: number
  time: string
  post_id: Id
  incentive_type: 1 | 2
  belong_type: 1
}

export interface IncentiveQuery {
  /** 1 the user's own, 2 those of all subordinates, without user_id */
  belong_type: number
  org_id: Id
  user_id: Id | null
  pageIndex: number
  pageSize: 10
}

/** What waits for the user, as check_id (selectType 2), or what the user has filed, as user_id (selectType 1). */
export interface IncentiveApprovalQuery {
  check_id?: Id
  user_id?: Id
  userId: Id
  pageIndex: number
  /** 1 own, 2 subordinates */
  my_lower: 1 | 2
  orgId: Id
  prizepun_state?: 1
  selectType: 1 | 2
}

export interface DecidedIncentiveQuery {
  my_user_id: Id
  userId: Id
  pageIndex: number
  my_lower?: string
  orgId: Id
}

export const incentiveByUserId = list<MonthIncentiveQuery | IncentiveQuery, ListPage<IncentiveRecord>>(
  '/rest/v1/draloOaPrizepunService/getAllIncentiveListPage',
)
export const appListPage = list<IncentiveApprovalQuery, ListPage<IncentiveRecord>>(
  '/rest/v1/draloOaPrizepunService/getIncentiveListPage',
)
export const recordList = list<DecidedIncentiveQuery, ListPage<IncentiveRecord>>(
  '/rest/v1/draloOaPrizepunService/getIncentiveCheckRecord',
)
/** Marks the record that pid names as seen. */
export const addPrSele = post<{ pid: Id; select_state: 4; user_id: Id }>('/rest/v1/draloOaPrizepunService/addPrizeSelectRecord')
/** check_state 0 agrees, 1 refuses. */
export const infoByUpdate = post<Who & { id: Id; remark: string | null; check_state: 0 | 1 }>(
  '/rest/v1/draloOaPrizepunService/updateIncentiveInfoByApproval',
)
export const gethomeRedDot = record<Who, { MyIncentive?: number }>('/rest/v1/draloOaPrizepunService/getIncentiveRedDots')
export const menuRedDot = post<{ menuIdList: number[] }>('/api/sys/getEmployeeAppMenuRedDotList')

// Companies and projects to choose from

export { projectName as getOrgProlist, projectNameData as getDraloOrganizProjectNameList } from './chargeApi.ts'
export const getOrgListBy = list<Who, { allList: { orgId: Id; orgName: string }[] }>(
  '/rest/v1/draloOrganizeInfoService/getOrgListByOrgIdAndUserId',
  'allList',
)
/** The projects and departments of a company */
export const toPro = record<
  Who,
  {
    projectList?: { projectId: Id; projectName: string }[] | null
    deptList?: { deptId: Id; deptName: string }[] | null
  }
>('/rest/v1/draloOrganizeInfoService/checkOrgId')

// Bookings that goods may be linked to

export interface BookingRow {
  /** Missing where the books are faulty */
  book_id?: Id | null
  book_code: string
  book_create_times: string
  /** In yuan */
  book_money: number | string
  book_agent?: string | null
  /** Who received the money */
  book_in_org?: string | null
  /** 1 微信, 2 支付宝, 3 现金, 4 银行卡, 5 支票, 6 银行对私账户, 7 银行对公账户 */
  book_pay_type?: number | string
}

export interface BookingDetail extends Omit<BookingRow, 'book_id' | 'book_create_times' | 'book_in_org'> {
  /** The path of its class, joined with "-" or "/" */
  book_types?: string | null
  /** 2 待开票, 3 已开票, anything else 未开票 */
  invoice_status?: number
  /** Where it was paid, such as app, h5 or web */
  cost_source?: string | null
  /** 1 系统自动记账, anything else 手动记账 */
  book_method?: number
  book_in_time?: string | null
  bookkeeping_cycle_start_time?: string | null
  book_handled_user?: string | null
  book_digest?: string | null
  /** A single picture address */
  book_invoice_pictures?: string | null
}

export interface BookingQuery {
  book_org_id: Id | null
  book_pro_id: Id | null
  book_types: '物品费用'
  /** Expenses */
  book_in_out: 2
  /** Part of the number, or nothing */
  book_code: string
}

export const accountingIn = list<BookingQuery, ListPage<BookingRow>>('/rest/v1/draloOaBookkeepingService/accountingInformation')
/** The booking may stand in data. */
export const draloProject = record<{ book_id: Id }, BookingDetail & { data?: BookingDetail | null }>(
  '/rest/v1/draloOaBookkeepingService/draloProjectCostBookById',
)

// Without a screen

export { Answerdept as getData } from './answerApi.ts'
export const postData = post('/rest/v1/draloOaPrizepunService/getDraloOrganizePostByDept')
export const peopleData = post('/rest/v1/draloOaPrizepunService/getDraloOrganizeEmployeeByOPDP')
export const punishmentsData = post('/rest/v1/draloOaPrizepunService/addDraloOaPrizepun')
export const staffData = post('/rest/v1/draloOaPrizepunService/getDraloOaPrizepunListPageByCondition')
export const detalData = post('/rest/v1/draloOaPrizepunService/getDraloOaPrizepunById')
export const agreeData = post('/rest/v1/draloOaPrizepunService/updateDraloOaPrizepunById')
export { companyData as toOrg } from './regulationsApi.ts'
export { getDeptInfo as toDeptName } from './usingChapter.ts'
export const addIncentive = post('/rest/v1/draloOaPrizepunService/addIncentiveInfo')
export { getSealTypes as classiFication } from './usingChapter.ts'
