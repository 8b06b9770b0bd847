/*
 * Takes one deposit through its refund: two superiors agree one after the other, then the cashier
 * confirms the payment. Three signed-in pages stay open side by side, and what one person does
 * must show up for the others. The cards are found by the room in place.
 */
import type { Page } from '@playwright/test'
import { getdetail } from '../../src/api/depositApi'
import { button, card, colleague, expect, logIn, openScreen, sheetButton, tab, test } from '../fixtures'

const place = '一期-1号楼-1单元-202'

async function openRefunds(page: Page, name: string) {
  await openScreen(page, 'pages/mine/apply/apply')
  await page.getByRole('button', { name: /^装修审批/ }).click()
  await page.getByRole('button', { name }).click()
}

test('the deposit of a renovation goes back to its owner once all have agreed, and everybody sees that', async ({ page }) => {
  await logIn(page, 'cashier')
  await tab(page, '全部功能').click()
  const task = page.getByRole('button', { name: /^待确认押金 1.1.202/ })
  await expect(button(page, '押金管理')).toBeVisible()
  await expect(task).toBeHidden()

  const manager = await colleague(page, 'manager')
  // The order matters: the manager agrees before the head looks for the card. Each waits until it
  // has left their list, so the next step doesn't start before the approval has gone through.
  for (const superior of [manager, await colleague(page, 'head')]) {
    await openRefunds(superior, '押金退款审批')
    await card(superior, place).click()
    await button(superior, '同意').click()
    await sheetButton(superior, '同意').click()
    await expect(card(superior, place)).toBeHidden()
  }

  // The first reading of the details succeeds but is empty. That must offer a retry, which then
  // gets the real sum.
  await page.route(`**${getdetail.path}`, (route) => route.fulfill({ json: { code: 0, data: {} } }), { times: 1 })
  await task.click()
  await button(page, '重试').click() // Nobody confirms a sum that they don't see.
  await expect(page.getByText('应退1700元')).toBeVisible()
  await page.getByText('转账').click()
  await button(page, '确认退款').click()
  await expect(page.getByText('退款成功，请在已退款列表查询')).toBeVisible()
  await button(page, '确定').click()
  await expect(button(page, '押金管理')).toBeVisible()
  // The task was hidden before the approvals, appeared after them, and must be gone again now that
  // the refund is done.
  await expect(task).toBeHidden()

  await button(page, '押金管理').click()
  await tab(page, '退押金').click()
  await card(page, '装修押金').click()
  await expect(page.getByText('已退款')).toBeVisible()

  await openRefunds(manager, '全部押金退款')
  await expect(card(manager, place).getByText('已退款')).toBeVisible()
  await card(manager, place).click()
  await expect(manager.getByText('退款时间：')).toBeVisible()
})
