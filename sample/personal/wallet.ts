/** What people have earned by inviting companies, and the accounts to which it goes. */
import { userApi, withdrawalsApi } from '../../src/api/index.ts'
import type { BankAccount } from '../../src/api/userApi.ts'
import type { Wallet, WalletCard } from '../../src/api/withdrawalsApi.ts'
import { maskPhone } from '../../src/common/texts.ts'
import { found, nextId, same } from '../common.ts'
import { now, on } from '../dates.ts'
import { profileOf, type Account } from '../people.ts'
import { callerOf, Refusal, serve, serveOpenly, type Caller } from '../serve.ts'
import { sendCodeAtOnce, smsCode, spendCode } from '../shell/sms.ts'
import { perWorld } from '../worlds.ts'
import { accountsIn, openAccount, ownAccounts } from './bank-accounts.ts'

// The wallet

interface Purse {
  /**
   * What can still be withdrawn. A withdrawal moves its amount from here to drawn, so the sum of
   * the two stays the same.
   */
  money: number
  drawn: number
  wechat?: { openid: string; wxname: string }
  cards: WalletCard[]
}

/**
 * Has no id, unlike a real card. walletOf puts it at the end of the list it sends, and it is not
 * stored in a purse.
 */
const newCard: WalletCard = { bankName: '使用新卡提现' }

const pursesIn = perWorld(() => new Map<Account, Purse>())
/**
 * Creates the purse on the first request and hands out the same object afterwards, so handlers
 * change it in place and the next answer shows it. The caretaker starts with 350 left and 250
 * drawn, which together make the two rewards of 300 in the withdrawals list. Everybody else starts
 * with nothing and no card.
 */
function purseOf(caller: Caller): Purse {
  const purses = pursesIn(caller)
  if (!purses.has(caller.account)) {
    const card = { id: nextId(), bankName: '建设银行（尾号 6688）', bankName2: '6217 **** **** 6688', bank_code: '建设银行' }
    const isCaretaker = caller.account === 'caretaker'
    purses.set(caller.account, { money: isCaretaker ? 350 : 0, drawn: isCaretaker ? 250 : 0, cards: isCaretaker ? [card] : [] })
  }
  return purses.get(caller.account)!
}

/**
 * Builds the whole answer anew from the purse, so handlers call it after their change. The first
 * card counts as the current one; without cards its three fields are undefined. An unbound WeChat
 * adds no fields, since spreading undefined yields nothing.
 */
function walletOf(caller: Caller): Wallet {
  const { money, drawn, wechat, cards } = purseOf(caller)
  const { tel } = profileOf(caller, caller.account)
  return {
    user_id: caller.person.id,
    money,
    franchiseMoney: drawn,
    bindings: wechat ? 1 : 0,
    ...wechat,
    bankId: cards[0]?.id,
    bankCard: cards[0]?.bankName2,
    bankName: cards[0]?.bank_code,
    bankList: [...cards, newCard],
    userName: caller.person.name,
    userTel: tel,
    userTel2: maskPhone(tel),
  }
}

serve(withdrawalsApi.getWithdrawalsInfo, (_, caller) => walletOf(caller))
serve(withdrawalsApi.getWithdrawalsList, (_, { account }) => ({
  datalist:
    account === 'caretaker'
      ? [
          { remark: '邀请“和润物业服务有限公司”注册', begin_time: on(-9, '10:20'), money: 300 },
          { remark: '邀请“呼和浩特市新城区万家美好生活物业管理有限责任公司”注册', begin_time: on(-41, '15:06'), money: 300 },
        ]
      : [],
}))
serve(withdrawalsApi.deleteWxInfo, (_, caller) => {
  purseOf(caller).wechat = undefined
  return walletOf(caller)
})
// An open endpoint gets a visitor instead of a caller, so the account to bind is worked out from
// the uuid in the request.
serveOpenly(withdrawalsApi.bangDingsTavelinAppOpenId, ({ uuid }, visitor) => {
  const caller = callerOf(visitor, uuid)
  purseOf(caller).wechat = { openid: `wx-${caller.person.id}`, wxname: caller.person.name }
})
serve(withdrawalsApi.addBank, ({ bankInfo: { bank_no, bank_code } }, caller) => {
  if (!bank_no || !bank_code) throw new Refusal('请填写银行卡号和银行类型')
  // Only the first and last four digits are kept: a number from 6217 to 6688 is stored as "6217
  // **** **** 6688".
  const end = bank_no.slice(-4)
  // Goes to the front because walletOf shows the first card as the current one.
  purseOf(caller).cards.unshift({
    id: nextId(),
    bankName: `${bank_code}（尾号 ${end}）`,
    bankName2: `${bank_no.slice(0, 4)} **** **** ${end}`,
    bank_code,
  })
})

serveOpenly(withdrawalsApi.cashOutSendVerificationCode, ({ tel }, visitor) => sendCodeAtOnce(visitor, tel))
/** The first four digits do, too: a withdrawal has no room for more. */
serveOpenly(withdrawalsApi.checkCashOutVerificationCode, ({ tel, code = '' }, visitor) =>
  spendCode(visitor, tel, code.length === 4 && smsCode.startsWith(code) ? smsCode : code),
)

// Both checks come before the purse changes, so a refused withdrawal leaves it as it was. The
// amounts move before the final throw, which therefore doesn't undo them: drawing 100 from 350
// leaves 250 and raises drawn from 250 to 350.
serve(withdrawalsApi.tixianTest, ({ money, txType }, caller) => {
  const purse = purseOf(caller)
  if (Number(money) > purse.money) throw new Refusal('余额不足')
  if (txType === 0 && !purse.wechat) throw new Refusal('请绑定微信')
  purse.money -= Number(money)
  purse.drawn += Number(money)
  // This service says by a code of its own that it has paid.
  throw new Refusal('提现成功', 200, { time: now(), code: `TX${nextId()}`, money })
})

// Accounts for wages and expenses

const accountWith = (caller: Caller, id: unknown) => found(ownAccounts(caller).find((account) => same(account.id, id)))

/**
 * Returns just these two fields, so nothing else in a submitted form reaches the stored account.
 */
function checked({ bank_deposit, card_number }: Pick<BankAccount, 'bank_deposit' | 'card_number'>) {
  if (!bank_deposit || !card_number) throw new Refusal('请填写开户行和银行账号')
  return { bank_deposit, card_number }
}

serve(userApi.getBankCard, (_, caller) => ({ datalist: ownAccounts(caller) }))
serve(userApi.addBankAccount, (form, caller) => {
  openAccount(caller, checked(form))
})
serve(userApi.editCard, ({ id, bankDeposit, cardNumber }, caller) => {
  Object.assign(accountWith(caller, id), checked({ bank_deposit: bankDeposit, card_number: cardNumber }))
  return { data: { msg: '修改成功' } }
})
// The account is looked up among the caller's own but removed from the shared list. indexOf
// compares by identity, so both lists must hold the same objects: with a copy it would give -1,
// and splice would remove the last account.
serve(userApi.delCard, ({ id }, caller) => {
  const accounts = accountsIn(caller)
  accounts.splice(accounts.indexOf(accountWith(caller, id)), 1)
  return { msg: '删除成功' }
})
// Writes 1 to the chosen account and 0 to the caller's others, so there is one default at a time.
serve(userApi.defaultCard, ({ id }, caller) => {
  const chosen = accountWith(caller, id)
  for (const account of ownAccounts(caller)) account.default_card = Number(account === chosen)
  return { msg: '设置成功' }
})
// Works like the default but on a flag of its own, so one account can carry both.
serve(userApi.gzCard, ({ id }, caller) => {
  const chosen = accountWith(caller, id)
  for (const account of ownAccounts(caller)) account.bank_card_purpose = Number(account === chosen)
  return { msg: '设置成功' }
})
