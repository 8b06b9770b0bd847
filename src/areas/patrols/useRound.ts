import { patrolApi } from '@/api'
import type { PatrolRecord } from '@/api/patrolApi'
import { sameId } from '@/common/session'
import { useItem } from '@/composables/useItem'
import { useRecord } from '@/composables/useRecord'
import { findRowInAll } from './lists'
import { recordOf } from './rounds'

/**
 * The round that a list has handed over. It shows at once, and what has become of it since as soon as that is known: no
 * endpoint reads one by itself, but its plan lists them all.
 */
export function useRound() {
  const handed = useItem<{ item?: PatrolRecord }>().value?.item

  const { record: round, refresh } = useRecord(async () => {
    // One that is over changes no more, unless somebody punishes it.
    if (!handed || (Number(handed.patrol_state) > 1 && !Number(handed.isPunish))) return handed
    const readPage = (pageIndex: number) => patrolApi.getPatrolStayListPage({ pageIndex, patrol_id: handed.p_id })
    const found = await findRowInAll(readPage, ({ id }) => sameId(id, handed.id))
    return { ...handed, ...(found && recordOf(found, handed.patrol_name)) }
  }, handed)
  return { round, refresh }
}
