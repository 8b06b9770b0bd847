/*
 * Walks through the rankings as a user sees them: first the company among others, then the
 * projects and people within it. The tests change period or project, make single calls fail on the
 * way, and check that neither the figures nor the requests of one choice are mixed up with those
 * of another. Refusals and request listeners are set up before the tap that sets off the call,
 * since they would miss it otherwise.
 */
import type { Page } from '@playwright/test'
import {
  getComprehensive,
  getRankingCompany,
  getRankingPersonalChargeOnlineProject,
  getRankingProjectProject,
} from '../../src/api/rankingApi'
import { button, expect, logIn, refuseCall, test } from '../fixtures'
import { open } from './pieces'

const company = '绿源物业管理有限公司'

/**
 * Finds a row on the uppermost screen by its exact title. Screens beneath stay in the page as
 * covered ones, and their cells would match as well.
 */
const item = (page: Page, title: string) =>
  page.locator('.screen:not(.covered) .van-cell').filter({ has: page.getByText(title, { exact: true }) })
const rows = (page: Page) => page.locator('.scroll-list .ranking-row')
const own = (page: Page) => page.locator('.ranking-row.own')

test('a company finds itself among all others, in any period', async ({ page }) => {
  await logIn(page)
  await open(page, '物业排名')
  await expect(item(page, '公司积分排名')).toContainText(/\d+ 分/)
  await item(page, '公司积分排名').click()
  await expect(own(page)).toContainText(company)

  // If another period can't be read, nothing of this one stands there for it.
  await page.getByRole('tab', { name: '月', exact: true }).click()
  await expect(own(page)).toContainText(company)
  // Comes after this month's ranking has been shown, so that the refusal hits the reading for last
  // month.
  await refuseCall(page, getRankingCompany)
  await button(page, '本月').click()
  await button(page, '上月').click()
  await expect(button(page, '重试')).toBeVisible()
  // Counts zero instead of checking for hidden, so the old row may not even remain in the page out
  // of sight.
  await expect(page.getByText(company)).toHaveCount(0)
  // The retry has to ask for the period that failed, last_month, and not fall back to the one that
  // was read before.
  const asked = page.waitForRequest(`**${getRankingCompany.path}`)
  await button(page, '重试').click()
  expect((await asked).postDataJSON()).toMatchObject({ periodType: 'month', timeRange: 'last_month' })
  await expect(own(page)).toContainText(company)
  await page.getByRole('tab', { name: '年', exact: true }).click()
  await expect(button(page, '本年')).toBeVisible()
  await page.goBack()

  // A project too far down stands below the first ones.
  await item(page, '项目收费率排名').click()
  await expect(rows(page)).toHaveCount(10)
  // The same element would have to be both a list row and the user's own. None of the ten is, so
  // the own project appears in the footer instead.
  await expect(rows(page).and(own(page))).toHaveCount(0)
  await expect(page.locator('footer').locator(own(page))).toContainText(/阳光花园.*%/)

  // Whoever holds a finger on a name that is cut reads it whole.
  const whole = page.locator('.van-popover').getByText('内蒙古自治区草原明珠物业管理集团有限责任公司')
  // Pressing the button without releasing it imitates the resting finger; the full name may stand
  // there just until mouse.up.
  await rows(page).getByText('内蒙古自治区草原明珠').hover()
  await page.mouse.down()
  await expect(whole).toBeVisible()
  await page.mouse.up()
  await expect(whole).toBeHidden()
})

test('what is chosen within the company holds for its figures and rankings', async ({ page }) => {
  // News would have the figures read once more, after the refusal.
  await page.routeWebSocket(/./, () => {})
  await logIn(page)
  await open(page, '物业排名')
  await expect(item(page, '公司积分排名')).toContainText(/\d+ 分/)
  // Opening the tab reads these figures, so the refusal has to be in place before the tap.
  await refuseCall(page, getComprehensive)
  await page.getByRole('tab', { name: '内部排名' }).click()
  await expect(button(page, '重试')).toBeVisible()
  await expect(page.getByText('项目积分排名')).toHaveCount(0)
  await button(page, '重试').click()
  await expect(item(page, '阳光花园个人积分排名')).toContainText(/\d+ 分/)
  await expect(page.getByText('公司排名')).toBeHidden()

  await page.getByText('当前项目：').click()
  await button(page, '翠湖苑').click()
  // The user doesn't work there.
  await expect(item(page, '翠湖苑个人积分排名')).toContainText('无')
  const asked = page.waitForRequest(`**${getRankingProjectProject.path}`)
  await item(page, '翠湖苑个人积分排名').click()
  // The ranking must be asked for the project just chosen, 翠湖苑 with the id 102, and not for the
  // user's own.
  expect((await asked).postDataJSON()).toMatchObject({ projectId: '102' })
  await expect(page.locator('.screen:not(.covered) header').first()).toContainText('翠湖苑个人积分排名')
  await expect(page.getByText('--暂无排名信息--')).toBeVisible()
  // The choice of the project has to survive the way into a ranking and back.
  await page.goBack()
  await expect(item(page, '翠湖苑收费排名')).toBeVisible()
  // The label and the chosen name are separate elements, so the check looks at their common
  // parent.
  await expect(page.getByText('当前项目：').locator('..')).toContainText('翠湖苑')

  // One figure comes from a ranking of its own. Without it, all others still stand.
  await refuseCall(page, getRankingPersonalChargeOnlineProject)
  await page.getByText('当前项目：').click()
  await button(page, '阳光花园').click()
  await expect(item(page, '阳光花园个人积分排名')).toContainText(/\d+ 分/)
  await expect(item(page, '阳光花园个人线上收费')).toContainText('无')
})
