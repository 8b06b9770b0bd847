/**
 * Until cash has an area of its own, nobody can hand it over. So whoever has heard once what they have in hand counts as
 * having handed it over. That area takes the place of the line at the end.
 */
import { sumOf } from '../../src/common/money.ts'
import { countInHand } from '../leaving.ts'
import { cashTakenBy } from '../payments.ts'
import type { Account } from '../people.ts'
import { perWorld, type Visitor } from '../worlds.ts'

function untilTold(count: (visitor: Visitor, account: Account, orgId: number) => number): typeof count {
  const toldIn = perWorld(() => new Set<Account>())
  return (visitor, account, orgId) => {
    if (toldIn(visitor).has(account)) return 0
    toldIn(visitor).add(account)
    return count(visitor, account, orgId)
  }
}

const cashOf = (...[visitor, account, orgId]: Parameters<typeof cashTakenBy>) =>
  sumOf(cashTakenBy(visitor, account, orgId).map(({ money }) => money))

countInHand('cash', '现金', untilTold(cashOf))
