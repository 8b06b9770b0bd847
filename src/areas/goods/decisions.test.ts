import { expect, test, vi } from 'vitest'
import { connect } from '@/api/endpoint'
import type { GoodsRequest } from '@/api/goodsApi'
import { openDecision, stateOf } from './decisions'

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
  [6, '8', undefined, '已出库'],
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
