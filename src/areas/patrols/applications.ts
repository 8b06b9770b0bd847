/** The applications that owners make for their renovation, and for the refund of its deposit */
import { applyApi } from '@/api'
import type { DepositRefundApplication, RenovationApplication } from '@/api/applyApi'
import type { Id } from '@/api/types'
import { who } from '@/common/session'
import { findRow } from '@/composables/useListedRecord'

export function applicationsOf(pageIndex: number, project_id: Id) {
  const { user_id, org_id: orgId } = who()
  return applyApi.getDraloOaRenovateListPageTwo({ pageIndex, project_id, renovateState: '1', user_id, orgId })
}
export const findApplication = (isMeant: (application: RenovationApplication) => boolean, project_id: Id) =>
  findRow((pageIndex) => applicationsOf(pageIndex, project_id), isMeant)

const refundQuery = (pageIndex: number, project_id: Id) => ({ ...who(), approver_id: who().user_id, pageIndex, project_id })
export const refundsOf = (pageIndex: number, project_id: Id) =>
  applyApi.getRefundDepositApprovalListPage(refundQuery(pageIndex, project_id))
/** Those that wait for the user */
export const refundsToDecide = (pageIndex: number, project_id: Id) =>
  applyApi.getRefundDepositMyWaitApprovalListPage(refundQuery(pageIndex, project_id))

/** The list of all need not tell whose turn it is: whoever may decide finds the refund among those that wait for them. */
export async function findRefund(isMeant: (refund: DepositRefundApplication) => boolean, project_id: Id) {
  const findIn = (read: typeof refundsOf) => findRow((pageIndex) => read(pageIndex, project_id), isMeant)
  const waiting = await findIn(refundsToDecide)
  const refund = waiting ?? (await findIn(refundsOf))
  return refund && { ...refund, refund_approval_button: !!waiting }
}

/** As ApprovalTag takes it: 0 waits, 1 has passed, 2 was refused. */
export const stateOfApplication = ({ sf_state }: Pick<RenovationApplication, 'sf_state'>) =>
  ({ 10: 0, 11: 2, 12: 1, 13: 1 })[Number(sf_state)]
