import { computed, watch, type Ref } from 'vue'
import { shiftApi } from '@/api'
import type { Swap } from '@/api/shiftApi'
import { askAbout } from '@/common/feedback'
import { sameId, who } from '@/common/session'
import { useAction } from '@/composables/useAction'
import { useLeaveWith } from '@/composables/useLeaveWith'
import { useListedRecord } from '@/composables/useListedRecord'
import type { Page } from '@/composables/usePagedList'
import { onLoad } from '@/screens/hooks'
import { useRecord } from '@/composables/useRecord'
import { isPending } from './swaps'

/** The day duty that a swap is about: its row only knows the id. */
export function useSwappedDuty(swap: Ref<Swap | undefined>) {
  const dutyId = computed(() => (Number(swap.value?.shift_type) === 2 ? swap.value!.p_id : undefined))
  const { record: duty, refresh } = useRecord(() => shiftApi.getDutyInfo({ id: dutyId.value! }))
  watch(dutyId, (id) => id && refresh(), { immediate: true })
  return duty
}

/** The swap that a screen shows, as its list has it now, and who may do what with it. */
export function useSwap(readPage: (pageIndex: number) => Promise<Page<Swap>>, name = 'shiftInfo') {
  const leaveWith = useLeaveWith()
  const { record: swap, load, look, isGone } = useListedRecord(readPage, ({ id }) => id, { name })
  onLoad(() => {
    // What is decided no longer changes, and can be read without a network.
    if (!swap.value || isPending(swap.value)) void load()
  })

  const waitsFor = (person: unknown) => !!swap.value && isPending(swap.value) && sameId(person, who().user_id)
  /** A list of the user's own need not say whose they are. */
  const mayRevoke = computed(() => waitsFor(swap.value?.user_id ?? who().user_id))
  const mayDecide = computed(() => waitsFor(swap.value?.by_user_id))

  const [revoke, revoking] = useAction(
    async () => {
      if (!(await askAbout(() => mayRevoke.value, '你确定要撤销吗？'))) return
      const { user_id, org_id: orgId } = who()
      await shiftApi.deleteDraloOaShift({ id: swap.value!.id, user_id, orgId })
    },
    // Only the applicant takes a swap out of their list.
    { read: look, isDone: () => isGone.value, finish: () => leaveWith('撤销成功！') },
  )

  return { swap, load, mayRevoke, mayDecide, revoke, revoking }
}
