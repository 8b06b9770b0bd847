import { expect, test } from 'vitest'
import type { ClockRecord } from '@/api/punchClockApi'
import { parseDate, timeText } from '@/common/dates'
import {
  isBeforeEnd,
  isInRange,
  judgeClockAndStatus,
  olderPunchWindows,
  punchState,
  punchStates,
  punchWindows,
  type PunchShown,
} from './punches'

const record = (clock_commuting: number, clock_state = 0) =>
  ({ id: clock_commuting, clock_commuting, clock_state }) as ClockRecord
const [on, off] = [record(1), record(2)]
const late = record(1, 1)

type Segment = [times: string, ...punches: ClockRecord[]]
const plain: Segment[] = [['09:00-12:00'], ['14:00-18:00']]
const night: Segment[] = [['20:00-23:30'], ['00:30-06:00']]

/** How the day stands in words: the punches of each segment, and the next one with what it would be recorded as. */
function judge(segments: Segment[], time: string, windows = punchWindows, more = {}) {
  const now = parseDate(time.length > 8 ? time : `2024-12-31 ${time}`).getTime()
  const hours = segments.map(([times, ...draloOaClockList], id) => {
    const [hour_upper, hour_lower] = times.split('-')
    return { id, hour_upper, hour_lower, draloOaClockList }
  })
  const day = { clockDay: '2024-12-31', clockState: false, draloOaFrequencyHour: hours, ...more }
  const { currentList, newClockData: next, uploadTime } = judgeClockAndStatus(day, now, windows)
  const word = ({ clock_state }: PunchShown) => punchStates[clock_state]
  const hourOf = (moment: number) => timeText(new Date(moment)).slice(0, 5)
  return [
    currentList.map(({ toWorkData, offWorkData }) => `${word(toWorkData)} ${word(offWorkData)}`).join(', '),
    next && `${Number(next.hour.id) + 1}${next.clock_commuting === 1 ? '上班' : '下班'}`,
    next && (next.opensAt ? `${hourOf(next.opensAt)}起` : next.id ? '更新' : punchStates[punchState(next, now)]),
    uploadTime && `锁到${hourOf(uploadTime)}`,
  ]
    .filter(Boolean)
    .join(' | ')
}

test.each<[string, Segment[], time: string, result: string]>([
  ['before the window', plain, '06:59', '未打卡 未打卡, 未打卡 未打卡 | 1上班 | 07:00起'],
  ['as the window opens', plain, '07:00', '未打卡 未打卡, 未打卡 未打卡 | 1上班 | 正常'],
  ['on time to the second', plain, '09:00:00', '未打卡 未打卡, 未打卡 未打卡 | 1上班 | 正常'],
  ['late', plain, '09:00:01', '未打卡 未打卡, 未打卡 未打卡 | 1上班 | 迟到'],
  ['late until the end', plain, '12:00', '未打卡 未打卡, 未打卡 未打卡 | 1上班 | 迟到'],
  ['absent after it', plain, '12:01', '旷工 旷工, 未打卡 未打卡 | 2上班 | 13:00起'],
  ['leaving early', [['09:00-12:00', on], plain[1]], '12:00', '正常 未打卡, 未打卡 未打卡 | 1下班 | 早退'],
  ['leaving on time', [['09:00-12:00', late], plain[1]], '12:59', '迟到 未打卡, 未打卡 未打卡 | 1下班 | 正常'],
  ['half-way between the segments', [['09:00-12:00', on], plain[1]], '13:00', '正常 缺卡, 未打卡 未打卡 | 2上班 | 正常'],
  ['just left', [['09:00-12:00', off, on], plain[1]], '12:29', '正常 正常, 未打卡 未打卡 | 1下班 | 更新 | 锁到12:30'],
  [
    'back after a short break',
    [['09:00-12:00', on, off], ['12:40-18:00']],
    '12:25',
    '正常 正常, 未打卡 未打卡 | 2上班 | 正常 | 锁到12:30',
  ],
  [
    'back after a break of half an hour',
    [['09:00-12:00', on, off], ['12:30-18:00']],
    '12:15',
    '正常 正常, 未打卡 未打卡 | 2上班 | 正常',
  ],
  ['half an hour after leaving', [['09:00-12:00', on, off], plain[1]], '12:30', '正常 正常, 未打卡 未打卡 | 2上班 | 13:00起'],
  ['half-way to the next morning', [['09:00-18:00', on]], '2025-01-01 01:29', '正常 未打卡 | 1下班 | 正常'],
  ['after that', [['09:00-18:00', on]], '2025-01-01 01:30', '正常 缺卡'],
  [
    'the third segment',
    [['06:00-10:00', on, off], ['11:00-15:00', on], ['16:00-20:00']],
    '15:30',
    '正常 正常, 正常 缺卡, 未打卡 未打卡 | 3上班 | 正常',
  ],
  ['hours without a leading zero', [['8:30-12:00', on, off], plain[1]], '13:55', '正常 正常, 未打卡 未打卡 | 2上班 | 正常'],
  ['the begin of a night', night, '20:10', '未打卡 未打卡, 未打卡 未打卡 | 1上班 | 迟到'],
  ['the middle of a night', [['20:00-23:30', on, off], night[1]], '2025-01-01 00:20', '正常 正常, 未打卡 未打卡 | 2上班 | 正常'],
  ['the end of a night', [['20:00-06:00', on]], '2025-01-01 05:59', '正常 未打卡 | 1下班 | 早退'],
  ['the end of a day and a night', [['08:00-08:00', on]], '2025-01-01 08:05', '正常 未打卡 | 1下班 | 正常'],
])('%s', (_, segments, time, result) => {
  expect(judge(segments, time)).toBe(result)
})

test.each<[string, Segment[], time: string, result: string]>([
  ['31 minutes before work', plain, '08:29', '未打卡 未打卡, 未打卡 未打卡 | 1上班 | 08:30起'],
  ['29 minutes before work', plain, '08:31', '未打卡 未打卡, 未打卡 未打卡 | 1上班 | 正常'],
  ['29 minutes after it', [['09:00-12:00', on], plain[1]], '12:29', '正常 未打卡, 未打卡 未打卡 | 1下班 | 正常'],
  ['31 minutes after it', [['09:00-12:00', on], plain[1]], '12:31', '正常 缺卡, 未打卡 未打卡 | 2上班 | 13:30起'],
  // The punch on work that follows must not replace the one off work.
  [
    'the next segment',
    [['09:00-12:00', on, off], ['12:40-18:00']],
    '12:25',
    '正常 正常, 未打卡 未打卡 | 2上班 | 正常 | 锁到12:30',
  ],
])('on the older screen, %s', (_, segments, time, result) => {
  expect(judge(segments, time, olderPunchWindows)).toBe(result)
})

test('a segment without punches is skipped, and so is a day of rest', () => {
  const hours = [
    { hour_upper: '09:00', hour_lower: '12:00', is_punch: 1 },
    { id: 1, hour_upper: '14:00', hour_lower: '18:00' },
  ]
  expect(judge([], '13:30', punchWindows, { draloOaFrequencyHour: hours })).toBe('休息中 休息中, 未打卡 未打卡 | 2上班 | 正常')
  expect(judge(plain, '09:00', punchWindows, { clockState: true })).toBe('休息中 休息中, 休息中 休息中')
})

test.each<[outTime: string, now: string, goesOn: boolean]>([
  ['2024-05-07 08:00', '2024-05-07 07:30', true],
  ['2024-05-07 08:00', '2024-05-07 08:30', false],
  ['2024-05-07 08:00', '2024-05-06 23:00', false],
  ['2024-05-06 08:00', '2024-05-07 07:30', true],
  ['08:00', '2024-05-07 07:30', true],
  ['08:00', '2024-05-07 08:30', false],
  ['2024-05-08', '2024-05-07 07:30', true],
  ['--', '2024-05-07 07:30', false],
])('a duty until %s goes on at %s: %s', (outTime, now, goesOn) => {
  expect(isBeforeEnd(outTime, parseDate(now))).toBe(goesOn)
})

test.each<[metres: number | undefined, range: number | string | undefined, inRange: boolean]>([
  [0, 160, true],
  [160, '160', true],
  [161, 160, false],
  [undefined, 160, false],
  [0, undefined, false],
  [0, '', false],
])('%s m away, with a range of %s', (metres, range, inRange) => {
  expect(isInRange(metres, range)).toBe(inRange)
})
