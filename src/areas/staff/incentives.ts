import { staffApi } from '@/api'
import type { IncentiveRecord, PostHolder } from '@/api/staffApi'
import { postsText } from '@/common/posts'
import { who } from '@/common/session'
import { phrase, splicing } from '@/common/texts'

/** Posts come as one record or as a list of them. */
type Posts = PostHolder | PostHolder[] | null | undefined
export const postsOf = (posts: Posts): PostHolder[] => [posts ?? []].flat()

/** Somebody's posts with their name behind them */
export function personText(posts: Posts): string {
  const name = postsOf(posts).find(({ employeeName }) => employeeName)?.employeeName
  return name ? splicing(false, [postsText(postsOf(posts), true), name]) : '--'
}

export interface Kind {
  word: string
  picture: string
  colour: string
}

/** What prizepunType and incentive_type stand for */
const kinds: Record<string, Kind> = {
  1: { word: '奖励', picture: '/static/index1/jiang.png', colour: 'var(--waiting)' },
  2: { word: '惩罚', picture: '/static/index/punishments.png', colour: 'var(--refused)' },
  3: { word: '警告', picture: '/static/record/complaint.png', colour: 'var(--waiting)' },
}
export const kindOf = (code: number | string | null | undefined): Kind =>
  kinds[code ?? ''] ?? { word: '', picture: '/static/index/punishments.png', colour: '' }

// Older records of what somebody has asked for

/** Whose reward or punishment it is. Punishments and warnings share a word here. */
export function titleOf({ prizepun_type, dept_name, post_name, user_name }: IncentiveRecord, isOwn = false): string {
  const person = isOwn ? user_name : splicing(false, [dept_name, post_name, user_name])
  return phrase`${person} 的${Number(prizepun_type) === 1 ? '奖励' : '处罚'}申请`
}

/** The list of those that wait for the user (1), or for somebody below them (2) */
export const readWaiting = (my_lower: 1 | 2) => (pageIndex: number) => {
  const { user_id, org_id: orgId } = who()
  return staffApi.appListPage({
    check_id: user_id,
    userId: user_id,
    pageIndex,
    my_lower,
    orgId,
    prizepun_state: 1,
    selectType: 2,
  })
}
