import { find, list, post, record } from './endpoint.ts'
import type { Id, ListPage, Told } from './types.ts'

/** An owner's request for an invoice, as the list shows it. */
export interface InvoiceRow {
  id: Id
  /** 2 待开票, 3 已开票, 4 已退回, 5 已撤回 */
  invoice_status: number
  /** Who received the payment */
  publish_location?: string | null
  fee_name?: string | null
  /** Yuan */
  amount_of_money?: number | string | null
  begin_time?: string | null
  /** Whom the invoice is made out to */
  rise?: string | null
}

/** The request itself, of which nothing need be there */
export interface InvoiceRequest extends Partial<InvoiceRow> {
  /** 1 where an issued invoice may be replaced */
  allow_change?: number | null
  /** The number of the payment in the books */
  code?: string | null
  pay_time?: string | null
  book_in_time?: string | null
  applicant_name?: string | null
  invoice_remarks?: string | null

  // More about whom it is made out to
  /** 1 个人, 2 企业 */
  head_up_type?: number | null
  taxpayer_identification_code?: string | null
  rise_address?: string | null
  rise_telephone?: string | null
  bank_of_deposit?: string | null
  account_number?: string | null

  // How the owner gets it
  /** 1 自取, 2 快递, 3 邮箱 */
  ticket_collection_method?: number | null
  ticket_collector_name?: string | null
  ticket_collector_phone?: string | null
  detailed_address?: string | null
  ticket_collector_email?: string | null

  /** 1 增值税普通发票（纸质发票）, 2 增值税专用发票（纸质发票）, 3 and 4 the same as 电子版 */
  invoice_type?: number | null
  invoice_number?: string | null
  /** Picture addresses. A list that begins with an empty one holds none. */
  invoice_photo_first?: string[] | null
  revoke_reason?: string | null
}

export interface InvoiceQuery {
  company_id: Id
  project_id: Id | null
  pageIndex: number
  pageSize: number
  invoice_status: null
  search_key: string | null
  termType: 4
}

export interface IssuedInvoice {
  id: Id
  invoice_number: string
  /** Picture addresses, joined with commas */
  invoice_photo_first: string
}

export interface InvoiceSettings {
  /** "1" 增值税普通发票(纸质发票), "2" the same as 电子版, "3" 增值税专用发票(纸质发票), "4" the same as 电子版 */
  invoice_type: string | null
  /** Whether the owners' app offers an invoice after a payment: 0 是, 1 否 */
  prompt_for_invoice: 0 | 1 | null
  /** After how many working days an owner may collect the invoice */
  receive_day: number | string | null
}

export const tobeInvoiced = list<InvoiceQuery, ListPage<InvoiceRow>>(
  '/rest/v1/draloOaControlOverInvoicesService/queryToBeInvoiced',
)
export const stayDetailsInvoiced = record<{ id: Id }, InvoiceRequest>(
  '/rest/v1/draloOaControlOverInvoicesService/getDraloOaControlOverInvoicesById',
)
/** Has returned the request to its owner only if msg is 成功, and says there why not. */
export const voidInvoiced = post<{ id: Id; revoke_reason: string; invoice_status: 4 }, Told>(
  '/rest/v1/draloOaControlOverInvoicesService/revokeDraloOaControlOverInvoicesById',
)
/** The older form knows no number. */
export const SubmitInvoiced = post<
  IssuedInvoice | (Omit<IssuedInvoice, 'invoice_number'> & { pageIndex: 1; invoice_remarks: string })
>('/rest/v1/draloOaControlOverInvoicesService/confirmBilling')
export const getchangeInvoice = post<IssuedInvoice>('/rest/v1/draloOaControlOverInvoicesService/changeInvoicesInfoById')

// Older screens

export const detailsInvoiced = record<{ id: Id; pageIndex?: 1 }, InvoiceRequest>(
  '/rest/v1/draloOaControlOverInvoicesService/queryDetailsInvoiced',
)
export const addInvoiced = detailsInvoiced
const settingsPath = '/rest/v1/draloOaControlOverInvoicesService/billingSettings'
export const setupInvoiced = post<{ id: 1 } & InvoiceSettings>(settingsPath)
/** The same path reads the settings for a call that has none. */
export const readSettings = find<{ id: 1 }, Partial<InvoiceSettings>>(settingsPath)
export const completeBuilling = post('/rest/v1/draloOaControlOverInvoicesService/queryNonInvoiced')
export const yesInvoiced = post('/rest/v1/draloOaControlOverInvoicesService/queryInvoiced')
export const getexpress = post('/rest/v1/draloOaControlOverInvoicesService/fillInTheTrackingNumber')
