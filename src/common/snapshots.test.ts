import { expect, test } from 'vitest'
import { handlingPeriod } from './snapshots'

test.each([
  ['2024-05-01 17:30:00', '2024-05-01 09:10至17:30'],
  ['2024-05-02 08:00:00', '2024-05-01 09:10至05-02 08:00'],
  ['2025-01-02 08:00:00', '2024-05-01 09:10至2025-01-02 08:00'],
  [null, '2024-05-01 09:10'],
])('work that ends at %s took %s', (complete_time, period) =>
  expect(handlingPeriod({ start_time: '2024-05-01 09:10:00', complete_time })).toBe(period),
)
