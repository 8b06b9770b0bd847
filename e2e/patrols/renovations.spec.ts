import type { Page, Route } from '@playwright/test'
import { getCheckList, getDraloOaRenovateListPageTwo, updateDraloOaRenovateApproval } from '../../src/api/applyApi'
import { increaseFitment, inspFitment } from '../../src/api/fitmentApi'
import { getexminSubmit, getRenovate } from '../../src/api/userApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  logIn,
  lookAndGoBack,
  loseAnswer,
  loseNetwork,
  openScreen,
  photo,
  refuseCall,
  sheetButton,
  test,
} from '../fixtures'

test('a renovation is checked on site, and the next one to check finds the answers', async ({ page }) => {
  const place = '二期-3号楼-1单元-402'
  const question = (text: string) => page.locator('main > section').filter({ hasText: text })
  await logIn(page)
  await openScreen(page, 'pages/fitment/pollingFitment')
  await refuseCall(page, inspFitment)
  await card(page, place).click()
  await expect(button(page, '确认已验收')).toBeHidden()
  await button(page, '重试').click()

  const extinguisher = question('灭火器')
  await extinguisher.getByRole('radio', { name: '不合格' }).click()
  await extinguisher.getByPlaceholder('请写明原因!').fill('没有灭火器。')
  await extinguisher.getByRole('button', { name: '点击上传现场图片' }).click()
  await choosePhotos(page, photo)
  await expect(extinguisher.getByAltText('图片1')).toBeVisible()
  await page.getByRole('tab', { name: '检查记录' }).click()
  await expect(page.getByText('暂无检查记录')).toBeVisible()
  await page.getByRole('tab', { name: '待检查' }).click()

  await refuseCall(page, increaseFitment)
  await button(page, '确认已验收').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(extinguisher.getByPlaceholder('请写明原因!')).toHaveValue('没有灭火器。')
  await button(page, '确认已验收').click()
  await expect(card(page, place)).toContainText('已巡检')
  await expect(card(page, place)).toContainText('不合格：1')

  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/fitment/pollingFitment')
  await card(manager, place).click()
  await expect(manager.getByText('未到巡检时间')).toBeVisible()
  await manager.getByRole('tab', { name: '检查记录' }).click()
  await card(manager, '王建军').click()
  await expect(manager.getByText('检查备注：没有灭火器。')).toBeVisible()
  await expect(manager.getByAltText('图片1')).toBeVisible()
})

test('a check whose answer got lost is not made again', async ({ page }) => {
  const place = '二期-3号楼-2单元-102'
  await logIn(page)
  await openScreen(page, 'pages/fitment/pollingFitment')
  await card(page, place).click()
  await loseAnswer(page, increaseFitment)
  await button(page, '确认已验收').click()
  await expect(card(page, place)).toContainText('已验收')
})

/** The same due check, on the phones of a caretaker and a manager */
async function openCheckOnTwo(page: Page, place: string): Promise<Page> {
  const manager = await colleague(page, 'manager')
  await logIn(page)
  for (const phone of [page, manager]) {
    await openScreen(phone, 'pages/fitment/pollingFitment')
    await card(phone, place).click()
    await expect(button(phone, '确认已验收')).toBeVisible()
  }
  return manager
}

test('a check that a colleague has made meanwhile is no success, and what was typed stays readable', async ({ page }) => {
  const place = '二期-3号楼-1单元-402'
  const manager = await openCheckOnTwo(page, place)
  const reason = manager.getByPlaceholder('请写明原因!').first()
  await reason.fill('没有出入证。')
  const beFaster = async (route: Route) => {
    await button(page, '确认已验收').click()
    await expect(card(page, place)).toContainText('已巡检')
    await route.fetch()
    await route.abort()
  }
  await manager.route(`**${increaseFitment.path}`, beFaster, { times: 1 })
  await button(manager, '确认已验收').click()
  await expect(manager.getByText('该检查已完成')).toBeVisible()
  await expect(button(manager, '确认已验收')).toBeHidden()
  await expect(reason).toHaveValue('没有出入证。')
  await button(manager, '返回上一页').click()
  await expect(card(manager, place)).toContainText('已巡检')
})

test('the form of a check tells that a colleague has made it before anybody fills it in again', async ({ page }) => {
  const place = '二期-3号楼-1单元-402'
  const manager = await openCheckOnTwo(page, place)
  await button(page, '确认已验收').click()
  await expect(manager.getByText('该检查已完成')).toBeVisible()
  await expect(button(manager, '确认已验收')).toBeHidden()
})

test('a renovation is approved, or else the words of the back end show and the dialog stays', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/mine/apply/apply')
  await page.getByRole('button', { name: /^装修审批/ }).click()
  await page
    .getByRole('button', { name: /^装修审批/ })
    .last()
    .click()
  await card(page, '南门商铺12号').click()
  await button(page, '同意').click()
  await page.getByPlaceholder('请输入原因').fill('图纸齐全。')
  const unpaid = { json: { code: 0, data: { code: 1, msg: '押金尚未到账' } } }
  await page.route(`**${getCheckList.path}`, (route) => route.fulfill(unpaid), { times: 1 })
  await button(page, '确定').click()
  await expect(page.getByText('押金尚未到账')).toBeVisible()
  await expect(page.getByPlaceholder('请输入原因')).toHaveValue('图纸齐全。')
  await button(page, '确定').click()
  // The head has still to decide.
  await expect(card(page, '南门商铺12号')).not.toContainText(/待审核|已通过/)

  await openScreen(page, 'pages/pendings/approvals')
  await expect(card(page, '南门商铺12号')).toBeHidden()
  await card(page, '一期-2号楼-1单元-302').getByRole('button', { name: '驳回' }).click()
  await expect(page.getByText('暂无数据')).toBeVisible()
  await openScreen(page, 'pages/mine/apply/renovation')
  await expect(card(page, '南门商铺12号')).toBeVisible()
  await expect(card(page, '一期-2号楼-1单元-302')).toBeHidden()
})

test('an application that is off the list is decided: by a lost answer, or by whoever was faster', async ({ page }) => {
  const shop = '南门商铺12号'
  const otherPhone = await colleague(page, 'manager')
  await logIn(page, 'manager')
  for (const phone of [page, otherPhone]) {
    await openScreen(phone, 'pages/mine/apply/renovation')
    await card(phone, shop).click()
    await button(phone, '拒绝').click()
  }
  await loseAnswer(page, getCheckList)
  await button(page, '确定').click()
  await expect(page.getByText('该申请已被处理或撤回')).toBeVisible()
  await expect(card(page, '一期-2号楼-1单元-302')).toBeVisible()
  await expect(card(page, shop)).toBeHidden()

  await expect(otherPhone.getByText('该记录已被处理或撤回')).toBeVisible()
  await expect(button(otherPhone, '重试')).toBeHidden()
  await button(otherPhone, '返回上一页').click()
  await expect(card(otherPhone, '一期-2号楼-1单元-302')).toBeVisible()
})

const earlierCounts = '网络中断前提交的内容已经生效，之后填写的内容没有提交。'

test('whoever decides otherwise after a lost answer hears that the first decision counts, also if others go on with it', async ({
  page,
}) => {
  const shop = card(page, '南门商铺12号')
  const reason = page.getByPlaceholder('请输入原因')
  await logIn(page, 'manager')
  await openScreen(page, 'pages/mine/apply/renovation')
  await shop.click()
  await button(page, '同意').click()
  await loseNetwork(page, getCheckList)
  await button(page, '确定').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '取消').click()
  await button(page, '拒绝').click()
  await reason.fill('图纸不全。')
  await page.context().setOffline(false)
  await expect(page.getByText(earlierCounts)).toBeVisible()
  await sheetButton(page, '确定').click()
  await expect(button(page, '拒绝')).toBeHidden()

  const head = await colleague(page, 'head')
  await openScreen(head, 'pages/mine/apply/renovation')
  await card(head, '南门商铺12号').click()
  await button(head, '拒绝').click()
  await head.route(`**${getDraloOaRenovateListPageTwo.path}`, (route) => route.abort())
  await loseAnswer(head, getCheckList)
  await button(head, '确定').click()
  await expect(head.getByText('网络错误')).toBeVisible()
  await button(head, '取消').click()
  await button(head, '同意').click()
  await head.unroute(`**${getDraloOaRenovateListPageTwo.path}`)
  await expect(head.getByText(earlierCounts)).toBeVisible()
})

test('an impatient thumb approves one renovation, not the next that comes in its place', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/pendings/approvals')
  const agree = page.getByRole('button', { name: '同意' })
  await expect(agree).toHaveCount(2)
  const { x, y } = (await agree.first().boundingBox())!
  for (let tap = 0; tap < 3; tap++) {
    await page.touchscreen.tap(x + 20, y + 20)
    await page.waitForTimeout(90)
  }
  await expect(agree).toHaveCount(1)
  await page.waitForTimeout(500)
  await expect(agree).toHaveCount(1)
})

test('whoever hears nothing of their decision is told which renovation it was about', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/pendings/approvals')
  await loseAnswer(page, getexminSubmit)
  await card(page, '编号4803').getByRole('button', { name: '同意' }).click()
  await expect(page.getByText('编号4803的申请已审批')).toBeVisible()
  await expect(card(page, '一期-2号楼-1单元-302')).toBeVisible()
})

/** Refuses the first renovation. Neither the answer nor the list arrives until the next tap. */
async function refuseUnheard(page: Page) {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/pendings/approvals')
  const refuse = card(page, '编号4803').getByRole('button', { name: '驳回' })
  const { x, y } = (await refuse.boundingBox())!
  const touch = () => page.touchscreen.tap(x + 20, y + 20)
  await page.route(`**${getRenovate.path}`, (route) => route.abort())
  await loseAnswer(page, getexminSubmit)
  await touch()
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.waitForTimeout(600)
  await page.unroute(`**${getRenovate.path}`)
  return touch
}

test('whoever refuses again after a lost answer hears that it counts, and refuses no other', async ({ page }) => {
  const touch = await refuseUnheard(page)
  const isDone = page.getByText('编号4803的申请已审批')
  await touch()
  await expect(isDone).toBeVisible()
  await page.waitForTimeout(1500)
  await touch()
  await expect(isDone).toBeVisible()
  await page.waitForTimeout(600)
  await expect(card(page, '一期-2号楼-1单元-302')).toBeVisible()
})

test('whoever agrees after a refusal whose answer got lost hears that the refusal counts', async ({ page }) => {
  await refuseUnheard(page)
  await card(page, '编号4803').getByRole('button', { name: '同意' }).click()
  await expect(page.getByText(earlierCounts)).toBeVisible()
})

test('a decided refund of a deposit leaves the waiting list, and stands with its steps among all', async ({ page }) => {
  const place = '一期-1号楼-1单元-202'
  await logIn(page, 'manager')
  await openScreen(page, 'pages/mine/apply/apply')
  const entry = async (name: string) => {
    await page.getByRole('button', { name: /^装修审批/ }).click()
    await page.getByRole('button', { name }).click()
  }
  await entry('押金退款审批')
  await card(page, place).click()
  await button(page, '拒绝').click()
  await page.getByPlaceholder('请说明理由').fill('楼道墙面还没有修复。')
  await refuseCall(page, updateDraloOaRenovateApproval)
  await sheetButton(page, '拒绝').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByPlaceholder('请说明理由')).toHaveValue('楼道墙面还没有修复。')
  await loseAnswer(page, updateDraloOaRenovateApproval)
  await sheetButton(page, '拒绝').click()
  await expect(page.getByText('暂无装修退款审批数据')).toBeVisible()
  await lookAndGoBack(page)
  await entry('全部押金退款')
  await card(page, place).click()
  await expect(page.getByText('驳回原因：')).toBeVisible()
  await expect(page.getByText('已拒绝').locator('visible=true')).toBeVisible()
})
