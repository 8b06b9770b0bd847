import type { Page } from '@playwright/test'
import { exampleOf } from '../../sample'
import { newcomer } from '../../sample/shell/login'
import { smsCode } from '../../sample/shell/sms'
import { password, people } from '../../sample/people'
import { checkWhetherLog, getSliderCaptcha, getWhetherByForceLogin } from '../../src/api/userApi'
import { pageUrl } from '../../src/screens/url'
import { setForeground } from '../browser'
import { drag, expect, logIn, loseAnswer, loseCalls, openScreen, test } from '../fixtures'

const { caretaker, guard } = people

async function tryToLogIn(page: Page, tel: string, word: string) {
  await page.getByPlaceholder('请输入手机号').fill(tel)
  await page.getByPlaceholder('请输入密码').fill(word)
  await page.getByRole('button', { name: '立 即 登 录' }).click()
}

test('after three wrong passwords a captcha opens the way again', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 })
  await page.goto('/')
  await tryToLogIn(page, caretaker.tel, 'wrong')
  await expect(page.getByText('请阅读并同意《用户协议与隐私政策》')).toBeVisible()
  await page.getByText('我已阅读并同意').click()
  const captcha = page.getByRole('dialog', { name: '安全验证' })
  for (let attempt = 1; attempt <= 3; attempt++) {
    await expect(captcha).toBeHidden()
    const answer = page.waitForResponse(/sys_login/)
    await tryToLogIn(page, caretaker.tel, 'wrong')
    await answer
  }
  await expect(captcha).toContainText('向右拖动滑块完成验证')

  await drag(page, 20)
  await expect(captcha).toContainText('滑块验证未通过，请重试')
  await expect(captcha).toContainText('向右拖动滑块完成验证')
  await drag(page)
  await expect(page.getByText('验证成功，请再次点击登录')).toBeVisible()
  await expect(captcha).toBeHidden()

  await tryToLogIn(page, caretaker.tel, password)
  await page.waitForURL(/index\/index/)
})

test('an account in use on another phone has to be taken over', async ({ page }) => {
  await page.goto('/')
  await page.getByText('我已阅读并同意').click()
  await tryToLogIn(page, newcomer.tel, password)
  await expect(page.getByText('暂无未加入企业')).toBeVisible()

  await tryToLogIn(page, guard.tel, password)
  const dialog = page.getByRole('dialog', { name: '登录失败' })
  await dialog.getByText('取消').click()
  await expect(dialog).toBeHidden()

  // Neither an address typed by hand nor another start of the app is a way round it.
  for (const path of ['pages/repair/index', 'pages/mine/cancellation']) {
    await page.evaluate((path) => (location.hash = `/${path}`), path)
    await expect.poll(() => page.evaluate(() => location.hash)).toBe('#/pages/login/login')
  }
  await openScreen(page, 'pages/repair/index')
  await page.waitForURL(/login\/login/)
  await page.goto('/')
  await page.getByText('我已阅读并同意').click()
  await tryToLogIn(page, guard.tel, password)
  await dialog.getByRole('button', { name: '强制登录' }).click()
  await page.waitForURL(new RegExp(`mine/qzLogin\\?userId=${guard.id}&uuid=${guard.id}-`))
})

test('after a lost answer another tap is enough', async ({ page }) => {
  await page.goto('/')
  await page.getByText('我已阅读并同意').click()
  await loseAnswer(page, checkWhetherLog)
  await tryToLogIn(page, caretaker.tel, password)
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.getByRole('button', { name: '立 即 登 录' }).click()
  await page.waitForURL(/index\/index/)
})

test('a forgotten password is replaced with a code from an SMS', async ({ page }) => {
  await page.goto('/')
  await page.getByText('忘记密码').click()
  await page.getByText('发送验证码').click()
  await expect(page.getByText('请输入手机号码')).toBeVisible()

  const field = (name: string) => page.getByPlaceholder(name).locator('visible=true')
  await field('请输入手机号').fill(caretaker.tel)
  const findCaptcha = await loseCalls(page, getSliderCaptcha)
  await page.getByText('发送验证码').click()
  await expect(page.getByText('验证码加载失败')).toBeVisible()
  await findCaptcha() // It tries again by itself.
  const captcha = page.getByText('向右拖动滑块完成验证')
  await expect(captcha).toBeVisible()
  await page.goBack()
  await expect(captcha).toBeHidden()
  await page.getByText('发送验证码').click()
  await expect(captcha).toBeVisible()
  await drag(page)
  await expect(page.getByText(/^5\dS$/)).toBeVisible()

  const save = page.getByText('确认修改密码')
  await field('请输入验证码').fill('000000')
  await field('请输入新密码').fill('new-word-1')
  await save.click()
  await expect(page.getByText('两次密码输入不一致')).toBeVisible()
  await field('请输入确认密码').fill('new-word-1')
  await save.click()
  await expect(page.getByText('验证码不正确')).toBeVisible()
  await expect(field('请输入新密码')).toHaveValue('new-word-1')

  await field('请输入验证码').fill(smsCode)
  await save.click()
  await page.waitForURL(/login\/login/)
  await page.getByText('我已阅读并同意').click()
  await tryToLogIn(page, caretaker.tel, 'new-word-1')
  await page.waitForURL(/index\/index/)
})

test('a session that the back end has ended leads back to the login', async ({ page }) => {
  await logIn(page)
  await page.evaluate(() => (localStorage.uuid = localStorage.admitted = 'ended'))
  await openScreen(page, 'pages/index/index')
  await page.waitForURL(/login\/login/)
  await expect(page.getByText('请登录')).toBeVisible()
})

test('an account that another phone has taken over is left at once, whatever is open', async ({ page, context }) => {
  await logIn(page)
  await page.getByRole('button', { name: '新增通讯录' }).click()
  await page.waitForURL(/dic\/index/)
  await page.route(`**${getWhetherByForceLogin.path}`, (route) => route.fulfill({ json: { code: 0, data: { data: 0 } } }))
  // Whoever holds the phone may have cut it off.
  await context.setOffline(true)
  await setForeground(page, false)
  await setForeground(page, true)
  await context.setOffline(false)
  await page.waitForURL(/login\/login/)
  await openScreen(page, 'pages/repair/index')
  await page.waitForURL(/login\/login/)
})

test('who signs out in one tab of a browser is signed out in all', async ({ page, context }) => {
  await logIn(page)
  const other = await context.newPage()
  await other.goto('/')
  await other.waitForURL(/index\/index/)
  await page.evaluate(() => localStorage.clear())
  await other.waitForURL(/login\/login/)
})

test('the privacy policy can be read without a session, and does nothing but be read', async ({ page }) => {
  await page.route('**/portalAgreement', (route) => {
    const agreementText =
      '<h2>政策</h2><img src="x" onerror="document.title = \'hacked\'"><a href="javascript:document.title = \'hacked\'">链接</a>'
    return route.fulfill({ json: { code: 0, data: { agreeMent: { agreementText } } } })
  })
  const findPolicy = await loseCalls(page, { path: '/portalAgreement' })
  await page.goto('/')
  await page.getByText('隐私政策').click()
  await expect(page.getByText('加载失败')).toBeVisible()
  await findPolicy() // It tries again by itself.
  await expect(page.getByRole('heading', { name: '政策' })).toBeVisible()
  await page.getByText('链接').click()
  await expect(page).not.toHaveTitle('hacked')
})

test('a text from outside can neither lead away from the app, nor pass for a part of it', async ({ page, context }) => {
  const agreementText = `<img src="/static/avatar.png" usemap="#m"><map name="m"><area coords="0,0,99,99" href="/elsewhere"></map>
    <div class="van-overlay" style="z-index: 9999">遮罩</div><p><a href="https://www.example.com" aria-label="关闭">链接</a></p>
    <button popovertarget="cover">更多</button><div id="cover" popover style="width: 100vw; height: 100vh">请输入密码</div>
    <button commandfor="login" command="show-modal">登录</button><dialog id="login" style="width: 100vw">请输入验证码</dialog>
    <p style="position: fixed; inset: 0; color: red; text-align: center">重要</p>`
  await page.route('**/portalAgreement', (route) => route.fulfill({ json: { code: 0, data: { agreeMent: { agreementText } } } }))
  await page.goto('/')
  await page.getByText('隐私政策').click()
  await page.locator('.rich-text img').click()
  await page.goBack() // from the picture, which fills the screen
  const text = page.locator('.rich-text')
  await expect(text).toContainText('请输入验证码')
  await expect(text.locator('button, dialog, [popover], [id], [class]')).toHaveCount(0)
  // Old web views know nothing that would hold it in its place.
  await expect(text.getByText('重要')).toHaveAttribute('style', 'color: red; text-align: center;')
  await page.getByText('链接').click({ trial: true })
  await page.goBack()
  await page.waitForURL(/login\/login/)
  expect(context.pages()).toHaveLength(1)
})

test('a PDF opens from an address with signs that mean something in addresses', async ({ page }) => {
  await logIn(page)
  const { url } = exampleOf('pages/webview/pdfWebview')!
  const findPdf = await loseCalls(page, { path: url })
  await openScreen(page, pageUrl('pages/webview/pdfWebview', { url: `${url}?a=1&b=2#page=1` }))
  await expect(page.getByText('加载失败')).toBeVisible()
  await findPdf() // It tries again by itself.
  await expect(page.locator('canvas')).toBeVisible()
})

test('only the site of the document picker can hand over a document', async ({ page }) => {
  await logIn(page)
  const handOver = (filePath: string) => `<button onclick="parent.postMessage([{ filePath: '${filePath}' }], '*')">OK</button>`
  await page.route('**/h5/**', (route) => route.fulfill({ contentType: 'text/html', body: handOver('/a&b.pdf') }))
  await openScreen(page, 'pages/commPdfFile')
  await page.evaluate((html) => {
    const stranger = document.createElement('iframe')
    stranger.srcdoc = html
    document.body.prepend(stranger)
  }, handOver('/stranger.pdf'))
  await page.frameLocator('iframe >> nth=0').getByText('OK').click()
  await page.frameLocator('iframe >> nth=1').getByText('OK').click()
  await page.waitForURL(/increaseUsing/)
  expect(new URL(page.url()).hash).toBe(`#/${pageUrl('pages/using/increaseUsing', { filePath: '/a&b.pdf' })}`)
})
