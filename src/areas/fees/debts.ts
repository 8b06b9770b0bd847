import type { OpenOrder } from '@/composables/openOrders'

/** The fees that an order is for, and what they come to */
export interface FeeOrder extends OpenOrder {
  fees: string[]
  money: number | string
}

/** What its bill says of a debt, as soon as it shows, by the names of the fees */
interface Debt {
  /** Those that the collector charges now */
  charged: () => string[]
  /** Reads the bill again for all that are still owed. */
  readOwed: () => Promise<string[]>
  /** Those that somebody may still pay. Once a bill is read that knows of a payment, its order is forgotten. */
  orders: Set<FeeOrder>
}

const debts = new Map<string, Debt>()

/** What a room, meter, space or unit owes of one kind of fee: its bill and its payment codes know it by the same name. */
export function debtOf(name: string): Debt {
  const debt = debts.get(name) ?? { charged: () => [], readOwed: async () => [], orders: new Set() }
  debts.set(name, debt)
  return debt
}
