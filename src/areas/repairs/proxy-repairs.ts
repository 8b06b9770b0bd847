import { repairApi } from '@/api'
import { who } from '@/common/session'

/** A page of the repairs that the user has filed for owners. However short it is, only an empty one is the last. */
export async function readProxyRepairs(pageIndex: number) {
  const { datalist, list } = (await repairApi.replaceRepair({ ...who(), pageIndex })) ?? {}
  const rows = datalist ?? list ?? []
  return { datalist: rows, isEndPage: !rows.length }
}
