import { randomUUID } from 'node:crypto'
import { expect, test as base, type FileChooser, type Locator, type Page, type Route } from '@playwright/test'
import { password, people, type Account } from '../sample/people'
import { findGap } from '../sample/shell/captcha'
import { userApi } from '../src/api'
import type { Endpoint as EndpointOf } from '../src/api/endpoint'
import type { AnyPageUrl } from '../src/screens/table/page-table'
import { logIn, startAnew, vouchForAddress } from './browser'
import { forget, missing } from './older-phones'

export { expect, logIn }

/** Every test has sample data of its own. */
export const test = base.extend({
  context: async ({ context, baseURL }, use) => {
    await context.addInitScript(stopAnimations)
    await context.addInitScript(vouchForAddress)
    await context.addCookies([{ name: 'world', value: randomUUID(), url: baseURL }])
    await context.addInitScript(forget, missing) // Last, as the above needs some of it.
    await use(context)
  },
  /** What the app still reads as a test ends has no say in it. */
  page: async ({ page }, use) => {
    await use(unhurried(page))
    await page.unrouteAll({ behavior: 'ignoreErrors' })
  },
})

/** Runs in the page. Tests would spend half of their time waiting for dialogs to come and go. */
function stopAnimations() {
  const sheet = new CSSStyleSheet()
  sheet.replaceSync('*, ::before, ::after { animation-duration: 0s !important; transition-duration: 0s !important }')
  document.adoptedStyleSheets.push(sheet)
}

let starts = 0

/** Starts the app anew at a screen, which then stands at the bottom of the stack, as if the user had tapped there before. */
export async function openScreen(page: Page, url: AnyPageUrl) {
  // What stands before the # differs each time, so that the browser loads the page again.
  await startAnew(page, `/?${++starts}#/${url}`)
}

/** A button by its whole name. One of a dialog that is just closing isn't meant. */
export const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).and(page.locator(':not([class*="-leave-"] *)'))

/** One of a sheet, whose screen may have a button of that name, too. While the sheet is busy, the last one would be that. */
export const sheetButton = (page: Page, name: string) => button(page, name).and(page.locator('[role=dialog] *'))

export const tab = (page: Page, name: string) => page.getByRole('tab', { name }).filter({ visible: true })

/** Turns to a tab that needs a right. Until that is known, the rows of the one before stay. */
export async function turnTo(page: Page, name: string) {
  await tab(page, name).click()
  await expect(tab(page, name)).toHaveAttribute('aria-selected', 'true')
}

/** A card of the list that the user sees, by any of its words */
export const card = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text, visible: true })

/** A field of the form that the user sees, by its label */
export const field = (page: Page, label: string) => page.locator('.van-field').filter({ hasText: label, visible: true })

/** Chooses in the wheel, or the wheels, of a field. Without an option it is the one that they stand at. */
export async function pick(page: Page, label: string, ...options: (string | RegExp)[]) {
  await field(page, label).click()
  const wheels = page.locator('.van-picker').filter({ visible: true })
  for (const option of options) await wheels.getByRole('button', { name: option, exact: true }).first().click()
  await wheels.getByRole('button', { name: '确认', exact: true }).click()
}

/** Chooses in the tree of a field, from the large to the small. */
export async function pickThrough(page: Page, label: string, ...options: string[]) {
  await field(page, label).click()
  for (const option of options) await page.locator('.van-popup').getByText(option, { exact: true }).click()
}

/** Chooses a day such as 2024-05-06 in a field. */
export async function chooseDay(page: Page, label: string, day: string) {
  await field(page, label).click()
  const calendar = page.locator('.van-calendar').filter({ visible: true })
  const [year, month, date] = day.split('-').map(Number) as [number, number, number]
  const shown = await calendar.locator('.van-calendar__header-subtitle-text').innerText()
  const [shownYear, shownMonth] = shown.match(/\d+/g)!.map(Number) as [number, number]
  const months = (year - shownYear) * 12 + month - shownMonth
  const arrow = calendar.locator(months > 0 ? '.van-icon-arrow' : '.van-icon-arrow-left')
  for (let step = 0; step < Math.abs(months); step++) await arrow.click()
  await calendar.getByRole('gridcell', { name: String(date), exact: true }).click()
}

export const photo = 'public/static/avatar.png'

/** Hands files over where a tap asks the phone for them. */
export async function chooseFiles(entry: Locator, files: Parameters<FileChooser['setFiles']>[0]) {
  const chooser = entry.page().waitForEvent('filechooser')
  await entry.click()
  await (await chooser).setFiles(files)
}

/** Answers where photos shall come from. */
export const choosePhotos = (page: Page, ...photos: string[]) => chooseFiles(button(page, '从相册选择'), photos)

/** Sees a sheet go before it goes back: whoever goes at once means the sheet. */
function unhurried(page: Page): Page {
  const goBack = page.goBack.bind(page)
  page.goBack = async (options) => {
    await expect(page.locator('.van-overlay[class*="-leave-"]')).toHaveCount(0)
    return goBack(options)
  }
  return page
}

/** The way back from what another screen has uncovered by closing itself. Whoever went at once would mean that one. */
export async function lookAndGoBack(page: Page) {
  await page.waitForTimeout(1000)
  await page.goBack()
}

/** Asks the sample back end without the app. */
export async function call<Body, Reply>(page: Page, endpoint: EndpointOf<Body, Reply>, body: Body, uuid = '') {
  const csrftoken: string = endpoint.needsToken ? String((await call(page, userApi.getPostToken, {}, uuid)).data) : ''
  const answer = await page.request.post(`/api${endpoint.path}`, { data: body as object, headers: { uuid, csrftoken } })
  return (await answer.json()) as { code: number; msg: string; data: NonNullable<Reply> }
}
export const sessionFor = (page: Page, loginName: string) =>
  call(page, userApi.login, { loginName, loginPwd: password, wxLogins: null })
export const sessionOf = async (page: Page, account: Account) => (await sessionFor(page, people[account].tel)).data.uuid!

/** A colleague in the same world, on a phone of their own. */
export async function colleague(page: Page, account: Account): Promise<Page> {
  const { cookies } = await page.context().storageState()
  const context = await page
    .context()
    .browser()!
    .newContext({ storageState: { cookies, origins: [] } })
  await context.addInitScript(stopAnimations)
  await context.addInitScript(vouchForAddress)
  const theirs = unhurried(await context.newPage())
  await logIn(theirs, account)
  return theirs
}

/** Types a text by its pinyin, of which forms learn only once it is complete. `meanwhile` happens before that. */
export async function compose(field: Locator, text: string, meanwhile: () => Promise<unknown>) {
  await field.focus()
  const ime = await field.page().context().newCDPSession(field.page())
  await ime.send('Input.imeSetComposition', { text: 'pin', selectionStart: 3, selectionEnd: 3 })
  await meanwhile()
  await ime.send('Input.insertText', { text })
}

interface Endpoint {
  path: string
}

/** How the back end says no. */
export const refusal = { json: { code: 1, msg: '系统繁忙' } }

/** Lets the back end say no to the next call. */
export const refuseCall = (page: Page, { path }: Endpoint) =>
  page.route(`**${path}`, (route) => route.fulfill(refusal), { times: 1 })

/** Lets the next call get lost before it reaches the back end. */
export const loseCall = (page: Page, { path }: Endpoint) => page.route(`**${path}`, (route) => route.abort(), { times: 1 })

/** Lets the next call reach the back end, and its answer get lost. */
export const loseAnswer = (page: Page, { path }: Endpoint) =>
  page.route(`**${path}`, async (route) => (await route.fetch(), route.abort()), { times: 1 })

/** Lets the next call reach the back end, after which the network is gone. */
export const loseNetwork = (page: Page, { path }: Endpoint) =>
  page.route(`**${path}`, async (route) => (await route.fetch(), await page.context().setOffline(true), route.abort()), {
    times: 1,
  })

/**
 * Lets calls get lost until the function that it gives is called. The app tries again by itself after a few seconds: if only one
 * call got lost, a slow test would come too late to see what the app says of it.
 */
export async function loseCalls(page: Page, { path }: Endpoint) {
  const lose = (route: Route) => route.abort()
  await page.route(`**${path}*`, lose)
  return () => page.unroute(`**${path}*`, lose)
}

/** Lets calls wait on their way until the function that it gives is called. */
export async function holdCalls(page: Page, { path }: Endpoint) {
  let letGo = () => {}
  const released = new Promise<void>((resolve) => (letGo = resolve))
  await page.route(`**${path}`, async (route) => (await released, route.continue()))
  return letGo
}

/** Lets the next call reach the back end, and its answer wait until the function that it gives is called. */
export async function holdAnswer(page: Page, { path }: Endpoint) {
  let letGo = () => {}
  const released = new Promise<void>((resolve) => (letGo = resolve))
  const answerLate = async (route: Route) => {
    const response = await route.fetch()
    await released
    await route.fulfill({ response })
  }
  await page.route(`**${path}`, answerLate, { times: 1 })
  return letGo
}

/**
 * Lets the next call hang until the app has given it up, on a page whose clock is installed. It reaches the back end once the
 * function that comes back is called.
 */
export async function hangCall(page: Page, { path }: Endpoint, send: () => Promise<unknown>) {
  let deliver = () => {}
  const isDelivered = new Promise<void>((resolve) => (deliver = resolve))
  const arrived = new Promise<unknown>((resolve) =>
    page.route(`**${path}`, async (route) => (await isDelivered, resolve(await route.fetch())), { times: 1 }),
  )
  const isSent = page.waitForRequest(`**${path}`)
  await send()
  await isSent
  await page.clock.runFor(16_000)
  await expect(page.getByText('网络超时')).toBeVisible()
  return () => (deliver(), arrived)
}

/** Drags the piece of the captcha, into its gap or so many pixels beside it. */
export async function drag(page: Page, beside = 0) {
  const piece = page.getByAltText('滑块')
  const { x, y, width } = (await piece.boundingBox())!
  const picture = (await page.locator('.picture').boundingBox())!
  const { data: gap } = await (await page.request.post(`/api${findGap.path}`, { data: {} })).json()
  await page.mouse.move(x + width / 2, y + width / 2)
  await page.mouse.down()
  await page.mouse.move(x + width / 2 + ((gap + beside) * picture.width) / 350, y, { steps: 5 })
  await page.mouse.up()
}
