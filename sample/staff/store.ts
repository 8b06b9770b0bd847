/** What people earn, and the raises that they ask for. The boss decides, and then the boss's boss. */
import type { PayStructure } from '../../src/api/shiftApi.ts'
import { dateText } from '../../src/common/dates.ts'
import { demandApprover, outcomeOf, stepsFor, submit, type Filed } from '../approvals.ts'
import { nextId, numberFrom, same } from '../common.ts'
import { monthFromNow, now, on } from '../dates.ts'
import { personOf, type Account } from '../people.ts'
import { perWorld, type Visitor } from '../worlds.ts'

// Pay, in yuan a month

/** By company, and without the raises that are on record. Only the first company pays more than this. */
const basicPay: Record<Account, Record<number, number>> = {
  caretaker: { 12: 4000, 31: 1600 },
  repairer: { 12: 4600 },
  cashier: { 12: 3900 },
  manager: { 12: 7800 },
  head: { 12: 12000, 31: 5000 },
  guard: { 12: 3600 },
}

const extras = {
  salary_post_subsidy: 300,
  salary_total_management_system: 200,
  salary_meal_cost: 260,
  salary_phone_cost: 50,
  salary_traffic_cost: 80,
  salary_housing_subsidy: 0,
  salary_performance_salary: 450,
  salary_overtime_cost: 180,
  salary_bonus: 200,
}
const deductions = { salary_employee_sicial_money: 410.5, salary_person_income_tax: 0, salary_employee_reserve_money: 210 }

const none = <Amounts extends object>(amounts: Amounts) =>
  Object.fromEntries(Object.keys(amounts).map((name) => [name, 0])) as Record<keyof Amounts, number>

/** What somebody earns in a company in a month such as 2024-05, or now, and the sum before deductions */
export const payOf = (visitor: Visitor, account: Account, orgId: unknown, month?: string) =>
  payWith(raisesIn(visitor), account, orgId, month)

function payWith(raises: Raise[], account: Account, orgId: unknown, month = monthFromNow(0)) {
  const isFirst = same(personOf(account).posts[0].orgId, orgId)
  const added = isFirst ? extras : none(extras)
  const own = raises.filter((raise) => raise.applicant === account && same(raise.orgId, orgId))
  const counting = own.filter((raise) => firstMonthOf(raise) <= month)
  const salary_basic_salary = counting.reduce((sum, { granted }) => sum + granted, basicPay[account][Number(orgId)] ?? 0)
  const salary_total_salary = Object.values(added).reduce((sum, extra) => sum + extra, salary_basic_salary)
  return {
    ...added,
    ...(isFirst ? deductions : none(deductions)),
    salary_basic_salary,
    salary_total_salary,
  } satisfies PayStructure
}

// Raises

export interface Raise extends Filed {
  reason: string
  /** What was asked for, and what the superiors have made of it */
  amount: number
  granted: number
  /** The pay before it */
  pay: ReturnType<typeof payWith>
}

type NewRaise = Pick<Raise, 'applicant' | 'orgId' | 'reason' | 'amount'>

const newRaise = (visitor: Visitor, raise: NewRaise, pay: Raise['pay'], filed = now()): Raise => ({
  id: nextId(),
  filed,
  granted: raise.amount,
  pay,
  steps: stepsFor(visitor, raise.applicant, raise.orgId, 2),
  ...raise,
})

export const raisesIn = perWorld((visitor): Raise[] => {
  const raise = (applicant: Account, days: number, amount: number, reason: string, ...states: number[]) => {
    const made = newRaise(visitor, { applicant, orgId: 12, amount, reason }, payWith([], applicant, 12), on(-days, '10:15'))
    states.forEach((state, index) => Object.assign(made.steps[index], { state, time: on(1 - days, '11:40') }))
    submit(visitor, made)
    return made
  }
  return numberFrom(4001, [
    raise('repairer', 1, 500, '取得高压电工证，现负责两个项目的配电房。'),
    raise('cashier', 4, 300, '收费率连续三个季度超过 95%。', 1),
    raise('caretaker', 160, 200, '入职满三年，业主满意度排名第一。', 1, 1),
    raise('repairer', 240, 800, '维修量增加。', 2),
  ])
})

export function askForRaise(visitor: Visitor, raise: NewRaise) {
  const made = newRaise(visitor, raise, payOf(visitor, raise.applicant, raise.orgId))
  demandApprover(made.steps)
  raisesIn(visitor).push(made)
  submit(visitor, made)
}

/** The month after all superiors have agreed. Until then a raise counts in none. */
function firstMonthOf({ steps }: Raise): string {
  if (outcomeOf(steps) !== 1) return '9999-12'
  const [year, month] = steps.at(-1)!.time!.split('-').map(Number)
  return dateText(new Date(year, month)).slice(0, 7)
}
