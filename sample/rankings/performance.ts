/** Each month's work and collection against their targets, with what follows for people's pay */
import { performanceApi } from '../../src/api/index.ts'
import type { ChargeReward, PerformanceQuery } from '../../src/api/performanceApi.ts'
import { parseDate } from '../../src/common/dates.ts'
import { sumOf } from '../../src/common/money.ts'
import { monthFromNow } from '../dates.ts'
import { pathOf } from '../estates.ts'
import { paymentsIn, type Payment } from '../payments.ts'
import { accounts, personOf, postIn, projects, worksFor, type Account } from '../people.ts'
import { handlerIn, recordsIn } from '../records/store.ts'
import { pageOf, serve } from '../serve.ts'
import { shareOfMonth } from '../staff/incentives.ts'
import { payOf } from '../staff/store.ts'
import type { Visitor } from '../worlds.ts'
import { collectionFor, percent } from './collection.ts'
import { spanOf } from './spans.ts'

/**
 * Just the fields that the helpers below need, so they take a whole query as well as one with its
 * projectId cleared.
 */
type Query = Pick<PerformanceQuery, 'yearMonth' | 'orgId' | 'projectId'>

/** A page of the rows that the search finds by one of their texts */
function page<Row>(rows: Row[], { searchKey, pageIndex, pagesize }: PerformanceQuery, textsOf: (row: Row) => string[]) {
  // A missing or blank searchKey becomes an empty text, which any text includes, so then no row is
  // dropped. Upper and lower case differ.
  const found = rows.filter((row) => textsOf(row).some((text) => text.includes(searchKey?.trim() ?? '')))
  return { records: pageOf(found, pageIndex, pagesize).datalist }
}

/**
 * The months compare as text, which follows the calendar because years come first and months have
 * two digits: '2024-09' is before '2024-10'. The present month has begun.
 */
const hasBegun = ({ yearMonth }: Query) => yearMonth <= monthFromNow(0)

// Work

/** By the kind of finished work */
const workNames = ['工作记录', '工作安排', '循环计划', '公区报事报修']
/** How much of each kind a post has to do in a month */
const targets: Record<string, number[]> = {
  楼栋管家: [10, 6, 12, 2],
  水电维修工: [8, 3, 0, 10],
  收费员: [4, 2],
  巡逻岗: [6, 0, 4],
  项目经理: [3],
  夜班门岗: [5],
}

/** The tasks of somebody in a month. Their fines of that month are for what they haven't finished. */
function tasksOf(visitor: Visitor, account: Account, { yearMonth, orgId }: Query) {
  // The position in a post's list is the kind of work, as in workNames and on the records. A post
  // without a list has no tasks.
  const tasks = (targets[postIn(account, orgId).post] ?? []).flatMap((targetCount, kind) => {
    const actualCount = recordsIn(visitor).filter(
      (record) =>
        record.worker === account &&
        record.orgId === Number(orgId) &&
        record.kind === kind &&
        record.completed.startsWith(yearMonth),
    ).length
    // A target of 0 makes no task, so 水电维修工 with [8, 3, 0, 10] gets the kinds 0, 1 and 3. The kind
    // is kept because the position in the result no longer tells it.
    return targetCount ? { taskName: workNames[kind]!, targetCount, actualCount, kind } : []
  })
  // Never below 0, so that doing more of one kind doesn't make up for what is missing of another.
  const missing = ({ targetCount, actualCount }: Pick<(typeof tasks)[number], 'targetCount' | 'actualCount'>) =>
    Math.max(0, targetCount - actualCount)
  const allMissing = tasks.reduce((sum, task) => sum + missing(task), 0)
  // The same call gives totalDeductionAmount in queryWorkDashboardAll. Here the sum is split among
  // the tasks.
  const fines = shareOfMonth(visitor, account, orgId, yearMonth, 2)
  // The fines are split by what is missing. A 收费员 with 1 of 4 and 1 of 2 done misses 3 and 1, so
  // fines of 100 become 75 and 25. With nothing missing the deduction is 0, which also avoids
  // dividing by 0. The rate stops at 100 however much was done.
  return tasks.map(({ kind, ...task }) => ({
    id: `${yearMonth}-${personOf(account).id}-${kind}`,
    ...task,
    completionRate: percent(Math.min(task.actualCount, task.targetCount), task.targetCount),
    deductionAmount: allMissing ? sumOf([(fines * missing(task)) / allMissing]) : 0,
  }))
}

/** Who worked in a company or project when the month began, or has begun since */
const staffIn = (visitor: Visitor, { yearMonth, orgId, projectId }: Query) =>
  accounts
    .filter((account) => worksFor(visitor, account, orgId, `${yearMonth}-01`))
    .filter((account) => !projectId || postIn(account, orgId).projectId === Number(projectId))

serve(performanceApi.queryWorkDashboardPersonal, (query, caller) => {
  // Before the month begins, or for a caller who isn't among the staff asked for, the page is
  // empty rather than refused.
  const isThere = hasBegun(query) && staffIn(caller, query).includes(caller.account)
  const { post } = postIn(caller.account, query.orgId)
  // The post isn't part of a row, but a search for it finds all of the caller's tasks.
  return page(isThere ? tasksOf(caller, caller.account, query) : [], query, ({ taskName }) => [post, taskName])
})

serve(performanceApi.queryWorkDashboardAll, (query, caller) => {
  const staff = hasBegun(query) ? staffIn(caller, query) : []
  // The total rate is the plain mean of the tasks' rates, whatever their targets: 4 of 4 and 1 of
  // 2 give 100 and 50, so 75. A post without tasks gets null, which keeps it apart from somebody
  // who has done nothing.
  const rows = staff.map((account) => {
    const tasks = tasksOf(caller, account, query)
    return {
      id: `${query.yearMonth}-${personOf(account).id}`,
      postName: postIn(account, query.orgId).post,
      employeeName: personOf(account).name,
      totalCompletionRate: tasks.length
        ? Math.round(tasks.reduce((sum, { completionRate }) => sum + completionRate, 0) / tasks.length)
        : null,
      taskCount: tasks.length,
      totalDeductionAmount: shareOfMonth(caller, account, query.orgId, query.yearMonth, 2),
    }
  })
  return page(rows, query, ({ employeeName, postName }) => [employeeName, postName])
})

// Collection

/** From this part of what is due on, there is a reward. */
const rewardThresholdRate = 70

/** What was collected in each project for a month, the best first */
const collectionsIn = (visitor: Visitor, query: Query) =>
  projects
    .filter(
      ({ id, orgId }) => hasBegun(query) && orgId === Number(query.orgId) && (!query.projectId || id === Number(query.projectId)),
    )
    .map((project) => {
      const at = { orgId: project.orgId, projectId: project.id }
      // The span runs from the first of the month to the first of the next, and the rates that
      // come with it decide the order.
      return { project, ...collectionFor(visitor, at, spanOf('month', parseDate(`${query.yearMonth}-01`))) }
    })
    .toSorted((one, other) => other.rate - one.rate)

serve(performanceApi.queryChargeDashboard, (query, caller) => {
  // The project is left out here so that the ranks count among all projects of the company. Asked
  // for alone, the third best still has rank 3.
  const all = collectionsIn(caller, { ...query, projectId: null })
  const rows = all.map(({ project, actual, target, rate }, index) => ({
    id: project.id,
    teamName: `${project.name}收费组`,
    projectName: project.name,
    rewardThresholdRate,
    completionRate: rate,
    targetAmount: target,
    actualAmount: actual,
    rank: index + 1,
  }))
  const { projectId } = query
  // Choosing the project has to come after the ranks are given.
  return page(projectId ? rows.filter(({ id }) => id === Number(projectId)) : rows, query, ({ teamName }) => [teamName])
})

serve(performanceApi.queryChargeDashboardByManager, (query, caller) => {
  const { orgId, yearMonth } = query
  // No rank is shown here, so the query may narrow the projects at once.
  const rows = collectionsIn(caller, query).flatMap(({ project, target, rate }) => {
    const manager = handlerIn(caller, project.id)
    // A project that nobody handles has no manager to show, and the empty list makes flatMap drop
    // it.
    if (!manager) return []
    return {
      id: project.id,
      managerName: personOf(manager).name,
      projectName: project.name,
      rewardThresholdRate,
      completionRate: rate,
      taskAmount: target,
      performanceSalary: payOf(caller, manager, orgId, yearMonth).salary_performance_salary,
      rewardAmount: shareOfMonth(caller, manager, orgId, yearMonth, 1),
    }
  })
  return page(rows, query, ({ managerName, projectName }) => [managerName, projectName])
})

// Rewards for collecting

/** Part of what somebody has collected is theirs. */
const rewardOf = ({ money }: Pick<Payment, 'money'>) => sumOf([money * 0.01])

/** What owners have paid to a collector of a project in a month */
const collectedIn = (visitor: Visitor, { yearMonth, orgId, projectId }: Query) =>
  paymentsIn(visitor).flatMap(({ collector, room, ...payment }) => {
    // Unlike in staffIn, the project isn't optional: its id has to equal that of the payment.
    const isMeant =
      payment.orgId === Number(orgId) && payment.projectId === Number(projectId) && payment.time.startsWith(yearMonth)
    // Payments without a collector or a room earn nobody a reward. Putting both back after the
    // check tells the compiler that they are there, which rewardFor and its callers rely on.
    return isMeant && collector && room ? { ...payment, collector, room } : []
  })

/**
 * A payment of 1250 gives a reward of 12.5. The date is the first ten characters of the time.
 */
const rewardFor = (payment: ReturnType<typeof collectedIn>[number]): ChargeReward => ({
  id: payment.id,
  roomCode: pathOf(payment.room),
  rewardTypeName: payment.fee,
  chargeAmount: payment.money,
  chargeWay: payment.way,
  rewardAmount: rewardOf(payment),
  chargeDate: payment.time.slice(0, 10),
})

serve(performanceApi.queryChargeRewardStat, (query, caller) => {
  const own = collectedIn(caller, query).filter(({ collector }) => collector === caller.account)
  return page(own.map(rewardFor), query, ({ roomCode, rewardTypeName }) => [roomCode, rewardTypeName])
})
serve(performanceApi.queryChargeRewardSummary, (query, caller) => {
  // Here the payments of all collectors count, so each row also names its collector.
  const rows = collectedIn(caller, query).map((payment) => ({
    ...rewardFor(payment),
    employeeName: personOf(payment.collector).name,
  }))
  return page(rows, query, ({ roomCode, rewardTypeName, employeeName }) => [roomCode, rewardTypeName, employeeName])
})
serve(performanceApi.queryChargeRewardStatTop, (query, caller) => {
  // The same payments as in queryChargeRewardStat, but without search or pages, so the totals
  // cover the whole month. A room that paid twice counts as one household, and the rewards are
  // added up payment by payment, as the rows show them.
  const own = collectedIn(caller, query).filter(({ collector }) => collector === caller.account)
  return {
    msg: 'OK',
    chargeTotalAmount: sumOf(own.map(({ money }) => money)),
    chargeHouseholdCount: new Set(own.map(({ room }) => room.id)).size,
    rewardTotalAmount: sumOf(own.map(rewardOf)),
  }
})
