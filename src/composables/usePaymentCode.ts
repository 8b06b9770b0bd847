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
   * Shows an address for so many seconds and, where there is a way to ask, keeps asking whether the money has come. It
   * takes the place of an earlier address, and so does its question: where somebody may still be paying by that one, the
   * new question has to cover both.
   */
  start: (address: string, seconds: number, askState?: AskState) => void
  /** Hides the code before its time. Whoever has scanned it may still be paying, so the question goes on. */
  withdraw: () => void
  /** Ends all that was shown so far. */
  stop: () => void
}

/** A payment that somebody makes by scanning a code, which PaymentCode draws. `onPaid` follows the first answer that says so. */
export function usePaymentCode(onPaid?: () => unknown, onExpired?: () => unknown): PaymentCode {
  const payment: PaymentCode = shallowReactive({ address: '', secondsLeft: 0, start, withdraw, stop })
  let countdown: ReturnType<typeof setInterval>
  let question: typeof countdown
  let round = 0
  let hasLeft = false

  function start(address: string, seconds: number, askState?: AskState) {
    if (hasLeft) return // while the payment was being prepared
    stopTimers()
    Object.assign(payment, { address, secondsLeft: seconds })
    if (askState) keepAsking(askState, seconds)
    countdown = setInterval(countDown, 1000, Date.now() + seconds * 1000)
  }

  function keepAsking(askState: AskState, seconds: number) {
    const mine = round
    async function poll() {
      const { code } = await askState()
      // Only the text means paid. The payer may have been in time even if the answer isn't.
      if (code !== '0' || mine !== round) return
      stop()
      onPaid?.()
    }
    let pollsLeft = Math.floor(seconds / 2)
    question = setInterval(() => {
      if (!--pollsLeft) clearInterval(question)
      poll().catch(() => {}) // The next one makes a failed one good.
    }, 2000)
  }

  /** By the clock: a phone that sleeps counts nothing. */
  function countDown(end: number) {
    payment.secondsLeft = Math.max(Math.ceil((end - Date.now()) / 1000), 0)
    if (payment.secondsLeft) return
    withdraw()
    onExpired?.()
  }

  function withdraw() {
    clearInterval(countdown)
    Object.assign(payment, { address: '', secondsLeft: 0 })
  }

  function stop() {
    round++
    stopTimers()
    withdraw()
  }

  function stopTimers() {
    clearInterval(countdown)
    clearInterval(question)
  }

  onScopeDispose(() => {
    hasLeft = true
    stop()
  })
  return payment
}
