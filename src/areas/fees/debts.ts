import { isCutOff, isRefused } from '@/api/endpoint'
import type { PaymentState } from '@/api/types'

/** Asks whether an order has been paid. */
export type OpenOrder = () => Promise<PaymentState>

interface Debt {
  /**
   * The orders that somebody may still pay. Who has scanned a code may pay long after its time is over or its screen
   * closed, and nobody tells until when: the app asks about them as long as it runs.
   */
  orders: Set<OpenOrder>
  /** Notes what its bill charges now. The answer reads that bill again, and tells whether it still asks for all of it. */
  noteCharged?: () => () => Promise<boolean>
}

const debts = new Map<string, Debt>()

/** What a room, meter, space or unit owes of one kind of fee: its bill and its payment codes know it by the same name. */
export function debtOf(name: string): Debt {
  const debt = debts.get(name) ?? { orders: new Set() }
  debts.set(name, debt)
  return debt
}

/**
 * Finds those of a debt's orders that have been paid. Whoever acts on that forgets them. Of an order that the back end
 * refuses to speak of, unless its code is the one on show, nobody asks again.
 */
export async function findPaid({ orders }: Debt, asked = [...orders], onShow?: OpenOrder) {
  const paid: OpenOrder[] = []
  let cutOff: unknown
  async function look(order: OpenOrder) {
    try {
      if ((await order()).code === '0') paid.push(order)
    } catch (error) {
      if (isCutOff(error)) cutOff = error
      if (isRefused(error) && order !== onShow) orders.delete(order)
    }
  }
  await Promise.all(asked.filter((order) => orders.has(order)).map(look))
  return { paid, cutOff }
}
