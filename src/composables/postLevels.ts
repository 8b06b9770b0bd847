import * as arrangementApi from '../api/arrangementApi'
import * as staffApi from '../api/staffApi'
import { optionsOf } from '../common/options'
import { who } from '../common/session'
import type { ChainLevel } from './useChain'

type Field = 'org_id' | 'project_id' | 'dept_id' | 'post_id'

/** The levels of useChain from a company, its org_id, down to a post: for forms that then ask for people of that post. */
export const postLevels = <More extends string = never>(): Record<Exclude<Field, 'org_id'>, ChainLevel<Field | More>> => ({
  project_id: {
    label: '选择项目：',
    placeholder: '请选择项目',
    optional: true,
    read: async ({ org_id }) =>
      optionsOf(
        (await staffApi.toPro({ user_id: who().user_id, org_id: org_id! })).projectList ?? [],
        'projectId',
        'projectName',
      ),
  },
  dept_id: {
    label: '选择部门：',
    placeholder: '请选择部门',
    required: true,
    read: async ({ org_id, project_id }) =>
      optionsOf((await arrangementApi.getDept({ org_id, project_id })).datalist, 'dept_id', 'dept_name'),
  },
  post_id: {
    label: '选择岗位：',
    placeholder: '请选择岗位',
    required: true,
    read: async ({ dept_id }) =>
      optionsOf((await arrangementApi.getPost({ dept_id: dept_id! })).datalist, 'post_id', 'post_name'),
  },
})
