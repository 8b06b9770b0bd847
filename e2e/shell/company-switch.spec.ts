import type { Page } from '@playwright/test'
import { menu } from '../../sample'
import { getEmpRedDotsCount } from '../../src/api/chatApi'
import { addSeeRecord } from '../../src/api/meterApi'
import { getDraloOaNoticeListPageByCondition } from '../../src/api/noticeApi'
import { changeCompany } from '../../src/api/repairApi'
import { getLeaveShift } from '../../src/api/punchClockApi'
import { setForeground } from '../browser'
import { button, expect, holdCalls, logIn, loseAnswer, openScreen, test } from '../fixtures'

const heading = (page: Page) => page.getByRole('heading', { level: 1 }).and(page.locator(':visible'))
const badge = (page: Page) => page.getByRole('tab', { name: '首页' }).locator('.van-badge')
const waiting = (page: Page) => page.getByRole('heading', { name: '待我处理' })

async function chooseCompany(page: Page) {
  await button(page, '切换公司').click()
  await button(page, '安居乐物业服务有限公司').click()
}

test('after a lost answer the whole app stays in the company that it shows, even if it starts anew', async ({ page }) => {
  await logIn(page)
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
  for (const calls of [counters, notices]) await page.route(calls, (route) => route.abort())
  await chooseCompany(page)
  await expect(heading(page)).toHaveText('安居乐物业')
  await expect(page.getByText('通知加载失败')).toBeVisible()
  await expect(waiting(page)).toHaveText('待我处理')
  await expect(badge(page)).toHaveCount(0)

  for (const calls of [counters, notices]) await page.unroute(calls)
  await setForeground(page, false)
  await setForeground(page, true)
  await expect(page.getByText('金桂小区夜间门岗交接班要求')).toBeVisible()
  await expect(waiting(page)).toHaveText(/\d/)
})

test('what a notification has opened closes with its company, and asks nothing while that changes', async ({ page }) => {
  await logIn(page)
  const letGo = await holdCalls(page, changeCompany)
  await chooseCompany(page)
  let asked = 0
  page.on('request', (request) => request.url().endsWith(getLeaveShift.path) && asked++)
  await page.evaluate(() => (location.hash = '#/pages/apply/applyDatetime'))
  await expect(page.getByText('选择请假时间')).toBeVisible()
  letGo()
  await expect(page.getByText('已切换到安居乐物业')).toBeVisible()
  await expect(page).toHaveURL(/index\/index$/)
  await expect(heading(page)).toHaveText('安居乐物业')
  expect(asked).toBe(0)
})

test('a regulation that has to be read opens, though the answer got lost that it was', async ({ page }) => {
  await logIn(page)
  await chooseCompany(page)
  await button(page, '我已阅读').click()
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
  const answered = page.waitForResponse(`**${addSeeRecord.path}`)
  letGo()
  await (await answered).finished()
  await page.goBack()
  await expect(page).toHaveURL(/detailsRegulations/)
  await page.goBack()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page).toHaveURL(/index\/index$/)
})
