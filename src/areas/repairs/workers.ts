import type { RepairWorker } from '@/api/repairApi'
import type { Id } from '@/api/types'

/** From the company down to the person, with the fields in which the back end offers them and takes the choice. */
export const levels = [
  { title: '公司', field: 'orgId', id: 'org_id', name: 'org_name' },
  { title: '项目', field: 'proId', id: 'project_id', name: 'project_name' },
  { title: '部门', field: 'deptId', id: 'dept_id', name: 'dept_name' },
  { title: '岗位', field: 'postId', id: 'post_id', name: 'post_name' },
  { title: '人员', field: 'employeeId', id: 'employee_id', name: 'employee_name' },
] as const

export interface Choice {
  text: string
  /** Empty for 无, which stands where a level has nothing to offer */
  value: Id
}

/** A repairer, or for a lone one at least the post: what is chosen on each level */
export type WorkerRow = Partial<Record<keyof RepairWorker, Choice>>

export const workerOf = (row: WorkerRow) =>
  Object.fromEntries(levels.map(({ field }) => [field, row[field]?.value || null])) as unknown as RepairWorker

/** What has to be chosen yet before the rows can be sent. */
export function missingIn(workers: WorkerRow[]): string | undefined {
  if (workers.length === 1) return workers[0].postId?.value ? undefined : '请选择维修人员，至少到岗'
  return workers.every(({ employeeId }) => employeeId?.value) ? undefined : '多人维修需精确到人'
}
