/** Rewards, punishments and warnings. Superiors agree to them, pay with whom they punish, and they count in the wages. */
import { staffApi } from '../../src/api/index.ts'
import type { IncentiveRecord, PostHolder, PrizepunApplication, NamedPrizepunCheck } from '../../src/api/staffApi.ts'
import type { InnerAnswer } from '../../src/api/types.ts'
import { countTurns, countWaiting, decide, listFor, newestFirst, outcomeOf, passOn, stepsFor, submit } from '../approvals.ts'
import type { Filed, Step } from '../approvals.ts'
import { found, nextId, numberFrom, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { monthFromNow, now, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { mark, markOf, unmark } from '../marks.ts'
import { accountOfEmployee } from '../organisation.ts'
import { accountOf, employeePost, personOf, postIn, profileOf, superiorsOf, wordsFor, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export interface Incentive extends Filed {
  /** 1 rewards, 2 punishes, 3 warns. */
  kind: number
  employee: Account
  money: number
  reason: string
  images: string
  /** The superiors who pay with the employee */
  joint: Share[]
}

interface Share {
  account: Account
  money: number
}

/** What each level of superiors pays of a fine, in percent */
const settings = { joint_one_per: 30, joint_two_per: 20, joint_three_per: 10 }

const sharesOf = (
  visitor: Visitor,
  employee: Account,
  orgId: number,
  money: number,
  percents = Object.values(settings),
): Share[] =>
  superiorsOf(visitor, employee, orgId)
    .slice(0, percents.length)
    .map((account, level) => ({ account, money: Math.round(money * percents[level]) / 100 }))

type Draft = Pick<Incentive, 'applicant' | 'orgId' | 'kind' | 'employee' | 'money' | 'reason'> & Partial<Incentive>

const newIncentive = (visitor: Visitor, draft: Draft): Incentive => ({
  id: nextId(),
  filed: now(),
  images: '',
  steps: stepsFor(visitor, draft.applicant, draft.orgId, 1),
  joint: draft.kind === 2 ? sharesOf(visitor, draft.employee, draft.orgId, draft.money) : [],
  ...draft,
})

const incentivesIn = perWorld((visitor): Incentive[] => {
  const agreed = (draft: Omit<Draft, 'applicant' | 'orgId'>) => {
    const made = newIncentive(visitor, { applicant: 'manager', orgId: 12, ...draft })
    Object.assign(made.steps[0], { state: 1, time: made.filed, opinion: '情况属实，同意。' })
    return made
  }
  const waits = (draft: Omit<Draft, 'applicant' | 'orgId'>) => {
    const made = newIncentive(visitor, { applicant: 'manager', orgId: 12, ...draft })
    submit(visitor, made)
    return made
  }
  const bonuses = [-1, -2, -3, -4, -5, -6].flatMap((month) =>
    (['caretaker', 'repairer', 'cashier'] as const).map((employee, index) =>
      agreed({ kind: 1, employee, money: 200, reason: '月度服务之星', filed: `${monthFromNow(month)}-${12 + index} 09:20:00` }),
    ),
  )
  const fined = agreed({
    kind: 2,
    employee: 'caretaker',
    money: 50,
    reason: '巡楼记录漏填两次，经提醒后仍未补齐，影响消防检查。',
    images: photoOf('clipboard-text'),
    filed: `${monthFromNow(-1)}-18 16:40:00`,
  })
  mark(visitor, fined, 'caretaker')
  return numberFrom(4201, [
    ...bonuses,
    fined,
    waits({ kind: 1, employee: 'repairer', money: 300, reason: '暴雨夜抢修配电房，避免小区停电。', filed: on(-1, '08:50') }),
    waits({
      kind: 2,
      employee: 'guard',
      money: 100,
      reason: '夜班睡岗，监控室电话三次无人接听。',
      images: [photoOf('moon-stars'), photoOf('security-camera')].join(','),
      filed: on(0, '07:10'),
    }),
    waits({ kind: 3, employee: 'cashier', money: 0, reason: '票据未按时上交。', filed: on(-3, '17:30') }),
  ])
})

/** What somebody has received (1) or paid (2) in a month, such as 2024-05, also for those below them */
export function shareOfMonth(visitor: Visitor, account: Account, orgId: unknown, month: string, kind: number): number {
  return entriesOf(visitor, account, orgId)
    .filter(({ incentive }) => incentive.kind === kind && incentive.filed.startsWith(month))
    .reduce((sum, { money }) => sum + money, 0)
}

interface Entry extends Share {
  incentive: Incentive
}

/** What has been agreed to, once for each person whom it concerns */
const entriesOf = (visitor: Visitor, account: Account, orgId: unknown): Entry[] =>
  newestFirst(incentivesIn(visitor))
    .filter((incentive) => same(incentive.orgId, orgId) && outcomeOf(incentive.steps) === 1)
    .flatMap((incentive) => [
      { incentive, account: incentive.employee, money: incentive.money },
      ...incentive.joint.map((share) => ({ incentive, ...share })),
    ])
    .filter((entry) => entry.account === account)

// Applications

const holderOf = (caller: Caller, account: Account, orgId: number): PostHolder => ({
  ...employeePost(postIn(account, orgId)),
  employeeName: personOf(account).name,
  logo: profileOf(caller, account).portrait,
  sysUserId: personOf(account).id,
})

/** 1 waits, 3 is approved, 4 refused. */
const stateOf = (steps: Step[]) => [1, 3, 4][outcomeOf(steps)]

const applicationFor = (caller: Caller, incentive: Incentive): PrizepunApplication => ({
  id: incentive.id,
  prizepunType: incentive.kind,
  prizepunState: stateOf(incentive.steps),
  prizepunExplain: incentive.reason,
  prizepunImages: incentive.images,
  beginTime: incentive.filed,
  redDot: markOf(caller, incentive) ? '1' : null,
  applyPostInfo: [holderOf(caller, incentive.applicant, incentive.orgId)],
  draloPrizepunEmployeeRelationalVO: {
    prizepunMoney: incentive.money,
    punishedPostInfo: holderOf(caller, incentive.employee, incentive.orgId),
  },
})

function checkOf(caller: Caller, { steps, orgId }: Incentive): NamedPrizepunCheck | null {
  const step = steps[0]
  if (!step) return null
  const approver = holderOf(caller, step.approver, orgId)
  return {
    approvelState: [1, 3, 4][step.state],
    approveTime: step.time,
    opinion: step.opinion,
    approvedByPostInfo: [approver],
    approvalUserLogo: approver.logo,
    approvedUserName: approver.employeeName,
    ...(step.state && {
      actualApproverPostInfo: [approver],
      actualApproverUserLogo: approver.logo,
      actualApproverUserName: approver.employeeName,
    }),
  }
}

/** This service refuses by a code inside its answer. */
function inner<Data>(work: () => Data): InnerAnswer<Data> {
  try {
    return { code: 0, msg: '成功', data: work() }
  } catch (error) {
    if (error instanceof Refusal) return { code: 1, msg: error.message, data: null }
    throw error
  }
}

serve(staffApi.approvalListPage, ({ org_id, pageIndex, data_type }, caller) => {
  const all = incentivesIn(caller)
  const own = newestFirst(all.filter(({ applicant, orgId }) => applicant === caller.account && same(orgId, org_id)))
  const rows = data_type === 3 ? own : listFor(caller, all, org_id, data_type === 2)
  const { datalist, isEndPage } = pageOf(rows, pageIndex)
  const page = { records: datalist.map((incentive) => applicationFor(caller, incentive)), isEndPage }
  return { ...inner(() => page), records: [] }
})

const incentiveWith = (caller: Caller, id: unknown) => found(incentivesIn(caller).find((incentive) => same(incentive.id, id)))

serve(staffApi.getApprovalDetails, ({ id }, caller) =>
  inner(() => {
    const incentive = incentiveWith(caller, id)
    return {
      ...applicationFor(caller, incentive),
      employeeRelationalVOList: incentive.joint.map(({ account, money }) => ({
        prizepunMoney: money,
        punishedPostInfo: holderOf(caller, account, incentive.orgId),
      })),
      approvalRecordVO: checkOf(caller, incentive),
    }
  }),
)

function settle(caller: Caller, id: unknown, agrees: boolean, opinion: string | null) {
  const incentive = incentiveWith(caller, id)
  decide(incentive.steps, caller, agrees ? 1 : 2, opinion ?? '')
  passOn(caller, incentive)
  if (agrees) tellEmployee(caller, incentive)
}

/**
 * A fine that a superior imposes where work, a duty or a patrol was done badly. It counts at once, and nobody pays with the
 * employee. Whatever it is for keeps what this returns.
 */
export const fine = (visitor: Visitor, by: Account, employee: Account, draft: Omit<Imposed, 'kind'>) =>
  impose(visitor, by, employee, { ...draft, kind: 2 })

type Imposed = Pick<Incentive, 'orgId' | 'kind' | 'money' | 'reason'> & { photos: string[] }

/** The same for rewards and warnings */
export function impose(visitor: Visitor, by: Account, employee: Account, { photos, ...draft }: Imposed): Incentive {
  const incentive = newIncentive(visitor, {
    ...draft,
    applicant: by,
    employee,
    images: photos.join(','),
    steps: [],
    joint: [],
  })
  incentivesIn(visitor).push(incentive)
  tellEmployee(visitor, incentive)
  return incentive
}

function tellEmployee(visitor: Visitor, incentive: Incentive) {
  mark(visitor, incentive, incentive.employee)
  notify(visitor, incentive.employee)
}

serve(staffApi.infoByUpdate1, ({ id, approvel_state, opinion }, caller) =>
  inner(() => settle(caller, id, approvel_state % 2 === 1, opinion)),
)
serve(staffApi.infoByUpdate, ({ id, check_state, remark }, caller) => settle(caller, id, check_state === 0, remark))

serve(staffApi.addIncentive1, (form, caller) =>
  inner(() => {
    const employees = form.employee_id_list.map((id) => found(accountOfEmployee(id)))
    const money = Number(form.prizepun_money)
    if (!employees.length) throw new Refusal('请选择人员')
    if (form.prizepun_type !== 3 && !(money > 0)) throw new Refusal('请输入正确的金额')
    if (!form.prizepun_explain) throw new Refusal('请说明原因')
    for (const employee of employees) {
      const incentive = newIncentive(caller, {
        applicant: caller.account,
        orgId: Number(form.orgId),
        kind: form.prizepun_type,
        employee,
        money: money || 0,
        reason: form.prizepun_explain,
        images: form.prizepun_images,
      })
      incentivesIn(caller).push(incentive)
      submit(caller, incentive)
      if (outcomeOf(incentive.steps) === 1) tellEmployee(caller, incentive)
    }
    return { id: incentivesIn(caller).at(-1)!.id }
  }),
)

serve(staffApi.getSetInfo, () => settings)
serve(staffApi.getJointUserInfo, ({ orgId, money, checkUserIdList, ...shares }, caller) => {
  const percents = [shares.joint_one_per, shares.joint_two_per, shares.joint_three_per].map(Number)
  const sums = new Map<Account, number>()
  for (const employee of checkUserIdList.map((id) => found(accountOf(id)))) {
    for (const share of sharesOf(caller, employee, Number(orgId), Number(money) || 0, percents)) {
      sums.set(share.account, (sums.get(share.account) ?? 0) + share.money)
    }
  }
  return {
    datalist: [...sums].map(([account, money]) => {
      return { positionName: postIn(account, orgId).post, userInfo: { user_name: personOf(account).name }, money }
    }),
  }
})
countWaiting('incentiveApplyCount', (caller, orgId) => countTurns(caller, incentivesIn(caller), orgId))

// Older records of the same

function recordFor(caller: Caller, { incentive, account, money }: Entry): IncentiveRecord {
  const { id, orgId, kind, reason, applicant, filed, images, steps } = incentive
  const [person, filer] = [wordsFor(account, orgId), wordsFor(applicant, orgId)]
  const check = checkOf(caller, incentive)
  const dotId = markOf(caller, incentive)
  return {
    id,
    incentive_type: kind,
    prizepun_type: kind,
    prizepun_state: stateOf(steps),
    user_name: person.name,
    org_id: orgId,
    org_name: person.company,
    pro_name: person.project,
    dept_name: person.department,
    post_name: person.post,
    money,
    prizepun_money: money,
    remark: reason,
    prizepun_explain: reason,
    data_remark: account === incentive.employee ? reason.split(/[，。]/)[0] : '连带处罚',
    applicant: filer.name,
    applicantDeptName: filer.department,
    applicantPostName: filer.post,
    begin_time: filed,
    redDots: dotId ? 0 : 1,
    dotId,
    add_type: 1,
    prizepunApplicationRecord: { orgId, applyPostInfo: holderOf(caller, applicant, orgId) },
    checkList: check && [check],
    prizepunImages: images,
  }
}

const ownEntry = (incentive: Incentive): Entry => ({ incentive, account: incentive.employee, money: incentive.money })
const recordsOf = (caller: Caller, incentives: Incentive[], pageIndex: number) =>
  pageOf(
    incentives.map((incentive) => recordFor(caller, ownEntry(incentive))),
    pageIndex,
  )

serve(staffApi.incentiveByUserId, (query, caller) => {
  const entries =
    'time' in query
      ? entriesOf(caller, caller.account, query.orgId).filter(
          ({ incentive }) => incentive.kind === query.incentive_type && incentive.filed.startsWith(query.time),
        )
      : query.belong_type === 1
        ? entriesOf(caller, caller.account, query.org_id)
        : newestFirst(incentivesIn(caller))
            .filter(({ orgId, steps }) => same(orgId, query.org_id) && outcomeOf(steps) === 1)
            .filter(({ employee, orgId }) => superiorsOf(caller, employee, orgId).includes(caller.account))
            .map(ownEntry)
  return pageOf(
    entries.map((entry) => recordFor(caller, entry)),
    query.pageIndex,
  )
})

serve(staffApi.appListPage, ({ selectType, my_lower, orgId, pageIndex }, caller) => {
  const all = incentivesIn(caller)
  const filed = newestFirst(
    all.filter(({ applicant, ...incentive }) => applicant === caller.account && same(incentive.orgId, orgId)),
  )
  const waiting = listFor(caller, all, orgId, my_lower === 2).filter(({ steps }) => outcomeOf(steps) === 0)
  return recordsOf(caller, selectType === 1 ? filed : waiting, pageIndex)
})
serve(staffApi.recordList, ({ my_lower, orgId, pageIndex }, caller) => {
  const decided = listFor(caller, incentivesIn(caller), orgId, my_lower === '2').filter(({ steps }) => outcomeOf(steps) > 0)
  const page = recordsOf(caller, decided, pageIndex)
  // In this list alone, 0 means read.
  return { ...page, datalist: page.datalist.map((row) => ({ ...row, redDots: Number(!!row.dotId) })) }
})
serve(staffApi.addPrSele, ({ pid }, caller) => unmark(caller, incentiveWith(caller, pid), caller.account))

const countUnread = (caller: Caller, orgId: unknown) =>
  entriesOf(caller, caller.account, orgId).filter(({ incentive }) => markOf(caller, incentive)).length
serve(staffApi.gethomeRedDot, ({ org_id }, caller) => ({ MyIncentive: countUnread(caller, org_id) }))
serve(staffApi.menuRedDot, () => undefined)
countBy('Incentive', countUnread)

const manager = viewer('manager')
const [fined, waiting] = [50, 100].map((sum) => incentivesIn(manager).find(({ money }) => money === sum)!)
openWith({
  'pages/staffet/detailsStaffet': { item: recordFor(manager, ownEntry(fined)) },
  'pages/staffet/rewardAndPunishmentApprovalList': { item: applicationFor(manager, waiting) },
  'pages/staffet/rewardAndPunishmentApprovalDetails': { id: waiting.id, type: 1 },
  'pages/staffet/dotApply': { flag: 2 },
  'pages/staffet/myStaffetList': { type: 1 },
  'pages/staffet/agreeStaffet': { id: waiting.id },
  'pages/staffet/rejectStaffet': { id: waiting.id },
})
