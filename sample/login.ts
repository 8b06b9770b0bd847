import { userApi } from '../src/api/index.ts'
import { accountOf, accounts, companies, companyOf, password, personOf, postIn, projectOf, userOf } from './people.ts'
import { newSession, perWorld, Refusal, serve, serveOpenly } from './serve.ts'

const failuresIn = perWorld(() => new Map<string, number>())

serveOpenly(userApi.login, ({ loginName, loginPwd }, visitor) => {
  const failures = failuresIn(visitor)
  const account = accounts.find((account) => personOf(account).tel === loginName)
  if (!account || loginPwd !== password) {
    failures.set(loginName, (failures.get(loginName) ?? 0) + 1)
    throw new Refusal('手机号或密码错误', 1, { loginFailCount: failures.get(loginName) })
  }
  failures.delete(loginName)
  const { posts } = personOf(account)
  return {
    uuid: newSession(account),
    user: userOf(account),
    draloOrganizeList: companies.filter(({ orgId }) => posts.some((post) => post.orgId === orgId)),
    orgId: posts[0].orgId,
  }
})

serve(userApi.checkWhetherLog, () => ({ logState: 0 }))
serve(userApi.getPostToken, () => Math.random().toString(36).slice(2))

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
