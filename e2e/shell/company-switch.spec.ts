import type { Page } from '@playwright/test'
import { menu } from '../../sample'
import { changeCompany } from '../../src/api/repairApi'
import { getLeaveShift } from '../../src/api/punchClockApi'
import { button, expect, holdCalls, logIn, loseAnswer, openScreen, test } from '../fixtures'

const heading = (page: Page) => page.getByRole('heading', { level: 1 }).and(page.locator(':visible'))
const badge = (page: Page) => page.getByRole('tab', { name: '首页' }).locator('.van-badge')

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
