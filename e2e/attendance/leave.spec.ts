/*
 * Follows requests for leave and for missed punches from the form to the decision, with applicant
 * and superior each on a page of their own. What one of them does must reach the other, often
 * without a tap, so many tests keep both pages open. Calls are held, lost or cut on the way to see
 * that forms, marks and lists still tell the truth afterwards. Several tests send the app to the
 * background and back, which makes it read its data again.
 */
import type { Page } from '@playwright/test'
import { getCardInfoState, getCardListPage, getRemindOrgBack } from '../../src/api/articleApi'
import { getAddApplicationInfo, getCardClockInfo } from '../../src/api/applyApi'
import { deleteRedDot } from '../../src/api/fileApi'
import { getLeaveShift } from '../../src/api/punchClockApi'
import { setForeground } from '../browser'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  hangCall,
  holdCalls,
  logIn,
  loseAnswer,
  loseCall,
  openScreen,
  photo,
  pick,
  test,
} from '../fixtures'

/**
 * Takes the first month and the first day on offer, whatever the date is, and then the shift by
 * its name. Each call is a full round from opening to confirming, so a second call changes an
 * earlier choice.
 */
async function chooseTime(page: Page, shift: string) {
  await page.getByRole('button', { name: '开始时间' }).click()
  await page.getByRole('button', { name: /月份/ }).first().click()
  await page.getByRole('button', { name: /\d号/ }).first().click()
  await page.getByText(shift).click()
  await page.getByRole('button', { name: '确认选择' }).click()
}

/** As clock_state */
const absence = 4

/**
 * The short way to agree, for a request that is already open. It doesn't wait for the outcome,
 * which differs between the tests that use it.
 */
async function agree(approver: Page) {
  await button(approver, '同意').click()
  await approver.getByPlaceholder('请说明理由').fill('同意')
  await button(approver, '确定审批').click()
}

async function decide(approver: Page, title: string, decision: '同意' | '拒绝', opinion: string) {
  await openScreen(approver, 'pages/approval/indexApproval?flag=1')
  await expect(card(approver, title).first()).toContainText('待审批')
  await card(approver, title).first().click()
  await approver.getByRole('button', { name: decision }).click()
  // Confirms once without an opinion to see that one is demanded and nothing is decided, and then
  // again with it.
  await approver.getByRole('button', { name: '确定审批' }).click()
  await expect(approver.getByText('请输入审批意见')).toBeVisible()
  await approver.getByPlaceholder('请说明理由').fill(opinion)
  await approver.getByRole('button', { name: '确定审批' }).click()
  await expect(approver.getByText('操作成功')).toBeVisible()
}

test('leave is asked for by shifts with a photo, and approved by the boss', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd')
  await page.getByRole('button', { name: '申请请假' }).click()
  await chooseTime(page, '第1班次')
  await pick(page, '请假类型', '病假')
  await page.getByPlaceholder('请输入请假理由').fill('拔智齿')
  await page.getByRole('button', { name: '上传请假条照片' }).click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()

  // Remembers the times shown for the first choice, so that the second can be seen to change them.
  const before = await page.getByText(/^\d{4}-\d\d-\d\d /).allInnerTexts()
  await chooseTime(page, '第2班次')
  await expect(page.getByText(/^\d{4}-\d\d-\d\d /)).not.toHaveText(before)
  await page.getByRole('button', { name: '确定申请请假' }).click()
  await expect(page.getByText('您的请假申请已提交成功')).toBeVisible()

  // The photo and the opinion have to pass through the back end: the boss decides on another page,
  // and the applicant's list is opened afresh.
  const boss = await colleague(page, 'manager')
  await decide(boss, '王建军的病假申请', '同意', '早日康复')
  await openScreen(page, 'pages/apply/applyAdd')
  await expect(card(page, '病假申请').first()).toContainText('通过')
  await card(page, '病假申请').first().click()
  await expect(page.getByText('早日康复')).toBeVisible()
  await expect(page.getByAltText('图片1')).toBeVisible()
})

test('a day that has become one of rest while the user chose is no longer offered, and what else they chose stays', async ({
  page,
}) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd2')
  await page.getByRole('button', { name: '开始时间' }).click()
  await page.getByRole('button', { name: /月份/ }).first().click()
  const days = page.getByRole('button', { name: /\d号/ })
  const [first, second] = [await days.nth(0).innerText(), await days.nth(1).innerText()]
  const ticks = page.getByRole('checkbox', { checked: true })
  // One after the other, since ticking a day can unfold its shifts and move the next one.
  for (const day of [0, 1]) await page.getByRole('checkbox', { name: /\d号/ }).nth(day).click()
  const chosen = await ticks.count()
  await page.route(`**${getLeaveShift.path}`, async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    // Takes the first day out of the first month, as if it had become a day of rest. The app
    // learns of it when it returns to the foreground.
    answer.data.datalist[0].day.shift()
    await route.fulfill({ response, json: answer })
  })
  await setForeground(page, false)
  await setForeground(page, true)
  await expect(page.getByText('所选时间已失效，请重新选择')).toBeVisible()
  await expect(days.first()).toHaveText(second)
  await expect(days.filter({ hasText: first })).toHaveCount(0)
  // Both days brought equally many ticks, so losing one leaves exactly half. Fewer would mean that
  // the second day was lost as well.
  await expect(ticks).toHaveCount(chosen / 2)
})

test('who has looked in the records whether leave was filed gets on from there as usual', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd2')
  // The first request fails, so the app sends the user to the records to see whether it was filed.
  // The second one must then go its usual way to the end.
  await loseCall(page, getAddApplicationInfo)
  const file = async () => {
    await chooseTime(page, '第1班次')
    // The form given up may still be in the page beneath the new one, so the visible field is
    // meant.
    await page.getByPlaceholder('请输入请假理由').locator('visible=true').fill('拔智齿')
    await button(page, '确定申请请假').locator('visible=true').click()
  }
  await file()
  await button(page, '查看记录').click()
  await button(page, '申请请假').click()
  await file()
  await button(page, '知道了').click()
  await expect(page).toHaveURL(/mine\/mine$/)
})

test('leave of two days needs a second approver, who may refuse it', async ({ page }) => {
  await logIn(page, 'manager')
  await decide(page, '李伟的事假申请', '同意', '工作已安排')
  // The agreement of the manager alone settles nothing here; the refusal of the second approver is
  // what the applicant sees.
  await decide(await colleague(page, 'head'), '李伟的事假申请', '拒绝', '请改到下周')

  const applicant = await colleague(page, 'repairer')
  await openScreen(applicant, 'pages/apply/applyAdd')
  await expect(card(applicant, '事假申请').first()).toContainText('拒绝')
  await card(applicant, '事假申请').first().click()
  await expect(applicant.getByText('请改到下周')).toBeVisible()
})

test('the applicant revokes leave that still waits, also if the answer gets lost', async ({ page }) => {
  await logIn(page)
  const approver = await colleague(page, 'head')
  await openScreen(approver, 'pages/approval/indexApproval?flag=1')
  // The approver's list stays open from here on. The revoked request has to vanish from it later
  // without a tap, while another stays to show that the list has not just become empty.
  await expect(card(approver, '王建军的年假申请').first()).toBeVisible()
  await openScreen(page, 'pages/apply/applyAdd')
  await expect(card(page, '年假申请').first()).toBeVisible()
  // Cuts the details once, so the retry button has to bring them.
  await page.route('**/getLeaveReplacementCardListPage', (route) => route.abort(), { times: 1 })
  await card(page, '年假申请').first().click()
  await page.getByRole('button', { name: '重试' }).click()
  await page.getByRole('button', { name: '撤销请假申请' }).click()
  await loseAnswer(page, getCardInfoState)
  await page.getByRole('button', { name: '确定' }).click()
  // The answer was lost, so the app must have found out by itself that the leave is revoked.
  await expect(page.getByText('操作成功')).toBeVisible()
  await openScreen(page, 'pages/apply/applyAdd')
  await expect(card(page, '年假申请').first()).toContainText('已撤销')
  await expect(card(approver, '王建军的年假申请').first()).toBeHidden()
  await expect(card(approver, '欧阳慕晴的婚假申请').first()).toBeVisible()
})

test('whoever has agreed to leave learns that it was revoked, and the mark goes once they have looked', async ({ page }) => {
  // With this agreement the leave is through, as the next test sees in 通过. It can be revoked even
  // so.
  await decide(await colleague(page, 'head'), '王建军的年假申请', '同意', '假期愉快')
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd')
  await card(page, '年假申请').first().click()
  await button(page, '撤销请假申请').click()
  await button(page, '确定').click()
  await expect(page.getByText('操作成功')).toBeVisible()

  const superior = await colleague(page, 'manager')
  await openScreen(superior, 'pages/approval/indexApproval?flag=1')
  const news = superior.locator('.urgent').filter({ hasText: '已撤销' })
  await news.click()
  await expect(superior.getByText('考勤审批详情')).toBeVisible()
  // The mark may go only after the details were seen, so the test opens them before it returns to
  // the list.
  await superior.goBack()
  await expect(news).toHaveCount(0)
})

test('a yes revokes no leave that was approved while the question stood there', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd')
  await card(page, '年假申请').first().click()
  await button(page, '撤销请假申请').click()
  const approver = await colleague(page, 'head')
  // The decision falls while the question about revoking is open on the applicant's page, which
  // shows the opinion without a tap.
  await decide(approver, '王建军的年假申请', '同意', '假期愉快')
  await expect(page.getByText('假期愉快')).toBeVisible()
  await button(page, '确定').click()
  // The yes was given for leave that still waited. The app shows the new state and asks for
  // another tap instead of revoking.
  await expect(page.getByText('已显示最新情况，如有需要请再点一次')).toBeVisible()
  await page.goBack()
  await expect(card(page, '年假申请').first()).toContainText('通过')
})

test('the mark of a decision goes, though the user is back on the list before the answer that it was read', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd')
  const marked = page.locator('.urgent')
  await expect(marked).toHaveCount(1)
  // Both calls that clear the mark are held, so the user can be back on the list before the back
  // end knows that the news was read.
  const clearing = [await holdCalls(page, deleteRedDot), await holdCalls(page, getRemindOrgBack)]
  await marked.click()
  await expect(page.getByText('注意休息。')).toBeVisible()
  await Promise.all([page.waitForResponse(`**${getCardListPage.path}`), page.goBack()])
  // The list has been read again and still has the mark, which is right as long as the calls wait.
  // Once they are through it has to go without a further reading by the user.
  await expect(marked).toHaveCount(1)
  for (const letGo of clearing) letGo()
  await expect(marked).toHaveCount(0)
})

test('a mark stays where something else opens in place of its news', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd')
  const marked = page.locator('.urgent')
  await expect(marked).toHaveCount(1)
  let open = () => {}
  await page.route(/quitList/, async (route) => (await new Promise<void>((resolve) => (open = resolve)), route.continue()))
  // Waits for the code of the other screen to be asked for, so that the tap on the mark falls
  // exactly while that screen is opening.
  const isLoading = page.waitForRequest(/quitList/)
  await page.evaluate(() => (location.hash = '/pages/attendance/quit/quitList')) // as a notification does
  await isLoading
  await marked.click()
  open()
  // The list and the screen from the notification make two. The news itself has not opened.
  await expect(page.locator('.screen')).toHaveCount(2)
  const isCleared = page.waitForRequest(`**${deleteRedDot.path}`)
  // The timeout resolves with undefined and a request does not, so undefined means that no
  // clearing call was sent within the second.
  expect(await Promise.race([isCleared, page.waitForTimeout(1000)])).toBeUndefined()
})

test('a mark stays as long as its news was not seen, or what it asks for has not got through', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd')
  const marked = page.locator('.urgent')
  await expect(marked).toHaveCount(1)
  // Listens before the tap, so that a clearing call sent too early would be noticed. The same
  // promise must resolve further down, once the news could be read.
  const isCleared = page.waitForRequest(`**${deleteRedDot.path}`)
  await page.route(`**${getCardListPage.path}`, (route) => route.abort())
  await marked.click()
  await expect(page.getByText('加载失败')).toBeVisible()
  expect(await Promise.race([isCleared, page.waitForTimeout(500)])).toBeUndefined()
  await page.unroute(`**${getCardListPage.path}`)
  // No tap is needed for this: the screen loads its news once the calls get through, and then
  // clears the mark.
  await isCleared
  await expect(page.getByText('注意休息。')).toBeVisible()

  const approver = await colleague(page, 'manager')
  await openScreen(approver, 'pages/approval/indexApproval?flag=1')
  const request = approver.locator('.urgent').filter({ hasText: '李伟的事假申请' })
  await request.click()
  await approver.route(`**${getCardInfoState.path}`, (route) => route.abort())
  await agree(approver)
  await expect(approver.getByText('网络错误')).toBeVisible()
  await button(approver, '取消').click()
  await approver.goBack()
  await expect(request).toBeVisible()
  // Opened again, the list comes fresh from the back end, which must still count the request as
  // undecided.
  await openScreen(approver, 'pages/approval/indexApproval?flag=1')
  await expect(request).toBeVisible()
})

test('whose post needs no leave gets no form for it', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/apply/applyAdd')
  const add = page.getByRole('button', { name: '申请请假' })
  await add.waitFor()
  // The answer whether the post needs leave has to come from the back end. Without it the app must
  // neither open the form nor claim that no leave is needed.
  await page.context().setOffline(true)
  await add.click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.context().setOffline(false)
  await add.click()
  await expect(page.getByText('您的职位无需请假')).toBeVisible()
  await expect(page).toHaveURL(/applyAdd$/)
})

test('a missed punch is made good once the boss agrees', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/buka')
  await page.getByRole('button', { name: '申请补卡' }).click()
  await page.route('**/getReplacementCardClockInfo', async (route) => {
    const { clock_state } = route.request().postDataJSON()
    const answer = await route.fetch()
    // Holds back the answer for 旷工 by two seconds, so that the one for 缺卡, asked for later,
    // overtakes it.
    if (clock_state === absence) await new Promise((resolve) => setTimeout(resolve, 2000))
    await route.fulfill({ response: answer })
  })
  // The question mark is there for requests without a body, for which postDataJSON gives null.
  const overtaken = page.waitForResponse((response) => response.request().postDataJSON()?.clock_state === absence)
  await pick(page, '补卡类型', '旷工')
  await pick(page, '补卡类型', '缺卡')
  // The late answer has arrived by now. If it replaced the newer list, the shift chosen below
  // would not be among those offered.
  await overtaken
  await page.getByPlaceholder('请输入补卡理由').fill('手机没电')
  await page.getByRole('button', { name: '提交补卡申请' }).click()
  await expect(page.getByText('请选择补卡日期')).toBeVisible() // Nobody means just any of them.
  await pick(page, '选择班次', /第2班 下班 18:00/)
  await page.getByRole('button', { name: '提交补卡申请' }).click()
  await page.getByRole('button', { name: '知道了' }).click()
  await expect(card(page, '王建军的补卡申请').first()).toContainText('待审批')

  await decide(await colleague(page, 'manager'), '王建军的缺卡申请', '同意', '情况属实')
  await openScreen(page, 'pages/apply/buka')
  await expect(card(page, '王建军的补卡申请').first()).toContainText('通过')
  await page.getByRole('button', { name: '申请补卡' }).click()
  await pick(page, '补卡类型', '缺卡')
  // The one missed punch has been made good, so the list for this type is empty and says so.
  await expect(page.getByText('没有缺卡记录')).toBeVisible()
})

test('a missed punch that was asked for on another phone is no longer chosen', async ({ page }) => {
  await page.routeWebSocket(/./, () => {}) // Else it would hear of the other request.
  await logIn(page)
  // The same user on a second phone. Both choose the same shift before either submits, so the
  // later request meets one that exists already.
  const other = await colleague(page, 'caretaker')
  const submit = async (phone: Page) => {
    await phone.getByPlaceholder('请输入补卡理由').fill('手机没电')
    await button(phone, '提交补卡申请').click()
  }
  for (const phone of [page, other]) {
    await openScreen(phone, 'pages/apply/buka2')
    await pick(phone, '选择班次', /第\d班 上班/)
  }
  await submit(other)
  await expect(button(other, '知道了')).toBeVisible()
  await submit(page)
  await expect(page.getByText('该班次您已经申请过补卡了')).toBeVisible()
  await expect(page.getByText('已失效，请重新选择')).toBeVisible()
})

test('a wheel that waits for its shifts comes up over nothing that the user has turned to meanwhile', async ({ page }) => {
  await logIn(page)
  // Held before the form opens, so the first tap on the field finds no shifts yet.
  const letGo = await holdCalls(page, getCardClockInfo)
  await openScreen(page, 'pages/apply/buka2')
  const shift = page.getByRole('button', { name: '选择班次' })
  const wheel = page.locator('.van-picker').filter({ visible: true })
  await shift.click()
  await page.getByRole('button', { name: '补卡类型' }).click()
  await expect(wheel).toContainText('早退')
  await Promise.all([page.waitForResponse(`**${getCardClockInfo.path}`), letGo()])
  // Gives a second wheel time to come up, which the count would otherwise miss.
  await page.waitForTimeout(200)
  await expect(wheel).toHaveCount(1)
})

test('the wheel of a field stays where the user has turned it, unless that is gone', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/buka2')
  const field = page.getByRole('button', { name: '选择班次' })
  const wheel = page.locator('.van-picker')
  await field.click()
  const shifts = await wheel.locator('li').allInnerTexts()
  // Makes the app read the shifts again by hiding and showing it. Listening starts together with
  // the return, so the response can't slip by.
  const readAgain = async () => {
    await setForeground(page, false)
    await Promise.all([page.waitForResponse(`**${getCardClockInfo.path}`), setForeground(page, true)])
    await page.waitForTimeout(200) // until it is drawn
  }
  // Turns the wheel to the second shift without confirming. The new reading must not turn it back
  // to the first.
  await button(page, shifts[1]!).click()
  await readAgain()
  await button(page, '确认').click()
  await expect(field).toContainText(shifts[1]!)

  await field.click()
  const other = await colleague(page, 'caretaker')
  await openScreen(other, 'pages/apply/buka2')
  await pick(other, '选择班次', shifts[1]!)
  await other.getByPlaceholder('请输入补卡理由').fill('手机没电')
  await button(other, '提交补卡申请').click()
  await expect(button(other, '知道了')).toBeVisible()
  // The same reading as before, but now the shift has been used up from the other phone. The wheel
  // closes and the field asks for a new choice.
  await readAgain()
  await expect(wheel).toBeHidden()
  await expect(field).toContainText('已失效，请重新选择')
})

test('a decision shows, though its answer gets lost or finds the user elsewhere', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/approval/indexApproval?flag=1')
  await loseAnswer(page, getCardInfoState)
  await card(page, '李伟的事假申请').first().click()
  await agree(page)
  await expect(page.getByText('操作成功')).toBeVisible() // though another superior has to agree as well

  const letGo = await holdCalls(page, getCardInfoState)
  const missedPunch = page.getByRole('article').filter({ hasText: '陈静的缺卡申请' }).locator('visible=true')
  await missedPunch.click()
  await agree(page)
  // Leaves the request while its decision is still on the way. The list shows it as waiting and
  // must change by itself when the answer comes.
  await page.evaluate(() => (location.hash = '#/pages/approval/indexApproval?flag=1'))
  await expect(missedPunch).toContainText('待审批')
  letGo()
  await expect(missedPunch).toContainText('通过')
})

test('a decision that had hung, and takes effect later, is the superior’s own', async ({ page }) => {
  await page.clock.install()
  await logIn(page, 'manager')
  await openScreen(page, 'pages/approval/indexApproval?flag=1')
  await card(page, '陈静的缺卡申请').first().click()
  await button(page, '拒绝').click()
  const opinion = page.getByPlaceholder('请说明理由')
  await opinion.fill('请附照片')
  const arrive = await hangCall(page, getCardInfoState, () => button(page, '确定审批').click())
  // An empty opinion would be refused, so the tap below shows whether the form still checks its
  // input after a call that hung.
  await opinion.fill('')
  await button(page, '确定审批').click()
  await expect(page.getByText('请输入审批意见')).toBeVisible() // That has sent nothing else.
  await opinion.fill('请附照片')
  await arrive()
  // The late effect of the first try has to be taken as success, not as a decision that somebody
  // else made.
  await expect(page.getByText('操作成功')).toBeVisible()
  await page.clock.runFor(2000)
  await expect(page).toHaveURL(/indexApproval/)
})

test('what a notification has come over stays as it was, but for what has been decided above', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/approval/indexApproval?flag=1')
  // Fills in a refusal and stops before confirming, which leaves a draft on the screen.
  const refuseWith = async (title: string, opinion: string) => {
    await card(page, title).first().click()
    await button(page, '拒绝').click()
    await page.getByPlaceholder('请说明理由').fill(opinion)
  }
  await refuseWith('陈静的缺卡申请', '请附照片')
  const [, address] = page.url().split('#')
  await openScreen(page, 'pages/approval/indexApproval?flag=1')
  await refuseWith('李伟的事假申请', '请改到下周')

  const opinion = page.getByPlaceholder('请说明理由').locator('visible=true')
  const decideAbove = async (address: string) => {
    // The address is passed as an argument because the function runs in the page, where the test's
    // variables don't exist.
    await page.evaluate((address) => (location.hash = address), address)
    // The screen that has come above must be a new one, without the draft from below.
    await expect(opinion).toHaveCount(0)
    await page.getByRole('button', { name: '拒绝' }).locator('visible=true').click()
    await opinion.fill('不行')
    await page.getByRole('button', { name: '确定审批' }).locator('visible=true').click()
  }
  // Decides the first request above the draft for the second, which has nothing to do with it and
  // must survive.
  await decideAbove(address!)
  await expect(opinion).toHaveValue('请改到下周')
  // Now the same request as in the draft. The added &again makes the address a different one, as
  // the same hash would open nothing. After this decision the draft below has lost its purpose and
  // must be gone.
  await decideAbove(`${page.url().split('#')[1]}&again`)
  await expect(page.getByText('已拒绝').locator('visible=true').first()).toBeVisible()
  await expect(opinion).toHaveCount(0)
})

test('who has a request open sees its decision, which stays a success though the list below can’t be read', async ({ page }) => {
  const applicant = await colleague(page, 'repairer')
  await openScreen(applicant, 'pages/apply/applyAdd')
  await card(applicant, '事假申请').first().click()
  await expect(button(applicant, '撤销请假申请')).toBeVisible()

  await logIn(page, 'manager')
  await openScreen(page, 'pages/approval/indexApproval?flag=1')
  await card(page, '李伟的事假申请').first().click()
  await button(page, '拒绝').click()
  await page.getByPlaceholder('请说明理由').fill('请改到下周')
  // Cut before the confirmation, so the decision gets through but the list can't be read
  // afterwards. The message has to begin with the success and add the rest.
  await page.route(`**${getCardListPage.path}`, (route) => route.abort())
  await button(page, '确定审批').click()
  await expect(page.getByText('最新内容暂时无法显示')).toHaveText(/^操作成功/)

  await expect(applicant.getByText('请改到下周')).toBeVisible()
  // Refused leave can't be revoked, so the button has to go from the open page too.
  await expect(button(applicant, '撤销请假申请')).toBeHidden()
})

test('whoever ticks two days quickly meets no shift of the first, which has unfolded under their thumb', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/applyAdd2')
  await page.getByRole('button', { name: '开始时间' }).click()
  await page.getByRole('button', { name: /月份/ }).first().click()
  const days = page.getByRole('checkbox', { name: /\d号/ })
  // Both places are measured before the first tap. That tap unfolds the shifts of the first day,
  // which may then lie where the second day was.
  const places = [(await days.nth(0).boundingBox())!, (await days.nth(1).boundingBox())!]
  await page.waitForTimeout(600)
  for (const { x, y, height } of places) await page.touchscreen.tap(x + 14, y + height / 2)
  // Both shifts of the unfolded day are still ticked. Had the second tap met one of them, a single
  // tick would be left.
  await expect(page.getByRole('checkbox', { name: /班次/, checked: true })).toHaveCount(2)
  await expect(page.getByRole('checkbox', { name: /班次/ })).toHaveCount(2)
})

test('a superior who still writes hears why the request can no longer be decided', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/approval/indexApproval?flag=1')
  await card(page, '李伟的事假申请').first().click()
  await button(page, '拒绝').click()
  await page.getByPlaceholder('请说明理由').fill('请改到下周')

  const applicant = await colleague(page, 'repairer')
  await openScreen(applicant, 'pages/apply/applyAdd')
  await card(applicant, '事假申请').first().click()
  await button(applicant, '撤销请假申请').click()
  await button(applicant, '确定').click()
  // The superior has not sent anything; the message comes because the request was revoked while
  // they wrote.
  await expect(page.getByText('状态已有变化，刚才的操作无法继续')).toBeVisible()
})

test('the proof of a request that the network has lost comes later, also where it fills the screen', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/approval/indexApproval?flag=1')
  // Catches every call but cuts images alone; the rest goes on to whatever else handles it.
  await page.route(
    () => true,
    (route) => (route.request().resourceType() === 'image' ? route.abort() : route.fallback()),
  )
  await card(page, '李伟的事假申请').first().click()
  await page.getByAltText('图片1').click()
  const picture = page.locator('.van-image-preview img').first()
  // An image that has not loaded may have no size and then counts as hidden, so the test waits for
  // it to be in the page, not to be seen.
  await picture.waitFor({ state: 'attached' })
  await page.waitForTimeout(500)
  await page.unrouteAll()
  // naturalWidth is 0 until an image has loaded. It must rise without a tap once the network lets
  // images through.
  await expect.poll(() => picture.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBeGreaterThan(0)
})
