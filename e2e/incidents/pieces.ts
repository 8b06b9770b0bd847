import type { Page } from '@playwright/test'
import { button } from '../fixtures'

export const refusal = { json: { code: 1, msg: '系统繁忙' } }
export const card = (page: Page, text: string) =>
  page.locator('.screen:not(.covered)').getByRole('article').filter({ hasText: text })
export const tab = (page: Page, name: string) => page.getByRole('tab', { name }).filter({ visible: true })

/** Turns the wheel of a field to an option. */
export async function choose(page: Page, label: string, option: string) {
  await page.locator('.van-field').filter({ hasText: label, visible: true }).click()
  await page.locator('.van-picker').getByText(option, { exact: true }).click()
  await button(page, '确认').click()
}
