import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { daysSince, findFault, lastValueOf, nextReadingDate, usageOf } from './readings'

beforeEach(() => vi.useFakeTimers({ now: new Date(2024, 4, 31, 10) }))
afterEach(() => vi.useRealTimers())

test.each([
  ['2024-01-31 10:00:00', 1, '2024-03-02'],
  ['2024-11-15 08:00:00', '3', '2025-02-15'],
  ['2024-05-06 08:00:00', 0, '2024-06-06'],
  ['2024-05-06 08:00:00', null, '2024-06-06'],
  [null, 1, '--'],
])('a meter read on %s every %s months is due on %s', (last, cycle, next) => {
  expect(nextReadingDate(last, cycle)).toBe(next)
})

test.each([
  ['2024-05-01 09:00:00', 1, { days: 30, isOverdue: false }],
  ['2024-04-30 09:00:00', 1, { days: 31, isOverdue: true }],
  ['2024-04-30 09:00:00', 2, { days: 31, isOverdue: false }],
  ['2024-05-31 16:00:00', 1, { days: -1, isOverdue: false }],
  [null, 1, { days: 0, isOverdue: false }],
])('since %s, every %s months', (last, cycle, expected) => {
  expect(daysSince(last, cycle)).toEqual(expected)
})

test('usage counts from the last reading, or from the first figure of a meter never read', () => {
  const meter = { lastMeterValue: 10, meterInitialValue: 2, meterRate: 2, price: '3.5' }
  expect(usageOf(meter, '15.5')).toEqual({ usage: 11, amount: 38.5 })
  expect(usageOf(meter, '')).toEqual({ usage: 0, amount: 0 })
  expect(usageOf({ lastMeterValue: 0, meterInitialValue: 120, price: 0 }, '121')).toEqual({ usage: 1, amount: 0 })
  expect(usageOf({ price: null }, '1')).toEqual({ usage: 1, amount: null }) // Nobody owes nothing because a price is missing.
  expect(lastValueOf({})).toBe(0)
})

test('a reading has to be there, and above the last one', () => {
  expect(['', '0', '-', '120', '120.1'].map((value) => findFault(value, 120))).toEqual([
    '本次抄表量不能为空',
    '本次抄表量不能为空',
    '本次抄表量不能为空',
    '本次抄表量必须大于上次抄表量',
    undefined,
  ])
})
