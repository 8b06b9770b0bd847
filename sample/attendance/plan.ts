/** The shift plan: who works to it, when, and on which days they rest. */
import { same } from '../common.ts'
import { dayFromNow } from '../dates.ts'
import { personOf, type Account } from '../people.ts'
import { perWorld, type Visitor } from '../worlds.ts'

/** The segments of every working day. Today's lie around the present. */
export const hours = [
  { id: 701, hour_upper: '08:00', hour_lower: '12:00' },
  { id: 702, hour_upper: '14:00', hour_lower: '18:00' },
]

/** The head comes and goes as he likes, and so does everybody in a second company. */
export const worksShifts = (account: Account, orgId?: unknown) =>
  account !== 'head' && (!orgId || same(personOf(account).posts[0].orgId, orgId))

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
