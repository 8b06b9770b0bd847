import { find, post, recordById } from './endpoint.ts'
import type { Id } from './types.ts'

/** An owner's vehicle, as a search by its plate finds it. */
export interface Vehicle {
  /** Without one, the vehicle can't be opened. */
  id?: Id | null
  driving_name?: string | null
  /** The plate */
  driving_number?: string | null
  /** 1 业主, 2 租户, 3 家人, 4 a company */
  name_type?: number | null
  company_name?: string | null
  district?: string | null
  floor?: string | null
  unit?: string | null
  house_number?: string | null
}

export interface VehicleDetail extends Vehicle {
  id: Id
  driving_tel?: string | null
  /** The home, without which no phone number may be shown */
  room_id?: Id | null
  owner_list?: { ownerName: string; ownerTel?: string | null }[] | null
  project_name?: string | null
  driving_color?: string | null
  driving_model?: string | null
  /** Front, side and back: picture addresses, joined with commas */
  vehicle_picture?: string | null
  /** 驾驶证: a single picture address */
  driving_card_image?: string | null
  /** 行驶证: picture addresses, joined with commas */
  driving_license_image?: string | null
  /** 1 产权车位, 2 租赁车位, 3 不固定车位 */
  parking_lot_type?: number | null
  parking_lot_name?: string | null
  ps_number?: string | null
}

/** Answers nothing at all where it has found nothing. */
export const getAddressBook = find<{ licensePlateNumber: string; proId: Id | null }, Vehicle[]>('/api/sys/getAddressBook')
export const getCarAddressBook = recordById<VehicleDetail>('/api/sys/getCarAddressBook/')
/** Takes only what has changed. Has stored it only if it answers something. */
export const updateCarInfo = post<{ id: Id; drivingColor?: string; drivingModel?: string; vehiclePicture?: string }>(
  '/api/sys/updateCarInfo',
)
