/*
 * Answers the requests about arranged work: lists, counts, details, and what arranger and executor
 * do to it. A request names its work by a key. `workOf` finds it among the works of the caller's
 * world, and `ownWork` also checks role and state before a function of the store changes it. For
 * reading, `rowFor` builds one broad row, over which `earlierFace` lays the fields of the earlier
 * screens. States aren't stored but worked out by `stateOf` on each call, so they can change with
 * the clock alone.
 */
import type { TimeLimit, WorkArrangementRow, WorkEvent, WorkKey, WorkQuery } from '../../src/api/arrangementApi.ts'
import { arrangementApi, arrangementApi1, organizationApi } from '../../src/api/index.ts'
import { dateTimeText, parseDate } from '../../src/common/dates.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { markOf, unmark } from '../marks.ts'
import { accountOfEmployee } from '../organisation.ts'
import { personOf, profileOf, wordsFor, worksFor, type Account } from '../people.ts'
import { passUp, recordOf } from '../records/store.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { earlierFace, isInEarlierList } from './earlier.ts'
import {
  accept,
  arrange,
  cancel,
  cancelAll,
  complete,
  handOn,
  instruct,
  openWorkOf,
  partsOf,
  punish,
  refuse,
  stateOf,
  wishForTime,
  workIn,
  type Work,
} from './store.ts'

/** By the work and its record, or by the record's id alone */
const workOf = (caller: Caller, key: WorkKey) => {
  // Whether `pid` is there decides, not its value, which is never compared. Once work is handed on
  // several parts share one pid, so the part has to be found by its own id.
  const id = 'pid' in key ? key.work_detail_id : key.id
  return found(workIn(caller).find((work) => same(work.id, id)))
}

/** The work, if the caller is the one who may do this, and its state still permits it */
function ownWork(caller: Caller, key: WorkKey, role: 'arranger' | 'executor', ...states: number[]): Work {
  // Role comes before state, so somebody else's caller learns nothing of how far the work is. A
  // state can lapse while a screen is open: work in 0 turns to 6 once its end has passed, and a
  // request that permits only 0 is then refused.
  const work = workOf(caller, key)
  if (work[role] !== caller.account) throw new Refusal(role === 'arranger' ? '只有安排人可以操作' : '该工作不是安排给您的')
  if (!states.includes(stateOf(work))) throw new Refusal('工作状态已变化，请刷新后再试')
  return work
}

/**
 * One row serves lists and details, so a value may appear under several names. `by` fills what
 * concerns the arranger and `to` what concerns the executor, both in the company of the work.
 */
function rowFor(caller: Caller, work: Work): WorkArrangementRow {
  const { id, pid, orgId, projectId, arranger, executor, completion, refusal, cancellation, fine, grade, instruction } = work
  const by = wordsFor(arranger, orgId)
  const to = wordsFor(executor, orgId)
  // Stays undefined until there is an instruction, and the approver's fields with it.
  const approver = instruction && wordsFor(instruction.by, orgId)
  const state = stateOf(work)
  // Rounded down to whole minutes and never below 0, so overdue work shows no time left. With 3000
  // minutes left the row says 2 days, 2 hours and 0 minutes: 3000 / 1440 gives 2, and the
  // remaining 120 minutes are 2 hours.
  const minutesLeft = Math.max(0, Math.floor((parseDate(work.end).getTime() - Date.now()) / 60_000))
  return {
    id,
    pid,
    work_detail_id: id,
    org_id: orgId,
    project_id: projectId,
    org_name: by.company,
    project_name: to.project,
    work_name: work.name,
    work_position_text: work.place,
    work_content: work.content,
    work_images: work.photos.join(','),
    begin_time: work.arranged,
    work_start_time: work.start,
    work_end_time: work.end,
    days: Math.floor(minutesLeft / 1440),
    hours: Math.floor((minutesLeft % 1440) / 60),
    minutes: minutesLeft % 60,
    work_state: state,
    isReassignment: [0, 1, 2, 8].includes(state),
    dot: markOf(caller, work) !== null,
    labelList: [...(instruction ? ['已批示'] : []), ...(recordOf(caller, 1, id)?.isReported ? ['已汇报'] : [])],

    user_id: personOf(arranger).id,
    user_name: by.name,
    employee_name: by.name,
    userDeptNames: [by.department],
    work_employee_info: [to.project ?? to.company, to.department, to.post].join('-'),
    work_chooseperson_employee_name: to.name,
    work_chooseperson_dept_name: to.department,
    work_chooseperson_post_name: to.post,
    user_dept_name: by.department,
    user_post_name: by.post,
    employee_names: to.name,
    dept_names: to.department,
    post_names: to.post,

    work_complete_time: completion?.time,
    work_complete_content: completion?.text,
    work_complete_images: completion?.photos.join(','),
    work_refuse_time: refusal?.time,
    work_refuse_reason: refusal?.reason,
    work_cancel_time: cancellation?.time,
    work_cancel_reason: cancellation?.reason,

    punishment_type: grade?.type,
    timeout_punishment_money: grade?.entry.money,
    punishment_time: grade?.entry.filed,
    punishment_reason: grade?.reason,
    punishment_image: grade?.entry.images.replaceAll(',', ';'),
    work_punish_type: fine?.type,
    work_punish_money: fine?.entry.money,
    work_punish_time: fine?.entry.filed,
    work_punish_reason: fine?.reason,
    work_punish_image: fine?.entry.images.replaceAll(',', ';'),

    instructions: instruction?.text,
    instructions_time: instruction?.time,
    approver_name: approver?.name,
    approver_head_portrait: instruction && profileOf(caller, instruction.by).portrait,
    approver_dept_name: approver?.department,
    approver_post_name: approver?.post,
  }
}

// Lists and details

const isThere = (work: Work, orgId: unknown) => same(work.orgId, orgId)

/** Of all lists only the one of the current screens asks for a state and neither for a name nor for what to review. */
const isCurrentList = (query: WorkQuery) => 'work_state' in query && !('work_name' in query) && !('iAudit' in query)

serve(arrangementApi.getTableData, (query, caller) => {
  // The two kinds of list number states differently: the current one compares with `stateOf`, the
  // others go through `isInEarlierList`.
  const isCurrent = isCurrentList(query)
  const role = query.user_idS ? 'executor' : 'arranger'
  const isAsked = (work: Work) =>
    isCurrent
      ? work[role] === caller.account && (query.work_state == null || stateOf(work) === query.work_state)
      : isInEarlierList(caller, work, query)
  const works = workIn(caller)
    .filter((work) => isThere(work, query.org_id) && isAsked(work))
    .toSorted((one, other) => other.arranged.localeCompare(one.arranged))
  // `earlierFace` is spread last so that its `work_state` and `dot` replace those of `rowFor`. The
  // current list keeps the numbers of `stateOf`.
  return pageOf(
    works.map((work) => ({ ...rowFor(caller, work), ...(!isCurrent && earlierFace(caller, work)) })),
    query.pageIndex,
  )
})

const countOwn = (caller: Caller, orgId: unknown) => openWorkOf(caller, caller.account, orgId).length
/** What the arranger has to give to somebody else, as the executor has refused or left */
const countStranded = (caller: Caller, orgId: unknown) =>
  workIn(caller).filter((work) => {
    // Refused work counts until it is handed on or cancelled, since `stateOf` looks at both before
    // the refusal. Open work, in 0 to 2, counts only if its executor no longer works for the
    // company.
    if (!isThere(work, orgId) || work.arranger !== caller.account) return false
    return stateOf(work) === 8 || (stateOf(work) < 3 && !worksFor(caller, work.executor, work.orgId))
  }).length

serve(arrangementApi.getWorkDotList, ({ org_id }, caller) => ({
  datalist: [
    { name: '我的', count: countOwn(caller, org_id) },
    { name: '我安排的', count: countStranded(caller, org_id) },
  ],
}))
countBy('workCount', (caller, orgId) => countOwn(caller, orgId) + countStranded(caller, orgId))

serve([arrangementApi.getDetailsData, organizationApi.getWorkDetail], (key, caller) => {
  const work = workOf(caller, key)
  const record = { ...rowFor(caller, work), ...(!('pid' in key) && earlierFace(caller, work)) }
  // Seeing the details clears the caller's mark. The row has to be built first, as its dots are
  // read from that same mark.
  unmark(caller, work, caller.account)
  return record
})

/** 5 改派, 7 取消, 8 拒绝 */
function eventsOf(caller: Caller, work: Work): WorkEvent[] {
  // Only refusal, handing on and cancelling become events; a completion or an instruction doesn't.
  const { orgId, arranger, executor, refusal, handedOn, cancellation, fine } = work
  const event = (account: Account, time: string, more: Partial<WorkEvent> & { work_state: number }): WorkEvent => {
    const { name, company, project, department, post } = wordsFor(account, orgId)
    return {
      head_portrait: profileOf(caller, account).portrait,
      user_name: name,
      update_time: time,
      org_name: company,
      project_name: project,
      user_dept_name: department,
      user_post_name: post,
      ...more,
    }
  }
  // A fine has no event of its own. Its fields go along with the handing on or the cancelling for
  // which it was imposed.
  const punished = fine && {
    punishment_type: fine.type,
    punishment_reason: fine.reason,
    timeout_punishment_money: fine.entry.money,
  }
  // The order is fixed, not sorted by time. A part that was handed on and later cancelled with the
  // rest shows only the handing on, so that it doesn't appear with two endings.
  return [
    refusal && event(executor, refusal.time, { work_state: 8, work_refuse_reason: refusal.reason }),
    handedOn && event(arranger, handedOn.time, { work_state: 5, reassignment_reason: handedOn.reason, ...punished }),
    cancellation && !handedOn && event(arranger, cancellation.time, { work_state: 7, ...punished }),
  ].filter((event) => !!event)
}
serve(arrangementApi.getDetailsDataList, ({ pid }, caller) => ({
  datalist: partsOf(caller, pid).flatMap((work) => eventsOf(caller, work)),
}))

// What people do with it

/** Within some minutes, hours, days or months, or from one time to another */
function limitOf({ time_type, timeNumber, timeType2 }: TimeLimit, start?: string | null, end?: string | null) {
  // Type 2 takes both times as given, compares them as text and refuses equal ones. Other types
  // count from now.
  if (Number(time_type) === 2) {
    if (!start || !end || start >= end) throw new Refusal('请选择正确的开始时间和结束时间')
    return { start, end }
  }
  // A number of 0 is refused like a missing one.
  if (!timeNumber) throw new Refusal('请选择完成时限')
  // Minutes in each unit, where a month is 30 days and an unknown unit counts as days. A
  // `timeNumber` of 3 with unit 2 gives 3 * 60 = 180 minutes, so the work ends three hours from
  // now.
  const minutes = { 1: 1, 2: 60, 3: 1440, 4: 43_200 }[timeType2] ?? 1440
  return { start: now(), end: dateTimeText(new Date(Date.now() + timeNumber * minutes * 60_000)) }
}

function executorOf(employeeId: unknown): Account {
  const executor = accountOfEmployee(employeeId)
  if (!executor) throw new Refusal('请选择被安排人')
  return executor
}

serve(arrangementApi.addWork, (form, caller) => {
  // The executor and the time limit are checked while the argument is being built, so a form that
  // is refused leaves no work behind.
  arrange(caller, {
    orgId: Number(form.org_id),
    projectId: Number(form.project_id) || undefined,
    arranger: caller.account,
    executor: executorOf(form.work_chooseperson_employee_id),
    name: form.work_name,
    place: form.work_position_text,
    content: form.work_content,
    photos: picturesIn(form.work_images),
    ...limitOf(form, form.start_time, form.end_time),
  })
})

// Only state 0 may be accepted, so a second acceptance, or one after the end has passed, is
// refused.
serve(arrangementApi1.getupdateAccepted, (key, caller) => accept(caller, ownWork(caller, key, 'executor', 0)))

serve(arrangementApi.updateWork, (change, caller) => {
  // 4 completes, 5 cancels the whole work, 1 asks for another time limit. Whatever remains ends,
  // cancels or refuses a single part.
  if (change.operation === 4) {
    const { work_complete_content, work_complete_images } = change
    // The earlier screens know no acceptance.
    const work = ownWork(caller, change, 'executor', 0, 1, 2)
    complete(caller, work, work_complete_content, picturesIn(work_complete_images), {
      ...change,
      publicity: change.work_complete_publicity,
    })
  } else if (change.operation === 5) {
    // A part already handed on, in state 5, is permitted too, because `cancelAll` reaches the
    // parts that came after it.
    const work = ownWork(caller, change, 'arranger', 0, 1, 2, 5, 8)
    // Looks at everybody's part: if the person who took the work over has completed it, the first
    // part can't be cancelled either.
    if (partsOf(caller, work.pid).some(({ completion }) => completion)) throw new Refusal('该工作已完成，不能取消')
    // The type is an index into the store's `charges`: 3 if the executor had refused, otherwise 5.
    // Only this part carries the fine, though all parts are cancelled.
    if (change.punishment === '1') work.fine = punish(caller, work, work.refusal ? 3 : 5, change.punishment_reason)
    cancelAll(caller, work, change.work_cancel_reason)
  } else if (change.operation === 1) {
    const { work_updatetime_starttime: start, work_updatetime_endtime: end } = change
    // The limit itself stays as it is; the wish is only noted and the arranger told.
    wishForTime(caller, ownWork(caller, change, 'executor', 0, 1, 2), start, end)
  } else {
    // Whoever is both arranger and executor acts as arranger. Whoever is neither is taken for the
    // executor here and then refused by `ownWork`.
    const role = workOf(caller, change).arranger === caller.account ? 'arranger' : 'executor'
    // The arranger may also close what has lapsed (6) or was refused (8).
    const work = ownWork(caller, change, role, 0, 1, 2, ...(role === 'arranger' ? [6, 8] : []))
    // Naming who ended it makes `earlierState` give 4 instead of 5. In the refusal below,
    // operation 2 marks a request, which the earlier screens show as 1, waiting for the arranger.
    if ('work_end_person' in change) cancel(caller, work, change.work_end_reason ?? '', caller.account)
    else if (role === 'arranger') cancel(caller, work, change.work_refuse_reason ?? '')
    else refuse(caller, work, change.work_refuse_reason ?? '', change.operation === 2)
  }
  return { msg: '操作成功' }
})

serve(arrangementApi.updateWorks, (change, caller) => {
  // To the earlier screens, work that nobody has accepted in time still waits.
  const work = ownWork(caller, change, 'arranger', 0, 1, 2, 6, 8)
  // Executor and limit are settled before the fine, so a form that is refused costs nobody money.
  const executor = executorOf(change.work_chooseperson_employee_id)
  const limit = limitOf(change, change.work_start_time, change.work_end_time)
  if (change.punishment === '1') work.fine = punish(caller, work, work.refusal ? 3 : 5, change.punishment_reason)
  // The old part goes to state 5 and keeps its fine. The new executor gets a part not yet
  // accepted, under the same pid.
  handOn(caller, work, { executor, ...limit }, change.reassignment_reason ?? '')
  return { msg: '改派成功' }
})

serve(arrangementApi1.getapproveWithPunishWOrk, ({ id, work_detail_id, ...word }, caller) => {
  // The `id` sent here is passed on as `pid`, so that `workOf` goes by `work_detail_id`.
  const work = ownWork(caller, { pid: id, work_detail_id }, 'arranger', 3, 4)
  // `instruct` overwrites instruction and grade, so a second one would lose the first fine.
  if (work.instruction) throw new Refusal('该工作已批示过')
  // From the form's choice to an index into `charges`. Choice 1 gives 0, which is falsy and means
  // no fine, as does an unknown choice; 3 gives 4.
  const type = { 1: 0, 2: 1, 3: 4 }[word.punishment]
  instruct(
    caller,
    work,
    word.instructions,
    type ? punish(caller, work, type, word.punishment_reason, picturesIn(word.punishment_image)) : undefined,
  )
  const record = recordOf(caller, 1, work.id)
  if (record && word.reporting === '1') passUp(caller, record, caller.account)
  // Clears the caller's own mark, while `instruct` has set one for the executor.
  unmark(caller, work, caller.account)
  return { msg: '批示成功' }
})
