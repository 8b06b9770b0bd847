import { shallowReactive } from 'vue'
import { tellFailure } from '../common/feedback'
import { RequestError } from '../api/endpoint'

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
  /** Starts again from the top, as for another filter. */
  reload: () => Promise<void>
  /**
   * Reads again what the list shows, or only so many pages from its top. Its rows stay until the answer comes, and
   * the user stays among them, unless the list is so long that it begins again with its first page.
   */
  refresh: (pages?: number) => Promise<void>
  loadMore: () => Promise<void>
}

/** A weak network can't bear more pages at a time. */
const mostAtOnce = 5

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
    refresh,
    loadMore,
  })
  let pageCount = 0
  let round = 0

  /** Reads some pages at once and puts their rows behind the earlier ones, or in their place. */
  async function load(pageIndexes: number[], earlierStay: boolean) {
    const mine = ++round
    list.loading = true
    list.failed = false
    try {
      const pages = await Promise.all(pageIndexes.map((pageIndex) => fetchPage(pageIndex)))
      if (mine !== round) return // the answer to a filter that is no longer chosen
      const last = pages.at(-1)!
      pageCount = pageIndexes.at(-1)!
      list.rows = [...(earlierStay ? list.rows : []), ...pages.flatMap(rowsOf)]
      list.hasMore = rowsOf(last).length > 0 && moreFollow(last)
      list.loaded = true
    } catch (error) {
      if (mine !== round) return
      list.failed = earlierStay // a refresh leaves what is shown
      if (!(error instanceof RequestError)) throw error
      tellFailure(error)
    } finally {
      if (mine === round) list.loading = false
    }
  }

  function moreFollow(last: Page<Row>) {
    if (last.isEndPage !== undefined) return !last.isEndPage
    if (last.pages !== undefined) return pageCount < last.pages
    if (last.total !== undefined) return list.rows.length < Number(last.total)
    return rowsOf(last).length >= pageSize
  }

  function reload() {
    pageCount = 0
    Object.assign(list, { rows: [], loaded: false, hasMore: true })
    return load([1], true)
  }

  function refresh(pages = pageCount > mostAtOnce ? 1 : pageCount) {
    return pageCount
      ? load(
          Array.from({ length: pages }, (_, index) => index + 1),
          false,
        )
      : reload()
  }

  async function loadMore() {
    if (!list.loading && list.hasMore) await load([pageCount + 1], true)
  }

  return list
}

const rowsOf = <Row>(page: Page<Row>) => page.datalist ?? page.dataList ?? page.records ?? page.all ?? []
