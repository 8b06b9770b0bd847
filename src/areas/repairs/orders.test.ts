import { beforeEach, expect, test, vi } from 'vitest'
import type { SendOrder } from '@/api/repairApi'
import { userData } from '@/common/session'
import { dispatchedSince, isPressing, isSentToUser } from './orders'

vi.stubGlobal('localStorage', { setItem() {} })

const dispatch = (sysEmpUserName: string, createTime = '2024-05-06 08:00:00') =>
  ({ sysEmpUserName, sysEmpUserTel: null, sysUserName: '张敏', createTime }) as SendOrder

test('a dispatch is new if no earlier one went to the same repairer at the same time', () => {
  const before = [dispatch('李伟')]
  const later = dispatch('李伟', '2024-05-06 09:00:00')
  expect(dispatchedSince(before, [dispatch('李伟')])).toEqual([])
  expect(dispatchedSince(before, [dispatch('李伟'), later, dispatch('王建军')])).toEqual([later, dispatch('王建军')])
  expect(dispatchedSince(null, before)).toEqual(before)
})

test.each([
  ['25分钟', true],
  ['31分钟', false],
  ['0小时30分钟', true],
  ['1小时5分钟', false],
  ['2天', false],
  ['已超时', true],
])('%s left to accept an order is pressing: %s', (left, expected) => expect(isPressing(left)).toBe(expected))

beforeEach(() => (userData.value = { userId: 2, userName: '李伟', userTel: '13800138002' }))
test.each([
  ['the user', 3, ['李伟'], true],
  ['somebody else', 3, ['王建军'], false],
  ['a post', 3, [''], true],
  ['nobody that is told', 4, [], true],
  ['nobody yet', 2, [], false],
])('whether an order sent to %s is the user’s', (_, repairsStatus, names, expected) => {
  const order = { repairsUser: { repairsStatus }, orders: names.map((name) => dispatch(name)) }
  expect(isSentToUser(order as Parameters<typeof isSentToUser>[0])).toBe(expected)
})
