import { applyApi } from '@/api'
import type { RefundPayment, RefundQuery, RefundRecord } from '@/api/applyApi'
import { who } from '@/common/session'
import { splicing } from '@/common/texts'

type Scope = Pick<RefundQuery, 'waitMyCheck' | 'waitCheck' | 'check_state' | 'waitRefund'>

/** A page of the refunds of the current company */
const readRefunds = (pageIndex: number, scope: Scope) =>
  applyApi.getFince({ org_id: who().org_id, project_id: null, pageIndex, ...scope })
/** What waits for the user */
export const readRefundsToDecide = (pageIndex: number) => readRefunds(pageIndex, { waitMyCheck: 1 })
/** All that were ever asked for, to find one again */
export const readAllRefunds = (pageIndex: number) => readRefunds(pageIndex, { waitCheck: 1, waitMyCheck: null })
export const readUnpaidRefunds = (pageIndex: number) => readRefunds(pageIndex, { check_state: 1, waitRefund: 1 })

const kinds: Record<string, string> = { 1: '物业费', 2: '车辆费', 3: '暖气费', 4: '冷气费' }

/** Where the fee was paid, and what for */
export const titleOf = ({ refund_type }: RefundRecord, { proName, book_in_org, roomCode }: RefundPayment) =>
  splicing(false, [proName || book_in_org, roomCode, kinds[refund_type] ?? '暂无'], ' ')

/** Property fees fill other fields than all others. */
export const isPropertyFee = ({ refund_type }: RefundRecord) => Number(refund_type) === 1

/** The amount and the number of the payment that goes back. Some cooling fees have them only where booked payments do. */
export function orderOf({ refund_type, costInfo }: RefundRecord) {
  const { book_money, book_code, cost_practical_money, serial_number } = costInfo ?? {}
  const type = Number(refund_type)
  const isBooked = type === 2 || type === 3 || (type === 4 && !(Number(cost_practical_money) && serial_number))
  return isBooked ? { money: book_money, code: book_code } : { money: cost_practical_money, code: serial_number }
}
