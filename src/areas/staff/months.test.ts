import { expect, test } from 'vitest'
import { parseDate } from '@/common/dates'
import { monthsBefore, monthText } from './months'

test.each([
  ['2026-05-31 00:00:00', '2026-02-28 00:00:00'],
  ['2028-05-31 18:30:00', '2028-02-29 18:30:00'],
  ['2026-01-15 08:00:00', '2025-10-15 08:00:00'],
])('three months before %s is %s', (date, earlier) => {
  expect(monthsBefore(parseDate(date), 3)).toEqual(parseDate(earlier))
})

test('a month in words', () => {
  expect(['2023-05', '2023-12', '', null].map(monthText)).toEqual(['2023年5月', '2023年12月', '--', '--'])
})
