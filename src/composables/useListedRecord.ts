import { ref } from 'vue'
import { RequestError } from '../api/endpoint'
import { sameId } from '../common/session'
import { findScreen } from '../screens/hooks'
import { useHandedRow } from './useItem'
import type { Page } from './usePagedList'
import { useRecord, type RecordOptions } from './useRecord'

/**
 * A record that has to be searched for, and may no longer be found: then somebody has settled or withdrawn it, and
 * the screen says so and offers the way back. After a lost answer `look` finds out whether it is, and `isGone` tells so where that
 * takes the record off its list.
 */
export function useFoundRecord<Item>(find: () => Promise<Item | undefined>, options?: RecordOptions<Item>) {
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
  }, options)
  const look = async () => (await reading.refresh()) || isGone.value
  return { ...reading, isGone, look }
}

type ReadPage<Row> = (pageIndex: number) => Promise<Page<Row>>

interface ListedOptions<Row> extends Pick<RecordOptions<Row>, 'mayEmpty'> {
  /** Under which the address names it */
  name?: string
}

/**
 * A record that a list has handed over, and that no endpoint reads by itself: `load` and `refresh` find it again among the
 * pages of that list. Where it may have moved to another list meanwhile, or the address doesn't tell from which one it comes, name
 * them all: the first that has it counts, and is searched first from then on.
 */
export function useListedRecord<Row>(
  lists: ReadPage<Row> | ReadPage<Row>[],
  idOf: (row: Row) => unknown,
  { name, mayEmpty }: ListedOptions<Row> = {},
) {
  const { meant, handed } = useHandedRow<Row>(name)
  const id = meant && idOf(meant)
  /** Where it has been found last: it moves only as far as others have come or gone. */
  let searches = [lists].flat().map((readPage) => ({ readPage, place: { page: 1 } }))

  async function find() {
    if (id == null) return handed
    for (const search of searches) {
      const row = await findRow(search.readPage, (one) => sameId(idOf(one), id), search.place)
      if (!row) continue
      searches = [search, ...searches.filter((other) => other !== search)]
      return row
    }
  }
  return useFoundRecord(find, { handed, mayEmpty })
}

const mostAtOnce = 5

/**
 * The row of a list that is meant, on whatever page it stands. The list ends where a page says so, is empty, or comes a second
 * time.
 */
export async function findRow<Row>(
  readPage: ReadPage<Row>,
  isMeant: (row: Row) => boolean,
  place = { page: 1 },
): Promise<Row | undefined> {
  if (place.page > 1) {
    const row = (await readPage(place.page)).datalist?.find(isMeant)
    if (row) return row
  }
  let before: string | undefined
  for (let first = 1, count = 1; ; first += count, count = mostAtOnce) {
    const pages = Array.from({ length: count }, (_, index) => readPage(first + index))
    for (const page of pages) page.catch(() => {}) // Nobody may need it.
    for (const [index, page] of pages.entries()) {
      const { datalist, isEndPage } = await page
      const row = datalist?.find(isMeant)
      if (row) place.page = first + index
      const text = JSON.stringify(datalist)
      if (row || Number(isEndPage) || !datalist?.length || text === before) return row
      before = text
    }
  }
}
