import { eventApi, noticeApi } from '@/api'
import type { MaintenanceTask, Subordinates } from '@/api/eventApi'
import type { MaintenanceRecord } from '@/api/noticeApi'
import { sameId, who, type Id } from '@/common/session'
import type { Tags } from '@/components/records/CodeTag.vue'
import { findRow } from '@/composables/useListedRecord'

/** By the maintenance_state */
export const maintenanceStates: Tags = {
  0: ['waiting', '待保养'],
  1: ['passed', '已保养'],
  2: ['refused', '未保养'],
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

/** A maintenance, as long as it is due from the user */
export const findDue = (record_id: Id) => findRow(readDue, (task) => sameId(task.record_id, record_id))

export const readOthers = (pageIndex: number, subordinates: Subordinates) =>
  eventApi.getFacilities({ org_id: who().org_id, pageIndex, ...subordinates })

/** The period that began last */
export function latestOf(records: MaintenanceRecord[]): MaintenanceRecord | undefined {
  const begin = ({ maintenance_start_time }: MaintenanceRecord) => maintenance_start_time ?? ''
  return [...records].sort((one, other) => begin(other).localeCompare(begin(one)))[0]
}

/** What has become of a maintenance that is no longer due */
export async function readOutcome(id: Id): Promise<Partial<MaintenanceTask>> {
  const { datalist } = await noticeApi.getDraloOaEquipmentMaintenanceRecordListByPid({ id, pageIndex: 1 })
  const latest = latestOf(datalist)
  if (!latest) return { dot: 0 }
  const { user_name, maintenance_time, equipment_type, ...outcome } = latest
  return {
    ...outcome,
    dot: 0,
    maintain_user_name: user_name,
    maintenance_times: maintenance_time,
    maintenance_record_type: equipment_type,
  }
}
