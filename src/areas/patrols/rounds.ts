import type { PastPatrol, PatrolRecord } from '@/api/patrolApi'
import { splicing } from '@/common/texts'
import type { Tags } from '@/components/records/CodeTag.vue'
import type { Round } from './screens'

/** By patrol_state */
export const patrolStates: Tags = {
  0: ['waiting', '待巡逻'],
  1: ['running', '巡逻中'],
  2: ['passed', '已巡逻'],
  3: ['refused', '未巡逻'],
  4: ['refused', '巡逻未完成'],
}

/** 2小时一次 */
export const rhythmOf = ({ patrol_frequency, patrol_cycle }: Pick<PatrolRecord, 'patrol_frequency' | 'patrol_cycle'>) =>
  splicing(false, [patrol_frequency, patrol_cycle, '一次'], '')

/** A round from the history of a plan, as other lists have it */
export const recordOf = (round: PastPatrol, plan: Pick<Round, 'p_id' | 'patrol_name'>): Round => ({
  ...round,
  ...plan,
  user_name: round.personnel_name,
})

/** What a plain check-in stores in place of a problem */
export const nothingFound = '暂无发现问题'

/** The name of a point on the route, from its number. */
export function pointName(number: number, count: number): string {
  if (number === 1) return '起始点'
  return number === count ? '结束点' : `巡逻点${number}`
}
