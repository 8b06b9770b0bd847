/*
 * Checks the sample back end without a browser, by calling its areas directly and comparing what
 * they say about the same people and days: attendance, wages, duties, approvals and repairs. Each
 * test makes a world of its own under a random name and hands it to every area, so that changes in
 * one test do not reach another. Some tests then change that world, by setting a leaving date or
 * approving a step, and ask again, because the answers have to follow from the present state.
 */
import { randomUUID } from 'node:crypto'
import { outcomeOf, stepsFor, turnOf } from '../../sample/approvals'
import { dayOf, monthOf } from '../../sample/attendance/days'
import { punchesIn, requestsIn, stateOf } from '../../sample/attendance/store'
import { dayFromNow, monthFromNow } from '../../sample/dates'
import { dayDutiesIn, dutiesIn } from '../../sample/duties/store'
import { readingsIn } from '../../sample/meters/store'
import { equipmentIn } from '../../sample/patrols/equipment'
import { renovationsIn } from '../../sample/patrols/renovations'
import { roundsIn } from '../../sample/patrols/rounds'
import { accounts, employersOf, profileOf, type Account } from '../../sample/people'
import { cyclesIn } from '../../sample/plans/store'
import { recordsIn } from '../../sample/records/store'
import { ordersIn } from '../../sample/repairs/store'
import { feedIn, reportForRepair } from '../../sample/snapshots/store'
import { salaryOf } from '../../sample/staff/wages'
import { workIn } from '../../sample/work/store'
import { expect, test } from '../fixtures'

// What the areas of the sample back end have to agree on. No screen shows all of it.

test('nobody has worked while they were on leave', () => {
  const visitor = { world: randomUUID() }
  // Brings the work of all areas into one shape: who did it, when, and a label. The label plays no
  // part in the comparison but tells in a failure which area is wrong.
  const deeds: [Account | undefined, string | null | undefined, string][] = [
    ...readingsIn(visitor).map(({ reader, time }) => [reader, time, 'a reading'] as const),
    ...recordsIn(visitor).map(({ worker, completed, name }) => [worker, completed, name] as const),
    ...workIn(visitor).map(({ executor, completion, name }) => [executor, completion?.time, name] as const),
    ...cyclesIn(visitor).works.map(({ completion, plan }) => [completion?.by, completion?.time, plan.name] as const),
    ...ordersIn(visitor).flatMap(({ team }) => team.map(({ repairer, endTime }) => [repairer, endTime, 'a repair'] as const)),
    ...feedIn(visitor).posts.map(({ task, text }) => [task?.handler, task?.completed, text] as const),
    ...roundsIn(visitor).map(({ walker, started, plan }) => [walker, started, plan.name] as const),
    ...equipmentIn(visitor).flatMap(({ maintenances, name }) =>
      maintenances.map(({ made }) => [made?.by, made?.time, name] as const),
    ),
    ...renovationsIn(visitor).renovations.flatMap(({ checks }) =>
      checks.map(({ made }) => [made?.by, made?.time, 'a check of a renovation'] as const),
    ),
    ...[...dutiesIn(visitor), ...dayDutiesIn(visitor)].map(({ account, day, name }) => [account, day, name] as const),
  ].map((deed) => [...deed])
  // Goes through 400 days for each account, from 365 days ago to 34 days ahead, and keeps the days
  // of leave as keys of account and date.
  const onLeave = accounts.flatMap((account) =>
    Array.from({ length: 400 }, (_, index) => dayOf(visitor, account, 12, index - 365))
      .filter(({ leave }) => leave)
      .map(({ date }) => `${account} ${date}`),
  )
  // Guards the next check, which would pass without proving anything if there were hardly any
  // leave.
  expect(onLeave.length).toBeGreaterThan(10)
  // Skips what has not been done yet, as it lacks a person or a time. The first ten characters of
  // a time are its date, so 2027-01-02 08:30 is compared as 2027-01-02.
  expect(deeds.filter(([account, time]) => account && time && onLeave.includes(`${account} ${time.slice(0, 10)}`))).toEqual([])
})

test('wages count the days of the month as attendance has them, in each company for itself', () => {
  const visitor = { world: randomUUID() }
  // Last month is over, so its planned days must divide into worked, leave and absent with nothing
  // left.
  const month = monthFromNow(-1)
  const { planned, worked, leave, absent } = monthOf(visitor, 'caretaker', 12, month)
  expect(worked + leave + absent).toBe(planned)
  const { salaryInfo: salary } = salaryOf(visitor, 'caretaker', 12, month)
  expect(salary.clockInfo).toMatchObject({ mouthAttendanceTotalStr: worked, leaveTotalStr: leave })
  expect(salary.salary_total_management_system).toBe(0) // as he was late
  // The same person in the same month has a lower basic salary in the second company, so the two
  // must not be mixed.
  expect(salaryOf(visitor, 'caretaker', 31, month).salaryInfo.salary_basic_salary).toBeLessThan(salary.salary_basic_salary)
})

test('absence for which somebody is granted leave afterwards is neither work nor absence', () => {
  const visitor = { world: randomUUID() }
  const absence = punchesIn(visitor).find(({ user_id, clock_state }) => user_id === 1002 && clock_state === 4)!
  // Searches from today back to 29 days ago and stops at the latest day with an absence.
  const day = Array.from({ length: 30 }, (_, index) => -index).find(
    (days) => dayFromNow(days) === dayOf(visitor, 'repairer', 12, days).date && dayOf(visitor, 'repairer', 12, days).absent,
  )!
  const request = requestsIn(visitor).find(({ form }) => form.approval_type === 1 && form.clock_id === absence.id)!
  expect(dayOf(visitor, 'repairer', 12, day)).toMatchObject({ worked: 0.5, absent: 0.5, leave: 0 })
  // Approves the request in place. dayOf is then asked again and must turn the half day of absence
  // into half a day of leave, while the half day worked stays 0.5.
  request.steps[0]!.state = 1
  expect(stateOf(request)).toBe(1)
  expect(dayOf(visitor, 'repairer', 12, day)).toMatchObject({ worked: 0.5, absent: 0, leave: 0.5, lapses: [] })
})

test('what was somebody’s passes to their superior on the day on which they leave, and not before', () => {
  const visitor = { world: randomUUID() }
  // Made before anybody leaves and kept to the end, so the checks below show that a waiting
  // request finds its new approver too.
  const steps = stepsFor(visitor, 'cashier', 12, 2)
  const defect = { text: '路灯不亮', place: '南门', photos: [], projectId: 101 }
  // Files a new report at each call, so it tells who would get a defect now, not who got an
  // earlier one.
  const handler = () => reportForRepair(visitor, 'guard', defect).task?.handler
  const nextDuty = () => dutiesIn(visitor).find(({ id }) => id === 805)!.account // The repairer's, in eight days
  const leaveIn = (account: Account, days: number) => profileOf(visitor, account).left.set(12, dayFromNow(days))

  leaveIn('repairer', 30)
  expect([handler(), nextDuty()]).toEqual(['repairer', 'repairer'])
  leaveIn('repairer', 5)
  // He leaves in five days: a defect of today is still his, but the duty in eight days passes to
  // the manager. With 30 days, both were his.
  expect([handler(), nextDuty()]).toEqual(['repairer', 'manager'])
  leaveIn('repairer', 0)
  expect(employersOf(visitor, 'repairer')).toEqual([])
  expect(handler()).toBe('manager')

  expect(turnOf(steps)?.approver).toBe('manager')
  leaveIn('manager', 0)
  expect(turnOf(steps)?.approver).toBe('head')
  // A change of approver decides nothing; the request goes on waiting.
  expect(outcomeOf(steps)).toBe(0)
  // With both gone, work passes over two levels at once and ends with the head.
  expect([handler(), nextDuty()]).toEqual(['head', 'head'])
})

test('what is found broken goes to somebody who works in that project', () => {
  const visitor = { world: randomUUID() }
  // Reports from project 101 go to the repairer in the test above; one from 301 has to find
  // somebody else, here the head.
  const { task } = reportForRepair(visitor, 'caretaker', { text: '围栏松动', place: '东门', photos: [], projectId: 301 })
  expect(task).toMatchObject({ handler: 'head', sentBy: 'caretaker' })
})
