/** What people earned in each month, which they confirm. Raises, rewards and fines are part of it. */
import { salaryApi } from '../../src/api/index.ts'
import type { SalaryAttendance, SalaryRecord } from '../../src/api/salaryApi.ts'
import { same } from '../common.ts'
import { monthFromNow } from '../dates.ts'
import { openWith } from '../examples.ts'
import { seatIn } from '../organisation.ts'
import { Refusal, serve, type Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'
import { shareOfMonth } from './incentives.ts'
import { payOf } from './store.ts'

const confirmedIn = perWorld(() => new Set<string>())
const attendance: SalaryAttendance = {
  leaveTotalStr: 1,
  mouthAttendanceTotalStr: 21,
  leaveMoneySum: 140,
  clockList: [
    { clockName: '迟到', moneySum: 20 },
    { clockName: '请假', moneySum: 140 },
  ],
}

/** Its id names the employee and the month. */
function salaryOf(caller: Caller, orgId: unknown, time: string): SalaryRecord {
  const { salary_total_salary, ...pay } = payOf(caller, caller.account, time)
  const record_id = `${caller.person.id}-${orgId}-${time}`
  const reward = shareOfMonth(caller, caller.account, orgId, time, 1)
  const punish = shareOfMonth(caller, caller.account, orgId, time, 2)
  const gross = salary_total_salary - pay.salary_bonus + reward
  const deductions = pay.salary_employee_sicial_money + pay.salary_person_income_tax + pay.salary_employee_reserve_money
  const paid = (gross - deductions - punish - 140).toFixed(2)
  return {
    ...pay,
    record_id,
    time,
    salary_state: time < monthFromNow(-1) ? 2 : Number(confirmedIn(caller).has(record_id)),
    salary_bonus: reward,
    punish,
    shouldSendMoney2: gross,
    shouldSendMoney: paid,
    actual: paid,
    year: 22,
    clockInfo: attendance,
  }
}

serve(salaryApi.getSalary, ({ org_id, selectType }, caller) => {
  const months = selectType === 0 ? [-1] : [-1, -2, -3, -4, -5, -6]
  return {
    datalist: months.map(monthFromNow).map((time) => ({
      user_name: caller.person.name,
      post_id: seatIn(caller.account, org_id).postId,
      time,
      salaryInfo: salaryOf(caller, org_id, time),
    })),
    isEndPage: true,
  }
})

/** The wages of a month are known once it is over. */
serve(salaryApi.getDetails, ({ org_id, time }, caller) => {
  const isKnown = time < monthFromNow(0) && time >= monthFromNow(-24)
  return {
    salaryInfo: isKnown ? salaryOf(caller, org_id, time) : null,
    employeeInfo: { user_name: caller.person.name },
    clockInfo: isKnown ? attendance : null,
  }
})

serve(salaryApi.updateSalaryStateById, ({ id }, caller) => {
  if (!same(String(id).split('-')[0], caller.person.id)) throw new Refusal('只能确认自己的工资')
  if (confirmedIn(caller).has(String(id))) throw new Refusal('该月工资已确认')
  confirmedIn(caller).add(String(id))
})

const example = { time: monthFromNow(-1), post_id: seatIn('head', 12).postId }
openWith({ 'pages/wages/detailWages': example, 'pages/wages/bonusWages': example, 'pages/wages/fineWages': example })
