import type { Tags } from '@/components/records/CodeTag.vue'

/** The right to see the roster of day duties, and to punish what subordinates have done badly */
export const rosterRight = 689

/** By duty_state */
export const dutyStates: Tags = {
  1: ['revoked', '未值日'],
  2: ['passed', '已值日'],
  3: ['refused', '超时已值日'],
  4: ['revoked', '未开始'],
  5: ['waiting', '待值日'],
  6: ['refused', '超时'],
}

/** By duty_type */
export const dutyTypes: Record<number, string> = { 1: '周循环值日', 2: '循环值日' }
