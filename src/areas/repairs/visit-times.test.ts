/*
 * Checks the hours at which the offer changes, noon and six in the evening, and that the seven
 * days run on past the end of February.
 */
import { expect, test } from 'vitest'
import { visitTimes } from './visit-times'

const afternoon = ['13:00~18:00', '18:00~22:00']
const all = ['9:00~12:00', ...afternoon]

test.each([
  ['11:59:59', '2025-2-27', all, '2025-3-5'],
  ['12:00:00', '2025-2-27', afternoon, '2025-3-5'],
  ['17:59:59', '2025-2-27', afternoon, '2025-3-5'],
  ['18:00:00', '2025-2-28', all, '2025-3-6'],
])('at %s the first visit can be on %s at %j, the last on %s', (time, first, slots, last) => {
  // Without a zone the string is read as local time, which `getHours` goes by too.
  const days = visitTimes(new Date(`2025-02-27T${time}`))
  expect(days).toHaveLength(7)
  expect(days[0]).toMatchObject({ value: first, children: slots.map((value) => ({ value })) })
  expect(days[6]).toMatchObject({ value: last, children: all.map((value) => ({ value })) })
})
