import type { Locator, Page } from '@playwright/test'
import { password, people } from '../../sample/people'
import { smsCode } from '../../sample/shell/sms'
import { getuserInfoByLogger } from '../../src/api/chatApi'
import { getUserScore } from '../../src/api/salaryApi'
import { uploadImage } from '../../src/api/uploadApi'
import {
  addBankAccount,
  checkSms,
  checkWhetherLog,
  defaultCard,
  getBankCard,
  getObtain,
  gettypeList,
  introduction,
  quitUserAppLog,
  updateImage,
  updatePhone,
  updatePwd,
  updateUserTopImage2,
} from '../../src/api/userApi'
import { cashOutSendVerificationCode } from '../../src/api/withdrawalsApi'
import { setForeground } from '../browser'
import {
  button,
  choosePhotos,
  colleague,
  drag,
  expect,
  field,
  holdAnswer,
  holdCalls,
  logIn,
  lookAndGoBack,
  loseAnswer,
  loseCall,
  openScreen,
  photo,
  test,
} from '../fixtures'

test.describe.configure({ timeout: 60_000 })

async function askForCode(page: Page, name = '发送验证码') {
  await button(page, name).click()
  await expect(page.getByText('向右拖动滑块完成验证')).toBeVisible()
  await drag(page)
  await expect(button(page, name)).toBeHidden()
}

async function tryToLogIn(page: Page, tel: string, word = password) {
  await page.getByPlaceholder('请输入手机号').fill(tel)
  await page.getByPlaceholder('请输入密码').fill(word)
  if (!(await page.getByRole('checkbox').isChecked())) await page.getByText('我已阅读并同意').click()
  await button(page, '立 即 登 录').click()
}

test('a portrait changes only if the back end takes it, and keeps a new introduction', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '我的' }).click()
  const portrait = button(page, '更换头像').locator('img')
  const change = async () => {
    await portrait.click()
    await choosePhotos(page, photo)
    await expect(page.locator('.cropper-crop-box')).toBeVisible()
    await button(page, '确定').click()
  }
  await page.route(`**${updateUserTopImage2.path}`, (route) => route.fulfill({ json: { code: 1, msg: '图片不合规' } }), {
    times: 1,
  })
  await change()
  await expect(page.getByText('图片不合规')).toBeVisible()
  await button(page, '取消').click()
  await expect(portrait).toHaveAttribute('src', /avatar/)

  await page.getByText('设置').click()
  await page.getByText('账号设置').click()
  await page.getByText('修改简介').click()
  await page.getByPlaceholder('请输入您的个人简介').fill('八年楼栋管家，熟悉每一户。')
  await button(page, '确认修改').click()
  await expect(page.getByText('八年楼栋管家，熟悉每一户...')).toBeVisible()
  await lookAndGoBack(page)
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  await page.route(`**${getUserScore.path}`, async (route) => {
    await answered
    await route.fulfill({ json: { code: 0, data: { score: 60, imgUrl: '/static/avatar.png' } } })
  })
  await page.goBack()

  // The photo stays until it has arrived.
  await loseCall(page, uploadImage)
  await change()
  await expect(page.getByText('网络错误')).toBeVisible()
  await loseAnswer(page, updateUserTopImage2)
  await page.waitForTimeout(1000) // The button is deaf while the app looks for the portrait.
  await button(page, '确定').click()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(portrait).toHaveAttribute('src', /uploads/)
  // What was read before the change comes after it.
  const late = page.waitForResponse(`**${getUserScore.path}`)
  answer()
  await late
  await page.waitForTimeout(200)
  await expect(portrait).toHaveAttribute('src', /uploads/)
  await openScreen(page, 'pages/mine/modifypassword')
  await expect(page.getByText('八年楼栋管家，熟悉每一户...')).toBeVisible()
  await expect(page.getByAltText('用户头像')).toHaveAttribute('src', /uploads/)
})

test('a portrait that arrives once a colleague has signed in is nobody’s', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/modifypassword')
  const arrive = await holdAnswer(page, uploadImage)
  const isSent = page.waitForRequest(`**${uploadImage.path}`)
  await page.getByAltText('用户头像').click()
  await choosePhotos(page, photo)
  await isSent
  await page.evaluate(() => (location.hash = '#/pages/mine/setuptow'))
  await button(page, '退出登录').click()
  await tryToLogIn(page, people.repairer.tel)
  await page.waitForURL(/index\/index/)
  const changed = page.waitForRequest(`**${updateImage.path}`, { timeout: 1000 })
  arrive()
  await expect(changed).rejects.toThrow()
})

test('an introduction is sent again after a lost answer, and not at all untouched', async ({ page }) => {
  await logIn(page)
  await loseCall(page, getBankCard)
  await openScreen(page, 'pages/mine/modifypassword')
  await expect(page.getByText('中国建设银行呼和浩特滨河路支行')).toBeVisible()
  let sent = 0
  page.on('request', (request) => request.url().endsWith(introduction.path) && sent++)
  await page.getByText('修改简介').click()
  await button(page, '确认修改').click()
  await expect(page).toHaveURL(/modifypassword/)
  expect(sent).toBe(0)

  await page.getByText('修改简介').click()
  await page.getByPlaceholder('请输入您的个人简介').fill('熟悉每一户。')
  await loseAnswer(page, introduction)
  await button(page, '确认修改').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '确认修改').click()
  await expect(page).toHaveURL(/modifypassword/)
  await expect(page.getByText('熟悉每一户。')).toBeVisible()
})

test('who corrects what got lost on its way hears which version counts, and keeps the other', async ({ page }) => {
  await logIn(page)
  const told = page.getByText('之后填写的内容没有提交')
  /** Until the app has read what has become of it, the user goes on. */
  const correct = async (change: { path: string }, send: string, field: Locator, text: string) => {
    await loseAnswer(page, change)
    const answer = await holdCalls(page, getuserInfoByLogger)
    await button(page, send).click()
    await expect(page.getByText('网络错误')).toBeVisible()
    await field.fill(text)
    answer()
    await expect(told).toBeVisible()
    await button(page, '确定').click()
    await expect(field).toHaveValue(text)
    await page.unroute(`**${getuserInfoByLogger.path}`)
  }
  await openScreen(page, 'pages/mine/updatePhone/updatePhone')
  const number = page.getByPlaceholder('请输入手机号')
  await number.fill('13900139001')
  await askForCode(page, '获取验证码')
  await page.getByPlaceholder('请输入验证码').fill(smsCode)
  await correct(updatePhone, '确认更换', number, '13900139007')

  await holdCalls(page, checkSms)
  await button(page, '确认更换').click()
  await expect(number.click({ trial: true, timeout: 1000 })).rejects.toThrow()
})

test('a bank account is added once, and its sheet stays until the answer', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/modifypassword')
  await page.getByText('银行账户').click()
  const bank = page.getByPlaceholder('请输入开户行名称')
  const add = async (name: string) => {
    await button(page, '新增银行卡').click()
    await expect(bank).toHaveValue('')
    await bank.fill(name)
    await page.getByPlaceholder('请输入银行账号').fill('6222020602009999999')
    await button(page, '确定').click()
  }
  await loseAnswer(page, addBankAccount)
  await add('招商银行')
  await expect(page.getByRole('article').filter({ hasText: '招商银行' })).toHaveCount(1)
  await expect(bank).toBeHidden()

  const answer = await holdCalls(page, addBankAccount)
  await add('交通银行')
  await page.goBack()
  await expect(page.getByText('正在提交，请稍候')).toBeVisible()
  await expect(bank).toHaveValue('交通银行')
  answer()
  await expect(bank).toBeHidden()
  await expect(page.getByRole('article').filter({ hasText: '交通银行' })).toHaveCount(1)

  // One that has hung may arrive long after the app has given it up.
  let arrive: () => Promise<unknown>
  await page.route(
    `**${addBankAccount.path}`,
    (route) => {
      arrive = () => page.request.fetch(route.request())
      return route.abort()
    },
    { times: 1 },
  )
  await add('光大银行')
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.waitForTimeout(1000) // The button is deaf while the app looks for the account.
  await button(page, '确定').click()
  const question = page.getByRole('dialog').filter({ hasText: '再次提交可能会重复' })
  await question.getByRole('button', { name: '取消' }).click()
  await arrive!()
  await page.waitForTimeout(1000)
  await button(page, '确定').click()
  await expect(bank).toBeHidden()
  await expect(page.getByRole('article').filter({ hasText: '光大银行' })).toHaveCount(1)

  // The list that would show it may be what the network loses.
  await loseCall(page, getBankCard)
  await add('浦发银行')
  await expect(page.getByText('新增成功')).toBeVisible()
  await expect(page.getByRole('article').filter({ hasText: '浦发银行' })).toHaveCount(1)

  await button(page, '新增银行卡').click()
  await bank.fill('民生银行')
  await page.mouse.click(200, 60) // beside the sheet
  await expect(bank).toBeHidden()
  await button(page, '新增银行卡').click()
  await expect(bank).toHaveValue('民生银行')
  await button(page, '取消').click()
  await button(page, '新增银行卡').click()
  await expect(bank).toHaveValue('')
  await page.mouse.click(200, 60)

  const changed = page.getByRole('article').filter({ hasText: '招商银行' })
  await changed.getByText('编辑').click()
  await bank.fill('招商银行呼和浩特分行')
  await page.mouse.click(200, 60)
  await expect(bank).toBeHidden()
  await changed.getByText('编辑').click()
  await expect(bank).toHaveValue('招商银行呼和浩特分行')
  await button(page, '取消').click()
  await changed.getByText('编辑').click()
  await expect(bank).toHaveValue('招商银行')
})

test('what is asked of one account while another is on its way is done too', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/bankCard/bankCard')
  const [first, second] = [page.getByRole('article').first(), page.getByRole('article').last()]
  await expect(first).toContainText('默认')
  const answer = await holdCalls(page, defaultCard)
  await second.getByText('设为默认').click()
  await first.getByText('设为工资卡').click()
  answer()
  await expect(first.locator('.chip')).toHaveText(['工资卡'])
  await expect(second.locator('.chip')).toHaveText(['默认'])
})

test('a request for the manual outlives a tap beside its sheet, and no picker opens without it', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/manual')
  const remark = page.getByPlaceholder('请说明理由')
  const area = field(page, '功能：')
  const picker = page.locator('.van-picker').filter({ visible: true })
  const ask = async () => {
    await page.getByText('搜索', { exact: true }).click()
    await button(page, '是').click()
  }
  await page.getByPlaceholder('请输入名称').first().fill('电梯困人')
  const answer = await holdCalls(page, gettypeList)
  await ask()
  await remark.fill('先找谁？')
  await area.click()
  await page.mouse.click(200, 60) // beside the sheet
  await expect(remark).toBeHidden()
  const areas = page.waitForResponse(`**${gettypeList.path}`)
  answer()
  await areas
  await page.waitForTimeout(500)
  await expect(picker).toBeHidden()
  await ask()
  await expect(remark).toHaveValue('先找谁？')
  await area.click()
  await expect(picker).toBeVisible()
})

test('after a change only the new number and password sign in', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/mine/updatePwd/updatePwd')
  const [word, again] = [page.getByPlaceholder('请输入密码').first(), page.getByPlaceholder('请输入密码').last()]
  await word.fill('allsmall')
  await again.fill('allsmall')
  await button(page, '确认').click()
  await expect(page.getByText('请填写完整信息')).toBeVisible()
  await word.fill('new-word-1')
  await again.fill('new-word-1')
  await loseAnswer(page, updatePwd)
  await button(page, '确认').click()
  await expect(page.getByText('不知道密码是否已经修改')).toBeVisible()
  await button(page, '确定').click()
  await button(page, '确认').click()
  await expect(page.getByText('修改成功')).toBeVisible()

  await openScreen(page, 'pages/mine/replacePhone')
  await loseCall(page, getObtain)
  await button(page, '发送验证码').click()
  await expect(page.getByText('向右拖动滑块完成验证')).toBeVisible()
  await drag(page)
  await expect(page.getByText('网络错误')).toBeVisible()
  await askForCode(page)
  const code = page.getByPlaceholder('请输入验证码')
  await code.fill('000000')
  await button(page, '确认信息').click()
  await expect(page.getByText('验证码信息不正确')).toBeVisible()
  await expect(page.getByPlaceholder('请输入手机号')).toHaveValue(people.repairer.tel)
  await code.fill(smsCode)
  await button(page, '确认信息').click()
  await page.getByRole('textbox', { name: '现手机号' }).fill('13900139002')
  await askForCode(page)
  await code.fill(smsCode)
  const leaving = page.waitForResponse(`**${quitUserAppLog.path}`)
  await button(page, '确认更换').click()
  expect(await (await leaving).json()).toMatchObject({ code: 0 })
  await page.waitForURL(/login\/login/)

  await tryToLogIn(page, people.repairer.tel, 'new-word-1')
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await tryToLogIn(page, '13900139002', 'new-word-1')
  await page.waitForURL(/index\/index/)
})

test('who proves by a code that the account is theirs takes it over from the other phone', async ({ page, browser }) => {
  async function takeOver(phone: Page) {
    await phone.goto('/')
    await tryToLogIn(phone, people.guard.tel)
    await button(phone, '强制登录').click()
    await expect(phone.getByPlaceholder('请输入手机号').locator('visible=true')).toHaveValue(people.guard.tel)
    await askForCode(phone)
    await phone.getByPlaceholder('请输入验证码').fill('000000')
    await button(phone, '确认强制登录').click()
    await expect(phone.getByText('验证码信息不正确')).toBeVisible()
    await phone.getByPlaceholder('请输入验证码').fill(smsCode)
  }

  await takeOver(page)
  // The code is spent: what the network has cut off goes on from there.
  await loseCall(page, checkWhetherLog)
  await button(page, '确认强制登录').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '确认强制登录').click()
  await page.waitForURL(/index\/index/)

  const { cookies } = await page.context().storageState()
  const other = await (await browser.newContext({ storageState: { cookies, origins: [] } })).newPage()
  await takeOver(other)
  await button(other, '确认强制登录').click()
  await other.waitForURL(/index\/index/)
  await setForeground(page, false)
  await setForeground(page, true)
  await page.waitForURL(/login\/login/)
})

test('who leaves without a network can sign in again, also if the first answer gets lost', async ({ page }) => {
  const signIn = () => tryToLogIn(page, people.guard.tel)
  await page.goto('/')
  await signIn()
  await button(page, '强制登录').click()
  await askForCode(page)
  await page.getByPlaceholder('请输入验证码').fill(smsCode)
  await button(page, '确认强制登录').click()
  for (const hasNetwork of [true, false]) {
    await page.getByRole('tab', { name: '我的' }).click()
    await page.getByText('设置').click()
    if (!hasNetwork) await loseCall(page, quitUserAppLog)
    await button(page, '退出登录').click()
    await page.waitForURL(/login\/login/)
    await loseAnswer(page, checkWhetherLog)
    const isLost = page.waitForEvent('requestfailed', (request) => request.url().endsWith(checkWhetherLog.path))
    await signIn()
    await isLost
    await expect(page.getByText('网络错误')).toBeVisible()
    // Who starts the app anew meanwhile gets another session.
    if (!hasNetwork) await page.goto('/')
    await signIn()
    await page.waitForURL(/index\/index/)
  }
})

test('who has left without a network is signed out as soon as there is one', async ({ page, context }) => {
  await page.goto('/')
  await tryToLogIn(page, people.caretaker.tel) // The way out leads to the same screen, whose code is there from now on.
  await page.getByRole('tab', { name: '我的' }).click()
  await page.getByText('设置').click()
  await expect(button(page, '退出登录')).toBeVisible()
  await context.setOffline(true)
  await button(page, '退出登录').click()
  await page.waitForURL(/login\/login/)
  const leaving = page.waitForRequest(`**${quitUserAppLog.path}`, { timeout: 2000 })
  await context.setOffline(false)
  await leaving
})

test('an account closes once its owner has left the company, where they are still signed in', async ({ page }) => {
  const other = await colleague(page, 'manager')
  await logIn(page, 'manager')
  const close = async (phone: Page, refusal?: string) => {
    await phone.getByRole('tab', { name: '我的' }).click()
    await phone.getByText('设置').click()
    await phone.getByText('注销账号').click()
    await button(phone, '下一步').click()
    await askForCode(phone, '获取验证码')
    if (refusal) await expect(phone.getByText(refusal)).toBeVisible()
    await phone.getByPlaceholder('请输入验证码').fill(smsCode)
    await button(phone, '确定注销').click()
  }
  const refusal = { code: 1, msg: '发送过于频繁' }
  await page.route(`**${cashOutSendVerificationCode.path}`, (route) => route.fulfill({ json: refusal }), { times: 1 })
  await close(page, refusal.msg)
  await expect(page.getByText('需先办理离职手续后方可注销此账号')).toBeVisible()

  await openScreen(page, 'pages/attendance/quit/quitApplication')
  await page.getByText('已通过').click()
  await button(page, '确认离职').click()
  await page.getByRole('dialog').filter({ hasText: '您确认离职吗？' }).getByRole('button', { name: '确定' }).click()
  await page.waitForURL(/login\/login/)
  await tryToLogIn(page, people.manager.tel)
  await expect(page.getByText('暂无未加入企业')).toBeVisible()
  await close(other)
  await other.waitForURL(/login\/login/)
  await tryToLogIn(page, people.manager.tel)
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
})
