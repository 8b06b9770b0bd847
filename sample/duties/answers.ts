/*
 * Answers the app's requests about duties and day duties. At load each handler is registered
 * through serve; on a request it takes the caller's list from dutiesIn or dayDutiesIn, which first
 * hand on the turns of people who have left, narrows it by company, person or duty and renames the
 * fields for the app. Confirming and punishing write onto the duty object itself, and rosterRow
 * and stateOf read completion and punishment back from there. An id here means a single turn, a
 * dutyId the duty that several people share.
 */
import type { RosterDuty } from '../../src/api/administrApi.ts'
import { administrApi, shiftApi } from '../../src/api/index.ts'
import type { DayDuty as OwnDayDuty } from '../../src/api/shiftApi.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { accountOf, personOf, postIn, superiorsOf, wordsFor, type Account } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { fine } from '../staff/incentives.ts'
import { ahead, dayDutiesIn, dutiesIn, inCompany, stateOf, waitsFor, type DayDuty, type Duty } from './store.ts'

// Duties, as swaps see them

const partners = (duties: Duty[], dutyId: unknown, caller: Caller) => {
  // Past turns count too, since the list is not cut down with ahead. The Set then names a
  // colleague once, however many turns they have.
  const others = duties.filter((duty) => same(duty.dutyId, dutyId) && duty.account !== caller.account)
  const accounts = [...new Set(others.map(({ account }) => account))]
  return { datalist: accounts.map((account) => ({ user_id: personOf(account).id, user_name: personOf(account).name })) }
}

serve(shiftApi.getDutyList, ({ org_id }, caller) => {
  // The Map keeps one entry per dutyId: a caretaker with turns in 7 and 14 days, both of duty 80,
  // gets 80 once. A turn of today is missing, as ahead starts tomorrow.
  const own = ahead(inCompany(dutiesIn(caller), org_id), caller.account).map(({ dutyId, name }) => [dutyId, name] as const)
  return { datalist: [...new Map(own)].map(([id, beonduty_name]) => ({ id, beonduty_name })) }
})
serve(shiftApi.startTimeList, ({ beonduty_id, user_id }, caller) => ({
  datalist: ahead(dutiesIn(caller), found(accountOf(user_id)), beonduty_id).map(({ day, from, to }) => ({
    time1: `${day} ${from}~${to}`,
    go_time: `${day} ${from}`,
    out_time: `${day} ${to}`,
  })),
}))
serve(shiftApi.getApplyChangeEmployee, ({ beonduty_id }, caller) => partners(dutiesIn(caller), beonduty_id, caller))

const ownDayDuty = ({ id, dutyId, name, place, content, day, from, to }: DayDuty): OwnDayDuty => ({
  id,
  duty_id: dutyId,
  duty_name: name,
  duty_place: place,
  duty_cont: content,
  duty_time: day,
  go_time: from,
  down_time: to,
})
/**
 * Looks a day duty up by the id of the turn, not by dutyId, and leaves a missing one to found. It
 * does not check whose duty it is, so handlers that change something must do that themselves.
 */
const dayDutyOf = (caller: Caller, id: unknown) => found(dayDutiesIn(caller).find((duty) => same(duty.id, id)))

serve(shiftApi.getDraloOaDutyByUserId, ({ org_id }, caller) => ({
  datalist: ahead(inCompany(dayDutiesIn(caller), org_id), caller.account).map(ownDayDuty),
}))
serve(shiftApi.getDutyInfo, ({ id }, caller) => ownDayDuty(dayDutyOf(caller, id)))
// The duty_id sent here is matched against the id of a turn; the shared dutyId is then read from
// that turn to find the colleagues.
serve(shiftApi.getDutyUserList, ({ duty_id }, caller) => partners(dayDutiesIn(caller), dayDutyOf(caller, duty_id).dutyId, caller))
// The turns of the person asked about, earliest first, without one that falls on start_time
// itself.
serve(shiftApi.getDutyFutureList, ({ user_id, beonduty_id, start_time }, caller) => ({
  datalist: ahead(dayDutiesIn(caller), found(accountOf(user_id)), beonduty_id)
    .filter(({ day }) => day !== start_time)
    .map(ownDayDuty),
}))

// The roster of day duties

function rosterRow(caller: Caller, duty: DayDuty): RosterDuty {
  // The same row serves the roster and the details. Without a completion or punishment their
  // fields stay undefined and punish is 0. The dot is 1 just for the caller's own duty in state 5
  // or 6, so one duty gives different rows to different callers.
  const { id, orgId, name, place, content, account, day, from, to, completion, punishment } = duty
  const words = wordsFor(account, orgId)
  return {
    id,
    ry_id: id * 10,
    duty_name: name,
    duty_place: place,
    duty_cont: content,
    duty_type: 2,
    duty_bag_time: day,
    go_time: from,
    down_time: to,
    duty_state: stateOf(duty),
    dot: Number(waitsFor(caller.account)(duty)),
    dept_name: words.department,
    post_name: words.post,
    user_name: words.name,
    duty_rt_time: completion?.time,
    remark: completion?.text,
    picture: completion?.photos.join(','),
    punish: punishment ? 1 : 0,
    duty_punish_type: punishment?.type,
    punish_content: punishment?.reason,
    duty_punish: punishment?.fine.money,
    duty_image_prove: punishment?.fine.images,
  }
}

serve(administrApi.dutyDayList, ({ pageIndex, org_id, pro_id, employee_user_id, chaType }, caller) => {
  // With chaType 1 the caller sees their own duties, and the project and employee filters are
  // ignored. Otherwise they see those of people they are a superior of, and an empty filter lets
  // everyone through.
  const isMeant = (account: Account) =>
    chaType === 1
      ? account === caller.account
      : superiorsOf(caller, account, org_id).includes(caller.account) &&
        (!pro_id || same(postIn(account, org_id).projectId, pro_id)) &&
        (!employee_user_id || accountOf(employee_user_id) === account)
  const isAhead = (duty: DayDuty) => stateOf(duty) === 4
  // Duties that have begun come first, latest day on top, then those ahead, nearest day on top:
  // days -1, 0, 3 and 6 come out as 0, -1, 3, 6. Testing one alone for the direction is enough,
  // because the first term has already parted the two groups.
  const rows = dayDutiesIn(caller)
    .filter(({ account, orgId }) => same(orgId, org_id) && isMeant(account))
    .toSorted(
      (one, other) => Number(isAhead(one)) - Number(isAhead(other)) || (isAhead(one) ? -1 : 1) * other.day.localeCompare(one.day),
    )
    .map((duty) => rosterRow(caller, duty))
  // Counted over all rows before paging, so the number does not depend on the page asked for.
  return { ...pageOf(rows, pageIndex), count1: rows.filter(({ dot }) => dot).length }
})
serve(administrApi.getdutyDayById, ({ id }, caller) => rosterRow(caller, dayDutyOf(caller, id)))
serve(administrApi.zrXgDuty, ({ id, remark, picture }, caller) => {
  const duty = dayDutyOf(caller, id)
  if (duty.account !== caller.account) throw new Refusal('只能确认自己的值日')
  if (stateOf(duty) === 4) throw new Refusal('还没有到值日时间')
  // The time stored here decides between states 2 and 3. For a duty until 18:00, 18:00:30 is still
  // on time and 18:01 is late.
  duty.completion = { time: now(), text: remark, photos: picturesIn(picture) }
  notify(caller, duty.account)
  return 1
})
serve(administrApi.getMoneyPush, ({ id, duty_punish_type, punish_content, duty_image_prove }, caller) => {
  const duty = dayDutyOf(caller, id)
  // Judged in the company of the duty itself, not in one named by the request.
  if (!superiorsOf(caller, duty.account, duty.orgId).includes(caller.account)) throw new Refusal('只有上级可以处罚')
  if (duty.punishment) throw new Refusal('该值日已处罚过')
  const charge = { 3: '值日未达标', 4: '虚假值日' }[duty_punish_type]
  // The fine is made while the new object is being built, so if that throws, the duty stays
  // unpunished. The returned fine is kept because rosterRow reads its money and images.
  duty.punishment = {
    type: duty_punish_type,
    reason: punish_content,
    fine: fine(caller, caller.account, duty.account, {
      orgId: duty.orgId,
      money: 20,
      reason: `${charge}（${duty.day} ${duty.name}）：${punish_content}`,
      photos: picturesIn(duty_image_prove),
    }),
  }
})

/**
 * Counts the caller's own day duties in state 5 or 6. The request below and the counter duetCount
 * share it, so both show the same number.
 */
const countWaitingFor = (caller: Caller, company: unknown) =>
  dayDutiesIn(caller).filter((duty) => same(duty.orgId, company) && waitsFor(caller.account)(duty)).length
serve(administrApi.getDurtRedInfo, ({ org_id }, caller) => ({ data: countWaitingFor(caller, org_id) }))
countBy('duetCount', countWaitingFor)
