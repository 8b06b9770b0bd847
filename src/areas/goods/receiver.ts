import { goodsApi } from '@/api'
import type { GoodsRecord } from '@/api/goodsApi'
import type { Id } from '@/api/types'
import { optionsOf } from '@/common/options'
import { sameId, who } from '@/common/session'
import { useChain, type Chain } from '@/composables/useChain'

/** Who gets the goods, by department, post and name: somebody of the company or project to which they belong. */
export function useReceiver(goods: () => Pick<GoodsRecord, 'org_id' | 'pro_id'>) {
  const ask = (level: number, more = {}) => {
    const { org_id, pro_id: project_id = null } = goods()
    const { user_id, org_id: ownCompany } = who()
    return goodsApi.getDepartmentEmployeesByCurrentUser({ org_id: org_id || ownCompany, user_id, project_id, level, ...more })
  }
  return useChain({
    dept_id: {
      label: '接收人部门：',
      placeholder: '请选择部门',
      required: true,
      read: async () => optionsOf(await ask(3), 'dept_id', 'dept_name'),
    },
    post_id: {
      label: '岗位：',
      placeholder: '请选择岗位',
      required: true,
      read: async ({ dept_id }) => optionsOf(await ask(4, { dept_id }), 'post_id', 'post_name'),
    },
    user_id: {
      label: '人员姓名：',
      placeholder: '请选择人员',
      required: true,
      read: async ({ dept_id, post_id }) => optionsOf(await ask(5, { dept_id, post_id }), 'sys_user_id', 'employee_name'),
      hides: (id) => sameId(id, who().user_id),
    },
  })
}

/** What the user is asked for while nobody has been chosen */
export function missingReceiver({ ids }: ReturnType<typeof useReceiver>): string | undefined {
  if (ids.user_id) return undefined
  if (!ids.dept_id) return '请选择部门'
  return ids.post_id ? '请选择人员' : '请选择岗位'
}

/** The same for whom the back end offers by name alone */
export function useColleague(org_id: () => Id | null) {
  const chain: Chain<'receiver'> = useChain({
    receiver: {
      label: '接收人：',
      get placeholder(): string {
        return chain.options.receiver?.length === 0 ? '暂无可用接收人' : '请选择接收人'
      },
      required: true,
      async read() {
        const { user_id, org_id: ownCompany } = who()
        const { datalist } = await goodsApi.transGoods({ org_id: org_id() || ownCompany, user_id })
        const others = datalist.filter(({ sys_user_id }) => !sameId(sys_user_id, user_id))
        return optionsOf(others, 'sys_user_id', 'employee_name')
      },
    },
  })
  return chain
}
