import { findScreen, onRetry } from '../platform/hooks'
import { lacksNetwork } from './useAction'

/**
 * For what reads something on a screen: once there is a network again, and the user on the screen, it reads anew what it
 * couldn't for want of one. The function that comes back is told when a reading begins, and of its failure.
 */
export function useRetry(read: () => unknown) {
  const screen = findScreen()
  let isDue = false
  onRetry(() => isDue && read())

  return (failure?: unknown) => {
    isDue = lacksNetwork(failure)
    if (isDue && screen) screen.isIncomplete = true
  }
}
