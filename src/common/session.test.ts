import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '../platform/storage'
import {
  admitSession,
  beginSession,
  companyList,
  getWhetherByForceLoginFun,
  ofUser,
  orgDeta,
  proDeta,
  resumeSession,
  signedInUser,
  uuid,
} from './session'

const { reLaunch, getWhetherByForceLogin } = vi.hoisted(() => ({
  reLaunch: vi.fn(async () => {}),
  getWhetherByForceLogin: vi.fn(),
}))
vi.mock('../screens/stack', () => ({ reLaunch }))
vi.mock('../api/userApi', () => ({ getWhetherByForceLogin }))
vi.stubGlobal('localStorage', { setItem() {}, removeItem() {}, clear() {} })

const user = { userId: 1006, userName: '孙海涛', userTel: '13800138006' }
const companies = [
  { orgId: 12, orgName: '绿源物业' },
  { orgId: 31, orgName: '安居乐物业' },
]
const logIn = (uuid: string) => beginSession({ uuid, user, draloOrganizeList: companies })

beforeEach(() => {
  storage.clear()
  vi.clearAllMocks()
})

test('a login counts once it is let in, also after a restart', () => {
  logIn('first')
  expect(signedInUser.value).toBeUndefined()
  admitSession('first')
  expect(signedInUser.value).toBe(1006)
  expect(resumeSession()).toBe(true)

  // What let the earlier session in says nothing of the next one, however late it comes.
  logIn('second')
  admitSession('first')
  expect(signedInUser.value).toBeUndefined()
  admitSession('second')
  admitSession('first')
  expect(signedInUser.value).toBe(1006)

  logIn('third')
  expect(resumeSession()).toBe(false)
  expect(uuid.value).toBe('')
})

test('what is kept for one user in one company is there for them alone', () => {
  const kept = ofUser(() => new Set<string>())
  logIn('first')
  kept().add('a payment')
  orgDeta.value = companies[1]
  expect(kept()).toHaveProperty('size', 0)
  beginSession({ uuid: 'second', user: { ...user, userId: 1004 }, draloOrganizeList: companies })
  expect(kept()).toHaveProperty('size', 0)
  logIn('third')
  expect([...kept()]).toEqual(['a payment'])
})

test('a session begins in the company where the user has last been, or else in the one that the back end names', () => {
  const begin = (orgId?: string, last?: number) => {
    beginSession({ uuid: 'session', user, draloOrganizeList: companies, orgId }, last)
    return orgDeta.value?.orgId
  }
  expect(begin()).toBe(12)
  expect(begin('31')).toBe(31)
  expect(begin('31', 12)).toBe(12)
  expect(begin('99', 99)).toBe(12)
})

test.each<[string, unknown, ends: boolean]>([
  ['taken over', 0, true],
  ['taken over, as text', '0', true],
  ['still here', 1, false],
])('the account is %s', async (_, data, ends) => {
  logIn('session')
  admitSession('session')
  proDeta.value = {}
  getWhetherByForceLogin.mockResolvedValue({ data })
  await Promise.all([getWhetherByForceLoginFun(), getWhetherByForceLoginFun()])
  expect(getWhetherByForceLogin).toHaveBeenCalledExactlyOnceWith({ userId: 1006, logType: '2', uuid: 'session' })
  expect(signedInUser.value).toBe(ends ? undefined : 1006)
  const kept = [uuid, orgDeta, companyList, proDeta].filter((record) => record.value)
  expect(kept).toHaveLength(ends ? 0 : 4)
  expect(reLaunch.mock.calls).toEqual(ends ? [['pages/login/login']] : [])
})

test('an answer about an earlier session leaves the next one alone', async () => {
  logIn('first')
  getWhetherByForceLogin.mockImplementation(async () => (logIn('second'), { data: 0 }))
  await getWhetherByForceLoginFun()
  expect(uuid.value).toBe('second')
  expect(reLaunch).not.toHaveBeenCalled()
})
