import { find, list, post } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** What an employee has to say against colleagues, in confidence */
export interface ComplaintRecord {
  id: Id
  /** 1 for all that this app files */
  comp_type: number
  comp_type_name?: string | null
  user_name: string
  user_head_portrait?: string | null
  comp_init_dept_name?: string | null
  comp_init_post_name?: string | null
  /** The accused */
  comp_cover_name: string
  comp_cover_dept_name?: string | null
  comp_cover_post_name?: string | null
  comp_reason: string
  comp_images?: string[] | null
  begin_time: string
  /** 1 待处理, 2 处理中, 3 已处理 */
  comp_handler_state: number
  // Who handles it at each of four levels, and what they explain. A level without an explanation wasn't reached.
  one_handler_name?: string | null
  one_handler_result?: string | null
  two_handler_name?: string | null
  /** Comes under either name. */
  two_handler_result?: string | null
  tow_handler_result?: string | null
  three_handler_name?: string | null
  three_handler_result?: string | null
  four_handler_name?: string | null
  four_handler_result?: string | null
  /** The post of all handlers */
  handlerList?: { dept_name?: string | null; post_name?: string | null } | null
  /** What the complainant thinks of it: 1 满意, 2 不满意, 0 or missing until they say */
  comp_final_result?: number | null
  comp_final_result_msg?: string | null
}

export interface ComplaintForm {
  user_id: Id
  /** The complainant's employeeId */
  comp_init_id: Id | null
  comp_type: 1
  /** The employee ids of the accused, joined with commas */
  comp_cover: string
  comp_reason: string
  /** Picture addresses, joined with commas */
  comp_images: string
}

/** Somebody whom a complaint may name */
export interface ComplaintEmployee {
  employee_id: Id
  employee_name: string
  employee_dept_name?: string | null
  employee_post_name?: string | null
  employee_mobile?: string | null
  user_head_portrait?: string | null
}

export type ComplaintVerdict = { types: '1'; id: Id } & (
  { comp_final_result: 1 } | { comp_final_result: 2; comp_final_result_msg: string }
)

/** Lists the user's complaints, or the one that id names. */
export const getComp = list<{ pageIndex: number; user_id?: Id; org_id?: Id; id?: Id }, ListPage<ComplaintRecord>>(
  '/rest/v1/draloOaComplaintService/getDraloOaComplaintListPageByCondition',
)
export const addComp = post<ComplaintForm>('/rest/v1/draloOaComplaintService/addDraloOaComplaint')
export const updateComp = post<ComplaintVerdict>('/rest/v1/draloOaComplaintService/updateDraloOaComplaintById')
export const getEmployee = list<Who & { searchData: string | null }, ListPage<ComplaintEmployee>>(
  '/rest/v1/draloOaComplaintService/selectEmployeeByOrgOrProject',
)
/** Answers nothing to who isn't employed there. */
export const getEmployeeInfo = find<Who, { employeeId?: Id | null }>('/rest/v1/draloOaComplaintService/getEmployee')
export const addSeries = post('/rest/v1/draloOaComplaintService/addDraloOaComplaintSeries')
