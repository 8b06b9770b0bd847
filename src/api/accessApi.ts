import { post, list } from './endpoint.ts'
import type { GoodsRequest } from './goodsApi.ts'
import type { Id, ListPage, Told } from './types.ts'

/** A superior's word on a request for goods */
export interface GoodsDecision {
  /** The request, its goods and who made it */
  id: Id
  pid: Id
  user_id: Id
  /** Who decides */
  assessor_id: Id
  /** 1 agrees, 2 refuses */
  state: 1 | 2
  assessor_text: string | null
  /** The request's company */
  org_assessor_id: Id
  the_compensation_payable?: number | string | null
}

/** A request as the older approval screens read it, with whoever has decided and has still to */
export interface OlderGoodsRequest extends GoodsRequest, NextApprovers {
  userImage?: string | null
  org_name?: string | null
  shenPiRecord?: OlderGoodsStep[] | null
  /** Whose decision it waits for */
  checkInfo?: { userHeadPortrait?: string | null; userName?: string | null } | null
  /** 1 where the user may decide */
  shiFouKeShenPi?: number | null
}

/** The names of further superiors, and their portraits */
type NextApprovers = { [Name in `shangJiSPR${1 | 2 | 3 | 4}${'' | 'Image'}`]?: string | null }

export interface OlderGoodsStep {
  sprName?: string | null
  /** 1 agreed, 2 refused */
  assessor_state?: number | null
  assessor_text?: string | null
  /** On a request */
  sprImage?: string | null
  begin_time?: string | null
  /** On the record of a decision */
  sprimage?: string | null
  articles_state?: number | null
  update_time?: string | null
}

/** The record of a decision */
export interface GoodsApproval {
  id: Id
  user_name: string
  user_front_head_portrait?: string | null
  user_card_code?: string | null
  org_name?: string | null
  department?: string | null
  post?: string | null
  articles_name: string
  articles_type: number | string
  articles_type2?: Id | null
  articles_model?: string | null
  articles_state: number
  begin_time?: string | null
  shenQingReason?: string | null
  shenPiRecord?: OlderGoodsStep[] | null
  /** 20 agreed, 21 refused */
  sfty?: number | null
  /** Who decided last, when and in which words */
  checkName?: string | null
  checkImage?: string | null
  shenPiTime?: string | null
  assessor_text?: string | null
}

/** Lists what waits for check_id's decision. */
export { itemStatus as getarticleData } from './goodsApi.ts'
export const getAllSubordinateApprovalList = list<
  { user_id: Id; pageIndex: number; pro_id: Id | null; org_id: Id | null; keyword: string | null },
  ListPage<GoodsRequest>
>('/rest/v1/draloOaArticlesRequestService/getAllSubordinateApprovalList')
export const gethaveData = post('/rest/v1/draloOaArticlesCheckService/getDraloOaArticlesCheckListPage')

// Each state of a request, and each use of its goods, is decided by an endpoint of its own.

/** Requests in state 1 */
export const updateDraloOaArticlesRequestByIdAndUpdateDraloOaArticles = post<GoodsDecision, Told>(
  '/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesRequestByIdAndUpdateDraloOaArticles',
)
export const getgoodsData = updateDraloOaArticlesRequestByIdAndUpdateDraloOaArticles
/** State 7 */
export const updateMyScrapData = post<GoodsDecision, Told>(
  '/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesByBadShenku',
)
export const getrevokeData = updateMyScrapData
export const getcollectData = updateMyScrapData
export const getwarehousingData = updateMyScrapData
/** State 13 */
export const gettransferData = post<GoodsDecision, Told>(
  '/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesRequestLingShen',
)
/** Use 6 */
export const getscrapData = post<GoodsDecision, Told>('/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesByBadShen')
/** Use 8. check_id is who decides. */
export const gettationData = post<Omit<GoodsDecision, 'org_assessor_id'> & { org_id: Id; check_id: Id }, Told>(
  '/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesRequestMoveShen',
)
/** Use 9. kid names the goods, like pid. */
export const updateRequestRuKuData = post<GoodsDecision & { kid: Id }, Told>(
  '/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesRequestRuKuShen',
)
