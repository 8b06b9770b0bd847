import { computed, ref } from 'vue'
import * as clapApi from '../api/clapApi'
import type { Id, SnapshotComment } from '../api/types'
import { who } from '../common/session'
import { throttle } from '../common/timing'
import { useAction } from './useAction'
import { useFiling } from './useFiling'
import { useRecord } from './useRecord'
import { tellSuccess, tellUnseenSuccess } from '../common/feedback'
import { useScreen } from '../screens/hooks'

interface Commented {
  id: Id
  user_id: Id
  /** When it was opened */
  comment_count?: number | string | null
}

/** The comments on a snapshot, and what the user writes there. Every change reads them anew. */
export function useComments({ id, user_id: by_user_id, comment_count }: Commented) {
  const screen = useScreen()
  const { user_id } = who()
  const {
    record: comments,
    load,
    refresh,
    loading,
  } = useRecord(async () => {
    const { datalist, isEndPage } = await clapApi.commentList({ id, pageIndex: 1, selectUserId: user_id })
    const shown = countOf(datalist)
    // Where these are all, they tell the number. Of many they are the latest, and tell how many have come or gone.
    hidden = isEndPage ? 0 : (hidden ?? Math.max(Number(comment_count ?? 0) - shown, 0))
    return datalist
  })

  /** How many comments there are beside those shown, by the number from when the snapshot was opened */
  let hidden: number | undefined
  const countOf = (shown: SnapshotComment[]) => shown.reduce((sum, { replyTotal }) => sum + 1 + Number(replyTotal), 0)
  const count = computed(() => (comments.value ? countOf(comments.value) + hidden! : Number(comment_count ?? 0)))

  /** Sends the text, as an answer to a comment or reply if there is one. */
  const text = ref('')
  const [send, sending] = useFiling(
    async (comment_id?: Id) => {
      const words = text.value
      const sent = clapApi.commentData({ id, user_id, by_user_id, text: words, comment_id })
      await sent.finally(() => void refresh())
      tellSuccess('发送成功', screen)
      if (text.value === words) text.value = '' // or else it is the next one already
    },
    undefined,
    undefined,
    (comment_id) => comment_id,
  )

  const [removeOne] = useAction(async (comment: Id) => {
    await clapApi.deleteCommentList({ id: comment })
    if (!(await refresh())) tellUnseenSuccess('删除成功', screen)
  }, refresh)
  /** The next comment moves up under the finger, where a double tap would delete it too. */
  const remove = throttle(removeOne, 500)

  return { comments, count, load, loading, text, send, sending, remove }
}
