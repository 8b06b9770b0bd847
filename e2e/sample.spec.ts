import type { Page } from '@playwright/test'
import { serveOpenly } from '../sample/serve'
import { findGap } from '../sample/shell/captcha'
import { smsCode } from '../sample/shell/sms'
import { password, people, type Account } from '../sample/people'
import { arrangementApi, arrangementApi1, chargeApi, meterApi, userApi, workflowApi } from '../src/api'
import type { Endpoint } from '../src/api/endpoint'
import { expect, test } from './fixtures'

// What the sample back end itself promises to all areas, asked without the app

async function call<Body, Reply>(page: Page, { path }: Endpoint<Body, Reply>, body: Body, uuid = '') {
  const answer = await page.request.post(`/api${path}`, { data: body as object, headers: { uuid } })
  return (await answer.json()) as { code: number; msg: string; data: NonNullable<Reply> }
}

const logIn = (page: Page, loginName: string) => call(page, userApi.login, { loginName, loginPwd: password, wxLogins: null })
const sessionOf = async (page: Page, account: Account) => (await logIn(page, people[account].tel)).data.uuid!

async function ticket(page: Page): Promise<string> {
  const captcha = await call(page, userApi.getSliderCaptcha, {})
  const gap = await call(page, findGap, {})
  const { challengeId } = captcha.data as { challengeId: string }
  return (await call(page, userApi.checkSliderCaptcha, { challengeId, x: gap.data })).data.slide_ticket!
}

test('whoever changes their number signs in with the new one alone', async ({ page }) => {
  const { id, tel } = people.caretaker
  const newTel = '13900139001'
  const { uuid } = (await logIn(page, tel)).data
  for (const number of [tel, newTel]) {
    await call(page, userApi.getObtain, { tel: number, slide_ticket: await ticket(page) }, uuid)
  }
  const change = { user_id: id, tel, user_tel: newTel, code: smsCode, code1: smsCode }
  expect((await call(page, userApi.getReplace, { ...change, code1: '000000' }, uuid)).msg).toBe('验证码不正确')
  expect((await call(page, userApi.getReplace, change, uuid)).code).toBe(0)
  expect((await logIn(page, tel)).msg).toBe('手机号或密码错误')
  expect((await logIn(page, newTel)).data.user.userTel).toBe(newTel)
})

test('a message reaches the colleague’s phone', async ({ page }) => {
  const { caretaker, manager } = people
  await page.goto('/')
  const arrived = await page.evaluate(
    async ([from, to]) => {
      const open = (userId: number) => {
        const socket = new WebSocket(`/api/websocket/dralo?appType=1&userId=${userId}`)
        return new Promise<WebSocket>((resolve) => socket.addEventListener('open', () => resolve(socket)))
      }
      const [sender, receiver] = [await open(from), await open(to)]
      const message = new Promise<string>((resolve) => receiver.addEventListener('message', ({ data }) => resolve(data)))
      sender.send(JSON.stringify({ message: '收到', user_id: to, messageId: '1', orgId: 12 }))
      return JSON.parse(await message)
    },
    [caretaker.id, manager.id],
  )
  expect(arrived).toMatchObject({ user_id: caretaker.id, userName: caretaker.name, message: '收到', userType: 1 })
})

test('work that is done for owners to see waits until somebody decides about it', async ({ page }) => {
  const [manager, caretaker] = [await sessionOf(page, 'manager'), await sessionOf(page, 'caretaker')]
  const own = { pageIndex: 1, org_id: 12, user_idS: people.caretaker.id, work_state: 0 }
  const [work] = (await call(page, arrangementApi.getTableData, own, caretaker)).data.datalist
  const key = { pid: work.pid, work_detail_id: work.work_detail_id }
  const completion = {
    ...key,
    operation: 4 as const,
    work_complete_person: people.caretaker.id,
    work_complete_content: '已清理',
    work_complete_images: '/uploads/1.svg',
    work_complete_publicity: 1 as const,
    work_complete_publicity2: 0 as const,
    record_civilization_type: 0 as const,
    record_civilization: 0 as const,
  }
  await call(page, arrangementApi1.getupdateAccepted, key, caretaker)
  expect((await call(page, arrangementApi.updateWork, completion, caretaker)).code).toBe(0)

  const waiting = { pageIndex: 1, project_id: 101, user_id: people.manager.id, work_state: 1 as const }
  const [item] = (await call(page, workflowApi.waitWorkPublicity, waiting, manager)).data.datalist
  expect(item).toMatchObject({ work_name: work.work_name, work_content: '已清理', user_name: people.caretaker.name })
})

test('what somebody reads off a meter is on the bill until it is paid', async ({ page }) => {
  const uuid = await sessionOf(page, 'caretaker')
  const due = { current: 1, size: 10, projectId: 101, meterType: '1', district: null, floor: null, unit: null, houseNumber: null }
  const [meter] = (await call(page, meterApi.getWaterMeterListPage, { ...due, meterNo: null }, uuid)).data.records
  const reading = { userId: people.caretaker.id, readingVouchers: null, remark: '', readingSource: 1 as const }
  const read = (value: number) =>
    call(page, meterApi.saveDraloWater, { ...reading, meterId: meter.meterId!, currentReadingValue: String(value) }, uuid)
  expect((await read(Number(meter.lastMeterValue))).code).toBe(1)
  expect((await read(Number(meter.lastMeterValue) + 10)).code).toBe(0)
  expect((await read(Number(meter.lastMeterValue) + 20)).code).toBe(1)

  const room = { meterType: 1, projectId: 101, roomId: meter.roomId! }
  const billed = async () => (await call(page, chargeApi.getCollectWaterFeesList, room, uuid)).data.draloWaterOrderDetailVO!
  const orderList = await billed()
  expect(orderList.at(-1)).toMatchObject({ usageAmount: 10, arrearsAmount: 10 * Number(meter.price) })
  const payment = { ...room, paymentSource: 'app', readingSource: 1, meterCategory: 2, totalAmount: 0, orderList } as const
  const { code: orderCode } = (await call(page, meterApi.WaterPayment, payment, uuid)).data
  await expect.poll(async () => (await call(page, meterApi.WaterPaymentStatus, { orderCode }, uuid)).data.code).toBe('0')
  expect(await billed()).toEqual([])
})

test('nothing has two answers', () => {
  expect(() => serveOpenly(findGap, () => 0)).toThrow(findGap.path)
})
