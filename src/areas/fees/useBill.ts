import { computed, ref, watch } from 'vue'
import { useRecord } from '@/composables/useRecord'
import { onShow } from '@/platform/hooks'

/**
 * A bill, read anew at every show. Nobody may charge what an earlier reading has said: it may be paid by now. So
 * `isFresh` is true only once the latest one has succeeded.
 */
export function useBill<Bill extends object>(read: () => Promise<Bill>) {
  const isFresh = ref(false)
  const {
    record: bill,
    load,
    loading,
  } = useRecord(() => {
    isFresh.value = false
    return read()
  })
  watch(bill, () => (isFresh.value = true), { flush: 'sync' })
  onShow(load)
  return { bill, load, loading, isFresh }
}

/**
 * A bill whose fees have ticks, of which the first says whether a fee is paid now. At every show they stand as the back
 * end has set them. Any other reading leaves those of the collector, unless the fee has changed.
 */
export function useTickedBill<Bill extends object, Fee extends object>(
  read: () => Promise<Bill>,
  feesOf: (bill: Bill) => Fee[] | null | undefined,
  ticks: (keyof Fee)[],
) {
  let isShown = false
  onShow(() => (isShown = true))
  const state = useBill<Bill>(async () => {
    const keepsTicks = !isShown
    isShown = false
    const answer = await read()
    if (keepsTicks) for (const fee of feesOf(answer) ?? []) Object.assign(fee, ticksOf(fee))
    return answer
  })
  const fees = computed(() => (state.bill.value && feesOf(state.bill.value)) ?? [])
  const chosen = computed(() => fees.value.filter((fee) => fee[ticks[0]!]))

  const withoutTicks = (fee: Fee) => JSON.stringify({ ...fee, ...Object.fromEntries(ticks.map((tick) => [tick, undefined])) })
  function ticksOf(fee: Fee) {
    const earlier = fees.value.find((other) => withoutTicks(other) === withoutTicks(fee))
    return earlier && Object.fromEntries(ticks.map((tick) => [tick, earlier[tick]]))
  }

  return { ...state, fees, chosen }
}
