import { shallowReactive } from 'vue'
import { RequestError } from '../api/endpoint'
import { findScreen } from '../screens/hooks'
import { keepCurrent } from './base/keepCurrent'

/** One page of a list, in any of the forms in which the back end hands it out. */
export interface Page<Row> {
  datalist?: Row[]
  dataList?: Row[]
  records?: Row[]
  all?: Row[]
  isEndPage?: boolean | null
  total?: number | string | null
  pages?: number | null
}

export interface PagedList<Row> {
  rows: Row[]
  loading: boolean
  /** Whether an answer has come, so that no rows means that there are none. */
  loaded: boolean
  hasMore: boolean
  failed: boolean
  /** Whether the user is far down in it. Where no container has told, they may be. */
  readonly isFarDown?: boolean
  /** By which its container tells, also if it has been given a copy, such as one with the rows in another order */
  tellPlace?: (isFarDown: boolean) => void
  /** How to know a row again. Without it, it is the one that says the same. */
  idOf?(row: Row): unknown
  /** Starts again from the top, as for another filter. Like `refresh`, it answers whether the list could be read. */
  reload: () => Promise<boolean>
  /**
   * Reads again what the list shows, or only so many pages from its top. Its rows stay until the answer comes, and
   * the user stays among them, unless the list is so long that it begins again with its first page.
   */
  refresh: (pages?: number) => Promise<boolean>
  loadMore: () => Promise<void>
}

interface ListOptions<Row> {
  /** Where a page tells neither the end nor a total, more follow after a full one. */
  pageSize?: number
  /**
   * How to know a row that came on an earlier page already, as where new ones push the others down. Without it, it is the one
   * that says the same: not enough where rows change with the time.
   */
  idOf?: (row: Row) => unknown
  /** Which of the rows that come the list shows. */
  shows?: (row: Row) => boolean
}

/** A weak network can't bear more pages at a time. */
const mostAtOnce = 5

/** The rows of a list that the back end hands out page by page. */
export function usePagedList<Row>(
  fetchPage: (pageIndex: number) => Promise<Page<Row>>,
  { pageSize = 10, idOf = (row) => JSON.stringify(row), shows = () => true }: ListOptions<Row> = {},
): PagedList<Row> {
  const list = shallowReactive<PagedList<Row> & { isFarDown?: boolean }>({
    rows: [],
    loading: false,
    loaded: false,
    hasMore: true,
    failed: false,
    tellPlace: (isFarDown) => (list.isFarDown = isFarDown),
    idOf,
    reload,
    refresh,
    loadMore,
  })
  /** How many rows have been read, shown or not */
  let readCount = 0
  let pageCount = 0
  let latest: Promise<boolean>
  const screen = findScreen()

  /** Reads some pages at once and puts their rows behind the earlier ones, or in their place. */
  function load(pageIndexes: number[], earlierStay: boolean): Promise<boolean> {
    list.loading = true
    list.failed = false
    // Further pages leave a refresh due that has failed.
    const isFromTop = pageIndexes[0] === 1
    const note = isFromTop ? noteReading : notePage
    if (isFromTop) screen?.hooks.search.forEach((takeOver) => takeOver())
    const isOvertaken = note()
    const reading: Promise<boolean> = Promise.all(pageIndexes.map((pageIndex) => fetchPage(pageIndex)))
      .then(
        (pages) => {
          if (reading !== latest) return latest // the answer to a filter that is no longer chosen
          if (!earlierStay && isOvertaken()) return refresh()
          take(pages, pageIndexes.at(-1)!, earlierStay)
          return !list.rows.length && list.hasMore ? load([pageCount + 1], true) : true
        },
        (error) => {
          if (reading !== latest) return latest
          list.failed = earlierStay // a refresh leaves what is shown
          if (!(error instanceof RequestError)) throw error
          note(error)
          return false
        },
      )
      .finally(() => reading === latest && (list.loading = false))
    return (latest = reading)
  }

  function take(pages: Page<Row>[], lastIndex: number, earlierStay: boolean) {
    const last = pages.at(-1)!
    pageCount = lastIndex
    readCount = (earlierStay ? readCount : 0) + pages.flatMap(rowsOf).length
    list.rows = pages.map((page) => rowsOf(page).filter(shows)).reduce(join, earlierStay ? list.rows : [])
    list.hasMore = rowsOf(last).length > 0 && moreFollow(last)
    list.loaded = true
    if (screen) screen.hasRead = true
  }

  /** A row takes the place of the same one on an earlier page. Within a page all stay, however alike they look. */
  function join(earlier: Row[], page: Row[]): Row[] {
    const places = new Map(earlier.map((row, index) => [idOf(row), index]))
    const joined = [...earlier]
    for (const row of page) joined[places.get(idOf(row)) ?? joined.length] = row
    return joined
  }

  function moreFollow(last: Page<Row>) {
    if (last.isEndPage != null) return !Number(last.isEndPage)
    if (last.pages != null) return pageCount < last.pages
    if (last.total != null) return readCount < Number(last.total)
    return rowsOf(last).length >= pageSize
  }

  function reload() {
    pageCount = 0
    readCount = 0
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

  const noteReading = keepCurrent(
    () => refresh(),
    // A list that nobody has unfolded yet leaves nothing unread.
    () => (list.loaded || list.loading ? refresh(Math.min(pageCount, mostAtOnce)) : !list.failed),
    // Reading again would take the user from their place far down a long list. So it waits until they are at its top.
    () => list.loading || (pageCount > mostAtOnce && list.isFarDown !== false),
  )
  const notePage = keepCurrent(() => list.failed && loadMore())
  return list
}

const rowsOf = <Row>(page: Page<Row>) => page.datalist ?? page.dataList ?? page.records ?? page.all ?? []
