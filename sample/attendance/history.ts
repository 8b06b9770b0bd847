/** What somebody's months were like, and the shifts ahead, for which one may ask for leave. */
import { applyApi, punchClockApi } from '../../src/api/index.ts'
import type { ClockRecord, LeaveShiftMonth } from '../../src/api/punchClockApi.ts'
import { dayDutiesIn, dutiesIn, inCompany, isOnDuty } from '../duties/store.ts'
import { Refusal, serve } from '../serve.ts'
import { currentCompany } from '../shell/store.ts'
import { dayOf, isOnLeave, monthOf } from './days.ts'
import { hours, worksShifts } from './plan.ts'
import { dateOf, lapseText } from './store.ts'

serve(punchClockApi.attendStatistics, ({ clock_year, clock_month }, caller) => {
  const company = currentCompany(caller)
  if (!worksShifts(caller.account, company)) return {}
  const month = monthOf(caller, caller.account, company, `${clock_year}-${String(clock_month).padStart(2, '0')}`)
  const [late, early, missing, absent] = [1, 2, 3, 4].map((state) =>
    month.lapses.filter(({ clock_state }) => clock_state === state),
  )
  const timed = (lapse: ClockRecord) => ({ update_time: `${dateOf(lapse)} ${lapse.clock_time}` })
  const told = (lapse: ClockRecord) => ({ hour_Data: lapseText(lapse) })
  return {
    chuqintianshu: month.worked,
    xiuxitianshu: month.rested,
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

/** Those for which one has asked for leave already aren't offered again. */
serve(punchClockApi.getLeaveShift, ({ org_id }, caller) => {
  const { account } = caller
  if (!worksShifts(account, org_id)) throw new Refusal('您的岗位不排班')
  const months: LeaveShiftMonth[] = []
  for (let ahead = 1; ahead <= 35; ahead++) {
    const { date, isPlanned } = dayOf(caller, account, org_id, ahead)
    const free = hours.flatMap(({ hour_upper, hour_lower }, segment) =>
      isOnLeave(caller, account, org_id, date, { segment, states: [0, 1] })
        ? []
        : { hour_sequence: segment + 1, hour_upper, hour_lower, selected: false },
    )
    if (!isPlanned || !free.length) continue
    const [years, month, days] = date.split('-').map(Number)
    if (months.at(-1)?.month !== month) months.push({ year: years, month, status: false, day: [] })
    months.at(-1)!.day.push({ years, months: month, days, status: false, selected: false, draloOaFrequencyHour: free })
  }
  return { datalist: months }
})

serve(applyApi.checkLeave, ({ orgId, begin_time, end_time }, caller) => {
  const [first, last] = [begin_time, end_time].map((time) => time.slice(0, 10))
  if (isOnDuty(inCompany(dutiesIn(caller), orgId), caller.account, first, last)) return { leaveState: 1 }
  return isOnDuty(inCompany(dayDutiesIn(caller), orgId), caller.account, first, last) ? { leaveState: 2 } : null
})
