/** Requests for leave and for making good missed punches. The boss decides, and on longer leave the boss's boss too. */
import type { LeaveForm, MissedPunchForm } from '../../src/api/applyApi.ts'
import type { AttendanceRequest } from '../../src/api/articleApi.ts'
import { applyApi, articleApi } from '../../src/api/index.ts'
import type { Id } from '../../src/api/types.ts'
import {
  countTurns,
  countWaiting,
  decide,
  maySee,
  newestFirst,
  outcomeOf,
  passOn,
  shownState,
  submit,
  turnOf,
} from '../approvals.ts'
import { found, same } from '../common.ts'
import { now } from '../dates.ts'
import { markOf } from '../marks.ts'
import { companyOf, personOf, postIn, profileOf, projectOf, superiorsOf, type Account } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import type { Visitor } from '../worlds.ts'
import { lapsesOf } from './days.ts'
import { add, daysOf, lapseText, punchesIn, requestsIn, stateOf, withdraw, type Request } from './store.ts'

export const requestsOf = (visitor: Visitor, account: Account) =>
  newestFirst(requestsIn(visitor).filter(({ applicant }) => applicant === account))

/** A request that the caller may see: their own, or a subordinate's. */
export function findRequest(caller: Caller, id: Id): Request | undefined {
  const request = requestsIn(caller).find((request) => request.id === Number(id))
  if (request && maySee(caller, request)) return request
}

// Filing and deciding

/** While it waits, and approved leave until it begins */
function mayRevoke(request: Request, caller: Caller): boolean {
  const { applicant, form } = request
  if (applicant !== caller.account) return false
  const isAhead = form.approval_type === 0 && form.leave_begin_time > now()
  return stateOf(request) === 0 || (stateOf(request) === 1 && isAhead)
}

export function revoke(caller: Caller, request: Request) {
  if (request.applicant !== caller.account) throw new Refusal('只有申请人可以撤销')
  if (!mayRevoke(request, caller)) throw new Refusal('该申请已不能撤销')
  withdraw(caller, request)
  notify(caller, request.applicant)
}

serve(applyApi.getAddApplicationInfo, (form, caller) => {
  const { account } = caller
  const isKnown = requestsOf(caller, account).some((other) => stateOf(other) < 2 && overlaps(other.form, form))
  if (isKnown) throw new Refusal(form.approval_type === 0 ? '这段时间您已经请过假了' : '该班次您已经申请过补卡了')
  const request = add(caller, requestsIn(caller), account, now(), form)
  submit(caller, request)
})

function overlaps(one: LeaveForm | MissedPunchForm, other: LeaveForm | MissedPunchForm): boolean {
  if (one.approval_type === 1) return other.approval_type === 1 && same(one.clock_id, other.clock_id)
  return other.approval_type === 0 && one.leave_begin_time < other.leave_end_time && other.leave_begin_time < one.leave_end_time
}

serve(articleApi.getCardInfoState, ({ id, approval_state, approval_opinion }, caller) => {
  const request = found(findRequest(caller, id))
  if (approval_state === 3) return revoke(caller, request)
  if (request.revoked) throw new Refusal('申请人已撤销该申请')
  decide(request.steps, caller, approval_state, approval_opinion)
  const { form, steps } = request
  if (form.approval_type === 1 && outcomeOf(steps) === 1) makeGood(caller, form)
  passOn(caller, request)
})

/** The punch counts as made in time, or as made at all. What was missed for leave is leave instead. */
function makeGood(visitor: Visitor, { clock_id, replacement_card_type }: MissedPunchForm) {
  const lapse = punchesIn(visitor).find(({ id }) => same(id, clock_id))
  if (lapse && replacement_card_type !== 5) lapse.clock_state = 0
}

serve(applyApi.getCardClockInfo, ({ clock_state, org_id }, caller) => {
  const asked = requestsOf(caller, caller.account).filter((request) => stateOf(request) < 2)
  return {
    datalist: lapsesOf(caller, caller.account, org_id)
      .filter((lapse) => lapse.clock_state === clock_state)
      .filter(({ id }) => !asked.some(({ form }) => form.approval_type === 1 && same(form.clock_id, id)))
      .map((lapse) => ({
        id: lapse.id!,
        frequency_hour_id: lapse.frequency_hour_id,
        abnormal_clock_time: lapseText(lapse),
        clock_year: lapse.clock_year,
        clock_month: lapse.clock_month,
        clock_day: lapse.clock_day,
      })),
  }
})

// Lists

const isTurnOf = (account: Account) => (request: Request) => !request.revoked && turnOf(request.steps)?.approver === account

serve(articleApi.getCardListPage, ({ id, approval_type, scope, org_id, project_id, pageIndex }, caller) => {
  const { account } = caller
  if (id) {
    const request = findRequest(caller, id)
    return { datalist: request ? [rowFor(caller, request)] : [], isEndPage: true }
  }
  const inCompany = requestsIn(caller).filter(({ orgId }) => same(orgId, org_id))
  const rows = inCompany.filter((request) => {
    const { applicant, form, steps } = request
    const hasDecided = steps.some(({ approver, state }) => approver === account && state > 0)
    if (scope === 'MY_APPROVAL') return isTurnOf(account)(request) || hasDecided
    if (!scope) return applicant === account && (!approval_type || form.approval_type === Number(approval_type))
    const isThere = !project_id || postIn(applicant, org_id).projectId === Number(project_id)
    return isThere && superiorsOf(caller, applicant, org_id).includes(account)
  })
  return pageOf(
    newestFirst(rows).map((request) => rowFor(caller, request)),
    pageIndex,
  )
})

function postFields(account: Account, orgId: Id) {
  const { projectId, department, post } = postIn(account, orgId)
  return { org_id: orgId, projectName: projectOf(projectId)?.name, departmentName: department, postName: post }
}

function rowFor(caller: Caller, request: Request): AttendanceRequest {
  const { id, applicant, orgId, filed, form, steps } = request
  const marked = markOf(caller, request)
  return {
    id,
    approval_type: form.approval_type,
    approval_detail_type: form.approval_detail_type,
    approvalrecord_leave_type: form.approval_type === 0 ? form.approval_detail_type : '补卡',
    user_name: personOf(applicant).name,
    ...postFields(applicant, orgId),
    org_name: companyOf(orgId)?.orgName,
    begin_time: filed,
    ...(form.approval_type === 0
      ? {
          leave_begin_time: `${form.leave_begin_time}:00`,
          leave_end_time: `${form.leave_end_time}:00`,
          leaveNumber: daysOf(form),
        }
      : { repair_time: form.repair_time, replacement_card_type: form.replacement_card_type }),
    reason: form.reason,
    img_url: form.img_url,
    approval_state: stateOf(request),
    canApproval: isTurnOf(caller.account)(request) ? 1 : 0,
    canQuash: form.approval_type === 0 && mayRevoke(request, caller) ? 1 : 0,
    remind_id: marked,
    redDotId: marked,
    appList: steps.map((step) => ({
      checkUserName: personOf(step.approver).name,
      checkUserImg: profileOf(caller, step.approver).portrait,
      approval_state: request.revoked && step.state === 0 ? 3 : shownState(steps, step),
      approval_time: step.time,
      approval_opinion: step.opinion,
      ...postFields(step.approver, orgId),
    })),
  }
}

const stillOpen = (visitor: Visitor) => requestsIn(visitor).filter(({ revoked }) => !revoked)
countWaiting('attendanceApplyCount', (caller, orgId) => countTurns(caller, stillOpen(caller), orgId))
