import { addIncentive1, getJointUserInfo } from '../../src/api/staffApi'
import { exampleOf } from '../../sample'
import { monthFromNow } from '../../sample/dates'
import { pageUrl } from '../../src/screens/url'
import { button, card, colleague, expect, field, holdCalls, logIn, openScreen, pick, refusal, test } from '../fixtures'

test.describe.configure({ timeout: 90_000 })

test('a punishment names who pays with the employee, and counts among the fines once a superior agrees', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/staffet/increaseStaffet')
  await page.getByText('选择人员：').click()
  await expect(page.getByText('请先选择岗位')).toBeVisible()
  await pick(page, '选择项目：', '阳光花园')
  await pick(page, '选择部门：', '客服部')
  await pick(page, '选择岗位：', '楼栋管家')
  await page.getByText('选择人员：').click()
  await page.getByText('王建军').click()
  await button(page, '确定').click()
  await page.getByPlaceholder('请输入金额').fill('200')
  await page.getByText('处罚', { exact: true }).click()
  await expect(page.getByText('项目经理 -- 欧阳慕晴 -- 60 元')).toBeVisible()

  // What comes late was asked for another amount.
  const letGo = await holdCalls(page, getJointUserInfo)
  await page.getByPlaceholder('请输入金额').fill('500')
  await page.getByPlaceholder('请输入金额').fill('')
  letGo()
  await expect(page.getByText('人数：0人')).toBeVisible()

  // Nothing is sent as long as nobody knows who pays.
  await page.route(`**${getJointUserInfo.path}`, (route) => route.fulfill(refusal), { times: 2 })
  await page.getByPlaceholder('请输入金额').fill('100')
  await expect(page.getByText('人数：--人')).toBeVisible()
  await button(page, '确认奖惩').click()
  await expect(page.getByText('请说明原因', { exact: true })).toBeHidden()
  await expect(button(page, '确认奖惩')).toBeEnabled()
  await button(page, '确认奖惩').click()
  await expect(page.getByText('人数：2人')).toBeVisible()
  await expect(page.getByText('请说明原因', { exact: true })).toBeVisible()
  await page.getByPlaceholder('请说明原因!').fill('未按时巡楼。')

  // Another screen covers the form before the answer.
  const answer = await holdCalls(page, addIncentive1)
  await button(page, '确认奖惩').click()
  await page.evaluate(() => (location.hash = '#/pages/wages/payrollWages'))
  await expect(page.getByText('上月工资', { exact: true })).toBeVisible()
  answer()
  await page.waitForResponse(`**${addIncentive1.path}`)
  await expect(button(page, '前往列表')).toBeHidden()
  await page.goBack()
  await expect(page.getByPlaceholder('请说明原因!')).toHaveValue('')
  await button(page, '前往列表').click()
  await expect(card(page, '未按时巡楼。')).toContainText('待审批')
  await card(page, '未按时巡楼。').click()
  await expect(page.getByText('罚：30元(占比30%)')).toBeVisible()
  await expect(button(page, '同意')).toBeHidden()

  const head = await colleague(page, 'head')
  await openScreen(head, 'pages/staffet/dotApply?flag=1')
  await card(head, '未按时巡楼。').click()
  await button(head, '拒绝').click()
  await button(head, '确认拒绝').click()
  await expect(head.getByText('请输入拒绝说明')).toBeVisible()
  await button(head, '取消').click()
  await button(head, '同意').click()
  await expect(head.getByText('惩罚王建军 100 元，连带处罚欧阳慕晴 30 元')).toBeVisible()
  await button(head, '确认同意').click()
  await expect(card(head, '未按时巡楼。')).toContainText('通过')

  const employee = await colleague(page, 'caretaker')
  await openScreen(employee, 'pages/staffet/staffetList')
  await employee.getByText('我的奖惩').click()
  await expect(card(employee, '未按时巡楼')).toContainText('100元')
  await openScreen(employee, `pages/wages/fineWages?time=${monthFromNow(0)}&post_id=1`)
  await expect(employee.getByText('总计 100')).toBeVisible()
})

test('who works for two companies rewards and punishes in the current one only, where it counts', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/staffet/increaseStaffet')
  const company = field(page, '选择公司')
  await expect(company).toContainText('总公司')
  await expect(company).not.toHaveClass(/clickable/)
})

test('an older decision says whose punishment it is about, and is made once', async ({ page }) => {
  await logIn(page, 'head')
  const url = pageUrl('pages/staffet/agreeStaffet', exampleOf('pages/staffet/agreeStaffet'))
  await openScreen(page, url)
  await expect(page.getByRole('heading', { name: '孙海涛 的处罚申请' })).toBeVisible()
  await expect(page.getByText('100 元')).toBeVisible()
  await button(page, '确认同意').click()
  await button(page, '确定').click()
  await expect(page.getByRole('heading', { name: '孙海涛 的处罚申请' })).toBeHidden()
  await openScreen(page, url)
  await expect(page.getByText('该记录已被处理或撤回')).toBeVisible()
  await expect(button(page, '确认同意')).toBeHidden()
})
