/** Work that somebody arranges for an employee. */
import { nextId, numberFrom, same } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { countInHand } from '../leaving.ts'
import { mark } from '../marks.ts'
import { inChargeFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { bringRecords, putOnRecord, type Wish } from '../records/store.ts'
import { notify } from '../sockets.ts'
import { fine, type Incentive } from '../staff/incentives.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** One person's part in a piece of work. Whoever takes it over gets a part of their own, with the same pid. */
export interface Work {
  id: number
  pid: number
  orgId: number
  projectId?: number
  arranger: Account
  executor: Account
  name: string
  place: string
  content: string
  photos: string[]
  arranged: string
  start: string
  end: string
  isAccepted: boolean
  completion?: { time: string; text: string; photos: string[] }
  /** On the earlier screens the arranger has to agree. */
  refusal?: { time: string; reason: string; isRequest?: boolean }
  /** Another time limit, for which the earlier screens ask the arranger */
  wish?: { time: string; start: string | null; end: string | null }
  handedOn?: { time: string; reason: string }
  /** By the arranger, or by whoever has ended it on the earlier screens */
  cancellation?: { time: string; reason: string; endedBy?: Account }
  /** One for what became of the work, and one for how it was done */
  fine?: Fine
  grade?: Fine
  instruction?: { time: string; text: string; by: Account }
}

interface Fine {
  /** By which `charges` names it */
  type: number
  reason: string
  /** What the executor pays */
  entry: Incentive
}
const charges = ['', '虚假完成', '超时完成', '拒绝任务', '完成未达标', '超时未完成']

export type NewWork = Pick<
  Work,
  'orgId' | 'projectId' | 'arranger' | 'executor' | 'name' | 'place' | 'content' | 'photos' | 'start' | 'end'
>

const newWork = (work: NewWork & Partial<Work>): Work => ({
  id: nextId(),
  pid: nextId(),
  arranged: now(),
  isAccepted: false,
  ...work,
})

const [wall, tree, car, lamp] = ['wall', 'tree', 'car', 'lamp'].map(photoOf)

const earlierWork = [
  ['张贴灭蚊消杀通知', '各单元大厅', '提前两天张贴，写明时间和注意事项。', '已张贴 24 张。'],
  ['回访上月报修业主', '客服中心', '电话回访，记录满意度。', '回访 31 户，2 户未接通。'],
  ['清点活动室桌椅', '社区活动室', '清点数量，登记损坏的桌椅。', '桌 12 张、椅 46 把，损坏 3 把。'],
  ['协助居委会登记六十岁以上独居老人的联系方式和紧急联系人', '一期、二期', '上门登记，注意保密。', '登记 18 户。'],
  ['更换宣传栏玻璃', '南门宣传栏', '联系供应商更换，注意安全。', '玻璃已更换。'],
  ['整理业主档案', '档案室', '按楼栋归档，补齐缺页。', '1 至 4 号楼已归档。'],
  ['检查楼道灭火器', '一期全部楼栋', '检查压力和有效期。', '两具压力不足，已报工程部。'],
  ['布置亲子活动场地', '中心花园', '搭帐篷、拉横幅，活动后恢复原状。', '场地已恢复。'],
  ['发放门禁卡', '客服中心', '核对身份后发放。', '发放 26 张。'],
] as const

const allWorkIn = perWorld((visitor): Work[] => {
  const work = (executor: Account, name: string, place: string, content: string, more: Partial<Work> = {}) =>
    newWork({
      orgId: 12,
      projectId: 101,
      arranger: 'manager',
      executor,
      name,
      place,
      content,
      photos: [],
      start: on(0, '08:00'),
      end: on(2, '18:00'),
      ...more,
    })
  const past = (days: number) => ({
    arranged: on(-days - 2, '09:10'),
    start: on(-days - 1, '08:00'),
    end: on(-days, '18:00'),
    isAccepted: true,
  })
  const works = numberFrom(2001, [
    work('caretaker', '清理楼道杂物', '一期1号楼、2号楼', '清理楼道内堆放的纸箱和旧家具，提前一天张贴通知。', {
      photos: [wall],
      arranged: minutesAgo(35),
    }),
    work('caretaker', '核对业主车辆信息', '南门岗亭', '按登记表核对车牌，补录缺少的电话。', {
      arranged: minutesAgo(190),
      isAccepted: true,
    }),
    work('caretaker', '张贴停水通知', '各单元大厅', '二次供水水箱清洗，停水 4 小时。', past(1)),
    work('repairer', '检修地下车库照明', '二期地下车库', '更换不亮的灯管，检查应急照明。', {
      photos: [car],
      arranged: minutesAgo(80),
    }),
    work('repairer', '修剪中心花园绿篱', '中心花园', '修剪绿篱，清运枝叶。', {
      ...past(3),
      completion: { time: on(-3, '15:40'), text: '已修剪 120 米，枝叶已清运。', photos: [tree] },
    }),
    work('caretaker', '更新公告栏', '二期大厅', '换上新的消防知识海报。', {
      ...past(6),
      completion: { time: on(-5, '10:05'), text: '海报已更换。', photos: [wall] },
      instruction: { time: on(-5, '14:20'), text: '下次注意时间。', by: 'manager' },
    }),
    work('guard', '值守北门施工通道', '北门', '引导施工车辆，登记进出。', {
      ...past(2),
      isAccepted: false,
      end: on(1, '18:00'),
      refusal: { time: on(-2, '11:30'), reason: '当天要参加消防演练。' },
    }),
    work('manager', '准备业主大会材料', '物业中心会议室', '汇总上半年收支，准备投影。', {
      arranger: 'head',
      arranged: minutesAgo(300),
    }),
    work('caretaker', '检查夜间门岗交接记录', '北门岗亭', '抽查本周记录，缺项补签。', {
      orgId: 31,
      projectId: 301,
      arranger: 'head',
      arranged: minutesAgo(60),
    }),
    ...earlierWork.map(([name, place, content, report], index) =>
      work('caretaker', name, place, content, {
        ...past(8 + 3 * index),
        completion: {
          time: on(-8 - 3 * index, index % 4 ? '16:20' : '19:05'),
          text: report,
          photos: index % 2 ? [] : [wall, tree],
        },
      }),
    ),
  ])
  works.push(
    work('repairer', '更换二期路灯', '二期主干道', '巡查发现 6 盏路灯不亮，全部换成 LED 灯。', {
      id: 2051,
      ...past(0),
      completion: { time: on(-1, '16:30'), text: '更换二期主干道路灯 6 盏，全部改为 LED 灯。', photos: [lamp] },
    }),
  )
  works.forEach((work) => (work.pid = work.id + 500))
  for (const work of works) if (stateOf(work) === 0) mark(visitor, work, work.executor)
  return works
})

/**
 * 0 待接单, 1 待完成, 2 超时待完成, 3 已完成, 4 超时完成, 5 已改派, 6 超时未完成, 7 已取消, 8 拒绝任务. What nobody has
 * accepted in time can't be done any more.
 */
export function stateOf({ cancellation, handedOn, refusal, completion, isAccepted, end }: Work): number {
  if (cancellation) return 7
  if (handedOn) return 5
  if (refusal) return 8
  if (completion) return completion.time > end ? 4 : 3
  if (now() > end) return isAccepted ? 2 : 6
  return isAccepted ? 1 : 0
}

/** What somebody had arranged before they left is their next superior's to follow. Whoever it was for can't do it any more. */
export function workIn(visitor: Visitor): Work[] {
  const works = allWorkIn(visitor)
  for (const work of works) if (!work.completion) work.arranger = inChargeFor(visitor, work.arranger, work.orgId)
  return works
}
/** What somebody still has to do in a company */
export const openWorkOf = (visitor: Visitor, account: Account, orgId: unknown) =>
  workIn(visitor).filter((work) => same(work.orgId, orgId) && work.executor === account && stateOf(work) < 3)
countInHand('work', '工作安排', (...whose) => openWorkOf(...whose).length)

/** Everybody's part in a piece of work, the first one's first */
export const partsOf = (visitor: Visitor, pid: unknown) => workIn(visitor).filter((work) => same(work.pid, pid))

export function arrange(visitor: Visitor, form: NewWork & Partial<Work>): Work {
  const work = newWork(form)
  workIn(visitor).push(work)
  tell(visitor, work, work.executor)
  return work
}

function recordFor(
  { id, orgId, projectId, executor, name, place }: Work,
  { time, text, photos }: NonNullable<Work['completion']>,
) {
  const work = { kind: 1, sourceId: id, orgId, projectId, worker: executor, name, place }
  return { ...work, content: text, photos, completed: time }
}
bringRecords((visitor) => workIn(visitor).flatMap((work) => (work.completion ? recordFor(work, work.completion) : [])))

export function complete(visitor: Visitor, work: Work, text: string, photos: string[], wish: Wish = {}) {
  work.completion = { time: now(), text, photos }
  putOnRecord(visitor, recordFor(work, work.completion), wish)
  tell(visitor, work, work.arranger)
}

export function refuse(visitor: Visitor, work: Work, reason: string, isRequest = false) {
  work.refusal = { time: now(), reason, isRequest }
  tell(visitor, work, work.arranger)
}

function tell(visitor: Visitor, work: Work, whom: Account) {
  mark(visitor, work, whom)
  notifyAllIn(visitor, work)
}

const notifyAllIn = (visitor: Visitor, { pid }: Work) =>
  notify(visitor, ...partsOf(visitor, pid).flatMap(({ arranger, executor }) => [arranger, executor]))

export function accept(visitor: Visitor, work: Work) {
  work.isAccepted = true
  notifyAllIn(visitor, work)
}

export function instruct(visitor: Visitor, work: Work, text: string, grade?: Fine) {
  work.instruction = { time: now(), text, by: work.arranger }
  work.grade = grade
  tell(visitor, work, work.executor)
}

export function cancel(visitor: Visitor, work: Work, reason: string, endedBy?: Account) {
  work.cancellation = { time: now(), reason, endedBy }
  tell(visitor, work, endedBy === work.executor ? work.arranger : work.executor)
}

/** Whoever cancels work that was handed on means all of it, also what has become of it since. */
export function cancelAll(visitor: Visitor, { pid }: Work, reason: string) {
  for (const part of partsOf(visitor, pid)) if (stateOf(part) !== 7) cancel(visitor, part, reason)
}

export function wishForTime(visitor: Visitor, work: Work, start: string | null, end: string | null) {
  work.wish = { time: now(), start, end }
  tell(visitor, work, work.arranger)
}

/** Gives the work to somebody else, with another time limit. */
export function handOn(visitor: Visitor, work: Work, to: Pick<Work, 'executor' | 'start' | 'end'>, reason: string): Work {
  work.handedOn = { time: now(), reason }
  tell(visitor, work, work.executor)
  const { pid, orgId, projectId, arranger, name, place, content, photos } = work
  return arrange(visitor, { pid, orgId, projectId, arranger, name, place, content, photos, ...to })
}

/** The arranger punishes the executor. */
export function punish(visitor: Visitor, work: Work, type: number, reason: string | null = '', photos: string[] = []): Fine {
  const { orgId, arranger, executor, name } = work
  const charge = `${charges[type]}（${name}）`
  const entry = fine(visitor, arranger, executor, {
    orgId,
    money: 50,
    reason: reason ? `${charge}：${reason}` : charge,
    photos,
  })
  return { type, reason: reason ?? '', entry }
}
