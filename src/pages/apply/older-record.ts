import { ref } from 'vue'
import { applyApi } from '@/api'
import type { OlderApprovalRecord } from '@/api/applyApi'
import { whileLoading } from '@/common/feedback'
import { onLoad } from '@/platform/hooks'

/** The record of the older kind that the screen's address names */
export function useOlderRecord() {
  const record = ref<OlderApprovalRecord>()
  onLoad(async ({ id = '' }) => {
    record.value = await whileLoading(() => applyApi.getDraloOaApprovalrecordById({ approvalrecord_id: id }))
  })
  return record
}
