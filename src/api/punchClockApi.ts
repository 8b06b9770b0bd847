import { list, record, submit } from './endpoint.ts'
import type { Id, ListPage, Told, Who } from './types.ts'

/** A punch, as the phone sends it and the day lists it. */
export interface ClockRecord {
  /** null for a new punch, otherwise the punch to replace */
  id: Id | null
  orgId?: Id
  user_id: Id
  /** The shift */
  frequency_id: Id
  /** The employee's assignment to the shift */
  frequency_user_id: Id
  /** The segment */
  frequency_hour_id: Id
  clock_time: string
  /** 0 正常, 1 迟到, 2 早退. The phone decides it. */
  clock_state: number
  /** 1 上班, 2 下班 */
  clock_commuting: number
  clock_year: number
  clock_month: number
  clock_day: number
}

/** The shift, with the place where to punch. */
export interface FrequencyRecord {
  id: Id
  /** How far away one may punch, in metres */
  frequency_range?: number | string
  /** Missing where the shift has no clock-in point */
  frequency_latitude?: number | string
  frequency_longitude?: number | string
}

/** A segment of the shift, in which one works without a break. */
export interface FrequencyHour {
  id: Id
  /** 08:00, when work begins */
  hour_upper: string
  /** 12:00, when it ends */
  hour_lower: string
  /** Set where the segment needs no punches. */
  is_punch?: boolean | number
  /** None, the one on work, or both, in any order */
  draloOaClockList?: ClockRecord[]
}

export interface ClockDay {
  /** 2024-05-06, the day to which all times of the segments belong */
  clockDay: string
  /** Set on a day of rest. */
  clockState: boolean | number
  /** 0 is employed. Anything else, or nothing, has left. */
  isResignation?: number | string
  /** Missing on a day without a shift */
  draloOaFrequenc?: FrequencyRecord | null
  draloOaFrequencyHour?: FrequencyHour[]
  /** Punches name the first. */
  draloOaFrequencyUser?: { id: Id }[]
}

/** The back end sends the flags false or 0; the leave chooser turns them. */
export interface LeaveShiftMonth {
  year: number
  month: number
  /** Whether its days are shown */
  status: boolean | number
  day: LeaveShiftDay[]
}

export interface LeaveShiftDay {
  years: number
  months: number
  days: number
  /** Whether its segments are shown */
  status: boolean | number
  selected: boolean | number
  draloOaFrequencyHour: LeaveShiftHour[]
}

export interface LeaveShiftHour extends Pick<FrequencyHour, 'hour_upper' | 'hour_lower'> {
  /** The number of the segment within its day */
  hour_sequence: number
  selected: boolean | number
  /** Given on the phone: segments that follow each other have numbers that do. */
  key?: number
}

/** What happened in a month: each number with the times behind it. */
export interface MonthStatistics {
  /** Days attended */
  chuqintianshu?: number
  /** Days of rest */
  xiuxitianshu?: number
  /** 迟到 */
  latNumber?: number
  latList?: { update_time: string }[]
  /** 早退 */
  earlyNumber?: number
  earlyList?: { update_time: string }[]
  /** 缺卡 */
  queka?: number
  quekaList?: { hour_Data: string }[]
  /** 旷工 */
  kuanggong?: number
  kuanggongList?: { hour_Data: string }[]
}

/** The older clock-in screen names no company. */
export const getClockDet = record<{ user_id: Id; org_id?: Id }, ClockDay>(
  '/rest/v1/draloOaClockService/getDraloOaClockListUserFrequency',
)
/** Has recorded the punch only if msg is 成功; any other is a refusal to show. */
export const punchClock = submit<ClockRecord, Told>('/rest/v1/draloOaClockService/addDraloOaClock')
export const uploadPunchClock = submit<ClockRecord, Told>('/rest/v1/draloOaClockService/updateDraloOaClockById')
export const attendStatistics = record<{ user_id: Id; clock_year: number; clock_month: number }, MonthStatistics>(
  '/rest/v1/draloOaClockService/getDraloOaClockListStatistics',
)
/** The shifts ahead. Refuses those whose post works none, and so needs no leave. */
export const getLeaveShift = list<Who, ListPage<LeaveShiftMonth>>('/rest/v1/draloOaClockService/getLeaveShift')
/** The counters of the tabs 正常打卡 and 值班打卡 */
export const getpunchcardred = record<Who, { clockRedDot: number; dutyRedDot: number }>(
  '/rest/v1/draloOaApprovalrecordService/getClockinRedDot',
)
export const getToDoCountByUserId = record<{ todoOrgId: Id }, { count: number }>('/api/sys/dralotodolist/getToDoCountByUserId')
