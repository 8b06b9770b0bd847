import type { MeterBill, MeterBillQuery, MeterReadingFacts } from '../../src/api/chargeApi.ts'
import { chargeApi, meterApi, noticeApi } from '../../src/api/index.ts'
import type {
  DueMeter,
  DueMeterQuery,
  ListedMeter,
  ListedMeterQuery,
  ListedReading,
  MeterDetail,
  MeterPayment,
  MeterReadingQuery,
} from '../../src/api/meterApi.ts'
import type { RecordPage } from '../../src/api/types.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { dayFromNow } from '../dates.ts'
import { pathOf, rooms, type Room } from '../estates.ts'
import { openPayment, paymentState } from '../payments.ts'
import { personOf, projectOf } from '../people.ts'
import { Refusal, serve, type Caller } from '../serve.ts'
import {
  amountOf,
  chargeForReading,
  isDue,
  lastReading,
  meters,
  read,
  readingsIn,
  unpaidOf,
  usageOf,
  type Medium,
  type Meter,
  type Reading,
} from './store.ts'

function recordPage<Row>(rows: Row[], current: number, size: number): RecordPage<Row> {
  const records = rows.slice((current - 1) * size, current * size)
  return { records, total: rows.length, pages: Math.ceil(rows.length / size), current }
}

const meterOf = (medium: Medium, id: unknown) => found(meters.find((meter) => meter.medium === medium && same(meter.id, id)))
const kindOf = ({ medium, kind }: Meter) => (medium === 'water' ? { waterType: kind } : { powerType: kind })
const idOf = ({ medium, id }: Meter) => (medium === 'water' ? { meterId: id } : { powerMeterId: id })

/** Meters of a project, by what the lists let one look for */
const find = (medium: Medium, projectId: unknown, type: unknown, isMeant: (meter: Meter) => boolean) =>
  meters.filter(
    (meter) => meter.medium === medium && same(meter.projectId, projectId) && (!type || same(meter.type, type)) && isMeant(meter),
  )
const matches = ({ no, name = '', room }: Meter, text?: string | null) =>
  !text || `${no} ${name} ${room ? pathOf(room) : ''}`.includes(text)

// Meters

const listed = (meter: Meter): ListedMeter => ({
  id: meter.id,
  meterNo: meter.no,
  meterType: meter.type,
  meterCategory: 2,
  meterName: meter.name,
  district: meter.room?.district,
  floor: meter.room?.tower,
  unit: meter.room?.unit,
  houseNumber: meter.room?.code,
  meterInitialValue: meter.initial,
  meterMultiple: 1,
  createUserName: personOf('manager').name,
  ...kindOf(meter),
})

const projectIn = ({ projectId }: Meter) => ({ projectId, projectName: projectOf(projectId)!.name })

export function dueMeter(caller: Caller, meter: Meter): DueMeter {
  const last = lastReading(caller, meter)
  return {
    ...listed(meter),
    ...projectIn(meter),
    ...idOf(meter),
    roomId: meter.room?.id,
    meterReadingStartTime: `${dayFromNow(-5)} 00:00:00`,
    lastReadingTime: last?.time,
    lastMeterValue: last?.value,
    meterRate: 1,
    price: meter.price,
    cycleValue: 1,
  }
}

function detailOf(caller: Caller, meter: Meter): MeterDetail {
  const last = lastReading(caller, meter)
  const cost = { price: meter.price }
  return {
    ...listed(meter),
    ...projectIn(meter),
    orgId: projectOf(meter.projectId)!.orgId,
    proId: meter.projectId,
    roomId: meter.room?.id,
    doorCode: meter.room?.code,
    meterModel: meter.medium === 'water' ? 'LXS-20E' : 'DDS607',
    meterPosition: meter.room ? '入户管道井' : meter.name,
    associatedType: { 1: 0, 2: 1, 3: 2 }[meter.type],
    parkingSpaceNumber: meter.type === 2 ? 'B1-015' : null,
    outsourcingUnitName: meter.type === 3 ? meter.payer.name : null,
    outsourcingPrice: meter.type === 3 ? meter.price : null,
    ...(meter.medium === 'water' ? { draloWaterMeterCostVO: cost } : { draloPowerMeterCostVO: cost }),
    payerOrPayeeName: meter.payer.name,
    payerOrPayeeTel: meter.payer.tel,
    isArrears: Number(unpaidOf(caller, meter.medium, { meterId: meter.id }).length > 0),
    lastMeterValue: last?.value,
    lastReadingTime: last?.time,
    cycleValue: 1,
    lastMeterReading: last && readingRow(last),
  }
}

function listDue(medium: Medium, query: DueMeterQuery, caller: Caller) {
  const isInside = (room?: Room) =>
    (!query.district || room?.district === query.district) &&
    (!query.floor || room?.tower === query.floor) &&
    (!query.unit || room?.unit === query.unit) &&
    (!query.houseNumber || room?.code === query.houseNumber)
  const rows = find(medium, query.projectId, query.meterType, (meter) => isInside(meter.room) && matches(meter, query.meterNo))
  const due = rows.filter((meter) => isDue(caller, meter)).map((meter) => dueMeter(caller, meter))
  return recordPage(due, query.current, query.size)
}
serve(meterApi.getWaterMeterListPage, (query, caller) => listDue('water', query, caller))
serve(meterApi.getPowerMeterListPageForReading, (query, caller) => listDue('power', query, caller))

const listAll = (medium: Medium, { projectId, meterType, searchKey, current, size }: ListedMeterQuery) =>
  recordPage(find(medium, projectId, meterType, (meter) => matches(meter, searchKey)).map(listed), current, size)
serve(meterApi.getWaterMeterList, (query) => listAll('water', query))
serve(meterApi.getDraloPowerMeterListPage, (query) => listAll('power', query))

/** How many meters of a company wait to be read, of one type or of those that the badges count */
const countDue = (caller: Caller, orgId: unknown, medium: Medium, types = [1, 3]) =>
  meters.filter(
    (meter) =>
      meter.medium === medium &&
      types.includes(meter.type) &&
      same(projectOf(meter.projectId)!.orgId, orgId) &&
      isDue(caller, meter),
  ).length
countBy('prowerList', (caller, orgId) => countDue(caller, orgId, 'power'))
serve(noticeApi.getWpRedDot, ({ org_id, type }, caller) => {
  const medium = type === 2 ? 'water' : 'power'
  return { owner: countDue(caller, org_id, medium, [1]), common: countDue(caller, org_id, medium, [3]) }
})

serve(meterApi.getDraloWaterMeterById, ({ id }, caller) => detailOf(caller, meterOf('water', id)))
serve(meterApi.getDraloPowerMeterById, ({ id }, caller) => detailOf(caller, meterOf('power', id)))

serve(meterApi.buildingData, ({ pro_id, build_district_code, build_tower_code, roomUnitNumber }) => {
  const inside = rooms.filter(
    (room) =>
      same(room.projectId, pro_id) &&
      (!build_district_code || room.district === build_district_code) &&
      (!build_tower_code || room.tower === build_tower_code) &&
      (!roomUnitNumber || room.unit === roomUnitNumber),
  )
  const [level, field] = roomUnitNumber
    ? (['code', 'roomCode'] as const)
    : build_tower_code
      ? (['unit', 'roomUnitNumber'] as const)
      : build_district_code
        ? (['tower', 'build_tower_code'] as const)
        : (['district', 'build_district_code'] as const)
  return { datalist: [...new Set(inside.map((room) => room[level]))].map((code) => ({ [field]: code })) }
})

// Readings

const factsOf = (reading: Reading): MeterReadingFacts => ({
  ...idOf(reading.meter),
  ...kindOf(reading.meter),
  meterNo: reading.meter.no,
  roomInfo: reading.meter.room && pathOf(reading.meter.room),
  previousReadingTime: reading.previousTime,
  readingTime: reading.time,
  previousReadingValue: reading.previousValue,
  currentReadingValue: reading.value,
  usageAmount: usageOf(reading),
  unitPrice: reading.meter.price,
  arrearsAmount: amountOf(reading),
})

const readingRow = (reading: Reading) => ({
  ...factsOf(reading),
  meterType: reading.meter.type,
  meterCategory: 2,
  roomId: reading.meter.room?.id,
  meterName: reading.meter.name,
  paymentStatus: reading.paid ? 2 : 3,
  readingVouchers: reading.photo,
  remark: reading.remark,
  createUserName: personOf(reading.reader).name,
})

export const listedReading = (reading: Reading): ListedReading => ({
  ...readingRow(reading),
  id: reading.id,
  doorCode: reading.meter.room?.code,
  publicAreaName: reading.meter.type === 2 ? reading.meter.name : null,
})

/** The latest reading of each meter that has been read this month */
function listRead(medium: Medium, query: MeterReadingQuery, caller: Caller) {
  const isMeant = (meter: Meter) =>
    matches(meter, query.meterNo) && (!query.roomInfo || (meter.room && pathOf(meter.room)) === query.roomInfo)
  const readings = find(medium, query.projectId, query.meterType, isMeant)
    .filter((meter) => !isDue(caller, meter))
    .map((meter) => lastReading(caller, meter)!)
    .toSorted((one, other) => other.time.localeCompare(one.time))
  return recordPage(readings.map(listedReading), query.current, query.size)
}
serve(meterApi.meterRead, (query, caller) => listRead('water', query, caller))
serve(meterApi.getDraloPowerMeterReadingListPage, (query, caller) => listRead('power', query, caller))

const readingOf = (caller: Caller, id: unknown) => found(readingsIn(caller).find((reading) => same(reading.id, id)))
serve(meterApi.detailsOfMeterRead, ({ id }, caller) => readingRow(readingOf(caller, id)))
serve(meterApi.getDraloPowerMeterReadingById, ({ id }, caller) => readingRow(readingOf(caller, id)))

/** Answers the other meters of the same room that wait to be read. */
function save(
  caller: Caller,
  meter: Meter,
  {
    currentReadingValue,
    readingVouchers,
    remark,
  }: { currentReadingValue: string; readingVouchers: string | null; remark: string },
) {
  read(caller, meter, Number(currentReadingValue), caller.account, readingVouchers ?? '', remark)
  return meters
    .filter(
      ({ medium, type, room, projectId }) =>
        medium === meter.medium && type === meter.type && (room ? room === meter.room : projectId === meter.projectId),
    )
    .filter((other) => isDue(caller, other))
    .map((other) => dueMeter(caller, other))
}
serve(meterApi.saveDraloWater, ({ meterId, ...reading }, caller) => ({
  draloWaterMeterForReadingVOList: save(caller, meterOf('water', meterId), reading),
}))
serve(meterApi.saveDraloPowerMeterReading, ({ powerMeterId, ...reading }, caller) => ({
  draloPowerMeterForReadingVOList: save(caller, meterOf('power', powerMeterId), reading),
}))

// Bills and payments

export function billOf(medium: Medium, { meterType, roomId, meterId, powerMeterId }: MeterBillQuery, caller: Caller): MeterBill {
  const isOwner = Number(meterType) === 1
  const single = isOwner ? undefined : meterOf(medium, medium === 'water' ? meterId : powerMeterId)
  const meter = single ?? found(meters.find(({ room }) => same(room?.id, roomId)))
  const unpaid = unpaidOf(caller, medium, single ? { meterId: single.id } : { roomId })
  const rows = unpaid.map((reading) => ({
    ...factsOf(reading),
    readingId: reading.id,
    meterInitialValue: reading.meter.initial,
  }))
  return {
    roomId: meter.room?.id,
    roomInfo: meter.room && pathOf(meter.room),
    meterName: meter.name,
    payerOrPayeeName: meter.payer.name,
    payerOrPayeeTel: meter.payer.tel,
    ...(medium === 'water' ? { draloWaterOrderDetailVO: rows } : { draloPowerOrderDetailVO: rows }),
  }
}
serve(chargeApi.getCollectWaterFeesList, (query, caller) => billOf('water', query, caller))
serve(chargeApi.getCollectPowerFeesList, (query, caller) => billOf('power', query, caller))

function collect({ orderList }: MeterPayment, caller: Caller) {
  const readings = orderList.map(({ readingId }) => readingOf(caller, readingId))
  if (!readings.length || readings.some(({ paid }) => paid)) throw new Refusal('没有需要缴纳的费用，请刷新后再试')
  return openPayment(
    caller,
    readings.map((reading) => ({ debt: reading, charge: chargeForReading(reading) })),
  )
}
serve(meterApi.WaterPayment, collect)
serve(meterApi.getPowerPaymentCode, collect)
serve(meterApi.WaterPaymentStatus, ({ orderCode }, caller) => paymentState(caller, orderCode))
serve(meterApi.getPowerPaymentStatusByCode, ({ orderCode }, caller) => paymentState(caller, orderCode))
