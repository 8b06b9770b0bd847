import type { RaiseApplication, RaiseStep } from '@/api/applyApi'

/** The step of somebody whose turn hasn't come, or never will */
const notDue = 3

/** The step that says how a raise stands: the user's own or, where that isn't due, the one that waits or has refused. */
export function decisiveStep(raise: RaiseApplication): RaiseStep {
  if (Number(raise.approver_state) !== notDue) return raise
  const others = [raise.level1, raise.level2].filter((step) => step != null)
  return others.find(({ approver_state }) => [0, 2].includes(Number(approver_state))) ?? raise
}
