import { post, record } from './endpoint.ts'
import type { Id, Told } from './types.ts'

/** A punch of a duty: clock_state 0 is 正常, anything else 迟到 on duty and 早退 off duty. */
export interface DutyPunch {
  clock_time: string
  clock_state: number
}

/** The duty of the day, with the place where to punch. */
export interface Duty {
  id: Id
  beonduty_id: Id
  /** 2024-05-06 08:00 */
  goTime: string
  outTime: string
  /** Missing until punched */
  goTimeInfo?: DutyPunch | null
  outTimeInfo?: DutyPunch | null
  /** Missing where the duty has no clock-in point */
  latitude?: number | string
  longitude?: number | string
  /** How far away one may punch, in metres. Only the older duty screen minds it. */
  beonduty_range: number | string
}

/** What the older duty screen sends: the whole duty as it holds it, and when it was punched. */
export interface OlderDutyPunch {
  clockData: Omit<Duty, 'goTimeInfo' | 'outTimeInfo'> & {
    goTimeStr: string
    outTimeStr: string
    goClockInfo?: DutyPunch | null
    outClockInfo?: DutyPunch | null
    clockTime: string
    user_id: Id
  }
  /** Minutes until the duty begins, negative afterwards */
  goAndNowCha: number
  clock_year: number
  clock_month: number
  clock_day: number
}

/** What was recorded, if msg is 成功; any other is a refusal to show. */
export interface DutyPunchResult extends Told {
  /** 1 上班, 2 下班 */
  clock_commuting?: number
  /** 0 正常, 1 迟到, 2 早退 */
  clock_state?: number
}

/** Answers whetherDuty 2 alone on a day without a duty. The older duty screen names no company. */
export const getDutyClockDet = record<{ user_id: Id; orgId?: Id }, { whetherDuty: number } & Partial<Duty>>(
  '/rest/v1/draloOaBeondutyClockService/getEmployeeBeondutyClockByUserId',
)
/** Records whichever punch comes next. */
export const punchBeondutyClock = post<{ id: Id } | OlderDutyPunch, DutyPunchResult>(
  '/rest/v1/draloOaBeondutyClockService/addBeondutyClockRecord',
)
export { uploadPunchClock } from './punchClockApi.ts'
export { attendStatistics } from './punchClockApi.ts'
