import type { Page } from '@playwright/test'
import { button } from '../fixtures'

export const card = (page: Page, name: string) => page.getByRole('article').filter({ hasText: name }).filter({ visible: true })
export const field = (page: Page, label: string) =>
  page.locator('.van-field').filter({ hasText: label }).filter({ visible: true })

/** Chooses in the picker of a field. */
export async function pick(page: Page, label: string, option: string) {
  await field(page, label).click()
  await button(page, option).click()
  await button(page, '确认').click()
}

/** Fills in what every new record needs. */
export async function describeWork(page: Page, name: string) {
  await page.getByPlaceholder('请输入工作名称').fill(name)
  await page.getByPlaceholder('请输入具体工作地点').fill('一期1号楼')
  await pick(page, '工作类型', '维修')
  await page.getByPlaceholder('请写明工作内容').fill('更换水龙头，试水正常。')
}
