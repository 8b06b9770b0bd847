import { expect, test, vi } from 'vitest'
import { createSSRApp, ref } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { RequestError } from '../api/endpoint'
import { useListedRecord } from './useListedRecord'

vi.mock('../common/feedback', () => ({ tellFailure: vi.fn(), whileLoading: (work: () => unknown) => work() }))
vi.mock('./useItem', () => ({ useItem: () => ref({ id: 7, state: 0 }) }))

test('a record shows once it is found in its list, on whichever page, and is settled once the list no longer holds it', async () => {
  const readPage = vi.fn(async (pageIndex: number) => ({
    datalist: [{ id: pageIndex === 1 ? 3 : 7, state: 1 }],
    isEndPage: pageIndex === 2,
  }))
  let reading!: ReturnType<typeof useListedRecord<{ id: number; state: number }>>
  const screen = { setup: () => ((reading = useListedRecord(readPage, ({ id }) => id)), () => '') }
  await renderToString(createSSRApp(screen))

  const { record, refresh, isGone } = reading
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
