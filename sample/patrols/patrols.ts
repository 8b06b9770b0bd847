import type { PastPatrol, PatrolHistoryRow, PatrolRecord, RecordedPoint } from '../../src/api/patrolApi.ts'
import { patrolApi } from '../../src/api/index.ts'
import { picturesIn } from '../../src/common/photos/addresses.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { accountOf, accounts, personOf, projectOf, worksFor, type Account } from '../people.ts'
import { putOnRecord } from '../records/store.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { reportForRepair } from '../snapshots/store.ts'
import { notifyAll } from '../sockets.ts'
import { fine } from '../staff/incentives.ts'
import {
  isAt,
  mayPunish,
  maySee,
  mayWalk,
  plans,
  roundsIn,
  stateOf,
  waitsFor,
  type Point,
  type Problem,
  type Round,
} from './rounds.ts'

const nothingFound = '暂无发现问题'
const nameOf = (account?: Account) => (account ? personOf(account).name : null)
const idOf = (account?: Account) => (account ? personOf(account).id : null)
const orgOf = ({ plan }: Round) => projectOf(plan.projectId)!.orgId

const roundOf = (caller: Caller, id: unknown) => found(roundsIn(caller).find((round) => same(round.id, id)))

function findPoint(caller: Caller, id: unknown) {
  const round = found(roundsIn(caller).find(({ points }) => points.some((point) => same(point.id, id))))
  return { round, point: round.points.find((point) => same(point.id, id))! }
}

const findingOf = (problem?: Problem) => ({
  problem: Number(problem !== undefined),
  handling: problem?.handling ?? null,
  specific_location: problem?.place ?? null,
  patro_content: problem?.text ?? nothingFound,
})

const pointsOf = ({ id: record_id, begin, points }: Round): RecordedPoint[] =>
  points.map(({ id, place: [lng, lat], visitor, time, problems }, index) => ({
    id,
    record_id,
    sort: index + 1,
    rank: index + 1,
    lng: String(lng),
    lat: String(lat),
    patrol_user_id: idOf(visitor),
    patrol_time: time ?? null,
    begin_time: begin,
    problemCount: problems.length,
    ...findingOf(problems.at(-1)),
    patro_image: problems.at(-1)?.photos.join(',') ?? null,
  }))

const isDue = (round: Round, caller: Caller) => waitsFor(round, caller) && round.begin <= now()

/** What the history of its plan tells of a round, too */
const fieldsOf = (round: Round, caller: Caller) => ({
  id: round.id,
  patrol_state: stateOf(round),
  patrol_content: round.plan.content,
  patrol_frequency: round.plan.every[0],
  patrol_cycle: round.plan.every[1],
  re_begin_time: round.begin,
  post_name: round.plan.post,
  org_id: orgOf(round),
  initiate_user_id: idOf(round.walker),
  isPunish: mayPunish(round, caller),
  dot: Number(isDue(round, caller)),
  clockInList: pointsOf(round),
})

export const rowOf = (round: Round, caller: Caller): PatrolRecord => ({
  ...fieldsOf(round, caller),
  p_id: round.plan.id,
  re_begin_times: round.begin.slice(0, 16),
  re_start_time: round.begin,
  scope: 30,
  post_id: round.plan.postId,
  pro_id: round.plan.projectId,
  patrol_name: round.plan.name,
  user_name: nameOf(round.walker),
})

countBy(
  'patrolCount',
  (caller, orgId) => roundsIn(caller).filter((round) => orgOf(round) === orgId && isDue(round, caller)).length,
)

serve([patrolApi.patrolRecord, patrolApi.getPatrolList], ({ pageIndex, org_id, clock_in }, caller) => {
  const lists = clock_in ? waitsFor : maySee
  const rounds = roundsIn(caller).filter((round) => same(orgOf(round), org_id) && lists(round, caller))
  return pageOf(
    rounds.map((round) => rowOf(round, caller)),
    pageIndex,
  )
})

serve(patrolApi.getPatrolStayListPage, ({ pageIndex, patrol_id }, caller) => {
  const rounds = roundsIn(caller).filter((round) => same(round.plan.id, patrol_id) && maySee(round, caller))
  const rows = rounds.map((round): PastPatrol => ({
    ...fieldsOf(round, caller),
    personnel_name: nameOf(round.walker),
    start_time: round.started ?? round.begin,
    end_time:
      stateOf(round) === 2
        ? round.points
            .map(({ time }) => time!)
            .toSorted()
            .at(-1)
        : null,
  }))
  return pageOf(rows, pageIndex)
})

serve(patrolApi.getPatrolRecord, ({ recordId }, caller) => {
  const { plan, begin } = roundOf(caller, recordId)
  return { patrolFrequency: plan.every[0], patrolCycle: plan.every[1], postName: plan.post, beginTime: begin }
})

serve(patrolApi.getPatrolFollow, ({ post_id }, caller) => {
  const { projectId } = found(plans.find((plan) => same(plan.postId, post_id)))
  const { orgId } = projectOf(projectId)!
  const colleagues = accounts.filter((account) => account !== caller.account && worksFor(caller, account, orgId))
  return pageOf(colleagues.map((account) => ({ sys_user_id: personOf(account).id, employee_name: personOf(account).name })))
})

serve(patrolApi.sndToPatrol, ({ record_id, follow_user_id }, caller) => {
  const round = roundOf(caller, record_id)
  if (!mayWalk(round, caller)) throw new Refusal('该巡逻不是您的任务')
  if (stateOf(round) !== 0) throw new Refusal('该巡逻已开始或已结束')
  if (round.begin > now()) throw new Refusal('未到巡逻开始时间')
  Object.assign(round, { walker: caller.account, follower: accountOf(follow_user_id), started: now() })
  notifyAll(caller)
})

serve(patrolApi.shamPunish, ({ recordId, punish_content, punish_img }, caller) => {
  const round = roundOf(caller, recordId)
  if (round.fine) throw new Refusal('该巡逻已处罚')
  if (!mayPunish(round, caller)) throw new Refusal('您不能处罚该巡逻')
  if (!punish_content || !picturesIn(punish_img).length) throw new Refusal('请填写处罚理由并上传图片')
  const reason = `虚假巡逻（${round.plan.name}）：${punish_content}`
  round.fine = fine(caller, caller.account, round.walker!, {
    orgId: orgOf(round),
    money: 50,
    reason,
    photos: picturesIn(punish_img),
  })
})

// Points

serve(patrolApi.getPatrolClockInfo, ({ record_id }, caller) => ({ datalist: pointsOf(roundOf(caller, record_id)) }))

function visit(caller: Caller, round: Round, point: Point) {
  if (!mayWalk(round, caller)) throw new Refusal('该巡逻不是您的任务')
  if (point.visitor) return
  if (stateOf(round) !== 1) throw new Refusal('该巡逻未开始或已结束')
  Object.assign(point, { visitor: caller.account, time: now() })
  notifyAll(caller)
}

serve(patrolApi.setInThePatrolSpot, ({ id }, caller) => {
  const { round, point } = findPoint(caller, id)
  visit(caller, round, point)
})

serve(patrolApi.discoveryOfPatrolIssues, (report, caller) => {
  const { round, point } = findPoint(caller, report.id)
  const { handling, specific_location: place, patro_content: text } = report
  const photos = picturesIn(report.patro_image)
  if (!place || !text) throw new Refusal('请填写具体位置和问题描述')
  if (photos.length > 3) throw new Refusal('最多上传3张照片')
  if (!photos.length && (report.isPublicity || report.record_civilization_type)) throw new Refusal('上传照片后方可公示')
  visit(caller, round, point)
  const { projectId } = round.plan
  const repair = handling === 2 ? reportForRepair(caller, caller.account, { text, place, photos, projectId }) : undefined
  point.problems.push({ handling, place, text, photos, repair })
  const finding = { name: place, place, content: text, photos, completed: now() }
  const record = { kind: 3, orgId: orgOf(round), projectId, worker: caller.account, ...finding }
  const isReported = Number(report.isReport) === 1
  putOnRecord(caller, { ...record, isReported }, { ...report, publicity: report.isPublicity }, 5)
  if (repair) notifyAll(caller)
})

function historyRow(round: Round, { visitor, time }: Point, problem?: Problem): PatrolHistoryRow {
  const task = problem?.repair?.task
  return {
    ...findingOf(problem),
    user_id: idOf(visitor),
    user_name: nameOf(visitor),
    patrol_state: stateOf(round),
    begin_time: round.begin,
    start_time: round.started ?? null,
    patrol_time: time ?? null,
    images: problem?.photos.join(',') ?? null,
    status: task?.status ?? null,
    take_orders: nameOf(task?.handler),
    DraloOaTakePhotosOrderRecord: task?.completed
      ? { completeTime: task.completed, completeContent: task.report, completeImage: task.photos.join(',') }
      : null,
  }
}

/** What rounds have found at a place, the latest first */
const pointsAt = (caller: Caller, place: { lng: unknown; lat: unknown }) =>
  roundsIn(caller)
    .filter(({ begin }) => begin <= now())
    .toSorted((one, other) => other.begin.localeCompare(one.begin))
    .flatMap((round) => round.points.filter((point) => isAt(point, place)).map((point) => ({ round, point })))

serve(patrolApi.getIssRecord, ({ pageIndex, pageSize, ...place }, caller) => {
  const rows = pointsAt(caller, place).flatMap(({ round, point }) =>
    point.problems.toReversed().map((problem) => historyRow(round, point, problem)),
  )
  return pageOf(rows, pageIndex, pageSize)
})

serve(patrolApi.getClockHistory, ({ pageIndex, pageSize, ...place }, caller) => {
  const rows = pointsAt(caller, place).map(({ round, point }) => historyRow(round, point, point.problems.at(-1)))
  return pageOf(rows, pageIndex, pageSize)
})
