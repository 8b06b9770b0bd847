import { post, list, record } from './endpoint.ts'
import type { Id, SnapshotComment } from './types.ts'

/** A post of the feed that the staff share with owners, their families and tenants. */
export interface SnapshotPost {
  id: Id
  user_id: Id
  /** Anonymous authors have *** for names. */
  user_nickname?: string | null
  publisher_name: string
  user_front_head_portrait: string | null
  /** The same, as some records have it that open the author's page */
  user_head_portrait?: string | null
  /** 1 owner, 2 family, 3 tenant, 4 staff */
  publisher_role: number
  /** 1 public, 2 anonymous */
  privacy_classification: number
  proName: string
  project_id: Id
  begin_time: string
  /** 1 is a matter, 2 a repair, 3 a mood, with which nothing has to be done. */
  type_classification: number
  photo_remarks: string | null
  /** All pictures, joined with commas; the three fields below have them one by one. */
  firstPhoto: string | null
  first_photo: string | null
  second_photo: string | null
  the_third_photo: string | null
  building_location: string | null
  building_number: string | null
  latitude: number | string | null
  longitude: number | string | null
  /** How far the staff are with a matter or repair, from 1 to 6. */
  problem_status: number | null
  recordCdo: SnapshotHandling
  comment_count: number
  click_fabulous_count: number
  /** 1 where the user likes it. */
  sfClick: number
}

/** Who has taken care of a snapshot, all null while nobody has. */
export interface SnapshotHandling {
  take_orders_name: string | null
  employee_org_dept_name: string | null
  employee_org_post_name: string | null
  start_time: string | null
  complete_time: string | null
  complete_content: string | null
  /** Picture addresses, joined with commas. */
  complete_image: string | null
}

export interface SnapshotQuery {
  pageIndex: number
  /** The signed-in user, whose likes the rows show. */
  selectUserId: Id
  /** Whose posts */
  user_id?: Id
  /** One post alone */
  id?: Id
  project_id?: Id | null
  /** 1 asks for posts of those whom the user follows. */
  myConcern?: 1 | null
  /** A point in the city whose posts are wanted */
  longitude?: number | null
  latitude?: number | null
}

export interface SnapshotReply {
  id: Id
  user_id: Id
  headImg: string | null
  userName: string
  begin_time: string
  comment_content: string
  sfClick: number | boolean
  click_fabulous_count: number
  /** What was replied to it, and to whom */
  childList?: (Omit<SnapshotReply, 'childList' | 'user_id'> & { by_userName: string })[] | null
}

export interface NewComment {
  /** The post */
  id: Id
  user_id: Id
  /** The author of the post, for replies as well */
  by_user_id: Id
  text: string
  /** The comment or reply that is answered */
  comment_id?: Id
  /** Who is called by @. */
  mentionUserIds?: Id[]
}

/** A mood that the user shares with an estate, or with all estates of a company */
export interface NewSnapshot {
  user_id: Id
  photo_remarks: string | null
  first_photo: string | null
  second_photo: string | null
  the_third_photo: string | null
  pro_id?: Id
  org_id?: Id
  longitude: number | null
  latitude: number | null
  type_classification: 3
  privacy_classification: 1
  publisher_role: 4
  building_location: null
  positioning_position: null
}

/** What the staff have done about a snapshot */
export interface HandlingHistory {
  publishInfo?: {
    photo_remarks: string | null
    building_number?: string | null
    begin_time: string
    first_photo?: string | null
    second_photo?: string | null
    the_third_photo?: string | null
  } | null
  /** The task as it was dispatched */
  taskInfo?: {
    userName?: string | null
    processing_details?: string | null
    create_time?: string | null
    details_first_photo?: string | null
  } | null
  /** Who has taken it, null before it is dispatched */
  dispatchList?: HandlingReport[] | null
}

export interface HandlingReport {
  userName: string
  end_of_personal_task?: string | null
  end_time?: string | null
  end_of_personal_first_photo?: string | null
  end_of_personal_second_photo?: string | null
  end_of_personal_the_third_photo?: string | null
}

/** Somebody has answered the user, called them, or liked something of theirs. */
export interface InteractionMessage {
  /** Above 0 is unread. */
  remindId?: number | null
  /** The post: its id, author, text and handling */
  questionId: Id
  questionUserAvatar?: string | null
  questionUserName?: string | null
  questionTitle?: string | null
  /** 1 客服待接单, 2 客服待派单, 3 处理人待接单, 4 待维修, 5 维修中, 6 and 0 已完成 */
  questionStatus?: number | null
  /** 1 心情, 2 报事, 3 报修: not the codes of type_classification */
  photographType?: number | string | null
  /** 0 评论, 1 回复, 2 @我, 3 点赞 */
  interactiveType: number
  interactiveTime?: string | null
  /** The comment, if it is about one */
  replyId?: Id | null
  replyContent?: string | null
  /** Who has done it */
  replyUserId: Id
  replyUserName?: string | null
}

/** Somebody to call by @ */
export interface MentionCandidate {
  userId: Id
  userNickname: string
  userFrontHeadPortrait?: string | null
}

export const clapList = list<SnapshotQuery, { datalist: SnapshotPost[]; totalNumber?: number }>(
  '/rest/v1/draloOaTakePhotosService/queryCommunityDynamic',
)
export const clapListUser = post('/rest/v1/draloOaTakePhotosService/queryMyTakePhotos')
/** Has published the post if it answers code 200. */
export const addData = post<NewSnapshot, { code?: number }>('/rest/v1/draloOaTakePhotosService/addDraloOaTakePhotos')
/** Likes a post (type 1) or a comment or reply (2), or no longer does. */
export const givethumbs = post<{ user_id: Id; type: 1 | 2; id: Id }>('/rest/v1/draloOaTakePhotosService/ownerAppThumbsUpShootIt')
/** The code is -1 where the user would follow themself. It comes in the answer or in its data. */
export const followList = post<
  { focus_on_people_id: Id; people_concerned_id: Id },
  { code?: number; data?: { code?: number } | null }
>('/rest/v1/draloOaPhotographFollowService/updateOrInsertDraloOaPhotographFollow')
export const followListData = post('/rest/v1/draloOaPhotographFollowService/queryNicknameListByPeopleConcernedId')
export const commentData = post<NewComment>('/rest/v1/draloOaPhotographCommentService/addDraloOaPhotographCommentOrReply')
export const commentList = list<{ id: Id; pageIndex: number; selectUserId: Id }, { datalist: SnapshotComment[] }>(
  '/rest/v1/draloOaPhotographCommentService/getCommentListByPhotoId',
)
export const moreCommentList = list<
  { id: Id; pageIndex: number; selectUserId: Id },
  { datalist: SnapshotReply[]; isEndPage?: boolean }
>('/rest/v1/draloOaPhotographCommentService/getChildCommentById')
export const deleteCommentList = post<{ id: Id }>('/rest/v1/draloOaPhotographCommentService/updateCommentInfo')
export const deleteClapList = post<{ id: Id }>('/rest/v1/draloOaTakePhotosService/updatePhotosStateById')
export const deleteClapData = record<{ id: Id }, HandlingHistory>('/rest/v1/draloOaTakePhotosService/getPhotosDisposeInfoById')
/** The messages to whoever is signed in, with the number of unread ones */
export const clapMessageList = record<
  { pagesize: 10; pageno: number },
  { dralo_portal_interactive_message_list?: { all?: InteractionMessage[] | null } | null; redDotTotalCount?: number }
>('/api/portal/dralo_portal_interactive_message_photograph_list')
/** Marks the user's messages about a post as read. */
export const clearRedDot = post<{ questionId: Id }>('/api/portal/photograph_clear_red_dot')
/** Some answers have the rows one list deeper. */
export const searchUsersByNickname = list<{ nickname: string }, { datalist: (MentionCandidate | MentionCandidate[])[] }>(
  '/rest/v1/draloSysUserCommentServiceImpl/search_users_by_nickname',
)
