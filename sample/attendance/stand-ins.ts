/**
 * Until goods and cash have areas of their own, nobody can hand them over. So whoever has heard once what they have in
 * hand counts as having handed it over. Those areas take the place of the two lines at the end.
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

countInHand(
  'goods',
  '物品',
  untilTold((_, account) => (account === 'repairer' ? 3 : 0)),
)
countInHand('cash', '现金', untilTold(cashOf))
