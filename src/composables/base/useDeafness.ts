import { ref } from 'vue'
import { lacksNetwork, lastChange, RequestError } from '../../api/endpoint'
import { tellFailure, tellToLook } from '../../common/feedback'
import { signedInUser } from '../../common/session'
import { findScreen } from '../../screens/hooks'
import { liveScreens, topScreen, type Screen } from '../../screens/stack'
import { noteSettled } from '../../screens/taps'

/**
 * What all buttons have in common: one step at a time, and a failure that the user hears of. `followUp` does what else has to
 * follow a failure.
 */
export function useDeafness(followUp?: (error: RequestError, startedAt: number) => Promise<unknown>) {
  const screen = findScreen()
  const running = ref(false)
  const user = signedInUser.value
  /** What has waited for its turn until its screen had closed and its user had left would be done in the name of the next one. */
  const isTooLate = () => user !== signedInUser.value && !!screen && !liveScreens.value.includes(screen)

  /** A `step` or `followUp` that answers true has changed what lies under the thumb, so that a tap there waits for a look at it. */
  async function whileDeaf(step: () => Promise<unknown>) {
    if (running.value || isTooLate()) return
    running.value = true
    const startedAt = performance.now()
    let isNews: unknown
    try {
      isNews = await step()
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      tellFailure(error)
      if (screen && lacksNetwork(error)) screen.unreadAt = performance.now()
      isNews = await followUp?.(error, startedAt)
    } finally {
      running.value = false
      noteSettled(isNews && (!screen || screen === topScreen.value) ? tellToLook : undefined)
      showChange(screen)
    }
  }

  /** Counts as work of the screen, as opposed to a look at what has become of it. */
  async function atWork(step: () => Promise<unknown>) {
    if (screen && !screen.actions++) screen.busySince = performance.now()
    try {
      await step()
    } finally {
      if (screen) screen.actions--
    }
  }

  return { running, whileDeaf, atWork }
}

/**
 * Where the user has gone elsewhere before the answer, the screen that they see there reads again what it shows, and so
 * does the one that they have left, once they come back.
 */
export function showChange(changedOn: Screen | undefined) {
  const top = topScreen.value
  if (!top || top === changedOn) return
  if (changedOn && lastChange > changedOn.freshSince) changedOn.missedChange = true
  if (lastChange < top.freshSince) return
  top.freshSince = performance.now()
  for (const read of top.hooks.reread) read()
}
