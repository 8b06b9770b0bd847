import type { Page, Route } from '@playwright/test'
import {
  beginRepair,
  cancelRepairOrder,
  changeRepairOrder,
  costStateSelect,
  endRepair,
  getProjectScopeLimitCorporateLevel,
  orderOn,
  parseTime,
  repaidQrCode,
  repairDetail,
  repairsEmployeeAddOrderUser,
  repairsUserList,
  sendRepairOrder,
  startRepair,
  type RepairOrderRow,
} from '../../src/api/repairApi'
import type { Id } from '../../src/api/types'
import { uploadImage } from '../../src/api/uploadApi'
import { setForeground } from '../browser'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  hangCall,
  holdAnswer,
  holdCalls,
  logIn,
  lookAndGoBack,
  loseAnswer,
  loseCall,
  loseCalls,
  loseNetwork,
  openScreen,
  photo,
  tab,
  test,
} from '../fixtures'

const detail = (page: Page) => page.getByRole('main')

/** Opens an order from the list of what the repairer has to do. */
async function openAsRepairer(page: Page, room: string) {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  await card(page, room).click()
}

async function choose(page: Page, level: string, option: string, shown = level) {
  await button(page, shown).click()
  const picker = page.locator('.van-picker').filter({ hasText: `取消${level}确认` })
  await picker.getByRole('button', { name: option }).click()
  await picker.getByRole('button', { name: '确认' }).click()
  await expect(picker).toBeHidden()
}

async function finish(page: Page, ...photos: string[]) {
  await button(page, '点击上传维修后图片（限3张）').click()
  await choosePhotos(page, ...photos)
  await button(page, '确认维修结束').click()
}

async function choosePost(page: Page, department: string, post: string) {
  await choose(page, '公司', '总公司')
  await choose(page, '项目', '阳光花园')
  await choose(page, '部门', department)
  await choose(page, '岗位', post)
}

async function chooseRepairer(page: Page) {
  await choosePost(page, '工程部', '水电维修工')
  await choose(page, '人员', '李伟')
}

async function chooseVisit(page: Page) {
  await page.getByText('请选择上门时间！').filter({ visible: true }).click()
  await button(page, '下一步').click()
  await button(page, '确认').click()
}

test('an order goes from the intake to the repairer, is worked on by the clock and paid at the door', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/repair/index')
  const filed = card(manager, '一期-1号楼-1单元-302')
  await expect(filed).toContainText('客服待接单')
  await filed.click()
  await button(manager, '接单').click()
  await button(manager, '派单').click()
  await button(manager, '确定派单').click()
  await expect(manager.getByText('请选择维修人员，至少到岗')).toBeVisible()
  await chooseRepairer(manager)
  await chooseVisit(manager)
  await button(manager, '确定派单').click()
  await expect(manager.getByText('派单成功！')).toBeVisible()
  await expect(button(manager, '改派')).toBeVisible()
  await manager.goBack()
  await expect(filed).toContainText('员工待接单')

  await page.clock.install()
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  const mine = card(page, '一期-1号楼-1单元-302')
  await mine.click()
  await button(page, '同意接单').click()
  await expect(page.getByText('请准时到达维修地点维修')).toBeVisible()
  await button(page, '确定').click()
  await expect(mine).toContainText('待维修')
  await mine.click()
  await button(page, '开始维修').click()
  await expect(detail(page).getByText('维修中')).toBeVisible()

  // Hours pass on this phone alone: the back end had better tell no time.
  await page.route(`**${parseTime.path}`, async (route) => {
    const response = await route.fetch()
    const { data, ...rest } = await response.json()
    await route.fulfill({ response, json: { ...rest, data: { ...data, repairsSendOrders: null } } })
  })
  // A pause that doesn't get through has never been.
  await page.clock.fastForward('20:00')
  await page.route(`**${beginRepair.path}`, (route) => route.abort())
  const lookedUp = page.waitForResponse(`**${parseTime.path}`) // The button is deaf until then.
  await button(page, '暂停维修').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await lookedUp
  await page.waitForTimeout(500)
  await page.clock.fastForward('05:00')
  await expect(page.getByText(/00时 25分 \d\d秒/)).toBeVisible()
  await page.unroute(`**${beginRepair.path}`)
  await button(page, '暂停维修').click()
  await button(page, '继续维修').waitFor()
  await page.clock.fastForward('30:00')
  await expect(page.getByText(/00时 25分 \d\d秒/)).toBeVisible()
  await button(page, '继续维修').click()
  await button(page, '暂停维修').waitFor()
  await page.clock.fastForward('10:00')

  await button(page, '结束维修').click()
  await button(page, '确认维修结束').click()
  await button(page, '确定').click()
  await finish(page, photo, 'public/static/empty.png')
  await expect(detail(page).getByText('待缴')).toBeVisible()
  await expect(page.getByText(/00小时 35分钟 \d\d秒/)).toHaveCount(2)

  await button(page, '扫码收费').click()
  await expect(page.getByText('支付金额：60元')).toBeVisible()
  await expect(page.getByAltText('二维码')).toBeVisible()
  await expect(detail(page).getByText('已缴')).toBeVisible()
  await expect(button(page, '扫码收费')).toBeHidden()
  await page.goBack()
  await expect(card(page, '二期-3号楼-1单元-202')).toBeVisible()
  await expect(mine).toHaveCount(0) // Nothing waits there any more.
})

test('a refused order leaves the list of the repairer and waits to be dispatched again', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  const mine = card(page, '二期-5号楼-1单元-402')
  await mine.click()
  await button(page, '拒绝接单').click()
  await button(page, '确定').click()
  await expect(page.getByText('请输入拒绝理由！')).toBeVisible()
  await page.getByPlaceholder('请说明理由').fill('今天已有五单')
  await button(page, '确定').click()
  await expect(page).toHaveURL(/repair\/index/)
  await expect(card(page, '二期-3号楼-1单元-202')).toBeVisible()
  await expect(mine).toBeHidden()

  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/repair/index')
  await expect(card(manager, '二期-5号楼-1单元-402')).toContainText('待派单')
  await card(manager, '二期-5号楼-1单元-402').click()
  await expect(manager.getByText('李伟已拒绝：今天已有五单')).toBeVisible()
})

test('what the back end has done shows, even if its answer gets lost', async ({ page, context }) => {
  await openAsRepairer(page, '一期-2号楼-2单元-601')
  await loseAnswer(page, startRepair)
  await button(page, '开始维修').click()
  await button(page, '暂停维修').waitFor()

  const timeSent = async ({ path }: { path: string }) => (await page.waitForRequest(`**${path}`)).postDataJSON().time
  await loseNetwork(page, beginRepair)
  const [worked] = await Promise.all([timeSent(beginRepair), button(page, '暂停维修').click()])
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.waitForTimeout(1500) // in which the clock here runs on
  await button(page, '结束维修').click()
  await button(page, '确认维修结束').click() // without a photo
  await expect(button(page, '暂停维修')).toBeVisible()
  await context.setOffline(false)
  await expect(button(page, '继续维修')).toBeVisible()
  await loseAnswer(page, endRepair)
  expect(await Promise.all([timeSent(endRepair), finish(page, photo)])).toEqual([worked, undefined])
  await button(page, '扫码收费').click()
  await expect(page.getByAltText('二维码')).toBeVisible()
})

test('who goes on with an order that a notification has opened once more is paid for all of the work', async ({ page }) => {
  await openAsRepairer(page, '二期-3号楼-1单元-202')
  const clock = page.getByText('维修计时').filter({ visible: true })
  await expect(clock).toContainText('25分 25秒')
  await page.evaluate(() => (location.hash += '&costType=')) // the same order on top of itself
  await expect(page.getByText('维修计时')).toHaveCount(2)
  await button(page, '继续维修').click()
  await expect(clock).toContainText(/25分 (2[89]|3\d)秒/)
  const told = page.waitForRequest(`**${beginRepair.path}`)
  await button(page, '暂停维修').click()
  const { time } = (await told).postDataJSON()
  await button(page, '继续维修').waitFor()
  await page.goBack()
  await expect(clock).toContainText(`25分 ${time - 1500}秒`)
  const ended = page.waitForRequest(`**${endRepair.path}`)
  await button(page, '结束维修').click()
  await finish(page, photo)
  expect((await ended).postDataJSON()).toMatchObject({ time })
})

/** Opens an order that is paused, and gives what opens it once more on top of itself, as a notification does. */
async function openPaused(page: Page) {
  await openAsRepairer(page, '二期-3号楼-1单元-202')
  await button(page, '继续维修').waitFor()
  return async () => {
    await page.evaluate(() => (location.hash += '&costType='))
    await expect(page.getByText('维修计时')).toHaveCount(2)
  }
}

test('an answer that comes late has no say over what was tapped on another screen since', async ({ page }) => {
  const openAgain = await openPaused(page)
  const letGo = await holdAnswer(page, beginRepair)
  await button(page, '继续维修').click()
  await openAgain()
  await button(page, '暂停维修').click()
  await button(page, '继续维修').waitFor()
  await page.goBack()
  const answered = page.waitForResponse(`**${beginRepair.path}`)
  letGo()
  await answered
  await expect(button(page, '继续维修')).toBeVisible()
  const clock = page.getByText('维修计时').filter({ visible: true })
  const time = await clock.innerText()
  await page.waitForTimeout(1500)
  await expect(clock).toHaveText(time)
})

test('a tap on a clock that hasn’t been read since the user came back reads it first', async ({ page }) => {
  const openAgain = await openPaused(page)
  const times: number[] = []
  page.on('request', (request) => request.url().endsWith(beginRepair.path) && times.push(request.postDataJSON().time))
  /** Goes back without a network, and taps as soon as there is one. */
  async function tapInHaste(name: string) {
    await expect(page.getByText('网络错误')).toBeHidden()
    await page.route(`**${parseTime.path}`, (route) => route.abort())
    await page.goBack()
    await expect(page.getByText('网络错误')).toBeVisible()
    const letGo = await holdCalls(page, parseTime)
    const { length } = times
    await button(page, name).click()
    await page.waitForTimeout(500)
    expect(times).toHaveLength(length)
    letGo()
  }
  await openAgain()
  await button(page, '继续维修').click()
  await button(page, '暂停维修').waitFor()
  await page.waitForTimeout(2000)
  await button(page, '暂停维修').click()
  await button(page, '继续维修').waitFor()
  await tapInHaste('继续维修')
  await button(page, '暂停维修').waitFor()
  expect(times).toEqual([1525, times[1], times[1]])

  await openAgain()
  await button(page, '暂停维修').click()
  await button(page, '继续维修').waitFor()
  await tapInHaste('暂停维修')
  await expect(page.getByText('已显示最新情况')).toBeVisible()
  await expect(button(page, '继续维修')).toBeVisible()
  expect(times).toHaveLength(4)
})

test('a pause that had hung, and takes effect while the work goes on, costs none of its time', async ({ page }) => {
  await page.clock.install()
  await openPaused(page)
  await button(page, '继续维修').click()
  const arrive = await hangCall(page, beginRepair, () => button(page, '暂停维修').click())
  await expect(page.getByText('维修计时')).toContainText(/25分 [45]\d秒/)
  await button(page, '暂停维修').waitFor() // Until then the app looks whether the pause has got through.
  const told = page.waitForRequest(`**${beginRepair.path}`)
  await arrive()
  await setForeground(page, false)
  await page.clock.fastForward('10:00')
  await setForeground(page, true)
  expect((await told).postDataJSON()).toMatchObject({ state: 0 })
  await expect(page.getByText('维修计时')).toContainText(/3[56]分/)
  await expect(button(page, '暂停维修')).toBeVisible()
})

/** Opens an order and says why the repairer refuses it, up to the tap that sends it. */
async function beginRefusal(page: Page) {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  const refused = card(page, '二期-5号楼-1单元-402')
  await refused.click()
  await button(page, '拒绝接单').click()
  await page.getByPlaceholder('请说明理由').fill('今天已有五单')
  return refused
}

test('who has refused an order or been added to one is known, even if the answer gets lost', async ({ page }) => {
  const refused = await beginRefusal(page)
  await loseAnswer(page, orderOn)
  await button(page, '确定').click()
  await expect(detail(page).getByText('客服待派单')).toBeVisible()
  await page.goBack()
  await expect(refused).toBeHidden()

  await card(page, '二期-3号楼-1单元-202').click()
  await button(page, '增加维修人').click()
  await choosePost(page, '客服部', '楼栋管家')
  await loseAnswer(page, repairsEmployeeAddOrderUser)
  await button(page, '确定增加').click()
  await expect(page.getByRole('tab', { name: '王建军' })).toBeVisible()
  await expect(page.getByText('选择维修人员')).toBeHidden()
})

test('a step whose outcome got lost on the way is told as done, shows soon, and the next ones go out', async ({ page }) => {
  await openAsRepairer(page, '一期-2号楼-2单元-601')
  await button(page, '开始维修').waitFor()
  let readAgain = await loseCalls(page, repairDetail)
  await button(page, '开始维修').click()
  await expect(page.getByText('最新内容暂时无法显示')).toBeVisible()
  const isRead = page.waitForResponse(`**${repairDetail.path}`)
  await readAgain()
  await isRead
  await page.waitForTimeout(500) // The look at what has become of the step ends with the clock.
  await button(page, '结束维修').click()
  await expect(detail(page).getByText('维修中')).toBeVisible()
  readAgain = await loseCalls(page, repairDetail)
  await finish(page, photo)
  await expect(page.getByText('操作成功')).toBeVisible()
  await readAgain()
  await expect(button(page, '扫码收费')).toBeVisible()
  await page.goBack()

  let added = 0
  page.on('request', (request) => request.url().endsWith(repairsEmployeeAddOrderUser.path) && added++)
  await card(page, '二期-3号楼-1单元-202').click()
  const add = async () => {
    await button(page, '增加维修人').click()
    await choosePost(page, '客服部', '楼栋管家')
  }
  await add()
  readAgain = await loseCalls(page, repairDetail)
  await button(page, '确定增加').click()
  await expect(page.getByText('您已成功把工单派单给维修人员')).toBeVisible()
  await readAgain()
  await expect(page.getByRole('tab', { name: '王建军' })).toBeVisible()
  expect(added).toBe(1)
})

test('what a manager types about an order stays, while the step before it comes to show', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/repair/index')
  await card(page, '一期-1号楼-1单元-302').click()
  await button(page, '接单').waitFor()
  const readAgain = await loseCalls(page, repairDetail)
  await button(page, '接单').click()
  await expect(page.getByText('最新内容暂时无法显示')).toBeVisible()
  await readAgain()
  await button(page, '取消工单').click()
  await page.getByPlaceholder('请输入取消原因').fill('重复报修')
  await expect(button(page, '派单')).toBeVisible()
  await button(page, '确定取消工单').click()
  await expect(detail(page).getByText('客服取消工单')).toBeVisible()
})

test('an order that a notification has led to stands in the list below it', async ({ page }) => {
  await logIn(page, 'repairer')
  let id: Id | undefined
  const withoutNewest = async (route: Route) => {
    const response = await route.fetch()
    const body = await response.json()
    const isNewest = ({ buildTowerCode }: RepairOrderRow) => buildTowerCode === '5号楼'
    id = body.data.all.find(isNewest).id
    body.data.all = body.data.all.filter((row: RepairOrderRow) => !isNewest(row))
    await route.fulfill({ response, json: body })
  }
  await page.route(`**${repairsUserList.path}`, withoutNewest)
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  const mine = card(page, '二期-5号楼-1单元-402')
  await card(page, '一期-2号楼-2单元-601').waitFor()
  await expect(mine).toBeHidden()
  await page.unroute(`**${repairsUserList.path}`)
  await page.evaluate((order) => (location.hash = `#/pages/repair/repairDetail?id=${order}&type=1`), id)
  await button(page, '同意接单').click()
  await button(page, '确定').click()
  await expect(mine).toContainText('待维修')
})

test('a step that ends after the user has left still shows in the list', async ({ page }) => {
  const letGo = await holdCalls(page, startRepair)
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  const mine = card(page, '一期-2号楼-2单元-601')
  await mine.click()
  await button(page, '开始维修').click()
  await Promise.all([page.waitForResponse(`**${repairDetail.path}`), page.goBack()])
  await expect(mine).toContainText('待维修')
  letGo()
  await expect(mine).toContainText('维修中')
})

test('a step that gets through after the order was opened once more offers there what comes next', async ({ page }) => {
  await page.route(`**${repairDetail.path}`, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 350)) // as on a phone's network
    await route.continue()
  })
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  async function stepAndReturn(room: string, step: { path: string }, name: string) {
    const letGo = await holdCalls(page, step)
    await card(page, room).click()
    await button(page, name).click()
    await page.goBack()
    await card(page, room).click()
    await button(page, name).waitFor()
    letGo()
  }
  await stepAndReturn('二期-5号楼-1单元-402', orderOn, '同意接单')
  await expect(detail(page).getByText('员工待维修')).toBeVisible()
  await expect(button(page, '开始维修')).toBeVisible()
  await page.goBack()

  await stepAndReturn('一期-2号楼-2单元-601', startRepair, '开始维修')
  await expect(detail(page).getByText('维修中')).toBeVisible()
  await expect(button(page, '开始维修')).toBeHidden()
  await expect(button(page, '结束维修')).toBeVisible()
})

test('a payment that the phone has missed shows once it looks again', async ({ page }) => {
  const cashier = await colleague(page, 'cashier')
  await logIn(page, 'repairer')
  await page.route(`**${costStateSelect.path}`, (route) => route.abort())
  for (const phone of [page, cashier]) {
    await openScreen(phone, 'pages/repair/index?isMyDisposal=2')
    await card(phone, '一期-1号楼-2单元-401').click()
    await button(phone, '扫码收费').click()
  }
  await expect(detail(cashier).getByText('已缴')).toBeVisible()
  await page.unroute(`**${costStateSelect.path}`)
  await page.reload()
  await expect(detail(page).getByText('已缴')).toBeVisible()
})

test('whomever a link leads to an order that has ended can collect its money', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await openAsRepairer(page, '一期-1号楼-2单元-401')
  await button(page, '扫码收费').waitFor()
  await manager.evaluate((address) => (location.hash = address), new URL(page.url()).hash)
  await expect(button(manager, '扫码收费')).toBeVisible()
})

test('an address alone sends nothing: the user has to ask for the payment', async ({ page }) => {
  const sent: string[] = []
  page.on('request', (request) => sent.push(new URL(request.url()).pathname.replace('/api', '')))
  await openAsRepairer(page, '一期-1号楼-2单元-401')
  await button(page, '扫码收费').click()
  await expect(page.getByAltText('二维码')).toBeVisible()

  sent.length = 0
  await page.reload()
  await expect(page.getByText('支付金额：60元')).toBeVisible()
  await expect(button(page, '扫码收费')).toBeVisible()
  expect(sent).toContain(repairDetail.path)
  expect(sent).not.toContain(repaidQrCode.path)
  await button(page, '扫码收费').click()
  await expect(page.getByAltText('二维码')).toBeVisible()
})

test('a payment that the back end refuses to prepare takes the earlier code away, and can be asked for again', async ({
  page,
}) => {
  await logIn(page, 'repairer')
  await page.route(`**${costStateSelect.path}`, (route) => route.fulfill({ json: { code: 0, data: { code: '1' } } }))
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  await card(page, '一期-1号楼-2单元-401').click()
  await button(page, '扫码收费').click()
  await expect(page.getByAltText('二维码')).toBeVisible()
  await page.route(`**${repaidQrCode.path}`, (route) => route.fulfill({ json: { code: 1, msg: '通道未开通' } }))
  await setForeground(page, false)
  await setForeground(page, true)
  await expect(page.getByText('该公司还未配置支付通道!')).toBeVisible()
  await expect(page.getByText('有效时间：0s')).toBeVisible()
  await expect(page.getByAltText('二维码')).toBeHidden()
  await page.unroute(`**${repaidQrCode.path}`)
  await button(page, '重试').click()
  await expect(page.getByAltText('二维码')).toBeVisible()
})

test('a payment that the network keeps from being prepared is not the company’s fault', async ({ page }) => {
  await openAsRepairer(page, '一期-1号楼-2单元-401')
  await button(page, '扫码收费').waitFor()
  // The phone loses it between reading the order and asking for the code. The list underneath reads the order too, without a type.
  const loseSignal = async (route: Route) => {
    if (route.request().postDataJSON().type)
      await page.evaluate(() => Object.defineProperty(navigator, 'onLine', { value: false, configurable: true }))
    await route.continue()
  }
  await page.route(`**${repairDetail.path}`, loseSignal)
  await button(page, '扫码收费').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.unroute(`**${repairDetail.path}`)
  await page.evaluate(() => Reflect.deleteProperty(navigator, 'onLine'))
  await button(page, '重试').click()
  await expect(page.getByAltText('二维码')).toBeVisible()
})

test('an order refused just before the network went leaves the list once it is back', async ({ page, context }) => {
  const refused = await beginRefusal(page)
  await loseNetwork(page, orderOn)
  await button(page, '确定').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '取消').click()
  await page.goBack()
  await expect(refused).toBeVisible()
  await context.setOffline(false)
  await expect(refused).toBeHidden()
})

test('who looks at a notification while a photo goes up finds the report as it was', async ({ page }) => {
  await openAsRepairer(page, '二期-3号楼-1单元-202')
  await button(page, '结束维修').click()
  await button(page, '点击上传维修后图片（限3张）').click()
  const letGo = await holdCalls(page, uploadImage)
  await choosePhotos(page, photo)
  await expect(page.getByText('处理中 1/1')).toBeVisible()
  await page.evaluate(() => (location.hash = '#/pages/repair/listIndex'))
  await expect(button(page, '确认维修结束')).toBeHidden()
  letGo()
  await page.goBack()
  await expect(button(page, '确认维修结束')).toBeVisible()
  await expect(page.getByAltText('图片1').last()).toBeVisible()
})

test('an order offers its steps to whom it is sent, and keeps what a manager chooses for it until somebody is', async ({
  page,
}) => {
  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/repair/index')
  await card(manager, '二期-5号楼-1单元-402').click()
  await openAsRepairer(page, '二期-5号楼-1单元-402')
  await button(page, '同意接单').waitFor()

  await button(manager, '改派').click()
  await chooseRepairer(manager)
  await chooseVisit(manager)
  const read = page.waitForResponse(`**${repairDetail.path}`)
  await button(manager, '确定派单').click()
  await expect(manager.getByText('改派成功！')).toBeVisible()
  await read
  await page.waitForTimeout(200) // until it is drawn
  await expect(button(page, '同意接单')).toBeVisible()

  await button(manager, '改派').click()
  await choose(manager, '部门', '客服部', '工程部') // It begins with those who have the order.
  await choose(manager, '岗位', '楼栋管家')
  await chooseVisit(manager)
  const address = page.url()
  await button(page, '拒绝接单').click()
  await page.getByPlaceholder('请说明理由').fill('今天已有五单')
  await button(page, '确定').click()
  await expect(detail(manager).getByText('客服待派单')).toBeVisible()
  await button(manager, '确定派单').click()
  await expect(manager.getByText('派单成功！')).toBeVisible()

  await expect(page).toHaveURL(/repair\/index/)
  // An old notification leads there still.
  await page.evaluate((link) => (location.hash = new URL(link).hash), address)
  await expect(detail(page).getByText('员工待接单')).toBeVisible()
  await expect(button(page, '同意接单')).toBeHidden()
})

test('an order that is sent to a colleague instead offers its steps to them alone', async ({ page }) => {
  const [manager, caretaker] = [await colleague(page, 'manager'), await colleague(page, 'caretaker')]
  await openScreen(manager, 'pages/repair/index')
  await card(manager, '二期-5号楼-1单元-402').click()
  await openAsRepairer(page, '二期-5号楼-1单元-402')
  await button(page, '同意接单').waitFor()
  await button(manager, '改派').click()
  await choosePost(manager, '客服部', '楼栋管家')
  await chooseVisit(manager)
  await button(manager, '确定派单').click()
  await expect(button(page, '同意接单')).toBeHidden()
  await page.reload()
  await expect(tab(page, '王建军')).toBeVisible()
  await expect(button(page, '同意接单')).toBeHidden()

  await openScreen(caretaker, 'pages/repair/index?isMyDisposal=2')
  await card(caretaker, '二期-5号楼-1单元-402').click()
  await button(caretaker, '同意接单').click()
  await expect(detail(page).getByText('员工待维修')).toBeVisible()
  for (const step of ['开始维修', '拒绝维修', '增加维修人']) await expect(button(page, step)).toBeHidden()
  await page.goBack()
  await expect(card(page, '二期-3号楼-1单元-202')).toBeVisible()
  await expect(card(page, '二期-5号楼-1单元-402')).toBeHidden()
})

test('a dispatch is arranged for when the owner expects it, and known to whomever it names in other words', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/repair/index')
  await card(manager, '一期-2号楼-1单元-101').click() // for tomorrow at nine
  await button(manager, '派单').click()
  await chooseRepairer(manager)
  await chooseVisit(manager)
  const sent = manager.waitForRequest(`**${sendRepairOrder.path}`)
  await button(manager, '确定派单').click()
  expect((await sent).postDataJSON().toTime).toMatch(/ 09:00:00$/)

  await logIn(page, 'repairer')
  await page.route(`**${repairDetail.path}`, async (route) => {
    const response = await route.fetch()
    const body = await response.json()
    for (const dispatch of body.data.orders)
      Object.assign(dispatch, { sysEmpUserName: '李伟（工程部）', sysEmpUserTel: '138****8002' })
    await route.fulfill({ response, json: body })
  })
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  await card(page, '一期-2号楼-1单元-101').click()
  await button(page, '同意接单').click()
  await expect(page.getByText('请准时到达维修地点维修')).toBeVisible()
})

/** Takes on an order from the list of the manager. */
async function handleOneself(page: Page) {
  await card(page, '一期-1号楼-1单元-302').click()
  await button(page, '自行处理').click()
  await chooseVisit(page)
  await page.getByPlaceholder('请输入注意事项!').fill('先关总阀')
  await button(page, '确定自行处理').click()
  await button(page, '确定').click()
}

test('who handles an order oneself hears where the work goes on, and finds it there', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/repair/index')
  await handleOneself(page)
  await expect(page.getByText('首页的“报修待处理”')).toBeVisible()
  await button(page, '确定').click()
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  await card(page, '一期-1号楼-1单元-302').click()
  await expect(button(page, '开始维修')).toBeVisible()
})

test('whom a colleague adds to an order is not taken for the one whose sending failed', async ({ page }) => {
  const other = await colleague(page, 'repairer')
  await logIn(page, 'repairer')
  for (const phone of [page, other]) {
    await openScreen(phone, 'pages/repair/index?isMyDisposal=2')
    await card(phone, '二期-3号楼-1单元-202').click()
    await button(phone, '增加维修人').click()
    await (phone === page ? choosePost(phone, '客服部', '楼栋管家') : choosePost(phone, '财务部', '收费员'))
  }
  await loseCall(page, repairsEmployeeAddOrderUser)
  await button(page, '确定增加').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(other, '确定增加').click()
  await expect(page.getByRole('tab')).toHaveCount(2)
  await expect(button(page, '确定增加')).toBeVisible()
})

test('a repairer is added once, whether or not the people of the post were read, and the next choice stays', async ({ page }) => {
  let added = 0
  page.on('request', (request) => request.url().endsWith(repairsEmployeeAddOrderUser.path) && added++)
  await openAsRepairer(page, '二期-3号楼-1单元-202')
  await button(page, '增加维修人').click()
  const people = `**${getProjectScopeLimitCorporateLevel.path}`
  await page.route(people, (route) => (route.request().postDataJSON().level === 5 ? route.abort() : route.continue()))
  await choosePost(page, '客服部', '楼栋管家')
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.unroute(people)
  await loseAnswer(page, repairsEmployeeAddOrderUser)
  await button(page, '确定增加').click()
  await expect(page.getByRole('tab', { name: '王建军' })).toBeVisible()
  await expect(button(page, '确定增加')).toBeHidden()
  expect(added).toBe(1)

  await button(page, '增加维修人').click()
  await choosePost(page, '财务部', '收费员')
  await loseAnswer(page, repairsEmployeeAddOrderUser)
  const readAgain = await loseCalls(page, repairDetail)
  await button(page, '确定增加').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '取消').click()
  await button(page, '增加维修人').click()
  await choosePost(page, '工程部', '水电维修工')
  await readAgain()
  await expect(page.getByRole('tab')).toHaveCount(3)
  await expect(button(page, '确定增加')).toBeVisible()
  await expect(button(page, '水电维修工')).toBeVisible()
})

test('a payment after the time of its code shows with the next news', async ({ page }) => {
  const cashier = await colleague(page, 'cashier')
  await page.clock.install()
  await logIn(page, 'repairer')
  await page.route(`**${costStateSelect.path}`, (route) => route.fulfill({ json: { code: 0, data: { code: '1' } } }))
  const collect = async (phone: Page) => {
    await openScreen(phone, 'pages/repair/index?isMyDisposal=2')
    await card(phone, '一期-1号楼-2单元-401').click()
    await button(phone, '扫码收费').click()
    await expect(phone.getByAltText('二维码')).toBeVisible()
  }
  await collect(page)
  await page.clock.runFor(201_000)
  await expect(page.getByText('有效时间：0s')).toBeVisible()
  await collect(cashier)
  await expect(detail(page).getByText('已缴')).toBeVisible()
})

/** Sends what a sheet asks for, corrects it while there is no network, and hears that the first version counts. */
async function correctCutOff(page: Page, endpoint: { path: string }, confirm: string, correct: () => Promise<unknown>) {
  await loseNetwork(page, endpoint)
  await button(page, confirm).click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await correct()
  await page.context().setOffline(false)
  const answer = page.getByRole('dialog').filter({ hasText: '之后填写的内容没有提交' })
  await answer.getByRole('button', { name: '确定' }).click()
}

test('a manager who corrects what has got through already hears so, and sees whom the order went to', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/repair/index')
  await card(page, '一期-2号楼-1单元-101').click()
  await button(page, '派单').click()
  await chooseRepairer(page)
  await chooseVisit(page)
  await correctCutOff(page, sendRepairOrder, '确定派单', () => choose(page, '部门', '客服部', '工程部'))
  await expect(page.getByText('已派给：李伟')).toBeVisible()
  await choose(page, '岗位', '楼栋管家')
  await button(page, '确定派单').click()
  await expect(page.getByText('改派成功！')).toBeVisible()

  await button(page, '取消工单').click()
  const reason = page.getByPlaceholder('请输入取消原因')
  await reason.fill('重复报修')
  await correctCutOff(page, cancelRepairOrder, '确定取消工单', () => reason.fill('业主已自行修好'))
  await expect(reason).toBeHidden()
  await lookAndGoBack(page)

  await loseNetwork(page, changeRepairOrder)
  await handleOneself(page)
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.getByPlaceholder('请输入注意事项!').fill('带上软管')
  await page.context().setOffline(false)
  await expect(page.getByText('之后填写的内容没有提交')).toBeVisible()
})

test('who has turned to another step hears that the first one counts', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/repair/index')
  await loseNetwork(page, changeRepairOrder)
  await handleOneself(page)
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '取消').click()
  await button(page, '取消工单').click()
  await page.getByPlaceholder('请输入取消原因').fill('重复报修')
  await page.context().setOffline(false)
  await expect(page.getByText('之后填写的内容没有提交')).toBeVisible()
  await expect(page.getByText('操作成功')).toBeHidden()
})

test('what a manager has sent is nobody else’s doing, though it had hung or was sent from above', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'manager')
  await openScreen(page, 'pages/repair/index')
  await card(page, '一期-2号楼-1单元-101').click()
  await button(page, '派单').click()
  await chooseRepairer(page)
  await chooseVisit(page)
  const dispatch = await hangCall(page, sendRepairOrder, () => button(page, '确定派单').click())
  await dispatch()
  await expect(page.getByText('派单成功！')).toBeVisible()
  await expect(button(page, '确定派单')).toBeHidden()
  await expect(page.getByText('同事已派单')).toBeHidden()

  await button(page, '取消工单').click()
  await page.getByPlaceholder('请输入取消原因').fill('重复报修')
  const cancel = await hangCall(page, cancelRepairOrder, () => button(page, '确定取消工单').click())
  await cancel()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(button(page, '确定取消工单')).toBeHidden()
  await lookAndGoBack(page)

  await card(page, '二期-5号楼-1单元-402').click()
  await button(page, '改派').click()
  await page.evaluate(() => (location.hash += '&above')) // as a notification does
  await expect(page.getByText('报修派单')).toBeHidden()
  await button(page, '改派').click()
  await choosePost(page, '客服部', '楼栋管家')
  await chooseVisit(page)
  await button(page, '确定派单').click()
  await expect(page.getByText('改派成功！')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('已派给：王建军')).toBeVisible()
  await expect(page.getByText('同事已派单')).toBeHidden()
})

test('a colleague’s dispatch leaves what a manager is choosing, and is told', async ({ page }) => {
  const other = await colleague(page, 'head')
  await logIn(page, 'manager')
  for (const phone of [page, other]) {
    await openScreen(phone, 'pages/repair/index')
    await card(phone, '二期-5号楼-1单元-402').click()
    await button(phone, '改派').click()
    await (phone === page ? chooseRepairer(phone) : choosePost(phone, '客服部', '楼栋管家'))
    await chooseVisit(phone)
  }
  await button(other, '确定派单').click()
  await expect(page.getByText('同事已派单给王建军')).toBeVisible()
  await button(page, '确定').click()
  await button(page, '确定派单').click()
  await expect(page.getByText('改派成功！')).toBeVisible()
})

test('what a manager is choosing for an order closes once a colleague has taken it', async ({ page }) => {
  const other = await colleague(page, 'head')
  await logIn(page, 'manager')
  for (const phone of [page, other]) {
    await openScreen(phone, 'pages/repair/index')
    await card(phone, '一期-1号楼-1单元-302').click()
  }
  await button(page, '自行处理').click()
  await page.getByText('请选择上门时间！').click()
  await expect(button(page, '下一步')).toBeVisible()
  await button(other, '接单').click()
  await expect(page.getByText('状态已有变化')).toBeVisible()
  await expect(button(page, '下一步')).toBeHidden()
})

test('a colleague’s step is not taken for the one that a manager couldn’t send', async ({ page, context }) => {
  const other = await colleague(page, 'manager')
  await logIn(page, 'manager')
  const reason = (phone: Page) => phone.getByPlaceholder('请输入取消原因')
  for (const phone of [page, other]) {
    await openScreen(phone, 'pages/repair/index')
    await card(phone, '一期-2号楼-1单元-101').click()
    await button(phone, '取消工单').click()
    await reason(phone).fill('重复报修')
  }
  await context.setOffline(true)
  await button(page, '确定取消工单').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(other, '确定取消工单').click()
  await expect(reason(other)).toBeHidden()
  await context.setOffline(false)
  await expect(page.getByText('状态已有变化')).toBeVisible()
  await expect(reason(page)).toBeHidden()
})

test('a repairer who corrects what has got through already hears so', async ({ page }) => {
  const refused = await beginRefusal(page)
  const reason = page.getByPlaceholder('请说明理由')
  await correctCutOff(page, orderOn, '确定', () => reason.fill('没有配件'))
  await expect(reason).toBeHidden()
  await lookAndGoBack(page)
  await expect(refused).toBeHidden()

  await card(page, '二期-3号楼-1单元-202').click()
  await button(page, '增加维修人').click()
  await choosePost(page, '客服部', '楼栋管家')
  await correctCutOff(page, repairsEmployeeAddOrderUser, '确定增加', () => choose(page, '部门', '财务部', '客服部'))
  await expect(page.getByRole('tab', { name: '王建军' })).toBeVisible()
})

test('what the news takes off a screen, while an answer gets lost, is no correction of the user’s', async ({ page }) => {
  await openAsRepairer(page, '一期-2号楼-2单元-601')
  const duration = page.getByText('预计维修时间：')
  await expect(duration).toBeVisible()
  await button(page, '拒绝维修').click()
  await page.getByPlaceholder('请说明理由').fill('没带工具')
  let read: Promise<unknown> | undefined
  await page.route(`**${orderOn.path}`, async (route) => {
    await route.fetch()
    await duration.waitFor({ state: 'hidden' })
    read = page.waitForResponse(`**${repairDetail.path}`)
    await route.abort()
  })
  await button(page, '确定').click()
  await expect.poll(() => read).toBeDefined()
  await read
  await page.waitForTimeout(500) // until it is drawn
  await expect(page.getByText('之后填写的内容没有提交')).toBeHidden()
})

test('a photo added after the repair has ended is said not to count', async ({ page }) => {
  await openAsRepairer(page, '二期-3号楼-1单元-202')
  await button(page, '结束维修').click()
  await button(page, '点击上传维修后图片（限3张）').click()
  await choosePhotos(page, photo, 'public/static/empty.png')
  await expect(page.getByAltText('图片2')).toBeVisible()
  await correctCutOff(page, endRepair, '确认维修结束', () => button(page, '删除').first().click())
  await expect(button(page, '扫码收费')).toBeVisible()
})

test('while the answer to a refusal is on its way, no reading says that the order has gone', async ({ page }) => {
  await openAsRepairer(page, '一期-2号楼-2单元-601')
  await button(page, '拒绝维修').click()
  await page.getByPlaceholder('请说明理由').fill('没有配件')
  const letGo = await holdAnswer(page, orderOn)
  const read = page.waitForResponse(`**${repairDetail.path}`)
  await button(page, '确定').click()
  await (await read).finished()
  await page.waitForTimeout(800)
  await expect(page.getByText('该记录已不存在')).toHaveCount(0)
  letGo()
  await expect(page.getByText('操作成功')).toBeVisible()
})

test('the time left to take an order runs while the list lies open', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/repair/index?isMyDisposal=2')
  await expect(card(page, '二期-5号楼-1单元-402')).toBeVisible()
  const read = page.waitForRequest(`**${repairsUserList.path}`)
  await page.clock.runFor(61_000)
  await read
})
