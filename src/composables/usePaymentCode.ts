import { onScopeDispose, shallowReactive } from 'vue'
import type { Id } from '../api/types'
import { webBaseUrl } from '../common/settings'

/** Where the payer pays, on their own phone. */
export function paymentAddress(order: { key: Id; money: number | string; proId?: Id }): string {
  const { key, money, proId } = order
  return `${webBaseUrl}/adapay?key=${key}&money=${money}${proId === undefined ? '' : `&proId=${proId}`}`
}

export interface PaymentCode {
  /** What the payer scans. Empty while there is nothing to pay. */
  address: string
  secondsLeft: number
  /** Shows an address for so many seconds and keeps asking whether the money has come. Ends what was shown before. */
  start: (address: string, seconds: number, askState: () => Promise<{ code?: unknown }>) => void
  stop: () => void
}

/** A payment that somebody makes by scanning a code, which PaymentCode draws. */
export function usePaymentCode(onPaid: () => unknown, onExpired?: () => unknown): PaymentCode {
  const payment: PaymentCode = shallowReactive({ address: '', secondsLeft: 0, start, stop })
  let timers: ReturnType<typeof setInterval>[] = []
  let round = 0
  let hasLeft = false

  function start(address: string, seconds: number, askState: () => Promise<{ code?: unknown }>) {
    stop()
    if (hasLeft) return // while the payment was being prepared
    const mine = round
    Object.assign(payment, { address, secondsLeft: seconds })

    async function poll() {
      const { code } = await askState()
      // Only the text means paid. The payer may have been in time even if the answer isn't.
      if (code !== '0' || mine !== round) return
      stop()
      onPaid()
    }

    function countDown() {
      if (--payment.secondsLeft) return
      clearTimers()
      payment.address = ''
      onExpired?.()
    }

    // A poll that fails is made good by the next one.
    timers = [setInterval(() => poll().catch(() => {}), 2000), setInterval(countDown, 1000)]
  }

  function stop() {
    round++
    clearTimers()
    Object.assign(payment, { address: '', secondsLeft: 0 })
  }

  const clearTimers = () => timers.forEach(clearInterval)
  onScopeDispose(() => {
    hasLeft = true
    stop()
  })
  return payment
}
