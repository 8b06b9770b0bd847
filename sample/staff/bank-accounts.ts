/** Accounts for wages and expenses */
import { reimApi, userApi } from '../../src/api/index.ts'
import { nextId } from '../common.ts'
import type { Account } from '../people.ts'
import { serve, type Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'

const accountsIn = perWorld(() => {
  const account = (holder: Account, bank_deposit: string, card_number: string) => ({
    holder,
    id: nextId(),
    bank_deposit,
    card_number,
    default_card: 1,
    bank_card_purpose: 1,
  })
  return [
    account('caretaker', '内蒙古自治区农村信用社联合社呼和浩特市赛罕区昭乌达路分社', '6228480098765432118'),
    account('cashier', '中国工商银行呼和浩特新华街支行', '6222020602001234561'),
    account('manager', '中国建设银行呼和浩特滨河路支行', '6217000180001234567'),
    account('head', '中国银行呼和浩特分行', '6216600100001234560'),
  ]
})
const ownAccounts = (caller: Caller) => accountsIn(caller).filter(({ holder }) => holder === caller.account)

serve(userApi.getBankCard, (_, caller) => ({ datalist: ownAccounts(caller) }))
serve(reimApi.getReimbursementBank, (_, caller) => ({ id: ownAccounts(caller)[0]?.id }))
serve(reimApi.addReimbursementBank, ({ person_name, bank_deposit, card_number }, caller) => {
  if (!person_name || !bank_deposit || !card_number) return { code: 0, msg: '请填写完整的账户信息' }
  const account = { holder: caller.account, id: nextId(), bank_deposit, card_number, default_card: 0, bank_card_purpose: 0 }
  accountsIn(caller).push(account)
  return { code: 1, msg: '提交成功', data: { id: account.id } }
})
