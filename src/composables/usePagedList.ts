import { shallowReactive } from 'vue'
import { tellFailure } from '../common/feedback'

/** One page of a list, in any of the forms in which the back end hands it out. */
export interface Page<Row> {
  datalist?: Row[]
  dataList?: Row[]
  records?: Row[]
  all?: Row[]
  isEndPage?: boolean
  total?: number | string
  pages?: number
}

export interface PagedList<Row> {
  rows: Row[]
  loading: boolean
  /** Whether an answer has come, so that no rows means that there are none. */
  loaded: boolean
  hasMore: boolean
  failed: boolean
  /** Reads the first page again. */
  reload: () => Promise<void>
  loadMore: () => Promise<void>
}

/**
 * The rows of a list that the back end hands out page by page. Where a page tells neither the end nor a total,
 * more follow after a full one of pageSize rows.
 */
export function usePagedList<Row>(fetchPage: (pageIndex: number) => Promise<Page<Row>>, pageSize = 10): PagedList<Row> {
  const list: PagedList<Row> = shallowReactive({
    rows: [],
    loading: false,
    loaded: false,
    hasMore: true,
    failed: false,
    reload,
    loadMore,
  })
  let pageIndex = 0
  let round = 0

  async function load(wanted: number) {
    const mine = round
    list.loading = true
    list.failed = false
    try {
      const page = await fetchPage(wanted)
      if (mine !== round) return // the answer to a filter that is no longer chosen
      const rows = page.datalist ?? page.dataList ?? page.records ?? page.all ?? []
      pageIndex = wanted
      list.rows = wanted === 1 ? rows : [...list.rows, ...rows]
      list.hasMore = rows.length > 0 && moreFollow(page, rows)
      list.loaded = true
    } catch (error) {
      if (mine !== round) return
      list.failed = true
      tellFailure(error)
    } finally {
      if (mine === round) list.loading = false
    }
  }

  function moreFollow({ isEndPage, total, pages }: Page<Row>, rows: Row[]) {
    if (isEndPage !== undefined) return !isEndPage
    if (pages !== undefined) return pageIndex < pages
    if (total !== undefined) return list.rows.length < Number(total)
    return rows.length >= pageSize
  }

  function reload() {
    round++
    return load(1)
  }

  async function loadMore() {
    if (!list.loading && list.hasMore) await load(pageIndex + 1)
  }

  return list
}
