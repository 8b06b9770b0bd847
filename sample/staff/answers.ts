import type { RaiseApplication, RaiseStep } from '../../src/api/applyApi.ts'
import { applyApi, salaryApi, shiftApi } from '../../src/api/index.ts'
import { countTurns, countWaiting, decide, listFor, newestFirst, outcomeOf, passOn, shownState, type Step } from '../approvals.ts'
import { found, same } from '../common.ts'
import { openWith, viewer } from '../examples.ts'
import { seatIn } from '../organisation.ts'
import { personOf, profileOf, wordsFor } from '../people.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { askForRaise, raisesIn, type Raise } from './store.ts'

// Raises

/** As a superior sees it: with their own step, the one before and the one after */
function applicationFor(caller: Caller, raise: Raise): RaiseApplication {
  const { id, applicant, orgId, filed, reason, granted, pay, steps } = raise
  const stepOf = (step: Step): RaiseStep => ({
    approver_name: personOf(step.approver).name,
    approver_portrait: profileOf(caller, step.approver).portrait,
    approver_time: step.time,
    approver_state: shownState(steps, step),
    note: step.opinion,
  })
  const own = steps.findIndex(({ approver }) => approver === caller.account)
  const shown = own < 0 ? steps.length - 1 : own
  const words = wordsFor(applicant, orgId)
  return {
    id,
    user_name: words.name,
    ause_portrait: profileOf(caller, applicant).portrait,
    org_name: words.company,
    dept_name: words.department,
    post_name: words.post,
    approver_money: granted,
    total_wages: pay.salary_total_salary,
    content: reason,
    begin_time: filed,
    begin_times: filed,
    ...stepOf(steps[shown]),
    level1: steps[shown - 1] && stepOf(steps[shown - 1]),
    level2: steps[shown + 1] && stepOf(steps[shown + 1]),
  }
}

serve(applyApi.getincentive, ({ org_id, pageIndex, types }, caller) => {
  const raises = listFor(caller, raisesIn(caller), org_id, types === '3')
  return pageOf(
    raises.map((raise) => applicationFor(caller, raise)),
    pageIndex,
  )
})

serve(applyApi.getagreeButton, ({ id, approver_state, note, apply_money }, caller) => {
  const raise = found(raisesIn(caller).find((raise) => same(raise.id, id)))
  if (approver_state === 1 && !(Number(apply_money) > 0)) throw new Refusal('请输入正确的加薪金额')
  decide(raise.steps, caller, approver_state, note ?? '')
  if (approver_state === 1) raise.granted = Number(apply_money)
  passOn(caller, raise)
})

serve(salaryApi.getaddDraloOaRaise, ({ org_id, approver_money, content }, caller) => {
  const amount = Number(approver_money)
  if (!(amount > 0)) throw new Refusal('请输入正确的加薪金额')
  const own = raisesIn(caller).filter(({ applicant }) => applicant === caller.account)
  if (own.some(({ steps }) => outcomeOf(steps) === 0)) throw new Refusal('您的加薪申请还在审批中')
  askForRaise(caller, { applicant: caller.account, orgId: Number(org_id), reason: content, amount })
})

/** As the applicant follows it */
const ownRaise = ({ id, filed, amount, granted, pay, steps }: Raise) => ({
  id,
  total_wages: pay.salary_total_salary,
  approver_money: outcomeOf(steps) === 1 ? granted : amount,
  begin_time: filed,
  latest_approver_state: outcomeOf(steps),
})

serve(shiftApi.getApprovalList, ({ org_id }, caller) => {
  const own = raisesIn(caller).filter(({ applicant, orgId }) => applicant === caller.account && same(orgId, org_id))
  return { datalist: newestFirst(own).map(ownRaise), isEndPage: true }
})
serve(shiftApi.geMyApplicationDetails, ({ id }, caller) => {
  const raise = found(raisesIn(caller).find(({ applicant, ...raise }) => applicant === caller.account && same(raise.id, id)))
  return {
    data: {
      ...ownRaise(raise),
      content: raise.reason,
      composition_salary: raise.pay,
      approval_list: raise.steps.map(({ approver, time, state }) => ({
        ause_portrait: profileOf(caller, approver).portrait,
        approval_user_name: personOf(approver).name,
        approval_user_info: Object.values(wordsFor(approver, raise.orgId)).slice(1).filter(Boolean).join('-'),
        approver_time: time,
        approver_state: state,
      })),
    },
  }
})

countWaiting('raiseApplyCount', (caller, orgId) => countTurns(caller, raisesIn(caller), orgId))

const manager = viewer('manager')
openWith({
  'pages/mine/increase/increaseIndex': { flag: 0 },
  'pages/mine/increase/increaseDetail': { item: applicationFor(manager, raisesIn(manager)[0]), types: '0' },
  'pages/shift/moneyList_detail': { shiftInfo: 4003 },
  'pages/staffet/employeeStaffet': { post_id: seatIn('caretaker', 12).postId },
})
