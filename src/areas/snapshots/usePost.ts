/*
 * Reads a single post through the list call, starting from one handed over if there is any, and
 * hooks the reading to the screen's load.
 */
import { clapApi } from '@/api'
import type { SnapshotPost } from '@/api/clapApi'
import type { Id } from '@/api/types'
import { sameId, who } from '@/common/session'
import { useRecord } from '@/composables/useRecord'
import { onLoad } from '@/screens/hooks'

interface Found {
  /** None where it has been deleted */
  post?: SnapshotPost
}

/** The one post that a screen is about. */
export function usePost(id: Id | undefined, handed?: SnapshotPost) {
  const reading = useRecord(
    async (): Promise<Found> => {
      if (!id) return {}
      const { datalist } = await clapApi.clapList({ pageIndex: 1, selectUserId: who().user_id, id })
      // The answer is a list, so the post is picked by its id; no match leaves it undefined, which
      // `mayEmpty` names.
      return { post: datalist.find((post) => sameId(post.id, id)) }
    },
    { handed: handed && { post: handed }, mayEmpty: ['post'] },
  )
  onLoad(reading.load)
  return reading
}
