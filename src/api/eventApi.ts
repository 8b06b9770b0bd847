import { post } from './endpoint.ts'
import type { BuildingNode, Id } from './types.ts'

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
