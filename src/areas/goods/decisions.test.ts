import { expect, test, vi } from 'vitest'
import { connect } from '@/api/endpoint'
import type { GoodsRequest } from '@/api/goodsApi'
import { matterOf, openDecision, stateOf } from './decisions'

const $post = vi.fn<(path: string, body: object) => Promise<unknown>>(async () => ({ msg: '已同意' }))
connect({ $post, $get: $post, $put: $post, $lock: vi.fn() })

const decision = { id: 1, pid: 2, user_id: 3, assessor_id: 4, state: 1, assessor_text: '同意', org_assessor_id: 12 } as const

test.each<[number, string | null, string | undefined, string, object?]>([
  [1, '6', 'updateDraloOaArticlesRequestByIdAndUpdateDraloOaArticles', '待审批'],
  [7, null, 'updateDraloOaArticlesByBadShenku', '待报废'],
  [10, '8', 'updateDraloOaArticlesRequestMoveShen', '待转移', { org_id: 12, check_id: 4 }],
  [13, null, 'updateDraloOaArticlesRequestLingShen', '待审批'],
  [6, '6', 'updateDraloOaArticlesByBadShen', '待报废'],
  [6, '9', 'updateDraloOaArticlesRequestRuKuShen', '待入库', { kid: 2 }],
  [6, '8', undefined, '已转移'],
  [10, '5', undefined, '待转移'],
  [3, '6', undefined, '审批拒绝'],
  [8, '6', undefined, '已报废'],
  [12, null, undefined, '未知'],
])('a request in state %s and use %s', async (articles_state, articles_state2, endpoint, word, more) => {
  const request = { articles_state, articles_state2 } as GoodsRequest
  expect(stateOf(request).word).toBe(word)
  const decide = openDecision(request)
  expect(!!decide).toBe(!!endpoint)
  if (!decide) return
  await decide(decision)
  const [path, body] = $post.mock.lastCall!
  expect(path.split('/').at(-1)).toBe(endpoint)
  expect(body).toMatchObject(more ?? { org_assessor_id: 12 })
})

test.each<[Partial<GoodsRequest>, string, string?]>([
  [{ articles_state: 1 }, '领用梯子 2 个', '李伟'],
  [{ articles_state: 13, articles_state2: '5' }, '领用梯子 2 个', '李伟'],
  [{ articles_state: 10, articles_state2: '8' }, '转移梯子 2 个'],
  [{ articles_state: 6, articles_state2: '8' }, '转移梯子 2 个'],
  [{ articles_state: 6, articles_state2: '9' }, '入库梯子 2 个', '陈静'],
  [{ articles_state: 6, articles_state2: '6' }, '报废梯子 2 个'],
  [{ articles_state: 7, articles_bad_type: 1, request_quantity: null }, '报废梯子'],
  [{ articles_state: 7, articles_bad_type: 1, the_compensation_payable: 0 }, '报废梯子 2 个'],
  [{ articles_state: 7, articles_bad_type: 1, the_compensation_payable: 680 }, '报废梯子 2 个', '680元'],
  [{ articles_state: 7, articles_bad_type: 2, the_compensation_payable: 75 }, '报废梯子 2 个', '75元'],
])('a superior reads what a request is for: %o', (codes, matter, more) => {
  const request = { articles_name: '梯子', request_quantity: 2, user_name: '李伟', owner_name: '陈静', ...codes } as GoodsRequest
  expect(matterOf(request).map(([, value]) => value)).toEqual(more ? [matter, more] : [matter])
})
