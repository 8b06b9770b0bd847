import type { Ref } from 'vue'
import type { approval, Swap } from '@/api/shiftApi'

/** What ApprovalDecision needs to decide a swap. Two endpoints do the same. */
export function useSwapDecision(swap: Ref<Swap | undefined>, send: typeof approval, doneText: string) {
  async function decide(shift_state: 1 | 2, check_remark: string) {
    await send({ id: swap.value!.id, check_remark, shift_state })
    return doneText
  }

  return { decide, decisionNow: () => swap.value?.shift_state }
}
