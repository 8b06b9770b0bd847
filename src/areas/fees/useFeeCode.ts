import { ref } from 'vue'
import type { Id, PaymentOrder, PaymentState } from '@/api/types'
import { isCutOff, useAction } from '@/composables/useAction'
import { useLeave } from '@/composables/useLeaveWith'
import { paymentAddress, usePaymentCode } from '@/composables/usePaymentCode'
import { onShow, useScreen } from '@/platform/hooks'

export interface FeePayment {
  /** As the payment page is told it */
  money: number | string
  proId?: Id
  makeOrder: () => Promise<PaymentOrder>
  askState: (order: PaymentOrder) => Promise<PaymentState>
  /** Goes back to the bill when the time is up. */
  leavesWhenOver?: boolean
}

/**
 * The code by which somebody pays what a bill has asked for, until the way back to that bill. Every show makes a new
 * order, unless one of the earlier ones has been paid meanwhile.
 */
export function useFeeCode({ money, proId, makeOrder, askState, leavesWhenOver }: FeePayment) {
  const screen = useScreen()
  const leave = useLeave()
  const code = usePaymentCode(end, leavesWhenOver ? end : undefined)
  const orders: PaymentOrder[] = []
  const hasEnded = ref(false)

  async function end() {
    if (hasEnded.value) return
    hasEnded.value = true
    code.stop()
    await leave()
  }

  async function isPaid() {
    for (const order of orders) {
      try {
        if ((await askState(order)).code === '0') return true
      } catch (error) {
        // Without an answer, a new order might be one too many.
        if (isCutOff(error)) throw error
      }
    }
    return false
  }

  const [renew, preparing] = useAction(async () => {
    if (hasEnded.value) return
    if (await isPaid()) return end()
    const order = await makeOrder()
    orders.push(order)
    if (!hasEnded.value) code.start(paymentAddress({ key: order.key, money, proId }), 300, () => askState(order))
  })
  // An address alone makes no order: what it says may be paid already.
  if (screen.isAsked) onShow(() => renew())

  return { code, renew, preparing, hasEnded, isAsked: screen.isAsked }
}
