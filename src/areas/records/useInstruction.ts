import { workflowApi } from '@/api'
import type { WorkRecord } from '@/api/organizationApi'
import type { WorkInstructionForm } from '@/api/workflowApi'
import { tellSuccess } from '@/common/feedback'
import { userData, who } from '@/common/session'
import { inPassing } from '@/composables/useAction'
import { useScreen } from '@/screens/hooks'

/**
 * Sends a superior's word on a work record, as an InstructionSheet asks for it: `<instruction-sheet v-bind="instruction">`.
 * `read` reads the record again, and says whether it could. `more` goes along with the words.
 */
export function useInstruction(
  record: () => WorkRecord | undefined,
  read: () => Promise<boolean>,
  more?: () => Partial<WorkInstructionForm>,
) {
  const screen = useScreen()
  return {
    read,
    send: (words: string, reporting: 1 | '1' | '2') =>
      workflowApi.written({
        instructions_conten: words || null,
        workrecord_id: record()!.id,
        instructions_user_id: who().user_id,
        reporting,
        ...more?.(),
      }),
    count: (words: string) =>
      (record()?.instructionsList ?? []).filter(
        ({ instructions_user_name, instructions_conten }) =>
          instructions_user_name === userData.value?.userName && (instructions_conten ?? '') === words,
      ).length,
    /** The instruction stands, whatever becomes of the unread mark. */
    follow() {
      const mark = { work_id: record()!.id, type: 4, user_id: who().user_id } as const
      void inPassing(() => workflowApi.redDetails(mark), screen)
    },
    onDone: () => tellSuccess('批示成功', screen),
  }
}
