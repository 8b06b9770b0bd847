/*
 * Walks patrol rounds by moving the browser's simulated position, and checks which check-ins go
 * out and what the phones show. Calls are aborted, held back or answered falsely at chosen
 * moments, to see that a check-in, a start or a punishment is neither lost nor made twice.
 * Listeners and routes are therefore set before the step that triggers the call. In several tests
 * the position is moved away while a check-in waits, so that a later rise in progress can come
 * from the kept one alone. The last tests turn to permissions and rights.
 */
import type { Page } from '@playwright/test'
import { getHeadRed } from '../../src/api/noticeApi'
import {
  discoveryOfPatrolIssues,
  getPatrolClockInfo,
  getPatrolStayListPage,
  setInThePatrolSpot,
  shamPunish,
  sndToPatrol,
} from '../../src/api/patrolApi'
import {
  button,
  chooseFiles,
  colleague,
  expect,
  holdCalls,
  logIn,
  loseAnswer,
  loseNetwork,
  openScreen,
  photo,
  refuseCall,
  test,
  turnTo,
} from '../fixtures'

/**
 * Longitude comes first here. The accuracy is the radius of error in metres, as browsers report
 * it.
 */
const at = (longitude: number, latitude: number) => ({ longitude, latitude, accuracy: 10 })
/**
 * The four points in walking order, the corners of a rectangle of roughly 90 by 100 metres.
 * Indexes are one lower than the names: route[1] is 巡逻点2 and route[2] is 巡逻点3, while route[0] is
 * 起始点.
 */
const route = [at(111.6681, 40.8254), at(111.6692, 40.8254), at(111.6692, 40.8263), at(111.6681, 40.8263)]
/**
 * Several hundred metres from the route, so that standing here checks nobody in at its points.
 */
const away = at(111.66, 40.82)

// Each test's own page starts away from the route, which is why a patrol that has just begun
// stands at 0/4.
test.use({ permissions: ['geolocation'], geolocation: away })

/**
 * Covered screens keep their cards in the page, so just the visible ones count. Several rounds can
 * share a name, hence the first() in many calls.
 */
const round = (page: Page, name = '阳光花园夜间安全巡逻') => page.getByRole('article').filter({ hasText: name, visible: true })

async function openPatrols(page: Page, tab?: string) {
  await page.getByRole('tab', { name: '全部功能' }).click()
  await page.locator('.tile:visible').filter({ hasText: '巡逻管理' }).click()
  // Waits for a round or for the note that there are none, so that the tab is turned after the
  // first list has arrived, be it empty or not.
  await round(page).first().or(page.getByText('暂无巡逻数据')).waitFor()
  if (tab) await turnTo(page, tab)
}

async function begin(page: Page) {
  await round(page).first().click()
  await page.getByRole('button', { name: /^开始巡逻/ }).click()
}
/**
 * The digit before the words belongs to the count, such as the last 4 of "1/4".
 */
const progress = (page: Page) => page.getByRole('button', { name: /\d 已巡逻/ })

/** Counts the check-ins that a phone sends. */
function countCheckIns(page: Page) {
  // An object is returned and not a number, so that the caller sees the count grow. Requests sent
  // before the call are not counted.
  const sent = { count: 0 }
  page.on('request', (request) => request.url().endsWith(setInThePatrolSpot.path) && sent.count++)
  return sent
}

const addPhoto = (page: Page, entry: string) => chooseFiles(page.getByRole('button', { name: entry }), photo)

test('a guard is checked in along the way, in a cellar once the network is back, and the manager sees when', async ({ page }) => {
  test.slow()
  const walkTo = (index: number) => page.context().setGeolocation(route[index]!)
  await logIn(page)
  await openPatrols(page)
  // The phone doesn't learn that its start was accepted, and must still arrive at the running
  // patrol with 0/4.
  await loseAnswer(page, sndToPatrol)
  await begin(page)
  await expect(progress(page)).toContainText('0/4')
  // The right place with an error of 45 metres: the page tells the guard so. walkTo(0) then
  // reports the same place with 10 metres, and the check-in follows.
  await page.context().setGeolocation({ ...route[0]!, accuracy: 45 })
  await expect(page.getByText('定位误差约 45 米')).toBeVisible()
  await walkTo(0)
  await expect(progress(page)).toContainText('1/4')

  // In the cellar the phone ends the app, too.
  await page.route(`**${setInThePatrolSpot.path}`, (route) => route.abort())
  await walkTo(1)
  await expect(page.getByText('1个打卡正在上传')).toBeVisible()
  await expect(progress(page)).toContainText('1/4')
  // Leaves the point before the network returns. The rise to 2/4 further down must then come from
  // the check-in that was kept, as the phone is no longer there to make a new one.
  await page.context().setGeolocation(away)
  await page.unrouteAll()
  const kept = page.waitForResponse(`**${setInThePatrolSpot.path}`)
  // Opens the home screen and not the patrol, so the kept check-in has to go out without its round
  // being open.
  await openScreen(page, 'pages/index/index')
  await kept
  await openScreen(page, 'pages/patrol/patrolIndex')
  await round(page).first().click()
  await expect(progress(page)).toContainText('2/4')

  // The counter starts after the first two points. The third reaches 3/4 with a single request, so
  // the phone finds out that it was recorded instead of sending it again.
  const sent = countCheckIns(page)
  await loseAnswer(page, setInThePatrolSpot)
  await walkTo(2)
  await expect(progress(page)).toContainText('3/4', { timeout: 15_000 })
  expect(sent.count).toBe(1)

  // The report form now covers the patrol, and the fourth check-in must be sent from there all the
  // same.
  await button(page, '发现问题').click()
  await page.getByRole('heading', { name: '巡逻点3' }).waitFor()
  const last = page.waitForResponse(`**${setInThePatrolSpot.path}`)
  await walkTo(3)
  await last
  await page.goBack()
  await expect(page.getByText('你的巡逻已完成')).toBeVisible()
  await button(page, '立即完成').click()
  await turnTo(page, '全部巡逻')
  await expect(round(page).first()).toContainText('已巡逻')

  const manager = await colleague(page, 'manager')
  await openPatrols(manager, '全部巡逻')
  await round(manager).first().click()
  await expect(manager.getByText('巡逻人：王建军')).toBeVisible()
  // Each of the four points shows its time to the second, in a form like "3月5日 20:07:09".
  await expect(manager.getByRole('article').filter({ hasText: /\d月\d+日 \d\d:\d\d:\d\d/, visible: true })).toHaveCount(4)
})

test('a check-in that gets no answer holds up no other, outlives the session, and is where the guard reports from', async ({
  page,
}) => {
  test.slow()
  const reportsAt = async (point: string) => {
    await button(page, '发现问题').click()
    await expect(page.getByRole('heading', { name: point })).toBeVisible()
  }
  await logIn(page)
  await openPatrols(page)
  await begin(page)
  let stuck: unknown
  await page.route(`**${setInThePatrolSpot.path}`, (route) => {
    const { id } = route.request().postDataJSON()
    // The first id that comes by is kept as the stuck one and gets an error page each time. A
    // check-in with another id goes through, so the second point makes it 1/4 while the first is
    // still waiting.
    stuck ??= id
    return id === stuck ? route.fulfill({ status: 500, body: '<html>' }) : route.continue()
  })
  await page.context().setGeolocation(route[0]!)
  await expect(page.getByText('1个打卡正在上传')).toBeVisible()
  // The guard may report from the starting point although its check-in has not been confirmed.
  await reportsAt('起始点')
  await page.goBack()
  await page.context().setGeolocation(route[1]!)
  await expect(progress(page)).toContainText('1/4')
  await expect(page.getByText('1个打卡正在上传')).toBeVisible()

  await page.context().setGeolocation(away)
  // A route added later is asked first, so this one overrules the handler above, and each check-in
  // now hears that the session is over.
  await page.route(`**${setInThePatrolSpot.path}`, (route) => route.fulfill({ json: { code: -1, msg: '请登录' } }))
  await page.getByRole('button', { name: '立 即 登 录' }).waitFor()
  await page.unrouteAll()
  await logIn(page)
  await openPatrols(page)
  await round(page).first().click()
  await expect(progress(page)).toContainText('2/4')
  // The check-in of the first point got through last, but the guard reached 巡逻点2 later. The place
  // of the report goes by the walk and not by the order of arrival.
  await reportsAt('巡逻点2')
})

test('a check-in that goes out while somebody says no to a question is not taken for their yes', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/patrol/patrolIndex')
  await round(page, '水泵房').first().click()
  await page.route(`**${setInThePatrolSpot.path}`, (route) => route.abort())
  await page.context().setGeolocation(route[3]!)
  await expect(page.getByText('1个打卡正在上传')).toBeVisible()
  await openScreen(page, 'pages/withyou/pending')
  await page.getByRole('article').filter({ hasText: '减速带' }).getByRole('button', { name: '完成' }).click()
  await button(page, '确认已完成').click()
  await expect(page.getByText('还没有填写完成说明')).toBeVisible()
  // Set up while calls are still aborted, so that the first answered check-in is caught. It must
  // arrive while the question about the missing words is open; only then is the question declined.
  const sent = page.waitForResponse(`**${setInThePatrolSpot.path}`)
  await page.unrouteAll()
  await sent
  await button(page, '取消').click()
  // The button is usable again and nothing was submitted: the check-in's success must not have
  // been counted as that of the form.
  await expect(button(page, '确认已完成')).toBeEnabled()
  await expect(page.getByText('提交成功')).toBeHidden()
})

test('a check-in that waits for a network stays when its guard signs out, and is sent once they are back', async ({ page }) => {
  test.slow()
  await logIn(page)
  await openPatrols(page)
  await begin(page)
  await page.route(`**${setInThePatrolSpot.path}`, (route) => route.abort())
  await page.context().setGeolocation(route[0]!)
  await expect(page.getByText('1个打卡正在上传')).toBeVisible()
  await page.context().setGeolocation(away)
  await openScreen(page, 'pages/mine/setuptow')
  await button(page, '退出登录').click()
  await page.waitForURL(/login\/login/)
  await page.unrouteAll()

  // From here on another account is signed in on the same phone, and the first guard's check-in
  // must not go out under it.
  const sent = countCheckIns(page)
  await logIn(page, 'repairer')
  await openScreen(page, 'pages/mine/setuptow')
  // Gives the waiting check-in an opportunity to go out before the count is read; a count of 0
  // right after signing in would prove little.
  await page.waitForLoadState('networkidle')
  expect(sent.count).toBe(0)
  await button(page, '退出登录').click()
  await page.waitForURL(/login\/login/)
  await logIn(page)
  await openPatrols(page)
  await round(page).first().click()
  // The phone is still away from the route, so this 1 is the check-in from before signing out.
  await expect(progress(page)).toContainText('1/4')
})

test('two walk one round: neither covers what the other has found, and both hear that it is complete', async ({ page }) => {
  test.slow()
  await logIn(page)
  await openPatrols(page)
  await round(page).first().click()
  await page.getByText('跟随人员').click()
  await button(page, '李伟').click()
  await button(page, '确认').click()
  await page.getByRole('button', { name: /^开始巡逻/ }).click()
  await expect(progress(page)).toContainText('0/4')

  const follower = await colleague(page, 'repairer')
  // The follower has a context of their own, with its own permission and position, so moving one
  // phone leaves the other where it is.
  await follower.context().grantPermissions(['geolocation'])
  await follower.context().setGeolocation(away)
  const sent = countCheckIns(follower)
  await openPatrols(follower)
  await round(follower).first().click()
  await expect(progress(follower)).toContainText('0/4')

  // The follower's phone doesn't hear of the first check-in.
  await follower.route(`**${getPatrolClockInfo.path}`, (route) => route.abort())
  // Waits for a failed request, as proof that the follower's phone asked in vain and still
  // believes in 0/4 when it comes to the same point.
  const unheard = follower.waitForEvent('requestfailed', (request) => request.url().endsWith(getPatrolClockInfo.path))
  await page.context().setGeolocation(route[0]!)
  await expect(progress(page)).toContainText('1/4')
  await unheard
  await follower.unrouteAll()
  await follower.context().setGeolocation(route[0]!)
  await expect(progress(follower)).toContainText('1/4')
  // The follower stands at a point that is already checked in. Their phone moves to 1/4 by reading
  // the state anew, without sending a check-in over the first one.
  expect(sent.count).toBe(0)

  // entries() counts from 0 within the slice: route[1] has index 0 and must give 2/4, route[2] has
  // index 1 and must give 3/4. The follower's phone shows what the other one does.
  for (const [index, place] of route.slice(1, 3).entries()) {
    await page.context().setGeolocation(place)
    await expect(progress(follower)).toContainText(`${index + 2}/4`)
  }
  await follower.context().setGeolocation(route[3]!)
  for (const phone of [follower, page]) await expect(phone.getByText('你的巡逻已完成')).toBeVisible()
  expect(sent.count).toBe(1)
})

test('who has gone back before the points could be read is on no patrol', async ({ page }) => {
  await logIn(page)
  await openPatrols(page)
  await begin(page)
  await expect(progress(page)).toContainText('0/4')
  await page.goBack()
  const sent = countCheckIns(page)
  // Holds back the points of the patrol until letGo is called, so that the guard can leave the
  // screen before they arrive.
  const letGo = await holdCalls(page, getPatrolClockInfo)
  const asked = page.waitForRequest(`**${getPatrolClockInfo.path}`)
  await round(page).first().click()
  await asked
  await page.goBack()
  await round(page).first().waitFor()
  const read = page.waitForResponse(`**${getPatrolClockInfo.path}`)
  letGo()
  await read
  await page.context().setGeolocation(route[0]!)
  // There is no event to wait for when nothing should happen, so a check-in gets two seconds in
  // which it would show up.
  await page.waitForTimeout(2000)
  expect(sent.count).toBe(0)
})

test('a problem is reported where the guard is, after a look at what was reported there', async ({ page }) => {
  test.slow()
  await logIn(page)
  await openPatrols(page)
  await begin(page)
  // Before the first check-in there is no place to report from, so the page answers with a request
  // to check in first.
  await page.getByRole('button', { name: '发现问题' }).click()
  await page.getByText('请您至少打卡一个巡逻点再上报问题').waitFor()
  await button(page, '确定').click()
  await page.context().setGeolocation(route[1]!)
  await expect(progress(page)).toContainText('1/4')
  await page.getByRole('button', { name: '发现问题' }).click()

  await expect(page.getByRole('heading', { name: '巡逻点2' })).toBeVisible()
  await button(page, '查看历史问题').click()
  await expect(page.getByText('有人在草坪上烧纸')).toBeVisible()
  await page.goBack()

  const submit = button(page, '确认提交')
  await page.getByPlaceholder('请输入问题描述').fill('护栏松动，孩子容易摔下去。')
  await submit.click()
  await expect(page.getByText('请填写具体位置')).toBeVisible()
  await page.getByPlaceholder('请输入具体位置').fill('水池东侧')
  await addPhoto(page, '点击拍摄问题图片')
  const yes = (label: string) => page.locator('.van-field').filter({ hasText: label }).getByRole('radio', { name: '是' })
  // The answer belongs to the photo: deleting the photo takes the question away, and a new photo
  // brings it back without the tick. The request below must then carry isPublicity 0.
  await yes('工作公示').click()
  await button(page, '删除').click()
  await expect(yes('工作公示')).toHaveCount(0)
  await addPhoto(page, '点击拍摄问题图片')
  await expect(yes('工作公示')).not.toBeChecked()

  await refuseCall(page, discoveryOfPatrolIssues)
  await submit.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByPlaceholder('请输入具体位置')).toHaveValue('水池东侧')
  // Set up after the refused attempt, so that it catches the second one. Nothing is typed again in
  // between: the form has to keep its content.
  const report = page.waitForRequest(`**${discoveryOfPatrolIssues.path}`)
  await submit.click()
  expect((await report).postDataJSON()).toMatchObject({ handling: 0, problem: 1, isReport: 0, isPublicity: 0 })

  await progress(page).click()
  await expect(page.getByText('发现1问题')).toBeVisible()
})

test('a slow check-in does not cover the problem that is reported at the same point', async ({ page }) => {
  test.slow()
  await logIn(page)
  await openPatrols(page)
  await begin(page)
  const letGo = await holdCalls(page, setInThePatrolSpot)
  const isOnItsWay = page.waitForRequest(`**${setInThePatrolSpot.path}`)
  await page.context().setGeolocation(route[0]!)
  await isOnItsWay
  await button(page, '发现问题').click()
  await page.getByPlaceholder('请输入具体位置').fill('水池东侧')
  await page.getByPlaceholder('请输入问题描述').fill('护栏松动')
  const told: string[] = []
  // Collects the contents in the order in which their answers arrive; calls without such a content
  // are passed over. A request without a body gives null, hence the empty object.
  page.on('response', (answer) => {
    const { patro_content } = answer.request().postDataJSON() ?? {}
    if (patro_content) told.push(patro_content)
  })
  await button(page, '确认提交').click()
  // Leaves the report a second in which it could overtake the held check-in. If it did, the
  // check-in's 暂无发现问题 would come last and cover the problem.
  await page.waitForTimeout(1000)
  letGo()
  await expect(page.getByText('已提交问题')).toBeVisible()
  await expect.poll(() => told).toEqual(['暂无发现问题', '护栏松动']) // The last word counts.
})

test('a manager punishes a fake patrol once, and whoever walked it cannot', async ({ page }) => {
  await logIn(page)
  await openPatrols(page, '全部巡逻')
  const own = round(page).filter({ hasText: '20:00' }).first()
  await own.click()
  await expect(page.getByText('巡逻人：王建军')).toBeVisible()
  // The patrol's details are awaited first, since a count of 0 would also be met before they are
  // drawn.
  await expect(button(page, '虚假巡逻')).toHaveCount(0)

  const manager = await colleague(page, 'manager')
  await openPatrols(manager, '全部巡逻')
  await round(manager).filter({ hasText: '20:00' }).first().click()
  await button(manager, '虚假巡逻').click()
  const confirm = button(manager, '确认虚假处罚')
  await manager.getByPlaceholder('请输入处罚理由').fill('监控显示当时在岗亭。')
  await confirm.click()
  await expect(manager.getByText('图片未上传')).toBeVisible()
  await addPhoto(manager, '上传图片')
  // With the answer lost and the list out of reach as well, the phone has no means to learn
  // whether the punishment was recorded, and reports a network error.
  await manager.route(`**${getPatrolStayListPage.path}`, (route) => route.abort())
  await loseAnswer(manager, shamPunish)
  await confirm.click()
  await button(manager, '确定').click()
  await expect(manager.getByText('网络错误')).toBeVisible()
  // Changes the reason after the first attempt has already taken effect. The phone must then say
  // that the earlier content counts and the later one was not submitted.
  await manager.getByPlaceholder('请输入处罚理由').fill('监控显示当时在值班室。')
  await manager.unroute(`**${getPatrolStayListPage.path}`)
  await confirm.click()
  await expect(manager.getByText('该巡逻已处罚')).toBeVisible()
  await expect(manager.getByText('网络中断前提交的内容已经生效，之后填写的内容没有提交。')).toBeVisible()
  await button(manager, '确定').click()
  await expect(button(manager, '虚假巡逻')).toHaveCount(0)
  await manager.goBack()
  await round(manager).filter({ hasText: '20:00' }).first().click()
  await expect(manager.getByText('巡逻人：王建军')).toBeVisible()
  await expect(button(manager, '虚假巡逻')).toHaveCount(0)
})

test('a patrol that another superior has punished is no longer offered for it', async ({ page }) => {
  const head = await colleague(page, 'head')
  await logIn(page, 'manager')
  // Both superiors are brought as far as the last question before either agrees, so neither page
  // knows of the other's punishment when it was opened.
  for (const phone of [page, head]) {
    await openScreen(phone, 'pages/patrol/patrolIndex')
    await turnTo(phone, '全部巡逻')
    await round(phone).filter({ hasText: '20:00' }).first().click()
    await button(phone, '虚假巡逻').click()
    await phone.getByPlaceholder('请输入处罚理由').fill('监控显示当时在岗亭。')
    await addPhoto(phone, '上传图片')
    await button(phone, '确认虚假处罚').click()
  }
  await button(head, '确定').click()
  await expect(head.getByText('处罚成功')).toBeVisible()
  await button(page, '确定').click()
  await expect(page.getByText('该巡逻已处罚')).toBeVisible()
  await expect(button(page, '确认虚假处罚')).toBeHidden()
  await expect(button(page, '虚假巡逻')).toHaveCount(0)
})

test('a patrol that has begun on another phone is not begun again', async ({ page }) => {
  // Hides the outer begin within this test, and gives the button itself instead of tapping it.
  const begin = (phone: Page) => phone.getByRole('button', { name: /^开始巡逻/ })
  const otherPhone = await colleague(page, 'caretaker')
  await logIn(page)
  for (const phone of [page, otherPhone]) {
    await openPatrols(phone)
    await round(phone).first().click()
    await expect(begin(phone)).toBeEnabled()
  }
  await begin(otherPhone).click()
  // This page is neither reloaded nor tapped: it has to hear of the start by itself.
  await expect(begin(page)).toContainText('该巡逻已开始')
  await expect(begin(page)).toBeDisabled()
})

test('a follower who is chosen once the patrol is on its way does not come along unnoticed', async ({ page }) => {
  const follower = page.getByRole('button', { name: '跟随人员' })
  await logIn(page)
  await openPatrols(page)
  let lose = () => {}
  // The function given to a Promise runs at once, so lose already ends the wait when the route
  // below is set up.
  const isSeen = new Promise<void>((resolve) => (lose = resolve))
  await page.route(`**${sndToPatrol.path}`, async (route) => {
    await isSeen
    // The order matters: the start reaches the back end, then the phone goes offline, and then the
    // call fails. The patrol has begun, but the phone can't know it.
    await route.fetch()
    await page.context().setOffline(true)
    await route.abort()
  })
  await round(page).first().click()
  await expect(follower).toContainText('请选择')
  const { x, y } = (await follower.boundingBox())!
  await page.getByRole('button', { name: /^开始巡逻/ }).click()
  // A click at coordinates lands on whatever lies on top. A click on the locator would wait until
  // the field is reachable, and so never meet the cover that is shown while the start is being
  // sent.
  await page.mouse.click(x + 20, y + 20)
  await expect(page.getByText('正在提交，请稍候')).toBeVisible()
  lose()
  await expect(page.getByText('网络错误')).toBeVisible()
  // The follower is chosen after the start took effect without one. Once the network is back, the
  // guard must be told that this choice was not submitted.
  await follower.click()
  await page.locator('.van-picker').getByRole('button', { name: '李伟' }).click()
  await button(page, '确认').click()
  await expect(follower).toContainText('李伟')
  await page.context().setOffline(false)
  await expect(page.getByText('网络中断前提交的内容已经生效，之后填写的内容没有提交。')).toBeVisible()
  await button(page, '确定').click()
  await expect(progress(page)).toContainText('0/4')
})

test('tapping once more for a patrol whose beginning nobody knows of is no change of mind', async ({ page }) => {
  await logIn(page)
  await openPatrols(page)
  await round(page).first().click()
  const start = page.getByRole('button', { name: /^开始巡逻/ })
  await loseNetwork(page, sndToPatrol)
  await start.click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.waitForTimeout(1500) // The time on the button goes on.
  await start.click()
  await expect(page.getByText('暂时无法确认上次操作的结果')).toBeVisible()
  await page.context().setOffline(false)
  await expect(progress(page)).toContainText('0/4')
  // Nothing was chosen between the two taps, unlike in the test above. The running time in the
  // button's text must not pass for a changed form.
  await expect(page.getByText('之后填写的内容没有提交')).toBeHidden()
})

test('a patrol whose beginning nobody knows of is not searched for among those of years ago', async ({ page }) => {
  let pages = 0
  await page.route(`**${getPatrolStayListPage.path}`, (route) => {
    // Each page asked for holds one new patrol from 2020, so the list has no end. A search that
    // doesn't stop at such dates would push the counter past the limit below.
    const past = { id: ++pages, patrol_state: 2, re_begin_time: '2020-01-01 20:00:00' }
    return route.fulfill({ json: { code: 0, data: { datalist: [past] } } })
  })
  await logIn(page)
  await openPatrols(page)
  await loseAnswer(page, sndToPatrol)
  await begin(page)
  await expect(page.getByText('网络错误')).toBeVisible()
  await expect(page.getByRole('button', { name: /^开始巡逻/ })).toBeEnabled()
  expect(pages).toBeLessThan(5)
})

test('who looks at a colleague on patrol is checked in nowhere', async ({ page }) => {
  // The manager's phone stands at a point of a route, with the permission given, so a check-in
  // could be expected if looking at a patrol were enough.
  await page.context().setGeolocation(route[3]!)
  await logIn(page, 'manager')
  await openPatrols(page, '全部巡逻')
  await round(page, '联合巡查').first().click()
  await expect(progress(page)).toContainText('1/3')
  await expect(button(page, '发现问题')).toHaveCount(0)
  await progress(page).click()
  // The round has 3 points and 1 is done, which leaves 2. The same number is expected again after
  // a second, as a late check-in would lower it.
  await expect(page.getByText('未打卡2')).toBeVisible()
  await page.waitForTimeout(1000)
  await expect(page.getByText('未打卡2')).toBeVisible()
})

test('whoever refuses their position hears why nothing happens, and can go on once they have allowed it', async ({ page }) => {
  // Takes back the permission that the whole file's settings grant, so that the patrol begins
  // without a position.
  await page.context().clearPermissions()
  await logIn(page)
  await openPatrols(page)
  await begin(page)
  await expect(page.getByText('请授予定位权限')).toBeVisible()
  await page.context().grantPermissions(['geolocation'])
  // Stands at the third point first. It counts as 1/4, so the points need not be reached in order.
  await page.context().setGeolocation(route[2]!)
  await button(page, '开始巡逻').click()
  await expect(page.getByText('在巡逻区域内 巡逻点3')).toBeVisible()
  await expect(progress(page)).toContainText('1/4')
  await button(page, '停止巡逻').click()
  await expect(page.getByText('在巡逻区域内')).toBeHidden()
  await button(page, '当前位置').click()
})

test('whoever comes back stays on their tab as long as its right is there', async ({ page }) => {
  let granted = ['841', '850']
  // The handler reads granted at each call, so assigning a new list changes the next answer
  // without a new route. It sends back the tabs that were asked for, each with its right added.
  await page.route(`**${getHeadRed.path}`, async (route) => {
    const { list } = route.request().postDataJSON() as { list: { menuId: string }[] }
    const datalist = list.map((tab) => ({ ...tab, state: granted.includes(tab.menuId) }))
    await route.fulfill({ json: { code: 0, success: true, data: { datalist } } })
  })
  // Narrowed to names with 巡逻, as 全部功能 is a tab too and could be selected elsewhere on the page.
  const chosen = page.getByRole('tab', { selected: true }).filter({ hasText: '巡逻' })
  const lookAtOne = async () => {
    await round(page).first().click()
    // Which screen opens depends on the patrol, so one of three is accepted. Going back before it
    // has opened could leave the list itself.
    await page.waitForURL(/patrolDetail|certificatePatrol|patrolMap/)
    await page.goBack()
  }
  await logIn(page, 'manager')
  await openPatrols(page, '全部巡逻')
  await lookAtOne()
  await expect(round(page).first()).toBeVisible()
  await expect(chosen).toHaveText('全部巡逻')
  // Takes one right away while the list is left for a moment. On return the chosen tab has to give
  // way to the one whose right remains.
  granted = ['850']
  await lookAtOne()
  await expect(chosen).toHaveText('我的待巡逻')
  granted = []
  await openScreen(page, 'pages/patrol/patrolIndex')
  await expect(page.locator('.empty-state')).toContainText('您还没有该权限')
  await expect(round(page)).toHaveCount(0)
})
