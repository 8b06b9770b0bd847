/*
 * Books expenses and incomes and refunds a deposit through the screens. An expense is sent once by
 * getsubmitForm. An income gets a payment code from getpayClick, and the app then keeps asking
 * getpayJuage whether it was paid. Where noteIncomes is used, it answers that question from a
 * table which the test fills, so the test decides when somebody has paid. Tests about codes
 * install a fake clock before logging in and move it by hand, so minutes of asking pass at once.
 */
import type { Page, Request } from '@playwright/test'
import { showBookCode } from '../../src/api/arrangementApi'
import { getdeposit } from '../../src/api/depositApi'
import { getpayClick, getpayJuage, getsubmitForm, type BookkeepingEntry } from '../../src/api/userApi'
import { exampleOf } from '../../sample'
import { pageUrl } from '../../src/screens/url'
import {
  button,
  call,
  choosePhotos,
  expect,
  field,
  holdCalls,
  logIn,
  loseAnswer,
  openScreen,
  photo,
  pick,
  pickThrough,
  sessionOf,
  tab,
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
  // Each amount meets another rule: 0 is no proper amount, 88.505 has three decimals, and 88.5
  // passes both.
  await money.fill('0')
  await button(page, '确认入账').click()
  await expect(page.getByText('请输入正确的金额')).toBeVisible()
  await money.fill('88.505')
  await button(page, '确认入账').click()
  await expect(page.getByText('金额最多两位小数')).toBeVisible()
  await money.fill('88.5')
  await pick(page, '关联楼宇：')
  const payee = page.getByPlaceholder('请输入收你钱的人!')
  await payee.fill('五金店')
  await page.getByText('支付宝').click()
  await button(page, '点击上传凭证 限1张。').click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()

  const answered = page.waitForResponse(`**${getsubmitForm.path}`)
  await button(page, '确认入账').click()
  const response = await answered
  expect(response.request().postDataJSON()).toMatchObject({ org_id: null, project_id: 101, resource: '支付宝' })
  // The answer holds the code without its prefix. With CW put before it, the entry can be read
  // back through the API, which shows what was stored and not merely what the screen claims.
  const bookCode = `CW${(await response.json()).data.data}`
  const { data } = await call(page, showBookCode, { bookCode }, await sessionOf(page, 'cashier'))
  expect(data).toMatchObject({ bookMoney: 88.5, bookProId: 101, financialName: '水电材料', bookPayType: 2 })
  await button(page, '返回设置').click()
  await expect(page.getByAltText('图片1')).toBeHidden()
  await expect(field(page, '关联楼宇：')).toContainText('请选择楼宇号')
  // Submitting the emptied form shows that the amount is gone too: the complaint is about the
  // amount. The payee outlasts this reset and is cleared by the change of tab below.
  await button(page, '确认入账').click()
  await expect(page.getByText('请输入金额').last()).toBeVisible()
  await expect(payee).toHaveValue('五金店')
  await tab(page, '现场收费').click()
  await expect(payee).toHaveValue('')
})

test('a refused expense never reads as saved, and a lost one is not sent again without a question', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/deposit/increasedeposit')
  await expect(page.getByText('阳光花园')).toBeVisible()
  await pickThrough(page, '选择分类：', '日常办公', '通讯网络')
  await page.getByPlaceholder('请输入金额').fill('60')
  await page.getByText('现金', { exact: true }).click()
  // Both answers say success on the outside, with code 0 and 成功. The form must look into data,
  // where one has nothing and the other a code of 1, and treat both as failed.
  for (const data of [null, { code: 1 }]) {
    // With times set to 1 each made-up answer serves a single call, so none is left over for the
    // lost call after the loop.
    await page.route(`**${getsubmitForm.path}`, (route) => route.fulfill({ json: { code: 0, msg: '成功', data } }), { times: 1 })
    await button(page, '确认入账').click()
    await expect(page.getByText('保存支出记账失败，请重新提交申请')).toBeVisible()
    await button(page, '确定').click()
    // The amount has to survive the failure, as the next round submits the same form again.
    await expect(page.getByPlaceholder('请输入金额')).toHaveValue('60')
  }
  await loseAnswer(page, getsubmitForm)
  await button(page, '确认入账').click()
  await expect(page.getByText('不知道是否已经提交成功')).toBeVisible()
  await button(page, '确定').click()
  await button(page, '确认入账').click()
  await expect(page.getByText('再次提交可能会重复')).toBeVisible()
})

/** Opens the form by taps, so that the app goes on running when it is left. */
async function openBookings(page: Page) {
  await page.getByText('收支记账', { exact: true }).click()
  // Waiting for the unit makes sure that the form knows its project before a test fills anything
  // in.
  await expect(field(page, '入账单位：')).toContainText('阳光花园')
}

async function openIncomes(page: Page) {
  await openBookings(page)
  await tab(page, '现场收费').click()
}

/**
 * Without classes the form keeps the one picked before, so a second payer can be charged by amount
 * alone. Pass them again once a payment has emptied the form.
 */
async function charge(page: Page, money: string, ...classes: string[]) {
  if (classes.length) await pickThrough(page, '选择分类：', ...classes)
  await page.getByPlaceholder('请输入金额').fill(money)
  await button(page, '立即收费').click()
}

/** The incomes for which codes are made. What is put among the answers tells of each whether it was paid, by its amount. */
async function noteIncomes(page: Page) {
  const made: BookkeepingEntry[] = []
  const codes = new Map<string, string>()
  const answers: Record<string, object> = {}
  page.on('response', async (response) => {
    if (!response.url().endsWith(getpayClick.path)) return
    // The request that belongs to this response tells the amount, the response tells the code.
    // Joined in the map, they lead from a code back to its amount.
    const { ruleForm } = response.request().postDataJSON()
    made.push(ruleForm)
    codes.set((await response.json()).data.code, ruleForm.bookkeeping_money)
  })
  await page.route(`**${getpayJuage.path}`, (route) => {
    // A question carries just the code. If it was made for '200', the map gives '200' and
    // answers[200] is served, as object keys are strings. Incomes of the same amount therefore
    // share one answer. Where nothing was put in, data is null, which means not paid yet.
    const money = codes.get(route.request().postDataJSON().code)!
    return route.fulfill({ json: answers[money] ?? { code: 0, msg: '成功', data: null } })
  })
  // A question that is still on its way would get an answer from after it.
  const asked = new Set<Request>()
  page.on('request', (request) => request.url().endsWith(getpayJuage.path) && asked.add(request))
  // Failed requests must be taken out as well as finished ones, or answered would wait in vain for
  // the set to become empty.
  page.on('requestfinished', (request) => asked.delete(request))
  page.on('requestfailed', (request) => asked.delete(request))
  const answered = () => expect.poll(() => asked.size).toBe(0)
  return { made, answers, answered }
}
/**
 * Payment is told by the inner data of 0. The outer code is 0 for unpaid incomes too, so it
 * decides nothing.
 */
const paid = { code: 0, msg: '成功', data: { data: 0 } }

test('an income is paid by its code, and the next one is for whom the user chooses', async ({ page }) => {
  // Install the clock before the app starts, so that its timers are created on the fake clock and
  // runFor can fire them.
  await page.clock.install()
  await logIn(page, 'cashier')
  await openIncomes(page)
  const room = field(page, '关联楼宇：')
  const money = page.getByPlaceholder('请输入金额')
  const code = page.getByAltText('二维码')
  // The second round starts from the form that the first payment emptied, so the room and the
  // class have to be picked anew.
  for (const amount of ['200', '300']) {
    await pick(page, '关联楼宇：')
    const asked = page.waitForRequest(`**${getpayClick.path}`)
    await charge(page, amount, '公共收益', '活动摊位费')
    const { ruleForm, ...order } = (await asked).postDataJSON()
    expect(order).toMatchObject({ org_id: 12, project_id: 101, bookkeeping_money: amount })
    expect(ruleForm.bookkeeping_room_code).toBeTruthy()
    await expect(code).toBeVisible()
    await expect(page.getByText(`￥${amount}`)).toBeVisible()
    // noteIncomes isn't used here, so the payment isn't made up by this test. Seven seconds leave
    // time for the app to ask and hear of it.
    await page.clock.runFor(7000)
    await expect(page.getByText('已支付')).toBeVisible()
    await expect(code).toBeHidden()
    await expect(money).toHaveValue('')
    await expect(room).toContainText('请选择楼宇号')
  }
  await pick(page, '关联楼宇：')
  await button(page, '清除关联楼宇：').click()
  await expect(room).toContainText('请选择楼宇号')
})

test('of several payers each is heard of, and none is forgotten for another', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  const { answers } = await noteIncomes(page)
  await openIncomes(page)
  const code = page.getByAltText('二维码')
  await charge(page, '200', '公共收益', '活动摊位费')
  await button(page, '关闭').click()
  await charge(page, '300')
  await button(page, '关闭').click()
  await charge(page, '400')
  await expect(page.getByText('￥400')).toBeVisible()

  // The payer of 200 is no longer on screen, while the code for 400 is. The message must name the
  // one paid and say that the current code is still open, and that code has to stay after it is
  // confirmed.
  answers[200] = paid
  await page.clock.runFor(12_000)
  await expect(page.getByText('的付款码（活动摊位费）已支付200元。\n当前付款码尚未收到付款')).toBeVisible()
  await button(page, '确定').click()
  await expect(code).toBeVisible()

  // Both are paid at the same moment. The test allows 2 seconds for the code on screen and 10 more
  // for the closed one, whose message must still come after the form was emptied.
  answers[400] = answers[300] = paid
  await page.clock.runFor(2000)
  await expect(page.getByText('已支付', { exact: true })).toBeVisible()
  await expect(code).toBeHidden()
  await expect(page.getByPlaceholder('请输入金额')).toHaveValue('')
  await page.clock.runFor(10_000)
  await expect(page.getByText('已支付300元。')).toBeVisible()
  await button(page, '确定').click()

  // Both between two questions
  await charge(page, '500', '公共收益', '活动摊位费')
  await button(page, '关闭').click()
  await charge(page, '600')
  await expect(page.getByText('￥600')).toBeVisible()
  answers[500] = answers[600] = paid
  await page.clock.runFor(2000)
  // The dot matches no line break but \s does, so the pattern asks for both payments in one
  // message, on two lines.
  await expect(page.getByText(/已支付500元，\s.*已支付600元。/)).toBeVisible()
  await expect(code).toBeHidden()
})

test('whoever has left the form hears what was paid since, and is asked before somebody pays twice', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  const { made, answers, answered } = await noteIncomes(page)
  await openIncomes(page)
  await charge(page, '35', '其他收入')
  await expect(page.getByAltText('二维码')).toBeVisible()
  await button(page, '关闭').click()
  // Going back leaves the form but not the app, so the open income is still remembered when the
  // form is opened again.
  await page.goBack()
  answers[35] = paid
  await openBookings(page)
  await expect(page.getByText('已支付35元。')).toBeVisible()
  await button(page, '确定').click()
  await tab(page, '现场收费').click()

  // The next income is of 35 too and would read the same entry as paid at once. An empty object
  // replaces it. Not being null, it is served as it stands, and it doesn't count as paid.
  answers[35] = {}
  await charge(page, '35', '其他收入')
  await expect(page.getByAltText('二维码')).toBeVisible()
  // Five minutes and one second later the code has gone from the screen unpaid.
  await page.clock.runFor(301_000)
  await expect(page.getByAltText('二维码')).toBeHidden()
  // Let questions under way finish first. Otherwise one of them could already bring the payment,
  // and the tap below would no longer be what finds it.
  await answered()
  answers[35] = paid
  await button(page, '立即收费').click()
  await expect(page.getByText('是否还要收取35元？')).toBeVisible()
  await button(page, '取消').click()
  // Declining empties the form, and made still holds the two earlier incomes: no third code was
  // asked for.
  await expect(page.getByPlaceholder('请输入金额')).toHaveValue('')
  expect(made).toHaveLength(2)
})

test('a code that the back end no longer speaks of hinders no other', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  const { answers } = await noteIncomes(page)
  await openIncomes(page)
  await charge(page, '20', '其他收入')
  await button(page, '关闭').click()
  answers[20] = { code: 1, msg: '订单已过期' }
  // Holding the call keeps the form in the state between tap and code, where it is inert and can't
  // be changed.
  const letGo = await holdCalls(page, getpayClick)
  await charge(page, '30')
  // The code charges what stood there at the tap.
  await expect(page.locator('.screen-body[inert]').getByPlaceholder('请输入金额')).toHaveValue('30')
  letGo()
  await expect(page.getByText('￥30')).toBeVisible()
  // The refusal for 20 is met in the background within these seconds. It mustn't reach the user,
  // nor stop the questions about 30, which is paid next.
  await page.clock.runFor(12_000)
  await expect(page.getByText('订单已过期')).toBeHidden()
  answers[30] = paid
  await page.clock.runFor(2000)
  await expect(page.getByText('已支付', { exact: true })).toBeVisible()

  await charge(page, '40', '其他收入')
  await button(page, '关闭').click()
  // A route added later comes before the earlier one of noteIncomes, so from here on each question
  // fails. The app can't tell whether 40 was paid and has to leave the decision to the user.
  await page.route(`**${getpayJuage.path}`, (route) => route.abort())
  await charge(page, '50')
  await expect(page.getByText('暂时无法确认之前的付款码是否已支付')).toBeVisible()
  await button(page, '继续收费').click()
  await expect(page.getByText('￥50')).toBeVisible()
})

test('a deposit counts as refunded only once the back end says so', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, pageUrl('pages/deposit/confirmed', exampleOf('pages/deposit/confirmed')))
  await page.getByText('转账').click()
  // The outer code says success and the inner one refuses. The screen must show the inner message
  // and stay, so that the second tap can send the refund again.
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
