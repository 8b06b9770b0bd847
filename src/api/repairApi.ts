import { post } from './endpoint.ts'
import type { Id, Who } from './types.ts'

export const changeCompany = post<{ org_id: Id; userId?: Id }>('/rest/v1/app_switchover_organize')
/** Some answers name the list datalist, others list. */
export const replaceRepair = post<Who & { pageIndex: number }, { datalist?: object[]; list?: object[] }>(
  '/rest/v1/repairsService/getReplaceRepairList',
)
