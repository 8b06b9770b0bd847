import { onEvent } from '../common/events'
import { onShow, useScreen } from '../platform/hooks'
import { topScreen } from '../platform/stack'

/**
 * For what others change while the user looks at it, such as a list of requests: reads it on each show, and again as soon as
 * the back end tells of something new.
 */
export function keepCurrent(read: () => unknown) {
  const screen = useScreen()
  onShow(read)
  onEvent('getOwnerAppRedDotsInfo', () => screen === topScreen.value && read())
}
