import type { Page } from '@playwright/test'
import { paymentData } from '../../src/api/chargeApi'
import { setForeground } from '../browser'
import { button, colleague, expect, logIn, openScreen, test } from '../fixtures'

const unpaid = { json: { code: 0, data: { code: '1' } } }
const line = (page: Page, name: string) => page.getByRole('button', { name })
const bill = (page: Page) => page.getByRole('main')
const room = (page: Page, code: string) => page.getByRole('row', { name: new RegExp(`^${code} `) })

async function openUnit(page: Page) {
  await line(page, '1号楼').first().click()
  await line(page, '1单元').click()
}

test('a room in arrears pays without the late fee, and is green for colleagues too', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await logIn(page, 'cashier')
  for (const phone of [page, manager]) {
    await openScreen(phone, 'pages/charge/feename/feenameCharge')
    await openUnit(phone)
    await expect(room(phone, '202')).toHaveClass(/refused/)
  }
  await room(page, '202').click()
  await expect(page.getByText('￥2882.22')).toBeVisible()
  await page.getByText('违约金').click()
  await expect(page.getByText('￥2818.8')).toBeVisible()
  await button(page, '立即收费').click()
  await expect(page.getByText('支付金额：2818.8元')).toBeVisible()
  await expect(page.getByAltText('二维码')).toBeVisible()

  await expect(button(page, '立即收费')).toBeDisabled()
  await expect(bill(page)).toContainText('预缴')
  await expect(bill(page)).not.toContainText(/欠费|待缴/)
  await page.goBack()
  await expect(room(page, '202')).toHaveClass(/passed/)
  await expect(line(page, '1号楼').first()).toContainText('已缴13户')
  await setForeground(manager, false)
  await setForeground(manager, true)
  await expect(room(manager, '202')).toHaveClass(/passed/)
})

test('without a payment within five minutes the bill comes back as it was', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  await page.route(`**${paymentData.path}`, (route) => route.fulfill(unpaid))
  await openScreen(page, 'pages/charge/feename/feenameCharge')
  await openUnit(page)
  await room(page, '202').click()
  await button(page, '立即收费').click()
  await expect(page.getByAltText('二维码')).toBeVisible()
  await page.clock.runFor(290_000)
  await expect(page.getByAltText('二维码')).toBeVisible()
  await page.clock.runFor(15_000)
  await expect(bill(page)).toContainText('欠费')
  await expect(page.getByText('￥2882.22')).toBeVisible()
})
