import { find, list, post, record } from './endpoint.ts'
import type { ChoiceNode, Id, ListPage, MenuTab, Told, Who } from './types.ts'

// Rights

type Granted = 'true' | 'false'
export const getEmployeeMenuByUserInfo = find<{ menuId?: Id; org_id: Id }, Granted | { data: Granted }>(
  '/rest/v1/draloUserCenterRemindServiceImpl/getEmployeeMenuByUserInfo',
)
/** Answers the same tabs, each with the user's right to open it. */
export const getHeadRed = list<{ list: MenuTab[]; org_id: Id; uuid: string }, ListPage<MenuTab>>(
  '/rest/v1/draloEmployeeEndRedDotService/getToggleBarBoolean',
)

// Notices

/** A notice, as lists show it. */
export interface NoticeRow {
  /** Rows without it are not to be shown. */
  id?: Id | null
  notice_name: string
  /** HTML */
  notice_content?: string | null
  /** 1 普通, 2 紧急, and Tavelin平台 for the platform's own notices, which are marked as read by addptRecord */
  notice_type: number | string
  /** 有效期内, 已失效, 已作废 or 待发布 */
  state?: string | null
  begin_time: string
  /** Where it comes from, if not from the company */
  forwardObject?: string | null
  org_logo?: string | null
  num?: number | null
  /** Whether the user has yet to read it */
  dot?: number | boolean | null
  /** Whether the user may revoke it, restore it, declare it void */
  revocation?: boolean | null
  recover?: boolean | null
  cancellation?: boolean | null
}

export interface NoticeQuery extends Who {
  /** 2 我收到的, 5 已发布的, 4 我发布的 */
  type: number
  pageIndex: number
  backstage?: 1
  /** 1 valid, 3 expired, 4 void, null all */
  status?: number | null
  notice_name?: string | null
  /** Published from one day to another */
  time1?: string | null
  time2?: string | null
}

/** The range has a list for each level of what was ticked. Those of the other scopes are empty. */
export interface NoticeForm extends Who {
  notice_name: string
  /** The category, and the way down to it */
  notice_type_id: Id | null
  notice_type_id_id: Id[]
  /** 1 普通, 2 紧急 */
  notice_type: number
  /** Its year is 9999 where the notice never expires. */
  notice_invalid_time?: string | null
  notice_release_time: string | null
  /** 1 shows it on the company's website, 2 doesn't. */
  notice_website_display: number
  /** 1 员工, 2 业主, 3 业态 */
  notice_scope?: number | null
  notice_staff_org_id?: Id[]
  notice_staff_department_id?: Id[]
  notice_staff_post_id?: Id[]
  notice_owner_project_id?: Id[]
  /** Buildings have names instead of ids. */
  notice_owner_areanumber?: string[]
  notice_owner_floornumber?: string[]
  notice_owner_unitnumber?: string[]
  notice_format_project_id?: Id[]
  notice_format_room_id?: Id[]
  /** HTML */
  notice_content: string | null
  /** Picture addresses, joined with @ */
  notice_image: string | null
  /** Where it comes from, if not from the company */
  forwardObject: string | null
}

/** A notice by itself */
export interface Notice {
  id: Id
  notice_name: string
  /** HTML */
  notice_content?: string | null
  /** Picture addresses, joined with @ */
  notice_image?: string | null
  /** 1 普通, anything else 紧急 */
  notice_type: number | string
  /** Its category */
  notice_leveltype_name?: string | null
  /** 1 员工, 2 业主, 3 业态 */
  notice_scope?: number | null
  /** How many it was sent to, and how many have read it */
  receive_person?: number | null
  notice_readnumber?: number | null
  /** 有效期内, 已失效, 已作废 or 待发布 */
  state?: string | null
  begin_time: string
  notice_release_time?: string | null
  /** Its year is 9999 where the notice never expires. */
  notice_invalid_time?: string | null
  /** 1 shows it on the company's website, 2 doesn't. */
  notice_website_display?: number | null
  /** Where it comes from, if not from the company */
  forwardObject?: string | null
  user_name: string
  number?: number | null
}

/** Edits a notice that is yet to be published, of which all goes back, or declares one void. */
export type NoticeChange =
  | (Omit<Notice, keyof NoticeForm> & Partial<NoticeForm> & { updateType: 1 })
  | { id: Id; updateType: 2; notice_cancel_user_id: Id; notice_cancel_content: string }

export interface NoticeCategory {
  id: Id
  notice_leveltype_name: string
  typetwo?: NoticeCategory[] | null
}

/** A project, which has an id, or a part of one, which hasn't. */
export interface NoticeBuilding {
  project_id?: Id
  yName: string
  choose?: boolean
  lou?: NoticeBuilding[] | null
}

export const getDraloOaNoticeListPageByCondition = list<NoticeQuery, ListPage<NoticeRow>>(
  '/rest/v1/draloOaNoticeService/getDraloOaNoticeListPageByCondition',
)
/** Asked without a session, while the user looks at something else. */
export const getEmployeeAppRemindIndexInfo = record<Who, { noticeCount?: number }>(
  '/rest/v1/draloOaNoticeService/getEmployeeAppRemindIndexInfo',
)
export const getDraloOaNoticeById = record<{ id: Id; user_id: Id; org_id?: Id }, Notice>(
  '/rest/v1/draloOaNoticeService/getDraloOaNoticeById',
)
export const seeNotice = post<Who & { id: Id }>('/rest/v1/draloOaNoticeService/seeNotice')
export const NoticeDetail = seeNotice
/** Marks one of the platform's own notices as read. */
export const addptRecord = post<{ id: Id; user_id: Id }>('/rest/v1/draloSysNoticeService/addSysNoticeReadRecord')
/** Revokes (state 1) or restores (0) a notice, with the reason. */
export const revocation = post<Who & { id: Id; state: 0 | 1; repeal_remark: string }, Told>(
  '/rest/v1/draloOaNoticeService/updateNotice',
)
export const updateDraloOaNoticeById = post<NoticeChange, Told>('/rest/v1/draloOaNoticeService/updateDraloOaNoticeById')
export const cancellationMessage = updateDraloOaNoticeById
export const deleteDraloOaNoticeById = post<{ id: Id }>('/rest/v1/draloOaNoticeService/deleteDraloOaNoticeById')
export const addDraloOaNotice = post<NoticeForm>('/rest/v1/draloOaNoticeService/addDraloOaNotice')
export const getDraloTypeTreeFormation = list<{ pageIndex: 1 }, ListPage<NoticeCategory>>(
  '/rest/v1/draloOaNoticeService/getDraloTypeTreeFormation',
)
/** Companies, their departments and posts */
export const getStaffTreeFormation = list<{ org_id: Id }, ListPage<ChoiceNode>>(
  '/rest/v1/draloOaNoticeService/getStaffTreeFormation',
)
/** Meant for projects and the rooms of business tenants, but it answers the same as for staff */
export const getDraloFormatTreeFormation = getStaffTreeFormation
/** All buildings, or those alone in which somebody is in arrears */
export const getDraloOaBuild = list<{ org_id: Id; arrears?: 1 }, ListPage<NoticeBuilding>>(
  '/rest/v1/draloOaNoticeService/getDraloOaBuild',
)
export const newNotice = post('/rest/v1/draloSysNoticeService/getDraloSysNoticeListPage')

// Counters

/** What waits in the work area. Where workflowApi.workDot answers the same counter, that one counts. */
export interface WorkHubCounters {
  myWorkCount?: number
  workPendingCount?: number
  /** Cycle plans: 我的待完成, 我的未完成 and 直属下级未完成 */
  workCyclePendingCount?: number
  workCyclePlanRedDot?: number
  workCycleToBaCount?: number
  /** Incident reports: 待我批示报告, 我的报告 and 关于我的 */
  IncidentCount?: number
  IncidentCount2?: number
  IncidentCount3?: number
}

export const addredDots = record<{ orgId: Id; userId: Id }, WorkHubCounters>('/rest/v1/draloOaWorkService/workListDot')
/** Meters still to be read, those of owners and the outsourced ones: type 1 electricity, 2 water */
export const getWpRedDot = record<Who & { type: 1 | 2 }, { owner?: number; common?: number }>(
  '/rest/v1/draloOaWaterPowerService/getDraloOaWatetypeRedDotInformation',
)
export const getNoticeInteriorDotInfo = post('/rest/v1/draloUserCenterRemindServiceImpl/getNoticeInteriorDotInfo')
export const getRepairInteriorDotInfo = post('/rest/v1/draloUserCenterRemindServiceImpl/getRepairInteriorDotInfo')
export const getSysMenuByUserLeft = post('/sys/get_sys_menu_by_user_left')

// Required reading

/** A notice or regulation that the user must confirm to have read. */
export interface RequiredReading {
  id: Id
  /** 1 is an urgent notice, 2 a regulation. */
  type: number | string
  name: string
  begin_time: string
  org_name: string
  /** HTML. */
  content?: string | null
  /** Shows unless this says no. */
  popUp?: boolean | number | null
}

export const Notification = record<Who & { type: number }, { cdoList?: RequiredReading[] }>(
  '/rest/v1/draloOaNoticeService/forceViewNotification',
)
export const addSeeRecord = post<{ user_id: Id; pid: Id; type: number | string }>('/rest/v1/draloOaNoticeService/addSeeRecord')

// Maintenance of equipment

/** A period in which a piece of equipment was to be maintained */
export interface MaintenanceRecord {
  /** 0 待保养, 1 已保养, 2 未保养 */
  maintenance_state: number
  maintenance_start_time?: string | null
  maintenance_end_time?: string | null
  times?: string | null
  /** Set for the record that stands out on the timeline */
  istrue?: boolean | number
  user_name?: string | null
  /** When and how it was maintained */
  maintenance_time?: string | null
  maintenance_type?: string | null
  maintenance_content?: string | null
  /** Picture addresses, joined with commas */
  maintenance_image?: string | null
  /** The equipment was then 0 正常, 1 损坏. */
  equipment_type?: number | null
  /** The repair that was asked for with it */
  take_photos?: MaintenanceRepair | null
}

export interface MaintenanceRepair {
  /** 1 待处理, 2 处理中, 3 已完成 */
  task_state: number
  take_orders_name?: string | null
  complete_content?: string | null
  /** Picture addresses, joined with commas */
  complete_image?: string | null
}

/** Takes the id of the equipment. */
export const getDraloOaEquipmentMaintenanceRecordListByPid = list<{ id: Id; pageIndex: number }, ListPage<MaintenanceRecord>>(
  '/rest/v1/draloOaEquipmentMaintenanceService/getDraloOaEquipmentMaintenanceRecordListByPid',
)
export const getMaintenanceRecordById = post('/rest/v1/draloOaEquipmentMaintenanceService/getMaintenanceRecordById')
