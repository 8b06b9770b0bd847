/** The shift plan: who works to it, and on which days they rest. */
import { dayFromNow } from '../dates.ts'
import type { Account } from '../people.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export const worksShifts = (account: Account) => account !== 'head'

const key = (account: Account, day: string) => `${account} ${day}`
/** Days of rest that became working days, and the other way round */
const movedDaysIn = perWorld(() => new Set<string>())

/** Everybody rests every seventh day, yesterday and again in six days, unless they have moved it. */
export const isRestDay = (visitor: Visitor, account: Account, days: number) =>
  ((days + 1) % 7 === 0) !== movedDaysIn(visitor).has(key(account, dayFromNow(days)))

/** Makes a working day one of rest, or the other way round. */
export function turnDay(visitor: Visitor, account: Account, day: string) {
  const moved = movedDaysIn(visitor)
  if (!moved.delete(key(account, day))) moved.add(key(account, day))
}
