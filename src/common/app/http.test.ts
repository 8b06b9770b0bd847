import { createServer, type IncomingMessage, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { json } from 'node:stream/consumers'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { accepted, connect, isRefused, RequestError, submit } from '../../api/endpoint'

const { showToast, reLaunch, topScreen } = vi.hoisted(() => ({
  showToast: vi.fn(),
  reLaunch: vi.fn(async () => {}),
  topScreen: { value: { path: '' } },
}))
vi.mock('../../screens/first-picture', () => ({ firstPicture: undefined }))
vi.mock('vant', () => ({ showToast }))
vi.mock('../../screens/stack', () => ({ reLaunch, topScreen }))
vi.stubGlobal('localStorage', { setItem() {}, removeItem() {} })

let answer: RequestListener
const server = createServer((request, response) => answer(request, response)).listen(0)
await new Promise((resolve) => server.once('listening', resolve))
vi.stubEnv('VITE_API_BASE', `http://localhost:${(server.address() as AddressInfo).port}/api`)
const { $requestResHandle, client } = await import('./http')
const { storage } = await import('../../platform/storage')
const { askDirectly } = await import('../direct')
const { companyList, csrfToken, currentSession, endSession, orgDeta, proDeta, userData, uuid } = await import('../session')
connect(client)
afterAll(() => void server.closeAllConnections())

const records = { orgDeta, companyList, proDeta }
const company = { orgId: 12, orgName: '绿源物业' }

beforeEach(() => {
  vi.clearAllMocks()
  topScreen.value.path = 'pages/repair/index'
  storage.set('uuid', 'session')
  csrfToken.value = 'token'
  userData.value = { userId: 1 } as never
  for (const record of Object.values(records)) record.value = company as never
})

const reply = (body: unknown, status = 200) => {
  answer = (_, response) => response.writeHead(status).end(typeof body === 'string' ? body : JSON.stringify(body))
}
const call = () => client.$post('/rest/v1/x', {})
const toasts = () => showToast.mock.calls.flat()
const keptRecords = () => Object.values(records).filter((record) => record.value).length

test.each<[string, unknown, unknown]>([
  ['code 0', { code: 0, data: [1] }, [1]],
  ['ret 0', { ret: 0, data: 'true' }, 'true'],
  ['status 200, whatever the code', { status: 200, code: 5 }, undefined],
  ['success, whatever the code', { success: true, code: 500, data: 7 }, 7],
  ['a record, which gets the message', { code: 0, msg: '操作成功', data: { id: 1, msg: 'old' } }, { id: 1, msg: '操作成功' }],
  [
    'an envelope within, which keeps its own',
    { code: 0, msg: '操作成功', data: { code: 1, msg: '余额不足' } },
    { code: 1, msg: '余额不足' },
  ],
])('succeeds: %s', async (_, body, data) => {
  reply(body)
  expect(await call()).toEqual(data)
  expect(toasts()).toEqual([])
})

test.each<[string, unknown, { errorMessage: string; errorCode?: unknown }]>([
  ['code "0" as text', { code: '0', msg: '失败' }, { errorMessage: '失败', errorCode: '0' }],
  ['code 200', { code: 200, msg: '处理中' }, { errorMessage: '处理中', errorCode: 200 }],
  ['code 0 as text next to ret', { code: '', ret: 9, message: '参数错误' }, { errorMessage: '参数错误', errorCode: 9 }],
  ['several messages', { msg: 'd', message: 'c', errMsg: 'b', errorMessage: '' }, { errorMessage: 'b' }],
  ['no message', { code: 1 }, { errorMessage: '', errorCode: 1 }],
])('refused: %s', async (_, body, failure) => {
  reply(body)
  await expect(call()).rejects.toMatchObject({ ...failure, data: body, isCutOff: false })
  expect(toasts()).toEqual([failure.errorMessage || '网络错误'])
  expect(reLaunch).not.toHaveBeenCalled()
})

test.each<[string, RequestListener, string]>([
  ['no network', (request) => request.socket.destroy(), '网络错误'],
  ['no answer in time', () => {}, '网络超时'],
  [
    'an answer that breaks off',
    (request, response) => response.writeHead(200, { 'content-length': 99 }).write('{', () => request.socket.destroy()),
    '网络错误',
  ],
  ['a page of the network that one has to sign in to', (_, response) => response.end('<html>'), '网络错误'],
  ['nothing', (_, response) => response.end(), '网络错误'],
  ['JSON that is no record', (_, response) => response.end('[0]'), '网络错误'],
  ['an error page', (_, response) => response.writeHead(500).end('<html>Internal Server Error</html>'), '网络错误'],
  ['an error with an envelope', (_, response) => response.writeHead(502).end('{"code":0,"msg":"系统维护中"}'), '系统维护中'],
])('failed on the way, which the screen has to tell: %s', async (_, listener, errorMessage) => {
  answer = listener
  await expect(
    $requestResHandle('post', '/rest/v1/x', {}, false, false, errorMessage === '网络超时' ? 100 : 5000),
  ).rejects.toMatchObject({
    errorMessage,
    isCutOff: true,
  })
  expect(toasts()).toEqual([])
  expect(uuid.value).toBe('session')
})

const login = 'pages/login/login'
test.each<[string, { status?: number; body: unknown; uuid?: string; on?: string; relaunches: boolean }]>([
  ['HTTP 401', { status: 401, body: { msg: '未登录' }, relaunches: true }],
  ['HTTP 401 with a page', { status: 401, body: '<html>', relaunches: true }],
  ['HTTP 401 with data', { status: 401, body: { code: 0 }, relaunches: true }],
  ['status 401', { body: { status: 401 }, relaunches: true }],
  ['请登录', { body: { code: '-1', msg: '请登录' }, relaunches: true }],
  ['code -1 for another reason', { body: { code: -1, msg: '已过期' }, relaunches: false }],
  ['notLogin', { body: { status: 401, data: { notLogin: true } }, relaunches: false }],
  ['a refusal without a session', { body: { code: 1 }, uuid: '', relaunches: true }],
  ['a refused login', { body: { code: 1 }, uuid: '', on: login, relaunches: false }],
  ['a refused login by HTTP 401', { status: 401, body: { code: 1 }, uuid: '', on: login, relaunches: false }],
])(
  'the end of the session: %s',
  async (_, { status, body, uuid: session = 'session', on = topScreen.value.path, relaunches }) => {
    storage.set('uuid', session)
    topScreen.value.path = on
    reply(body, status)
    const error = await call().catch((error) => error)
    if (error) expect(isRefused(error)).toBe(!relaunches)
    expect(reLaunch.mock.calls).toEqual(relaunches ? [[login]] : [])
    expect(uuid.value).toBe(relaunches ? '' : session)
    expect(keptRecords()).toBe(relaunches ? 0 : 3)
    expect(userData.value).toBeDefined()
  },
)

test('what screens would read anew as they close after the session is never sent', async () => {
  let arrive = () => {}
  reLaunch.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  const leaving = endSession()
  reply({ code: -1, msg: '请登录' })
  expect(isRefused(await call().catch((error) => error))).toBe(false)
  expect(toasts()).toEqual([])
  arrive()
  await leaving
})

test.each(['session', ''])('calls side by side end a session once (%j)', async (session) => {
  storage.set('uuid', session)
  reply({ code: -1, msg: '请登录' })
  let arrive = () => {}
  reLaunch.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  await Promise.allSettled([call(), call()])
  arrive()
  expect(reLaunch).toHaveBeenCalledOnce()
})

test('a late answer to an earlier session leaves the new one alone', async () => {
  answer = (_, response) => {
    storage.set('uuid', 'new session')
    response.writeHead(401).end('{"status":401,"msg":"请登录"}')
  }
  await expect(call()).rejects.toMatchObject({ message: '' })
  expect(uuid.value).toBe('new session')
  expect(toasts()).toEqual([])
  expect(keptRecords()).toBe(3)
  expect(reLaunch).not.toHaveBeenCalled()
})

test('nothing follows an answer to somebody who has left, unless they have signed in again', async () => {
  const answerAfter = (session: string, userId: number, code = 0) => {
    userData.value = { userId: 1 } as never
    answer = (_, response) => {
      storage.set('uuid', session)
      userData.value = { userId } as never
      response.end(JSON.stringify({ code, msg: '图片不合规', data: 'address of a photo' }))
    }
    return call()
  }
  await expect(answerAfter('next session', 1)).resolves.toBe('address of a photo')
  const silence = { message: '', data: undefined, isCutOff: false }
  await expect(answerAfter('session of a colleague', 2)).rejects.toMatchObject(silence)
  await expect(answerAfter('session of a colleague', 2, 1)).rejects.toMatchObject(silence)
  userData.value = { userId: 1 } as never
  answer = (request) => {
    userData.value = { userId: 2 } as never
    request.socket.destroy()
  }
  await expect(call()).rejects.toMatchObject({ ...silence, isCutOff: true })
  await expect(answerAfter('', 1)).rejects.toMatchObject(silence)
})

test('the lock lets one call through at a time, and opens however that call ends', async () => {
  const submit = (updateToken = false) => client.$lock({ url: '/rest/v1/x', lock: true, updateToken }, {})
  reply({ code: 0 })
  const first = submit()
  await expect(submit()).rejects.toMatchObject({ errorMessage: '' })
  expect(toasts()).toEqual(['请勿频繁点击！'])
  await expect(call()).resolves.toBeUndefined()
  await first

  reply({ code: 1, msg: '令牌获取失败' })
  await expect(submit(true)).rejects.toMatchObject({ errorMessage: '令牌获取失败' })
  answer = (request) => request.socket.destroy()
  await expect(submit(true)).rejects.toMatchObject({
    errorMessage: '网络错误',
    isCutOff: false,
    lacksNetwork: true,
  })
  await expect(submit()).rejects.toMatchObject({ errorMessage: '网络错误' })
  reply({ code: 0, data: 'sent' })
  await expect(submit()).resolves.toBe('sent')
})

test('what is sent', async () => {
  const seen: object[] = []
  const record = async (request: IncomingMessage) => {
    const { method, url, headers } = request
    const body = method === 'GET' ? undefined : await json(request)
    seen.push({ method, url, body, uuid: headers.uuid, csrftoken: headers.csrftoken, type: headers['content-type'] })
  }
  answer = (request, response) => void record(request).then(() => response.end('{"code":0,"data":"fresh token"}'))
  await client.$post('/a', { id: 1 })
  await client.$put('/b', { uuid: 'of the caller' })
  await client.$get('/c', { name: '1幢 & 2幢', state: 0, type: undefined })
  await client.$lock()
  await client.$lock({ url: '/d', method: 'PUT', updateToken: true }, {})
  await askDirectly({ path: '/e' }, { id: 1 })
  await askDirectly({ path: '/e' }, { id: 1 }, { session: currentSession() })
  const sent = { uuid: 'session', csrftoken: 'token', type: 'application/json' }
  expect(seen).toEqual([
    { ...sent, method: 'POST', url: '/api/a', body: { uuid: 'session', id: 1 } },
    { ...sent, method: 'PUT', url: '/api/b', body: { uuid: 'of the caller' } },
    {
      ...sent,
      method: 'GET',
      url: `/api/c?uuid=session&name=${new URLSearchParams({ '': '1幢 & 2幢' }).toString().slice(1)}&state=0`,
    },
    { ...sent, method: 'POST', url: '/api', body: { uuid: 'session' } },
    { ...sent, method: 'GET', url: '/api/api/sys/getCsrfToken?uuid=session' },
    { ...sent, method: 'PUT', url: '/api/d', body: { uuid: 'session' }, csrftoken: 'fresh token' },
    { type: sent.type, method: 'POST', url: '/api/e', body: { id: 1 } },
    { ...sent, method: 'POST', url: '/api/e', body: { uuid: 'session', id: 1 }, csrftoken: 'fresh token' },
  ])
})

test('a call belongs to the session in which it was made, even if the user leaves before it goes out', async () => {
  const seen = new Promise((resolve) => {
    answer = ({ headers }, response) => (resolve(headers), response.end('{"code":0}'))
  })
  const called = call()
  storage.clear()
  await expect(called).rejects.toMatchObject({ message: '' })
  expect(await seen).toMatchObject({ uuid: 'session', csrftoken: 'token' })
})

test.each([
  ['a text', 'fresh', 'fresh'],
  ['a record', { id: null, token: 'fresh' }, 'fresh'],
  ['nothing of use', {}, undefined],
])('a change that needs a token gets the one that comes as %s', async (_, data, expected) => {
  const sent: unknown[] = []
  answer = ({ url, headers }, response) => {
    if (url!.startsWith('/api/change')) sent.push(headers.csrftoken)
    response.end(JSON.stringify({ code: 0, msg: '成功', data }))
  }
  const change = submit('/change')({})
  if (expected) await change
  else await expect(change).rejects.toMatchObject({ errorMessage: '提交失败，请稍后再试', isCutOff: false })
  expect(sent).toEqual(expected ? [expected] : [])
})

test('a direct question leaves the code to who asked, and takes no page for an answer', async () => {
  reply({ code: 7, msg: '余额不足' })
  await expect(askDirectly({ path: '/a' }, {})).resolves.toEqual({ code: 7, msg: '余额不足' })
  reply('<html>')
  await expect(askDirectly({ path: '/a' }, {})).rejects.toMatchObject({ errorMessage: '网络错误', isCutOff: true })
  answer = (_, response) => response.writeHead(401).end()
  await expect(askDirectly({ path: '/a' }, {})).resolves.toEqual({ code: 401 })
  expect(toasts()).toEqual([])
})

test('a refusal inside an answer fails like any other', () => {
  expect(accepted({ code: 0, data: { id: 1 } })).toEqual({ id: 1 })
  expect(accepted({ code: 200 }, 200)).toBeNull()
  expect(() => accepted({ code: 1, msg: '余额不足' })).toThrow(
    expect.objectContaining({ errorMessage: '余额不足', errorCode: 1 }),
  )
  expect(() => accepted(null)).toThrow(RequestError)
})
