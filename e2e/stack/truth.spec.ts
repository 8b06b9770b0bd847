import { expect, test, type Page } from '@playwright/test'

const changeScreen = 'pages/repair/replaceRepair'
let state: string

test.beforeEach(async ({ page }) => {
  state = '待维修'
  await page.route('**/state', (route) => route.fulfill({ json: { code: 0, data: { state } } }))
  await page.route('**/states', (route) => route.fulfill({ json: { code: 0, data: { datalist: [state], isEndPage: true } } }))
  await page.goto('/')
  await expectTop(page, 'pages/login/login')
  await page.evaluate(() => window.way.navigateTo('pages/shift/shiftList'))
})

const top = (page: Page) => page.locator('.screen:visible')
const expectTop = (page: Page, text: string) => expect(top(page).getByRole('heading')).toHaveText(text)
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).locator('visible=true').click()
const life = (page: Page) => page.evaluate(() => window.life.splice(0))

/** Asks on the screen on top, without waiting for the answers. */
async function ask(page: Page, ...questions: string[]) {
  const answers = await page.evaluateHandle((all) => all.map((question) => window.ask(question)), questions)
  return () => answers.evaluate((all) => Promise.all(all))
}

test('of two questions at once the second comes when the first has gone, so that a double tap answers one', async ({ page }) => {
  const answers = await ask(page, '接单吗', '派单吗')
  const question = page.getByRole('dialog').locator('visible=true')
  await expect(question).toHaveText(/接单吗/)
  await question.getByRole('button', { name: '确定' }).dblclick()
  await expect(question).toHaveText(/派单吗/)
  await page.waitForTimeout(500)
  await question.getByRole('button', { name: '取消' }).click()
  expect(await answers()).toEqual([true, false])
})

test('a question hides with its screen, and is a no once that has closed', async ({ page }) => {
  const question = page.getByRole('dialog').locator('visible=true')
  const below = await ask(page, '接单吗')
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail'))
  await expect(question).toHaveCount(0)
  const above = await ask(page, '派单吗', '改派吗')
  await expect(question).toHaveText(/派单吗/)
  await page.evaluate(() => window.way.navigateBack())
  expect(await above()).toEqual([false, false])
  await expect(question).toHaveText(/接单吗/)
  await tap(page, '确定')
  expect(await below()).toEqual([true])
})

test('a sheet hides with its screen, and what is done on it reaches nothing below', async ({ page }) => {
  await tap(page, '面板')
  const sheet = page.getByText('内容')
  await sheet.click()
  await page.evaluate(() => window.life.splice(0))
  await sheet.click()
  expect(await life(page)).toEqual([])
  await expect(sheet).toBeVisible()
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail'))
  await expect(sheet).toBeHidden()
  await page.goBack()
  await expect(sheet).toBeVisible()
})

test('the second tap of an impatient thumb reaches nothing on a sheet that has only just come up', async ({ page }) => {
  const { x, y } = (await page.getByRole('button', { name: '面板' }).boundingBox())!
  const tapThere = () => page.touchscreen.tap(x + 10, y + 10)
  await tapThere()
  await page.waitForTimeout(150)
  await tapThere()
  const sheet = page.getByText('内容')
  await page.waitForTimeout(600)
  await expect(sheet).toBeVisible()
  await tapThere() // beside the sheet
  await expect(sheet).toBeHidden()
})

test('pictures that fill the screen make room for the next one', async ({ page }) => {
  await tap(page, '图片')
  const picture = page.locator('.van-image-preview')
  await expect(picture).toBeVisible()
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail'))
  await expect(picture).toBeHidden()
})

test('a screen that still loads can be left', async ({ page }) => {
  await page.route('**/state', () => {})
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(page.getByText('加载中')).toBeVisible()
  await tap(page, '返回')
  await expectTop(page, 'pages/shift/shiftList')
  await expect(page.getByText('加载中')).toBeHidden()
})

test('a change whose answer comes later shows on the screen that is then on top', async ({ page }) => {
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/change', async (route) => {
    await answered
    state = '维修中'
    await route.fulfill({ json: { code: 0 } })
  })
  await page.evaluate((path) => window.way.navigateTo(`${path}?id=1`), changeScreen as never)
  await tap(page, '开始')
  await page.evaluate((path) => window.way.navigateTo(`${path}?id=2`), changeScreen as never)
  await expect(top(page)).toContainText(/记录：待维修\s*列表：待维修/)
  await life(page)
  answer()
  await expect(top(page)).toContainText(/记录：维修中\s*列表：维修中/)
  expect(await life(page)).toEqual([])
  await page.goBack()
  await expect(top(page)).toContainText(/记录：维修中\s*列表：维修中/)
})

test('a change that is refused, as somebody else was faster, shows what they have done', async ({ page }) => {
  await page.route('**/change', (route) => {
    state = '维修中'
    return route.fulfill({ json: { code: 1, msg: '已被接单', data: { notLogin: true } } })
  })
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText(/记录：待维修\s*列表：待维修/)
  await tap(page, '开始')
  await expect(page.getByText('已被接单')).toBeVisible()
  await expect(top(page)).toContainText(/记录：维修中\s*列表：维修中/)
})

test('a change is not sent again before the screen shows what has come of it, as it soon does by itself', async ({ page }) => {
  let changes = 0
  await page.route('**/change', (route) => {
    changes++
    state = '维修中'
    return route.fulfill({ json: { code: 0 } })
  })
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText('记录：待维修')
  await page.route('**/state', (route) => route.abort(), { times: 2 })
  await tap(page, '开始')
  await expect(page.getByText('网络错误')).toBeVisible()
  await tap(page, '开始')
  await expect(page.getByText('暂时无法确认上次操作的结果')).toBeVisible()
  expect(changes).toBe(1)
  await expect(top(page)).toContainText('记录：维修中')
  await tap(page, '开始')
  await expect.poll(() => changes).toBe(2)
})

test('a thumb that taps again reaches nothing that has just come under it', async ({ page }) => {
  await page.route('**/change', (route) => route.fulfill({ json: { code: 0 } }))
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  const next = top(page).getByRole('button', { name: /第.步/ })
  const { x, y } = (await next.boundingBox())!
  const touch = () => page.touchscreen.tap(x + 20, y + 20)

  await touch()
  await expect(next).toHaveText('第2步')
  await touch()
  await page.waitForTimeout(600)
  await expect(next).toHaveText('第2步')
  await touch()
  await expect(next).toHaveText('第3步')
})

test('after a lost answer a tap reaches nothing else that stands there by then, and says so', async ({ page }) => {
  let changes = 0
  await page.route('**/change', (route) => {
    changes++
    state = '维修中'
    return route.abort()
  })
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText('记录：待维修')
  const { x, y } = (await top(page).getByRole('button', { name: '开始' }).boundingBox())!
  const touch = () => page.touchscreen.tap(x + 20, y + 20)
  await touch()
  await expect(top(page)).toContainText('记录：维修中')
  await page.waitForTimeout(1000) // to read that it has failed
  await touch()
  await expect(page.getByText('已显示最新情况，如有需要请再点一次')).toBeVisible()
  expect(changes).toBe(1)
  await page.waitForTimeout(600)
  await touch()
  await expect.poll(() => changes).toBe(2)
})

test('whoever comes back sees what others have done, and hears then of a success that came meanwhile', async ({ page }) => {
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/change', async (route) => (await answered, route.fulfill({ json: { code: 0 } })))
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText(/记录：待维修\s*列表：待维修/)
  await tap(page, '第1步')
  await page.evaluate(() => window.way.navigateTo('pages/repair/repairDetail'))
  await expectTop(page, 'pages/repair/repairDetail')
  const isAnswered = page.waitForResponse('**/change')
  answer()
  await isAnswered
  await page.waitForTimeout(100)
  await expect(page.getByText('已到下一步')).toBeHidden()
  state = '已完成'
  await page.goBack()
  await expect(page.getByText('已到下一步')).toBeVisible()
  await expect(top(page)).toContainText(/记录：已完成\s*列表：已完成/)
})

test('a success on a screen that was left is told where the user went back to, and over nothing else', async ({ page }) => {
  const answers: (() => void)[] = []
  await page.route('**/change', async (route) => {
    await new Promise<void>((resolve) => answers.push(resolve))
    await route.fulfill({ json: { code: 0 } })
  })
  const success = page.getByText('已到下一步')
  for (const opensAnother of [true, false]) {
    await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
    await expectTop(page, changeScreen)
    await tap(page, '第1步')
    await expect.poll(() => answers.length).toBe(1)
    await page.goBack()
    await expectTop(page, 'pages/shift/shiftList')
    if (opensAnother) await tap(page, '详情')
    if (opensAnother) await expectTop(page, 'pages/repair/repairDetail')
    const isAnswered = page.waitForResponse('**/change')
    answers.pop()!()
    await isAnswered
    if (!opensAnother) return expect(success).toBeVisible()
    await page.waitForTimeout(100)
    expect(await success.isVisible()).toBe(false)
    await page.goBack()
  }
})

test('who files something new stays until the answer, and is asked before it goes out again', async ({ page }) => {
  let filed = 0
  let cut = () => {}
  await page.route('**/change', (route) => route.fulfill({ json: { code: 0 } }))
  await page.route('**/add', async (route) => {
    filed++
    if (filed === 1) await new Promise<void>((resolve) => (cut = resolve))
    await (filed === 1 ? route.abort() : route.fulfill({ json: { code: 0 } }))
  })
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  const other = (await page.getByRole('button', { name: '第1步' }).boundingBox())!
  await tap(page, '报修')
  await page.mouse.click(other.x + 20, other.y + 20) // What is entered now would not go along.
  await expect(page.getByText('正在提交，请稍候')).toBeVisible()
  // What the app sends by itself meanwhile has an answer of its own.
  await page.getByRole('button', { name: '第1步' }).dispatchEvent('click')
  await page.getByRole('button', { name: '第2步' }).waitFor()
  await page.goBack()
  await expectTop(page, changeScreen)

  cut()
  await expect(page.getByText('网络中断，不知道是否已经提交成功。')).toBeVisible()
  await tap(page, '查看记录')
  await expectTop(page, 'pages/repair/index')
  await page.goBack()
  await tap(page, '报修')
  await tap(page, '取消')
  await tap(page, '报修')
  expect(filed).toBe(1)
  await tap(page, '再次提交')
  await expect(page.getByRole('button', { name: '报修' })).toBeVisible() // and no longer busy
  expect(filed).toBe(2)
  await expect(page.locator('.van-overlay:visible')).toHaveCount(0)
  await page.goBack()
  await expectTop(page, 'pages/shift/shiftList')
})

test('a success isn’t told again for what the next tap could not do', async ({ page }) => {
  await page.route('**/change', (route) => route.fulfill({ json: { code: 0 } }))
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText('记录：待维修')
  await tap(page, '第1步')
  await expect(page.getByText('已到下一步')).toBeVisible()
  await page.route('**/state', (route) => route.abort(), { times: 1 })
  await tap(page, '刷新')
  await expect(page.getByText('网络错误', { exact: true })).toBeVisible()
})

/** Opens a form whose change arrives, with the network gone before its answer. */
async function openAndLoseAnswer(page: Page) {
  await page.route('**/change', async (route) => {
    state = '已完成'
    await page.context().setOffline(true)
    await route.abort()
  })
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
}

test('a form whose report turns out to have arrived closes by itself once there is a network again', async ({
  page,
  context,
}) => {
  await openAndLoseAnswer(page)
  await tap(page, '完成')
  await expect(page.getByText('网络错误')).toBeVisible()
  await context.setOffline(false)
  await expectTop(page, 'pages/shift/shiftList')
})

test('a form whose report had hung, and arrives after all, closes like any other', async ({ page }) => {
  await page.clock.install()
  await page.route('**/change', () => {})
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText('记录：待维修')
  await tap(page, '完成')
  await page.clock.runFor(16_000)
  await expect(page.getByText('网络超时')).toBeVisible()
  await page.clock.runFor(10_000)
  await expectTop(page, changeScreen)
  state = '已完成'
  await page.evaluate(() => window.tellNews())
  await expect(page.getByText('提交成功')).toBeVisible()
  await page.clock.runFor(2000)
  await expectTop(page, 'pages/shift/shiftList')
})

for (const isLate of [false, true]) {
  const time = isLate ? 'while it looked what had become of it' : 'after its answer got lost'
  test(`a form that was corrected ${time} stays, and tells that the earlier version counts`, async ({ page, context }) => {
    await openAndLoseAnswer(page)
    const note = top(page).getByLabel('备注')
    await note.fill('3000')
    await tap(page, '完成')
    await expect(page.getByText('网络错误')).toBeVisible()
    if (!isLate) await note.fill('300')
    let letGo = () => {}
    const released = new Promise<void>((resolve) => (letGo = resolve))
    await page.route('**/state', async (route) => (await released, route.fallback()))
    const isLooking = page.waitForRequest('**/state')
    await context.setOffline(false)
    await isLooking
    if (isLate) await note.fill('300')
    letGo()
    await expect(page.getByText('网络中断前提交的内容已经生效，之后填写的内容没有提交。')).toBeVisible()
    await tap(page, '确定')
    await expectTop(page, changeScreen)
    await expect(note).toHaveValue('300')
  })
}

test('a form whose work is done closes also where something else opens over it at that moment', async ({ page }) => {
  await page.route('**/change', (route) => route.fulfill({ json: { code: 0 } }))
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await tap(page, '完成')
  await expect(page.getByText('提交成功')).toBeVisible()
  await page.waitForTimeout(800) // The form closes a second after the answer, and the other screen takes a while to load.
  await page.evaluate(() => window.notify('pages/repair/stayReceiving'))
  await expectTop(page, 'pages/repair/stayReceiving')
  await page.goBack()
  await expectTop(page, 'pages/shift/shiftList')
})

test('nobody has to wait on a form while it looks what has become of a lost answer', async ({ page }) => {
  await page.route('**/change', (route) => route.abort())
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText('记录：待维修')
  await page.route('**/state', () => {}) // On a weak network it may take as long as a call can.
  await page.route('**/state', (route) => route.abort(), { times: 1 })
  await tap(page, '完成')
  await expect(page.getByText('网络错误')).toBeVisible()
  await page.waitForRequest('**/state')
  await expect(top(page).locator('.screen-body')).not.toHaveAttribute('inert', { timeout: 3000 })
  await page.goBack()
  await expectTop(page, 'pages/shift/shiftList')
})

test('what the network has kept from being read comes once there is one, and the user on the screen', async ({
  page,
  context,
}) => {
  await page.evaluate((path) => window.way.navigateTo(`${path}?id=1`), changeScreen as never)
  await expect(top(page)).toContainText(/记录：待维修\s*列表：待维修/)
  const failToRead = async (next: string) => {
    state = next
    await context.setOffline(true)
    await tap(page, '刷新')
    await expect(page.getByText('网络错误')).toBeVisible()
  }
  await failToRead('维修中')
  await context.setOffline(false)
  await expect(top(page)).toContainText(/记录：维修中\s*列表：维修中/)

  await failToRead('已结束')
  await page.evaluate((path) => window.way.navigateTo(`${path}?id=2`), changeScreen as never)
  await expect(top(page).getByText('加载失败')).toBeVisible()
  await context.setOffline(false)
  await expect(top(page)).toContainText(/记录：已结束\s*列表：已结束/)
  await page.goBack()
  await expect(top(page)).toContainText(/记录：已结束\s*列表：已结束/)
})

test('news never keep an answer from showing, and one reading more does for all of them', async ({ page }) => {
  const asked = { state: 0, states: 0 }
  const releases: (() => void)[] = []
  for (const name of ['state', 'states'] as const) {
    await page.route(`**/${name}`, async (route) => {
      asked[name]++
      const seen = state
      await new Promise<void>((release) => releases.push(release))
      await route.fulfill({ json: { code: 0, data: { state: seen, datalist: [seen], isEndPage: true } } })
    })
  }
  const release = () => releases.splice(0).forEach((answer) => answer())
  const hearNews = () => page.evaluate(() => window.tellNews())

  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect.poll(() => asked).toEqual({ state: 1, states: 1 })
  await hearNews()
  await hearNews()
  release()
  await expect(top(page)).toContainText(/记录：待维修\s*列表：待维修/)
  await expect.poll(() => asked).toEqual({ state: 2, states: 2 })

  // What was asked before a change of the user's own doesn't undo it.
  state = '旧'
  release()
  await hearNews()
  await expect.poll(() => asked).toEqual({ state: 3, states: 3 })
  await page.route('**/change', (route) => route.fulfill({ json: { code: 0 } }))
  await tap(page, '第1步')
  await expect(page.getByText('已到下一步')).toBeVisible()
  await hearNews()
  state = '维修中'
  release()
  await expect.poll(() => asked).toEqual({ state: 4, states: 4 })
  await expect(top(page)).toContainText(/记录：待维修\s*列表：待维修/)
  release()
  await expect(top(page)).toContainText(/记录：维修中\s*列表：维修中/)
})

test('after a large answer, the news of a minute are read once', async ({ page }) => {
  await page.clock.install()
  let asked = 0
  await page.route('**/state', (route) => {
    asked++
    return route.fulfill({ json: { code: 0, data: { state, plan: '.'.repeat(200_000) } } })
  })
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText('记录：待维修')
  state = '维修中'
  for (const seconds of [1, 30, 20]) {
    await page.evaluate(() => window.tellNews())
    await page.clock.runFor(1000 * seconds)
  }
  expect(asked).toBe(1)
  await page.clock.runFor(10_000)
  await expect(top(page)).toContainText('记录：维修中')
  expect(asked).toBe(2)
})

test('a back end that tells of news after each reading isn’t asked without end', async ({ page }) => {
  await page.clock.install()
  let asked = 0
  await page.route('**/state', async (route) => {
    asked++
    await route.fulfill({ json: { code: 0, data: { state } } })
    await page.evaluate(() => void setTimeout(window.tellNews, 50))
  })
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  for (let second = 0; second < 60; second++) await page.clock.runFor(1000)
  expect(asked).toBeLessThan(25)
  state = '维修中'
  await page.clock.runFor(10_000)
  await expect(top(page)).toContainText('记录：维修中')
})

test('news read nothing on a screen that is about to close, as its record may be gone with what the user has done', async ({
  page,
}) => {
  await page.route('**/change', (route) => route.fulfill({ json: { code: 0 } }))
  await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
  await expect(top(page)).toContainText('记录：待维修')
  let readings = 0
  await page.route('**/state', (route) => (readings++, route.fallback()))
  await tap(page, '完成')
  await expect(page.getByText('提交成功')).toBeVisible()
  await page.evaluate(() => window.tellNews())
  await expectTop(page, 'pages/shift/shiftList')
  expect(readings).toBe(0)
})

test('however long a network stays weak, what it has kept from being read comes by itself', async ({ page }) => {
  await page.clock.install()
  await page.evaluate((path) => window.way.navigateTo(`${path}?id=1`), changeScreen as never)
  await expect(top(page)).toContainText('记录：待维修')
  state = '维修中'
  await page.route('**/state', (route) => route.abort())
  await tap(page, '刷新')
  await expect(page.getByText('网络错误')).toBeVisible()
  for (let time = 0; time < 6; time++) {
    const failed = page.waitForEvent('requestfailed')
    await page.clock.runFor(30_000)
    await failed
  }
  await page.route('**/state', (route) => route.fulfill({ json: { code: 0, data: { state } } }))
  await page.clock.runFor(30_000)
  await expect(top(page)).toContainText('记录：维修中')
})

test('a link that opens another screen answers no question', async ({ page }) => {
  const answers = await ask(page, '接单吗')
  await page.getByText('接单吗').waitFor()
  await page.evaluate(() => (location.hash = '#/pages/repair/repairDetail'))
  await expectTop(page, 'pages/repair/repairDetail')
  await page.goBack()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  expect(await answers()).toEqual([true])
})

test('whoever goes back just after a form has closed by itself means the form, and keeps what lies under it', async ({
  page,
}) => {
  await page.route('**/change', (route) => route.fulfill({ json: { code: 0 } }))
  for (const goBack of [() => page.goBack(), () => tap(page, '返回')]) {
    await page.evaluate((path) => window.way.navigateTo(path), changeScreen as never)
    await tap(page, '完成')
    await expectTop(page, 'pages/shift/shiftList')
    await goBack()
    await page.waitForTimeout(1100)
    await expectTop(page, 'pages/shift/shiftList')
  }
  await page.goBack()
  await expectTop(page, 'pages/login/login')
})

test('what comes up by itself takes no taps that were meant for what it has covered', async ({ page }) => {
  await ask(page, '接单吗')
  const yes = page.getByRole('button', { name: '确定' })
  const { x, y } = (await yes.boundingBox())!
  await page.touchscreen.tap(x + 20, y + 20)
  await page.waitForTimeout(600)
  await expect(yes).toBeVisible()
  await page.touchscreen.tap(x + 20, y + 20)
  await expect(yes).toBeHidden()
})
