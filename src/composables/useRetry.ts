import { nextTick } from 'vue'
import { lacksNetwork } from '../api/endpoint'
import { onEvent } from '../common/events'
import { tellFailure } from '../common/feedback'
import { findScreen, onHide, onReread, onRetry, onShow } from '../platform/hooks'
import { topScreen, type Screen } from '../platform/stack'

/**
 * For what reads something on a screen: what it couldn't read for want of a network, it reads anew as soon as that may
 * help, and the user on the screen. `reread` does so where something has changed that it may show, or may have changed, as
 * others are at work too: when the user comes back to the screen, or the back end tells of something new. The function that
 * comes back is told when a reading begins, and of its failure, which the user hears of unless nobody has asked for the
 * reading.
 */
export function useRetry(read: () => unknown, reread?: (mayBeSame?: boolean) => unknown) {
  const screen = findScreen()
  let begunAt = -Infinity
  let isDue = false
  let isUnasked = false

  function quietly(begin: () => unknown) {
    const reading = begin()
    isUnasked = true
    return reading
  }
  onRetry(async () => {
    await nextTick() // Whoever looks up what has become of a change may read the same.
    if (isDue) void quietly(read)
  })
  if (reread) {
    onReread(() => quietly(reread))
    if (screen) keepCurrent(screen, () => quietly(() => reread(true)))
  }

  function keepCurrent(screen: Screen, look: () => unknown) {
    let isBack = false
    onHide(() => (isBack = true))
    onShow(async () => {
      await nextTick() // Many screens read by themselves then.
      if (isBack && begunAt < screen.freshSince) void look()
    })
    onEvent('getOwnerAppRedDotsInfo', () => screen === topScreen.value && look())
  }

  return (failure?: unknown) => {
    if (!failure) begunAt = performance.now()
    isDue = lacksNetwork(failure)
    if (isDue && screen) screen.unreadAt = performance.now()
    if (!failure) isUnasked = false
    else if (!isUnasked) tellFailure(failure)
  }
}
