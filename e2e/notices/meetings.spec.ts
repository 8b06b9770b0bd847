/*
 * Browser tests that play out a meeting among the people in it: giving opinions, adding photos,
 * signing in, ending it and being fined for absence. A test logs one person in on its own page,
 * and where a second person matters, colleague supplies another page, so that what one saves is
 * looked up by the other. Calls are refused by the path that the api module gives them, to see
 * what a form keeps when saving or loading fails. The expected counts assume that no test sees
 * what another has saved: one finds two opinions after adding its own, a later one finds a single
 * opinion.
 */
import { addAgree, checkgetPhoto, getPhoto } from '../../src/api/meetingApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  logIn,
  lookAndGoBack,
  openScreen,
  photo,
  refusal,
  refuseCall,
  test,
} from '../fixtures'

const running = '阳光花园安全例会'

test('an opinion on a decision reaches whoever runs the meeting', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '全部功能' }).click()
  await page.getByRole('button', { name: '会议管理' }).click()
  await card(page, running).click()
  await button(page, '会议决定').click()
  await button(page, '发表意见').click()
  await button(page, '确定').click()
  await expect(page.getByText('请选择意见')).toBeVisible()
  await page.getByRole('radio', { name: '反对' }).click()
  const reason = page.getByPlaceholder('请说明理由')
  await reason.fill('两小时一次人手不够。')
  // The refusal has to be in place before the click that sends the call. It holds for one call:
  // the second 确定 below gets through without anything being lifted.
  await refuseCall(page, addAgree)
  await button(page, '确定').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(reason).toHaveValue('两小时一次人手不够。')
  await expect(page.getByRole('radio', { name: '反对' })).toBeChecked()
  await button(page, '确定').click()
  await expect(page.getByText('发布成功！')).toBeVisible()
  await expect(reason).toBeHidden()
  await button(page, '会议决定').click()
  await button(page, '发表意见').click()
  // The draft that had to survive the failure must not come back once it has been published.
  await expect(reason).toHaveValue('')
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0)

  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/meeting/detalMeeting?id=7101')
  await button(manager, '会议决定').click()
  // One opinion is there from the start, and the one just published makes two.
  await button(manager, '查看意见(2)').click()
  await expect(manager.getByText('两小时一次人手不够。')).toBeVisible()
})

test('two people add photos to one meeting, and neither loses the other’s', async ({ page: caretaker }) => {
  await logIn(caretaker)
  const repairer = await colleague(caretaker, 'repairer')
  const stored = `**${checkgetPhoto.path}`
  // Unlike refuseCall, this route refuses each request until unroute lifts it, so loading can't
  // recover before 重试 is pressed.
  await caretaker.route(stored, (route) => route.fulfill(refusal))
  await openScreen(caretaker, 'pages/meeting/detalMeeting?id=7101')
  await button(caretaker, '会议照片').click()
  await expect(button(caretaker, '重试')).toBeVisible()
  // Saving sends the whole list of photos, so a submit before the stored ones are known could drop
  // them.
  await expect(button(caretaker, '确认提交')).toBeHidden()
  await caretaker.unroute(stored)
  await button(caretaker, '重试').click()
  await button(caretaker, '确认提交').click()
  await expect(caretaker.getByText('照片没有改动')).toBeVisible()

  await openScreen(repairer, 'pages/meeting/meetingPhoto?id=7101')
  // One photo is stored and 8 more fit, so the one added here becomes 图片2. Both people get this
  // far before either saves, which leaves the second to submit from an outdated list.
  for (const page of [caretaker, repairer]) {
    await expect(page.getByText('还能上传8张')).toBeVisible()
    await page.getByRole('button', { name: '点击上传会议图片' }).click()
    await choosePhotos(page, photo)
    await expect(page.getByAltText('图片2')).toBeVisible()
  }
  for (const page of [caretaker, repairer]) {
    // Start waiting before the click, or the request may be gone by the time anyone listens.
    const saved = page.waitForRequest(`**${getPhoto.path}`)
    await button(page, '确认提交').click()
    await expect(page.getByText('上传会议图片成功')).toBeVisible()
    // The caretaker saves first and sends 1 + 1 = 2. The repairer's page also showed two, yet must
    // send three, the caretaker's new photo among them.
    expect((await saved).postDataJSON().photo.split(',')).toHaveLength(page === caretaker ? 2 : 3)
    await button(page, '确定').click()
  }
  await expect(caretaker.getByText('会议图片：').locator('xpath=following-sibling::*[1]').getByRole('img')).toHaveCount(3)
})

test('whoever runs a meeting signs people in and ends it, and nobody else does', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/meeting/theMeeting?id=7101')
  await button(manager, '参会人员').click()
  const employee = card(manager, '王建军')
  await employee.getByText('确定签到').click()
  await button(manager, '签到').click()
  await button(manager, '确定').click()
  // Someone still unsigned has to show first. toBeHidden also passes on a list that hasn't loaded,
  // so alone it would prove nothing.
  await expect(card(manager, '李伟')).toBeVisible()
  await expect(employee).toBeHidden()
  await manager.getByRole('tab', { name: '签到', exact: true }).click()
  await expect(employee).toContainText('会议人员签到时间')
  await lookAndGoBack(manager)

  const caretaker = await colleague(manager, 'caretaker')
  await openScreen(caretaker, 'pages/meeting/detalMeeting?id=7101')
  await expect(button(caretaker, '返回上一页')).toBeVisible()
  await expect(button(caretaker, '结束会议')).toBeHidden()
  await openScreen(caretaker, 'pages/meeting/huiyiquxiao/huiyiquxiao?id=7101')
  await expect(caretaker.getByText('您还没有该权限')).toBeVisible()
  await expect(button(caretaker, '会议结束')).toBeHidden()

  await button(manager, '会议结束').click()
  // The button that led here has the same name, so the search is narrowed to the action bar.
  await manager.locator('.action-bar').getByRole('button', { name: '会议结束' }).click()
  await button(manager, '确定').click()
  await openScreen(manager, 'pages/meeting/indexMeeting')
  await expect(card(manager, running)).toContainText('已结束')
  // Who hadn’t been signed in pays for it.
  const repairer = await colleague(manager, 'repairer')
  await openScreen(repairer, 'pages/meeting/indexMeeting')
  await repairer.getByRole('tab', { name: '我的处罚' }).click()
  await expect(card(repairer, running)).toContainText('未参会')
  await openScreen(caretaker, 'pages/meeting/indexMeeting')
  await caretaker.getByRole('tab', { name: '我的处罚' }).click()
  // The caretaker was signed in above and must have no fine for this meeting. The older fine shows
  // that the list has loaded before the absence is checked.
  await expect(card(caretaker, '上月工作总结会')).toBeVisible()
  await expect(card(caretaker, running)).toBeHidden()
})

test('whoever ends a meeting hears who is missing, and those find the fine among their own', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/meeting/indexMeeting')
  await card(page, running).click()
  await button(page, '会议签到').click()
  await card(page, '王建军').getByText('确定签到').click()
  await button(page, '签到').click()
  await button(page, '确定').click()
  await expect(card(page, '李伟')).toBeVisible()
  await lookAndGoBack(page)
  await button(page, '参会人员').click()
  const attendee = (name: string) => page.locator('.person-row').filter({ hasText: name })
  await expect(attendee('王建军')).toContainText('已签到')
  await expect(attendee('李伟')).toContainText('未签到')
  await page.goBack()
  await button(page, '结束会议').click()
  await expect(page.getByText('还有1人未签到')).toBeVisible()
  await button(page, '确定').click()
  await expect(page.getByText('会议结束', { exact: true })).toBeVisible()
  await expect(button(page, '会议照片')).toBeHidden()
  await button(page, '会议决定').click()
  // Once the meeting has ended, opinions can still be read but no longer added.
  await expect(button(page, '查看意见(1)')).toBeVisible()
  await expect(button(page, '发表意见')).toBeHidden()

  const repairer = await colleague(page, 'repairer')
  await openScreen(repairer, 'pages/meeting/indexMeeting')
  await expect(repairer.getByRole('tab', { name: '我的处罚' })).toContainText('2')
  await openScreen(repairer, 'pages/staffet/myStaffetList?type=1')
  await expect(repairer.getByText(`未参加会议（${running}）`).first()).toBeVisible()
})

test('a tap on the lower edge of a row ticks that person, not the next', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/meeting/invitation')
  const row = page.getByRole('checkbox', { name: '王建军' })
  const { height } = (await row.boundingBox())!
  // The position counts from the row's top left corner, so this lands 4 pixels above its lower
  // edge. The array given to toHaveText below demands exactly one ticked box, so ticking a
  // neighbour as well would fail too.
  await row.click({ position: { x: 60, y: height - 4 } })
  await expect(page.getByRole('checkbox', { checked: true })).toHaveText(['王建军'])
})
