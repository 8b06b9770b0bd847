import type { Page } from '@playwright/test'
import { exampleOf } from '../../sample'
import { updateCarInfo } from '../../src/api/carManagement'
import { getParkingarr } from '../../src/api/vehicleApi'
import { pageUrl } from '../../src/screens/url'
import { button, choosePhotos, colleague, expect, logIn, openScreen, photo, test, turnTo } from '../fixtures'

async function addPicture(page: Page, link: string) {
  await button(page, link).click()
  await choosePhotos(page, photo)
  await expect(button(page, link)).toBeHidden()
  const sent = page.waitForRequest(`**${updateCarInfo.path}`)
  await button(page, '确认编辑').click()
  await expect(button(page, '点击查看车主电话')).toBeVisible()
  return (await sent).postDataJSON().vehiclePicture as string
}

test('two people who add pictures of a car keep both', async ({ page }) => {
  await logIn(page, 'cashier')
  const other = await colleague(page, 'manager')
  for (const phone of [page, other]) {
    await openScreen(phone, pageUrl('pages/vehicle/detailvehicle', exampleOf('pages/vehicle/detailvehicle')))
    await expect(phone.getByText('车主信息')).toBeVisible()
  }
  expect(await addPicture(page, '上传正面照片')).toMatch(/^[^,]+,,$/)
  expect(await addPicture(other, '上传侧面照片')).toMatch(/^[^,]+,[^,]+,$/)
})

test('a car is found by its plate, and gets its colour and pictures one after the other', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/vehicle/listVehicle')
  await expect(page.getByText('阳光花园')).toBeVisible()
  await page.getByPlaceholder('请输入车牌号').fill('ZZ999')
  await page.getByText('查找', { exact: true }).click()
  await expect(page.getByText('没有查询到您找的车辆')).toBeVisible()
  await page.getByPlaceholder('请输入车牌号').fill('6K218')
  await page.getByText('查找', { exact: true }).click()
  await page.getByRole('article').click()

  await button(page, '点击完善').first().click()
  await page.getByPlaceholder('请输入颜色').fill('银灰')
  const colour = page.waitForRequest(`**${updateCarInfo.path}`)
  await button(page, '确认编辑').click()
  expect((await colour).postDataJSON()).toMatchObject({ drivingColor: '银灰' })
  await expect(page.getByText('银灰')).toBeVisible()

  await button(page, '上传侧面照片').click()
  await page.getByText('从相册选择').waitFor()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1').first()).toBeVisible()
  const pictures = page.waitForRequest(`**${updateCarInfo.path}`)
  await button(page, '确认编辑').click()
  expect((await pictures).postDataJSON().vehiclePicture).toMatch(/^,[^,]+,$/)
  await expect(button(page, '点击查看车主电话')).toBeVisible()

  await button(page, '点击查看车主电话').click()
  await page.getByPlaceholder('请说明查看电话原因').fill('挪车')
  await button(page, '确认查看').click()
  await expect(page.getByText('联系方式信息')).toBeVisible()
  await button(page, '关闭').click()
  await expect(page.getByText(/^1\d{10}$/)).toHaveCount(2)
})

test('whoever goes through the spaces in arrears stays there', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/parkinglot/parkinglotindex')
  const rows = page.getByRole('article')
  await rows.first().click()
  await page.getByRole('tab', { name: '缴费信息' }).click()
  await expect(rows.first()).toContainText('已缴')
  await page.goBack()
  await expect(rows.first()).toContainText('停车场类型：')
  await turnTo(page, '欠费车位')
  await expect(rows.first()).toContainText('欠费')
  await page.getByPlaceholder('请输入车位号').fill('A-1')
  const search = page.waitForRequest(`**${getParkingarr.path}`)
  await page.getByText('搜索', { exact: true }).click()
  expect((await search).postDataJSON()).toMatchObject({ pro_id: 101, ps_number: 'A-1' })
  await rows.first().click()
  await expect(page.getByText('欠费日期')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('tab', { name: '欠费车位' })).toHaveAttribute('aria-selected', 'true')
  await expect(rows.first()).toContainText('车牌：')
})
