/** What the bills hand to the screens that show their payment codes, and to each other */
import type { MeterBill, ParkingFee, ParkingSpace, PropertyFee, UnpaidReading } from '../../api/chargeApi.ts'
import type { Id } from '../../api/types.ts'
import type { HeatingBill } from '../../api/warmColdApi.ts'

/** What all have in common */
interface Charge {
  /** The name by which its bill knows what has been ordered for it */
  debt: string
}

export interface PropertyCharge extends Charge {
  roomId: Id
  projectId: Id
  pro_name: string
  /** The room's company. The payment names the user's own. */
  org_id: Id
  ownerName?: string | null
  area?: number | string | null
  setId: Id
  totalMoney: number
  /** All fees of the bill */
  wuYeCost: PropertyFee[]
}

export interface HeatingCharge extends Charge {
  /** 1 heating, anything else cooling */
  type: Id
  room_id: Id
  pro_id: Id
  org_id?: Id
  totalMon: string
  showInfo: HeatingBill
}

export interface ParkingCharge extends Charge {
  id: Id
  projectId: Id
  totalMon: number
  /** All fees of the bill */
  costList: ParkingFee[]
  showInfo: ParkingSpace
}

export interface ContractCharge extends Charge {
  id: Id
  money: number | string
  /** Who pays, and for what time */
  unit: string
  period: string
}

/** The room of an owner's meter, or any other meter */
export interface BilledMeter {
  /** 1 an owner's */
  meterType?: number | string
  proId?: Id
  proName?: string | null
  roomId?: Id | null
  /** The room as the list knew it, should the bill leave it out */
  roomInfo?: string | null
  /** The meter itself, by the id of its kind */
  meterId?: Id | null
  powerMeterId?: Id | null
}

export interface MeterCharge extends Charge {
  /** 1 water, 2 electricity */
  type: Id
  meterType: number | string
  pro_id: Id
  proName?: string | null
  room_id?: Id | null
  totalMon: number
  /** The readings to be paid */
  sDWpList: UnpaidReading[]
  /** The bill, with the remark as typed */
  showInfo: MeterBill
}
