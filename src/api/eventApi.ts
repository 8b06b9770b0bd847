import { list, post, record, submit } from './endpoint.ts'
import type { BuildingNode, Id, ListPage, Told, Who } from './types.ts'

// Reports of events and accidents

/** An event or accident, as it looks to whoever asks */
export interface IncidentReport {
  id: Id
  /** The user's own instruction, if one is asked of them */
  insId?: Id | null
  report_name: string
  /** 1 事件报告, 2 事故报告 */
  report_type: number
  /** When it happened */
  report_time?: string | null
  report_reason?: string | null
  report_images?: string[] | null
  report_video?: string[] | null
  /** Who dealt with it on the spot */
  dispose_people?: string | null
  dispose_reason?: string | null
  dispose_images?: string[] | null
  responsibility_people?: string | null
  /** What was learnt */
  reflection_on_experience?: string | null
  org_id: Id
  org_name?: string | null
  /** Missing where it happened at a company */
  pro_id?: Id | null
  pro_name?: string | null
  /** Who reports it */
  user_name: string
  user_dept_name?: string | null
  user_post_name?: string | null
  begin_time: string
  /** The same time for lists, under either name */
  begin_times?: string | null
  startTime?: string | null
  /** 0 待处理, 1 已批示, 2 已阅 */
  instructions_type: number
  /** With instructions_type 0 the report waits for the user's word where this is 0, with 1 it is to be read where this is 1. */
  is_check?: number
  /** 1 is unread, among the user's own reports. */
  red_dot?: number | null
  /** Whether it is unread, among the reports about the user */
  dot?: number | boolean | null
  /** 1 where nobody is left to pass it on to */
  max?: number | null
  /** 1 已生效, anything else 未生效: the rewards and punishments of the last instruction */
  the_end?: number | null
  instructionsList?: ReportInstruction[] | null
}

export interface ReportInstruction {
  user_head_portrait?: string | null
  approver_name: string
  instructions_time?: string | null
  processing_opinion?: string | null
  /** 0 待处理, 1 已批示, 2 已阅 */
  instructions_type: number
  org_name?: string | null
  dept_pro?: string | null
  dept_name?: string | null
  post_name?: string | null
  disposeList?: HandledPerson[] | null
}

/** An employee whom an instruction rewards, punishes or warns */
export interface HandledPerson {
  by_dispose_people: string
  by_dispose_people_id: Id
  deptName?: string | null
  postName?: string | null
  userHeadPortrait?: string | null
  /** 1 奖励, 2 惩罚, 3 警告 */
  rewards_and_punishments: number
  /** In whole yuan, 0 for a warning */
  money: number | string
  /** 1 已警示, 0 未警示 */
  warning: number
}

/** The same people in a request: what HandledPerson says of each, joined with commas, or null if there is nobody */
export interface HandledPeople {
  /** Employee ids */
  by_dispose_people: string | null
  rewards_and_punishments: string | null
  money: string | null
  warning: string | null
}

export interface IncidentReportForm extends HandledPeople, Who {
  pro_id: Id | null
  report_type: number
  report_name: string
  report_time: string
  report_reason: string
  dispose_people: string | null
  dispose_reason: string
  responsibility_people: string | null
  reflection_on_experience: string
  /** Addresses, joined with commas, and again as lists */
  report_image: string
  report_treating: string
  report_video: string
  report_image2: string[]
  report_treating2: string[]
  report_video2: string[]
}

export interface InstructionForm extends HandledPeople {
  /** The report's insId */
  id: Id
  instructions_user_id: Id
  processing_opinion: string
  /** 0 passes the report on to the next superior, 1 doesn't. */
  is_report: 0 | 1
  instructions_type: 1
}

/** Somebody whom the user may name */
export interface Subordinate {
  employee_id: Id
  employee_name: string
  dept_name?: string | null
  post_name?: string | null
  user_head_portrait?: string | null
}

/** type 1 lists what the user instructs, 2 what all subordinates report, 3 what the user reports. */
export const eventData = list<Who & { pageIndex: number; type: number }, ListPage<IncidentReport>>(
  '/rest/v1/draloOaIncidentReportService/getDraloOaIncidentReportListPageByCondition',
)
/** The reports about the user */
export const getIncentiveList = list<
  { pageIndex: number; report_name: null; report_type: null; user_id: Id },
  ListPage<IncidentReport>
>('/rest/v1/draloOaIncidentReportInstructionsService/getIncentiveList')
export const getEVentReportDetails = record<{ id: Id; org_id: Id; approver_id: Id }, IncidentReport>(
  '/rest/v1/draloOaIncidentReportService/getDraloOaIncidentReportId',
)
/** What waits under 批示, 我的报告 and 关于我的 */
export const getDebriefingIssuesRedDot = record<Who, { num1: number; num2: number; num3: number }>(
  '/rest/v1/draloOaIncidentReportService/getDebriefingIssuesRedDot',
)
export const addEvent = submit<IncidentReportForm>('/rest/v1/draloOaIncidentReportService/addDraloOaIncidentReport')
/** Whether the user may reward, punish or warn people of the project */
export const getAuth = record<Who & { pro_id: Id }, { flag?: boolean | number | null }>(
  '/rest/v1/draloOaIncidentReportService/getAuth',
)
export const getpeople = list<Who & { project_id: Id | null }, ListPage<Subordinate>>(
  '/rest/v1/draloOaIncidentReportService/getSubordinate',
)
export const getInstructions = submit<InstructionForm, Told>(
  '/rest/v1/draloOaIncidentReportInstructionsService/updateDraloOaIncidentReportInstructionsById',
)
export const readed = post<{ insId: Id }>('/rest/v1/draloOaIncidentReportInstructionsService/isCheck')
/** Marks a report about the user as seen, or one of the user's own, whose id goes out as insId. */
export const cancelDot = post<{ work_id: Id; type: 5; user_id: Id } | { insId: Id; is_check: 0 }>(
  '/rest/v1/draloOaWorkService/addWorkComplete',
)

// Maintenance of equipment

/** A piece of equipment, with its current maintenance */
export interface MaintenanceTask {
  id: Id
  /** The current maintenance */
  record_id: Id
  equipment_name: string
  /** 1 设备, 2 设施 */
  equipment_type: number
  brand_models?: string | null
  pro_name?: string | null
  specific_location?: string | null
  /** Picture addresses, joined with commas */
  equipment_image?: string | null
  /** When it was installed */
  equipment_time?: string | null
  equipment_introduce?: string | null
  /** 已年检 or 未年检 */
  annually?: string | null
  yearCheckTime?: string | null
  nextYearCheckTime?: string | null
  /** Where to report a defect */
  project_phone?: string | null
  /** 1 daily, 2 weekly, 3 monthly, 4 quarterly, 5 half-yearly, 6 yearly, 7 every fifteen days */
  maintenance_cycle: number
  /** 0 待保养, 1 已保养, 2 未保养 */
  maintenance_state: number
  last_maintenance_time?: string | null
  next_maintenance_time?: string | null
  /** The contractor, the post and the people in charge */
  superior_unit?: string | null
  dept_name?: string | null
  post_name?: string | null
  maintenance_user?: string | null
  person_liable_name?: string | null
  person_liable_tel?: string | null
  /** Who manages it */
  head_office_org_name?: string | null
  org_name?: string | null
  project_principal_name?: string | null
  project_principal_tel?: string | null
  /** 1 where the user has to maintain it */
  dot?: number | null
  // What was done, once it is maintained
  maintain_user_name?: string | null
  maintenance_times?: string | null
  /** 清洁卫生, 维护保养 or 检查 */
  maintenance_type?: string | null
  /** 0 正常, 1 损坏 */
  maintenance_record_type?: number | null
  maintenance_start_time?: string | null
  maintenance_end_time?: string | null
  maintenance_content?: string | null
  /** Picture addresses, joined with commas */
  maintenance_image?: string | null
}

/** The direct ones ("222"), or all of a project ("111") */
export type Subordinates = { level: '222'; pro_id: null } | { level: '111'; pro_id: Id | null }

/** What subordinates maintain, or what is due from the user */
export type MaintenanceQuery = { pageIndex: number; org_id: Id } & (Subordinates | { maintenance_states: 0; user_id: Id })

export interface MaintenanceForm {
  /** The task's record_id */
  id: Id
  user_id: Id
  /** 清洁卫生, 维护保养 or 检查 */
  maintenance_type: string
  maintenance_content: string
  /** Picture addresses, joined with commas */
  maintenance_image: string
  /** How it was found, unlike in MaintenanceTask: 0 正常, 1 损坏 */
  equipment_type: 0 | 1
  /** 1 reports it for repair. */
  repairs: 0 | 1
}

export const getFacilities = list<MaintenanceQuery, ListPage<MaintenanceTask>>(
  '/rest/v1/draloOaEquipmentMaintenanceService/getDraloOaEquipmentMaintenanceListPageByCondition',
)
export const getConFacilities = post<MaintenanceForm, Told>(
  '/rest/v1/draloOaEquipmentMaintenanceRecordService/maintenanceOfEquipment',
)
export const getFacilitiesList = post(
  '/rest/v1/draloOaEquipmentMaintenanceService/getDraloOaEquipmentMaintenancePersonaPowerlList',
)

// Repairs for owners

/** A repair that an employee files for the owner of a room. */
export interface ProxyRepairForm {
  room_id: Id | null
  repairs_name: string | null
  repairs_mobile: string | null
  /** The number as the form shows it */
  repairs_mobile_false: string | null
  maintain_type: Id | null
  /** A day and a time slot, such as 2025-3-9 13:00~18:00. */
  repairs_appointment_time: string | null
  repairs_info: string | null
  repairs_picture: string[]
  replace_user_id: Id
  record_owner_areacode: null
  record_owner_buildcode: null
  record_owner_unitcode: null
  record_owner_housecode: null
  selectedBuildingData: ChosenRoom | null
  /** 2025-03-09 08:00 */
  record_complete_time: string
}

export interface ChosenRoom {
  level1?: BuildingNode
  level2?: BuildingNode
  level3?: BuildingNode
  level4?: BuildingNode
  fullName: string
}

export const addRepair = post<ProxyRepairForm>('/rest/v1/repairsService/addRepairRequestEmployeeSide')
