import { beforeEach, expect, test, vi } from 'vitest'
import type { PatrolPoint } from '@/api/patrolApi'
import { findNear, useBackgroundRule } from './near'

const metre = 1 / 111_319.49
const point = (id: number, north: number) => ({ id, lat: String(40 + north * metre), lng: '111' }) as PatrolPoint
const at = (north: number, accuracy = 10) => ({ latitude: 40 + north * metre, longitude: 111, accuracy })
const [first, second] = [point(1, 0), point(2, 50)]

test.each([
  ['29.9 m away', at(-29.9), 1],
  ['31 m away', at(-31), undefined],
  ['as near to both', at(25), 1],
  ['nearer to the second', at(26), 2],
  ['unsure by 30 m', at(0, 30), 1],
  ['unsure by 31 m', at(0, 31), undefined],
])('%s', (_, fix, id) => {
  expect(findNear([first, second], fix)?.point.id).toBe(id)
})

beforeEach(() => void vi.useFakeTimers())

/** Walks past some places, and tells at which points that was. */
function walk(fixes: ReturnType<typeof at>[], take = useBackgroundRule()) {
  return fixes.map((fix) => take(fix, [first, second]).reached?.id)
}
const warmUp = [at(-100), at(-80)]

test('in the background, the second position in a row beside a point counts', () => {
  expect(walk([at(-20), at(-10), at(0), at(10)])).toEqual([undefined, undefined, undefined, 1])
  expect(walk([...warmUp, at(0), at(40), at(50)])).toEqual([undefined, undefined, undefined, undefined, 2])
  expect(walk([...warmUp, at(0), at(-60), at(0), at(10)]).at(-1)).toBe(1)
  expect(walk([...warmUp, at(0), at(-60), at(0)]).at(-1)).toBeUndefined()
  expect(walk([...warmUp, at(0), at(20, 40), at(10)]).at(-1)).toBe(1)
})

test('who stands still, or is told of from far off, is nowhere new', () => {
  const take = useBackgroundRule()
  expect(take(at(0, 51), []).counts).toBe(false)
  expect(take(at(0, 50), []).counts).toBe(true)
  expect(take(at(4), []).counts).toBe(false)
  expect(take(at(6), []).counts).toBe(true)
})

test('ten seconds lie between two points', () => {
  const take = useBackgroundRule()
  expect(walk([...warmUp, at(0), at(10)], take).at(-1)).toBe(1)
  expect(walk([at(40), at(50), at(60)], take)).toEqual([undefined, undefined, undefined])
  vi.advanceTimersByTime(10_000)
  expect(walk([at(50), at(60)], take)).toEqual([undefined, 2])
})
