import { ref, watch } from 'vue'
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
