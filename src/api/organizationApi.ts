import { find, list, post, record, submit } from './endpoint.ts'
import type { BuildingNode, Id, ListPage, Who } from './types.ts'

// Work records

export interface WorkRecordRow {
  id: Id
  record_name: string
  /** 0 工作记录, 1 工作安排, 2 循环计划, 3 公区报事报修 */
  record_work_recordtype: number
  /** 1 marks one of the user's own records. */
  read?: number | null
  /** Who recorded it */
  user_name: string
  orgName?: string | null
  proName?: string | null
  depa_name?: string | null
  post_name?: string | null
  record_work_content: string
  work_position_text?: string | null
  /** What became of it, in words such as 已批示 */
  labelList?: string[] | null
  record_complete_time?: string | null
}

export interface WorkRecord {
  id: Id
  record_name: string
  /** 0 工作记录, 1 工作安排, 2 循环计划, 3 公区报事报修 */
  record_work_recordtype: number
  /** The work arrangement or cycle work that it stands for */
  record_work_recordtype_id?: Id | null
  /** Who recorded it */
  user_name?: string | null
  org_name?: string | null
  depa_name?: string | null
  post_name?: string | null
  /** When it was reported */
  begin_time?: string | null
  record_complete_time?: string | null
  work_position_text?: string | null
  record_work_content?: string | null
  /** Picture addresses, joined with "," or "@" */
  record_images?: string | null
  labelList?: string[] | null
  instructionsList?: WorkInstruction[] | null
  /** Whether the user may instruct it. The number 0 says no, the text "0" that they have done so: keep them apart. */
  repeat?: number | string | null
  /** 1 where an instruction may pass it on to the next superior */
  report?: number | null
}

/** What a superior says to a piece of work */
export interface WorkInstruction {
  head_portrait?: string | null
  instructions_user_name: string
  instructions_time?: string | null
  dept_name?: string | null
  post_name?: string | null
  /** 0 待审批, 1 已通过, 2 已拒绝, 3 未审批 */
  instructions_status?: number
  instructions_conten?: string | null
}

/** The work arrangement behind a record. The names in the plural are those of who did it. */
export interface RecordedArrangement {
  work_name: string
  org_name?: string | null
  dept_names?: string | null
  post_names?: string | null
  employee_names?: string | null
  work_position_text?: string | null
  begin_time?: string | null
  work_complete_time?: string | null
  work_complete_content?: string | null
  /** Picture addresses, joined with "," or "@" */
  work_complete_images?: string | null
}

/** The cycle work behind a record */
export interface RecordedCycleWork {
  id: Id
  cycle_name: string
  dept_name?: string | null
  post_name?: string | null
  employee_name?: string | null
  /** 周 and 3 are three times a week. */
  unit_cycle_period?: string | null
  cycle_period?: number | string | null
  cycle_start_time?: string | null
  cycle_position_text?: string | null
  /** Until when it was to be done, and what */
  cycle_over_time?: string | null
  cycle_content?: string | null
  /** The address of a single picture */
  cycle_image?: string | null
  /** What has become of it, which may be missing */
  cycle_complete_time?: string | null
  cycle_complete_content?: string | null
  /** Picture addresses, joined with "@" */
  cycle_complete_images?: string | null
}

/**
 * What the kind of served party doesn't need stays as it is in an untouched form. A choice is 1 or 0, as a number until
 * the user touches it and as text afterwards.
 */
export interface WorkRecordForm extends Who {
  project_id: Id | null
  record_name: string
  work_position_text: string
  record_type_id: Id
  /** How an owner was reminded of fees: 1 电话, 2 邮件, 3 催费函, 4 上门, 6 微信, 7 其他 */
  rushFee: number | null
  /** 2024-05-06 08:00 */
  record_complete_time: string
  record_work_content: string
  /** Picture addresses, joined with commas */
  record_images: string
  /** Whom it served: 10 公区服务, 1 业主, 2 车位, 3 车辆, 4 合作外包单位, 9 预合作外包单位, 5 租户, 6 政府单位, 7 公司内部, 8 其他 */
  record_company: number
  record_owner_areacode: string | null
  record_owner_buildcode: string | null
  record_owner_unitcode: string | null
  record_owner_housecode: string | null
  record_park_lot: Id | null
  record_park_park: Id | null
  record_vehicle_vehiclecode: string
  record_vehicle_vehiclecode_id: Id | null
  record_outsourcing_ubit: Id | null
  /** Masked where they come from the list of owners */
  record_person_name: string | null
  record_person_number: string | null
  /** 1 puts the served person into the address book, 2 doesn't. */
  isAddMill: number | string
  /** Where to: 1 便民通讯录, 2 其他通讯录 */
  type: number | null
  company: string | null
  industry: string | null
  position: string | null
  /** To the superiors */
  record_publicity_is2: number | string
  /** To the owners */
  record_publicity_is: number | string
  /** To the owners, as an example of good (record_civilization 1) or bad (0) behaviour */
  record_civilization_type: number | string
  record_civilization: number
  record_work_org_id: null
  record_work_project_id: null
  mail_list: null
}

export interface WorkRecordQuery extends Who {
  /** 1 own records, 2 those of direct subordinates, 3 of all subordinates */
  type: number
  pageIndex: number
  pageSize: 10
  record_name: string | null
}

export const getlistData = list<WorkRecordQuery, ListPage<WorkRecordRow>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOaWorkrecordListPageByCondition',
)
export const getdetailsData = record<{ id: Id; user_id: Id }, WorkRecord>(
  '/rest/v1/draloOaWorkrecordService/getDraloOaWorkrecordById',
)
export const getWorkDetail = record<{ id: Id }, RecordedArrangement>('/rest/v1/draloOaWorkService/getDraloOaWorkById')
export const getcycleDetail = record<{ id: Id }, RecordedCycleWork>('/rest/v1/draloCycleTableService/getDraloCycleWorkById')
export const getorganizationData = submit<WorkRecordForm>('/rest/v1/draloOaWorkrecordService/addDraloOaWorkrecord')
/** The kinds of work */
export const getclassificationData = list<
  { org_id: Id; project_id: Id | null; unia: 1 },
  ListPage<{ id: Id; type_name: string }>
>('/rest/v1/draloOaWorkrecordService/getDraloOaWorkRecordTypeIdAndName')
export const getUserCompanyPermission = post<{ userId: Id; orgId: Id }>('/api/sys/getUserCompanyPermission')
/** Refuses where nobody in the project handles what is to be shown to owners. */
export const getPublicity = post<{ pro_id: Id }>('/rest/v1/draloOaWorkPublicService/DraloWorkPublicInstallByOrgIdAndProId')

// What a project has

interface Estate {
  org_id?: Id
  project_id: Id
}

interface District extends Estate {
  build_district_code: string
}

interface Tower extends District {
  build_tower_code: string
}

interface Unit extends Tower {
  room_unit_number: string
}

export interface RoomOwner {
  owner_id: Id
  owner_name?: string | null
  owner_tel?: string | null
}

/** The project's districts, with all that they hold. Without any it may answer nothing. */
export const getRoomOwnerall = find<{ proId: Id; no_owner: 1 }, { building?: BuildingNode[] | null }>(
  '/api/sys/project_dis_tower_owner',
)
export const getDistrict = list<Estate, ListPage<{ build_district_code: string }>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOrganizeProjectBuildingDistrictCodeByProId',
)
export const getTower = list<District, ListPage<{ build_tower_code: string }>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOrganizeProjectBuildingTowerByDistrict',
)
export const getUnit = list<Tower, ListPage<{ room_unit_number: string }>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOrganizeProjectRoomUnitNumberByTower',
)
export const getRoom = list<Unit, ListPage<{ room_id: Id; room_code: string }>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOrganizeProjectRoomRoomCodeByUnit',
)
export const getRoomOwner = list<{ room_id: Id }, ListPage<RoomOwner>>(
  '/rest/v1/draloOrganizeProjectOwnerOtherinfoService/getOwnerList',
)
export const getParking = list<Estate, ListPage<{ id: Id; parking_lot_name: string }>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOaParkingIdAndParkingLotNameByProjectId',
)
/** The spaces of a car park */
export const getParSpace = list<{ ps_lot_id: Id }, ListPage<{ id: Id; ps_number: string }>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOaParkingSpaceIdAndNameByLotId',
)
/** Takes any part of the plate. */
export const getSelectvehicle = list<Estate & { driving_number: string }, ListPage<{ id: Id; driving_number: string }>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOaParkingVehicleDrivingByProjectId',
)
export const getOutSourcingone = list<Estate, ListPage<{ id: Id; outsourcing_unit_company_name: string }>>(
  '/rest/v1/draloOaWorkrecordService/getDraloOaFinancialOutSourcingUnitIdAndNameByProjectId',
)

// For other areas

export { projectData } from './arrangementApi.ts'
/** Discards (operation 2) or restores (3) a cycle plan. */
export const getrejectionReason = post<
  { id: Id; cycle_updatetime_person: Id } & (
    { operation: 2; cycle_discard_recover_reason: string | null } | { operation: 3; reason: string | null }
  )
>('/rest/v1/draloCycleTableService/updateDraloCycleTableById')
export { selectWorkReport as getreport } from './workflowApi.ts'
