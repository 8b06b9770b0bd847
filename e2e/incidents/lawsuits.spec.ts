import type { Page } from '@playwright/test'
import { update_event } from '../../src/api/reimApi'
import {
  button,
  card,
  chooseFiles,
  colleague,
  expect,
  logIn,
  loseAnswer,
  openScreen,
  pick,
  refuseCall,
  tab,
  test,
} from '../fixtures'

const pdf = { name: '判决书.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') }
const fact = (page: Page, label: string) => page.locator(`dt:text-is('${label}') + dd`)
const state = (page: Page) => page.locator('.record-head .state-tag')

async function upload(page: Page, label: string) {
  await chooseFiles(page.getByRole('button', { name: label }), pdf)
  await expect(page.getByText(pdf.name).locator('visible=true')).toBeVisible()
}

test('a lawsuit moves on from the filing to the hearing, of which people are reminded', async ({ page }) => {
  await logIn(page, 'manager')
  await page.getByRole('tab', { name: '全部功能' }).click()
  await page.getByRole('button', { name: '诉讼管理' }).click()
  await card(page, '待受理').click()
  const amount = fact(page, '涉案金额：')
  await expect(amount).toHaveText(/^\d+(\.\d+)?元$/)
  const before = await amount.innerText()
  await button(page, '增加立案时间').click()
  await page.getByPlaceholder('请输入案件文号').fill('民初2130号')
  // Without its answer, the screen finds out that the lawsuit has moved on.
  await loseAnswer(page, update_event)
  await button(page, '确认添加').click()
  await expect(state(page)).toHaveText('待审理')
  await expect(amount).toHaveText(before)

  await button(page, '增加开庭时间').click()
  await expect(page.getByPlaceholder('请输入案件文号')).toHaveValue('民初2130号')
  await page.getByPlaceholder('请输入法院/仲裁委').fill('赛罕区人民法院')
  await page.getByPlaceholder('请输入法院地址').fill('学苑东街')
  const confirm = button(page, '确认添加')
  await confirm.click()
  await expect(page.getByText('请选择被提醒人')).toBeVisible()
  await button(page, '查找').click()
  await button(page, '选择赵国强').click()
  await button(page, '查找').click()
  await button(page, '选择赵国强').click()
  await expect(page.getByText('该提醒人已添加，请勿重复选择')).toBeVisible()
  await button(page, '选择欧阳慕晴').click()
  await button(page, '移除欧阳慕晴').click()
  const sent = page.waitForRequest(`**${update_event.path}`)
  await confirm.click()
  expect((await sent).postDataJSON()).toMatchObject({ remind_people: [1005], before_day_remind: 1, the_address_book: 2 })
  await expect(state(page)).toHaveText('待开庭')

  const head = await colleague(page, 'head')
  await openScreen(head, 'pages/litigation/index?type=1')
  await card(head, '民初2130号').click()
  await expect(fact(head, '提醒人：')).toHaveText('赵国强')
})

test('a lawsuit ends with its judgement, which opens again', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/litigation/index')
  const lawsuit = card(page, '乌兰滑倒受伤赔偿案')
  await lawsuit.click()
  // What was uploaded for another way to end it doesn't count here.
  await button(page, '调解').click()
  await upload(page, '点击上传调解书')
  await button(page, '取消').click()
  await button(page, '上传裁判书').click()
  // Old web views don't tell that somebody has chosen no file after all.
  const abandoned = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '点击上传裁判书' }).click()
  await abandoned
  const close = button(page, '确认结案')
  await pick(page, '结案状态：', '败诉')
  await close.click()
  await expect(page.getByText('请上传裁判书')).toBeVisible()
  await upload(page, '点击上传裁判书')
  await refuseCall(page, update_event)
  await close.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.locator('.van-popup:visible').getByText('败诉')).toBeVisible()
  await expect(page.locator('.van-popup:visible').getByText(pdf.name)).toBeVisible()
  await close.click()
  await expect(state(page)).toHaveText('已结案')
  await expect(fact(page, '结案状态：')).toHaveText('败诉')
  const judgement = page.waitForEvent('popup')
  await button(page, '查看判决书').click()
  await judgement
  await button(page, '返回上一页').click()
  await expect(lawsuit).toContainText('已结案')
})

test('hearings are those of the company that the user is in', async ({ page }) => {
  await logIn(page)
  await button(page, '切换公司').click()
  await button(page, '安居乐物业服务有限公司').click()
  await expect(page.getByRole('heading', { name: '安居乐物业' })).toBeVisible()
  await openScreen(page, 'pages/litigation/index?type=1')
  await expect(page.getByText('暂无诉讼数据')).toBeVisible()
})

test('a stage counts once it is searched for, and no filter hides a hearing', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/litigation/index')
  const rows = page.getByRole('article')
  await expect(rows).toHaveCount(8)
  await page.getByText('全部', { exact: true }).click()
  await page.locator('.van-picker').getByText('已结案', { exact: true }).click()
  await button(page, '确认').click()
  await page.getByPlaceholder('请输入案件名称').fill('仲裁')
  await expect(rows).toHaveCount(8)
  await page.getByText('搜索', { exact: true }).click()
  await expect(rows).toHaveCount(1)
  await tab(page, '待开庭').click()
  await expect(card(page, '味佳餐饮拖欠场地租金案')).toBeVisible()
  await expect(rows).toHaveCount(1)
  await tab(page, '全部诉讼').click()
  await expect(page.getByText('全部', { exact: true })).toBeVisible()
})
