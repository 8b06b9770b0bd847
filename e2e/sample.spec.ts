import type { Page } from '@playwright/test'
import { findGap } from '../sample/shell/captcha'
import { smsCode } from '../sample/shell/sms'
import { password, people } from '../sample/people'
import { userApi } from '../src/api'
import type { Endpoint } from '../src/api/endpoint'
import { expect, test } from './fixtures'

// What the sample back end itself promises to all areas, asked without the app

async function call<Body, Reply>(page: Page, { path }: Endpoint<Body, Reply>, body: Body, uuid = '') {
  const answer = await page.request.post(`/api${path}`, { data: body as object, headers: { uuid } })
  return (await answer.json()) as { code: number; msg: string; data: NonNullable<Reply> }
}

const logIn = (page: Page, loginName: string) => call(page, userApi.login, { loginName, loginPwd: password, wxLogins: null })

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
