import { watch, type Ref } from 'vue'
import { tellSuccess, tellTooLate } from '@/common/feedback'
import { useAction } from '@/composables/useAction'
import { useScreen } from '@/screens/hooks'

/** The sheet or dialog that asks for a step */
interface Sheet {
  /** Whether what has been read shows this very step */
  isDone: () => boolean
  close: () => void
}

/**
 * For the steps that users take from sheets, one at a time. Where an answer got lost, and what `read` brings shows the step
 * as done, at once or later, its sheet closes with a word, and who has corrected it since hears that the earlier version counts.
 */
export function useSteps(read: () => Promise<boolean>) {
  const screen = useScreen()
  let latest: Sheet | undefined
  const [take, taking] = useAction(
    async (step: () => Promise<unknown>, sheet?: Sheet) => {
      latest = sheet
      await step()
      return true
    },
    {
      read,
      isDone: (_, sheet) => sheet?.isDone(),
      finish(isAnswered, _, sheet) {
        if (isAnswered) return // The step has said so itself.
        sheet!.close()
        tellSuccess('操作成功', screen)
      },
    },
  )

  /** Closes a sheet once its step can't be taken any more, with a word if somebody else was faster. */
  function closeUnless(can: () => boolean, opens: Ref<boolean>) {
    watch(can, (stillCan) => {
      if (stillCan || !opens.value) return
      opens.value = false
      if (!taking.value || !latest?.isDone()) tellTooLate(screen)
    })
  }

  return { take, taking, closeUnless }
}
