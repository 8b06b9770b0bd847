import { ref } from 'vue'
import { repairApi } from '@/api'
import type { RepairDetail } from '@/api/repairApi'
import { whileLoading } from '@/common/feedback'
import { useAction } from '@/composables/useAction'
import { onLoad, useScreen } from '@/platform/hooks'
import type { ViewType } from './orders'

/** The order that the screen's address names. Some states say nothing about how to view it: then the view stays. */
export function useRepairOrder(viewTypeFor: (info: RepairDetail) => ViewType | null) {
  const { query } = useScreen()
  const id = query.id!
  const info = ref<RepairDetail>()
  const type = ref(Number(query.type) || null)

  const [getData, loading] = useAction(async () => {
    info.value = await whileLoading(() => repairApi.repairDetail({ type: type.value, repairsId: id }))
    type.value = viewTypeFor(info.value) ?? type.value
  })
  onLoad(() => getData())

  return { id, info, type, getData, loading }
}
