import { staffApi } from '@/api'
import { optionsOf } from '@/common/options'
import { who } from '@/common/session'
import type { ChainLevel } from '@/composables/useChain'

/** The companies from which people may come to a meeting. Here the user's own goes by its name, too. */
export const companyLevel: ChainLevel<never> = {
  label: '选择公司：',
  placeholder: '请选择公司',
  required: true,
  read: async () => optionsOf((await staffApi.getOrgListBy(who())).allList, 'orgId', 'orgName'),
}
