/**
 * Today's shifts and duties with their punches. Their hours lie around the present, so that there is something
 * to punch whenever one looks.
 */
import gcoord from 'gcoord'
import type { Duty, DutyPunch } from '../../src/api/dutyApi.ts'
import { articleApi, dutyApi, punchClockApi } from '../../src/api/index.ts'
import type { ClockRecord, FrequencyHour } from '../../src/api/punchClockApi.ts'
import { dateText, dateTimeText, timeText, upToMinutes } from '../../src/common/dates.ts'
import { waitingFor } from '../approvals.ts'
import { found, same } from '../common.ts'
import { countBy, countOnMine } from '../counters.ts'
import { dayFromNow, now } from '../dates.ts'
import { dutiesIn, inCompany, isOnDuty } from '../duties/store.ts'
import { worksFor, type Account } from '../people.ts'
import { Refusal, serve, type Caller } from '../serve.ts'
import { perWorld, type Visitor } from '../worlds.ts'
import { dayOf } from './days.ts'
import { hours, worksShifts } from './plan.ts'
import { clockRecord, nextRecord, punchesIn } from './store.ts'

const range = 160
/** Where the browser of the tests and of `npm run look` stands */
const point: [number, number] = [111.6681, 40.8254]
/** The older screens measure in BD-09. They are told by naming no company. */
const pointFor = (orgId: unknown) => (orgId ? point : gcoord.transform(point, gcoord.WGS84, gcoord.BD09))

const minute = 60_000
const hour = 60 * minute

/** The quarter of an hour that has begun so long from now */
function quarterAt(later: number): number {
  const time = new Date(Date.now() + later)
  return time.setMinutes(Math.floor(time.getMinutes() / 15) * 15, 0, 0)
}

/** From the first punch on the hours stay, and the next day they are laid out anew. */
const stays = ({ punchedAt = 0 }: { punchedAt?: number }) => Date.now() - punchedAt < 12 * hour

/** 08:30 */
const hourText = (time: number) => timeText(new Date(time)).slice(0, 5)

// Shifts

/** How everybody finds today's work. */
const findings: Partial<Record<Account, 'begins soon' | 'has begun' | 'is over'>> = {
  caretaker: 'begins soon',
  repairer: 'has begun',
  cashier: 'is over',
  manager: 'begins soon',
  guard: 'begins soon',
}

interface Today {
  /** On which the first segment begins: at night, work that is still going on may have begun yesterday. */
  date: string
  segments: (FrequencyHour & { draloOaClockList: ClockRecord[] })[]
  punchedAt?: number
}

function layOut(account: Account): Today {
  const begin = {
    'begins soon': quarterAt(25 * minute),
    'has begun': quarterAt(-5 * minute),
    'is over': quarterAt(0) - 4 * hour,
    'is as planned': new Date().setHours(8, 0, 0, 0),
  }[findings[account] ?? 'is as planned']
  const present = { begin, punches: findings[account] === 'is over' ? 1 : 0 }
  const isMorning = new Date(begin).getHours() < 12
  const segments = isMorning
    ? [present, { begin: begin + 6 * hour, punches: 0 }]
    : [{ begin: begin - 6 * hour, punches: 2 }, present]
  return {
    date: dateText(new Date(segments[0].begin)),
    segments: segments.map(({ begin, punches }, index) => {
      const end = begin + 4 * hour
      const times = [begin - 8 * minute, end + 3 * minute].slice(0, punches)
      return {
        id: hours[index].id,
        hour_upper: hourText(begin),
        hour_lower: hourText(end),
        is_punch: Number(account === 'guard' && index === 1), // has the afternoon off
        draloOaClockList: times.map((time, off) => clockRecord(account, 0, index + 1, off + 1, 0, `${hourText(time)}:18`)),
      }
    }),
  }
}

const todaysIn = perWorld(() => new Map<Account, Today>())

function todayOf(visitor: Visitor, account: Account): Today {
  const known = todaysIn(visitor).get(account)
  if (known && stays(known)) return known
  const today = layOut(account)
  todaysIn(visitor).set(account, today)
  punchesIn(visitor).push(...today.segments.flatMap(({ draloOaClockList }) => draloOaClockList))
  return today
}

serve(punchClockApi.getClockDet, ({ org_id }, caller) => {
  const { account, person } = caller
  const company = org_id ?? person.posts[0].orgId
  const today = worksShifts(account, company) ? todayOf(caller, account) : undefined
  const { isRest, onLeave } = dayOf(caller, account, company, 0)
  const [frequency_longitude, frequency_latitude] = pointFor(org_id)
  return {
    clockDay: today?.date ?? dayFromNow(0),
    clockState: isRest,
    isResignation: worksFor(caller, account, company) ? 0 : 1,
    draloOaFrequenc: today ? { id: 70, frequency_range: range, frequency_latitude, frequency_longitude } : null,
    draloOaFrequencyHour: (today?.segments ?? []).map((segment, index) => ({ ...segment, is_punch: onLeave[index] })),
    draloOaFrequencyUser: today ? [{ id: person.id * 10 }] : [],
  }
})

serve(punchClockApi.punchClock, (punch, caller) => {
  if (!worksFor(caller, caller.account)) throw new Refusal('您已离职，不能打卡')
  const today = todayOf(caller, caller.account)
  const segment = found(today.segments.find(({ id }) => same(id, punch.frequency_hour_id)))
  const isRecorded = segment.draloOaClockList.some(({ clock_commuting }) => clock_commuting === punch.clock_commuting)
  if (isRecorded) return { msg: '该班次已经打过卡了' }
  const record = { ...punch, id: nextRecord() }
  segment.draloOaClockList.push(record)
  punchesIn(caller).push(record)
  today.punchedAt = Date.now()
  return {}
})

serve(punchClockApi.uploadPunchClock, (punch, caller) => {
  const { segments } = todayOf(caller, caller.account)
  const own = segments.flatMap(({ draloOaClockList }) => draloOaClockList)
  Object.assign(found(own.find(({ id }) => same(id, punch.id))), punch)
  todayOf(caller, caller.account).punchedAt = Date.now()
  return {}
})

// Duties

interface DutyToday {
  goTime: string
  outTime: string
  punches: DutyPunch[]
  punchedAt?: number
}
const dutyHoursIn = perWorld(() => new Map<Account, DutyToday>())

/** The older duty screen names no company. */
function dutyOf({ account, person, ...visitor }: Caller, orgId: unknown = person.posts[0].orgId): DutyToday | undefined {
  if (!isOnDuty(inCompany(dutiesIn(visitor), orgId), account, dayFromNow(0))) return
  const known = dutyHoursIn(visitor).get(account)
  if (known && stays(known)) return known
  const begin = quarterAt(25 * minute)
  const end = new Date(begin).setHours(23, 59) // The phone would take an hour after midnight for one of today.
  const [goTime, outTime] = [begin, end].map((time) => upToMinutes(dateTimeText(new Date(time))))
  const duty = { goTime, outTime, punches: [] }
  dutyHoursIn(visitor).set(account, duty)
  return duty
}

serve(dutyApi.getDutyClockDet, ({ orgId }, caller): { whetherDuty: number } & Partial<Duty> => {
  const duty = dutyOf(caller, orgId)
  if (!duty) return { whetherDuty: 2 }
  const { goTime, outTime, punches } = duty
  const [longitude, latitude] = pointFor(orgId)
  const [goTimeInfo, outTimeInfo] = punches
  return {
    whetherDuty: 1,
    id: 801,
    beonduty_id: 80,
    goTime,
    outTime,
    goTimeInfo,
    outTimeInfo,
    latitude,
    longitude,
    beonduty_range: range,
  }
})

serve(dutyApi.punchBeondutyClock, (_, caller) => {
  const duty = dutyOf(caller)
  if (!duty) throw new Refusal('您今天没有值班')
  const { goTime, outTime, punches } = duty
  if (punches.length === 2) return { msg: '今天的值班已经打完卡了' }
  const now = new Date()
  const isOn = punches.length === 0
  const isOnTime = isOn ? dateTimeText(now) <= `${goTime}:00` : dateTimeText(now) >= `${outTime}:00`
  const clock_state = isOnTime ? 0 : isOn ? 1 : 2
  punches.push({ clock_time: timeText(now), clock_state })
  duty.punchedAt = now.getTime()
  return { clock_commuting: punches.length, clock_state }
})

// Counters

/** Whoever is on duty has nothing to punch before it ends. */
function openDutyPunches(caller: Caller, orgId: unknown): number {
  const duty = dutyOf(caller, orgId)
  return Number(duty?.punches.length === 0 || (duty?.punches.length === 1 && duty.outTime <= now()))
}

/** Whoever should be at work already, and hasn't punched */
function openPunches(caller: Caller, orgId: unknown): number {
  if (!worksShifts(caller.account, orgId) || dayOf(caller, caller.account, orgId, 0).isRest) return 0
  const { date, segments } = todayOf(caller, caller.account)
  // Late in the evening, the shift that is about to begin is one of tomorrow.
  const begun = segments.filter(({ hour_upper }) => `${date} ${hour_upper}` <= now())
  return Number(begun.at(-1)?.draloOaClockList.length === 0)
}
serve(punchClockApi.getpunchcardred, ({ org_id }, caller) => ({
  clockRedDot: openPunches(caller, org_id),
  dutyRedDot: openDutyPunches(caller, org_id),
}))
serve(articleApi.getAreticCount, ({ org_id }, caller) => ({
  allNumber: waitingFor(caller, org_id),
  redTotal: openDutyPunches(caller, org_id),
}))
countBy('zhiBanredTotal', openDutyPunches)
countBy('paiBanredTotal', openPunches)
countOnMine((caller, orgId) => waitingFor(caller, orgId) + openDutyPunches(caller, orgId))
