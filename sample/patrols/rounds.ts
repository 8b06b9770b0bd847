/** The rounds that patrols walk, as their plans ask for them. */
import { nextId, numberFrom, same } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { holdersOf, people, projectOf, superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Caller } from '../serve.ts'
import { feedIn, type Post } from '../snapshots/store.ts'
import type { Incentive } from '../staff/incentives.ts'
import { perWorld } from '../worlds.ts'

/** A point of a route, in WGS-84. All lie around the office where the README sends people. */
export type Place = [lng: number, lat: number]

export interface Plan {
  id: number
  projectId: number
  name: string
  content: string
  every: [number, '分钟' | '小时' | '天']
  postId: number
  post: string
  /**
   * Must not be empty: once all of them have left, holdersOf turns to the superior of the first.
   */
  walkers: Account[]
  route: Place[]
}

export interface Problem {
  /** 0 自行处理, 1 请示汇报, 2 报修处理 */
  handling: number
  place: string
  text: string
  photos: string[]
  /** What the repairer was sent */
  repair?: Post
}

export interface Point {
  id: number
  place: Place
  /**
   * Set together with time when somebody has been at the point; without it the point counts as
   * unvisited.
   */
  visitor?: Account
  time?: string
  problems: Problem[]
}

export interface Round {
  id: number
  plan: Plan
  /** Between these times it can be walked. */
  begin: string
  end: string
  walker?: Account
  follower?: Account
  started?: string
  points: Point[]
  /** What the walker has to pay, as staff/incentives.ts keeps it */
  fine?: Incentive
}

const isVisited = ({ visitor }: Point) => visitor !== undefined

/** The codes of PatrolRecord. A round ends by itself: with its last point, or with its time. */
export function stateOf({ walker, points, end }: Round): number {
  // Completion comes before time, so a round with all points visited stays 2 after its end. A
  // round without points would count as complete too.
  if (points.every(isVisited)) return 2
  const isOver = end < now()
  // Nobody has begun: 3 once the time is over, else 0, even before the round opens, since begin
  // isn't looked at.
  if (!walker) return isOver ? 3 : 0
  // Begun but incomplete: 4 after the end, 1 until then.
  return isOver ? 4 : 1
}

/** Whose it is to walk: everybody's of the post, until somebody has begun. */
export const mayWalk = ({ walker, follower, plan }: Round, caller: Caller) =>
  (walker ? [walker, follower] : holdersOf(caller, plan.walkers, projectOf(plan.projectId)!.orgId)).includes(caller.account)

export const waitsFor = (round: Round, caller: Caller) => stateOf(round) < 2 && mayWalk(round, caller)

/**
 * The company is that of the plan's project: for the night round manager and head stand above the
 * guard, for the doors only head stands above the caretaker.
 */
const leads = (caller: Caller, { plan }: Round, walker: Account) =>
  superiorsOf(caller, walker, projectOf(plan.projectId)!.orgId).includes(caller.account)

/**
 * Wider than mayWalk, which narrows to walker and follower once somebody has begun: the caretaker
 * still sees a night round that the guard walks, and so do the superiors of both.
 */
export const maySee = (round: Round, caller: Caller) =>
  mayWalk(round, caller) || round.plan.walkers.some((walker) => walker === caller.account || leads(caller, round, walker))

/**
 * Only for a completed round, and only while it has no fine. The state is tested first because the
 * ! on walker relies on it: walked sets the walker along with the visited points.
 */
export const mayPunish = (round: Round, caller: Caller) =>
  stateOf(round) === 2 && !round.fine && leads(caller, round, round.walker!)

/**
 * The coordinates to compare may come as text, hence Number. Points are matched by where they lie,
 * not by id.
 */
export const isAt = ({ place: [lng, lat] }: Point, place: { lng: unknown; lat: unknown }) =>
  same(lng, Number(place.lng)) && same(lat, Number(place.lat))

const [gate, garden, garage, north] = [
  [111.6681, 40.8254],
  [111.6692, 40.8254],
  [111.6692, 40.8263],
  [111.6681, 40.8263],
] satisfies Place[]

const night: Plan = {
  id: 2101,
  projectId: 101,
  name: '阳光花园夜间安全巡逻',
  content: '检查各单元门禁、楼道照明和消防通道。\n发现陌生车辆堵塞消防通道，先联系车主，再上报。\n雨雪天留意地库入口积水。',
  every: [2, '小时'],
  postId: 2111,
  post: '巡逻岗',
  walkers: ['guard', 'caretaker'],
  route: [gate, garden, garage, north],
}
const machines: Plan = {
  id: 2102,
  projectId: 101,
  name: '地下车库、水泵房、配电室及消防控制室设备安全联合巡查',
  content: '查看水泵压力表、配电柜温度和灭火器压力，异常立即报修。',
  every: [1, '天'],
  postId: 2112,
  post: '水电维修工',
  walkers: ['repairer'],
  route: [garage, north, [111.667, 40.8263]],
}
const doors: Plan = {
  id: 2103,
  projectId: 301,
  name: '金桂小区门岗巡逻',
  content: '检查东西两个大门和围栏。',
  every: [30, '分钟'],
  postId: 2113,
  post: '夜班门岗',
  walkers: ['caretaker'],
  route: [
    [111.671, 40.823],
    [111.672, 40.823],
  ],
}
export const plans = [night, machines, doors]

const [car, lamp, drop] = ['car', 'lightbulb', 'drop'].map(photoOf)

export const roundsIn = perWorld((visitor): Round[] => {
  const newRound = (plan: Plan, begin: string, end: string, more: Partial<Round> = {}): Round => ({
    id: 0,
    plan,
    begin,
    end,
    points: plan.route.map((place) => ({ id: nextId(), place, problems: [] })),
    ...more,
  })
  /** Walked up to a point, some minutes between two. */
  function walked(round: Round, walker: Account, times: string[], problems: Record<number, Problem> = {}) {
    // Changes the round it is given and returns it. Fewer times than points leave the rest
    // unvisited; more would make Object.assign throw on a missing point.
    Object.assign(round, { walker, started: times[0] })
    times.forEach((time, index) => Object.assign(round.points[index], { visitor: walker, time }))
    for (const [index, problem] of Object.entries(problems)) round.points[Number(index)].problems.push(problem)
    return round
  }
  const past = (plan: Plan, days: number, hour: number) => {
    const at = (minute: string) => on(-days, `${String(hour).padStart(2, '0')}:${minute}`)
    // The route's length limits the times: machines has three points, so at hour 9 it gets 09:05,
    // 09:12 and 09:21.
    return { round: newRound(plan, at('00'), at('59')), times: ['05', '12', '21', '33'].map(at).slice(0, plan.route.length) }
  }
  const done = (days: number, hour: number, problems?: Record<number, Problem>, plan = night, walker: Account = 'guard') => {
    const { round, times } = past(plan, days, hour)
    return walked(round, walker, times, problems)
  }
  const problem = (handling: number, place: string, text: string, ...photos: string[]): Problem => ({
    handling,
    place,
    text,
    photos,
  })
  /** Something that a repairer has finished, or is still at */
  function repair(status: number): Problem {
    // The feed must hold a post by the guard with this status, otherwise reading post.place throws
    // while the rounds are built. The problem keeps the post itself beside the texts taken from
    // it.
    const post = feedIn(visitor).posts.find(({ author, task }) => author.id === people.guard.id && task?.status === status)!
    return { ...problem(2, post.place!, post.text, ...post.photos), repair: post }
  }
  const cutShort = past(night, 2, 22)

  // Negative minutes lie ahead: the first round began 10 minutes ago and ends in 110, just when
  // the second begins. The past round without a walker has state 3; the one cut short, with two of
  // four points visited, has 4.
  const rounds = numberFrom(2201, [
    newRound(night, minutesAgo(10), minutesAgo(-110)),
    newRound(night, minutesAgo(-110), minutesAgo(-230)),
    walked(newRound(machines, minutesAgo(40), minutesAgo(-400)), 'repairer', [minutesAgo(25)]),
    newRound(doors, minutesAgo(5), minutesAgo(-25)),
    newRound(doors, minutesAgo(-25), minutesAgo(-55)),
    done(1, 22, { 1: problem(0, '中心花园凉亭旁', '有人在草坪上烧纸，已劝止并浇水灭火。', drop) }),
    done(1, 20, undefined, night, 'caretaker'),
    past(night, 1, 18).round,
    done(1, 9, undefined, machines, 'repairer'),
    walked(cutShort.round, 'guard', cutShort.times.slice(0, 2)),
    done(2, 20, {
      1: repair(6),
      2: problem(1, '地下车库 B 区消防通道', '白色面包车长期堵住消防通道，车主电话打不通。', car, lamp),
    }),
    ...[3, 5, 6, 7, 8, 9, 10].map((days) => done(days, 21)),
    done(4, 19, { 1: repair(4) }),
    done(11, 21, { 1: problem(1, '中心花园水池', '水池护栏松动，请示是否临时围挡。') }),
    done(12, 21, { 1: problem(0, '中心花园北门', '北门未关，已关好。') }),
  ])
  // Numbers the points of all rounds in one run, in place of the ids from nextId. The result is
  // dropped, so this relies on numberFrom numbering the very objects it gets.
  numberFrom(
    2301,
    rounds.flatMap(({ points }) => points),
  )
  return rounds
})
