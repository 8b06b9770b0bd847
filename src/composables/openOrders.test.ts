import { expect, test, vi } from 'vitest'
import type { PaymentState } from '@/api/types'
import { findPaid, type OpenOrder } from './openOrders'

test('what is paid within a day is found also later, and what is not is forgotten', async () => {
  vi.useFakeTimers()
  const orderWith = (askState: OpenOrder['askState']): OpenOrder => ({ address: '', askState })
  let state: PaymentState = { code: '1' }
  const late = orderWith(async () => state)
  const unpaid = orderWith(async () => ({ code: '1' }))
  const orders = new Set([late, unpaid])
  await findPaid(orders)
  vi.advanceTimersByTime(3_600_000)
  expect(await findPaid(orders)).toEqual({ paid: [], isUnsure: false })
  expect(orders.size).toBe(2)

  state = { code: '0' }
  vi.advanceTimersByTime(86_400_000)
  expect((await findPaid(orders)).paid).toEqual([late])
  expect([...orders]).toEqual([late])
})
