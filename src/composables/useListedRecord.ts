import { ref } from 'vue'
import { RequestError } from '../api/endpoint'
import { sameId } from '../common/session'
import { findScreen } from '../screens/hooks'
import { useItem } from './useItem'
import type { Page } from './usePagedList'
import { useRecord } from './useRecord'

/**
 * A record that has to be searched for, and may no longer be found: then somebody has settled or withdrawn it, and
 * the screen says so and offers the way back. After a lost answer `look` finds out whether it is, and `isGone` tells so where that
 * takes the record off its list.
 */
export function useFoundRecord<Item>(find: () => Promise<Item | undefined>) {
  const isGone = ref(false)
  const screen = findScreen()

  const reading = useRecord(async () => {
    const item = await find()
    isGone.value = !item
    if (screen) screen.isGone = !item
    if (item) return item
    // Whoever has decided it meanwhile, nobody may do so again. The screen says so, and leaves a refusal to be read.
    reading.record.value = undefined
    throw new RequestError()
  })
  const look = async () => (await reading.refresh()) || isGone.value
  return { ...reading, isGone, look }
}

/**
 * A record that a list has handed over, and that no endpoint reads by itself: `load` and `refresh` find it again among the
 * pages of that list. What the address says of it only tells which one it is, as anybody may have written that.
 */
export function useListedRecord<Row>(
  readPage: (pageIndex: number) => Promise<Page<Row>>,
  idOf: (row: Row) => unknown,
  /** Under which the address names it */
  name?: string,
) {
  const handed = useItem<Row>(name).value
  /** Where it has been found last: it moves only as far as others have come or gone. */
  const place = { page: 1 }
  return useFoundRecord(async () => handed && (await findRow(readPage, (row) => sameId(idOf(row), idOf(handed)), place)))
}

const mostAtOnce = 5

/** The row of a list that is meant, on whatever page it stands. A page that doesn't say that more follow is the last one. */
export async function findRow<Row>(
  readPage: (pageIndex: number) => Promise<Page<Row>>,
  isMeant: (row: Row) => boolean,
  place = { page: 1 },
): Promise<Row | undefined> {
  if (place.page > 1) {
    const row = (await readPage(place.page)).datalist?.find(isMeant)
    if (row) return row
  }
  for (let first = 1, count = 1; ; first += count, count = mostAtOnce) {
    const pages = await Promise.all(Array.from({ length: count }, (_, index) => readPage(first + index)))
    for (const [index, { datalist, isEndPage }] of pages.entries()) {
      const row = datalist?.find(isMeant)
      if (row) place.page = first + index
      if (row || isEndPage !== false || !datalist?.length) return row
    }
  }
}
