import { expect, test, vi } from 'vitest'
import type { RefundPayment, RefundRecord } from '@/api/applyApi'
import { orderOf } from './refunds'

vi.stubGlobal('localStorage', { setItem() {} })

const paid = { cost_practical_money: 100, serial_number: 'P1' }
const booked = { book_money: 200, book_code: 'B1' }

test.each<[string, number, RefundPayment, object]>([
  ['property', 1, { ...paid, ...booked }, { money: 100, code: 'P1' }],
  ['vehicle', 2, { ...paid, ...booked }, { money: 200, code: 'B1' }],
  ['heating', 3, { ...paid, ...booked }, { money: 200, code: 'B1' }],
  ['cooling', 4, { ...paid, ...booked }, { money: 100, code: 'P1' }],
  ['cooling, only booked', 4, booked, { money: 200, code: 'B1' }],
  ['cooling, paid without a number', 4, { ...booked, cost_practical_money: 100 }, { money: 200, code: 'B1' }],
])('the refund of a fee names its payment: %s', (_, refund_type, costInfo, order) => {
  expect(orderOf({ refund_type, costInfo } as RefundRecord)).toEqual(order)
})
