import { nextTick } from 'vue'
import { tellFailure } from '../common/feedback'
import { findScreen, onReread, onRetry } from '../platform/hooks'
import { lacksNetwork } from './useAction'

/**
 * For what reads something on a screen: what it couldn't read for want of a network, it reads anew as soon as that may
 * help, and the user on the screen. `reread` does so where something has changed that it may show. The function that comes
 * back is told when a reading begins, and of its failure, which the user hears of unless nobody has asked for the reading.
 */
export function useRetry(read: () => unknown, reread?: () => unknown) {
  const screen = findScreen()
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
  if (reread) onReread(() => quietly(reread))

  return (failure?: unknown) => {
    isDue = lacksNetwork(failure)
    if (isDue && screen) screen.unreadAt = performance.now()
    if (!failure) isUnasked = false
    else if (!isUnasked) tellFailure(failure)
  }
}
