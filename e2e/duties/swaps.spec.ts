import type { Page } from '@playwright/test'
import { dayFromNow } from '../../sample/dates'
import { getShiftList, updateShiftById } from '../../src/api/reimApi'
import { addShift, approval, checkShift, deleteDraloOaShift, getDutyUserList, startTimeList } from '../../src/api/shiftApi'
import { pageUrl } from '../../src/screens/url'
import {
  button,
  card,
  chooseDay,
  choosePhotos,
  colleague,
  expect,
  holdCalls,
  logIn,
  loseAnswer,
  loseCall,
  openScreen,
  photo,
  sheetButton,
  test,
} from '../fixtures'

test.describe.configure({ timeout: 90_000 })

/** Chooses the first option that holds the text. */
async function pick(page: Page, field: string, option: string) {
  await page.getByText(field, { exact: true }).click()
  await page.getByRole('button', { name: option }).locator('visible=true').first().click()
  await button(page, '确认').locator('visible=true').click()
}

async function askForLeave(page: Page, day: string) {
  const [year, month, date] = day.split('-').map(Number)
  await openScreen(page, 'pages/apply/applyAdd2')
  await page.getByText('开始时间：').click()
  await page.getByRole('button', { name: `${year}年${month}月份` }).click()
  await page.getByRole('checkbox', { name: `${date}号`, exact: true }).click()
  await button(page, '确认选择').click()
  await page.getByPlaceholder('请输入请假理由').fill('家人住院')
  await button(page, '确定申请请假').click()
}

async function offerDuty(page: Page, day: string, person: string, theirDay: string) {
  await pick(page, '班次名称：', '晚间值班')
  await pick(page, '值班时间：', day)
  await pick(page, '被调班人：', person)
  await pick(page, '调班时间：', theirDay)
  await page.getByPlaceholder('请输入调班原因').fill('家人住院')
  await button(page, '申请调班').click()
}

test('who is on duty gets no leave until a colleague has taken the duty', async ({ page }) => {
  await logIn(page)
  const day = dayFromNow(7)
  await askForLeave(page, day)
  await expect(page.getByText('有值班不可请假，请先调班')).toBeVisible()

  await openScreen(page, 'pages/mine/setup')
  await page.getByText('值班调班').click()
  await button(page, '申请调班').click()
  await page.getByText('被调班人：').click()
  await expect(page.getByText('请选择班次名称和值班时间！')).toBeVisible()
  await offerDuty(page, day, '李伟', dayFromNow(8))
  await expect(card(page, '家人住院')).toContainText('待审批')

  const partner = await colleague(page, 'repairer')
  await openScreen(partner, 'pages/mine/apply/apply')
  await partner.getByRole('button', { name: /^调班审批/ }).click()
  await partner.getByText('我的值班调班审批').click()
  await card(partner, '王建军提交的值班调班申请').filter({ hasText: '待审批' }).click()
  await button(partner, '同意').click()
  await button(partner, '同意').locator('visible=true').last().click()
  await expect(partner.getByText('请输入审批理由')).toBeVisible()
  await partner.getByPlaceholder('请说明理由').fill('没问题')
  await sheetButton(partner, '同意').click()
  await expect(card(partner, '家人住院')).toContainText('已通过')

  await openScreen(page, 'pages/shift/shiftList')
  await card(page, '家人住院').click()
  await expect(page.getByText('没问题')).toBeVisible()
  await askForLeave(page, day)
  await expect(page.getByText('您的请假申请已提交成功')).toBeVisible()
})

test('a late answer about an earlier colleague is dropped, and another duty date starts over', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/shift/shiftApply')
  await pick(page, '班次名称：', '晚间值班')
  await pick(page, '值班时间：', dayFromNow(7))
  const letGo = await holdCalls(page, startTimeList)
  await pick(page, '被调班人：', '李伟')
  await pick(page, '被调班人：', '孙海涛')
  letGo()
  await pick(page, '调班时间：', dayFromNow(11))
  await pick(page, '值班时间：', dayFromNow(14))
  await expect(page.getByText('请选择被调班人')).toBeVisible()
  await expect(page.getByText('请选择调班时间')).toBeVisible()
})

test('a swap is revoked, unless the colleague was faster', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/shift/shiftApply')
  await offerDuty(page, dayFromNow(7), '李伟', dayFromNow(8))
  await openScreen(page, 'pages/shift/shiftList')
  await card(page, '家人住院').click()
  await loseAnswer(page, deleteDraloOaShift)
  await button(page, '撤销').click()
  await button(page, '确定').click()
  await expect(page.getByText('撤销成功')).toBeVisible()
  await expect(card(page, '王建军的调班申请').first()).toBeVisible()
  await expect(card(page, '家人住院')).toBeHidden()

  const partner = await colleague(page, 'repairer')
  await openScreen(partner, 'pages/shift/shiftApplyList?shift_type=1')
  await expect(card(partner, '王建军').first()).toBeVisible()
  await expect(card(partner, '家人住院')).toBeHidden()

  await button(page, '申请调班').click()
  await offerDuty(page, dayFromNow(7), '李伟', dayFromNow(8))
  await card(page, '家人住院').click()
  await expect(button(page, '撤销')).toBeVisible()
  await openScreen(partner, 'pages/shift/shiftApplyList?shift_type=1')
  await card(partner, '家人住院').click()
  await button(partner, '驳回').click()
  await partner.getByPlaceholder('请说明理由').fill('那天我也有事')
  await loseAnswer(partner, approval)
  await sheetButton(partner, '驳回').click()
  await expect(card(partner, '家人住院')).toContainText('已拒绝')
  await expect(page.getByText('那天我也有事')).toBeVisible()
  await expect(button(page, '撤销')).toBeHidden()
})

test('a day duty is offered to a substitute, who refuses with a reason', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/shift/dutyList')
  await button(page, '申请值日调班').click()
  await pick(page, '替班人:', '陈静')
  await expect(card(page, dayFromNow(9))).toBeVisible()
  await pick(page, '选择值班：', dayFromNow(13))
  await expect(page.getByText('请选择替班人')).toBeVisible()
  await expect(page.getByRole('article').locator('visible=true')).toHaveCount(0)

  await loseCall(page, getDutyUserList)
  await pick(page, '选择值班：', dayFromNow(6))
  await pick(page, '替班人:', '陈静')
  await expect(page.getByText(`${dayFromNow(6)} 08:00`)).toBeVisible()
  await card(page, dayFromNow(9)).getByRole('button', { name: '申请调班' }).click()
  await page.getByPlaceholder('请说明理由').fill('去看牙')
  await loseAnswer(page, addShift)
  await sheetButton(page, '申请调班').click()
  await button(page, '查看记录').click()
  await expect(card(page, '去看牙')).toContainText(`${dayFromNow(6)} 调换到 ${dayFromNow(9)}`)
  await page.goBack({ waitUntil: 'commit' })
  await expect(card(page, `值日日期：${dayFromNow(9)}`)).toBeVisible()
  await expect(page.getByPlaceholder('请说明理由')).toBeHidden()
  await openScreen(page, 'pages/shift/dutyList')

  const substitute = await colleague(page, 'cashier')
  await openScreen(substitute, 'pages/shift/dutyList')
  await card(substitute, '去看牙').click()
  await button(substitute, '拒绝').click()
  await substitute.getByPlaceholder('请说明理由').fill('当天盘点')
  await loseAnswer(substitute, checkShift)
  await button(substitute, '确认拒绝').click()
  await expect(card(substitute, '去看牙')).toContainText('已拒绝')
  await card(page, '去看牙').click()
  await expect(page.getByText('当天盘点')).toBeVisible()
})

test('a date that somebody has taken meanwhile is no longer on offer, and the rest of the form stays', async ({ page }) => {
  const offer = (days: number) => card(page, `值日日期：${dayFromNow(days)}`)
  await logIn(page)
  await openScreen(page, 'pages/shift/dutyShiftApply')
  await pick(page, '替班人:', '陈静')
  await offer(16).getByRole('button').click()
  await page.getByPlaceholder('请说明理由').fill('去看牙')

  const elsewhere = await colleague(page, 'caretaker')
  await openScreen(elsewhere, 'pages/shift/dutyList')
  await card(elsewhere, '月底对账').click()
  await button(elsewhere, '同意').click()
  await expect(elsewhere.getByText(`您值${dayFromNow(16)}`)).toBeVisible()
  await button(elsewhere, '确认同意').click()
  await expect(card(elsewhere, '月底对账')).toContainText('已通过')

  await expect(page.getByText('请重新选择')).toBeVisible()
  await expect(offer(16)).toBeHidden()
  await offer(13).getByRole('button').click()
  await expect(page.getByPlaceholder('请说明理由')).toHaveValue('去看牙')
  await button(page, '申请调班').locator('visible=true').last().click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await openScreen(page, 'pages/shift/dutyList')
  await expect(card(page, '去看牙')).toContainText(`${dayFromNow(6)} 调换到 ${dayFromNow(13)}`)
})

test('a working day is moved with the superior’s consent', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/setup')
  await page.getByText('正常班调休').click()
  await button(page, '申请调休').click()
  await pick(page, '调休到：', dayFromNow(6))
  await button(page, '确认提交申请').click()
  await expect(page.getByText('请选择开始时间')).toBeVisible()
  await pick(page, '调班时间：', dayFromNow(2))
  await expect(page.getByText(`${dayFromNow(6)} 休息`).locator('visible=true')).toBeHidden()
  await pick(page, '调休到：', dayFromNow(6))
  await page.getByPlaceholder('请说明调休理由').fill('搬家')
  await page.getByRole('button', { name: '点击上传图片' }).click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()
  await button(page, '确认提交申请').click()
  await expect(card(page, `${dayFromNow(2)}~${dayFromNow(6)}`)).toContainText('待审批')

  const boss = await colleague(page, 'manager')
  await openScreen(boss, 'pages/shift/shiftApplyList?shift_type=3')
  await card(boss, '搬家').click()
  await expect(boss.getByAltText('图片1')).toBeVisible()
  await expect(boss.getByText('（原班）')).toBeVisible()
  await button(boss, '同意').click()
  await boss.getByPlaceholder('请说明理由').fill('可以')
  await sheetButton(boss, '同意').click()
  await expect(card(boss, '搬家')).toContainText('已通过')
  await openScreen(page, 'pages/shift/frequencyList')
  await expect(card(page, dayFromNow(2))).toContainText('通过')

  const head = await colleague(page, 'head')
  await openScreen(head, 'pages/shift/frequencyList')
  await button(head, '申请调休').click()
  await expect(head.getByText('您的职位无需调休')).toBeVisible()
})

test('the older form asks for everything before it files, and the substitute agrees', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/shift/shiftAdd')
  await button(page, '确认提交').click()
  await expect(page.locator('.van-toast')).toHaveText('请选择值班')
  await pick(page, '选择值班', '晚间值班')
  await pick(page, '选择替班人', '工程部-水电维修工-李伟')
  for (const field of ['开始时间', '结束时间']) await chooseDay(page, field, dayFromNow(20))
  await page.getByPlaceholder('请输入!').fill('回老家')
  await page.getByRole('tab', { name: '调班记录' }).click()
  await card(page, '提交的值班调班申请').first().waitFor()
  await page.getByRole('tab', { name: '值班调班' }).locator('visible=true').click()
  await expect(page.getByPlaceholder('请输入!')).toHaveValue('回老家')
  await button(page, '确认提交').click()
  await expect(card(page, '王建军提交的值班调班申请').first()).toContainText('申请中')

  const substitute = await colleague(page, 'repairer')
  await openScreen(substitute, 'pages/attendance/shift/shiftList')
  await card(substitute, '申请中').first().click()
  await expect(substitute.getByText('回老家')).toBeVisible()
  await button(substitute, '同意').click()
  await expect(card(substitute, '已同意').first()).toBeVisible()
})

test('who turns to the other decision after a lost answer hears that the first one counts', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/shift/shiftList')
  await card(page, '申请中').click()
  await expect(button(page, '拒绝')).toBeVisible()
  await page.route(`**${getShiftList.path}`, (route) => route.abort())
  await loseAnswer(page, updateShiftById)
  await button(page, '拒绝').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '同意').click()
  await expect(page.getByText('暂时无法确认上次操作的结果')).toBeVisible()
  await page.unrouteAll()
  await expect(page.getByText('之后填写的内容没有提交')).toBeVisible()
  await expect(page.getByRole('main').getByText('已拒绝').last()).toBeVisible()
  await expect(page.getByText('操作成功')).toBeHidden()
})

test('what the news of a decision take off the screen is no change of mind', async ({ page }) => {
  await logIn(page, 'caretaker')
  await openScreen(page, 'pages/attendance/shift/shiftDetails?id=7501')
  const remarks = page.getByPlaceholder('请输入审批意见!')
  await remarks.fill('可以')
  await page.route(`**${updateShiftById.path}`, async (route) => {
    await route.fetch()
    await remarks.waitFor({ state: 'detached' })
    await route.abort()
  })
  await button(page, '同意').click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(page.getByText('之后填写的内容没有提交')).toBeHidden()
})

test('a day of the shift plan is moved to one of the other kind', async ({ page }) => {
  await logIn(page)
  const timeInfo = { frequency_time: dayFromNow(2), frequency_state: 0 }
  const frequencyInfo = { id: 10010, user_name: '王建军' }
  await openScreen(page, pageUrl('pages/shift/frequencyApply', { timeInfo, frequencyInfo }))
  await card(page, dayFromNow(6)).getByRole('button', { name: '申请调休' }).click()
  await page.getByPlaceholder('请说明理由').fill('体检')
  await button(page, '提交').click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await openScreen(page, 'pages/shift/frequencyList')
  await expect(card(page, `${dayFromNow(2)}~${dayFromNow(6)}`)).toContainText('待审批')
})
