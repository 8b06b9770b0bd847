import { showToast } from 'vant'
import { computed, ref } from 'vue'
import * as clapApi from '../api/clapApi'
import type { Id, SnapshotComment } from '../api/types'
import { sameId, who } from '../common/session'
import { throttle } from '../common/timing'
import { useAction } from './useAction'
import { useFiling } from './useFiling'
import { useRecord } from './useRecord'
import { tellSuccess, tellUnseenSuccess } from '../common/feedback'
import { useReread, useScreen } from '../screens/hooks'

interface Commented {
  id: Id
  user_id: Id
  /** When it was opened */
  comment_count?: number | string | null
}

interface CommentOptions {
  /** The comment that has to be there, on whatever page it stands */
  upTo?: Id
  /** Names what has worked, also where the user sees it anyway. */
  tellsAll?: boolean
}

/** The comments on a snapshot, and what the user writes there. Every change reads anew what the screen shows. */
export function useComments({ id, user_id: by_user_id, comment_count }: Commented, { upTo, tellsAll }: CommentOptions = {}) {
  const screen = useScreen()
  const reread = useReread()
  const { user_id } = who()
  const {
    record: comments,
    load,
    refresh,
    loading,
  } = useRecord(async () => {
    const shown = await readPages()
    // They are the latest, and tell how many have come or gone.
    hidden ??= Math.max(Number(comment_count ?? 0) - countOf(shown), 0)
    return shown
  })

  async function readPages() {
    const found: SnapshotComment[] = []
    const has = (comment?: Id) => found.some((one) => sameId(one.id, comment))
    for (let pageIndex = 1; ; pageIndex++) {
      const { datalist } = await clapApi.commentList({ id, pageIndex, selectUserId: user_id })
      const more = datalist.filter((comment) => !has(comment.id))
      found.push(...more)
      if (!upTo || !more.length || has(upTo)) return found
    }
  }

  /** How many comments there are beside those shown, by the number from when the snapshot was opened */
  let hidden: number | undefined
  const countOf = (shown: SnapshotComment[]) => shown.reduce((sum, { replyTotal }) => sum + 1 + Number(replyTotal), 0)
  const count = computed(() => (comments.value ? countOf(comments.value) + hidden! : Number(comment_count ?? 0)))

  /** What the user writes to all, and what as an answer to one of them */
  const comment = ref('')
  const text = ref('')
  const [send, sending] = useFiling(
    async (comment_id?: Id, mentionUserIds?: Id[]) => {
      const field = comment_id === undefined ? comment : text
      const words = field.value
      if (!words.trim()) return showToast(comment_id === undefined ? '请输入评论内容' : '请输入回复内容')
      const sent = clapApi.commentData({ id, user_id, by_user_id, text: words, comment_id, mentionUserIds })
      await sent.finally(() => void reread())
      tellSuccess(tellsAll ? (comment_id === undefined ? '评论成功' : '回复成功') : '发送成功', screen)
      if (field.value === words) field.value = '' // or else it is the next one already
    },
    undefined,
    { about: (...[comment_id]) => comment_id },
  )

  const [removeOne] = useAction(async (comment: Id) => {
    await clapApi.deleteCommentList({ id: comment })
    if (tellsAll) tellSuccess('删除成功', screen)
    if (!(await reread())) tellUnseenSuccess('删除成功', screen)
  }, reread)
  /** The next comment moves up under the finger, where a double tap would delete it too. */
  const remove = throttle(removeOne, 500)

  return { comments, count, load, refresh, loading, comment, text, send, sending, remove }
}
