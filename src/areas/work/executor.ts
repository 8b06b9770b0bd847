import { arrangementApi1 } from '@/api'
import type { Executor } from '@/api/arrangementApi'
import type { Id } from '@/api/types'
import { optionsOf } from '@/common/options'
import { who } from '@/common/session'
import type { ChainLevel, Ids } from '@/composables/useChain'

type Field = keyof Executor

/** The levels of a chain by which the arranger comes to whoever shall do the work, in a company or a project. */
export function executorLevels<More extends string = never>(
  placeOf: (ids: Ids<Field | More>) => { org_id: Id | null; project_id: Id | null },
  start?: ChainLevel<Field>['start'],
): Record<Field, ChainLevel<Field | More>> {
  const ask = (level: number, ids: Ids<Field | More>) => {
    const { work_chooseperson_dept_id: dept_id, work_chooseperson_post_id: post_id } = ids as Ids<Field>
    return arrangementApi1.getLocationSelection({
      user_id: who().user_id,
      ...placeOf(ids),
      level,
      ...(level > 3 && { dept_id }),
      ...(level > 4 && { post_id }),
    })
  }
  const choice = { required: true, start }
  return {
    work_chooseperson_dept_id: {
      ...choice,
      label: '选择部门：',
      placeholder: '请选择部门',
      read: async (ids) => optionsOf(await ask(3, ids), 'dept_id', 'dept_name'),
    },
    work_chooseperson_post_id: {
      ...choice,
      label: '选择岗位：',
      placeholder: '请选择岗位',
      read: async (ids) => optionsOf(await ask(4, ids), 'post_id', 'post_name'),
    },
    work_chooseperson_employee_id: {
      ...choice,
      label: '选择人员：',
      placeholder: '请选择人员',
      read: async (ids) => optionsOf(await ask(5, ids), 'employee_id', 'employee_name'),
    },
  }
}
