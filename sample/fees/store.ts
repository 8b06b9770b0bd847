/** What owners owe for their rooms and parking spaces, and other companies by contract; who was reminded of it. */
import type { DunningRecord } from '../../src/api/chargeApi.ts'
import { dateText } from '../../src/common/dates.ts'
import { sumOf } from '../../src/common/money.ts'
import { numberFrom } from '../common.ts'
import { monthFromNow } from '../dates.ts'
import { roomOf, rooms, type Room } from '../estates.ts'
import { contractsPaidBy } from '../partners.ts'
import type { Charge } from '../payments.ts'
import { projectOf } from '../people.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export type FeeKind = 'property' | 'heating' | 'cooling' | 'parking'

export interface Fee {
  id: number
  kind: FeeKind
  /** The room, or the parking space */
  holder: number
  name: string
  begin: string
  end: string
  money: number
  /** What comes on top because it is late, and for how many days */
  late: number
  lateDays: number
  state: 'due' | 'arrears' | 'prepaid'
  paid: boolean
}

/** Yuan for a square metre and a month */
export const prices = { property: 1.8, heating: 3.68, cooling: 2.4 }
const names = { property: '物业服务费', heating: '采暖费', cooling: '制冷费' }

export interface Space {
  id: number
  projectId: number
  lot: string
  /** 1 产权, 2 公共, 3 虚拟 */
  type: 1 | 2 | 3
  no: string
  /** Of its owner. Public ones belong to nobody. */
  room?: Room
  cars: { plate: string; driver: string; tel: string }[]
  /** Yuan a month */
  price: number
}

const letters = 'KLMNPQRSTUVWXYZABCDEFGHJ'
let cars = 0
/** Another plate each time */
function nextPlate(): string {
  const n = cars++
  return `蒙A·${(6 + n) % 10}${letters[n % letters.length]}${String((218 + n * 137) % 1000).padStart(3, '0')}`
}

const lots = [
  { lot: '地下一层车库', type: 1, price: 120 },
  { lot: '北门地面停车场', type: 2, price: 80 },
  { lot: '访客共享车位', type: 3, price: 60 },
] as const

function spacesOf(projectId: number): Space[] {
  const owners = rooms.filter((room) => room.projectId === projectId)
  return lots.flatMap(({ lot, type, price }, n) =>
    Array.from({ length: type === 3 ? 2 : 9 }, (_, index) => {
      const room = owners[(n * 9 + index * 2) % owners.length]
      const { name, tel } = room.owner
      const own = { driver: name, tel }
      const ofCompany = { driver: '呼和浩特市草原明珠文化旅游发展有限责任公司', tel: '04715550021' }
      const drivers = index === 4 ? [] : index === 0 ? [own, ofCompany] : [own]
      const cars = drivers.map((driver) => ({ plate: nextPlate(), ...driver }))
      return { id: 0, projectId, lot, type, no: `${'ABC'[n]}-${101 + index}`, room: type === 2 ? undefined : room, cars, price }
    }),
  )
}
export const spaces = numberFrom(50_001, [101, 102, 301].flatMap(spacesOf))

/** From the first day of one month to the last of another, counted from the present one */
function period(from: number, months: number) {
  const [year, month] = monthFromNow(from).split('-').map(Number)
  return { begin: `${monthFromNow(from)}-01`, end: dateText(new Date(year, month - 1 + months, 0)) }
}

/** One in four is in arrears, one in four has to pay now, and the others have paid and may pay in advance. */
function feesOf(kind: FeeKind, holder: number, name: string, monthly: number, months: number): Fee[] {
  const common = { id: 0, kind, holder, name, money: Math.round(monthly * months * 100) / 100, late: 0, lateDays: 0, paid: false }
  const turn = (holder + (kind === 'heating' ? 1 : kind === 'cooling' ? 2 : 0)) % 4
  const late = Math.round(common.money * 0.045 * 100) / 100
  const before = { ...common, ...period(-months, months) }
  return [
    turn === 0 ? { ...before, state: 'arrears', late, lateDays: 90 } : { ...before, state: 'due', paid: true },
    { ...common, ...period(0, months), state: 'due', paid: turn > 1 },
    { ...common, ...period(months, months), state: 'prepaid' },
  ]
}

export const feesIn = perWorld((): Fee[] =>
  numberFrom(60_001, [
    ...rooms.flatMap((room) =>
      (['property', 'heating', 'cooling'] as const).flatMap((kind) =>
        feesOf(kind, room.id, names[kind], room.area * prices[kind], 6),
      ),
    ),
    ...spaces.flatMap(({ id, price }) => feesOf('parking', id, '车位费', price, 3)),
  ]),
)

export const unpaidFees = (visitor: Visitor, kind: FeeKind, holder: unknown) =>
  feesIn(visitor).filter((fee) => fee.kind === kind && String(fee.holder) === String(holder) && !fee.paid)

/** What is to be paid now, the oldest first */
export const owedFees = (visitor: Visitor, kind: FeeKind, holder: unknown) =>
  unpaidFees(visitor, kind, holder).filter(({ state }) => state !== 'prepaid')

/** What is paid with a fee, with or without what came on top because it is late */
export function chargeForFee({ kind, holder, name: fee, money, late, begin, end }: Fee, withLate = true): Charge {
  const space = kind === 'parking' ? spaces.find(({ id }) => id === holder) : undefined
  const room = space ? space.room : roomOf(holder)
  const { projectId } = space ?? room!
  return {
    fee,
    money: sumOf([money, withLate && late]),
    late: withLate ? late : 0,
    orgId: projectOf(projectId)!.orgId,
    projectId,
    room,
    spaceId: space?.id,
    begin,
    end,
    payer: room?.owner.name ?? space?.cars[0]?.driver ?? '',
  }
}

/** What another company pays by contract */
export interface ContractFee {
  id: number
  projectId: number
  unit: string
  name: string
  tel: string
  money: number
  begin: string
  end: string
  paid: boolean
  /** The payment that was opened last */
  order?: string
}

export const contractFeesIn = perWorld(() =>
  numberFrom<ContractFee>(
    70_001,
    [1, 0].flatMap((quarter) =>
      contractsPaidBy(1).map(({ partner, contract: { name, money, projectId } }, index) => {
        const { begin, end } = period(-3 * quarter, 3)
        const paid = quarter === 1 && index > 1
        const time = { begin: `${begin} 00:00:00`, end: `${end} 23:59:59` }
        return { id: 0, unit: partner.name, name, tel: partner.tel, money, projectId, ...time, paid }
      }),
    ),
  ),
)

export const chargeForContract = ({ unit: payer, name: fee, money, projectId, begin, end }: ContractFee): Charge => ({
  fee,
  money,
  orgId: projectOf(projectId)!.orgId,
  projectId,
  begin: begin.slice(0, 10),
  end: end.slice(0, 10),
  payer,
})

/** Who was reminded how. No screen of the app lists them. */
export const remindersIn = perWorld((): DunningRecord[] => [])
