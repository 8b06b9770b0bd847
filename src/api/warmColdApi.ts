import { find, post, record } from './endpoint.ts'
import type { BilledRoom, Id, PaymentOrder, PaymentState } from './types.ts'

/** What a room owes for heating or cooling */
export interface HeatingBill {
  /** The fee setting, which the payment names */
  setId: Id
  costSet: {
    proName: string
    feeName: string
    /** Yuan per square metre and month */
    feePaymentPrice: number | string
  }
  roomInfo: BilledRoom & { orgId: Id }
  orderList?: HeatingFee[] | null
}

export interface HeatingFee {
  costName: string
  /** 1 待缴, 2 欠费, 3 预缴 */
  orderType: number
  startTime: string
  endTime: string
  shouldMoney: number | string
  /** The late fee, and for how many days */
  defaultAmount?: number | string | null
  arrearsDay?: number | null
  /** Whether the fee is paid now, and its late fee with it */
  isSelectOrder: boolean
  isSelectLiquidatedDamages?: boolean
}

export interface HeatingPayment {
  orderList: HeatingFee[]
  /** The bill's setId */
  coolingHeatingSetId: Id
  /** 1 heating, 2 cooling */
  coolingHeatingType: number
  paymentSource: 'app'
  paymentType: 1
  user_id: Id
  /** Both the total */
  costShouldMoney: number | string
  costPaidMoney: number | string
  payerName?: string | null
  proId: Id
  org_id?: Id
  roomId: Id
}

/** setType is 1 for heating, 2 for cooling. */
export const newWcOrderPay = record<{ roomId: Id; setType: number | string; org_id?: Id; proId: Id; user_id: Id }, HeatingBill>(
  '/api/sys/project_owner_cooling_heating_no_page',
)
export const getCoolingHeatingPaymentCode = record<HeatingPayment, PaymentOrder>(
  '/api/coolingHeatingPayment/getCoolingHeatingPaymentCode',
)
export const payStatus = find<PaymentOrder, PaymentState>('/rest/v1/draloOaHotColdCbService/jiaoYanCost')
export const WcListPay = post('/rest/v1/DraloOaHotColdLy/getDraloOaHotColdToll')
export const WcOrderPay = post('/rest/v1/draloOaHotColdCbService/yuanGongHeating')
export const hePay = post('/rest/v1/DraloOaHotColdLy/getLengNuanList')
