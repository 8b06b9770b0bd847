import { expect, test, vi } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { RequestError } from '../api/endpoint'
import { findRow, useListedRecord } from './useListedRecord'

vi.mock('../common/feedback', () => ({ tellFailure: vi.fn(), whileLoading: (work: () => unknown) => work() }))
const row = { id: 7, state: 0, place: '101', remind: 1 }
const address = vi.hoisted(() => ({ isTapped: false }))
vi.mock('./useItem', () => ({ useHandedRow: () => ({ meant: row, handed: address.isTapped ? row : undefined }) }))

type Row = { id: number; state: number; place?: string | null; remind?: number | null }
async function open(...readPage: ((pageIndex: number) => Promise<{ datalist: Row[]; isEndPage?: boolean }>)[]) {
  let reading!: ReturnType<typeof useListedRecord<Row>>
  const setup = () => ((reading = useListedRecord(readPage, ({ id }) => id, { mayEmpty: ['remind'] })), () => '')
  await renderToString(createSSRApp({ setup }))
  return reading
}

test('a record shows once it is found in its list, on whichever page, and is settled once the list no longer holds it', async () => {
  const readPage = vi.fn(async (pageIndex: number) => ({
    datalist: [{ id: pageIndex === 1 ? 3 : 7, state: 1 }],
    isEndPage: pageIndex === 2,
  }))
  const { record, refresh, isGone } = await open(readPage)
  expect(record.value).toBeUndefined()
  expect(await refresh()).toBe(true)
  expect(record.value).toEqual({ id: 7, state: 1 })

  readPage.mockRejectedValueOnce(new RequestError('网络错误'))
  expect(await refresh()).toBe(false)
  expect([record.value, isGone.value]).toEqual([{ id: 7, state: 1 }, false])

  readPage.mockResolvedValue({ datalist: [], isEndPage: true })
  expect(await refresh()).toBe(false)
  expect([record.value, isGone.value]).toEqual([undefined, true])
})

test('a record that leaves one list for another is found there, and is settled once neither holds it', async () => {
  let waits = true
  const toDecide = vi.fn(async () => ({ datalist: waits ? [{ id: 7, state: 0 }] : [], isEndPage: true }))
  const all = vi.fn(async () => ({ datalist: [{ id: 7, state: 1 }], isEndPage: true }))
  const { record, refresh, isGone } = await open(toDecide, all)
  await refresh()
  expect(record.value).toEqual({ id: 7, state: 0 })
  expect(all).not.toHaveBeenCalled()

  waits = false
  void refresh()
  toDecide.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 0, { datalist: [], isEndPage: true })))
  await refresh() // while the other one has found it already
  expect(record.value).toEqual({ id: 7, state: 1 })
  all.mockResolvedValue({ datalist: [], isEndPage: true })
  await refresh()
  expect([record.value, isGone.value]).toEqual([undefined, true])
})

test('a row that was tapped shows at once, and keeps what the next answer leaves out, save for what may empty', async () => {
  address.isTapped = true
  const readPage = vi.fn(async () => ({ datalist: [{ id: 7, state: 1, place: null }], isEndPage: true }))
  const { record, refresh } = await open(readPage)
  expect(record.value).toEqual(row)
  expect(readPage).not.toHaveBeenCalled()
  expect(await refresh()).toBe(true)
  expect(record.value).toEqual({ id: 7, state: 1, place: '101', remind: undefined })
})

test.each([
  ['a page says so', () => ({ datalist: [1], isEndPage: true }), 1],
  ['a page is empty', (page: number) => ({ datalist: page < 3 ? [page] : [] }), 6],
  ['pages repeat', () => ({ datalist: [1], isEndPage: false }), 6],
])('a search for what is gone ends where %s', async (_, pageOf, calls) => {
  const readPage = vi.fn(async (pageIndex: number) => pageOf(pageIndex))
  expect(await findRow<number>(readPage, (row) => row === 7)).toBeUndefined()
  expect(readPage).toHaveBeenCalledTimes(calls)
})
