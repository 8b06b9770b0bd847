import { list, post, record } from './endpoint.ts'
import type { Id, ListPage, Who } from './types.ts'

/** What the user has earned by inviting companies, in yuan, and where it can go */
export interface Wallet {
  user_id: Id
  money: number
  /** Drawn out so far */
  franchiseMoney: number
  /** 1 where a WeChat account is bound */
  bindings?: number
  wxname?: string | null
  openid?: string | null
  /** The card chosen last: its id, number and bank */
  bankId?: Id | null
  bankCard?: string | null
  bankName?: string | null
  bankList?: WalletCard[] | null
  /** Who holds the card */
  userName?: string | null
  /** Where the SMS code goes, and the same number as it may be shown */
  userTel?: string | null
  userTel2?: string | null
}

/** An entry of the list of cards. One without id leads to a new card. */
export interface WalletCard {
  id?: Id | null
  /** The text of the entry */
  bankName: string
  /** The card's number, and its bank */
  bankName2?: string | null
  bank_code?: string | null
}

export interface NewWalletCard {
  user_id: Id
  /** Who holds it */
  bank_name: string
  bank_no: string | null
  /** The bank, by name and by id */
  bank_code: string | null
  bank_code_id: number | null
  bank_type: 2
}

/** The reward for a company that the user has invited */
export interface InvitationReward {
  remark: string
  begin_time: string
  money: number | string
}

export const getWithdrawalsInfo = record<Who, Wallet>('/rest/v1/draloOaSysCashOutService/getEmployeeWithdrawalsInfo')
export const getWithdrawalsList = list<{ user_id: Id; cash_type: 1; progress_type: 2 }, ListPage<InvitationReward>>(
  '/rest/v1/draloOaSysCashOutService/getEmployeeWithdrawalsList',
)
/** Unbinds the WeChat account and answers the wallet without it. */
export const deleteWxInfo = post<{ user_id: Id }, Wallet>('/rest/v1/draloOaSysCashOutService/deleteWxInfo')
export const addBank = post<{ bankInfo: NewWalletCard }>('/rest/v1/draloOaSysCashOutService/addBankInfo')
export const draloEmployeeApprovalSelectService = post('/rest/v1/draloEmployeeApprovalSelectService/getEmployeeApprovalList2')

// Asked directly, as they have answers of their own kind. The first three are on the administration site.

/** Binds a WeChat account: openidInfo is JSON. */
export const bangDingsTavelinAppOpenId = post<{ user_id: Id; openidInfo: string; uuid: string }>(
  '/rest/v1/draloOaSysCashOutService/bangDingsTavelinAppOpenId',
)
export const cashOutSendVerificationCode = post<{ tel: string; slide_ticket?: string }>(
  '/rest/v1/draloOaSysCashOutService/cashOutSendVerificationCode',
)
/** The code was right if the answer's own code is 0. */
export const checkCashOutVerificationCode = post<{ tel: string; slide_ticket?: string; code: string }>(
  '/rest/v1/draloOaSysCashOutService/checkCashOutVerificationCode',
)

export interface Withdrawal {
  user_id: Id
  org_id: Id
  money: number | string
  /** 0 零钱, 1 银行卡 */
  txType: 0 | 1
  openid?: string | null
  bankId?: Id | null
  cash_type: 1
  employeeCash: 1
}

/** Has paid the money out if the answer's own code is 200. The receipt has the number of the bill as code. */
export const tixianTest = post<Withdrawal, { time: string; code: string; money: number | string }>(
  '/rest/v1/draloOaSysCashOutService/tixianTest',
)
