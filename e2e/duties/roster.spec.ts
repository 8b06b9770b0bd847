import type { Page } from '@playwright/test'
import { dutyDayList, getdutyDayById, getMoneyPush, zrXgDuty } from '../../src/api/administrApi'
import { getEmployeeMenuByUserInfo } from '../../src/api/noticeApi'
import { setForeground } from '../browser'
import {
  button,
  chooseFiles,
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
  turnTo,
} from '../fixtures'

test.describe.configure({ timeout: 90_000 })

const cards = (page: Page) => page.getByRole('article').locator('visible=true')

async function takePhoto(page: Page) {
  await chooseFiles(page.getByRole('button', { name: '点击拍摄照片' }), photo)
  await expect(page.getByAltText('图片1')).toBeVisible()
}

test('an overdue duty stands on top, and is confirmed once the network is back', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/mine')
  await page.getByText('待值日').click()
  const waiting = page.getByRole('tab', { name: '我的值日' })
  await expect(waiting).toContainText('2')
  await expect(cards(page).first()).toContainText('超时')
  await cards(page).first().click()
  await button(page, '确认值日').click()
  await sheetButton(page, '确认值日').click()
  await expect(page.getByText('请输入完成内容').last()).toBeVisible()
  await page.getByPlaceholder('请输入完成内容').fill('补做了大厅卫生')
  await takePhoto(page)
  await loseCall(page, zrXgDuty)
  await sheetButton(page, '确认值日').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await expect(page.getByPlaceholder('请输入完成内容')).toHaveValue('补做了大厅卫生')
  await sheetButton(page, '确认值日').click()
  await expect(waiting).toContainText('1')
  await expect(cards(page).first()).not.toContainText('超时')

  const boss = await colleague(page, 'manager')
  await openScreen(boss, 'pages/administration/indexAdmin')
  await turnTo(boss, '我下级的值日')
  await cards(boss).filter({ hasText: '超时已值日' }).filter({ hasText: '王建军' }).first().click()
  await expect(boss.getByText('补做了大厅卫生')).toBeVisible()
  await expect(boss.getByAltText('图片1')).toBeVisible()
  await expect(button(boss, '值日未达标处罚')).toBeHidden()
})

test('a second report takes the place of the first, if its author knows of that one', async ({ page }) => {
  await logIn(page)
  const otherPhone = await colleague(page, 'caretaker')
  const prepare = async (phone: Page, words: string) => {
    await openScreen(phone, 'pages/administration/indexAdmin')
    await cards(phone).filter({ hasText: '待值日' }).click()
    await button(phone, '确认值日').click()
    await phone.getByPlaceholder('请输入完成内容').fill(words)
    await takePhoto(phone)
  }
  await page.route(`**${getdutyDayById.path}`, (route) => route.abort())
  await prepare(page, '又拖了一遍')

  await prepare(otherPhone, '已拖地')
  await sheetButton(otherPhone, '确认值日').click()
  await expect(otherPhone.getByText('确认值日成功')).toBeVisible()
  await otherPhone.mouse.click(200, 300) // Who taps twice can still read it.
  await expect(otherPhone.getByText('确认值日成功')).toBeVisible()

  await page.unrouteAll()
  const sent = page.waitForRequest(`**${zrXgDuty.path}`, { timeout: 3000 }).catch(() => null)
  await sheetButton(page, '确认值日').click()
  await expect(page.getByText('再次提交将替换之前的内容')).toBeVisible()
  expect(await sent).toBeNull()
  await expect(page.getByText('已拖地')).toBeVisible()
  await sheetButton(page, '确认值日').click()
  await expect(page.getByText('确认值日成功')).toBeVisible()
  await expect(cards(page).filter({ hasText: '待值日' })).toHaveCount(0)
})

test('a duty that was done badly is punished once, with a reason and a photo', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/administration/indexAdmin')
  await turnTo(page, '我下级的值日')
  await button(page, '选择员工').click()
  await button(page, '陈静').click()
  await button(page, '确认').click()
  const done = cards(page).filter({ hasText: '已值日' })
  await expect(cards(page).filter({ hasText: '王建军' })).toHaveCount(0)
  await done.click()
  await button(page, '值日未达标处罚').click()
  await page.getByPlaceholder('请输入处罚理由').fill('地面仍有污渍')
  await button(page, '确定').click()
  await expect(page.getByText('处罚图片不能为空')).toBeVisible()
  await page.getByRole('button', { name: '上传处罚图片' }).click()
  await choosePhotos(page, photo)
  await loseAnswer(page, getMoneyPush)
  await button(page, '确定').click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await done.click()
  await expect(page.getByText('地面仍有污渍')).toBeVisible()
  await expect(button(page, '值日未达标处罚')).toBeHidden()
  await expect(button(page, '返回上一页')).toBeVisible()

  const cashier = await colleague(page, 'cashier')
  await openScreen(cashier, 'pages/staffet/myStaffetList?type=1')
  await expect(cards(cashier).filter({ hasText: '收费大厅卫生' })).toContainText('20元')

  // A fine of another kind
  await page.route(`**${getdutyDayById.path}`, async (route) => {
    const answer = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: { ...answer.data, duty_punish_type: 1 } } })
  })
  await button(page, '返回上一页').click()
  await done.click()
  await expect(page.getByText('地面仍有污渍')).toBeVisible()
  await expect(page.getByText('20元')).toBeVisible()
  await expect(page.getByText('处罚类型：')).toBeHidden()
})

/** Opens a duty of 陈静 that nobody has punished yet. */
async function openDone(page: Page) {
  await openScreen(page, 'pages/administration/indexAdmin')
  await turnTo(page, '我下级的值日')
  await cards(page).filter({ hasText: '已值日' }).filter({ hasText: '陈静' }).click()
}

async function fillPunishment(page: Page, words: string) {
  await page.getByPlaceholder('请输入处罚理由').fill(words)
  await page.getByRole('button', { name: '上传处罚图片' }).click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toHaveCount(2) // with the one of the work
}

test('of two punishments the one tapped last is asked for, and the one that has arrived is on record', async ({ page }) => {
  await logIn(page, 'manager')
  await openDone(page)
  const letGo = await holdCalls(page, getEmployeeMenuByUserInfo)
  await button(page, '虚假值日处罚').click()
  await button(page, '值日未达标处罚').click()
  letGo()
  await expect(page.getByRole('heading', { name: '值日未达标处罚' })).toBeVisible()
  await fillPunishment(page, '地面仍有污渍')
  await page.route(`**${getdutyDayById.path}`, (route) => route.abort())
  await loseAnswer(page, getMoneyPush)
  await button(page, '确定').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '关闭').click()
  await button(page, '虚假值日处罚').click()
  await expect(page.getByPlaceholder('请输入处罚理由')).toHaveValue('') // The words were meant for the other one.
  await page.getByPlaceholder('请输入处罚理由').fill('照片是昨天的')
  // The app looks by itself, too: a tap at that moment hears only that the network has failed.
  await expect(async () => {
    await button(page, '确定').click()
    await expect(page.getByText('暂时无法确认上次操作的结果')).toBeVisible({ timeout: 1000 })
  }).toPass()
  await page.unrouteAll()
  await expect(page.getByText('之后填写的内容没有提交')).toBeVisible()
  await expect(page.getByText('操作成功')).toBeHidden()
  await expect(page.getByText('值日未达标', { exact: true })).toBeVisible()
})

test('whose punishment never arrived hears so if somebody else was faster', async ({ page }) => {
  await logIn(page, 'manager')
  await openDone(page)
  await button(page, '虚假值日处罚').click()
  await fillPunishment(page, '照片是旧的')
  for (const { path } of [getMoneyPush, getdutyDayById]) await page.route(`**${path}`, (route) => route.abort())
  await button(page, '确定').click()
  await expect(page.getByText('网络错误')).toBeVisible()

  const head = await colleague(page, 'head')
  await openDone(head)
  await button(head, '值日未达标处罚').click()
  await fillPunishment(head, '地面仍有污渍')
  await button(head, '确定').click()
  await expect(head.getByText('值日处罚成功')).toBeVisible()

  await page.unrouteAll()
  await expect(page.getByText('状态已有变化，刚才的操作无法继续')).toBeVisible()
  await expect(page.getByText('地面仍有污渍')).toBeVisible()
})

test('another company is searched without the project and the employee of the one before', async ({ page }) => {
  const choose = async (filter: string, option: string) => {
    const asked = page.waitForRequest(`**${dutyDayList.path}`)
    await button(page, filter).first().click() // The picker of before may still be closing.
    await button(page, option).locator('visible=true').last().click()
    await button(page, '确认').locator('visible=true').click()
    return (await asked).postDataJSON()
  }
  await logIn(page)
  await page.waitForFunction(() => localStorage.getItem('proDeta')) // the user's own project
  await openScreen(page, 'pages/administration/indexAdmin')
  await turnTo(page, '我下级的值日')
  expect(await choose('选择员工', '陈静')).toMatchObject({ org_id: 12, pro_id: 101, employee_user_id: 1003 })
  expect(await choose('点击选择项目', '翠湖苑')).toMatchObject({ pro_id: 102, employee_user_id: null })
  const elsewhere = { org_id: 31, pro_id: null, employee_user_id: null }
  expect(await choose('绿源物业管理有限公司', '安居乐物业服务有限公司')).toMatchObject(elsewhere)
  await expect(button(page, '点击选择项目')).toBeDisabled()
  expect(await choose('安居乐物业服务有限公司', '绿源物业管理有限公司')).toMatchObject({ org_id: 12, pro_id: 101 })
  await expect(button(page, '点击选择项目')).toBeEnabled()

  const own = page.waitForRequest(`**${dutyDayList.path}`)
  await page.getByText('我的值日', { exact: true }).click()
  expect((await own).postDataJSON()).toMatchObject({ org_id: 12, chaType: 1 })
})

test('a long list that is back at its top shows what has become of a duty', async ({ page }) => {
  let state = 5
  await page.route(`**${dutyDayList.path}`, async (route) => {
    const answer = await (await route.fetch()).json()
    const first = 10 * (route.request().postDataJSON().pageIndex - 1)
    const [example] = answer.data.datalist
    const datalist = Array.from({ length: 10 }, (_, index) => ({ ...example, id: first + index, duty_state: state }))
    await route.fulfill({ json: { ...answer, data: { ...answer.data, datalist, isEndPage: false } } })
  })
  await logIn(page, 'manager')
  await openScreen(page, 'pages/administration/indexAdmin')
  await turnTo(page, '我下级的值日')
  for (let count = 10; count <= 60; count += 10) {
    await expect.poll(() => cards(page).count()).toBeGreaterThanOrEqual(count)
    await cards(page).last().scrollIntoViewIfNeeded()
  }
  await button(page, '回到顶部').click()
  await expect(button(page, '回到顶部')).toBeHidden()
  state = 2
  await setForeground(page, false)
  await setForeground(page, true)
  await expect(cards(page).first()).toContainText('已值日')
})
