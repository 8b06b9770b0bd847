import { RequestError } from '@/api/endpoint'
import type { WorkflowRecord } from '@/api/workflowApi'
import { say } from '@/common/feedback'
import { useAction } from '@/composables/useAction'
import { useLeave } from '@/composables/useLeaveWith'
import { useListedRecord } from '@/composables/useListedRecord'
import type { Page } from '@/composables/usePagedList'
import { useScreen } from '@/screens/hooks'

/**
 * The procedure that a list has handed over, and what takes it off that list. Where the answer got lost and it is no longer
 * there, that is done, maybe by somebody else: `gone` says so.
 */
export function useProcedure(readPage: (pageIndex: number) => Promise<Page<WorkflowRecord>>, success: string, gone = success) {
  const { record, isGone, load, refresh, look } = useListedRecord(readPage, ({ id }) => id, { mayEmpty: ['delete', 'falg'] })
  const screen = useScreen()
  const leave = useLeave()

  const [act, acting] = useAction(
    async (send: () => Promise<unknown>, words: string = success) => {
      await send()
      return words
    },
    {
      read: look,
      isDone: () => isGone.value,
      async finish(words = gone) {
        await say(words, {}, screen)
        await leave()
      },
    },
  )
  return { record, isGone, load, refresh, act, acting }
}

/** A change of a procedure has been saved if it is answered by 0. */
export function saved(answer: number | null) {
  if (String(answer) !== '0') throw new RequestError('操作失败')
}
