/*
 * Switches companies while calls fail, hang or lose their answers, and checks that the screens
 * never mix two companies. Faults are set up just before the click that triggers the call, and
 * held calls are let go once the user has moved on. Changes of location.hash stand for a
 * notification that opens a screen inside the running app, without a fresh start.
 */
import type { Page } from '@playwright/test'
import { menu } from '../../sample'
import { getEmpRedDotsCount } from '../../src/api/chatApi'
import { punchBeondutyClock } from '../../src/api/dutyApi'
import { addSeeRecord } from '../../src/api/meterApi'
import { getDraloOaNoticeListPageByCondition } from '../../src/api/noticeApi'
import { changeCompany } from '../../src/api/repairApi'
import { setForeground } from '../browser'
import type { AnyPageUrl } from '../../src/screens/table/page-table'
import { button, expect, holdCalls, logIn, loseAnswer, openScreen, test } from '../fixtures'

/**
 * Screens that are covered can stay in the document, so the heading is narrowed to the visible
 * one.
 */
const heading = (page: Page) => page.getByRole('heading', { level: 1 }).and(page.locator(':visible'))
const badge = (page: Page) => page.getByRole('tab', { name: '首页' }).locator('.van-badge')
/**
 * The name matches as a part of the text, so this finds the heading with or without a count behind
 * it.
 */
const waiting = (page: Page) => page.getByRole('heading', { name: '待我处理' })

async function chooseCompany(page: Page, name = '安居乐物业服务有限公司') {
  await button(page, '切换公司').click()
  await button(page, name).click()
}

test('after a lost answer the whole app stays in the company that it shows, even if it starts anew', async ({ page }) => {
  await logIn(page)
  // Waits for a number before the text is read, as textContent takes whatever stands there at that
  // moment.
  await expect(badge(page)).toHaveText(/\d/)
  const before = await badge(page).textContent()
  await loseAnswer(page, changeCompany)
  await chooseCompany(page)
  await expect(page.getByText('网络错误')).toBeVisible()
  await expect(badge(page)).toHaveText(before!)

  await openScreen(page, 'pages/index/indexone')
  await expect(heading(page)).toHaveText('绿源物业')
  await expect(page.locator('.tile:visible')).toHaveCount(menu().length)
})

test('a company that can’t be read shows nothing of the former one, and makes good for it once it can', async ({ page }) => {
  await logIn(page)
  await expect(waiting(page)).toHaveText(/\d/)
  const counters = `**${getEmpRedDotsCount.path}`
  const notices = `**${getDraloOaNoticeListPageByCondition.path}`
  // Only the counters and the notices fail; the change of company itself goes through, which is
  // why the heading shows the new name.
  for (const calls of [counters, notices]) await page.route(calls, (route) => route.abort())
  await chooseCompany(page)
  await expect(heading(page)).toHaveText('安居乐物业')
  await expect(page.getByText('通知加载失败')).toBeVisible()
  // A plain string has to match the whole text, so a count left over from the former company would
  // fail here.
  await expect(waiting(page)).toHaveText('待我处理')
  await expect(badge(page)).toHaveCount(0)

  // The calls work again, but nothing is asked anew by that alone: going to the background and
  // coming back makes the app read once more.
  for (const calls of [counters, notices]) await page.unroute(calls)
  await setForeground(page, false)
  await setForeground(page, true)
  await expect(page.getByText('金桂小区夜间门岗交接班要求')).toBeVisible()
  await expect(waiting(page)).toHaveText(/\d/)
})

test('what a notification opens while the company changes waits for the new one, so that nothing typed there is lost', async ({
  page,
}) => {
  await logIn(page)
  const letGo = await holdCalls(page, changeCompany)
  await chooseCompany(page)
  await page.evaluate(() => (location.hash = '#/pages/attendance/quit/quitsubmission2'))
  await page.waitForTimeout(1000) // Without the wait for the company, the form is there by then.
  await expect(page.getByLabel('离职原因')).toHaveCount(0)
  letGo()
  // Filling waits until the form appears, which it does once the held change is answered. Going
  // back then has to lead to the new company's home.
  await page.getByLabel('离职原因').fill('回老家')
  await page.goBack()
  await expect(heading(page)).toHaveText('安居乐物业')
})

test('a regulation that has to be read opens, though the answer got lost that it was', async ({ page }) => {
  await logIn(page)
  await chooseCompany(page)
  await button(page, '我已阅读').click()
  // Set between the two clicks, so that the answer lost is the one to the record of reading.
  await loseAnswer(page, addSeeRecord)
  await button(page, '立即查看详情').click()
  await expect(page).toHaveURL(/detailsRegulations/)
})

test('a regulation opens on the way back, where something has come over home before the answer that it was read', async ({
  page,
}) => {
  await logIn(page)
  await chooseCompany(page)
  await button(page, '我已阅读').click()
  const letGo = await holdCalls(page, addSeeRecord)
  await button(page, '立即查看详情').click()
  await page.evaluate(() => (location.hash = '#/pages/apply/applyAdd'))
  await expect(button(page, '申请请假')).toBeVisible()
  // The wait starts before the call is let go, or the response could arrive unnoticed. Its body
  // has to be complete before the way back, so that the app has its answer while the other screen
  // still lies over home.
  const answered = page.waitForResponse(`**${addSeeRecord.path}`)
  letGo()
  await (await answered).finished()
  await page.goBack()
  await expect(page).toHaveURL(/detailsRegulations/)
  // A second step back leads home, where the reminder must not come up again.
  await page.goBack()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page).toHaveURL(/index\/index$/)
})

// The first word is the name of the route's method that ends the held punch, the second the
// message that follows from it.
for (const [fate, words] of [
  ['continue', '上班打卡成功'],
  ['abort', '网络错误'],
] as const)
  test(`a punch names its company once the user is in another: ${words}`, async ({ page }) => {
    await logIn(page)
    await page.evaluate(() => (location.hash = '#/pages/attendance/clockIn/index2'))
    let letGo = () => {}
    // The executor runs at once, so letGo is the real resolver before the route can need it.
    const released = new Promise<void>((resolve) => (letGo = resolve))
    await page.route(`**${punchBeondutyClock.path}`, async (route) => (await released, route[fate]()))
    await page.getByRole('button', { name: '上班打卡' }).click()
    await expect(page.getByText('正在打卡…')).toBeVisible()
    await page.goBack()
    await page.getByRole('tab', { name: '首页' }).click()
    await chooseCompany(page)
    await expect(heading(page)).toHaveText('安居乐物业')
    letGo()
    // The punch was begun in the first company, and its result has to name that one although the
    // heading already shows the second.
    await expect(page.getByText(`绿源物业值班打卡：${words}`)).toBeVisible()
  })

test('an order that a notification opens goes to people of its own company, wherever the user has been before', async ({
  page,
}) => {
  // Opens a room's order from the list and returns its address in the form that openScreen takes:
  // slice(2) cuts the "#/" off "#/pages/…".
  const openOrders = async (project: string, room: string) => {
    await openScreen(page, 'pages/repair/index')
    await expect(page.getByText(project).first()).toBeVisible()
    await page.getByRole('article').filter({ hasText: room }).click()
    await expect(page).toHaveURL(/stayReceiving/)
    return new URL(page.url()).hash.slice(2) as AnyPageUrl
  }
  await logIn(page)
  await chooseCompany(page)
  // The reminder of the regulation comes up in this company and is dealt with first.
  await button(page, '我已阅读').click()
  await button(page, '立即查看详情').click()
  await expect(page).toHaveURL(/detailsRegulations/)
  const order = await openOrders('金桂小区', '一区-2号楼-1单元-201')

  await openScreen(page, 'pages/index/index')
  await chooseCompany(page, '绿源物业管理有限公司')
  await expect(heading(page)).toHaveText('绿源物业')
  // Opening an order in the other company leaves the app with that company's project as the last
  // one visited.
  await openOrders('阳光花园', '一期-2号楼-1单元-101')

  await openScreen(page, 'pages/index/index')
  await chooseCompany(page)
  await expect(heading(page)).toHaveText('安居乐物业')
  // The order is opened by its address, without the list that would have set its project. The
  // picker must still offer the departments of the order's own company.
  await openScreen(page, order)
  await button(page, '派单').click()
  await button(page, '公司').click()
  await expect(page.locator('.van-picker').getByRole('button', { name: '总公司' })).toBeVisible()
})
