/*
 * Drives the withdrawal screens in a browser: money drawn to a bank card, a new card bound, and
 * the count of pending approvals on the personal tab. The tests delay, abort or lose chosen calls,
 * then compare what the screen says with the balance it shows. In the two withdrawal tests the
 * balance runs from 350 to 200 to 100, so a payment sent twice would show up as a wrong sum.
 */
import type { Page } from '@playwright/test'
import { smsCode } from '../../sample/shell/sms'
import { addBank, checkCashOutVerificationCode, getWithdrawalsInfo, tixianTest } from '../../src/api/withdrawalsApi'
import { button, colleague, drag, expect, field, holdCalls, logIn, loseAnswer, openScreen, sheetButton, test } from '../fixtures'

test.describe.configure({ timeout: 60_000 })

/**
 * Expects a screen that offers 提现 and stops once the code is confirmed. The outcome is left to the
 * caller, because the tests want different ones.
 */
async function drawOut(page: Page, amount: string) {
  await button(page, '提现').click()
  await page.getByText('银行卡', { exact: true }).click()
  await page.getByPlaceholder('0').fill(amount)
  await button(page, '立即提现').click()
  await button(page, '获取验证码').click()
  await expect(page.getByText('向右拖动滑块完成验证')).toBeVisible()
  await drag(page)
  // The button has to go before the code is typed, which shows that the slider was accepted.
  await expect(button(page, '获取验证码')).toBeHidden()
  await page.getByPlaceholder('请输入验证码').fill(smsCode.slice(0, 4))
  await button(page, '确定').click()
}

test('a reward goes to a bank card, and never twice', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '我的' }).click()
  await page.getByText('邀请物业').click()
  await expect(page.getByText('可提取：350')).toBeVisible()
  await drawOut(page, '150')
  await expect(page.getByText('提现成功').first()).toBeVisible()
  await expect(page.getByText('建设银行')).toBeVisible()
  await button(page, '确定').click()
  await page.waitForURL(/mine\/mine/)
  await page.getByText('邀请物业').click()
  await expect(page.getByText('可提取：200')).toBeVisible()

  // Set up after the first withdrawal, so that one still gets its answer and this one doesn't.
  await loseAnswer(page, tixianTest)
  await drawOut(page, '100')
  await expect(page.getByText('不知道提现是否成功')).toBeVisible()
  await sheetButton(page, '确定').click()
  // 200 - 100 = 100: the payment was booked although its answer was lost, and booked once, since a
  // second one would leave 0.
  await expect(page.getByText('可提取：100')).toBeVisible()
})

test('a withdrawal is neither left half done nor sent again from under another screen', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '我的' }).click()
  await page.getByText('邀请物业').click()
  // Both calls are held before the form is sent, so the step back below falls between the code
  // check and the payment.
  const check = await holdCalls(page, checkCashOutVerificationCode)
  const pay = await holdCalls(page, tixianTest)
  await drawOut(page, '150')
  await page.goBack()
  await expect(page.getByText('正在提交，请稍候')).toBeVisible()
  await expect(page).toHaveURL(/mine\/withdrAwal2/)
  // Listening starts before the check is let go, or the payment request could pass unnoticed.
  const payment = page.waitForRequest(`**${tixianTest.path}`)
  check()
  await payment

  await page.evaluate(() => (location.hash = '#/pages/mine/inviteOrg'))
  // Still 350 while the payment is held. The visible filter passes over copies of the text on
  // screens that lie underneath.
  await expect(page.getByText('可提取：350').locator('visible=true')).toBeVisible()
  pay()
  await expect(page.getByText('可提取：200').locator('visible=true')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('账单编号')).toBeVisible()
  await button(page, '确定').click()
  await page.waitForURL(/mine\/mine/)
  await page.getByText('邀请物业').click()
  await expect(page.getByText('可提取：200')).toBeVisible()

  // What becomes of it is said where it was sent.
  let lose = () => {}
  // Hands the resolver to the test, which thereby decides when the pending route goes on.
  const lost = new Promise<void>((resolve) => (lose = resolve))
  // The fetch lets the server book the payment. The abort that follows makes the page see a
  // network failure instead of the answer.
  await page.route(`**${tixianTest.path}`, async (route) => (await route.fetch(), await lost, route.abort()), { times: 1 })
  const second = page.waitForRequest(`**${tixianTest.path}`)
  await drawOut(page, '100')
  await second
  await page.evaluate(() => (location.hash = '#/pages/mine/manual'))
  await page.waitForTimeout(1000)
  lose()
  // A message that is merely late would pass a check for hidden text, so it gets a second to turn
  // up on the wrong screen.
  await page.waitForTimeout(1000)
  const doubt = page.getByText('不知道提现是否成功')
  await expect(doubt).toBeHidden()
  await page.goBack()
  await expect(doubt).toBeVisible()
  await sheetButton(page, '确定').click()
  await expect(page.getByText('可提取：100')).toBeVisible()
})

test('a card is bound once, though another screen has come over the form, and a choice stays without one', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/withdrAwal')
  await page.getByText('银行卡', { exact: true }).click()
  const target = field(page, '提现到').getByRole('textbox')
  const choose = async (card: string) => {
    await button(page, '选择银行卡').click()
    await page.getByText(card).click()
  }
  await choose('使用新卡提现')
  await page.getByPlaceholder('请输入银行卡号').fill('6222020602009999999')
  await page.getByText('请选择银行卡类型').click()
  await button(page, '农业银行').click()
  await button(page, '确认').click()
  const answer = await holdCalls(page, addBank)
  // Created before the click, so that the answer can't slip by before anyone waits for it.
  const bound = page.waitForResponse(`**${addBank.path}`)
  await button(page, '立即绑定').click()
  await page.evaluate(() => (location.hash = '#/pages/mine/inviteOrg'))
  await expect(page.getByText('可提取：350')).toBeVisible()
  answer()
  await bound
  await page.waitForTimeout(1500) // The form would have closed by now.
  await page.goBack()
  // One step back is enough to find the new card chosen, so the late answer did not close the
  // screen that lay on top.
  await expect(target).toHaveValue(/农业银行/)

  await choose('建设银行')
  await expect(target).toHaveValue(/建设银行/)
  await choose('使用新卡提现')
  await page.getByPlaceholder('请输入银行卡号').waitFor()
  // Leaving the form without binding keeps the choice made before it.
  await page.goBack()
  await expect(target).toHaveValue(/建设银行/)

  // No money goes to the earlier choice while the new card can't be read.
  await choose('使用新卡提现')
  await page.getByPlaceholder('请输入银行卡号').fill('6222020602008888888')
  await page.getByText('请选择银行卡类型').click()
  await button(page, '工商银行').click()
  await button(page, '确认').click()
  // The binding itself goes through; what fails is the reading of the cards after it, so the field
  // ends up empty.
  await page.route(`**${getWithdrawalsInfo.path}`, (route) => route.abort())
  await button(page, '立即绑定').click()
  await expect(target).toHaveValue('')
  await page.getByPlaceholder('0').fill('100')
  await button(page, '立即提现').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  // The end anchor matters: withdrAwal2, the next step, would match without it.
  await expect(page).toHaveURL(/mine\/withdrAwal$/)
  await page.unroute(`**${getWithdrawalsInfo.path}`)
  // Pressing again reads the cards anew and brings in the one just bound.
  await button(page, '立即提现').click()
  await expect(target).toHaveValue(/工商银行/)
})

test('what waits is counted, and leads to where it is done', async ({ page }) => {
  await logIn(page, 'manager')
  await page.getByRole('tab', { name: '我的' }).click()
  const approvals = page.getByRole('button', { name: /审批$/ })
  // innerText reads once without retrying, so a digit must be there first or the parse would give
  // NaN.
  await expect(approvals).toContainText(/\d/)
  const before = Number.parseInt(await approvals.innerText())
  const elsewhere = await colleague(page, 'manager')
  await openScreen(elsewhere, 'pages/approval/indexApproval?flag=1')
  await elsewhere.getByRole('article').filter({ hasText: '待审批' }).first().click()
  await button(elsewhere, '同意').click()
  await elsewhere.getByPlaceholder('请说明理由').fill('同意')
  await button(elsewhere, '确定审批').click()
  await expect(elsewhere.getByText('操作成功')).toBeVisible()
  await page.getByRole('tab', { name: '首页' }).click()
  await page.getByRole('tab', { name: '我的' }).click()
  // With 5 waiting before, one approval on the other phone must leave 4 here.
  await expect(approvals).toContainText(String(before - 1))

  await page.getByText('考勤管理').click()
  // Fails the list once: the error is shown and the user stays on the setup screen.
  await page.route('**/getLeaveReplacementCardListPage', (route) => route.abort(), { times: 1 })
  await page.getByText('申请请假').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await expect(page).toHaveURL(/mine\/setup/)

  const other = await colleague(page, 'caretaker')
  await openScreen(other, 'pages/mine/waitThing')
  await other.getByRole('article').filter({ hasText: '报修' }).first().click()
  await other.waitForURL(/repair\/index/)
})
