/** How each segment of the day stands, and which punch comes next. */
import type { ClockDay, ClockRecord, FrequencyHour } from '@/api/punchClockApi'
import { parseDate } from '@/common/dates'

/** By clock_state. The back end records the first three; the others stand where there is no punch. */
export const punchStates = ['正常', '迟到', '早退', '缺卡', '旷工', '未打卡', '休息中']
const [missing, absent, open, resting] = [3, 4, 5, 6].map((clock_state) => ({ clock_state }))

export type PunchShown = Pick<ClockRecord, 'clock_state'> & Partial<ClockRecord>

interface SegmentPunches {
  hour: FrequencyHour
  toWorkData: PunchShown
  offWorkData: PunchShown
}

interface NextPunch {
  hour: FrequencyHour
  /** 1 上班, 2 下班 */
  clock_commuting: 1 | 2
  /** When the work begins or ends that is punched */
  rangeTime: number
  /** Set while it is too early */
  opensAt?: number
  /** Set where the punch is recorded already, and would be replaced */
  id?: ClockRecord['id']
}

/** When a segment can first be punched on, and until when it can be punched off */
export interface PunchWindows {
  opens(begin: number, endBefore?: number): number
  closes(end: number, beginAfter: number): number
}

const halfHour = 30 * 60_000
const halfWay = (from: number, to: number) => (from + to) / 2

export const punchWindows: PunchWindows = {
  opens: (begin, endBefore) => (endBefore === undefined ? begin - 4 * halfHour : halfWay(endBefore, begin)),
  closes: halfWay,
}

export const olderPunchWindows: PunchWindows = {
  opens: (begin) => begin - halfHour,
  closes: (end) => end + halfHour,
}

export function judgeClockAndStatus(day: ClockDay, now: number, { opens, closes }: PunchWindows) {
  let newClockData: NextPunch | undefined
  /** Until when the punch off work that was made last can be replaced */
  let uploadTime: number | undefined

  const currentList = timesOf(day).map(({ hour, begin, end }, index, times): SegmentPunches => {
    const onWork: NextPunch = { hour, clock_commuting: 1, rangeTime: begin }
    const offWork: NextPunch = { hour, clock_commuting: 2, rangeTime: end }
    const both = (punch: PunchShown) => ({ hour, toWorkData: punch, offWorkData: punch })

    if (Number(day.clockState) || Number(hour.is_punch)) return both(resting)

    const [first, second, ...more] = hour.draloOaClockList ?? []
    if (first && second && !more.length) {
      const [toWorkData, offWorkData] = Number(first.clock_commuting) === 1 ? [first, second] : [second, first]
      if (now < end + halfHour) {
        newClockData = { ...offWork, id: offWorkData.id }
        uploadTime = end + halfHour
      }
      return { hour, toWorkData, offWorkData }
    }
    if (first) {
      const canLeave = now < closes(end, times[index + 1]?.begin ?? nextBegin(day, end, times[0].hour))
      if (canLeave) newClockData = offWork
      return { hour, toWorkData: first, offWorkData: canLeave ? open : missing }
    }
    if (now > end) return both(absent)
    const opensAt = opens(begin, times[index - 1]?.end)
    if (now >= opensAt) {
      newClockData = onWork
      // After a short break, waiting for the end of that time would make people late.
      if (uploadTime && begin <= uploadTime) uploadTime = undefined
    } else {
      newClockData ??= { ...onWork, opensAt }
    }
    return both(open)
  })
  return { currentList, newClockData, uploadTime }
}

/** The punch's clock_state, if it is made now. The record knows seconds: at 09:00:00 nobody is late yet. */
export function punchState({ clock_commuting, rangeTime }: NextPunch, now: number): number {
  if (clock_commuting === 1) return now < rangeTime + 1000 ? 0 : 1
  return now > rangeTime ? 0 : 2
}

/**
 * A night's segments go on after midnight, so each time is the first one of its hour after the time before it. A segment
 * without its hours is none.
 */
function timesOf({ clockDay, draloOaFrequencyHour }: ClockDay) {
  let before = 0
  const hours = draloOaFrequencyHour?.filter(({ hour_upper, hour_lower }) => clockDay && hour_upper && hour_lower)
  return (hours ?? []).map((hour) => {
    const begin = firstAfter(before, clockDay, hour.hour_upper)
    before = begin
    return { hour, begin, end: firstAfter(begin, clockDay, hour.hour_lower) }
  })
}

/** When the next day's work begins, taken to be as early as this day's. */
const nextBegin = ({ clockDay }: ClockDay, end: number, { hour_upper }: FrequencyHour) => firstAfter(end, clockDay, hour_upper)

/** The first time after another, on the given day or later, at which the clock shows the hour. */
function firstAfter(moment: number, date: string, hour: string): number {
  const [year, month, day] = date.split('-').map(Number)
  const [hours, minutes] = hour.split(':').map(Number)
  const time = new Date(year, month - 1, day, hours, minutes)
  while (time.getTime() <= moment) time.setDate(time.getDate() + 1)
  return time.getTime()
}

/** Whether a duty still goes on today. Its end counts by the hour alone, whatever the date beside it. */
export function isBeforeEnd(outTime: string, now: Date): boolean {
  const [, hours, minutes] = outTime.match(/(\d{1,2}):(\d{1,2})/) ?? []
  const end = hours ? new Date(now).setHours(Number(hours), Number(minutes), 0, 0) : parseDate(outTime).getTime()
  return now.getTime() < end
}

/** Nobody is in range of a place without one, nor while their distance isn't known. */
export function isInRange(metres: number | undefined, range: number | string | null | undefined): boolean {
  return metres !== undefined && !!range && metres <= Number(range)
}
