/** The lists of the area, each as its screen and the details behind it read it. The back end wants the fixed values. */
import { accessApi, goodsApi } from '@/api'
import type { GoodsRequest } from '@/api/goodsApi'
import type { Id } from '@/api/types'
import { who } from '@/common/session'
import type { Page } from '@/composables/usePagedList'
import type { OwnList } from './screens'

/** The company or project of a list */
export interface Place {
  org_id: Id | null
  pro_id: Id | null
}

/** What a list is asked for */
export interface GoodsSearch extends Place {
  /** Nothing before the user has searched */
  text: string | null
}

export type ReadGoods<Row> = (pageIndex: number, search: GoodsSearch) => Promise<Page<Row>>

const me = () => who().user_id

// Goods

export const readAll = (pageIndex: number, { text, ...place }: GoodsSearch) =>
  goodsApi.keeppThings({ between: 1, pageIndex, ...place, state: 0, val: 0, result: text })

/** In the user's custody */
export const readKept = (pageIndex: number, { text, ...place }: GoodsSearch) =>
  goodsApi.keeppThings({
    ...place,
    pageIndex,
    pagesize: 20,
    result: text,
    owner_id: me(),
    kuCunShuJu: 1,
    articles_type: 0,
  })

/** Handed to the user, who hasn't taken them yet */
export const readHandedOver = (pageIndex: number, { text, ...place }: GoodsSearch) =>
  goodsApi.keeppThings({
    ...place,
    pageIndex,
    pagesize: 10,
    result: text,
    owner_id: me(),
    articles_type: null,
    articles_state: 6,
    transfer: 0,
  })

// Requests

/** Issued to the user, who hasn't collected them yet */
export const readIssued = (pageIndex: number, { text, ...place }: GoodsSearch) =>
  goodsApi.itemStatus({
    ...place,
    pageIndex,
    pagesize: 10,
    result: text,
    user_id: me(),
    articles_type: null,
    types: 1,
    transfer: 0,
  })

/** What the user has collected, and what others would like to borrow from them */
export const readReceived = (pageIndex: number, { text, ...place }: GoodsSearch) =>
  goodsApi.itemStatus({
    ...place,
    pageIndex,
    pagesize: 10,
    keyword: text,
    user_id: me(),
    articles_type: 0,
    articles_state: 6,
    custody_type: 0,
    lieBiaoType: 1,
  })

/** What the user has to get ready, as a superior has agreed */
export const readToIssue = (pageIndex: number, { text, ...place }: GoodsSearch) =>
  goodsApi.itemStatus({
    ...place,
    pageIndex,
    pagesize: 20,
    result: text,
    owner_id: me(),
    articles_type: 0,
    articles_state: 5,
    transfer: 0,
  })

const ownQuery = (pageIndex: number, { org_id, pro_id }: GoodsSearch) => ({
  pageIndex,
  pagesize: 20,
  org_id: org_id ?? who().org_id,
  pro_id,
  user_id: me(),
})

/** Pages of these lists tell no end: the last one is the one that isn't full. */
const readOwn: Record<OwnList, (pageIndex: number, search: GoodsSearch) => Promise<GoodsRequest[] | null | undefined>> = {
  async applied(pageIndex, search) {
    const query = { ...ownQuery(pageIndex, search), keyword: search.text ?? '', types: 1, transfer: 0 } as const
    const answer = await goodsApi.getMyAppliedApprovalList(query)
    return answer?.datalist ?? answer?.data?.datalist
  },
  async borrowed(pageIndex, search) {
    const answer = await goodsApi.getMyBorrowedArticlesList({ ...ownQuery(pageIndex, search), articles_name: search.text ?? '' })
    return answer?.list ?? answer?.data?.list ?? answer?.datalist
  },
  async temporary(pageIndex, search) {
    const kept = { articles_type: 0, articles_state: 6, custody_type: 1, status: 1, lieBiaoType: 1 } as const
    const { datalist } = await goodsApi.itemStatus({ ...ownQuery(pageIndex, search), keyword: search.text, ...kept })
    return datalist
  },
}

export const readOwnList =
  (type: OwnList): ReadGoods<GoodsRequest> =>
  async (pageIndex, search) => {
    const datalist = (await readOwn[type]?.(pageIndex, search)) ?? []
    return { datalist, isEndPage: datalist.length < 20 }
  }

/** What the user has to decide or, with All, what anybody below them has asked for */
export const readApprovals =
  (type?: string): ReadGoods<GoodsRequest> =>
  (pageIndex, { text: keyword, ...place }) =>
    type === 'All'
      ? accessApi.getAllSubordinateApprovalList({ user_id: me(), pageIndex, ...place, keyword })
      : accessApi.getarticleData({ pageIndex, ...place, keyword, check_id: me() })

/** Written off, for whatever cause, or for the given one */
export const readScrapped =
  (causeNow: () => number): ReadGoods<GoodsRequest> =>
  (pageIndex, { text, ...place }) =>
    goodsApi.itemStatus({
      ...place,
      pageIndex,
      pagesize: 10,
      result: text,
      articles_bad_type: causeNow(),
      articles_state: 8,
      articles_state2: 2,
    })

// Of a project, whoever has the goods

export const readCollected = (pageIndex: number, { text, pro_id }: GoodsSearch) =>
  goodsApi.itemStatus({ pageIndex, pro_id, val: 0, articles_state: 6, result: text })

export const readUncollected = (pageIndex: number, { text, pro_id }: GoodsSearch) =>
  goodsApi.keeppThings({ between: 1, pageIndex, pro_id, state: 0, result: text, articles_state: 6, kuCunShuJu: 1 })
