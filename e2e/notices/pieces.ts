/*
 * Finds a card by its text and sets wheel fields, for specs to share.
 */
import type { Page } from '@playwright/test'
import { button } from '../fixtures'

/**
 * Covered screens are left out, since they may hold a card with the same words.
 */
export const card = (page: Page, text: string) =>
  page.locator('.screen:not(.covered)').getByRole('article').filter({ hasText: text })

/** Turns the wheel of a field to an option. */
export async function choose(page: Page, label: string, option: string) {
  await page.getByText(label, { exact: true }).click()
  await page.locator('.van-popup').getByText(option, { exact: true }).click()
  await button(page, '确认').click()
}
