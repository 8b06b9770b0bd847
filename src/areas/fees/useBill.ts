import { computed, ref, watch } from 'vue'
import { useRecord } from '@/composables/useRecord'
import { onShow, useScreen } from '@/platform/hooks'
import { topScreen } from '@/platform/stack'
import { debtOf, findPaid } from './debts'

/**
 * A bill, read anew at every show. Nobody may charge what an earlier reading has said: it may be paid by now. So
 * `isFresh` is true only once the latest one has succeeded. What was paid by an earlier code before the reading is
 * settled by it, and stands in the way of no later charge.
 */
export function useBill<Bill extends object>(debtName: string, read: () => Promise<Bill>) {
  const debt = debtOf(debtName)
  const isFresh = ref(false)
  const {
    record: bill,
    load,
    loading,
  } = useRecord(async () => {
    isFresh.value = false
    const { paid } = await findPaid(debt)
    const answer = await read()
    for (const order of paid) debt.orders.delete(order)
    return answer
  })
  watch(bill, () => (isFresh.value = true), { flush: 'sync' })
  onShow(load)
  return { bill, load, loading, isFresh }
}

interface TickedBill<Bill, Fee> {
  debt: string
  read: () => Promise<Bill>
  feesOf: (bill: Bill) => Fee[] | null | undefined
  /** The first says whether a fee is paid now. */
  ticks: (keyof Fee)[]
  /** Whether they stay when the collector comes back from another screen */
  ticksStay?: boolean
}

/**
 * A bill whose fees have ticks. At first, and after another screen, they stand as the back end has set them. Any other
 * reading, such as after a phone call, leaves those of the collector, unless the fee has changed.
 */
export function useTickedBill<Bill extends object, Fee extends object>(options: TickedBill<Bill, Fee>) {
  const { read, feesOf, ticks, ticksStay } = options
  const debt = debtOf(options.debt)
  const screen = useScreen()
  let startsAnew = false
  const startAnew = () => void (startsAnew = !ticksStay)
  watch(topScreen, (top) => top !== screen && startAnew(), { flush: 'sync' })

  const state = useBill<Bill>(options.debt, async () => {
    const answer = await read()
    if (!startsAnew || debt.keepsTicks) for (const fee of feesOf(answer) ?? []) Object.assign(fee, ticksOf(fee))
    return answer
  })
  watch(state.bill, () => (startsAnew = debt.keepsTicks = false), { flush: 'sync' })
  const fees = computed(() => (state.bill.value && feesOf(state.bill.value)) ?? [])
  const chosen = computed(() => fees.value.filter((fee) => fee[ticks[0]!]))

  const withoutTicks = (fee: Fee) => JSON.stringify({ ...fee, ...Object.fromEntries(ticks.map((tick) => [tick, undefined])) })
  function ticksOf(fee: Fee) {
    const earlier = fees.value.find((other) => withoutTicks(other) === withoutTicks(fee))
    return earlier && Object.fromEntries(ticks.map((tick) => [tick, earlier[tick]]))
  }

  return { ...state, fees, chosen, startAnew }
}
