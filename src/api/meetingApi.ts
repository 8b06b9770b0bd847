import { find, list, post, record } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

export interface Meeting {
  id: Id
  met_title: string
  /** 1 待开始, 2 会议准备中, 3 已取消, 4 已结束, 6 会议中 */
  met_state: number
  /** 1 周会, 2 月会, 3 总会 or 年会, 4 临时会议 */
  met_type: number
  /** 1 现场会议, 2 网络会议 */
  met_manner: number
  /** Online, the platform */
  place?: string | null
  /** When it begins, and when it ended */
  met_bag_time: string
  met_end_time?: string | null
}

/** A meeting, as lists show it */
export interface MeetingRow extends Meeting {
  /** 1 is unread. */
  dot?: number
  /** Who has called it */
  zuz_dept_name?: string | null
  zuz_post_name?: string | null
  zuz_employee_name?: string | null
  /** How long until it begins, in words */
  huiYiTimeMinute?: string | null
  /** Only in lists by sign-in state: who has called it, for which company and project, and 1 未签到, 2 已签到 */
  meet_fqr_name?: string
  orgName?: string
  proName?: string
  meet_ry_sign?: number
}

/** By view_type, meeting_inquiry and org_id, or by sign-in state */
export interface MeetingQuery {
  pageIndex: number
  meet_user_id: Id
  view_type?: 1
  /** 1 the user's own meetings, 2 those of all subordinates */
  meeting_inquiry?: 1 | 2
  org_id?: Id
  /** 1 未签到, 2 已签到 */
  meet_ry_sign?: 1 | 2
}

export interface MeetingDetail extends Meeting {
  /** Number and password of an online meeting */
  meet_code?: string | null
  /** When it was called */
  begin_time: string
  met_cont?: string | null
  /** Picture addresses, joined with commas: of the notice, and of the meeting itself */
  notify_image?: string | null
  photo?: string | null
  ryList?: MeetingOfficer[] | null
  Minute?: MeetingMinute[] | null
}

interface Person {
  dept_name?: string | null
  post_name?: string | null
  employee_name?: string | null
}

/** Who has called the meeting or takes care of it */
export interface MeetingOfficer extends Person {
  /** 1 is who has called it. */
  position_type: number
  /** 4 主持人, 5 纪要人, 7 both */
  admin_type?: number | null
}

export interface MeetingAttendee extends Person {
  /** 1 is an employee, 2 somebody from outside, with unit and name. */
  nw_type: number
  user_head_portrait?: string | null
  wb_ry_unit?: string | null
  wb_name?: string | null
}

/** An attendee, as the sign-in list shows them */
export interface MeetingSignIn extends Person {
  /** These two name the attendee when signing in. */
  ple_id: Id
  p_id: Id
  orgName?: string
  proName?: string
  /** 1 发起人, 2 参会人, 3 邀请人, 4 支持人, 5 纪要人 */
  position_type: number
  /** 1 未签到, 2 已签到 */
  meet_sign: number
  begin_time: string
  /** When they signed in */
  update_time?: string | null
}

/** Where nobody has signed in, or everybody has, that list may be missing. */
export interface SignIns {
  hasSignIn?: MeetingSignIn[] | null
  notSignIn?: MeetingSignIn[] | null
}

/** What somebody said, or what was decided */
export interface MeetingMinute extends Person {
  id: Id
  /** 1 is a statement, 2 a decision. */
  minuta_type: number
  /** The speaker. The name to show is user_name. */
  minute_man_name?: string | null
  user_name?: string | null
  begin_time: string
  /** When the meeting began */
  met_bag_time?: string
  /** The statement */
  minute_ry_minut?: string | null
  /** The decision, and its title */
  minute_ry_decis?: string | null
  decision_name?: string | null
  /** How many opinions there are on the decision. A meeting's own record has them all instead. */
  total?: number
  comments?: MeetingOpinion[] | null
}

export interface MeetingOpinion {
  /** 1 同意, 2 反对 or 拒绝, 3 弃权 */
  agree_type: number
  /** Whose it is: user_name in a meeting's own record, information in the list of a decision's opinions */
  user_name?: string
  information?: string
  begin_time: string
  minute_reply?: string | null
}

export interface NewOpinion {
  /** The meeting */
  p_id: Id
  user_id: Id
  /** 1 同意, 2 反对, 3 弃权 */
  agree_type: number
  minute_reply: string | null
  /** The decision: its id, minute_ry_decis, minute_ry_minut and decision_name */
  minute_relevancy: Id
  met_dec?: string | null
  met_min?: string | null
  dec_name?: string | null
  xuanZeType: 3
  huiFui: 1
}

/** The statements (minuta_type 1) or the decisions (2) of a meeting */
export type MinuteQuery = { minuta_type: 1; id: Id; user_id?: Id } | { minuta_type: 2; pid: Id; huiFui: 2; meet_sign: null }

/** A statement (minuta_type 1) or a decision (2) */
export interface NewMinute {
  /** The meeting */
  pid: Id
  minuta_type?: number | string
  user_id: Id
  minute_user_id: Id
  position_type: 2
  minute_minut: string | null
  /** The decision, and its title */
  reply: string | null
  minute_decis: string | null
  employee_id_list: number[]
}

export interface MeetingChange {
  id: Id
  /** 4 ends the meeting. */
  met_state?: 4
  met_cont?: string | null
  /** Names: host, who invites, and who comes from inside and outside */
  meet_zcr_name?: string | null
  meet_yqr_name?: string | null
  meet_ch_name?: string | null
  meet_wb_name?: string | null
}

/** What somebody has to pay for being late or absent */
export interface MeetingPenalty {
  id: Id
  p_id: Id
  pen_user_id: Id
  met_title: string
  /** 1 is unread. */
  dot?: number
  /** 1 迟到, 2 早退, anything else 未参会 */
  penalty_type: number
  /** In yuan. 0 is 免于处罚. */
  penalty_amount?: number | null
  late_cause?: string | null
  early_cause?: string | null
  /** Why nobody signed in */
  abnormal_reasons?: string | null
  /** Why there is nothing to pay */
  no_punish_cause?: string | null
}

// Meetings

export const MeetrinPage = list<MeetingQuery, ListPage<MeetingRow>>('/rest/v1/draloOaMeetingService/getDraloOaMeetingListPage')
export const MeetrinDetail = record<{ id: Id }, MeetingDetail>('/rest/v1/draloOaMeetingService/getDraloOaMeetBasicInformation')
/** Answers whether the user may end the meeting. */
export const mettingTypeOne = find<Who & { meet_id: Id; OperationStatus: 2 }, { data: 'true' | 'false' }>(
  '/rest/v1/draloOaMeetingService/getSponsor',
)
/** Ends the meeting. */
export const mettingType = post<{ id: Id; met_state: 4 }>('/rest/v1/draloOaMeetingService/getDraloOaEditTheMeetingInfo')
/** Has changed the meeting if it answers 0. */
export const xgMeetZtai = post<MeetingChange, number>('/rest/v1/draloOaMeetingService/updateDraloOaMeetingById')
export const shanCuMeet = post('/rest/v1/draloOaMeetingService/deleteDraloOaMeetingById')
/** Takes all photos that the meeting is to have, joined with commas. */
export const getPhoto = post<{ id: Id; photo: string }>('/rest/v1/draloOaMeetingService/updateDraloOaMeetingByIdPhoto')
/** Answers the addresses as a list, or joined with commas. */
export const checkgetPhoto = record<{ id: Id }, { photo?: string[] | string | null }>(
  '/rest/v1/draloOaMeetingService/getMeetingUploadImages',
)

// Minutes, decisions and opinions

export const inquireType = list<MinuteQuery, ListPage<MeetingMinute>>(
  '/rest/v1/draloOaMeetingMinuteService/getDraloOaMeetingMinuteCdoList',
)
export const addEmpPer = post<NewMinute>('/rest/v1/draloOaMeetingPeopleService/addEmployeeMeetPersonnel')
export const messageDelete = post('/rest/v1/draloOaMeetingMinuteService/addDraloOaMeetingMinute')
export const upDateMinute = post('/rest/v1/draloOaMeetingMinuteService/updateDraloOaMeetingMinuteById')
export const deleMinute = post('/rest/v1/draloOaMeetingMinuteService/deleteDraloOaMeetingMinuteById')
export const addAgree = post<NewOpinion>('/rest/v1/draloOaMeetingAgreeService/addDraloOaMeetingAgree')
/** The opinions on the decision that p_id names */
export const decisionOpinion = list<{ p_id: Id; minuta_type: 3; meet_sign: 2 }, ListPage<MeetingOpinion>>(
  '/rest/v1/draloOaMeetingAgreeService/getDraloOaMeetingAgreeCdoCha',
)
export const chaTong = decisionOpinion
export const meetingAgree = post('/rest/v1/draloOaMeetingAgreeService/getDraloOaMeetingAgreeListPage')

// Attendees

export const MeetringetAcquisition = list<{ p_id: Id; meet_sign: 2 }, ListPage<MeetingAttendee>>(
  '/rest/v1/draloOaMeetingService/getDraloOaMeetPersonnelInformation',
)
export const selectPeople = record<{ id: Id }, SignIns>('/rest/v1/draloOaMeetingPeopleService/getdraloOameetPeopleRenYuanXinXi')
/** Signs somebody else in: user_id is who does it. */
export const daiSignIn = post<{ ple_id: Id; p_id: Id; user_id: Id; meet_sign: 2 }>(
  '/rest/v1/draloOaMeetingPeopleService/updatePersonnelSigningCdo',
)
/** The company's employees, for the one that check_id names */
export const ryAddCha = list<
  { employee_org_id: Id; check_id: Id; metXuanType: 1 },
  ListPage<{ employee_id: Id; employee_name: string }>
>('/rest/v1/draloOaMeetingService/getDraloOaMeetOrgRyListCha')
/** Adds a host, canhuiRt, and attendees. */
export const addRyTianjia = post<{ p_id: Id; canhuiRt: Id | null; employee_id_list: number[]; meetTAdd: 1 }>(
  '/rest/v1/draloOaMeetingPeopleService/addemployeeSiadCdo',
)
export const waiBuCanAdd = post('/rest/v1/draloOaMeetingWbdwService/addDraloOaMeetingRyXinXiList')

// Penalties

export const meetPunish = list<{ meetViewType: 1; org_id: Id; pageIndex: number; pen_user_id: Id }, ListPage<MeetingPenalty>>(
  '/rest/v1/draloOaMeetingPenaltyRecordSheetService/getDraloOaMeetingPenaltyRecordSheetListPage',
)
/** Marks a penalty as read. It names the penalty's id as p_id, and its p_id as ple_id. */
export const addtPenRedDot = post<{ p_id: Id; news_user_id: Id; view_type: 2; ple_id: Id }>(
  '/rest/v1/draloOaMeetingViewNewsService/addDraloOaMeetingViewNews',
)
export const getMeetPenRedDot = post('/rest/v1/draloOaMeetingViewNewsService/getMeetRedDotsHead')
