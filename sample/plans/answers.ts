import type { CycleWorkDetail, CycleWorkRow } from '../../src/api/cycleplanApi.ts'
import { cycleplanApi } from '../../src/api/index.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { markOf, unmark } from '../marks.ts'
import { accountOfEmployee, employeesAt } from '../organisation.ts'
import { personOf, profileOf, superiorsOf, wordsFor } from '../people.ts'
import { Refusal, serve, serveRecord, type Caller } from '../serve.ts'
import { complete, cyclesIn, startPlan, stateOf, unreadFor, worksFor, type CycleWork } from './store.ts'

const periods = ['日', '周', '月', '季', '年']
const dots = ['day', 'week', 'month', 'quarter', 'year']
const workOf = (caller: Caller, id: unknown) => found(cyclesIn(caller).works.find((work) => same(work.id, id)))

function rowFor(caller: Caller, work: CycleWork): CycleWorkRow {
  const { id, plan, start, end } = work
  return {
    id,
    cycleName: plan.name,
    cycleState: stateOf(work),
    redDot: markOf(caller, work) ?? 0,
    executor: plan.executor,
    cycleStartTime: start,
    cycleOverTime: end,
    unitCyclePeriod: periods[plan.period],
    cyclePeriod: plan.windows.length,
    cycleContent: plan.content,
    first_record_images: plan.photos[0] ?? '',
  }
}

function detailOf(caller: Caller, work: CycleWork): CycleWorkDetail {
  const { plan, completion, grade, instructions } = work
  return {
    ...rowFor(caller, work),
    userName: personOf(plan.creator).name,
    beginTime: plan.created,
    cyclePositionText: plan.place,
    cycleImage: plan.photos.join(',') || null,
    cycleSpecific: JSON.stringify(plan.windows),
    cycleCompletePersonName: completion && personOf(completion.by).name,
    cycleCompleteTime: completion?.time,
    cycleCompleteContent: completion?.text,
    cycleCompleteImages: completion?.photos.join(','),
    label: instructions.length ? ['已批示'] : completion ? ['已汇报'] : [],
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
  const [id, redDot] = segments.split('/')
  const work = workOf(caller, id)
  if (Number(redDot)) unmark(caller, work, caller.account)
  return detailOf(caller, work)
})

serve(cycleplanApi.getaddData, (form, caller) => {
  if (!('cycleName' in form)) throw new Refusal('示例后台还没有早期页面的操作')
  const place = { dept_id: form.cycleDeptId, post_id: form.cyclePostId }
  const employee = accountOfEmployee(form.cycleEmployeeId)
  const doers = employee ? [employee] : employeesAt(caller, place).map(({ account }) => account)
  if (!doers.length) throw new Refusal('请选择执行人')
  const { project, company, department, post, name } = wordsFor(doers[0], form.cycleOrgId)
  startPlan(caller, {
    orgId: Number(form.cycleOrgId),
    projectId: Number(form.cycleProId) || undefined,
    creator: caller.account,
    doers,
    executor: [project ?? company, department, form.cyclePostId && post, employee && name].filter(Boolean).join('-'),
    name: form.cycleName,
    place: form.cyclePositionText,
    content: form.cycleContent,
    photos: picturesIn(form.cycleImage),
    period: form.unitCyclePeriod,
    windows: JSON.parse(form.cycleSpecific),
  })
})

serve(cycleplanApi.getcompleteData2, ({ id, cycleContent, cycleCompleteImages, publicity }, caller) => {
  const work = workOf(caller, id)
  if (!work.plan.doers.includes(caller.account)) throw new Refusal('该工作不由您完成')
  if (work.completion) throw new Refusal(`该工作已由${personOf(work.completion.by).name}完成`)
  if (now() < work.start) throw new Refusal('还没有到开始时间')
  complete(caller, work, caller.account, cycleContent, picturesIn(cycleCompleteImages), Number(publicity) === 1)
  unmark(caller, work, ...work.plan.doers)
  return 1
})

serve(cycleplanApi.punishCycleWork, ({ id, punishType, instructionsContent, punishImage }, caller) => {
  const work = workOf(caller, id)
  const isSuperior = work.plan.doers.some((doer) => superiorsOf(doer, work.plan.orgId).includes(caller.account))
  if (!isSuperior) throw new Refusal('只有上级可以批示')
  if (!work.completion) throw new Refusal('该工作还没有完成')
  const photos = picturesIn(punishImage)
  if (punishType && !photos.length) throw new Refusal('请上传图片')
  work.grade = punishType
  work.instructions.push({ by: caller.account, time: now(), text: instructionsContent, photos })
})

countBy('cycleCount', (caller, orgId) => worksFor(caller, orgId, 0, 0).length)
