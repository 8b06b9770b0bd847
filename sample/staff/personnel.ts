/** Contracts and their renewal, blacklisting and dismissal, on which superiors decide */
import type { DismissalApplication } from '../../src/api/applyApi.ts'
import type { BlacklistApplication, RenewalApplication, RenewalDetail } from '../../src/api/articleApi.ts'
import { applyApi, articleApi } from '../../src/api/index.ts'
import { dateText, parseDate } from '../../src/common/dates.ts'
import {
  countTurns,
  countWaiting,
  decide,
  file,
  listFor,
  newestFirst,
  outcomeOf,
  passOn,
  stepRow,
  turnOf,
  type Decision,
  type Filed,
} from '../approvals.ts'
import { found, numberFrom, same } from '../common.ts'
import { dayFromNow, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { markOf } from '../marks.ts'
import { seatIn } from '../organisation.ts'
import { employeePost, personOf, postIn, profileOf, wordsFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { currentCompany } from '../shell/store.ts'
import { perWorld } from '../worlds.ts'

// Contracts

/** When each contract ends, by company. The cashier has none, and the head's has no end. */
const contractsIn = perWorld((): Record<number, Partial<Record<Account, string>>> => ({
  12: {
    caretaker: on(45, '00:00'),
    repairer: on(200, '00:00'),
    manager: on(0, '00:00'),
    guard: on(-3, '00:00'),
    head: '',
  },
  31: { caretaker: on(130, '00:00'), head: '' },
}))

interface Renewal extends Filed {
  /**
   * An index into lengths, not a number of months: 4 stands for 12 months.
   */
  length: number
  reason: string
  images: string
  /**
   * The date from which an agreed renewal is counted. When it is empty, agreement leaves the
   * contract as it was.
   */
  expires: string
}

/**
 * Months by the length code of a renewal, so the order matters: code 4 gives 12 months and code 5
 * gives 24.
 */
const lengths = [0, 1, 3, 6, 12, 24, 36]

const renewalsIn = perWorld((visitor): Renewal[] => {
  // The expiry is set 60 days after the filing. A request filed 2 days ago expires in 58 days, and
  // one filed 380 days ago expired 320 days ago.
  const renewal = (applicant: Account, days: number, length: number, reason: string, ...decisions: Decision[]) =>
    file(
      visitor,
      { applicant, filed: on(-days, '10:05'), decisions },
      { length, reason, images: photoOf('file-text'), expires: dayFromNow(60 - days) },
    )
  return numberFrom(4401, [
    renewal('guard', 2, 4, '岗位熟悉，希望继续留在阳光花园秩序部工作。'),
    renewal('caretaker', 380, 4, '继续服务业主。', [1, '同意续签。']),
    renewal('caretaker', 760, 5, '合同即将到期。', [2, '先续一年，请重新申请。']),
  ])
})

const renewalRow = (caller: Caller, renewal: Renewal): RenewalApplication => {
  // The last step with a nonzero state is the latest decision. Before anyone has decided there is
  // none, and the approver's name and the time stay undefined.
  const last = renewal.steps.findLast(({ state }) => state)
  return {
    id: renewal.id,
    user_name: personOf(renewal.applicant).name,
    approval_state: outcomeOf(renewal.steps),
    renew_length: renewal.length,
    renew_note: renewal.reason,
    begin_time: renewal.filed,
    approval_user_name: last && personOf(last.approver).name,
    approval_time: last?.time,
    red_dot: Number(!!markOf(caller, renewal)),
    remind_id: markOf(caller, renewal),
  }
}

serve(articleApi.getContract, ({ org_id }, caller) => {
  const end_time = contractsIn(caller)[Number(org_id)]?.[caller.account]
  // Tests for undefined and not for a falsy value, because an empty string is a real entry: the
  // head has a contract without an end and still gets a row, while the cashier has no entry and
  // gets an empty list.
  if (end_time === undefined) return { datalist: [] }
  return { datalist: [{ end_time, employee_org_post_id: seatIn(caller.account, org_id).postId }] }
})

serve(articleApi.getContractQuery, ({ org_id, user_id, dataType, pageIndex }, caller) => {
  const all = renewalsIn(caller)
  // Unlike the list for superiors, this one is filtered by applicant and company here and has to
  // be sorted here as well.
  const own = newestFirst(all.filter(({ applicant, orgId }) => applicant === caller.account && same(orgId, org_id)))
  // Any truthy user_id switches to the caller's own renewals. Its value is not compared with
  // anything, so it cannot select another person's requests.
  const renewals = user_id ? own : listFor(caller, all, org_id, dataType === 2)
  return pageOf(
    renewals.map((renewal) => renewalRow(caller, renewal)),
    pageIndex,
  )
})

/**
 * Shared by the detail and the decision below. Ids are compared with same, as the type of the
 * incoming id is left open.
 */
const renewalWith = (caller: Caller, id: unknown) => found(renewalsIn(caller).find((renewal) => same(renewal.id, id)))

// Extends the list row with the posts of the applicant and of each approver, looked up in the
// company of the renewal. When it is nobody's turn, approval_user_id is left undefined instead of
// failing on a missing step.
serve(articleApi.getContractQueryDetail, ({ id }, caller): RenewalDetail => {
  const renewal = renewalWith(caller, id)
  return {
    ...renewalRow(caller, renewal),
    p_id: renewal.id,
    approval_user_id: turnOf(renewal.steps) && personOf(turnOf(renewal.steps)!.approver).id,
    renew_image: renewal.images,
    expire_time: renewal.expires,
    renewalPostInfoList: [employeePost(postIn(renewal.applicant, renewal.orgId))],
    approvalList: renewal.steps.map((step) => ({
      ...stepRow(caller, renewal.steps, step),
      structureList: [employeePost(postIn(step.approver, renewal.orgId))],
    })),
  }
})

serve(articleApi.getContractRenewal, ({ org_id, renew_length, renew_note, renew_image, expire_time }, caller) => {
  const own = renewalsIn(caller).filter(({ applicant }) => applicant === caller.account)
  // One undecided request blocks a new one, whichever company it was for, since own is filtered by
  // applicant alone. Agreed and refused requests do not block.
  if (own.some(({ steps }) => outcomeOf(steps) === 0)) throw new Refusal('您的续签申请还在审批中')
  // A missing expiry becomes an empty string, which the approval handler tests before it extends
  // the contract.
  const facts = { length: renew_length, reason: renew_note, images: renew_image, expires: expire_time ?? '' }
  // The company id becomes a number because renewal.orgId later serves as the key into
  // contractsIn. The request is added after file has returned, so if file throws, the list is
  // unchanged.
  renewalsIn(caller).push(file(caller, { applicant: caller.account, orgId: Number(org_id) }, facts))
})

serve(articleApi.getContractQueryApproval, ({ id, approval_state, approval_note }, caller) => {
  const renewal = renewalWith(caller, id)
  decide(renewal.steps, caller, approval_state, approval_note ?? '')
  passOn(caller, renewal)
  // The contract changes once the request as a whole is agreed. A refusal, a decision with further
  // superiors still to come, or an empty expiry ends here.
  if (outcomeOf(renewal.steps) !== 1 || !renewal.expires) return
  const end = parseDate(renewal.expires)
  // Counts from the stated expiry, not from the day of approval. With an expiry of 2024-05-10 and
  // length 4, the month moves on by 12 and the contract ends on 2025-05-10. Months past December
  // carry into the next year.
  end.setMonth(end.getMonth() + lengths[renewal.length])
  // Overwrites the applicant's end date or creates one, so a cashier without a contract has one
  // afterwards. getContract reads the same record and shows the new date on its next call.
  contractsIn(caller)[renewal.orgId][renewal.applicant] = `${dateText(end)} 00:00:00`
})
countWaiting('hrRenewApplyCountChild', (caller, orgId) => countTurns(caller, renewalsIn(caller), orgId))

// Blacklisting

interface Blacklisting extends Filed {
  /**
   * The person to be blacklisted, held as plain text and not as an account. The applicant is the
   * colleague who reports them.
   */
  name: string
  reason: string
  images: string
}

const blacklistingsIn = perWorld((visitor): Blacklisting[] => {
  // Images come before the decisions, so an entry that has decisions but no picture must pass an
  // empty string first, as the last one does.
  const blacklisting = (applicant: Account, days: number, name: string, reason: string, images = '', ...decisions: Decision[]) =>
    file(visitor, { applicant, filed: on(-days, '15:40'), decisions }, { name, reason, images })
  return numberFrom(4501, [
    blacklisting('cashier', 1, '郑文彬', '私自收取业主停车费共计 3600 元，拒不退还。', photoOf('receipt')),
    blacklisting('manager', 2, '吕海峰', '冒用公司名义向业主推销净水设备。'),
    blacklisting('manager', 30, '何俊', '多次旷工后失联，未交接门禁卡。', '', [1, '情况属实。']),
  ])
})

/**
 * Here user_name is the blacklisted person and by_user_name the applicant. The company, project,
 * department and post also describe the applicant. Both state fields carry the same outcome.
 */
function blacklistRow(caller: Caller, application: Blacklisting): BlacklistApplication {
  const { id, applicant, orgId, filed, steps } = application
  const words = wordsFor(applicant, orgId)
  return {
    p_id: id,
    user_name: application.name,
    by_user_name: words.name,
    org_id: orgId,
    org_name: words.company,
    pro_name: words.project ?? '',
    dept_name: words.department,
    post_name: words.post,
    blacklist_state: outcomeOf(steps),
    approval_state: outcomeOf(steps),
    blacklist_note: application.reason,
    blacklist_image: application.images,
    begin_time: filed,
    red_dot: Number(!!markOf(caller, application)),
    approvalList: steps.map((step) => {
      // Looked up in the company of the application, so the approver's post is the one held there.
      const approver = wordsFor(step.approver, orgId)
      return {
        ...stepRow(caller, steps, step),
        by_project_name: approver.project ?? '',
        by_org_name: approver.company,
        by_dept_name: approver.department,
        by_post_name: approver.post,
      }
    }),
  }
}

serve(articleApi.getBlacklistApply, ({ dataType, pageIndex }, caller) => {
  // The list and the count use the company that the caller has currently selected, as this handler
  // takes none from the request.
  const company = currentCompany(caller)
  const rows = listFor(caller, blacklistingsIn(caller), company, dataType === 2).map((application) =>
    blacklistRow(caller, application),
  )
  // The count covers the whole company list and not just the page returned, so it stays the same
  // while paging.
  return { ...pageOf(rows, pageIndex), red_count: countTurns(caller, blacklistingsIn(caller), company) }
})
serve(articleApi.getApply, ({ id, approval_state, approval_note }, caller) => {
  const application = found(blacklistingsIn(caller).find((application) => same(application.id, id)))
  // A reason is required here for consent as well as refusal. The check comes before decide, so a
  // rejected call leaves the steps untouched.
  if (!approval_note) throw new Refusal('请输入审批理由')
  decide(application.steps, caller, approval_state, approval_note)
  passOn(caller, application)
})
countWaiting('blackRenewApplyCountChild', (caller, orgId) => countTurns(caller, blacklistingsIn(caller), orgId))

// Dismissal

interface Dismissal extends Filed {
  /**
   * The person to be dismissed, as opposed to the applicant, who asks for it.
   */
  employee: Account
  /**
   * Named as in the API type, so that dismissalRow can spread them into the row unchanged.
   */
  facts: Pick<
    DismissalApplication,
    'dimissal_note' | 'dismissal_type' | 'resignation_type' | 'compensation_type' | 'compensation_money' | 'take_effect_time'
  >
}

const dismissalsIn = perWorld((visitor): Dismissal[] =>
  numberFrom(4601, [
    file(
      visitor,
      { applicant: 'manager', filed: on(-1, '11:15') },
      {
        employee: 'guard',
        facts: {
          dimissal_note: '连续三次夜班睡岗，警告后仍未改正。',
          dismissal_type: '严重违纪',
          resignation_type: 2,
          compensation_type: 2,
          compensation_money: 500,
          take_effect_time: dayFromNow(10),
        },
      },
    ),
    file(
      visitor,
      { applicant: 'manager', filed: on(-50, '09:00'), decisions: [[2, '收费岗位不合并，继续留用。']] },
      {
        employee: 'cashier',
        facts: {
          dimissal_note: '岗位合并，协商一致。',
          dismissal_type: '协商解除',
          resignation_type: 4,
          compensation_type: '1',
          compensation_money: 7800,
          take_effect_time: dayFromNow(-20),
        },
      },
    ),
  ]),
)

/**
 * Shows the first step alone as the approval, so a dismissal must have at least one step. The
 * posts of the applicant, the employee and the approver are all looked up in the company of the
 * dismissal.
 */
function dismissalRow(caller: Caller, dismissal: Dismissal): DismissalApplication {
  const { id, applicant, employee, orgId, filed, steps } = dismissal
  const { name } = personOf(employee)
  const [step] = steps
  // Used twice below: as the superior who should decide and, once the step has a nonzero state,
  // also as the one who did. While the state is 0, spreading it adds nothing and the real fields
  // are absent.
  const approver = { logo: profileOf(caller, step.approver).portrait, name: personOf(step.approver).name }
  const posts = [employeePost(postIn(step.approver, orgId))]
  return {
    id,
    employee_name: name,
    user_name: name,
    by_user_name: personOf(applicant).name,
    byUserPostList: [employeePost(postIn(applicant, orgId))],
    dismissedUser: { dismissedUserPostList: [employeePost(postIn(employee, orgId))] },
    approval_state: outcomeOf(steps),
    begin_times: filed,
    red_dot: Number(!!markOf(caller, dismissal)),
    ...dismissal.facts,
    approvalInfo: {
      approval_state: step.state,
      approval_time: step.time,
      approval_note: step.opinion,
      shouldLogo: approver.logo,
      shouldUserName: approver.name,
      shouldPostList: posts,
      ...(step.state && { realLogo: approver.logo, realUserName: approver.name, realPostList: posts }),
    },
  }
}

serve(applyApi.getDismissal, ({ org_id, levelAll, pageIndex }, caller) => {
  // Any truthy levelAll sets the flag, whereas the lists above compare dataType with 2.
  const rows = listFor(caller, dismissalsIn(caller), org_id, !!levelAll).map((dismissal) => dismissalRow(caller, dismissal))
  return { ...pageOf(rows, pageIndex), red_count: countTurns(caller, dismissalsIn(caller), Number(org_id)) }
})
serve(applyApi.getagree, ({ id, approval_state, approval_note }, caller) => {
  const dismissal = found(dismissalsIn(caller).find((dismissal) => same(dismissal.id, id)))
  // The note is optional here, unlike for blacklisting, and a missing one is recorded as an empty
  // string.
  decide(dismissal.steps, caller, approval_state, approval_note ?? '')
  passOn(caller, dismissal)
  return { msg: '审批成功' }
})
countWaiting('dismissalCountChild', (caller, orgId) => countTurns(caller, dismissalsIn(caller), orgId))

/**
 * These examples are built as the head sees them. The two rows are picked by position, so
 * reordering the sample lists changes what the pages show: the blacklisting at index 1 is the one
 * that the manager filed two days ago.
 */
const head = viewer('head')
openWith({
  'pages/mine/renewal/applyRenewal3': { id: 4402 },
  'pages/mine/renewal/renewalDetail': { id: 4401, type: 1 },
  'pages/mine/blacklistapplyDetail': { item: blacklistRow(head, blacklistingsIn(head)[1]) },
  'pages/mine/dismissal/dismissalDetail': { item: dismissalRow(head, dismissalsIn(head)[0]) },
})
