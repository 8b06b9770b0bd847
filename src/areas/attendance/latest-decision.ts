import type { ApprovalStep } from '@/api/types'

/** The step that was decided last, if any was. A refusal ends the flow, so whoever would have followed was never asked. */
export const latestDecision = <Step extends Pick<ApprovalStep, 'approval_state'>>(steps: Step[] | null | undefined) =>
  steps?.findLast(({ approval_state }) => [1, 2].includes(Number(approval_state)))
