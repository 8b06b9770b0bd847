/*
 * Answers the app's requests about recurring work: listing and counting works, showing one,
 * starting a plan, reporting a work done and judging it as a superior. The data lives in the
 * store, and the handlers here translate between its plans and works and the fields the app
 * expects. Lists and details share rowFor, which detailOf extends. Requests that change plans or
 * works are checked first, and a Refusal is thrown before anything is altered.
 */
import type { CycleWorkDetail, CycleWorkRow } from '../../src/api/cycleplanApi.ts'
import { cycleplanApi } from '../../src/api/index.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { unmark } from '../marks.ts'
import { accountOfEmployee, employeesAt } from '../organisation.ts'
import { personOf, profileOf, wordsFor } from '../people.ts'
import { Refusal, serve, serveRecord, type Caller } from '../serve.ts'
import { currentForm } from './earlier.ts'
import {
  complete,
  cyclesIn,
  instruct,
  labelsOf,
  newsIn,
  openCyclesOf,
  periods,
  startPlan,
  stateOf,
  unreadFor,
  worksFor,
  type CycleWork,
} from './store.ts'

/**
 * The position of a name is the period number of a plan, 0 for day up to 4 for year, so the order
 * must match that of periods in the store.
 */
const dots = ['day', 'week', 'month', 'quarter', 'year']
const workOf = (caller: Caller, id: unknown) => found(cyclesIn(caller).works.find((work) => same(work.id, id)))

/**
 * newsIn yields undefined for a work that hasn't begun and may yield null for one without a mark;
 * both become 0 here.
 */
function rowFor(caller: Caller, work: CycleWork): CycleWorkRow {
  const { id, plan, start, end } = work
  return {
    id,
    cycleName: plan.name,
    cycleState: stateOf(work),
    redDot: newsIn(caller, work) ?? 0,
    executor: plan.executor,
    cycleStartTime: start,
    cycleOverTime: end,
    unitCyclePeriod: periods[plan.period],
    cyclePeriod: plan.windows.length,
    cycleContent: plan.content,
    first_record_images: plan.photos[0] ?? '',
  }
}

/**
 * cycleEndTime is when the work was refused, not when its time runs out, which rowFor gives as
 * cycleOverTime. Without photos the joined text is empty and becomes null.
 */
function detailOf(caller: Caller, work: CycleWork): CycleWorkDetail {
  const { plan, completion, grade, instructions } = work
  return {
    ...rowFor(caller, work),
    userName: personOf(plan.creator).name,
    beginTime: plan.created,
    cyclePositionText: plan.place,
    cycleImage: plan.photos.join(',') || null,
    cycleSpecific: JSON.stringify(plan.windows),
    cycleEndTime: work.refusal?.time,
    cycleCompletePersonName: completion && personOf(completion.by).name,
    cycleCompleteTime: completion?.time,
    cycleCompleteContent: completion?.text,
    label: labelsOf(caller, work),
    punishType: grade,
    cdoList: instructions.map(({ by, time, text }) => {
      const { name, department, post } = wordsFor(by, plan.orgId)
      return {
        instructions_user_id: personOf(by).id,
        instructions_user_name: name,
        head_portrait: profileOf(caller, by).portrait,
        dept_name: department,
        post_name: post,
        instructions_time: time,
        instructions_conten: text,
      }
    }),
  }
}

serve(cycleplanApi.getCycleWork, ({ cycleState, type, pageIndex, pageSize, orgId }, caller) => {
  const works = worksFor(caller, orgId, cycleState, type)
  // Pages count from 1: page 2 of size 10 takes the works at 10 to 19. The total is taken before
  // the cut, so 23 works make 3 pages.
  const page = works.slice((pageIndex - 1) * pageSize, pageIndex * pageSize)
  return {
    dataList: page.map((work) => rowFor(caller, work)),
    total: works.length,
    pages: Math.ceil(works.length / pageSize),
  }
})
serve(cycleplanApi.getCycleWorkDot, ({ cycleState, type, orgId }, caller) => {
  const unread = unreadFor(caller, orgId, cycleState, type)
  return Object.fromEntries(dots.map((dot, period) => [dot, unread.filter(({ plan }) => plan.period === period).length]))
})
serveRecord(cycleplanApi.getdetailData2, (segments, caller) => {
  // The path ends in the id and, after a slash, the red dot: "2301/1" opens work 2301 and clears
  // the caller's mark. With 0 or nothing there the mark stays. It is cleared before the detail is
  // built, so the answer reflects that.
  const [id, redDot] = segments.split('/')
  const work = workOf(caller, id)
  if (Number(redDot)) unmark(caller, work, caller.account)
  return detailOf(caller, work)
})

serve(cycleplanApi.getaddData, (form, caller) => {
  // Both generations of the form arrive here. cycleName tells the current one; the earlier one is
  // converted first, so the rest deals with one shape.
  const plan = 'cycleName' in form ? form : currentForm(form)
  const employee = accountOfEmployee(plan.cycleEmployeeId)
  const place = { dept_id: plan.cycleDeptId, post_id: plan.cyclePostId }
  // A named employee takes precedence over the department and post. Without an employee, everyone
  // found in that place becomes a doer; without a department too, the list is empty and the
  // request is refused.
  const doers = employee ? [employee] : plan.cycleDeptId ? employeesAt(caller, place).map(({ account }) => account) : []
  if (!doers.length) throw new Refusal('请选择执行人')
  // The first doer stands for all of them in the executor's words. The post and the name join in
  // only if they were chosen, and filter drops the gaps, giving for example "阳光花园-客服部-楼栋管家".
  const { project, company, department, post, name } = wordsFor(doers[0], plan.cycleOrgId)
  startPlan(caller, {
    orgId: Number(plan.cycleOrgId),
    projectId: Number(plan.cycleProId) || undefined,
    creator: caller.account,
    doers,
    executor: [project ?? company, department, plan.cyclePostId && post, employee && name].filter(Boolean).join('-'),
    name: plan.cycleName,
    place: plan.cyclePositionText,
    content: plan.cycleContent,
    photos: picturesIn(plan.cycleImage),
    period: plan.unitCyclePeriod,
    windows: JSON.parse(plan.cycleSpecific),
  })
})

serve(cycleplanApi.getcompleteData2, ({ id, cycleContent, cycleCompleteImages, publicity, publicity2 }, caller) => {
  const work = workOf(caller, id)
  // Any one of the doers may finish the work, but only once and not before its start. Being late
  // is no obstacle: stateOf then reports 4 instead of 2.
  if (!work.plan.doers.includes(caller.account)) throw new Refusal('该工作不由您完成')
  if (work.completion) throw new Refusal(`该工作已由${personOf(work.completion.by).name}完成`)
  if (now() < work.start) throw new Refusal('还没有到开始时间')
  const completion = { by: caller.account, time: now(), text: cycleContent, photos: picturesIn(cycleCompleteImages) }
  complete(caller, work, completion, { publicity, isReported: Number(publicity2) === 1 })
  // One completion settles the work for all doers, so the mark goes for each of them and not just
  // for the caller.
  unmark(caller, work, ...work.plan.doers)
  return 1
})

serve(cycleplanApi.punishCycleWork, ({ id, punishType, instructionsContent, punishImage }, caller) => {
  const work = workOf(caller, id)
  const photos = picturesIn(punishImage)
  // A grade other than 0 needs a picture as evidence; a plain comment doesn't.
  if (punishType && !photos.length) throw new Refusal('请上传图片')
  // Must come before the grade is set: instruct throws if the caller is no superior of a doer or
  // the work is unfinished, and the grade then stays untouched.
  instruct(caller, work, caller.account, instructionsContent, photos)
  work.grade = punishType
})

// Counts what the caller still has to do in the company and has already begun, leaving out missed
// works.
countBy('cycleCount', (caller, orgId) => openCyclesOf(caller, caller.account, orgId).length)
