import { showToast } from 'vant'
import { ref } from 'vue'
import { isRefused, RequestError } from '@/api/endpoint'
import type { Id, PaymentOrder, PaymentState } from '@/api/types'
import { tellSuccess } from '@/common/feedback'
import { useAction } from '@/composables/useAction'
import { useLeave, type Way } from '@/composables/useLeaveWith'
import { paymentAddress, usePaymentCode } from '@/composables/usePaymentCode'
import { onShow, onUnload, useNavigation, useScreen } from '@/platform/hooks'
import { debtOf, findPaid, type OpenOrder } from './debts'

export interface FeePayment {
  /** The name of what is paid, as its bill gives it */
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
 * The code by which somebody pays what a bill has asked for, until the way back to that bill. Every show makes a new
 * order, unless one of the earlier ones has been paid meanwhile, be it one from an earlier visit to this screen.
 */
export function useFeeCode({ debt: name, money, proId, makeOrder, askState, leavesWhenOver }: FeePayment) {
  const screen = useScreen()
  const { navigateBack } = useNavigation()
  const leave = useLeave()
  const code = usePaymentCode(endPaid, leavesWhenOver ? () => end() : undefined)
  const debt = debtOf(name)
  const isStillOwed = debt.noteCharged?.()
  /** The orders for this very charge, the latest at the end */
  const own: OpenOrder[] = []
  /** Why the back end makes no order */
  const refusal = ref('')
  const hasEnded = ref(false)
  onUnload(() => (hasEnded.value = true))

  async function end(way?: Way) {
    if (hasEnded.value) return
    hasEnded.value = true
    code.stop()
    await leave(way)
  }

  function endPaid() {
    return end(() => {
      tellSuccess('已支付', screen)
      return navigateBack()
    })
  }

  async function isPaid(asked?: OpenOrder[]) {
    const { paid, cutOff } = await findPaid(debt, asked, code.address ? own.at(-1) : undefined)
    if (hasEnded.value) return false // The bill asks for itself.
    for (const order of paid) debt.orders.delete(order)
    // Without an answer, a new order might be one too many.
    if (!paid.length && cutOff) throw cutOff
    return paid.length > 0
  }

  /** Whether any code of this phone has been paid. If another phone was faster, nobody is to pay by this one any more. */
  async function isSettled() {
    const isOwed = await isStillOwed?.().catch(() => true)
    if (await isPaid()) return true
    if (isOwed === false) void end(endOvertaken)
    return false
  }

  function endOvertaken() {
    showToast('账单上已有费用缴清，请核对后再收')
    return navigateBack()
  }

  const [renew, preparing] = useAction(async () => {
    refusal.value = ''
    if (await isPaid()) return endPaid()
    if (hasEnded.value) return
    const order = await makeOrder().catch(withdraw)
    if (!order.key) throw new RequestError('加载失败')
    if (hasEnded.value) return // Nobody gets to see its code.
    show(order)
  })

  /** What the back end doesn't let anybody pay now, nobody is to pay by an earlier code either. */
  function withdraw(error: unknown): never {
    if (isRefused(error)) {
      code.withdraw()
      refusal.value = error.errorMessage || '加载失败'
    }
    throw error
  }

  function show(order: PaymentOrder) {
    const latest = () => askState(order)
    own.push(latest)
    debt.orders.add(latest)
    let polls = 0
    // It is rare that an earlier code gets paid, or that a colleague collects the same: every fifth time will do.
    const ask = () => (++polls % 5 ? isPaid([latest]) : isSettled())
    code.start(paymentAddress({ key: order.key, money, proId }), 300, async () => ({ code: (await ask()) ? '0' : '1' }))
  }

  // An address alone makes no order: what it says may be paid already.
  if (screen.isAsked) onShow(() => renew())

  return { code, renew, preparing, refusal, hasEnded, isAsked: screen.isAsked }
}
