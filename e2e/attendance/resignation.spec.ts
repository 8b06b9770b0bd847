import type { Page } from '@playwright/test'
import { updateDraloOaQuitById } from '../../src/api/applyApi'
import { arrangementApi, cashDumpApi, cycleplanApi, goodsApi, repairApi } from '../../src/api'
import { confirmSeparation, forcedSeparation, getDetail } from '../../src/api/quitApi'
import { password, people } from '../../sample/people'
import {
  button,
  call,
  chooseFiles,
  colleague,
  expect,
  holdCalls,
  logIn,
  lookAndGoBack,
  loseAnswer,
  openScreen,
  photo,
  sessionOf,
  test,
} from '../fixtures'

/** Answers the question on the screen. */
async function answer(page: Page, question: string, name: string) {
  // The dialog before may still be fading out.
  await page.getByRole('dialog').filter({ hasText: question }).getByRole('button', { name }).click()
}

async function fillIn(page: Page, type: string, reason: string) {
  // A form that has only just come up takes no taps yet.
  await expect(async () => {
    await page.getByText('离职类型：').click()
    await expect(button(page, type)).toBeVisible({ timeout: 2000 })
  }).toPass()
  await button(page, type).click()
  await button(page, '确认').click()
  await page.getByText('离职时间：').click()
  await page.getByRole('gridcell').and(page.locator(':not(.van-calendar__day--disabled)')).first().click()
  await page.getByPlaceholder('请输入离职原因!').fill(reason)
  await chooseFiles(button(page, '* 上传离职报告 （限三张）'), photo)
  await expect(page.getByAltText('图片1')).toBeVisible()
}

async function file(page: Page) {
  await button(page, '提交离职申请').click()
  await answer(page, '是否确定申请离职', '确认申请')
  await answer(page, '申请离职成功！', '确定')
  await expect(page).toHaveURL(/mine\/setup/)
}

async function decide(superior: Page, applicant: string, decision: string, reason: string) {
  await openScreen(superior, 'pages/attendance/quit/quitList')
  const request = superior.getByText(`${applicant}提交的离职申请`)
  await request.click()
  await button(superior, decision).click()
  await button(superior, `确认${decision}`).click()
  await expect(superior.getByText('请填写审批原因')).toBeVisible()
  await superior.getByPlaceholder('请输入审批原因').fill(reason)
  await button(superior, `确认${decision}`).click()
  await expect(superior).toHaveURL(/quitList/)
  await expect(superior.getByText('暂无待我审批数据').or(superior.getByRole('article')).first()).toBeVisible()
  await expect(request).toBeHidden()
}

test('who resigns leaves on the day, once all superiors agree', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/quit/quitsubmission')
  await button(page, '申请离职').click()
  await fillIn(page, '合同到期', '合同到期，不再续签。')
  await file(page)

  for (const superior of ['manager', 'head'] as const) {
    await decide(await colleague(page, superior), '王建军', '同意', '同意，请交接好工作。')
  }

  await openScreen(page, 'pages/attendance/quit/quitApplication')
  await page.getByText('已通过').click()
  await button(page, '确认离职').click()
  await answer(page, '您确认离职吗？', '确定')
  await expect(page).toHaveURL(/login\/login/)
  await page.goto('/')
  await expect(page).toHaveURL(/login\/login/)
})

test('who has left gets to the login, though the answer got lost', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/attendance/quit/quitApplication')
  await page.getByText('已通过').click()
  await loseAnswer(page, confirmSeparation)
  await button(page, '确认离职').click()
  await answer(page, '您确认离职吗？', '确定')
  await expect(page).toHaveURL(/login\/login/)
})

test('so does who has gone back before anything told of it, but not who looks at the record on another phone later', async ({
  page,
}) => {
  const other = await colleague(page, 'manager')
  await logIn(page, 'manager')
  await openScreen(page, 'pages/attendance/quit/quitApplication')
  const record = page.getByText('已通过')
  await record.click()
  await expect(button(page, '确认离职')).toBeVisible()
  await page.route(`**${getDetail.path}`, (route) => route.abort())
  await loseAnswer(page, confirmSeparation)
  await button(page, '确认离职').click()
  await answer(page, '您确认离职吗？', '确定')
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.goBack()
  await page.unroute(`**${getDetail.path}`)
  await record.click()
  await expect(page.getByText('离职成功！')).toBeVisible()
  await expect(page).toHaveURL(/login\/login/)

  await openScreen(other, 'pages/attendance/quit/quitApplication')
  await other.getByText('已通过').click()
  await expect(button(other, '返回上一页')).toBeVisible()
  await expect(other.getByText('离职成功！')).toBeHidden()
})

test('whoever has left can’t sign in any more, and their superior decides in their place', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/attendance/quit/quitApplication')
  await page.getByText('已通过').click()
  await expect(page.getByText('7800')).toBeVisible() // as in the wages
  await button(page, '确认离职').click()
  await answer(page, '您确认离职吗？', '确定')
  await expect(page).toHaveURL(/login\/login/)
  await page.getByPlaceholder('请输入手机号').fill(people.manager.tel)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByText('我已阅读并同意').click()
  await button(page, '立 即 登 录').click()
  await expect(page.getByText('暂无未加入企业')).toBeVisible()

  const head = await colleague(page, 'head')
  await openScreen(head, 'pages/approval/indexApproval?flag=1')
  await head.getByRole('article').filter({ hasText: '陈静的缺卡申请' }).click()
  await button(head, '同意').click()
  await head.getByPlaceholder('请说明理由').fill('情况属实')
  await button(head, '确定审批').click()
  await expect(head.getByText('操作成功')).toBeVisible()
})

test('who is refused may give up and apply again, which nobody else can do for them', async ({ page }) => {
  const superior = await colleague(page, 'manager')
  await decide(superior, '陈静', '拒绝', '请再考虑一下。')
  await superior.getByText('全部下级').click()
  await superior.getByText('陈静提交的离职申请').click()
  await expect(button(superior, '强制离职')).toBeHidden()
  await button(superior, '返回上一页').click()
  await expect(superior).toHaveURL(/quitList/)

  await logIn(page, 'cashier')
  await openScreen(page, 'pages/attendance/quit/quitApplication')
  await page.getByText('已拒绝').click()
  await expect(page.getByText('请再考虑一下。')).toBeVisible()
  const reading = `**${getDetail.path}`
  await page.route(reading, (route) => route.abort())
  await button(page, '放弃离职').click()
  await answer(page, '您确认放弃离职吗？', '确定')
  await expect(page.getByText('最新内容暂时无法显示')).toHaveText(/^操作成功/)
  await page.unroute(reading)
  await button(page, '再次申请离职').click()
  await fillIn(page, '离职', '已经考虑清楚。')
  await file(page)
})

test('what was still to be handed over is forgotten once the resignation is given up on another phone', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/attendance/quit/quitApplication')
  await page.getByText('已拒绝').click()
  await button(page, '强制离职').click()
  await answer(page, '您确认强制离职吗？', '确定')
  await answer(page, '3 件物品未移交', '去移交')
  await expect(page).toHaveURL(/myWarehouse/)

  const other = await colleague(page, 'repairer')
  await openScreen(other, 'pages/attendance/quit/quitApplication')
  await other.getByText('已拒绝').click()
  await button(other, '放弃离职').click()
  await answer(other, '您确认放弃离职吗？', '确定')
  await expect(button(other, '再次申请离职')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('3 件物品未移交')).toBeHidden()
  await button(page, '再次申请离职').click()
  await expect(page).toHaveURL(/quitsubmission2/)
})

/** Does or gives back whatever the repairer still has to do. */
async function finishWork(page: Page) {
  const uuid = await sessionOf(page, 'repairer')
  const { id } = people.repairer
  const own = { pageIndex: 1, org_id: 12, user_idS: id, work_state: 0 }
  for (const { pid, work_detail_id } of (await call(page, arrangementApi.getTableData, own, uuid)).data.datalist) {
    const refusal = { pid, work_detail_id, operation: 3 as const, work_refuse_reason: '即将离职' }
    await call(page, arrangementApi.updateWork, refusal, uuid)
  }
  const none = { cycleName: null, proId: null, startTime: null, endTime: null, unitCyclePeriod: null }
  const cycles = { ...none, cycleState: 0, type: 0, pageIndex: 1, pageSize: 10, orgId: 12, userId: id } as const
  for (const cycle of (await call(page, cycleplanApi.getCycleWork, cycles, uuid)).data.dataList) {
    const completion = {
      id: Number(cycle.id),
      cycleCompletePersonId: id,
      cycleContent: '正常',
      cycleCompleteImages: photo,
      publicity: 0,
      publicity2: 0,
      redDot: 0,
    } as const
    await call(page, cycleplanApi.getcompleteData2, completion, uuid)
  }
  for (const type of [1, 2] as const) {
    const orders = { org_id: 12, type, curPage: 1, limit: 20 }
    for (const { id, sendOrdersId } of (await call(page, repairApi.repairList, orders, uuid)).data.all) {
      await call(page, repairApi.orderOn, { repartsId: id, id: sendOrdersId, status: 2, info: '即将离职' }, uuid)
      const end = { repairsId: id, sendOrderId: sendOrdersId, time: 1800, picture: photo }
      await call(page, repairApi.endRepair, end, uuid)
    }
  }
}

/** Leads from the records of the cash to the form, which opens them anew, and back. */
async function handOverCash(page: Page) {
  await button(page, '转存现金').click()
  await page.getByPlaceholder('请输入转存金额').fill(await inHand(page))
  await page.getByPlaceholder('请输入备注').fill('离职交接')
  await button(page, '确定转存现金').click()
  await answer(page, '您确认转存李伟的现金吗？', '确定')
  await expect(page.getByRole('article').filter({ hasText: '手中余额：0元' })).toBeVisible()
}

async function inHand(page: Page) {
  const own = { user_id: people.repairer.id, org_id: 12 }
  const { data } = await call(page, cashDumpApi.getCashTransfersInfoByUserInfo, own, await sessionOf(page, 'repairer'))
  return String(data.balance)
}

/** Gives a colleague the first of the goods that the repairer has, and with it the rest. */
async function handOverGoods(page: Page) {
  await page.getByRole('article').first().click()
  await button(page, '转移').click()
  await page.getByText('接收人').click()
  await page.locator('.van-popup').getByText('陈静').click()
  await page.locator('.van-popup').getByRole('button', { name: '确认' }).click()
  await page.locator('.action-bar').getByRole('button', { name: '确认' }).click()
  await answer(page, '物品转移成功后到接收人我的库存', '确定')
  await expect(page).toHaveURL(/itemDetails/)
  await giveGoodsAway(page)
  await lookAndGoBack(page)
  await expect(page).toHaveURL(/myWarehouse/)
}

/** Gives a colleague whatever goods the repairer still has. */
async function giveGoodsAway(page: Page) {
  const uuid = await sessionOf(page, 'repairer')
  const own = { pageIndex: 1, userId: people.repairer.id, articles_state: 6, lieBiaoType: 1, articles_type: 1 } as const
  for (const { pid, articles_type, user_id } of (await call(page, goodsApi.itemStatus, own, uuid)).data.datalist) {
    const receiver = { owner_id: people.cashier.id, owner_id_Name: people.cashier.name }
    const transfer = { ...receiver, id: pid!, user_id, articles_type, org_id: 12, remove_quantity: 1, text: '离职移交' }
    await call(page, goodsApi.submitTransfer, transfer, uuid)
  }
}

test('who leaves by force hands over everything first', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/attendance/quit/quitApplication')
  await page.getByText('已拒绝').click()
  for (const [remainder, place] of [
    ['3 件物品未移交', /myWarehouse\?type=5/],
    ['工作安排 1', /indexArrangement/],
    ['元现金未上交', /cashDumpRecord/],
  ] as const) {
    await button(page, '强制离职').click()
    await answer(page, '您确认强制离职吗？', '确定')
    await answer(page, remainder, '去移交')
    await expect(page).toHaveURL(place)
    if (place.test('indexArrangement')) await finishWork(page)
    if (place.test('cashDumpRecord')) await handOverCash(page)
    if (place.test('myWarehouse?type=5')) await handOverGoods(page)
    await lookAndGoBack(page)
    await answer(page, remainder, '取消')
  }
  await button(page, '强制离职').click()
  await answer(page, '您确认强制离职吗？', '确定')
  await expect(page.getByText('离职成功！')).toBeVisible()
  await expect(page).toHaveURL(/quitApplication/)
  await page.getByText('已拒绝').click()
  await expect(button(page, '返回上一页')).toBeVisible()
  await expect(button(page, '强制离职')).toBeHidden()

  // Until then there are thirty days of work, and the superiors know of it.
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ latitude: 40.8254, longitude: 111.6681 })
  await openScreen(page, 'pages/attendance/clockIn/index')
  await page.getByRole('button', { name: '上班打卡' }).click()
  await expect(page.getByRole('heading', { name: '上班打卡成功！' })).toBeVisible()
  const manager = await colleague(page, 'manager')
  await manager.getByRole('tab', { name: '私信' }).click()
  await expect(manager.getByText('李伟已选择强制离职')).toBeVisible()
  await openScreen(manager, 'pages/attendance/quit/quitList')
  await manager.getByText('全部下级').click()
  await manager.getByText('李伟提交的离职申请').first().click()
  await expect(manager.getByText('申请人已选择强制离职')).toBeVisible()
})

test('who leaves by force learns what has come of it, be it after they have gone back or after a lost answer', async ({
  page,
}) => {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/attendance/quit/quitApplication')
  const record = page.getByText('已拒绝')
  const leaveByForce = async () => {
    await button(page, '强制离职').click()
    await answer(page, '您确认强制离职吗？', '确定')
  }
  await record.click()
  const letGo = await holdCalls(page, forcedSeparation)
  const isSent = page.waitForRequest(`**${forcedSeparation.path}`)
  await leaveByForce()
  await isSent
  await page.goBack()
  await expect(page).toHaveURL(/quitApplication/)
  letGo()
  await expect(page.getByText('3 件物品未移交')).toBeVisible()

  await giveGoodsAway(page)
  await finishWork(page)
  await record.click()
  await leaveByForce()
  await answer(page, '元现金未上交', '去移交')
  await handOverCash(page)
  await lookAndGoBack(page)
  await answer(page, '元现金未上交', '取消')
  await loseAnswer(page, forcedSeparation)
  await leaveByForce()
  await expect(page.getByText('离职成功！')).toBeVisible()
  await expect(page).toHaveURL(/quitApplication/)
})

test('a form that stays open over midnight no longer offers the day before', async ({ page }) => {
  await page.clock.install({ time: '2027-05-14T23:55:00+08:00' })
  await logIn(page)
  await openScreen(page, 'pages/attendance/quit/quitsubmission2')
  await page.getByText('离职时间：').click()
  const yesterday = page.getByRole('gridcell', { name: '14' }).first()
  await expect(yesterday).not.toHaveClass(/disabled/)
  await page.clock.runFor(600_000)
  await expect(yesterday).toHaveClass(/disabled/)
})

test('a decision on the older detail is known, even if its answer gets lost', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/index/index')
  await page.evaluate(() => (location.hash = '#/pages/apply/quitDetail?id=5003'))
  await loseAnswer(page, updateDraloOaQuitById)
  await button(page, '同意').click()
  await expect(page.getByText('操作成功！')).toBeVisible()
  await expect(page).toHaveURL(/index\/index$/)
})
