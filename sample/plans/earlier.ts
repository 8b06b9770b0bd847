/** The earlier screens see the same plans and works, by other names and in states of their own. */
import type {
  CyclePlan,
  CycleTableDetail,
  CycleTableRow,
  EarlierCyclePlan,
  EarlierCycleWorkDetail,
  PlanWindow,
} from '../../src/api/cycleplanApi.ts'
import { cycleplanApi, organizationApi } from '../../src/api/index.ts'
import { found, same } from '../common.ts'
import { now } from '../dates.ts'
import { markOf, unmark } from '../marks.ts'
import { companyOf, personOf, projectOf, superiorsOf, wordsFor } from '../people.ts'
import { passUp, recordOf } from '../records/store.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import {
  concerns,
  cyclesIn,
  instruct,
  labelsOf,
  periods,
  restorePlan,
  stateOf,
  voidPlan,
  worksFor,
  type CycleWork,
  type Plan,
} from './store.ts'

/** 0 待完成, 1 超时待完成, 2 已完成, 3 超时完成 */
const earlierState = (work: CycleWork) => (work.refusal ? 3 : Math.min(stateOf(work), 3))

/**
 * Weekdays count from 1 for Monday, so 1 and 7 give "周一至周日". A quarter names the month within it,
 * a year the month of the calendar. Days and months of the calendar fall through to the plain
 * form, such as "00:00-23:59".
 */
function inWords(period: number, { startTime, endTime, startMonth, endMonth }: PlanWindow): string {
  if (period === 1) return `周${'一二三四五六日'[Number(startTime) - 1]}至周${'一二三四五六日'[Number(endTime) - 1]}`
  if (period === 3) return `第${startMonth}个月${startTime}号至第${endMonth}个月${endTime}号`
  return period === 4 ? `${startMonth}月${startTime}日至${endMonth}月${endTime}日` : `${startTime}-${endTime}`
}

/**
 * Names whoever completed the work, or the first doer while nobody has. The cycle_end fields with
 * person, time and reason describe a refusal; the regular end is cycle_over_time. Of the plan's
 * photos just the first is sent, while those of the completion are joined with "@".
 */
function workFace(caller: Caller, work: CycleWork): EarlierCycleWorkDetail {
  const { id, plan, start, end, completion, instructions, refusal } = work
  const creator = wordsFor(plan.creator, plan.orgId)
  const doer = wordsFor(completion?.by ?? plan.doers[0], plan.orgId)
  return {
    id,
    cycle_name: plan.name,
    cycle_state: earlierState(work),
    dot: Number(markOf(caller, work) !== null),
    user_name: creator.name,
    user_dept_name: creator.department,
    user_post_name: creator.post,
    employee_name: doer.name,
    dept_name: doer.department,
    post_name: doer.post,
    org_name: doer.company,
    pro_name: projectOf(plan.projectId)?.name,
    cycle_start_time: start,
    cycle_over_time: end,
    cycle_content: plan.content,
    cycle_position_text: plan.place,
    cycle_image: plan.photos[0] ?? null,
    unit_cycle_period: periods[plan.period],
    cycle_period: plan.windows.length,
    cycle_specific: plan.windows.map((window) => inWords(plan.period, window)).join(','),
    cycle_end_person_name: refusal && personOf(refusal.by).name,
    cycle_end_time: refusal?.time,
    cycle_end_reason: refusal?.reason,
    cycle_complete_time: completion?.time,
    cycle_complete_content: completion?.text,
    cycle_complete_images: completion?.photos.join('@'),
    labelList: labelsOf(caller, work),
    instructions: instructions.length,
  }
}

/**
 * The result is the scope that concerns and worksFor take: 0 for the caller, 1 for direct
 * subordinates, 2 for all. levelAll wins if both are set.
 */
const scopeOf = ({ level, levelAll }: { level?: unknown; levelAll?: unknown }) => (levelAll ? 2 : level ? 1 : 0)

serve(cycleplanApi.getbecompletedData, (query, caller) => {
  // These are the list states of worksFor: 2 done, 1 missed, 0 to do. If both flags are set,
  // already wins.
  const state = query.already ? 2 : query.notCompletes ? 1 : 0
  // A missing search text becomes the empty string, which every name includes, so nothing is
  // filtered out.
  const works = worksFor(caller, query.org_id, state, scopeOf(query)).filter(({ plan }) =>
    plan.name.includes(query.searchData ?? ''),
  )
  const page = pageOf(works, query.pageIndex)
  // Taken from the works of this page before they are turned into faces, because markOf needs the
  // work itself.
  const checkIdList = page.datalist.filter((work) => markOf(caller, work)).map(({ id }) => id)
  return { ...page, datalist: page.datalist.map((work) => workFace(caller, work)), checkIdList }
})
serve([cycleplanApi.getdetailData, organizationApi.getcycleDetail], ({ id }, caller) =>
  workFace(caller, found(cyclesIn(caller).works.find((work) => same(work.id, id)))),
)
serve(cycleplanApi.addInstructions, ({ id, instructions, reporting }, caller) => {
  const work = found(cyclesIn(caller).works.find((work) => same(work.id, id)))
  // Comes first because it throws if the caller is no superior or the work is unfinished; then
  // nothing is passed up and the mark stays.
  instruct(caller, work, caller.account, instructions ?? '', [])
  // Kind 2 with the work's id is how the store files a completed work, so the same pair finds its
  // record again.
  const record = recordOf(caller, 2, work.id)
  if (record && reporting === '2') passUp(caller, record, caller.account)
  unmark(caller, work, caller.account)
})

// Plans

const planOf = (caller: Caller, id: unknown) => found(cyclesIn(caller).plans.find((plan) => same(plan.id, id)))
/**
 * The creator and the creator's superiors in that company may void or restore a plan; the doers as
 * such may not.
 */
const mayVoid = ({ creator, orgId }: Plan, caller: Caller) =>
  [creator, ...superiorsOf(caller, creator, orgId)].includes(caller.account)

/**
 * Voiding and restoring are kept separately, so a restored plan still shows who voided it last and
 * why.
 */
function planFace(caller: Caller, plan: Plan): CycleTableDetail & CycleTableRow {
  const { voiding, restoring } = plan
  // Works still to come are left out: with one for today and one for tomorrow, today's decides the
  // state. A plan of which nothing has begun counts as 0.
  const latest = cyclesIn(caller).works.filter((work) => work.plan === plan && work.start <= now())
  // Sorted by start because the order of the store is no order in time: its examples list
  // tomorrow's round before yesterday's.
  const current = latest.toSorted((one, other) => one.start.localeCompare(other.start)).at(-1)
  const { name, department, post } = wordsFor(plan.doers[0], plan.orgId)
  return {
    id: plan.id,
    cycle_name: plan.name,
    cycle_state: current ? earlierState(current) : 0,
    state: Number(!!plan.isVoid),
    invalid: mayVoid(plan, caller),
    unit_cycled_period: periods[plan.period],
    unit_cycle_period: periods[plan.period],
    cycle_period: plan.windows.length,
    user_name: personOf(plan.creator).name,
    begin_time: plan.created,
    employee_name: name,
    dept_name: department,
    post_name: post,
    org_name: companyOf(plan.orgId)?.orgName,
    cycle_content: plan.content,
    discard_person_name: voiding && personOf(voiding.by).name,
    cycle_discard_time: voiding?.time,
    cycle_discard_reason: voiding?.reason,
    recover_person_name: restoring && personOf(restoring.by).name,
    cycle_recover_time: restoring?.time,
    cycle_recover_reason: restoring?.reason,
  }
}

serve(cycleplanApi.getsurfaceData, (query, caller) => {
  const scope = scopeOf(query)
  // In the caller's own scope, plans the caller has created are listed too, even if others do the
  // work. In the wider scopes only the doers count.
  const plans = cyclesIn(caller)
    .plans.filter((plan) => same(plan.orgId, query.org_id) && plan.name.includes(query.searchData ?? ''))
    .filter((plan) => concerns(plan, caller, scope) || (!scope && plan.creator === caller.account))
  // startPlan appends, so reversing puts the newest first. toReversed works on a copy.
  const page = pageOf(plans.toReversed(), query.pageIndex)
  return { ...page, datalist: page.datalist.map((plan) => planFace(caller, plan)) }
})
serve(cycleplanApi.getdetailData1, ({ id }, caller) => planFace(caller, planOf(caller, id)))
serve(organizationApi.getrejectionReason, (change, caller) => {
  const plan = planOf(caller, change.id)
  if (!mayVoid(plan, caller)) throw new Refusal('您不能更改该计划')
  // Refuses a change that has already happened: voiding (2) a void plan compares true with true,
  // restoring a valid one false with false. This catches a screen that shows an outdated state.
  if (!!plan.isVoid === (change.operation === 2)) throw new Refusal('计划状态已变化，请刷新后再试')
  // The two directions carry their reason in different fields; a missing one is stored as empty
  // text.
  if (change.operation === 2) voidPlan(caller, plan, caller.account, change.cycle_discard_recover_reason ?? '')
  else restorePlan(caller, plan, caller.account, change.reason ?? '')
})

/** What the earlier form asks for, as the current one would: its one window reaches from one time to another. */
export function currentForm(form: EarlierCyclePlan): CyclePlan {
  // The position in periods is the number, so "月" gives 2. An unknown or missing word gives -1,
  // which is raised to 0, a daily plan.
  const unitCyclePeriod = Math.max(periods.indexOf(form.unit_cycled_period ?? ''), 0)
  // Without a start the plan begins now, and without an end the window closes at its start.
  const start = form.cycle_start_time ?? now()
  const end = form.cycle_end_time ?? start
  // A daily plan keeps the hour and minute, so 08:30:00 becomes "08:30". Otherwise the day of the
  // month is taken, at most 28, since a 31st would roll over into the next month where there is
  // none.
  const timeOf = (time: string) => (unitCyclePeriod ? String(Math.min(Number(time.slice(8, 10)), 28)) : time.slice(11, 16))
  // Passing through Number drops the leading zero, so "05" becomes "5". Periods other than the
  // year get null.
  const monthOf = (time: string) => (unitCyclePeriod === 4 ? String(Number(time.slice(5, 7))) : null)
  const window = { name: 0, startTime: timeOf(start), endTime: timeOf(end), startMonth: monthOf(start), endMonth: monthOf(end) }
  return {
    cycleOrgId: form.org_id!,
    cycleProId: form.project_id,
    userId: form.user_id,
    cycleName: form.cycle_name ?? '',
    cyclePositionText: '',
    cycleDeptId: form.work_chooseperson_dept_id!,
    cyclePostId: form.work_chooseperson_post_id,
    cycleEmployeeId: form.work_chooseperson_employee_id,
    unitCyclePeriod,
    cyclePeriod: '1',
    cycleSpecific: JSON.stringify([window]),
    cycleContent: form.cycle_job_content ?? '',
    cycleImage: null,
  }
}
