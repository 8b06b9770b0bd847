import { find, list, post, record, rows } from './endpoint.ts'
import type { BilledRoom, BuildingNode, Id, ListPage, PaymentOrder, PaymentState, ScopeNode, Told, Who } from './types.ts'
import type { PhoneLookUp } from './userApi.ts'
import type { HeatingBill } from './warmColdApi.ts'

// Property fees

/** Asks for a project (type 1), or for the units of one building (type 3). */
export type HouseholdQuery =
  { pro_id: Id; type: 1 } | { pro_id: Id; type: 3; build_district_code: string; build_tower_code: string }

/** How many households of a project have paid. Of a building only the units are told. */
export interface HouseholdSummary {
  paidNumber?: number
  unpaidNumber?: number
  /** Per cent */
  paidProportion?: number | string
  /** The project's districts */
  cdoList?: { build_district_code: string; BuildingList?: BuildingHouseholds[] | null }[] | null
  BuildingList?: UnitHouseholds[] | null
}

export interface BuildingHouseholds {
  build_tower_code: string
  roomNum: number
  paidNumber: number
  /** Tells buildings and units apart */
  room_id: Id
}

export interface UnitHouseholds extends BuildingHouseholds {
  build_district_code: string
  room_unit_number: string
}

/** Asks for the rooms of a unit, or for all that match a text; then the levels are null. */
export interface FeeRoomQuery {
  pageIndex: number
  pro_id: Id
  district: string | null
  /** The building */
  floor: string | null
  unit: string | null
  roomCode?: null
  result?: string | null
  org_id?: Id
  /** The user; the back end spells it so. */
  uesr_id?: Id
}

export interface PropertyFeeRoom {
  room_id: Id
  pro_id: Id
  org_id: Id
  build_district_code?: string
  build_tower_code?: string
  room_unit_number?: string
  room_code: string
  owner_name?: string | null
  /** 1 待缴, 2 欠费, 3 已缴, none 已结清 */
  pay_state?: number | null
  /** Since when the fee is due */
  start_time?: string | null
  propertyFee?: number | string | null
  /** Square metres */
  room_area_of_structure?: number | string | null
  room_nature?: string | null
  timeFrame?: string | null
}

export interface PropertyBill {
  /** The fee setting, which the payment names */
  setId: Id
  /** The name of the fee */
  costs_name: string
  /** Yuan per square metre and month */
  wuYePrice: number | string
  roomInfo: BilledRoom & { firstOwnerName?: string | null; firstOwnerTel?: string | null }
  wuYeCost?: PropertyFee[] | null
}

export interface PropertyFee {
  /** 1 待缴, 2 欠费, 3 预缴 */
  costSign: number
  nextStartTime: string
  nextEndTime: string
  /** The fee alone, and with the late fee */
  periodShouldMoney: number | string
  allMoney: number | string
  /** The late fee, and for how many days */
  weiYueMoney?: number | string | null
  arrearageDay?: number | null
  /** Whether the fee is paid now, and its late fee with it */
  selectionStatus0: boolean
  selectionStatus2: boolean
  chargeList?: Surcharge[] | null
}

export interface Surcharge {
  costsSetChildName: string
  costsSetMoney: number
}

export interface PropertyPayment {
  roomId: Id
  proId: Id
  org_id: Id
  user_id: Id
  ownerName?: string | null
  area?: number | string | null
  setId: Id
  wuYeList: PropertyFee[]
  /** Both the total */
  costPracticalMoney: number
  costShouldMoney: number
  costDiscount: ''
  weiYueCostDiscount: ''
  parkList: []
  qiTaList: []
  costWay: 1
  fuKuan: 'app'
}

export const getIssueNoByProId = record<HouseholdQuery, HouseholdSummary>(
  '/rest/v1/draloOrganizeProjectBuildingService/getIssueNoByProId',
)
export const buildingData = list<FeeRoomQuery, ListPage<PropertyFeeRoom>>('/rest/v1/draloOaBookkeepingService/getRoomListByApp')
/** Answers nothing for a room without fees. */
export const detailsData = find<{ proId: Id; room_id: Id; org_id: Id; user_id: Id }, PropertyBill>(
  '/rest/v1/draloOaBookkeepingService/getCostInfo',
)
export const codeData = record<PropertyPayment, PaymentOrder>('/rest/v1/draloOaBookkeepingService/getErWeiMa')
export const paymentData = find<PaymentOrder & { roomId: Id }, PaymentState>('/rest/v1/draloOaBookkeepingService/jiaoYanCost')
export const additionalData = post('/rest/v1/draloOaBookkeepingService/getCostFuJiaInfo')

// Water and electricity: type and feeType are 1 for water, 2 for electricity.

export interface ArrearsNode extends BuildingNode {
  node_name?: string | null
  hasArrears?: boolean | null
  childList?: ArrearsNode[] | null
}

/** Asks for the rooms of a unit, or for all that match a text. */
export interface ArrearsQuery {
  proId: Id
  district: null
  build: null
  unit: string | null
  buildingId: Id | null
  result: string
  roomType: null
  reduction: '1'
  limit: number
  curPage: number
}

/** A room, with its owner. Several fields come under one name or another. */
export interface ArrearsRoom {
  id?: Id | null
  roomId?: Id | null
  buildingId?: Id | null
  buildId?: Id | null
  orgId?: Id | null
  proName?: string | null
  /** The door number */
  roomCode?: string | null
  doorCode?: string | null
  /** The whole room */
  roomInfo?: string | null
  roomNo?: string | null
  buildDistrictCode?: string | null
  ownerName?: string | null
  payerOrPayeeName?: string | null
  ownerTel?: string | null
  phone?: string | null
  hasArrears?: boolean | null
  /** In yuan */
  ownerOweTheAmount?: number | string | null
  oweAmount?: number | string | null
  Due?: number | string | null
  /** Only meters of categories 2 and 3 are billed here. */
  roomMeterCategory?: number | string | null
  meterNo?: string | null
  meterId?: Id | null
}

/** The meter of a unit to which work is outsourced */
export interface OutsourcedMeter {
  id?: Id | null
  meterId?: Id | null
  powerMeterId?: Id | null
  meterNo?: string | null
  meterName?: string | null
  outsourcingUnitName?: string | null
  /** Those of category 1 aren't shown. */
  meterCategory?: number | string | null
  arrearsAmount?: number | string | null
  payerOrPayeeName?: string | null
  payerOrPayeeTel?: string | null
}

/** Asks for an owner's room (meterType 1), or for one meter by the id of its kind. */
export interface MeterBillQuery {
  meterType: number | string
  projectId: Id
  roomId?: Id
  meterId?: Id
  powerMeterId?: Id
}

export interface MeterBill {
  roomId?: Id | null
  roomInfo?: string | null
  meterName?: string | null
  payerOrPayeeName?: string | null
  payerOrPayeeTel?: string | null
  remark?: string | null
  draloWaterOrderDetailVO?: UnpaidReading[] | null
  draloPowerOrderDetailVO?: UnpaidReading[] | null
}

/** What somebody read off a water or electricity meter */
export interface MeterReadingFacts {
  /** The meter, by the id of its kind */
  meterId?: Id | null
  powerMeterId?: Id | null
  meterNo: string
  /** 1 冷水, 2 热水, 3 温泉水, 4 中水 */
  waterType?: number | null
  /** 1 民用电, 2 商业电 */
  powerType?: number | null
  /** Of an owner's meter: district, building, unit and room, joined with - */
  roomInfo?: string | null
  previousReadingTime?: string | null
  readingTime?: string | null
  previousReadingValue: number | string
  currentReadingValue: number | string
  /** Tonnes or kilowatt-hours */
  usageAmount: number | string
  unitPrice: number | string
  arrearsAmount: number | string
}

export interface UnpaidReading extends MeterReadingFacts {
  readingId?: Id | null
  meterInitialValue?: number | string | null
}

export const getBuildingTreeData = record<
  { proId: Id; type: number | string; feeType: number },
  { building?: ArrearsNode[] | null }
>('/api/sys/project_dis_tower_owner_with_arrears')
/** The units of a building, which floor names */
export const UnitListByProIdDistinctFloor = list<
  { pro_id: Id; type: number | string; district: string; floor: string; state: 0; owner_type: 1 },
  { buildList: ArrearsNode[] }
>('/rest/v1/draloOaWaterPowerService/getUnitListByProIdDistinctFloor', 'buildList')
export const projectOwner = list<ArrearsQuery, { all: ArrearsRoom[] }>('/api/sys/water_fee_project_owner', 'all')
export const powerprojectOwner = list<ArrearsQuery & { type: number | string }, { all: ArrearsRoom[] }>(
  '/api/sys/power_fee_project_owner',
  'all',
)
export const getOutsourcingWaterList = rows<{ projectId: Id; searchKey: string; isStaff: 1 }, OutsourcedMeter>(
  '/waterManager/waterMeter/getOutsourcingWaterList',
)
export const getOutsourcingPowerList = rows<
  { projectId: Id; searchKey: string; type: number | string; isStaff: 1 },
  OutsourcedMeter
>('/powerManager/draloPowerMeter/getOutsourcingPowerList')
export const getCollectWaterFeesList = record<MeterBillQuery, MeterBill>(
  '/waterManager/waterMeterReading/getCollectWaterFeesList',
)
export const getCollectPowerFeesList = record<MeterBillQuery, MeterBill>(
  '/powerManager/draloPowerMeterReading/getCollectPowerFeesList',
)
export const employeeWaterPowerInfo = post('/rest/v1/draloOaWaterPowerService/employeeWaterPowerInfo')
export const DraloWaterPowerEmployeeCharges = post('/rest/v1/draloOaWaterPowerService/getDraloWaterPowerEmployeeCharges')
export const getDraloOqWaterPowerListPay = post('/rest/v1/draloOaWaterPowerService/getDraloOqWaterPowerListPay')

// Heating (setType 1) and cooling (2). warmColdApi has the bill.

export interface HeatingFeeRoom {
  roomId: Id
  projectId: Id
  org_id?: Id | null
  setType?: number | string | null
  roomCode: string
  /** The whole room */
  roomInfo: string
  ownerName?: string | null
  /** Square metres */
  area?: number | string | null
  roomType?: string | null
  /** 1 待缴, 2 欠费, 3 已缴 */
  orderType?: number | null
  /** Since when the fee is due */
  startTime?: string | null
  timeFrame?: string | null
  orderAmount?: number | string | null
}

export const getCoolingHeatingIssueNoByProId = record<HouseholdQuery & { setType: number }, HouseholdSummary>(
  '/rest/v1/draloOrganizeProjectBuildingService/getCoolingHeatingIssueNoByProId',
)
export const getCoolingHeatingRoomListByApp = list<FeeRoomQuery & { setType: number | string }, ListPage<HeatingFeeRoom>>(
  '/rest/v1/draloOaBookkeepingService/getCoolingHeatingRoomListByApp',
)

// Parking

export interface ParkingLot {
  parking_lot_name: string
  /** 1 产权, 2 公共, 3 虚拟 */
  parking_lot_type: number
  spaces?: LotSpace[] | null
}

export interface ParkingSpace {
  id?: Id | null
  /** The same, where there is no id */
  space_id?: Id | null
  ps_number: string
  parking_lot_name: string
  /** 1 产权, 2 公共, 3 虚拟 */
  parking_lot_type: number
  org_id?: Id | null
  /** The project, as payments name it, and as reminders do */
  pro_id?: Id | null
  ps_project_id?: Id | null
  proName?: string | null
  /** The building to which the space belongs */
  building_info?: string | null
  position?: string | null
  /** The owner's room */
  room_id?: Id | null
  room_info?: string | null
  spaceInfo?: string | null
  /** The owner */
  first_name?: string | null
  first_tel?: string | null
  /** The car, and who drives it */
  driving_number?: string | null
  driving_name?: string | null
  driving_tel?: string | null
  /** Yuan for so many months */
  cost_per_period?: number | string | null
  payment_cycle?: number | string | null
}

/** A space as its car park lists it, which itself has the name and type */
export interface LotSpace extends Omit<ParkingSpace, 'parking_lot_name' | 'parking_lot_type'> {
  /** 1 欠费, 2 不欠费, 3 待缴 */
  fee_status?: number | null
  arrears_amount?: number | string | null
  vehicles?: { driving_number: string; driving_name?: string | null }[] | null
}

/** A space as a search finds it */
export interface FoundSpace extends ParkingSpace {
  /** For what time the fee is due, in words */
  overdueTime?: string | null
}

export interface ParkingFee {
  /** The name of the fee */
  money_remarks: string
  new_money: number | string
  /** 1 待缴, 2 已缴, 3 欠费, 4 预缴 */
  driving_state: number
  /** Whether it is paid now */
  selectionStatus: boolean
  begin_time: string
  last_time: string
  chargeList?: Surcharge[] | null
}

export interface ParkingShare {
  space_id: Id
  /** All fees of the bill */
  costList: ParkingFee[]
  pay_way: 1
  user_id: Id
  /** The total */
  zMoney: number
  first_name?: string | null
  first_tel?: string | null
}

export interface ParkingPayment {
  spaceId: Id
  /** All fees of the bill */
  costList: ParkingFee[]
  user_id: Id
  /** The total */
  zMoney: number
  proId: Id
  fuKuan: 'app'
}

export const spaceVehicle = list<{ proId: Id; isOwnerApp: 1 }, { parkingLots: ParkingLot[] }>(
  '/api/sys/project_dis_parking_space_vehicle',
  'parkingLots',
)
/** The user's id is spelt uesr_id. */
export const queryParkingSpacesList = list<
  { pageIndex: number; pro_id: Id; result: string | null; appCost: 1; org_id: Id; uesr_id: Id },
  ListPage<FoundSpace>
>('/rest/v1/draloOaParkingPaymentService/queryParkingSpacesList')
/** spaceType is the parking_lot_type. */
export const CostsLogList = list<{ space_id: Id; spaceType: number; type: 1 }, ListPage<ParkingFee>>(
  '/rest/v1/draloOaParkingSpaceVehicleCostsLogService/getDraloOaParkingSpaceVehicleCostsLogList',
)
/** Keeps a bill that is to be shared. Has failed if it answers no share_id. */
export const getParkingSpaceFeeList = post<ParkingShare, { share_id?: Id; space_id?: Id } & Told>(
  '/rest/v1/draloOaParkingSpaceVehicleCostsRecordService/getParkingSpaceFeeList',
)
export const CheWeiManagecode = record<ParkingPayment, PaymentOrder>(
  '/rest/v1/draloOaParkingSpaceVehicleCostsRecordService/getErWeiMaByCheWeiManage',
)
export const erweimaData = CheWeiManagecode
export const paekingData = find<PaymentOrder, PaymentState>('/rest/v1/draloOaParkingSpaceVehicleCostsRecordService/jiaoYanCost')
export const employeeAppGetSpace = post('/rest/v1/draloOaParkingVehicleService/employeeAppGetSpaceVehicleTopInfo')
export const parkData = post('/rest/v1/draloOaParkingVehicleService/getDraloOaParkingVehicleListPage')
export { getParkinginform as vehicleData } from './vehicleApi.ts'
export const VehicleRoomListInfo = post('/rest/v1/draloOaParkingVehicleService/employeeAppGetSpaceVehicleRoomListInfo')
export const getUnitListByProId = post('/rest/v1/draloOaParkingVehicleService/getUnitListByProIdDistinctFloor')

// Outsourced units

export interface OutsourcedFee {
  id: Id
  unitOrgName: string
  unitCostName: string
  unitPhone?: string | null
  /** 1 已缴, 2 未缴 */
  payment_status: number
  current_expenses: number | string
  pay_begin_time: string
  pay_end_time: string
}

/** All fees, or the one of an id */
export const getoutSource = list<{ classS: 1; pageIndex: number; id?: Id }, ListPage<OutsourcedFee>>(
  '/rest/v1/draloOaFinancialOutsourcingUnitService/getInComeListPage',
)
export const getoutsourceCode = record<{ id: Id; userId: Id }, PaymentOrder>(
  '/rest/v1/draloOaFinancialOutsourcingUnitService/getErWeiMaByWaiBaoCycle',
)

// Reminders

export interface SmsReminder {
  proId: Id
  /** 1 property, "5" heating, "6" cooling, 4 parking */
  orderType: 1 | '5' | '6' | 4
  /** JSON: the chosen fees, and the whole bill */
  orderList: string
  orderJson: string
  /** The total, and the late fees in it */
  money: number | string
  liquidatedDamages?: number
  /** Where the owner can pay */
  linkUrl: string
  /** The owner */
  name?: string | null
  phone?: string | null
  roomInfo?: string | null
  /** The room's id; the back end spells it so. */
  roommId?: Id | null
  spaceInfo?: string | null
  spaceId?: Id
  userId: Id
}

/** That the number of an owner was used */
export interface PhoneUse extends PhoneLookUp {
  sensitive_info_type: 'MOBILE'
  viewed_person_name?: string | null
}

/** Evidence that somebody was reminded */
export interface DunningRecord {
  user_id: Id
  /** The room's company */
  org_id: Id | null
  pro_id: Id | null
  room_id: Id | null
  /** The owner */
  service_person: string | null
  /** 5 property, 2 parking, "9" heating, "8" cooling */
  service_state: number | string | null
  type: 6
  /** 1 电话, 2 电子邮件, 3 催费函, 4 上门, 6 微信, 7 其他 */
  type1: number
  name: '催费'
  content: string
  /** Picture addresses, joined with commas */
  service_image: string
  /** Where the recording of a call can be heard */
  telephone_recorded: string
}

/** Writes a reminder. Has done so only if msg is OK; any other is a refusal to show. */
export const getSms = post<SmsReminder, Told & { phone?: string; smsContent?: string }>('/api/sys/personalSmsRecord/saveSms')
export const addDraloOaLookPhoneRecord = post<PhoneUse>('/rest/v1/draloOaLookPhoneRecordService/addDraloOaLookPhoneRecord')
/** Keeps a bill for heating ("5") or cooling ("6") that is to be shared. Has failed if it answers no id. */
export const saveDraloOrderShare = post<
  { orderFeeType: '5' | '6'; coolingHeatingCostInfoVO: HeatingBill; discount: '' },
  { id?: Id } & Told
>('/orderShare/saveDraloOrderShare')
export const paymentServiceRecord = post<DunningRecord>('/rest/v1/draloOaServiceRecordService/paymentServiceRecord')

// Companies, projects and contacts

export interface NewContact extends Who {
  project_id: Id | null
  /** The name of the category. */
  mail_type: string
  mail_company: string
  mail_explain: string | null
  mail_position: string | null
  mail_industry?: string
  mail_name: string
  mail_phone: string
}

/** The companies and projects in which the user may act. */
export const projectName = list<{ orgId: Id; user_id: Id }, ListPage<ScopeNode>>(
  '/rest/v1/draloOrganizeInfoService/getOrgIdListAndProIdListByOrgIdAndUserId',
)
export { projectData } from './arrangementApi.ts'
/** Those that the user may see */
export const projectNameData = list<Who, ListPage<{ projectId: Id; projectName: string }>>(
  '/rest/v1/draloOaWaterPowerService/getDraloOrganizProjectNameList',
)
export const addDraloOaMaillist = post<NewContact>('/rest/v1/draloOaMaillistService/addDraloOaMaillist')
