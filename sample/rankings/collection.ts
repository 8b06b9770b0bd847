/** How much was collected, and how much there was to collect */
import { sumOf } from '../../src/common/money.ts'
import { chargeForFee, feesIn } from '../fees/store.ts'
import { paymentsIn } from '../payments.ts'
import type { Visitor } from '../worlds.ts'
import type { Span } from './spans.ts'

/** What the owners of a company or project had to pay for a time, and what of it has come by now */
export function collectionFor(visitor: Visitor, at: { orgId: number; projectId?: number }, { begin, end }: Span) {
  const isFor = (charge: { orgId: number; projectId?: number; begin?: string; end?: string }) =>
    charge.orgId === at.orgId &&
    (!at.projectId || charge.projectId === at.projectId) &&
    !!charge.begin &&
    charge.begin < end &&
    charge.end! >= begin
  const actual = sumOf(
    paymentsIn(visitor)
      .filter(isFor)
      .map(({ money }) => money),
  )
  const owed = feesIn(visitor)
    .filter(({ paid, state }) => !paid && state !== 'prepaid')
    .map((fee) => chargeForFee(fee, false))
    .filter(isFor)
    .map(({ money }) => money)
  const target = sumOf([actual, ...owed])
  return { actual, target, rate: percent(actual, target) }
}

export const percent = (part: number, whole: number) => (whole ? Math.round((1000 * part) / whole) / 10 : 0)
