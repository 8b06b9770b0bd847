/** The account to which a claim is paid */
import { reimApi } from '../../src/api/index.ts'
import { openAccount, ownAccounts } from '../personal/bank-accounts.ts'
import { serve } from '../serve.ts'

serve(reimApi.getReimbursementBank, (_, caller) => ({ id: ownAccounts(caller)[0]?.id }))
serve(reimApi.addReimbursementBank, ({ person_name, bank_deposit, card_number }, caller) => {
  if (!person_name || !bank_deposit || !card_number) return { code: 0, msg: '请填写完整的账户信息' }
  return { code: 1, msg: '提交成功', data: { id: openAccount(caller, { bank_deposit, card_number }).id } }
})
