/** Plans for work that comes again and again, and the pieces of work that they bring. */
import type { PlanWindow } from '../../src/api/cycleplanApi.ts'
import { dateText } from '../../src/common/dates.ts'
import { nextId, numberFrom, same } from '../common.ts'
import { now, on } from '../dates.ts'
import { countInHand } from '../leaving.ts'
import { mark, markOf, seenAs, unmark } from '../marks.ts'
import { holdersOf, superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { bringRecords, putOnRecord, recordOf, type Wish } from '../records/store.ts'
import { Refusal, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export interface Plan {
  id: number
  orgId: number
  projectId?: number
  creator: Account
  /** Whoever of them is the first does the work. */
  doers: Account[]
  /** Their post, or one person, in words */
  executor: string
  name: string
  place: string
  content: string
  photos: string[]
  created: string
  /** 0 日, 1 周, 2 月, 3 季, 4 年 */
  period: number
  windows: PlanWindow[]
  isVoid?: boolean
  /** Who has voided it last, and who restored it */
  voiding?: Decision
  restoring?: Decision
}

interface Decision {
  by: Account
  time: string
  reason: string
}

export interface CycleWork {
  id: number
  plan: Plan
  start: string
  end: string
  completion?: { by: Account; time: string; text: string; photos: string[] }
  /** 0 正常, 1 未达标, 2 虚假完成 */
  grade?: number
  instructions: { by: Account; time: string; text: string; photos: string[] }[]
  /** Why nobody will do it */
  refusal?: Decision
}

export const periods = ['日', '周', '月', '季', '年']

type NewPlan = Omit<Plan, 'id' | 'created' | 'isVoid' | 'voiding' | 'restoring'>

/** From when to when a window lies in the period that is running */
export function spanOf(period: number, { startTime, endTime, startMonth, endMonth }: PlanWindow): [start: string, end: string] {
  if (period === 0) return [on(0, String(startTime)), on(0, String(endTime))]
  const today = new Date()
  const [year, month] = [today.getFullYear(), today.getMonth()]
  const dayOf = (time: unknown, within: unknown) => {
    if (period === 1) return new Date(year, month, today.getDate() - ((today.getDay() + 6) % 7) + Number(time) - 1)
    const first = { 2: month, 3: month - (month % 3) + Number(within) - 1 }[period] ?? Number(within) - 1
    return new Date(year, first, Number(time))
  }
  return [`${dateText(dayOf(startTime, startMonth))} 00:00:00`, `${dateText(dayOf(endTime, endMonth))} 23:59:59`]
}

const [broom, drop, flame] = ['broom', 'drop', 'fire-extinguisher'].map(photoOf)

const everythingIn = perWorld((visitor) => {
  const plan = (
    doer: Account,
    executor: string,
    name: string,
    place: string,
    period: number,
    content: string,
    photo: string,
  ): Plan => ({
    id: 0,
    orgId: 12,
    projectId: 101,
    creator: 'manager',
    doers: [doer],
    executor,
    name,
    place,
    content,
    photos: [photo],
    created: on(-90, '09:00'),
    period,
    windows: [{ name: 0, startTime: 1, endTime: 7, startMonth: null, endMonth: null }],
  })
  const lobby: Plan = {
    ...plan('caretaker', '阳光花园-客服部-楼栋管家', '大厅巡检', '一期各单元大厅', 0, '检查照明、门禁和卫生，拍照留存。', broom),
    windows: [{ name: 0, startTime: '00:00', endTime: '23:59', startMonth: null, endMonth: null }],
  }
  const pumps = plan(
    'repairer',
    '阳光花园-工程部-水电维修工',
    '水泵房巡检',
    '地下水泵房',
    1,
    '记录压力表读数，检查有无渗漏。',
    drop,
  )
  const fire = plan('guard', '阳光花园-秩序部-巡逻岗', '灭火器检查', '二期各楼层', 1, '检查压力和有效期，补齐封条。', flame)
  const night = plan(
    'caretaker',
    '阳光花园-客服部-楼栋管家',
    '地下车库消防通道、配电房及设备间夜间安全巡查',
    '一期、二期地下车库及各设备间',
    4,
    '沿巡查路线逐一检查，发现杂物、漏水或异响立即上报并拍照。',
    broom,
  )
  night.windows = [{ name: 0, startTime: '1', endTime: '31', startMonth: '1', endMonth: '12' }]
  const [start, end] = spanOf(night.period, night.windows[0])
  const plans = numberFrom(2201, [lobby, pumps, fire, night])

  const work = (plan: Plan, first: number, last = first, more: Partial<CycleWork> = {}): CycleWork => ({
    id: 0,
    plan,
    start: on(first, '00:00'),
    end: on(last, '23:59'),
    instructions: [],
    ...more,
  })
  const done = (plan: Plan, days: number, text: string): Partial<CycleWork> => ({
    completion: { by: plan.doers[0], time: on(days, '10:25'), text, photos: plan.photos },
  })
  const works = numberFrom(2301, [
    work(lobby, 0),
    work(pumps, -2, 4),
    work(fire, -2, 4),
    work(lobby, 1),
    work(lobby, -1),
    work(pumps, -9, -3, { refusal: { by: 'repairer', time: on(-5, '08:20'), reason: '水泵返厂维修，本周无法巡检。' } }),
    work(lobby, -2, -2, done(lobby, -2, '大厅正常，3单元灯已报修。')),
    work(lobby, -3, -3, done(lobby, -2, '昨天调休，今天补查。')),
    work(fire, -9, -3, {
      ...done(fire, -5, '全部合格。'),
      grade: 1,
      instructions: [{ by: 'manager', time: on(-4, '17:10'), text: '5号楼有两具过期，请重新检查。', photos: [flame] }],
    }),
    work(night, 0, 0, { start, end }),
    // Neither on the day for which the caretaker had leave, nor on those of rest
    ...[-4, -5, -7, -9, -10, -11, -12, -13, -14, -16].map((day) => work(lobby, day, day, done(lobby, day, '一切正常。'))),
  ])
  for (const work of works.filter(({ completion }) => !completion)) {
    const isMissed = stateOf(work) === 1
    mark(visitor, work, ...work.plan.doers, ...(isMissed ? superiorsOf(visitor, work.plan.doers[0], 12) : []))
  }
  return { plans, works }
})

/** Plans go on without those who have left, at worst with their superior. */
export function cyclesIn(visitor: Visitor) {
  const cycles = everythingIn(visitor)
  for (const plan of cycles.plans) plan.doers = holdersOf(visitor, plan.doers, plan.orgId)
  return cycles
}

seenAs(2, (visitor, id) => cyclesIn(visitor).works.find((work) => work.id === Number(id)))

/** 0 待完成, 1 未完成, 2 已完成, 4 超时已完成 */
export function stateOf({ end, completion }: CycleWork): number {
  if (completion) return completion.time > end ? 4 : 2
  return now() > end ? 1 : 0
}

/** What somebody still has to do in a company, as far as its time has come */
export const openCyclesOf = (visitor: Visitor, account: Account, orgId: unknown) =>
  cyclesIn(visitor).works.filter(
    (work) => same(work.plan.orgId, orgId) && work.plan.doers.includes(account) && stateOf(work) === 0 && work.start <= now(),
  )
countInHand('work', '循环计划', (...whose) => openCyclesOf(...whose).length)

const timeOf = ({ completion, start }: CycleWork) => completion?.time ?? start

/** Work that is to do (0), missed (1) or done (2), of the caller (0), direct subordinates (1) or all (2) */
export function worksFor(caller: Caller, orgId: unknown, listState: unknown, scope: unknown): CycleWork[] {
  const works = cyclesIn(caller)
    .works.filter(({ plan }) => same(plan.orgId, orgId) && concerns(plan, caller, scope))
    .filter((work) => Math.min(stateOf(work), 2) === Number(listState))
    .toSorted((one, other) => timeOf(one).localeCompare(timeOf(other)))
  return Number(listState) ? works.reverse() : works
}

/** Whether a plan is work for somebody themselves (0), for a direct subordinate (1) or any (2) */
export const concerns = ({ doers, orgId }: Plan, caller: Caller, scope: unknown): boolean =>
  doers.some((doer) => {
    const superiors = superiorsOf(caller, doer, orgId)
    return [doer, superiors[0], superiors.find((superior) => superior === caller.account)][Number(scope)] === caller.account
  })

/** What waits for nobody yet isn't news. */
export const newsIn = (caller: Caller, work: CycleWork) => (work.start <= now() ? markOf(caller, work) : undefined)
export const unreadFor = (caller: Caller, orgId: unknown, listState: number, scope: number) =>
  worksFor(caller, orgId, listState, scope).filter((work) => newsIn(caller, work))

/** A new plan brings its first works at once. */
export function startPlan(visitor: Visitor, form: NewPlan): Plan {
  const plan = { id: nextId(), created: now(), ...form }
  cyclesIn(visitor).plans.push(plan)
  bringWorks(visitor, plan)
  return plan
}

/** The works of the period that is running, as far as they aren't over or there already */
function bringWorks(visitor: Visitor, plan: Plan) {
  const { works } = cyclesIn(visitor)
  for (const window of plan.windows) {
    const [start, end] = spanOf(plan.period, window)
    if (end < now() || works.some((work) => work.plan === plan && work.start === start)) continue
    const work: CycleWork = { id: nextId(), plan, start, end, instructions: [] }
    works.push(work)
    mark(visitor, work, ...plan.doers)
  }
  notify(visitor, ...plan.doers)
}

/** Nobody has to do the work of a plan that is void. */
export function voidPlan(visitor: Visitor, plan: Plan, by: Account, reason: string) {
  Object.assign(plan, { isVoid: true, voiding: { by, time: now(), reason } })
  const { works } = cyclesIn(visitor)
  const dropped = works.filter((work) => work.plan === plan && stateOf(work) === 0)
  for (const work of dropped) unmark(visitor, work, ...plan.doers)
  works.splice(0, works.length, ...works.filter((work) => !dropped.includes(work)))
  notify(visitor, ...plan.doers)
}

export function restorePlan(visitor: Visitor, plan: Plan, by: Account, reason: string) {
  Object.assign(plan, { isVoid: false, restoring: { by, time: now(), reason } })
  bringWorks(visitor, plan)
}

function recordFor({ id, plan }: CycleWork, { by, time, text, photos }: NonNullable<CycleWork['completion']>) {
  const { orgId, projectId, name, place } = plan
  return { kind: 2, sourceId: id, orgId, projectId, worker: by, name, place, content: text, photos, completed: time }
}
bringRecords((visitor) => cyclesIn(visitor).works.flatMap((work) => (work.completion ? recordFor(work, work.completion) : [])))

export function complete(
  visitor: Visitor,
  work: CycleWork,
  completion: NonNullable<CycleWork['completion']>,
  wish: Wish & { isReported: boolean },
) {
  work.completion = completion
  putOnRecord(visitor, { ...recordFor(work, completion), isReported: wish.isReported }, wish)
  notify(visitor, ...work.plan.doers)
}

export const labelsOf = (visitor: Visitor, { id, instructions }: CycleWork) => [
  ...(instructions.length ? ['已批示'] : []),
  ...(recordOf(visitor, 2, id)?.isReported ? ['已汇报'] : []),
]

/** A superior's word on finished work */
export function instruct(visitor: Visitor, work: CycleWork, by: Account, text: string, photos: string[]) {
  const { doers, orgId } = work.plan
  if (!doers.some((doer) => superiorsOf(visitor, doer, orgId).includes(by))) throw new Refusal('只有上级可以批示')
  if (!work.completion) throw new Refusal('该工作还没有完成')
  work.instructions.push({ by, time: now(), text, photos })
  notify(visitor, ...doers)
}
