/** What waits for people in the areas to which the personal area leads. */
import type { ToDo } from '../../src/api/arrangementApi.ts'
import { arrangementApi, articleApi, noticeApi, punchClockApi } from '../../src/api/index.ts'
import { same } from '../common.ts'
import { countFor, countOnMine } from '../counters.ts'
import { addressOf } from '../estates.ts'
import { waitingGoods } from '../goods/store.ts'
import { countReports } from '../incidents/reports.ts'
import { openCyclesOf, unreadFor } from '../plans/store.ts'
import { companyOf as companyOfEquipment, current, equipmentIn, isDue } from '../patrols/equipment.ts'
import { projectOf, superiorsOf } from '../people.ts'
import { ordersToSend } from '../repairs/store.ts'
import { serve, type Caller } from '../serve.ts'
import { mayOpen } from '../shell/store.ts'
import { openWorkOf } from '../work/store.ts'

/** Whatever the caller still has to do, the most urgent first */
function toDosOf(caller: Caller, company: unknown): ToDo[] {
  const { account } = caller
  const works = openWorkOf(caller, account, company).map(({ name, end }) => ({
    todoTitle: name,
    taskExpirationDate: end,
    routAddress: 'workScheduleList',
  }))
  const cycles = openCyclesOf(caller, account, company).map(({ plan, end }) => ({
    todoTitle: plan.name,
    taskExpirationDate: end,
    routAddress: 'cyclePlanList',
  }))
  // This opens the list of customer service, where repairers have nothing to do.
  const orders = mayOpen(1100, company, caller) ? ordersToSend(caller, Number(company)) : []
  const repairs = orders.map(({ room, info, visitTo }) => ({
    todoTitle: `${projectOf(room.projectId)!.name}${addressOf(room)}：${info}`,
    taskExpirationDate: visitTo,
    routAddress: 'completed',
  }))
  // One piece of equipment can stand on two people's lists: on its keeper's and on that of the
  // keeper's superior.
  const due = equipmentIn(caller).filter((one) => same(companyOfEquipment(one), company) && isDue(one))
  // Only the first of the superiors is told, not the whole chain above the keeper.
  const equipment = due
    .filter(({ keeper }) => superiorsOf(caller, keeper, company)[0] === account)
    .map((one) => ({ todoTitle: `${one.name}待保养`, taskExpirationDate: current(one).end, routAddress: 'equipmentList' }))
  // That list is about subordinates. What is one's own stands elsewhere, and there is no address for it.
  const ownEquipment = due
    .filter(({ keeper }) => keeper === account)
    .map((one) => ({ todoTitle: `${one.name}待保养，请到首页“待保养”中完成`, taskExpirationDate: current(one).end }))
  // Dates are compared as text, so all five sources must give them in one sortable format. Tasks
  // with the same date keep the order of the lists here, since the sort is stable.
  return [...works, ...cycles, ...repairs, ...equipment, ...ownEquipment].toSorted((one, other) =>
    one.taskExpirationDate.localeCompare(other.taskExpirationDate),
  )
}

// Within this handler current is the page number and hides the imported function of that name.
// Pages start at 1: of 23 tasks at 10 to a page, page 3 takes those from index 20 on and returns
// three. An empty list still reports one page.
serve(arrangementApi.getDralotodolistList, ({ todoOrgId, current, size }, caller) => {
  const toDos = toDosOf(caller, todoOrgId)
  const records = toDos.slice((current - 1) * size, current * size)
  return { records, current, pages: Math.max(Math.ceil(toDos.length / size), 1), total: toDos.length }
})

serve(punchClockApi.getToDoCountByUserId, ({ todoOrgId }, caller) => ({ count: toDosOf(caller, todoOrgId).length }))

/** Reports that wait, and plans of the caller's and their subordinates' that were missed and that they haven't looked at */
function countNews(caller: Caller, orgId: unknown): number {
  // The five numbers added here are those that addredDots sends one by one. Both must change
  // together, or the sum no longer agrees with its parts.
  const { toInstruct, own, aboutThem } = countReports(caller, orgId)
  return toInstruct + own + aboutThem + unreadFor(caller, orgId, 1, 0).length + unreadFor(caller, orgId, 1, 1).length
}

serve(articleApi.getWordJobInfo, ({ org_id }, caller) => {
  // Adds up any number of named counters. The type is taken from countFor's third parameter, so a
  // misspelt counter doesn't compile.
  const count = (...counters: Parameters<typeof countFor>[2][]) =>
    counters.reduce((sum, counter) => sum + countFor(caller, Number(org_id), counter), 0)
  // The fields of waitingGoods are spread last and would replace one of the same name above.
  return {
    workRed: count('workCount', 'cycleCount', 'WorkDebaCount') + countNews(caller, org_id),
    todoCount: toDosOf(caller, org_id).length,
    articlesRedDot: count('goodSCount'),
    ...waitingGoods(caller, Number(org_id)),
  }
})

// Leaves out the work counters that workRed includes: this number covers only news and goods.
countOnMine((caller, orgId) => countNews(caller, orgId) + countFor(caller, orgId, 'goodSCount'))

// Splits up what countNews adds together, and sends the counts of work and cycles beside it.
serve(noticeApi.addredDots, ({ orgId }, caller) => {
  const { toInstruct, own, aboutThem } = countReports(caller, orgId)
  return {
    workPendingCount: countFor(caller, Number(orgId), 'workCount'),
    workCyclePendingCount: countFor(caller, Number(orgId), 'cycleCount'),
    workCyclePlanRedDot: unreadFor(caller, orgId, 1, 0).length,
    workCycleToBaCount: unreadFor(caller, orgId, 1, 1).length,
    IncidentCount: toInstruct,
    IncidentCount2: own,
    IncidentCount3: aboutThem,
  }
})
