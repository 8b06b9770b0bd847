/** The books: what money is spent on, and what has been booked. */
import type { BookedExpense } from '../../src/api/arrangementApi.ts'
import type { FinanceClass } from '../../src/api/userApi.ts'
import { nextId } from '../common.ts'
import { perWorld, type Visitor } from '../worlds.ts'

const expenses = {
  日常办公: { 办公用品: ['文具耗材', '打印复印'], 通讯网络: [], 差旅交通: ['市内交通', '外地出差'] },
  维修养护: { 水电材料: [], 电梯维保: [], 绿化养护: ['苗木', '工具农药'] },
  员工福利: { 节日慰问: [], 团队活动: [] },
}
type Names = string[] | { [name: string]: Names }

let lastClass = 700
const treeOf = (names: Names): FinanceClass[] =>
  (Array.isArray(names) ? names.map((name): [string, Names] => [name, []]) : Object.entries(names)).map(([text, below]) => {
    const id = ++lastClass
    return { id, text, value: id, children: treeOf(below) }
  })

export const expenseClasses = treeOf(expenses)

/** The way down to a class */
export function classPath(id: unknown, tree = expenseClasses): FinanceClass[] {
  for (const node of tree) {
    if (String(node.id) === String(id)) return [node]
    const below = classPath(id, node.children)
    if (below.length) return [node, ...below]
  }
  return []
}

export interface Booking extends BookedExpense {
  code: string
}

const booking = (code: string, classId: unknown, rest: Omit<BookedExpense, 'financialName' | 'financialIds'>): Booking => {
  const path = classPath(classId)
  return { code, ...rest, financialName: path.at(-1)!.text, financialIds: path.map(({ id }) => id) }
}

export const bookingsIn = perWorld((): Booking[] => {
  const [office, repairs] = expenseClasses.map(({ children }) => children![0])
  return [
    booking('CW20240518', repairs.id, { bookPayType: 4, bookMoney: 1234.56, bookOrgId: 12, bookProId: 101 }),
    booking('CW20240602', office.children![0].id, { bookPayType: 7, bookMoney: 86, bookOrgId: 12, bookProId: 102 }),
    booking('CW20240611', office.children![1].id, { bookPayType: 1, bookMoney: 340, bookOrgId: 31, bookProId: 301 }),
  ]
})

/** Books an expense, and answers its number. */
export function book(visitor: Visitor, classId: unknown, expense: Omit<BookedExpense, 'financialName' | 'financialIds'>): string {
  const code = `CW${nextId()}`
  bookingsIn(visitor).push(booking(code, classId, expense))
  return code
}
