/** Water and electricity meters on the rooms of the estates, what was read off them, and what of it is paid. */
import { nextId, numberFrom, same } from '../common.ts'
import { now, on } from '../dates.ts'
import { rooms, type Room } from '../estates.ts'
import { partnerNamed } from '../partners.ts'
import type { Charge } from '../payments.ts'
import { projectOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { Refusal } from '../serve.ts'
import { notifyAll } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export type Medium = 'water' | 'power'

export interface Meter {
  id: number
  medium: Medium
  no: string
  /** 1 an owner's, 2 of a public area, 3 of an outsourced unit */
  type: 1 | 2 | 3
  /** Water: 1 冷水, 2 热水, 3 温泉水, 4 中水. Electricity: 1 民用电, 2 商业电 */
  kind: number
  projectId: number
  /** An owner's */
  room?: Room
  /** All others are told by what they measure. */
  name?: string
  payer: { name: string; tel: string }
  /** Yuan for a tonne or a kilowatt-hour */
  price: number
  initial: number
}

export interface Reading {
  id: number
  meter: Meter
  time: string
  value: number
  previousTime: string
  previousValue: number
  reader: Account
  photo: string
  remark: string
  paid: boolean
}

const prices = { water: [3.5, 18, 26, 1.8], power: [0.52, 0.86] }
const office = { name: '绿源物业管理有限公司', tel: '04715550018' }
const laundry = partnerNamed('洁净洗衣店')
const canteen = partnerNamed('味佳餐饮服务有限公司')

function meter(
  medium: Medium,
  type: Meter['type'],
  kind: number,
  more: Pick<Meter, 'projectId' | 'payer'> & Partial<Meter>,
): Meter {
  return { id: 0, no: '', medium, type, kind, price: prices[medium][kind - 1], initial: 0, ...more }
}

function metersOf(medium: Medium): Meter[] {
  const owners = rooms.flatMap((room) => {
    const place = { projectId: room.projectId, room, payer: room.owner }
    const hasHotWater = medium === 'water' && room.code.endsWith('01')
    return [meter(medium, 1, 1, place), ...(hasHotWater ? [meter(medium, 1, 2, place)] : [])]
  })
  const others = [
    meter(medium, 2, 1, { projectId: 101, payer: office, name: '中心花园' }),
    meter(medium, 2, 1, { projectId: 101, payer: office, name: '地下车库' }),
    meter(medium, 3, medium === 'water' ? 1 : 2, { projectId: 101, payer: laundry, name: '南门洗衣店' }),
    meter(medium, 3, medium === 'water' ? 1 : 2, { projectId: 101, payer: canteen, name: '员工食堂' }),
  ]
  return numbered(medium, 1, [...owners, ...others])
}

/** Installed after the others. The last one has never been read. */
const laterMetersOf = (medium: Medium) =>
  numbered(medium, 5001, [
    meter(medium, 2, 1, { projectId: 101, payer: office, name: '二期地下车库东侧设备间及消防水池（B2层，从3号坡道进入）' }),
    meter(medium, 2, 1, { projectId: 101, payer: office, name: '南门岗亭', initial: 35 }),
  ])

function numbered(medium: Medium, first: number, meters: Meter[]) {
  numberFrom((medium === 'water' ? 10_000 : 20_000) + first, meters)
  for (const meter of meters) meter.no = `${medium === 'water' ? 'S' : 'D'}${meter.id}`
  return meters
}

export const meters = [metersOf('water'), metersOf('power'), laterMetersOf('water'), laterMetersOf('power')].flat()

const photo = photoOf('gauge')

export const readingsIn = perWorld((): Reading[] =>
  numberFrom(
    30_001,
    meters.flatMap((meter, n) => {
      if (meter.initial) return []
      const used = (meter.medium === 'water' ? 6 : 140) + (n % 7)
      const common = { id: 0, meter, reader: 'caretaker' as const, photo, remark: '' }
      const last = {
        ...common,
        previousTime: on(-66, '09:30'),
        previousValue: 100 + n,
        time: on(-35, '09:30'),
        value: 100 + n + used,
        paid: n % 5 > 0,
      }
      // Some have been read this month: all meters of a room, or every other one without a room.
      // Few flats wait, so that somebody can get to the end of them. Of the electricity meters it is fewer still, as all
      // functions count them.
      const flat = (meter.room?.id ?? 0) % 1000
      const isDone = meter.medium === 'power' ? (meter.room?.id ?? 0) > 101_006 : flat > 10 && flat < 95
      const isRead = isDone || (meter.room ? meter.room.id % 3 === 0 : meter.id % 2 === 0)
      if (!isRead) return last
      const { time: previousTime, value: previousValue } = last
      return [
        last,
        {
          ...common,
          previousTime,
          previousValue,
          time: on(-2, '10:20'),
          value: previousValue + used + 1,
          paid: meter.id % 4 > 0,
        },
      ]
    }),
  ),
)

const readingsOf = (visitor: Visitor, meter: Meter) => readingsIn(visitor).filter((reading) => reading.meter === meter)
export const lastReading = (visitor: Visitor, meter: Meter) => readingsOf(visitor, meter).at(-1)

/** Meters are read once a month. */
export const isDue = (visitor: Visitor, meter: Meter) => (lastReading(visitor, meter)?.time ?? '') < on(-28, '00:00')

export const usageOf = ({ value, previousValue }: Reading) => Number((value - previousValue).toFixed(2))
/** Yuan */
export const amountOf = (reading: Reading) => Math.round(usageOf(reading) * reading.meter.price * 100) / 100

export const chargeForReading = (reading: Reading): Charge => {
  const { medium, projectId, room, payer } = reading.meter
  return {
    fee: medium === 'water' ? '水费' : '电费',
    money: amountOf(reading),
    orgId: projectOf(projectId)!.orgId,
    projectId,
    room,
    begin: reading.previousTime.slice(0, 10),
    end: reading.time.slice(0, 10),
    payer: payer.name,
  }
}

export function read(visitor: Visitor, meter: Meter, value: number, reader: Account, photo: string, remark: string): Reading {
  const last = lastReading(visitor, meter)
  if (!isDue(visitor, meter)) throw new Refusal('该表本期已经抄过了')
  if (!(value > (last?.value ?? meter.initial))) throw new Refusal('本期表数必须大于上期表数')
  const reading: Reading = {
    id: nextId(),
    meter,
    time: now(),
    value,
    previousTime: last?.time ?? '',
    previousValue: last?.value ?? meter.initial,
    reader,
    photo,
    remark,
    paid: false,
  }
  readingsIn(visitor).push(reading)
  notifyAll(visitor)
  return reading
}

/** What nobody has paid yet, of a room's meters or of a single one */
export const unpaidOf = (visitor: Visitor, medium: Medium, { roomId, meterId }: { roomId?: unknown; meterId?: unknown }) =>
  readingsIn(visitor).filter(
    ({ meter, paid }) =>
      !paid && meter.medium === medium && (meterId ? same(meter.id, meterId) : same(meter.room?.id, roomId) && meter.type === 1),
  )
