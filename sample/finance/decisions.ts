import type { Filed } from '../approvals.ts'
import { employeePost, personOf, postIn, profileOf } from '../people.ts'
import type { Visitor } from '../worlds.ts'

/** Who has asked for a refund or a void, and the one superior who decides about it, as the records of both name them */
export function decisionRow(visitor: Visitor, { applicant, orgId, steps: [{ approver, time }] }: Filed) {
  const post = employeePost(postIn(approver, orgId))
  return {
    applyPostInfo: [employeePost(postIn(applicant, orgId))],
    approvedByPostInfo: [{ ...post, employeeName: personOf(approver).name, logo: profileOf(visitor, approver).portrait }],
    the_approver_time: time,
  }
}
