/** How superiors decide on requests: each state of a request, and each use of its goods, has an endpoint of its own. */
import { accessApi } from '@/api'
import type { GoodsDecision } from '@/api/accessApi'
import type { GoodsRequest } from '@/api/goodsApi'
import type { Told } from '@/api/types'
import { phrase } from '@/common/texts'
import type { State } from '@/components/records/StateTag.vue'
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

/** What a request asks for, where that is no longer the goods themselves, by the articles_state2 */
const laterWishes: Record<string, string> = { 6: '报废', 8: '转移', 9: '入库' }

/** 申请领用灯泡. What was decided long ago shows by its state. */
export function wishOf(request: GoodsRequest): string {
  const isLater = Number(request.articles_state) !== 1 && openDecision(request)
  const later = isLater ? laterWishes[request.articles_state2 ?? ''] : undefined
  return phrase`申请${Number(request.articles_bad_type) ? '报废' : (later ?? '领用')}${request.articles_name}`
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

/** How a request stands. What waits for a decision says so, also where the goods were issued long ago. */
export function stateOf(request: GoodsRequest): { state: State; word: string } {
  const [state, word] = states[request.articles_state] ?? ['revoked', '未知']
  if (state === 'waiting' || !openDecision(request)) return { state, word }
  return { state: 'waiting', word: uses[request.articles_state2 ?? ''] ?? '待审批' }
}
