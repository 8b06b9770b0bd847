import { expect, test, type Page } from '@playwright/test'
import { setForeground } from '../browser'

const home = 'pages/index/index'
const mine = 'pages/mine/mine'
const list = 'pages/repair/index'
const detail = 'pages/repair/repairDetail'
const form = 'pages/apply/applyAdd2'
const picker = 'pages/apply/applyDatetime'

test.beforeEach(async ({ page }) => {
  await page.goto('/')
  await expectTop(page, 'pages/login/login')
  await page.evaluate(() => window.way.switchTab('pages/index/index'))
  await expectTop(page, home)
})

const top = (page: Page) => page.locator('.screen:visible')
const expectTop = (page: Page, text: string) => expect(top(page).getByRole('heading')).toHaveText(text)
const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()
/** What the screens' hooks have told since the last time. */
const life = (page: Page) => page.evaluate(() => window.life.splice(0))

test('the screens of a stack live and end in order, the same path twice', async ({ page }) => {
  await life(page)
  await page.evaluate(() => window.way.navigateTo('pages/repair/index?id=1'))
  expect(await life(page)).toEqual([`${list} load 1`, `${home} hide`, `${list} show`])
  await page.evaluate(() => window.way.navigateTo('pages/repair/index?id=2'))
  await page.evaluate(() => window.way.redirectTo('pages/repair/index?id=3'))
  expect(await life(page)).toEqual([
    ...[`${list} load 2`, `${list} hide`, `${list} show`],
    ...[`${list} load 3`, `${list} unload`, `${list} show`],
  ])
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail'))
  await page.evaluate(() => window.way.navigateBack(2))
  await expectTop(page, `${list} 1`)
  await page.evaluate(() => window.way.navigateBack(9))
  await expectTop(page, home)
})

test('a form that is done goes back to its list where that lies below, and never shows it twice', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index?id=1'))
  await top(page).getByLabel('备注').fill('漏水')
  const open = (path: string) => page.evaluate((path) => window.way.navigateTo(path as never), path)
  await open(detail)
  await open(form)
  await page.evaluate(() => window.way.returnTo('pages/repair/index'))
  await expect(top(page).getByLabel('备注')).toHaveValue('漏水')

  // Its address may ask for something else than the user has left there.
  await open(form)
  await page.evaluate(() => window.way.returnTo('pages/repair/index?id=2'))
  await expectTop(page, `${list} 2`)
  await page.goBack()
  await expectTop(page, home)

  await open(form)
  await page.evaluate(() => window.way.returnTo('pages/repair/index'))
  await expectTop(page, list)
  await page.goBack()
  await expectTop(page, home)

  // What a notification has interrupted stays as it is.
  await page.evaluate(() => window.way.navigateTo('pages/repair/index?id=1'))
  await open(detail)
  await page.evaluate((path) => window.notify(path), form)
  await page.evaluate(() => window.way.returnTo('pages/repair/index'))
  await page.goBack()
  await expectTop(page, detail)
})

test('a screen below keeps what was typed and where it was scrolled, itself and its list', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await top(page).getByLabel('备注').fill('漏水')
  const scrolled = () =>
    top(page).evaluate((screen) => [...screen.querySelectorAll('.screen-body, ul')].map((box) => box.scrollTop))
  await top(page).evaluate((screen) => screen.querySelectorAll('.screen-body, ul').forEach((box) => (box.scrollTop = 300)))
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await expect(top(page).getByLabel('备注')).toHaveValue('')
  await page.goBack()
  await expect(top(page).getByLabel('备注')).toHaveValue('漏水')
  expect(await scrolled()).toEqual([300, 300])
})

test('a double tap opens one screen, and a late way back does nothing', async ({ page }) => {
  await top(page).getByRole('button', { name: '详情' }).dblclick()
  await expectTop(page, detail)
  const late = await page.evaluateHandle(() => window.way.navigateBack)
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await late.evaluate((navigateBack) => navigateBack())
  await expectTop(page, list)
  await page.goBack()
  await page.goBack()
  await expectTop(page, home)
})

test('no way back closes what a notification has come over', async ({ page }) => {
  const note = top(page).getByLabel('备注')
  const notify = (url: string) => page.evaluate((url) => window.notify(url), url)
  await page.evaluate(() => window.way.navigateTo('pages/repair/index?id=1'))
  await page.evaluate(() => window.way.navigateTo('pages/apply/applyAdd2'))
  await note.fill('漏水')
  const ways: (() => Promise<void>)[] = [() => window.way.navigateBack(2), () => window.way.switchTab('pages/mine/mine')]
  for (const way of ways) {
    await notify('pages/repair/repairDetail?id=1')
    await page.evaluate(way)
    await expect(note).toHaveValue('漏水')

    await notify('pages/repair/index?id=2')
    await page.evaluate(() => window.way.redirectTo('pages/repair/index?id=3'))
    await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail?id=2'))
    await page.evaluate(() => window.way.navigateBack())
    await expectTop(page, `${list} 3`)
    await page.evaluate(way)
    await expect(note).toHaveValue('漏水')
  }
  await page.evaluate(() => window.way.navigateBack(2))
  await expectTop(page, home)
  await notify('pages/repair/repairDetail?id=1')
  await page.evaluate(() => window.way.switchTab('pages/mine/mine'))
  await expectTop(page, mine)
})

test('the tabs open by the tab bar, the tab switch and a menu alone, and stay alive', async ({ page }) => {
  await top(page).getByLabel('备注').fill('今天')
  await page.getByRole('tab', { name: '我的' }).click()
  await expectTop(page, mine)
  await page.evaluate(async (path) => {
    await window.way.navigateTo(path as never)
    await window.way.redirectTo(path as never)
  }, home)
  await expectTop(page, mine)
  await page.evaluate((path) => window.way.openLink(`/${path}`), home)
  await expectTop(page, home)
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await expect(page.getByRole('tablist')).toBeHidden()
  await page.evaluate(() => window.way.switchTab('pages/index/index'))
  await expectTop(page, home)
  await expect(top(page).getByLabel('备注')).toHaveValue('今天')
  await expect(page.getByRole('tab', { name: '首页' })).toHaveAttribute('aria-selected', 'true')
})

test('links from outside open what the page table holds', async ({ page }) => {
  await page.evaluate(() => window.way.openLink('pages/nowhere'))
  await page.evaluate(() => window.way.openLink('https://example.com'))
  await page.evaluate(() => window.way.openLink('__proto__'))
  await expectTop(page, home)
  await page.evaluate(() => window.way.openLink('/pages/repair/index?id=7'))
  await expectTop(page, `${list} 7`)
})

test('after a reload deep in the stack the way back leads through the same screens', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index?id=1'))
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail?id=2'))
  await page.reload()
  await expectTop(page, `${detail} 2`)
  await page.getByRole('button', { name: '返回' }).click()
  await expectTop(page, `${list} 1`)
  await page.goForward()
  await expectTop(page, `${detail} 2`)
  await page.reload()
  await expectTop(page, `${detail} 2`)
  await page.evaluate(() => window.way.navigateBack(2))
  await expectTop(page, home)
  await expect(page.getByRole('tablist')).toBeVisible()
})

test('a picker hands its choice to the form below, even after a reload', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/apply/applyAdd2'))
  for (const reload of [false, true]) {
    await page.evaluate(() => window.way.navigateTo('pages/apply/applyDatetime'))
    await expectTop(page, picker)
    if (reload) await page.reload()
    await top(page).getByRole('button', { name: '3幢' }).dblclick()
    await expectTop(page, form)
    await expect(top(page).getByText('选了3幢')).toBeVisible()
  }
})

test('the way back first closes what lies open', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await tap(page, '面板')
  await expect(page.getByText('面板里')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('面板里')).toBeHidden()
  await tap(page, '问题')
  await expect(page.getByRole('dialog')).toContainText('确定吗')
  await page.goBack()
  await expect(top(page).getByText('答案：否')).toBeVisible()
  await tap(page, '图片')
  await expect(page.locator('.van-image-preview')).toBeVisible()
  await page.goBack()
  await expect(page.locator('.van-image-preview')).toBeHidden()
  await expectTop(page, list)
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail'))
  await tap(page, '完成')
  await expect(page.getByRole('dialog')).toContainText('好了')
  await page.goBack()
  await expectTop(page, list)
  await page.goBack()
  await expectTop(page, home)
})

test('who goes back while a sheet still closes stays on the screen', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await tap(page, '面板')
  await expect(page.getByText('面板里')).toBeVisible()
  await page.waitForTimeout(600) // to read it
  await page.evaluate(async () => {
    history.back()
    await new Promise((resolve) => addEventListener('popstate', resolve, { once: true }))
    setTimeout(() => history.back(), 100)
  })
  await expect(page.getByText('面板里')).toBeHidden()
  await page.waitForTimeout(300)
  await expectTop(page, list)
  await page.goBack()
  await expectTop(page, home)
})

test('a screen may refuse the way back, or lead elsewhere', async ({ page }) => {
  for (const goBack of [() => page.goBack(), () => page.getByRole('button', { name: '返回' }).click()]) {
    await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
    await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail?back=refused'))
    await goBack()
    await expect.poll(() => life(page)).toContain(`${detail} back`)
    await expectTop(page, detail)
    await page.evaluate(() => window.way.redirectTo('pages/repair/repairDetail?back=mine'))
    await goBack()
    await expectTop(page, mine)
    await page.evaluate(() => window.way.switchTab('pages/index/index'))
  }
})

test('nothing leads back after logging out', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail'))
  await page.evaluate(() => window.way.navigateBack())
  await life(page)
  await page.evaluate(() => window.way.reLaunch('pages/login/login'))
  expect((await life(page)).filter((line) => line.endsWith('unload'))).toHaveLength(2)
  for (const delta of [1, 2, -1]) {
    await page.evaluate((delta) => history.go(delta), delta)
    await page.waitForTimeout(200)
    await expectTop(page, 'pages/login/login')
  }
  await page.reload()
  await expectTop(page, 'pages/login/login')
})

test('going back while a screen loads keeps that screen away', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await page.evaluate(() => void window.way.navigateTo('pages/repair/stayReceiving'))
  await page.goBack()
  await expectTop(page, home)
  await expect(page).toHaveURL(/index\/index$/)
  expect(await life(page)).not.toContain('pages/repair/stayReceiving load')
})

test('two ways back at once, while a screen loads, lead back once', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail'))
  await page.evaluate(() => {
    void window.way.navigateTo('pages/repair/stayReceiving')
    void window.way.navigateBack()
    history.back()
  })
  await expectTop(page, list)
  await page.goBack()
  await expectTop(page, home)
})

test('the bar of a screen: title, colours, button', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/charge/fees/codefees'))
  const bar = top(page).locator('header')
  await expect(bar).toHaveText('扫码收费')
  await expect(bar).toHaveCSS('background-color', 'rgb(106, 185, 255)')
  await expect(bar).toHaveCSS('color', 'rgb(255, 255, 255)')
  await page.evaluate(() => Object.assign(window.screen, { title: '已收款', bar: { background: '#fff', text: '#000' } }))
  await expect(bar).toHaveText('已收款')
  await expect(bar).toHaveCSS('background-color', 'rgb(255, 255, 255)')
  await page.evaluate(() => window.way.navigateTo('pages/notice/index'))
  await life(page)
  await page.getByRole('button', { name: '搜索' }).click()
  expect(await life(page)).toEqual(['pages/notice/index button'])
})

test('the tab bar shows counts and can make room', async ({ page }) => {
  const mineTab = page.getByRole('tab', { name: '我的' })
  for (const [count, shown] of [
    [5, '5'],
    [100, '99+'],
    [0, ''],
  ] as const) {
    await page.evaluate((count) => window.setTabBarBadge(3, count), count)
    await expect(mineTab).toHaveText(`${shown} 我的`.trim())
  }
  await page.evaluate(() => (window.tabBar.hidden = true))
  await expect(mineTab).toBeHidden()
  await page.evaluate(() => (window.tabBar.hidden = false))
  await expect(mineTab).toBeVisible()
})

test('a screen hears of its bottom once a visit there, and of the app going away', async ({ page }) => {
  await page.evaluate(() => window.way.navigateTo('pages/repair/index'))
  await life(page)
  const scrollTo = async (top: number) => {
    await page.locator('.screen-body:visible').evaluate((body, top) => (body.scrollTop = top), top)
    await page.waitForTimeout(100)
  }
  for (const top of [9999, 9990, 0, 9999]) await scrollTo(top)
  expect(await life(page)).toEqual([`${list} bottom`, `${list} bottom`])
  await setForeground(page, false)
  await setForeground(page, true)
  await expect.poll(() => life(page)).toEqual([`${list} hide`, `${list} show`])
})

test('a page that was opened behind others shows its screen once the user comes to it', async ({ page }) => {
  await page.addInitScript(() => {
    Object.defineProperty(document, 'hidden', { value: true, configurable: true })
    addEventListener('DOMContentLoaded', () => Object.defineProperty(document, 'hidden', { value: false }))
  })
  await page.reload()
  await expect.poll(() => page.evaluate(() => window.life)).toContain(`${home} show`)
})

test('the same words a second time stay as long as the first', async ({ page }) => {
  await page.clock.install()
  const toast = page.locator('.van-toast')
  for (let time = 0; time < 3; time++) {
    await tap(page, '提示')
    await page.clock.runFor(1500)
    await expect(toast).toBeVisible()
  }
  await page.clock.runFor(1000)
  await expect(toast).toBeHidden()
})

test('in a wide window the app stands in the frame of a phone, with all that opens over it', async ({ page }) => {
  await page.setViewportSize({ width: 1200, height: 1000 })
  const frame = (await page.locator('body').boundingBox())!
  expect(frame).toMatchObject({ width: 390, height: 844 })
  const expectInside = (selector: string) =>
    expect(async () => {
      const box = (await page.locator(selector).boundingBox())!
      expect(box.x).toBeGreaterThanOrEqual(frame.x)
      expect(box.x + box.width).toBeLessThanOrEqual(frame.x + frame.width)
      expect(box.y + box.height).toBeLessThanOrEqual(frame.y + frame.height)
    }).toPass()
  await tap(page, '提示')
  await expectInside('.van-toast')
  await tap(page, '面板')
  await expectInside('.van-action-sheet')
  await page.locator('.van-overlay:visible').click({ position: { x: 50, y: 50 } })
  await tap(page, '问题')
  await expectInside('.van-dialog')
  await expectInside('.van-overlay:visible')
})
