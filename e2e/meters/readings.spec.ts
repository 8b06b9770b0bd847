import type { Page } from '@playwright/test'
import {
  getDraloWaterMeterById,
  getWaterMeterListPage,
  preservData,
  saveDraloPowerMeterReading,
  saveDraloWater,
} from '../../src/api/meterApi'
import { getWhetherByForceLogin } from '../../src/api/userApi'
import { setForeground } from '../browser'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  holdCalls,
  logIn,
  loseAnswer,
  loseNetwork,
  openScreen,
  photo,
  refusal,
  test,
} from '../fixtures'

const entry = (page: Page, name: string, group = 0) => page.locator('.van-cell:visible').filter({ hasText: name }).nth(group)
const heading = (page: Page) => page.getByRole('heading', { level: 1 }).filter({ visible: true })

async function readMeter(page: Page, value: number, meter = '水表') {
  await page.getByPlaceholder('请输入大于上期抄表数字').fill(String(value))
  await button(page, `确认抄${meter}`).click()
  await button(page, '确定').click()
}

/** How often a reading reaches the back end */
function countCalls(page: Page, { path }: { path: string }) {
  const calls: unknown[] = []
  page.on('request', (request) => request.url().endsWith(path) && calls.push(request.postDataJSON()))
  return calls
}

test('a flat is read at the door, and the cashier collects what it comes to', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/watthour/index')
  const waiting = async () => parseInt((await entry(page, '待抄水表').innerText()).match(/\d+/)![0])
  await expect(entry(page, '待抄水表')).toContainText(/\d/)
  const before = await waiting()
  await entry(page, '待抄水表').click()
  await card(page, '一期-1号楼-1单元-102').click()

  const saved = countCalls(page, saveDraloWater)
  await page.getByPlaceholder('请输入大于上期抄表数字').fill('110')
  await button(page, '确认抄水表').click()
  await expect(page.getByText('本次抄表量必须大于上次抄表量')).toBeVisible()
  await page.getByRole('button', { name: '点击上传图片' }).click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()
  await readMeter(page, 118.5)
  await expect(page.getByText('当前抄表数据保存成功,是否现场收费')).toBeVisible()
  expect(saved).toHaveLength(1)
  await button(page, '否').click()
  await button(page, '返回列表').click()
  await expect(card(page, '一期-1号楼-1单元-201')).toHaveCount(2)
  await expect(card(page, '一期-1号楼-1单元-102')).toBeHidden()
  await page.goBack()
  await expect.poll(waiting).toBe(before - 1)

  const cashier = await colleague(page, 'cashier')
  await openScreen(cashier, 'pages/watthour/index')
  await entry(cashier, '已抄水表').click()
  await expect(card(cashier, '一期-1号楼-1单元-102')).toContainText('未缴费')
  await card(cashier, '一期-1号楼-1单元-102').click()
  await expect(cashier.getByRole('main').getByText('29.75元')).toBeVisible()
  await expect(cashier.getByAltText('图片1')).toBeVisible()
  await button(cashier, '立即收费').click()
  await expect(cashier).toHaveURL(/fees\/detailsFees\?type=1&table=/)
  await expect(cashier.getByText('S10003').filter({ visible: true })).toBeVisible()
  await cashier.goBack()
  await expect(card(cashier, '一期-1号楼-1单元-102')).toBeVisible()
})

test('an entry keeps the price and the last value that the list knew, where the meter itself leaves them out', async ({
  page,
}) => {
  await logIn(page)
  await openScreen(page, 'pages/watthour/watthourIndex')
  await page.route(`**${getDraloWaterMeterById.path}`, async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    Object.assign(answer.data, { draloWaterMeterCostVO: null, lastMeterValue: undefined, lastMeterReading: null })
    await route.fulfill({ response, json: answer })
  })
  const isRead = page.waitForResponse(`**${getDraloWaterMeterById.path}`)
  await card(page, '一期-1号楼-1单元-102').click()
  await (await isRead).finished()
  await page.getByPlaceholder('请输入大于上期抄表数字').fill('118.5')
  await expect(page.getByText('29.75')).toBeVisible()
  await page.getByPlaceholder('请输入大于上期抄表数字').fill('108')
  await button(page, '确认抄水表').click()
  await expect(page.getByText('本次抄表量必须大于上次抄表量')).toBeVisible()
})

test('the meters of a room come one after the other, and none of them again', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/watthour/watthourIndex?typeNot=1')
  await card(page, '一期-1号楼-1单元-201').first().click()
  // Where the answer doesn't name them, the list does, even if the back end says nothing of them just now.
  const saves = countCalls(page, saveDraloWater) as { meterId: unknown }[]
  await page.route(`**${getDraloWaterMeterById.path}`, (route) =>
    saves.length && route.request().postDataJSON().id !== saves[0]!.meterId ? route.fulfill(refusal) : route.continue(),
  )
  await loseAnswer(page, saveDraloWater)
  await readMeter(page, 130)
  await expect(page.getByText('当前房间还有 1 个水表未抄，是否继续抄表？')).toBeVisible()
  await page.unroute(`**${getDraloWaterMeterById.path}`)
  await button(page, '是').click()
  await expect(page.getByRole('main').getByText('热水')).toBeVisible()
  await readMeter(page, 130)
  await button(page, '否').click()
  await button(page, '下一户').click()
  await expect(heading(page)).toContainText('301')
  await readMeter(page, 130)
  // Whoever has closed everything finds the way on at the same button, which sends nothing any more.
  const saved = countCalls(page, saveDraloWater)
  await expect(page.getByText('当前房间还有 1 个')).toBeVisible()
  await button(page, '否').click()
  await expect(page.getByText('是否现场收费')).toBeVisible()
  await button(page, '否').click()
  await button(page, '取消').click()
  await button(page, '继续抄表').click()
  await button(page, '上一户').click()
  await expect(heading(page)).toContainText('102')
  expect(saved).toEqual([])
  await page.goBack()
  await expect(card(page, '一期-1号楼-1单元-102')).toBeVisible()
  await expect(card(page, '一期-1号楼-1单元-201')).toHaveCount(0)
})

test('without network nothing typed is lost, and a lost answer files nothing twice', async ({ page, context }) => {
  await logIn(page)
  await openScreen(page, 'pages/meter/notPowerMeter?typeNot=1')
  await card(page, '一期-1号楼-1单元-201').click()
  const value = page.getByPlaceholder('请输入大于上期抄表数字')
  await page.getByPlaceholder('请输入备注').fill('表箱门坏了')
  await context.setOffline(true)
  await readMeter(page, 900, '电表')
  await expect(page.getByText('网络错误')).toBeVisible()
  await expect(value).toHaveValue('900')
  await expect(page.getByPlaceholder('请输入备注')).toHaveValue('表箱门坏了')
  await context.setOffline(false)
  await expect(button(page, '确认抄电表')).toBeEnabled()

  const saved = countCalls(page, saveDraloPowerMeterReading)
  await loseAnswer(page, saveDraloPowerMeterReading)
  await readMeter(page, 900, '电表')
  await button(page, '是').click()
  await expect(page).toHaveURL(/fees\/eledetailsFees\?type=2&table=/)
  expect(saved).toHaveLength(1)
  // Whoever has collected the money goes on to the next flat.
  await page.goBack()
  await expect(button(page, '下一户')).toBeVisible()
  await button(page, '返回列表').click()
  await expect(card(page, '一期-1号楼-1单元-102')).toBeVisible()
  await expect(card(page, '一期-1号楼-1单元-201')).toBeHidden()
})

test('whoever corrects a reading that has got through reads that it counts as it was', async ({ page, context }) => {
  await logIn(page, 'head')
  const value = page.getByPlaceholder('请输入大于上期抄表数字')
  for (const [list, endpoint, goOn] of [
    ['pages/watthour/watthourIndex?typeNot=1', saveDraloWater, '继续抄表'],
    ['pages/mine/reimAdmin/reimList?pro_id=101', preservData, '下一步'],
  ] as const) {
    await openScreen(page, list)
    await card(page, '一期-1号楼-1单元-102').click()
    await loseNetwork(page, endpoint)
    await readMeter(page, 1885)
    await expect(page.getByText('网络错误')).toBeVisible()
    await value.fill('188.5')
    await context.setOffline(false)
    await expect(page.getByText('网络中断前提交的内容已经生效，之后填写的内容没有提交。')).toBeVisible()
    await button(page, '确定').click()
    // What counts shows, and nobody is asked to collect for it.
    await expect(value).toHaveValue('1885')
    await expect(value).not.toBeEditable()
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await button(page, goOn).click()
    await button(page, '下一户').click()
    await expect(heading(page)).toContainText('201')
  }
})

test('the way from door to door goes on where the rows of the list end', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/watthour/watthourIndex?typeNot=1')
  const rows = page.getByRole('article').locator('visible=true')
  await expect(rows).toHaveCount(10)
  await rows.last().click()
  await expect(page.getByRole('main').getByText('冷水')).toBeVisible()
  await readMeter(page, 9000)
  await expect(page.getByText('当前房间还有 1 个')).toBeVisible()
  await button(page, '否').click()
  await expect(page.getByText('是否现场收费')).toBeVisible()
  await button(page, '否').click()
  await button(page, '下一户').click()
  // The other meter of the room
  await expect(page.getByRole('main').getByText('热水')).toBeVisible()
})

test('a reload stays at the door, and offers to read nothing twice', async ({ page }) => {
  await logIn(page, 'head')
  const saved = [saveDraloWater, preservData].map((endpoint) => countCalls(page, endpoint))
  for (const [list, goOn] of [
    ['pages/watthour/watthourIndex?typeNot=1', '继续抄表'],
    ['pages/mine/reimAdmin/reimList?pro_id=101', '下一步'],
  ] as const) {
    await openScreen(page, list)
    await card(page, '一期-1号楼-1单元-102').click()
    await readMeter(page, 900)
    await expect(page.getByText('是否现场收费')).toBeVisible()
    await page.reload()
    await expect(page.getByPlaceholder('请输入大于上期抄表数字')).toHaveValue('900')
    await expect(button(page, '确认抄水表')).toBeHidden()
    await button(page, goOn).click()
    await button(page, '下一户').click()
    await expect(heading(page)).toContainText('201')
    await page.reload()
    await expect(heading(page)).toContainText('201')
    await expect(page.getByPlaceholder('请输入大于上期抄表数字')).toHaveValue('')
    await expect(button(page, '确认抄水表')).toBeVisible()
  }
  expect(saved.map((calls) => calls.length)).toEqual([1, 1])
})

test('where a colleague was faster, their reading shows and the way goes on', async ({ page }) => {
  const value = page.getByPlaceholder('请输入大于上期抄表数字')
  await logIn(page)
  await openScreen(page, 'pages/watthour/watthourIndex?typeNot=1')
  await card(page, '一期-1号楼-1单元-102').click()
  await value.fill('119')
  const manager = await colleague(page, 'manager')
  const readToo = async (room: string, group = 0) => {
    await openScreen(manager, 'pages/watthour/watthourIndex?typeNot=1')
    await card(manager, room).nth(group).click()
    await readMeter(manager, 900)
    await expect(manager.getByText('保存成功').or(manager.getByText('当前房间还有'))).toBeVisible()
  }
  const leave = async () => {
    await page.evaluate(() => (location.hash = '/pages/mine/about'))
    await expect(value).toBeHidden()
  }

  // What was typed stays over a detour, as long as the meter waits.
  await leave()
  const looked = page.waitForResponse(`**${getDraloWaterMeterById.path}`)
  await page.goBack()
  await (await looked).finished()
  await expect(value).toHaveValue('119')
  await leave()
  await readToo('一期-1号楼-1单元-102')
  await readToo('一期-1号楼-1单元-201')
  await page.goBack()
  await expect(page.getByText('该表已抄过')).toBeVisible()
  await expect(value).toHaveValue('900')
  await page.reload()
  await expect(value).toHaveValue('900')

  // The list is as old as before.
  await button(page, '继续抄表').click()
  await expect(button(page, '上一户')).toBeHidden()
  await button(page, '下一户').click()
  await expect(heading(page)).toContainText('201')
  await expect(value).toHaveValue('900')
  await button(page, '继续抄表').click()
  await button(page, '下一户').click()
  await expect(page.getByRole('main').getByText('热水')).toBeVisible()
  await expect(button(page, '确认抄水表')).toBeVisible()

  // Nor does a room wait whose other meter has been read.
  await button(page, '返回').click()
  await card(page, '一期-1号楼-1单元-301').first().click()
  await readToo('一期-1号楼-1单元-301', 1)
  await loseAnswer(page, saveDraloWater)
  await readMeter(page, 900)
  await expect(page.getByText('当前抄表数据保存成功,是否现场收费')).toBeVisible()
})

test('a room whose other meter a colleague reads meanwhile goes on to its bill', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await logIn(page)
  for (const [phone, group] of [
    [page, 0],
    [manager, 1],
  ] as const) {
    await openScreen(phone, 'pages/watthour/watthourIndex?typeNot=1')
    await card(phone, '一期-1号楼-1单元-201').nth(group).click()
    await expect(heading(phone)).toContainText('201')
  }
  await readMeter(page, 130)
  await expect(page.getByText('当前房间还有 1 个水表未抄')).toBeVisible()
  await readMeter(manager, 131)
  await expect(manager.getByText('是否现场收费')).toBeVisible()
  await button(page, '是').click()
  await expect(page.getByText('是否现场收费')).toBeVisible()
  await button(page, '是').click()
  await expect(page).toHaveURL(/fees\/detailsFees/)
})

test('the questions after a reading end with their screen', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/watthour/watthourIndex?typeNot=1')
  await card(page, '一期-1号楼-1单元-201').first().click()
  await readMeter(page, 900)
  await expect(page.getByText('当前房间还有 1 个水表未抄')).toBeVisible()
  // Another phone has taken over the account.
  await page.route(`**${getWhetherByForceLogin.path}`, (route) => route.fulfill({ json: { code: 0, data: { data: 0 } } }))
  await setForeground(page, false)
  await setForeground(page, true)
  await page.waitForURL(/login\/login/)
  await page.getByText('我已阅读并同意').click()
  await expect(page.getByText('返回列表')).toHaveCount(0)
  await expect(page.getByRole('dialog')).toHaveCount(0)
})

test('a meter is read from the list of all, and shows it', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/watthour/index')
  await entry(page, '全部水表', 2).click()
  await card(page, '中心花园').click()
  await button(page, '抄水表').click()
  await readMeter(page, 600)
  await expect(page.getByText('还有 2 个水表未抄，是否继续抄表？')).toBeVisible()
  await button(page, '否').click()
  // Nobody is billed for a public area.
  await button(page, '下一户').click()
  await expect(heading(page)).toContainText('地下车库')
  await page.goBack()
  await expect(page.getByText('600 吨')).toBeVisible()

  await page.route(`**/getDraloWaterMeterById`, (route) => route.abort())
  await page.goBack()
  await card(page, '南门岗亭').click()
  await expect(page.getByText('加载失败')).toBeVisible()
  await expect(button(page, '抄水表')).toBeHidden()
})

test('on the way through all meters, one that needn’t be read shows its last reading', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/watthour/index')
  await entry(page, '全部水表').click()
  await card(page, '一期-1号楼-1单元-102').click()
  await button(page, '抄水表').click()
  await expect(page.getByPlaceholder('请输入大于上期抄表数字')).toBeFocused()
  await page.getByPlaceholder('请输入大于上期抄表数字').fill('500')
  await button(page, '确认抄水表').click()
  await expect(page.getByRole('dialog')).toContainText(/500 吨\s*用水量：390.00 吨/)
  await button(page, '确定').click()
  await button(page, '否').click()
  await button(page, '上一户').click()
  await expect(heading(page)).toContainText('101')
  await expect(page.getByPlaceholder('请输入大于上期抄表数字')).toHaveValue(/\d/)
  await expect(page.getByText('该表已抄过')).toBeVisible()
  await expect(button(page, '继续抄表')).toBeVisible()
})

test('another project or room brings its own meters', async ({ page }) => {
  const choose = async (level: string, option: string) => {
    await button(page, level).click()
    await page.getByRole('button', { name: option, exact: true }).click()
    await button(page, '确认').click()
  }
  await logIn(page, 'head')
  await openScreen(page, 'pages/watthour/watthourIndex?typeNot=1')
  await choose('区号', '二期')
  await expect(card(page, '一期')).toHaveCount(0)
  await choose('楼号', '5号楼')
  await expect(card(page, '二期-5号楼').first()).toBeVisible()
  const asked = page.waitForRequest(`**${getWaterMeterListPage.path}`)
  await page.getByText('当前项目：').click()
  await page.getByText('翠湖苑').click()
  expect((await asked).postDataJSON()).toMatchObject({ projectId: 102, district: null, floor: null })
  await expect(card(page, '南区').first()).toBeVisible()
  await expect(button(page, '楼号')).toBeVisible()
})

test('what follows a reading waits until the user is back', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/watthour/watthourIndex?typeNot=3')
  await card(page, '南门洗衣店').click()
  const answer = await holdCalls(page, saveDraloWater)
  await readMeter(page, 900)
  await page.evaluate(() => (location.hash = '/pages/mine/about'))
  await expect(page).toHaveURL(/about/)
  const answered = page.waitForResponse(`**${saveDraloWater.path}`)
  answer()
  await (await answered).finished()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await page.goBack()
  await expect(page.getByText('当前抄表数据保存成功,是否现场收费')).toBeVisible()
})

test('a reading in the older records counts only if the back end says so, and leads on or to the fees', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/mine/reimAdmin/reimList?pro_id=101')
  await card(page, '一期-1号楼-1单元-201').click()
  await page.route(`**${preservData.path}`, (route) => route.fulfill({ json: { code: 0, data: {} } }), { times: 1 })
  await readMeter(page, 900)
  await expect(page.getByText('抄表数据没有保存，请重试')).toBeVisible()
  await button(page, '确认抄水表').click()
  await button(page, '确定').click()
  await button(page, '否').click()
  await button(page, '下一户').click()
  await expect(heading(page)).toContainText('301')
  await expect(page.getByPlaceholder('请输入大于上期抄表数字')).toHaveValue('')
  await readMeter(page, 900)
  await button(page, '是').click()
  await expect(page).toHaveURL(/feesCharge\?result=D\d+&pro_id=101/)
  await page.goBack()
  await button(page, '上一户').click()
  await expect(heading(page)).toContainText('102')
})

test('an older record whose answer got lost, or that a colleague was faster to read, leads on all the same', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await logIn(page)
  const openEntry = async (phone: Page, room: string) => {
    await openScreen(phone, 'pages/meter/notMeter?notType=1')
    await card(phone, room).first().click()
    await expect(heading(phone)).toContainText(room)
  }
  const value = page.getByPlaceholder('请输入大于上期抄表数字')
  await openEntry(manager, '一期-1号楼-1单元-201')
  await openEntry(page, '一期-1号楼-1单元-102')
  const saved = countCalls(page, preservData)
  await loseAnswer(page, preservData)
  await readMeter(page, 180)
  await expect(page.getByText('是否现场收费')).toBeVisible()
  await expect(value).toHaveValue('180')
  expect(saved).toHaveLength(1)
  // What was read is water.
  await button(page, '是').click()
  await expect(page).toHaveURL(/feesCharge\?result=S\d+&pro_id=101.*type=1/)

  await openEntry(page, '一期-1号楼-1单元-201')
  await readMeter(manager, 190)
  await expect(manager.getByText('是否现场收费')).toBeVisible()
  await expect(page.getByText('该表已抄过')).toBeVisible()
  await expect(value).toHaveValue('190')
  await button(page, '下一步').click()
  await expect(button(page, '下一户')).toBeVisible()
})
