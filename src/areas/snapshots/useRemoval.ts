import { clapApi } from '@/api'
import type { SnapshotPost } from '@/api/clapApi'
import { ask, tellSuccess } from '@/common/feedback'
import { throttle } from '@/common/timing'
import { useAction } from '@/composables/useAction'
import { useScreen } from '@/screens/hooks'
import type { Screen } from '@/screens/stack'

/** Only what the staff are still busy with is worth a question. */
export const askToRemove = async ({ problem_status, type_classification, photo_remarks }: SnapshotPost, screen: Screen) =>
  Number(type_classification) === 3 ||
  Number(problem_status) >= 6 ||
  ask(`${photo_remarks ? `“${photo_remarks}”` : '这件事'}还没有处理完成，确定删除吗？`, { confirmButtonText: '删除' }, screen)

/** Deletes a post of the user's own from a list. */
export function useRemoval({ refresh }: { refresh: () => Promise<boolean> }, success?: string) {
  const screen = useScreen()
  const [remove] = useAction(async (post: SnapshotPost) => {
    if (!(await askToRemove(post, screen))) return
    const { id } = post
    await clapApi.deleteClapList({ id })
    if (success) tellSuccess(success, screen)
    await refresh()
  }, refresh)
  /** The next post moves up under the finger, where a double tap would delete it too. */
  return throttle(remove, 500)
}
