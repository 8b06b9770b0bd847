import { computed, type Ref } from 'vue'
import { meetingApi } from '@/api'
import type { Meeting } from '@/api/meetingApi'
import type { Id } from '@/api/types'
import { who } from '@/common/session'
import { useRecord } from '@/composables/useRecord'
import { onLoad } from '@/screens/hooks'
import { isOver } from './meetings'

/** Whether the user may end the meeting of the screen, or else that they may not. Neither is known at first. */
export function useEnding(meet_id: Id, meeting: Ref<Meeting | undefined>) {
  const { record: right, refresh } = useRecord(() => meetingApi.mettingTypeOne({ ...who(), meet_id, OperationStatus: 2 }))
  onLoad(refresh)
  const isKnown = computed(() => !!meeting.value && right.value !== undefined)
  const mayEnd = computed(() => isKnown.value && right.value?.data === 'true' && !isOver(meeting.value!))
  return { mayEnd, mayNotEnd: computed(() => isKnown.value && !mayEnd.value) }
}
