import { begunInPassing, isRefused } from '../api/endpoint'
import type { PaymentState } from '../api/types'

/**
 * An order that somebody may still pay. Who has scanned its code may do so long after its time is over or its screen closed, and
 * nobody tells until when: what is unpaid after a day is asked about once more, and then forgotten.
 */
export interface OpenOrder {
  /** What its code says */
  address: string
  askState: () => Promise<PaymentState | null>
  isPaid?: boolean
  /** When it was first asked about */
  since?: number
}

const dayLength = 86_400_000

/**
 * Finds those of the open orders that have been paid, and whether any couldn't be asked about. Whoever has dealt with a payment
 * takes its order out. One that the back end refuses to speak of goes too, unless its code is on show.
 */
export async function findPaid<Order extends OpenOrder>(orders: Set<Order>, asked = [...orders], addressOnShow = '') {
  const open = asked.filter((order) => orders.has(order))
  let isUnsure = false
  async function look(order: Order) {
    order.since ??= Date.now()
    try {
      order.isPaid ||= (await begunInPassing(order.askState))?.code === '0'
      if (!order.isPaid && Date.now() - order.since > dayLength) orders.delete(order)
    } catch (error) {
      if (!isRefused(error)) isUnsure = true
      else if (order.address !== addressOnShow) orders.delete(order)
    }
  }
  await Promise.all(open.map(look))
  return { paid: open.filter(({ isPaid }) => isPaid), isUnsure }
}
