import { getOrNull, list, post, record, recordById, submit } from './endpoint.ts'
import type { DataListPage, Id, ListPage } from './types.ts'

// A cycle plan is work that comes again and again. Each time that it falls due is a piece of cycle work.

/** A stretch of a plan's period. Each kind of period has a form of its own for the times. */
export interface PlanWindow {
  /** The position in the list, from 0 */
  name: number
  /** Day: "08:30". Week: the number 1 (周一) to 7. Month, quarter and year: the day, "1" to "28". */
  startTime: string | number | null
  endTime: string | number | null
  /** Quarter: the number 1 to 3. Year: "1" to "12". */
  startMonth: string | number | null
  endMonth: string | number | null
}

export interface CyclePlan {
  cycleOrgId: Id
  cycleProId: Id | null
  userId: Id
  cycleName: string
  cyclePositionText: string
  cycleDeptId: Id
  cyclePostId: Id | null
  cycleEmployeeId: Id | null
  /** 0 日, 1 周, 2 月, 3 季, 4 年 */
  unitCyclePeriod: number
  /** How many windows a period has, "1" to "6" */
  cyclePeriod: string
  /** JSON: a list of PlanWindow */
  cycleSpecific: string
  cycleContent: string
  cycleImage: string | null
}

/** What the earlier form sends */
export interface EarlierCyclePlan {
  org_id: Id | null
  project_id: Id | null
  user_id: Id
  cycle_name: string | null
  work_chooseperson_dept_id: Id | null
  work_chooseperson_post_id: Id | null
  work_chooseperson_employee_id: Id | null
  cycled_period: number | null
  /** 年, 月, 日 or 请选择 (只循环一次) */
  unit_cycled_period: string | null
  cycle_start_time: string | null
  cycle_end_time: string | null
  cycle_associated_policy: null
  cycle_associated_procedure: null
  cycle_job_content: string | null
}

export interface CycleWork {
  id: Id
  cycleName: string
  /** 0 待完成, 1 未完成, 2 已完成, 3 超时, 4 超时已完成 */
  cycleState: number
  /** The user's unread mark, unless it is 0 */
  redDot?: number | null
  /** The post or person who does it */
  executor?: string | null
  cycleStartTime: string
  cycleOverTime: string
  /** 日 (or 天), 周, 月, 季 or 年 */
  unitCyclePeriod: string
  /** How many windows a period has */
  cyclePeriod: number | string
  cycleContent: string
}

export interface CycleWorkRow extends CycleWork {
  first_record_images?: string | null
}

export interface CycleWorkDetail extends CycleWork {
  /** Who made the plan, and when */
  userName: string
  beginTime: string
  cyclePositionText: string
  /** Picture addresses, joined with commas */
  cycleImage?: string | null
  /** JSON: a list of PlanWindow */
  cycleSpecific?: string | null
  /** Set once the work has been refused */
  cycleEndTime?: string | null
  cycleCompletePersonName?: string | null
  cycleCompleteTime?: string | null
  cycleCompleteContent?: string | null
  /** Such as 已阅 or 已批示 */
  label?: string[] | null
  /** 0 正常, 1 未达标, 2 虚假完成, 3 未审批 */
  punishType?: number | null
  cdoList?: CycleInstruction[] | null
}

export interface CycleInstruction {
  instructions_user_id: Id
  instructions_user_name: string
  head_portrait?: string | null
  dept_name?: string | null
  post_name?: string | null
  instructions_time: string
  instructions_conten: string
}

export interface CycleWorkQuery {
  /** 0 待完成, 1 未完成, 2 已完成 */
  cycleState: number
  /** 0 the user's own, 1 that of direct subordinates, 2 that of all subordinates */
  type: number
  pageIndex: number
  pageSize: number
  orgId: Id
  userId: Id
  cycleName: null
  proId: null
  startTime: null
  endTime: null
  unitCyclePeriod: null
}

/** Unread work, by the period of its plan */
export interface CycleWorkDots {
  day?: number
  week?: number
  month?: number
  quarter?: number
  year?: number
}

export interface CycleWorkCompletion {
  id: number
  cycleContent: string
  cycleCompletePersonId: Id
  /** Picture addresses, joined with commas */
  cycleCompleteImages: string
  /** Whether owners may see it */
  publicity: 0 | 1
  /** Whether the superior is told */
  publicity2: 0 | 1
  redDot: number | null
}

export interface CycleWorkGrading {
  id: number
  /** 0 正常, 1 未达标, 2 虚假完成 */
  punishType: number
  instructionsContent: string
  /** Picture addresses, joined with commas */
  punishImage: string
  punishUser: Id
}

export const getCycleWork = list<CycleWorkQuery, DataListPage<CycleWorkRow>>(
  '/rest/v1/draloCyclePlanWork/getDraloOaCycleWork',
  'dataList',
)
/** proId is empty for somebody without a project. */
export const getCycleWorkDot = getOrNull<{ orgId: Id; proId: Id; userId: Id; type: number; cycleState: number }, CycleWorkDots>(
  '/rest/v1/draloCyclePlanWork/dot',
)
/** Takes the work's id, its redDot and the user's id, joined with slashes. A redDot other than 0 marks the work as read. */
export const getdetailData2 = recordById<CycleWorkDetail>('/rest/v1/draloCyclePlanWork/details/')
/** Has completed the work only if it answers something. */
export const getcompleteData2 = submit<CycleWorkCompletion>('/rest/v1/draloCyclePlanWork/updateDraloOaCycleWork', 'put')
export const punishCycleWork = submit<CycleWorkGrading>('/rest/v1/draloCyclePlanWork/punishDraloOaCycleWork', 'put')
export const getaddData = submit<CyclePlan | EarlierCyclePlan>('/rest/v1/draloCyclePlan/addDraloOaCycle')
export { projectData } from './arrangementApi.ts'

// The same work, as the earlier screens read it

export interface EarlierCycleWork {
  id: Id
  cycle_name: string
  /** 1 is unread. */
  dot?: number | null
  /** Who made the plan */
  user_name: string
  user_dept_name?: string | null
  user_post_name?: string | null
  /** Who does the work */
  employee_name?: string | null
  dept_name?: string | null
  post_name?: string | null
  org_name?: string | null
  pro_name?: string | null
  cycle_start_time: string
  cycle_over_time: string
  cycle_content: string
  cycle_complete_time?: string | null
  /** Such as 已阅 or 已批示 */
  labelList?: string[] | null
}

export interface EarlierCycleWorkDetail extends EarlierCycleWork {
  /** 0 待完成, 1 超时待完成, 2 已完成, 3 超时完成. To theair/xiangqingAr 1 is 未完成, 3 拒绝工作. */
  cycle_state: number
  cycle_position_text?: string | null
  cycle_image?: string | null
  /** 日 (or 天), 周, 月, 季 or 年 */
  unit_cycle_period: string
  /** How many windows a period has */
  cycle_period: number | string
  /** The windows in words, joined with commas */
  cycle_specific?: string | null
  cycle_end_person_name?: string | null
  cycle_end_time?: string | null
  cycle_end_reason?: string | null
  cycle_complete_content?: string | null
  /** Picture addresses, joined with a comma or an @ */
  cycle_complete_images?: string | null
  /** 0 until somebody has given an instruction */
  instructions: number
}

export interface EarlierCycleWorkQuery {
  pageIndex: number
  org_id: Id
  user_id: Id
  searchData: string | null
  /** One of these says which work to list: 待完成, 未完成 or 已完成. */
  stayCompletes?: 1
  notCompletes?: 1
  already?: 1
  /** Direct subordinates' work, or that of all. Without either the user's own */
  level?: '111'
  levelAll?: '111'
}

/** checkIdList names the work that the user has seen with this page. */
export const getbecompletedData = list<EarlierCycleWorkQuery, ListPage<EarlierCycleWork> & { checkIdList?: Id[] | null }>(
  '/rest/v1/draloCycleTableService/getDraloCycleWorkListPageByCondition',
)
/** Takes the unread marks off several pieces of cycle work (type 2). */
export const addAllWorkComplete = post<{ type: 2; user_id: Id; work_id: Id[] }>('/rest/v1/draloOaWorkService/addAllWorkComplete')
export const getdetailData = record<{ id: Id; pageIndex: 1 }, EarlierCycleWorkDetail>(
  '/rest/v1/draloCycleTableService/getDraloCycleWorkById',
)
/** reporting "2" passes the work on to the next superior, "1" doesn't. */
export const addInstructions = post<{ id: Id; instructions: string | null; reporting: '1' | '2'; user_id: Id }>(
  '/rest/v1/draloCycleTableService/instructionCycleWork',
)

// Plans, as the earlier screens read them

export interface CycleTable {
  id: Id
  cycle_name: string
  /** 0 待完成, 1 超时待完成, 2 已完成, 3 超时完成 */
  cycle_state: number
  /** 0 正常, 1 作废 */
  state: number
  /** Who made the plan */
  user_name: string
  begin_time: string
}

export interface CycleTableRow extends CycleTable {
  unit_cycled_period?: string | null
}

export interface CycleTableDetail extends CycleTable {
  /** Whether the user may void the plan */
  invalid?: number | boolean | null
  /** 日 (or 天), 周, 月, 季 or 年 */
  unit_cycle_period: string
  /** How many windows a period has */
  cycle_period: number | string
  cycle_end_time?: string | null
  /** Who does the work */
  employee_name?: string | null
  dept_name?: string | null
  post_name?: string | null
  org_name?: string | null
  cycle_content: string
  discard_person_name?: string | null
  cycle_discard_time?: string | null
  cycle_discard_reason?: string | null
  recover_person_name?: string | null
  cycle_recover_time?: string | null
  cycle_recover_reason?: string | null
}

export interface CycleTableQuery {
  pageIndex: number
  org_id: Id
  searchData: string | null
  /** Whose plans: the user's own */
  user_idS: Id | null
  /** or those of direct subordinates (level) or of all (levelAll) */
  user_id: Id | null
  level: '111' | null
  levelAll: '111' | null
}

/** organizationApi.getrejectionReason voids and restores plans. */
export const getsurfaceData = list<CycleTableQuery, ListPage<CycleTableRow>>(
  '/rest/v1/draloCycleTableService/getDraloCycleListPageByCondition',
)
export const getdetailData1 = record<{ id: Id }, CycleTableDetail>('/rest/v1/draloCycleTableService/getDraloCycleTableById')
export const getDept = post('/rest/v1/draloCycleTableService/getDraloOrganizeDepartmentByOrgIdAndProId?org_id=53&project_id=260')
export const getPost = post('/rest/v1/draloCycleTableService/getDraloOrganizePostByDeptId')
export const getEmployee = post('/rest/v1/draloCycleTableService/getDraloOrganizeEmployeeByPostId')
export const getcompleteData = post('/rest/v1/draloCycleTableService/getUpdateCycleWorkById')
