import { isRefused } from '@/api/endpoint'
import type { PaymentState } from '@/api/types'

/** An order that somebody may still pay, and the fees that it is for */
export interface OpenOrder {
  fees: string[]
  money: number | string
  askState: () => Promise<PaymentState | null>
  isPaid?: boolean
}

/** What its bill says of a debt, as soon as it shows, by the names of the fees */
interface Debt {
  /** Those that the collector charges now */
  charged: () => string[]
  /** Reads the bill again for all that are still owed. */
  readOwed: () => Promise<string[]>
  /**
   * The orders that somebody may still pay. Who has scanned a code may pay long after its time is over or its screen
   * closed, and nobody tells until when: the app asks about them as long as it runs.
   */
  orders: Set<OpenOrder>
}

const debts = new Map<string, Debt>()

/** What a room, meter, space or unit owes of one kind of fee: its bill and its payment codes know it by the same name. */
export function debtOf(name: string): Debt {
  const debt = debts.get(name) ?? { charged: () => [], readOwed: async () => [], orders: new Set() }
  debts.set(name, debt)
  return debt
}

/**
 * Finds those of a debt's orders that have been paid, and whether any couldn't be asked about. Once a bill is read that
 * knows of a payment, its order is forgotten. Of one that the back end refuses to speak of, unless its code is the one on
 * show, nobody asks again.
 */
export async function findPaid({ orders }: Debt, asked = [...orders], onShow?: OpenOrder) {
  const open = asked.filter((order) => orders.has(order))
  let isUnsure = false
  async function look(order: OpenOrder) {
    try {
      order.isPaid ||= (await order.askState())?.code === '0'
    } catch (error) {
      if (!isRefused(error)) isUnsure = true
      else if (order !== onShow) orders.delete(order)
    }
  }
  await Promise.all(open.map(look))
  return { paid: open.filter(({ isPaid }) => isPaid), isUnsure }
}
