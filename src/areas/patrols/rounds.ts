import type { PastPatrol, PatrolRecord } from '@/api/patrolApi'
import { splicing } from '@/common/texts'

/** 2小时一次 */
export const rhythmOf = ({ patrol_frequency, patrol_cycle }: Pick<PatrolRecord, 'patrol_frequency' | 'patrol_cycle'>) =>
  splicing(false, [patrol_frequency, patrol_cycle, '一次'], '')

/** A round from the history of its plan, as the list of patrols has it */
export const recordOf = (round: PastPatrol, patrol_name: string): PatrolRecord => ({
  ...round,
  patrol_name,
  user_name: round.personnel_name,
})

/** What a plain check-in stores in place of a problem */
export const nothingFound = '暂无发现问题'

/** The name of a point on the route, from its number. */
export function pointName(number: number, count: number): string {
  if (number === 1) return '起始点'
  return number === count ? '结束点' : `巡逻点${number}`
}
