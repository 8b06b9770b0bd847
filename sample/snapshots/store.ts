/*
 * Keeps a feed of posts, comments, messages and follows for each visitor's world and fills it with
 * examples to begin with. Everything goes through feedIn, which first hands on the tasks of staff
 * who have left and then returns the shared feed, so changes to it last. New comments pass through
 * addComment, which works out who is to hear of them and has tell store and mark the messages.
 * Posts, comments and messages refer to each other as objects, so they must be changed in place,
 * not copied.
 */
import { nextId, numberFrom, same } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { roomAt, type Room } from '../estates.ts'
import { mark } from '../marks.ts'
import { employeesAt } from '../organisation.ts'
import { accountOf, accounts, inChargeFor, personOf, profileOf, projectOf, superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/**
 * Residents are fixed objects, while authors from the staff are made anew by staffOf, so authors
 * are compared by id.
 */
export interface Author {
  id: number
  name: string
  tel: string
  portrait?: string
  sex: 1 | 2
  age: number
  /** 1 owner, 2 family, 3 tenant, 4 staff */
  role: 1 | 2 | 3 | 4
  /**
   * Missing for staff.
   */
  room?: Room
}

/** What everybody can like */
export interface Entry {
  id: number
  author: Author
  text: string
  time: string
  /**
   * Ids of persons, not accounts; being a set, it holds one like per person at most.
   */
  likes: Set<number>
}

export interface Post extends Entry {
  projectId: number
  /** 1 a matter, 2 a repair, 3 a mood */
  kind: 1 | 2 | 3
  photos: string[]
  /**
   * Null also means that rows give no coordinates.
   */
  place: string | null
  anonymous: boolean
  /**
   * Missing while the post waits to be dispatched, and for moods.
   */
  task?: Task
  /** Gone from the feed, but for those who have taken its task */
  isDeleted?: boolean
}

export interface Task {
  id: number
  handler: Account
  sentBy: Account
  sent: string
  /** 3 dispatched, 4 accepted, 5 started, 6 completed */
  status: 3 | 4 | 5 | 6
  /**
   * Stays null until the work is started, just as completed and report do until it is done.
   */
  started: string | null
  completed: string | null
  report: string | null
  photos: string[]
}

export interface Comment extends Entry {
  post: Post
  /**
   * Missing for a comment on the post itself. Following it upwards leads to the start of the
   * thread.
   */
  answered?: Comment
}

/** What somebody has done about a post, told to one of the staff */
export interface Message {
  to: Account
  by: Author
  /** 0 commented, 1 answered, 2 called by @, 3 liked */
  kind: 0 | 1 | 2 | 3
  post: Post
  /**
   * Missing when the post itself was liked.
   */
  comment?: Comment
  time: string
}

/**
 * Name, telephone and the like come from the room's owner; only age, role and room are added.
 */
const owner = (path: string, age: number, projectId = 101): Author => {
  const room = roomAt(projectId, path)
  return { ...room.owner, age, role: 1, room }
}
const [neighbour, driver, elder] = [
  owner('一期-1号楼-2单元-202', 52),
  owner('二期-3号楼-1单元-501', 38),
  owner('一期-2号楼-1单元-401', 67),
]
/**
 * Family and tenants aren't owners of a room, so they are written out with ids of their own. The
 * wife shares the driver's room.
 */
const wife: Author = { id: 900001, name: '许安娜', tel: '13655550001', sex: 2, age: 36, role: 2, room: driver.room }
const tenant: Author = {
  id: 900002,
  name: '马小龙',
  tel: '13655550002',
  sex: 1,
  age: 26,
  role: 3,
  room: roomAt(101, '二期-5号楼-1单元-301'),
}
const gardener = owner('南区-1号楼-2单元-302', 58, 102)
const residents = [neighbour, driver, elder, wife, tenant, gardener]

export function staffOf(visitor: Visitor, account: Account): Author {
  const { id, name, sex } = personOf(account)
  return {
    id,
    name,
    sex,
    age: 35,
    role: 4,
    // A getter, like the portrait below, so that posts already written show what the profile says
    // now. Spreading or copying the author would fix the values at that moment.
    get tel() {
      return profileOf(visitor, account).tel
    },
    get portrait() {
      return profileOf(visitor, account).portrait
    },
  }
}

/**
 * Residents come first, then one author for each account.
 */
export const authors = (visitor: Visitor) => [...residents, ...accounts.map((account) => staffOf(visitor, account))]
export const authorOf = (visitor: Visitor, id: unknown) => authors(visitor).find((author) => same(author.id, id))

const photos = Object.fromEntries(
  ['lamp', 'tree', 'trash', 'car', 'bicycle', 'elevator', 'flower', 'broom', 'wall', 'drop'].map((icon) => [icon, photoOf(icon)]),
)

/**
 * The feed is made per visitor, because its staff authors read that visitor's profiles. The
 * helpers put more last, so that whatever is given replaces the defaults.
 */
const wholeFeedIn = perWorld((visitor) => {
  const post = (author: Author, text: string, time: string, more: Partial<Post> = {}): Post => ({
    id: nextId(),
    author,
    text,
    time,
    likes: new Set(),
    projectId: 101,
    kind: 1,
    photos: [],
    place: null,
    anonymous: false,
    ...more,
  })
  // Unless told otherwise, a task has just been dispatched by the manager.
  const task = (handler: Account, sent: string, more: Partial<Task> = {}): Task => ({
    id: nextId(),
    handler,
    sentBy: 'manager',
    sent,
    status: 3,
    started: null,
    completed: null,
    report: null,
    photos: [],
    ...more,
  })
  // All three times fall on the same day: done(2, …) is sent at 10:30, started at 14:00 and
  // completed at 15:20 two days ago.
  const done = (days: number, report: string, handler: Account = 'repairer', photo?: string) =>
    task(handler, on(-days, '10:30'), {
      status: 6,
      started: on(-days, '14:00'),
      completed: on(-days, '15:20'),
      report,
      photos: photo ? [photo] : [],
    })
  // Posted at 09:15, ahead of the dispatch at 10:30 that done sets for the same day.
  const handled = (days: number, author: Author, text: string, report: string) =>
    post(author, text, on(-days, '09:15'), { kind: 2, place: '小区内', task: done(days, report) })

  // Posts that get comments below have a name, since a comment needs the post object itself.
  const stairs = post(neighbour, '2单元三楼到四楼的楼道灯不亮，晚上老人上下楼很危险。', minutesAgo(75), {
    kind: 2,
    photos: [photos.lamp],
    place: '一期1号楼2单元 3层楼道',
    likes: new Set([driver.id, elder.id, 1001]),
    task: task('repairer', minutesAgo(50)),
  })
  const bin = post(wife, '垃圾桶满了好几天没人清，味道很大，苍蝇到处飞。', on(-1, '18:20'), {
    photos: [photos.trash, photos.broom],
    place: '二期3号楼东侧垃圾投放点',
    likes: new Set([neighbour.id]),
    task: task('caretaker', on(-1, '19:00')),
  })
  const garden = post(elder, '谢谢物业把花坛重新种上了花，出门就能看见，心情都好了。', on(-1, '16:40'), {
    kind: 3,
    photos: [photos.flower, photos.tree],
    likes: new Set([neighbour.id, driver.id, wife.id, 1001, 1004]),
  })
  const board = post(staffOf(visitor, 'caretaker'), '今天给二期楼栋换了新的公告栏，欢迎大家来看通知。', on(-1, '17:30'), {
    kind: 3,
    photos: [photos.wall],
  })
  const charging = post(neighbour, '有人把电动车推进楼道充电，太危险了！', on(-2, '09:05'), {
    anonymous: true,
    photos: [photos.bicycle],
    place: '一期1号楼1单元大厅',
    task: done(2, '已联系车主把车推到充电棚，并在大厅张贴提示。', 'caretaker', photos.bicycle),
  })
  const posts = numberFrom(301, [
    stairs,
    bin,
    garden,
    post(tenant, '电梯运行时有异响，关门也比平时慢。', minutesAgo(190), {
      kind: 2,
      photos: [photos.elevator],
      place: '二期5号楼1单元电梯',
      task: task('repairer', minutesAgo(170), { status: 4 }),
    }),
    post(driver, '地下车库入口的减速带松了，车一压就响。', on(-1, '08:30'), {
      kind: 2,
      photos: [photos.car],
      place: '二期地下车库入口',
      task: task('repairer', on(-1, '09:00'), { status: 5, started: minutesAgo(40) }),
    }),
    charging,
    // The guard's rounds have found this one and the bench.
    post(staffOf(visitor, 'guard'), '草坪的喷头坏了，水一直往路上喷。', on(-2, '20:12'), {
      kind: 2,
      photos: [photos.drop],
      place: '中心花园',
      likes: new Set([driver.id]),
      task: done(1, '喷头已更换，并检查了其余 12 个喷头。', 'repairer', photos.tree),
    }),
    post(tenant, '能不能在快递柜旁边加一盏灯？', minutesAgo(20), { place: '南门快递柜' }),
    post(staffOf(visitor, 'guard'), '凉亭的长椅松动，坐上去会晃。', on(-4, '19:12'), {
      kind: 2,
      place: '中心花园凉亭',
      task: task('repairer', on(-3, '09:20'), { status: 4 }),
    }),
    board,
    handled(6, driver, '单元门关不上，闭门器漏油。', '更换闭门器。'),
    handled(7, neighbour, '儿童滑梯有一颗螺丝松了。', '已紧固，并检查了全部游乐设施。'),
    handled(9, tenant, '车棚顶漏雨。', '重新打胶，雨后复查不漏。'),
    handled(12, wife, '路灯白天也亮着。', '调整了时控开关。'),
    handled(14, elder, '健身器材把手生锈。', '除锈并重新刷漆。'),
    handled(18, neighbour, '井盖翘起来了。', '更换井圈，井盖已平整。'),
    handled(21, driver, '楼顶天台门锁坏了。', '更换门锁，钥匙在监控室。'),
    post(gardener, '湖边的荷花开了，早上去看最好。', on(-2, '07:30'), {
      projectId: 102,
      kind: 3,
      photos: [photos.flower, photos.drop],
    }),
    post(gardener, '南区1号楼门口的台阶缺了一块砖。', on(-5, '12:10'), { projectId: 102, place: '南区1号楼门口' }),
  ])
  // Tasks are numbered in the order of their posts; posts without one are passed over.
  numberFrom(
    401,
    posts.flatMap(({ task }) => task ?? []),
  )

  const comment = (post: Post, author: Author, text: string, time: string, answered?: Comment): Comment => ({
    id: nextId(),
    author,
    text,
    time,
    likes: new Set(),
    post,
    answered,
  })
  // These three form a chain: when answers dark, and thanks answers when. Below dark, withAnswers
  // therefore gives when and thanks.
  const dark = comment(stairs, driver, '我们单元也是，昨天差点踩空。', minutesAgo(60))
  const when = comment(stairs, staffOf(visitor, 'caretaker'), '已经通知维修师傅，今天处理。', minutesAgo(48), dark)
  const thanks = comment(stairs, wife, '辛苦了！', minutesAgo(45), when)
  // The author of an anonymous post goes on below it: here with their name, which no phone of the staff may show.
  const moved = comment(charging, staffOf(visitor, 'caretaker'), '车主已经把车推走了。', on(-2, '15:30'))
  const answer = comment(charging, neighbour, '谢谢，今天没有再看到。', on(-2, '18:00'), moved)
  const sealed = comment(charging, staffOf(visitor, 'repairer'), '插座也封上了。', on(-2, '18:30'), answer)
  const comments = numberFrom(501, [
    dark,
    when,
    thanks,
    comment(stairs, elder, '最好换成声控的。', minutesAgo(44)),
    comment(garden, neighbour, '这个季节正好看。', on(-1, '17:10')),
    comment(board, driver, '字大，老人也看得清。', on(-1, '19:00')),
    comment(charging, neighbour, '照片是我早上下楼时拍的。', on(-2, '09:10')),
    moved,
    answer,
    sealed,
    comment(charging, neighbour, '那我就放心了。', on(-2, '19:00'), sealed),
  ])
  // Newest first, the order that tell keeps up by adding at the front.
  const messages = comments.flatMap((comment) => messagesAbout(comment)).sort((one, other) => other.time.localeCompare(one.time))
  // Only the messages about this last answer start out marked, so the others count as read.
  messages.filter(({ comment }) => comment === thanks).forEach((message) => mark(visitor, message, message.to))
  // Each pair reads "follower>followed".
  return { posts, comments, messages, follows: new Set([`1001>${elder.id}`, `1004>${neighbour.id}`, `${driver.id}>1001`]) }
})

/** Whoever is answered hears of a comment, and whose post it is about. The owners' own app isn't part of this world. */
function messagesAbout(comment: Comment, called: Account[] = []): Message[] {
  const { post, answered, author: by, time } = comment
  // Keyed by account, so that nobody gets two messages about one comment. Later entries win: if
  // the caretaker wrote both the post and the answered comment, they hear of an answer (1), not a
  // comment (0), and a call by @ (2) outranks both. Everybody without an account shares the key
  // undefined.
  const kinds = new Map<Account | undefined, Message['kind']>([
    [accountOf(post.author.id), 0],
    [accountOf(answered?.author.id), 1],
    ...called.map((account) => [account, 2] as const),
  ])
  // Drops that undefined key and whoever wrote the comment.
  return [...kinds].flatMap(([to, kind]) => (to && to !== accountOf(by.id) ? { to, by, kind, post, comment, time } : []))
}

/**
 * Each message is marked for its recipient; clearRedDot later takes the mark away.
 */
export function tell(visitor: Visitor, ...messages: Message[]) {
  feedIn(visitor).messages.unshift(...messages)
  for (const message of messages) mark(visitor, message, message.to)
}

export function addComment(visitor: Visitor, comment: Comment, called: Account[]) {
  // The comment is stored before anybody is told of it.
  feedIn(visitor).comments.push(comment)
  tell(visitor, ...messagesAbout(comment, called))
}

/** The tasks of whoever has left are their next superior's. */
export function feedIn(visitor: Visitor) {
  const feed = wholeFeedIn(visitor)
  for (const { task, projectId } of feed.posts) {
    // Runs on every access and writes the result into the feed, so callers can compare handler
    // with an account directly. Completed tasks keep whoever did them.
    if (task && task.status < 6) task.handler = inChargeFor(visitor, task.handler, projectOf(projectId)!.orgId)
  }
  return feed
}

/** Who repairs in the project or, where nobody does, the reporter's superior */
function repairerFor(visitor: Visitor, reporter: Account, projectId: number): Account | undefined {
  const { orgId } = projectOf(projectId)!
  const staff = employeesAt(visitor, { org_id: orgId, project_id: projectId })
  // Takes the first employee found in that department, else the first superior. With neither, the
  // result is undefined.
  return staff.find(({ department }) => department === '工程部')?.account ?? superiorsOf(visitor, reporter, orgId)[0]
}

/** What staff find broken in a public area, sent on to be repaired. Where there is nobody to send it to, it waits. */
export function reportForRepair(
  visitor: Visitor,
  account: Account,
  report: Pick<Post, 'text' | 'place' | 'photos' | 'projectId'>,
): Post {
  const time = now()
  const handler = repairerFor(visitor, account, report.projectId)
  // Post and task share one time. Without a handler the task is undefined, and postRow then shows
  // status 1. The report is spread last and brings the text, place, photos and project.
  const post: Post = {
    id: nextId(),
    author: staffOf(visitor, account),
    time,
    likes: new Set(),
    kind: 2,
    anonymous: false,
    task: handler && {
      id: nextId(),
      handler,
      sentBy: account,
      sent: time,
      status: 3,
      started: null,
      completed: null,
      report: null,
      photos: [],
    },
    ...report,
  }
  feedIn(visitor).posts.unshift(post)
  // Just the handler is notified, and only once the post is in the feed, so that it can be found
  // when they look.
  if (handler) notify(visitor, handler)
  return post
}
