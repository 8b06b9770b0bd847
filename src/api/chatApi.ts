import { find, list, post, record } from './endpoint.ts'
import type { DataListPage, Id, ListPage, UserData, Who } from './types.ts'

// Badges and the user's menu

export interface RedDotQuery extends Who {
  uuid: string
  /** The menu ids of the tiles on show. */
  tmp: Id[]
  notice_type: '员工端'
  source: 'yuangong_home' | 'yuangong_tool'
  appType: 1
  messageType?: 4
}

/** What waits for the user. A counter that is missing or 0 shows no badge. */
export interface RedDotCounters {
  /** The first tab of the tab bar; count2 to count4 are the others. */
  count?: number
  count2?: number
  count3?: number
  count4?: number
  noticeTotal?: number
  repairToBeProcessedCount?: number
  repairTakeOrderCount?: number
  pendingReimbursementCount?: number
  reimburCount?: number
  renovationCheckCount?: number
  renoCount?: number
  cycleCount?: number
  workCount?: number
  waitStampedTotal?: number
  stampedTotal?: number
  /** Invoices to issue. */
  queryCount?: number
  /** Questions and answers. */
  huiDaCount?: number
  meetCount?: number
  patrolCount?: number
  equipmentCount?: number
  duetCount?: number
  WorkDebaCount?: number
  /** Rewards and punishments. */
  Incentive?: number
  goodSCount?: number
  wateList?: number
  prowerList?: number
  litigationEmployeeTotal?: number
  workPublicRedDot?: boolean
}

export interface AppDotCount {
  /** The number on the launcher icon. */
  zcount?: number
  paiBanredTotal?: number
  zhiBanredTotal?: number
}

export interface EmployeeMenuItem {
  id: number
  menuId: Id
  icon: string
  text: string
  /** The path of the screen that it opens. */
  url: string
  subMenu?: { text: string }[]
}

export const getEmpRedDotsCount = record<RedDotQuery, RedDotCounters>(
  '/rest/v1/draloEmployeeEndRedDotService/getEmployeeHomeRedDotsCount',
)
export const getAppDotCount = record<Who & { appType: number }, AppDotCount>(
  '/rest/v1/draloUserCenterRemindServiceImpl/getEmployeeRedDotsCount',
)
export const getEmployeeMenu = list<object, ListPage<EmployeeMenuItem>>(
  '/rest/v1/draloEmployeeSideMenuService/getEmployeeMenuIfno',
)
export const getEmployeeReloadPermissions = post('/rest/v1/draloEmployeeEndRedDotService/getEmployeeReloadPermissions')
export const appDiscoloration = find('/rest/v1/draloOaDiscolorationService/appDiscoloration')

// Messages

export interface ChatSession {
  /** The other party; 1 is the system itself. */
  userId: Id
  /** 2 is an owner, all others are employees. */
  userType: number
  userName?: string
  /** Owners need not have one. */
  userNickname?: string | null
  userHeadPortrait?: string | null
  userSex?: number | string
  /** The owner's room. */
  fromPosition?: string | null
  toPosition?: string | null
  dot?: number
  lastMessage?: string | null
  lastUpdateTime?: string
  projectName?: string
  orgName?: string
  postName?: string
}

export interface ChatSearch extends Who {
  pageIndex: number
  app: number
  result?: string
  appType?: number
  userType?: number
  /** The colleague with whom to chat. */
  user_id2?: Id
}

export interface ChatMessage {
  id: Id
  userId: Id
  userName: string
  message: string
  beginTime?: string | null
  headImg?: string | null
  /** Whether the signed-in user wrote it. */
  mineMsg: '0' | '1'
  /** Whether the time stands above it. */
  timeFlag?: boolean
}

export interface ChatHistoryQuery {
  userId: Id
  byUserId: Id
  /** The newest page is 0. */
  pageIndex: number
  recordSize: number
  appType: number
  userType: number
  fromPosition: string | null
  toPosition: string | null
  orgId: Id
}

export interface ReadMark {
  user_id: Id
  by_user_id: Id
  fromPosition?: string | null
  toPosition?: string | null
  orgId?: Id
  employeeApp?: number
}

export const getmessageList = list<{ userId: Id; appType: number; org_id: Id }, ListPage<ChatSession>>(
  '/rest/v1/draloOaSysMessageService/getDraloOaSysMessageByUserId',
)
export const getUserList = list<Who & { app: number; pageIndex: number }, ListPage<ChatSession>>(
  '/rest/v1/draloOaSysMessageService/getMessageListByUserId',
)
export const getuserList2 = list<ChatSearch, ListPage<ChatSession>>('/rest/v1/draloOaSysMessageService/getUserList')
export const getuserInfoByLogger = record<{ userId: Id }, Pick<UserData, 'userName' | 'userHeadPortrait' | 'userTel'>>(
  '/rest/v1/draloOaSysMessageService/getLoggerUserInfoByUserId',
)
export const getmessageInfoApi = list<ChatHistoryQuery, DataListPage<ChatMessage>>(
  '/rest/v1/draloOaSysMessageService/getChatRecordsWithSomeone',
  'dataList',
)
export const updateDotMessage = post<ReadMark>('/rest/v1/draloOaSysMessageService/updateDotState')
/** Deletes a message (type 1) or recalls it (type 2). */
export const deleteOrRevocation = post<{ userId?: Id; id?: Id; type: number; messageId: string }>(
  '/rest/v1/draloOaSysMessageService/deleteOrRevocation',
)
export const getMessageDotCount = post('/rest/v1/draloOaSysMessageService/getMessageDotCountByUserId')
/** Answers 1 where the user may see the department's employees. */
export const getDeptAllEmployees = record<{ user_id: Id; dept_id: Id }, { check: number }>(
  '/rest/v1/draloOaMaillistService/getDeptAllEmployees',
)
