/**
 * What a day was for somebody in a company. Clock, statistics, leave times, missed punches, wages, duties and resignations
 * all read the same days.
 */
import type { ClockRecord } from '../../src/api/punchClockApi.ts'
import { parseDate } from '../../src/common/dates.ts'
import { same } from '../common.ts'
import { dayFromNow } from '../dates.ts'
import { personOf, worksFor, type Account } from '../people.ts'
import type { Visitor } from '../worlds.ts'
import { hours, isRestDay, worksShifts } from './plan.ts'
import { dateOf, punchesIn, requestsIn, segmentOf, stateOf, type Request } from './store.ts'

/** Whether a request is for leave in a segment of a day, such as 2024-05-06. Absence can become leave afterwards. */
function covers({ form }: Request, day: string, segment: number): boolean {
  const { id, hour_upper, hour_lower } = hours[segment]
  if (form.approval_type === 1)
    return form.replacement_card_type === 5 && same(form.repair_id, id) && form.repair_time.startsWith(day)
  return form.leave_begin_time < `${day} ${hour_lower}` && `${day} ${hour_upper}` < form.leave_end_time
}

/** Whether somebody has leave on a day, or in one segment of it. It may also still wait for a superior. */
export const isOnLeave = (
  visitor: Visitor,
  account: Account,
  orgId: unknown,
  day: string,
  { segment, states = [1] }: { segment?: number; states?: number[] } = {},
) =>
  requestsIn(visitor).some(
    (request) =>
      request.applicant === account &&
      same(request.orgId, orgId) &&
      states.includes(stateOf(request)) &&
      hours.some((_, index) => (segment ?? index) === index && covers(request, day, index)),
  )

/** What went wrong with somebody's punches, save in segments for which they had leave */
export const lapsesOf = (visitor: Visitor, account: Account, orgId: unknown): ClockRecord[] =>
  worksShifts(account, orgId)
    ? punchesIn(visitor).filter(
        (punch) =>
          Number(punch.user_id) === personOf(account).id &&
          punch.clock_state > 0 &&
          !isOnLeave(visitor, account, orgId, dateOf(punch), { segment: segmentOf(punch) }),
      )
    : []

/** A day, counted from today. Half days count by halves, and days of rest are none of work. */
export function dayOf(visitor: Visitor, account: Account, orgId: unknown, days: number) {
  const date = dayFromNow(days)
  const isRest = isRestDay(visitor, account, days)
  const isPlanned = !isRest && worksFor(visitor, account, orgId, date)
  const onLeave = hours.map((_, segment) => isPlanned && isOnLeave(visitor, account, orgId, date, { segment }))
  const lapses = lapsesOf(visitor, account, orgId).filter((lapse) => dateOf(lapse) === date)
  const leave = onLeave.filter(Boolean).length / hours.length
  const absent = lapses.filter(({ clock_state }) => clock_state === 4).length / hours.length
  return { date, isRest, isPlanned, onLeave, lapses, leave, absent, worked: isPlanned ? 1 - leave - absent : 0 }
}

/** The days of a month, such as 2024-05, that are over, added up, and all that went wrong until now */
export function monthOf(visitor: Visitor, account: Account, orgId: unknown, month: string) {
  const today = parseDate(dayFromNow(0)).getTime()
  const first = Math.round((parseDate(`${month}-01`).getTime() - today) / 86_400_000)
  const days: ReturnType<typeof dayOf>[] = []
  for (let day = first; day < 0 && dayFromNow(day).startsWith(month); day++) days.push(dayOf(visitor, account, orgId, day))
  const sum = (valueOf: (day: ReturnType<typeof dayOf>) => number) => days.reduce((total, day) => total + valueOf(day), 0)
  return {
    planned: sum(({ isPlanned }) => Number(isPlanned)),
    rested: sum(({ isRest }) => Number(isRest)),
    worked: sum(({ worked }) => worked),
    leave: sum(({ leave }) => leave),
    absent: sum(({ absent }) => absent),
    lapses: lapsesOf(visitor, account, orgId).filter((lapse) => dateOf(lapse).startsWith(month)),
  }
}
