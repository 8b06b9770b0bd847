import type { Page, Route } from '@playwright/test'
import { menu } from '../../sample'
import { companies, people } from '../../sample/people'
import { addDraloOaMaillist, projectName, projectNameData } from '../../src/api/chargeApi'
import { getEmpRedDotsCount } from '../../src/api/chatApi'
import { getBookLink } from '../../src/api/goodsApi'
import { Notification } from '../../src/api/meterApi'
import { getDraloOaNoticeListPageByCondition, getEmployeeMenuByUserInfo } from '../../src/api/noticeApi'
import { deleteRedDot } from '../../src/api/reimApi'
import { getAdvertisement, getExpiring, getpersonList } from '../../src/api/userApi'
import { setForeground } from '../browser'
import { colleague, expect, field, holdAnswer, holdCalls, logIn, loseAnswer, loseCall, openScreen, tab, test } from '../fixtures'

const tile = (page: Page, name: string) => page.getByRole('button', { name }).and(page.locator('.tile:visible'))

test('a contact is added once for a double tap, and the badges of a colleague rise at once', async ({ page }) => {
  test.slow()
  const badges = async () =>
    [await tile(page, '我的通知').textContent(), await tab(page, '首页').textContent()].map((text) => parseInt(text!))
  await logIn(page)
  await expect(tile(page, '我的通知')).toHaveText(/\d/)
  await expect(tab(page, '首页')).toHaveText(/\d/)
  const before = await badges()

  const manager = await colleague(page, 'manager')
  await tile(manager, '新增通讯录').click()
  await manager.getByPlaceholder('请输入具体公司(单位)名称').fill('滨河路派出所')
  const submit = manager.getByRole('button', { name: '确认新增通讯录' })
  await submit.click()
  await expect(manager.getByText('请输入姓名!')).toBeVisible()
  await manager.getByPlaceholder('请输入姓名').fill('刘警官')
  await manager.getByPlaceholder('请输入手机号码').fill('13900139000')
  let added = 0
  manager.on('request', (request) => request.url().endsWith('/addDraloOaMaillist') && added++)
  await submit.dblclick()
  await expect(manager.getByText('新增通讯录成功')).toBeVisible()

  await expect.poll(badges).toEqual(before.map((count) => count + 1))
  expect(added).toBe(1)
})

test('large counts are cut, a missing one spoils no sum, and a lost answer is asked for again', async ({ page }) => {
  await page.route('**/getEmployeeHomeRedDotsCount', (route) =>
    route.fulfill({ json: { code: 0, data: { count: 150, count2: 0, cycleCount: 120, renovationCheckCount: 3 } } }),
  )
  await loseAnswer(page, getEmpRedDotsCount)
  await logIn(page)
  await expect(tile(page, '计划待完成')).toHaveText('99+ 计划待完成')
  await expect(page.getByRole('heading', { name: '待我处理' })).toHaveText('待我处理99+')
  await expect(page.getByRole('heading', { name: '日常工作' })).toHaveText('日常工作3')
  await expect(tab(page, '首页')).toHaveText(/^99\+/)
  await expect(tab(page, '私信')).toHaveText(/^\s*私信/)
})

test('what is closed to somebody opens neither from home nor from all functions', async ({ page }) => {
  const refusal = page.getByText('您还没有该权限，如需要请找自己上级申请！')
  await logIn(page)
  await tile(page, '待盖章').click()
  await expect(refusal).toBeVisible()
  await page.getByRole('button', { name: '知道了' }).click()
  await tab(page, '全部功能').click()
  await tile(page, '我的仓库').click()
  await expect(refusal.filter({ visible: true })).toBeVisible()
  await expect(page).toHaveURL(/indexone$/)
  await tile(page, '工作安排').click()
  await expect(page).toHaveURL(/indexArrangement$/)
  // It would seem to be about this screen.
  await expect(refusal.filter({ visible: true })).toBeHidden({ timeout: 1000 })
})

test('what was decided from all functions no longer counts on the tab bar, though no message says so', async ({ page }) => {
  await page.routeWebSocket(/./, () => {}) // connected to nobody
  await logIn(page, 'manager')
  const count = async () => parseInt((await tab(page, '我的').textContent())!)
  await expect(tab(page, '我的')).toHaveText(/\d/)
  const before = await count()
  await tab(page, '全部功能').click()
  await tile(page, '考勤审批').click()
  await page.getByRole('article').filter({ hasText: '陈静的缺卡申请' }).click()
  await page.getByRole('button', { name: '同意' }).click()
  await page.getByPlaceholder('请说明理由').fill('情况属实')
  await page.getByRole('button', { name: '确定审批' }).click()
  await expect(page).toHaveURL(/indexone$/)
  await expect.poll(count).toBe(before - 1)
})

/** A colleague adds a contact, of which everybody gets a notice. */
const publish = (page: Page) =>
  page.request.post(`/api${addDraloOaMaillist.path}`, {
    headers: { uuid: `${people.manager.id}-test` },
    data: { org_id: 12, mail_type: '便民通讯录', mail_company: '滨河路派出所' },
  })

test('the badges tell what others do on other tabs, too, though a count gets lost, or the app was away', async ({ page }) => {
  await logIn(page)
  const onTab = async () => parseInt((await tab(page, '首页').textContent())!)
  await expect(tab(page, '首页')).toHaveText(/\d/)
  let expected = await onTab()
  for (const name of ['私信', '全部功能']) {
    await tab(page, name).click()
    await page.waitForLoadState('networkidle')
    await loseCall(page, getEmpRedDotsCount)
    await publish(page)
    await expect.poll(onTab).toBe(++expected)
    await setForeground(page, false)
    await publish(page)
    await setForeground(page, true)
    await expect.poll(onTab).toBe(++expected)
  }
  await expect(tile(page, '我的通知')).toHaveText('8 我的通知')
  await publish(page)
  await expect(tile(page, '我的通知')).toHaveText('9 我的通知')
})

test('a mark goes from all functions though its answer comes when the user is back there', async ({ page }) => {
  await logIn(page)
  await tab(page, '全部功能').click()
  const incentives = tile(page, '员工奖惩')
  await expect(incentives).toHaveText(/1/)
  const letGo = await holdCalls(page, deleteRedDot)
  await incentives.click()
  await page.getByText('我的奖惩').click()
  const clearing = page.waitForRequest(`**${deleteRedDot.path}`)
  await page.getByRole('article').first().click()
  await clearing
  for (const below of [/myStaffetList/, /staffetList$/]) {
    await page.goBack()
    await expect(page).toHaveURL(below)
  }
  const counted = page.waitForResponse((answer) => answer.request().postDataJSON()?.source === 'yuangong_tool')
  await page.goBack()
  await (await counted).finished()
  letGo()
  await expect(incentives).toHaveText(/^\s*员工奖惩/)
})

test('news on a weak network say nothing over another screen, and miss no line on home', async ({ page }) => {
  await logIn(page)
  const line = page.locator('.notice-ticker')
  await expect(line).toContainText('1 ')
  const asking = page.waitForRequest(`**${getDraloOaNoticeListPageByCondition.path}`)
  const answer = await holdAnswer(page, getDraloOaNoticeListPageByCondition)
  await setForeground(page, false)
  await setForeground(page, true)
  await asking
  await page.waitForTimeout(500) // until the back end has answered
  await publish(page)
  await expect(tile(page, '我的通知')).toHaveText(/5/)
  answer()
  await expect(line).toContainText('滨河路派出所')

  await tile(page, '新增通讯录').click()
  await expect(page).toHaveURL(/dic\/index/)
  await page.route(`**${getEmpRedDotsCount.path}`, (route) => route.abort())
  await publish(page)
  await page.waitForTimeout(1000)
  await expect(page.getByText('网络错误')).toHaveCount(0)
})

test('a double tap on a reminder opens nothing that lay under it', async ({ page }) => {
  await logIn(page, 'head')
  for (const name of ['知道了', '我知道了']) {
    const { x, y } = (await page.getByRole('button', { name, exact: true }).boundingBox())!
    const touch = () => page.touchscreen.tap(x + 100, y + 20)
    await page.waitForTimeout(600) // What has come up by itself takes no taps at first.
    await touch()
    await page.waitForTimeout(100)
    await touch()
    await page.waitForTimeout(600)
  }
  await expect(page.getByText('重要提醒')).toHaveCount(0)
  await expect(page).toHaveURL(/index\/index$/)
})

test('of two functions tapped on a slow network the later one opens', async ({ page }) => {
  await logIn(page)
  await tab(page, '全部功能').click()
  const letGo = await holdCalls(page, getEmployeeMenuByUserInfo)
  await tile(page, '现场收费').click()
  await tile(page, '工作安排').click()
  letGo()
  await expect(page).toHaveURL(/indexArrangement$/)
})

test('what was tapped and left again opens no more', async ({ page }) => {
  await logIn(page)
  const sites: unknown[] = []
  page.on('popup', (site) => sites.push(site))
  const letSiteGo = await holdCalls(page, getBookLink)
  const asked = page.waitForRequest(`**${getBookLink.path}`)
  await page.locator('.banner-swipe .van-swipe-item').nth(2).dispatchEvent('click')
  await asked
  await tab(page, '全部功能').click()
  const letGo = await holdCalls(page, getEmployeeMenuByUserInfo)
  await tile(page, '现场收费').click()
  await tab(page, '我的').click()
  await expect(page).toHaveURL(/mine$/)
  await tab(page, '全部功能').click()
  letSiteGo()
  letGo()
  await page.waitForTimeout(1000)
  expect(sites).toHaveLength(0)
  await expect(page).toHaveURL(/indexone$/)
})

test('a refusal that comes late waits where it was asked for', async ({ page }) => {
  const refusal = page.getByText('您还没有该权限，如需要请找自己上级申请！').locator('visible=true')
  await logIn(page)
  for (const [name, entry] of [
    ['首页', '待盖章'],
    ['全部功能', '我的仓库'],
  ] as const) {
    await tab(page, name).click()
    const letGo = await holdCalls(page, getEmployeeMenuByUserInfo)
    await tile(page, entry).click()
    await page.evaluate(() => (location.hash = '#/pages/apply/applyAdd'))
    await expect(page.getByRole('button', { name: '申请请假' })).toBeVisible()
    const answered = page.waitForResponse(`**${getEmployeeMenuByUserInfo.path}`)
    letGo()
    await (await answered).finished()
    await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))))
    await expect(refusal).toHaveCount(0)
    await page.goBack()
    await expect(refusal).toBeVisible()
    if (name === '首页') await page.getByRole('button', { name: '知道了' }).click()
  }
})

test('what home could not read comes once there is a network, and what is new on the next look', async ({ page }) => {
  await logIn(page)
  await page.getByRole('button', { name: '切换公司' }).click()
  await page.getByRole('button', { name: '安居乐物业服务有限公司' }).click()
  const readings = page.getByRole('dialog')
  await expect(readings).toHaveCount(2)

  const notices = `**${getDraloOaNoticeListPageByCondition.path}`
  const calls = [`**${Notification.path}`, `**${getAdvertisement.path}`, notices]
  for (const path of calls) await page.route(path, (route) => route.abort())
  await openScreen(page, 'pages/index/index')
  await expect(page.getByText('通知加载失败')).toBeVisible()
  await expect(page.locator('.tile:visible').first()).toBeVisible()
  await expect(readings).toHaveCount(0)
  for (const path of calls) await page.unroute(path)
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(readings).toHaveCount(2)
  await expect(page.locator('.banner-swipe img').first()).toBeVisible()
  await expect(page.getByText('金桂小区夜间门岗交接班要求')).toBeVisible()

  await page.route(notices, (route) => route.fulfill({ json: { code: 0, data: { datalist: [{ notice_name: ['停水通知'] }] } } }))
  await setForeground(page, false)
  await setForeground(page, true)
  await expect(page.getByText('停水通知')).toBeVisible()
})

test('another company brings its own notices, badges, required readings and functions', async ({ page }) => {
  await logIn(page)
  await page.getByRole('button', { name: '切换公司' }).click()
  await page.getByRole('button', { name: '安居乐物业服务有限公司' }).click()

  await expect(page.getByRole('dialog')).toHaveCount(2)
  await expect(page.getByRole('tablist')).toBeHidden()
  // The way back, which closes other dialogs, is no confirmation.
  await page.evaluate(() => dispatchEvent(new PopStateEvent('popstate')))
  await page.getByRole('button', { name: '我已阅读' }).click()
  await page.getByRole('button', { name: '立即查看详情' }).click()
  await expect(page).toHaveURL(/detailsRegulations/)
  await page.goBack()
  await expect(page.getByRole('dialog')).toHaveCount(0)

  await expect(page.getByRole('heading', { level: 1 })).toHaveText('安居乐物业')
  await expect(page.getByText('金桂小区夜间门岗交接班要求')).toBeVisible()
  await expect(tile(page, '工作安排')).toHaveText('1 工作安排')
  await tab(page, '全部功能').click()
  await expect(page.locator('.tile:visible')).toHaveCount(6)
})

test('what comes late from the company just left changes nothing in the new one', async ({ page }) => {
  const ofFormer = (route: Route) => route.request().postDataJSON().org_id === companies[0]!.orgId
  let answer = () => {}
  const late = new Promise<void>((resolve) => (answer = resolve))
  await page.route(`**${Notification.path}`, async (route) => {
    if (ofFormer(route)) await late
    await route.continue()
  })
  await page.route(`**${getpersonList.path}`, (route) => (ofFormer(route) ? route.continue() : route.abort()))
  const post = () => page.evaluate(() => localStorage.getItem('proDeta'))
  await logIn(page)
  await expect.poll(post).toContain('王建军')
  await page.getByRole('button', { name: '切换公司' }).click()
  await page.getByRole('button', { name: '安居乐物业服务有限公司' }).click()
  await expect(page.getByRole('dialog')).toHaveCount(2)
  expect(await post()).toBeNull()

  const answered = page.waitForResponse(`**${Notification.path}`)
  answer()
  await (await answered).finished()
  await page.evaluate(() => new Promise(requestAnimationFrame))
  await expect(page.getByRole('dialog')).toHaveCount(2)
})

test('the search finds functions by what belongs to them, until the screen is shown again', async ({ page }) => {
  await logIn(page)
  await tab(page, '全部功能').click()
  const tiles = page.locator('.tile:visible')
  await expect(tiles).toHaveCount(menu().length)
  await page.getByRole('searchbox').fill('水电费')
  await page.getByRole('button', { name: '搜索' }).click()
  await expect(tiles).toHaveText(['现场收费'])
  await tab(page, '首页').click()
  await tab(page, '全部功能').click()
  await expect(tiles).toHaveCount(menu().length)
  await expect(page.getByRole('searchbox')).toHaveValue('水电费')
})

test('reporting repairs for owners starts with the form, and later with the list', async ({ page }) => {
  const reported: object[] = []
  await page.route('**/getReplaceRepairList', (route) => route.fulfill({ json: { code: 0, data: { datalist: reported } } }))
  await logIn(page)
  await page.route('**/getReplaceRepairList', (route) => route.abort(), { times: 1 })
  await tile(page, '代报修').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await tile(page, '代报修').click()
  await expect(page).toHaveURL(/lostarticle\/increasewarranty$/)
  reported.push({ id: 1 })
  await page.goBack()
  await tile(page, '代报修').click()
  await expect(page).toHaveURL(/repair\/replaceRepair$/)
})

test('what is lost as a screen opens comes by itself: the reminders, and the project of a form', async ({ page }) => {
  for (const endpoint of [getExpiring, projectName]) await loseCall(page, endpoint)
  await logIn(page, 'head')
  await expect(page.getByText('外包公司合同到期提示')).toBeVisible()
  await openScreen(page, 'pages/lostarticle/increasewarranty')
  await page.getByText('报修位置：').click()
  await expect(page.getByText('请先选择项目')).toBeVisible()
  await expect(page.getByText('当前项目：')).toBeVisible()
})

test('another company whose projects can’t be read keeps none of the former, and a tap reads them again', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/dic/index')
  await expect(field(page, '选择项目')).toContainText('阳光花园')
  const projects = `**${projectNameData.path}`
  await page.route(projects, (route) => route.abort())
  await field(page, '选择公司').click()
  await page.getByText('安居乐物业服务有限公司').click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await expect(field(page, '选择项目')).toContainText('请选择项目')
  await page.unroute(projects)
  await field(page, '选择项目').click()
  await expect(field(page, '选择项目')).toContainText('金桂小区')
})
