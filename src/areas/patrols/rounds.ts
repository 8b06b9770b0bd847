import { patrolApi } from '@/api'
import type { PastPatrol, PatrolRecord } from '@/api/patrolApi'
import { sameId } from '@/common/session'
import { splicing } from '@/common/texts'

/** 2小时一次 */
export const rhythmOf = ({ patrol_frequency, patrol_cycle }: Pick<PatrolRecord, 'patrol_frequency' | 'patrol_cycle'>) =>
  splicing(false, [patrol_frequency, patrol_cycle, '一次'], '')

/** How a round stands now. No endpoint reads one by itself, but its plan lists them all. */
export async function findRound({ id, p_id }: PatrolRecord): Promise<PastPatrol | undefined> {
  for (let pageIndex = 1; ; pageIndex++) {
    const { datalist, isEndPage } = await patrolApi.getPatrolStayListPage({ pageIndex, patrol_id: p_id })
    const round = datalist.find((row) => sameId(row.id, id))
    if (round || !datalist.length || isEndPage) return round
  }
}

/** What a plain check-in stores in place of a problem */
export const nothingFound = '暂无发现问题'

/** The name of a point on the route, from its number. */
export function pointName(number: number, count: number): string {
  if (number === 1) return '起始点'
  return number === count ? '结束点' : `巡逻点${number}`
}
