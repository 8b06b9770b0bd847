/*
 * Keeps the sample repair orders and derives status, working time, fees and page rows from them.
 * An order stores its stage and its team of dispatches; status is computed from these on each
 * call, and money from the finished dispatches, so neither has to be kept in step by hand. The
 * clock works alike, as seconds worked so far plus the moment it was last started. Handlers change
 * orders in place, so ordersIn has to hand out the live list and not a copy.
 */
import type { RepairDetail, RepairOrderRow, SendOrder } from '../../src/api/repairApi.ts'
import { dateTimeText, parseDate } from '../../src/common/dates.ts'
import { nextId, numberFrom, same } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { addressOf, roomAt, type Room } from '../estates.ts'
import { countInHand } from '../leaving.ts'
import type { Charge } from '../payments.ts'
import { personOf, postIn, profileOf, projectOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Caller } from '../serve.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/**
 * A free kind costs nothing however long the work takes, and its orders never count as owing
 * money.
 */
export const kinds = [
  { id: 1, name: '水电维修' },
  { id: 2, name: '管道疏通' },
  { id: 3, name: '门窗维修' },
  { id: 4, name: '家电维修' },
  { id: 5, name: '墙面渗水', free: true },
  { id: 6, name: '门禁对讲', free: true },
]
type Kind = (typeof kinds)[number]

/** Yuan an hour. Every begun half hour counts. */
const price = 60
/**
 * Runs from the filing until customer service takes the order in, and anew from the dispatch until
 * the repairer accepts.
 */
const minutesToAccept = 60

/** The dispatch of an order to one repairer */
export interface Dispatch {
  /**
   * The repairer's calls carry this id and not the order's, since each member of a team has a
   * clock of their own.
   */
  id: number
  /**
   * Occurs once in a team at most: repairersOf skips whoever is already chosen, so ownDispatch can
   * stop at the first match.
   */
  repairer: Account
  by: Account
  time: string
  toDoorTime: string
  notes: string
  /**
   * Goes from waiting to accepted to running, then back and forth between running and paused until
   * finished. Refusing removes the dispatch instead of giving it a state.
   */
  state: 'waiting' | 'accepted' | 'running' | 'paused' | 'finished'
  /** Worked until the clock was last set going or stopped */
  seconds: number
  /** In milliseconds, while the clock runs */
  runningSince: number
  /**
   * Null until the work is started
   */
  beginTime: string | null
  /**
   * Null until the work is finished
   */
  endTime: string | null
  photos: string[]
}

export interface Order {
  id: number
  room: Room
  kind: Kind
  info: string
  photos: string[]
  userName: string
  userTel: string
  filed: string
  visitFrom: string
  visitTo: string
  /** Who filed it for the owner */
  filedBy?: Account
  /** What counts while nobody is dispatched: 1 filed, 2 taken in, 7 and 8 cancelled */
  stage: 1 | 2 | 7 | 8
  /**
   * Empty until somebody is sent, and again when the last one refuses; statusOf then falls back on
   * the stage.
   */
  team: Dispatch[]
  /** Why it was refused or cancelled last, which customer service reads */
  reason?: string
  /**
   * Matters only once the work has ended and the kind isn't free.
   */
  paid: boolean
}

/**
 * Makes a fresh dispatch, waiting and with its clock at zero. The zero in runningSince does no
 * harm, because secondsOf reads it only while the state is running.
 */
export function dispatchTo(repairer: Account, by: Account, toDoorTime: string, notes = ''): Dispatch {
  return {
    id: nextId(),
    repairer,
    by,
    time: now(),
    toDoorTime,
    notes,
    state: 'waiting',
    seconds: 0,
    runningSince: 0,
    beginTime: null,
    endTime: null,
    photos: [],
  }
}

/**
 * Fills in what the caller leaves out: the room's owner as contact, a visit from 14:00 to 16:00,
 * and a stage that fits whether a team was given. The given order is spread last, so its own
 * values win over these defaults.
 */
export function newOrder(order: Pick<Order, 'room' | 'kind' | 'info' | 'filed'> & Partial<Order>): Order {
  const { name, tel } = order.room.owner
  // Who reports something later than that is visited on the next day.
  const day = Number(order.filed > on(0, '14:00'))
  return {
    id: nextId(),
    photos: [],
    userName: name,
    userTel: tel,
    visitFrom: on(day, '14:00'),
    visitTo: on(day, '16:00'),
    stage: order.team ? 2 : 1,
    team: [],
    paid: false,
    ...order,
  }
}

/**
 * With 600 seconds stored and the clock started 90 seconds ago this gives 690; in any other state
 * it gives the stored 600.
 */
export const secondsOf = ({ seconds, state, runningSince }: Dispatch) =>
  seconds + (state === 'running' ? Math.floor((Date.now() - runningSince) / 1000) : 0)

export const allSecondsOf = ({ team }: Order) => team.reduce((sum, dispatch) => sum + secondsOf(dispatch), 0)

/**
 * The length check is needed because every() is true for an empty team, which would make an
 * undispatched order count as finished.
 */
const hasEnded = ({ team }: Order) => team.length > 0 && team.every(({ state }) => state === 'finished')
/**
 * Half hours are rounded up, with at least one charged: 45 minutes are 2700 seconds, so two half
 * hours or 60 yuan. The stored seconds suffice, as the clock of a finished dispatch stands still.
 */
const feeOf = (order: Order, dispatch: Dispatch) =>
  order.kind.free || dispatch.state !== 'finished' ? 0 : Math.max(1, Math.ceil(dispatch.seconds / 1800)) * (price / 2)

/** A repairer sees how far their own part is, everybody else how far the first has come. */
export function statusOf({ stage, team }: Order, own?: Dispatch): number {
  // The stage decides before there is a team and after a cancellation, even if dispatches are
  // left. In between, the dispatches do.
  if (!team.length || stage > 2) return stage
  const states = team.map(({ state }) => state)
  if (states.every((state) => state === 'finished')) return 6
  // With one repairer finished and one waiting, the first sees 5, the second 3, and everybody else
  // 5. Status 6 is settled above, for the whole team only.
  const seen = own ? [own.state] : states
  if (seen.every((state) => state === 'waiting')) return 3
  return seen.some((state) => state !== 'waiting' && state !== 'accepted') ? 5 : 4
}

/**
 * Gives 3 for a free kind, 2 for paid and 1 for unpaid. An order still being worked on also has 1,
 * so owesMoney asks for the end of the work as well.
 */
export const moneyStateOf = ({ kind, paid }: Order) => (kind.free ? 3 : paid ? 2 : 1)
export const owesMoney = (order: Order) => hasEnded(order) && moneyStateOf(order) === 1
/**
 * Zero until the last repairer has finished, then the sum of the parts, each rounded up by itself:
 * 62 and 50 minutes make 90 and 60, so 150 yuan.
 */
export const moneyOf = (order: Order) =>
  hasEnded(order) ? order.team.reduce((sum, dispatch) => sum + feeOf(order, dispatch), 0) : 0
/**
 * Order 601 filed on 2024-05-06 becomes WX20240506601. Neither part changes later, so orderByCode
 * can compare against a code worked out afresh.
 */
export const codeOf = ({ id, filed }: Order) => `WX${filed.slice(0, 10).replaceAll('-', '')}${id}`

export const chargeForRepair = (order: Order): Charge => ({
  fee: '维修费',
  money: moneyOf(order),
  orgId: projectOf(order.room.projectId)!.orgId,
  projectId: order.room.projectId,
  room: order.room,
  payer: order.userName,
  digest: order.info,
})

export const ownDispatch = ({ team }: Order, account: Account) => team.find(({ repairer }) => repairer === account)
/** Orders of a company on which somebody still has to work */
const openOrdersOf = (visitor: Visitor, account: Account, orgId: unknown) =>
  ordersIn(visitor).filter((order) => {
    // Finished parts don't count, even when money is still owed for them; waitsFor is wider in
    // this.
    const own = ownDispatch(order, account)
    return own && own.state !== 'finished' && order.stage === 2 && same(projectOf(order.room.projectId)!.orgId, orgId)
  })
countInHand('work', '报修工单', (...whose) => openOrdersOf(...whose).length)

/** What the account does itself comes first. */
const teamFor = ({ team }: Order, account: Account) =>
  team.toSorted((one, other) => Number(other.repairer === account) - Number(one.repairer === account))

/** Orders in the caller's project, or in all of the company for the head office, that aren't cancelled */
export function openOrders({ account, ...visitor }: Caller, orgId: number): Order[] {
  // A post without a project sees the whole company, any other post only its own project.
  const { projectId } = postIn(account, orgId)
  return ordersIn(visitor).filter(
    ({ room, stage }) => projectOf(room.projectId)!.orgId === orgId && (!projectId || projectId === room.projectId) && stage < 3,
  )
}
/** Those that customer service still has to take in, or to send to somebody */
export const ordersToSend = (caller: Caller, orgId: number) => openOrders(caller, orgId).filter((order) => statusOf(order) < 3)

/** The cashier collects what the repairer hasn't. */
function collects(order: Order, account: Account) {
  // The post is looked up in the order's own company, and it must belong to the very project of
  // the room.
  const { department, projectId } = postIn(account, projectOf(order.room.projectId)!.orgId)
  return department === '财务部' && projectId === order.room.projectId && owesMoney(order)
}

/** What somebody has to repair, or to collect for */
export function waitsFor(order: Order, account: Account): boolean {
  const own = ownDispatch(order, account)
  // A member of the team is judged by their own part, and after finishing it still has the order
  // while money is owed. Only for those outside the team does the cashier's rule apply.
  return own ? order.stage < 3 && (own.state !== 'finished' || owesMoney(order)) : collects(order, account)
}

/**
 * Never negative: 41 minutes after the start 19 are left, and after 95 it is 0, which rowOf shows
 * as overdue.
 */
const minutesLeftSince = (time: string) =>
  Math.max(0, minutesToAccept - Math.floor((Date.now() - parseDate(time).getTime()) / 60_000))

/**
 * Shows an order as one account sees it. Status, visiting time and dispatch id follow that
 * account's own dispatch if there is one, else the first of the team.
 */
export function rowOf(order: Order, account: Account): RepairOrderRow {
  const { id, room, kind, info, photos, userName, userTel, filed, visitFrom, visitTo } = order
  const own = ownDispatch(order, account)
  const [first] = teamFor(order, account)
  const status = statusOf(order, own)
  // Only two statuses have a deadline: a filed order counts from its filing, a waiting dispatch
  // from when it was sent. Status 3 implies a team, so first exists there.
  const minutesLeft = status === 1 ? minutesLeftSince(filed) : status === 3 ? minutesLeftSince(first.time) : null
  return {
    id,
    repairsCode: codeOf(order),
    repairsStatus: status,
    moneyState: moneyStateOf(order),
    money: moneyOf(order),
    address: addressOf(room),
    projectName: projectOf(room.projectId)!.name,
    buildDistrictCode: room.district,
    buildTowerCode: room.tower,
    roomUnitNumber: room.unit,
    roomCode: room.code,
    roomId: room.id,
    userName,
    userTel,
    subjectName: kind.name,
    repairsInfo: info,
    repairsPicture: photos.length ? JSON.stringify(photos) : null,
    repairsCreateTime: filed,
    repairsAppointmentStartTime: visitFrom,
    repairsAppointmentEndTime: visitTo,
    toDoorTime: first?.toDoorTime ?? null,
    sendOrdersId: first?.id ?? '',
    createTime: filed,
    surplusTime: minutesLeft === null ? null : minutesLeft ? `${minutesLeft}分钟` : '已超时',
    dot: Number(own ? status === 3 : status < 3),
  }
}

export function detailOf(order: Order, caller: Caller): RepairDetail {
  // The caller's own dispatch leads the list, so the notes shown are those meant for them. A
  // refusal or cancellation on record takes their place.
  const team = teamFor(order, caller.account)
  return {
    repairsUser: rowOf(order, caller.account),
    orders: team.map((dispatch) => sendOrderOf(order, dispatch, caller)),
    attentionInfo: order.reason ?? team[0]?.notes ?? null,
    all_time: allSecondsOf(order),
    every_minute: price,
    proId: order.room.projectId,
    orderHaveEnd: hasEnded(order),
  }
}

/**
 * Gives each repairer their own time and fee. Running and paused share status 3, so parseTime is
 * the call that tells them apart.
 */
function sendOrderOf(order: Order, dispatch: Dispatch, visitor: Visitor): SendOrder {
  const { repairer, by, time, notes, state, beginTime, endTime, photos } = dispatch
  return {
    sysEmpUserName: personOf(repairer).name,
    sysEmpUserTel: profileOf(visitor, repairer).tel,
    sysUserName: personOf(by).name,
    createTime: time,
    status: { waiting: 1, accepted: 2, running: 3, paused: 3, finished: 4 }[state],
    beginTime,
    endTime,
    time: secondsOf(dispatch),
    orderMoney: feeOf(order, dispatch),
    attentionInfo: notes || null,
    picture: photos.length ? photos.join(',') : null,
  }
}

const drip = photoOf('drop')
const pipe = photoOf('pipe')
const lamp = photoOf('lightbulb')
const door = photoOf('door')
const tools = photoOf('wrench')
const shower = photoOf('shower')

/**
 * Every time is set relative to today or now, so the records keep their age whenever a world
 * begins. They cover the statuses 1 to 8, with both free and charged work.
 */
export const ordersIn = perWorld((): Order[] => {
  // Taken by position: reordering the kinds would give these orders the wrong ones.
  const [electric, drains, windows, appliances, damp, intercom] = kinds
  // The time has to follow the spread, since dispatchTo stamps the present moment. Sent 35 minutes
  // ago, a waiting repairer has 25 left to accept.
  const waiting = (minutes: number) => ({
    ...dispatchTo('repairer', 'manager', on(0, '15:00'), '业主家有老人，请轻声敲门'),
    time: minutesAgo(minutes),
  })
  // A job done some days ago, begun at 10:05 and ended after the given minutes: 45 of them end it
  // at 10:50. The stored seconds are set to match, because the fee is worked out from them.
  const finished = (days: number, minutes: number, repairer: Account = 'repairer'): Dispatch => ({
    ...dispatchTo(repairer, 'manager', on(-days, '10:00')),
    time: on(-days, '09:10'),
    state: 'finished',
    seconds: minutes * 60,
    beginTime: on(-days, '10:05'),
    endTime: dateTimeText(new Date(parseDate(on(-days, '10:05')).getTime() + minutes * 60_000)),
    photos: [tools],
  })
  const past = (days: number) => ({ filed: on(-days, '08:40'), visitFrom: on(-days, '09:00'), visitTo: on(-days, '12:00') })
  // The working time grows with the age, 25 minutes for 5 days and 31 for 11, so these come to 30
  // and 60 yuan.
  const paid = (days: number, path: string, kind: Kind, info: string) =>
    newOrder({ room: roomAt(101, path), kind, info, ...past(days), team: [finished(days, 20 + days)], paid: true })

  return numberFrom(601, [
    newOrder({
      room: roomAt(101, '一期-1号楼-1单元-302'),
      kind: electric,
      info: '厨房水槽下面的软管漏水，地板已经泡湿了，麻烦尽快来看看。',
      photos: [drip, pipe],
      filed: minutesAgo(12),
    }),
    newOrder({
      room: roomAt(101, '二期-3号楼-2单元-501'),
      kind: electric,
      info: '客厅吊灯不亮，换了灯泡也不行。',
      photos: [lamp],
      filed: minutesAgo(41),
      filedBy: 'caretaker',
    }),
    newOrder({
      room: roomAt(101, '一期-2号楼-1单元-101'),
      kind: drains,
      info: '卫生间地漏返味，下水慢。',
      filed: minutesAgo(95),
      stage: 2,
      visitFrom: on(1, '09:00'),
      visitTo: on(1, '12:00'),
    }),
    newOrder({
      room: roomAt(101, '二期-5号楼-1单元-402'),
      kind: windows,
      info: '阳台推拉门卡住，推不动。',
      photos: [door],
      filed: minutesAgo(130),
      team: [waiting(35)],
    }),
    newOrder({
      room: roomAt(101, '一期-2号楼-2单元-601'),
      kind: appliances,
      info: '热水器打不着火，显示 E1。',
      photos: [shower],
      filed: minutesAgo(200),
      team: [{ ...waiting(170), state: 'accepted' }],
      filedBy: 'caretaker',
    }),
    newOrder({
      room: roomAt(101, '二期-3号楼-1单元-202'),
      kind: electric,
      info: '卧室插座没电，其他房间正常。',
      filed: minutesAgo(260),
      team: [{ ...waiting(240), state: 'paused', seconds: 1525, beginTime: minutesAgo(60) }],
    }),
    newOrder({
      room: roomAt(101, '一期-1号楼-2单元-401'),
      kind: drains,
      info: '厨房下水道堵了，水漫出来。',
      photos: [pipe],
      ...past(1),
      team: [finished(1, 45)],
    }),
    newOrder({
      room: roomAt(101, '二期-5号楼-2单元-301'),
      kind: electric,
      info: '配电箱跳闸，一开空调就断电。',
      ...past(2),
      team: [finished(2, 62), finished(2, 50, 'caretaker')],
      paid: true,
      filedBy: 'caretaker',
    }),
    newOrder({
      room: roomAt(101, '一期-2号楼-1单元-502'),
      kind: damp,
      info: '次卧外墙渗水，墙皮起泡。',
      photos: [drip],
      ...past(3),
      team: [finished(3, 90)],
    }),
    newOrder({ room: roomAt(101, '一期-1号楼-1单元-601'), kind: intercom, info: '对讲机听不到声音。', ...past(3), stage: 7 }),
    newOrder({ room: roomAt(101, '二期-3号楼-1单元-101'), kind: windows, info: '纱窗破了。', ...past(4), stage: 8 }),
    paid(5, '一期-1号楼-2单元-102', electric, '水龙头关不紧，一直滴水。'),
    paid(6, '一期-2号楼-2单元-302', appliances, '油烟机噪音很大。'),
    paid(8, '二期-3号楼-2单元-201', drains, '马桶堵塞。'),
    paid(11, '二期-5号楼-1单元-602', windows, '入户门锁舌卡住，要用力才能关上。'),
    paid(15, '一期-1号楼-1单元-202', electric, '卫生间浴霸不热。'),
    newOrder({ room: roomAt(102, '南区-1号楼-1单元-201'), kind: electric, info: '门铃不响。', filed: minutesAgo(25) }),
    newOrder({
      room: roomAt(102, '南区-2号楼-2单元-401'),
      kind: drains,
      info: '洗衣机下水口往外冒水。',
      ...past(1),
      team: [finished(1, 25)],
    }),
    newOrder({
      room: roomAt(301, '一区-2号楼-1单元-201'),
      kind: damp,
      info: '卫生间天花板滴水。',
      filed: minutesAgo(55),
      stage: 2,
      visitFrom: on(1, '14:00'),
      visitTo: on(1, '16:00'),
    }),
    newOrder({
      room: roomAt(301, '一区-1号楼-1单元-302'),
      kind: windows,
      info: '厨房窗户把手断了。',
      ...past(1),
      team: [finished(1, 30, 'caretaker')],
    }),
  ])
})
