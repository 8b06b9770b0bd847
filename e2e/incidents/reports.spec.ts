import type { Page } from '@playwright/test'
import { addEvent, getInstructions } from '../../src/api/eventApi'
import { projectData } from '../../src/api/organizationApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  field,
  holdCalls,
  logIn,
  loseAnswer,
  openScreen,
  photo,
  pick,
  refuseCall,
  tab,
  test,
} from '../fixtures'

const urgent = /\burgent\b/

/** Fills in all that a report needs, but for its photo. */
async function describeEvent(page: Page, name: string) {
  await page.getByPlaceholder('请输入报告名称').fill(name)
  await page.getByText('发生时间：').click()
  await button(page, '下一步').click()
  await button(page, '确认').click()
  await page.getByPlaceholder('请写明事件发生的经过').fill('水管接头脱落，大堂积水。')
  await page.getByPlaceholder('请写明处理此事件的经过').fill('关闭总阀，更换接头。')
  await page.getByPlaceholder('请填写经此事发生后').fill('接头每季度检查一次。')
}

/** Names somebody who is rewarded, punished or warned. */
/** Chooses the kinds one after the other; the last one counts. */
async function handle(page: Page, kinds: string | string[], person: string, money = '') {
  await page.locator('main').getByRole('button', { name: '增加被处理人' }).click()
  for (const name of [kinds].flat()) await page.getByRole('radio', { name }).click()
  await pick(page, '被处理人：', person)
  if (money) await page.getByPlaceholder('0', { exact: true }).fill(money)
  await button(page, '确定新增').click()
}

test('an accident climbs from superior to superior, who change what people get for it', async ({ page: caretaker }) => {
  test.slow()
  await logIn(caretaker)
  const manager = await colleague(caretaker, 'manager')
  await openScreen(manager, 'pages/event/eventReport')
  await expect(tab(manager, '批示')).toContainText('1')

  await openScreen(caretaker, 'pages/event/eventReport')
  await button(caretaker, '新增事件报告').click()
  await describeEvent(caretaker, '1号楼大堂漏水')
  await caretaker.getByRole('radio', { name: '事故报告' }).click()
  await pick(caretaker, '项目：', '阳光花园')
  const file = button(caretaker, '确认新增报告')
  await file.click()
  await expect(caretaker.getByText('请填写所有必填项')).toBeVisible()
  await caretaker.getByRole('button', { name: '点击上传事件经过图片' }).click()
  await choosePhotos(caretaker, photo)
  await expect(caretaker.getByAltText('图片1')).toBeVisible()
  // Who has nobody below them names nobody.
  await expect(button(caretaker, '增加被处理人')).toBeHidden()
  await refuseCall(caretaker, addEvent)
  await file.click()
  await expect(caretaker.getByText('系统繁忙')).toBeVisible()
  await expect(caretaker.getByPlaceholder('请输入报告名称')).toHaveValue('1号楼大堂漏水')
  await expect(caretaker.getByAltText('图片1')).toBeVisible()
  await file.click()
  await expect(tab(caretaker, '我的报告')).toHaveAttribute('aria-selected', 'true')
  await expect(card(caretaker, '1号楼大堂漏水')).toContainText('待处理')

  const report = card(manager, '1号楼大堂漏水')
  await expect(report).toHaveClass(urgent)
  await expect(tab(manager, '批示')).toContainText('2')
  await report.click()
  await button(manager, '批示').click()
  await handle(manager, '惩罚', '李伟', '200')
  await handle(manager, '奖励', '孙海涛', '50')
  const instruct = button(manager, '确认批示')
  await instruct.click()
  await expect(manager.getByText('请输入处理意见')).toBeVisible()
  await manager.getByPlaceholder('请说明具体的处理意见和理由').fill('接头安装不牢。')
  const sent: string[] = []
  manager.on('request', (request) => request.url().includes(getInstructions.path) && sent.push(request.url()))
  await loseAnswer(manager, getInstructions)
  await instruct.click()
  await expect(report).toContainText('已批示')
  await expect(report).not.toHaveClass(urgent)
  expect(sent).toHaveLength(1)

  const head = await colleague(caretaker, 'head')
  await openScreen(head, 'pages/event/eventReport')
  await card(head, '1号楼大堂漏水').click()
  await expect(head.getByText('惩罚：200元')).toBeVisible()
  await button(head, '批示').click()
  await expect(head.getByText('是否上报')).toBeHidden()
  await head.getByPlaceholder('请说明具体的处理意见和理由').fill('初犯，改为警告。')
  await head.locator('.handled-row').filter({ hasText: '孙海涛' }).getByRole('button', { name: '更改' }).click()
  await button(head, '不予处理此人').click()
  await button(head, '更改').click()
  await expect(field(head, '被处理人：').getByRole('textbox')).toHaveValue('工程部-水电维修工-李伟')
  await expect(head.getByPlaceholder('0', { exact: true })).toHaveValue('200')
  await head.getByPlaceholder('0', { exact: true }).fill('')
  await button(head, '确定更改').click()
  await expect(head.getByText('请输入有效金额')).toBeVisible()
  await button(head, '取消').click()
  await expect(head.locator('.handled-row:visible')).toContainText('惩罚：200元')
  await button(head, '更改').click()
  await head.getByRole('radio', { name: '警告' }).click()
  await button(head, '确定更改').click()
  await button(head, '确认批示').click()
  await expect(card(head, '1号楼大堂漏水')).toContainText('已批示')

  const repairer = await colleague(caretaker, 'repairer')
  await openScreen(repairer, 'pages/event/eventReport?type=4')
  await card(repairer, '1号楼大堂漏水').click()
  const row = repairer.locator('.handled-row')
  await expect(row).toContainText('工程部-水电维修工-李伟')
  await expect(row).toContainText('已生效')
  await expect(row).not.toContainText('元')

  const own = card(caretaker, '1号楼大堂漏水')
  await expect(own.locator('.van-badge--dot')).toBeVisible()
  await own.click()
  await expect(caretaker.getByText('接头安装不牢。')).toBeVisible()
  await expect(caretaker.getByText('初犯，改为警告。')).toBeVisible()
  await button(caretaker, '返回上一页').click()
  await expect(own.locator('.van-badge--dot')).toBeHidden()
})

test('a report from another company stands among one’s own, with the project that the user has seen', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/event/newEvent')
  await describeEvent(page, '门禁机冒烟')
  await page.getByRole('button', { name: '点击上传事件经过图片' }).click()
  await choosePhotos(page, photo)
  // On a slow network they may be faster than the only project there.
  const letProjects = await holdCalls(page, projectData)
  await pick(page, '发生地点：', '安居乐物业服务有限公司')
  await button(page, '确认新增报告').click()
  letProjects()
  await expect(page.getByText('请核对后再提交')).toBeVisible()
  await expect(field(page, '项目：')).toContainText('金桂小区')
  await button(page, '确认新增报告').click()
  await expect(card(page, '门禁机冒烟')).toContainText('金桂小区')
})

test('whoever only reads a report is done with it', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/event/eventReport')
  const report = card(page, '电梯困人')
  await expect(report).toHaveClass(urgent)
  await report.click()
  await button(page, '已阅').click()
  await expect(page.getByText('已阅成功！')).toBeVisible()
  await expect(report).toContainText('已阅')
  await expect(report).not.toHaveClass(urgent)
  await expect(tab(page, '批示')).toHaveText('批示')
  await report.click()
  await expect(page.locator('.instruction')).toContainText('已阅')
})

test('a report that hasn’t reached somebody offers them no instruction', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/event/eventReport?type=2')
  await card(page, '电梯困人').click()
  await expect(button(page, '返回上一页')).toBeVisible()
  await expect(button(page, '批示')).toBeHidden()
})

test('people who are named for an event belong to its project', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/event/newEvent')
  await describeEvent(page, '夜间巡查发现井盖缺失')
  await page.getByRole('button', { name: '点击上传事件经过图片' }).click()
  await choosePhotos(page, photo)
  await pick(page, '项目：', '阳光花园')
  await handle(page, '奖励', '孙海涛', '50')
  await pick(page, '项目：', '翠湖苑')
  await expect(page.locator('.handled-row')).toHaveCount(0)
  await expect(button(page, '增加被处理人')).toBeHidden()

  await pick(page, '项目：', '阳光花园')
  await handle(page, '奖励', '孙海涛', '80.5')
  await handle(page, ['奖励', '警告'], '李伟')
  const filed = page.waitForRequest(`**${addEvent.path}`)
  await button(page, '确认新增报告').click()
  expect((await filed).postDataJSON()).toMatchObject({
    by_dispose_people: '100612,100212',
    rewards_and_punishments: '1,3',
    money: '80,0',
    warning: '0,1',
    report_treating: '',
  })
})
