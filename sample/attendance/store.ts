/** Everybody's punches, and their requests for leave and for making good what went wrong */
import type { LeaveForm, MissedPunchForm } from '../../src/api/applyApi.ts'
import type { ClockRecord } from '../../src/api/punchClockApi.ts'
import type { Who } from '../../src/api/types.ts'
import { parseDate } from '../../src/common/dates.ts'
import { outcomeOf, stepsFor, submit, type Filed } from '../approvals.ts'
import { dayFromNow } from '../dates.ts'
import { mark, unmark } from '../marks.ts'
import { personOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { perWorld, type Visitor } from '../worlds.ts'
import { hours } from './plan.ts'

// Punches

let lastRecord = 9000
/**
 * One counter serves all worlds, so record ids differ between them, unlike those of requests,
 * which start anew in each.
 */
export const nextRecord = () => ++lastRecord

/**
 * segment counts from 1, so 1 takes hour id 701 and 2 takes 702; any other number has no entry in
 * hours and throws. Each call uses up an id, whether or not the record is kept.
 */
export function clockRecord(
  account: Account,
  days: number,
  segment: number,
  clock_commuting: number,
  clock_state: number,
  clock_time: string,
): ClockRecord {
  const [clock_year, clock_month, clock_day] = dayFromNow(days).split('-').map(Number)
  const user_id = personOf(account).id
  return {
    id: nextRecord(),
    user_id,
    frequency_id: 70,
    frequency_user_id: user_id * 10,
    frequency_hour_id: hours[segment - 1].id,
    clock_time,
    clock_state,
    clock_commuting,
    clock_year,
    clock_month,
    clock_day,
  }
}

/** Of the past only what went wrong: what was late (1), early (2) or missing (3), and whole segments without a punch (4) */
export const punchesIn = perWorld(() => [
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

/** 2024-05-06 */
export const dateOf = ({ clock_year, clock_month, clock_day }: ClockRecord) =>
  [clock_year, clock_month, clock_day].map((part) => String(part).padStart(2, '0')).join('-')

/**
 * Counts from 0, so 702 gives 1, and an id that is not in the plan gives -1.
 */
export const segmentOf = ({ frequency_hour_id }: ClockRecord) => hours.findIndex(({ id }) => id === Number(frequency_hour_id))

/** 2024-05-06 第1班 上班 08:17:42 */
export function lapseText(lapse: ClockRecord): string {
  // State 4 covers a whole segment, so its text names no side: 2024-05-06 第1班 08:00~12:00.
  const side = lapse.clock_commuting === 1 ? ' 上班' : ' 下班'
  return `${dateOf(lapse)} 第${segmentOf(lapse) + 1}班${lapse.clock_state === 4 ? '' : side} ${lapse.clock_time}`
}

// Requests

export interface Request extends Filed {
  form: LeaveForm | MissedPunchForm
  /**
   * Kept apart from the steps, so that it stays known who had agreed before.
   */
  revoked: boolean
}

/** 0 waits, 1 is approved, 2 refused, 3 revoked. */
export const stateOf = ({ steps, revoked }: Request) => (revoked ? 3 : outcomeOf(steps))

/** Half days count by halves. */
export function daysOf({ leave_begin_time: begin, leave_end_time: end }: LeaveForm): number {
  // Rounding absorbs the hour by which a change of clocks can shorten or lengthen a day.
  const nights = (parseDate(end.slice(0, 10)).getTime() - parseDate(begin.slice(0, 10)).getTime()) / 86_400_000
  // First and last day both count. From 05-06 14:00 to 05-08 12:00 there are 2 nights, so 3 days
  // less two halves makes 2. The end is cut to minutes because 12:00:00 would sort after 12:00 and
  // lose its half day off.
  return Math.round(nights) + 1 - (begin.slice(11) >= '12:00' ? 0.5 : 0) - (end.slice(11, 16) <= '12:00' ? 0.5 : 0)
}

/**
 * Leave of two days or more asks for two approvers; 1.5 days, or a missed punch of any kind, asks
 * for one.
 */
const approversOf = (form: LeaveForm | MissedPunchForm) => (form.approval_type === 0 && daysOf(form) >= 2 ? 2 : 1)

const [note, medicine, phone] = ['file-text', 'first-aid-kit', 'device-mobile'].map(photoOf)
export const requestsIn = perWorld(makeRequests)

/**
 * The number of steps is fixed here from the form, so changing the dates later would not change
 * who decides. Ids follow the length of the list, from 3001 on, which is why revoked requests stay
 * in it.
 */
export function add(visitor: Visitor, requests: Request[], applicant: Account, filed: string, form: Request['form']): Request {
  const steps = stepsFor(visitor, applicant, form.org_id, approversOf(form))
  const orgId = Number(form.org_id)
  const request = { id: 3001 + requests.length, applicant, orgId, filed, form, steps, revoked: false }
  requests.push(request)
  return request
}

function makeRequests(visitor: Visitor): Request[] {
  const requests: Request[] = []
  type Content = Omit<LeaveForm, keyof Who> | Omit<MissedPunchForm, keyof Who>
  type Decision = [state: number, opinion: string]

  function file(applicant: Account, day: number, content: Content, decisions: Decision[] = []) {
    const form = { ...content, user_id: personOf(applicant).id, org_id: 12 }
    const request = add(visitor, requests, applicant, `${dayFromNow(day)} 16:42:10`, form)
    // Decisions go to the steps in order, at 17:20:36 and 18:20:36 on the day of filing. There
    // must be a step for each, or Object.assign throws: two fit the cashier's two days of leave,
    // while a single day has room for one.
    decisions.forEach(([state, opinion], index) =>
      Object.assign(request.steps[index], { state, opinion, time: `${dayFromNow(day)} ${17 + index}:20:36` }),
    )
    // Comes after the decisions, so that submit finds the steps as they left them.
    submit(visitor, request)
    return request
  }

  /** Whole days, from one to another */
  const leave = (kind: string, from: number, to: number, reason: string, img_url = ''): Content => ({
    approval_type: 0,
    approval_detail_type: kind,
    leave_begin_time: `${dayFromNow(from)} 08:00`,
    leave_end_time: `${dayFromNow(to)} 18:00`,
    reason,
    img_url,
  })
  const missedPunch = (type: number, kind: string, lapse: ClockRecord, reason: string, img_url = ''): Content => ({
    approval_type: 1,
    clock_type: 0,
    replacement_card_type: type,
    approval_detail_type: kind,
    repair_time: lapseText(lapse),
    clock_id: lapse.id!,
    repair_id: lapse.frequency_hour_id,
    reason,
    img_url,
  })
  // Takes the first such punch of this world, so that clock_id points to a record that exists. The
  // sample punches must keep one of state 3 for the cashier and one of state 4 for the repairer.
  const lapse = (account: Account, state: number) =>
    punchesIn(visitor).find((punch) => punch.user_id === personOf(account).id && punch.clock_state === state)!
  const [missing, absent] = [lapse('cashier', 3), lapse('repairer', 4)]
  // Its request is approved below, so it carries state 0, none of the lapses, and is not added to
  // punchesIn.
  const late = clockRecord('caretaker', -12, 1, 1, 0, '08:21:09')

  file('repairer', -1, leave('事假', 2, 3, '孩子发烧住院，需要陪护两天。', `${note},${medicine}`))
  file('cashier', -1, missedPunch(3, '缺卡', missing, '手机没电关机，下班时没能打卡，当晚在岗对账到七点。', phone))
  file('caretaker', -2, leave('年假', 21, 25, '带父母回老家，工作已和同事交接。'), [[1, '同意，交接单已看过。']])
  file('manager', -1, leave('婚假', 30, 39, '回老家办婚礼，申请婚假十天。'))
  const news = file('caretaker', -7, leave('病假', -6, -6, '牙疼，去口腔医院。', note), [[1, '注意休息。']])
  mark(visitor, news, 'caretaker')
  file('repairer', -8, missedPunch(5, '补请假', absent, '早上急诊，来不及请假。', note), [[2, '请补交诊断证明。']])
  file('caretaker', -11, missedPunch(1, '迟到', late, '电梯困人，先去现场处理。'), [[1, '情况属实。']])
  file('caretaker', -12, leave('事假', -11, -11, '朋友搬家，去帮忙。'), [[2, '当天有消防检查，请换一天。']])
  const revoked = file('caretaker', -20, leave('事假', -16, -16, '去银行办贷款面签。'))
  withdraw(visitor, revoked)
  file('cashier', -30, leave('产假', -25, -24, '产前检查。'), [
    [1, '同意。'],
    [1, '注意休息。'],
  ])
  for (let months = 1; months <= 12; months++) {
    // 28 is a multiple of seven, so -27, -55 and so on share the place of day 1 in the cycle of
    // rest, where (1 + 1) % 7 is 2 and not 0.
    const day = 1 - 28 * months // Never one of rest
    file('caretaker', day - 2, leave(months % 3 ? '事假' : '年假', day, day, '家里有事，请假一天。'), [[1, '同意。']])
  }
  return requests
}

export function withdraw(visitor: Visitor, request: Request) {
  const agreed = request.steps.filter(({ state }) => state === 1).map(({ approver }) => approver)
  request.revoked = true
  // Old marks go first, for the applicant and every approver. The other way round, this would wipe
  // out the new ones for those who had agreed.
  unmark(visitor, request, request.applicant, ...request.steps.map(({ approver }) => approver))
  // Whoever had agreed may have planned for it.
  mark(visitor, request, ...agreed)
}
