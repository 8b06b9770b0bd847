import { post, list, record } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** What was seen in a public area, with the order to the employee who takes care of it. */
export interface PublicAreaTask {
  /** The order: what the handler's decisions name. */
  record_id: Id
  /** The snapshot: what likes and comments name. */
  id: Id
  photo_id: Id
  /** 3 dispatched to the handler, 4 accepted, 5 started, 6 completed */
  problem_status: number
  /** 1 is a matter, 2 a repair. */
  type_classification: number
  photo_remarks: string
  photoList: string[]
  begin_time: string
  /** Missing where the snapshot has no place. */
  building_location: string | null
  latitude: number | string | null
  longitude: number | string | null
  project_name: string
  building_number: string
  user_id: Id
  /** The author's name as lists show it. */
  user_names: string
  /** Name and number of the author, to be shown only once the look-up has been recorded. */
  user_name: string
  user_tel: string
  user_head_portrait: string | null
  room_id: Id | null
  /** 1 owner, 2 family, 3 tenant, 4 staff */
  publisher_role: number
  /** 1 public, 2 anonymous */
  privacy_classification: number
  comment_count: number
  click_fabulous_count: number
  sfClick: number
  send_orders_name: string
  send_orders_time: string | null
  /** The handler */
  take_orders_name: string
  employee_org_dept_name: string
  employee_org_post_name: string
  start_time: string | null
  complete_time: string | null
  complete_content: string | null
  /** Picture addresses, joined with commas. */
  complete_image: string | null
  re_update_time: string | null
}

export interface PublicAreaTaskQuery {
  type: 'app'
  pageIndex: number
  /** The handler */
  take_orders: Id
  problem_status: '3,4,5,6'
  project_id: Id | null
  user_id: Id
}

/** The handler accepts (2), starts (6) or refuses (3) what id, the record_id of the task, names. */
export type PublicAreaDecision =
  { id: Id; take_orders_state: 2 | 6 } | { id: Id; take_orders_state: 3; refused_content: string; refused_image: '' }

/** The flags are 1 or 0. What owners see needs a photo. */
export interface PublicAreaCompletion {
  photo_id: Id
  /** The record_id of the task */
  id: Id
  take_orders_state: 5
  complete_content: string | null
  /** Up to three picture addresses, joined with commas. */
  complete_image: string
  /** To the handler's superiors */
  report: number
  /** To the owners */
  publicity: number
  /** To the owners, as an example of good (record_civilization 1) or bad (0) behaviour */
  record_civilization_type: number
  record_civilization: number
}

/** Somebody who writes snapshots, as their homepage shows them. */
export interface SnapshotAuthor {
  userId: Id
  userName: string
  nickName?: string | null
  headImg?: string | null
  /** 2 is a woman. */
  sex: number | null
  age: number | null
  /** How many follow this user, and how many this user follows. */
  vermicelliCount: number
  concernCount: number
  /** Whether the signed-in user follows this one. */
  concernFlag?: number | boolean
  /** 1 owner, 2 family, 3 tenant, 4 staff */
  publisher_role: number
  school?: string | null
  introduction?: string | null
}

export interface SnapshotLiker {
  img: string | null
  user_name: string
  user_id: Id
}

export interface FoundItem {
  goods_title: string
  goods_describe: string
  /** Picture addresses, joined with commas. */
  goods_images: string
  /** 1 once its owner has collected it. */
  is_receive: number
  pick_time: string
  pick_address: string
  contact_person: string
  contact_phone: string
  project_name: string
  begin_time: string
}

export const lostArticle = list<
  Who & { pageIndex: number; project_id: Id | null; is_receive: number | null },
  ListPage<FoundItem>
>('/rest/v1/draloLostFoundService/getDraloLostFoundListPageByCondition')
export { clapList as casuallyList } from './clapApi.ts'
export const casuallyListmy = post('/rest/v1/draloOaTakePhotosService/getMyMissionTakePhotosListPage')
export const handleId = post<{ id: Id }>('/rest/v1/draloOaTakePhotosService/receivingSheetProcessing')
export const giveList = list<{ id: Id; selectType: 1; pageIndex: number }, ListPage<SnapshotLiker>>(
  '/rest/v1/draloOaTakePhotosService/getPhotoUserLikeItById',
)
export { followList } from './clapApi.ts'
export { deleteClapList } from './clapApi.ts'
export { commentList } from './clapApi.ts'
export { commentData } from './clapApi.ts'
export const eddData = post<PublicAreaCompletion>(
  '/rest/v1/draloOaTakePhotosOrderRecordService/updateDraloOaTakePhotosOrderRecordById',
)
export const userData = record<{ user_id: Id }, SnapshotAuthor>('/rest/v1/draloOaTakePhotosService/getUserInfoByPhoto')
export const pendList = list<PublicAreaTaskQuery, ListPage<PublicAreaTask>>(
  '/rest/v1/draloOaTakePhotosOrderRecordService/getDraloOaTakePhotosOrderRecordListPageByCondition',
)
export const confirmOrder = post<PublicAreaDecision>(
  '/rest/v1/draloOaTakePhotosOrderRecordService/updateDraloOaTakePhotosOrderRecordById',
)
