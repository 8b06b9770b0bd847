import type { OrganisationQuery } from './articleApi.ts'
import { post, rows } from './endpoint.ts'
import type { Id, OrganisationMember, OrganisationUnit, Told } from './types.ts'

/** The arranger's word on finished work */
export interface WorkInstruction {
  /** The work's pid */
  id: Id
  work_detail_id: Id
  user_id: Id
  instructions: string
  /** "1" 正常, "2" 虚假完成, "3" 未达标 */
  punishment: '1' | '2' | '3'
  punishment_reason: string | null
  /** Picture addresses, joined with commas */
  punishment_image: string | null
  /** "1" passes the work on to the arranger's superior. */
  reporting: '0' | '1'
}

export interface ColleagueQuery extends OrganisationQuery {
  post_id?: Id | null
}

export const getupdateAccepted = post<{ pid: Id; work_detail_id: Id }>('/rest/v1/draloOaWorkService/updateAccepted')
export const getapproveWithPunishWOrk = post<WorkInstruction, Told>('/rest/v1/draloOaWorkService/approveWithPunishWOrk')
/** Whom the user may give work to: level 3 lists departments, 4 the posts of one, 5 the employees of a post. */
export const getLocationSelection = rows<ColleagueQuery, Omit<OrganisationMember, 'sys_user_id'>>(
  '/api/sys/getLimitCorporateLevel',
)
/** Level 1 lists companies, 2 the projects of one. */
export const getLocationSelection1 = rows<Omit<OrganisationQuery, 'user_id'> & { user_id?: Id }, OrganisationUnit>(
  '/api/sys/getCorporateLevel',
)
