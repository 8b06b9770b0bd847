/*
 * Enters the same place, type and content for each record, so the name is what tests find it by.
 */
import type { Page } from '@playwright/test'
import { pick } from '../fixtures'

/** Fills in what every new record needs. */
export async function describeWork(page: Page, name: string) {
  await page.getByPlaceholder('请输入工作名称').fill(name)
  await page.getByPlaceholder('请输入具体工作地点').fill('一期1号楼')
  await pick(page, '工作类型', '维修')
  await page.getByPlaceholder('请写明工作内容').fill('更换水龙头，试水正常。')
}
