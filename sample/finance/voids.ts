/** Bookings that somebody wants voided: a superior decides, and the books then leave them out. */
import { applyApi } from '../../src/api/index.ts'
import type { VoidRequest } from '../../src/api/applyApi.ts'
import { decide, file, listFor, passOn, type Filed } from '../approvals.ts'
import { found, same } from '../common.ts'
import { on } from '../dates.ts'
import { openWith, viewer } from '../examples.ts'
import { markOf } from '../marks.ts'
import { companyOf, personOf, projectOf } from '../people.ts'
import { pageOf, serve, type Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'
import { decisionRow } from './decisions.ts'
import { bookingsIn, bookingWith, voidBooking } from './store.ts'

/** Its id is the booking's. */
interface Request extends Filed {
  reason: string
}

const requestsIn = perWorld((visitor) => {
  const bookings = bookingsIn(visitor).filter(({ projectId, orgId }) => projectId === 101 && orgId === 12)
  const codeOf = (className: string) => bookings.find(({ classes }) => classes.at(-1)!.text === className)!.code

  function request(days: number, code: string, reason: string, refusal?: string): Request {
    const { id, orgId } = bookings.find((booking) => booking.code === code)!
    const filing = { applicant: 'cashier', orgId, filed: on(-days, '16:45') } as const
    return file(visitor, { ...filing, decisions: refusal ? [[2, refusal]] : [] }, { id, reason })
  }

  return [
    request(1, 'CW20240703', '同一张票据重复入账。'),
    request(2, codeOf('车位费'), '业主缴费后当天退掉车位，款项已原路退回。'),
    request(9, 'CW20240620', '发票抬头开错，重新开票后再入账。', '请让商家换开发票，不必作废。'),
  ]
})

/** The classes that have codes of their own */
const subjects: Record<string, [number, number?]> = { 物业服务费: [1], 车位费: [3, 1], 维修费: [2] }

function rowFor(caller: Caller, request: Request): VoidRequest {
  const { applicant, orgId, filed, reason, steps } = request
  const { id, code, classes, money, way, time, handler, digest, projectId, payment } = found(bookingWith(caller, request.id))
  const [book_subject, book_subject_child] = subjects[classes.at(-1)!.text] ?? [0]
  const [step] = steps
  const company = companyOf(orgId)!.orgName
  const room = payment?.room
  return {
    book_id: id,
    invalid_status: step.state + 1,
    book_code: code,
    book_subject,
    book_subject_child,
    book_types: classes.map(({ text }) => `${text}/`).join(''),
    book_money: money,
    book_pay_type: way,
    bookkeeping_cycle_start_time: `${time.slice(0, 10)} 00:00:00`,
    book_in_time: time,
    book_draw_user: handler && personOf(handler).name,
    book_digest: digest,
    proName: projectOf(projectId)?.name,
    orgName: company,
    book_in_org: company,
    roomCode: room && `${room.district}${room.tower}${room.unit}${room.code}`,
    to_apply_for_invalid_name: personOf(applicant).name,
    to_apply_for_invalid_time: filed,
    to_apply_for_invalid_content: reason,
    ...decisionRow(caller, request),
    the_approver_content: step.opinion,
    red_dot_id: markOf(caller, request),
    ...(payment?.spaceId && {
      refund_type: 2,
      book_create_time: time,
      payMoney: money,
      payName: payment.payer,
      userName: handler && personOf(handler).name,
    }),
  }
}

serve(applyApi.getConditionList, ({ pageIndex, level }, caller) =>
  pageOf(
    listFor(caller, requestsIn(caller), 12, level === 1).map((request) => rowFor(caller, request)),
    pageIndex,
  ),
)

serve(applyApi.conditionClick, ({ id, book_status, the_approver_content }, caller) => {
  const request = found(requestsIn(caller).find((request) => same(request.id, id)))
  const agrees = book_status === 2
  decide(request.steps, caller, agrees ? 1 : 2, the_approver_content)
  if (agrees) voidBooking(caller, request.id)
  passOn(caller, request)
})

const manager = viewer('manager')
openWith({ 'pages/mine/cancellation/cancellationDetail': { item: rowFor(manager, requestsIn(manager)[0]) } })
