import { snapshotApi } from '@/api'
import type { Id } from '@/api/types'
import { sameId, who } from '@/common/session'
import { findRow } from '@/composables/useListedRecord'

/** One page of the public-area tasks that the user has in a project. */
export function readTasks(pageIndex: number, project_id: Id | null) {
  const { user_id } = who()
  return snapshotApi.pendList({ type: 'app', pageIndex, take_orders: user_id, problem_status: '3,4,5,6', project_id, user_id })
}

/** One of these tasks, on whatever page it stands: mostly where it was last, if that is known. */
export const findTask = (record_id: Id, project_id: Id | null, place?: { page: number }) =>
  findRow(
    (pageIndex) => readTasks(pageIndex, project_id),
    (task) => sameId(task.record_id, record_id),
    place,
  )
