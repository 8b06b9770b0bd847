import { showToast } from 'vant'
import { ref } from 'vue'
import { isRefused, RequestError } from '@/api/endpoint'
import type { Id, PaymentOrder, PaymentState } from '@/api/types'
import { say, tellSuccess } from '@/common/feedback'
import { sumOf } from '@/common/money'
import { useButton } from '@/composables/useButton'
import { useLeave, type Way } from '@/composables/useLeaveWith'
import { findPaid } from '@/composables/openOrders'
import { paymentAddress, usePaymentCode } from '@/composables/usePaymentCode'
import { keepCurrent } from '@/composables/base/keepCurrent'
import { onShow, onUnload, useNavigation, useScreen } from '@/screens/hooks'
import { debtOf, type FeeOrder } from './debts'

export interface FeePayment {
  /** The name of what is paid, as its bill gives it */
  debt: string
  /** As the payment page is told it */
  money: number | string
  proId?: Id
  makeOrder: () => Promise<PaymentOrder>
  askState: (order: PaymentOrder) => Promise<PaymentState | null>
  /** Goes back to the bill when the time is up. */
  leavesWhenOver?: boolean
}

/**
 * The code by which somebody pays what a bill has asked for, until the way back to that bill. Every show makes a new
 * order, unless it has been paid by one of the earlier codes meanwhile, be it one from an earlier visit to this screen.
 */
export function useFeeCode({ debt: name, money, proId, makeOrder, askState, leavesWhenOver }: FeePayment) {
  const screen = useScreen()
  const { navigateBack } = useNavigation()
  const leave = useLeave()
  // While a new code is on its way, the time of the earlier one is no reason to leave.
  const code = usePaymentCode(endPaid, leavesWhenOver ? () => preparing.value || end() : undefined)
  const debt = debtOf(name)
  const fees = debt.charged()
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

  /** An earlier code was for some of these fees only. The bill says what is left of them. */
  function endPartlyPaid(orders: FeeOrder[]) {
    return end(async () => {
      await navigateBack()
      void say(`已支付${sumOf(orders.map((order) => order.money))}元，其余费用请按最新账单收取。`)
    })
  }

  function endOvertaken() {
    return end(() => {
      showToast('账单上已有费用缴清，请核对后再收')
      return navigateBack()
    })
  }

  /** Whether what is charged now has been paid by codes of this phone. Without an answer, nobody knows yet. */
  async function isPaid(asked?: FeeOrder[]): Promise<boolean | undefined> {
    const { paid, isUnsure } = await findPaid(debt.orders, asked, code.address)
    if (hasEnded.value) return false // The bill asks for itself.
    const counted = paid.filter((order) => order.fees.some((fee) => fees.includes(fee)))
    if (!counted.length) return isUnsure || paid.length ? undefined : false
    if (fees.every((fee) => counted.some((order) => order.fees.includes(fee)))) return true
    void endPartlyPaid(counted)
    return false
  }

  /** The same, and if another phone was faster, nobody is to pay by this one any more. */
  async function isSettled(isOvertaken: () => Promise<boolean>) {
    const isLate = await isOvertaken().catch(() => false)
    if (await isPaid()) return true
    if (isLate) void endOvertaken()
    return false
  }

  const noteTry = keepCurrent(() => code.address || renew())
  const [renew, preparing] = useButton(async () => {
    noteTry()
    try {
      await prepare()
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      noteTry(error)
    }
  })

  async function prepare() {
    refusal.value = ''
    const hasPaid = await isPaid()
    if (hasPaid) return endPaid()
    // Where an earlier order leaves a doubt, a new one might be one too many, unless the bill still asks for all of it.
    if (hasPaid === undefined && !(await isStillOwed())) return endOvertaken()
    if (hasEnded.value) return
    const order = await makeOrder().catch(withdraw)
    if (!order.key) throw new RequestError('加载失败')
    if (hasEnded.value) return // Nobody gets to see its code.
    show(order)
  }

  /** Whether nobody has paid any of it elsewhere */
  async function isStillOwed() {
    const owed = await debt.readOwed()
    return fees.every((fee) => owed.includes(fee))
  }

  /** What the back end doesn't let anybody pay now, nobody is to pay by an earlier code either. */
  function withdraw(error: unknown): never {
    if (isRefused(error)) {
      code.withdraw()
      refusal.value = error.errorMessage || '加载失败'
    }
    throw error
  }

  function show(order: PaymentOrder) {
    const address = paymentAddress({ key: order.key, money, proId })
    const shown = { address, fees, money, askState: () => askState(order) }
    debt.orders.add(shown)
    /** Whether the bill still lists what is on order. If not, it can't tell what a colleague collects. */
    let listsOrders: boolean | undefined
    async function isOvertaken() {
      const owed = await debt.readOwed()
      listsOrders ??= fees.some((fee) => owed.includes(fee))
      return listsOrders && !fees.every((fee) => owed.includes(fee))
    }
    let polls = 0
    // It is rare that an earlier code gets paid, or that a colleague collects the same: every fifth time will do.
    const ask = () => (polls++ % 5 ? isPaid([shown]) : isSettled(isOvertaken))
    code.start(address, 300, async () => ({ code: (await ask()) ? '0' : '1' }))
  }

  // An address alone makes no order: what it says may be paid already.
  if (screen.isAsked) onShow(() => renew())

  return { code, renew, preparing, refusal, hasEnded, isAsked: screen.isAsked }
}
