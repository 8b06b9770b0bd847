/** The points that people earn by finished work and by taking part. Whatever shows points counts them here. */
import type { RewardTask } from '../../src/api/performanceApi.ts'
import { parseDate } from '../../src/common/dates.ts'
import { numberFrom } from '../common.ts'
import { dayFromNow, now, past } from '../dates.ts'
import { accounts, personOf, postIn, worksFor, type Account } from '../people.ts'
import { recordsIn, type WorkRecord } from '../records/store.ts'
import { Refusal } from '../serve.ts'
import { perWorld, type Visitor } from '../worlds.ts'
import { isWithin, spanOf, type Period, type Span } from './spans.ts'

interface Credit {
  /** Of the progress that was claimed, and none for taking part */
  progressId?: string
  account: Account
  orgId: number
  time: string
  points: number
}

/** What earns points to whoever finishes so much work in a period, alone or with the whole project */
interface Task {
  id: number
  belongs: 'personal' | 'project'
  period: Period
  name: string
  /** As on the records of finished work. Without it, any counts. */
  kind?: number
  target: number
  reward: number
}

const tasks = numberFrom<Task>(
  8101,
  (
    [
      ['personal', 'day', '完成1项工作', 1, 10],
      ['personal', 'day', '完成4项工作', 4, 30],
      ['personal', 'day', '完成1项循环工作', 1, 10, 2],
      ['personal', 'week', '完成3项工作', 3, 20],
      ['personal', 'week', '完成12项工作', 12, 60],
      ['personal', 'month', '完成2项工作安排', 2, 20, 1],
      ['personal', 'month', '完成30项工作', 30, 120],
      ['project', 'month', '项目共完成5项工作', 5, 20],
      ['project', 'month', '项目共完成60项工作，且公区报事报修全部按时办结', 60, 200],
    ] as const
  ).map(([belongs, period, name, target, reward, kind]) => ({ id: 0, belongs, period, name, target, reward, kind })),
)

/** The work that counts for somebody's progress, the oldest first */
function workFor(visitor: Visitor, { belongs, kind }: Task, account: Account, orgId: number): WorkRecord[] {
  const { projectId } = postIn(account, orgId)
  return recordsIn(visitor)
    .filter((record) => record.orgId === orgId && (kind === undefined || record.kind === kind))
    .filter((record) => (belongs === 'personal' ? record.worker === account : record.projectId === projectId))
    .toSorted((one, other) => one.completed.localeCompare(other.completed))
}

const progressIdOf = ({ id }: Task, account: Account, orgId: number, { begin }: Span) =>
  [id, personOf(account).id, orgId, begin].join('-')

/** Everybody, once for each company that they work for */
export const seatsIn = (visitor: Visitor) =>
  accounts.flatMap((account) =>
    personOf(account)
      .posts.filter(({ orgId }) => worksFor(visitor, account, orgId))
      .map(({ orgId, projectId }) => ({ account, orgId, projectId })),
  )

/** What was finished before today has been claimed at once. Everybody has taken part each day, more or less. */
const creditsIn = perWorld((visitor): Credit[] => {
  const seats = seatsIn(visitor)
  const days = Array.from({ length: 731 }, (_, day) => past(-day, '08:00'))
  const forPart = seats.flatMap(({ account, orgId }) =>
    days.map((time, day) => ({ account, orgId, time, points: 5 + ((personOf(account).id * 3 + orgId + day) % 4) * 5 })),
  )
  const claimed = seats.flatMap(({ account, orgId }) =>
    tasks.flatMap((task) => {
      const finished = new Map<string, number>()
      return workFor(visitor, task, account, orgId).flatMap(({ completed: time }) => {
        const progressId = progressIdOf(task, account, orgId, spanOf(task.period, parseDate(time)))
        finished.set(progressId, (finished.get(progressId) ?? 0) + 1)
        const isDone = finished.get(progressId) === task.target && time < dayFromNow(0)
        return isDone ? { progressId, account, orgId, time, points: task.reward } : []
      })
    }),
  )
  return [...forPart, ...claimed]
})

/** What a company, a project of it or one of its employees has earned in a time */
export function pointsOf(visitor: Visitor, at: { orgId: number; projectId?: number; account?: Account }, span: Span): number {
  return creditsIn(visitor)
    .filter(({ account, orgId, time }) => {
      if (orgId !== at.orgId || !isWithin(time, span)) return false
      return at.account ? account === at.account : !at.projectId || postIn(account, orgId).projectId === at.projectId
    })
    .reduce((sum, { points }) => sum + points, 0)
}

/** What somebody can spend in a company: each quarter begins with none. */
export function balanceOf(visitor: Visitor, account: Account, orgId: unknown): number {
  const today = new Date()
  const { begin } = spanOf('month', today, -(today.getMonth() % 3))
  return pointsOf(visitor, { orgId: Number(orgId), account }, { begin, end: dayFromNow(1) })
}

/** The tasks of the present day, week or month for which somebody hasn't got the points yet */
export function tasksFor(
  visitor: Visitor,
  account: Account,
  orgId: number,
  belongs: Task['belongs'],
  period: Period,
): RewardTask[] {
  return tasks
    .filter((task) => task.belongs === belongs && task.period === period)
    .map((task) => {
      const span = spanOf(period)
      const done = workFor(visitor, task, account, orgId).filter(({ completed }) => isWithin(completed, span)).length
      return {
        taskId: task.id,
        progressId: progressIdOf(task, account, orgId, span),
        taskName: task.name,
        status: done < task.target ? 'pending' : 'completed',
        currentCount: Math.min(done, task.target),
        targetCount: task.target,
        reward: task.reward,
      }
    })
    .filter(({ progressId }) => !creditsIn(visitor).some((credit) => credit.progressId === progressId))
}

export function claim(visitor: Visitor, account: Account, orgId: number, progressId: string): number {
  const open = tasks.flatMap(({ belongs, period }) => tasksFor(visitor, account, orgId, belongs, period))
  const task = open.find((one) => one.progressId === progressId)
  if (!task) throw new Refusal('该任务的积分已领取')
  if (task.status === 'pending') throw new Refusal('任务尚未完成')
  creditsIn(visitor).push({ progressId, account, orgId, time: now(), points: task.reward })
  return task.reward
}
