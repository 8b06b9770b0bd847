/** Who stays on duty after hours (值班), and who sees to small chores on a day (值日). */
import { numberFrom, same } from '../common.ts'
import { dayFromNow, now, on } from '../dates.ts'
import { inChargeFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Incentive } from '../staff/incentives.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** One evening of one person */
export interface Duty {
  id: number
  /** The duty that several people share */
  dutyId: number
  orgId: number
  name: string
  account: Account
  day: string
  from: string
  to: string
}

export interface DayDuty extends Duty {
  place: string
  content: string
  completion?: { time: string; text: string; photos: string[] }
  /** 3 值日未达标, 4 虚假值日 */
  punishment?: { type: 3 | 4; reason: string; fine: Incentive }
}

const broom = photoOf('broom')

const everyDutyIn = perWorld((): Duty[] => {
  const duty = (account: Account, days: number, more: Partial<Duty> = {}): Duty => ({
    id: 0,
    dutyId: 80,
    orgId: 12,
    name: '晚间值班',
    account,
    day: dayFromNow(days),
    from: '18:00',
    to: '22:00',
    ...more,
  })
  const inCharge = { dutyId: 81, name: '节假日领导带班', from: '08:00', to: '20:00' }
  return numberFrom(801, [
    duty('caretaker', 0),
    duty('repairer', 1),
    duty('guard', 4),
    duty('caretaker', 7),
    duty('repairer', 8),
    duty('guard', 11),
    duty('caretaker', 14),
    duty('repairer', 15),
    duty('guard', 18),
    duty('head', 20, inCharge),
    duty('manager', 27, inCharge),
    // The head has no shifts. This is what he clocks in and out for.
    duty('head', 0, inCharge),
  ])
})

const everyDayDutyIn = perWorld((): DayDuty[] => {
  const hall = {
    dutyId: 90,
    name: '收费大厅卫生',
    place: '一期物业中心一楼',
    content: '擦柜台、拖地、清理饮水机，补充便民雨伞。',
  }
  const guardhouse = { dutyId: 91, name: '门岗卫生', place: '南门岗亭', content: '擦玻璃，整理访客登记台。' }
  const office = { dutyId: 92, name: '会议室值日', place: '办公楼二楼', content: '会后整理桌椅、擦白板，关好门窗和空调。' }
  const duty = (kind: typeof hall, account: Account, days: number, more: Partial<DayDuty> = {}): DayDuty => ({
    id: 0,
    orgId: 12,
    ...kind,
    account,
    day: dayFromNow(days),
    from: '08:00',
    to: '18:00',
    ...more,
  })
  const done = (days: number, text: string, time = '16:40') => ({
    completion: { time: on(days, time), text, photos: [broom] },
  })
  return numberFrom(901, [
    // The whole day long, so that there is something to do whenever one looks
    duty(hall, 'caretaker', 0, { from: '00:00', to: '23:59' }),
    duty(guardhouse, 'guard', 0, { from: '00:00', to: '23:59' }),
    duty(hall, 'caretaker', -1),
    duty(hall, 'cashier', -2, done(-2, '已打扫，饮水机换了滤芯。')),
    duty(hall, 'caretaker', -3, done(-3, '大厅已打扫干净。')),
    duty(guardhouse, 'guard', -4, done(-4, '玻璃已擦。', '19:25')),
    duty(hall, 'cashier', 1),
    duty(guardhouse, 'guard', 3),
    duty(hall, 'caretaker', 6),
    duty(hall, 'cashier', 9),
    duty(hall, 'caretaker', 13),
    duty(hall, 'cashier', 16),
    duty(office, 'head', 22),
    duty(office, 'manager', 29),
  ])
})

/** Whoever leaves before their turn leaves it to their next superior. */
function handedOver<Kind extends Duty>(visitor: Visitor, duties: Kind[]): Kind[] {
  for (const duty of duties) duty.account = inChargeFor(visitor, duty.account, duty.orgId, duty.day)
  return duties
}
export const dutiesIn = (visitor: Visitor) => handedOver(visitor, everyDutyIn(visitor))
export const dayDutiesIn = (visitor: Visitor) => handedOver(visitor, everyDayDutyIn(visitor))

export const inCompany = <Kind extends Duty>(duties: Kind[], orgId: unknown) => duties.filter((duty) => same(duty.orgId, orgId))

/** 1 未值日, 2 已值日, 3 超时已值日, 4 未开始, 5 待值日, 6 超时. It can be done until the day after. */
export function stateOf({ day, from, to, completion }: DayDuty): number {
  if (completion) return completion.time > `${day} ${to}:59` ? 3 : 2
  if (now() < `${day} ${from}`) return 4
  if (now() <= `${day} ${to}:59`) return 5
  return day >= dayFromNow(-1) ? 6 : 1
}

export const waitsFor = (account: Account) => (duty: DayDuty) => duty.account === account && [5, 6].includes(stateOf(duty))

/** Whether somebody has a duty between two days */
export const isOnDuty = (duties: Duty[], account: Account, first: string, last = first) =>
  duties.some((duty) => duty.account === account && first <= duty.day && duty.day <= last)

/** What lies ahead of somebody, the next one first */
export const ahead = <Kind extends Duty>(duties: Kind[], account: Account, dutyId?: unknown) =>
  duties
    .filter((duty) => duty.account === account && duty.day > dayFromNow(0) && (!dutyId || same(duty.dutyId, dutyId)))
    .toSorted((one, other) => one.day.localeCompare(other.day))

/** Lets two people take each other's turns. */
export function exchange(one: Duty, other: Duty) {
  ;[one.account, other.account] = [other.account, one.account]
}
