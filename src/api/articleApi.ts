import { post, list, record } from './endpoint.ts'
import type { ApprovalStep, EmployeePost, Id, ListPage, OrganisationUnit, Who } from './types.ts'

// Leave and missed punches

/** Somebody's request for leave, or to make good a missed punch. */
export interface AttendanceRequest {
  id: Id
  /** 0 请假, 1 补卡 */
  approval_type: number
  /** The kind in words, such as 事假 or 迟到 */
  approval_detail_type: string
  user_name: string
  org_id: Id
  org_name?: string
  projectName?: string
  departmentName?: string
  postName?: string
  begin_time: string
  leave_begin_time?: string | null
  leave_end_time?: string | null
  /** Days of leave, maybe with a fraction */
  leaveNumber?: number | string | null
  /** The punch to make good */
  repair_time?: string | null
  /** 1 补迟到, 2 补早退, 3 补缺卡, 4 补旷工, 5 补请假, 0 none */
  replacement_card_type?: number
  reason?: string
  /** Picture addresses, joined with commas */
  img_url?: string | null
  /** 0 待审批, 1 通过, 2 拒绝, 3 已撤销 */
  approval_state: number
  /** 1 where the user may decide now */
  canApproval?: number
  /** 1 where the user may revoke the request */
  canQuash?: number
  /** The user's unread mark for getRemindOrgBack; null, 0 or empty where there is none */
  remind_id?: Id | null
  /** The user's unread mark for fileApi.deleteRedDot */
  redDotId?: Id | null
  appList?: AttendanceStep[]
  /** What the launcher shows of a request when it comes: the kind, and 2 待审批, 3 已通过, 4 已拒绝, 5 已撤销 */
  approvalrecord_leave_type?: string
  approvalrecord_approval_state?: number
}

export interface AttendanceStep {
  checkUserName: string
  checkUserImg?: string
  /** 0 待审批, 1 已通过, 2 已拒绝, 3 未审批 */
  approval_state: number
  approval_time?: string | null
  approval_opinion?: string | null
  org_id?: Id
  projectName?: string
  departmentName?: string
  postName?: string
}

/** Which requests to list: those of one kind, the user's own, those to decide, or a single one. */
export interface AttendanceQuery {
  pageIndex: number
  org_id: Id
  /** "0" lists leave, "1" missed punches. */
  approval_type?: '0' | '1'
  /** With selectType 2 the user's own of both kinds */
  user_id?: Id
  selectType?: 2
  scope?: 'MY_APPROVAL' | 'SUBORDINATE_APPROVAL'
  /** Of the subordinates' requests, null for the whole company */
  project_id?: Id | null
  /** With user_id the one request of this id */
  id?: Id
}

export interface AttendanceDecision {
  id: Id
  /** Who decides */
  already_approval: Id
  /** 1 agrees, 2 refuses, 3 revokes */
  approval_state: number
  approval_opinion?: string
  remind_id?: Id | null
}

export const getCardListPage = list<AttendanceQuery, ListPage<AttendanceRequest>>(
  '/rest/v1/draloOaApprovalService/getLeaveReplacementCardListPage',
)
export const getCardInfoState = post<AttendanceDecision>('/rest/v1/draloOaApprovalService/updateLeaveReplacementCardInfoState')
/** Clears an unread mark. */
export const getRemindOrgBack = post<{ id: Id }>(
  '/rest/v1/draloUserRemindOrgBackgroundService/updateRemindOrgBackgroundStateById',
)

// Resignation

export interface ResignationSubmission {
  applicant_user_id: Id
  org_id: Id
  /** 离职 or 合同到期 */
  dimission_type: string
  /** 1 离职, 5 合同到期 */
  resignation_type: number
  /** 2024-05-06 */
  dimission_time: string
  dimission_content: string
  /** Picture addresses, joined with commas */
  dimission_image: string
}

/** Has stored the resignation only if it answers something. */
export const getquitList = post<ResignationSubmission>(
  '/rest/v1/draloEmployeeDimissionApplyForService/addDraloEmployeeDimissionApplyFor',
)

// Counters

/** How many applications of each kind wait for the user. */
export interface ApprovalCounters {
  attendanceApplyCount?: number
  goodsApplyCount?: number
  hrApplyCount?: number
  quitApplyCountChild?: number
  hrRenewApplyCountChild?: number
  blackRenewApplyCountChild?: number
  dismissalCountChild?: number
  financeApplyCount?: number
  /** Rewards and punishments */
  incentiveApplyCount?: number
  raiseApplyCount?: number
  renovationCount?: number
  renovateApprovalCount?: number
  refundApprovalCount?: number
  reimbursementStayApprovalCount?: number
  /** 调休 */
  dutyTotal1?: number
  /** 值班调班 */
  dutyTotal2?: number
  /** 值日调换 */
  dutyTotal3?: number
  stampApplicationCount?: number
  claimsApplyCount?: number
}

/** What waits for the user in the work and goods areas. */
export interface WorkCounters {
  workRed?: number
  todoCount?: number
  articlesRedDot?: number
  borrowRedDotCount?: number
  claimPendingReceiveDot?: number
  outboundCount?: number
  transferPendingReceiveDot?: number
}

/** The tiles 审批 (allNumber) and 打卡 (redTotal) */
export const getAreticCount = record<Who, { allNumber: number | string; redTotal: number }>(
  '/rest/v1/draloOaApprovalrecordService/getDraloApprovalCountByUserId',
)
export const getWordJobInfo = record<Who, WorkCounters>('/rest/v1/draloOaApprovalrecordService/getdraloOaJobInfoRedDot')
export const getredDot = record<{ userId: Id; orgId: Id }, ApprovalCounters>(
  '/rest/v1/draloUserCenterRemindServiceImpl/getApprovalRedDotsInfo',
)

// Organisation

/** Level 1 lists companies, 2 the projects of one, 3 the departments of a project, 4 the posts of a department. */
export interface OrganisationQuery {
  user_id: Id
  level: number
  org_id: Id | null
  project_id?: Id | null
  dept_id?: Id | null
}

export const getApplyUser = list<OrganisationQuery, ListPage<OrganisationUnit>>('/rest/v1/draloOaWorkflowService/applyUser')

// Labour contracts

export interface LabourContract {
  end_time?: string | null
  employee_org_post_id: Id
}

export interface ContractRenewal extends Who {
  /** When the contract ends */
  expire_time: string | null
  /** 1 一个月, 2 三个月, 3 六个月, 4 一年, 5 两年, 6 三年 */
  renew_length: number
  renew_note: string
  /** Picture addresses, joined with commas */
  renew_image: string
  post_id: Id
}

export interface RenewalApplication {
  id: Id
  user_name: string
  /** 0 待审批, 1 已通过, 2 已驳回 */
  approval_state: number
  /** 1 一个月, 2 三个月, 3 六个月, 4 一年, 5 两年, 6 三年 */
  renew_length: number
  renew_note: string
  begin_time: string
  approval_user_name?: string
  approval_time?: string
  /** 1 is unread. */
  red_dot?: number
  remind_id?: Id | null
}

export interface RenewalDetail extends Omit<RenewalApplication, 'id' | 'red_dot' | 'remind_id'> {
  /** The approver's step, which the decision names */
  p_id?: Id | null
  approval_user_id?: Id | null
  /** Picture addresses, joined with commas */
  renew_image?: string
  expire_time?: string
  renewalPostInfoList?: EmployeePost[]
  approvalList?: (ApprovalStep & { orgId?: Id; orgName?: string; structureList?: EmployeePost[] })[]
}

/** The user's own renewals by user_id, those of others by approval_user_id. */
export interface RenewalQuery {
  pageIndex: number
  org_id: Id
  user_id?: Id
  approval_user_id?: Id
  /** 1 what the user decides, 2 what all subordinates filed */
  dataType?: number
}

/** A superior's word on a renewal or blacklisting */
export interface PersonnelDecision {
  id: Id
  /** 1 agrees, 2 refuses */
  approval_state: number
  approval_note: string | null
  approval_user_id: Id
}

export const getContract = list<Who, ListPage<LabourContract>>('/rest/v1/draloOaRenewApplyForService/getExpirationTimeContract')
export const getContractRenewal = post<ContractRenewal>('/rest/v1/draloOaRenewApplyForService/addDraloOaRenewApplyFor')
export const getContractQuery = list<RenewalQuery, ListPage<RenewalApplication>>(
  '/rest/v1/draloOaRenewApprovalService/getDraloOaRenewApprovalListPageByCondition',
)
export const getContractQueryDetail = record<{ id: Id; approval_user_id?: Id | null }, RenewalDetail>(
  '/rest/v1/draloOaRenewApplyForService/getDraloOaRenewApplyForById',
)
export const getContractQueryApproval = post<PersonnelDecision>(
  '/rest/v1/draloOaRenewApprovalService/updateDraloOaRenewApprovalById',
)

// Blacklist

export interface BlacklistStep extends ApprovalStep {
  by_project_name?: string
  by_org_name?: string
  by_dept_name?: string
  by_post_name?: string
}

export interface BlacklistApplication {
  /** The approver's step, which the decision names */
  p_id: Id
  /** Who is to be blacklisted */
  user_name: string
  /** Who asks for it, and their post */
  by_user_name: string
  org_id: Id
  org_name?: string
  pro_name?: string
  dept_name?: string
  post_name?: string
  /** 0 待审批, 1 已通过, 2 已驳回 */
  blacklist_state: number
  /** The same codes, for the user's own step */
  approval_state: number
  blacklist_note: string
  /** Picture addresses, joined with commas */
  blacklist_image?: string
  begin_time: string
  /** 1 is unread. */
  red_dot?: number
  approvalList?: BlacklistStep[]
}

/** dataType 1 is what the user decides, 2 all. */
export const getBlacklistApply = list<
  { pageIndex: number; dataType: number },
  ListPage<BlacklistApplication> & { red_count?: number }
>('/rest/v1/draloOaBlacklistApprovalService/getDraloOaBlacklistApprovalListPageByCondition')
export const getApply = post<PersonnelDecision>('/rest/v1/draloOaBlacklistApprovalService/updateDraloOaBlacklistApprovalById')
export const getBlacklistApplyDetail = post(
  '/rest/v1/draloOaBlacklistApplyForService/getDraloOaBlacklistApplyForById?approval_user_id&id',
)

// Lost and found

export interface FoundItem extends Who {
  project_id: Id | null
  goods_title: string
  pick_time: string
  pick_address: string
  contact_person: string
  contact_phone: string
  goods_describe: string
  goods_images: string | string[]
  /** 0 is held at the property company, 1 elsewhere. */
  goods_type: number | string
  articles_type?: Id | null
  articles_type2?: Id | null
}

export const addShiWu = post<FoundItem>('/rest/v1/draloLostFoundService/addDraloLostFound')

// Older records

export { itemStatus as getarticleData } from './goodsApi.ts'
export { gethaveData } from './accessApi.ts'
export { getDraloOaApprovalrecordListPageByCondition as getAreticlData } from './applyApi.ts'
export { getDraloOaApprovalrecordById as getAreticlInfo } from './applyApi.ts'
export { updateDraloOaApprovalrecordById as updateAreticInfo } from './applyApi.ts'
