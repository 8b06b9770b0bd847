import type { Page } from '@playwright/test'
import { getProject, showBookCode } from '../../src/api/arrangementApi'
import { getAffirmReim, getDraloOaReimbursement, updateReimbursement } from '../../src/api/reimApi'
import { getpersonList } from '../../src/api/userApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  holdCalls,
  logIn,
  loseAnswer,
  loseCall,
  openScreen,
  photo,
  pick,
  pickThrough,
  tab,
  test,
} from '../fixtures'

// Several people sign in one after another.
test.describe.configure({ timeout: 120_000 })

async function describe(page: Page, name: string) {
  await page.getByPlaceholder('请输入报销名称').fill(name)
  await page.getByPlaceholder('请输入申请说明!').fill('楼道灯具损坏，业主催修。')
  await page.getByRole('button', { name: /点击上传支出凭证图片/ }).click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()
  await pick(page, '开户行名称：')
}

test('an expense is claimed, approved by both superiors, and paid once', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/reimAdmin/addReim')
  await expect(page.getByText('阳光花园')).toBeVisible()
  await describe(page, '楼道感应灯')
  await pickThrough(page, '财务类型：', '维修养护', '水电材料')
  await page.getByPlaceholder('0.00').fill('1234.567')
  await button(page, '确定申请').click()
  await expect(page.getByText('金额最多两位小数')).toBeVisible()
  await page.getByPlaceholder('0.00').fill('1234.56')
  await button(page, '确定申请').click()
  await expect(card(page, '楼道感应灯')).toContainText('1234.56元')

  for (const [account, state] of [
    ['manager', '审批中'],
    ['head', '待报销'],
  ] as const) {
    const superior = await colleague(page, account)
    await openScreen(superior, 'pages/reimAdmin/reimApprovalList')
    await card(superior, '楼道感应灯').click()
    await button(superior, '同意').click()
    await button(superior, '同意报销').click()
    await expect(superior.getByText('批示意见不应为空！')).toBeVisible()
    await superior.getByPlaceholder('请说明理由').fill('同意报销。')
    await button(superior, '同意报销').click()
    await expect(card(superior, '楼道感应灯')).toContainText(state)
  }

  const cashier = await colleague(page, 'cashier')
  await openScreen(cashier, 'pages/reimAdmin/reimbursed')
  await card(cashier, '楼道感应灯').click()
  await button(cashier, '确认报销').click()
  await expect(cashier.locator('.van-popup')).toContainText('绿源物业管理有限公司-阳光花园') // whose books pay
  await expect(cashier.locator('.van-popup')).toContainText('收款账号：')
  await button(cashier, '确认').click()
  await expect(cashier.getByText('请上传报销凭证！')).toBeVisible()
  await cashier.getByRole('button', { name: /点击上传报销凭证/ }).click()
  await choosePhotos(cashier, photo)
  await expect(cashier.locator('.van-popup').getByAltText('图片1')).toBeVisible()
  await cashier.route(`**${getDraloOaReimbursement.path}`, (route) => route.abort())
  await loseAnswer(cashier, updateReimbursement)
  await button(cashier, '确认').click()
  await expect(cashier.getByText('网络错误')).toBeVisible()
  await cashier.getByPlaceholder('请输入报销摘要').fill('走对公账户。')
  await cashier.unroute(`**${getDraloOaReimbursement.path}`)
  await expect(cashier.getByText('之后填写的内容没有提交')).toBeVisible()
  await button(cashier, '确定').click()
  await expect(cashier.getByText('已报销')).toBeVisible()
  await expect(button(cashier, '确认报销')).toBeHidden()

  await openScreen(page, 'pages/reimAdmin/reimAdminList?type=1')
  await expect(card(page, '楼道感应灯')).toContainText('已报销')
  await card(page, '楼道感应灯').click()
  await expect(button(page, '报销凭证')).toBeVisible()
})

test('a look at all claims hides none that wait to be paid, and a project chosen there narrows them too', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/reimAdmin/reimbursed')
  const place = page.getByRole('button', { name: '当前项目' })
  async function readUnpaid() {
    const reading = page.waitForRequest(`**${getAffirmReim.path}`)
    await tab(page, '报销列表').first().click()
    return (await reading).postDataJSON()
  }
  await tab(page, '全部报销列表').click()
  await expect(place).toContainText('阳光花园')
  expect(await readUnpaid()).toMatchObject({ reim_project_id: null })
  await expect(place).toBeHidden()

  await tab(page, '全部报销列表').click()
  await place.click()
  await page.locator('.van-popup').getByText('阳光花园').click()
  expect(await readUnpaid()).toMatchObject({ reim_project_id: 101 })
  await expect(place).toBeVisible()
})

test('a payment that never arrived is not taken for the one of a colleague', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/reimAdmin/reimbursed')
  await page.getByRole('article').first().click()
  await button(page, '确认报销').click()
  await page.getByRole('button', { name: /点击上传报销凭证/ }).click()
  await choosePhotos(page, photo)
  await expect(page.locator('.van-popup').getByAltText('图片1')).toBeVisible()
  await page.route(`**${getDraloOaReimbursement.path}`, (route) => route.abort())
  await loseCall(page, updateReimbursement)
  await button(page, '确认').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.getByPlaceholder('请输入报销摘要').fill('走对公账户。')

  await page.route(`**${getDraloOaReimbursement.path}`, async (route) => {
    const response = await route.fetch()
    const { data, ...answer } = await response.json()
    await route.fulfill({ response, json: { ...answer, data: { ...data, reim_status: 5, reim_reim_images: photo } } })
  })
  await expect(button(page, '确认报销')).toBeHidden()
  await page.goBack() // which would close a message first
  await expect(page).toHaveURL(/reimbursed$/)
})

test('the books fill in what they know of an expense, and nothing of another one', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/reimAdmin/addReim')
  const number = page.getByPlaceholder('请填写财务编号')
  const money = page.getByPlaceholder('0.00')
  await money.fill('70')
  await page.getByText('已记账', { exact: true }).click()
  await number.fill('ZZ-99 9')
  await expect(number).toHaveValue('ZZ999')
  await number.blur()
  await expect(page.getByText('没有查询到该财务编号')).toBeVisible()
  await expect(money).toHaveValue('70')

  const letGo = await holdCalls(page, showBookCode)
  await number.fill('CW20240518')
  await number.blur()
  await number.fill('CW20240611')
  await number.blur()
  letGo()
  await expect(money).toHaveValue('340')
  await expect(page.getByText('安居乐物业服务有限公司')).toBeVisible()
  await expect(page.getByText('金桂小区')).toBeVisible()
  await expect(page.getByText('打印复印')).toBeVisible()

  // What a booking has filled in is none of another one's, even if the user has let go of it meanwhile.
  await page.getByText('未记账', { exact: true }).click()
  await expect(money).toHaveValue('340')
  await page.getByText('已记账', { exact: true }).click()
  await number.fill('ZZ998')
  await number.blur()
  await expect(money).toHaveValue('')
  await expect(page.getByText('打印复印')).toBeHidden()
})

test('a booking that is found late is shown before it is claimed', async ({ page, context }) => {
  await logIn(page)
  await openScreen(page, 'pages/reimAdmin/addReim')
  await describe(page, '打印合同')
  await page.getByText('已记账', { exact: true }).click()
  const money = page.getByPlaceholder('0.00')
  await loseCall(page, showBookCode)
  await page.getByPlaceholder('请填写财务编号').fill('CW20240602')
  await page.getByPlaceholder('请填写财务编号').blur()
  await expect(money).toBeEditable()
  await context.setOffline(true)
  await page.getByPlaceholder('请填写财务编号').focus()
  await money.fill('70')
  await context.setOffline(false)
  await button(page, '确定申请').click()
  await expect(page.getByText('请核对后再提交')).toBeVisible()
  await expect(money).toHaveValue('86')
  await expect(money).not.toBeEditable()
  await button(page, '确定申请').click()
  await expect(card(page, '打印合同')).toContainText('86元')
})

test('a booking of a company that the user does not belong to can be claimed from their own', async ({ page }) => {
  await logIn(page)
  await page.route(`**${showBookCode.path}`, async (route) => {
    const answer = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: { ...answer.data, bookOrgId: 99 } } })
  })
  await page.route(`**${getpersonList.path}`, (route) => route.fulfill({ json: { code: 0, data: null } }))
  await openScreen(page, 'pages/reimAdmin/addReim')
  await describe(page, '打印合同')
  await page.getByText('已记账', { exact: true }).click()
  await page.getByPlaceholder('请填写财务编号').fill('CW20240611')
  await page.getByPlaceholder('请填写财务编号').blur()
  await expect(page.getByPlaceholder('0.00')).toHaveValue('340')
  await pickThrough(page, '报销公司：', '总公司')
  await button(page, '确认').click()
  await button(page, '确定申请').click()
  await expect(card(page, '打印合同')).toContainText('340元')
})

test('a claim is for the user’s own project, although the network has lost the projects as the form opened', async ({ page }) => {
  await logIn(page)
  await loseCall(page, getProject)
  await openScreen(page, 'pages/reimAdmin/addReim')
  await expect(page.getByText('网络错误')).toBeVisible()
  await expect(page.getByText('阳光花园')).toBeVisible()

  // So it is for what the books say.
  await page.getByText('已记账', { exact: true }).click()
  await loseCall(page, getProject)
  await page.getByPlaceholder('请填写财务编号').fill('CW20240611')
  await page.getByPlaceholder('请填写财务编号').blur()
  await expect(page.getByPlaceholder('0.00')).toHaveValue('340')
  await expect(page.getByText('金桂小区')).toBeVisible()
})

test('a claim opens at its tap, and not only once the back end knows that it was seen', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/reimAdmin/reimAdminList')
  const letGo = await holdCalls(page, updateReimbursement)
  const first = page.getByRole('article').first()
  const title = (await first.locator('h2, h3, strong').first().textContent())!
  await first.click()
  await expect(page.getByRole('heading', { name: title })).toBeVisible()
  letGo()
})
