import { find, list, post, record, submit } from './endpoint.ts'
import type { EmployeePost, Id, InnerAnswer, ListPage, Told, Who } from './types.ts'

// Leave and missed punches. articleApi lists and decides what these file.

export interface LeaveForm extends Who {
  approval_type: 0
  /** 2024-05-06 08:00 */
  leave_begin_time: string
  leave_end_time: string
  reason: string
  /** The kind of leave, such as 事假 */
  approval_detail_type: string
  /** Picture addresses, joined with commas */
  img_url: string
}

export interface MissedPunchForm extends Who {
  approval_type: 1
  clock_type: 0
  /** 1 补迟到, 2 补早退, 3 补缺卡, 4 补旷工, 5 补请假 */
  replacement_card_type: number
  /** The kind in words, such as 迟到 */
  approval_detail_type: string
  /** The clock-in to make good: its abnormal_clock_time, id and frequency_hour_id */
  repair_time: string
  clock_id: Id
  repair_id: Id
  reason: string
  /** Picture addresses, joined with commas */
  img_url: string
}

/** A clock-in of the user that a request may make good. */
export interface MissedPunchShift {
  id: Id
  frequency_hour_id: Id
  abnormal_clock_time: string
  clock_year?: number
  clock_month?: number
  clock_day?: number
}

export interface MissedPunchQuery extends Who {
  /** 1 迟到, 2 早退, 3 缺卡, 4 旷工 */
  clock_state: number
  removeCard: '1'
}

/** leaveState is 1 where a duty (值班) falls into the time, 2 where a day duty (值日) does. Nothing may come where neither does. */
export const checkLeave = find<{ orgId: Id; user_id: Id; begin_time: string; end_time: string }, { leaveState?: number }>(
  '/rest/v1/draloOaShiftService/getLeaveStateByTime',
)
export const getAddApplicationInfo = submit<LeaveForm | MissedPunchForm>('/rest/v1/draloOaApprovalService/addApplicationInfo')
export const getCardClockInfo = list<MissedPunchQuery, ListPage<MissedPunchShift>>(
  '/rest/v1/draloOaApprovalService/getReplacementCardClockInfo',
)

// Older approval records

/** Leave, a missed punch or a resignation, each with fields of its own. Picture fields join addresses with commas. */
export interface OlderApprovalRecord {
  approvalrecord_id: Id
  /** 1 请假, 2 补卡, 3 离职 */
  approvalrecord_type: number
  /** 1 待我审批, 2 审批中, 3 已同意, 4 已拒绝, 5 已撤销, 6 撤销审批 */
  approvalrecord_approval_state: number
  user_name?: string
  org_name?: string
  dept_name?: string
  post_name?: string
  /** Shown as the number of the approval */
  organize_id?: Id
  approvalrecord_leave_effective_time?: string
  approvalrecord_leave_failure_time?: string
  approvalrecord_leave_reason?: string
  approvalrecord_leave_image_url?: string
  approvalrecord_cardreplacement_choicetime?: string
  approvalrecord_cardreplacement_reason?: string
  approvalrecord_cardreplacement_image_url?: string
  separ_time?: string
  separ_cause?: string
  separ_photo?: string
  begin_time: string
  approvalrecord_approval_user_name?: string
  update_time?: string
}

export interface OlderResignation {
  user_id: Id
  approvalrecord_type: '3'
  separ_type: 1
  /** 2024-5-6 */
  separ_time: string
  separ_photo: string
  separ_cause: string
  separ_comp: 1
}

/** Without a type it lists leave and missed punches. */
export const getDraloOaApprovalrecordListPageByCondition = list<
  { pageIndex: number; approvalrecord_type?: 3 },
  ListPage<OlderApprovalRecord>
>('/rest/v1/draloOaApprovalrecordService/getDraloOaApprovalrecordListPageByCondition')
/** The record goes by the id by which it was asked for. */
export const getDraloOaApprovalrecordById = record<{ approvalrecord_id: Id }, Omit<OlderApprovalRecord, 'approvalrecord_id'>>(
  '/rest/v1/draloOaApprovalrecordService/getDraloOaApprovalrecordById',
)
/** Revokes the record. */
export const updateDraloOaApprovalrecordById = post<{ approvalrecord_id: Id; cheXiao: 1 }>(
  '/rest/v1/draloOaApprovalrecordService/updateDraloOaApprovalrecordById',
)
export const addDraloOaApprovalrecord = post<OlderResignation>('/rest/v1/draloOaApprovalrecordService/addDraloOaApprovalrecord')
/** auditState 1 agrees to the resignation, 2 refuses it. */
export const updateDraloOaQuitById = post<{ approvalrecord_id: Id; user_id: Id; cheXiao: 1; auditState: number }>(
  '/rest/v1/draloOaApprovalrecordService/updateDraloOaQuitById',
)
export const updateForceQuitById = post<{ approvalrecord_id: Id; user_id: Id; separ_time?: string }>(
  '/rest/v1/draloOaApprovalrecordService/updateForceQuitById',
)
export const getDraloOaClockByUserId = post('/rest/v1/draloOaApprovalrecordService/getDraloOaClockByUserId')

// Renovations and the refund of their deposits

/** What both applications say of the room and the renovation. */
export interface Renovation {
  id: Id
  /** Sent back with a decision */
  application?: Id
  proName?: string
  /** 1 or empty is a room, 2 a public area (pubilc_name), 3 another place (roomInfo). */
  house_type?: number | string
  renovate_district?: string
  renovate_floor?: string
  renovate_unit?: string
  renovate_house_number?: string
  pubilc_name?: string
  roomInfo?: string
  roomTypeInfo?: string
  /** Square metres */
  roomArea?: number | string
  roomOwnerName?: string
  roomOwnerTel?: string
  /** 1 装修公司装修, anything else 自己装修 */
  renovate_type: number
  renovate_begin_time: string
  renovate_last_time: string
  begin_time: string
  /** 10 待审核, 11 未通过, 12 and 13 已通过 */
  sf_state?: number
  /** In yuan */
  renovate_deposit?: number | string
  /** Above 0 is unread. */
  redDotId?: number | null
}

export interface RenovationApplication extends Renovation {
  approvalId?: Id
  renovate_outsource_org_name?: string
  renovate_outsource_org_tel?: string
  renovate_address?: string
  renovate_owner_name?: string
  renovate_owner_tel?: string
  /** Who collected the deposit */
  userName?: string
  /** 1 现金, 2 and 3 银行卡对私账户, 4 支票, 5 扫码支付, 7 业主端支付 */
  renovate_collect_way?: number | string
  renovate_construct_image?: string
  renovate_result_image?: string
  /** Amount, "-" and a type number, such as 200-1 */
  renovate_penal_sum?: string
  renovate_garbage_clear?: string
  renovate_manage?: string
  renovate_other?: string
  renovateCheckList?: RenovationStep[]
  /** The approvers */
  spInfo?: { sqr_user_id: Id }[]
}

export interface RenovationStep {
  checkUserImg?: string
  check_name: string
  /** 10 待审批, 11 已拒绝, 12 and 13 已通过 */
  check_state: number
  check_time?: string
  dept_info?: string
  check_text?: string
}

export interface DepositRefundApplication extends Renovation {
  /** 6 待审批, 7 审批中, 8 待退款, 11 refused */
  renovate_state: number
  renovate_completed_images?: string
  renovate_completed_waterway_images?: string
  renovate_completed_circuit_images?: string
  renovate_completed_central_images?: string
  renovate_completed_fuel_images?: string
  renovate_completed_heating_images?: string
  renovate_completed_fire_check_images?: string
  /** Deductions in yuan */
  renovate_penal_sum?: number | string
  renovate_manage?: number | string
  renovate_garbage_clear?: number | string
  renovate_other?: number | string
  /** The sum of the deductions */
  renovate_out_refund?: number | string
  renovate_refund_money?: number | string
  /** Who receives the refund */
  tkr?: string
  /** 1 微信, 2 支付宝, anything else 转账 */
  renovate_refund_way?: number | string
  /** The picture of the payment code, the account or the bank card */
  refund_way?: string
  /** When the deposit went back */
  last_time?: string
  /** Why the application was refused */
  checkList?: { check_text: string; check_name: string; begin_times: string }[]
  refund_approval_list?: DepositRefundStep[]
  /** Whether the user may decide now */
  refund_approval_button?: boolean
  spInfo?: { sqr_user_id: Id }[]
}

export interface DepositRefundStep {
  avatar?: string
  check_name: string
  begin_time?: string
  dept_info?: string
  check_text?: string
  /** 16 待审批, 18 已通过, 17 已拒绝 */
  check_state: number
}

export interface RenovationQuery {
  pageIndex: number
  project_id: Id | null
  renovateState: '1'
  user_id: Id
  orgId: Id
}

export interface DepositRefundQuery extends Who {
  pageIndex: number
  project_id: Id | null
  /** The user */
  approver_id: Id
}

/** Asks for the user's checks of a renovation. */
export interface RenovationCheckQuery {
  pid: Id
  check_id: Id
  check_state: 13
  personnel_type: 0
  check_status: 1
  state: 0
}

export interface RenovationDecision {
  id: Id
  /** 1 agrees, 2 refuses */
  state: number
  check_text: string | null
  /** Who decides */
  check_id: Id
  application?: Id
  approval_id?: Id
  org_id: Id
}

export const getDraloOaRenovateListPageTwo = list<RenovationQuery, ListPage<RenovationApplication>>(
  '/rest/v1/draloOaRenovateService/getDraloOaRenovateListPageTwo',
)
/** Lists checks or takes a decision, which it has done only if it answers code 0. */
export const getCheckList = post<RenovationCheckQuery | RenovationDecision, InnerAnswer & { datalist?: object[] }>(
  '/rest/v1/draloOaRenovateCheckService/getDraloOaRenovateCheckList',
)
export const getadopt = post<Omit<RenovationDecision, 'org_id' | 'approval_id'>>(
  '/rest/v1/draloOaRenovateService/updateDraloOaRenovateById',
)
export const updateDraloOaRenovateApproval = post<Omit<RenovationDecision, 'application' | 'approval_id'>>(
  '/rest/v1/draloOaRenovateService/updateDraloOaRenovateApproval',
)
export const getRefundDepositApprovalListPage = list<DepositRefundQuery, ListPage<DepositRefundApplication>>(
  '/rest/v1/draloOaRenovateService/getRefundDepositApprovalListPage',
)
export const getRefundDepositMyWaitApprovalListPage = list<DepositRefundQuery, ListPage<DepositRefundApplication>>(
  '/rest/v1/draloOaRenovateService/getRefundDepositMyWaitApprovalListPage',
)
export { getRenovate as getRenvation } from './userApi.ts'
export const updateRenovateApprovalCheck = post('/rest/v1/draloOaRenovateService/updateRenovateApprovalCheck')
export const updateRefuseBtn = post('/rest/v1/draloOaRenovateService/updateDraloOaRenovationApprovalOpinions')

// Raises, dismissals and insurance claims

export interface RaiseStep {
  approver_name: string
  approver_portrait?: string
  approver_time?: string
  /** 0 待审批, 1 已通过, 2 已拒绝, 3 未审批 */
  approver_state: number
  note?: string
}

/** A raise that somebody asks for, with the step of the user who decides it. */
export interface RaiseApplication extends RaiseStep {
  id: Id
  user_name: string
  ause_portrait?: string
  org_name?: string
  dept_name?: string
  post_name?: string
  /** The raise, in yuan */
  approver_money: number | string
  /** The applicant's pay a month, in yuan */
  total_wages?: number | string
  content: string
  begin_time: string
  /** The same time, of which lists show the date */
  begin_times: string
  level1?: RaiseStep
  level2?: RaiseStep
}

export interface RaiseDecision extends Who {
  id: Id
  note: string | null
  /** 1 agrees, 2 refuses */
  approver_state: number
  /** What was asked for, and what is granted */
  approver_money: number | string
  apply_money: number | string
}

export interface DismissalApplication {
  id: Id
  /** Who is to be dismissed, for lists and details */
  employee_name: string
  user_name: string
  /** Who asks for it */
  by_user_name: string
  byUserPostList?: EmployeePost[]
  dismissedUser?: { dismissedUserPostList?: EmployeePost[] }
  /** 0 待审批, 1 已通过, 2 已驳回 */
  approval_state: number
  dimissal_note?: string
  dismissal_type?: string
  /** Colours the type: 1 green, 2 red, 3 orange, 4 blue, 5 grey */
  resignation_type?: number
  /** "1" 补偿, anything else 赔偿 */
  compensation_type?: number | string
  compensation_money?: number | string
  take_effect_time?: string
  begin_times: string
  /** 1 is unread. */
  red_dot?: number
  approvalInfo?: DismissalStep
}

/** Who should decide, and who did. */
export interface DismissalStep {
  approval_state: number
  approval_time?: string
  approval_note?: string
  shouldLogo?: string
  shouldUserName?: string
  shouldPostList?: EmployeePost[]
  realLogo?: string
  realUserName?: string
  realPostList?: EmployeePost[]
}

export interface DismissalQuery extends Who {
  pageIndex: number
  /** 1 for all subordinates */
  levelAll: 1 | null
  approval_state: null
  by_user_id: null
}

export interface DismissalDecision {
  id: Id
  /** Who decides */
  real_user_id: Id
  approval_note: string | null
  /** 1 agrees, 2 refuses */
  approval_state: number
}

/** types "0" is what the user decides, "3" what all subordinates filed. */
export const getincentive = list<{ approver_id: Id; org_id: Id; pageIndex: number; types: string }, ListPage<RaiseApplication>>(
  '/rest/v1/draloOaRaiseApprovalService/getDraloOaRaiseApprovalListPage',
)
export const getagreeButton = post<RaiseDecision>('/rest/v1/draloOaRaiseApprovalService/theExaminationAndApproval')
export const getDismissal = list<DismissalQuery, ListPage<DismissalApplication> & { red_count?: number }>(
  '/rest/v1/draloEmployeeDimissionPcService/getDraloEmployeeDimissionPcListPageByCondition',
)
export const getagree = post<DismissalDecision, Told>(
  '/rest/v1/draloEmployeeDimissionPcService/updateDraloEmployeeDimissionPcById',
)
export const getclaims = post('/rest/v1/draloOaInsuranceService/getDraloOaInsuranceListPendingProcessingTest')

// Refunds of fees and voided bookings

/** An approver's post, with their name and picture */
export interface ApproverPost extends EmployeePost {
  employeeName: string
  logo?: string
}

export interface RefundRecord {
  id: Id
  /** 1 物业费, 2 车辆费, 3 暖气费, 4 冷气费 */
  refund_type: number
  /** "0" waits for approval, "1" is approved, "2" refused. */
  check_state: number | string
  /** Of an approved refund: "0" is not paid yet, "1" is paid. */
  refund_state?: number | string
  proName?: string
  userName: string
  begin_time: string
  applyPostInfo?: EmployeePost[]
  /** The account that receives the money: holder, phone, bank, number */
  refund_card_owner?: string
  refund_card_tel?: string
  refund_card_open_bank?: string
  refund_card?: string
  approvedByPostInfo?: ApproverPost[]
  the_approver_time?: string
  check_remark?: string
  /** Who paid it, when, with what words and voucher */
  refundName?: string
  update_time?: string
  srefund_remark?: string
  image?: string
  /** Above 0 is unread. */
  redDotId?: number | null
  costInfo: RefundPayment
}

/** The payment that is refunded. Property fees fill the cost fields, all others the book fields. */
export interface RefundPayment {
  proName?: string
  /** The company that collected it */
  book_in_org?: string
  roomCode?: string
  room_id?: Id
  cost_create_time?: string
  cost_practical_money?: number | string
  /** 1 微信, 2 支付宝, 3 现金, 4 银行卡, 5 支票, 6 银行对私账户, 7 银行对公账户 */
  cost_way?: number | string
  /** Where it was paid, such as app, h5 or web */
  cost_source?: string
  cost_user?: string
  userName?: string
  serial_number?: string
  book_code?: string
  book_create_time?: string
  /** The codes of cost_way */
  book_pay_type?: number | string
  book_in_time?: string
  book_money?: number | string
  payMoney?: number | string
  payName?: string
  book_digest?: string
  fuJiaList?: RefundBillLine[]
}

/** One fee within a payment. Its amount is the sum of fee, surcharge and late fee. */
export interface RefundBillLine {
  payRemarks: string
  cost_child_log_wuye_money?: number | string
  cost_child_log_fujia_money?: number | string
  cost_child_log_weiyue_money?: number | string
  cost_child_log_begin_time?: string
  cost_child_log_end_time?: string
}

/** One filter: what the user decides, all that wait for a decision, or what is to be paid out. */
export interface RefundQuery {
  pageIndex: number
  org_id: Id
  project_id: Id | null
  waitMyCheck?: 1 | null
  waitCheck?: 1
  check_state?: 1
  waitRefund?: 1
}

/** Tells that an approved refund has been paid. */
export interface RefundPayout {
  id: Id
  checkState: 1
  srefund_remark: string
  user_id: Id
  costList?: RefundBillLine[]
  room_id?: Id
  /** The picture of the voucher */
  images: string | null
  money?: number | string
  code?: string
  refundType: number
  refundWay: number
}

/** A booking that somebody wants voided. */
export interface VoidRequest {
  book_id: Id
  /** 1 待审批, 2 通过, 3 拒绝 */
  invalid_status: number
  book_code: string
  /** The class as codes; 0 where book_types names it */
  book_subject?: number | string
  book_subject_child?: number | string
  book_types?: string
  book_money: number | string
  /** 1 微信, 2 支付宝, 3 现金, 4 银行卡, 5 支票, 6 银行对私账户, 7 银行对公账户 */
  book_pay_type?: number | string
  bookkeeping_cycle_start_time?: string
  book_in_time?: string
  book_draw_user?: string
  book_digest?: string
  proName?: string
  orgName?: string
  book_in_org?: string
  roomCode?: string
  applyPostInfo?: EmployeePost[]
  to_apply_for_invalid_name: string
  to_apply_for_invalid_time: string
  to_apply_for_invalid_content?: string
  approvedByPostInfo?: ApproverPost[]
  the_approver_time?: string
  the_approver_content?: string
  /** Above 0 is unread. */
  red_dot_id?: number | null
  /** 2 is a parking fee, whose payment these fields tell. */
  refund_type?: number
  book_create_time?: string
  payMoney?: number | string
  payName?: string
  userName?: string
}

export interface VoidDecision {
  /** The booking's book_id */
  id: Id
  the_approver_id: Id
  the_approver_content: string
  /** 2 agrees, 1 refuses */
  book_status: number
}

export const getFince = list<RefundQuery, ListPage<RefundRecord>>('/rest/v1/draloOaRefundsetupService/getRefundBooksList')
/** check_state "1" agrees, "2" refuses. */
export const checkRefundInfoClick = post<{ id: Id; check_state: '1' | '2'; remark: string; user_id: Id }>(
  '/rest/v1/draloOaRefundsetupService/checkRefundInfo',
)
export const dealClick = post<RefundPayout>('/rest/v1/draloOaRefundsetupService/updateRefundCostInfo')
/** Level 1 lists all requests, otherwise what the user decides. */
export const getConditionList = list<{ pageIndex: number; level?: 1 }, ListPage<VoidRequest>>(
  '/rest/v1/draloOaBookkeepingService/getInvalidListPageByCondition',
)
export const conditionClick = post<VoidDecision>('/rest/v1/draloOaBookkeepingService/updateDraloProjectCostBookById')
