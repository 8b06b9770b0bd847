import { expect, test, vi } from 'vitest'
import { connect } from '@/api/endpoint'
import { deeds, type DeedName, type Source } from './deeds'
import type { Goods } from './words'

const offered = (goods: Partial<Goods>, source: Source) =>
  (Object.keys(deeds) as DeedName[])
    .filter((name) => deeds[name].isOffered({ articles_state: 6, ...goods } as Goods, source))
    .map((name) => deeds[name].button)

const stock = { articles_type: 1, articles_quantity: 2 }

test.each<[string, Source, Partial<Goods>, string[]]>([
  ['in stock', 1, { ...stock, articles_state: 0 }, ['转移', '报废申请']],
  ['in stock, with nothing left', 1, { ...stock, articles_state: 0, articles_quantity: 0 }, ['转移']],
  ['in stock, to be lent', 1, { ...stock, articles_state: 7 }, ['转移']],
  ['in stock, about to be scrapped', 1, { ...stock, articles_state: 4 }, []],
  ['collected', 6, { articles_type: 1, articles_state2: '5' }, ['入库', '报废申请', '临时物品']],
  ['collected, and scrapped', 6, { articles_type: 1, articles_state2: '2' }, ['临时物品']],
  ['asked for by a borrower', 6, { articles_type: 1, articles_state2: '11', return_state: null }, ['借用确认']],
  ['lent', 6, { articles_type: 1, articles_state2: '11', return_state: 0 }, []],
  ['to be used up', 6, { articles_type: 2, articles_state2: '5' }, ['已消耗']],
  ['used up', 6, { articles_type: 2, articles_state2: '1' }, []],
  ['to be got ready', 7, { articles_type: 2, articles_state: 5 }, ['备货完毕可领取']],
  ['issued', 7, { articles_type: 2 }, []],
])('what can be done with goods %s', (_, source, goods, buttons) => {
  expect(offered(goods, source)).toEqual(buttons)
})

test.each([
  ['wear', 1, 0],
  ['damage', 2, 680],
  ['a loss', 3, 680],
])('what is to be paid for %s', async (_, cause, the_compensation_payable) => {
  const $post = vi.fn<(path: string, body: object) => Promise<unknown>>(async () => ({}))
  connect({ $post, $get: $post, $put: $post, $lock: vi.fn() })
  const entries = { remark: '', scrapping: { cause, reason: '', photos: [] }, receiver: null, lends: false }
  await deeds.scrap.send({ id: 1, articles_price: 680 } as Goods, entries)
  expect($post.mock.lastCall![1]).toMatchObject({ the_compensation_payable })
})
