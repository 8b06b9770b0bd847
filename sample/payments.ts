/** Payments by QR code. The payer pays while the phone asks for the third time. */
import type { PaymentOrder } from '../src/api/types.ts'
import { nextId } from './common.ts'
import { notifyAll } from './sockets.ts'
import { perWorld, type Visitor } from './worlds.ts'

type Settle = () => boolean | void
const paymentsIn = perWorld(() => new Map<string, { polls: number; settle: Settle; isPaid?: boolean }>())

/** Waits for a payment, which settles whatever it is for. By a false it says that there is nothing left to pay. */
export function openPayment(visitor: Visitor, settle: Settle, code = `ZF${nextId()}`): PaymentOrder {
  paymentsIn(visitor).set(code, { polls: 0, settle })
  return { code, key: `key-${code}` }
}

export function paymentState(visitor: Visitor, code: string) {
  const payment = paymentsIn(visitor).get(code)
  if (payment && ++payment.polls === 3) {
    payment.isPaid = payment.settle() !== false
    notifyAll(visitor)
  }
  return { code: payment?.isPaid ? '0' : '1' }
}
