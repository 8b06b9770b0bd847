/** Company seals, who keeps them, and the applications to use them: superiors decide one after the other, then keepers stamp. */
import { outcomeOf, passOn, stepsFor, submit, turnOf, type Filed } from '../approvals.ts'
import { nextId, numberFrom } from '../common.ts'
import { dayFromNow, minutesAgo, now, on } from '../dates.ts'
import { mark, unmark } from '../marks.ts'
import { pdfOf } from '../pdf.ts'
import { companyOf, inChargeFor, projectOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { Refusal, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { keep } from '../uploads.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/**
 * A seal and the person it was given to. Who really keeps it at the moment has to be asked of
 * keeperOf, since that can differ between worlds.
 */
export interface Seal {
  id: number
  orgId: number
  /** A seal of the company itself has none. */
  projectId?: number
  name: string
  custodian: Account
  photo: string
}

function seal(id: number, orgId: number, name: string, custodian: Account, projectId?: number): Seal {
  // The seal bears the name of its project, or else the short name of its company, which therefore
  // has to exist.
  const owner = projectOf(projectId)?.name ?? companyOf(orgId)!.orgShortName!
  // The name shrinks with its length to fit the circle: 公章 has 2 characters, 230 / 2 = 115, and is
  // held at 44, while 阳光花园项目章 has 7 and gets about 32.9.
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 400" fill="none" stroke="#c8161d" font-family="sans-serif">
    <path fill="#fff" stroke="none" d="M0 0h400v400H0z"/>
    <circle cx="200" cy="200" r="160" stroke-width="10"/>
    <g fill="#c8161d" stroke="none" text-anchor="middle">
      <text x="200" y="120" font-size="40">${owner}</text><text x="200" y="225" font-size="72">★</text><text x="200" y="300" font-size="${Math.min(44, 230 / name.length)}">${name}</text>
    </g>
  </svg>`
  // Buffer encodes the Chinese text as UTF-8, which btoa would refuse.
  const photo = keep(`data:image/svg+xml;base64,${Buffer.from(picture).toString('base64')}`)
  return { id, orgId, projectId, name, custodian, photo }
}

/**
 * Built once on loading and shared by all worlds, so nothing that a visitor changes may be stored
 * in here. The sample applications refer to these ids.
 */
export const seals = [
  seal(61, 12, '公章', 'head'),
  seal(62, 12, '合同专用章', 'cashier'),
  seal(63, 12, '财务专用章', 'cashier'),
  seal(64, 12, '阳光花园项目章', 'manager', 101),
  seal(65, 12, '翠湖苑项目章', 'head', 102),
  seal(66, 31, '公章', 'head'),
  seal(67, 31, '金桂小区项目章', 'head', 301),
]

/** Who keeps a seal by now */
export const keeperOf = (visitor: Visitor, { custodian, orgId }: Seal) => inChargeFor(visitor, custodian, orgId)

/**
 * One seal on one application. Several seals are stamped independently, each by its own keeper.
 */
interface Stamping {
  seal: Seal
  /** Once it is done, who did it and when */
  keeper?: Account
  /**
   * Its presence is what marks the stamping as done; statusOf, keepersOf and stamp all go by it.
   */
  time?: string
  photos?: string
}

interface Facts {
  name: string
  purpose: string
  /** The address of the document, and those of the photos that show where the seals go */
  file: string
  places: string
}

/**
 * An application passes through the steps first and the stampings afterwards. Its status isn't
 * stored but worked out by statusOf, so changes to the steps, the stampings or the flag take
 * effect at once. A withdrawn one stays in the list.
 */
export interface Application extends Filed, Facts {
  stampings: Stamping[]
  isWithdrawn?: boolean
}

/** How an application stands, by the code that phones know */
export function statusOf({ steps, stampings, isWithdrawn }: Application): number {
  // Comes first because withdrawing changes neither steps nor stampings, which would still give
  // their old status.
  if (isWithdrawn) return 0
  const outcome = outcomeOf(steps)
  if (outcome === 2) return 3
  // While the outcome is open, 1 means that nobody has decided yet and 2 that somebody has.
  if (outcome === 0) return steps.some(({ state }) => state) ? 2 : 1
  // Asked before the check for some, which would be true here as well. Of two seals, none stamped
  // gives 4, one gives 5 and both give 6.
  if (stampings.every(({ time }) => time)) return 6
  return stampings.some(({ time }) => time) ? 5 : 4
}

/** Who still has to stamp, once all superiors have agreed */
export const keepersOf = (visitor: Visitor, application: Application): Account[] =>
  [4, 5].includes(statusOf(application))
    ? application.stampings.flatMap(({ seal, time }) => (time ? [] : keeperOf(visitor, seal)))
    : []

/**
 * What is needed to apply: ids of seals instead of stampings, which apply creates.
 */
type Draft = Facts & Pick<Application, 'applicant' | 'orgId'> & { sealIds: number[] }

/**
 * Creates an application and sends it on its way, but doesn't add it to the list. That is left to
 * file, because the builder of applicationsIn also calls this, at a time when the list doesn't
 * exist yet.
 */
function apply(visitor: Visitor, { sealIds, ...facts }: Draft, filed = now()): Application {
  // Each id has to be one of seals; an unknown one would leave the stamping without a seal and
  // fail as soon as its keeper is looked for.
  const stampings = sealIds.map((id) => ({ seal: seals.find((seal) => seal.id === id)! }))
  const application = {
    id: nextId(),
    ...facts,
    filed,
    steps: stepsFor(visitor, facts.applicant, facts.orgId, 2),
    stampings,
  }
  submit(visitor, application)
  // Does nothing as long as superiors have to decide, since keepersOf is then empty.
  tellKeepers(visitor, application)
  return application
}

/**
 * Marks the application for those who have to stamp and notifies them. It can be called after any
 * step, because without such keepers both calls go to nobody.
 */
function tellKeepers(visitor: Visitor, application: Application) {
  const keepers = keepersOf(visitor, application)
  mark(visitor, application, ...keepers)
  notify(visitor, ...keepers)
}

export const applicationsIn = perWorld((visitor): Application[] => {
  const letter = (name: string, ...lines: string[]) => pdfOf([name, '', ...lines, '', '绿源物业管理有限公司', dayFromNow(-3)])
  const application = (
    applicant: Account,
    filed: string,
    sealIds: number[],
    name: string,
    purpose: string,
    decisions: [state: 1 | 2, opinion: string][] = [],
    stamped = 0,
  ): Application => {
    const file = letter(name, purpose)
    const draft = { applicant, orgId: 12, sealIds, name, purpose, file, places: photoOf('file-text') }
    // Samples go through the same path as real applications, and decisions and stamps are written
    // into them afterwards.
    const made = apply(visitor, draft, filed)
    // Decisions go to the steps in order, so there must not be more of them than steps:
    // Object.assign throws on a missing one.
    decisions.forEach(([state, opinion], index) => Object.assign(made.steps[index], { state, opinion, time: filed }))
    // Stamps the first seals in the order of their ids in the list. With 63 and 64 and a count of
    // 1, the cashier's 63 is done and 64 still waits.
    for (const stamping of made.stampings.slice(0, stamped))
      Object.assign(stamping, { keeper: stamping.seal.custodian, time: filed, photos: photoOf('stamp') })
    // The decisions were filled in after filing, so approvers may hold marks that no longer fit.
    // They are cleared, and the one whose turn it is gets a mark, or else the keepers.
    unmark(visitor, made, ...made.steps.map(({ approver }) => approver))
    const next = turnOf(made.steps)?.approver
    mark(visitor, made, ...(next ? [next] : keepersOf(visitor, made)))
    return made
  }
  // Replaces the ids given by apply with fixed ones from 5201 on. The example pages pick from this
  // list by position.
  return numberFrom(5201, [
    application('caretaker', minutesAgo(140), [64], '二期电梯年检停运告知书', '张贴在 3 号楼、5 号楼大厅，告知业主停梯时间。'),
    application('repairer', on(-1, '16:20'), [62], '水泵维保合同（一式两份）', '与宏达机电签订下一年度水泵维保合同。', [
      [1, '价格与去年一致，同意。'],
    ]),
    application(
      'cashier',
      on(-2, '09:40'),
      [63, 64],
      '停车费收费标准公示',
      '按物价部门要求在收费处公示。',
      [
        [1, '同意公示。'],
        [1, '同意。'],
      ],
      1,
    ),
    application('manager', on(-4, '10:15'), [62], '绿化养护补充协议', '增加中心花园补种面积。', [[1, '同意。']]),
    application('repairer', on(-9, '14:05'), [61], '施工单位进场证明', '外墙维修单位办理临时用电。', [
      [2, '请先补齐施工单位的资质证书，再重新申请。'],
    ]),
    application(
      'caretaker',
      on(-21, '11:30'),
      [62],
      '装修管理服务协议',
      '与 2 号楼 302 业主签订装修管理服务协议。',
      [
        [1, '同意。'],
        [1, '同意。'],
      ],
      1,
    ),
  ])
})

/**
 * Files an application in the caller's name, whatever the draft says, and returns its id.
 */
export function file(caller: Caller, draft: Omit<Draft, 'applicant'>): number {
  const application = apply(caller, { ...draft, applicant: caller.account })
  applicationsIn(caller).push(application)
  return application.id
}

/** After a superior's decision: goes to the next one, then to those who keep the seals. */
export function goOn(caller: Caller, application: Application) {
  // After the last agreement the keepers become known, and tellKeepers reaches them. After a
  // refusal keepersOf is empty and nobody is asked to stamp.
  passOn(caller, application)
  tellKeepers(caller, application)
}

export function withdraw(caller: Caller, application: Application) {
  if (application.applicant !== caller.account) throw new Refusal('只能撤回自己的用章申请')
  const status = statusOf(application)
  // Nothing is left to withdraw once an application is withdrawn, refused or fully stamped. With
  // some of the seals stamped it is still possible.
  if ([0, 3, 6].includes(status)) throw new Refusal(status === 6 ? '盖章已完成，不能撤回' : '该申请已结束，不能撤回')
  // Has to be collected before the flag is set: afterwards the status is 0 and keepersOf finds
  // nobody, so the keepers would keep their marks and hear nothing.
  const concerned = [...application.steps.map(({ approver }) => approver), ...keepersOf(caller, application)]
  application.isWithdrawn = true
  unmark(caller, application, ...concerned)
  notify(caller, caller.account, ...concerned)
}

/** Somebody stamps with all seals of theirs. */
export function stamp(caller: Caller, application: Application, photos: string) {
  // Also refuses when superiors are still deciding, or when the application was withdrawn, as
  // there are no keepers then.
  if (!keepersOf(caller, application).includes(caller.account)) throw new Refusal('该申请已无需您盖章')
  for (const stamping of application.stampings) {
    // Stampings already done are passed over and keep their keeper, time and photos. Seals kept by
    // others stay open.
    const isTheirs = !stamping.time && keeperOf(caller, stamping.seal) === caller.account
    if (isTheirs) Object.assign(stamping, { keeper: caller.account, time: now(), photos })
  }
  unmark(caller, application, caller.account)
  // Follows the unmark above for a reason: a cashier who applies for a seal in their own keeping
  // is applicant and keeper at once, and the other order would remove the new mark.
  mark(caller, application, application.applicant)
  // Asked again after stamping, so this reaches just the keepers who are still to come.
  notify(caller, application.applicant, caller.account, ...keepersOf(caller, application))
}
