import type { ColleagueQuery } from './arrangementApi1.ts'
import { find, list, post, record, rows, submit } from './endpoint.ts'
import type { Colleague, Id, ListPage, OrganisationMember, Told, Who } from './types.ts'

/** What goods have in common with the requests for them. */
interface Goods {
  id: Id
  /** The kind of record, by which goodsDetail finds it */
  type?: Id | null
  articles_name: string
  /** 1 固定物品, 2 消耗品 */
  articles_type: number | string
  /** The sub-type */
  articles_type2?: Id | null
  type2_name?: string | null
  articles_model?: string | null
  articles_quantity: number
  /** Yuan apiece */
  articles_price?: number | string | null
  articles_image?: string | null
  /** The keeper */
  owner_id?: Id | null
  owner_name?: string | null
  /** Who holds the goods, or asks for them */
  user_id: Id
  user_name?: string | null
  org_id: Id
  pro_id?: Id | null
  proName?: string | null
  /** When goods were stocked, or a request was made */
  begin_time?: string | null
  /** The same time, on lists */
  begin_times?: string | null
  update_time?: string | null
  last_time?: string | null
  /** The booking of what they cost */
  financial_id?: Id | null
  /** An unread mark, unless it is 0 */
  dot?: number | boolean | null
}

export interface GoodsRecord extends Goods {
  pid?: Id | null
  /** 0 in stock, 3 已报废, 4 报废待审核, 6 handed to a keeper who hasn't taken them yet, 7 for lending */
  articles_state: number
  /** The keeper and the time of stocking, where owner_name and begin_time are empty */
  Warehouse_user_name?: string | null
  Warehouse_time?: string | null
  financial_code?: string | null
  /** 1 微信, 2 支付宝, 3 现金, 4 银行卡, 5 支票, 6 银行对私账户, 7 银行对公账户 */
  financial_pay_type?: number | null
  /** 0 where nobody may apply for them */
  transfer?: number | null
  transfer_reason?: string | null
  /** The goods that the row stands for */
  article_ids?: string | null
  use_record?: GoodsUse[] | null
}

/** That somebody collected the goods. */
export interface GoodsUse {
  begin_time?: string | null
  sq_name?: string | null
  articles_reason?: string | null
}

export interface GoodsRequest extends Goods {
  /** The goods. Where it is missing, id names them. */
  pid?: Id | null
  department?: string | null
  post?: string | null
  /**
   * 1 待审批, 2 审批通过, 3 审批拒绝, 4 已撤销, 5 待出库, 6 已出库, 7 待报废, 8 已报废, 9 待撤销, 10 待转移, 11 已消耗,
   * 13 to be collected again
   */
  articles_state: number
  /**
   * The goods' use, in digits: 1 已消耗, 2 已报废, 3 已撤销, 4 已出库, 5 使用中, 6 待报废, 7 待撤销, 8 已转移, 9 待入库,
   * 10 已入库, 11 已借用
   */
  articles_state2?: string | null
  request_quantity?: number | null
  articles_reason?: string | null
  /** The same reason, on approvals */
  shenQingReason?: string | null
  /** Set on scrapping: 1 自然损坏, 2 人为损坏, 3 丢失 */
  articles_bad_type?: number | null
  articles_bad_reason?: string | null
  /** Picture addresses, in any form */
  articles_bad_image?: string[] | string | null
  articles_bad_quantity?: number | null
  /** Yuan */
  the_compensation_payable?: number | string | null
  apply_borrower_name?: string | null
  borrow_time?: string | null
  /** For how many days */
  borrow_day?: number | null
  borrow_content?: string | null
  borrowReason?: string | null
  borrowContact?: string | null
  /** 1 已归还. Empty while nothing has been returned */
  return_state?: number | null
  /** Goods kept during a duty: 0 未移交, 1 已移交, 2 已删除 */
  status?: number | null
  /** 2 where the user may scrap, transfer or return collected goods */
  sf_sf_state?: number | null
  shenPiRecordList?: GoodsStep[] | null
}

/** One step of the approval */
export interface GoodsStep {
  assessor_name?: string | null
  assessor_image?: string | null
  assessor_department?: string | null
  assessor_post?: string | null
  /** 0 待审批, 1 已通过, 2 已拒绝 */
  assessor_state?: number | null
  assessor_state_name?: string | null
  assessor_text?: string | null
  begin_time?: string | null
  update_time?: string | null
}

// Lists and details. The back end wants the fixed values that some lists send.

interface GoodsQuery {
  pageIndex: number
  pagesize?: number
  org_id?: Id | null
  pro_id?: Id | null
  /** Part of a name or number */
  result?: string | null
  /** 1 固定物品, 2 消耗品, 0 both */
  articles_type?: number | null
  articles_state?: number | null
  /** Whose custody */
  owner_id?: Id
  transfer?: 0
  val?: 0
}

export interface GoodsRecordQuery extends GoodsQuery {
  between?: 1
  state?: 0
  kuCunShuJu?: 1
}

export interface GoodsRequestQuery extends GoodsQuery {
  /** A single request, or the one for these goods */
  id?: Id
  /** Part of a name or number, on some lists in place of result */
  keyword?: string | null
  /** Whose requests. The hand-over before a resignation says userId. */
  user_id?: Id
  userId?: Id
  /** Whose decision they wait for */
  check_id?: Id
  articles_state2?: number
  /** 0 all, or the kind of scrapping */
  articles_bad_type?: number
  /** 1 goods kept during a duty, 0 others */
  custody_type?: 0 | 1
  status?: 1
  lieBiaoType?: 1
  types?: 1
}

interface OwnRequestQuery extends Who {
  pageIndex: number
  pagesize: number
  pro_id: Id | null
}

interface OwnRequests extends Partial<ListPage<GoodsRequest>> {
  list?: GoodsRequest[] | null
}

export interface GoodsWithUse {
  kucunInfo: GoodsRecord
  goodsInfo?: GoodsRequest | null
  peopleInfo?: {
    owner?: string | null
    /** Who put them into stock */
    rkr?: string | null
    user?: string | null
  } | null
  userRecord?: { glName?: string | null; syName?: string | null; update_time: string }[] | null
}

/** What the books say of the goods. */
export interface GoodsBooking {
  book_id: Id
  /** Who was paid */
  book_in_org?: string | null
  /** 1 收入记账, 2 支出记账, 3 收入补记账, 4 支出补记账 */
  book_in_out?: number
  /** From 1: 车位费, 其他公共收益, 水费, 电费, 暖气费, 燃气费, 装修押金, 车位押金, 公共收益押金, 外包押金, 经营性余额, 公共收益余额, 代收代付余额 */
  book_subject_child?: number | null
  /** Yuan */
  book_money?: number | string | null
  /** Where it was paid, such as app, h5 or web */
  cost_source?: string | null
  /** 1 微信, 2 支付宝, 3 现金, 4 银行卡, 5 支票, 6 银行对私账户, 7 银行对公账户 */
  book_pay_type?: number | null
  /** 1 系统自动记账, anything else 手动记账 */
  book_method?: number | null
  book_draw_user?: string | null
  book_handled_user?: string | null
  book_in_time?: string | null
  /** 2 待开票, 3 已开票, anything else 未开票 */
  invoice_status?: number | null
  book_digest?: string | null
  /** A single picture address */
  book_invoice_pictures?: string | null
  remark?: string | null
}

export const keeppThings = list<GoodsRecordQuery, ListPage<GoodsRecord>>(
  '/rest/v1/draloOaArticlesService/getDraloOaArticlesListPage',
)
export const itemStatus = list<GoodsRequestQuery, ListPage<GoodsRequest>>(
  '/rest/v1/draloOaArticlesRequestService/getDraloOaArticlesRequestListPage',
)
/** The rows are in datalist or in list, and either may stand in data. */
export const getMyAppliedApprovalList = find<
  OwnRequestQuery & { keyword: string; types: 1; transfer: 0 },
  OwnRequests & { data?: OwnRequests | null }
>('/rest/v1/draloOaArticlesRequestService/getMyAppliedApprovalList')
/** The rows are in datalist or in list, and either may stand in data. */
export const getMyBorrowedArticlesList = find<
  OwnRequestQuery & { articles_name: string },
  OwnRequests & { data?: OwnRequests | null }
>('/rest/v1/draloOaArticlesService/getMyBorrowedArticlesList')
export const getGoodsDetails = record<{ id: Id }, GoodsRecord>('/rest/v1/draloOaArticlesService/getDraloOaArticlesById')
export const goodsDetail = record<{ id: Id; type: Id | null }, GoodsWithUse>(
  '/rest/v1/draloOaArticlesRequestService/getDraloOaArticlesRequestXXById',
)
/** Has found the record of use only if it answers code 0. */
export const getDraloOaArticlesLingList = record<
  { id: Id },
  Told & { code: number; data?: { use_record?: GoodsUse[] | null } | null }
>('/rest/v1/draloOaArticlesRequestService/getDraloOaArticlesLingList')
export const getFinance = record<{ book_id: Id }, GoodsBooking>('/rest/v1/draloOaBookkeepingService/draloProjectCostBookById')

// What forms offer

/** The sub-types of 固定物品 (pid 1) or 消耗品 (2) */
export const goofsType = list<{ pid: number; pro_id?: Id | null }, ListPage<{ id: Id; name: string }>>(
  '/rest/v1/draloOaArticlesTypeService/getDraloOaArticlesListPageByPid',
)
/** Who may receive goods, the user among them */
export const transGoods = list<Who & { pro_id?: Id | null }, ListPage<Colleague>>(
  '/rest/v1/draloOaArticlesService/getDraloOaArticlesMoveObject',
)
/** Level 3 lists the departments of a project, 4 the posts of one, 5 the employees of a post. */
export const getDepartmentEmployeesByCurrentUser = rows<ColleagueQuery, OrganisationMember>(
  '/api/sys/getDepartmentEmployeesByCurrentUser',
)
export { projectData } from './arrangementApi.ts'
export { getLocationSelection1 as getDept } from './arrangementApi1.ts'

// New goods, and requests for goods

export interface NewGoods {
  org_id: Id
  pro_id: Id | null
  user_id: Id
  articles_name: string
  articles_type: number
  articles_type2: Id
  articles_model: string | null
  articles_quantity: number
  articles_price: number | string
  articles_image: string
  /** "1" 关联财务, "2" 同时入账, "3" 不关联入账 */
  type: '1' | '2' | '3'
  /** 1 自用, 2 入库 */
  for_personal_use: 1 | 2
  assign_purpose: 1
  /** As in financial_pay_type, and 8 扫码支付 */
  book_pay_type: number
  book_invoice_pictures: string | null
  /** The id and the number of a booking that is there already */
  financial_id: Id | null
  financeNo?: string
}

export interface GoodsApplication extends Who {
  /** The goods */
  id: Id
  pro_id: Id | null
  articles_quantity?: number
  articles_type?: number | string
  articles_type2?: Id | null
}

export interface ScrapApplication {
  /** The goods */
  kid: Id
  /** 1 自然损坏, 2 人为损坏, 3 丢失 */
  articles_bad_type?: number | string
  articles_bad_type_name?: string
  articles_bad_reason: string
  /** Picture addresses, also joined with commas */
  articles_bad_image: string[] | string | null
  articles_bad_quantity: number
  articles_type: number | string
  /** Yuan */
  the_compensation_payable?: number | string | null
  articles_price?: number | string | null
  org_id?: Id
}

export const addGoods = submit<NewGoods>('/rest/v1/draloOaArticlesService/addDraloOaArticles')
/** A code other than 0 says that nothing was applied for. */
export const applyUse = post<GoodsApplication & { request_quantity: number; articles_reason: string }, Told & { code?: number }>(
  '/rest/v1/draloOaArticlesRequestService/addDraloOaArticlesRequest',
)
/** Asks for goods that are in use under the request that id names. */
export const upappluUse = post<{ id: Id; user_id: Id; text: string }>(
  '/rest/v1/draloOaArticlesRequestService/addDraloOaArticlesRequestLing',
)
export const applyToBorrow = post<GoodsApplication & { borrow_day: number; borrow_content: string }>(
  '/rest/v1/draloOaArticlesRequestService/applyToBorrow',
)

// Goods on the move. What fails with errorCode 200 has been done all the same.

/** Who receives the goods is owner_id in a call with a text, and user_id in one with an assessor_text. */
export interface GoodsTransfer {
  id: Id
  org_id: Id
  owner_id: Id
  user_id: Id
  remove_quantity: number
  articles_type: number | string
}

interface ExplainedTransfer extends GoodsTransfer {
  owner_id_Name: string
  text: string
}

export interface DirectTransfer extends Who {
  ids: Id | Id[]
  /** Who receives the goods */
  owner_id: Id
  articles_type: number | string
  remove_quantity: number
  assessor_text: string
}

export interface GroupTransfer {
  article_ids: string | null
  target_user_id: Id
  transfer_reason: string
  org_id: Id
  current_user_id: Id
}

export interface GoodsDelivery {
  /** The request */
  id: Id
  /** The goods */
  pid: Id
  org_assessor_id: Id
  /** The keeper */
  assessor_id: Id
  articles_type: number | string
  /** Who collects them */
  user_id: Id
}

/** A code other than 0 says that nothing was done, here and in a transfer. */
export const submitApply = post<ScrapApplication, Told & { code?: number }>(
  '/rest/v1/draloOaArticlesRequestService/UpdateDraloOaArticlesRequestByBadShen',
)
export const submitTransfer = post<ExplainedTransfer | (GoodsTransfer & { assessor_text: string }), Told & { code?: number }>(
  '/rest/v1/draloOaArticlesService/updateDraloOaArticlesById',
)
export const transferGroupedArticles = post<GroupTransfer>('/rest/v1/draloOaArticlesService/transferGroupedArticles')
export const directTransferArticles = post<DirectTransfer>('/rest/v1/draloOaArticlesService/directTransferArticles')
/** Takes goods into the custody of a duty (1), or out of it (0). */
export const convertToNormalCustody = post<{ id: Id; custody_type: 0 | 1 }>(
  '/rest/v1/draloOaArticlesService/convertToNormalCustody',
)
/** Puts goods back into stock. */
export const wareHousing = post<ExplainedTransfer | { id: Id; text: string; user_id: Id }>(
  '/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesRequestRuKu',
)
export const onConsume = post<{
  id: Id
  assessor_text: string
  articles_bad_quantity?: number
  articles_bad_image?: string | null
}>('/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesRequestByXiaoHao')
export const updateDelivery = post<GoodsDelivery>('/rest/v1/draloOaArticlesRequestService/updateDraloOaArticlesConfirm')
export const updateCancelTheDelivery = post('/rest/v1/draloOaArticlesRequestService/updateCancelTheDelivery')
/** Takes goods that are handed over (yesOrNo 1), or refuses them (2). recipients is 1 for goods that the user asked for. */
export const getJudge = post<{ id: Id; yesOrNo: 1 | 2; recipients: 1 | null; currentReason: string }>(
  '/rest/v1/draloOaArticlesService/receiveDraloOaArticles',
)
/** Lends the goods (0), or refuses to (1). */
export const handleBorrowRequest = post<{ id: Id; borrow_state: 0 | 1; user_id: Id }>(
  '/rest/v1/draloOaArticlesRequestService/handleBorrowRequest',
)
export const confirmTheReturn = post<{ id: Id }>('/rest/v1/draloOaArticlesRequestService/confirmTheReturn')

// The book shop of the home screen

export const getBookLink = record<object, { link: string }>('/rest/v1/draloSysAppEditionService/getLinkBySellBooksLink')
