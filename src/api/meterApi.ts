import { find, list, post, record, rows } from './endpoint.ts'
import type { MeterReadingFacts, UnpaidReading } from './chargeApi.ts'
import type { Id, ListPage, PaymentOrder, PaymentState, RecordPage } from './types.ts'

// Meters

/** A water or electricity meter, as all records tell of it */
export interface Meter {
  id: Id
  meterNo: string
  /** 1 an owner's, 2 of a public area, 3 of an outsourced unit */
  meterType: number
  /** Those of category 1 aren't shown. */
  meterCategory?: number | string | null
  /** Of meters without a room */
  meterName?: string | null
  /** The room of an owner's meter: district, building, unit and door */
  district?: string | null
  floor?: string | null
  unit?: string | null
  houseNumber?: string | null
  /** 1 冷水, 2 热水, 3 温泉水, 4 中水 */
  waterType?: number | null
  /** 1 民用电, 2 商业电 */
  powerType?: number | null
  meterInitialValue?: number | string | null
}

/** A meter that waits to be read. Readings name it by its meterId or powerMeterId. */
export interface DueMeter extends Meter {
  projectId: Id
  projectName?: string | null
  meterId?: Id | null
  powerMeterId?: Id | null
  roomId?: Id | null
  /** 2024-05-06 08:00:00 */
  meterReadingStartTime?: string | null
  lastReadingTime?: string | null
  lastMeterValue?: number | string | null
  /** By how much its figures are multiplied */
  meterRate?: number | string | null
  /** In yuan */
  price?: number | string | null
  /** Every so many months */
  cycleValue?: number | string | null
}

/** A meter, whether it waits to be read or not */
export interface ListedMeter extends Meter {
  /** By how much its figures are multiplied */
  meterMultiple?: number | string | null
  /** Who added it */
  createUserName?: string | null
}

export interface MeterDetail extends ListedMeter {
  projectId?: Id | null
  projectName?: string | null
  orgId?: Id | null
  /** The project, where projectId is empty */
  proId?: Id | null
  roomId?: Id | null
  doorCode?: string | null
  meterModel?: string | null
  meterPosition?: string | null
  /** What it belongs to: 1 车位, 2 外包单位, anything else 其他, unless it is empty or 0 */
  associatedType?: number | null
  parkingSpaceNumber?: string | null
  outsourcingUnitName?: string | null
  /** The price in yuan: of an outsourced unit's meter, and of all others by their kind */
  outsourcingPrice?: number | string | null
  draloWaterMeterCostVO?: { price?: number | string | null } | null
  draloPowerMeterCostVO?: { price?: number | string | null } | null
  /** Who pays, or for a public area who is paid */
  payerOrPayeeName?: string | null
  payerOrPayeeTel?: string | null
  remark?: string | null
  /** 1 where there is something to pay */
  isArrears?: number | null
  lastMeterValue?: number | string | null
  lastReadingTime?: string | null
  /** Every so many months */
  cycleValue?: number | string | null
  lastMeterReading?: MeterReading | null
}

interface MeterQuery {
  current: number
  size: number
  projectId: Id | null
  /** 1 owners, 2 public areas, 3 outsourced units */
  meterType?: number | string
}

export interface DueMeterQuery extends MeterQuery {
  district: Id | null
  /** The building */
  floor: Id | null
  unit: Id | null
  houseNumber: Id | null
  meterNo: string | null
}

export interface ListedMeterQuery extends MeterQuery {
  /** A text, or the chosen levels of the building, joined with - */
  searchKey: string | null
  isStaff: 1
}

export const getWaterMeterListPage = list<DueMeterQuery, RecordPage<DueMeter>>(
  '/waterManager/waterMeter/getWaterMeterListPageForReading',
  'records',
)
export const getPowerMeterListPageForReading = list<DueMeterQuery, RecordPage<DueMeter>>(
  '/powerManager/draloPowerMeter/getPowerMeterListPageForReading',
  'records',
)
export const getWaterMeterList = list<ListedMeterQuery, RecordPage<ListedMeter>>(
  '/waterManager/waterMeter/getDraloWaterMeterListPage',
  'records',
)
export const getDraloPowerMeterListPage = list<ListedMeterQuery, RecordPage<ListedMeter>>(
  '/powerManager/draloPowerMeter/getDraloPowerMeterListPage',
  'records',
)
export const getDraloWaterMeterById = record<{ id: Id }, MeterDetail>('/waterManager/waterMeter/getDraloWaterMeterById')
export const getDraloPowerMeterById = record<{ id: Id }, MeterDetail>('/powerManager/draloPowerMeter/getDraloPowerMeterById')

/** Asks for the level below the codes that are given. */
export interface BuildingLevelQuery {
  pro_id: Id | null
  build_district_code: Id | null
  build_tower_code: Id | null
  roomUnitNumber: Id | null
}

/** A district, building, unit or room: has the code of the level that was asked for. */
export interface BuildingLevel {
  build_district_code?: string
  build_tower_code?: string
  roomUnitNumber?: string
  roomCode?: string
}

export const buildingData = list<BuildingLevelQuery, ListPage<BuildingLevel>>(
  '/rest/v1/draloOaRenovateService/getDraloOrganizeProjectBuildingList',
)

// Readings

/** A reading, as itself, its list and its meter tell of it: each leaves out something else. */
export interface MeterReading extends Partial<MeterReadingFacts> {
  /** 1 an owner's, 2 of a public area, 3 of an outsourced unit */
  meterType?: number
  /** Those of category 1 aren't shown. */
  meterCategory?: number | string | null
  roomId?: Id | null
  /** Of meters without a room */
  meterName?: string | null
  /** 1 待缴费, 2 已缴费, 3 未缴费 */
  paymentStatus?: number
  /** The address of a picture */
  readingVouchers?: string | null
  remark?: string | null
  /** Who read it */
  createUserName?: string | null
}

/** A reading in a list */
export interface ListedReading extends MeterReading {
  id: Id
  meterType: number
  paymentStatus: number
  doorCode?: string | null
  publicAreaName?: string | null
  /** The number, where meterNo is empty */
  wp_nubmer?: string | null
}

export interface MeterReadingQuery extends MeterQuery {
  /** The same kind once more */
  meterTypes?: (number | string)[]
  /** A complete room: district, building, unit and door, joined with - */
  roomInfo?: string
  /** The search text */
  meterNo: string | null
  meterName?: string | null
}

interface NewReading {
  userId: Id
  currentReadingValue: string
  /** The address of a picture */
  readingVouchers: string | null
  remark: string
  readingSource: 1
}

/** Another meter of the same room, which need not say again whose it is */
export type OtherMeter = Omit<DueMeter, 'meterType'> & { meterType?: number }

/** Both ways of saving answer the other meters of the room that wait to be read. */
export const saveDraloWater = post<
  NewReading & { meterId: Id; waterType?: number | null },
  { draloWaterMeterForReadingVOList?: OtherMeter[] | null }
>('/waterManager/waterMeterReading/saveDraloWaterMeterReading')
export const saveDraloPowerMeterReading = post<
  NewReading & { powerMeterId: Id; powerType?: number | null },
  { draloPowerMeterForReadingVOList?: OtherMeter[] | null }
>('/powerManager/draloPowerMeterReading/saveDraloPowerMeterReading')
export const meterRead = list<MeterReadingQuery, RecordPage<ListedReading>>(
  '/waterManager/waterMeterReading/getDraloWaterMeterReadingDedupListPage',
  'records',
)
export const getDraloPowerMeterReadingListPage = list<MeterReadingQuery, RecordPage<ListedReading>>(
  '/powerManager/draloPowerMeterReading/getDraloPowerMeterReadingDedupListPage',
  'records',
)
export const detailsOfMeterRead = record<{ id: Id }, MeterReading>(
  '/waterManager/waterMeterReading/getDraloWaterMeterReadingById',
)
export const getDraloPowerMeterReadingById = record<{ id: Id }, MeterReading>(
  '/powerManager/draloPowerMeterReading/getDraloPowerMeterReadingById',
)

// Payments. chargeApi has the bills.

export interface MeterPayment {
  roomId?: Id | null
  projectId: Id
  meterType: number | string
  paymentSource: 'app'
  readingSource: 1
  meterCategory: 2
  remark?: string | null
  totalAmount: number
  payerOrPayeeName?: string | null
  payerOrPayeeTel?: string | null
  orderList: Omit<UnpaidReading, 'powerType'>[]
  /** Of a meter without a room */
  meterName?: string | null
  meterNo?: string
}

export const WaterPayment = record<MeterPayment, PaymentOrder>('/waterManager/waterMeterReading/getWaterPaymentCode')
export const WaterPaymentStatus = find<{ orderCode: string }, PaymentState>(
  '/waterManager/waterMeterReading/getWaterPaymentStatusByCode',
)
export const getPowerPaymentCode = record<MeterPayment, PaymentOrder>('/powerManager/draloPowerMeterReading/getPowerPaymentCode')
/** Makes an order, whatever its name says. */
export const feePaymentStatus = getPowerPaymentCode
export const getPowerPaymentStatusByCode = find<{ orderCode: string }, PaymentState>(
  '/powerManager/draloPowerMeterReading/getPowerPaymentStatusByCode',
)

// Older records of water and electricity

export interface OlderMeter {
  id: Id
  pro_id: Id
  proName: string
  room_id?: Id | null
  doorCode?: string | null
  /** The room: district, building, unit and door */
  district?: string | null
  floor?: string | null
  unit?: string | null
  house_number?: string | null
  /** The number */
  wp_nubmer: string
  /** 1 an owner's, 2 of a public area, 3 of an outsourced unit */
  wp_type: number
  /** 1 冷水, 2 热水, 3 温泉水, 4 中水 */
  waterType?: number | null
  power_type?: number | null
  price?: number | string | null
  /** The last reading, when it was taken, and how many days ago */
  mea_chushi?: number | string | null
  cycle_time?: string | null
  currentDay?: number | null
  /** From when to when it is to be read */
  update_time?: string | null
  next_month?: string | null
  /** The new reading and its amount, 0 before there is one */
  cbTotal?: number | string | null
  money?: number | string | null
  /** Whether a reading may be saved */
  baoCun?: boolean | number | string | null
  /** The reading of the current period */
  cbInfo?: OlderReading | null
}

export interface OlderReading {
  /** The period */
  startTime?: string | null
  lastTime?: string | null
  /** The last reading, this one, and what was used between them */
  shangQiChaoBiaoLiang?: number | string | null
  benQiChaoBiaoLiang?: number | string | null
  benQiYongLiang?: number | string | null
  cbMoney?: number | string | null
  /** Who read it */
  cbName?: string | null
  /** The address of a picture */
  tuPian?: string | null
}

export interface OlderMeterQuery {
  employeeApp: 'app'
  /** 1 抄表, 2 已抄表, 3 未抄表 */
  cb_Meter: number
  pageIndex: number
  pro_id: Id | null
  /** Depends on the screen that asks */
  cpType2: 1 | 2
  /** 1 owners, 2 public areas, 3 outsourced units */
  wp_type?: number | string
  district: Id | null
  /** The building */
  floor: Id | null
  unit: Id | null
  roomCode: Id | null
  /** The search text */
  sd_souSuo: string | null
  shaXuan?: 1
}

export interface NewOlderReading {
  user_id: Id
  /** The meter's id, cycle_time and power_type */
  pid: Id
  sqTime?: string | null
  power_type?: number | null
  /** The new reading, and what was used since the last one */
  cbTotal: number | string
  useTotal: number
  money: number | string
  /** The address of a picture */
  tuPian: string | null
}

export const meterData = list<OlderMeterQuery, ListPage<OlderMeter>>(
  '/rest/v1/draloOaWaterPowerService/getDraloOaWaterPowerListPage',
)
/** Has stored the reading only if it answers the money. */
export const preservData = post<NewOlderReading, { money?: number | string | null }>(
  '/rest/v1/draloOaWaterCbService/addDraloOaWaterTheYuanGong',
)
export const detalData = post('/rest/v1/draloOaWaterCbService/getDraloOaWaterCbListPage')
export const SDcbList = post('/rest/v1/draloOaWaterCbService/yuanGongShouFei')
export const jiSuanJinE = post('/rest/v1/draloOaWaterCbService/jiSuanJinE')
export const payStatus = post('/rest/v1/draloOaWaterCbService/jiaoYanCostSdCha')
export const sDscanPay = post('/rest/v1/draloOaWaterPowerService/getWatePowerpay')
export const shuiDianIdCha = post('/rest/v1/draloOaWaterPowerService/getDraloOaWaterPowerById')
export const leiXingType = post('/rest/v1/draloOaWaterPowerService/getDraloOaWatetypeTypeList')
export { getDraloOqWaterPowerListPay as SDListPay, projectNameData as optionXiangMu } from './chargeApi.ts'

// Notices, meetings and repairs

export { addSeeRecord, Notification } from './noticeApi.ts'
export { MeetrinDetail as DraloOaMeetBasic } from './meetingApi.ts'
/** The kinds of repairs */
export const addSeeRecords = rows<object, { id: Id; name: string }>('/weixin/applet/repairs_subject_type')
