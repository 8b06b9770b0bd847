import { reimApi } from '@/api'
import type { PayeeDetails, ReimbursementRecord } from '@/api/reimApi'
import { sameId, who } from '@/common/session'
import { parseJson, splicing } from '@/common/texts'
import { useHandedRow } from '@/composables/useItem'
import { useRecord } from '@/composables/useRecord'
import { useScreen } from '@/screens/hooks'

/** How the money comes back, by refund_type */
export const refundWays = ['', '银行转账', '微信收款码', '支付宝', '现金']

/** Who claims, with their post */
export const claimantOf = ({ user_dept_name, user_post_name, reim_user_name }: ReimbursementRecord) =>
  splicing(false, [user_dept_name, user_post_name, reim_user_name])

/** Whose books the claim goes to: maybe not those where the claimant works */
export const booksOf = ({ reim_org_name, reim_project_name }: ReimbursementRecord) =>
  splicing(false, [reim_org_name, reim_project_name])

/** Where the money goes. Without readable details nobody knows. */
export function payeeOf({ refund_extra_info }: ReimbursementRecord): PayeeDetails | undefined {
  return (parseJson(refund_extra_info ?? '') as PayeeDetails | null | undefined) ?? undefined
}

/**
 * The claim that the address names. Its list knows whose books it goes to, the claim itself perhaps not: for whoever comes by a
 * link, the project may then be undefined.
 */
export function useExpense() {
  const id = Number(useScreen().query.id)
  const { handed } = useHandedRow<ReimbursementRecord>()
  const listed = handed && { reim_project_name: handed.reim_project_name ?? null }
  return useRecord(async () => ({ ...listed, ...(await reimApi.getDraloOaReimbursement({ ...who(), id })) }))
}

export const markSeen = ({ id }: ReimbursementRecord) =>
  reimApi.updateReimbursement({ id, final_is_see: 'status', final_status_is_see: 2 })

/** The last of the user's steps in the approval of a claim, if they have one */
export const ownStep = ({ approvalPerson }: ReimbursementRecord) =>
  approvalPerson?.findLast(({ approval_user_id }) => sameId(approval_user_id, who().user_id))
