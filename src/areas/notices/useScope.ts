import { ref } from 'vue'
import { arrangementApi } from '@/api'
import type { OrganisationQuery } from '@/api/articleApi'
import { companyOptions, optionsOf } from '@/common/options'
import { who } from '@/common/session'
import { useChain } from '@/composables/useChain'
import { scopeFields } from './questions'

/** Whom an answer is for, chosen from level to level. `ChainFields` in `ScopeFields` draw it. */
export function useScope(labels: [org: string, project: string, dept: string, post: string]) {
  const ask = async (level: number, place: Partial<OrganisationQuery>) =>
    (await arrangementApi.applyUser({ ...who(), level, ...place })).datalist

  const chain = useChain({
    org: {
      label: labels[0],
      placeholder: '请选择公司',
      read: async () => companyOptions(await ask(1, {}), 'org_id', 'org_name'),
    },
    project: {
      label: labels[1],
      placeholder: '请选择项目',
      read: async ({ org }) => optionsOf(await ask(2, { org_id: org! }), 'project_id', 'project_name'),
    },
    dept: {
      label: labels[2],
      placeholder: '请选择部门',
      read: async ({ org, project }) => optionsOf(await ask(3, { org_id: org!, project_id: project }), 'dept_id', 'dept_name'),
    },
    post: {
      label: labels[3],
      placeholder: '请选择岗位',
      read: async ({ org, project, dept }) =>
        optionsOf(await ask(4, { org_id: org!, project_id: project, dept_id: dept }), 'post_id', 'post_name'),
    },
  })
  const wholeOrg = ref(false)
  const wholeProject = ref(false)
  const fields = () =>
    scopeFields({ ...chain.ids, org: chain.ids.org!, wholeOrg: wholeOrg.value, wholeProject: wholeProject.value })
  return { chain, wholeOrg, wholeProject, fields }
}
