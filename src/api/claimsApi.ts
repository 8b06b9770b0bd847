import { post, list } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** An insurance claim */
export interface ClaimRecord {
  id: Id
  /** What the decision names besides the claim */
  disId: Id
  pro_id?: Id | null
  ins_name: string
  /** 0 待受理, 1 已受理待处理, 2 待审核, 3 审核中, 4 待赔付, 5 已赔付, 6 受理拒绝, 7 审核拒绝 */
  ins_state: number
  /** 1 业主, 2 租户, 3 车辆, 4 外包单位, 5 内部员工, 6 其他 */
  claimee_type?: number
  /** 1 车辆理赔, 2 高空抛物, 3 漏水漏电, 4 设备设施, 5 交通事故, 6 人身意外, 7 工伤理赔, 8 盗窃理赔, 9 高空坠物 */
  claims_type?: number
  proName?: string | null
  district?: string | null
  floor?: string | null
  unit?: string | null
  house_number?: string | null
  /** The person concerned */
  ry_name?: string | null
  ry_tell?: string | null
  /** What is asked for, in yuan like all amounts */
  tr_money?: number | string | null
  /** 免赔额, borne by the property company where taking_sides is 1, otherwise by the person concerned */
  claims_amount?: number | string | null
  taking_sides?: number
  event_time?: string | null
  ins_cer?: string | null
  /** What the insurance pays */
  actual_amount?: number | string | null
  /** What the person concerned receives */
  payout_amount?: number | string | null
  ins_shuomin?: string | null
  begin_time: string
  /** Whether it is unread */
  dot?: number | boolean | null
  /** Whether the user may decide now */
  isApprovalButton?: number | boolean | null
  shenHeList?: ClaimStep[] | null
}

export interface ClaimStep {
  user_head_portrait?: string | null
  user_name: string
  begin_time?: string | null
  /** The approver's post in words */
  dept_info?: string | null
  remark?: string | null
  /** 3 待审批, 0 已通过, 1 已拒绝, anything else 未审批 */
  check_state: number
}

/** What waits for the user (ins_state 3, query_type 1), or all of the subordinates (4 and 2) */
export interface ClaimQuery extends Who {
  pageIndex: number
  ins_state: 3 | 4
  query_type: 1 | 2
}

/** check_state 0 agrees. A refusal is 1, and names the project. */
export type ClaimDecision = Who & { id: Id; disId: Id } & ({ check_state: 0 } | { check_state: 1; pro_id?: Id | null; juJue: 0 })

export const getClaimLayStatus = list<ClaimQuery, ListPage<ClaimRecord>>(
  '/rest/v1/draloOaInsuranceService/getDraloOalnsuranceDisplayStatus',
)
/** Has taken the decision only if it answers something. */
export const updateAuditStatus = post<ClaimDecision>('/rest/v1/draloOaInsuranceService/updateDraloOaInsuranceXiouGai')

// Without a screen

export { getclaims as getClaimInquiry } from './applyApi.ts'
export const updateClaimInquiry = post('/rest/v1/draloOaInsuranceDisposeService/updateDraloOaInsuranceDisposeById')
export const updateClaimAudit = updateClaimInquiry
export const getClaimReview = post('/rest/v1/draloOaInsuranceService/getDralOaInsuranceUnderReviewList')
export const getDralOaInsuranceUnderReviewList = getClaimReview
export const getClaimAccept = post('/rest/v1/draloOaInsuranceService/getDraloOaInsuranceListPage')
