/** The older screens see the same requests and resignations as records of their own kind. */
import type { OlderApprovalRecord } from '../../src/api/applyApi.ts'
import { applyApi } from '../../src/api/index.ts'
import type { Id } from '../../src/api/types.ts'
import { outcomeOf, turnOf, type Step } from '../approvals.ts'
import { found } from '../common.ts'
import { companyOf, personOf, postIn, type Account } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { currentCompany } from '../shell/store.ts'
import { findRequest, requestsOf, revoke } from './leave.ts'
import {
  decideResignation,
  fileResignation,
  findResignation,
  leaveByForce,
  resignationsOf,
  type Resignation,
} from './resignation.ts'
import type { Request } from './store.ts'

/**
 * Requests count up from 3001 and resignations from 5001, so an id the requests don't know is
 * looked for among the resignations. If neither has it, found refuses.
 */
function recordOf(caller: Caller, id: Id): OlderApprovalRecord {
  const request = findRequest(caller, id)
  if (request) return fromRequest(caller, request)
  return fromResignation(caller, found(findResignation(caller, id)))
}

function common(caller: Caller, id: number, applicant: Account, orgId: Id, filed: string, steps: Step[]) {
  const { department, post } = postIn(applicant, orgId)
  // The last step that somebody decided gives the time of the last change and, when it is nobody's
  // turn, the approver's name. Without a decision the filing time is used.
  const decided = steps.findLast(({ state }) => state > 0)
  // An open record reads 1 for the person whose turn it is and 2 for others, so it differs by
  // caller. Outcomes 1 and 2 become 3 and 4 to stay clear of these.
  const waiting = turnOf(steps)?.approver === caller.account ? 1 : 2
  return {
    approvalrecord_id: id,
    approvalrecord_approval_state: outcomeOf(steps) ? outcomeOf(steps) + 2 : waiting,
    user_name: personOf(applicant).name,
    org_name: companyOf(orgId)?.orgName,
    dept_name: department,
    post_name: post,
    organize_id: orgId,
    begin_time: filed,
    approvalrecord_approval_user_name: steps.length ? personOf((turnOf(steps) ?? decided ?? steps[0]).approver).name : '',
    update_time: decided?.time ?? filed,
  }
}

function fromRequest(caller: Caller, { id, applicant, filed, form, steps, revoked }: Request): OlderApprovalRecord {
  const record = common(caller, id, applicant, form.org_id, filed, steps)
  // Revoking leaves the steps as they were, so 5 has to replace the state that common derived from
  // them.
  if (revoked) record.approvalrecord_approval_state = 5
  if (form.approval_type === 0)
    return {
      ...record,
      approvalrecord_type: 1,
      approvalrecord_leave_effective_time: form.leave_begin_time,
      approvalrecord_leave_failure_time: form.leave_end_time,
      approvalrecord_leave_reason: form.reason,
      approvalrecord_leave_image_url: form.img_url,
    }
  return {
    ...record,
    approvalrecord_type: 2,
    approvalrecord_cardreplacement_choicetime: form.repair_time,
    approvalrecord_cardreplacement_reason: form.reason,
    approvalrecord_cardreplacement_image_url: form.img_url,
  }
}

/**
 * Only a refused resignation can be forced, and for that common gives 4. The 3 must be spread
 * after it to win; spreading false adds nothing.
 */
const fromResignation = (caller: Caller, { id, applicant, filed, form, steps, end }: Resignation): OlderApprovalRecord => ({
  ...common(caller, id, applicant, form.org_id, filed, steps),
  ...(end === 'forced' && { approvalrecord_approval_state: 3 }),
  approvalrecord_type: 3,
  separ_time: form.dimission_time,
  separ_cause: form.dimission_content,
  separ_photo: form.dimission_image,
})

// Only type 3 asks for resignations; any other value gets the requests.
serve(applyApi.getDraloOaApprovalrecordListPageByCondition, ({ approvalrecord_type, pageIndex }, caller) =>
  pageOf(
    approvalrecord_type === 3
      ? resignationsOf(caller, caller.account).map((resignation) => fromResignation(caller, resignation))
      : requestsOf(caller, caller.account).map((request) => fromRequest(caller, request)),
    pageIndex,
  ),
)
serve(applyApi.getDraloOaApprovalrecordById, ({ approvalrecord_id }, caller) => recordOf(caller, approvalrecord_id))
serve(applyApi.updateDraloOaApprovalrecordById, ({ approvalrecord_id }, caller) => {
  revoke(caller, found(findRequest(caller, approvalrecord_id)))
})

serve(applyApi.addDraloOaApprovalrecord, ({ separ_time, separ_cause, separ_photo }, caller) => {
  // Single digits are padded, 2024-5-6 to 2024-05-06, because hasDayCome compares days as text. An
  // empty time stays empty and is refused by fileResignation.
  fileResignation(caller, {
    applicant_user_id: caller.person.id,
    org_id: currentCompany(caller),
    dimission_type: '离职',
    resignation_type: 1,
    dimission_time: separ_time.replace(/\b\d\b/g, '0$&'),
    dimission_content: separ_cause,
    dimission_image: separ_photo,
  })
})
serve(applyApi.updateDraloOaQuitById, ({ approvalrecord_id, auditState }, caller) => {
  decideResignation(caller, found(findResignation(caller, approvalrecord_id)), auditState)
})
serve(applyApi.updateForceQuitById, ({ approvalrecord_id }, caller) => {
  // leaveByForce returns what is still in hand instead of throwing. Here it becomes a refusal with
  // that message, and the resignation stays as it was.
  const handOver = leaveByForce(caller, approvalrecord_id)
  if (handOver) throw new Refusal(handOver.msg!)
})
