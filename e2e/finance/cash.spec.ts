/*
 * Follows cash from the person who collected it to the record of its transfer, with a second
 * signed-in page for the boss where both sides matter. handOver fills and confirms the form, and
 * rows reads whichever list is open. The boss's page isn't reloaded by the test, so it has to
 * learn of the transfer by itself.
 */
import type { Page } from '@playwright/test'
import { addCashDumpRecord } from '../../src/api/cashDumpApi'
import { button, colleague, expect, logIn, loseAnswer, openScreen, test, turnTo } from '../fixtures'

const rows = (page: Page) => page.getByRole('article')

/**
 * Expects the form to be open and ends with the confirmation. What follows, success or a lost
 * answer, is for the caller to check.
 */
async function handOver(page: Page, money: string) {
  await page.getByPlaceholder('请输入转存金额').fill(money)
  await page.getByPlaceholder('请输入备注').fill('当日现金')
  await button(page, '确定转存现金').click()
  await button(page, '确定').click()
}

test('whoever hands their cash over is no longer late, and their boss finds it', async ({ page }) => {
  await logIn(page, 'cashier')
  const boss = await colleague(page, 'manager')
  await openScreen(boss, 'pages/cashDump/cashDumpRecord')
  await turnTo(boss, '超时转存')
  const late = rows(boss).filter({ hasText: '超时转存人：陈静' })
  await expect(late).toBeVisible()
  // The balance is read from the list and not fixed here. The anchors pick the element that holds
  // nothing but a sum: 123.45元 gives 123.45.
  const balance = (await late.getByText(/^[\d.]+元$/).textContent())!.replace('元', '')

  await openScreen(page, 'pages/cashDump/cashDumpRecord')
  await turnTo(page, '现金收款')
  await button(page, '转存现金').click()
  await expect(page.getByText('每天17:30点前完成现金转存')).toBeVisible()
  await button(page, '确定转存现金').click()
  await expect(page.getByText('输入金额不能小于等于0')).toBeVisible()
  await page.getByPlaceholder('请输入转存金额').fill('0.005')
  await button(page, '确定转存现金').click()
  await expect(page.getByText('金额最多两位小数')).toBeVisible()
  await handOver(page, balance)
  await expect(page).toHaveURL(/cashDumpRecord/)
  // Handing over exactly the balance leaves 0元 in hand, which is what takes the cashier off the
  // late list.
  await expect(rows(page).first()).toContainText(`转存金额：${balance}元手中余额：0元`)
  await expect(page.locator('.balance').getByText('0元', { exact: true })).toBeVisible()

  // A locator searches anew each time, so this looks at the boss's list as it is now.
  await expect(late).toBeHidden()
  await turnTo(boss, '转存记录')
  await boss.getByRole('tab', { name: '下级转存' }).click()
  await expect(rows(boss).first()).toContainText(`${balance}元`)
  await expect(rows(boss).first()).toContainText('陈静')
  await turnTo(boss, '现金收款')
  await expect(boss.getByRole('tab', { name: '下级现金收入记录' })).toHaveAttribute('aria-selected', 'true')
})

test('after a lost answer the form stays filled, and the records show what has arrived', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/mine/redeposit/indexredeposit')
  await loseAnswer(page, addCashDumpRecord)
  await handOver(page, '123.45')
  await expect(page.getByText('不知道是否已经提交成功')).toBeVisible()
  await button(page, '查看记录').click()
  await expect(rows(page).first()).toContainText('123.45元')
  // The record shows that the transfer did arrive. The form must still be filled on return and
  // must ask before it sends the same sum again.
  await page.goBack()
  await expect(page.getByPlaceholder('请输入转存金额')).toHaveValue('123.45')
  await button(page, '确定转存现金').click()
  await expect(page.getByText('再次提交可能会重复')).toBeVisible()
})

test('a collector without the right to the late ones stays where they are, however that is said', async ({ page, context }) => {
  await logIn(page, 'repairer')
  // The cookie takes its address from the open page, so it can't be set before logIn.
  await context.addCookies([{ name: 'weather', value: 'digits', url: page.url() }])
  // The late list is asked for twice, first by the address and then by the tab. Both times the
  // list of received cash must stay usable.
  await openScreen(page, 'pages/cashDump/cashDumpRecord?viewType=2')
  await expect(rows(page).first()).toContainText('收入现金：')
  await page.getByRole('tab', { name: '超时转存' }).click()
  await expect(page.getByText('您还没有该权限')).toBeVisible()
  await rows(page).first().click()
  await expect(page.getByText('实收金额：')).toBeVisible()
  await page.goBack()
  await expect(rows(page).first()).toContainText('收入现金：')
})
