import { list, locked, post, record, submit } from './endpoint.ts'
import type { WorkInstruction, WorkRecord } from './organizationApi.ts'
import type { Id, InnerAnswer, ListPage, Told, Who } from './types.ts'

// Work reports: work records, as superiors see them

/** Whose reports: "dsa" in underling those of direct subordinates, in underlingAll of all, null in both the user's own */
export interface ReportScope extends Who {
  underling: 'dsa' | null
  underlingAll: 'dsa' | null
}

export interface WorkReportQuery extends ReportScope {
  pageIndex: number
  /** Part of a name */
  names: string | null
  /** 0 lists WorkReportRow, 1 ReportingPerson */
  type: 0 | 1
}

export interface WorkReportRow {
  id: Id
  record_name: string
  /** 0 工作记录, 1 工作安排, 2 循环计划, 3 公区报修 */
  record_work_recordtype: number
  /** Who reports it */
  user_name: string
  project_name?: string | null
  depa_name?: string | null
  post_name?: string | null
  first_record_images?: string | null
  record_work_content?: string | null
  /** What became of it, in words such as 已批示 */
  labelList?: string[] | null
  begin_time: string
  /** Whether the report, or a reply to it, is unread */
  dot?: number | boolean | null
  replyDot?: number | boolean | null
}

/** Somebody who reports, in one of their posts */
export interface ReportingPerson {
  user_id: Id
  org_id: Id
  project_id?: Id | null
  depa_id?: Id | null
  post_id?: Id | null
  user_name: string
  user_head_portrait?: string | null
  sex?: string | null
  age?: number | string | null
  org_name?: string | null
  project_name?: string | null
  depa_name?: string | null
  post_name?: string | null
  /** Unread reports */
  total_count: number
  /** When the latest was made */
  record_complete_time?: string | null
}

export interface PersonalReportQuery {
  pageIndex: number
  id: null
  org_id: Id
  project_id: Id | null
  depa_id: Id | null
  post_id: Id | null
  user_id: Id
}

/** One of somebody's reports. Each row says who they are. */
export interface PersonalReport {
  id: Id
  record_name: string
  /** 0 工作记录, 1 工作安排, 2 循环计划, 3 公区报修 */
  record_work_recordtype: number
  record_work_content?: string | null
  /** Picture addresses, joined with commas */
  record_images?: string | null
  work_position_text?: string | null
  /** 0 未汇报, anything else 已汇报 */
  recordStatus?: number
  /** 1 已阅读, anything else 未阅读 */
  unread?: number
  record_complete_time?: string | null
  redDotId?: Id | null
  user_name: string
  sex?: string | null
  age?: number | string | null
  /** Their post in words */
  post_info?: string | null
  /** The picture beside their name */
  first_record_images?: string | null
}

export interface WorkReport extends WorkRecord {
  begin_time: string
  /** Who reports it */
  user_id: Id
  report_user: {
    org_name?: string | null
    project_name?: string | null
    depa_name?: string | null
    post_name?: string | null
    user_name: string
  }
  // Whom the work served: a partner, a room, a parking space or a vehicle
  outsourcing_unit_name?: string | null
  project_name?: string | null
  record_owner_areacode?: string | null
  record_owner_buildcode?: string | null
  record_owner_unitcode?: string | null
  record_owner_housecode?: string | null
  parking_lot_name?: string | null
  ps_number?: string | null
  record_vehicle_vehiclecode?: string | null
  record_person_name?: string | null
  record_person_number?: string | null
  instructionsList?: WorkReportInstruction[] | null
  /** Whether an instruction may pass it on to the next superior */
  instructions?: number | boolean | null
  /** Whether it is unread, and the mark to clear */
  dot?: number | boolean | null
  redDotId?: Id | null
}

export interface WorkReportInstruction extends WorkInstruction {
  id: Id
  /** The report */
  workrecord_id: Id
  instructions_user_id: Id
  /** The oldest first */
  replyList?: WorkReportReply[] | null
}

export interface WorkReportReply {
  /** The instruction and the report */
  pid: Id
  work_id: Id
  user_id: Id
  user_name: string
  user_img?: string | null
  /** Who is addressed */
  by_user_id: Id
  by_user_name: string
  begin_times: string
  content: string
}

export interface WorkInstructionForm {
  instructions_conten: string | null
  workrecord_id: Id
  instructions_user_id: Id
  /** 2 passes the record on to the next superior, 1 doesn't: a number until the user touches the choice, then text */
  reporting: number | string
  /** From reportDetail: the tab from which it was opened */
  current?: string
  /** From personDetail: the record again, and its redDotId */
  id?: Id
  redId?: Id | null
}

/** Asks for WorkReportCount. */
export interface SubordinateReportCount extends ReportScope {
  my_report: null
  pageIndex: 1
  pageIndexs: 1
  /** The user again */
  user_idS: Id
}

export interface WorkReportCounters {
  /** From direct subordinates */
  WorkReportCount?: number
  /** The user's own, asked for with Who alone */
  myWorkCount?: number
}

export const selectWorkReport = list<WorkReportQuery, ListPage<WorkReportRow | ReportingPerson>>(
  '/rest/v1/draloOaWorkrecordService/selectWorkReport',
)
/** Comes in pages of five. */
export const selectWorkReportDetails = list<PersonalReportQuery, { list: PersonalReport[]; total?: number }>(
  '/rest/v1/draloOaWorkrecordService/selectWorkReportDetails',
  'list',
)
/** superior is the user again. */
export const checkMessage = record<ReportScope & { id: Id; superior: Id }, WorkReport>(
  '/rest/v1/draloOaWorkrecordService/getDraloOaWorkrecordById',
)
export const written = submit<WorkInstructionForm>('/rest/v1/draloOaWorkrecordService/addWorkRecordInstructions')
/** Clears the unread mark of a record that has been instructed. */
export const redDetails = post<{ work_id: Id; type: 4; user_id: Id }>('/rest/v1/draloOaWorkService/addWorkComplete')
export const reply = post<Pick<WorkReportReply, 'pid' | 'work_id' | 'user_id' | 'by_user_id' | 'content'>>(
  '/rest/v1/draloOaWorkrecordReplyService/addDraloOaWorkrecordReply',
)
/** Clears the marks of new replies. */
export const handlereply = post<{ work_id: Id; user_id: Id }>(
  '/rest/v1/draloOaWorkrecordReplyService/viewReportToEliminateRedDots',
)
export { deleteRedDot } from './reimApi.ts'
export const getWorkReportRedDotsCount = record<Who | SubordinateReportCount, WorkReportCounters>(
  '/rest/v1/draloOaWorkrecordService/getWorkReportRedDotsCount',
)
export const workDot = getWorkReportRedDotsCount

// Finished work that owners may see

export interface PublicityItem {
  id: Id
  work_name: string
  /** 1 工作安排, 2 循环计划, 3 工作记录, 4 公区报修, 5 公区报事 */
  work_type: number
  /** Who did it */
  user_name?: string | null
  org_name?: string | null
  pro_name?: string | null
  dept_name?: string | null
  post_name?: string | null
  work_content?: string | null
  /** Picture addresses, joined with "," or "@" */
  work_complete_images?: string | null
  work_complete_time?: string | null
  work_public_time?: string | null
  /** What became of it, in words such as 已公示 */
  labelList?: string[] | null
  /** Whether it is unread */
  dot?: number | boolean | null
  /** The longest period for which it is shown: 1 日, 2 周, 3 月, 4 年 */
  work_category?: number | null
  /** Whether the user may revoke or change it */
  flag?: number | boolean | null
}

export const waitWorkPublicity = list<
  { pageIndex: number; project_id: Id | null; user_id: Id; work_state: 1 },
  ListPage<PublicityItem>
>('/rest/v1/draloOaWorkPublicService/getDraloOaWorkPublicListPage')
/** work_category is the period. */
export const alreadyWorkPublicity = list<
  { pageIndex: number; work_pro_id: Id | null; user_id: Id; work_category: number },
  ListPage<PublicityItem>
>('/rest/v1/draloOaWorkPublicService/getDraloOaWorkStayPublic')
/** type 1 reads a waiting item, 2 a published one. */
export const getPublicityDetails = record<Who & { id: Id; type: 1 | 2 }, PublicityItem>(
  '/rest/v1/draloOaWorkPublicService/getDraloOaWorkPublic',
)
/** Takes the periods from the shortest on, joined with commas, and the user who confirms them. */
export const waitYesPublicity = locked<{ id: Id; work_category: string; work_public_id: Id }>(
  '/rest/v1/draloOaWorkPublicService/addDraloOaWorkStayPublic',
)
export const waitNoPublicity = post<{ id: Id }>('/rest/v1/draloOaWorkPublicService/updateDraloOaWorkPublicState')
export const alreadyDelPublicity = locked<{ id: Id }, Told>('/rest/v1/draloOaWorkPublicService/updateDraloOaWorkStayPublicState')
/** Changes the periods, and with them the item's id. */
export const updateDraloOaWorkPublic = locked<{ id: Id; work_category: string }, { id?: Id }>(
  '/rest/v1/draloOaWorkPublicService/updateDraloOaWorkPublic',
)

// Standard procedures

export interface WorkflowRecord {
  id: Id
  /** Who wrote it */
  user_id: Id
  create_person: string
  workflow_name: string
  category_name?: string | null
  /** Where it applies. The most specific one counts. */
  workflow_org_name?: string | null
  workflow_pro_name?: string | null
  workflow_depa_name?: string | null
  workflow_post_name?: string | null
  workflow_working_position?: string | null
  create_time: string
  /** The same time, for lists */
  create_times: string
  /** 1 待审核, 2 已发布, anything else 未通过 */
  workflow_state: number
  /** JSON: a list of WorkflowStep */
  workflow_step?: string | null
  /** Whether the user may delete their procedures within an hour, and 1 while this one still can be */
  delete?: number | boolean | null
  falg?: number | null
}

export interface WorkflowStep {
  textarea: string
  imgArr: { url: string }[]
  /** The address of a single video */
  videoArr?: string | null
}

export interface WorkflowForm extends Who {
  id: null
  project_id: null
  workflow_org_id: Id
  workflow_pro_id: Id | null
  workflow_depa_id: Id | null
  workflow_post_id: Id | null
  workflow_emloyee_id: null
  workflow_name: string
  workflow_applicable_person: null
  workflow_applicable_person_id: null
  /** The id of the category, under both names */
  workflow_id: Id
  workflow_classify_name: Id
  workflow_working_position: string
  workflow_create_process: 1
  /** JSON: a list of WorkflowStep */
  workflow_step: string
  /** The level where it applies: 1 company, 2 project, 3 department, 4 post */
  type: number
}

/** type 1 lists the user's procedures, 2 those of direct subordinates, 3 all. A reviewer asks for what waits. */
export type WorkflowQuery = (Who & { pageIndex: number; pro_id: null; type: number }) | { pageIndex: number; workflow_state: 1 }

/** A reviewer passes (workflow_state 2) or refuses (3) it or changes its steps, its author deletes it (state 1). */
export type WorkflowChange =
  | { id: Id; user_id: Id; workflow_state: 2 | 3 }
  | { id: Id; workflow_step: string; workflow_stept: string | null }
  | { id: Id; state: 1 }

export const workflowList = list<WorkflowQuery, ListPage<WorkflowRecord>>(
  '/rest/v1/draloOaWorkflowService/getDraloOaWorkflowListPage',
)
export const workflowAdd = post<WorkflowForm, InnerAnswer>('/rest/v1/draloOaWorkflowService/addDraloOaWorkflow')
/** Has saved the change of a reviewer only if it answers 0. */
export const workflowQueRen = post<WorkflowChange, number>('/rest/v1/draloOaWorkflowService/updateDraloOaWorkflowById')
export const deleteDetail = workflowQueRen
/** The categories */
export const workFlCha = list<{ pageIndex: 1 }, ListPage<{ workflow_classify_id: Id; workflow_classify_name: string }>>(
  '/rest/v1/draloOaWorkflowClassifyService/getDraloOaWorkflowClassifyListPage',
)

// Without a screen

export const workflowIdCha = post('/rest/v1/draloOaWorkflowService/getDraloOaWorkflowById')
export const workflowUp = post('/rest/v1/draloOaWorkflowService/modifyDataAccordingToID')
export const workIdCha = post('/rest/v1/draloOaWorkflowClassifyService/getDraloOaWorkflowById')
export const orgWork = post('/api/sys/to_post')
export const prgjectWork = post('/api/sys/organize_dept')
export { getDept as deptWork } from './arrangementApi.ts'
export { getPost as postWork } from './arrangementApi.ts'
export const workpeport = post('/rest/v1/draloOaWorkrecordService/getDraloOaDebriefingIssues')
export const replyhandle = post('/rest/v1/draloOaWorkrecordReplyService/getReplyContent')
export const redisselectWorkReport = post('/rest/v1/draloOaWorkrecordService/redisselectWorkReport')
