/**
 * Approvals that go from the boss to the boss's boss, and how many of them wait for somebody. `file` puts a request before them,
 * `decide` and then `passOn` take a decision, and `outcomeOf` says how it stands.
 */
import type { ApprovalCounters } from '../src/api/articleApi.ts'
import { articleApi } from '../src/api/index.ts'
import type { ApprovalStep } from '../src/api/types.ts'
import { nextId } from './common.ts'
import { now } from './dates.ts'
import { mark, unmark } from './marks.ts'
import { inChargeFor, personOf, profileOf, superiorsOf, type Account } from './people.ts'
import { register } from './registry.ts'
import { Refusal, serve, type Caller } from './serve.ts'
import { notify } from './sockets.ts'
import type { Visitor } from './worlds.ts'

/** What somebody has filed in a company, and who decides about it */
export interface Filed {
  id: number
  applicant: Account
  orgId: number
  filed: string
  steps: Step[]
}

export interface Step {
  approver: Account
  /** 0 hasn't decided, 1 agreed, 2 refused */
  state: number
  time?: string
  opinion?: string
}

/** Asks as many superiors as there are, up to a number. */
export const stepsFor = (visitor: Visitor, account: Account, orgId: unknown, superiors: number): Step[] =>
  superiorsOf(visitor, account, orgId)
    .slice(0, superiors)
    .map((superior) => stepOf(visitor, superior, orgId))

/** Whoever leaves before they have decided leaves that to their next superior. */
const stepOf = (visitor: Visitor, superior: Account, orgId: unknown): Step => ({
  get approver() {
    if (!this.state) superior = inChargeFor(visitor, superior, orgId)
    return superior
  },
  state: 0,
})

/** Nobody grants themselves money. */
export function demandApprover(steps: Step[]) {
  if (!steps.length) throw new Refusal('没有上级可以审批，请在线下办理')
}

/** 0 waits, 1 is approved, 2 refused. */
export function outcomeOf(steps: Step[]): number {
  if (steps.some(({ state }) => state === 2)) return 2
  return steps.every(({ state }) => state === 1) ? 1 : 0
}

/** Who has to decide now */
export const turnOf = (steps: Step[]) => (outcomeOf(steps) === 0 ? steps.find(({ state }) => state === 0) : undefined)

/** How phones show a step: 3 is 未审批, where it isn't or won't be this superior's turn. */
export const shownState = (steps: Step[], step: Step) => (step.state === 0 && step !== turnOf(steps) ? 3 : step.state)

/** A step under the names that most records have for it */
export const stepRow = (visitor: Visitor, steps: Step[], step: Step): ApprovalStep => ({
  head_portrait: profileOf(visitor, step.approver).portrait,
  approval_user_name: personOf(step.approver).name,
  approval_time: step.time,
  approval_note: step.opinion,
  approval_state: shownState(steps, step),
})

export function decide(steps: Step[], caller: Caller, state: number, opinion = '') {
  const step = turnOf(steps)
  if (!step) throw new Refusal('该申请已审批完毕')
  if (step.approver !== caller.account) throw new Refusal('您不是当前审批人，不能审批')
  // Those of somebody who has left may have come to the same superior: one word counts for all.
  const own = steps.filter((other) => other.state === 0 && other.approver === caller.account)
  for (const step of own) Object.assign(step, { state, opinion, time: now() })
}

type Request = Pick<Filed, 'applicant' | 'steps'>

/** What a superior's list holds: what they have to decide or have decided, or all that their subordinates have filed */
export const listFor = <Row extends Filed>(caller: Caller, requests: Row[], orgId: unknown, ofAll: boolean) =>
  newestFirst(
    requests.filter(({ applicant, steps, ...request }) => {
      if (String(request.orgId) !== String(orgId)) return false
      if (ofAll) return superiorsOf(caller, applicant, orgId).includes(caller.account)
      return steps.some((step) => step.approver === caller.account && shownState(steps, step) !== 3)
    }),
  )

/** How many requests wait for somebody's decision */
export const countTurns = ({ account }: Caller, requests: Filed[], orgId: number) =>
  requests.filter((request) => request.orgId === orgId && turnOf(request.steps)?.approver === account).length

/** What a superior has said already: 1 agrees, 2 refuses. */
export type Decision = [state: 1 | 2, opinion?: string]

interface Filing {
  applicant: Account
  orgId?: number
  filed?: string
  /** How many of them decide */
  superiors?: number
  decisions?: Decision[]
}

/** Files a request, and puts it before whoever decides next. */
export function file<Facts extends object>(
  visitor: Visitor,
  { applicant, orgId = 12, filed = now(), superiors = 1, decisions = [] }: Filing,
  facts: Facts,
): Filed & Facts {
  const steps = stepsFor(visitor, applicant, orgId, superiors)
  const time = filed.replace(/ .*/, ' 17:20:00')
  decisions.forEach(([state, opinion], index) => Object.assign(steps[index], { state, opinion, time }))
  const request = { id: nextId(), applicant, orgId, filed, steps, ...facts }
  submit(visitor, request)
  return request
}

/** Puts a request before whoever decides next. */
export function submit(visitor: Visitor, request: Request) {
  const approver = turnOf(request.steps)?.approver
  if (!approver) return
  mark(visitor, request, approver)
  notify(visitor, request.applicant, approver)
}

/** Tells of the caller's decision: whoever decides next or, at the end, the applicant finds it unread. */
export function passOn(caller: Caller, request: Request) {
  const next = turnOf(request.steps)?.approver ?? request.applicant
  unmark(caller, request, caller.account)
  mark(caller, request, next)
  notify(caller, request.applicant, next)
}

/** Applicants see their own requests, superiors those of all below them. */
export const maySee = (caller: Caller, { applicant, orgId }: Filed) =>
  [applicant, ...superiorsOf(caller, applicant, orgId)].includes(caller.account)

export const newestFirst = <Row extends Pick<Filed, 'id' | 'filed'>>(requests: Row[]) =>
  requests.toSorted((one, other) => other.filed.localeCompare(one.filed) || other.id - one.id)

type Groups = 'hrApplyCount' | 'renovationCount'
type Kind = Exclude<keyof ApprovalCounters, Groups>
const groups: Record<Groups, Kind[]> = {
  hrApplyCount: ['quitApplyCountChild', 'hrRenewApplyCountChild', 'blackRenewApplyCountChild', 'dismissalCountChild'],
  renovationCount: ['renovateApprovalCount', 'refundApprovalCount'],
}

type Count = (caller: Caller, orgId: number) => number
const counts = new Map<string, Count>()

/** An area says how many of its approvals wait for somebody in a company. */
export const countWaiting = (kind: Kind, count: Count) => register(counts, kind, count)

/** How many approvals of some kinds, or of all, wait for somebody. */
export const waitingFor = (caller: Caller, orgId: unknown, kinds = [...counts.keys()]) =>
  kinds.reduce((sum, kind) => sum + (counts.get(kind)?.(caller, Number(orgId)) ?? 0), 0)

serve(articleApi.getredDot, ({ orgId }, caller) => {
  const each = [...counts.keys()].map((kind): [string, string[]] => [kind, [kind]])
  return Object.fromEntries(
    [...each, ...Object.entries(groups)].map(([counter, kinds]) => [counter, waitingFor(caller, orgId, kinds)]),
  )
})
