import { faultInFen } from '@/common/money'
import type { Draft } from './handed-over'

const least = 100

/** Why a withdrawal can't be made, if it can't: nowhere to go, too much for the wallet, too little, too much, or a part of a fen */
export function problemOf({ txType, openid, bankId, cashMoney, money }: Draft): string | undefined {
  const isToBank = txType === 1
  const most = isToBank ? 20_000 : 200
  if (isToBank ? !bankId : !openid) return isToBank ? '请绑定银行卡' : '请绑定微信'
  if (Number(cashMoney) > Number(money)) return '余额不足'
  if (!(Number(cashMoney) >= least)) return `最低提现金额${least}￥`
  if (Number(cashMoney) > most) return `${isToBank ? '银行卡' : '微信'}最高提现金额为${most}￥`
  if (Number(cashMoney) === Number(money)) return undefined // The whole balance is as the back end has it.
  return faultInFen(cashMoney) || undefined
}
