/** Deposits that the company holds, and gives back: for renovations, and for parking spaces. */
import type { Deposit } from '../../src/api/depositApi.ts'
import { depositApi } from '../../src/api/index.ts'
import { pageUrl } from '../../src/screens/url.ts'
import { outcomeOf } from '../approvals.ts'
import { found, same } from '../common.ts'
import { now, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { spaces } from '../fees/store.ts'
import { putOnMenu } from '../menu.ts'
import { renovationsIn, type Refund } from '../patrols/renovations.ts'
import { companyOf, payerIn, personOf, projectOf } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notifyAll } from '../sockets.ts'

const receipt = photoOf('receipt')
const card = '6217 0003 5000 1148 268'
const earlier = { time: on(-8, '10:30'), remark: '已转入本人银行卡', image: receipt }

/** 1 已收, 2 待确认退款, 3 已退 */
interface Held {
  deposit: Deposit
  state: number
  /** As it was agreed */
  refund?: Pick<Refund, 'facts' | 'payout'>
}

function accountOf({ facts, payout }: NonNullable<Held['refund']>) {
  const { renovate_refund_way: way, refund_way, roomOwnerTel, renovate_out_refund: deducted, renovate_refund_money } = facts
  return {
    return_payee_name: facts.tkr,
    return_payee_bank: { 1: '微信', 2: '支付宝' }[Number(way)] ?? '中国建设银行呼和浩特滨河支行',
    return_payee_number: Number(way) === 1 ? roomOwnerTel : refund_way,
    return_recorks: deducted ? `扣除费用${deducted}元，应退${renovate_refund_money}元` : '验收合格，全额退还',
    confirm_refund_time: payout?.time,
    confirm_refund_recorks: payout?.remark,
    confirm_refund_images: payout?.image,
  }
}

function depositsFor(caller: Caller): Held[] {
  const { renovations, refunds } = renovationsIn(caller)
  const common = { org_name: companyOf(12)!.orgName, project_name: projectOf(101)!.name, user_name: personOf('cashier').name }
  const held = [
    ...renovations
      .filter(({ steps }) => outcomeOf(steps) === 1)
      .map((renovation): Omit<Deposit, 'state_name'> & Pick<Held, 'refund'> => ({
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
        refund: refunds.find((refund) => refund.renovation === renovation && outcomeOf(refund.steps) === 1),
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
        refund: space.id === 50_004 ? { facts: { tkr: space.room?.owner.name, refund_way: card }, payout: earlier } : undefined,
      })),
  ]
  return held.map(({ refund, ...deposit }) => {
    const state = refund?.payout ? 3 : refund ? 2 : 1
    const state_name = ['', '已收', '待确认退款', '已退款'][state]
    return { state, refund, deposit: { ...deposit, state_name, ...(refund && accountOf(refund)) } }
  })
}
const depositWith = (caller: Caller, id: unknown) => found(depositsFor(caller).find(({ deposit }) => same(deposit.id, id)))

serve(depositApi.getdepositlist, ({ deposit_state, org_id, pageIndex }, caller) =>
  pageOf(
    depositsFor(caller)
      .filter(({ state }) => state === deposit_state && same(org_id, 12))
      .map(({ deposit }) => deposit),
    pageIndex,
  ),
)
serve(depositApi.getdetail, ({ id }, caller) => depositWith(caller, id).deposit)
serve(depositApi.getdeposit, ({ id, confirm_refund_recorks: remark, confirm_refund_images: image }, caller) => {
  const { state, refund } = depositWith(caller, id)
  if (state !== 2) throw new Refusal('该押金不是待确认状态')
  if (caller.account !== payerIn(caller, 12)) throw new Refusal('您没有退款权限')
  refund!.payout = { time: now(), remark, image }
  notifyAll(caller)
  return { code: 0, msg: '成功' }
})

/** Such as 1-1-202, which doesn't break */
const placeOf = ({ rel_floor, rel_house, rel_unit }: Deposit) =>
  [rel_floor, rel_house, rel_unit].join('\u2011').replace(/号楼|单元/g, '')

putOnMenu((caller) => {
  const waiting = caller.account === payerIn(caller, 12) ? depositsFor(caller).filter(({ state }) => state === 2) : []
  return waiting.map(({ deposit }) => ({
    id: Number(deposit.id),
    menuId: Number(deposit.id),
    text: `待确认押金 ${placeOf(deposit)}`,
    url: pageUrl('pages/deposit/confirmed', { item: deposit }),
    icon: 'record/cash',
  }))
})

const cashier = viewer('cashier')
const example = (state: number) => ({ item: depositsFor(cashier).find((held) => held.state === state)!.deposit })
openWith({
  'pages/deposit/detaildeposit': example(1),
  'pages/deposit/confirmed': example(2),
  'pages/deposit/refunddetail': example(3),
})
