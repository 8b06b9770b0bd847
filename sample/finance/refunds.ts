/** Fees that owners get back: a superior decides, and the cashier pays them out. */
import { applyApi } from '../../src/api/index.ts'
import type { RefundPayment, RefundPayout, RefundRecord } from '../../src/api/applyApi.ts'
import {
  countTurns,
  countWaiting,
  decide,
  file,
  listFor,
  newestFirst,
  outcomeOf,
  passOn,
  type Decision,
  type Filed,
} from '../approvals.ts'
import { found, numberFrom, same } from '../common.ts'
import { now, on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { markOf } from '../marks.ts'
import { paymentsIn, type Payment } from '../payments.ts'
import { companyOf, payerIn, personOf, projectOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld } from '../worlds.ts'
import { decisionRow } from './decisions.ts'
import { book, classNamed } from './store.ts'

interface Refund extends Filed {
  payment: Payment
  payout?: Pick<RefundPayout, 'srefund_remark' | 'images'> & { by: Account; time: string }
}

const payer: Account = 'cashier'

/** By the refund_type */
const kinds = ['', '物业服务费', '车位费', '采暖费', '制冷费']
const kindOf = ({ fee }: Payment) => kinds.indexOf(fee)

const refundsIn = perWorld((visitor) => {
  const receipt = photoOf('receipt')
  const payments = paymentsIn(visitor).filter(({ projectId }) => projectId === 101)
  const taken = new Set<Payment>()

  const opinions = ['', '情况属实，同意退款。', '该费用已按合同约定扣除，不予退还。']
  function refund(days: number, kind: number, way: number, ...states: (1 | 2)[]): Refund {
    const payment = payments.find((one) => kindOf(one) === kind && one.way === way && !taken.has(one))!
    taken.add(payment)
    const decisions = states.map((state): Decision => [state, opinions[state]])
    return file(visitor, { applicant: payer, filed: on(-days, '11:05'), decisions }, { payment })
  }

  const paid = refund(26, 1, 3, 1)
  paid.payout = { by: payer, time: on(-22, '15:12'), srefund_remark: '已转入业主银行卡', images: receipt }
  return numberFrom(8101, [
    refund(1, 1, 3),
    refund(2, 2, 3),
    refund(2, 3, 2),
    refund(4, 1, 3, 1),
    refund(5, 1, 1, 1),
    refund(6, 2, 3, 1),
    refund(8, 4, 3, 1),
    refund(12, 1, 2, 2),
    paid,
  ])
})

function costInfoOf({ room, ...payment }: Payment): RefundPayment {
  const { id, code, time, money, way, orgId, projectId, payer: owner, collector, fee, begin, end, digest } = payment
  const place = {
    proName: projectOf(projectId)?.name,
    book_in_org: companyOf(orgId)!.orgName,
    roomCode: room && `${room.district}${room.tower}${room.unit}${room.code}`,
    room_id: room?.id,
    userName: collector && personOf(collector).name,
    book_digest: digest,
    fuJiaList: [
      {
        payRemarks: fee,
        cost_child_log_wuye_money: money - (payment.late ?? 0),
        cost_child_log_fujia_money: 0,
        cost_child_log_weiyue_money: payment.late ?? 0,
        cost_child_log_begin_time: begin,
        cost_child_log_end_time: end,
      },
    ],
  }
  if (kindOf(payment) > 1) {
    const amounts = { book_money: money, payMoney: money, book_pay_type: way, payName: owner }
    return { ...place, ...amounts, book_code: code, book_create_time: time, book_in_time: time }
  }
  const amounts = { cost_practical_money: money, cost_way: way, cost_user: owner, cost_source: collector ? 'app' : 'ownerApp' }
  return { ...place, ...amounts, cost_create_time: time, serial_number: `${id}` }
}

const banks = ['中国建设银行呼和浩特滨河支行', '中国工商银行呼和浩特新华街支行', '内蒙古银行呼和浩特分行']

function refundFor(caller: Caller, refund: Refund): RefundRecord {
  const { id, applicant, filed, steps, payment, payout } = refund
  const [step] = steps
  return {
    id,
    refund_type: kindOf(payment),
    check_state: String(outcomeOf(steps)),
    refund_state: payout ? '1' : '0',
    proName: projectOf(payment.projectId)?.name,
    userName: personOf(applicant).name,
    begin_time: filed,
    refund_card_owner: payment.payer,
    refund_card_tel: payment.room?.owner.tel,
    refund_card_open_bank: banks[id % banks.length],
    refund_card: `6217 0003 5000 ${id} 268`,
    ...decisionRow(caller, refund),
    check_remark: step.opinion,
    redDotId: markOf(caller, refund),
    costInfo: costInfoOf(payment),
    ...(payout && {
      refundName: personOf(payout.by).name,
      update_time: payout.time,
      srefund_remark: payout.srefund_remark,
      image: payout.images ?? undefined,
    }),
  }
}

const waitsForPayout = ({ steps, payout }: Refund) => outcomeOf(steps) === 1 && !payout

serve(applyApi.getFince, ({ org_id, project_id, waitRefund, waitMyCheck, pageIndex }, caller) => {
  const all = refundsIn(caller)
  const rows = waitRefund
    ? newestFirst(all).filter((refund) => waitsForPayout(refund) && same(refund.orgId, org_id))
    : listFor(caller, all, org_id, !waitMyCheck)
  return pageOf(
    rows.filter(({ payment }) => !project_id || same(payment.projectId, project_id)).map((refund) => refundFor(caller, refund)),
    pageIndex,
  )
})

const refundWith = (caller: Caller, id: unknown) => found(refundsIn(caller).find((refund) => same(refund.id, id)))

serve(applyApi.checkRefundInfoClick, ({ id, check_state, remark }, caller) => {
  const refund = refundWith(caller, id)
  if (check_state === '2' && !remark) throw new Refusal('请填写审批理由')
  decide(refund.steps, caller, Number(check_state), remark)
  passOn(caller, refund)
})

serve(applyApi.dealClick, ({ id, images, srefund_remark, money, code }, caller) => {
  const refund = refundWith(caller, id)
  const { payment, orgId } = refund
  if (caller.account !== payerIn(caller, orgId)) throw new Refusal('您没有退款权限')
  if (!waitsForPayout(refund)) throw new Refusal('该退款已处理')
  if (!images) throw new Refusal('请上传支付凭证！')
  if (Number(money) !== payment.money || !code) throw new Refusal('退款信息有误')
  refund.payout = { by: caller.account, time: now(), images, srefund_remark }
  book(caller, {
    classId: classNamed('退还费用').id,
    money: payment.money,
    way: 6,
    orgId,
    projectId: payment.projectId,
    payee: payment.payer,
    handler: caller.account,
    digest: `退${payment.fee}`,
    voucher: images,
  })
  notify(caller, refund.applicant)
})

countWaiting('financeApplyCount', (caller, orgId) => countTurns(caller, refundsIn(caller), orgId))

const example = (account: Account, isMeant: (refund: Refund) => boolean) => {
  const caller = viewer(account)
  return refundFor(caller, refundsIn(caller).find(isMeant)!)
}
openWith({
  'pages/mine/finance/financeDetail': { item: example('manager', ({ id }) => id === 8101) },
  'pages/mine/finance/pendingRefundDetail': { item: example('cashier', ({ id }) => id === 8104) },
})
