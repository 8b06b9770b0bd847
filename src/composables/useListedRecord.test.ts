import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { useListedRecord } from './useListedRecord'

vi.mock('../common/feedback', () => ({ tellFailure: vi.fn(), whileLoading: (work: () => unknown) => work() }))
vi.mock('./useItem', () => ({ useItem: () => ref({ id: 7, state: 0 }) }))

test('a record shows once it is found in its list, on whichever page, and is gone once the list no longer holds it', async () => {
  const readPage = vi.fn(async (pageIndex: number) => ({
    datalist: [{ id: pageIndex === 1 ? 3 : 7, state: 1 }],
    isEndPage: pageIndex === 2,
  }))
  const { record, refresh } = useListedRecord<{ id: number; state: number }>(readPage, ({ id }) => id)
  expect(record.value).toBeUndefined()
  expect(await refresh()).toBe(true)
  expect(record.value).toEqual({ id: 7, state: 1 })

  readPage.mockResolvedValue({ datalist: [], isEndPage: true })
  expect(await refresh()).toBe(false)
  expect(record.value).toBeUndefined()
})
