import type { DepositRefundApplication, RenovationApplication } from '../../src/api/applyApi.ts'
import type { CheckAnswer, InspectionRecord } from '../../src/api/fitmentApi.ts'
import { applyApi, fitmentApi, userApi } from '../../src/api/index.ts'
import {
  countTurns,
  countWaiting,
  decide,
  listFor,
  newestFirst,
  outcomeOf,
  passOn,
  shownState,
  turnOf,
  type Step,
} from '../approvals.ts'
import { found, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { markOf } from '../marks.ts'
import { accounts, inChargeFor, personOf, postIn, profileOf, wordsFor, type Account } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import type { Visitor } from '../worlds.ts'
import {
  checklists,
  currentCheck,
  isDue,
  isUnderWay,
  itemId,
  renovationsIn,
  type Check,
  type Refund,
  type Renovation,
} from './renovations.ts'

const renovationWith = (visitor: Visitor, id: unknown) =>
  found(renovationsIn(visitor).renovations.find((renovation) => same(renovation.id, id)))

/** Where somebody stands: project, department and post */
function postOf(account: Account, orgId: number): string {
  const { company, project, department, post } = wordsFor(account, orgId)
  return [project ?? company, department, post].join('-')
}

// Checks on site

/** Whoever works in the project, or at the head office, may check there. */
function mayCheck(account: Account, { orgId, projectId }: Renovation): boolean {
  const post = postIn(account, orgId)
  return post.orgId === orgId && (!post.projectId || post.projectId === projectId)
}

/** Whose task it is */
const checksFor = (caller: Caller, { orgId }: Renovation) => inChargeFor(caller, 'caretaker', orgId) === caller.account

const countOf = (answers: CheckAnswer[] | undefined, result: number) =>
  answers?.filter(({ check_result }) => Number(check_result) === result).length ?? 0

const countsOf = ({ made }: Check) => ({
  pass_count: countOf(made?.answers, 1),
  basic_pass_count: countOf(made?.answers, 2),
  not_pass_count: countOf(made?.answers, 3),
})

function inspectionRow(renovation: Renovation, check: Check, caller: Caller): InspectionRecord {
  const { id, place, facts, roomId, orgId, projectId } = renovation
  const { kind, date, made } = check
  return {
    ...place,
    ...countsOf(check),
    id,
    user_id: caller.person.id,
    room_id: roomId,
    project_id: projectId,
    project_name: facts.proName,
    check_state: { 1: [14, 15], 2: [19, 20] }[kind][made ? 1 : 0],
    type: isDue(check) ? 1 : made && kind === 2 ? 3 : 2,
    check_type: kind,
    backend_check_date: date,
    dept_info: postOf('caretaker', orgId),
    last_record: made && { user_name: personOf(made.by).name },
    renovate_begin_time: facts.renovate_begin_time,
    renovate_last_time: facts.renovate_last_time,
    check_time: made?.time ?? null,
    redDotId: isDue(check) && checksFor(caller, renovation) ? id : null,
  }
}

const underWay = (caller: Caller) =>
  renovationsIn(caller).renovations.filter((renovation) => isUnderWay(renovation) && mayCheck(caller.account, renovation))

serve(fitmentApi.getEmployeeInspectionRecord, ({ pageIndex, project_id }, caller) => {
  const rows = underWay(caller)
    .filter(({ projectId }) => same(projectId, project_id))
    .map((renovation) => inspectionRow(renovation, currentCheck(renovation), caller))
  return { datalist: pageOf(rows, pageIndex).datalist }
})

serve(fitmentApi.getEmployeeInspectionRecordById, ({ pageIndex, renovate_id }, caller) => {
  const renovation = renovationWith(caller, renovate_id)
  const made = renovation.checks.filter(({ made }) => made).toReversed()
  const rows = made.map((check) => ({
    ...inspectionRow(renovation, check, caller),
    dept_info: `${postOf(check.made!.by, renovation.orgId)}-${personOf(check.made!.by).name}`,
  }))
  return { datalist: pageOf(rows, pageIndex).datalist }
})

const kindOf = (type: unknown) => (Number(type) === 1 ? 1 : 2)

serve(fitmentApi.inspFitment, ({ check_type }) => {
  const kind = kindOf(check_type)
  return { datalist: checklists[kind].map((check_target, index) => ({ id: itemId(kind, index), check_target })) }
})

serve(fitmentApi.increaseFitment, ({ renovate_id, check_type, update_date, check_data }, caller) => {
  const renovation = renovationWith(caller, renovate_id)
  const check = currentCheck(renovation)
  if (!isDue(check) || check.kind !== kindOf(check_type) || check.date !== update_date) throw new Refusal('该检查已完成')
  if (check_data.length < checklists[check.kind].length) throw new Refusal('请完成所有检查项')
  check.made = { by: caller.account, time: now(), answers: check_data }
  notify(caller, ...accounts.filter((account) => mayCheck(account, renovation)))
})

serve(fitmentApi.getRenovatRecords, ({ renovate_id, check_type, select_date }, caller) => {
  const renovation = renovationWith(caller, renovate_id)
  const check = found(
    renovation.checks.find(({ kind, date, made }) => made && kind === kindOf(check_type) && date === select_date),
  )
  const { by, time, answers } = check.made!
  const { department, post, name } = wordsFor(by, renovation.orgId)
  return {
    ...renovation.place,
    ...countsOf(check),
    dept_name: department,
    post_name: post,
    user_name: name,
    renovateTime: time,
    record_list: answers.map(({ pid, ...answer }) => ({
      ...answer,
      check_target: checklists[check.kind].find((_, index) => same(itemId(check.kind, index), pid)) ?? '',
    })),
  }
})

countBy(
  'renovationCheckCount',
  (caller, orgId) =>
    underWay(caller).filter(
      (renovation) => renovation.orgId === orgId && isDue(currentCheck(renovation)) && checksFor(caller, renovation),
    ).length,
)

// Applications

function stepFor(caller: Caller, { orgId }: Renovation | Refund, { approver, time, opinion }: Step) {
  return {
    name: personOf(approver).name,
    portrait: profileOf(caller, approver).portrait,
    post: postOf(approver, orgId),
    time,
    opinion,
  }
}

function applicationRow(caller: Caller, renovation: Renovation): RenovationApplication {
  const { id, filed, steps, applicant, place, facts } = renovation
  const outcome = outcomeOf(steps)
  const isAsked = turnOf(steps)?.approver === caller.account
  return {
    renovate_type: 2,
    renovate_begin_time: filed,
    renovate_last_time: filed,
    ...place,
    ...facts,
    id,
    application: id,
    approvalId: id * 10,
    begin_time: filed,
    userName: personOf(applicant).name,
    // Without one, superiors have still to decide, but not the caller now.
    sf_state: outcome === 2 ? 11 : outcome === 1 ? 12 : isAsked ? 10 : undefined,
    redDotId: markOf(caller, renovation),
    renovateCheckList: steps.map((step) => {
      const { name, portrait, post, time, opinion } = stepFor(caller, renovation, step)
      return {
        check_name: name,
        checkUserImg: portrait,
        dept_info: post,
        check_time: time,
        check_text: opinion,
        check_state: [10, 13, 11, 0][shownState(steps, step)],
      }
    }),
  }
}

/** The renovateState 1 asks for those that still wait for somebody, even if the caller has decided already. */
serve(applyApi.getDraloOaRenovateListPageTwo, ({ pageIndex, project_id, orgId }, caller) => {
  const waiting = renovationsIn(caller).renovations.filter(
    ({ projectId, steps }) => same(projectId, project_id) && outcomeOf(steps) === 0,
  )
  return pageOf(
    listFor(caller, waiting, orgId, false).map((renovation) => applicationRow(caller, renovation)),
    pageIndex,
  )
})

serve([userApi.getRenovate, applyApi.getRenvation, fitmentApi.getRenovationAcceptance], ({ pageIndex, project_id }, caller) => {
  const waiting = renovationsIn(caller).renovations.filter(
    ({ steps, projectId }) => turnOf(steps)?.approver === caller.account && same(projectId, project_id),
  )
  // Of places, these rows name flats alone.
  const others = { house_type: undefined, pubilc_name: undefined, roomInfo: undefined }
  const rows = newestFirst(waiting).map((renovation) => ({ ...applicationRow(caller, renovation), ...others }))
  return { datalist: pageOf(rows, pageIndex).datalist }
})

function decideOn(caller: Caller, id: unknown, state: number, opinion: string | null = '') {
  const renovation = renovationWith(caller, id)
  decide(renovation.steps, caller, state, opinion ?? '')
  passOn(caller, renovation)
}

/** Says by a code of its own whether it has taken the decision. */
serve(applyApi.getCheckList, (body, caller) => {
  if (!('org_id' in body)) return { code: 0, datalist: [] }
  try {
    decideOn(caller, body.id, body.state, body.check_text)
    return { code: 0 }
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
    return { code: 1, msg: error.message }
  }
})
serve([userApi.getexminSubmit, applyApi.getadopt], ({ id, state }, caller) => {
  decideOn(caller, id, state)
  return { msg: '审批成功' }
})
countWaiting('renovateApprovalCount', (caller, orgId) => countTurns(caller, renovationsIn(caller).renovations, orgId))

// Refunds of deposits

function refundRow(caller: Caller, refund: Refund): DepositRefundApplication {
  const { id, filed, steps, renovation, facts, payout } = refund
  const outcome = outcomeOf(steps)
  const isBegun = steps.some(({ state }) => state === 1)
  const refusal = steps.find(({ state }) => state === 2)
  return {
    ...applicationRow(caller, renovation),
    ...facts,
    id,
    begin_time: filed,
    redDotId: markOf(caller, refund),
    renovate_state: outcome === 2 ? 11 : outcome === 1 ? 8 : isBegun ? 7 : 6,
    last_time: payout?.time,
    checkList: refusal && [
      { check_text: refusal.opinion ?? '', check_name: personOf(refusal.approver).name, begin_times: refusal.time ?? '' },
    ],
    refund_approval_list: steps.map((step) => {
      const { name, portrait, post, time, opinion } = stepFor(caller, refund, step)
      return {
        check_name: name,
        avatar: portrait,
        dept_info: post,
        begin_time: time,
        check_text: opinion,
        check_state: [16, 18, 17, 0][shownState(steps, step)],
      }
    }),
  }
}

function refundPage(caller: Caller, pageIndex: number, project_id: unknown, shows: (steps: Step[]) => boolean) {
  const refunds = renovationsIn(caller).refunds.filter(({ projectId, steps }) => same(projectId, project_id) && shows(steps))
  return pageOf(
    newestFirst(refunds).map((refund) => refundRow(caller, refund)),
    pageIndex,
  )
}

serve(applyApi.getRefundDepositApprovalListPage, ({ pageIndex, project_id }, caller) =>
  refundPage(caller, pageIndex, project_id, (steps) => steps.some(({ approver }) => approver === caller.account)),
)
serve(applyApi.getRefundDepositMyWaitApprovalListPage, ({ pageIndex, project_id }, caller) =>
  refundPage(caller, pageIndex, project_id, (steps) => turnOf(steps)?.approver === caller.account),
)
serve(applyApi.updateDraloOaRenovateApproval, ({ id, state, check_text }, caller) => {
  const refund = found(renovationsIn(caller).refunds.find((refund) => same(refund.id, id)))
  decide(refund.steps, caller, state, check_text ?? '')
  passOn(caller, refund)
})
countWaiting('refundApprovalCount', (caller, orgId) => countTurns(caller, renovationsIn(caller).refunds, orgId))

const head = viewer('head')
const { renovations, refunds } = renovationsIn(head)
const due = renovations.find((renovation) => isUnderWay(renovation) && isDue(currentCheck(renovation)))!
const checked = renovations.findLast(({ checks }) => checks[0].made)!
const { type, ...check } = inspectionRow(due, currentCheck(due), head)
const saved = inspectionRow(checked, checked.checks[0], head)

openWith({
  'pages/fitment/inspectionFitment': { ...check, type: type ?? 1, room_name: '阳光花园-二期-3号楼-1单元-402' },
  'pages/fitment/inspectionFitment2': {
    id: saved.id,
    check_type: 1,
    backend_check_date: saved.backend_check_date,
  },
  'pages/mine/apply/house_depost': { flag: 1 },
  'pages/mine/apply/renovationdetail': {
    item: applicationRow(
      head,
      renovations.find(({ steps }) => turnOf(steps)?.approver === 'head')!,
    ),
    project_id: 101,
  },
  'pages/mine/apply/renovationInfo': {
    item: refundRow(
      head,
      refunds.find(({ steps }) => turnOf(steps)?.approver === 'head')!,
    ),
    project_id: 101,
  },
})
