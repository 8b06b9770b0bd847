import type { Page } from '@playwright/test'
import { getagreeButton, getincentive } from '../../src/api/applyApi'
import { getApply, getContract, getContractRenewal } from '../../src/api/articleApi'
import { updateAuditStatus } from '../../src/api/claimsApi'
import { addReimbursementBank, getReimbursementBank } from '../../src/api/reimApi'
import { getBankCard } from '../../src/api/userApi'
import {
  button,
  card,
  colleague,
  expect,
  holdCalls,
  logIn,
  lookAndGoBack,
  loseAnswer,
  loseCall,
  openScreen,
  refuseCall,
  test,
} from '../fixtures'

test.describe.configure({ timeout: 90_000 })

test('nobody is blacklisted without a reason, and the approval centre counts one less then', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/mine/apply/apply')
  const group = page.getByRole('button', { name: /^人事审批/ })
  await expect(group).toContainText('3')
  await group.click()
  await page.getByRole('button', { name: /^黑名单审批/ }).click()
  await card(page, '申请郑文彬上黑名单').click()
  await button(page, '同意').click()
  await button(page, '提交审批').click()
  await expect(page.getByText('请输入审批理由')).toBeVisible()
  await page.getByPlaceholder('请说写明备注').fill('已核实。')
  await loseAnswer(page, getApply)
  await button(page, '提交审批').click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(card(page, '申请郑文彬上黑名单')).toContainText('已通过')
  await lookAndGoBack(page)
  await expect(group).toContainText('2')
  await expect(page.getByText('离职审批')).toBeHidden()
})

test('wages are confirmed, and a raise is asked for, lowered and agreed to', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/wages/payrollWages')
  await button(page, '确认无误').click()
  await expect(button(page, '返回上一页')).toBeVisible()
  await button(page, '申请加薪').click()
  await page.getByPlaceholder('请输入加薪金额').fill('500')
  await expect(page.getByText('6220元')).toBeVisible() // He was late last month, and got no bonus for full attendance.
  await page.getByPlaceholder('请说明理由').fill('负责的楼栋增加了两栋。')
  await page.mouse.click(190, 70) // Beside the sheet
  await expect(page.getByPlaceholder('请说明理由')).toBeHidden()
  await button(page, '申请加薪').click()
  await button(page, '确认申请').click()
  await button(page, '关闭').click()

  for (const account of ['manager', 'head'] as const) {
    const superior = await colleague(page, account)
    await openScreen(superior, 'pages/mine/apply/apply')
    await superior.getByText('加薪审批').click()
    await superior.getByText('我的审批').click()
    await card(superior, '王建军的加薪申请').filter({ hasText: '待审批' }).click()
    if (account === 'manager') {
      await button(superior, '500元').click()
      for (const noRaise of ['-50', '0', '12.345']) {
        await superior.getByPlaceholder('请输入金额').fill(noRaise)
        await button(superior, '同意').click()
        await expect(superior.getByText('金额须大于0')).toBeVisible()
        await expect(button(superior, '确认同意')).toBeHidden()
      }
      await superior.getByPlaceholder('请输入金额').fill('300')
      await expect(superior.getByText('6220.00元')).toBeVisible()
    }
    await button(superior, '同意').click()
    await expect(superior.getByText('同意 王建军每月加薪 300 元')).toBeVisible()
    await superior.getByPlaceholder('请说明理由').fill('工作量属实。')
    if (account === 'manager') {
      await refuseCall(superior, getagreeButton)
      await button(superior, '确认同意').click()
      await expect(superior.getByText('系统繁忙')).toBeVisible()
      await expect(superior.getByPlaceholder('请说明理由')).toHaveValue('工作量属实。')
    }
    await button(superior, '确认同意').click()
    await expect(superior).toHaveURL(/mine\/apply\/apply/)
  }

  await openScreen(page, 'pages/shift/moneyList')
  await expect(card(page, '300元')).toContainText('已通过')
})

test('a raise is decided as it was asked for, whatever an address says of it', async ({ page }) => {
  await logIn(page, 'manager')
  const item = encodeURIComponent(JSON.stringify({ id: 4001, user_name: '王建军', approver_money: 99999, approver_state: 0 }))
  await page.evaluate((url) => (location.hash = url), `/pages/mine/increase/increaseDetail?item=${item}`)
  await expect(button(page, '同意')).toBeVisible()
  await expect(page.getByText('99999')).toBeHidden()
  await page.route(`**${getincentive.path}`, (route) => route.abort())
  await page.reload()
  await expect(button(page, '重试')).toBeVisible()
  await expect(button(page, '同意')).toBeHidden()
})

test('a contract that ends soon is renewed, any other later', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/renewal/applyRenewal2')
  await button(page, '确认提交续签申请').click()
  await expect(page.getByText('请输入续签理由')).toBeVisible()
  await page.getByPlaceholder('请输入续签申请!').fill('愿意继续服务。')
  await button(page, '确认提交续签申请').click()
  // Another screen covers the form before the answer.
  const letGo = await holdCalls(page, getContractRenewal)
  await button(page, '确认申请').click()
  await page.evaluate(() => (location.hash = '#/pages/wages/payrollWages'))
  await expect(page.getByText('上月工资', { exact: true })).toBeVisible()
  const renewed = page.waitForResponse(`**${getContractRenewal.path}`)
  letGo()
  await renewed
  await page.waitForTimeout(500)
  await expect(page.getByText('申请合同续签成功！')).toBeHidden()
  await page.goBack()
  await expect(page.getByText('申请合同续签成功！')).toBeVisible()

  // The boss's boss sees it too, and leaves it to the boss.
  const head = await colleague(page, 'head')
  await openScreen(head, 'pages/mine/renewal/renewalApproval')
  await head.getByText('全部下级').click()
  await card(head, '愿意继续服务。').click()
  await expect(head.getByText('合同到期时间：')).toBeVisible()
  await expect(button(head, '同意')).toBeHidden()

  const boss = await colleague(page, 'manager')
  await openScreen(boss, 'pages/mine/renewal/renewalApproval')
  await card(boss, '愿意继续服务。').click()
  await button(boss, '同意').click()
  await button(boss, '提交审批').click()
  await expect(card(boss, '愿意继续服务。')).toContainText('已通过')
  await openScreen(page, 'pages/mine/renewal/applyRenewal')
  await expect(card(page, '愿意继续服务。')).toContainText('已通过')

  const early = await colleague(page, 'repairer')
  await openScreen(early, 'pages/mine/renewal/applyRenewal2')
  await expect(early.getByText('申请续签时间不能超过三个月!!')).toBeVisible()
})

test('nobody renews a contract too early because the network has lost when it ends', async ({ page }) => {
  await logIn(page, 'repairer')
  await loseCall(page, getContract)
  await openScreen(page, 'pages/mine/renewal/applyRenewal2')
  await expect(page.getByText('申请续签时间不能超过三个月!!')).toBeVisible()
  await expect(button(page, '确认提交续签申请')).toBeDisabled()
})

/** Opens a raise as the manager, changes it, and asks for the opinion that goes with it. */
async function beginToGrant(page: Page, amount: string) {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/mine/apply/apply')
  await page.getByText('加薪审批').click()
  await page.getByText('我的审批').click()
  await card(page, '待审批').first().click()
  await page.locator('.amount').click()
  await page.getByPlaceholder('请输入金额').fill(amount)
  await button(page, '同意').click()
}

test('a raise that was corrected after its answer got lost stands as it was sent, and the superior hears that', async ({
  page,
}) => {
  await beginToGrant(page, '3000')
  await page.route(`**${getincentive.path}`, (route) => route.abort())
  await loseAnswer(page, getagreeButton)
  await button(page, '确认同意').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '取消').click()
  await page.getByPlaceholder('请输入金额').fill('300')
  await page.unroute(`**${getincentive.path}`)
  await expect(page.getByText('之后填写的内容没有提交')).toBeVisible()
  await button(page, '确定').click()
  await expect(page.getByText('3000元')).toBeVisible()
  await expect(button(page, '同意')).toBeHidden()
})

test('a decision whose answer gets lost after its news have come closes like any other', async ({ page }) => {
  await beginToGrant(page, '300')
  await page.route(`**${getagreeButton.path}`, async (route) => {
    await route.fetch()
    await expect(page.getByPlaceholder('请输入金额')).toBeHidden()
    await route.abort()
  })
  await button(page, '确认同意').click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(page).toHaveURL(/mine\/apply\/apply/)
})

test('whoever has decided an insurance claim is done with it, also if the answer gets lost', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/mine/settlement/settlementIndex?flag=0')
  await card(page, '维修工工伤理赔').click()
  await button(page, '拒绝理赔').click()
  await loseAnswer(page, updateAuditStatus)
  await button(page, '确定').click()
  await expect(page.locator('.van-toast--text')).toHaveText('该理赔已处理') // no mark of success: maybe a colleague has done it
  await expect(page).toHaveURL(/settlementIndex/)
})

test('whoever has no bank account is asked for one, also where calls get lost, and hears which number counts', async ({
  page,
}) => {
  await logIn(page, 'caretaker')
  await page.route(`**${getReimbursementBank.path}`, (route) => route.fulfill({ json: { code: 0, data: {} } }))
  await loseCall(page, getReimbursementBank)
  await openScreen(page, 'pages/wages/payrollWages')
  await expect(page.getByText('个人银行账户')).toBeVisible()

  await page.getByPlaceholder('请输入开户行名称').fill('中国银行')
  const number = page.getByPlaceholder('请输入银行账号')
  await number.fill('6222021234567891')
  await page.route(`**${getBankCard.path}`, (route) => route.abort())
  await loseAnswer(page, addReimbursementBank)
  await button(page, '确认添加').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await number.fill('6222021234567890')
  await page.unroute(`**${getBankCard.path}`)
  await expect(page.getByText('之后填写的内容没有提交')).toBeVisible()
  await button(page, '确定').click()
  await expect(number).toHaveValue('6222021234567890')

  await page.waitForTimeout(500)
  await loseAnswer(page, addReimbursementBank)
  await button(page, '确认添加').click()
  await expect(number).toBeHidden()
})
