import type { Page } from '@playwright/test'
import { articleApi, goodsApi, noticeApi, snapshotApi } from '../../src/api'
import { button, card, choosePhotos, colleague, expect, logIn, loseAnswer, openScreen, photo, test } from '../fixtures'

async function upload(page: Page, words: RegExp, count = 1) {
  await page.getByRole('button', { name: words }).click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toHaveCount(count)
}

async function describe(page: Page, name: string) {
  await page.getByPlaceholder('请输入物品名称').fill(name)
  await page.getByText('物品类型：').click()
  await button(page, '确认').click()
  await expect(page.getByText('固定物品/维修工具')).toBeVisible()
}

test('new goods for oneself are booked with a voucher, and a lost answer costs nothing of the form', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/warehouse/addItem')
  await describe(page, '激光测距仪')
  await button(page, '确认新增').click()
  await expect(page.getByText('请输入物品单价')).toBeVisible()
  await page.getByPlaceholder('请输入', { exact: true }).fill('199')
  await upload(page, /点击上传图片/)
  await button(page, '确认新增').click()
  await expect(page.getByText('请上传财务凭证')).toBeVisible()
  await upload(page, /点击上传财务凭证/, 2)

  await loseAnswer(page, goodsApi.addGoods)
  await button(page, '确认新增').click()
  await expect(page.getByText('不知道是否已经提交成功')).toBeVisible()
  await button(page, '取消').click()
  await expect(page.getByPlaceholder('请输入物品名称')).toHaveValue('激光测距仪')

  await openScreen(page, 'pages/warehouse/keepThings')
  await card(page, '激光测距仪').click()
  await expect(page.getByText('199.00元')).toBeVisible()
})

test('new goods for the stock are linked to a booking, and to none once that has been given up', async ({ page }) => {
  const sent: object[] = []
  await page.route(`**${goodsApi.addGoods.path}`, (route) => (sent.push(route.request().postDataJSON()), route.continue()))
  await logIn(page, 'cashier')
  for (const isLinked of [true, false]) {
    await openScreen(page, 'pages/warehouse/addItem')
    await describe(page, '落地扇')
    await page.getByText('关联财务', { exact: true }).click()
    await page.getByPlaceholder('请输入财务编号').fill('0620')
    await page.getByText('搜索', { exact: true }).click()
    await expect(page.getByRole('article')).toHaveCount(1)
    await card(page, 'CW20240620').click()
    await expect(page.getByText('工具设备')).toBeVisible()
    await button(page, '确认选择').click()
    await expect(page.getByPlaceholder('请输入', { exact: true })).toHaveValue('680')
    if (!isLinked) await page.getByText('不关联入账').click()
    await page.getByRole('radio', { name: '入库' }).click()
    await upload(page, /点击上传图片/)
    await button(page, '确认新增').click()
    await expect(page.getByText('添加成功', { exact: true })).toBeVisible()
  }
  expect(sent).toMatchObject([
    { type: '1', financeNo: 'CW20240620', book_pay_type: 6, book_invoice_pictures: null, for_personal_use: 2 },
    { type: '3', financial_id: null, book_invoice_pictures: null },
  ])
  expect(sent[1]).not.toHaveProperty('financeNo')
  await openScreen(page, 'pages/warehouse/custodyGoodsList')
  await expect(card(page, '落地扇')).toHaveCount(2)
})

async function publish(page: Page, title: string, project?: string) {
  if (project) {
    await page.getByText('选择位置:').click()
    await page.locator('.van-popup').getByText(project).click()
    await button(page, '确认').click()
  }
  await page.getByPlaceholder('请输入物品名称').fill(title)
  await page.getByText('拾取时间:').click()
  await button(page, '下一步').click()
  await button(page, '确认').click()
  await page.getByPlaceholder('请输入拾取地点').fill('1号楼大厅')
  await button(page, '确定发布').click()
  await expect(page.getByText('请上传图片')).toBeVisible()
  await page.getByRole('button', { name: /点击上传图片/ }).click()
  await choosePhotos(page, photo, photo)
  await expect(page.getByAltText('图片2')).toBeVisible()
  const sent = page.waitForRequest(`**${articleApi.addShiWu.path}`)
  await button(page, '确定发布').click()
  await expect(card(page, title)).toContainText('未领取')
  expect((await sent).postDataJSON().goods_images.split(',')).toHaveLength(2)
}

test('what somebody has found is there for all who may see it', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/lostarticle/article')
  await publish(page, '身份证')
  const other = await colleague(page, 'repairer')
  await openScreen(other, 'pages/lostarticle/lostarticleIndex')
  await expect(card(other, '身份证')).toContainText('拾取地点：1号楼大厅')
  await card(other, '身份证').getByRole('button').click()
  await other.getByPlaceholder('请说明查看电话原因').fill('失主来电。')
  await button(other, '确认查看').click()
  await expect(card(other, '身份证')).toContainText('13800138001')
  const shutOut = await colleague(page, 'cashier')
  const asked: string[] = []
  shutOut.on('request', (request) => asked.push(new URL(request.url()).pathname))
  await openScreen(shutOut, 'pages/lostarticle/lostarticleIndex')
  await expect(shutOut.getByText('您还没有该权限')).toBeVisible()
  await expect(shutOut.getByRole('article')).toHaveCount(0)
  // Nor does their phone get the numbers of those who have found something.
  expect(asked).toContain(`/api${noticeApi.getHeadRed.path}`)
  expect(asked).not.toContain(`/api${snapshotApi.lostArticle.path}`)
})

test('what was found in another project is on the list that follows, also where that was open for this one', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/lostarticle/lostarticleIndex')
  await expect(page.getByText('阳光花园', { exact: true })).toBeVisible()
  await button(page, '增加失物').click()
  await publish(page, '雨伞', '翠湖苑')
  await expect(page.getByText('翠湖苑', { exact: true })).toBeVisible()
})
