/** Unread marks: a record shows one to everybody who hasn't opened it since something happened to it. */
import { articleApi, fileApi } from '../src/api/index.ts'
import type { Id } from '../src/api/types.ts'
import type { Account } from './people.ts'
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

serve(fileApi.deleteRedDot, ({ redDotId }, caller) => clearOwn(caller, redDotId))
serve(articleApi.getRemindOrgBack, ({ id }, caller) => clearOwn(caller, id))
