/** What people can do with the goods in their hands, and when. */
import { goodsApi } from '@/api'
import type { Id } from '@/api/types'
import { who } from '@/common/session'
import type { Scrapping } from './ScrapFields.vue'
import { awaitsApproval, compensationFor, goodsIdOf, isFixed, isIn, quantityOf, type Goods } from './words'

/** From which list they come: the user's stock, what they have collected, or what they have to get ready */
export type Source = 1 | 6 | 7

export interface Entries {
  remark: string
  scrapping: Scrapping
  receiver: Id | null
  lends: boolean
}

interface Deed {
  button: string
  isOffered: (goods: Goods, source: Source) => boolean
  /** What the sheet is called that asks for more */
  title?: string
  /** What happens to all the goods, before their number */
  word?: string
  /** What is asked where there is nothing to enter */
  question?: string
  send: (goods: Goods, entries: Entries) => Promise<unknown>
  /** How a lost answer is known to have been a success, where the goods stay on their list */
  isDone?: (goods: Goods) => boolean
  success?: string
}

const useOf = ({ articles_state2 }: Goods) => String(articles_state2 ?? '')
const isAnswered = ({ return_state }: Goods) => return_state != null
const isOwn = (goods: Goods, source: Source) => source === 6 && isFixed(goods) && useOf(goods) !== '11'
const isInUse = (goods: Goods, source: Source) =>
  isOwn(goods, source) && useOf(goods) !== '2' && (useOf(goods) === '5' || isIn(goods, 6))

/** Whether a superior has still to decide on scrapping collected goods, or on taking them back */
export const isFiled = (goods: Goods) => ['6', '9'].includes(useOf(goods))

export type DeedName = 'borrowReview' | 'transfer' | 'storage' | 'scrap' | 'consume' | 'confirmOutbound' | 'temporaryGoods'

/** In the order of their buttons */
export const deeds: Record<DeedName, Deed> = {
  borrowReview: {
    button: '借用确认',
    title: '借用审核',
    isOffered: (goods, source) => source === 6 && isFixed(goods) && useOf(goods) === '11' && !isAnswered(goods),
    send: ({ id }, { lends }) => goodsApi.handleBorrowRequest({ id, borrow_state: lends ? 0 : 1, user_id: who().user_id }),
    isDone: isAnswered,
  },
  transfer: {
    button: '转移',
    title: '我的库存转移',
    isOffered: (goods, source) => source === 1 && !isIn(goods, 3, 4),
    send: (goods, { receiver, remark }) =>
      goodsApi.transferGroupedArticles({
        article_ids: String(goods.article_ids || goodsIdOf(goods)),
        target_user_id: receiver!,
        transfer_reason: remark,
        org_id: goods.org_id || who().org_id,
        current_user_id: who().user_id,
      }),
  },
  storage: {
    button: '入库',
    title: '物品入库',
    word: '入库',
    isOffered: isInUse,
    send: ({ id }, { remark }) => goodsApi.wareHousing({ id, text: remark, user_id: who().user_id }),
    isDone: (goods) => useOf(goods) === '9',
    success: awaitsApproval,
  },
  scrap: {
    button: '报废申请',
    title: '报废申请',
    word: '报废',
    isOffered: (goods, source) =>
      source === 1 ? isIn(goods, 0) && Number(goods.articles_quantity) !== 0 : isInUse(goods, source),
    send: (goods, { scrapping }) =>
      goodsApi.submitApply({
        kid: goodsIdOf(goods),
        articles_bad_type: scrapping.cause!,
        articles_bad_reason: scrapping.reason,
        articles_bad_image: scrapping.photos,
        articles_bad_quantity: quantityOf(goods),
        articles_type: goods.articles_type,
        the_compensation_payable: compensationFor(scrapping.cause, goods),
      }),
    isDone: (goods) => isIn(goods, 4) || useOf(goods) === '6',
    success: awaitsApproval,
  },
  consume: {
    button: '已消耗',
    title: '是否确认物品已消耗',
    word: '消耗',
    isOffered: (goods, source) => source === 6 && Number(goods.articles_type) === 2 && isIn(goods, 6) && useOf(goods) !== '1',
    send: ({ id, request_quantity }, { remark }) =>
      goodsApi.onConsume({ id, assessor_text: remark, articles_bad_quantity: request_quantity ?? 0 }),
    isDone: (goods) => useOf(goods) === '1',
    success: '物品已消耗',
  },
  confirmOutbound: {
    button: '备货完毕可领取',
    title: '确认出库',
    question: '确认出库此物品？',
    isOffered: (goods, source) => source === 7 && isIn(goods, 5),
    send: (goods) =>
      goodsApi.updateDelivery({
        id: goods.id,
        pid: goodsIdOf(goods),
        org_assessor_id: goods.org_id || who().org_id,
        assessor_id: who().user_id,
        articles_type: goods.articles_type || 1,
        user_id: goods.user_id,
      }),
  },
  temporaryGoods: {
    button: '临时物品',
    question: '是否将该物品转移到临时物品',
    isOffered: isOwn,
    send: (goods) => goodsApi.convertToNormalCustody({ id: goodsIdOf(goods), custody_type: 1 }),
  },
}
