import { people } from '../people.ts'
import { openWith, viewer } from '../examples.ts'
import { goodsRow, olderRequestRow, requestRow } from './rows.ts'
import { requestsIn, stockIn, type Goods, type Request } from './store.ts'

const caller = viewer('head')
const goods = (isMeant: (goods: Goods) => unknown) => goodsRow(caller, stockIn(caller).find(isMeant)!)
const request = (isMeant: (request: Request) => unknown) => requestsIn(caller).find(isMeant)!
const rowOf = (isMeant: (request: Request) => unknown) => requestRow(caller, request(isMeant))

const drill = rowOf(({ goods }) => goods.name === '冲击钻')
const scrapped = rowOf(({ state }) => state === 8)
const asked = request(({ state }) => state === 1)
const decision = { id: asked.id, state: 1, pid: asked.goods.id, org: 12, user: people[asked.applicant].id }

openWith({
  'pages/warehouse/myWarehouse': { type: 5 },
  'pages/warehouse/custodyGoodsDetail': { item: goods(({ keeper, state }) => keeper === 'head' && !state) },
  'pages/warehouse/articleListDetailTwo': { item: goods(({ keeper, state }) => keeper === 'head' && !state), type: 1 },
  'pages/warehouse/collectionToBeReceived': { type: 'applied' },
  'pages/warehouse/generalDetails': { item: rowOf(({ applicant }) => applicant === 'head'), type: 'applied' },
  'pages/warehouse/scrapDetail': { item: scrapped },
  'pages/warehouse/articleListDetail': { item: goods(({ name }) => name === '办公椅') },
  'pages/warehouse/finance': { item: { financial_id: drill.financial_id } },
  'pages/warehouse/itemDetails': { id: drill.id, status: 5, type: 0, consumables: 1, collect: 0 },
  'pages/warehouse/drawDetail': { item: goods(({ keeper, state }) => keeper === 'head' && state === 6), type: 'beReceived' },
  'pages/warehouse/transfer': { id: drill.pid, type: 1, data: { ...goods(({ id }) => id === drill.pid), articles_quantity: 1 } },
  'pages/warehouse/scrap': { id: drill.pid, quantity: 1 },
  'pages/warehouse/collect': { id: drill.pid, id2: drill.id, consumables: 2 },
  'pages/warehouse/consume': { id: rowOf(({ goods }) => goods.name === 'LED 灯泡').id, quantity: 10 },
  'pages/article/indexArticle': { type: 'All' },
  'pages/article/detailArticle': { item: olderRequestRow(caller, asked) },
  'pages/article/xiangqingArticle': {
    item: {
      ...scrapped,
      user_name: scrapped.user_name!,
      user_card_code: 'LY0031',
      org_name: '绿源物业管理有限公司',
      sfty: 20,
      checkName: people.manager.name,
      shenPiTime: scrapped.update_time,
      assessor_text: '同意报废。',
    },
  },
  'pages/article/tongyiArticle': decision,
  'pages/article/shenhezhong': { item: requestRow(caller, asked), type: 'All' },
  'pages/article/jujueActicle': decision,
})
