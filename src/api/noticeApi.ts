import { list, post, record } from './endpoint.ts'
import type { Id, ListPage, MenuTab, Who } from './types.ts'

export interface Notice {
  notice_name: string
}

export const getEmployeeMenuByUserInfo = post<{ menuId: Id; org_id: Id }, { data: 'true' | 'false' }>(
  '/rest/v1/draloUserCenterRemindServiceImpl/getEmployeeMenuByUserInfo',
)
/** Answers the same tabs, each with the user's right to open it. */
export const getHeadRed = list<{ list: MenuTab[]; org_id: Id; uuid: string }, ListPage<MenuTab>>(
  '/rest/v1/draloEmployeeEndRedDotService/getToggleBarBoolean',
)
export const getDraloOaNoticeListPageByCondition = list<Who & { type: number; pageIndex: number }, ListPage<Notice>>(
  '/rest/v1/draloOaNoticeService/getDraloOaNoticeListPageByCondition',
)
/** Asked without a session, while the user looks at something else. */
export const getEmployeeAppRemindIndexInfo = record<Who, { noticeCount?: number }>(
  '/rest/v1/draloOaNoticeService/getEmployeeAppRemindIndexInfo',
)
