import { applyApi } from '@/api'
import { useRecord } from '@/composables/useRecord'
import { onLoad, useScreen } from '@/screens/hooks'

/** The record of the older kind that the screen's address names */
export function useOlderRecord() {
  const id = useScreen().query.id!
  const older = useRecord(() => applyApi.getDraloOaApprovalrecordById({ approvalrecord_id: id }))
  onLoad(older.load)
  return { ...older, id }
}
