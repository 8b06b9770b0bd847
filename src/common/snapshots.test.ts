import { expect, test } from 'vitest'
import { authorOf, fullAuthorOf, handlingPeriod } from './snapshots'

test.each([
  ['2024-05-01 17:30:00', '2024-05-01 09:10至17:30'],
  ['2024-05-02 08:00:00', '2024-05-01 09:10至05-02 08:00'],
  ['2025-01-02 08:00:00', '2024-05-01 09:10至2025-01-02 08:00'],
  [null, '2024-05-01 09:10'],
])('work that ends at %s took %s', (complete_time, period) =>
  expect(handlingPeriod({ start_time: '2024-05-01 09:10:00', complete_time })).toBe(period),
)

test.each([
  [{ user_nickname: '阳光花园的小王子' }, '阳光花园的小...', '阳光花园的小王子'],
  [{ user_nickname: '老王' }, '老王...', '老王'],
  [{ user_nickname: null }, 'Vip1001', 'Vip1001'],
  [{ user_nickname: '***' }, '匿名用户', '匿名用户'],
  [{ user_nickname: '老王', publisher_name: '***' }, '匿名用户', '匿名用户'],
  [{ user_nickname: '老王', privacy_classification: 2 }, '匿名用户', '匿名用户'],
])('a post of %o is by %s, or %s in full', (post, short, full) => {
  expect(authorOf({ user_id: 1001, ...post })).toBe(short)
  expect(fullAuthorOf({ user_id: 1001, ...post })).toBe(full)
})
