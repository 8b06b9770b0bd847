import { watch, type Ref } from 'vue'
import { tellTooLate } from '@/common/feedback'
import { useAction } from '@/composables/useAction'
import { useScreen } from '@/screens/hooks'

export interface Step {
  send: () => Promise<unknown>
  /** Whether what has been read shows this very step: for those that a sheet has asked for */
  isDone?: () => boolean
  /** Closes the sheet, and tells of the success. */
  finish: () => unknown
}

/**
 * For the steps that users take with a record, one at a time. Where an answer got lost, and what `read` brings shows the step
 * as done, it finishes too, at once or later, and who has corrected it since hears that the earlier version counts.
 */
export function useSteps(read: () => Promise<boolean>) {
  const screen = useScreen()
  let latest: Step | undefined
  const [take, taking] = useAction(
    (step: Step) => {
      latest = step
      return step.send()
    },
    { read, isDone: (step) => step.isDone?.(), finish: (_, step) => step.finish() },
  )

  /** Closes a sheet once its step can't be taken any more, with a word if somebody else was faster. */
  function closeUnless(can: () => boolean, opens: Ref<boolean>) {
    watch(can, (stillCan) => {
      if (stillCan || !opens.value) return
      opens.value = false
      if (!taking.value || !latest?.isDone?.()) tellTooLate(screen)
    })
  }

  return { take, taking, closeUnless }
}
