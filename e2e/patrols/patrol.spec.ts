import type { Page } from '@playwright/test'
import { discoveryOfPatrolIssues, setInThePatrolSpot, shamPunish, sndToPatrol } from '../../src/api/patrolApi'
import { button, colleague, expect, logIn, loseAnswer, openScreen, photo, test } from '../fixtures'

const at = (longitude: number, latitude: number) => ({ longitude, latitude, accuracy: 10 })
const route = [at(111.6681, 40.8254), at(111.6692, 40.8254), at(111.6692, 40.8263), at(111.6681, 40.8263)]
const away = at(111.66, 40.82)

test.use({ permissions: ['geolocation'], geolocation: away })

const round = (page: Page, name = '阳光花园夜间安全巡逻') => page.getByRole('article').filter({ hasText: name, visible: true })

async function openPatrols(page: Page, tab?: string) {
  await page.getByRole('tab', { name: '全部功能' }).click()
  await page.locator('.tile:visible').filter({ hasText: '巡逻管理' }).click()
  await round(page).first().or(page.getByText('暂无巡逻数据')).waitFor()
  if (tab) await page.getByRole('tab', { name: tab }).click()
}

async function begin(page: Page) {
  await round(page).first().click()
  await page.getByRole('button', { name: /^开始巡逻/ }).click()
}
const progress = (page: Page) => page.getByRole('button', { name: /\d 已巡逻/ })

async function addPhoto(page: Page, entry: string) {
  const camera = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: entry }).click()
  await (await camera).setFiles(photo)
}

test('a guard is checked in along the way, in a cellar once the network is back, and the manager sees when', async ({ page }) => {
  test.slow()
  const walkTo = (index: number) => page.context().setGeolocation(route[index]!)
  await logIn(page)
  await openPatrols(page)
  await loseAnswer(page, sndToPatrol)
  await begin(page)
  await expect(progress(page)).toContainText('0/4')
  await walkTo(0)
  await expect(progress(page)).toContainText('1/4')

  // In the cellar the phone ends the app, too.
  await page.route(`**${setInThePatrolSpot.path}`, (route) => route.abort())
  await walkTo(1)
  await expect(page.getByText('1个打卡正在上传')).toBeVisible()
  await expect(progress(page)).toContainText('1/4')
  await page.context().setGeolocation(away)
  await page.unrouteAll()
  await openScreen(page, 'pages/patrol/patrolIndex')
  await round(page).first().click()
  await expect(progress(page)).toContainText('2/4')

  let sent = 0
  page.on('request', (request) => request.url().endsWith(setInThePatrolSpot.path) && sent++)
  await loseAnswer(page, setInThePatrolSpot)
  await walkTo(2)
  await expect(progress(page)).toContainText('3/4', { timeout: 15_000 })
  expect(sent).toBe(1)

  await button(page, '发现问题').click()
  await page.getByRole('heading', { name: '巡逻点3' }).waitFor()
  const last = page.waitForResponse(`**${setInThePatrolSpot.path}`)
  await walkTo(3)
  await last
  await page.goBack()
  await expect(page.getByText('你的巡逻已完成')).toBeVisible()
  await button(page, '立即完成').click()
  await page.getByRole('tab', { name: '全部巡逻' }).click()
  await expect(round(page).first()).toContainText('已巡逻')

  const manager = await colleague(page, 'manager')
  await openPatrols(manager, '全部巡逻')
  await round(manager).first().click()
  await expect(manager.getByText('巡逻人：王建军')).toBeVisible()
  await expect(manager.getByRole('article').filter({ hasText: /\d月\d+日 \d\d:\d\d:\d\d/, visible: true })).toHaveCount(4)
})

test('a problem is reported where the guard is, after a look at what was reported there', async ({ page }) => {
  test.slow()
  await logIn(page)
  await openPatrols(page)
  await begin(page)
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
  await yes('工作公示').click()
  await button(page, '删除').click()
  await expect(yes('工作公示')).toHaveCount(0)
  await addPhoto(page, '点击拍摄问题图片')
  await expect(yes('工作公示')).not.toBeChecked()

  await page.route(`**${discoveryOfPatrolIssues.path}`, (route) => route.fulfill({ json: { code: 1, msg: '系统繁忙' } }), {
    times: 1,
  })
  await submit.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByPlaceholder('请输入具体位置')).toHaveValue('水池东侧')
  const report = page.waitForRequest(`**${discoveryOfPatrolIssues.path}`)
  await submit.click()
  expect((await report).postDataJSON()).toMatchObject({ handling: 0, problem: 1, isReport: 0, isPublicity: 0 })

  await progress(page).click()
  await expect(page.getByText('发现1问题')).toBeVisible()
})

test('a manager punishes a fake patrol once, and whoever walked it cannot', async ({ page }) => {
  await logIn(page)
  await openPatrols(page, '全部巡逻')
  const own = round(page).filter({ hasText: '20:00' }).first()
  await own.click()
  await expect(page.getByText('巡逻人：王建军')).toBeVisible()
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
  await loseAnswer(manager, shamPunish)
  await confirm.click()
  await button(manager, '确定').click()
  await expect(manager.getByText('处罚成功')).toBeVisible()
  await expect(button(manager, '虚假巡逻')).toHaveCount(0)
  await manager.goBack()
  await round(manager).filter({ hasText: '20:00' }).first().click()
  await expect(manager.getByText('巡逻人：王建军')).toBeVisible()
  await expect(button(manager, '虚假巡逻')).toHaveCount(0)
})

test('who looks at a colleague on patrol is checked in nowhere', async ({ page }) => {
  await page.context().setGeolocation(route[3]!)
  await logIn(page, 'manager')
  await openPatrols(page, '全部巡逻')
  await round(page, '联合巡查').first().click()
  await expect(progress(page)).toContainText('1/3')
  await expect(button(page, '发现问题')).toHaveCount(0)
  await progress(page).click()
  await expect(page.getByText('未打卡2')).toBeVisible()
  await page.waitForTimeout(1000)
  await expect(page.getByText('未打卡2')).toBeVisible()
})

test('whoever refuses their position hears why nothing happens, and can go on once they have allowed it', async ({ page }) => {
  await page.context().clearPermissions()
  await logIn(page)
  await openPatrols(page)
  await begin(page)
  await expect(page.getByText('请授予定位权限')).toBeVisible()
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation(route[2]!)
  await button(page, '开始巡逻').click()
  await expect(page.getByText('在巡逻区域内 巡逻点3')).toBeVisible()
  await expect(progress(page)).toContainText('1/4')
  await expect(button(page, '停止巡逻')).toBeVisible()
})
