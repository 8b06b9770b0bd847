import { patrolApi } from '@/api'
import { isInPassing } from '@/api/endpoint'
import type { PastPatrol } from '@/api/patrolApi'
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

  /** A plan has rounds for years. Where the latest come first, the search ends once all began before the one that is meant. */
  async function readPage(pageIndex: number) {
    const page = await patrolApi.getPatrolStayListPage({ pageIndex, patrol_id: meant!.p_id })
    const times = page.datalist.map(({ re_begin_time }) => re_begin_time)
    const isPast = times[0]! >= times.at(-1)! && times.every((time) => time < meant!.re_begin_time)
    return { ...page, isEndPage: isPast || page.isEndPage }
  }
  const isMeant = ({ id }: PastPatrol) => sameId(id, meant!.id)
  /** After mere news, the first page has to do for a round that is known already. */
  const find = async () => (handed && isInPassing ? (await readPage(1)).datalist.find(isMeant) : findRow(readPage, isMeant))

  let known = handed
  const { record, load, refresh } = useFoundRecord(
    async () => {
      const found = meant && !isSettled && (await find())
      if (found) known = recordOf(found, { p_id: meant.p_id, patrol_name: handed?.patrol_name ?? '' })
      return known
    },
    { handed, mayEmpty: ['isPunish'] },
  )
  if (!handed) onLoad(load)
  return { round: record, refresh }
}
