import type { Page } from '@playwright/test'
import {
  codeData,
  CostsLogList,
  detailsData,
  getCollectPowerFeesList,
  getIssueNoByProId,
  paymentData,
  powerprojectOwner,
  spaceVehicle,
} from '../../src/api/chargeApi'
import { getPowerPaymentCode, getPowerPaymentStatusByCode } from '../../src/api/meterApi'
import { getCoolingHeatingPaymentCode } from '../../src/api/warmColdApi'
import { pullDown, setForeground } from '../browser'
import { button, card, colleague, expect, holdCalls, logIn, lookAndGoBack, loseCall, openScreen, test } from '../fixtures'

const waiting = { json: { code: 0, data: { code: '1' } } }
const propertyBill = 'pages/charge/feename/detailsFeename?room_id=101004&pro_id=101&pro_name=阳光花园&org_id=12'

const bill = (page: Page) => page.getByRole('main')
const code = (page: Page) => page.getByAltText('二维码')
const charge = (page: Page) => button(page, '立即收费')
const line = (page: Page, name: string) => page.getByRole('button', { name }).first()
const room = (page: Page, number: string) => page.getByRole('row', { name: new RegExp(`^${number} `) })

async function takeCall(page: Page) {
  await setForeground(page, false)
  await setForeground(page, true)
}

async function openUnit(page: Page) {
  await line(page, '1号楼').click()
  await line(page, '1单元').click()
}

test('a room in arrears pays without the late fee, and is green for colleagues too', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await logIn(page, 'cashier')
  for (const phone of [page, manager]) {
    await openScreen(phone, 'pages/charge/feename/feenameCharge')
    await openUnit(phone)
    await expect(room(phone, '202')).toHaveClass(/refused/)
  }
  await room(page, '202').click()
  await expect(page.getByText('￥2882.22')).toBeVisible()
  await page.getByText('违约金').click()
  await expect(page.getByText('￥2818.8')).toBeVisible()
  await charge(page).click()
  await expect(page.getByText('支付金额：2818.8元')).toBeVisible()
  await expect(code(page)).toBeVisible()

  await expect(charge(page)).toBeDisabled()
  await expect(bill(page)).toContainText('预缴')
  await expect(bill(page)).not.toContainText(/欠费|待缴/)
  await lookAndGoBack(page)
  await expect(room(page, '202')).toHaveClass(/passed/)
  await expect(line(page, '1号楼')).toContainText('已缴13户')
  await takeCall(manager)
  await expect(room(manager, '202')).toHaveClass(/passed/)
})

/** Taps on something as soon as it is there. By hand it would come too late on a busy machine. */
const tapAtOnce = (page: Page, selector: string, text: string) =>
  page.evaluate(
    async ([selector, text]) => {
      const find = () => {
        const [first] = [...document.querySelectorAll<HTMLElement>(selector!)].filter((one) => one.getClientRects().length)
        return first?.textContent.includes(text!) ? first : undefined
      }
      while (!find()) await new Promise(requestAnimationFrame)
      dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'touch' }))
      find()!.click()
    },
    [selector, text],
  )

/** Answers from now on as if a colleague had collected for some of the rows. */
const leaveOut = (
  page: Page,
  { path }: { path: string },
  list: string,
  isPaid: (row: Record<string, unknown>, index: number) => boolean,
) =>
  page.route(`**${path}`, async (route) => {
    const answer = await (await route.fetch()).json()
    answer.data[list] = answer.data[list].filter((row: Record<string, unknown>, index: number) => !isPaid(row, index))
    await route.fulfill({ json: answer })
  })

test('where a colleague has collected, no tap reaches the flat or fee that moves up for it', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/charge/fees/feesCharge?type=2')
  await line(page, '1(号楼)').click()
  await line(page, '1(单元)').click()
  const flats = page.locator('td:first-child')
  await flats.nth(1).waitFor()
  const [first, second] = await flats.allInnerTexts()
  await leaveOut(page, powerprojectOwner, 'all', ({ roomCode }) => roomCode === first)
  const tapped = tapAtOnce(page, 'tr:nth-child(2)', second!)
  await takeCall(page)
  await tapped
  await expect(room(page, first!)).toBeHidden()
  await page.waitForTimeout(600)
  await expect(page).toHaveURL(/feesCharge/)
  await room(page, second!).tap()
  await expect(page).toHaveURL(/eledetailsFees/)

  await openScreen(page, propertyBill)
  await expect(page.getByText('合计：￥2882.22')).toBeVisible()
  await leaveOut(page, detailsData, 'wuYeCost', (_, index) => index === 0)
  const fee = await page.getByRole('checkbox', { name: '物业服务费' }).nth(1).innerText()
  const ticked = tapAtOnce(page, '.fee .van-checkbox', fee)
  await takeCall(page)
  await ticked
  await page.waitForTimeout(600)
  await expect(nextFee(page)).toBeChecked()
})

test('whoever asks for the latest figures hears why they don’t come', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/charge/feename/feenameCharge')
  await expect(page.getByText('总户数')).toBeVisible()
  await page.route(`**${getIssueNoByProId.path}`, (route) => route.fulfill({ json: { code: 1, msg: '系统维护中' } }))
  await pullDown(page, 300)
  await expect(page.getByText('系统维护中')).toBeVisible()
})

test('without a payment within five minutes the bill comes back as it was', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  await page.route(`**${paymentData.path}`, (route) => route.fulfill(waiting))
  await openScreen(page, 'pages/charge/feename/feenameCharge')
  await openUnit(page)
  await room(page, '202').click()
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  await page.clock.runFor(290_000)
  await expect(code(page)).toBeVisible()
  await page.clock.runFor(15_000)
  await expect(bill(page)).toContainText('欠费')
  await expect(page.getByText('￥2882.22')).toBeVisible()
})

test('whoever pays for electricity while the collector is on the phone has paid once and for all', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/charge/fees/feesCharge?type=2')
  await line(page, '1(号楼)').click()
  await line(page, '1(单元)').click()
  await expect(page.getByText('138****8284')).toBeVisible()
  await room(page, '202').click()
  await page.getByPlaceholder('请输入您要备注的内容').fill('上门收取')
  const orders: { remark: string }[] = []
  page.on('request', (request) => {
    if (request.url().endsWith(getPowerPaymentCode.path)) orders.push(request.postDataJSON())
  })
  let isPaid = false
  await page.route(`**${getPowerPaymentStatusByCode.path}`, (route) => (isPaid ? route.continue() : route.fulfill(waiting)))
  await button(page, '立即缴费').click()
  await expect(code(page)).toBeVisible()
  await takeCall(page)
  await expect.poll(() => orders.length).toBe(2)
  expect(orders[0]!.remark).toBe('上门收取')

  // The payer scans the code that was shown first.
  isPaid = true
  await expect(page.getByText('暂无待缴费用')).toBeVisible()
  await expect(button(page, '立即缴费')).toBeHidden()
  await lookAndGoBack(page)
  await expect(room(page, '501')).toBeVisible()
  await expect(room(page, '202')).toBeHidden()
})

test('nobody pays twice because of a code that the collector has left, or that is long over', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  const orders: string[] = []
  page.on('response', async (response) => {
    if (response.url().endsWith(getPowerPaymentCode.path)) orders.push((await response.json()).data.code)
  })
  let paid = ''
  await page.route(`**${getPowerPaymentStatusByCode.path}`, (route) =>
    route.request().postDataJSON().orderCode === paid ? route.continue() : route.fulfill(waiting),
  )
  const table = JSON.stringify({ meterType: 1, proId: 101, proName: '阳光花园', roomId: 101004 })
  await openScreen(page, `pages/charge/fees/eledetailsFees?type=2&table=${encodeURIComponent(table)}`)
  await button(page, '立即缴费').click()
  await expect(code(page)).toBeVisible()
  await page.goBack()
  await button(page, '立即缴费').click()
  await expect(code(page)).toBeVisible()
  await page.clock.runFor(290_000)
  await takeCall(page)
  await expect.poll(() => orders.length).toBe(3)
  await page.clock.runFor(20_000)
  await expect(code(page)).toBeVisible()

  paid = orders[0]!
  await page.clock.runFor(30_000)
  await expect(page.getByText('暂无待缴费用')).toBeVisible()
  await expect(button(page, '立即缴费')).toBeHidden()
})

test('an earlier code that was paid neither makes a new order nor hinders one, and leaves the ticks alone', async ({ page }) => {
  await logIn(page, 'cashier')
  const amounts: number[] = []
  page.on('request', (request) => {
    if (request.url().endsWith(codeData.path)) amounts.push(Number(request.postDataJSON().costShouldMoney))
  })
  const answerWith = (state: string) =>
    page.route(`**${paymentData.path}`, (route) => route.fulfill({ json: { code: 0, data: { code: state } } }))
  const goBack = () => Promise.all([page.waitForResponse(`**${detailsData.path}`), page.goBack()])
  await answerWith('1')
  await openScreen(page, propertyBill)
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  await goBack()
  await page.getByText('违约金').click()
  await expect(page.getByText('￥2818.8')).toBeVisible()

  // Paid after the bill was read
  await answerWith('0')
  await charge(page).click()
  await expect(page.getByText('已支付')).toBeVisible()
  await expect(charge(page)).toBeEnabled()
  await expect(page.getByText('￥2818.8')).toBeVisible()
  expect(amounts).toEqual([2882.22])
  await answerWith('1')
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  expect(amounts).toEqual([2882.22, 2818.8])

  // Paid before it
  await answerWith('0')
  await goBack()
  await answerWith('1')
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  expect(amounts).toHaveLength(3)
})

/** Has everybody wait who pays by a code of the property fee, save for those that the function lets pass. */
const payOnly = (page: Page, mayPay: (order: string) => boolean) =>
  page.route(`**${paymentData.path}`, (route) =>
    mayPay(route.request().postDataJSON().code) ? route.continue() : route.fulfill(waiting),
  )

/** The orders that are made for property fees, with what each comes to */
function noteOrders(page: Page) {
  const orders: { code: string; money: number }[] = []
  page.on('response', async (response) => {
    if (!response.url().endsWith(codeData.path)) return
    const money = Number(response.request().postDataJSON().costShouldMoney)
    orders.push({ code: (await response.json()).data.code, money })
  })
  return orders
}

const nextFee = (page: Page) => page.getByRole('checkbox', { name: '物业服务费' }).first()

test('a payment that nobody has heard of pays for nothing but its own fees', async ({ page }) => {
  await page.routeWebSocket(/./, () => {}) // Else the bill would be read once more just when it is charged.
  await page.clock.install()
  await logIn(page, 'cashier')
  const orders = noteOrders(page)
  await openScreen(page, propertyBill)
  await nextFee(page).click()
  await expect(page.getByText('￥1472.82')).toBeVisible()
  await page.route(`**${paymentData.path}`, async (route) => (await route.fetch(), route.abort()))
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  for (let poll = 0; poll < 3; poll++) {
    const answer = page.waitForEvent('requestfailed')
    await page.clock.runFor(2000)
    await answer
  }
  await page.goBack()
  await expect(bill(page)).not.toContainText('欠费')
  await page.unroute(`**${paymentData.path}`)
  await payOnly(page, (order) => order === orders[0]!.code)
  await nextFee(page).click()
  await charge(page).click()
  await expect(page.getByText('支付金额：1409.4元')).toBeVisible()
  await expect(code(page)).toBeVisible()
  await expect.poll(() => orders.map(({ money }) => money)).toEqual([1472.82, 1409.4])
})

test('where an earlier code has paid a part, the collector hears which, and goes on from the bill', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  const orders = noteOrders(page)
  let paid = ''
  await payOnly(page, (order) => order === paid)
  await openScreen(page, propertyBill)
  await nextFee(page).click()
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  await page.goBack()
  await nextFee(page).click()
  await charge(page).click()
  await expect(page.getByText('支付金额：2882.22元')).toBeVisible()
  await expect(code(page)).toBeVisible()
  paid = orders[0]!.code
  await page.clock.runFor(32_000)
  await expect(page.getByText('已支付1472.82元，其余费用请按最新账单收取。')).toBeVisible()
  await button(page, '确定').click()
  await expect(page.getByText('合计：￥1409.4')).toBeVisible()
  await expect(charge(page)).toBeEnabled()
})

test('an order that nobody can ask about hinders no new code, unless the bill knows that it was paid', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  const orders = noteOrders(page)
  let paysFirst = false
  await page.route(`**${paymentData.path}`, async (route) => {
    const isFirst = route.request().postDataJSON().code === orders[0]?.code
    if (isFirst && paysFirst) {
      paysFirst = false
      for (let poll = 0; poll < 3; poll++) await route.fetch()
    }
    await (isFirst ? route.fulfill({ status: 500, json: { status: 500 } }) : route.fulfill(waiting))
  })
  await openScreen(page, propertyBill)
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  await page.goBack()
  // What a weak network has cost comes by itself.
  await loseCall(page, codeData)
  await charge(page).click()
  await expect(button(page, '重试')).toBeVisible()
  await page.clock.runFor(4000)
  await expect(code(page)).toBeVisible()
  await expect.poll(() => orders.length).toBe(2)

  await page.goBack()
  await expect(charge(page)).toBeEnabled()
  paysFirst = true
  await charge(page).click()
  await expect(page.getByText('账单上已有费用缴清，请核对后再收')).toBeVisible()
  await expect(charge(page)).toBeDisabled()
  expect(orders).toHaveLength(2)
})

test('a code stays while there is no network, and goes once the back end refuses a new order', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await logIn(page, 'cashier')
  await page.route(`**${paymentData.path}`, (route) => route.fulfill(waiting))
  for (const phone of [page, manager]) await openScreen(phone, propertyBill)
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  await loseCall(page, codeData)
  await takeCall(page)
  await expect(page.getByText('网络错误')).toBeVisible()
  await expect(code(page)).toBeVisible()

  await charge(manager).click()
  await expect(charge(manager)).toBeDisabled()
  await takeCall(page)
  await expect(bill(page)).toContainText('账单已有变化')
  await expect(code(page)).toBeHidden()
  await expect(button(page, '重试')).toBeVisible()
  await button(page, '查看账单').click()
  await expect(charge(page)).toBeDisabled()
  await expect(bill(page)).not.toContainText('欠费')
})

test('nobody asks again about an earlier order that the back end refuses to speak of', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  const asked: string[] = []
  let refused = ''
  await page.route(`**${paymentData.path}`, (route) => {
    const order = route.request().postDataJSON().code
    asked.push(order)
    return route.fulfill(order === refused ? { json: { code: 1, msg: '订单已关闭' } } : waiting)
  })
  await openScreen(page, propertyBill)
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  await page.goBack()
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  refused = asked[0]!
  asked.length = 0
  await page.clock.runFor(10_000)
  await expect.poll(() => asked).toContain(refused)
  await page.clock.runFor(20_000)
  await expect.poll(() => asked.length).toBeGreaterThan(14)
  expect(asked.filter((order) => order === refused)).toHaveLength(1)
})

test('a late fee that was taken off stays off, wherever the collector has been meanwhile', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, propertyBill)
  const readAgain = (act: () => Promise<unknown>) => Promise.all([page.waitForResponse(`**${detailsData.path}`), act()])
  const expectOff = async () => {
    await expect(charge(page)).toBeEnabled()
    await expect(page.getByText('￥2818.8')).toBeVisible()
  }
  await page.getByText('违约金').click()
  await readAgain(() => takeCall(page))
  await expectOff()

  await button(page, '分享账单').click()
  await page.getByText('添加催费记录').click()
  await expect(page.getByText('催费方式', { exact: true }).first()).toBeVisible()
  await readAgain(() => page.goBack())
  await expectOff()

  await button(page, '分享账单').click()
  await page.getByText('发送短信催费').click()
  await expect(page.getByText('短信内容已复制')).toBeVisible()
  await readAgain(() => takeCall(page))
  await expectOff()

  await charge(page).click()
  await expect(page.getByText('支付金额：2818.8元')).toBeVisible()
  await readAgain(() => page.goBack())
  await expectOff()
})

test('nobody pays by a code for what a colleague has collected meanwhile', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await logIn(page, 'cashier')
  for (const phone of [page, manager]) await phone.clock.install()
  for (const endpoint of [paymentData, getPowerPaymentStatusByCode])
    await page.route(`**${endpoint.path}`, (route) => route.fulfill(waiting))
  const table = JSON.stringify({ meterType: 1, proId: 101, proName: '阳光花园', roomId: 101004 })
  for (const [url, text] of [
    [propertyBill, '立即收费'],
    [`pages/charge/fees/eledetailsFees?type=2&table=${encodeURIComponent(table)}`, '立即缴费'],
  ] as const) {
    for (const phone of [page, manager]) {
      await openScreen(phone, url)
      await button(phone, text).click()
      await expect(code(phone)).toBeVisible()
    }
    await page.clock.runFor(12_000)
    await expect(code(page)).toBeVisible()
    for (let poll = 0; poll < 3; poll++) {
      const answer = manager.waitForResponse(/rest|api/)
      await manager.clock.runFor(2000)
      await (await answer).finished()
    }
    const charges = (phone: Page) => button(phone, text).and(phone.locator(':enabled'))
    await expect(bill(manager)).toBeVisible()
    await expect(charges(manager)).toBeHidden()
    const toast = page.getByText('账单上已有费用缴清，请核对后再收')
    await expect(async () => {
      await page.clock.runFor(500) // It doesn't stay for long.
      await expect(toast).toBeVisible({ timeout: 500 })
    }).toPass({ intervals: [0] })
    await expect(charges(page)).toBeHidden()
  }
})

test('a code stays although the bill leaves out what is on order', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'cashier')
  await page.route(`**${paymentData.path}`, (route) => route.fulfill(waiting))
  await openScreen(page, propertyBill)
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  await leaveOut(page, detailsData, 'wuYeCost', () => true)
  for (const time of [2000, 10_000]) {
    const read = page.waitForResponse(`**${detailsData.path}`)
    await page.clock.runFor(time)
    await (await read).finished()
  }
  await page.waitForTimeout(600)
  await expect(code(page)).toBeVisible()
})

test("a late answer leaves the collector's ticks alone", async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, propertyBill)
  const letGo = await holdCalls(page, codeData)
  await charge(page).click()
  await expect(page.getByText('支付金额：2882.22元')).toBeVisible()
  await page.goBack()
  // The bill is read again for the sake of this change.
  await button(page, '138****8284').click()
  await page.getByPlaceholder('请说明查看电话原因').fill('催缴物业费')
  await button(page, '确认查看').click()
  await expect(bill(page)).toContainText('13817038284')
  await page.getByText('违约金').click()
  await expect(page.getByText('￥2818.8')).toBeVisible()
  const readAgain = page.waitForResponse(`**${detailsData.path}`)
  letGo()
  await (await readAgain).finished()
  await expect(charge(page)).toBeEnabled()
  await expect(page.getByText('￥2818.8')).toBeVisible()
})

test('a meter is billed under the project that it was found in, be it none of the user', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/charge/fees/feesCharge?type=2&result=202&pro_id=301&pro_name=金桂小区')
  await expect(page.getByText('当前项目：金桂小区')).toBeVisible()
  const asked = page.waitForRequest(`**${getCollectPowerFeesList.path}`)
  await page.getByRole('article').first().click()
  expect((await asked).postDataJSON()).toMatchObject({ projectId: '301' })
})

test('a refused order for heating says why, and can be tried again', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/charge/heating/heatingCharge')
  await page.getByPlaceholder('请输入楼宇号').fill('1号楼1单元201')
  await page.getByText('搜索', { exact: true }).click()
  await expect(card(page, '张*')).toContainText('欠费')
  await card(page, '张*').click()
  await page.route(`**${getCoolingHeatingPaymentCode.path}`, (route) =>
    route.fulfill({ json: { code: 1, msg: '该公司未开通收款账户' } }),
  )
  await button(page, '收费').click()
  await expect(bill(page)).toContainText('该公司未开通收款账户')
  await expect(code(page)).toBeHidden()
  await page.unroute(`**${getCoolingHeatingPaymentCode.path}`)
  await page.route(`**${getCoolingHeatingPaymentCode.path}`, (route) => route.fulfill({ json: { code: 0, data: {} } }))
  await button(page, '重试').click()
  await expect(page.getByText('加载失败')).toBeVisible()
  await expect(code(page)).toBeHidden()
  await page.unroute(`**${getCoolingHeatingPaymentCode.path}`)
  await button(page, '重试').click()
  await expect(page.getByText('支付金额：5453.76元')).toBeVisible()
  await expect(code(page)).toBeVisible()
  await expect(button(page, '收费')).toBeDisabled()
  await lookAndGoBack(page)
  await expect(card(page, '张*')).toContainText('已缴')
})

test('a parking space can only be charged by a bill that was read after the last payment', async ({ page }) => {
  await logIn(page, 'cashier')
  // Some back ends name a space by its space_id alone.
  await page.route(`**${spaceVehicle.path}`, async (route) => {
    const response = await route.fetch()
    await route.fulfill({ response, body: (await response.text()).replace(/"id":(\d+)/g, '"space_id":$1') })
  })
  await openScreen(page, 'pages/charge/parking/parkingCharge')
  await line(page, '地下一层车库').click()
  await expect(page.getByText('A-104')).toHaveClass(/refused/)
  await page.getByText('A-104').click()
  await expect(page.getByText('￥736.2', { exact: true })).toBeVisible()
  await charge(page).click()
  await expect(code(page)).toBeVisible()
  await page.route(`**${CostsLogList.path}`, (route) => route.abort())
  await expect(page.getByText('账单未能更新，暂时不能收费。')).toBeVisible()
  await expect(charge(page)).toBeHidden()
  await page.unroute(`**${CostsLogList.path}`)
  await expect(charge(page)).toBeDisabled() // It reads again by itself.
  await expect(bill(page)).not.toContainText('欠费')
  await lookAndGoBack(page)
  await expect(page.getByText('A-104', { exact: true })).toHaveClass(/passed/)
})

test('whoever chooses a project in the menu collects there', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/charge/indexCharge')
  await button(page, '翠湖苑').click()
  await line(page, '收物业费').click()
  await expect(page.getByText('当前项目：翠湖苑')).toBeVisible()
})

test('an outsourced unit pays its fee once', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/charge/indexCharge')
  await button(page, '阳光花园').click()
  await line(page, '收外包单位费').click()
  const fee = card(page, '洁净洗衣店').first()
  await expect(fee).toContainText('未缴')
  await fee.click()
  await button(page, '收费').click()
  await expect(code(page)).toBeVisible()
  await expect(bill(page)).toContainText('已缴')
  await expect(button(page, '收费')).toBeHidden()
  await lookAndGoBack(page)
  await expect(fee).toContainText('已缴')
})

test('fees that are not due yet stay without a tick, also where the back end says so in digits', async ({ page, context }) => {
  await logIn(page, 'cashier')
  await context.addCookies([{ name: 'weather', value: 'digits', url: page.url() }])
  await openScreen(page, propertyBill)
  await expect(page.getByText('合计：￥2882.22')).toBeVisible()
})

test('a back end that leaves out what it may neither forgives arrears nor makes a debt 0', async ({ page, context }) => {
  await logIn(page, 'cashier')
  await context.addCookies([{ name: 'weather', value: 'sparse', url: page.url() }])
  await openScreen(page, propertyBill)
  await expect(page.getByText('合计：￥2882.22')).toBeVisible()

  await openScreen(page, 'pages/charge/fees/feesCharge?type=1&result=202')
  await expect(card(page, '202').filter({ hasText: '欠费金额：--' }).first()).toBeVisible()
  await expect(page.getByText('0.00元', { exact: true })).toHaveCount(0)
  await card(page, '202').first().click()
  await expect(bill(page).getByRole('heading', { level: 1 })).toContainText('202')
})
