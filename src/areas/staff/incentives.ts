import type { PostHolder } from '@/api/staffApi'
import { postsText } from '@/common/posts'
import { splicing } from '@/common/texts'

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
