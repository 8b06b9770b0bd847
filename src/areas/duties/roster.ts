/** The right to see the roster of day duties, and to punish what subordinates have done badly */
export const rosterRight = 689

/** By duty_type */
export const dutyTypes: Record<number, string> = { 1: '周循环值日', 2: '循环值日' }
