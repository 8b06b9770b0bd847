/*
 * Checks the performance and reward statistics by month, name and place as a manager, a cashier
 * and a head see them. Search text counts from the press of the search button or the choice of a
 * month, and later pages must keep to the search that was made. The last test follows a chosen
 * place from one screen back to the one before.
 */
import { monthFromNow } from '../../sample/dates'
import { queryChargeRewardStatTop, queryChargeRewardSummary } from '../../src/api/performanceApi'
import { card, colleague, expect, logIn, openScreen, refuseCall, test } from '../fixtures'
import { chooseLastMonth, open } from './pieces'

test('a manager finds somebody’s performance of last month', async ({ page }) => {
  await logIn(page, 'manager')
  await open(page, '绩效管理', '全部绩效')
  const name = page.getByPlaceholder('请输入名称')
  await name.fill('王建军')
  await page.getByText('搜索').click()
  await expect(card(page, '王建军')).toBeVisible()
  await expect(card(page, '李伟')).toBeHidden()
  // Another month is read for what the field shows by then.
  await name.fill('')
  await chooseLastMonth(page)
  await expect(card(page, '李伟')).toBeVisible()
  await name.fill('王建军')
  // Typing alone filters nothing: the other card stays until the search is pressed.
  await expect(card(page, '李伟')).toBeVisible()
  await page.getByText('搜索').click()
  await expect(card(page, '李伟')).toBeHidden()
  await expect(card(page, '王建军')).toContainText('扣款金额：50 元')
})

test('the cashier’s rewards are the manager’s, to the last page', async ({ page: cashier }) => {
  await logIn(cashier, 'cashier')
  await open(cashier, '绩效管理', '收费奖励统计')
  const totals = cashier.locator('.totals')
  // The current month's totals must be on screen first, or the dashes below could be mere loading.
  await expect(totals).toContainText(/总户数：\d+/)
  // The totals of another month are none of this one.
  await refuseCall(cashier, queryChargeRewardStatTop)
  await chooseLastMonth(cashier)
  await expect(totals).toContainText('总户数：--')
  // The refusal hits the totals alone, so the list has moved on to last month.
  await expect(card(cashier, '收费日期').first()).toContainText(monthFromNow(-1))
  await cashier.getByText('搜索').click()
  // Searching asks for the totals again, and a number other than zero has to come.
  await expect(totals).toContainText(/总户数：[1-9]/)
  const room = await cashier.getByRole('article').getByRole('heading').first().innerText()

  const manager = await colleague(cashier, 'manager')
  await open(manager, '绩效管理', '全部奖励统计')
  await chooseLastMonth(manager)
  await manager.getByPlaceholder('请输入名称').fill('陈静')
  await manager.getByText('搜索').click()
  await expect(card(manager, room).first()).toContainText('收费人：陈静')

  // What is typed, but not searched for, has no say in the next page.
  await manager.getByPlaceholder('请输入名称').fill('无此人')
  // Awaited from before the scrolling starts. The URL is tested first, so the body is parsed just
  // for requests to this endpoint.
  const next = manager.waitForRequest((request) => {
    return request.url().endsWith(queryChargeRewardSummary.path) && request.postDataJSON().pageIndex === 3
  })
  // Index 9 is the tenth card and 19 the twentieth. The twentieth has to be loaded before it can
  // be scrolled to, so the pages are fetched in order up to the third.
  for (const last of [9, 19]) await card(manager, '收费日期').nth(last).scrollIntoViewIfNeeded()
  expect((await next).postDataJSON()).toMatchObject({ searchKey: '陈静', yearMonth: monthFromNow(-1) })
})

test('only projects have rewards, and all screens are about the same place', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/mine/performanceManagement/index')
  await expect(page.getByText('当前公司：')).toBeVisible()
  await expect(page.getByText('全部奖励统计')).toBeHidden()
  await page.getByText('团队绩效').click()
  await expect(card(page, '收费组')).toHaveCount(2)
  await page.getByText('总公司').locator('visible=true').last().click()
  // Picking a project in place of the company leaves its own team in the list.
  await page.locator('.van-popup').getByText('翠湖苑').locator('visible=true').click()
  await expect(card(page, '阳光花园收费组')).toBeHidden()
  await expect(card(page, '翠湖苑收费组')).toContainText('团队考核成员：--')
  await page.goBack()
  // The earlier screen has taken over the project chosen on the later one, and with it the rewards
  // entry appears.
  await expect(page.getByText('当前项目：').locator('visible=true')).toBeVisible()
  await expect(page.getByText('全部奖励统计')).toBeVisible()
})
