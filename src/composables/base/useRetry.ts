import { nextTick, ref, watch } from 'vue'
import {
  begunInPassing,
  deedsUnderWay,
  isInPassing,
  isRefused,
  lacksNetwork,
  lastChange,
  lastDeed,
  lastLargeAnswer,
} from '../../api/endpoint'
import { onEvent } from '../../common/events'
import { tellFailure, tellOn } from '../../common/feedback'
import { findScreen, onHide, onReread, onRetry, onShow, onUnload } from '../../screens/hooks'
import { topScreen, type Screen } from '../../screens/stack'

/** How long news wait after a large answer, in milliseconds */
const longestRest = 60_000

/**
 * For what reads something on a screen: what it couldn't read for want of a network, it reads anew as soon as that may
 * help, and the user on the screen. `reread` does so where something has changed that it may show, or may have changed, as
 * others are at work too: when the user comes back to the screen, or the back end tells of something new. The function that
 * comes back is told when a reading begins, and of its failure, which the user hears of unless nobody has asked for the
 * reading.
 *
 * News may come faster than answers. So what is on its way when they come, as `mustWait` tells, is let through, and one
 * reading more follows it. The same holds where a reading would disturb the user, until it no longer does, and where the screen is
 * about to close, or to read again by itself, after a change that has worked: the news are mostly about that. At its beginning a
 * reading learns how to ask whether its answer is better left out: the user has changed something since, which it may not know
 * of, and another one follows anyway.
 *
 * After a large answer, the news of a whole minute are read once.
 */
export function useRetry(read: () => unknown, reread?: () => unknown, mustWait = () => false) {
  const screen = findScreen()
  let begunAt = -Infinity
  let isDue = false
  let isUnasked = false
  /** Whether there has been news since the latest reading began */
  const isBehind = ref(false)
  /** For news that wait, as the latest answer was large */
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
    const look = keepCurrent(screen, reread)
    onReread((mayWait) => (mayWait ? look() : quietly(reread)))
  }

  function keepCurrent(screen: Screen, reread: () => unknown) {
    const isFinishing = () => screen.actions > 0 && !deedsUnderWay && lastDeed >= screen.busySince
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
      look(lastDeed > begunAt ? reread : undefined)
    })
    onEvent('getOwnerAppRedDotsInfo', () => {
      clearTimeout(timer)
      const rest = lastLargeAnswer > begunAt ? begunAt + longestRest - performance.now() : 0
      if (rest > 0) timer = setTimeout(follow, rest)
      else follow()
    })
    const follow = () => screen === topScreen.value && look()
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
    else if (isRefused(failure) && !deedsUnderWay && lastDeed < begunAt) tellOn(screen, failure.message || '网络错误')
    return () => isBehind.value && lastChange > begunAt
  }
}
