/** What waits for people in the areas to which the personal area leads. */
import type { ToDo } from '../../src/api/arrangementApi.ts'
import { arrangementApi, articleApi, noticeApi } from '../../src/api/index.ts'
import { same } from '../common.ts'
import { countFor } from '../counters.ts'
import { cyclesIn, stateOf as stateOfCycle, unreadFor } from '../plans/store.ts'
import { companyOf as companyOfEquipment, current, equipmentIn, isDue } from '../patrols/equipment.ts'
import { projectOf, superiorsOf } from '../people.ts'
import { ordersIn, ownDispatch } from '../repairs/store.ts'
import { serve, type Caller } from '../serve.ts'
import { stateOf as stateOfWork, workIn } from '../work/store.ts'

/** Whatever the caller still has to do, the most urgent first */
function toDosOf(caller: Caller, company: unknown): ToDo[] {
  const { account } = caller
  const works = workIn(caller)
    .filter((work) => same(work.orgId, company) && work.executor === account && [0, 1, 2].includes(stateOfWork(work)))
    .map(({ name, end }) => ({ todoTitle: name, taskExpirationDate: end, routAddress: 'workScheduleList' }))
  const cycles = cyclesIn(caller)
    .works.filter((work) => same(work.plan.orgId, company) && work.plan.doers.includes(account) && stateOfCycle(work) === 0)
    .map(({ plan, end }) => ({ todoTitle: plan.name, taskExpirationDate: end, routAddress: 'cyclePlanList' }))
  const repairs = ordersIn(caller)
    .filter((order) => order.stage === 2 && same(projectOf(order.room.projectId)?.orgId, company))
    .filter((order) => !['finished', undefined].includes(ownDispatch(order, account)?.state))
    .map(({ info, visitTo }) => ({ todoTitle: info, taskExpirationDate: visitTo, routAddress: 'completed' }))
  const equipment = equipmentIn(caller)
    .filter((one) => same(companyOfEquipment(one), company) && isDue(one) && superiorsOf(one.keeper, company)[0] === account)
    .map((one) => ({ todoTitle: `${one.name}待保养`, taskExpirationDate: current(one).end, routAddress: 'equipmentList' }))
  return [...works, ...cycles, ...repairs, ...equipment].toSorted((one, other) =>
    one.taskExpirationDate.localeCompare(other.taskExpirationDate),
  )
}

serve(arrangementApi.getDralotodolistList, ({ todoOrgId, current, size }, caller) => {
  const toDos = toDosOf(caller, todoOrgId)
  const records = toDos.slice((current - 1) * size, current * size)
  return { records, current, pages: Math.max(Math.ceil(toDos.length / size), 1), total: toDos.length }
})

serve(articleApi.getWordJobInfo, ({ org_id }, caller) => {
  const count = (...counters: Parameters<typeof countFor>[2][]) =>
    counters.reduce((sum, counter) => sum + countFor(caller, Number(org_id), counter), 0)
  return {
    workRed: count('workCount', 'cycleCount'),
    todoCount: toDosOf(caller, org_id).length,
    articlesRedDot: count('goodSCount'),
  }
})

serve(noticeApi.addredDots, ({ orgId }, caller) => ({
  workPendingCount: countFor(caller, Number(orgId), 'workCount'),
  workCyclePendingCount: countFor(caller, Number(orgId), 'cycleCount'),
  workCyclePlanRedDot: unreadFor(caller, orgId, 1, 0).length,
  workCycleToBaCount: unreadFor(caller, orgId, 1, 1).length,
}))
