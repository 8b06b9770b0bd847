/*
 * Drives a room's bill in the browser and checks what comes of reminding its debtor: the phone
 * number shown, the text message opened, the reminder recorded with its proof. The tests sign in
 * with logIn, open a screen by its path and reach the kind of reminder through followUp. What the
 * user sees is judged by visible text, and what the back end is told by the body of the request,
 * caught on its way. Lost answers are set up before the tap that sends the call.
 */
import type { Page } from '@playwright/test'
import { addDraloOaLookPhoneRecord, detailsData, getSms, paymentServiceRecord } from '../../src/api/chargeApi'
import { getviewPhone } from '../../src/api/userApi'
import { setForeground } from '../browser'
import { button, choosePhotos, expect, logIn, loseAnswer, openScreen, photo, test } from '../fixtures'

const propertyBill = 'pages/charge/feename/detailsFeename?room_id=101004&pro_id=101&pro_name=阳光花园&org_id=12'

/**
 * Works on every screen with a 分享账单 button, which is why the parking test uses it too. The click
 * on the name fails if the text matches more than one element.
 */
async function followUp(page: Page, name: string) {
  await button(page, '分享账单').click()
  await page.getByText(name).click()
}

test("an owner's number shows in full only to whoever says what for", async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, propertyBill)
  // The mask keeps the first three and the last four digits, so 13817038284 reads 138****8284
  // until a reason has been accepted.
  const number = button(page, '138****8284')
  await number.click()
  // Closing without a reason must leave the mask in place.
  await button(page, '关闭').click()
  await expect(number).toBeVisible()
  await number.click()
  const reason = page.getByPlaceholder('请说明查看电话原因')
  await reason.fill('催缴物业费')
  await loseAnswer(page, getviewPhone)
  await button(page, '确认查看').click()
  await expect(page.getByText('不知道是否已经提交成功')).toBeVisible()
  await button(page, '确定').click()
  await button(page, '关闭').click()
  // Each look-up is on record, so none is recorded again unasked.
  await number.click()
  await expect(reason).toHaveValue('')
  await reason.fill('告知停水')
  await button(page, '确认查看').click()
  // The first look-up may have been recorded although its answer was lost, so the second one needs
  // this extra consent before the number appears.
  await button(page, '再次提交').click()
  await expect(page.getByRole('main')).toContainText('13817038284')
})

test('a reminder opens as a text message, and goes to the driver where a space has no owner', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, propertyBill)
  // Start waiting before the tap and await the promise later. Begun after the tap, the wait could
  // miss a request that has already left.
  const asked = page.waitForRequest(`**${getSms.path}`)
  await followUp(page, '发送短信催费')
  await expect(page.getByText('短信内容已复制')).toBeVisible()
  // orderList and orderJson are JSON strings inside the JSON body, so they have to be parsed a
  // second time below.
  const { orderList, orderJson, money, liquidatedDamages } = (await asked).postDataJSON()
  expect({ money, liquidatedDamages }).toEqual({ money: 2882.22, liquidatedDamages: 63.42 })
  expect(JSON.parse(orderList)).toHaveLength(2)
  expect(JSON.parse(orderJson)).toMatchObject({ roomInfo: '一期1号楼1单元202室', ownerNameS: '刘敏' })
  await expect(page.getByText('预缴')).toBeVisible()

  await openScreen(page, 'pages/charge/parking/parkingCharge')
  await page.getByRole('button', { name: '北门地面停车场' }).click()
  await page.getByText('B-103').click()
  // The first promise is already settled with the owner's request, so the driver's needs a new
  // one.
  const askedDriver = page.waitForRequest(`**${getSms.path}`)
  await followUp(page, '发送短信催费')
  const { name, phone } = (await askedDriver).postDataJSON()
  // The name may be anything but empty. The phone must be a 1 and ten more digits: 13817038284
  // would pass, a masked 138****8284 would not.
  expect({ name, phone }).toEqual({ name: expect.stringMatching(/./), phone: expect.stringMatching(/^1\d{10}$/) })
  await expect(page.getByText('短信内容已复制')).toBeVisible()
})

test('a reminder whose answer got lost goes on from there, and only if asked to', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, propertyBill)
  const written: unknown[] = []
  // Gathers the requests for the text over the whole test, both attempts included, so that the
  // count at the end tells whether it was asked for twice.
  page.on('request', (request) => request.url().endsWith(getSms.path) && written.push(request))
  await loseAnswer(page, addDraloOaLookPhoneRecord)
  await followUp(page, '发送短信催费')
  await expect(page.getByText('不知道是否已经提交成功')).toBeVisible()
  await page.getByRole('dialog').getByRole('button').last().click()
  // Nor is that forgotten while the bill can't be read.
  await page.route(`**${detailsData.path}`, (route) => route.abort())
  // Leaving and returning makes the screen read the bill again, which now fails because the route
  // above aborts the call. The button goes away with the outdated bill.
  await setForeground(page, false)
  await setForeground(page, true)
  await expect(page.getByText('账单未能更新')).toBeVisible()
  await expect(button(page, '分享账单')).toBeHidden()
  await page.unroute(`**${detailsData.path}`)
  // No tap asks for a reload. The click inside followUp waits until the button is back, so the
  // bill has to recover by itself, and the question about sending again must have survived that.
  await followUp(page, '发送短信催费')
  await button(page, '再次提交').click()
  await expect(page.getByText('短信内容已复制')).toBeVisible()
  expect(written).toHaveLength(1)
})

test('the evidence names the project of the room, though another was chosen since', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/charge/heating/heatingCharge')
  const project = page.getByRole('button', { name: '当前项目' })
  await expect(project).toContainText('阳光花园')
  await page.getByText('搜索', { exact: true }).click()
  await expect(page).toHaveURL(/heatingCharge1/)
  // The other project is chosen on the search screen. Going back then leads to rooms of 阳光花园 while
  // 翠湖苑 is the current project, and the heading at the end must follow the room.
  await project.click()
  await button(page, '翠湖苑').click()
  await expect(project).toContainText('翠湖苑')
  await page.goBack()
  await page.getByRole('button', { name: '1号楼' }).first().click()
  await page.getByRole('button', { name: '1单元' }).first().click()
  // nth counts from zero, so this taps the second row and passes over the first.
  await page.getByRole('row').nth(1).click()
  await followUp(page, '添加催费记录')
  await expect(page.getByRole('heading', { name: '阳光花园-一期1号楼1单元' })).toBeVisible()
})

test('a reminder is recorded with its proof, and nothing typed gets lost on the way', async ({ page }) => {
  await logIn(page, 'cashier')
  await openScreen(page, propertyBill)
  await followUp(page, '添加催费记录')
  const choose = async (method: string) => {
    await page.getByText('催费方式', { exact: true }).first().click()
    await button(page, method).click()
    await button(page, '确认').click()
  }
  await choose('电话催费')
  await page.getByPlaceholder('请输入电话录音网络下载地址').fill('https://rec.example.com/1')
  await page.getByPlaceholder('请输入催费内容').fill('业主答应周五缴清')
  // Changing the method after the link was typed is the point here: the text stays, but the link
  // belongs to the phone call and must not be sent with the new method.
  await choose('微信催费（包括账单转发）')
  await button(page, '确定申请').click()
  await expect(page.getByText('请上传图片')).toBeVisible()
  await page.getByText('点击上传催费凭证图片').click()
  await choosePhotos(page, photo)
  await expect(page.locator('.photo-field img').nth(1)).toBeVisible()
  const sent = page.waitForRequest(`**${paymentServiceRecord.path}`)
  await button(page, '确定申请').click()
  await expect(page.getByText('添加催费记录成功')).toBeVisible()
  // The typed link is gone from the body (telephone_recorded is empty), while content still holds
  // what was typed before the method changed and before the refusal for want of a picture.
  expect((await sent).postDataJSON()).toMatchObject({
    type1: 6,
    content: '业主答应周五缴清',
    telephone_recorded: '',
    service_person: '刘敏',
    service_state: 5,
    room_id: '101004',
  })
  await expect(button(page, '立即收费')).toBeVisible()
})
