import { RequestError } from '@/api/endpoint'
import { useRetry } from '@/composables/useRetry'

/**
 * Looks how the meter on screen stands by now. It does so by itself whenever a colleague may have been faster, as after a
 * detour to another app, and where there was no network. `lookUp` finds out what has become of one's own reading, and
 * answers whether that could be read. While `deliver` sends one, or that looks, nobody else tells how the meter stands: then
 * `isOutdated`, and what was read is left out.
 */
export function useLookAgain(look: (isOwn: boolean, isOutdated: () => boolean) => Promise<void>) {
  const note = useRetry(lookAgain, lookAgain)
  let isDelivering = false

  async function deliver<Answer>(step: () => Promise<Answer>) {
    isDelivering = true
    try {
      return await step()
    } finally {
      isDelivering = false
    }
  }

  async function read(isOwn: boolean) {
    note()
    try {
      await look(isOwn, () => isDelivering && !isOwn)
      return true
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      note(error)
      return false
    }
  }
  async function lookAgain() {
    return isDelivering || read(false)
  }
  return { lookAgain, lookUp: () => deliver(() => read(true)), deliver }
}

export const alreadyRead = '该表已抄过'
