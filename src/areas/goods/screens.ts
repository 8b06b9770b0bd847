import type { GoodsApproval, OlderGoodsRequest } from '../../api/accessApi.ts'
import type { GoodsRecord, GoodsRequest } from '../../api/goodsApi.ts'
import type { Id } from '../../api/types.ts'
import { screen } from '../../screens/table/screen.ts'

/** A list may begin with a project. */
type Start = { pro_id?: Id }
/** What the older approval screens send of a request */
interface Decision {
  id: Id
  /** The articles_state and articles_state2 */
  state?: number | string
  state2?: number | string
  pid: Id
  org: Id
  user: Id
}

export const goods = {
  /** 1 the user's stock, 2 what they have collected, 3 all stock, 4 what is scrapped, 5 what they have to hand over before they leave */
  'pages/warehouse/myWarehouse': screen<Start & { type: number | string }>('我的仓库'),
  'pages/warehouse/custodyGoodsDetail': screen<{ item: GoodsRecord }>('物品详情'),
  'pages/warehouse/custodyGoodsList': screen<Start>('我保管的公物'),
  /** Goods in the user's stock (1), a request under which they have some (6), or one for which they have to get them ready (7) */
  'pages/warehouse/articleListDetailTwo': screen<{ item: GoodsRecord | GoodsRequest; type: 1 | 6 | 7 }>('物品详情'),
  'pages/warehouse/keepThings': screen<Start & { type?: 6 }>('我领取的物品'),
  'pages/warehouse/collectionToBeReceived': screen<Start & { type: OwnList }>('物品列表'),
  'pages/warehouse/generalDetails': screen<{ item: GoodsRequest; type: OwnList }>('物品详情'),
  'pages/warehouse/toBeIssued': screen<Start>('待出库列表'),
  'pages/warehouse/articleList': screen<Start>('物品列表'),
  'pages/warehouse/articleListCollected': screen<Start>('已领用物品'),
  'pages/warehouse/scrapDetail': screen<{ item: GoodsRequest }>('报废物品详情'),
  'pages/warehouse/articleListArrears': screen<Start>('报废物品'),
  'pages/warehouse/articleListborrow': screen<Start>('未领用物品'),
  'pages/warehouse/articleListDetail': screen<{ item: GoodsRecord | GoodsRequest }>('物品详情'),
  'pages/warehouse/finance': screen<{ item: Pick<GoodsRecord, 'financial_id'> }>('物品财务信息'),
  /** A row of myWarehouse: status is that list's type, and type its tab. */
  'pages/warehouse/itemDetails': screen<{
    id: Id
    tableType?: Id | null
    status: number | string
    type: number
    consumables: number
    collect: 0
  }>('物品详情'),
  'pages/warehouse/articleShift': screen<Start>('领取待接收'),
  'pages/warehouse/drawDetail': screen<{ item: GoodsRecord | GoodsRequest; type: 'beReceived' | 'articleShift' }>('详情'),
  'pages/warehouse/beReceived': screen<Start>('转移待接收'),
  'pages/warehouse/addItem': screen('增加物品'),
  /** 1 hands the goods to a colleague, 2 gives them back. */
  'pages/warehouse/transfer': screen<{ id: Id; type: 1 | 2; data: GoodsRecord }>('转移'),
  /** Of goods that somebody has, quantity says how many: the goods themselves only know what is left in stock. */
  'pages/warehouse/scrap': screen<{ id: Id; quantity?: number }>('报废申请'),
  /** Where somebody has the goods, id2 names the request under which they do. */
  'pages/warehouse/collect': screen<{
    id: Id
    id2?: Id
    pro_id?: Id | null
    consumables: number | string
    articles_state2?: string | null
  }>('申请领用'),
  'pages/warehouse/consume': screen<{ id: Id; quantity?: number }>('已消耗'),
  'pages/article/indexArticle': screen<Start & { type?: 'My' | 'All' }>('物品审批列表'),
  'pages/article/detailArticle': screen<{ item: OlderGoodsRequest }>('物品详情'),
  'pages/article/xiangqingArticle': screen<{ item: GoodsApproval }>('详情'),
  'pages/article/tongyiArticle': screen<Decision>('确认同意'),
  'pages/article/shenhezhong': screen<{ item: GoodsRequest; type?: 'My' | 'All' }>('物品审批详情'),
  'pages/article/jujueActicle': screen<Decision>('确认拒绝'),
  'pages/lostarticle/article': screen('增加失物'),
  'pages/lostarticle/lostarticleIndex': screen<{ pro_id?: Id | null; pro_name?: string }>('失物招领'),
}

/** What the user has asked for, borrowed, or keeps during a duty */
export type OwnList = 'applied' | 'borrowed' | 'temporary'
