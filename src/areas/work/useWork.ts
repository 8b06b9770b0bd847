import * as arrangementApi from '@/api/arrangementApi'
import type { WorkArrangement, WorkKey } from '@/api/arrangementApi'
import { useAction } from '@/composables/useAction'
import { useLeaveWith } from '@/composables/useLeaveWith'
import { useRecord } from '@/composables/useRecord'
import { onLoad, onShow, useScreen } from '@/platform/hooks'

/** The work that the screen's address names, and what has happened to it */
export function useWork() {
  const { pid = '', work_detail_id = '' } = useScreen().query
  const key = { pid, work_detail_id }
  const { record: work, load, refresh, loading } = useRecord(() => arrangementApi.getDetailsData(key))
  const {
    record: events,
    refresh: readEvents,
    loading: readingEvents,
  } = useRecord(async () => {
    const { datalist } = await arrangementApi.getDetailsDataList(key)
    return datalist
  })
  onShow(() => {
    void (work.value ? refresh() : load())
    void readEvents()
  })
  return { work, events, load, loading, readEvents, readingEvents }
}

/**
 * For a form that changes the work which its address names, and then closes together with the screen below. `send`
 * answers with the words of success, or with nothing where something is missing. If the answer gets lost, the work
 * itself tells whether the change has got through.
 */
export function useWorkChange(
  send: (key: WorkKey) => Promise<string | void>,
  hasGotThrough: (work: WorkArrangement, before?: WorkArrangement) => boolean,
) {
  const { pid = '', work_detail_id = '', id } = useScreen().query
  const key = id ? { id } : { pid, work_detail_id }
  const leaveWith = useLeaveWith()
  const { record: work, refresh } = useRecord(() => arrangementApi.getDetailsData(key))
  onLoad(refresh)

  async function lookUp() {
    const before = work.value
    const couldRead = await refresh()
    if (couldRead && hasGotThrough(work.value!, before)) await leaveWith('操作成功', 2)
    return couldRead
  }
  return useAction(async () => {
    const message = await send(key)
    if (message) await leaveWith(message, 2)
  }, lookUp)
}
