import type {
  FeeRoomQuery,
  HouseholdQuery,
  HouseholdSummary,
  OutsourcedFee,
  LotSpace,
  ParkingSpace,
  PropertyBill,
} from '../../src/api/chargeApi.ts'
import { chargeApi, vehicleApi, warmColdApi } from '../../src/api/index.ts'
import type { BilledRoom } from '../../src/api/types.ts'
import type { HeatingBill } from '../../src/api/warmColdApi.ts'
import { sumOf } from '../../src/common/money.ts'
import { found, same } from '../common.ts'
import { addressOf, roomOf, rooms, type Room } from '../estates.ts'
import { spaceFor } from '../finance/spaces.ts'
import { openPayment, paymentState } from '../payments.ts'
import { projectOf } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import {
  chargeForContract,
  chargeForFee,
  contractFeesIn,
  owedFees,
  prices,
  remindersIn,
  spaces,
  unpaidFees,
  type ContractFee,
  type Fee,
  type FeeKind,
  type Space,
} from './store.ts'

/** The lists of buildings and units have the numbers alone. The app puts the words to them. */
const towerOf = ({ tower }: Room) => tower.replace('号楼', '')
const unitOf = ({ unit }: Room) => unit.replace('单元', '')

const roomNature = ({ tower }: Room) => (tower === '5号楼' ? '商住两用' : '住宅')
const sumUp = (fees: Fee[]) => sumOf(fees.flatMap(({ money, late }) => [money, late])).toFixed(2)

/** How a room or parking space stands, by the code for each case */
function stateOf<Code>(fees: Fee[], codes: Record<'due' | 'arrears' | 'paid', Code>): Code {
  if (fees.some(({ state }) => state === 'arrears')) return codes.arrears
  return fees.length ? codes.due : codes.paid
}

// Rooms, by district, building and unit

function households(caller: Caller, kind: FeeKind, query: HouseholdQuery): HouseholdSummary {
  const isPaid = ({ id }: Room) => !owedFees(caller, kind, id).length
  const inside = rooms.filter(({ projectId }) => same(projectId, query.pro_id))
  const countIn = (some: Room[]) => ({ roomNum: some.length, paidNumber: some.filter(isPaid).length, room_id: some[0].id })
  const parts = (some: Room[], nameOf: (room: Room) => string) =>
    [...new Set(some.map(nameOf))].map((name) => [name, some.filter((room) => nameOf(room) === name)] as const)

  if (query.type === 3) {
    const { build_district_code, build_tower_code } = query
    const building = inside.filter((room) => same(room.district, build_district_code) && same(towerOf(room), build_tower_code))
    return {
      BuildingList: parts(building, unitOf).map(([room_unit_number, some]) => ({
        ...countIn(some),
        room_unit_number,
        build_district_code,
        build_tower_code,
      })),
    }
  }
  const paidNumber = inside.filter(isPaid).length
  return {
    paidNumber,
    unpaidNumber: inside.length - paidNumber,
    paidProportion: ((100 * paidNumber) / (inside.length || 1)).toFixed(1),
    cdoList: parts(inside, ({ district }) => district).map(([build_district_code, some]) => ({
      build_district_code,
      BuildingList: parts(some, towerOf).map(([build_tower_code, rooms]) => ({ ...countIn(rooms), build_tower_code })),
    })),
  }
}
serve(chargeApi.getIssueNoByProId, (query, caller) => households(caller, 'property', query))
serve(chargeApi.getCoolingHeatingIssueNoByProId, (query, caller) => households(caller, warmth(query.setType), query))

const warmth = (setType: unknown) => (same(setType, 1) ? 'heating' : 'cooling')

const findRooms = ({ pro_id, district, floor, unit, result, pageIndex }: FeeRoomQuery) =>
  pageOf(
    rooms.filter(
      (room) =>
        same(room.projectId, pro_id) &&
        (!district || (same(room.district, district) && same(towerOf(room), floor) && same(unitOf(room), unit))) &&
        (!result || `${addressOf(room)} ${room.owner.name} ${room.owner.tel}`.includes(result)),
    ),
    pageIndex,
  )

const timeFrame = (fees: Fee[]) => (fees.length ? `${fees[0].begin}~${fees.at(-1)!.end}` : null)

serve(chargeApi.buildingData, (query, caller) => {
  const { datalist, ...page } = findRooms(query)
  return {
    ...page,
    datalist: datalist.map((room) => {
      const owed = owedFees(caller, 'property', room.id)
      return {
        room_id: room.id,
        pro_id: room.projectId,
        org_id: projectOf(room.projectId)!.orgId,
        build_district_code: room.district,
        build_tower_code: room.tower,
        room_unit_number: room.unit,
        room_code: room.code,
        owner_name: room.owner.name,
        pay_state: stateOf(owed, { due: 1, arrears: 2, paid: 3 }),
        start_time: owed[0]?.begin,
        propertyFee: owed.length ? sumUp(owed) : null,
        room_area_of_structure: room.area,
        room_nature: roomNature(room),
        timeFrame: timeFrame(owed),
      }
    }),
  }
})

serve(chargeApi.getCoolingHeatingRoomListByApp, (query, caller) => {
  const { datalist, ...page } = findRooms(query)
  return {
    ...page,
    datalist: datalist.map((room) => {
      const owed = owedFees(caller, warmth(query.setType), room.id)
      return {
        roomId: room.id,
        projectId: room.projectId,
        org_id: projectOf(room.projectId)!.orgId,
        setType: Number(query.setType),
        roomCode: room.code,
        roomInfo: addressOf(room),
        ownerName: room.owner.name,
        area: room.area,
        roomType: roomNature(room),
        orderType: stateOf(owed, { due: 1, arrears: 2, paid: 3 }),
        startTime: owed[0]?.begin,
        orderAmount: owed.length ? sumUp(owed) : null,
        timeFrame: timeFrame(owed),
      }
    }),
  }
})

// Bills and payments

const billedRoom = (room: Room): BilledRoom => ({
  roomId: room.id,
  roomInfo: addressOf(room),
  roomNature: roomNature(room),
  ownerName: room.owner.name,
  ownerTel: room.owner.tel,
  area: room.area,
})

/** Lets the payer pay just what the bill still asks for, once. */
function collect(caller: Caller, fees: Fee[], chosen: { begin: string; withLate?: boolean }[], money: unknown) {
  const paid = chosen.map(({ begin, withLate }) => {
    const fee = fees.find((fee) => fee.begin === begin)
    if (!fee) throw new Refusal('账单已有变化，请返回后重新选择')
    return { debt: fee, charge: chargeForFee(fee, withLate ?? false) }
  })
  if (!paid.length) throw new Refusal('没有需要缴纳的费用')
  if (Number(money) !== sumOf(paid.map(({ charge }) => charge.money))) throw new Refusal('金额有误，请返回后重新选择')
  return openPayment(caller, paid)
}

export function propertyBill(caller: Caller, room: Room): PropertyBill {
  const { name, tel } = room.owner
  return {
    setId: 301,
    costs_name: '物业服务费',
    wuYePrice: prices.property,
    roomInfo: { ...billedRoom(room), firstOwnerName: name, firstOwnerTel: tel },
    wuYeCost: unpaidFees(caller, 'property', room.id).map((fee) => ({
      costSign: { due: 1, arrears: 2, prepaid: 3 }[fee.state],
      nextStartTime: fee.begin,
      nextEndTime: fee.end,
      periodShouldMoney: fee.money,
      allMoney: sumOf([fee.money, fee.late]),
      weiYueMoney: fee.late,
      arrearageDay: fee.lateDays,
      selectionStatus0: fee.state !== 'prepaid',
      selectionStatus2: fee.late > 0,
      chargeList: fee.state === 'due' ? [{ costsSetChildName: '其中公摊电费', costsSetMoney: 12.5 }] : null,
    })),
  }
}
serve(chargeApi.detailsData, ({ room_id }, caller) => propertyBill(caller, found(roomOf(room_id))))
serve(chargeApi.codeData, ({ roomId, wuYeList, costShouldMoney }, caller) => {
  const chosen = wuYeList.filter(({ selectionStatus0 }) => selectionStatus0)
  return collect(
    caller,
    unpaidFees(caller, 'property', roomId),
    chosen.map(({ nextStartTime, selectionStatus2 }) => ({ begin: nextStartTime, withLate: selectionStatus2 })),
    costShouldMoney,
  )
})
serve(chargeApi.paymentData, ({ code }, caller) => paymentState(caller, code))

export function warmthBill(caller: Caller, room: Room, kind: 'heating' | 'cooling'): HeatingBill {
  return {
    setId: kind === 'heating' ? 401 : 402,
    costSet: {
      proName: projectOf(room.projectId)!.name,
      feeName: kind === 'heating' ? '采暖费' : '制冷费',
      feePaymentPrice: prices[kind],
    },
    roomInfo: { ...billedRoom(room), orgId: projectOf(room.projectId)!.orgId },
    orderList: unpaidFees(caller, kind, room.id).map((fee) => ({
      costName: fee.name,
      orderType: { due: 1, arrears: 2, prepaid: 3 }[fee.state],
      startTime: fee.begin,
      endTime: fee.end,
      shouldMoney: fee.money,
      defaultAmount: fee.late,
      arrearsDay: fee.lateDays,
      isSelectOrder: fee.state !== 'prepaid',
    })),
  }
}
serve(warmColdApi.newWcOrderPay, ({ roomId, setType }, caller) => warmthBill(caller, found(roomOf(roomId)), warmth(setType)))
serve(warmColdApi.getCoolingHeatingPaymentCode, ({ roomId, org_id, coolingHeatingType, orderList, costShouldMoney }, caller) => {
  if (!org_id) throw new Refusal('缺少收款公司')
  const chosen = orderList.filter(({ isSelectOrder }) => isSelectOrder)
  return collect(
    caller,
    unpaidFees(caller, warmth(coolingHeatingType), roomId),
    chosen.map(({ startTime, isSelectLiquidatedDamages }) => ({ begin: startTime, withLate: isSelectLiquidatedDamages })),
    costShouldMoney,
  )
})
serve(warmColdApi.payStatus, ({ code }, caller) => paymentState(caller, code))

// Parking

/** What is told of a space wherever it is listed */
function factsOf({ id, projectId, lot, no, room, cars, price }: Space) {
  return {
    id,
    space_id: id,
    ps_number: no,
    org_id: projectOf(projectId)!.orgId,
    pro_id: projectId,
    ps_project_id: projectId,
    proName: projectOf(projectId)!.name,
    building_info: room && addressOf(room),
    position: room && addressOf(room),
    room_id: room?.id,
    room_info: room && addressOf(room),
    spaceInfo: `${lot}${no}`,
    first_name: room?.owner.name,
    first_tel: room?.owner.tel,
    driving_number: cars[0]?.plate,
    driving_name: cars[0]?.driver,
    driving_tel: cars[0]?.tel,
    cost_per_period: price * 3,
    payment_cycle: 3,
  }
}

export const spaceRow = (space: Space): ParkingSpace => ({
  ...factsOf(space),
  parking_lot_name: space.lot,
  parking_lot_type: space.type,
})

/** A car park itself tells its name and type. */
function spaceInLot(caller: Caller, space: Space): LotSpace {
  const owed = owedFees(caller, 'parking', space.id)
  return {
    ...factsOf(space),
    fee_status: stateOf(owed, { due: 3, arrears: 1, paid: 2 }),
    arrears_amount: sumUp(owed),
    vehicles: space.cars.map(({ plate, driver }) => ({ driving_number: plate, driving_name: driver })),
  }
}

serve(chargeApi.spaceVehicle, ({ proId }, caller) => {
  const mine = spaces.filter(({ projectId }) => same(projectId, proId))
  return {
    parkingLots: [...new Set(mine.map(({ lot }) => lot))].map((parking_lot_name) => {
      const inside = mine.filter(({ lot }) => lot === parking_lot_name)
      return { parking_lot_name, parking_lot_type: inside[0].type, spaces: inside.map((space) => spaceInLot(caller, space)) }
    }),
  }
})
const textOf = ({ no, room, cars }: Space) =>
  [
    no,
    room && `${addressOf(room)} ${room.owner.name} ${room.owner.tel}`,
    ...cars.map(({ plate, driver }) => plate + driver),
  ].join()
/** Whoever collects fees looks for a text, and whoever looks spaces up for a number. */
serve([chargeApi.queryParkingSpacesList, vehicleApi.parkingData], (query, caller) => {
  const isMeant = (space: Space) =>
    'pro_id' in query ? textOf(space).includes(query.result ?? '') : space.no.includes(query.ps_number ?? '')
  const project = 'pro_id' in query ? query.pro_id : query.lot_project_id
  const isAt = ({ projectId }: Space) => (project ? same(projectId, project) : same(projectOf(projectId)!.orgId, query.org_id))
  const { datalist, ...page } = pageOf(
    spaces.filter((space) => isAt(space) && isMeant(space)),
    query.pageIndex,
  )
  return {
    ...page,
    datalist: datalist.map((space) => ({
      ...spaceFor(caller, space),
      ...spaceRow(space),
      id: space.id,
      overdueTime: timeFrame(owedFees(caller, 'parking', space.id)) ?? '无',
    })),
  }
})

const parkingMoney = ({ money, late }: Fee) => sumOf([money, late]).toFixed(2)
serve(chargeApi.CostsLogList, ({ space_id }, caller) => ({
  datalist: unpaidFees(caller, 'parking', space_id).map((fee) => ({
    money_remarks: fee.name,
    new_money: parkingMoney(fee),
    driving_state: { due: 1, arrears: 3, prepaid: 4 }[fee.state],
    selectionStatus: fee.state !== 'prepaid',
    begin_time: fee.begin,
    last_time: fee.end,
    chargeList: fee.late ? [{ costsSetChildName: '滞纳金', costsSetMoney: fee.late }] : null,
  })),
}))
serve(chargeApi.CheWeiManagecode, ({ spaceId, costList, zMoney }, caller) => {
  const chosen = costList.filter(({ selectionStatus }) => selectionStatus)
  return collect(
    caller,
    unpaidFees(caller, 'parking', spaceId),
    chosen.map(({ begin_time }) => ({ begin: begin_time, withLate: true })),
    zMoney,
  )
})
serve(chargeApi.paekingData, ({ code }, caller) => paymentState(caller, code))

// Other companies

const contractFeeRow = (fee: ContractFee): OutsourcedFee => ({
  id: fee.id,
  unitOrgName: fee.unit,
  unitCostName: fee.name,
  unitPhone: fee.tel,
  payment_status: fee.paid ? 1 : 2,
  current_expenses: fee.money,
  pay_begin_time: fee.begin,
  pay_end_time: fee.end,
})
serve(chargeApi.getoutSource, ({ id, pageIndex }, caller) => {
  const fees = contractFeesIn(caller)
  if (!id) return pageOf(fees.map(contractFeeRow), pageIndex)
  const fee = found(fees.find((fee) => same(fee.id, id)))
  if (fee.order) paymentState(caller, fee.order)
  return pageOf([contractFeeRow(fee)])
})
serve(chargeApi.getoutsourceCode, ({ id }, caller) => {
  const fee = found(contractFeesIn(caller).find((fee) => same(fee.id, id)))
  if (fee.paid) throw new Refusal('该费用已缴清')
  const order = openPayment(caller, [{ debt: fee, charge: chargeForContract(fee) }])
  fee.order = order.code
  return order
})

// Reminders

serve(chargeApi.getSms, ({ orderList, money, name, phone, roomInfo, linkUrl }) => {
  if (!JSON.parse(orderList).length) return { msg: '请先选择需要催缴的费用' }
  const whose = `${name ?? '业主'}您好，您的${roomInfo ?? '车位'}`
  return { msg: 'OK', phone: phone ?? '', smsContent: `【绿源物业】${whose}有待缴费用${money}元，请及时缴纳：${linkUrl}` }
})
serve(chargeApi.saveDraloOrderShare, ({ coolingHeatingCostInfoVO: { roomInfo } }) => ({ id: `FX${roomInfo.roomId}` }))
serve(chargeApi.getParkingSpaceFeeList, ({ space_id }) => ({ share_id: `FX${space_id}`, space_id }))
serve(chargeApi.paymentServiceRecord, (record, caller) => {
  if (!record.content) throw new Refusal('请输入催费内容')
  remindersIn(caller).push(record)
  return {}
})
