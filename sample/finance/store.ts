/** The books: what money comes in by and is spent on, and all that has been booked. */
import type { FinanceClass } from '../../src/api/userApi.ts'
import { nextId, numberFrom } from '../common.ts'
import { now, on } from '../dates.ts'
import { paymentsIn, type Payment } from '../payments.ts'
import { companyOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { perWorld, type Visitor } from '../worlds.ts'

// Classes

type Names = string[] | { [name: string]: Names }

let lastClass = 700
const treeOf = (names: Names): FinanceClass[] =>
  (Array.isArray(names) ? names.map((name): [string, Names] => [name, []]) : Object.entries(names)).map(([text, below]) => {
    const id = ++lastClass
    return { id, text, value: id, children: treeOf(below) }
  })

export const expenseClasses = treeOf({
  日常办公: { 办公用品: ['文具耗材', '打印复印'], 通讯网络: [], 差旅交通: ['市内交通', '外地出差'] },
  维修养护: { 水电材料: [], 电梯维保: [], 绿化养护: ['苗木', '工具农药'] },
  员工福利: { 节日慰问: [], 团队活动: [] },
  物品费用: ['工具设备', '办公家具', '清洁用品'],
  退还费用: [],
})

/** What is paid names its class, so that each name is there once. */
export const incomeClasses = treeOf({
  物业收费: ['物业服务费', '采暖费', '制冷费', '水费', '电费'],
  维修收费: ['维修费'],
  公共收益: ['车位费', '场地租金', '充电桩场地使用费', '电梯广告位费', '设备摆放费', '活动摊位费'],
  其他收入: [],
})

/** The way down to a class */
export const classPath = (id: unknown) => pathTo(({ id: other }) => String(other) === String(id))

export const classNamed = (name: string) => pathTo(({ text }) => text === name).at(-1)!

function pathTo(isMeant: (node: FinanceClass) => boolean, tree = [...expenseClasses, ...incomeClasses]): FinanceClass[] {
  for (const node of tree) {
    if (isMeant(node)) return [node]
    const below = pathTo(isMeant, node.children)
    if (below.length) return [node, ...below]
  }
  return []
}

// Bookings

export interface Booking {
  id: number
  code: string
  /** 1 收入记账, 2 支出记账 */
  direction: 1 | 2
  time: string
  /** Yuan */
  money: number
  /** By the codes of payWays in common/money */
  way: number
  orgId: number
  projectId?: number
  /** The way down to its class */
  classes: FinanceClass[]
  /** Who got the money */
  payee: string
  /** Who has spent or collected it. Nobody, where owners pay by their own app. */
  handler?: Account
  digest: string
  voucher?: string
  /** What it was booked for by itself. Without one, somebody has booked it. */
  payment?: Payment
}

type NewExpense = Omit<Booking, 'id' | 'code' | 'direction' | 'time' | 'classes' | 'payment'> & { classId: unknown }

const newExpense = ({ classId, ...expense }: NewExpense, time = now()): Booking => {
  const id = nextId()
  return { id, code: `CW${id}`, direction: 2, time, classes: classPath(classId), ...expense }
}

const expensesIn = perWorld((): Booking[] => {
  const voucher = photoOf('receipt')
  const expense = (code: string, days: number, className: string, money: number, way: number, payee: string, digest: string) => {
    const classId = classNamed(className).id
    const spent = { classId, money, way, payee, digest, voucher, orgId: 12, projectId: 101, handler: 'cashier' as const }
    return { ...newExpense(spent, on(-days, '15:30')), code }
  }
  const expenses = [
    expense('CW20240518', 40, '水电材料', 1234.56, 4, '滨河五金建材经营部', '二期地下车库排水泵'),
    { ...expense('CW20240602', 31, '文具耗材', 86, 7, '晨晖文具店', '客服前台文具'), projectId: 102 },
    { ...expense('CW20240611', 24, '打印复印', 340, 1, '快印图文', '业主手册印刷'), orgId: 31, projectId: 301 },
    expense('CW20240620', 18, '工具设备', 680, 6, '滨河五金建材经营部', '冲击钻一台'),
    expense('CW20240625', 12, '办公家具', 1560, 7, '雅居办公家具城', '客服前台办公椅四把'),
    expense('CW20240703', 5, '清洁用品', 218.5, 3, '洁佳日化批发部', '拖把、清洁剂'),
    { ...expense('CW20240705', 3, '办公家具', 2999, 7, '雅居办公家具城', '总经办会议桌'), projectId: undefined },
  ]
  return numberFrom(90_001, expenses)
})

/** Books an expense. */
export function book(visitor: Visitor, expense: NewExpense): Booking {
  const booking = newExpense(expense)
  expensesIn(visitor).push(booking)
  return booking
}

/** What was paid stands in the books by itself, under the same id and number. */
const incomeOf = (payment: Payment): Booking => {
  const { id, code, time, money, way, orgId, projectId, collector: handler, fee, digest } = payment
  const classes = pathTo(({ text }) => text === fee, incomeClasses)
  const payee = companyOf(orgId)!.orgName!
  return { id, code, direction: 1, time, money, way, orgId, projectId, classes, payee, handler, digest: digest ?? fee, payment }
}

const voidedIn = perWorld(() => new Set<number>())
export const voidBooking = (visitor: Visitor, id: number) => voidedIn(visitor).add(id)

const allBookings = (visitor: Visitor): Booking[] => [...expensesIn(visitor), ...paymentsIn(visitor).map(incomeOf)]

/**
 * All bookings that count, the newest first. Those of payments are made anew each time: keep what becomes of one by its id.
 */
export const bookingsIn = (visitor: Visitor): Booking[] =>
  allBookings(visitor)
    .filter(({ id }) => !voidedIn(visitor).has(id))
    .toSorted((one, other) => other.time.localeCompare(one.time))

/** One of them, or one that was voided */
export const bookingWith = (visitor: Visitor, id: unknown) =>
  allBookings(visitor).find((booking) => String(booking.id) === String(id))
