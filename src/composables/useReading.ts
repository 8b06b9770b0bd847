import { useRetry } from './useRetry'

/** A reading that fails for want of a network is made again once there is one, and the user on the screen. */
export function useReading<Answer>(read: () => Promise<Answer>) {
  const note = useRetry(reading)

  async function reading() {
    note()
    try {
      return await read()
    } catch (error) {
      note(error)
      throw error
    }
  }
  return reading
}
