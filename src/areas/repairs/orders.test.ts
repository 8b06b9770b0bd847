import { expect, test, vi } from 'vitest'
import type { SendOrder } from '@/api/repairApi'
import { dispatchedSince, isPressing } from './orders'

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
