import { userApi } from '../../src/api/index.ts'
import { found } from '../common.ts'
import {
  accountByTel,
  accountOf,
  companyOf,
  employersOf,
  password,
  personOf,
  postIn,
  profileOf,
  projectOf,
  userOf,
} from '../people.ts'
import { newSession, Refusal, serve, serveOpenly, tokensIn, type Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'
import { spendTicket } from './captcha.ts'
import { sendCode, sendCodeAtOnce, spendCode } from './sms.ts'

/** Signs in, but works for no company. */
export const newcomer = { id: 1099, name: '周小雨', tel: '13800138099' }

const failuresIn = perWorld(() => new Map<string, number>())
serveOpenly(userApi.login, ({ loginName, loginPwd, slide_ticket }, visitor) => {
  const failures = failuresIn(visitor)
  const count = failures.get(loginName) ?? 0
  if (count >= 3 && !spendTicket(visitor, slide_ticket)) throw new Refusal('请先完成安全验证', 1, { loginFailCount: count })
  const account = accountByTel(visitor, loginName)
  const isNewcomer = loginName === newcomer.tel
  if (loginPwd !== (account ? profileOf(visitor, account).password : isNewcomer && password)) {
    failures.set(loginName, count + 1)
    throw new Refusal('手机号或密码错误', 1, { loginFailCount: count + 1 })
  }
  failures.delete(loginName)
  const employers = account ? employersOf(visitor, account) : []
  if (!account || !employers.length) {
    const { id, name } = account ? personOf(account) : newcomer
    return { uuid: '', user: { userId: id, userName: name, userTel: loginName }, draloOrganizeList: [] }
  }
  return {
    uuid: newSession(account),
    user: userOf(visitor, account),
    draloOrganizeList: employers,
    orgId: employers[0].orgId,
  }
})

/** The session that may use the guard's account. Everybody else may sign in on as many phones as they like. */
const guardsSessionIn = perWorld(() => ({ uuid: 'that of another phone' }))
const isElsewhere = (caller: Caller) => caller.account === 'guard' && ![caller.uuid, ''].includes(guardsSessionIn(caller).uuid)

serve(userApi.checkWhetherLog, (_, caller) => {
  if (isElsewhere(caller)) return { logState: 1 }
  if (caller.account === 'guard') guardsSessionIn(caller).uuid = caller.uuid
  return { logState: 0 }
})
serve(userApi.quitUserAppLog, (_, caller) => {
  if (caller.account === 'guard') guardsSessionIn(caller).uuid = ''
})
serve(userApi.getWhetherByForceLogin, (_, caller) => ({ data: isElsewhere(caller) ? 0 : 1 }))
serve(userApi.compulsoryCode, ({ tel }, caller) => sendCodeAtOnce(caller, tel))

serveOpenly(userApi.wxsqLogin, () => ({ codes: -1 }))

/** Who has forgotten a password names a type, and has to have an account. Others prove that a number is theirs. */
serveOpenly(userApi.sendSms, ({ mobile, slide_ticket, type }, visitor) => {
  if (type !== undefined && !accountByTel(visitor, mobile)) throw new Refusal('该手机号还没有注册')
  sendCode(visitor, mobile, slide_ticket)
})

serveOpenly(userApi.findPassword, ({ mobile, code, password }, visitor) => {
  spendCode(visitor, mobile, code)
  profileOf(visitor, found(accountByTel(visitor, mobile))).password = password
  failuresIn(visitor).delete(mobile)
  return { msg: '密码修改成功' }
})

serve(userApi.getPostToken, (_, caller) => {
  const token = Math.random().toString(36).slice(2)
  tokensIn(caller).add(token)
  return token
})

serve([userApi.getpersonList, userApi.employeeInfoUrl], ({ user_id, org_id }) => {
  const account = accountOf(user_id)
  if (!account) throw new Refusal('没有找到该员工')
  const { orgId, projectId, department, post } = postIn(account, org_id)
  const { orgName, orgLogo } = companyOf(orgId)!
  return {
    employee_project_id: projectId,
    project_name: projectOf(projectId)?.name,
    employee_org_id: orgId,
    employee_org_project_id: projectId,
    org_name: orgName,
    orgLogo,
    departmentName: department,
    postName: post,
    user_name: personOf(account).name,
    employee_code: `LY${personOf(account).id}`,
  }
})
