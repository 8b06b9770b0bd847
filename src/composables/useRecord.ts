import { onScopeDispose, ref, shallowReactive, toRef, watch, type Ref } from 'vue'
import { begunInPassing, isInPassing, RequestError } from '../api/endpoint'
import { whileLoading } from '../common/feedback'
import { findScreen, onLoad } from '../screens/hooks'
import { useRetry } from './base/useRetry'

/**
 * The one record that a screen shows, and its latest reading: `load` answers whether it could read and the screen is still
 * there, so that what follows from the reading may begin. Where it leaves the screen without a record, the screen says so by
 * itself, and offers to load again. What a list has `handed` over shows at once, and is then read like any other: before a
 * change that must not be made twice, await that, as it may be old. What else there is to read, if the record itself says so,
 * is left to `readMore`: it follows every reading, whoever has asked for that, and answers whether it could.
 */
export function useRecord<Item>(read: () => Promise<Item>, handed?: Item, readMore?: () => Promise<boolean>) {
  const record = ref(handed) as Ref<Item | undefined>
  const state = shallowReactive({ loading: false, isAwaited: false })
  const screen = findScreen()
  let latest: Promise<boolean>

  let hasLeft = false
  async function load() {
    state.isAwaited = true
    return (await take(whileLoading(read, undefined, screen), true)) && !hasLeft
  }
  watch(
    () => state.isAwaited && !state.loading && !record.value,
    (isMissing) => void screen?.missing[isMissing ? 'add' : 'delete'](load),
  )
  onScopeDispose(() => {
    hasLeft = true
    screen?.missing.delete(load)
  }, true)
  /** Reads while the user goes on, for the most part what stands there already. */
  const refresh = () => take(read())

  let isLoad = false
  /** Also where the reading hands out nothing, as it writes elsewhere what it has found. */
  let hasRead = handed !== undefined

  function take(answer: Promise<Item>, isLoading = false) {
    isLoad = isLoading
    state.loading = true
    const isAsked = !isInPassing
    const isOutdated = noteReading()
    const reading: Promise<boolean> = answer
      .then(
        (item) => {
          if (reading !== latest) return latest // Another reading knows better.
          if (hasRead && isOutdated()) return refresh()
          record.value = item
          hasRead = true
          if (screen) screen.hasRead = true
          return !readMore || (isAsked ? readMore() : begunInPassing(readMore))
        },
        (error) => {
          if (!(error instanceof RequestError)) throw error
          if (reading !== latest) return latest
          noteReading(error)
          return false
        },
      )
      .finally(() => reading === latest && (state.loading = false))
    return (latest = reading)
  }

  // A first load is begun anew by whoever has begun it, as more may follow from it: LoadFailed asks for that.
  const noteReading = useRetry(
    () => (record.value !== undefined || !isLoad) && refresh(),
    () => (hasRead || state.loading) && refresh(),
    () => state.loading,
  )
  if (handed !== undefined) onLoad(refresh)
  return { record, load, refresh, loading: toRef(state, 'loading') }
}
