import { list, post } from './endpoint.ts'
import type { Id, ListPage } from './types.ts'

export interface ParkingSpace {
  id: Id
  ps_number?: string | null
  parking_lot_name?: string | null
  /** 1 产权车位, 2 租赁车位, 3 不固定车位 */
  parking_lot_type?: number | null
  /** 0 待售, 1 已售, 2 待出租, 3 已出租 */
  parking_status?: number | null
  proName?: string | null
  /** The building that uses it */
  position?: string | null
  /** The home in arrears */
  district?: string | null
  floor?: string | null
  unit?: string | null
  house_number?: string | null

  // Who parks there
  driving_name?: string | null
  driving_tel?: string | null
  /** 1 业主, 2 租户, 3 住户 */
  name_type?: number | null
  driving_number?: string | null
  driving_color?: string | null
  driving_model?: string | null
  /** A single picture address */
  driving_license_image?: string | null

  // The fee
  /** 1 待缴, 2 欠费, 3 已缴 */
  driving_state?: number | null
  /** Since when it is overdue */
  overdueTime?: string | null
  payment_cycle?: number | string | null
  cost_per_period?: number | string | null
}

export interface ParkingPayment {
  /** The time that is paid for */
  begin_time: string
  last_time: string
  /** Other codes than a space has: 1 待缴, 2 已缴, 3 欠费 */
  driving_state: number
  money_remarks?: string | null
  /** Yuan */
  old_money: number | string
  pay_name?: string | null
  /** Who collected it */
  ownerName?: string | null
  /** 1 现金, 2 银行对私账户, 3 银行对公账户, 4 支票, anything else 扫码支付 */
  pay_way?: number | null
  pay_time?: string | null
}

interface ParkingQuery {
  pageIndex: number
  org_id: Id
  ps_number: string | null
}

export const parkingData = list<ParkingQuery & { lot_project_id: Id | null; user_id: Id }, ListPage<ParkingSpace>>(
  '/rest/v1/draloOaParkingPaymentService/queryParkingSpacesList',
)
/** Spaces in arrears */
export const getParkingarr = list<ParkingQuery & { pro_id: Id | null }, ListPage<ParkingSpace>>(
  '/rest/v1/draloOaParkingVehicleService/getQianFeiInfoListByPage',
)
/** spaceType is the space's parking_lot_type, driving_state 2 what has been paid. */
export const getParkinginform = list<{ id: Id; spaceType?: number | null; driving_state: 2 }, ListPage<ParkingPayment>>(
  '/rest/v1/draloOaParkingSpaceVehicleCostsLogService/getSpaceOrVehicleCostRecord',
)
export const parkingDataname = list<
  { lot_company_id: Id; lot_project_id: Id | null },
  ListPage<{ parking_id: Id; parking_lot_name: string }>
>('/rest/v1/draloOaParkingLotService/queryParkingLotNameListByProjectId')
export const getParkinglot = post('/rest/v1/draloOaParkingLotService/getParkingById')
export { parkData as getParkinglist } from './chargeApi.ts'
