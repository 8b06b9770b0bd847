import { expect, test, vi } from 'vitest'
import { userData } from './session'
import { authorOf, fullAuthorOf, handlingPeriod, unnamerFor } from './snapshots'

vi.stubGlobal('localStorage', { setItem() {} })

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

test('an anonymous author has no name below their post, but on their own phone', () => {
  const read = (viewer: number, privacy_classification: number, hasCommented = true) => {
    userData.value = { userId: viewer, userName: '李伟', userTel: '' }
    const unname = unnamerFor({ user_id: 7, privacy_classification })
    const comments = unname([
      ...(hasCommented ? [{ user_id: 7, userName: '林秀兰', headImg: 'hers.jpg' }] : []),
      { user_id: 8, userName: '王建军', headImg: 'his.jpg' },
    ])
    // Answers to a reply come without ids.
    const childList = [
      { userName: '林秀兰', by_userName: '王建军' },
      { userName: '王建军', by_userName: '林秀兰' },
      { userName: '陈静', by_userName: '李伟' },
    ]
    return JSON.stringify([comments, unname([{ user_id: 8, userName: '王建军', childList }])])
  }
  const shown = read(1, 2)
  expect(shown).not.toMatch(/林秀兰|hers|"user_id":7/)
  expect(shown.match(/匿名用户/g)).toHaveLength(3)
  expect(shown.match(/王建军/g)).toHaveLength(4)
  expect(shown).toContain('his.jpg')
  // Words of a third one aren't the author's, and one's own stay one's own.
  expect(shown).toContain('"userName":"","by_userName":"李伟"')
  expect(read(1, 2, false)).not.toContain('林秀兰')
  for (const named of [read(7, 2), read(1, 1)]) expect(named.match(/林秀兰/g)).toHaveLength(3)
})
