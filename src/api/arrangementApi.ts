import type { OrganisationQuery } from './articleApi.ts'
import { post, list, record } from './endpoint.ts'
import type { Colleague, Id, ListPage, OrganisationUnit, RecordPage, Told, Who } from './types.ts'

// Work that a manager arranges for an employee

/**
 * How a call names one piece of work. The current screens go by the work and its record, the earlier ones by the
 * record's id alone.
 */
export type WorkKey = { pid: Id; work_detail_id: Id } | { id: Id }

/** Picture fields hold addresses, joined with a comma, a semicolon or an @. */
export interface WorkArrangement {
  /** Earlier work has none. */
  pid?: Id | null
  /** The work's record, which calls name as work_detail_id */
  id: Id
  org_id: Id
  /** Missing for work at company level */
  project_id?: Id | null
  org_name?: string | null
  project_name?: string | null
  work_name: string
  work_position_text: string
  work_content: string
  work_images?: string | null
  begin_time?: string | null
  work_start_time?: string | null
  work_end_time?: string | null
  /** The time that is left */
  days?: number | null
  hours?: number | null
  minutes?: number | null
  /**
   * 0 待接单, 1 待完成, 2 超时待完成, 3 已完成, 4 超时完成, 5 已改派, 6 超时未完成, 7 已取消, 8 拒绝任务.
   * To the earlier screens: 0 待完成, 1 the arranger has to decide on work_approval_type, 2 已完成, 3 超时完成,
   * 4 已结束, 5 取消任务, 6 超时待完成.
   */
  work_state: number
  isReassignment?: boolean | null
  /** Such as 已阅 or 已批示 */
  labelList?: string[] | null

  // The arranger
  user_id: Id
  userDeptNames?: string[] | null
  /** The arranger's name, as the record tells it */
  employee_name?: string | null

  // Who does the work
  /** Company, department and post in one line */
  work_employee_info?: string | null
  employee_names?: string | null

  // What has become of it
  work_complete_time?: string | null
  work_complete_content?: string | null
  work_complete_images?: string | null
  work_refuse_time?: string | null
  work_refuse_reason?: string | null
  work_cancel_time?: string | null
  work_cancel_reason?: string | null

  // Up to two punishments: 1 虚假完成, 2 超时完成, 3 拒绝任务, 4 完成未达标, 5 超时未完成
  punishment_type?: number | null
  /** Yuan */
  timeout_punishment_money?: number | string | null
  punishment_time?: string | null
  punishment_reason?: string | null
  punishment_image?: string | null
  work_punish_type?: number | null
  /** Yuan */
  work_punish_money?: number | string | null
  work_punish_time?: string | null
  work_punish_reason?: string | null
  work_punish_image?: string | null

  // The arranger's instruction on finished work
  instructions?: string | null
  instructions_time?: string | null
  approver_name?: string | null
  approver_head_portrait?: string | null
  approver_dept_name?: string | null
  approver_post_name?: string | null

  // For the earlier screens alone
  user_name?: string | null
  arrangerDeptName?: string | null
  arrangerPostName?: string | null
  dept_names?: string | null
  post_names?: string | null
  dept_name?: string | null
  post_name?: string | null
  /** What is asked for in state 1: 1 another time, 2 to refuse the work */
  work_approval_type?: number | null
  /** Whether the work may be completed or reassigned now, and the opposite */
  handle?: boolean | null
  notHandle?: boolean | null
  work_complete_person?: Id | null
  work_complete_name?: string | null
  work_refuse_name?: string | null
  work_cancel_name?: string | null
  work_end_person?: Id | null
  work_end_name?: string | null
  work_end_times?: string | null
  work_end_reason?: string | null
  /** The last change of time or person */
  work_updatetime_name?: string | null
  work_updatetime_starttime?: string | null
  work_updatetime_endtime?: string | null
  work_updatetime_reason?: string | null
}

export interface WorkArrangementRow extends WorkArrangement {
  pid: Id
  work_detail_id: Id
  /** Unread marks of the work and, on the earlier lists, of a reply */
  dot?: number | boolean | null
  replyDot?: number | null
  work_chooseperson_employee_name?: string | null
  work_chooseperson_dept_name?: string | null
  work_chooseperson_post_name?: string | null
  user_dept_name?: string | null
  user_post_name?: string | null
}

export interface WorkQuery {
  pageIndex: number
  org_id: Id
  /** Whose work to list: what this user has to do, or what this user arranged for others */
  user_idS?: Id
  user_id?: Id
  /** null lists all states. */
  work_state?: number | null

  // The earlier lists
  work_name?: string | null
  work_user_id?: Id
  /** Completed work only, or only what isn't completed */
  withCom?: '111'
  notCom?: 'dsdsa'
  /** Work to review: the user's own (iArrange 1) or the subordinates' (2) */
  iAudit?: 1
  iArrange?: 1 | 2
  employee_id?: Id | null
  MyUser_id?: Id | null
}

/** Something that happened to a piece of work, and who did it. */
export interface WorkEvent {
  head_portrait?: string | null
  user_name: string
  update_time?: string | null
  org_name?: string | null
  project_name?: string | null
  user_dept_name?: string | null
  user_post_name?: string | null
  /** 5 改派, 7 取消, 8 拒绝 */
  work_state: number
  work_refuse_reason?: string | null
  punishment_reason?: string | null
  reassignment_reason?: string | null
  /** 1 虚假完成, 2 超时完成, 3 拒绝任务, 4 完成未达标, 5 超时未完成 */
  punishment_type?: number | null
  /** Yuan */
  timeout_punishment_money?: number | string | null
}

export interface TimeLimit {
  /** 1 within timeNumber units of timeType2, 2 from one time to another */
  time_type: 1 | 2
  timeNumber: number | null
  /** 1 分, 2 时, 3 天, 4 月 */
  timeType2: number
}

export interface Executor {
  work_chooseperson_dept_id: Id | null
  work_chooseperson_post_id: Id | null
  work_chooseperson_employee_id: Id | null
}

export interface NewWork extends TimeLimit, Executor {
  org_id: Id | null
  project_id: Id | null
  /** The arranger */
  user_id: Id
  work_name: string
  work_position_text: string
  work_content: string
  start_time: string | null
  end_time: string | null
  work_images: string
}

export interface Punishment {
  /** "1" punishes the employee. */
  punishment: '0' | '1'
  punishment_reason: string | null
}

export interface WorkCompletion {
  operation: 4
  work_complete_person: Id
  work_complete_content: string
  /** Joined with commas */
  work_complete_images: string
  /** 1 lets owners see it, 0 doesn't. */
  work_complete_publicity: number
  work_complete_publicity2: 0
  /** 1 lets them see it as an example, of good (record_civilization 1) or bad (0) behaviour. */
  record_civilization_type: number
  record_civilization: number
}

export interface WorkCancellation extends Punishment {
  operation: 5
  work_cancel_person: Id
  work_cancel_reason: string
}

/** Operation 3 refuses work that is named by pid, and ends work that is named by id alone. */
export type WorkUpdate = WorkKey &
  (
    | { operation: 3; work_refuse_reason: string | null }
    | { operation: 3; work_end_person: Id; work_end_reason: string | null }
    | WorkCompletion
    | WorkCancellation
    // Requests of the earlier screens, on which the arranger decides
    | {
        operation: 1
        work_updatetime_person: Id
        work_updatetime_starttime: string | null
        work_updatetime_endtime: string | null
      }
    | { operation: 2; work_refuse_person: Id; work_refuse_reason: string | null }
  )

export type Reassignment = WorkKey &
  TimeLimit &
  Executor &
  Punishment & {
    operType: 3
    approval_person: Id
    reassignment_reason: string | null
    work_start_time: string | null
    work_end_time: string | null
  }

export const getTableData = list<WorkQuery, ListPage<WorkArrangementRow>>(
  '/rest/v1/draloOaWorkService/getDraloOaWorkListPageByCondition',
)
export const getcompleteData = getTableData
/** Answers the two tabs of the hub: the user's own work, then what the user arranged. */
export const getWorkDotList = list<{ org_id: Id }, ListPage<{ name: string; count: number }>>(
  '/rest/v1/draloOaWorkService/getWorkDotList',
)
export const getDetailsData = record<WorkKey & { work_user_id?: Id }, WorkArrangement>(
  '/rest/v1/draloOaWorkService/getDraloOaWorkById',
)
export const getDetailsDataList = list<{ pid: Id; work_detail_id: Id }, ListPage<WorkEvent>>(
  '/rest/v1/draloOaWorkService/getDetailListByCondition',
)
export const addWork = post<NewWork>('/rest/v1/draloOaWorkService/addDraloOaWork')
export const getnewlyData = addWork
export const updateWork = post<WorkUpdate, Told>('/rest/v1/draloOaWorkService/updateDraloOaWorkById')
export const endWork = updateWork
export const updateWorks = post<Reassignment, Told>('/rest/v1/draloOaWorkService/workUpdateTimeOrRefuseArrangeApproval')
/** The user's employee id in a company */
export const getEmployees = record<Who, { employee_id: Id }>('/rest/v1/draloOaWorkService/getEmployee')

// Companies, projects, departments, posts and employees to choose from

/** Without a project it asks for the company's own departments. */
interface DepartmentQuery {
  org_id: Id | null
  project_id: Id | null
}

/** The same look-up as articleApi.getApplyUser. A row has only the id and the name of the level that was asked for. */
export const applyUser = list<OrganisationQuery, ListPage<OrganisationUnit>>('/rest/v1/draloOaWorkflowService/applyUser')
/** The companies in which the user holds a post */
export const applyUserExistOrganize = list<Who & { level: 1 }, ListPage<{ org_id: Id; org_name: string }>>(
  '/rest/v1/draloOaWorkflowService/applyUserExistOrganize',
)
/** The user's projects in a company */
export const getProject = list<Who, { names: { pro_id: Id; pro_name: string }[] }>(
  '/rest/v1/draloOrganizeInfoService/getProject',
  'names',
)
export const getUserExistProject = post('/rest/v1/draloOrganizeInfoService/getUserExistProject')
/** All projects of a company */
export const projectData = list<{ org_id: Id | null }, ListPage<{ project_id: Id; project_name: string }>>(
  '/rest/v1/draloOaPrizepunService/organize_porojects',
)
export const getDept = list<DepartmentQuery, ListPage<{ dept_id: Id; dept_name: string }>>(
  '/rest/v1/draloOaWorkService/getDraloOrganizeDepartmentByOrgIdAndProId',
)
export const chooseCompany = getDept
/** Only the departments that the user may choose */
export const getDeptnew = list<DepartmentQuery, ListPage<{ dept_id: Id; dept_name: string }>>(
  '/rest/v1/draloOaWorkService/getDepartmentByPermission',
)
export const getPost = list<{ dept_id: Id }, ListPage<{ post_id: Id; post_name: string }>>(
  '/rest/v1/draloOaWorkService/getDraloOrganizePostByDeptId',
)
export const getEmployee = list<{ post_id: Id }, ListPage<Colleague & { employee_id: Id }>>(
  '/rest/v1/draloOaWorkService/getDraloOrganizeEmployeeByPostId',
)
/** May name the same person more than once. */
export const getProjectEmployee = list<Who & { pro_id: Id | null }, ListPage<Colleague>>(
  '/rest/v1/draloOaDutyService/getProjectEmployee',
)

// Cycle plans, to-dos and bookings

export interface ToDo {
  todoTitle: string
  taskExpirationDate?: string | null
  /** Names the area that takes care of it, such as workScheduleList. */
  routAddress?: string
}

export interface BookedExpense {
  /** 1 微信, 2 支付宝, 3 现金, 4 银行卡, 5 支票, 6 银行对私账户, 7 银行对公账户 */
  bookPayType: number
  bookMoney: number | string
  bookOrgId: Id
  bookProId?: Id | null
  /** The finance class, and the way down to it */
  financialName: string
  financialIds: Id[]
}

export { addredDots as getWorkrot } from './noticeApi.ts'
/** Takes the unread mark off a piece of cycle work (type 2). */
export const getWorkCompele = post<{ work_id: Id; type: 2; user_id: Id }>('/rest/v1/draloOaWorkService/addWorkComplete')
export const getDralotodolistList = list<{ todoOrgId: Id; current: number; size: number }, RecordPage<ToDo>>(
  '/api/sys/dralotodolist/getDralotodolistList',
  'records',
)
export const showBookCode = record<{ bookCode: string }, BookedExpense>('/api/sys/show_cost_book_byBookCode')
