import { expect, test } from 'vitest'
import type { LeaveShiftMonth } from '@/api/punchClockApi'
import { chosenPeriod, numberSegments } from './leave-times'

/** Two months; each day has two segments, of which those named are chosen. */
function monthsWith(days: [month: number, day: number][], chosen: string[]): LeaveShiftMonth[] {
  const dayOf = ([months, day]: [number, number]) => ({
    years: 2024,
    months,
    days: day,
    status: false,
    selected: false,
    draloOaFrequencyHour: [
      { hour_sequence: 1, hour_upper: '08:00', hour_lower: '12:00', selected: chosen.includes(`${months}-${day} 1`) },
      { hour_sequence: 2, hour_upper: '14:00', hour_lower: '18:00', selected: chosen.includes(`${months}-${day} 2`) },
    ],
  })
  return [5, 6].map((month) => ({
    year: 2024,
    month,
    status: false,
    day: days.filter(([ofMonth]) => ofMonth === month).map(dayOf),
  }))
}

const gap = '请假时间需要连续，如请假时间不连续，请分批次申请！'
test.each<[string, [number, number][], string[], ReturnType<typeof chosenPeriod>]>([
  ['one segment', [[5, 6]], ['5-6 2'], { beginTime: '2024-05-06 14:00', endTime: '2024-05-06 18:00' }],
  [
    'over night',
    [
      [5, 6],
      [5, 7],
    ],
    ['5-6 2', '5-7 1'],
    { beginTime: '2024-05-06 14:00', endTime: '2024-05-07 12:00' },
  ],
  [
    'over the end of a month',
    [
      [5, 31],
      [6, 1],
    ],
    ['5-31 2', '6-1 1'],
    { beginTime: '2024-05-31 14:00', endTime: '2024-06-01 12:00' },
  ],
  [
    'a segment left out',
    [
      [5, 6],
      [5, 7],
    ],
    ['5-6 1', '5-7 1'],
    gap,
  ],
  [
    'a day that is not listed',
    [
      [5, 6],
      [5, 8],
    ],
    ['5-6 2', '5-8 1'],
    gap,
  ],
  [
    'a month that begins late',
    [
      [5, 31],
      [6, 2],
    ],
    ['5-31 2', '6-2 1'],
    gap,
  ],
  ['nothing', [[5, 6]], [], '请选择请假时间！'],
])('a leave of %s', (_, days, chosen, period) => {
  const months = monthsWith(days, chosen)
  numberSegments(months)
  expect(chosenPeriod(months)).toEqual(period)
})
