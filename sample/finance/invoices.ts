/** Invoices that owners ask for, and finance staff issue or return. */
import { invoiceApi } from '../../src/api/index.ts'
import type { InvoiceRequest, InvoiceSettings } from '../../src/api/invoiceApi.ts'
import { found, numberFrom, same } from '../common.ts'
import { countBy } from '../counters.ts'
import { past } from '../dates.ts'
import { openWith } from '../examples.ts'
import { addressOf } from '../estates.ts'
import { paymentsIn, type Payment } from '../payments.ts'
import { projectOf, type Account } from '../people.ts'
import { photoOf } from '../photos.ts'
import { pageOf, Refusal, serve, type Caller } from '../serve.ts'
import { notify } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

type Header = Partial<InvoiceRequest>
interface Request {
  id: number
  payment: Payment
  filed: string
  /** 2 待开票, 3 已开票, 4 已退回, 5 已撤回 */
  state: number
  header: Header
  number?: string
  photos: string[]
  returned?: string
}

const issuer: Account = 'cashier'

const company: Header = {
  head_up_type: 2,
  rise: '内蒙古蒙智慧社区充电设施运营管理有限责任公司',
  taxpayer_identification_code: '91150105MA0Q3XK27T',
  rise_address: '呼和浩特市赛罕区滨河路 18 号',
  rise_telephone: '0471-5550033',
  bank_of_deposit: '中国建设银行呼和浩特滨河支行',
  account_number: '1505 0110 8833 0000 0216',
}

/** How the owner gets it: picked up, by courier, by e-mail */
const waysFor = ({ payer, room }: Payment): Header[] => [
  { ticket_collection_method: 1, ticket_collector_name: payer, ticket_collector_phone: room?.owner.tel },
  {
    ticket_collection_method: 2,
    ticket_collector_name: payer,
    ticket_collector_phone: room?.owner.tel,
    detailed_address: room && `呼和浩特市赛罕区滨河路 18 号阳光花园${addressOf(room)}`,
  },
  { ticket_collection_method: 3, ticket_collector_email: 'fapiao@example.com' },
]

const requestsIn = perWorld((visitor: Visitor) => {
  const photo = photoOf('receipt')
  const fees = paymentsIn(visitor).filter(({ projectId, room }) => projectId !== 301 && room)
  const states = [2, 2, 3, 2, 3, 4, 3, 5, 3, 3, 3, 3]
  return numberFrom(
    8301,
    states.map((state, index): Request => {
      const filed = past(-index, '08:40')
      const payment = fees.filter(({ time }) => time < filed)[index * 7]!
      return {
        id: 0,
        payment,
        filed,
        state,
        header: {
          ...(index % 4 === 1 ? company : { head_up_type: 1, rise: payment.payer }),
          ...waysFor(payment)[index % 3],
          invoice_type: (index % 4) + 1,
          invoice_remarks: index % 3 ? undefined : '请注明房号。',
        },
        ...(state === 3 ? { number: `0245${2000 + index * 137}`, photos: [photo] } : { photos: [] }),
        returned: state === 4 ? '发票抬头与缴费人不一致' : undefined,
      }
    }),
  )
})

const rowOf = ({ id, payment, filed, state, header }: Request) => ({
  id,
  invoice_status: state,
  publish_location: projectOf(payment.projectId)?.name,
  fee_name: payment.fee,
  amount_of_money: payment.money,
  begin_time: filed,
  rise: header.rise,
})

const recordOf = (request: Request): InvoiceRequest => ({
  ...rowOf(request),
  allow_change: request.state === 3 && request.id % 2 ? 1 : 0,
  code: request.payment.code,
  pay_time: request.payment.time,
  book_in_time: request.payment.time,
  applicant_name: request.payment.payer,
  ...request.header,
  invoice_number: request.number,
  invoice_photo_first: request.photos,
  revoke_reason: request.returned,
})

serve(invoiceApi.tobeInvoiced, ({ company_id, project_id, search_key, pageIndex, pageSize }, caller) => {
  const textOf = ({ number, payment }: Request) =>
    [number, projectOf(payment.projectId)?.name, payment.room && addressOf(payment.room)].join(' ')
  const rows = requestsIn(caller).filter(
    (request) =>
      same(request.payment.orgId, company_id) &&
      (!project_id || same(request.payment.projectId, project_id)) &&
      (!search_key || textOf(request).includes(search_key)),
  )
  return pageOf(rows.map(rowOf), pageIndex, pageSize)
})

const requestWith = (caller: Caller, id: unknown) => found(requestsIn(caller).find((request) => same(request.id, id)))
serve(invoiceApi.stayDetailsInvoiced, ({ id }, caller) => recordOf(requestWith(caller, id)))
serve(invoiceApi.detailsInvoiced, ({ id }, caller) => recordOf(requestWith(caller, id)))

serve(invoiceApi.voidInvoiced, ({ id, revoke_reason }, caller) => {
  const request = requestWith(caller, id)
  if (request.state !== 2) return { msg: '该发票申请已处理，不能退回' }
  Object.assign(request, { state: 4, returned: revoke_reason })
  notify(caller, caller.account, issuer)
  return { msg: '成功' }
})

const photosIn = (text: string) => text.split(',').filter(Boolean)

serve(invoiceApi.SubmitInvoiced, (invoice, caller) => {
  const request = requestWith(caller, invoice.id)
  if (request.state !== 2) throw new Refusal('该发票申请已处理，不能重复开票')
  const number = 'invoice_number' in invoice ? invoice.invoice_number : undefined
  Object.assign(request, { state: 3, number, photos: photosIn(invoice.invoice_photo_first) })
  notify(caller, caller.account, issuer)
})
serve(invoiceApi.getchangeInvoice, ({ id, invoice_number, invoice_photo_first }, caller) => {
  const request = requestWith(caller, id)
  if (!recordOf(request).allow_change) throw new Refusal('该发票不能变更')
  Object.assign(request, { number: invoice_number, photos: photosIn(invoice_photo_first) })
  notify(caller, caller.account, issuer)
})

countBy('queryCount', (caller, orgId) =>
  caller.account === issuer
    ? requestsIn(caller).filter(({ state, payment }) => state === 2 && payment.orgId === orgId).length
    : 0,
)

const settingsIn = perWorld((): InvoiceSettings => ({ invoice_type: '2', prompt_for_invoice: 0, receive_day: 3 }))
serve([invoiceApi.setupInvoiced, invoiceApi.readSettings], (settings, caller) => Object.assign(settingsIn(caller), settings))

openWith({
  'pages/invoice/complete': { id: 8301 },
  'pages/invoice/changeInvoice': { id: 8301, type: 2 },
  'pages/invoice/details': { id: 8302 },
  'pages/invoice/confirmAdd': { id: 8302 },
})
