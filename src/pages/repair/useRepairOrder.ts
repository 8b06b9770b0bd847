import { ref } from 'vue'
import { repairApi } from '@/api'
import type { RepairDetail } from '@/api/repairApi'
import { useRecord } from '@/composables/useRecord'
import { onLoad, useScreen } from '@/platform/hooks'
import type { ViewType } from './orders'

/** The order that the screen's address names. Some states say nothing about how to view it: then the view stays. */
export function useRepairOrder(viewTypeFor: (info: RepairDetail) => ViewType | null) {
  const { query } = useScreen()
  const id = query.id!
  const type = ref(Number(query.type) || null)

  const { record: info, load: getData, loading } = useRecord(async () => {
    const order = await repairApi.repairDetail({ type: type.value, repairsId: id })
    type.value = viewTypeFor(order) ?? type.value
    return order
  })
  onLoad(getData)

  return { id, info, type, getData, loading }
}
