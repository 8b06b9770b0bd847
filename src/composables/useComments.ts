import { ref, shallowRef } from 'vue'
import * as clapApi from '../api/clapApi'
import type { Id, SnapshotComment } from '../api/types'
import { whileLoading } from '../common/feedback'
import { who } from '../common/session'
import { useAction } from './useAction'

/** The comments on a snapshot, and what the user writes there. Every change reads them anew. */
export function useComments({ id, user_id: by_user_id }: { id: Id; user_id: Id }) {
  const { user_id } = who()
  const comments = shallowRef<SnapshotComment[]>()
  const text = ref('')

  const [load] = useAction(async () => {
    const { datalist } = await whileLoading(() => clapApi.commentList({ id, pageIndex: 1, selectUserId: user_id }))
    comments.value = datalist ?? []
  })

  /** Sends the text, as an answer to a comment or reply if there is one. */
  const [send, sending] = useAction(async (comment_id?: Id) => {
    await clapApi.commentData({ id, user_id, by_user_id, text: text.value, comment_id })
    text.value = ''
    await load()
  })

  const [remove] = useAction(async (comment: Id) => {
    await clapApi.deleteCommentList({ id: comment })
    await load()
  })

  return { comments, load, text, send, sending, remove }
}
