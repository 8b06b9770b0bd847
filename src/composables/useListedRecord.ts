import { inject, provide, ref, type InjectionKey, type Ref } from 'vue'
import { RequestError } from '../api/endpoint'
import { sameId } from '../common/session'
import { useItem } from './useItem'
import type { Page } from './usePagedList'
import { useRecord } from './useRecord'

const goneKey: InjectionKey<Ref<boolean>> = Symbol('gone')

/** Whether the record of the screen has left its list, so that reading again can't bring it back. `LoadFailed` says so. */
export const useGone = () => inject(goneKey, ref(false))

/**
 * A record that has to be searched for, and may no longer be found: then somebody has settled or withdrawn it, and
 * `LoadFailed` offers the way back. After a lost answer `isGone` tells that what takes the record off its list is done.
 */
export function useFoundRecord<Item>(find: () => Promise<Item | undefined>) {
  const isGone = ref(false)
  provide(goneKey, isGone)

  const reading = useRecord(async () => {
    const item = await find()
    isGone.value = !item
    if (item) return item
    // Whoever has decided it meanwhile, nobody may do so again. The screen says so, and leaves a refusal to be read.
    reading.record.value = undefined
    throw new RequestError()
  })
  return { ...reading, isGone }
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
  return useFoundRecord(async () => handed && (await findRow(readPage, (row) => sameId(idOf(row), idOf(handed)))))
}

/** The row of a list that is meant, on whatever page it stands. A page that doesn't say that more follow is the last one. */
export async function findRow<Row>(
  readPage: (pageIndex: number) => Promise<Page<Row>>,
  isMeant: (row: Row) => boolean,
): Promise<Row | undefined> {
  for (let pageIndex = 1; ; pageIndex++) {
    const { datalist, isEndPage } = await readPage(pageIndex)
    const row = datalist?.find(isMeant)
    if (row || isEndPage !== false || !datalist?.length) return row
  }
}
