import { list, post, record } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** What an employee has collected in cash, in yuan, and what has become of it. */
export interface CashTotals {
  totalCollections: number | string
  /** Handed over to the company */
  totalDumped: number | string
  /** Still in hand */
  balance: number | string
  /** By when cash has to be handed over every day, such as 18:00 */
  time?: string | null
  /** From how much on */
  money?: string | null
}

/** Cash that came in, or was handed over. */
interface CashRecord {
  code: string
  /** Yuan */
  amount: number | string
  /** 私人账户, 对公账户 or 现金移交. Where it is empty, payment_type tells as much. */
  dump_way?: string
  payment_type?: string
  /** The day, for lists */
  timeStr: string
  begin_time?: string
  remark?: string
  /** JSON: a list of picture addresses */
  image_url?: string | null
  /** The employee, whose project may also stand in proName */
  user_id: Id
  userName: string
  projectName?: string
  proName?: string
  departmentName?: string
  postName?: string
}

export interface CashTransfer extends CashRecord {
  /** What was left in hand, in yuan */
  then_hands_money: number | string
}

export interface CashReceipt extends CashRecord {
  /** What was in hand then, in yuan */
  balance: number | string
  /** Who paid: the building in the project proName */
  unit?: string
  /** Who received it */
  org_name?: string
}

/** A subordinate who should have handed cash over by now. */
export interface OverdueHolder {
  user_id: Id
  user_name?: string | null
  userName?: string | null
  moneyInfo: { balance: number | string }
  employeeInfo: { projectName?: string | null; departmentName?: string | null; postName?: string | null }
}

export interface CashQuery extends Who {
  pageIndex: number
  /** Part of a number or name */
  result: string | null
}

/** 1 lists the subordinates' cash, null that of user_id. */
interface CashRecordQuery extends CashQuery {
  selectType: 1 | null
}

export interface NewCashTransfer extends Who {
  /** Yuan */
  money: number | string
  remark: string
  imgUrl: string[]
  /** 私人账户, 对公账户 or 现金移交 */
  dump_way: string
  employeeApp: 1
}

export const getCashTransfersInfoByUserInfo = record<Who, CashTotals>(
  '/rest/v1/draloOaCashDumpSetService/getCashTransfersInfoByUserInfo',
)
export const getCashDumpRecord = list<CashRecordQuery, ListPage<CashTransfer>>(
  '/rest/v1/draloOaCashDumpSetService/getCashDumpRecordList',
)
export const getCashInHand = list<CashRecordQuery, ListPage<CashReceipt>>(
  '/rest/v1/draloOaCashDumpSetService/getEmployeeCashInHand',
)
export const getCashDumpMyLowerCashInformation = list<CashQuery, ListPage<OverdueHolder>>(
  '/rest/v1/draloOaCashDumpSetService/getCashDumpMyLowerCashInformation',
)
export const addCashDumpRecord = post<NewCashTransfer>('/rest/v1/draloOaCashDumpSetService/addCashDumpRecord')
export const getCashDumpReddots = record<{ orgId: Id; user_id: Id }, { redDots?: number }>(
  '/rest/v1/draloOaCashDumpSetService/getEmployeeCashDumpRedDots',
)
