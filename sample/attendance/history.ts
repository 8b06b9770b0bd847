/** What everybody's shifts were like, and those ahead, for which one may ask for leave. */
import { applyApi, punchClockApi } from '../../src/api/index.ts'
import type { ClockRecord, LeaveShiftMonth } from '../../src/api/punchClockApi.ts'
import type { Id } from '../../src/api/types.ts'
import { dateText, parseDate } from '../../src/common/dates.ts'
import { same } from '../common.ts'
import { dayFromNow } from '../dates.ts'
import { dayDutiesIn, dutiesIn, isOnDuty } from '../duties/store.ts'
import { accounts, personOf, type Account } from '../people.ts'
import { Refusal, serve } from '../serve.ts'
import { perWorld, type Visitor } from '../worlds.ts'
import { clockRecord, hours, punchesToday } from './clock.ts'
import { isRestDay, worksShifts } from './plan.ts'

// What went wrong

const lapsesIn = perWorld(() => [
  clockRecord('caretaker', -2, 1, 1, 1, '08:17:42'),
  clockRecord('caretaker', -3, 2, 2, 2, '17:38:05'),
  clockRecord('caretaker', -4, 2, 2, 3, '18:00'),
  clockRecord('caretaker', -9, 1, 1, 4, '08:00~12:00'),
  clockRecord('caretaker', -10, 2, 1, 1, '14:09:30'),
  // Of these two, one at least lies in the month before this one.
  clockRecord('caretaker', -28, 1, 1, 1, '08:06:51'),
  clockRecord('caretaker', -31, 1, 1, 1, '08:12:27'),
  clockRecord('repairer', -5, 1, 1, 1, '08:25:10'),
  clockRecord('repairer', -9, 1, 1, 4, '08:00~12:00'),
  clockRecord('cashier', -6, 2, 2, 3, '18:00'),
])

/** Somebody's punches that were late (1), early (2) or missing (3), or whole segments without any (4) */
export const lapsesOf = (visitor: Visitor, account: Account, state: number) =>
  [...punchesToday(visitor, account), ...lapsesIn(visitor)].filter(
    ({ user_id, clock_state }) => Number(user_id) === personOf(account).id && clock_state === state,
  )

export function makeGood(visitor: Visitor, id: Id) {
  const all = [...accounts.flatMap((account) => punchesToday(visitor, account)), ...lapsesIn(visitor)]
  const lapse = all.find((record) => same(record.id, id))
  if (lapse) lapse.clock_state = 0
}

const dateOf = ({ clock_year, clock_month, clock_day }: ClockRecord) => dateText(new Date(clock_year, clock_month - 1, clock_day))

/** 2024-05-06 第1班 上班 08:17:42 */
export function lapseText(lapse: ClockRecord): string {
  const segment = hours.findIndex(({ id }) => same(id, lapse.frequency_hour_id)) + 1
  const side = lapse.clock_commuting === 1 ? ' 上班' : ' 下班'
  return `${dateOf(lapse)} 第${segment}班${lapse.clock_state === 4 ? '' : side} ${lapse.clock_time}`
}

serve(punchClockApi.attendStatistics, ({ clock_year, clock_month }, caller) => {
  if (!worksShifts(caller.account)) return {}
  const daysUntil = (day: Date) => Math.round((day.getTime() - parseDate(dayFromNow(0)).getTime()) / 86_400_000)
  const days = { worked: 0, rested: 0 }
  const end = Math.min(daysUntil(new Date(clock_year, clock_month)), 0)
  for (let day = daysUntil(new Date(clock_year, clock_month - 1)); day < end; day++)
    days[isRestDay(caller, caller.account, day) ? 'rested' : 'worked']++
  const [late, early, missing, absent] = [1, 2, 3, 4].map((state) =>
    lapsesOf(caller, caller.account, state).filter(
      (lapse) => lapse.clock_year === clock_year && lapse.clock_month === clock_month,
    ),
  )
  const timed = (lapse: ClockRecord) => ({ update_time: `${dateOf(lapse)} ${lapse.clock_time}` })
  const told = (lapse: ClockRecord) => ({ hour_Data: lapseText(lapse) })
  return {
    chuqintianshu: days.worked - absent.length,
    xiuxitianshu: days.rested,
    latNumber: late.length,
    latList: late.map(timed),
    earlyNumber: early.length,
    earlyList: early.map(timed),
    queka: missing.length,
    quekaList: missing.map(told),
    kuanggong: absent.length,
    kuanggongList: absent.map(told),
  }
})

// Shifts ahead

serve(punchClockApi.getLeaveShift, (_, caller) => {
  if (!worksShifts(caller.account)) throw new Refusal('您的岗位不排班')
  const months: LeaveShiftMonth[] = []
  for (let ahead = 1; ahead <= 35; ahead++) {
    if (isRestDay(caller, caller.account, ahead)) continue
    const [years, month, days] = dayFromNow(ahead).split('-').map(Number)
    if (months.at(-1)?.month !== month) months.push({ year: years, month, status: false, day: [] })
    months.at(-1)!.day.push({
      years,
      months: month,
      days,
      status: false,
      selected: false,
      draloOaFrequencyHour: hours.map(({ hour_upper, hour_lower }, index) => ({
        hour_sequence: index + 1,
        hour_upper,
        hour_lower,
        selected: false,
      })),
    })
  }
  return { datalist: months }
})

serve(applyApi.checkLeave, ({ begin_time, end_time }, caller) => {
  const [first, last] = [begin_time, end_time].map((time) => time.slice(0, 10))
  if (isOnDuty(dutiesIn(caller), caller.account, first, last)) return { leaveState: 1 }
  return { leaveState: isOnDuty(dayDutiesIn(caller), caller.account, first, last) ? 2 : 0 }
})
