/** Deposits that the company holds, and gives back: for renovations, and for parking spaces. */
import type { Deposit } from '../../src/api/depositApi.ts'
import { depositApi } from '../../src/api/index.ts'
import { outcomeOf } from '../approvals.ts'
import { found, same } from '../common.ts'
import { now, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { spaces } from '../fees/store.ts'
import { renovationsIn } from '../patrols/renovations.ts'
import { companyOf, personOf, projectOf } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notifyAll } from '../sockets.ts'
import { perWorld } from '../worlds.ts'

const receipt = photoOf('receipt')

interface Confirmation {
  time: string
  remark: string
  image: string
}
/** Refunds that have been confirmed, by the deposit's id */
const confirmedIn = perWorld(() => {
  const earlier = { time: on(-8, '10:30'), remark: '已转入本人银行卡', image: receipt }
  return new Map<number, Confirmation>([[50_004, earlier]])
})

/** 1 已收, 2 待确认退款, 3 已退 */
interface Held {
  deposit: Deposit
  state: number
}

function depositsFor(caller: Caller): Held[] {
  const { renovations, refunds } = renovationsIn(caller)
  const common = { org_name: companyOf(12)!.orgName, project_name: projectOf(101)!.name, user_name: personOf('cashier').name }
  const held = [
    ...renovations
      .filter(({ steps }) => outcomeOf(steps) === 1)
      .map((renovation): Deposit & { payee?: string; isToRefund: boolean } => ({
        ...common,
        id: renovation.id,
        type_name: '装修押金',
        rel_area: renovation.place.renovate_district,
        rel_floor: renovation.place.renovate_floor,
        rel_house: renovation.place.renovate_unit,
        rel_unit: renovation.place.renovate_house_number,
        deposit_money: Number(renovation.facts.renovate_deposit),
        payment_time: renovation.filed,
        method_name: '扫码支付',
        payee: renovation.facts.roomOwnerName,
        isToRefund: refunds.some((refund) => refund.renovation === renovation && outcomeOf(refund.steps) === 1),
      })),
    ...spaces
      .filter(({ projectId, type, id }) => projectId === 101 && type === 1 && id % 4 === 0)
      .map((space, index) => ({
        ...common,
        id: space.id,
        type_name: '车位押金',
        psNumber: space.no,
        rel_area: space.room?.district,
        rel_floor: space.room?.tower,
        rel_house: space.room?.unit,
        rel_unit: space.room?.code,
        deposit_money: 500,
        payment_time: on(-120 - index, '10:12'),
        method_name: '现金',
        deposit_recorks: '门禁卡一张',
        deposit_images: receipt,
        payee: space.room?.owner.name,
        isToRefund: false,
      })),
  ]
  return held.map(({ payee, isToRefund, ...deposit }) => {
    const confirmation = confirmedIn(caller).get(Number(deposit.id))
    const state = confirmation ? 3 : isToRefund ? 2 : 1
    const account = {
      return_payee_name: payee,
      return_payee_bank: '中国建设银行呼和浩特滨河支行',
      return_payee_number: '6217 0003 5000 1148 268',
      return_recorks: '验收合格，全额退还',
      confirm_refund_time: confirmation?.time,
      confirm_refund_recorks: confirmation?.remark,
      confirm_refund_images: confirmation?.image,
    }
    return { state, deposit: { ...deposit, state_name: ['', '已收', '待确认退款', '已退款'][state], ...(state > 1 && account) } }
  })
}

serve(depositApi.getdepositlist, ({ deposit_state, org_id, pageIndex }, caller) =>
  pageOf(
    depositsFor(caller)
      .filter(({ state }) => state === deposit_state && same(org_id, 12))
      .map(({ deposit }) => deposit),
    pageIndex,
  ),
)
serve(depositApi.getdeposit, ({ id, confirm_refund_recorks: remark, confirm_refund_images: image }, caller) => {
  const { state } = found(depositsFor(caller).find(({ deposit }) => same(deposit.id, id)))
  if (state !== 2) throw new Refusal('该押金不是待确认状态')
  confirmedIn(caller).set(Number(id), { time: now(), remark, image })
  notifyAll(caller)
  return { code: 0, msg: '成功' }
})

const cashier = viewer('cashier')
const example = (state: number) => ({ item: depositsFor(cashier).find((held) => held.state === state)!.deposit })
openWith({
  'pages/deposit/detaildeposit': example(1),
  'pages/deposit/confirmed': example(2),
  'pages/deposit/refunddetail': example(3),
})
