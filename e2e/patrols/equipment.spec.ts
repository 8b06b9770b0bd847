/*
 * Takes devices through their maintenance: a caretaker opens a due one, describes the work, adds a
 * photo and confirms, and other accounts or phones must see the outcome. The tests share the
 * seeded devices 儿童游乐区滑梯 and 南门入口灭火器箱; when one is done, the other's card shows that the list has
 * loaded before the first is expected to be gone. Some answers of the back end are altered or lost
 * on the way, always before the step that asks for them.
 */
import type { Page } from '@playwright/test'
import { getConFacilities, getFacilities } from '../../src/api/eventApi'
import { getEmployeeMenuByUserInfo } from '../../src/api/noticeApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  logIn,
  lookAndGoBack,
  loseAnswer,
  openScreen,
  photo,
  pick,
  test,
} from '../fixtures'

/**
 * Expects the maintenance form to be open. It ends once the delete button of the photo shows, so
 * that a caller doesn't confirm before the picture is in the form.
 */
async function fillIn(page: Page, words: string) {
  await page.getByPlaceholder('请说明保养内容').fill(words)
  await page.getByRole('button', { name: '点击上传保养图片' }).click()
  await choosePhotos(page, photo)
  await expect(button(page, '删除')).toBeVisible()
}

test('a caretaker maintains what is due and has a defect repaired, and the manager finds both', async ({ page }) => {
  const slide = '儿童游乐区滑梯'
  await logIn(page)
  await page.getByText('待保养').click()
  await card(page, slide).click()
  await button(page, '开始进行保养').click()
  await page.getByPlaceholder('请说明保养内容').fill('螺丝已紧固，滑道有裂缝。')
  // The words alone are refused for want of a photo. fillIn then types them again, which replaces
  // the text and doesn't append to it.
  await button(page, '确认已保养').click()
  await expect(page.getByText('请上传保养图片至少一张')).toBeVisible()
  await fillIn(page, '螺丝已紧固，滑道有裂缝。')
  await pick(page, '设备设施状态', '损坏')
  await page.getByRole('radio', { name: '是' }).click()
  await button(page, '确认已保养').click()
  await expect(card(page, '南门入口灭火器箱')).toBeVisible()
  await expect(card(page, slide)).toBeHidden()
  // count() doesn't wait, so it must come after the two expectations above, which hold once the
  // slide has left the list. With 3 cards left, the entry must read "3 设备保养".
  const left = await page.getByRole('article').count()
  await lookAndGoBack(page)
  await page.getByRole('tab', { name: '全部功能' }).click()
  await expect(page.getByRole('button', { name: '设备保养' })).toHaveText(`${left} 设备保养`)

  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/facilities/facilitiesIndex')
  await expect(card(manager, slide)).toContainText('已保养')
  await card(manager, slide).click()
  await manager.getByRole('tab', { name: '维保记录' }).click()
  await expect(card(manager, '螺丝已紧固，滑道有裂缝。')).toContainText('报修状态：待处理')
  await expect(manager.getByText('——我也是有底线的——')).toBeVisible() // and no word that there were no records

  const repairer = await colleague(page, 'repairer')
  await openScreen(repairer, 'pages/withyou/pending')
  await expect(card(repairer, '滑道有裂缝')).toBeVisible()
})

test('a maintenance whose answer got lost is not recorded again', async ({ page }) => {
  const box = '南门入口灭火器箱'
  await logIn(page)
  await openScreen(page, 'pages/facilities/myFacilities')
  await card(page, box).click()
  await button(page, '开始进行保养').click()
  await fillIn(page, '压力正常，铅封完好。')
  // Set up before confirming. The device must leave the list even though the phone gets no answer
  // to its confirmation.
  await loseAnswer(page, getConFacilities)
  await button(page, '确认已保养').click()
  await expect(card(page, '儿童游乐区滑梯')).toBeVisible()
  await expect(card(page, box)).toBeHidden()
})

test('the details follow what is done on another phone', async ({ page }) => {
  const box = '南门入口灭火器箱'
  const manager = await colleague(page, 'manager')
  const otherPhone = await colleague(page, 'caretaker')
  await openScreen(manager, 'pages/facilities/facilitiesIndex')
  await openScreen(otherPhone, 'pages/facilities/myFacilities')
  await logIn(page)
  await openScreen(page, 'pages/facilities/myFacilities')
  // Matches the exact word and leaves out hidden elements, so that a covered list with the same
  // word doesn't add to the count of 1.
  const state = (phone: Page, word: string) => phone.getByText(word, { exact: true }).filter({ visible: true })
  for (const phone of [manager, otherPhone, page]) {
    await card(phone, box).click()
    await expect(state(phone, '待保养')).toHaveCount(1)
  }
  await button(page, '开始进行保养').click()
  await fillIn(page, '压力正常，铅封完好。')
  await button(page, '确认已保养').click()
  // Neither phone is reloaded or touched after the confirmation: the new state and the record must
  // arrive in the details that are already open.
  for (const phone of [manager, otherPhone]) {
    await expect(state(phone, '已保养')).toHaveCount(1)
    await expect(phone.getByText('压力正常，铅封完好。')).toBeVisible()
  }
  await expect(button(otherPhone, '开始进行保养')).toBeHidden()
})

test('who comes too late with a maintenance can read what they have typed, and go back', async ({ page }) => {
  const box = '南门入口灭火器箱'
  const otherPhone = await colleague(page, 'caretaker')
  await logIn(page)
  // Both phones have a complete form before either confirms, which makes the second one late.
  for (const phone of [page, otherPhone]) {
    await openScreen(phone, 'pages/facilities/myFacilities')
    await card(phone, box).click()
    await button(phone, '开始进行保养').click()
    await fillIn(phone, '压力正常，铅封完好。')
  }
  await button(page, '确认已保养').click()
  await expect(card(page, '儿童游乐区滑梯')).toBeVisible()
  // The late phone doesn't tap anything. Its button goes by itself, while the typed words stay
  // readable.
  await expect(button(otherPhone, '确认已保养')).toBeHidden()
  await expect(otherPhone.getByPlaceholder('请说明保养内容')).toHaveValue('压力正常，铅封完好。')
  await button(otherPhone, '返回上一页').click()
  await expect(card(otherPhone, '儿童游乐区滑梯')).toBeVisible()
  await expect(card(otherPhone, box)).toBeHidden()
})

test('a maintenance that is due from somebody else does not pass for done', async ({ page }) => {
  // Lets the back end answer, sets dot to 1 on each task and passes the rest on, with the original
  // status and headers. The manager is thus offered a maintenance that the back end then refuses.
  await page.route(`**${getFacilities.path}`, async (route) => {
    const response = await route.fetch()
    const json = await response.json()
    for (const task of json.data.datalist) task.dot = 1
    await route.fulfill({ response, json })
  })
  await logIn(page, 'manager')
  await openScreen(page, 'pages/facilities/facilitiesIndex')
  await card(page, '南门入口灭火器箱').click()
  await button(page, '开始进行保养').click()
  await fillIn(page, '压力正常，铅封完好。')
  await button(page, '确认已保养').click()
  await expect(page.getByText('该设备不由您保养')).toBeVisible()
})

test('whoever lacks the right to what others maintain is warned, and sees what the back end sends', async ({ page }) => {
  await logIn(page, 'manager')
  // The right comes as the string 'false', which counts as true in a bare JavaScript condition.
  // The page must warn all the same, and still show the list.
  await page.route(`**${getEmployeeMenuByUserInfo.path}`, (route) =>
    route.fulfill({ json: { code: 0, data: { data: 'false' } } }),
  )
  await openScreen(page, 'pages/facilities/facilitiesIndex')
  await expect(page.getByText('您还没有该权限')).toBeVisible()
  await expect(card(page, '南门入口灭火器箱')).toBeVisible()
})
