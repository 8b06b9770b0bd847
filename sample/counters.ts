import type { AppDotCount, RedDotCounters } from '../src/api/chatApi.ts'
import type { Id } from '../src/api/types.ts'
import { register } from './registry.ts'
import type { Caller } from './serve.ts'

/** What is counted by itself; the other badges add these up. */
export type Counter = Exclude<keyof (RedDotCounters & AppDotCount), 'count' | 'count3' | 'count4' | 'zcount'>
type Count = (caller: Caller, orgId: number) => number

const counts = new Map<string, Count>()

/** An area says how much of its own waits for somebody in a company. People whom `notify` tells ask again at once. */
export const countBy = (counter: Counter, count: Count) => register(counts, counter, count)

const onTab = (menuId: Id) => `tab ${menuId}`
/** The same for a tab that needs a right, by its menu id */
export const countOnTab = (menuId: Id, count: Count) => register(counts, onTab(menuId), count)
export const countForTab = (caller: Caller, orgId: number, menuId: Id) => counts.get(onTab(menuId))?.(caller, orgId)

const onMine: Count[] = []
/** The same for what only the tiles of 我的 count */
export const countOnMine = (count: Count) => void onMine.push(count)
export const countForMine = (caller: Caller, orgId: number) => onMine.reduce((sum, count) => sum + count(caller, orgId), 0)

export const countFor = (caller: Caller, orgId: number, counter: Counter) => counts.get(counter)?.(caller, orgId) ?? 0
