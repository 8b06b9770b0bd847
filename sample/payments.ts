/** Payments by QR code. The payer pays while the phone asks for the third time. */
import type { PaymentOrder } from '../src/api/types.ts'
import { nextId } from './common.ts'
import { perWorld, type Visitor } from './worlds.ts'

const paymentsIn = perWorld(() => new Map<string, { polls: number; settle(): void }>())

/** Waits for a payment, which settles whatever it is for. */
export function openPayment(visitor: Visitor, settle: () => void, code = `ZF${nextId()}`): PaymentOrder {
  paymentsIn(visitor).set(code, { polls: 0, settle })
  return { code, key: `key-${code}` }
}

export function paymentState(visitor: Visitor, code: string) {
  const payment = paymentsIn(visitor).get(code)
  if (payment && ++payment.polls === 3) payment.settle()
  return { code: payment && payment.polls >= 3 ? '0' : '1' }
}
