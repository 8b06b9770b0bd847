import { list, locked, post, record } from './endpoint.ts'
import type { Id, ListPage, OrganisationUnit, Who } from './types.ts'

/** A regulation, as the list shows it. The units say whom it is for. */
export interface Regulation {
  id: Id
  regulations_name: string
  rules_type?: string | null
  org_name?: string | null
  project_name?: string | null
  dept_name?: string | null
  post_name?: string | null
  /** Who has published it, and when */
  user_name: string
  begin_times?: string
}

export interface RegulationDetail extends Omit<Regulation, 'begin_times'> {
  begin_time: string
  /** 2 shows it to owners as well. */
  open_rules?: number
  /** How many employees have read it */
  see?: number
  /** HTML */
  regulations_remarks?: string | null
}

export interface RegulationReader {
  dept_name?: string | null
  post_name?: string | null
  user_name: string
  begin_time?: string | null
}

export interface RegulationQuery extends Who {
  pageIndex: number
  /** 1 适用我的, 3 全部下级 */
  type: 1 | 3
  states: null
  contract_type: null
  rules_regulations_name: null
}

export interface RegulationForm {
  company_id: Id | null
  project_id: Id | null
  /** 1 is for a company, 2 for a project. */
  location_classification: 1 | 2
  publish_location: null
  publisher_id: Id
  publisher: null
  rules_regulations_name: string | null
  /** 2024-05-06, the day on which it expires */
  rules_failure_time: string | null
  /** 1 where that day is yet to come, otherwise 2 */
  rules_regulations_state: 1 | 2
  scope_of_application: string | null
  remarks: string | null
}

/** One of the user's posts */
export interface RegulationPost {
  post_id: Id
  org_name?: string | null
  pro_name?: string | null
  dept_name?: string | null
  post_name: string
}

export const getDet = list<RegulationQuery, ListPage<Regulation>>(
  '/rest/v1/draloOaRulesRegulationsService/getDraloOaRulesRegulationsListPage',
)
export const getRegulationDetail = record<{ id: Id }, RegulationDetail>(
  '/rest/v1/draloOaRulesRegulationsService/getDraloOaRulesRegulations',
)
export const getSeePerson = list<{ id: Id; org_id: Id }, ListPage<RegulationReader>>(
  '/rest/v1/draloOaRulesRegulationsRangeService/getDraloOaRulesRegulationsRangeListPage',
)
export const newlyData = locked<RegulationForm>('/rest/v1/draloOaRulesRegulationsService/addDraloOaRulesRegulations')
export const detailData = post('/rest/v1/draloOaRulesRegulationsService/getDraloOaRulesRegulationsById')
export const editData = post('/rest/v1/draloOaRulesRegulationsService/updateDraloOaRulesRegulationsById')
export const deleteData = post<{ rules_regulations_id: Id; pageIndex: 1 }>(
  '/rest/v1/draloOaRulesRegulationsService/deleteDraloOaRulesRegulationsById',
)

// For whom a regulation may be

export const companyData = list<object, ListPage<OrganisationUnit>>('/rest/v1/draloOaWorkrecordService/getDraloOrganizeIdAndName')
/** Without a company it lists the projects of all. */
export const projectData = list<{ org_id?: Id }, ListPage<OrganisationUnit>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOrganizeProjectIaAndNameByOrgId',
)

// Post duties

export const getPostList = list<Who & { pageIndex: number }, ListPage<RegulationPost>>(
  '/rest/v1/DraloOrgPostService/getDraloOrganizePost',
)
/** The duties are in post_education. */
export const getDetail = record<{ post_id: Id }, { dept_name: string; post_name: string; post_education?: string | null }>(
  '/rest/v1/draloOaWorkService/getPostByPostId',
)
