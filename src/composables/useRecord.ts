import { onScopeDispose, ref, shallowReactive, toRef, watch, type Ref } from 'vue'
import { begunInPassing, isInPassing, RequestError } from '../api/endpoint'
import { whileLoading } from '../common/feedback'
import { findScreen } from '../screens/hooks'
import { keepCurrent } from './base/keepCurrent'

export interface RecordOptions<Item> {
  /**
   * The row of a list that the user has tapped. It shows at once, and each reading brings it up to date: before a change that
   * must not be made twice, await one. What a reading leaves out, or has as null, stays as the row had it.
   */
  handed?: Item
  /** The fields of that row whose absence says something, such as a flag that offers buttons: they don't stay. */
  mayEmpty?: (keyof Item)[]
  /** Reads what the record itself asks for. It follows every reading, and answers whether it could. */
  readMore?: () => Promise<boolean>
}

/**
 * The one record that a screen shows, and its latest reading: `load` answers whether it could read and the screen is still
 * there, so that what follows from the reading may begin. It covers the screen until then, unless a row that was handed over
 * stands there already: `refresh` never does. Where it leaves the screen without a record, the screen says so by itself, and
 * offers to load again.
 */
export function useRecord<Item>(read: () => Promise<Item>, { handed, mayEmpty, readMore }: RecordOptions<Item> = {}) {
  const record = ref(handed) as Ref<Item | undefined>
  const state = shallowReactive({ loading: false, isAwaited: false })
  const screen = findScreen()
  let latest: Promise<boolean>

  let hasLeft = false
  async function load() {
    state.isAwaited = true
    return (await take(isRow ? read() : whileLoading(read, undefined, screen), true)) && !hasLeft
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
  /** `record` doesn't tell: some readings hand out nothing, as they store elsewhere what they have found. */
  let hasRead = handed !== undefined
  /** Whether all that shows is what the list has said */
  let isRow = hasRead

  function take(answer: Promise<Item>, isLoading = false) {
    isLoad = isLoading
    state.loading = true
    const isAsked = !isInPassing
    const isOvertaken = noteReading()
    const reading: Promise<boolean> = answer
      .then(
        (item) => {
          if (reading !== latest) return latest // Another reading knows better.
          if (hasRead && isOvertaken()) return refresh()
          record.value = handed === undefined ? item : bringUpToDate<Item>(handed, item, mayEmpty)
          hasRead = true
          isRow = false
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

  // A first `load` isn't repeated here, as its caller may have more to do after it: LoadFailed calls them instead.
  const noteReading = keepCurrent(
    () => (record.value !== undefined || !isLoad) && refresh(),
    () => (hasRead || state.loading) && refresh(),
    () => state.loading,
  )
  return { record, load, refresh, loading: toRef(state, 'loading') }
}

/**
 * A record that a list has shown, with what another answer says of it by now. What that leaves out, or has as null, stays as it
 * was, save for the fields that `mayEmpty`. A list or record within it counts as one value: it may be about others by now.
 */
export function bringUpToDate<Item>(known: Item, read: Partial<Item>, mayEmpty: (keyof Item)[] = []): Item {
  const emptied = mayEmpty.map((field) => [field, undefined])
  const given = Object.entries(read).filter(([, value]) => value != null)
  return { ...known, ...Object.fromEntries([...emptied, ...given]) }
}

/**
 * A reading with the tapped row behind it: what the reading leaves out, or has as null, is as the row has it. For rows that lack too
 * much to be `handed`, and show before the reading.
 */
export const withRow = <Item>(read: Item, row: Partial<Item> | undefined): Item => bringUpToDate<Item>({ ...read, ...row }, read)
