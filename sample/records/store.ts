/** Finished work: what superiors hear of it, and what owners may see once whoever handles this in the project agrees. */
import { maskPhone } from '../../src/common/texts.ts'
import { nextId, numberFrom } from '../common.ts'
import { now, past } from '../dates.ts'
import { roomAt } from '../estates.ts'
import { spaces } from '../fees/store.ts'
import { mark, seenAs, unmark } from '../marks.ts'
import { inChargeFor, projectOf, superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export interface Publicity {
  id: number
  /** 1 工作安排, 2 循环计划, 3 工作记录, 4 公区报修, 5 公区报事 */
  kind: number
  name: string
  projectId: number
  worker: Account
  content: string
  photos: string[]
  completed: string
  /** The longest period for which owners see it: 0 none yet, 1 日, 2 周, 3 月, 4 年 */
  period: number
  published?: string
}

/** Who decides in each project. 翠湖苑 has nobody yet. */
const handlers: Record<number, Account | undefined> = { 101: 'manager', 301: 'head' }
export function handlerIn(visitor: Visitor, projectId: unknown): Account | undefined {
  const handler = handlers[Number(projectId)]
  return handler && inChargeFor(visitor, handler, projectOf(projectId)!.orgId)
}

/** The handler, and who stands above them */
export function mayPublish(caller: Caller, projectId: number): boolean {
  const handler = handlerIn(caller, projectId)
  return handler !== undefined && [handler, ...superiorsOf(caller, handler, projectOf(projectId)!.orgId)].includes(caller.account)
}

const [broom, plant, lamp] = ['broom', 'plant', 'lamp'].map(photoOf)

export const publicityIn = perWorld((): Publicity[] => {
  const work = (
    kind: number,
    name: string,
    worker: Account,
    days: number,
    content: string,
    photo: string,
    period = 0,
  ): Publicity => ({
    id: 0,
    kind,
    name,
    projectId: 101,
    worker,
    content,
    photos: [photo],
    completed: past(-days, '16:30'),
    period,
    published: period ? past(-days, '18:05') : undefined,
  })
  return numberFrom(1501, [
    work(3, '南门广场大扫除', 'caretaker', 0, '清扫南门广场和两侧绿化带，清运落叶 12 袋。', broom),
    work(1, '更换二期路灯', 'repairer', 1, '更换二期主干道路灯 6 盏，全部改为 LED 灯。', lamp),
    work(3, '中心花园补种', 'caretaker', 3, '补种月季 40 株，浇透定根水。', plant, 3),
    work(4, '修复3号楼入户灯', 'repairer', 5, '更换感应开关，夜间测试正常。', lamp, 1),
  ])
})

/** What a worker wants owners to see of finished work, as the forms ask for it */
export interface Wish {
  publicity?: unknown
  /** 1 also shows it as an example, of good (record_civilization 1) or bad (0) behaviour. */
  record_civilization_type?: unknown
  record_civilization?: unknown
}

/** Work whose worker wants owners to see it. It waits until somebody decides. */
function offerToOwners(visitor: Visitor, work: Omit<Publicity, 'id' | 'period' | 'published'>): Publicity {
  const offer = { id: nextId(), period: 0, ...work }
  publicityIn(visitor).unshift(offer)
  const handler = handlerIn(visitor, work.projectId)
  if (handler) notify(visitor, handler)
  return offer
}

export interface WorkRecord {
  id: number
  orgId: number
  projectId?: number
  worker: Account
  /** 0 工作记录, 1 工作安排, 2 循环计划, 3 公区报事报修 */
  kind: number
  /** The arrangement or cycle work that it stands for */
  sourceId?: number
  name: string
  place: string
  content: string
  photos: string[]
  completed: string
  recorded: string
  served?: Served
  /** The worker wants superiors to read it. */
  isReported: boolean
  /** Who may instruct it: the superior, and those to whom it was passed on */
  readers: Account[]
  /** As an object of its own it carries the marks of unread instructions and replies. */
  instructions: Instruction[]
  offer?: Publicity
}

/** Whom the work was for: a partner, a room, a parking space or a vehicle, and whoever spoke for them */
export interface Served {
  partner?: string
  room?: { district: string; tower: string; unit: string; code: string }
  space?: { lot: string; number: string }
  plate?: string
  person?: string
  tel?: string
}

interface Instruction {
  id: number
  by: Account
  time: string
  text: string
  replies: { by: Account; to: Account; time: string; text: string }[]
}

type NewRecord = Omit<WorkRecord, 'id' | 'recorded' | 'readers' | 'instructions' | 'offer' | 'isReported'> & {
  isReported?: boolean
}

const newRecord = (visitor: Visitor, record: NewRecord & Partial<WorkRecord>): WorkRecord => ({
  id: nextId(),
  recorded: now(),
  isReported: false,
  readers: superiorsOf(visitor, record.worker, record.orgId).slice(0, 1),
  instructions: [],
  ...record,
})

const car = spaces[0].cars[0]
const helped = roomAt(101, '一期-2号楼-1单元-302')

const everyday: [worker: Account, name: string, place: string, content: string][] = [
  ['caretaker', '更换单元门禁电池', '1号楼1单元', '门禁提示电量低，已换新电池并测试。'],
  ['guard', '疏导北门早高峰车辆', '北门', '引导访客车辆停到临时车位，未发生拥堵。'],
  ['cashier', '整理上月收费票据', '客服中心', '票据按日期装订 4 册，已入柜。'],
  ['repairer', '疏通二期污水井', '二期5号楼东侧', '清出油污两桶，水流恢复正常。'],
  ['caretaker', '登记装修垃圾清运', '一期装修垃圾点', '清运两车，现场已清扫。'],
  ['guard', '清理消防通道电动车', '二期地下车库', '联系车主挪走 7 辆，张贴提示 7 张。'],
  ['repairer', '更换楼道感应灯', '2号楼2单元', '更换 5 盏，全部点亮。'],
  ['caretaker', '陪同电梯年检', '一期各单元', '年检合格，标志已更换。'],
  ['cashier', '核对车位费账目', '客服中心', '核对 96 个车位，2 笔待查。'],
  ['repairer', '检查水箱间门锁', '3号楼楼顶', '门锁完好，钥匙已交接。'],
]

type Source = (visitor: Visitor) => NewRecord[]
const sources: Source[] = []
/** An area names the work that was finished before its world began. What is finished later comes by `putOnRecord`. */
export const bringRecords = (source: Source) => sources.push(source)

export const recordsIn = perWorld((visitor) => {
  const record = (worker: Account, days: number, name: string, place: string, content: string, more: Partial<WorkRecord> = {}) =>
    newRecord(visitor, {
      orgId: 12,
      projectId: 101,
      worker,
      kind: 0,
      name,
      place,
      content,
      photos: [],
      completed: past(-days, '15:20'),
      recorded: past(-days, '16:05'),
      isReported: true,
      ...more,
    })
  const instruction = (days: number, by: Account, text: string, replies: Instruction['replies'] = []): Instruction => ({
    id: nextId(),
    by,
    time: past(-days, '17:30'),
    text,
    replies,
  })
  const records = numberFrom(1601, [
    record('caretaker', 0, '协助业主搬运轮椅', '一期2号楼1单元', '电梯检修期间，协助老人上下楼。', {
      photos: [broom, plant],
      served: {
        room: helped,
        person: helped.owner.name.replace(/(?<=^.)./, '*'),
        tel: maskPhone(helped.owner.tel),
      },
    }),
    record('repairer', 1, '修复地库道闸', '二期地下车库入口', '更换道闸弹簧，抬杆恢复正常。', {
      photos: [lamp],
      served: { plate: car.plate, person: car.driver, tel: car.tel },
    }),
    record(
      'caretaker',
      1,
      '跟进中心花园景观灯、健身器材及儿童活动区地垫的损坏情况并逐项登记',
      '中心花园',
      '景观灯 3 盏不亮，地垫破损 2 块，已报修。',
      {
        instructions: [
          instruction(1, 'manager', '请在周五前完成维修。', [
            { by: 'caretaker', to: 'manager', time: past(0, '08:15'), text: '好的，已约维修工。' },
          ]),
        ],
      },
    ),
    record('manager', 2, '组织物业费专项沟通会', '物业中心会议室', '与 12 位业主代表沟通，形成纪要。', {
      photos: [plant],
      served: { person: '刘敏', tel: '13654710321' },
    }),
    record('repairer', 3, '修剪中心花园绿篱', '中心花园', '已修剪 120 米，枝叶已清运。', {
      kind: 1,
      sourceId: 2005,
      completed: past(-3, '15:40'),
      photos: [plant],
    }),
    record('caretaker', 2, '大厅巡检', '一期各单元大厅', '大厅正常，3单元灯已报修。', {
      kind: 2,
      sourceId: 2307,
      completed: past(-2, '10:25'),
      photos: [broom],
    }),
    record('caretaker', 4, '清点钥匙柜', '客服中心', '钥匙 128 把，齐全。', { isReported: false }),
    ...everyday.map(([worker, name, place, content], index) => record(worker, 5 + index, name, place, content)),
  ])
  for (const record of records.slice(0, 6)) {
    const { instructions, readers, worker } = record
    if (instructions.length) mark(visitor, instructions, ...readers)
    else mark(visitor, record, ...superiorsOf(visitor, worker, 12).slice(0, 1))
  }

  const offers = publicityIn(visitor)
  const finished = sources
    .flatMap((bring) => bring(visitor))
    .filter(({ kind, sourceId }) => !records.some((known) => known.kind === kind && known.sourceId === sourceId))
    .map((work) => ({ ...work, offer: offers.find(({ name, worker }) => name === work.name && worker === work.worker) }))
  const offered = offers
    .filter((offer) => !finished.some((work) => work.offer === offer))
    .map((offer) => ({ ...offer, id: nextId(), orgId: 12, kind: offer.kind === 4 ? 3 : 0, place: '阳光花园', offer }))
  const others = [...finished, ...offered].map((work) => newRecord(visitor, { recorded: work.completed, ...work }))
  return [...records, ...others].toSorted((one, other) => other.recorded.localeCompare(one.recorded))
})

seenAs(4, (visitor, id) => recordsIn(visitor).find((record) => record.id === Number(id)))

/** Of the worker themselves (1), a direct subordinate or somebody who has passed it on (2), or any subordinate (3) */
export const concerns = ({ worker, orgId, readers }: WorkRecord, caller: Caller, scope: number): boolean =>
  [worker === caller.account, readers.includes(caller.account), superiorsOf(caller, worker, orgId).includes(caller.account)][
    scope - 1
  ] ?? false

/** Puts finished work on record, and offers it to the owners if its worker wants that. Public areas know two kinds of offers. */
export function putOnRecord(visitor: Visitor, work: NewRecord, wish: Wish, offeredAs = [3, 1, 2, 4][work.kind]!) {
  const record = newRecord(visitor, work)
  const { projectId, name, worker, content, photos, completed } = record
  if (projectId) {
    const offer = { kind: offeredAs, name, projectId, worker, content, photos, completed }
    const isGood = Number(wish.record_civilization) === 1
    if (Number(wish.record_civilization_type))
      record.offer = offerToOwners(visitor, { ...offer, name: `${isGood ? '文明' : '不文明'}公示：${name}` })
    if (Number(wish.publicity)) record.offer = offerToOwners(visitor, offer)
  }
  recordsIn(visitor).unshift(record)
  if (record.isReported) mark(visitor, record, ...record.readers)
  notify(visitor, worker)
}

function tell(visitor: Visitor, about: object, whom: Account[]) {
  mark(visitor, about, ...whom)
  notify(visitor, ...whom)
}

/** A superior's word, which may pass the record on to their own superior */
export function instruct(visitor: Visitor, record: WorkRecord, by: Account, text: string, goesOn: boolean) {
  record.instructions.push({ id: nextId(), by, time: now(), text, replies: [] })
  tell(visitor, record.instructions, [record.worker])
  if (goesOn) passUp(visitor, record, by)
}

/** Lets the superior of whoever has read a record read it, too. */
export function passUp(visitor: Visitor, record: WorkRecord, by: Account) {
  const next = superiorsOf(visitor, by, record.orgId)[0]
  if (!next || record.readers.includes(next)) return
  record.isReported = true
  record.readers.push(next)
  tell(visitor, record, [next])
}

/** The record of arranged (kind 1) or cycle work (2) */
export const recordOf = (visitor: Visitor, kind: 1 | 2, sourceId: number) =>
  recordsIn(visitor).find((record) => record.kind === kind && record.sourceId === sourceId)

export function reply(visitor: Visitor, record: WorkRecord, id: unknown, by: Account, to: Account, text: string) {
  record.instructions.find((instruction) => instruction.id === Number(id))!.replies.push({ by, to, time: now(), text })
  unmark(visitor, record.instructions, by)
  tell(visitor, record.instructions, [to])
}
