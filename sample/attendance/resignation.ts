/** Resignations: the boss and the boss's boss decide, the applicant leaves on the day, or by force after a refusal. */
import type { ResignationSubmission } from '../../src/api/articleApi.ts'
import { articleApi, quitApi } from '../../src/api/index.ts'
import type { HandOver, ResignationApplication } from '../../src/api/quitApi.ts'
import type { Id } from '../../src/api/types.ts'
import {
  countTurns,
  countWaiting,
  decide,
  maySee,
  newestFirst,
  outcomeOf,
  passOn,
  stepRow,
  stepsFor,
  submit,
  turnOf,
  type Filed,
} from '../approvals.ts'
import { found, same } from '../common.ts'
import { dayFromNow, monthFromNow, now } from '../dates.ts'
import { firstInHand } from '../leaving.ts'
import { mark, markOf, unmark } from '../marks.ts'
import { companyOf, employeePost, personOf, postIn, profileOf, superiorsOf, worksFor, type Account } from '../people.ts'
import { inform } from '../personal/store.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { salaryOf } from '../staff/wages.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export interface Resignation extends Filed {
  form: ResignationSubmission
  /**
   * Unset until the applicant acts on the outcome. A refusal can end as given up or forced, an
   * approval as left, and the handlers refuse to replace an end once it is set.
   */
  end?: 'given up' | 'forced' | 'left'
}

const report = photoOf('file-text')

/**
 * Used for the sample records and for new ones. The list is a parameter because the samples are
 * added while the world's list is still being built. Ids come from its length, 5001 for the first,
 * so removing an entry would hand out an id twice.
 */
function add(
  visitor: Visitor,
  resignations: Resignation[],
  applicant: Account,
  filed: string,
  form: ResignationSubmission,
): Resignation {
  const resignation = {
    id: 5001 + resignations.length,
    applicant,
    orgId: Number(form.org_id),
    filed,
    form,
    steps: stepsFor(visitor, applicant, form.org_id, 2),
  }
  resignations.push(resignation)
  return resignation
}

const resignationsIn = perWorld((visitor) => {
  const resignations: Resignation[] = []

  // Both days count from today: day is when it was filed, leaves when the applicant wants to go. A
  // state other than 0 decides the first step only, one day after filing, so a resignation filed
  // at -25 is decided at -24.
  function file(applicant: Account, day: number, leaves: number, reason: string, state = 0, opinion = '') {
    const resignation = add(visitor, resignations, applicant, `${dayFromNow(day)} 09:30:00`, {
      applicant_user_id: personOf(applicant).id,
      org_id: 12,
      dimission_type: '离职',
      resignation_type: 1,
      dimission_time: dayFromNow(leaves),
      dimission_content: reason,
      dimission_image: report,
    })
    const { steps } = resignation
    if (state) Object.assign(steps[0], { state, opinion, time: `${dayFromNow(day + 1)} 10:05:12` })
    // Recent samples get a mark for whoever has to act next, or for the applicant when it is
    // nobody's turn. The one from 200 days ago gets none.
    if (day > -30) mark(visitor, resignation, turnOf(steps)?.approver ?? applicant)
    return resignation
  }

  file('repairer', -2, 14, '老家有事，需要长期照顾老人。', 2, '近期维修任务重，暂不同意。')
  file('repairer', -200, -170, '想换个城市发展。', 2, '希望你再考虑一下。').end = 'given up'
  file('cashier', -1, 20, '准备考研，需要全天复习。')
  // The leaving day is today, the earliest case that hasDayCome accepts.
  const expired = file('manager', -25, 0, '劳动合同到期，不再续签。', 1, '同意，感谢多年付出。')
  Object.assign(expired.form, { dimission_type: '合同到期', resignation_type: 5 })
  return resignations
})

export const resignationsOf = (visitor: Visitor, account: Account) =>
  newestFirst(resignationsIn(visitor).filter(({ applicant }) => applicant === account))

/** A resignation that the caller may see: their own, or a subordinate's. */
export function findResignation(caller: Caller, id: Id): Resignation | undefined {
  // An id that doesn't exist and one the caller may not see both give undefined, so callers can't
  // tell them apart. Number lets ids arrive as digits.
  const resignation = resignationsIn(caller).find((resignation) => resignation.id === Number(id))
  if (resignation && maySee(caller, resignation)) return resignation
}

function ownResignation(caller: Caller, id: Id): Resignation {
  const resignation = findResignation(caller, id)
  // A missing resignation has no applicant either, so it gets the same refusal, and whoever calls
  // this can rely on a result.
  if (resignation?.applicant !== caller.account) throw new Refusal('只有申请人可以操作')
  return resignation
}

// Filing and deciding

export function fileResignation(caller: Caller, form: ResignationSubmission) {
  const { account } = caller
  if (!form.dimission_time) throw new Refusal('请选择离职时间')
  if (!worksFor(caller, account, form.org_id)) throw new Refusal('您已离职')
  // Earlier resignations count only within the same company. One that was forced blocks a new one
  // for good, as does one that is waiting (0) or approved (1). After a plain refusal (2), given up
  // or not, the applicant may file again.
  const own = resignationsOf(caller, account).filter((resignation) => same(resignation.orgId, form.org_id))
  if (own.some(({ end }) => end === 'forced')) throw new Refusal('您已选择强制离职，不能重复申请')
  if (own.some(({ steps }) => outcomeOf(steps) < 2)) throw new Refusal('您的离职申请还没有结束，不能重复申请')
  const resignation = add(caller, resignationsIn(caller), account, now(), form)
  submit(caller, resignation)
  return { id: resignation.id }
}

export function decideResignation(caller: Caller, resignation: Resignation, state: number, opinion?: string) {
  // The decision has to be on the step before passOn looks at the resignation. Newer and older
  // screens both decide through here.
  decide(resignation.steps, caller, state, opinion)
  passOn(caller, resignation)
}

/** From a day on the applicant no longer works for the company, of which their superiors hear. */
function leave(visitor: Visitor, { applicant, orgId, end }: Resignation, day: string) {
  const { name } = personOf(applicant)
  // The wording depends on end, so callers set it before they call leave.
  const words = end === 'forced' ? `${name}已选择强制离职，将于${day}自动离职。` : `${name}已确认离职。`
  for (const superior of superiorsOf(visitor, applicant, orgId)) inform(visitor, superior, orgId, words)
  profileOf(visitor, applicant).left.set(orgId, day)
  notify(visitor, applicant)
}

export function leaveByForce(caller: Caller, id: Id): HandOver | null {
  const resignation = ownResignation(caller, id)
  // A resignation already given up or forced has an end and is turned away here, so leave can't
  // run twice for it.
  if (outcomeOf(resignation.steps) !== 2 || resignation.end) throw new Refusal('只有被拒绝的离职申请可以强制离职')
  // Anything still in hand is returned before a change is made, so the applicant can hand it over
  // and call again.
  const handOver = firstInHand(caller, caller.account, resignation.orgId)
  if (handOver) return handOver
  resignation.end = 'forced'
  // The thirty days run from today, whatever leaving day the form asked for.
  leave(caller, resignation, dayFromNow(30))
  return null
}

serve(articleApi.getquitList, (form, caller) => fileResignation(caller, form))
serve(quitApi.updateQuit, ({ id, approval_state, approval_note }, caller) => {
  // This id names a step: ten times the resignation's id plus the index of the step, as getDetail
  // gives it in p_id. 50011 / 10 rounded down is 5001. It holds for up to ten steps, and stepsFor
  // is asked for two.
  const resignation = found(findResignation(caller, Math.floor(Number(id) / 10)))
  decideResignation(caller, resignation, approval_state, approval_note)
})
serve(quitApi.forcedSeparation, ({ id }, caller) => leaveByForce(caller, id))
serve(quitApi.abandonApplyFor, ({ id }, caller) => {
  const resignation = ownResignation(caller, id)
  if (outcomeOf(resignation.steps) !== 2 || resignation.end) throw new Refusal('只有被拒绝的离职申请可以放弃')
  // Giving up only closes the refused resignation. The applicant stays in the company, and with
  // end set can no longer force this one.
  resignation.end = 'given up'
  notify(caller, resignation.applicant)
})
serve(quitApi.confirmSeparation, ({ id }, caller) => {
  const resignation = ownResignation(caller, id)
  // The same three conditions make up confirm in getDetail; change them together, or the screen
  // offers what is refused here.
  if (outcomeOf(resignation.steps) !== 1) throw new Refusal('离职申请还没有通过')
  if (resignation.end) throw new Refusal('您已离职')
  if (!hasDayCome(resignation)) throw new Refusal('还没有到离职时间')
  resignation.end = 'left'
  // The last day recorded is the day of confirming, even if the form named an earlier one.
  leave(caller, resignation, dayFromNow(0))
})

/**
 * Days written as 2024-05-06 sort as text in the order of time, so no parsing is needed. The
 * leaving day itself counts as come, and the slice drops a time of day.
 */
const hasDayCome = ({ form }: Resignation) => form.dimission_time.slice(0, 10) <= dayFromNow(0)

// Lists and details

const isTurnOf = (account: Account, { steps }: Resignation) => turnOf(steps)?.approver === account

serve(quitApi.selectQuitApplicationList, ({ org_id, pageIndex }, caller) =>
  pageOf(
    resignationsOf(caller, caller.account)
      .filter(({ orgId }) => same(orgId, org_id))
      .map((resignation) => rowFor(caller, resignation)),
    pageIndex,
  ),
)

serve(quitApi.selectQuitList, ({ org_id, dataType, pageIndex }, caller) => {
  const rows = resignationsIn(caller).filter((resignation) => {
    const { applicant, orgId } = resignation
    if (!same(orgId, org_id)) return false
    // Type 1 lists what waits for the caller's own decision; otherwise it is everything from
    // people below them, decided or not.
    return dataType === 1
      ? isTurnOf(caller.account, resignation)
      : superiorsOf(caller, applicant, org_id).includes(caller.account)
  })
  return pageOf(
    newestFirst(rows).map(({ id, applicant, filed, form, steps }) => ({
      id,
      employee_name: personOf(applicant).name,
      approval_state: outcomeOf(steps),
      resignation_type: form.resignation_type,
      dimission_type: form.dimission_type,
      dimission_content: form.dimission_content,
      begin_time: filed,
      byUserInfo: { byUserPostList: personOf(applicant).posts.map(employeePost) },
    })),
    pageIndex,
  )
})

serve(quitApi.getDetail, ({ id, approval_user_id }, caller) => {
  const resignation = found(findResignation(caller, id))
  const { applicant, orgId, form, steps, end } = resignation
  // The row is built before the mark is removed, so the applicant still sees the red dot in this
  // answer and no longer in the next. Approvers who look keep theirs.
  const row = rowFor(caller, resignation)
  if (applicant === caller.account) unmark(caller, resignation, caller.account)
  // Only a caller who sends approval_user_id learns whose turn it is and gets the p_id that
  // updateQuit needs.
  const turn = approval_user_id ? turnOf(steps) : undefined
  const { department, post } = postIn(applicant, orgId)
  return {
    ...row,
    applicant_user_id: personOf(applicant).id,
    head_portrait: profileOf(caller, applicant).portrait,
    org_id: orgId,
    org_name: companyOf(orgId)?.orgName,
    dept_name: department,
    post_name: post,
    approval_state: outcomeOf(steps),
    approval_user_id: turn ? personOf(turn.approver).id : null,
    p_id: turn ? resignation.id * 10 + steps.indexOf(turn) : null,
    dimission_time: `${form.dimission_time} 00:00:00`,
    dimission_image: form.dimission_image,
    confirm: outcomeOf(steps) === 1 && !end && hasDayCome(resignation),
    salaryInfo: applicant === caller.account && outcomeOf(steps) === 1 ? paySummary(caller, applicant, orgId) : null,
  }
})

/** As last month's wages have it */
function paySummary(visitor: Visitor, account: Account, orgId: Id) {
  const { salaryInfo: salary } = salaryOf(visitor, account, orgId, monthFromNow(-1))
  // otherSubsidies is what remains of the total, so the parts add up: 8000 less 5000 basic, 600
  // overtime and 400 bonus leaves 2000. Social security is shown beside them and not subtracted.
  const { shouldSendMoney2, salary_basic_salary, salary_overtime_cost, salary_bonus } = salary
  return {
    shouldSendMoney2,
    salary_basic_salary,
    otherSubsidies: shouldSendMoney2 - salary_basic_salary - salary_overtime_cost - salary_bonus,
    socialSecuritySum: salary.salary_employee_sicial_money,
    salary_overtime_cost,
    salary_bonus,
  }
}

function rowFor(caller: Caller, resignation: Resignation): ResignationApplication {
  const { id, applicant, orgId, filed, form, steps, end } = resignation
  // 0 means no step is decided, 1 that some are while the outcome is open, 2 approved and 3
  // refused. Giving up replaces the 3 with 4 below.
  const stage = outcomeOf(steps) ? outcomeOf(steps) + 1 : steps.some(({ state }) => state > 0) ? 1 : 0
  const marked = markOf(caller, resignation)
  return {
    id,
    applicant_user_name: personOf(applicant).name,
    applicant_state: end === 'given up' ? 4 : stage,
    dimission_type: form.dimission_type,
    dimission_content: form.dimission_content,
    begin_time: filed,
    dimission_state: end === 'left' ? 1 : 0,
    mandatory_dimission: end === 'forced' ? 1 : 0,
    red_dot: marked ? 1 : 0,
    remind_id: marked,
    approvalList: steps.map((step) => ({
      ...stepRow(caller, steps, step),
      approvalPostList: [employeePost(postIn(step.approver, orgId))],
    })),
  }
}

countWaiting('quitApplyCountChild', (caller, orgId) => countTurns(caller, resignationsIn(caller), orgId))
