import { patrolApi } from '@/api'
import { sameId } from '@/common/session'
import { useHandedRow } from '@/composables/useItem'
import { findRow, useFoundRecord } from '@/composables/useListedRecord'
import { onLoad } from '@/screens/hooks'
import { recordOf } from './rounds'
import type { Round } from './screens'

/** The round that a list has handed over. No endpoint reads one by itself, but its plan lists them all. */
export function useRound() {
  const address = useHandedRow<{ item?: Round }>()
  const meant = address.meant?.item
  const handed = address.handed?.item
  // One that is over changes no more, unless somebody punishes it.
  const isSettled = handed && Number(handed.patrol_state) > 1 && !Number(handed.isPunish)

  const readPage = (pageIndex: number) => patrolApi.getPatrolStayListPage({ pageIndex, patrol_id: meant!.p_id })
  const { record, load, refresh } = useFoundRecord(
    async () => {
      const found = meant && !isSettled && (await findRow(readPage, ({ id }) => sameId(id, meant.id)))
      return found ? recordOf(found, { p_id: meant.p_id, patrol_name: handed?.patrol_name ?? '' }) : handed
    },
    { handed, mayEmpty: ['isPunish'] },
  )
  onLoad(load)
  return { round: record, refresh }
}
