import { expect, test, vi } from 'vitest'
import { RequestError } from '../api/endpoint'
import { findScreen, onReread } from '../screens/hooks'
import { topScreen } from '../screens/stack'
import { usePagedList, type Page } from './usePagedList'

const retries = vi.hoisted(() => new Set<() => unknown>())
vi.mock('../screens/stack', () => ({ topScreen: { value: { hooks: { search: new Set() } } } }))
const news = vi.hoisted(() => new Set<() => unknown>())
vi.mock('../common/events', () => ({ onEvent: (_: string, hear: () => unknown) => news.add(hear) }))
vi.mock('../common/feedback', () => ({ tellFailure: vi.fn() }))
vi.mock('../screens/hooks', () => ({
  findScreen: vi.fn(),
  onHide: vi.fn(),
  onReread: vi.fn(),
  onRetry: (read: () => unknown) => retries.add(read),
  onShow: vi.fn(),
  onUnload: vi.fn(),
}))

test.each<[string, Page<number>, Page<number>]>([
  ['the end mark', { datalist: [1, 2], isEndPage: false }, { datalist: [3], isEndPage: true }],
  ['the total of rows', { datalist: [1, 2], total: 3 }, { datalist: [3], total: 3 }],
  ['a total written as text', { all: [1, 2], total: '3' }, { all: [3], total: '3' }],
  ['the number of pages', { records: [1, 2], pages: 2, total: 3 }, { records: [3], pages: 2, total: 3 }],
  ['a page that is not full', { dataList: [1, 2] }, { dataList: [3] }],
])('the end of a list is known by %s', async (_, first, last) => {
  const fetchPage = vi.fn().mockResolvedValueOnce(first).mockResolvedValueOnce(last)
  const list = usePagedList<number>(fetchPage, { pageSize: 2 })
  await list.reload()
  expect(list).toMatchObject({ rows: [1, 2], hasMore: true })
  await list.loadMore()
  expect(list).toMatchObject({ rows: [1, 2, 3], hasMore: false })
  await list.loadMore()
  expect(fetchPage.mock.calls).toEqual([[1], [2]])
})

test('a late answer to an earlier filter changes nothing', async () => {
  const answers: ((page: Page<string>) => void)[] = []
  const list = usePagedList<string>(() => new Promise((resolve) => answers.push(resolve)))
  const loads = [list.reload(), list.reload()]
  answers[1]!({ datalist: ['new'], total: 1 })
  answers[0]!({ datalist: ['old'], total: 1 })
  await Promise.all(loads)
  expect(list).toMatchObject({ rows: ['new'], loading: false })
})

test('a page that failed is asked for again', async () => {
  const fetchPage = vi
    .fn()
    .mockResolvedValueOnce({ datalist: [1], isEndPage: false })
    .mockRejectedValueOnce(new RequestError())
  fetchPage.mockResolvedValueOnce({ datalist: [2], isEndPage: true })
  const list = usePagedList<number>(fetchPage)
  await list.reload()
  await list.loadMore()
  expect(list).toMatchObject({ rows: [1], failed: true, hasMore: true })
  await list.loadMore()
  expect(list).toMatchObject({ rows: [1, 2], failed: false })
  expect(fetchPage.mock.calls).toEqual([[1], [2], [2]])
})

test('what changes in the list stays, whichever page is on its way', async () => {
  let answer: (page: Page<number>) => void
  const fetchPage = vi.fn().mockResolvedValueOnce({ datalist: [1, 2], total: 3 })
  fetchPage.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const list = usePagedList<number>(fetchPage)
  await list.reload()
  const load = list.loadMore()
  list.rows = [1, 20]
  answer!({ datalist: [3], total: 3 })
  await load
  expect(list.rows).toEqual([1, 20, 3])
})

test('a refresh reads the pages again that are shown, or fewer, and a failed one keeps them', async () => {
  const pages = [[1, 2], [3]]
  const fetchPage = vi.fn(async (pageIndex: number) => ({ datalist: pages[pageIndex - 1], isEndPage: pageIndex === 2 }))
  const list = usePagedList<number>(fetchPage)
  await list.refresh()
  await list.loadMore()
  pages[0] = [0, 1]
  await list.refresh()
  expect(list).toMatchObject({ rows: [0, 1, 3], hasMore: false })
  fetchPage.mockRejectedValueOnce(new RequestError())
  await list.refresh()
  expect(list).toMatchObject({ rows: [0, 1, 3], failed: false, loading: false })
  await list.refresh(1)
  expect(list).toMatchObject({ rows: [0, 1], hasMore: true })
  const reload = list.reload()
  expect(list).toMatchObject({ rows: [], loaded: false })
  await reload
  expect(list.rows).toEqual([0, 1])
})

test('a refresh that the network has lost stays due, whichever pages are read meanwhile', async () => {
  const pages = [[1, 2], [3, 4], [5]]
  const fetchPage = vi.fn(async (pageIndex: number) => ({ datalist: pages[pageIndex - 1], isEndPage: pageIndex === 3 }))
  const lose = () => fetchPage.mockRejectedValueOnce(new RequestError('网络错误', undefined, undefined, true))
  const retry = () => Promise.all([...retries].map((read) => read()))
  retries.clear()
  const list = usePagedList<number>(fetchPage)
  await list.reload()
  pages.splice(0, 3, [0, 1], [2, 3], [4, 5])
  lose()
  await list.refresh()
  await list.loadMore()
  expect(list.rows).toEqual([1, 2, 3])
  lose()
  await list.loadMore()
  expect(list.failed).toBe(true)
  await retry()
  await vi.waitFor(() => expect(list).toMatchObject({ rows: [0, 1, 2, 3], failed: false, loading: false }))
  await list.loadMore()
  await retry()
  expect(list.rows).toEqual([0, 1, 2, 3, 4, 5])
  expect(fetchPage).toHaveBeenCalledTimes(7)
})

test('a row that comes again on the next page stands once, and rows of one page that look alike all stand', async () => {
  const pages = [[{ n: 1 }, { n: 1 }, { n: 2 }], [{ n: 2 }, { n: 3 }], []]
  const list = usePagedList(async (pageIndex) => ({ datalist: pages[pageIndex - 1], isEndPage: false }))
  await list.reload()
  await list.loadMore()
  expect(list.rows.map(({ n }) => n)).toEqual([1, 1, 2, 3])
})

test('news, such as of a like, shows in a very long list once the user isn’t far down, and leaves its first pages', async () => {
  let first = 0
  vi.mocked(findScreen).mockReturnValue(topScreen.value)
  const list = usePagedList(async (pageIndex) => ({ datalist: [first + pageIndex], isEndPage: false }))
  vi.mocked(findScreen).mockReset()
  await list.reload()
  for (let page = 2; page <= 6; page++) await list.loadMore()
  first = 10
  const { tellPlace } = { ...list } // as of a screen that shows a copy
  // A container that doesn't tell may stand anywhere in it.
  for (const isFarDown of [undefined, true]) {
    if (isFarDown) tellPlace!(isFarDown)
    news.forEach((hear) => hear())
    vi.mocked(onReread).mock.lastCall![0](true)
    await new Promise((resolve) => setTimeout(resolve))
    expect(list.rows).toEqual([1, 2, 3, 4, 5, 6])
  }
  tellPlace!(false)
  await vi.waitFor(() => expect(list.rows).toEqual([11, 12, 13, 14, 15]))
})

test('hidden rows count for the end of the list, and a page of nothing else is passed over', async () => {
  const pages = [
    [1, 3],
    [5, 6],
    [6, 8, 9],
  ]
  const fetchPage = vi.fn(async (pageIndex: number) => ({ datalist: pages[pageIndex - 1], total: 7 }))
  const list = usePagedList<number>(fetchPage, { shows: (row) => row % 2 === 0, idOf: (row) => row })
  await list.reload()
  expect(list).toMatchObject({ rows: [6], hasMore: true })
  await list.loadMore()
  expect(list).toMatchObject({ rows: [6, 8], hasMore: false })
})
