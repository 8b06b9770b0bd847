import { snapshotApi } from '@/api'
import type { PublicAreaTask } from '@/api/snapshotApi'
import type { Id } from '@/api/types'
import { sameId, who } from '@/common/session'

/** One page of the public-area tasks that the user has in a project. */
export function readTasks(pageIndex: number, project_id: Id | null) {
  const { user_id } = who()
  return snapshotApi.pendList({ type: 'app', pageIndex, take_orders: user_id, problem_status: '3,4,5,6', project_id, user_id })
}

/** One of these tasks, which the back end hands out by the page alone. */
export async function readTask(record_id: Id, project_id: Id | null): Promise<PublicAreaTask | undefined> {
  for (let pageIndex = 1; ; pageIndex++) {
    const { datalist, isEndPage } = await readTasks(pageIndex, project_id)
    const task = datalist.find((row) => sameId(row.record_id, record_id))
    if (task || isEndPage || !datalist.length) return task
  }
}
