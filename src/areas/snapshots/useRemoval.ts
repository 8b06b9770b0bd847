import { clapApi } from '@/api'
import type { SnapshotPost } from '@/api/clapApi'
import { tellSuccess } from '@/common/feedback'
import { throttle } from '@/common/timing'
import { useAction } from '@/composables/useAction'
import { useScreen } from '@/screens/hooks'

/** Deletes a post of the user's own from a list, without a question. */
export function useRemoval({ refresh }: { refresh: () => Promise<boolean> }, success?: string) {
  const screen = useScreen()
  const [remove] = useAction(async ({ id }: SnapshotPost) => {
    await clapApi.deleteClapList({ id })
    if (success) tellSuccess(success, screen)
    await refresh()
  }, refresh)
  /** The next post moves up under the finger, where a double tap would delete it too. */
  return throttle(remove, 500)
}
