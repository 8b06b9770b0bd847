/** What the screens of repair orders have in common. */
import { repairApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import type { RepairDetail, RepairOrder } from '@/api/repairApi'
import type { Id } from '@/api/types'
import { userData } from '@/common/session'

type Code = number | string | null

/** As what a detail shows an order: 1 to be accepted, 2 at work, 3 ended. The others have no view of their own. */
export type ViewType = 1 | 2 | 3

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

/** Dispatches name the repairer by name and number alone, of which the user may have changed one. */
export function isSentToUser({ orders }: Pick<RepairDetail, 'orders'>): boolean {
  const { userName, userTel } = userData.value ?? {}
  return !!orders?.some(({ sysEmpUserName, sysEmpUserTel }) => sysEmpUserName === userName || sysEmpUserTel === userTel)
}

export const owesMoney = ({ repairsStatus, moneyState }: Pick<RepairOrder, 'repairsStatus' | 'moneyState'>) =>
  Number(repairsStatus) === 6 && Number(moneyState) === 1

/** Whether the money can be collected at the door. */
export const canBeCharged = (order: Pick<RepairOrder, 'repairsStatus' | 'moneyState' | 'money'>) =>
  owesMoney(order) && Number(order.money) > 0
