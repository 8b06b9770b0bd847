/** What the screens of this area hand to each other */
import type { ChatSession } from '../../api/chatApi.ts'
import type { Wallet } from '../../api/withdrawalsApi.ts'

/** Whom one writes to: a whole conversation, or a colleague of whom only id and name are known */
export type Partner = Pick<ChatSession, 'userId' | 'userType'> & Partial<ChatSession>

/** Who writes, as the own messages show it */
export interface Writer {
  userName?: string
  userHeadPortrait?: string
}

/** A withdrawal before it is paid out: the wallet, how much of it, and where it goes: 0 零钱, 1 银行卡 */
export interface Draft extends Wallet {
  cashMoney: string
  txType: 0 | 1
}

export interface Receipt extends Draft {
  time: string
  /** The number of the bill */
  code: string
  /** What has been paid out */
  money5: number | string
}

/** What the withdrawal hands out to the screen that binds a card for it */
export interface NewCardTaker {
  takeNewCard: () => unknown
}
