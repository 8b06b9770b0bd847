import { expect, test } from 'vitest'
import type { AttendanceRequest } from '@/api/articleApi'
import { daysOf } from './requests'

const leave = (leave_begin_time: string, leave_end_time: string) =>
  daysOf({ leave_begin_time, leave_end_time } as AttendanceRequest)

test('leave has one chip for each calendar day', () => {
  expect(leave('2024-05-30 14:00:00', '2024-06-02 12:00:00')).toEqual(['30日(周四)', '31日(周五)', '1日(周六)', '2日(周日)'])
  expect(leave('2024-05-20 08:00:00', '2024-08-25 18:00:00')).toHaveLength(98)
})
