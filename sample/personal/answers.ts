/** What people change about themselves. */
import { chatApi, userApi } from '../../src/api/index.ts'
import { found } from '../common.ts'
import { countBy } from '../counters.ts'
import { companiesOf } from '../organisation.ts'
import { accountByTel, accountOf, profileOf, userOf } from '../people.ts'
import { Refusal, serve, type Caller } from '../serve.ts'
import { checkCode, sendCode } from '../shell/sms.ts'
import { unreadBy } from './store.ts'

function changeNumber(caller: Caller, tel: string) {
  if (accountByTel(caller, tel)) throw new Refusal('该手机号已被使用')
  profileOf(caller, caller.account).tel = tel
}

serve(chatApi.getuserInfoByLogger, ({ userId }, caller) => userOf(caller, found(accountOf(userId))))
serve(userApi.checkIsEmployee, (_, caller) => ({ is_employee: companiesOf(caller).length > 0 }))

serve([userApi.updateImage, userApi.updatePhone], (change, caller) => {
  if ('user_tel' in change) changeNumber(caller, change.user_tel)
  else profileOf(caller, caller.account).portrait = change.user_head_portrait
})
serve(userApi.updateUserTopImage2, ({ user_head_portrait }, caller) => {
  profileOf(caller, caller.account).portrait = user_head_portrait
})
serve(userApi.introduction, ({ user_brief_introduction }, caller) => {
  profileOf(caller, caller.account).introduction = user_brief_introduction ?? ''
  return userOf(caller, caller.account)
})
serve(userApi.updatePwd, ({ mobile, password }, caller) => {
  if (accountByTel(caller, mobile) !== caller.account) throw new Refusal('手机号与当前账号不符')
  profileOf(caller, caller.account).password = password
})

// Another number, by a code to the old one and one to the new

serve(userApi.getObtain, ({ tel, slide_ticket }, caller) => sendCode(caller, tel, slide_ticket))
serve(userApi.getVerification, ({ tel, code, tel1, code1 }, caller) => {
  checkCode(caller, tel, code)
  if (tel1) checkCode(caller, tel1, code1!)
})
serve(userApi.getReplace, ({ user_tel, tel, code, code1 }, caller) => {
  if (accountByTel(caller, tel) !== caller.account) throw new Refusal('原手机号不正确')
  checkCode(caller, tel, code)
  checkCode(caller, user_tel, code1)
  changeNumber(caller, user_tel)
  return { msg: '更换成功，请重新登录' }
})

countBy('count2', (caller, orgId) => unreadBy(caller, caller.account, orgId).length)
