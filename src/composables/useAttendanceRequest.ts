import { ref } from 'vue'
import * as articleApi from '../api/articleApi'
import type { AttendanceRequest } from '../api/articleApi'
import { whileLoading } from '../common/feedback'
import { who } from '../common/session'
import { onLoad, useScreen } from '../platform/hooks'
import { useLeaveWith } from './useLeaveWith'

/**
 * The request for leave, or to make good a missed punch, that the screen's address names, and the way to decide it.
 * Both screens that show one keep the user's unread mark in another field.
 */
export function useAttendanceRequest(mark: 'remind_id' | 'redDotId') {
  const leaveWith = useLeaveWith()
  const { query } = useScreen()
  const request = ref<AttendanceRequest>()

  onLoad(async () => {
    const { datalist } = await whileLoading(() =>
      articleApi.getCardListPage({ ...who(), pageIndex: 1, id: query.approvalrecord_id! }),
    )
    request.value = datalist[0]
    const isDecided = [1, 2].includes(Number(request.value?.approval_state))
    if (isDecided) clearMark(request.value![mark])
  })

  function clearMark(id: AttendanceRequest['remind_id']) {
    if (Number(id)) void articleApi.getRemindOrgBack({ id: id! })
  }

  /** 1 agrees, 2 refuses, 3 revokes. The list below closes too. */
  async function decide(approval_state: 1 | 2 | 3, opinion?: string) {
    const { id, remind_id } = request.value!
    clearMark(remind_id)
    await articleApi.getCardInfoState({
      id,
      already_approval: who().user_id,
      approval_state,
      approval_opinion: opinion || undefined,
      remind_id,
    })
    await leaveWith('操作成功', 2)
  }

  return { request, decide }
}
