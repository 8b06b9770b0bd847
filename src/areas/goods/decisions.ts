/** How superiors decide on requests: each state of a request, and each use of its goods, has an endpoint of its own. */
import { accessApi } from '@/api'
import type { GoodsDecision } from '@/api/accessApi'
import type { GoodsRequest } from '@/api/goodsApi'
import type { Told } from '@/api/types'
import type { State } from '@/components/records/StateTag.vue'
import { phrase } from '@/common/texts'
import { uses } from './words'

type Decide = (decision: GoodsDecision) => Promise<Told | null>

/** By the articles_state and articles_state2. Of several that fit, the first one counts. */
export function decisionFor(state: unknown, use: unknown): Decide | undefined {
  const isIn = (code: number) => Number(state) === code
  const isUsed = (code: number) => Number(use) === code
  if (isIn(1)) return accessApi.getgoodsData
  if (isIn(7)) return accessApi.updateMyScrapData
  if (state && isUsed(8)) {
    return ({ org_assessor_id: org_id, ...decision }) =>
      accessApi.gettationData({ ...decision, org_id, check_id: decision.assessor_id })
  }
  if (isIn(13)) return accessApi.gettransferData
  if (isUsed(6)) return accessApi.getscrapData
  if (isUsed(9)) return (decision) => accessApi.updateRequestRuKuData({ ...decision, kid: decision.pid })
  return undefined
}

/** The same for a request that may be settled already: the use of its goods then tells of something that is over. */
export function openDecision({ articles_state, articles_state2 }: GoodsRequest): Decide | undefined {
  const state = Number(articles_state)
  const isSettled = [3, 4, 8, 11].includes(state) || (Number(articles_state2) === 8 && state !== 10)
  return isSettled ? undefined : decisionFor(articles_state, articles_state2)
}

const states: Record<number, [State, string]> = {
  1: ['waiting', '待审批'],
  2: ['passed', '审批通过'],
  3: ['refused', '审批拒绝'],
  4: ['revoked', '已撤销'],
  5: ['waiting', '待出库'],
  6: ['passed', '已出库'],
  7: ['waiting', '待报废'],
  8: ['refused', '已报废'],
  9: ['waiting', '待撤销'],
  10: ['waiting', '待转移'],
  11: ['revoked', '已消耗'],
}

interface Standing {
  state: State
  word: string
}

/** How somebody's goods stand, or the wish of a colleague to borrow them. */
export function standingOf({ articles_state2, return_state }: Partial<GoodsRequest>): Standing {
  const use = Number(articles_state2)
  if (use === 11) {
    if (return_state == null) return { state: 'waiting', word: '待确认' }
    return Number(return_state) === 1 ? { state: 'passed', word: '已归还' } : { state: 'running', word: '已借出' }
  }
  return { state: ({ 1: 'revoked', 5: 'running' } as const)[use] ?? 'waiting', word: uses[use] ?? '未知' }
}

/** How a request stands. What waits for a decision says so, also where the goods were issued long ago. */
export function stateOf(request: GoodsRequest): Standing {
  if (Number(request.articles_state) === 6) {
    const use = Number(request.articles_state2)
    if (use === 11) return standingOf(request)
    if ([1, 2, 8, 10].includes(use)) return { state: 'passed', word: uses[use]! }
  }
  const [state, word] = states[request.articles_state] ?? ['revoked', '未知']
  if (state === 'waiting' || !openDecision(request)) return { state, word }
  return { state: 'waiting', word: uses[request.articles_state2 ?? ''] ?? '待审批' }
}

/** What a request is for */
export function deedOf({ articles_state, articles_state2, articles_bad_type }: GoodsRequest) {
  if (Number(articles_bad_type) || Number(articles_state) === 7 || Number(articles_state2) === 6) return '报废'
  if (Number(articles_state) === 10 || Number(articles_state2) === 8) return '转移'
  return ['9', '10'].includes(String(articles_state2)) ? '入库' : '领用'
}

/** What somebody agrees to by a yes to a request. No field names who gets goods by a transfer. */
export function matterOf(request: GoodsRequest): [label: string, value: string | null | undefined][] {
  const { articles_name, request_quantity, user_name, owner_name, articles_bad_type, the_compensation_payable } = request
  const deed = deedOf(request)
  const facts: ReturnType<typeof matterOf> = [
    ['申请事项：', phrase`${deed}${articles_name}${request_quantity ? ` ${request_quantity} 个` : ''}`],
  ]
  if (deed === '领用') facts.push(['接收人：', user_name])
  if (deed === '入库') facts.push(['保管人：', owner_name])
  // Nobody pays for wear, but where a request names a sum all the same, a yes passes it on.
  if (deed === '报废' && (Number(articles_bad_type) > 1 || Number(the_compensation_payable)))
    facts.push(['赔偿金额：', `${the_compensation_payable || 0}元`])
  return facts
}
