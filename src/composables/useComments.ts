import { showToast } from 'vant'
import { computed, ref } from 'vue'
import * as clapApi from '../api/clapApi'
import type { SnapshotPost } from '../api/clapApi'
import type { Id, SnapshotComment } from '../api/types'
import { who } from '../common/session'
import { unnamerFor } from '../common/snapshots'
import { throttle } from '../common/timing'
import { useAction } from './useAction'
import { useFiling } from './useFiling'
import { useRecord } from './useRecord'
import { tellSuccess, tellUnseenSuccess } from '../common/feedback'
import { useReread, useScreen } from '../screens/hooks'

interface CommentOptions {
  /** Names what has worked, also where the user sees it anyway. */
  tellsAll?: boolean
}

/** The comments on a snapshot, and what the user writes there. Every change reads anew what the screen shows. */
export function useComments(
  post: Pick<SnapshotPost, 'id' | 'user_id'> & Partial<SnapshotPost>,
  { tellsAll }: CommentOptions = {},
) {
  const { id, user_id: by_user_id } = post
  const screen = useScreen()
  const reread = useReread()
  const { user_id } = who()
  const unname = unnamerFor(post)
  const { record: comments, load, refresh, loading } = useRecord(readAll)

  /** Nobody tells on which page the latest stand, nor which is the last one: it brings nothing new. */
  async function readAll() {
    const found = new Map<string, SnapshotComment>()
    const readPage = (pageIndex: number) => clapApi.commentList({ id, pageIndex, selectUserId: user_id })
    for (let pageIndex = 1, before = -1; found.size > before; pageIndex += 2) {
      // Most threads have one page, and so need no more than one look.
      for (const { datalist } of await Promise.all([readPage(pageIndex), readPage(pageIndex + 1)])) {
        before = found.size
        for (const comment of datalist) found.set(String(comment.id), comment)
      }
    }
    return unname([...found.values()])
  }

  const readReplies = async (comment: Id, pageIndex: number) => {
    const page = await clapApi.moreCommentList({ id: comment, pageIndex, selectUserId: user_id })
    return { ...page, datalist: unname(page.datalist) }
  }

  const count = computed(() =>
    comments.value
      ? comments.value.reduce((sum, { replyTotal }) => sum + 1 + Number(replyTotal), 0)
      : Number(post.comment_count ?? 0),
  )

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

  return { comments, readReplies, count, load, refresh, loading, comment, text, send, sending, remove }
}
