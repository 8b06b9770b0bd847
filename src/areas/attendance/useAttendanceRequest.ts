import { articleApi } from '@/api'
import type { AttendanceRequest } from '@/api/articleApi'
import { who } from '@/common/session'
import { inPassing } from '@/composables/useAction'
import { useFoundRecord } from '@/composables/useListedRecord'
import { onLoad, useScreen } from '@/screens/hooks'

/**
 * The request for leave, or to make good a missed punch, that the screen's address names, and the way to decide it.
 * Both screens that show one keep the user's unread mark in another field.
 */
export function useAttendanceRequest(mark: 'remind_id' | 'redDotId') {
  const screen = useScreen()
  const { query } = screen

  const { record: request, load } = useFoundRecord(async () => {
    const { datalist } = await articleApi.getCardListPage({ ...who(), pageIndex: 1, id: query.approvalrecord_id! })
    const [found] = datalist
    // What still waits stays marked until it is decided. A revoked request would stay so for good.
    if (Number(found?.approval_state)) clearMark(found![mark])
    return found
  })
  onLoad(load)

  function clearMark(id: AttendanceRequest['remind_id']) {
    if (Number(id)) void inPassing(() => articleApi.getRemindOrgBack({ id: id! }), screen)
  }

  /** 1 agrees, 2 refuses, 3 revokes. */
  async function decide(approval_state: 1 | 2 | 3, opinion?: string) {
    const { id, remind_id } = request.value!
    await articleApi.getCardInfoState({
      id,
      already_approval: who().user_id,
      approval_state,
      approval_opinion: opinion || undefined,
      remind_id,
    })
    clearMark(remind_id)
  }

  /** Once the user has agreed, a request may wait for somebody else. */
  function decisionNow() {
    if (!request.value) return
    const { approval_state, canApproval } = request.value
    return Number(approval_state) || (Number(canApproval) === 1 ? 0 : 1)
  }

  return { request, load, decide, decisionNow }
}
