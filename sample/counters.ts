import type { AppDotCount, RedDotCounters } from '../src/api/chatApi.ts'
import { register } from './registry.ts'
import type { Caller } from './serve.ts'

/** What is counted by itself; the other badges add these up. */
export type Counter = Exclude<keyof (RedDotCounters & AppDotCount), 'count' | 'count3' | 'zcount'>
type Count = (caller: Caller, orgId: number) => number

const counts = new Map<string, Count>()

/** An area says how much of its own waits for somebody in a company. People whom `notify` tells ask again at once. */
export const countBy = (counter: Counter, count: Count) => register(counts, counter, count)

export const countFor = (caller: Caller, orgId: number, counter: Counter) => counts.get(counter)?.(caller, orgId) ?? 0
