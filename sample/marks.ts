/** Unread marks: a record shows one to everybody who hasn't opened it since something happened to it. */
import { arrangementApi, articleApi, cycleplanApi, eventApi, fileApi, reimApi, workflowApi } from '../src/api/index.ts'
import type { Id } from '../src/api/types.ts'
import type { Account } from './people.ts'
import { register } from './registry.ts'
import { serve, type Caller } from './serve.ts'
import { perWorld, type Visitor } from './worlds.ts'

interface Mark {
  id: number
  account: Account
  record: object
}

const marksIn = perWorld((): Mark[] => [])
let lastId = 0

export function mark(visitor: Visitor, record: object, ...accounts: Account[]) {
  unmark(visitor, record, ...accounts)
  marksIn(visitor).push(...accounts.map((account) => ({ id: ++lastId, account, record })))
}

export const unmark = (visitor: Visitor, record: object, ...accounts: Account[]) =>
  clear(visitor, (mark) => mark.record === record && accounts.includes(mark.account))

/** The id of the caller's mark on a record, by which the app clears it */
export const markOf = (caller: Caller, record: object) =>
  marksIn(caller).find((mark) => mark.record === record && mark.account === caller.account)?.id ?? null

function clear(visitor: Visitor, isMeant: (mark: Mark) => boolean) {
  const marks = marksIn(visitor)
  marks.splice(0, marks.length, ...marks.filter((mark) => !isMeant(mark)))
}

const clearOwn = (caller: Caller, id: Id | null) =>
  clear(caller, (mark) => mark.id === Number(id) && mark.account === caller.account)

serve([fileApi.deleteRedDot, reimApi.deleteRedDot], ({ redDotId }, caller) => clearOwn(caller, redDotId))
serve(articleApi.getRemindOrgBack, ({ id }, caller) => clearOwn(caller, id))

type Find = (visitor: Visitor, id: Id) => object | undefined
const kinds = new Map<string, Find>()
const kindOf = (type: number) => `seen work of type ${type}`

/** Says what the app means where it marks work of some type as seen: 2 is cycle work, 4 a work record, 5 an incident. */
export const seenAs = (type: number, find: Find) => register(kinds, kindOf(type), find)

function see(caller: Caller, type: number, id: Id) {
  const record = kinds.get(kindOf(type))?.(caller, id)
  if (record) unmark(caller, record, caller.account)
}

serve([arrangementApi.getWorkCompele, workflowApi.redDetails, eventApi.cancelDot], (seen, caller) => {
  if ('work_id' in seen) see(caller, seen.type, seen.work_id)
  else see(caller, 5, seen.insId)
})
serve(cycleplanApi.addAllWorkComplete, ({ type, work_id }, caller) => work_id.forEach((id) => see(caller, type, id)))
