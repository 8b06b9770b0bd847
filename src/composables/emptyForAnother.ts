import { watch, type Ref } from 'vue'
import type { Id } from '../api/types'
import { sameId } from '../common/session'

/**
 * For a sheet or dialog that serves all records of a list: what was typed about one of them stays with it, and is emptied
 * as soon as the sheet opens for another.
 */
export function emptyForAnother(record: Ref<Id | undefined>, empty: () => void) {
  let last: Id | undefined
  watch(record, (now) => {
    if (now === undefined) return
    if (last !== undefined && !sameId(now, last)) empty()
    last = now
  })
}
