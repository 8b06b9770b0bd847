/** The goods of the companies, and what becomes of them: collected, lent, passed on, used up, written off. */
import { decide as decideStep, outcomeOf, stepsFor, submit, turnOf, type Step } from '../approvals.ts'
import { nextId, numberFrom } from '../common.ts'
import { now, on } from '../dates.ts'
import { bookingsIn } from '../finance/store.ts'
import { countInHand } from '../leaving.ts'
import { mark, unmark } from '../marks.ts'
import { inChargeFor, superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { Refusal, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** By kind: 1 固定物品, 2 消耗品 */
export const subTypes = [
  { id: 911, kind: 1, name: '维修工具' },
  { id: 912, kind: 1, name: '办公家具' },
  { id: 913, kind: 1, name: '电器设备' },
  { id: 921, kind: 2, name: '清洁用品' },
  { id: 922, kind: 2, name: '维修耗材' },
  { id: 923, kind: 2, name: '办公用品' },
]

/** Goods of one name in somebody's custody */
export interface Goods {
  id: number
  name: string
  /** One of the subTypes */
  type: number
  model: string
  /** How many pieces are in stock, without those that are out */
  quantity: number
  /** Yuan apiece */
  price: number
  photo: string
  orgId: number
  projectId?: number
  keeper: Account
  /** 0 in stock, 3 scrapped, 4 about to be, 6 on their way to the keeper, 7 to be lent */
  state: number
  stocked: string
  bookingId?: number
  /** Who hands them over to the keeper, and how they stand if that one refuses them */
  handOver?: { from: Account; reason: string; time: string; back: Pick<Goods, 'keeper' | 'state'> }
}

export const kindOf = ({ type }: Goods) => subTypes.find(({ id }) => id === type)!.kind

/** In whose custody goods are: once their keeper has left, it is that one's superior. */
export const keeperOf = (visitor: Visitor, { keeper, orgId }: Goods) => inChargeFor(visitor, keeper, orgId)

/** What has become of the goods under a request, by the back end's codes */
export const uses = {
  consumed: 1,
  scrapped: 2,
  withdrawn: 3,
  issued: 4,
  inUse: 5,
  scrapping: 6,
  passedOn: 8,
  returning: 9,
  returned: 10,
  lent: 11,
}

/** A request for goods, which stays with them for as long as somebody has them */
export interface Request {
  id: number
  goods: Goods
  applicant: Account
  quantity: number
  reason: string
  filed: string
  /** When it was last put before a superior: to get the goods, or to give or throw them away */
  asked: string
  updated: string
  /**
   * 1 waits for a superior, 3 refused, 4 withdrawn, 5 to be issued, 6 issued, 7 to be scrapped from stock, 8 scrapped,
   * 10 to be passed on, 13 asked for while a colleague has them
   */
  state: number
  use?: number
  /** Who has the goods, or is asked to lend them */
  holder?: Account
  /** Who decides now, and what was decided earlier on */
  steps: Step[]
  earlier: Step[]
  /** What was said when the goods were last given back */
  note?: string
  /** Kept during duties: each shift hands them to the next one. */
  forDuty?: boolean
  scrapping?: Scrapping
  loan?: { days: number; state: 'asked' | 'lent' | 'returned' | 'refused' }
  /** Who gets them once that is agreed to */
  receiver?: Account
  /** The request of the colleague who has them */
  former?: Request
}

export interface Scrapping {
  /** 1 自然损坏, 2 人为损坏, 3 丢失 */
  type: number
  reason: string
  pictures: string
  /** Yuan */
  compensation: number
}

type NewRequest = Pick<Request, 'goods' | 'applicant' | 'quantity' | 'reason'> & Partial<Request>

const newRequest = (visitor: Visitor, request: NewRequest, filed = now()): Request => ({
  id: nextId(),
  filed,
  asked: filed,
  updated: filed,
  state: 1,
  steps: stepsFor(visitor, request.applicant, request.goods.orgId, 1),
  earlier: [],
  ...request,
})

const worldOf = perWorld((visitor) => {
  const stock: Goods[] = []
  const requests: Request[] = []
  const bought = (money: number) => bookingsIn(visitor).find((booking) => booking.money === money)?.id

  type Thing = [name: string, type: number, model: string, price: number, icon: string]
  function goods([name, type, model, price, icon]: Thing, quantity: number, more: Partial<Goods> = {}) {
    const stocked = on(-20 - 11 * stock.length, '10:20')
    const place = { orgId: 12, projectId: 101, keeper: 'manager' as const }
    stock.push({ id: 0, name, type, model, quantity, price, photo: photoOf(icon), ...place, state: 0, stocked, ...more })
    return stock.at(-1)!
  }
  function ask(applicant: Account, wanted: Goods, days: number, reason: string, more: Partial<Request> = {}) {
    requests.push(newRequest(visitor, { goods: wanted, applicant, quantity: 1, reason, ...more }, on(-days, '09:15')))
    return requests.at(-1)!
  }
  /** What a superior has decided already */
  function settle(request: Request, state: number, opinion: string, more: Partial<Request> = {}) {
    const time = request.filed.replace('09:15', '11:40')
    for (const step of request.steps) Object.assign(step, { state, opinion, time })
    return Object.assign(request, { updated: time }, more)
  }
  const give = (applicant: Account, thing: Thing, days: number, reason: string, more: Partial<Request> = {}, left = 0) =>
    settle(ask(applicant, goods(thing, left), days, reason), 1, '同意领用。', {
      state: 6,
      use: uses.inUse,
      holder: applicant,
      ...more,
    })

  // What is in stock
  goods(['角磨机', 911, 'GWS-700', 320, 'gear'], 1)
  goods(['办公椅', 912, 'YJ-202', 390, 'chair'], 4, { bookingId: bought(1560) })
  goods(['高压清洗机', 913, 'K-2', 899, 'drop'], 1)
  goods(['拖把', 921, '棉线 60cm', 18.5, 'broom'], 12)
  goods(['打印纸', 923, 'A4 70g', 22, 'file'], 30)
  goods(['应急手电', 913, 'XP-18', 75, 'flashlight'], 2, { keeper: 'caretaker' })
  goods(['垃圾袋', 921, '加厚 80×100', 0.6, 'trash'], 400, { keeper: 'caretaker' })
  goods(['除湿机', 913, 'CF-20', 1280, 'fan'], 1, { keeper: 'cashier' })
  goods(['会议桌', 912, '2.4 米', 2999, 'table'], 1, { keeper: 'head', projectId: undefined })
  goods(['电动巡逻车', 913, 'X-2', 6800, 'scooter'], 1, { keeper: 'head' })
  const ladder = goods(['折叠人字梯', 911, '2.5 米', 268, 'ladder'], 3, { keeper: 'repairer', state: 7 })

  // What people have
  const drill = give('repairer', ['冲击钻', 911, 'GSB-600', 680, 'screwdriver'], 17, '楼道扶手加固。')
  drill.goods.bookingId = bought(680)
  give('repairer', ['数字万用表', 911, 'UT-39C', 129, 'gauge'], 60, '配电房日常检测。')
  give('repairer', ['管道疏通机', 911, 'GQ-75', 1150, 'pipe-wrench'], 90, '一期下水管经常堵塞。')
  give('repairer', ['LED 灯泡', 922, 'E27 9W', 6.5, 'lightbulb'], 5, '更换楼道灯。', { quantity: 10 }, 46)
  give('caretaker', ['平板电脑', 913, 'T-10', 1499, 'device-tablet'], 75, '入户巡查登记。')
  give('caretaker', ['对讲机', 913, 'GP-328', 350, 'phone'], 14, '值班联络。', { forDuty: true })
  give('caretaker', ['值班室钥匙', 911, '12 把一串', 60, 'key'], 14, '值班巡查。', { forDuty: true })

  // What waits for somebody
  const gloves = goods(['绝缘手套', 922, '12kV', 45, 'hand-palm'], 18)
  ask('repairer', gloves, 1, '旧手套已过检测有效期。', { quantity: 2 })
  settle(ask('guard', gloves, 3, '雨天巡查配电房。'), 1, '同意，注意检查是否破损。', { state: 5 })
  give('caretaker', ['雨衣', 921, '分体加厚', 58, 'umbrella'], 2, '雨季巡楼。', { use: uses.issued, holder: undefined }, 9)
  const back = { keeper: 'cashier' as const, state: 0 }
  const handOver = { from: back.keeper, reason: '财务室已换新机。', time: on(-1, '16:30'), back }
  goods(['碎纸机', 913, 'S-5', 460, 'scissors'], 1, { keeper: 'caretaker', state: 6, handOver })
  goods(['投影仪', 913, 'EB-X05', 2650, 'projector-screen'], 1, {
    keeper: 'head',
    state: 6,
    handOver: { from: 'manager', reason: '总经办每周例会使用。', time: on(-1, '09:30'), back: { keeper: 'manager', state: 0 } },
  })
  const paper = stock.find(({ name }) => name === '打印纸')!
  settle(ask('head', paper, 2, '打印年度报表。', { quantity: 2 }), 1, '', { state: 5 })
  lend('guard', ladder, 2, '更换车棚监控。')
  const recorder = give('guard', ['执法记录仪', 913, 'DSJ-V8', 780, 'camera'], 30, '夜间巡逻取证。')
  const again = { asked: on(-1, '17:20'), state: 10, use: uses.passedOn, receiver: 'caretaker' as const, earlier: recorder.steps }
  Object.assign(recorder, again, { note: '楼栋夜查使用。', steps: stepsFor(visitor, 'guard', 12, 1) })

  // What is gone, and what nobody gets
  function scrap(applicant: Account, thing: Thing, days: number, type: number, reason: string, compensation = 0) {
    const scrapping = { type, reason, pictures: photoOf(thing[4]), compensation }
    give(applicant, thing, days, reason, { state: 8, use: uses.scrapped, holder: undefined, scrapping }).goods.state = 3
  }
  scrap('cashier', ['工业吸尘器', 913, 'BF-501', 560, 'wind'], 120, 1, '电机烧毁，维修价高于新机。')
  scrap('caretaker', ['应急手电', 913, 'XP-18', 75, 'flashlight'], 45, 3, '巡查时遗失在二期地下车库。', 75)
  scrap('guard', ['车辆阻车器', 911, '便携式', 240, 'barricade'], 70, 2, '被货车碾压变形。', 120)
  const cabinet = ask('caretaker', goods(['文件柜', 912, '双门 1.8 米', 720, 'archive'], 1), 20, '存放业主档案。')
  settle(cabinet, 2, '档案已集中存放，请使用档案室。', { state: 3 })

  function lend(applicant: Account, wanted: Goods, days: number, reason: string) {
    const loan = { days, state: 'asked' as const }
    const steps = [{ approver: wanted.keeper, state: 0 }]
    ask(applicant, wanted, 1, reason, { state: 6, use: uses.lent, holder: wanted.keeper, loan, steps })
  }

  for (const request of requests) if (turnOf(request.steps)) submit(visitor, request)
  return { stock: numberFrom(8101, stock), requests: numberFrom(8501, requests) }
})

export const stockIn = (visitor: Visitor) => worldOf(visitor).stock
export const requestsIn = (visitor: Visitor) => worldOf(visitor).requests

/** How many pieces nobody has asked for yet */
export const freeOf = (visitor: Visitor, goods: Goods) =>
  requestsIn(visitor)
    .filter((request) => request.goods === goods && [1, 5].includes(request.state))
    .reduce((left, { quantity }) => left - quantity, goods.quantity)

export const isHeldBy = (account: Account, { holder, state, loan }: Request) => holder === account && state === 6 && !loan

// What is used up, nobody has to hand over, nor what is on its way back.
countInHand('goods', '物品', (visitor, account, orgId) => {
  const own = requestsIn(visitor).filter((request) => isHeldBy(account, request) && request.use === uses.inUse)
  return own.filter(({ goods }) => goods.orgId === orgId && kindOf(goods) === 1).length
})

// Asking for goods

export function addGoods(visitor: Visitor, goods: Omit<Goods, 'id' | 'stocked'>): Goods {
  const made = { stocked: now(), ...goods, id: nextId() }
  stockIn(visitor).push(made)
  return made
}

/** Puts a request before the applicant's boss, or before whoever comes next where there is none. */
export function file(visitor: Visitor, request: NewRequest): Request {
  const made = newRequest(visitor, request)
  requestsIn(visitor).push(made)
  if (turnOf(made.steps)) submit(visitor, made)
  else if (made.state !== 6) follow(visitor, made)
  return made
}

/** Asks a superior about goods that somebody has: to scrap them, or to take them back. */
export function askAgain(visitor: Visitor, request: Request, change: Partial<Request>) {
  if (request.use !== uses.inUse) throw new Refusal('已提交审核，请勿重新提交')
  const { applicant, goods, earlier, steps } = request
  const boss = stepsFor(visitor, applicant, goods.orgId, 1)
  Object.assign(request, change, { earlier: [...earlier, ...steps], steps: boss, asked: now(), updated: now() })
  if (boss.length) submit(visitor, request)
  else follow(visitor, request)
}

export function decide(caller: Caller, request: Request, state: number, opinion: string) {
  const { steps, goods } = request
  const turn = turnOf(steps)
  // Whoever stands above the one whose turn it is may decide in their place.
  if (turn && superiorsOf(caller, turn.approver, goods.orgId).includes(caller.account)) {
    unmark(caller, request, turn.approver)
    notify(caller, turn.approver)
    steps[steps.indexOf(turn)] = { approver: caller.account, state: 0 }
  }
  decideStep(steps, caller, state, opinion)
  request.updated = now()
  unmark(caller, request, caller.account)
  follow(caller, request)
}

/** Does what has been decided. */
function follow(visitor: Visitor, request: Request) {
  const { goods, quantity, state, use, applicant, former } = request
  const isAgreed = outcomeOf(request.steps) === 1
  if (state === 1) request.state = isAgreed ? 5 : 3
  else if (state === 7) {
    Object.assign(request, isAgreed ? { state: 8, use: uses.scrapped } : { state: 3 })
    if (isAgreed) goods.quantity -= quantity
    goods.state = isAgreed && !goods.quantity ? 3 : 0
  } else if (state === 13) {
    if (isAgreed) Object.assign(former!, { use: uses.passedOn, holder: undefined })
    Object.assign(request, isAgreed ? { state: 6, use: uses.issued } : { state: 3 })
  } else if (!isAgreed)
    Object.assign(request, {
      state: 6,
      use: uses.inUse,
      asked: request.filed,
      scrapping: undefined,
      note: undefined,
      receiver: undefined,
    })
  else if (use === uses.scrapping) Object.assign(request, { state: 8, use: uses.scrapped, holder: undefined })
  else if (use === uses.returning) {
    const keeper = request.receiver ?? goods.keeper
    if (keeper === goods.keeper) goods.quantity += quantity
    else addGoods(visitor, { ...goods, quantity, keeper, state: 0 })
    Object.assign(request, { use: uses.returned, holder: undefined })
  } else if (use === uses.passedOn) passHeldOn(visitor, request, request.receiver!, request.reason)
  mark(visitor, request, applicant)
  notify(visitor, applicant, keeperOf(visitor, goods))
}

// Goods on the move

/** Hands stock to another keeper, who has still to take it. Of consumables it may be a part. */
export function passOn(visitor: Visitor, goods: Goods, receiver: Account, reason: string, quantity = goods.quantity) {
  if ([3, 4, 6].includes(goods.state)) throw new Refusal('该物品当前不能转移')
  if (quantity > goods.quantity) throw new Refusal('转移数量不得大于库存数量')
  const { keeper, state } = goods
  const handOver = { from: keeper, reason, time: now(), back: { keeper, state } }
  if (quantity < goods.quantity) {
    goods.quantity -= quantity
    addGoods(visitor, { ...goods, quantity, keeper: receiver, state: 6, handOver })
  } else Object.assign(goods, { keeper: receiver, state: 6, handOver })
  notify(visitor, receiver)
}

/** The same for goods that somebody has collected. Where the receiver refuses, they are the former keeper's again. */
export function passHeldOn(visitor: Visitor, request: Request, receiver: Account, reason: string) {
  const { goods, quantity, holder } = request
  Object.assign(request, { state: 6, use: uses.passedOn, holder: undefined, receiver: undefined, updated: now() })
  const handOver = { from: holder!, reason, time: now(), back: { keeper: goods.keeper, state: 0 } }
  if (goods.quantity) addGoods(visitor, { ...goods, quantity, keeper: receiver, state: 6, handOver })
  else Object.assign(goods, { quantity, keeper: receiver, state: 6, handOver })
  notify(visitor, receiver)
}

/** What waits for somebody, by the badge that counts it */
export function waitingGoods({ account, ...visitor }: Visitor & { account: Account }, orgId: number) {
  const requests = requestsIn(visitor).filter(({ goods }) => goods.orgId === orgId)
  const count = (isMeant: (request: Request) => boolean) => requests.filter(isMeant).length
  const handedOver = stockIn(visitor).filter(
    (goods) => goods.state === 6 && keeperOf(visitor, goods) === account && goods.orgId === orgId,
  )
  return {
    borrowRedDotCount: count(({ loan, holder }) => loan?.state === 'asked' && holder === account),
    outboundCount: count(({ state, goods }) => state === 5 && keeperOf(visitor, goods) === account),
    claimPendingReceiveDot: count(({ use, applicant }) => use === uses.issued && applicant === account),
    transferPendingReceiveDot: handedOver.length,
  }
}
