/** The ledger: what was paid, by whom, when, how, for which flat and to whom. All that anybody pays anywhere lands here. */
import type { PaymentOrder } from '../src/api/types.ts'
import { nextId, numberFrom } from './common.ts'
import { daysAfter, now } from './dates.ts'
import type { Room } from './estates.ts'
import { chargeForContract, chargeForFee, contractFeesIn, feesIn } from './fees/store.ts'
import { chargeForReading, readingsIn } from './meters/store.ts'
import type { Account } from './people.ts'
import { chargeForRepair, ordersIn } from './repairs/store.ts'
import type { Caller } from './serve.ts'
import { notifyAll } from './sockets.ts'
import { perWorld, type Visitor } from './worlds.ts'

/** What somebody pays for */
export interface Charge {
  /** By the name of its class in the books, such as 物业服务费 */
  fee: string
  /** Yuan, with what came on top because it was late */
  money: number
  late?: number
  orgId: number
  /** None for income of the head office */
  projectId?: number
  room?: Room
  spaceId?: number
  /** The time that is paid for */
  begin?: string
  end?: string
  payer: string
  digest?: string
}

export interface Payment extends Charge {
  id: number
  /** Its number, also in the books */
  code: string
  time: string
  /** By the codes of payWays in common/money: 1 微信, 2 支付宝, 3 现金 */
  way: number
  /** None where an owner has paid by their own app */
  collector?: Account
}

const cash = 3

/** All payments, the newest first */
export const paymentsIn = perWorld((visitor): Payment[] =>
  numberFrom(80_001, earlierPayments(visitor))
    .map((payment) => ({ ...payment, code: codeOf(payment) }))
    .toSorted((one, other) => other.time.localeCompare(one.time)),
)
const codeOf = ({ id, time }: Pick<Payment, 'id' | 'time'>) => `SK${time.slice(0, 10).replaceAll('-', '')}${id}`

/** Payments for whatever the other stores begin with as paid */
function earlierPayments(visitor: Visitor): Payment[] {
  /** Only one project has a cashier. A third of its owners come to the counter with cash. */
  const paid = (charge: Charge, day: string, days: number, turn: number): Payment => {
    const time = daysAfter(day, days, `${9 + (turn % 8)}:${10 + (turn % 47)}`.padStart(5, '0'))
    const way = charge.projectId === 101 ? (turn % 3) + 1 : (turn % 2) + 1
    return { id: 0, code: '', ...charge, time, way, collector: charge.projectId === 101 && way > 1 ? 'cashier' : undefined }
  }
  return [
    ...feesIn(visitor)
      .filter((fee) => fee.paid)
      .map((fee) => paid(chargeForFee(fee), fee.begin, -3 - (fee.holder % 25), fee.holder)),
    ...contractFeesIn(visitor)
      .filter((fee) => fee.paid)
      .map((fee) => paid(chargeForContract(fee), fee.begin, 4, fee.id)),
    ...readingsIn(visitor)
      .filter((reading) => reading.paid && reading.meter.type !== 2)
      .map((reading) => paid(chargeForReading(reading), reading.time, 1, reading.meter.id)),
    // Owners pay at the door, some of them in cash.
    ...ordersIn(visitor)
      .filter((order) => order.paid)
      .map((order, index) => {
        const { repairer: collector, endTime } = order.team[0]!
        return { id: 0, code: '', ...chargeForRepair(order), time: endTime!, way: index % 2 ? 1 : cash, collector }
      }),
  ]
}

/** Notes that money has come. */
export function receive(visitor: Visitor, charge: Charge, way: number, collector?: Account): Payment {
  const made = { id: nextId(), time: now() }
  const payment = { ...charge, ...made, code: codeOf(made), way, collector }
  paymentsIn(visitor).unshift(payment)
  return payment
}

/** What somebody has collected for a company */
const collectedBy = (visitor: Visitor, account: Account, orgId: unknown) =>
  paymentsIn(visitor).filter(({ collector, ...payment }) => collector === account && payment.orgId === Number(orgId))

/** What they have taken in cash, and have to hand over */
export const cashTakenBy = (visitor: Visitor, account: Account, orgId: unknown) =>
  collectedBy(visitor, account, orgId).filter(({ way }) => way === cash)

export const paymentsForRoom = (visitor: Visitor, roomId: unknown) =>
  paymentsIn(visitor).filter(({ room }) => room?.id === Number(roomId))
export const paymentsForSpace = (visitor: Visitor, id: unknown) =>
  paymentsIn(visitor).filter(({ spaceId }) => spaceId === Number(id))

// Payments by QR code. The payer pays while the phone asks for the third time.

/** A debt with what is noted once it is paid */
interface Due {
  debt: { paid: boolean }
  charge: Charge
}
const codesIn = perWorld(() => new Map<string, { polls: number; collector: Account; dues: Due[]; isPaid?: boolean }>())

/** Waits for the caller to be paid. Income for which nobody was in debt comes with a new one: { paid: false }. */
export function openPayment(caller: Caller, dues: Due[], code = `ZF${nextId()}`): PaymentOrder {
  // The ledger begins with what is paid by now.
  paymentsIn(caller)
  codesIn(caller).set(code, { polls: 0, collector: caller.account, dues })
  return { code, key: `key-${code}` }
}

/** Nobody pays what was paid by another code meanwhile. */
export function paymentState(visitor: Visitor, code: string) {
  const order = codesIn(visitor).get(code)
  if (order && ++order.polls === 3) {
    order.isPaid = order.dues.every(({ debt }) => !debt.paid)
    if (order.isPaid) {
      for (const { debt, charge } of order.dues) {
        debt.paid = true
        receive(visitor, charge, 1, order.collector)
      }
    }
    notifyAll(visitor)
  }
  return { code: order?.isPaid ? '0' : '1' }
}
