import { onScopeDispose, shallowReactive } from 'vue'
import type { Id } from '../api/types'
import { webBaseUrl } from '../common/settings'

/** Where the payer pays, on their own phone. */
export function paymentAddress(order: { key: Id; money: number | string; proId?: Id }): string {
  const { key, money, proId } = order
  return `${webBaseUrl}/adapay?key=${key}&money=${money}${proId === undefined ? '' : `&proId=${proId}`}`
}

type AskState = () => Promise<{ code?: unknown }>

export interface PaymentCode {
  /** What the payer scans. Empty while there is nothing to pay. */
  address: string
  secondsLeft: number
  /**
   * Shows an address for so many seconds and, where there is a way to ask, keeps asking whether the money has come. So it
   * does for an earlier address until its own time is over: somebody may be paying there just now.
   */
  start: (address: string, seconds: number, askState?: AskState) => void
  /** Ends all that was shown so far. */
  stop: () => void
}

/** A payment that somebody makes by scanning a code, which PaymentCode draws. */
export function usePaymentCode(onPaid: () => unknown, onExpired?: () => unknown): PaymentCode {
  const payment: PaymentCode = shallowReactive({ address: '', secondsLeft: 0, start, stop })
  let countdown: ReturnType<typeof setInterval>
  let questions: (typeof countdown)[] = []
  let round = 0
  let hasLeft = false

  function start(address: string, seconds: number, askState?: AskState) {
    if (hasLeft) return // while the payment was being prepared
    clearInterval(countdown)
    Object.assign(payment, { address, secondsLeft: seconds })
    if (askState) keepAsking(askState, seconds)
    countdown = setInterval(countDown, 1000)
  }

  function keepAsking(askState: AskState, seconds: number) {
    const mine = round
    async function poll() {
      const { code } = await askState()
      // Only the text means paid. The payer may have been in time even if the answer isn't.
      if (code !== '0' || mine !== round) return
      stop()
      onPaid()
    }
    let pollsLeft = Math.floor(seconds / 2)
    const question = setInterval(() => {
      if (!--pollsLeft) clearInterval(question)
      poll().catch(() => {}) // The next one makes a failed one good.
    }, 2000)
    questions.push(question)
  }

  function countDown() {
    if (--payment.secondsLeft) return
    clearInterval(countdown)
    payment.address = ''
    onExpired?.()
  }

  function stop() {
    round++
    for (const timer of [countdown, ...questions]) clearInterval(timer)
    questions = []
    Object.assign(payment, { address: '', secondsLeft: 0 })
  }

  onScopeDispose(() => {
    hasLeft = true
    stop()
  })
  return payment
}
