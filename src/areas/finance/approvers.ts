import type { ApproverPost } from '@/api/applyApi'
import type { ApprovalStep } from '@/api/types'
import { postsText } from '@/common/posts'

/** The one approver of a refund or a void, with all of their posts, and what they have decided: 0 nothing yet, 1 agreed, 2 refused */
export function stepsOf(
  posts: ApproverPost[] | null | undefined,
  decided: Pick<ApprovalStep, 'approval_state' | 'approval_time' | 'approval_note'>,
): ApprovalStep[] {
  const [first] = posts ?? []
  if (!first) return []
  return [
    {
      ...decided,
      approval_time: Number(decided.approval_state) ? decided.approval_time : undefined,
      head_portrait: first.logo,
      approval_user_name: first.employeeName,
      splicing: postsText(posts),
    },
  ]
}
