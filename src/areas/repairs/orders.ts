/** What the screens of repair orders have in common. */
import { repairApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import type { RepairDetail, RepairOrder, SendOrder } from '@/api/repairApi'
import type { Id } from '@/api/types'
import { who } from '@/common/session'

type Code = number | string | null

/** As what a detail shows an order: 1 to be accepted, 2 at work, 3 ended. The others have no view of their own. */
export type ViewType = 1 | 2 | 3

/** One page of the orders of a project: those that were sent to the user, or those of customer service. */
export async function readOrders(curPage: number, proId: Id | null, isMyDisposal: boolean) {
  const filter = { proId, result: null, createTime: null, status: isMyDisposal ? 2 : 1 }
  const reply = await repairApi.repairsUserList({ ...filter, curPage, limit: 10, user_id: who().user_id, type: 1 })
  return { datalist: reply?.all }
}

/** An answer that holds no order is none. */
export async function readOrder(repairsId: Id, type: ViewType | null): Promise<RepairDetail> {
  const order = await repairApi.repairDetail({ type, repairsId })
  if (!order.repairsUser) throw new RequestError('加载失败')
  return order
}

export function viewTypeOf(repairsStatus: Code): ViewType | null {
  const types: Record<string, ViewType> = { 3: 1, 4: 2, 5: 2, 6: 3 }
  return types[String(repairsStatus)] ?? null
}

const nameOf = ({ sysEmpUserName, sysUserName, createTime }: SendOrder) => [sysEmpUserName, sysUserName, createTime].join()

/** The dispatches that weren't there `before`. They have no ids. */
export function dispatchedSince(before: SendOrder[] | null | undefined, now: SendOrder[] | null | undefined): SendOrder[] {
  const known = new Set(before?.map(nameOf))
  return now?.filter((dispatch) => !known.has(nameOf(dispatch))) ?? []
}

/** Whether 30 minutes or fewer are left, in words such as 1小时20分钟. Without a number, the time is up. */
export function isPressing(surplusTime: string): boolean {
  const [, days = 0, hours = 0, minutes = 0] = /^\D*(?:(\d+)天)?(?:(\d+)小?时)?(?:(\d+)(?:分|$))?/.exec(surplusTime)!
  return Number(days) * 1440 + Number(hours) * 60 + Number(minutes) <= 30
}

export const owesMoney = ({ repairsStatus, moneyState }: Pick<RepairOrder, 'repairsStatus' | 'moneyState'>) =>
  Number(repairsStatus) === 6 && Number(moneyState) === 1

/** Whether the money can be collected at the door. */
export const canBeCharged = (order: Pick<RepairOrder, 'repairsStatus' | 'moneyState' | 'money'>) =>
  owesMoney(order) && Number(order.money) > 0
