/** Reports of events and accidents. They climb from superior to superior, and end in what people get for them. */
import { nextId, numberFrom, same } from '../common.ts'
import { monthFromNow, now, on } from '../dates.ts'
import { mark, markOf, seenAs, unmark } from '../marks.ts'
import { accounts, inChargeFor, postIn, superiorsOf, worksFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { Refusal, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { impose } from '../staff/incentives.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** What somebody gets for an event */
export interface Handled {
  account: Account
  /** 1 reward, 2 punishment, 3 warning */
  kind: 1 | 2 | 3
  money: number
  isWarned: boolean
}

/** What a superior says to a report. While it waits, it holds whom those before have named. */
export interface Step {
  id: number
  by: Account
  /** 0 waits, 1 has instructed, 2 has only read it */
  state: 0 | 1 | 2
  time?: string
  words?: string
  people: Handled[]
}

export interface Report {
  id: number
  orgId: number
  projectId?: number
  reporter: Account
  filed: string
  /** 1 event, 2 accident */
  kind: 1 | 2
  name: string
  happened: string
  course: string
  photos: string[]
  videos: string[]
  handler?: string
  handling: string
  handlingPhotos: string[]
  responsible?: string
  lessons: string
  steps: Step[]
}

type Draft = Omit<Report, 'id' | 'filed' | 'steps'> & Partial<Report>

const stepFor = (by: Account, people: Handled[]): Step => ({ id: nextId(), by, state: 0, people })

const everyday: [name: string, course: string, handling: string, icon: string][] = [
  ['北门道闸被车辆刮碰', '业主倒车时刮到道闸杆，杆体弯曲。', '已更换道闸杆，费用由车主承担。', 'barricade'],
  ['2号楼大堂玻璃破裂', '大风将门吹合，左侧玻璃破裂，无人受伤。', '当场清理碎玻璃，拉起警戒线，次日更换。', 'door-open'],
  ['儿童乐园滑梯螺丝松动', '巡查时发现滑梯扶手晃动。', '停用半天，紧固全部螺丝后恢复使用。', 'wrench'],
  ['南门快递柜冒烟', '快递柜电源短路冒烟，无明火。', '切断电源，联系快递柜公司更换电源。', 'plug'],
]

export const reportsIn = perWorld((visitor): Report[] => {
  const report = (
    days: number,
    reporter: Account,
    draft: Pick<Report, 'name' | 'course' | 'handling'> & Partial<Report>,
  ): Report => ({
    id: 0,
    orgId: 12,
    projectId: 101,
    reporter,
    filed: on(-days, '17:20'),
    kind: 1,
    happened: on(-days, '15:05'),
    photos: [],
    videos: [],
    handlingPhotos: [],
    lessons: '加强日常巡查，发现隐患及时上报。',
    steps: [],
    ...draft,
  })
  const said = (by: Account, days: number, words: string, people: Handled[] = []): Step => ({
    ...stepFor(by, people),
    state: 1,
    time: on(-days, '09:30'),
    words,
  })
  const guardFined: Handled = { account: 'guard', kind: 2, money: 100, isWarned: true }
  const repairerRewarded: Handled = { account: 'repairer', kind: 1, money: 200, isWarned: false }

  const lift = report(1, 'caretaker', {
    kind: 2,
    name: '3号楼2单元电梯困人',
    course: '15:05 监控室接到电梯内报警，两名业主被困在五层和六层之间，其中一名是老人。',
    photos: [photoOf('elevator'), photoOf('users')],
    handler: '李伟',
    handling: '安抚业主并联系维保单位，15:28 开门救出，业主没有受伤。',
    handlingPhotos: [photoOf('wrench')],
    responsible: '电梯维保单位',
    lessons: '维保单位到场用了 20 分钟，应要求在小区内留人值守。',
  })
  lift.steps = [stepFor('manager', [])]
  const burst = report(3, 'repairer', {
    kind: 2,
    happened: on(-3, '04:20'),
    name: '地下车库消防水管爆裂',
    course: '凌晨管道接头爆裂，车库积水约 8 厘米，夜班巡查漏了这一点位。',
    photos: [photoOf('drop')],
    handling: '关闭阀门，抽水两小时，更换接头。',
    responsible: '孙海涛',
  })
  burst.steps = [said('manager', 2, '夜班没有按路线巡查，处罚 100 元。', [guardFined]), stepFor('head', [guardFined])]
  const storm = report(5, 'manager', {
    name: '暴雨中及时封堵车库入口',
    course: '暴雨预警后半小时内，雨水漫到车库坡道。',
    photos: [photoOf('cloud-rain')],
    handling: '李伟带人用沙袋封住入口，车库没有进水。',
  })
  storm.steps = [stepFor('head', [repairerRewarded])]
  // What it has led to stands among the fines already.
  const lastMonth = monthFromNow(-1)
  const gaps = report(0, 'guard', {
    filed: `${lastMonth}-17 18:10:00`,
    happened: `${lastMonth}-17 10:00:00`,
    name: '消防检查发现巡楼记录缺失',
    course: '消防检查时，1号楼有两天没有巡楼记录。',
    photos: [photoOf('clipboard-text')],
    handling: '当天补查全部楼层，消防设施正常。',
    responsible: '王建军',
  })
  gaps.steps = [
    {
      ...said('manager', 0, '巡楼记录漏填两次，经提醒后仍未补齐，处罚 50 元。', [
        { account: 'caretaker', kind: 2, money: 50, isWarned: false },
      ]),
      time: `${lastMonth}-18 16:40:00`,
    },
  ]
  const older = [0, 1, 2].flatMap((round) =>
    everyday.map(([name, course, handling, icon], index) => {
      const days = 40 + 30 * round + 6 * index
      const made = report(days, index % 2 ? 'caretaker' : 'guard', { name, course, handling, photos: [photoOf(icon)] })
      made.steps = [{ ...stepFor('manager', []), state: 2, time: on(1 - days, '08:40') }]
      return made
    }),
  )
  mark(visitor, burst, 'repairer', 'guard')
  mark(visitor, storm, 'repairer')
  return numberFrom(5301, [lift, burst, storm, gaps, ...older])
})

seenAs(5, (visitor, id) => reportsIn(visitor).find((report) => same(report.id, id)))

const last = ({ steps }: Report) => steps.at(-1)!
/** Who is rewarded, punished or warned, as things stand */
export const handledIn = (report: Report) => last(report).people
/** Whether that counts, as nobody is left who may change it */
export const isSettled = (report: Report) => last(report).state !== 0

/** Whoever leaves before they have said anything leaves that to their next superior. */
const ownerOf = (visitor: Visitor, { orgId }: Report, { by, state }: Step) => (state ? by : inChargeFor(visitor, by, orgId))
export const stepOf = (caller: Caller, report: Report) =>
  report.steps.findLast((step) => ownerOf(caller, report, step) === caller.account)

/** Whom somebody may reward, punish or warn, in a project or the whole company */
export const subordinatesIn = (caller: Caller, orgId: unknown, projectId?: unknown) =>
  accounts.filter(
    (account) =>
      worksFor(caller, account, orgId) &&
      superiorsOf(caller, account, orgId).includes(caller.account) &&
      (!projectId || same(postIn(account, orgId).projectId, projectId)),
  )

/**
 * What reports there are for somebody: 1 to instruct, 2 of their subordinates, 3 their own, 4 about them. What they have filed
 * themselves they find wherever it has happened, as the form lets them choose among their companies.
 */
export function reportsFor(caller: Caller, list: number, orgId?: unknown): Report[] {
  const { account } = caller
  const isMeant = (report: Report) => {
    if (list === 1) return !!stepOf(caller, report) && report.reporter !== account
    if (list === 2) return superiorsOf(caller, report.reporter, report.orgId).includes(account)
    if (list === 3) return report.reporter === account
    return handledIn(report).some((person) => person.account === account)
  }
  return reportsIn(caller)
    .filter((report) => (list > 2 || !orgId || same(report.orgId, orgId)) && isMeant(report))
    .toSorted((one, other) => other.filed.localeCompare(one.filed) || other.id - one.id)
}

/** Whether it waits for somebody's word, or others have said something since they have given it */
export const isOpen = (caller: Caller, report: Report) => stepOf(caller, report)?.state === 0 || !!markOf(caller, report)

/** What somebody has still to look at among the reports to instruct, their own, and those about them */
export function countReports(caller: Caller, orgId: unknown) {
  const unread = (list: number) => reportsFor(caller, list, orgId).filter((report) => markOf(caller, report)).length
  const open = reportsFor(caller, 1, orgId).filter((report) => isOpen(caller, report)).length
  return { toInstruct: open, own: unread(3), aboutThem: unread(4) }
}

export function fileReport(visitor: Visitor, draft: Draft, people: Handled[]) {
  const report: Report = { id: nextId(), filed: now(), steps: [], ...draft }
  const [boss] = superiorsOf(visitor, report.reporter, report.orgId)
  reportsIn(visitor).push(report)
  report.steps.push(stepFor(boss ?? report.reporter, people))
  if (boss) tell(visitor, report, report.reporter)
  else close(visitor, report, { state: 1 }) // Nobody stands above them.
}

/** A superior's word. It goes on to the next one, if they want that and there is one. */
export function instruct(caller: Caller, report: Report, words: string, people: Handled[], goesOn: boolean) {
  const { account } = caller
  demandTurn(caller, report)
  const [next] = goesOn ? superiorsOf(caller, account, report.orgId) : []
  if (!next) return close(caller, report, { by: account, state: 1, words, people })
  Object.assign(last(report), { by: account, state: 1, time: now(), words, people })
  report.steps.push(stepFor(next, people))
  tell(caller, report, account)
}

/** Who only reads a report agrees to what it says. Who has given their word reads what others have said since. */
export function read(caller: Caller, report: Report) {
  if (stepOf(caller, report)?.state === 0) close(caller, report, { by: caller.account, state: 2 })
  else unmark(caller, report, caller.account)
}

function demandTurn(caller: Caller, report: Report) {
  const step = last(report)
  if (step.state) throw new Refusal('该报告已批示')
  if (ownerOf(caller, report, step) !== caller.account) throw new Refusal('还没有轮到您批示')
}

function close(visitor: Visitor, report: Report, word: Partial<Step>) {
  const step = Object.assign(last(report), { time: now(), ...word })
  tell(visitor, report, step.by)
  for (const { account, kind, money } of step.people) {
    const reason = [report.name, step.words].filter(Boolean).join('：')
    impose(visitor, step.by, account, { orgId: report.orgId, kind, money, reason, photos: report.photos })
  }
}

/** Everybody whom a report concerns finds it unread, but for whoever has just changed it. */
function tell(visitor: Visitor, report: Report, by: Account) {
  const said = report.steps.filter(({ state }) => state).map((step) => step.by)
  const concerned = new Set([
    ...(said.length ? [report.reporter] : []),
    ...said,
    ...handledIn(report).map(({ account }) => account),
  ])
  unmark(visitor, report, by)
  mark(visitor, report, ...[...concerned].filter((account) => account !== by))
  notify(visitor, report.reporter, last(report).by, ...concerned)
}
