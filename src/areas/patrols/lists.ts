import { findRow } from '@/composables/useListedRecord'
import type { Page } from '@/composables/usePagedList'

/** The row of a list that is meant, where pages don't say whether more follow: it ends with an empty one. */
export const findRowInAll = <Row>(readPage: (pageIndex: number) => Promise<Page<Row>>, isMeant: (row: Row) => boolean) =>
  findRow(async (pageIndex) => {
    const page = await readPage(pageIndex)
    return { ...page, isEndPage: page.isEndPage ?? false }
  }, isMeant)
