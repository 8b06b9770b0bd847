import { expect, test } from 'vitest'
import type { WorkArrangement } from '@/api/arrangementApi'
import { punishmentFor } from './works'

const end = '2024-05-06 18:00:00'
const fixed = { itIsPunish1: 'false', punishment: '1', punishment_reason: '工作安排超时处罚' }
const open = { itIsPunish1: 'true', punishment: '0' }
const none = { itIsPunish1: 'false', punishment: '0' }

test.each([
  ['overdue', 2, null, fixed],
  ['refused too late', 8, '2024-05-06 18:00:01', fixed],
  ['refused at the last moment', 8, end, open],
  ['handed on', 5, null, none],
])('work that was %s', (_, work_state, work_refuse_time, expected) => {
  expect(punishmentFor({ work_state, work_refuse_time, work_end_time: end } as WorkArrangement)).toEqual(expected)
})
