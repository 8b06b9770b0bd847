import { expect, test } from 'vitest'
import type { PlanWindow } from '@/api/cycleplanApi'
import { columnsOf, emptyWindows, isComplete, missingBefore, refusalOf, textOf, withChoice, type Field } from './windows'

const [day, week, month, quarter, year] = [0, 1, 2, 3, 4]
const window = (more: Partial<PlanWindow>): PlanWindow => ({ ...emptyWindows(1)[0]!, ...more })
const isTaken = (period: number, windows: PlanWindow[], index: number, field: Field, value: string | number) =>
  refusalOf(period, windows, index, field, value) === undefined

const morning = [window({ startTime: '08:30', endTime: '10:00' }), ...emptyWindows(1)]
const wednesday = [window({ startTime: 3, endTime: 3 }), ...emptyWindows(1)]
const september = [window({ startMonth: '9', startTime: '2', endMonth: '9', endTime: '20' }), ...emptyWindows(1)]
const inYear = (startMonth: string, startTime: string | null = null) => [september[0]!, window({ startMonth, startTime })]

test.each<[string, boolean, Parameters<typeof isTaken>]>([
  ['a day window that ends as it starts', false, [day, morning, 0, 'endTime', '08:30']],
  ['a day window that passes midnight', false, [day, morning, 0, 'endTime', '06:00']],
  ['a second one at the end of the first', false, [day, morning, 1, 'startTime', '10:00']],
  ['a second one after the first', true, [day, morning, 1, 'startTime', '10:15']],
  ['a single weekday', true, [week, wednesday, 0, 'endTime', 3]],
  ['the same weekday again', false, [week, wednesday, 1, 'startTime', 3]],
  ['a month from the 9th to the 10th', true, [month, [window({ startTime: '9' })], 0, 'endTime', '10']],
  [
    'the second month before the first in a quarter',
    false,
    [quarter, [window({ startMonth: 2, startTime: '1' })], 0, 'endMonth', 1],
  ],
  ['October after September', true, [year, september, 1, 'startMonth', '10']],
  ['any day in October', true, [year, inYear('10'), 1, 'startTime', '1']],
  ['September again', true, [year, september, 1, 'startMonth', '9']],
  ['a day in September that is taken', false, [year, inYear('9'), 1, 'startTime', '20']],
  ['August after September', false, [year, september, 1, 'startMonth', '8']],
  [
    'an end before the start in the same month',
    false,
    [year, inYear('9', '25').map((one) => ({ ...one, endMonth: '9' })), 1, 'endTime', '24'],
  ],
])('%s: %s', (_, expected, choice) => expect(isTaken(...choice)).toBe(expected))

test('a refusal names the windows', () => {
  expect(refusalOf(day, morning, 1, 'startTime', '09:00')).toBe('2次循环的开始时间不能小于等于1次循环的结束时间')
  expect(refusalOf(day, morning, 0, 'endTime', '08:30')).toBe('1次循环的结束时间不能小于等于1次循环的开始时间')
  expect(refusalOf(week, wednesday, 0, 'endTime', 2)).toBe('1次循环的结束时间不能小于1次循环的开始时间')
})

test('windows are filled in order, and a new choice empties what follows', () => {
  const full = [1, 3, 5].map((weekday, name) => ({ ...window({ startTime: weekday, endTime: weekday }), name }))
  expect(withChoice(full, 1, 'startTime', 4)).toEqual([full[0], { ...full[1], startTime: 4, endTime: null }, emptyWindows(3)[2]])
  expect(withChoice(full, 0, 'endTime', 2).map(({ endTime }) => endTime)).toEqual([2, null, null])
  expect(missingBefore(emptyWindows(2), 1, 'start')).toBe('请先完善第1次循环')
  expect(missingBefore(emptyWindows(2), 0, 'end')).toBe('请先选择第1次开始时间')
  expect(missingBefore(full, 1, 'start')).toBeUndefined()
})

test('a month without its day is incomplete', () => {
  const half = window({ startMonth: 1, startTime: '3', endMonth: 2 })
  expect(textOf(quarter, half, 'end')).toBe('本季度第2月 号')
  expect(isComplete(quarter, half)).toBe(false)
  expect(isComplete(quarter, { ...half, endTime: '1' })).toBe(true)
  expect(isComplete(week, wednesday[0]!)).toBe(true)
})

test('weekdays are numbers, days are texts', () => {
  expect(columnsOf(week, 'startTime')[0]![6]).toEqual({ text: '周日', value: 7 })
  expect(columnsOf(month, 'startTime')[0]!.at(-1)).toEqual({ text: '28', value: '28' })
})
