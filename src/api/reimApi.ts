import { find, list, post, record, rows } from './endpoint.ts'
import type { Id, InnerAnswer, ListPage, Who } from './types.ts'
import type { FinanceClass } from './userApi.ts'

// Expenses that employees claim back

export interface ReimbursementForm {
  reim_org_id: Id
  reim_project_id: Id | null
  reim_user_id: Id
  reim_name: string
  /** The id of the finance class */
  reim_financial_type: Id
  /** In yuan */
  reim_money: number
  reim_explain: string
  /** One to three picture addresses, joined with commas */
  reim_images: string
  /** 1 已记账, 2 未记账 */
  is_tally: 1 | 2
  /**
   * How the expense was paid: 1 微信, 2 支付宝, 3 现金, 4 银行转账, 5 支票. A booked one has the codes of the books:
   * 4 银行卡, 6 银行对私账户, 7 银行对公账户.
   */
  pay: number
  payee: string
  /** How the money comes back: 1 银行转账, 2 微信, 3 支付宝, 4 现金 */
  refund_type: number
  /** The number of the booking, if there is one */
  book_code: string
  refund_extra_info: PayeeDetails
}

/** Where the money goes, as its way needs it */
export interface PayeeDetails {
  /** The picture of the payment code */
  imageUrl?: string | null
  return_payee_bank?: string | null
  return_payee_number?: string | null
  Alipay?: string | null
  /** The claimant */
  return_payee_name?: string | null
}

export interface ReimbursementRecord {
  id: Id
  reim_name: string
  /** 0 已撤销, 1 待审批, 2 审批中, 3 已拒绝, 4 待报销, 5 已报销 */
  reim_status: number
  /** In yuan */
  reim_money: number | string
  /** The name of the finance class */
  reim_financial_type: string
  reim_explain: string
  /** Picture addresses, joined with commas */
  reim_images?: string | null
  /** 1 银行转账, 2 微信收款码, 3 支付宝, 4 现金 */
  refund_type: number
  /** JSON: PayeeDetails */
  refund_extra_info?: string | null
  reim_user_id: Id
  reim_user_name: string
  reim_org_name?: string | null
  reim_project_name?: string | null
  /** The claimant's post */
  user_pro_name?: string | null
  user_dept_name?: string | null
  user_post_name?: string | null
  /** The day, for lists */
  reim_date?: string
  begin_time?: string | null
  /** When it was paid, once it is */
  update_time?: string | null
  approvalPerson?: ReimApprovalStep[] | null
  /** Whether the user may decide it */
  contains?: boolean | null
  /** Who paid it, with what vouchers, joined with commas, and words */
  reim_reim_user_name?: string | null
  reim_reim_images?: string | null
  reim_reim_explain?: string | null
  /** Whether it is unread. Where red_type is 2, deleteRedDot clears the mark dot_id. */
  dot?: number | boolean | null
  red_type?: number | null
  dot_id?: Id | null
}

export interface ReimApprovalStep {
  /** What the decision names */
  id: Id
  approval_user_id: Id
  approval_user_name?: string | null
  approval_user_head?: string | null
  user_org_name?: string | null
  user_pro_name?: string | null
  user_dept_name?: string | null
  user_post_name?: string | null
  /** 1 待审批, 2 已同意, 3 已驳回, 6 默认通过, 7 下级拒绝, 8 上级拒绝 */
  approval_state: number
  approval_time?: string | null
  approval_note?: string | null
}

export interface ReimbursementQuery {
  pageIndex: number
  reim_org_id: Id
  user_id: Id
  /** 0 the subordinates' claims, 1 the user's own, 3 what the user decides, as stayApproval, 4 all, with menuId */
  type: 0 | 1 | 3 | 4
  stayApproval?: Id
  menuId?: 925
  reim_project_id?: Id | null
}

/** What waits to be paid: type 1 for who pays, 2 for everybody else */
export interface PayoutQuery {
  pageIndex: number
  reim_status: 3
  reim_org_id: Id
  reim_project_id: Id | null
  user_id: Id
  type: 1 | 2
}

/** Marks the claim as seen. */
export interface ReimbursementSeen {
  id: Id
  final_is_see: 'status'
  final_status_is_see: 2
}

export interface ReimbursementDecision {
  reimId: Id
  /** The user's step, if there is one */
  approvalId?: Id
  /** 1 agrees, 0 refuses */
  approvalStatus: 0 | 1
  approvalExplain: string
  user_id: Id
}

/** Tells that the claim has been paid. */
export interface ReimbursementPayout {
  id: Id
  reim_status: 5
  /** Who paid it */
  reim_reim_user_id: Id
  reim_reim_explain: string
  reimHand: '报销标识'
  /** The picture of the voucher */
  reim_reim_images: string
  /** 1 公司对私账户, 2 公司对公账户 */
  reim_type: 1 | 2
}

export const addReimbursement = post<ReimbursementForm>('/rest/v1/draloOaReimbursementService/addDraloOaReimbursement')
export const getReimbursement = list<ReimbursementQuery, ListPage<ReimbursementRecord> & { type1RedCount?: number }>(
  '/rest/v1/draloOaReimbursementService/getDraloOaReimbursementListPageByCondition',
)
export const getByCondition = getReimbursement
/** Only the lists tell to which project's books a claim goes. */
export const getDraloOaReimbursement = record<Who & { id: Id }, Omit<ReimbursementRecord, 'reim_project_name'>>(
  '/rest/v1/draloOaReimbursementService/getDraloOaReimbursement',
)
export const updateReimbursement = post<ReimbursementSeen | ReimbursementDecision | ReimbursementPayout>(
  '/rest/v1/draloOaReimbursementService/updateDraloOaReimbursementById',
)
export const revocation = post<{ id: Id }>('/rest/v1/draloOaReimbursementService/revocation')
export const isReimUser = record<Who, { is_reim_user?: boolean }>('/rest/v1/draloOaReimbursementService/isReimUser')
export const getAffirmReim = list<PayoutQuery, ListPage<ReimbursementRecord>>(
  '/rest/v1/draloOaReimbursementService/getAffirmReim',
)
export const getReimbursementClass = list<
  { financial_classification_name: '支出记账'; reim_get: '报销获取' },
  ListPage<FinanceClass>
>('/rest/v1/draloOaBookkeepingService/getDraloOaFinancialClassFicationTreeStructure2')
export const deleteRedDot = post<{ redDotId: Id }>('/draloPublicRedDot/draloPublicRedDot/deleteRedDot')

// The user's bank account in a company

export interface NewBankAccount extends Who {
  person_name: string
  bank_deposit: string
  card_number: string
  /** Sent with an expense claim */
  default_card?: 0
  bank_card_purpose?: 0
}

/** Answers no id where there is none. */
export const getReimbursementBank = find<Who, { id?: Id | null }>(
  '/rest/v1/draloOaReimbursementService/getDraloOaReimbursementBankByOrgUser',
)
/** Has added the account only if it answers code 1 and data. */
export const addReimbursementBank = post<NewBankAccount, InnerAnswer>('/rest/v1/draloOaReimbursementService/addBank')

// Lawsuits

export interface LawsuitRecord {
  id: Id
  liti_name: string
  /** 1 待受理, 4 待审理, 5 待开庭, 2 待结案, 3 已结案 */
  case_state: number
  /** 1 现场立案, 2 网上立案, 3 邮递立案 */
  filing_method?: number
  /** When the suit was brought */
  submission_time?: string | null
  cause_ofaction?: string | null
  case_number?: string | null
  /** 1 一审, 2 二审, 3 再审(审判监督), 4 行政复议, 5 仲裁 */
  case_count?: number
  /** 1 the company brings the case, 2 the case is against it. */
  book_org_iden?: number
  /** Whether it is unread, and the mark to clear */
  dot?: number | boolean | null
  redDotId?: Id | null
}

export interface LawsuitDetail extends LawsuitRecord {
  /** Who registered it */
  user_name?: string | null
  org_name?: string | null
  pro_name?: string | null
  /** When the court accepted it */
  register_time?: string | null
  /** The amount in dispute, in yuan */
  filing_money?: number | string | null
  cause_request?: string | null
  liti_remarks?: string | null
  /** Addresses of documents, of which the first is shown */
  liti_images?: string[] | null
  /** The other side */
  information?: LawsuitParty[] | null
  /** Court, arbitration commission or justice bureau, its room, and its address */
  open_court?: string | null
  open_court_s?: string | null
  court_address?: string | null
  open_court_time?: string | null
  judge_name?: string | null
  judge_number?: string | null
  /** Who is reminded of the hearing */
  remind_people_name?: string[] | null
  /** 1 胜诉, 2 败诉, 3 调解, 4 其他, 5 撤诉, 6 驳回, 0 or missing until it is closed */
  close_state?: number | null
  // Each outcome has a time, and most have the address of a document.
  sentence_time?: string | null
  sentence_images?: string | null
  mediate_time?: string | null
  mediate_reason?: string | null
  mediate_image?: string | null
  charges_time?: string | null
  charges_reason?: string | null
  rejected_time?: string | null
  rejected_reason?: string | null
  rejected_images?: string | null
}

export interface LawsuitParty {
  /** 1 业主, 2 其他, 3 外包单位 */
  defendant_people?: number
  /** 0 自然人, 1 法人, each with fields of its own */
  identity?: number
  name?: string | null
  national?: string | null
  age?: number | string | null
  /** 1 男, anything else 女 */
  gender?: number | null
  phone?: string | null
  certificate_id?: string | null
  to_live?: string | null
  id_card_positive?: string | null
  id_card_reverse?: string | null
  outsourcing_unit_company_name?: string | null
  business_license_number?: string | null
  outsourcing_unit_director_name?: string | null
  outsourcing_unit_director_phone?: string | null
  corporate_office_address?: string | null
  the_business_license?: string | null
  /** The address of a document */
  enterprise_information?: string | null
}

export interface LawsuitQuery {
  pageIndex: number
  /** null for all */
  case_state: number | null
  case_number_or_name: string | null
  org_id: Id | null
  user_id: Id
  project_id: Id | null
}

/** The court has accepted the case. */
export interface LawsuitFiling extends Who {
  case_state: 4
  register_time: string
  filing_money: number | string
  case_number: string | null
}

export interface LawsuitHearing extends Who {
  case_state: 5
  open_court_time: string
  case_number: string
  open_court: string
  open_court_s: string
  court_address: string
  judge_name: string
  judge_number: string
  /** User ids */
  remind_people: Id[]
  /** One to three days before */
  before_day_remind: number
  /** Whether to keep the judge's number, and to remind by SMS: 1 是, 2 否 */
  the_address_book: 1 | 2
  send_sms: 1 | 2
}

/** How a case ends. The codes are those of LawsuitDetail. */
export type LawsuitClosing = { case_state: 3 } & (
  | { close_state: 3; mediate_time: string; mediate_reason: string; mediate_image: string }
  | { close_state: 5; charges_time: string; charges_reason: string; org_id: Id; user_id: Id }
  | {
      close_state: 6
      rejected_time: string
      rejected_reason: string
      rejected_images: string
      org_id: Id
      rejected_user_id: Id
    }
  | { close_state: 1 | 2 | 4; sentence_time: string; sentence_images: string; org_id: Id; upload_user_id: Id }
)

/** Somebody who can be reminded of a hearing */
export interface Superior {
  admin_user_id: Id
  admin_user_name: string
  avatar?: string | null
  age?: number | string | null
  /** 1 男, anything else 女 */
  sex?: number | null
  org_id: Id
  org_name?: string | null
  employee_project_id?: Id | null
  project_name?: string | null
  dept_name?: string | null
  post_name?: string | null
}

export const litigation = list<LawsuitQuery, ListPage<LawsuitRecord>>(
  '/rest/v1/draloOaLitigationService/getDraloOaLitigationListPageByCondition',
)
export const getDraloOaLitigationById = record<{ id: Id }, LawsuitDetail>(
  '/rest/v1/draloOaLitigationService/getDraloOaLitigationById',
)
/** Days are written like 2024-05-06, documents by their address. */
export const update_event = post<{ id: Id } & (LawsuitFiling | LawsuitHearing | LawsuitClosing)>(
  '/rest/v1/draloOaLitigationService/updateDraloOaLitigationById',
)
export const getDirectSuperiors = rows<Who & { name: string | null }, Superior>('/api/sys/getDirectSuperiors')
export const searchPersonnel = post('/rest/v1/draloOaLitigationService/searchPersonnel')
export { deleteRedDot as deleteLitigationRedDot } from './fileApi.ts'

// Older swaps of duties. We chose these paths ourselves: they have yet to be agreed with the back end.

/** A duty of the user */
export interface OlderDuty {
  id: Id
  beonduty_id: Id
  beonduty_name: string
  user_id: Id
  org_id: Id
  project_id: Id
}

/** Somebody who may stand in */
export interface OlderSubstitute {
  sys_user_id: Id
  employee_name: string
  dept_name?: string | null
  post_name?: string | null
}

/** All null until chosen. Days are written like 2024-05-06. */
export interface OlderShiftForm {
  org_id: Id | null
  project_id: Id | null
  user_id: Id | null
  beonduty_id: Id | null
  /** The duty's id and user_id */
  group_people_id: Id | null
  shift_people: Id | null
  /** The substitute's user id */
  subs_people: Id | null
  shift_begin_time: string | null
  shift_end_time: string | null
  shift_remarks: string | null
}

export interface OlderShift {
  id: Id
  user_name: string
  subs_people: Id
  subs_people_name: string
  shift_begin_time: string
  shift_end_time: string
  begin_time: string
  shift_remarks?: string | null
  /** What the substitute says to it */
  subs_remarks?: string | null
  /** 1 待审批, 2 已同意, 3 已拒绝 */
  shift_is_ok: number
}

export const getBeondutyList = list<Who, ListPage<OlderDuty>>('/rest/v1/draloOaBeondutyShiftService/getBeondutyListByUserId')
/** Takes company and project of the duty. */
export const getPeoplesList = list<{ employee_org_id: Id; employee_project_id: Id }, ListPage<OlderSubstitute>>(
  '/rest/v1/draloOaBeondutyShiftService/getEmployeeListByProjectId',
)
export const addShift = post<OlderShiftForm>('/rest/v1/draloOaBeondutyShiftService/addDraloOaBeondutyShift')
/** Lists the user's swaps, or the one that id names. */
export const getShiftList = list<Partial<Who> & { pageIndex: number; id?: Id }, ListPage<OlderShift>>(
  '/rest/v1/draloOaBeondutyShiftService/getDraloOaBeondutyShiftListPage',
)
/** shift_is_ok 2 agrees, 3 refuses. */
export const updateShiftById = post<{ id: Id; shift_is_ok: 2 | 3; subs_remarks: string }>(
  '/rest/v1/draloOaBeondutyShiftService/updateDraloOaBeondutyShiftById',
)
