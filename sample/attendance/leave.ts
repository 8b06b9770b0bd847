/** Requests for leave and for making good missed punches. The boss decides, and on longer leave the boss's boss too. */
import type { LeaveForm, MissedPunchForm } from '../../src/api/applyApi.ts'
import type { AttendanceRequest } from '../../src/api/articleApi.ts'
import { applyApi, articleApi } from '../../src/api/index.ts'
import type { ClockRecord } from '../../src/api/punchClockApi.ts'
import type { Id, Who } from '../../src/api/types.ts'
import { parseDate } from '../../src/common/dates.ts'
import {
  countWaiting,
  decide,
  maySee,
  newestFirst,
  outcomeOf,
  passOn,
  shownState,
  stepsFor,
  submit,
  turnOf,
  type Step,
} from '../approvals.ts'
import { found, same } from '../common.ts'
import { dayFromNow, now } from '../dates.ts'
import { mark, markOf, unmark } from '../marks.ts'
import { companyOf, personOf, postIn, profileOf, projectOf, superiorsOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'
import { clockRecord } from './clock.ts'
import { lapsesOf, lapseText, makeGood } from './history.ts'

export interface Request {
  id: number
  applicant: Account
  filed: string
  form: LeaveForm | MissedPunchForm
  steps: Step[]
  revoked: boolean
}

/** 0 waits, 1 is approved, 2 refused, 3 revoked. */
export const stateOf = ({ steps, revoked }: Request) => (revoked ? 3 : outcomeOf(steps))

/** Half days count by halves. */
function daysOf({ leave_begin_time: begin, leave_end_time: end }: LeaveForm): number {
  const nights = (parseDate(end.slice(0, 10)).getTime() - parseDate(begin.slice(0, 10)).getTime()) / 86_400_000
  return Math.round(nights) + 1 - (begin.slice(11) >= '12:00' ? 0.5 : 0) - (end.slice(11, 16) <= '12:00' ? 0.5 : 0)
}

const approversOf = (form: LeaveForm | MissedPunchForm) => (form.approval_type === 0 && daysOf(form) >= 2 ? 2 : 1)

// Data

const [note, medicine, phone] = ['file-text', 'first-aid-kit', 'device-mobile'].map(photoOf)
const requestsIn = perWorld(makeRequests)

function add(visitor: Visitor, requests: Request[], applicant: Account, filed: string, form: Request['form']): Request {
  const steps = stepsFor(visitor, applicant, form.org_id, approversOf(form))
  const request = { id: 3001 + requests.length, applicant, filed, form, steps, revoked: false }
  requests.push(request)
  return request
}

function makeRequests(visitor: Visitor): Request[] {
  const requests: Request[] = []
  type Content = Omit<LeaveForm, keyof Who> | Omit<MissedPunchForm, keyof Who>
  type Decision = [state: number, opinion: string]

  function file(applicant: Account, day: number, content: Content, decisions: Decision[] = []) {
    const form = { ...content, user_id: personOf(applicant).id, org_id: 12 }
    const request = add(visitor, requests, applicant, `${dayFromNow(day)} 16:42:10`, form)
    decisions.forEach(([state, opinion], index) =>
      Object.assign(request.steps[index], { state, opinion, time: `${dayFromNow(day)} ${17 + index}:20:36` }),
    )
    submit(visitor, request)
    return request
  }

  /** Whole days, from one to another */
  const leave = (kind: string, from: number, to: number, reason: string, img_url = ''): Content => ({
    approval_type: 0,
    approval_detail_type: kind,
    leave_begin_time: `${dayFromNow(from)} 08:00`,
    leave_end_time: `${dayFromNow(to)} 18:00`,
    reason,
    img_url,
  })
  const missedPunch = (type: number, kind: string, lapse: ClockRecord, reason: string, img_url = ''): Content => ({
    approval_type: 1,
    clock_type: 0,
    replacement_card_type: type,
    approval_detail_type: kind,
    repair_time: lapseText(lapse),
    clock_id: lapse.id!,
    repair_id: lapse.frequency_hour_id,
    reason,
    img_url,
  })
  const [missing] = lapsesOf(visitor, 'cashier', 3)
  const [absent] = lapsesOf(visitor, 'repairer', 4)
  const late = clockRecord('caretaker', -12, 1, 1, 0, '08:21:09')

  file('repairer', -1, leave('事假', 2, 3, '孩子发烧住院，需要陪护两天。', `${note},${medicine}`))
  file('cashier', -1, missedPunch(3, '缺卡', missing, '手机没电关机，下班时没能打卡，当晚在岗对账到七点。', phone))
  file('caretaker', -2, leave('年假', 21, 25, '带父母回老家，工作已和同事交接。'), [[1, '同意，交接单已看过。']])
  file('manager', -1, leave('婚假', 30, 39, '回老家办婚礼，申请婚假十天。'))
  const news = file('caretaker', -3, leave('病假', -2, -2, '牙疼，去口腔医院。', note), [[1, '注意休息。']])
  mark(visitor, news, 'caretaker')
  file('repairer', -8, missedPunch(5, '补请假', absent, '早上急诊，来不及请假。', note), [[2, '请补交诊断证明。']])
  file('caretaker', -11, missedPunch(1, '迟到', late, '电梯困人，先去现场处理。'), [[1, '情况属实。']])
  file('caretaker', -12, leave('事假', -11, -11, '朋友搬家，去帮忙。'), [[2, '当天有消防检查，请换一天。']])
  const revoked = file('caretaker', -20, leave('事假', -16, -16, '去银行办贷款面签。'))
  withdraw(visitor, revoked)
  file('cashier', -30, leave('产假', -25, -24, '产前检查。'), [
    [1, '同意。'],
    [1, '注意休息。'],
  ])
  for (let months = 1; months <= 12; months++) {
    const day = -30 * months
    file('caretaker', day - 2, leave(months % 3 ? '事假' : '年假', day, day, '家里有事，请假一天。'), [[1, '同意。']])
  }
  return requests
}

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

function withdraw(visitor: Visitor, request: Request) {
  request.revoked = true
  unmark(visitor, request, request.applicant, ...request.steps.map(({ approver }) => approver))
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
  if (form.approval_type === 1 && outcomeOf(steps) === 1) makeGood(caller, form.clock_id)
  passOn(caller, request)
})

serve(applyApi.getCardClockInfo, ({ clock_state }, caller) => {
  const asked = requestsOf(caller, caller.account).filter((request) => stateOf(request) < 2)
  return {
    datalist: lapsesOf(caller, caller.account, clock_state)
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
  const inCompany = requestsIn(caller).filter(({ form }) => same(form.org_id, org_id))
  const rows = inCompany.filter((request) => {
    const { applicant, form, steps } = request
    const hasDecided = steps.some(({ approver, state }) => approver === account && state > 0)
    if (scope === 'MY_APPROVAL') return isTurnOf(account)(request) || hasDecided
    if (!scope) return applicant === account && (!approval_type || form.approval_type === Number(approval_type))
    const isThere = !project_id || postIn(applicant, org_id).projectId === Number(project_id)
    return isThere && superiorsOf(applicant, org_id).includes(account)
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
  const { id, applicant, filed, form, steps } = request
  const marked = markOf(caller, request)
  return {
    id,
    approval_type: form.approval_type,
    approval_detail_type: form.approval_detail_type,
    approvalrecord_leave_type: form.approval_type === 0 ? form.approval_detail_type : '补卡',
    user_name: personOf(applicant).name,
    ...postFields(applicant, form.org_id),
    org_name: companyOf(form.org_id)?.orgName,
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
      ...postFields(step.approver, form.org_id),
    })),
  }
}

countWaiting('attendanceApplyCount', (caller, orgId) => {
  const waiting = requestsIn(caller).filter(isTurnOf(caller.account))
  return waiting.filter(({ form }) => Number(form.org_id) === orgId).length
})
