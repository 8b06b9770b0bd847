import { ref } from 'vue'
import { RequestError } from '../api/endpoint'
import { keepCurrent } from './base/keepCurrent'

/**
 * Reads something, and answers whether it could. The user hears of a failure. One for want of a network is made good once there
 * is one, and the user on the screen. What `staysCurrent` is also read again, like a list or a record, where something may have
 * changed that it shows.
 */
export function useReading<Asked>(read: (asked?: Asked) => Promise<unknown>, staysCurrent = false) {
  const underWay = ref(0)
  let latest = 0
  const again = () => reading()
  const note = keepCurrent(again, staysCurrent ? again : undefined, () => underWay.value > 0)

  async function reading(asked?: Asked): Promise<boolean> {
    const mine = ++latest
    note()
    underWay.value++
    try {
      await read(asked)
      return true
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      if (mine === latest) note(error) // or else another one knows better
      return false
    } finally {
      underWay.value--
    }
  }
  return reading
}
