import { showBookCode } from '../../src/api/arrangementApi'
import { getdeposit } from '../../src/api/depositApi'
import { getpayClick, getsubmitForm } from '../../src/api/userApi'
import { exampleOf } from '../../sample'
import { pageUrl } from '../../src/screens/url'
import {
  button,
  call,
  choosePhotos,
  expect,
  logIn,
  loseAnswer,
  openScreen,
  photo,
  pickThrough,
  sessionOf,
  test,
} from '../fixtures'

test('an expense is booked once, with class, unit and voucher', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/deposit/increasedeposit')
  await expect(page.getByText('阳光花园')).toBeVisible()
  await button(page, '确认入账').click()
  await expect(page.locator('.van-toast').getByText('请选择分类')).toBeVisible()
  await pickThrough(page, '选择分类：', '维修养护', '水电材料')
  const money = page.getByPlaceholder('请输入金额')
  await money.fill('0')
  await button(page, '确认入账').click()
  await expect(page.getByText('请输入正确的金额')).toBeVisible()
  await money.fill('88.5')
  await page.getByText('支付宝').click()
  await button(page, '点击上传凭证 限1张。').click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()

  const answered = page.waitForResponse(`**${getsubmitForm.path}`)
  await button(page, '确认入账').click()
  const response = await answered
  expect(response.request().postDataJSON()).toMatchObject({ org_id: null, project_id: 101, resource: '支付宝' })
  const bookCode = `CW${(await response.json()).data.data}`
  const { data } = await call(page, showBookCode, { bookCode }, await sessionOf(page, 'cashier'))
  expect(data).toMatchObject({ bookMoney: 88.5, bookProId: 101, financialName: '水电材料', bookPayType: 2 })
  await button(page, '返回设置').click()
  await expect(page.getByAltText('图片1')).toBeHidden()
  await button(page, '确认入账').click()
  await expect(page.getByText('请输入金额').last()).toBeVisible()
})

test('a refused expense never reads as saved, and a lost one is not sent again without a question', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/deposit/increasedeposit')
  await expect(page.getByText('阳光花园')).toBeVisible()
  await pickThrough(page, '选择分类：', '日常办公', '通讯网络')
  await page.getByPlaceholder('请输入金额').fill('60')
  await page.getByText('现金', { exact: true }).click()
  for (const data of [null, { code: 1 }]) {
    await page.route(`**${getsubmitForm.path}`, (route) => route.fulfill({ json: { code: 0, msg: '成功', data } }), { times: 1 })
    await button(page, '确认入账').click()
    await expect(page.getByText('保存支出记账失败，请重新提交申请')).toBeVisible()
    await button(page, '确定').click()
    await expect(page.getByPlaceholder('请输入金额')).toHaveValue('60')
  }
  await loseAnswer(page, getsubmitForm)
  await button(page, '确认入账').click()
  await expect(page.getByText('不知道是否已经提交成功')).toBeVisible()
  await button(page, '确定').click()
  await button(page, '确认入账').click()
  await expect(page.getByText('再次提交可能会重复')).toBeVisible()
})

test('an income is paid by its code, and asked for once', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/deposit/increasedeposit')
  await expect(page.getByText('阳光花园')).toBeVisible()
  await page.getByRole('tab', { name: '现场收费' }).click()
  await pickThrough(page, '选择分类：', '公共收益', '活动摊位费')
  const money = page.getByPlaceholder('请输入金额')
  await money.fill('200')
  const code = page.getByAltText('二维码')

  const asked = page.waitForRequest(`**${getpayClick.path}`)
  await button(page, '立即收费').click()
  expect((await asked).postDataJSON()).toMatchObject({ org_id: 12, project_id: 101, bookkeeping_money: '200' })
  await expect(code).toBeVisible()
  await expect(page.getByText('￥200')).toBeVisible()
  await page.clock.runFor(7000)
  await expect(page.getByText('已支付')).toBeVisible()
  await expect(code).toBeHidden()
  await expect(money).toHaveValue('')
})

test('a code is gone after its time, and what was paid by it since is no longer asked for', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/deposit/increasedeposit')
  await expect(page.getByText('阳光花园')).toBeVisible()
  await page.getByRole('tab', { name: '现场收费' }).click()
  await pickThrough(page, '选择分类：', '其他收入')
  await page.getByPlaceholder('请输入金额').fill('35')
  let isPaid = false
  await page.route('**/SFJZList', (route) => route.fulfill({ json: { code: 0, msg: '成功', data: { data: isPaid ? 0 : null } } }))
  await button(page, '立即收费').click()
  await expect(page.getByAltText('二维码')).toBeVisible()
  await page.clock.runFor(301_000)
  await expect(page.getByAltText('二维码')).toBeHidden()
  isPaid = true
  let orders = 0
  page.on('request', (request) => request.url().includes(getpayClick.path) && orders++)
  await button(page, '立即收费').click()
  await expect(page.getByText('已支付')).toBeVisible()
  expect(orders).toBe(0)
})

test('a deposit counts as refunded only once the back end says so', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, pageUrl('pages/deposit/confirmed', exampleOf('pages/deposit/confirmed')))
  await page.getByText('转账').click()
  const refusal = { json: { code: 0, msg: '成功', data: { code: 1, msg: '押金状态有误' } } }
  await page.route(`**${getdeposit.path}`, (route) => route.fulfill(refusal), { times: 1 })
  await button(page, '确认退款').click()
  await expect(page.getByText('押金状态有误')).toBeVisible()
  await button(page, '确认退款').click()
  await expect(page.getByText('退款成功，请在已退款列表查询')).toBeVisible()
  await openScreen(page, 'pages/deposit/depositindex')
  await page.getByRole('tab', { name: '退押金' }).click()
  await expect(page.getByRole('article').filter({ hasText: '装修押金' })).toBeVisible()
})
