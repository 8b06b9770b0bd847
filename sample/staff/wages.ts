/** What people earned in each month, which they confirm. Raises, rewards and fines are part of it. */
import { salaryApi } from '../../src/api/index.ts'
import type { SalaryRecord } from '../../src/api/salaryApi.ts'
import { monthOf } from '../attendance/days.ts'
import { same } from '../common.ts'
import { monthFromNow } from '../dates.ts'
import { openWith } from '../examples.ts'
import { seatIn } from '../organisation.ts'
import { personOf, type Account } from '../people.ts'
import { Refusal, serve } from '../serve.ts'
import { perWorld, type Visitor } from '../worlds.ts'
import { shareOfMonth } from './incentives.ts'
import { payOf } from './store.ts'

/**
 * Holds the record ids built by salaryOf. Both sides must use the same text, or a confirmed month
 * would still show as unconfirmed.
 */
const confirmedIn = perWorld(() => new Set<string>())

/**
 * What somebody earned in a month, such as 2024-05. Its id names the employee, the company and the month. Whoever was late or
 * absent loses the bonus for full attendance: the statements have no line for anything else that it might cost.
 */
export function salaryOf(visitor: Visitor, account: Account, orgId: unknown, time: string) {
  // The total is taken out so that the spread into salaryInfo does not carry it along. It still
  // includes the standard bonus and the full attendance money, which are replaced below.
  const { salary_total_salary, ...pay } = payOf(visitor, account, orgId, time)
  const { planned, worked, leave, absent, lapses } = monthOf(visitor, account, orgId, time)
  const record_id = `${personOf(account).id}-${orgId}-${time}`
  const reward = shareOfMonth(visitor, account, orgId, time, 1)
  const punish = shareOfMonth(visitor, account, orgId, time, 2)

  // Each day of leave costs a thirtieth of the basic pay, rounded to two decimals: 2 days at 4000
  // cost 266.67.
  const leaveMoneySum = Math.round((leave * pay.salary_basic_salary * 100) / 30) / 100
  // Leave also forfeits this bonus, just as an absence or a single lapse does.
  const fullAttendance = leave || absent || lapses.length ? 0 : pay.salary_total_management_system
  // Swaps the standard bonus for the month's rewards and the standard attendance money for what
  // was earned. For a basic pay of 3600 with the extras, the total is 5320. One day of leave and a
  // reward of 100 give 5320 - 200 + 100 - 200 + 0 = 5020. Without fines, 620.5 in deductions and
  // 120 for the leave then leave 4279.50.
  const gross = salary_total_salary - pay.salary_bonus + reward - pay.salary_total_management_system + fullAttendance
  const deductions = pay.salary_employee_sicial_money + pay.salary_person_income_tax + pay.salary_employee_reserve_money
  const paid = (gross - deductions - punish - leaveMoneySum).toFixed(2)
  // The overrides must follow the spread of pay. Months before the last one always have state 2.
  // The last month has 1 once confirmed and 0 until then.
  const salaryInfo = {
    ...pay,
    record_id,
    time,
    salary_state: time < monthFromNow(-1) ? 2 : Number(confirmedIn(visitor).has(record_id)),
    salary_total_management_system: fullAttendance,
    salary_bonus: reward,
    punish,
    shouldSendMoney2: gross,
    shouldSendMoney: paid,
    actual: paid,
    clockInfo: { leaveTotalStr: leave, mouthAttendanceTotalStr: worked, leaveMoneySum },
  } satisfies SalaryRecord
  return { salaryInfo, workdays: planned }
}

serve(salaryApi.getSalary, ({ org_id, selectType }, caller) => {
  const months = selectType === 0 ? [-1] : [-1, -2, -3, -4, -5, -6]
  return {
    datalist: months.map(monthFromNow).map((time) => ({
      user_name: caller.person.name,
      post_id: seatIn(caller.account, org_id).postId,
      time,
      salaryInfo: salaryOf(caller, caller.account, org_id, time).salaryInfo,
    })),
    isEndPage: true,
  }
})

/** The wages of a month are known once it is over. */
serve(salaryApi.getDetails, ({ org_id, time }, caller) => {
  // Months are compared as text, which works because year and month have fixed widths. The current
  // month and anything more than 24 months back return just the name.
  if (time >= monthFromNow(0) || time < monthFromNow(-24)) return { employeeInfo: { user_name: caller.person.name } }
  const { salaryInfo, workdays } = salaryOf(caller, caller.account, org_id, time)
  const { leaveTotalStr, leaveMoneySum } = salaryInfo.clockInfo
  return {
    salaryInfo: { ...salaryInfo, year: workdays },
    employeeInfo: { user_name: caller.person.name },
    clockInfo: { leaveTotalStr, clockList: [{ clockName: '请假', moneySum: leaveMoneySum }] },
  }
})

serve(salaryApi.updateSalaryStateById, ({ id }, caller) => {
  // The first part of a record id is the employee's id, so this compares the owner with the caller
  // before anything is stored.
  if (!same(String(id).split('-')[0], caller.person.id)) throw new Refusal('只能确认自己的工资')
  if (confirmedIn(caller).has(String(id))) throw new Refusal('该月工资已确认')
  confirmedIn(caller).add(String(id))
})

/**
 * Uses last month, since getDetails returns no wages for the current one.
 */
const example = { time: monthFromNow(-1), post_id: seatIn('head', 12).postId }
openWith({ 'pages/wages/detailWages': example, 'pages/wages/bonusWages': example, 'pages/wages/fineWages': example })
