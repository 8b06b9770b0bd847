/** Older swaps: for some days a colleague takes over all turns of a duty. */
import { reimApi } from '../../src/api/index.ts'
import type { OlderShift } from '../../src/api/reimApi.ts'
import { newestFirst } from '../approvals.ts'
import { isOnLeave } from '../attendance/days.ts'
import { found, nextId, numberFrom, same } from '../common.ts'
import { dayFromNow, now, on } from '../dates.ts'
import { openWith } from '../examples.ts'
import { employeesAt } from '../organisation.ts'
import { accountOf, personOf, postIn, type Account } from '../people.ts'
import { pageOf, Refusal, serve } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld } from '../worlds.ts'
import { ahead, dutiesIn, inCompany } from './store.ts'

/**
 * A request that the substitute takes over the applicant's turns of one duty. Filing only records
 * it; the turns change hands when the substitute agrees.
 */
interface Cover {
  id: number
  applicant: Account
  substitute: Account
  dutyId: number
  filed: string
  /**
   * Both days belong to the period. They are compared as text, which works because year, month and
   * day stand in that order with leading zeros.
   */
  first: string
  last: string
  remarks: string
  answer?: string
  /** 1 waits, 2 is agreed to, 3 refused. */
  state: number
}

/**
 * The shared values give each example duty 80 and state 1 unless it overrides them. The first
 * covers days 10 to 12, in which the guard has a single turn, on day 11, so agreeing moves just
 * that one.
 */
const coversIn = perWorld((): Cover[] => {
  const cover = { id: 0, dutyId: 80, state: 1 }
  return numberFrom(7501, [
    {
      ...cover,
      applicant: 'guard',
      substitute: 'caretaker',
      filed: on(-1, '10:20'),
      first: dayFromNow(10),
      last: dayFromNow(12),
      remarks: '回老家参加婚礼，请帮忙顶三天晚班。',
    },
    {
      ...cover,
      applicant: 'manager',
      substitute: 'head',
      dutyId: 81,
      filed: on(-2, '09:00'),
      first: dayFromNow(27),
      last: dayFromNow(27),
      remarks: '当天外出培训。',
    },
    {
      ...cover,
      applicant: 'caretaker',
      substitute: 'repairer',
      filed: on(-40, '18:05'),
      first: dayFromNow(-36),
      last: dayFromNow(-35),
      remarks: '孩子住院。',
      answer: '放心去吧。',
      state: 2,
    },
  ])
})

/**
 * The shift_ times are the days covered, while begin_time is the moment of filing.
 */
const rowOf = (cover: Cover): OlderShift => ({
  id: cover.id,
  user_name: personOf(cover.applicant).name,
  subs_people: personOf(cover.substitute).id,
  subs_people_name: personOf(cover.substitute).name,
  shift_begin_time: cover.first,
  shift_end_time: cover.last,
  begin_time: cover.filed,
  shift_remarks: cover.remarks,
  subs_remarks: cover.answer,
  shift_is_ok: cover.state,
})

serve(reimApi.getBeondutyList, ({ org_id }, caller) => {
  // One entry per duty, whatever the number of turns ahead. Which turn the Map keeps does not
  // matter, as just dutyId and name are read from it.
  const own = ahead(inCompany(dutiesIn(caller), org_id), caller.account).map((duty) => [duty.dutyId, duty] as const)
  return {
    datalist: [...new Map(own).values()].map(({ dutyId, name }) => ({
      id: dutyId * 10,
      beonduty_id: dutyId,
      beonduty_name: name,
      user_id: caller.person.id,
      org_id,
      project_id: postIn(caller.account, org_id).projectId ?? 0,
    })),
  }
})
serve(reimApi.getPeoplesList, ({ employee_org_id, employee_project_id }, caller) => ({
  datalist: employeesAt(caller, { org_id: employee_org_id, project_id: employee_project_id })
    .filter(({ account }) => account !== caller.account)
    .map(({ account, department, post }) => ({
      sys_user_id: personOf(account).id,
      employee_name: personOf(account).name,
      dept_name: department,
      post_name: post,
    })),
}))
serve(reimApi.addShift, (form, caller) => {
  // Looked up before anything is stored, so that a failure here leaves no half-made request
  // behind.
  const substitute = found(accountOf(form.subs_people))
  coversIn(caller).push({
    id: nextId(),
    applicant: caller.account,
    substitute,
    dutyId: Number(form.beonduty_id),
    filed: now(),
    first: form.shift_begin_time!,
    last: form.shift_end_time!,
    remarks: form.shift_remarks ?? '',
    state: 1,
  })
  notify(caller, caller.account, substitute)
})
serve(reimApi.getShiftList, ({ pageIndex, id }, caller) => {
  // Both sides see a request, the one who filed it and the one asked. An id narrows the list to
  // that request but never beyond these two.
  const own = coversIn(caller).filter(({ applicant, substitute }) => [applicant, substitute].includes(caller.account))
  return pageOf(newestFirst(own.filter((cover) => !id || same(cover.id, id))).map(rowOf), pageIndex)
})
serve(reimApi.updateShiftById, ({ id, shift_is_ok, subs_remarks }, caller) => {
  const cover = found(coversIn(caller).find((cover) => same(cover.id, id)))
  if (cover.substitute !== caller.account) throw new Refusal('只有替班人可以处理')
  if (cover.state !== 1) throw new Refusal('该申请已处理')
  // Any other answer is just recorded below and leaves the turns alone.
  if (shift_is_ok === 2) {
    const { first, last, substitute } = cover
    // Since ahead starts tomorrow, turns of today or earlier stay with the applicant even if they
    // lie within the period.
    const turns = ahead(dutiesIn(caller), cover.applicant, cover.dutyId).filter(({ day }) => first <= day && day <= last)
    // Leave is checked for all turns before the first one changes, so a refusal leaves the duties
    // and the request as they were.
    if (turns.some(({ orgId, day }) => isOnLeave(caller, substitute, orgId, day))) throw new Refusal('您在此期间已请假，不能替班')
    // These are the objects of the duty list itself, so setting the account is all it takes to
    // move a turn.
    for (const turn of turns) turn.account = substitute
  }
  Object.assign(cover, { state: shift_is_ok, answer: subs_remarks })
  notify(caller, cover.applicant, cover.substitute)
})

openWith({ 'pages/attendance/shift/shiftDetails': { id: 7502 } })
