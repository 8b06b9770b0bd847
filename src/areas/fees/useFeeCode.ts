import { ref } from 'vue'
import { RequestError } from '@/api/endpoint'
import type { Id, PaymentOrder, PaymentState } from '@/api/types'
import { isCutOff, useAction } from '@/composables/useAction'
import { useLeave } from '@/composables/useLeaveWith'
import { paymentAddress, usePaymentCode } from '@/composables/usePaymentCode'
import { onShow, onUnload, useScreen } from '@/platform/hooks'

export interface FeePayment {
  /** What is paid: a kind of fee, and the room, meter, space or unit that owes it */
  debt: string
  /** As the payment page is told it */
  money: number | string
  proId?: Id
  makeOrder: () => Promise<PaymentOrder>
  askState: (order: PaymentOrder) => Promise<PaymentState>
  /** Goes back to the bill when the time is up. */
  leavesWhenOver?: boolean
}

/**
 * The orders that somebody may still pay, by debt. Who has scanned a code may pay long after its time is over or its
 * screen closed, and nobody tells until when: the app asks about them as long as it runs.
 */
const openOrders = new Map<string, Set<PaymentOrder>>()

/**
 * The code by which somebody pays what a bill has asked for, until the way back to that bill. Every show makes a new
 * order, unless one of the earlier ones has been paid meanwhile, be it one from an earlier visit to this screen.
 */
export function useFeeCode({ debt, money, proId, makeOrder, askState, leavesWhenOver }: FeePayment) {
  const screen = useScreen()
  const leave = useLeave()
  const code = usePaymentCode(end, leavesWhenOver ? end : undefined)
  const orders = openOrders.get(debt) ?? new Set()
  openOrders.set(debt, orders)
  const hasEnded = ref(false)
  onUnload(() => (hasEnded.value = true))

  async function end() {
    if (hasEnded.value) return
    hasEnded.value = true
    code.stop()
    await leave()
  }

  async function isPaid() {
    const paid: PaymentOrder[] = []
    let cutOff: unknown
    async function look(order: PaymentOrder) {
      try {
        if ((await askState(order)).code === '0') paid.push(order)
      } catch (error) {
        if (isCutOff(error)) cutOff = error
      }
    }
    await Promise.all([...orders].map(look))
    if (hasEnded.value) return false // The next code for this debt is to learn of it.
    for (const order of paid) orders.delete(order)
    // Without an answer, a new order might be one too many.
    if (!paid.length && cutOff) throw cutOff
    return paid.length > 0
  }

  const [renew, preparing] = useAction(async () => {
    if (await isPaid()) return end()
    if (hasEnded.value) return
    const order = await makeOrder()
    if (!order.key) throw new RequestError('加载失败')
    if (hasEnded.value) return // Nobody gets to see its code.
    orders.add(order)
    code.start(paymentAddress({ key: order.key, money, proId }), 300, async () => ({ code: (await isPaid()) ? '0' : '1' }))
  })
  // An address alone makes no order: what it says may be paid already.
  if (screen.isAsked) onShow(() => renew())

  return { code, renew, preparing, hasEnded, isAsked: screen.isAsked }
}
