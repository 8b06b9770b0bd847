import { ref } from 'vue'
import { tellFailure } from '../common/feedback'
import { RequestError } from '../api/endpoint'

/** Whether no answer has come, so that nobody knows what the back end has done. */
export const isCutOff = (error: unknown) => error instanceof RequestError && error.isCutOff

/**
 * For a button that sends something: the action, deaf to further taps while it runs, and whether it runs.
 * The user hears of a refusal, and the button can be tapped again, at the earliest after so many milliseconds.
 */
export function useAction<Args extends unknown[]>(action: (...args: Args) => Promise<unknown>, atLeast = 0) {
  const running = ref(false)

  async function run(...args: Args) {
    if (running.value) return
    running.value = true
    const pause = atLeast && new Promise((resolve) => setTimeout(resolve, atLeast))
    try {
      await action(...args)
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      tellFailure(error)
    } finally {
      await pause
      running.value = false
    }
  }

  return [run, running] as const
}
