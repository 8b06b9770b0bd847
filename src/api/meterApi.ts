import { post, record, rows } from './endpoint.ts'
import type { Id, Who } from './types.ts'

/** A notice or regulation that the user must confirm to have read. */
export interface RequiredReading {
  id: Id
  /** 1 is an urgent notice, 2 a regulation. */
  type: number | string
  name: string
  begin_time: string
  org_name: string
  /** HTML. */
  content?: string | null
  popUp: boolean
}

export const Notification = record<Who & { type: number }, { cdoList?: RequiredReading[] }>(
  '/rest/v1/draloOaNoticeService/forceViewNotification',
)
export const addSeeRecord = post<{ user_id: Id; pid: Id; type: number | string }>('/rest/v1/draloOaNoticeService/addSeeRecord')
/** The kinds of repairs */
export const addSeeRecords = rows<object, { id: Id; name: string }>('/weixin/applet/repairs_subject_type')
