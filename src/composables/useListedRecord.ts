import { RequestError } from '../api/endpoint'
import { sameId } from '../common/session'
import { useItem } from './useItem'
import type { Page } from './usePagedList'
import { useRecord } from './useRecord'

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

  async function find(): Promise<Row> {
    const row = handed && (await findRow(readPage, (row) => sameId(idOf(row), idOf(handed))))
    if (row) return row
    // Whoever has decided it meanwhile, nobody may do so again.
    reading.record.value = undefined
    throw new RequestError('该记录已不在列表中')
  }

  const reading = useRecord(find)
  return reading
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
