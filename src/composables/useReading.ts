import { ref } from 'vue'
import { useRetry } from './useRetry'

/**
 * A reading that fails for want of a network is made again once there is one, and the user on the screen. One that
 * `staysCurrent` is also made again, like that of a list or a record, where something may have changed that it shows.
 */
export function useReading<Answer>(read: () => Promise<Answer>, staysCurrent = false) {
  const underWay = ref(0)
  const reread = () =>
    reading().then(
      () => true,
      () => false,
    )
  const note = useRetry(reading, staysCurrent ? reread : undefined, () => underWay.value > 0)

  async function reading() {
    note()
    underWay.value++
    try {
      return await read()
    } catch (error) {
      note(error)
      throw error
    } finally {
      underWay.value--
    }
  }
  return reading
}
