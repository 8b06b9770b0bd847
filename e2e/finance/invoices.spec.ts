/*
 * Covers issuing, replacing and returning invoices, the filter of their list and the settings.
 * issue fills the form shared by first issue and replacement, and waitingOnHome reads the number
 * of open requests before and after. Refusals and lost calls are put in at the network, and the
 * bodies sent are compared where the screen wouldn't show the difference.
 */
import type { Page } from '@playwright/test'
import { getchangeInvoice, setupInvoiced, SubmitInvoiced, tobeInvoiced, voidInvoiced } from '../../src/api/invoiceApi'
import { button, choosePhotos, colleague, expect, logIn, loseCall, openScreen, photo, test } from '../fixtures'

const rows = (page: Page) => page.getByRole('article')

/** How many requests the home screen says are waiting */
async function waitingOnHome(page: Page) {
  await openScreen(page, 'pages/index/index')
  const tile = page.getByRole('button', { name: /待开票/ })
  // The tile can be there before its number. Without this wait the text might hold no digit, and
  // Number('') would pass for 0.
  await expect(tile).toContainText(/\d/)
  return Number((await tile.textContent())!.replace(/\D/g, ''))
}

/**
 * The first tap comes without a photo on purpose and must be refused. The number has to outlast
 * that, because it isn't typed again before the second tap. The word names the button, which
 * differs between issuing and replacing.
 */
async function issue(page: Page, number: string, word: string) {
  await page.getByPlaceholder('请输入发票号码', { exact: true }).fill(number)
  await button(page, word).click()
  await expect(page.getByText('请上传发票凭证')).toBeVisible()
  await button(page, '* 点击上传发票图片 (限三张)').click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1').last()).toBeVisible()
  await button(page, word).click()
}

test('an invoice that an owner waits for is issued once, with its number as it was typed', async ({ page }) => {
  await logIn(page, 'cashier')
  const other = await colleague(page, 'cashier')
  const before = await waitingOnHome(page)
  // Both phones open the same request before either issues it, so the other one holds a form that
  // is about to be outdated.
  for (const phone of [other, page]) {
    await phone.getByRole('button', { name: /待开票/ }).click()
    await rows(phone).filter({ hasText: '待开票' }).first().click()
    await button(phone, '开票').click()
    await expect(button(phone, '确定开票')).toBeVisible()
  }
  const sent = page.waitForRequest(`**${SubmitInvoiced.path}`)
  // Twenty digits with leading zeros must travel as text. As a JavaScript number they would lose
  // the zeros and the precision of the last digits.
  await issue(page, '00123456789012345678', '确定开票')
  expect((await sent).postDataJSON()).toMatchObject({ invoice_number: '00123456789012345678' })
  await expect(page).toHaveURL(/notInvoice/)
  await expect(rows(page).first()).toContainText('已开票')
  // Nobody touches the other phone: it must notice the invoice and withdraw its button, or the
  // same request could be issued twice.
  await expect(other.getByRole('main').getByText('已开票')).toBeVisible()
  await expect(button(other, '确定开票')).toBeHidden()
  expect(await waitingOnHome(page)).toBe(before - 1)
})

test('an issued invoice is replaced where that is allowed', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/invoice/complete?id=8303')
  const number = (await page.getByText(/^0\d{7}$/).textContent())!
  await button(page, '重新开票').click()
  // Only the photos are new, and the call never arrives: the number alone would read as done.
  await loseCall(page, getchangeInvoice)
  await issue(page, number, '确定变更')
  await expect(page.getByText('网络错误')).toBeVisible()
  // Begun after the failed attempt, so this catches the second request and not the lost one. A
  // single tap is enough to send it, since the form is still filled.
  const sent = page.waitForRequest(`**${getchangeInvoice.path}`)
  await button(page, '确定变更').click()
  expect((await sent).postDataJSON()).toMatchObject({ id: '8303', invoice_number: number })
  await expect(page).toHaveURL(/notInvoice/)
  await openScreen(page, 'pages/invoice/complete?id=8305')
  await expect(button(page, '重新开票')).toBeVisible()
  await openScreen(page, 'pages/invoice/details?id=8303')
  await expect(page.getByText('取票方式')).toBeVisible()
  await expect(button(page, '确认开票')).toBeHidden()
})

test('a return that the back end refuses keeps dialog and reason', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/invoice/complete?id=8301')
  await button(page, '退回').click()
  await button(page, '确定').click()
  await expect(page.getByText('请输入撤回原因')).toBeVisible()
  const reason = page.getByPlaceholder('请输入退回原因!')
  await reason.fill('抬头有误')
  // The code is 0 although the return is refused, so the message has to be taken from an answer
  // that looks like success.
  const refusal = { json: { code: 0, msg: '发票系统维护中', data: {} } }
  await page.route(`**${voidInvoiced.path}`, (route) => route.fulfill(refusal), { times: 1 })
  await button(page, '确定').click()
  await expect(page.getByText('发票系统维护中')).toBeVisible()
  await expect(reason).toHaveValue('抬头有误')
  await button(page, '确定').click()
  await expect(page.getByText('退回成功')).toBeVisible()
  await expect(page.getByText('已退回')).toBeVisible()
  await expect(button(page, '开票')).toBeHidden()
})

test('the list keeps its filter until another one is confirmed', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/invoice/notInvoice')
  await expect(rows(page).first()).toBeVisible()
  // Picks a project inside the filter without applying it. The list changes with 确认查询, which is
  // left to the caller.
  const choose = async (project: string) => {
    await button(page, '更多').click()
    await page.getByText('项目名称').click()
    await page.locator('.van-picker').getByText(project).click()
    await button(page, '确认').click()
  }
  await choose('翠湖苑')
  await expect(page.locator('.van-picker')).toBeHidden()
  await page.mouse.click(200, 200) // beside the sheet
  const again = page.waitForRequest(`**${tobeInvoiced.path}`)
  await page.getByText('搜索', { exact: true }).click()
  // The sheet was closed without 确认查询, so the search goes out with no project although 翠湖苑 had
  // been picked.
  expect((await again).postDataJSON()).toMatchObject({ company_id: 12, project_id: null, search_key: null })

  await button(page, '更多').click()
  // The dropped choice must not come back when the sheet is opened again.
  await expect(page.getByText('请选择项目')).toBeVisible()
  await button(page, '取消').click()
  await choose('翠湖苑')
  const filtered = page.waitForRequest(`**${tobeInvoiced.path}`)
  await button(page, '确认查询').click()
  expect((await filtered).postDataJSON()).toMatchObject({ company_id: 12, project_id: 102 })
})

test('the settings start with what is known, and are saved whole', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/invoice/setup')
  const days = page.getByPlaceholder('输入天数')
  // Wait for the stored settings before changing one of them, so that they can't arrive late and
  // overwrite the choice.
  await expect(days).toHaveValue('3')
  await page.getByText('增值税专用发票(电子版)').click()
  const sent = page.waitForRequest(`**${setupInvoiced.path}`)
  await button(page, '确认开票').click()
  // One setting was changed, yet the body must carry the others as well, such as the 3 days, which
  // nobody typed.
  expect((await sent).postDataJSON()).toMatchObject({ id: 1, invoice_type: '4', prompt_for_invoice: 0, receive_day: '3' })
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(days).toHaveValue('3')
})
