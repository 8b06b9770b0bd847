/** What the back end's codes and fields say of goods. */
import type { OlderGoodsRequest } from '@/api/accessApi'
import type { GoodsRecord, GoodsRequest } from '@/api/goodsApi'
import type { Id } from '@/api/types'
import { sameId } from '@/common/session'
import { splicing } from '@/common/texts'

/** Goods, or a request for some: what both are read as where a screen shows either */
export type Goods = GoodsRecord & Partial<Omit<GoodsRequest, keyof GoodsRecord>>

/** By the articles_bad_type */
export const scrapCauses: Record<string, string> = { 1: '自然损坏', 2: '人为损坏', 3: '丢失' }

/** What is to be paid for scrapped goods: their price by whoever has damaged or lost them, and nothing for wear */
export const compensationFor = (cause: number | string | null, { articles_price }: Pick<GoodsRecord, 'articles_price'>) =>
  Number(cause) > 1 ? articles_price : 0

/** By the articles_state2 */
export const uses: Record<string, string> = {
  1: '已消耗',
  2: '已报废',
  3: '已撤销',
  4: '已出库',
  5: '使用中',
  6: '待报废',
  7: '待撤销',
  8: '已转移',
  9: '待入库',
  10: '已入库',
  11: '已借用',
}

export const isFixed = ({ articles_type }: { articles_type?: number | string | null }) => Number(articles_type) === 1

/** Whether goods, or a request, are in one of some states */
export const isIn = ({ articles_state }: { articles_state?: number | string | null }, ...states: number[]) =>
  states.some((state) => sameId(articles_state, state))

/** The goods themselves, of which a request has an id of its own */
export const goodsIdOf = ({ pid, id }: { pid?: Id | null; id: Id }) => pid || id

/** A number that says something: 0 is as good as none. */
export const present = (number: number | string | null | undefined) => (Number(number) ? number : undefined)

/** 12.50元 */
export const priceText = ({ articles_price }: Pick<GoodsRecord, 'articles_price'>) =>
  Number(articles_price) ? `${Number(articles_price).toFixed(2)}元` : undefined

/** The keeper. The user_name of a request is whoever has made it, and counts only where nobody else is named. */
export const keeperOf = (goods: Pick<GoodsRecord, 'owner_name' | 'Warehouse_user_name' | 'user_name'>) =>
  goods.owner_name || goods.Warehouse_user_name || goods.user_name

export const applicantOf = ({ department, post, user_name }: GoodsRequest) => splicing(false, [department, post, user_name])

/** Whether a row has an unread mark */
export const isMarked = ({ dot }: Pick<GoodsRecord, 'dot'>) => !!Number(dot)

/** How many pieces somebody has, or asks for */
export const quantityOf = ({ request_quantity, articles_quantity }: Goods) => request_quantity ?? articles_quantity

/** What people read who have filed something: a superior has still to agree. */
export const awaitsApproval = '已提交,请等候审批'

// What the older approval screens say

type OlderRow = Pick<OlderGoodsRequest, 'org_name' | 'department' | 'post' | 'articles_type' | 'articles_type2' | 'articles_name'>

export const olderPost = ({ org_name, department, post }: OlderRow) => splicing(false, [org_name, department, post], ' ')
export const olderTypeOf = ({ articles_type, articles_type2, articles_name }: OlderRow) =>
  splicing(false, [Number(articles_type) === 2 ? '消耗品' : '固定物品', articles_type2, articles_name])
