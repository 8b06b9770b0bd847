/** Notices: who has published them, whom they reach, and who has read them. */
import { nextId, numberFrom, same } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { postsAt, seatIn } from '../organisation.ts'
import { accounts, superiorsOf, worksFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import type { Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** What was ticked on each level: companies, departments and posts, or projects and what is below them */
export interface Range {
  /** 1 staff, 2 owners, 3 business tenants */
  scope: number
  levels: (number | string)[][]
}

export interface Notice {
  id: number
  orgId: number
  name: string
  /** HTML */
  content: string
  photos: string[]
  isUrgent: boolean
  /** A category of the second level */
  category: number
  /** None has sent what the platform itself tells. */
  sender?: Account
  /** Where it comes from, if not from the company */
  unit: string | null
  begins: string
  ends: string | null
  /** 1 is on the company's website, 2 isn't. */
  website: number
  range: Range
  /** The reason, if it has been withdrawn until further notice, or for good */
  revoked?: string
  voided?: string
  readBy: Set<Account>
}

type NewNotice = Pick<Notice, 'orgId' | 'name' | 'content' | 'sender'> & Partial<Notice>

const newNotice = (notice: NewNotice): Notice => ({
  id: nextId(),
  photos: [],
  isUrgent: false,
  category: 21,
  unit: null,
  begins: now(),
  ends: null,
  website: 2,
  range: { scope: 1, levels: [[notice.orgId], [], []] },
  readBy: new Set(),
  ...notice,
})

const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')
const [drop, tank, siren, snow] = ['drop', 'pipe', 'siren', 'thermometer-cold'].map(photoOf)

export const noticesIn = perWorld((): Notice[] => {
  const read = new Set(accounts)
  return numberFrom(7001, [
    newNotice({
      orgId: 12,
      sender: 'manager',
      name: '阳光花园二次供水水箱清洗公告',
      content: paragraphs(
        '各位同事：',
        '二次供水水箱本周六 9:00 至 13:00 清洗，期间阳光花园全部楼栋停水。',
        '请楼栋管家提前两天在各单元大厅张贴通知，并逐户提醒家中有老人、婴儿的业主储水。工程部负责清洗前后的水质送检，检测报告随后公示。',
      ),
      photos: [drop!, tank!],
      category: 31,
      begins: minutesAgo(90),
      ends: on(6, '18:00'),
      website: 1,
    }),
    newNotice({
      orgId: 12,
      sender: 'head',
      name: '关于节假日值班安排的通知',
      content: paragraphs('节假日期间各项目保留一名管理人员带班，值班表见“我的值日”。需要换班的，请提前三天申请。'),
      begins: on(-1, '16:20'),
    }),
    newNotice({
      orgId: 12,
      name: '版本更新：照片水印可以离线生成',
      content: paragraphs('没有网络时拍的照片，现在也会带上时间和地点。无需任何设置。'),
      begins: on(-2, '10:00'),
    }),
    newNotice({
      orgId: 12,
      sender: 'head',
      name: '消防演练安排',
      content: paragraphs('全体员工下周三 15:00 在中心花园集合，演练约四十分钟。请穿工装，带好对讲机。'),
      category: 22,
      photos: [siren!],
      unit: '滨河路街道办事处',
      begins: on(-3, '09:00'),
      ends: '9999-12-31 23:59:59',
    }),
    newNotice({
      orgId: 12,
      sender: 'manager',
      name: '恶劣天气户外作业注意事项',
      content: paragraphs('遇大风、暴雨、冰冻天气，暂停高处作业。巡逻改走室内路线。'),
      category: 22,
      photos: [snow!],
      begins: on(-12, '08:00'),
      readBy: read,
    }),
    newNotice({
      orgId: 12,
      sender: 'manager',
      name: '地下车库照明检修期间绕行提示',
      content: paragraphs('二期地下车库照明检修，请从北口进出。'),
      isUrgent: true,
      category: 31,
      begins: on(-20, '08:00'),
      ends: on(-15, '18:00'),
      readBy: read,
    }),
    newNotice({
      orgId: 12,
      sender: 'head',
      name: '关于统一更换工牌的通知',
      content: paragraphs('新工牌本月底前到人事处领取。'),
      begins: on(-25, '14:00'),
      voided: '工牌样式有误，另行通知。',
      readBy: read,
    }),
    newNotice({
      orgId: 12,
      sender: 'manager',
      name: '致业主：装修垃圾清运时间调整',
      content: paragraphs('装修垃圾每周二、周五清运，请堆放在指定位置。'),
      category: 32,
      begins: on(-8, '11:15'),
      website: 1,
      range: { scope: 2, levels: [[101], [], [], []] },
    }),
    newNotice({
      orgId: 12,
      sender: 'manager',
      name: '春季绿化养护停车提示',
      content: '养护当天请勿在绿化带旁停车。<br>已停放的车辆请配合挪开。',
      category: 32,
      begins: on(4, '08:00'),
    }),
    newNotice({
      orgId: 31,
      sender: 'head',
      name: '金桂小区夜间门岗交接班要求',
      content: paragraphs('交接班提前十分钟到岗，当面核对钥匙、对讲机和访客登记表。'),
      begins: on(-4, '17:00'),
    }),
    newNotice({
      orgId: 31,
      sender: 'head',
      name: '关于暂停使用 3 号门禁闸机的紧急通知',
      content: paragraphs(
        '各岗位同事：',
        '3 号门禁闸机因线路老化存在漏电风险，即日起暂停使用。夜班门岗请引导业主从 1 号门通行，并在闸机两侧放置警示牌。',
        '恢复时间另行通知。',
      ),
      isUrgent: true,
      category: 22,
      begins: on(-1, '08:00'),
    }),
  ])
})

/** How a notice stands. One that was revoked counts for nobody until it is restored. */
export function stateOf({ voided, revoked, begins, ends }: Notice) {
  if (voided) return '已作废'
  if (revoked || (ends && ends < now())) return '已失效'
  return begins > now() ? '待发布' : '有效期内'
}

/** A company or department counts whole where nothing below it was ticked. */
function isInRange(account: Account, { orgId, range: { scope, levels } }: Notice): boolean {
  if (scope !== 1) return false
  const { departmentId, postId } = seatIn(account, orgId)
  const [companies = [], departments = [], posts = []] = levels
  const holds = (ids: (number | string)[], id: number) => ids.some((one) => same(one, id))
  const ofDepartment = postsAt({ dept_id: departmentId }).filter(({ post_id }) => holds(posts, post_id))
  return (
    holds(companies, orgId) &&
    (!departments.length || holds(departments, departmentId)) &&
    (!ofDepartment.length || ofDepartment.some(({ post_id }) => post_id === postId))
  )
}

export const reaches = (visitor: Visitor, notice: Notice, account: Account) =>
  worksFor(visitor, account, notice.orgId) && isInRange(account, notice)

/** What somebody finds among their notices, whether it still counts or not */
export const receivedBy = (visitor: Visitor, account: Account, orgId: unknown) =>
  noticesIn(visitor).filter(
    (notice) => same(notice.orgId, orgId) && notice.begins <= now() && !notice.revoked && reaches(visitor, notice, account),
  )

/** Whoever has written a notice knows it. */
export const isUnread = (notice: Notice, account: Account) =>
  stateOf(notice) === '有效期内' && notice.sender !== account && !notice.readBy.has(account)

/** Whoever has published it, and those above them */
export const mayChange = ({ account, ...visitor }: Caller, { sender, orgId }: Notice) =>
  !!sender && (sender === account || superiorsOf(visitor, sender, orgId).includes(account))

/** Tells everybody whom a notice concerns that something has happened to it. */
export const tell = (visitor: Visitor, notice: Notice) =>
  notify(visitor, ...accounts.filter((account) => account === notice.sender || reaches(visitor, notice, account)))

export function publish(visitor: Visitor, notice: NewNotice) {
  const published = newNotice(notice)
  noticesIn(visitor).unshift(published)
  tell(visitor, published)
}
