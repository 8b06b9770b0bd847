import { shallowRef } from 'vue'
import { repairApi } from '@/api'
import type { RepairWorker } from '@/api/repairApi'
import type { Id } from '@/api/types'
import { companyOptions, optionsOf } from '@/common/options'
import { sameId, who } from '@/common/session'
import { useChain, type Chain } from '@/composables/useChain'

type Worker = Chain<keyof RepairWorker>

/**
 * The repairers that an order goes to, from the company down to the person. A lone one may be a post instead. Who there is
 * to choose goes by the order's own project: a notification opens orders of others than the one last chosen.
 */
export function useWorkers(orderId: Id, project: () => Id | undefined) {
  const rows = shallowRef<Worker[]>([])

  function newWorker(): Worker {
    const ask = (level: number, { orgId, proId, deptId, postId }: Partial<RepairWorker> = {}) =>
      repairApi.getProjectScopeLimitCorporateLevel({
        level,
        ...who(),
        ...(orgId && { org_id: orgId }),
        right_project_id: project() ?? '',
        ...(level > 2 && { project_id: proId }),
        ...(level > 3 && { dept_id: deptId }),
        ...(level > 4 && { post_id: postId, data_id: orderId }),
      })
    const worker: Worker = useChain<keyof RepairWorker>({
      orgId: { label: '公司', read: async () => companyOptions(await ask(1), 'org_id', 'org_name') },
      proId: {
        label: '项目',
        optional: true,
        read: async (ids) => optionsOf(await ask(2, ids), 'project_id', 'project_name'),
      },
      deptId: { label: '部门', read: async (ids) => optionsOf(await ask(3, ids), 'dept_id', 'dept_name') },
      postId: { label: '岗位', read: async (ids) => optionsOf(await ask(4, ids), 'post_id', 'post_name') },
      employeeId: {
        label: '人员',
        read: async (ids) => optionsOf(await ask(5, ids), 'employee_id', 'employee_name'),
        hides: (id) => rows.value.some((other) => other !== worker && sameId(other.ids.employeeId, id)),
      },
    })
    return worker
  }

  const add = () => (rows.value = [...rows.value, newWorker()])
  const remove = (worker: Worker) => (rows.value = rows.value.filter((other) => other !== worker))
  const reset = () => (rows.value = [newWorker()])
  reset()

  /** What has to be chosen yet before they can be sent. */
  function findMissing(): string | undefined {
    if (rows.value.length === 1) return rows.value[0]!.ids.postId ? undefined : '请选择维修人员，至少到岗'
    return rows.value.every(({ ids }) => ids.employeeId) ? undefined : '多人维修需精确到人'
  }

  /** Reads who holds a post that is sent alone, unless that is known, and answers whether it could. */
  async function readPeople(): Promise<boolean> {
    for (const { ids, options, choose } of rows.value) if (!options.employeeId) await choose('postId', ids.postId)
    return rows.value.every(({ options }) => options.employeeId)
  }

  /** The name of each, or where only a post is chosen, of all who hold it. */
  const names = () =>
    rows.value.map(({ ids, options }) =>
      (options.employeeId ?? [])
        .filter(({ value }) => ids.employeeId === null || sameId(value, ids.employeeId))
        .map(({ text }) => text),
    )

  return { rows, add, remove, reset, findMissing, readPeople, names, ids: () => rows.value.map(({ ids }) => ({ ...ids })) }
}

export type Workers = ReturnType<typeof useWorkers>
