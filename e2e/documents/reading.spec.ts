import type { Page } from '@playwright/test'
import { pageUrl } from '../../src/screens/url'
import { button, card, colleague, expect, logIn, openScreen, pick, test } from '../fixtures'

test.describe.configure({ timeout: 60_000 })

const refusal = (page: Page) => page.getByText('您还没有该权限，如需要请找自己上级申请！')

test('who has to read a rule comes from home to its text, and colleagues find them among its readers', async ({ page }) => {
  await logIn(page)
  await button(page, '切换公司').click()
  await button(page, '安居乐物业服务有限公司').click()
  await button(page, '我已阅读').click()
  await button(page, '立即查看详情').click()
  await expect(page.getByRole('heading', { name: '夜间门岗工作规范' })).toBeVisible()
  await expect(page.getByText('每两小时巡查一次地库出入口')).toBeVisible()

  const head = await colleague(page, 'head')
  await openScreen(head, pageUrl('pages/regulations/detailsRegulations', { item: { id: 902 } }))
  await head.getByRole('button', { name: /^员工查看记录/ }).click()
  await expect(head.getByRole('dialog')).toContainText('秩序部-夜班门岗-王建军')
})

test('readers of rules find their place again, and the duties of their post', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/regulations/index')
  await page.getByRole('tab', { name: '全部下级' }).click()
  await card(page, '楼栋管家入户服务规范').click()
  await page.getByAltText('鞋套').click()
  await expect(page.getByText('2 / 2')).toBeVisible() // among all pictures of the text
  await page.goBack()
  await button(page, '返回上一页').click()
  await expect(page.getByRole('tab', { name: '全部下级' })).toHaveAttribute('aria-selected', 'true')
  await expect(card(page, '配电房出入登记要求')).toBeVisible()
  await page.getByRole('tab', { name: '岗位职责' }).click()
  await card(page, '项目经理职责').click()
  await expect(page.getByRole('dialog')).toContainText('每周召开一次项目例会')

  const repairer = await colleague(page, 'repairer')
  await openScreen(repairer, 'pages/regulations/index')
  await expect(card(repairer, '配电房出入登记要求')).toBeVisible()
  await repairer.getByRole('tab', { name: '岗位职责' }).click()
  await expect(refusal(repairer)).toBeVisible()
  await expect(card(repairer, '配电房出入登记要求')).toBeVisible()
})

test('a new rule needs a title and a text, names a project of its company alone, and reaches whom it is for', async ({
  page,
}) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/regulations/index')
  await expect(page.getByRole('tab', { name: '岗位职责' })).toBeVisible()
  await page.evaluate(() => (location.hash = '#/pages/regulations/newlyRegu'))
  await button(page, '发布').click()
  await expect(page.getByText('请选择位置')).toBeVisible()
  await pick(page, '选择位置', '安居乐物业服务有限公司')
  await button(page, '发布').click()
  await expect(page.getByText('请输入制度名称')).toBeVisible()
  await pick(page, '选择项目', '金桂小区')
  await pick(page, '选择位置', '绿源物业管理有限公司')
  await expect(page.getByText('金桂小区')).toBeHidden()
  await pick(page, '选择项目', '阳光花园')
  await page.getByLabel('制度名称').fill('垃圾分类投放时间')
  await button(page, '发布').click()
  await expect(page.getByText('请输入内容')).toBeVisible()
  await page.getByLabel('内容').fill('每日 7:00 至 9:00，水压<P1时除外。')
  await button(page, '发布').click()
  await expect(page).not.toHaveURL(/newlyRegu/)

  const caretaker = await colleague(page, 'caretaker')
  await openScreen(caretaker, 'pages/regulations/index')
  await card(caretaker, '垃圾分类投放时间').click()
  await expect(caretaker.getByText('每日 7:00 至 9:00，水压<P1时除外。')).toBeVisible()
})

test('a document opens by kind, category and project, and is read then', async ({ page, context }) => {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/data/dataindex')
  await page.getByText('范本资料').click()
  await expect(refusal(page)).toBeVisible()
  await page.getByText('应急预案').last().click()
  await page.getByText('火灾应急预案').click()
  const plan = card(page, '高层住宅火灾应急预案')
  await expect(plan.locator('.van-badge')).toBeVisible()
  await plan.click()
  const opened = context.waitForEvent('page')
  await button(page, '下载').click()
  await opened
  await button(page, '预览').click()
  await expect(page.locator('canvas')).toBeVisible()
  await page.goBack()
  await page.goBack()
  await expect(plan).toBeVisible()
  await expect(plan.locator('.van-badge')).toBeHidden()

  await openScreen(page, 'pages/data/labourindex?name=工程设备资料&text=设备资料')
  await card(page, '水泵房设备台账').click()
  await button(page, '预览').click()
  await expect(page.getByText('文件无法打开')).toBeVisible()
})

test('a closed lawsuit tells what came of it, in words that fit its proceeding', async ({ page, context }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/data/judgment')
  await expect(page.getByRole('article')).toHaveCount(4) // of those that are closed
  await card(page, '何敏拖欠物业费案').click()
  await expect(page.getByText('业主已缴清全部费用。')).toBeVisible()
  await expect(page.getByText('败诉')).toBeHidden()
  await page.goBack()
  await card(page, '洁达保洁服务费争议仲裁').click()
  await expect(page.getByRole('heading', { name: '申请人1' })).toBeVisible() // The company was sued.
  await expect(page.getByText('047****0041')).toBeVisible()
  const opened = context.waitForEvent('page')
  await page.getByText('查看调解书').click()
  await opened
})
