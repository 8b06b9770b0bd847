import { computed, type Ref } from 'vue'
import { meetingApi } from '@/api'
import type { Meeting } from '@/api/meetingApi'
import type { Id } from '@/api/types'
import { who } from '@/common/session'
import { useRecord } from '@/composables/useRecord'
import { onLoad } from '@/screens/hooks'
import { isOver } from './meetings'

/**
 * Whether the user may end the meeting of the screen, or else that they may not. Neither is known at first. `signIns` is who has
 * signed in and who hasn't, and `warning` says how many would have to pay for that.
 */
export function useEnding(id: Id, meeting: Ref<Meeting | undefined>) {
  const { record: right, refresh } = useRecord(() => meetingApi.mettingTypeOne({ ...who(), meet_id: id, OperationStatus: 2 }))
  const { record: signIns, refresh: readSignIns } = useRecord(() => meetingApi.selectPeople({ id }))
  onLoad(refresh)
  onLoad(readSignIns)

  const isKnown = computed(() => !!meeting.value && right.value !== undefined)
  const mayEnd = computed(() => isKnown.value && right.value?.data === 'true' && !isOver(meeting.value!))
  const warning = computed(() => {
    const missing = signIns.value?.notSignIn?.length
    return missing ? `还有${missing}人未签到，结束后按未参会处罚。` : ''
  })
  return { mayEnd, mayNotEnd: computed(() => isKnown.value && !mayEnd.value), signIns, readSignIns, warning }
}
