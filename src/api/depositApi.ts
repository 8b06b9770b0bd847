import { list, post, record } from './endpoint.ts'
import type { Id, ListPage, Told } from './types.ts'

/** A deposit that the company has received, with its refund. */
export interface Deposit {
  id: Id
  type_name: string
  org_name?: string | null
  project_name?: string | null
  /** The parking space it is for */
  psNumber?: string | null
  /** The building it is for */
  rel_area?: string | null
  rel_floor?: string | null
  rel_house?: string | null
  rel_unit?: string | null
  /** Yuan */
  deposit_money: number | string
  /** Who collected it */
  user_name?: string | null
  payment_time?: string | null
  method_name?: string | null
  state_name?: string | null
  deposit_recorks?: string | null
  /** A single picture address */
  deposit_images?: string | null

  // The refund
  return_payee_name?: string | null
  return_payee_bank?: string | null
  return_payee_number?: string | null
  return_recorks?: string | null
  confirm_refund_time?: string | null
  confirm_refund_recorks?: string | null
  /** A single picture address */
  confirm_refund_images?: string | null
}

export interface RefundConfirmation {
  id: Id
  confirm_user_id: Id
  /** "1" 转账, or nothing */
  confirm_refund_method: '1' | ''
  confirm_refund_recorks: string
  /** A single picture address, or nothing */
  confirm_refund_images: string
  type: 2
}

/** deposit_state 1 lists deposits that the company holds, 3 refunded ones. */
export const getdepositlist = list<{ deposit_state: 1 | 3; org_id: Id; pageIndex: number }, ListPage<Deposit>>(
  '/rest/v1/draloOaDepositAdminService/getDraloOaDepositAdminListPageByCondition',
)
/** Has refunded the deposit only if it answers code 0, or none. */
export const getdeposit = post<RefundConfirmation, Told & { code?: number | string }>(
  '/rest/v1/draloOaDepositAdminService/updateDraloOaDepositAdminById',
)
export const getdetail = record<{ id: Id }, Deposit>('/rest/v1/draloOaDepositAdminService/getDraloOaDepositAdminById')
