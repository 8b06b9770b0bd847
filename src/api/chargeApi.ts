import { post, list } from './endpoint.ts'
import type { Id, ListPage, ScopeNode, Who } from './types.ts'

export interface NewContact extends Who {
  project_id: Id | null
  /** The name of the category. */
  mail_type: string
  mail_company: string
  mail_explain: string | null
  mail_position: string | null
  mail_industry?: string
  mail_name: string
  mail_phone: string
}

/** The companies and projects in which the user may act. */
export const projectName = list<{ orgId: Id; user_id: Id }, ListPage<ScopeNode>>(
  '/rest/v1/draloOrganizeInfoService/getOrgIdListAndProIdListByOrgIdAndUserId',
)
export const projectNameData = list<Who, ListPage<{ projectId: Id; projectName: string }>>(
  '/rest/v1/draloOaWaterPowerService/getDraloOrganizProjectNameList',
)
export const addDraloOaMaillist = post<NewContact>('/rest/v1/draloOaMaillistService/addDraloOaMaillist')
