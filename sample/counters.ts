import type { RedDotCounters } from '../src/api/chatApi.ts'
import type { Caller } from './serve.ts'

/** What is counted by itself; the other badges add these up. */
export type Counter = Exclude<keyof RedDotCounters, 'count' | 'count3' | 'workPublicRedDot'>
type Count = (caller: Caller, orgId: number) => number

const counts: Partial<Record<Counter, Count>> = {}

/** An area says how much of its own waits for somebody in a company. People whom `notify` tells ask again at once. */
export function countBy(counter: Counter, count: Count) {
  counts[counter] = count
}

/** What no area counts yet, by company */
const madeUp: Record<number, Partial<Record<Counter, number>>> = {
  12: {
    count2: 3,
    workCount: 3,
    cycleCount: 5,
    renovationCheckCount: 3,
    meetCount: 1,
    patrolCount: 1,
  },
  31: { workCount: 1, patrolCount: 2 },
}

export const countFor = (caller: Caller, orgId: number, counter: Counter) =>
  counts[counter]?.(caller, orgId) ?? madeUp[orgId]?.[counter] ?? 0
