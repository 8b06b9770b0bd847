import type { Page } from '@playwright/test'
import { monthFromNow } from '../../sample/dates'
import { button } from '../fixtures'

/** The way that a user takes from the tab that holds all of this */
export async function open(page: Page, ...entries: string[]) {
  await page.getByRole('tab', { name: '我的' }).click()
  for (const entry of entries) await page.locator('.screen:not(.covered) .van-cell').filter({ hasText: entry }).click()
}

/** Turns the wheels of the month to the last one. */
export async function chooseLastMonth(page: Page) {
  await page.getByText('选择年月:').click()
  const [year, month] = monthFromNow(-1).split('-') as [string, string]
  const wheels = page.locator('.van-picker-column')
  await wheels.first().getByText(year, { exact: true }).click()
  await wheels.last().getByText(month, { exact: true }).click()
  await button(page, '确认').click()
}
