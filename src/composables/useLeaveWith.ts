import { tellSuccess } from '../common/feedback'
import { useScreen } from '../screens/hooks'
import { liveScreens, navigationOf, onceSeen, onceSettled, topScreen } from '../screens/stack'

/** Back over so many screens, or wherever else the way leads. */
export type Way = number | (() => Promise<unknown>)

/**
 * Leaves a screen whose work is done: from now on it refuses no way back, whatever it is still busy with. Where another
 * one lies over it by then, it closes as soon as the user comes back to it, so that nothing is sent from there again.
 */
export function useLeave() {
  const screen = useScreen()
  const { navigateBack } = navigationOf(screen)
  return async (way: Way = 1, pause?: Promise<void>) => {
    screen.hooks.backPress.clear()
    await pause
    await go()

    async function go(): Promise<unknown> {
      await onceSettled() // A notification may be opening something over it just now.
      const isOnTop = screen === topScreen.value
      if (!isOnTop && liveScreens.value.includes(screen)) return onceSeen(screen, go)
      // Even if the user has closed it meanwhile: the way may do more than that, such as end the session.
      await (typeof way === 'number' ? navigateBack(way) : way())
      const found = topScreen.value!
      if (isOnTop && found.position < screen.position) found.uncoveredAt = performance.now()
    }
  }
}

/**
 * Confirms a success, leaves the user a moment to read it, and leaves the screen. To be awaited, so that the button stays busy.
 * Where an answer got lost, and maybe somebody else has done it, there is no `message`: `otherwise` says how the record stands.
 */
export function useLeaveWith() {
  const screen = useScreen()
  const leave = useLeave()
  return (message?: string, way?: Way, otherwise?: string) => {
    tellSuccess(message ?? otherwise ?? '操作成功', screen, !!message || !otherwise)
    return leave(way, new Promise((resolve) => setTimeout(resolve, 1000)))
  }
}
