import { nextTick, ref, watch } from 'vue'
import {
  begunInPassing,
  ownChangesUnderWay,
  isInPassing,
  isRefused,
  lacksNetwork,
  lastChange,
  lastOwnChange,
  lastLargeAnswer,
} from '../../api/endpoint'
import { onEvent } from '../../common/events'
import { tellFailure, tellOn } from '../../common/feedback'
import { findScreen, onHide, onReread, onRetry, onShow, onUnload } from '../../screens/hooks'
import { topScreen, type Screen } from '../../screens/stack'

/** How long news wait after a reading, in milliseconds: twice as long with each reading to which they have led soon after another */
const shortestRest = 100
const longestRest = 10_000
/** The same after a large answer */
const largeRest = 60_000

/**
 * Keeps what a screen has read current. `read` runs again after a failure for want of a network, as soon as that may help, and
 * while the user is on the screen. `reread` runs when something may have changed: another screen has sent a change, the user
 * comes back, or the back end tells of something new.
 *
 * Call what it hands out when a reading begins, and again with the error if it fails: the user hears of that, unless nobody has
 * asked for the reading. The first call answers with a function. Once the reading has ended, that tells whether the user has sent
 * a change meanwhile: then leave the result out, as another reading follows.
 *
 * News wait as long as `mustWait` says, such as for a reading that is on its way, and while the screen is about to close or to read
 * again after a change of its own. One reading follows for all of them. After a large answer, the news of a whole minute are read
 * once. Where each reading has news follow it, as some back ends tell of whatever is read, the next one takes its time.
 */
export function keepCurrent(read: () => unknown, reread?: () => unknown, mustWait = () => false) {
  const screen = findScreen()
  let begunAt = -Infinity
  let isDue = false
  let isUnasked = false
  /** Whether there has been news since the latest reading began */
  const isBehind = ref(false)
  /** When the back end last told of any */
  let newsAt = -Infinity
  /** For news that wait for a while */
  let timer: ReturnType<typeof setTimeout> | undefined

  function quietly(begin: () => unknown) {
    const reading = begunInPassing(begin)
    isUnasked = true
    return reading
  }
  onRetry(async () => {
    await nextTick() // Whoever looks up what has become of a change may read the same.
    if (isDue) void quietly(read)
  })
  if (reread && screen) {
    const look = followNews(screen, reread)
    onReread((mayWait) => (mayWait ? look() : quietly(reread)))
  }

  function followNews(screen: Screen, reread: () => unknown) {
    const isFinishing = () => screen.actions > 0 && !ownChangesUnderWay && lastOwnChange >= screen.busySince
    const isLater = () => mustWait() || isFinishing()
    const look = (begin = () => quietly(reread)) => {
      if (isLater()) isBehind.value = true
      else begin()
    }
    watch(
      () => isBehind.value && !isLater(),
      async () => {
        await nextTick() // Who has scrolled to the end of a list gets the next page first.
        if (!isBehind.value || isLater() || screen !== topScreen.value) return
        isBehind.value = false
        quietly(reread)
      },
    )
    let isBack = false
    onHide(() => (isBack = true))
    onShow(async () => {
      await nextTick() // Many screens read by themselves then.
      if (!isBack || begunAt >= screen.freshSince) return
      // Who comes back from a change of their own expects to see it, and hears if that can't be read.
      look(lastOwnChange > begunAt ? reread : undefined)
    })
    let rest = shortestRest
    onEvent('getOwnerAppRedDotsInfo', () => {
      newsAt = performance.now()
      clearTimeout(timer)
      const restsUntil = begunAt + (lastLargeAnswer > begunAt ? largeRest : rest)
      timer = setTimeout(follow, Math.max(restsUntil - newsAt, 0))
    })
    function follow() {
      const isSoon = performance.now() < begunAt + 2 * longestRest
      rest = isSoon ? Math.min(2 * rest, longestRest) : shortestRest
      if (screen === topScreen.value) look()
    }
    onUnload(() => clearTimeout(timer))
    return look
  }

  return (failure?: unknown) => {
    if (!failure) {
      begunAt = performance.now()
      isBehind.value = false
      clearTimeout(timer)
    }
    isDue = lacksNetwork(failure)
    if (isDue && screen) screen.unreadAt = performance.now()
    if (!failure) isUnasked = isInPassing
    else if (!isUnasked) tellFailure(failure)
    // What the user has sent meanwhile may have changed what was asked for: its own answer tells of that.
    else if (isRefused(failure) && !ownChangesUnderWay && lastOwnChange < begunAt) tellOn(screen, failure.message || '网络错误')
    return () => (isBehind.value || newsAt > begunAt) && lastChange > begunAt
  }
}
