import { RequestError } from '@/api/endpoint'
import { useRetry } from '@/composables/useRetry'

/**
 * Looks how the meter on screen stands by now, and answers whether that could be read. It does so by itself whenever a
 * colleague may have been faster, as after a detour to another app, and where there was no network.
 */
export function useLookAgain(look: () => Promise<void>) {
  const note = useRetry(lookAgain, lookAgain)

  async function lookAgain(): Promise<boolean> {
    note()
    try {
      await look()
      return true
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      note(error)
      return false
    }
  }
  return lookAgain
}

export const alreadyRead = '该表已抄过'
