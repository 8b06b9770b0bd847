/** What people change about themselves. */
import { post } from '../../src/api/endpoint.ts'
import { chatApi, salaryApi, uploadApi, userApi } from '../../src/api/index.ts'
import type { WxBinding } from '../../src/api/uploadApi.ts'
import type { WechatProfile } from '../../src/common/wechat.ts'
import { found } from '../common.ts'
import { companiesOf } from '../organisation.ts'
import { accountByTel, accountOf, companyOf, profileOf, userOf, type Account } from '../people.ts'
import { balanceOf } from '../rankings/store.ts'
import { endSession, Refusal, serve, serveOpenly, type Caller } from '../serve.ts'
import { checkCode, sendCode, spendCode } from '../shell/sms.ts'
import { perWorld } from '../worlds.ts'

/**
 * Both ways to a new number end here, updatePhone and getReplace. The refusal comes before the
 * write, so a number that is taken leaves the profile as it was. The caller's own present number
 * counts as taken too, because accountByTel finds the caller by it.
 */
function changeNumber(caller: Caller, tel: string) {
  if (accountByTel(caller, tel)) throw new Refusal('该手机号已被使用')
  profileOf(caller, caller.account).tel = tel
}

serve(chatApi.getuserInfoByLogger, ({ userId }, caller) => userOf(caller, found(accountOf(userId))))
// Cancellation below tests the same list: whoever counts as an employee here can't close their
// account.
serve(userApi.checkIsEmployee, (_, caller) => ({ is_employee: companiesOf(caller).length > 0 }))

// One handler for two endpoints, told apart by whether the key user_tel is there and not by its
// value. The test also narrows the type, so that the else branch may read user_head_portrait.
serve([userApi.updateImage, userApi.updatePhone], (change, caller) => {
  if ('user_tel' in change) changeNumber(caller, change.user_tel)
  else profileOf(caller, caller.account).portrait = change.user_head_portrait
})
serve(userApi.updateUserTopImage2, ({ user_head_portrait }, caller) => {
  profileOf(caller, caller.account).portrait = user_head_portrait
})
// A missing introduction is kept as an empty string, so the field never becomes undefined. The
// user is put together after the write.
serve(userApi.introduction, ({ user_brief_introduction }, caller) => {
  profileOf(caller, caller.account).introduction = user_brief_introduction ?? ''
  return userOf(caller, caller.account)
})
serve(userApi.updatePwd, ({ mobile, password }, caller) => {
  // A number that belongs to nobody fails this comparison just as somebody else's does.
  if (accountByTel(caller, mobile) !== caller.account) throw new Refusal('手机号与当前账号不符')
  profileOf(caller, caller.account).password = password
})

// Another number, by a code to the old one and one to the new

serve(userApi.getObtain, ({ tel, slide_ticket }, caller) => sendCode(caller, tel, slide_ticket))
// Checks one pair of number and code, or two if tel1 is given; code1 must then come along with it.
// Nothing in the profile changes here, and getReplace checks both codes again.
serve(userApi.getVerification, ({ tel, code, tel1, code1 }, caller) => {
  checkCode(caller, tel, code)
  if (tel1) checkCode(caller, tel1, code1!)
})
// Here tel and code belong to the old number, user_tel and code1 to the new one. The change stands
// last, so that whatever is refused before it leaves the old number in place.
serve(userApi.getReplace, ({ user_tel, tel, code, code1 }, caller) => {
  if (accountByTel(caller, tel) !== caller.account) throw new Refusal('原手机号不正确')
  checkCode(caller, tel, code)
  checkCode(caller, user_tel, code1)
  changeNumber(caller, user_tel)
  return { msg: '更换成功，请重新登录' }
})

/** The same without the old number's code */
serve(userApi.checkSms, ({ mobile, mailCode }, caller) => spendCode(caller, mobile, mailCode))

// WeChat

const bindingsIn = perWorld((): Partial<Record<Account, WxBinding>> => ({
  cashier: { id: 1, user_open_id: 'wx-1003', nickName: '静静', avatarUrl: null },
}))
/** What VITE_WECHAT_PROFILE_URL may name: the secret that WeChat asks for stays with this service. */
const wechatProfile = post<{ code: string }, WechatProfile>('/wechat/profile')
// The openid follows from the code alone: the code abc gives wx-abc, and the same code gives the
// same openid again.
serveOpenly(wechatProfile, ({ code }) => ({ openid: `wx-${code}`, nickname: '微信用户', headimgurl: '/static/avatar.png' }))

// Whoever has no binding gets an empty object, also after unbinding, which leaves undefined under
// their account.
serve(uploadApi.getUserInfo, (_, caller) => bindingsIn(caller)[caller.account] ?? {})
// A bingding of 1 replaces whatever was bound before; any other value unbinds.
serve(uploadApi.wxunbundling, ({ bingding, open_id, nickName, avatarUrl }, caller) => {
  bindingsIn(caller)[caller.account] = bingding === 1 ? { id: 1, user_open_id: open_id, nickName, avatarUrl } : undefined
})

// The company, and what people have earned in it

serve(userApi.getBilling, ({ org_id }) => ({
  org_name: found(companyOf(org_id)).orgName,
  org_register_place: '内蒙古自治区呼和浩特市赛罕区滨河路 18 号绿源大厦 6 层',
  org_enterprise_hot_line: '0471-3300126',
  org_institution_code: '91150105MA0EXAMPLE',
  org_create_bank: '中国建设银行呼和浩特滨河路支行',
  org_account: '',
}))
// An empty portrait goes out as null, hence || and not ??.
serve(salaryApi.getUserScore, ({ orgId }, caller) => ({
  score: balanceOf(caller, caller.account, orgId),
  imgUrl: profileOf(caller, caller.account).portrait || null,
}))

// The end of an account

serve(userApi.cancellation, (_, caller) => {
  // Stands before the two steps that can't be taken back: a refusal must neither empty the profile
  // nor end the session.
  if (companiesOf(caller).length) throw new Refusal('请先办理离职手续')
  // Overwrites these two fields and no others; portrait and introduction stay in the profile.
  Object.assign(profileOf(caller, caller.account), { tel: '', password: '' })
  endSession(caller, caller.uuid)
  return { code: 0, msg: '注销成功' }
})
