import { post } from './endpoint.ts'
import type { Id } from './types.ts'

/** A violation by a colleague or an owner */
export interface UserReportForm {
  /** Who reports it, under both names */
  user_id: Id
  report_init_id: Id
  /** Who is reported */
  report_cover_id: Id
  /** 1 色情低俗, 2 辱骂我或他人, 3 违法违规, 4 非法广告, 5 其他: joined with commas, or an empty list */
  report_type: string | []
  report_reason: string | null
  /** Picture addresses, joined with commas */
  report_images: string
  report_upf: '员工端'
  report_gy: 2
}

export const reportAdd = post<UserReportForm>('/rest/v1/draloOaReportService/addDraloOaReport')
export const reportList = post('/rest/v1/draloOaReportService/getDraloOaReportListPageByCondition')
