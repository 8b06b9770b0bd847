import { cashDumpApi } from '@/api'
import type { Page } from '@/composables/usePagedList'
import type { CashEntry } from './handed-over'

type Query = Parameters<typeof cashDumpApi.getCashInHand>[0]

/** A page of what was handed over, 1, or collected, 2 */
export async function readCash(selectType: 1 | 2, query: Query): Promise<Page<CashEntry>> {
  if (selectType === 1) {
    const { datalist, ...page } = await cashDumpApi.getCashDumpRecord(query)
    return { ...page, datalist: datalist.map((val) => ({ selectType, val })) }
  }
  const { datalist, ...page } = await cashDumpApi.getCashInHand(query)
  return { ...page, datalist: datalist.map((val) => ({ selectType, val })) }
}
