import { computed, ref, watch } from 'vue'
import { findPaid } from '@/composables/openOrders'
import { useRecord } from '@/composables/useRecord'
import { onShow } from '@/screens/hooks'
import { debtOf } from './debts'

interface BillOptions<Bill, Fee> {
  /** The name by which the payment codes know what is owed */
  debt: string
  read: () => Promise<Bill>
  feesOf?: (bill: Bill) => Fee[] | null | undefined
  /** What tells a fee from the others and from what becomes of it, whatever it amounts to by now */
  about?: (keyof Fee)[]
  /** What the collector can tick, if anything. The first says whether a fee is paid now. */
  ticks?: (keyof Fee)[]
}

/**
 * A bill, read anew at every show. Nobody may charge what an earlier reading has said: it may be paid by now. So
 * `isFresh` is true only once the latest one has succeeded. What was paid by an earlier code before the reading is
 * settled by it, and stands in the way of no later charge.
 *
 * New fees are ticked as the back end says. The ticks of all others stay as the collector has left them, wherever they
 * have been meanwhile: the owner pays what was agreed at the door.
 */
export function useBill<Bill extends object, Fee extends object>(options: BillOptions<Bill, Fee>) {
  const { read, feesOf, about = [], ticks = [] } = options
  const debt = debtOf(options.debt)
  const isFresh = ref(false)
  const {
    record: bill,
    load,
    loading,
  } = useRecord(async () => {
    isFresh.value = false
    const { paid } = await findPaid(debt.orders)
    const answer = await read()
    for (const order of paid) debt.orders.delete(order)
    for (const fee of feesIn(answer)) Object.assign(fee, Object.fromEntries(ticks.map((tick) => [tick, !!Number(fee[tick])])))
    keepTicks(feesIn(answer))
    return answer
  })
  watch(bill, () => (isFresh.value = true), { flush: 'sync' })

  const feesIn = (bill?: Bill) => (bill && feesOf?.(bill)) ?? []
  const fees = computed(() => feesIn(bill.value))
  const chosen = computed(() => fees.value.filter((fee) => !ticks.length || fee[ticks[0]!]))
  const nameOf = (fee: Fee) => about.map((field) => fee[field]).join()

  function keepTicks(latest: Fee[]) {
    for (const fee of latest) {
      const isSame = (other: Fee) => nameOf(other) === nameOf(fee)
      const [before, now] = [fees.value.filter(isSame), latest.filter(isSame)]
      // Of several that look the same, nobody knows which is gone.
      const earlier = before.length === now.length && before[now.indexOf(fee)]
      if (earlier) Object.assign(fee, Object.fromEntries(ticks.map((tick) => [tick, earlier[tick]])))
    }
  }

  onShow(() => {
    debt.charged = () => chosen.value.map(nameOf)
    debt.readOwed = async () => feesIn(await read()).map(nameOf)
    return load()
  })

  return { bill, fees, nameOf, chosen, load, loading, isFresh }
}
