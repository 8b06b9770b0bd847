/**
 * Until goods have an area of their own, nobody can hand them over. So whoever has heard once what they have in hand counts as
 * having handed it over. That area takes the place of the line at the end.
 */
import { countInHand } from '../leaving.ts'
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

countInHand(
  'goods',
  '物品',
  untilTold((_, account) => (account === 'repairer' ? 3 : 0)),
)
