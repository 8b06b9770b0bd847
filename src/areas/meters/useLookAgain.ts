import { useReading } from '@/composables/useReading'

/**
 * Looks how the meter on screen stands by now. It does so by itself whenever a colleague may have been faster, as after a
 * detour to another app, and where there was no network. `lookUp` finds out what has become of one's own reading, and
 * answers whether that could be read. While `deliver` sends one, or that looks, nobody else tells how the meter stands: then
 * `isOutdated`, and what was read is left out.
 */
export function useLookAgain(look: (isOwn: boolean, isOutdated: () => boolean) => Promise<void>) {
  let isDelivering = false
  const read = useReading(async (isOwn: boolean = false) => {
    if (isOwn || !isDelivering) await look(isOwn, () => isDelivering && !isOwn)
  }, true)

  async function deliver<Answer>(step: () => Promise<Answer>) {
    isDelivering = true
    try {
      return await step()
    } finally {
      isDelivering = false
    }
  }

  return { lookAgain: () => read(), lookUp: () => deliver(() => read(true)), deliver }
}

export const alreadyRead = '该表已抄过'
