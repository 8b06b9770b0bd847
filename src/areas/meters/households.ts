import { RequestError } from '@/api/endpoint'
import type { DueMeter, MeterDetail, MeterReading, OlderMeter } from '@/api/meterApi'
import type { Id } from '@/api/types'
import { sameId } from '@/common/session'
import type { Household, OlderHousehold } from './handed-over'
import type { Medium } from './media'
import { placeOf } from './readings'

const pick = <Row extends object>(row: Row, fields: (keyof Row)[]) =>
  Object.fromEntries(fields.map((field) => [field, row[field] ?? undefined]))

// A list travels in an address, which can't carry more than it takes to read its meters.

const mostAround = 50

/** The rows around one of them: nobody goes further from door to door without reading on. Tells how many come before. */
export function around<Row>(row: Row, rows: Row[]) {
  const index = rows.indexOf(row)
  const before = Math.max(index - mostAround, 0)
  return { before, rows: rows.slice(before, index + mostAround) }
}

export const householdOf = (meter: DueMeter) =>
  pick(meter, [
    'id',
    'meterId',
    'powerMeterId',
    'meterNo',
    'meterType',
    'waterType',
    'powerType',
    'projectId',
    'projectName',
    'roomId',
    'district',
    'floor',
    'unit',
    'houseNumber',
    'meterName',
    'lastMeterValue',
    'meterInitialValue',
    'meterRate',
    'price',
    'lastReadingTime',
    'cycleValue',
  ]) as Household

export const olderHouseholdOf = (meter: OlderMeter) =>
  pick(meter, [
    'id',
    'pro_id',
    'proName',
    'doorCode',
    'wp_nubmer',
    'wp_type',
    'waterType',
    'power_type',
    'price',
    'mea_chushi',
    'cycle_time',
    'currentDay',
    'cbTotal',
    'baoCun',
  ]) as OlderHousehold

/** Meters of this category belong to others. */
export const isForeign = (meter: { meterCategory?: unknown }) => sameId(meter.meterCategory, 1)

/** A meter that was read by its id, in place of one from the list of those that wait */
export function readyToRead(medium: Medium, meter: MeterDetail): Household {
  const { id, meterType, projectId, proId, meterMultiple, outsourcingPrice, lastMeterReading } = meter
  return householdOf({
    ...meter,
    [medium.idField]: id,
    projectId: (projectId || proId)!,
    meterRate: meterMultiple,
    lastMeterValue: meter.lastMeterValue ?? lastMeterReading?.currentReadingValue,
    price: Number(meterType) === 3 ? outsourcingPrice : medium.costOf(meter)?.price,
  })
}

/** The meter behind a reading, which may tell no more of it than its number */
export async function meterRead(medium: Medium, reading: MeterReading, projectId: Id) {
  const { roomId, meterType, meterNo: searchKey = null } = reading
  const id = reading[medium.idField]
  if (Number(meterType) === 1 ? roomId : id) return { roomId, [medium.idField]: id }
  const { records } = await medium.listAll({ current: 1, size: 10, projectId, meterType, searchKey, isStaff: 1 })
  const meter = records.find(({ meterNo }) => meterNo === searchKey)
  if (!meter) throw new RequestError(`没有找到该${medium.meter}`)
  const found = await medium.findMeter({ id: meter.id })
  return { roomId: found.roomId, [medium.idField]: found.id }
}

/** What the screens that collect fees need to find the bill of a room, or of a meter without one */
export function billedMeter({ idField }: Medium, meter: Partial<Household>) {
  const { meterType, projectId: proId, projectName: proName, roomId } = meter
  return { meterType, proId, proName, roomId, roomInfo: placeOf(meter) || undefined, [idField]: meter[idField] }
}
