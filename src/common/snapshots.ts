/** What the screens of snapshots, and of the tasks that come of them, have in common. */
import type { SnapshotHandling, SnapshotPost } from '../api/clapApi'
import type { Id } from '../api/types'
import { upToMinutes } from './dates'
import { sameId, userData, who } from './session'
import { phrase, splicing } from './texts'

/** Who has published one, by the publisher_role */
export const publishers: Record<number, string> = { 1: '业主', 2: '家属', 3: '租客', 4: '物业' }

const progress = {
  1: { state: 'waiting', word: '客服待接单' },
  2: { state: 'waiting', word: '客服待派单' },
  3: { state: 'waiting', word: '处理人待接单' },
  4: { state: 'waiting', word: '待处理' },
  5: { state: 'running', word: '处理中' },
  6: { state: 'passed', word: '已完成' },
} as const

/** How far the staff are with what a snapshot reports, by its problem_status: the state for a StateTag, and its word. */
export const progressOf = ({ problem_status }: Pick<SnapshotPost, 'problem_status'>) =>
  progress[Number(problem_status) as keyof typeof progress] as (typeof progress)[keyof typeof progress] | undefined

type Author = Pick<SnapshotPost, 'user_id' | 'user_nickname'> & Partial<SnapshotPost>

/** Whether the author of a post wants to stay unknown. Then nothing may show or lead to who it is. */
export const isAnonymous = ({ user_nickname, publisher_name, privacy_classification }: Partial<SnapshotPost>) =>
  user_nickname === '***' || publisher_name === '***' || Number(privacy_classification) === 2

export const anonymous = '匿名用户'

/** The author of a post, by their whole nickname */
export const fullAuthorOf = (post: Author) => (isAnonymous(post) ? anonymous : post.user_nickname || phrase`Vip${post.user_id}`)

/** The same for a list, where nicknames are cut. */
export const authorOf = (post: Author) =>
  isAnonymous(post) || !post.user_nickname ? fullAuthorOf(post) : `${Array.from(post.user_nickname).slice(0, 6).join('')}...`

interface Written {
  /** Missing where somebody has answered a reply */
  user_id?: Id
  userName: string
  by_userName?: string
  childList?: Written[] | null
}

/**
 * Takes the name of an anonymous author off what they write below their own post, save on their own phone. Answers to replies come
 * with names alone. Those show that have stood beside the id of somebody else: whoever may be the author goes without one.
 */
export function unnamerFor(post: Pick<SnapshotPost, 'user_id'> & Partial<SnapshotPost>) {
  const hidesAuthor = isAnonymous(post) && !sameId(post.user_id, who().user_id)
  const { userName: own = '' } = userData.value ?? {}
  /** How the names show that are known */
  const shown = new Map([[own, own]])

  function note({ user_id, userName }: Written) {
    const isAuthor = sameId(user_id, post.user_id) || shown.get(userName) === anonymous
    if (user_id != null) shown.set(userName, isAuthor ? anonymous : userName)
  }

  return function unname<Entry extends Written>(entries: Entry[]): Entry[] {
    if (!hidesAuthor) return entries
    entries.forEach(note)
    return entries.map((entry) => {
      const userName = shown.get(entry.userName) ?? ''
      return {
        ...entry,
        ...(userName !== entry.userName && { user_id: '', userName, headImg: null, user_head_portrait: null }),
        ...(entry.by_userName && { by_userName: shown.get(entry.by_userName) }),
        ...(entry.childList && { childList: unname(entry.childList) }),
      }
    })
  }
}

/** The picture that says beside a portrait who somebody is, by the publisher_role */
export const badgeOf = (role: number | string) =>
  ({ 1: '/static/img/owner2.png', 2: '/static/img/owner2.png', 4: '/static/img/1.png' })[Number(role)] ?? '/static/img/tenant.png'

/** The first portrait that there is, or else the picture for people without one. */
export const portraitOf = (...portraits: (string | null | undefined)[]) =>
  portraits.find((portrait) => portrait && portrait !== '***') ?? '/static/avatar.png'

export const handlerOf = ({ employee_org_dept_name, employee_org_post_name, take_orders_name }: SnapshotHandling) =>
  splicing(false, [employee_org_dept_name, employee_org_post_name, take_orders_name])

/** From start to end. The end goes without the year or the date that it shares with the start. */
export function handlingPeriod(
  { start_time, complete_time }: Pick<SnapshotHandling, 'start_time' | 'complete_time'>,
  between = '至',
): string {
  if (!start_time || !complete_time) return upToMinutes(start_time)
  const shares = (length: number) => start_time.slice(0, length) === complete_time.slice(0, length)
  const shared = shares(10) ? 11 : shares(4) ? 5 : 0
  return upToMinutes(start_time) + between + upToMinutes(complete_time).slice(shared)
}
