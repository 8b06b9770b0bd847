/*
 * Plays an employee who punches on and off work or duty in a browser, on time, late, early, too
 * far away, without a position and with a failing network. Each test signs in, opens a punch
 * screen and reads the punch button, whose words and state tell what the app believes. The sample
 * back end keeps the punches, so a test can lose, hold or delay a call and then see whether screen
 * and record agree again. Handlers for such calls are set before the tap that sends them. Where a
 * test installs the page's clock, it does so before signing in, so that the app's timers run on
 * it.
 */
import type { Page, Route } from '@playwright/test'
import { password, people } from '../../sample/people'
import { getDutyClockDet, punchBeondutyClock } from '../../src/api/dutyApi'
import { getClockDet, punchClock } from '../../src/api/punchClockApi'
import { getpersonList } from '../../src/api/userApi'
import { setForeground } from '../browser'
import { colleague, expect, hangCall, holdAnswer, holdCalls, logIn, loseAnswer, loseCall, openScreen, test } from '../fixtures'

/**
 * At this point the screens report 0m. Tests that need distance take latitude 40.83 instead,
 * 0.0046 degrees further north; at about 111.3 km a degree that gives the 512m they expect.
 */
const point = { latitude: 40.8254, longitude: 111.6681 }
test.use({ permissions: ['geolocation'], geolocation: point })

/**
 * Goes by the kind of punch, which stays in the button's name beside notices such as 没有位置 or
 * 正在打卡…. With both tabs in the page two buttons can match, and a click on two matches fails, hence
 * last() or visible=true in some tests.
 */
const punchButton = (page: Page) => page.getByRole('button', { name: /上班打卡|下班打卡/ })

const lostPunch = '网络中断，刚才的打卡可能已经成功。请核对打卡记录后再继续。'
/**
 * Finds the dialog by its words first, so that 确定 in another dialog is not taken for it. It also
 * proves that the warning came, since the click waits for it.
 */
async function confirmWarning(page: Page) {
  await page.getByRole('dialog').filter({ hasText: lostPunch }).getByRole('button', { name: '确定' }).click()
}

/** The screen that says how it went, from which one comes back to see the punch. */
async function expectResult(page: Page, result: string, state: string) {
  await expect(page.getByRole('heading', { name: result })).toBeVisible()
  await expect(page.getByRole('main')).toContainText(state)
  await page.getByRole('button', { name: '返回' }).last().click()
  // Matches the end of a time and its state, such as 8:30:05 正常. After punching off, the punch on
  // may stand above with its own time, so the last match is the one that counts.
  await expect(page.getByText(new RegExp(`\\d:\\d\\d:\\d\\d ${state}`)).last()).toBeVisible()
}

test('on time, and off work before its end', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await punchButton(page).click()
  await expectResult(page, '上班打卡成功！', '正常')

  await punchButton(page).click()
  await expect(page.getByText('还未到下班时间,如果打卡则算作早退')).toBeVisible()
  // Cancelling must record nothing: the next tap has to bring the same question again, not a day
  // that is done.
  await page.getByRole('button', { name: '取消' }).click()
  await punchButton(page).click()
  await page.getByRole('button', { name: '早退' }).click()
  await expectResult(page, '下班打卡成功！', '早退')
  await expect(punchButton(page)).toBeDisabled()
  await expect(punchButton(page)).toContainText('下班卡已打')
})

test('late, once the way to work is done', async ({ page }) => {
  await page.context().setGeolocation({ ...point, latitude: 40.83 })
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/attendance/clockIn/index')
  await expect(page.getByText('不在考勤范围内：512m')).toBeVisible()
  await expect(punchButton(page)).toBeDisabled()

  await page.context().setGeolocation(point)
  // The phone takes a position that is a few seconds old for the present one.
  await expect(async () => {
    await page.getByRole('button', { name: '刷新位置' }).click()
    await page.locator('.van-popup__close-icon').click()
    // The limit of one second ends a try that still shows the old position, so that toPass can
    // begin the next with a new tap.
    await expect(page.getByText('已进入考勤范围：0m')).toBeVisible({ timeout: 1000 })
  }).toPass()
  await punchButton(page).click()
  await expectResult(page, '上班打卡成功！', '迟到')
})

test('after a walk to the office without a network, as soon as there is one', async ({ page }) => {
  await page.context().setGeolocation({ ...point, latitude: 40.83 })
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await expect(page.getByText('不在考勤范围内：512m')).toBeVisible()
  // The move happens while the app is in the background, and the network goes before it returns.
  // So it comes back to a new place without being able to reach the back end.
  await setForeground(page, false)
  await page.context().setGeolocation(point)
  await page.context().setOffline(true)
  await setForeground(page, true)
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.waitForTimeout(5000) // The phone takes a position that is younger for the present one.
  await page.context().setOffline(false)
  // Nothing is tapped after the network has returned. The screen has to recover from its error and
  // take the new position by itself.
  await expect(page.getByText('已进入考勤范围：0m')).toBeVisible()
  await expect(punchButton(page)).toBeEnabled()
})

test('nobody punches from where they were, nor waits for a position that has come since', async ({ page }) => {
  await page.clock.install()
  await logIn(page)
  await openScreen(page, 'pages/attendance/daka/index')
  await expect(page.getByText('已进入考勤范围：0m')).toBeVisible()
  await page.context().setGeolocation({ ...point, latitude: 40.83 })
  await page.waitForTimeout(5000) // The phone takes a position that is younger for the present one.
  // Unlike waitForTimeout, which waits for real, runFor moves the page's own clock and fires its
  // timers. 31 seconds pass for the app here without a tap, and it must have looked for the
  // position again.
  await page.clock.runFor(31_000)
  await expect(page.getByText('不在考勤范围内：')).toBeVisible()
  await expect(punchButton(page)).toBeDisabled()

  await page.context().setGeolocation(point)
  await page.waitForTimeout(5000)
  await page.clock.runFor(13_000)
  await expect(punchButton(page)).toBeEnabled()
  await setForeground(page, false)
  // The permission goes while the app is hidden. On return the position found earlier must no
  // longer count, neither for the button nor in the line about the distance.
  await page.context().clearPermissions()
  await setForeground(page, true)
  await expect(punchButton(page)).toContainText('没有位置')
  await expect(page.getByText('已进入考勤范围')).toHaveCount(0)
  await page.context().grantPermissions(['geolocation'])
  await page.clock.runFor(13_000)
  await expect(punchButton(page)).toBeEnabled()
  // The complaint about the permission has to go too, not just the lock on the button.
  await expect(page.getByText('获取定位权限失败')).toHaveCount(0)
})

test('not without a position', async ({ page }) => {
  // The permission was granted for all tests above, so it has to be taken back before the app
  // first asks for a position.
  await page.context().clearPermissions()
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await expect(page.getByText('获取地址失败，将导致部分功能不可用')).toBeVisible()
  await expect(page.getByText('获取定位权限失败，请手动打开授权或检查系统定位开关')).toBeVisible()
  await expect(punchButton(page)).toBeDisabled()
  await expect(punchButton(page)).toContainText('没有位置')
})

test('not on a day of rest, nor without a shift', async ({ page }) => {
  // Takes the real answer and changes one field, clockState, so that the rest of the day stays as
  // the back end has it.
  await page.route(`**${getClockDet.path}`, async (route) => {
    const answer = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: { ...answer.data, clockState: true } } })
  })
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await expect(page.getByRole('button', { name: '休息中...无需打卡' })).toBeDisabled()

  // A route set on one page does not hold for another, so this colleague gets the unchanged answer
  // and shows the case without a shift.
  const head = await colleague(page, 'head')
  await openScreen(head, 'pages/attendance/clockIn/index')
  await expect(head.getByRole('button', { name: '无排班信息 无需打卡' })).toBeDisabled()
})

test('a duty, on and off', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await page.getByRole('tab', { name: '值班打卡' }).click()
  // Punch on and punch off are both open, which makes two. The other tab's content may be in the
  // page as well, so only what is visible is counted.
  await expect(page.getByText('未打卡').locator('visible=true')).toHaveCount(2)
  const dot = page.locator('.van-tab .van-badge--dot').locator('visible=true')
  await expect(dot).toHaveCount(1)
  await punchButton(page).last().click()
  await expectResult(page, '上班打卡成功！', '正常')
  await punchButton(page).last().click()
  await page.getByRole('button', { name: '早退' }).click()
  await expectResult(page, '下班打卡成功！', '早退')
  await expect(punchButton(page).last()).toBeDisabled()
  // The dot stood for a punch still to be made; with both made it has to go.
  await expect(dot).toHaveCount(0)
})

test('a punch that did not get through can be made again at once, and a lost answer is looked up', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await loseCall(page, punchClock)
  // Waiting for the response starts before the click, or a quick answer could be missed. The app
  // reads the day again after the failure, and the button has to be usable right after that.
  await Promise.all([page.waitForResponse(`**${getClockDet.path}`), punchButton(page).click()])
  await expect(punchButton(page)).toBeEnabled()

  await loseAnswer(page, punchClock)
  // The look-up that follows the lost answer fails as well. That brings up the retry button, and
  // the retry then finds the punch recorded: the button goes on to 下班打卡 without a second punch.
  await loseCall(page, getClockDet)
  await punchButton(page).click()
  await page.getByRole('button', { name: '点此重试' }).click()
  await expect(punchButton(page)).toContainText('下班打卡')
})

test('a punch that had hung, and arrives later, shows by itself', async ({ page }) => {
  await page.clock.install()
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await expect(punchButton(page)).toBeEnabled()
  const arrive = await hangCall(page, punchClock, () => punchButton(page).click())
  // The app has given up on the call and still offers the punch on, as nothing has been recorded
  // yet.
  await expect(punchButton(page)).toContainText('上班打卡')
  await arrive()
  // Ten seconds of the page's time, with no tap, must be enough for the screen to ask again and
  // find the punch that arrived late.
  await page.clock.runFor(10_000)
  await expect(punchButton(page)).toContainText('下班打卡')
})

test('who taps on for the day to load punches nothing with that', async ({ page }) => {
  const punches: string[] = []
  // Counts the punches by their requests. The screen alone would not show one that was sent and
  // refused.
  page.on('request', (request) => void (request.url().includes(punchClock.path) && punches.push(request.url())))
  // Without the day's data the screen shows its retry button, whose place the taps below use.
  await page.route(`**${getClockDet.path}`, (route) => route.abort())
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  const again = page.getByRole('button', { name: '点此重试' })
  // The place is measured while the button is there, since it vanishes with the first tap. The
  // taps then go to a fixed spot, 90 pixels right of and below its corner, whatever lies there by
  // then.
  const { x, y } = (await again.boundingBox())!
  const touch = () => page.touchscreen.tap(x + 90, y + 90)
  await page.unroute(`**${getClockDet.path}`)
  await page.waitForTimeout(600) // What has just come up takes no taps.
  await touch()
  await punchButton(page).waitFor()
  // The same spot now belongs to the punch button, which has only just come up. This tap was meant
  // for the retry and must not punch.
  await touch()
  await page.waitForTimeout(600)
  expect(punches).toHaveLength(0)
  // Proves that the spot does lie on the punch button: after the pause the same tap punches.
  // Without this, a spot beside the button would pass the check above.
  await touch()
  await expect(page.getByRole('heading', { name: '上班打卡成功！' })).toBeVisible()
})

test('what can’t be read is no zero, and company and project come with the next try', async ({ page }) => {
  // Lets just the calls for signing in through and cuts all others to the API, so that the user
  // gets in but nothing can be read.
  await page.route('**/api/**', (route) =>
    /login|checkWhetherLog/i.test(route.request().url()) ? route.continue() : route.abort(),
  )
  await logIn(page)
  await page.getByRole('tab', { name: '我的' }).click()
  // A score that could not be read shows as dashes. A 0 would look like a real score.
  await expect(page.getByText('（--）分')).toBeVisible()
  await openScreen(page, 'pages/attendance/clockIn/index')
  const again = page.getByRole('button', { name: '点此重试' })
  await again.waitFor()
  await page.unrouteAll()
  await again.click()
  await expect(page.getByText('阳光花园物业服务中心')).toBeVisible()
})

test('company and project come by themselves once there is a network', async ({ page }) => {
  await page.route(`**${getpersonList.path}`, (route) => route.abort())
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await expect(punchButton(page)).toBeEnabled()
  await page.unroute(`**${getpersonList.path}`)
  // The browser was never offline, so it would not fire this event by itself. The route is lifted
  // first, or the new attempt would fail like the one before.
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(page.getByText('阳光花园物业服务中心')).toBeVisible()
})

test('a punch under way is told of on the next screen too, which offers no second one', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  const letGo = await holdCalls(page, punchClock)
  await punchButton(page).click()
  await page.getByRole('tab', { name: '值班打卡' }).click()
  await page.waitForURL(/index2$/)
  await page.getByRole('tab', { name: '正常打卡' }).locator('visible=true').click()
  await page.waitForURL(/index$/)
  // A locator is looked up anew at each use, so this one follows whichever tab is visible.
  const button = punchButton(page).locator('visible=true')
  await expect(button).toContainText('正在打卡…')
  letGo()
  await expect(page.getByText('打卡成功')).toBeVisible()
  await expect(button).toContainText('下班打卡')
})

test('who signs in before a colleague’s punch is answered hears nothing of it, and can punch', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  const answer = await holdAnswer(page, punchClock)
  await punchButton(page).click()
  // Changing the hash keeps the page and what the app holds in memory, including the unanswered
  // punch. A reload would drop it and prove nothing.
  await page.evaluate(() => (location.hash = '#/pages/mine/setuptow'))
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByPlaceholder('请输入手机号').fill(people.repairer.tel)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByText('我已阅读并同意').click()
  await page.getByRole('button', { name: '立 即 登 录' }).click()
  await page.waitForURL(/index\/index/)
  await page.evaluate(() => (location.hash = '#/pages/attendance/clockIn/index'))
  await expect(punchButton(page)).toBeEnabled()
  const answered = page.waitForResponse(`**${punchClock.path}`)
  answer()
  await (await answered).finished()
  await page.waitForTimeout(500)
  // count() looks once, half a second after the answer. toHaveCount(0) would try again and also
  // pass once a message had come and gone.
  expect(await page.getByText('打卡成功').count()).toBe(0)
})

test('a tab that opens as the answer to a punch arrives knows of it, and says so', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await expect(punchButton(page)).toBeEnabled()
  const answer = await holdCalls(page, punchClock)
  // Holds the code that the other tab loads. The answer is released first and the code afterwards,
  // so the answer arrives when the tab has been tapped but is not there yet.
  const open = await holdCalls(page, { path: '/assets/**' })
  await punchButton(page).click()
  await page.getByRole('tab', { name: '值班打卡' }).click()
  const answered = page.waitForResponse(`**${punchClock.path}`)
  answer()
  await (await answered).finished()
  open()
  await page.waitForURL(/index2$/)
  // The message bears the name of the tab it came from, as the user is on the other one by now.
  await expect(page.getByText('正常打卡：上班打卡成功')).toBeVisible()
  await expect(punchButton(page).locator('visible=true')).toBeEnabled()
})

test('what comes of a punch names it on the other tab, where it would pass for the punch that is still to be made', async ({
  page,
}) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index2')
  const button = punchButton(page).locator('visible=true')
  const letDutyGo = await holdCalls(page, punchBeondutyClock)
  await button.click()
  await page.getByRole('tab', { name: '正常打卡' }).click()
  await page.waitForURL(/index$/)
  await expect(button).toContainText('值班打卡提交中…')
  letDutyGo()
  await expect(page.getByText('值班打卡：上班打卡成功')).toBeVisible()
  // The duty punch has succeeded, but the ordinary one is still to be made, so the button must
  // offer it unchanged.
  await expect(button).toContainText('上班打卡')
  await expect(button).toBeEnabled()

  // Three ways to fail: a refusal with a reason, a broken connection, and an answer without data.
  // None of them reaches the back end, so the punch stays open and each round can tap it again.
  const refusal = { code: 0, msg: '该班次已经打过卡了', data: {} }
  for (const [answer, words] of [
    [(route: Route) => route.fulfill({ json: refusal }), '正常打卡：该班次已经打过卡了'],
    [(route: Route) => route.abort(), '正常打卡：网络错误'],
    [(route: Route) => route.fulfill({ json: { code: 0, data: null } }), '正常打卡：没有收到结果，请核对打卡记录'],
  ] as const) {
    await openScreen(page, 'pages/attendance/clockIn/index')
    let letGo = () => {}
    const released = new Promise<void>((resolve) => (letGo = resolve))
    // Holds one punch until letGo is called, which is after the tab has changed, and then answers
    // it in the way of this round. With times: 1 the handler is used up before the next round sets
    // its own.
    await page.route(`**${punchClock.path}`, async (route) => (await released, answer(route)), { times: 1 })
    await button.click()
    await page.getByRole('tab', { name: '值班打卡' }).click()
    await page.waitForURL(/index2$/)
    await expect(button).toContainText('正常打卡提交中…')
    letGo()
    await expect(page.getByText(words)).toBeVisible()
  }
})

test('a tap on the other tab that something else forestalls leaves the screen as it was', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await expect(punchButton(page)).toBeEnabled()
  // Keeps the duty tab from opening while the hash leads to another screen. The tap on the tab is
  // then still waiting for its code when the other screen takes over.
  const open = await holdCalls(page, { path: '/assets/**' })
  await page.evaluate(() => (location.hash = '#/pages/apply/applyAdd'))
  await page.getByRole('tab', { name: '值班打卡' }).click()
  open()
  await expect(page.getByRole('button', { name: '申请请假' })).toBeVisible()
  await page.goBack()
  await expect(punchButton(page)).toBeEnabled()
  // The tab that never opened must not stay marked as chosen, or the marking and the content would
  // disagree.
  await expect(page.getByRole('tab', { name: '正常打卡' })).toHaveAttribute('aria-selected', 'true')
})

test('a duty punched on while the network fails is not punched off by a second tap', async ({ page }) => {
  await page.route('**/addBeondutyClockRecord', async (route) => {
    // The back end records the punch before the connection breaks, so the app sees a failure where
    // there was success.
    await route.fetch()
    await route.abort()
  })
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index2')
  const dot = page.locator('.van-tab .van-badge--dot')
  await expect(dot).toHaveCount(1)
  // The second tap could meet the button when it already offers the punch off. One 未打卡 left below
  // shows that just the punch on was made.
  await punchButton(page).dblclick()
  await expect(page.getByText('网络错误')).toBeVisible()
  await confirmWarning(page)
  await expect(punchButton(page)).toContainText('下班打卡')
  await expect(page.getByText('未打卡')).toHaveCount(1)
  await expect(dot).toHaveCount(0) // Nothing more waits before the duty ends.

  // The route still stands, so the answer to this punch is lost too. The button must show it as
  // made all the same.
  await punchButton(page).click()
  await page.getByRole('button', { name: '早退' }).click()
  await expect(punchButton(page)).toContainText('下班卡已打')
})

test('who looks at the screen at midnight sees the new day', async ({ page }) => {
  // The offset fixes the moment, whatever time zone the tests run in.
  await page.clock.install({ time: new Date('2027-01-02T23:59:30+08:00') })
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index2')
  await expect(punchButton(page)).toBeEnabled()
  // Set after the old day has been read. 无值班信息 can therefore only come from a new request, made
  // when the 60 seconds lead from 23:59:30 to 00:00:30.
  await page.route(`**${getDutyClockDet.path}`, (route) => route.fulfill({ json: { code: 0, data: { whetherDuty: 2 } } }))
  await page.clock.runFor(60_000)
  await expect(page.getByText('2027年1月3日')).toBeVisible()
  await expect(page.getByRole('button', { name: '无值班信息' })).toBeDisabled()
})

test('the warning about a lost punch lies over the screen that has sent it, and over no other', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/daka/index2')
  await expect(page.getByText('已进入考勤范围：0m')).toBeVisible()
  let lose = () => {}
  const covered = new Promise<void>((resolve) => (lose = resolve))
  // The punch is recorded at once, but the connection breaks only when lose() is called, and by
  // then another screen covers the one that sent it.
  await page.route(`**${punchBeondutyClock.path}`, async (route) => (await route.fetch(), await covered, route.abort()))
  await punchButton(page).click()
  await expect(punchButton(page)).toContainText('正在打卡…')
  await page.evaluate(() => (location.hash = '#/pages/apply/applyAdd'))
  await expect(page.getByRole('button', { name: '申请请假' })).toBeVisible()
  lose()
  await expect(page.getByText('值班打卡：网络错误')).toBeVisible()
  await expect(page.getByText(lostPunch)).toBeHidden()
  // The short message came on the other screen, but the warning that has to be confirmed has
  // waited for this return.
  await page.goBack()
  await confirmWarning(page)
  await expect(punchButton(page)).toContainText('下班打卡')
})

test('while a punch on duty may still arrive no other follows it, save by the word of somebody who would be late', async ({
  page,
}) => {
  await page.clock.install()
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index2')
  await expect(punchButton(page)).toBeEnabled()
  // Holds one function for each punch that was sent; calling it delivers that punch to the back
  // end. Those not called stay on their way.
  const delivered: (() => void)[] = []
  await page.route(`**${punchBeondutyClock.path}`, async (route) => {
    await new Promise<void>((resolve) => delivered.push(resolve))
    await route.fetch() // though the app has given up
  })
  await punchButton(page).click()
  await expect(punchButton(page)).toContainText('正在打卡…')
  // Long enough for the app to give up on the call, which brings the warning. The punch itself has
  // not been delivered, so another could make two of one.
  await page.clock.runFor(16_000)
  await confirmWarning(page)
  await expect(page.getByText('刚才的打卡可能还会送达')).toBeVisible()
  await expect(punchButton(page)).toContainText(/上班打卡.*请等 \d+ 秒/)
  await expect(punchButton(page)).toBeDisabled()
  await page.clock.runFor(65_000)
  await expect(punchButton(page)).toBeEnabled() // It got lost.

  const [begin] = (await page.locator('.card').textContent())!.match(/\d{4}-\d\d-\d\d \d\d:\d\d/)!
  // Puts the clock 50 seconds before the duty begins. After the 16 seconds until the app gives up,
  // about 34 are left, so waiting as long as before would make the user late. That is why the
  // button can be tapped now and asks first.
  await page.clock.setSystemTime(new Date(begin).getTime() - 50_000)
  await punchButton(page).click()
  await page.clock.runFor(16_000)
  await confirmWarning(page)
  await expect(page.getByText('刚才的打卡可能还会送达')).toBeVisible()
  await punchButton(page).click()
  await page.getByRole('button', { name: '再等等' }).click()
  // pop() takes the latest punch, the second one. The first is never delivered.
  delivered.pop()!()
  await page.clock.runFor(10_000)
  await expect(punchButton(page)).toContainText('下班打卡')
  // One punch is still open, the one off duty. A punch counted twice would have left none.
  await expect(page.getByText('未打卡')).toHaveCount(1)
})

test('nor does another follow it after the app was closed, and opened again', async ({ page }) => {
  await page.clock.install()
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index2')
  let deliver = () => {}
  const underWay = new Promise<void>((sent) =>
    page.route(`**${punchBeondutyClock.path}`, async (route) => {
      // deliver is set before sent() is called, so whoever has waited for underWay can rely on it.
      await new Promise<void>((resolve) => ((deliver = resolve), sent()))
      await page.request.fetch(route.request()) // though nobody waits for the answer any more
    }),
  )
  await punchButton(page).click()
  await underWay
  // The wait has to outlive the opening of a screen, and to hold on the older duty screen just as
  // on the newer.
  for (const screen of ['pages/attendance/daka/index2', 'pages/attendance/clockIn/index2'] as const) {
    await openScreen(page, screen)
    await expect(punchButton(page)).toContainText(/上班打卡.*请等 \d+ 秒/)
    await expect(punchButton(page)).toBeDisabled()
  }
  deliver()
  await page.clock.runFor(10_000)
  await expect(punchButton(page)).toContainText('下班打卡')
  await expect(page.getByText('未打卡')).toHaveCount(1)
})

test('a punch on duty counts from the tap, however late its answer comes', async ({ page }) => {
  await page.clock.install()
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index2')
  const letGo = await holdCalls(page, punchBeondutyClock)
  await punchButton(page).click()
  await expect(punchButton(page)).toContainText('正在打卡…')
  // Read after the tap, so it is an upper bound for the time of the tap. The answer comes 9
  // seconds later on the page's clock; a time taken from the answer would exceed the bound.
  const tappedBy = await page.evaluate(() => Date.now())
  await page.clock.runFor(9000)
  letGo()
  await expect(page.getByRole('heading', { name: '上班打卡成功！' })).toBeVisible()
  const [time] = (await page.getByRole('main').locator('visible=true').textContent())!.match(/\d+:\d\d:\d\d/)!
  // Turns a time into seconds so that 8:30:05 and 08:30:05 compare as equal: 8, then 8 * 60 + 30 =
  // 510, then 510 * 60 + 5 = 30605.
  const secondsOf = (text: string) => text.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)
  const latest = new Date(tappedBy).toLocaleTimeString('en-GB', { timeZone: 'Asia/Shanghai' })
  expect(secondsOf(time)).toBeLessThanOrEqual(secondsOf(latest))
})

test('the older screen replaces a punch off work', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/attendance/daka/index')
  await punchButton(page).click()
  await expectResult(page, '下班打卡成功！', '正常')
  // A second punch off is allowed here and must go through to the result screen like the first.
  await page.getByRole('button', { name: '更新' }).click()
  await expectResult(page, '下班打卡成功！', '正常')
})

test('the older duty screen minds the distance, and sees when somebody has arrived', async ({ page }) => {
  await page.context().setGeolocation({ ...point, latitude: 40.83 })
  await logIn(page)
  await openScreen(page, 'pages/attendance/daka/index2')
  await expect(page.getByText('不在考勤范围内：')).toBeVisible()
  // The button is not disabled out of range on this screen; the tap is answered with a message
  // instead.
  await punchButton(page).click()
  await expect(page.getByText('不在打卡范围内')).toBeVisible()

  await page.context().setGeolocation(point)
  await expect(page.getByText('已进入考勤范围：0m')).toBeVisible() // without a tap
  await punchButton(page).click()
  await expectResult(page, '上班打卡成功！', '正常')
})

test('a refusal is no success, however it comes', async ({ page }) => {
  const refusal = '该班次已经打过卡了'
  // The refusal has code 0 and even some data, so the app must not take either for success. The
  // address below shows that no result screen opened.
  await page.route('**/addDraloOaClock', (route) => route.fulfill({ json: { code: 0, msg: refusal, data: {} } }))
  await logIn(page)
  for (const screen of ['pages/attendance/clockIn/index', 'pages/attendance/daka/index'] as const) {
    await openScreen(page, screen)
    await punchButton(page).click()
    await expect(page.getByText(refusal)).toBeVisible()
    await expect(page).toHaveURL(new RegExp(screen))
  }
})

test('leaving early counts, though the position has to be found anew after the question', async ({ page }) => {
  await page.clock.install()
  await logIn(page)
  await openScreen(page, 'pages/attendance/clockIn/index')
  await punchButton(page).click()
  await expectResult(page, '上班打卡成功！', '正常')
  await punchButton(page).click()
  await expect(page.getByText('还未到下班时间,如果打卡则算作早退')).toBeVisible()
  await setForeground(page, false)
  // Lets the position grow old while the app is hidden, so that it has to be found again on
  // return.
  await page.clock.runFor(65_000)
  await page.evaluate(() => {
    const { geolocation } = navigator
    const locate = geolocation.getCurrentPosition.bind(geolocation)
    // Delays the search by two seconds, so that the tap on 早退 comes before there is a position.
    // The bind is needed because the browser's method fails when called without its own object.
    geolocation.getCurrentPosition = (...args) => void setTimeout(() => locate(...args), 2000)
  })
  await setForeground(page, true)
  await page.getByRole('button', { name: '早退' }).click()
  await expectResult(page, '下班打卡成功！', '早退')
})
