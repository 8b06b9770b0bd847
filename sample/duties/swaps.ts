/** Swaps of duties and day duties, which the colleague decides, and moves of a day of rest, which the boss decides. */
import { shiftApi } from '../../src/api/index.ts'
import type { Swap as SwapRow, SwapDecision } from '../../src/api/shiftApi.ts'
import type { Id } from '../../src/api/types.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { countWaiting, newestFirst } from '../approvals.ts'
import { isOnLeave } from '../attendance/days.ts'
import { isRestDay, turnDay, worksShifts } from '../attendance/plan.ts'
import { found, nextId, numberFrom, same } from '../common.ts'
import { dayFromNow, now, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { mark, markOf, unmark } from '../marks.ts'
import { accountOf, inChargeFor, personOf, profileOf, superiorsOf, wordsFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'
import { dayDutiesIn, dutiesIn, exchange, type Duty } from './store.ts'

/**
 * One request from filing to decision. With turns, it refers to the very duty objects of the
 * store, so carrying it out changes the duty lists directly. Requests about days have no turns,
 * and neither have the older examples.
 */
interface Swap {
  id: number
  orgId: number
  /** 1 a duty, 2 a day duty, 3 a working day, 4 a day of rest */
  type: 1 | 2 | 3 | 4
  applicant: Account
  /**
   * The colleague for types 1 and 2, a superior for 3 and 4. It can still change while the request
   * waits, see swapsIn.
   */
  decider: Account
  filed: string
  /**
   * What the applicant gives up: a span from spanOf for a turn, a bare day for types 3 and 4. The
   * field gets has the same form.
   */
  gives: string
  gets: string
  /** What changes hands */
  turns?: [Duty, Duty]
  reason: string
  photos: string[]
  /** 0 waits, 1 is agreed to, 2 refused. */
  state: number
  /**
   * Missing while the request waits; the row then shows the time of filing instead.
   */
  decided?: string
  remark?: string
}

/** As the app writes it: "2024-05-06 18:00-2024-05-06 22:00", and for a day duty with blanks around the hyphen */
const spanOf = ({ day, from, to }: Duty, between: string) => `${day} ${from}${between}${day} ${to}`

const everySwapIn = perWorld((visitor) => {
  // Spreading copies just the reference to photos, so examples without their own pictures share
  // this one array. Replace it in a swap, never push to it.
  const base = { id: 0, orgId: 12, photos: [], state: 0 }
  const turnsOf = (duties: Duty[], type: 1 | 2, one: [Account, number], other: [Account, number]) => {
    // Account and day must match a turn in store.ts: guard and 18 find the guard's turn 18 days
    // from now. If the days there change without these, the result is undefined and spanOf fails
    // on it.
    const find = ([account, days]: [Account, number]) =>
      duties.find((duty) => duty.account === account && duty.day === dayFromNow(days))!
    const turns: [Duty, Duty] = [find(one), find(other)]
    const [gives, gets] = turns.map((duty) => spanOf(duty, type === 1 ? '-' : ' - '))
    return { ...base, type, applicant: one[0], decider: other[0], turns, gives, gets }
  }
  const duties = dutiesIn(visitor)
  const dayDuties = dayDutiesIn(visitor)

  const swaps: Swap[] = [
    {
      ...turnsOf(duties, 1, ['guard', 18], ['caretaker', 14]),
      filed: on(-1, '09:12'),
      reason: '当晚要去参加孩子的家长会，想和您换一天。',
    },
    { ...turnsOf(duties, 1, ['head', 20], ['manager', 27]), filed: on(-2, '10:05'), reason: '当天去市里开会。' },
    {
      ...turnsOf(dayDuties, 2, ['cashier', 16], ['caretaker', 13]),
      filed: on(-1, '15:30'),
      reason: '月底对账走不开，请帮忙换一下。',
    },
    { ...turnsOf(dayDuties, 2, ['manager', 29], ['head', 22]), filed: on(-1, '11:48'), reason: '当天带队去兄弟项目学习。' },
    {
      ...base,
      type: 3,
      applicant: 'repairer',
      decider: 'manager',
      gives: dayFromNow(3),
      gets: dayFromNow(6),
      filed: on(-1, '17:20'),
      reason: '家里老人复查，需要陪同一天。',
      photos: [photoOf('file-text')],
    },
    {
      ...base,
      type: 4,
      applicant: 'caretaker',
      decider: 'manager',
      gives: dayFromNow(-36),
      gets: dayFromNow(-33),
      filed: on(-40, '08:40'),
      reason: '业主活动需要值守，换一天休息。',
      state: 1,
      decided: on(-40, '10:15'),
      remark: '同意，活动当天辛苦了。',
    },
  ]
  // A year of settled swaps, written without turns because the store holds no evening duties that
  // far back. Month 1 gives day -30 for day -27 and was filed on day -34. Months 5 and 10 are
  // refused, and odd months ask the repairer, even ones the guard.
  for (let months = 1; months <= 12; months++) {
    const day = -30 * months
    const isRefused = months % 5 === 0
    swaps.push({
      ...base,
      type: 1,
      applicant: 'caretaker',
      decider: months % 2 ? 'repairer' : 'guard',
      gives: `${dayFromNow(day)} 18:00-${dayFromNow(day)} 22:00`,
      gets: `${dayFromNow(day + 3)} 18:00-${dayFromNow(day + 3)} 22:00`,
      filed: on(day - 4, '12:05'),
      reason: '当晚家里有事。',
      state: isRefused ? 2 : 1,
      decided: on(day - 4, '13:30'),
      remark: isRefused ? '那天我也有安排，抱歉。' : '没问题。',
    })
  }
  // Brings the rest of the world in line with the examples: waiting ones get a mark for their
  // decider, and the agreed move of a day of rest is carried out in the shift plan.
  for (const swap of swaps) {
    if (swap.state === 0) mark(visitor, swap, swap.decider)
    else if (swap.type === 4) moveDays(visitor, swap)
  }
  return numberFrom(7001, swaps)
})

/** Whoever leaves before they have decided leaves that to their next superior. */
function swapsIn(visitor: Visitor): Swap[] {
  const swaps = everySwapIn(visitor)
  // Settled swaps keep the decider who answered them. Going through this function rather than
  // everySwapIn matters for checks on the decider, which would otherwise still meet the person who
  // left.
  for (const swap of swaps) if (swap.state === 0) swap.decider = inChargeFor(visitor, swap.decider, swap.orgId)
  return swaps
}

function rowFor(caller: Caller, swap: Swap): SwapRow {
  // The first turn is the applicant's, so its name and id describe what is given up. A duty swap
  // carries beonDutyInfo and no p_id. The others carry p_id: the id of the turn for a day duty,
  // the plan id where there are no turns.
  const { id, orgId, type, applicant, decider, turns } = swap
  const words = wordsFor(decider, orgId)
  return {
    id,
    user_id: personOf(applicant).id,
    user_name: personOf(applicant).name,
    shift_type: type,
    shift_state: swap.state,
    by_user_id: personOf(decider).id,
    by_user_name: words.name,
    by_user_dept_name: words.department,
    by_user_post_name: words.post,
    passiveImg: profileOf(caller, decider).portrait,
    beonDutyInfo: type === 1 ? { beonduty_name: turns?.[0].name ?? '晚间值班' } : null,
    p_id: type === 1 ? null : (turns?.[0].id ?? planIdOf(applicant)),
    beginTime: swap.filed,
    updateTime: swap.decided ?? swap.filed,
    active_time: swap.gives,
    passive_time: swap.gets,
    shift_reason: swap.reason,
    shift_image: swap.photos.join(','),
    check_remark: swap.remark,
    remind_id: markOf(caller, swap),
  }
}

serve(shiftApi.getShiftList, ({ pageIndex, org_id, orgId, user_id, by_user_id, shift_type, rest }, caller) => {
  const { account } = caller
  const type = Number(shift_type)
  // Types 3 and 4 are listed together, for rest as well as for type 3. A missing type becomes NaN,
  // which is falsy, and lets all kinds through; "2" leaves day duties alone.
  const isKind = (swap: Swap) => (rest || type === 3 ? swap.type > 2 : !type || swap.type === type)
  // The ids sent only choose the view, and the account compared is the caller's own. With user_id
  // come the caller's requests, with by_user_id those they decide, and with neither those of
  // people they are a superior of.
  const isMeant = ({ applicant, decider, type, ...swap }: Swap) => {
    // Whoever is asked for a day duty finds that among their own.
    if (user_id) return applicant === account || (type === 2 && decider === account)
    return by_user_id ? decider === account : superiorsOf(caller, applicant, swap.orgId).includes(account)
  }
  // Pages send the company under either name; org_id goes first.
  const swaps = swapsIn(caller).filter((swap) => same(swap.orgId, org_id ?? orgId) && isKind(swap) && isMeant(swap))
  return pageOf(
    newestFirst(swaps).map((swap) => rowFor(caller, swap)),
    pageIndex,
  )
})

// Filing

function file(caller: Caller, request: Omit<Swap, 'id' | 'applicant' | 'filed' | 'state'>) {
  // Just a waiting request blocks a new one, and only with the same type and the same text in
  // gives. After a refusal or an approval the same day can be asked for again.
  const waiting = swapsIn(caller).filter(({ applicant, state }) => applicant === caller.account && state === 0)
  if (waiting.some(({ type, gives }) => type === request.type && gives === request.gives)) {
    throw new Refusal('这一天您已经申请过了，正在等待审批')
  }
  const swap = { ...request, id: nextId(), applicant: caller.account, filed: now(), state: 0 }
  // The object that goes into the list is also the one marked, because markOf and unmark are later
  // called with the swap found in that list.
  swapsIn(caller).push(swap)
  mark(caller, swap, swap.decider)
  notify(caller, swap.applicant, swap.decider)
}

serve(shiftApi.addShift, (form, caller) => {
  // The presence of the key decides, not its value: a form with shift_type is about a day duty,
  // one without it about a duty.
  const isDayDuty = 'shift_type' in form
  const decider = found(accountOf(form.by_user_id))
  // A turn is identified by duty, person and day. The day is the first ten characters of the span,
  // so "2024-05-06 18:00-2024-05-06 22:00" gives "2024-05-06".
  const find = (account: Account, span: string) =>
    (isDayDuty ? dayDutiesIn : dutiesIn)(caller).find(
      (duty) => same(duty.dutyId, form.beonduty_id) && duty.account === account && duty.day === span.slice(0, 10),
    )
  const [own, other] = [find(caller.account, form.active_time), find(decider, form.passive_time)]
  // Either turn may have gone to somebody else since the page was loaded; then no stored turn
  // matches person and day any more.
  if (!own || !other) throw new Refusal('值班安排已变化，请重新选择')
  demandPresence(caller, [own, other])
  // The turns found above go in as they are, not as copies, so that approval can exchange them in
  // place.
  file(caller, {
    orgId: Number(form.orgId),
    type: isDayDuty ? 2 : 1,
    decider,
    gives: form.active_time,
    gets: form.passive_time,
    turns: [own, other],
    reason: form.shift_reason,
    photos: isDayDuty ? [] : picturesIn(form.shift_image),
  })
})

serve(shiftApi.deleteDraloOaShift, ({ id }, caller) => {
  const swap = found(swapsIn(caller).find((swap) => same(swap.id, id)))
  if (swap.applicant !== caller.account) throw new Refusal('只有申请人可以撤销')
  if (swap.state !== 0) throw new Refusal('该申请已审批，不能撤销')
  // The swap was found in this same list, so indexOf finds it. With a copy it would be -1, and
  // splice would take out the last entry instead.
  swapsIn(caller).splice(swapsIn(caller).indexOf(swap), 1)
  // The mark belongs to the current decider, which the calls of swapsIn above have brought up to
  // date.
  unmark(caller, swap, swap.decider)
  notify(caller, swap.applicant, swap.decider)
})

// Deciding

function decide({ id, shift_state, check_remark }: SwapDecision, caller: Caller) {
  const swap = found(swapsIn(caller).find((swap) => same(swap.id, id)))
  if (swap.decider !== caller.account) throw new Refusal('您不是审批人，不能审批')
  if (swap.state !== 0) throw new Refusal('该申请已审批完毕')
  // Comes before the state is set, since it can refuse. The swap then goes on waiting, with its
  // mark in place, and can be decided again.
  if (shift_state === 1) carryOut(caller, swap)
  Object.assign(swap, { state: shift_state, remark: check_remark, decided: now() })
  unmark(caller, swap, caller.account)
  notify(caller, swap.applicant, swap.decider)
}
// Both requests run the same function. What is carried out depends on the stored swap, not on
// which of the two was called.
serve(shiftApi.approval, decide)
serve(shiftApi.checkShift, decide)

/**
 * Serves types 3 and 4 alike, as both days go through turnDay whichever of them was the day of
 * rest. It concerns the applicant's plan alone; the decider is a superior who merely approves.
 */
const moveDays = (visitor: Visitor, { applicant, gives, gets }: Swap) =>
  [gives, gets].forEach((day) => turnDay(visitor, applicant, day))

function carryOut(visitor: Visitor, swap: Swap) {
  const { applicant, decider, turns } = swap
  if (!turns) return moveDays(visitor, swap)
  const [own, other] = turns
  // The turns may have moved since filing. If two waiting swaps offer the same turn, agreeing to
  // the first gives it to another person, and the second is refused here.
  if (own.account !== applicant || other.account !== decider) throw new Refusal('值班安排已变化，不能再调换')
  // Checked when filing too, but leave may have been added in between.
  demandPresence(visitor, turns)
  // With the guard's turn on day 18 and the caretaker's on day 14, the caretaker ends up with day
  // 18 and the guard with day 14. Days and times stay on the turns; just the accounts change
  // places.
  exchange(own, other)
}

/** Nobody takes a turn on a day for which they have leave. */
function demandPresence(visitor: Visitor, [own, other]: [Duty, Duty]) {
  // Pairs each person with the day of the other's turn, the one they would take over. For days 18
  // and 14 above, the guard is checked for day 14 and the caretaker for day 18.
  for (const [{ account }, { day, orgId }] of [
    [own, other],
    [other, own],
  ]) {
    if (isOnLeave(visitor, account, orgId, day)) throw new Refusal(`${personOf(account).name}在${day}已请假，不能值班`)
  }
}

/**
 * Builds a counter for the given types. Because it reads through swapsIn, a request left behind by
 * someone who has gone counts for the superior who now decides it.
 */
const countTurns = (types: number[]) => (caller: Caller, orgId: number) =>
  swapsIn(caller).filter(
    (swap) => swap.orgId === orgId && swap.decider === caller.account && swap.state === 0 && types.includes(swap.type),
  ).length
// Types 3 and 4 share one number, just as getShiftList shows them in one list.
countWaiting('dutyTotal1', countTurns([3, 4]))
countWaiting('dutyTotal2', countTurns([1]))
countWaiting('dutyTotal3', countTurns([2]))

// The shift plan

const planIdOf = (account: Account): Id => personOf(account).id * 10

/** "0" is a working day, "1" one of rest. */
const stateOf = (caller: Caller, days: number) => (isRestDay(caller, caller.account, days) ? '1' : '0')

serve(shiftApi.getFutureFrequencyList, ({ org_id, start_time }, caller) => {
  if (!worksShifts(caller.account, org_id)) return { frequencyList: [], frequencyInfo: null }
  // The index starts at 0, so adding 1 gives tomorrow up to 20 days ahead; today cannot be chosen.
  const days = Array.from({ length: 20 }, (_, index) => ({
    frequency_time: dayFromNow(index + 1),
    frequency_state: stateOf(caller, index + 1),
  }))
  // Only days of the other kind are offered in exchange: for a working day "0" the days of rest
  // "1" remain. If start_time is not among the 20 days, given is undefined and the whole list
  // stays.
  const given = days.find(({ frequency_time }) => frequency_time === start_time)
  const { name, company, project, department, post } = wordsFor(caller.account, org_id)
  return {
    frequencyList: days.filter(({ frequency_state }) => frequency_state !== given?.frequency_state),
    frequencyInfo: {
      id: planIdOf(caller.account),
      user_name: name,
      frequency_name: '正常班',
      position_remark: project,
      work_time: '08:00~12:00 14:00~18:00',
      post_name: { org_name: company, pro_name: project, dept_name: department, post_name: post },
    },
  }
})

serve(shiftApi.addFrequencyShiftApply, (form, caller) => {
  // The first superior decides. Without one nobody could answer the request, so it is refused like
  // that of a post without shifts.
  const [decider] = superiorsOf(caller, caller.account, form.orgId)
  if (!decider || !worksShifts(caller.account, form.orgId)) throw new Refusal('您的岗位不排班')
  // No turns are passed, which is what makes carryOut move days instead of exchanging duties.
  file(caller, {
    orgId: Number(form.orgId),
    type: form.shift_type,
    decider,
    gives: form.active_time,
    gets: form.passive_time,
    reason: form.shift_reason,
    photos: picturesIn(form.shift_image),
  })
})

// Examples

const rowOf = (account: Account, type: number) => {
  // Runs while the module loads, so it has to stay below the constants it reaches through swapsIn
  // and rowFor, such as moveDays and planIdOf. The account may be on either side of the swap, but
  // the examples must contain one of that type, or rowFor fails on undefined.
  const caller = viewer(account)
  return rowFor(
    caller,
    swapsIn(caller).find((swap) => swap.type === type && [swap.applicant, swap.decider].includes(account))!,
  )
}
openWith({
  'pages/shift/shiftApplyList': { shift_type: 1 },
  'pages/shift/shiftDetail': { shiftInfo: rowOf('head', 2) },
  'pages/shift/shiftApply2': { shiftInfo: rowOf('head', 1) },
  'pages/shift/dutyList2': { shiftInfo: rowOf('head', 2) },
  'pages/shift/frequencyList3': { item: rowOf('caretaker', 4) },
  'pages/shift/frequencyApply': {
    timeInfo: { frequency_time: dayFromNow(3), frequency_state: 0 },
    frequencyInfo: { id: 10010, user_name: '王建军', frequency_name: '正常班', position_remark: '阳光花园' },
  },
})
