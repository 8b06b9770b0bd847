import { post, list } from './endpoint.ts'
import type { Id, ListPage, SnapshotComment } from './types.ts'

/** A post of the feed that the staff share with owners, their families and tenants. */
export interface SnapshotPost {
  id: Id
  user_id: Id
  /** Anonymous authors have *** for names. */
  user_nickname: string | null
  publisher_name: string
  user_front_head_portrait: string | null
  /** 1 owner, 2 family, 3 tenant, 4 staff */
  publisher_role: number
  /** 1 public, 2 anonymous */
  privacy_classification: number
  proName: string
  project_id: Id
  begin_time: string
  /** 1 is a matter, 2 a repair, 3 a mood, with which nothing has to be done. */
  type_classification: number
  photo_remarks: string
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
  childList?: (Omit<SnapshotReply, 'childList'> & { by_userName: string })[] | null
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

export const clapList = list<SnapshotQuery, ListPage<SnapshotPost> & { totalNumber?: number }>(
  '/rest/v1/draloOaTakePhotosService/queryCommunityDynamic',
)
/** Likes a post (type 1) or a comment or reply (2), or no longer does. */
export const givethumbs = post<{ user_id: Id; type: 1 | 2; id: Id }>('/rest/v1/draloOaTakePhotosService/ownerAppThumbsUpShootIt')
/** The code is -1 where the user would follow themself. It comes in the answer or in its data. */
export const followList = post<
  { focus_on_people_id: Id; people_concerned_id: Id },
  { code?: number; data?: { code?: number } | null }
>('/rest/v1/draloOaPhotographFollowService/updateOrInsertDraloOaPhotographFollow')
export const commentData = post<NewComment>('/rest/v1/draloOaPhotographCommentService/addDraloOaPhotographCommentOrReply')
export const commentList = list<{ id: Id; pageIndex: number; selectUserId: Id }, ListPage<SnapshotComment>>(
  '/rest/v1/draloOaPhotographCommentService/getCommentListByPhotoId',
)
export const moreCommentList = list<{ id: Id; pageIndex: number; selectUserId: Id }, ListPage<SnapshotReply>>(
  '/rest/v1/draloOaPhotographCommentService/getChildCommentById',
)
export const deleteCommentList = post<{ id: Id }>('/rest/v1/draloOaPhotographCommentService/updateCommentInfo')
export const deleteClapList = post<{ id: Id }>('/rest/v1/draloOaTakePhotosService/updatePhotosStateById')
