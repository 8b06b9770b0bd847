import { eventApi } from '@/api'
import { sameId, who, type Id } from '@/common/session'
import type { State } from '@/components/records/StateTag.vue'
import { findRow } from '@/composables/useListedRecord'

/** By the maintenance_state */
export const maintenanceStates: Record<number, { state: State; word: string }> = {
  0: { state: 'waiting', word: '待保养' },
  1: { state: 'passed', word: '已保养' },
  2: { state: 'refused', word: '未保养' },
}

/** By the maintenance_cycle */
export const cycles: Record<number, string> = {
  1: '一天保养一次',
  2: '一周保养一次',
  3: '一月保养一次',
  4: '一季保养一次',
  5: '半年保养一次',
  6: '一年保养一次',
  7: '十五天保养一次',
}

/** What equipment_type says of a task: whether it is a machine or a fixture */
export const equipmentKinds: Record<number, string> = { 1: '设备', 2: '设施' }

export const readDue = (pageIndex: number) => eventApi.getFacilities({ ...who(), maintenance_states: 0, pageIndex })

/** Whether a maintenance is still due from the user */
export async function isStillDue(record_id: Id): Promise<boolean> {
  const read = async (pageIndex: number) => ({ ...(await readDue(pageIndex)), isEndPage: false })
  return !!(await findRow(read, (task) => sameId(task.record_id, record_id)))
}
