/** Expenses that people claim back: the superiors decide, and the cashier pays them out. */
import { reimApi } from '../../src/api/index.ts'
import type { ReimbursementForm, ReimbursementPayout, ReimbursementRecord } from '../../src/api/reimApi.ts'
import {
  countTurns,
  countWaiting,
  decide,
  demandApprover,
  listFor,
  newestFirst,
  outcomeOf,
  passOn,
  stepsFor,
  submit,
} from '../approvals.ts'
import type { Filed } from '../approvals.ts'
import { found, nextId, numberFrom, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { now, on } from '../dates.ts'
import { openWith } from '../examples.ts'
import { book, classPath, expenseClasses } from '../finance/store.ts'
import { mark, markOf, unmark } from '../marks.ts'
import { companyOf, payerIn, personOf, profileOf, projectOf, superiorsOf, wordsFor, type Account } from '../people.ts'
import { accountsIn } from '../personal/bank-accounts.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

interface Expense extends Filed {
  form: ReimbursementForm
  revoked?: boolean
  payout?: Pick<ReimbursementPayout, 'reim_reim_explain' | 'reim_reim_images'> & { by: Account; time: string }
}

const newExpense = (visitor: Visitor, applicant: Account, form: ReimbursementForm, filed = now()): Expense => ({
  id: nextId(),
  applicant,
  orgId: Number(form.reim_org_id),
  filed,
  form,
  steps: stepsFor(visitor, applicant, form.reim_org_id, 2),
})

const expensesIn = perWorld((visitor): Expense[] => {
  const receipt = photoOf('receipt')
  const [office, repairs, welfare] = expenseClasses

  function expense(
    applicant: Account,
    days: number,
    name: string,
    money: number,
    classId: unknown,
    reason: string,
    ...states: number[]
  ) {
    const account = accountsIn(visitor).find(({ holder }) => holder === applicant)!
    const form: ReimbursementForm = {
      reim_org_id: 12,
      reim_project_id: applicant === 'head' ? null : 101,
      reim_user_id: personOf(applicant).id,
      reim_name: name,
      reim_financial_type: classId as number,
      reim_money: money,
      reim_explain: reason,
      reim_images: receipt,
      is_tally: 2,
      pay: 1,
      payee: '滨河五金建材经营部',
      refund_type: 1,
      book_code: '',
      refund_extra_info: {
        return_payee_name: personOf(applicant).name,
        return_payee_bank: account.bank_deposit,
        return_payee_number: account.card_number,
      },
    }
    const made = newExpense(visitor, applicant, form, on(-days, '14:25'))
    states.forEach((state, index) =>
      Object.assign(made.steps[index], {
        state,
        time: on(1 - days, '09:10'),
        opinion: state === 1 ? '同意。' : '请附上正式发票。',
      }),
    )
    submit(visitor, made)
    return made
  }

  const [supplies, travel] = [office.children![0].children![0].id, office.children![2].children![0].id]
  const material = repairs.children![0].id
  const paid = expense('repairer', 40, '配电房更换空气开关', 268, material, '二期 3 号楼配电房。', 1, 1)
  paid.payout = { by: 'cashier', time: on(-36, '16:00'), reim_reim_explain: '已转账', reim_reim_images: receipt }
  const older = Array.from({ length: 9 }, (_, index) => {
    const made = expense('repairer', 60 + 9 * index, '市内交通', 24 + index, travel, '送修电动工具。', 1, 1)
    made.payout = { by: 'cashier', time: on(-50 - 9 * index, '16:00'), reim_reim_explain: '', reim_reim_images: receipt }
    return made
  })
  const made = [
    expense(
      'repairer',
      1,
      '购买二期地下车库排水泵及配套软管接头',
      1234.56,
      material,
      '原水泵烧毁，暴雨前必须更换，五金店只收现款。',
    ),
    expense('caretaker', 3, '业主活动物料', 186.5, welfare.children![1].id, '业主游园会的灯笼和彩纸。', 1),
    expense('repairer', 6, '对讲机电池', 96, supplies, '秩序部三台对讲机。', 1, 1),
    expense('caretaker', 9, '打印纸', 45, supplies, '客服前台用纸。', 2),
    paid,
    ...older,
  ]
  return numberFrom(4301, made)
})

/** 0 revoked, 1 待审批, 2 审批中, 3 已拒绝, 4 待报销, 5 已报销 */
function stateOf({ revoked, payout, steps }: Expense): number {
  if (revoked) return 0
  if (payout) return 5
  if (outcomeOf(steps)) return outcomeOf(steps) === 1 ? 4 : 3
  return steps.some(({ state }) => state === 1) ? 2 : 1
}

function recordFor(caller: Caller, expense: Expense): ReimbursementRecord {
  const { id, applicant, orgId, filed, form, steps, payout } = expense
  const words = wordsFor(applicant, orgId)
  const refused = steps.findIndex(({ state }) => state === 2)
  const dot_id = markOf(caller, expense)
  return {
    id,
    reim_name: form.reim_name,
    reim_status: stateOf(expense),
    reim_money: form.reim_money,
    reim_financial_type: classPath(form.reim_financial_type).at(-1)?.text ?? '',
    reim_explain: form.reim_explain,
    reim_images: form.reim_images,
    refund_type: form.refund_type,
    refund_extra_info: JSON.stringify(form.refund_extra_info),
    reim_user_id: personOf(applicant).id,
    reim_user_name: words.name,
    reim_org_name: companyOf(orgId)?.orgName,
    reim_project_name: projectOf(form.reim_project_id)?.name,
    user_pro_name: words.project,
    user_dept_name: words.department,
    user_post_name: words.post,
    reim_date: filed.slice(0, 10),
    begin_time: filed,
    update_time: payout?.time ?? filed,
    approvalPerson: steps.map((step, index) => {
      const approver = wordsFor(step.approver, orgId)
      return {
        id: id * 10 + index,
        approval_user_id: personOf(step.approver).id,
        approval_user_name: approver.name,
        approval_user_head: profileOf(caller, step.approver).portrait,
        user_org_name: approver.company,
        user_pro_name: approver.project,
        user_dept_name: approver.department,
        user_post_name: approver.post,
        approval_state: refused >= 0 && index > refused ? 7 : [1, 2, 3][step.state],
        approval_time: step.time,
        approval_note: step.opinion,
      }
    }),
    contains: countTurns(caller, [expense], orgId) > 0 && !expense.revoked,
    ...(payout && {
      reim_reim_user_name: personOf(payout.by).name,
      reim_reim_images: payout.reim_reim_images,
      reim_reim_explain: payout.reim_reim_explain,
    }),
    dot: !!dot_id,
    red_type: 2,
    dot_id,
  }
}

const pageFor = (caller: Caller, expenses: Expense[], pageIndex: number) =>
  pageOf(
    expenses.map((expense) => recordFor(caller, expense)),
    pageIndex,
  )
const ownOf = (caller: Caller, orgId: unknown) =>
  newestFirst(expensesIn(caller)).filter((expense) => expense.applicant === caller.account && same(expense.orgId, orgId))
const isAt = (expense: Expense, orgId: unknown, projectId: unknown) =>
  same(expense.orgId, orgId) && (!projectId || same(expense.form.reim_project_id, projectId))

serve([reimApi.getReimbursement, reimApi.getByCondition], ({ type, reim_org_id, reim_project_id, pageIndex }, caller) => {
  const all = newestFirst(expensesIn(caller))
  const own = ownOf(caller, reim_org_id)
  const lists = {
    0: () =>
      all.filter(
        ({ applicant, orgId }) => same(orgId, reim_org_id) && superiorsOf(caller, applicant, orgId).includes(caller.account),
      ),
    1: () => own,
    3: () => listFor(caller, all, reim_org_id, false).filter(({ revoked }) => !revoked),
    4: () => all.filter((expense) => isAt(expense, reim_org_id, reim_project_id)),
  }
  return { ...pageFor(caller, lists[type](), pageIndex), type1RedCount: own.filter((expense) => markOf(caller, expense)).length }
})
serve(reimApi.isReimUser, ({ org_id }, caller) => ({ is_reim_user: caller.account === payerIn(caller, org_id) }))
serve(reimApi.getAffirmReim, ({ type, reim_org_id, reim_project_id, pageIndex }, caller) => {
  const expenses = type === 1 ? newestFirst(expensesIn(caller)) : ownOf(caller, reim_org_id)
  const waiting = expenses.filter((expense) => stateOf(expense) === 4 && isAt(expense, reim_org_id, reim_project_id))
  return pageFor(caller, waiting, pageIndex)
})

const expenseWith = (caller: Caller, id: unknown) => found(expensesIn(caller).find((expense) => same(expense.id, id)))
serve(reimApi.getDraloOaReimbursement, ({ id }, caller) => ({
  ...recordFor(caller, expenseWith(caller, id)),
  reim_project_name: undefined,
}))

serve(reimApi.addReimbursement, (form, caller) => {
  if (!(form.reim_money > 0)) throw new Refusal('请输入正确的报销金额')
  const isClaimed = (claim: Expense) => claim.form.book_code === form.book_code && ![0, 3].includes(stateOf(claim))
  if (form.book_code && expensesIn(caller).some(isClaimed)) throw new Refusal('该财务编号已申请过报销')
  const expense = newExpense(caller, caller.account, form)
  demandApprover(expense.steps)
  expensesIn(caller).push(expense)
  submit(caller, expense)
})

serve(reimApi.updateReimbursement, (update, caller) => {
  if ('final_is_see' in update) return unmark(caller, expenseWith(caller, update.id), caller.account)
  if ('reimId' in update) {
    const expense = expenseWith(caller, update.reimId)
    if (expense.revoked) throw new Refusal('该报销申请已撤销')
    decide(expense.steps, caller, update.approvalStatus ? 1 : 2, update.approvalExplain)
    passOn(caller, expense)
    if (outcomeOf(expense.steps) === 1) notify(caller, payerIn(caller, expense.orgId))
    return
  }
  const expense = expenseWith(caller, update.id)
  if (caller.account !== payerIn(caller, expense.orgId)) throw new Refusal('您没有报销权限')
  if (stateOf(expense) !== 4) throw new Refusal('该报销单不是待报销状态')
  expense.payout = { ...update, by: caller.account, time: now() }
  const { form } = expense
  if (form.is_tally === 2) {
    const booking = book(caller, {
      classId: form.reim_financial_type,
      money: form.reim_money,
      way: update.reim_type + 5,
      orgId: expense.orgId,
      projectId: Number(form.reim_project_id) || undefined,
      payee: form.payee,
      handler: expense.applicant,
      digest: form.reim_name,
      voucher: form.reim_images,
    })
    form.book_code = booking.code
  }
  mark(caller, expense, expense.applicant)
  notify(caller, expense.applicant)
})

serve(reimApi.revocation, ({ id }, caller) => {
  const expense = expenseWith(caller, id)
  if (expense.applicant !== caller.account) throw new Refusal('只有申请人可以撤销')
  if (![1, 3].includes(stateOf(expense))) throw new Refusal('该报销申请已不能撤销')
  expense.revoked = true
  notify(caller, expense.applicant)
})

const open = (caller: Caller) => expensesIn(caller).filter(({ revoked }) => !revoked)
countWaiting('reimbursementStayApprovalCount', (caller, orgId) => countTurns(caller, open(caller), orgId))
countBy('pendingReimbursementCount', (caller, orgId) =>
  caller.account === payerIn(caller, orgId)
    ? open(caller).filter((expense) => expense.orgId === orgId && stateOf(expense) === 4).length
    : 0,
)
countBy('reimburCount', (caller, orgId) => ownOf(caller, orgId).filter((expense) => markOf(caller, expense)).length)

openWith({
  'pages/reimAdmin/reimAdminDetails': { id: 4301, type: 1 },
  'pages/reimAdmin/reimbursedDetail': { id: 4303 },
})
