/**
 * Measures the built app as a slow phone's user meets it, beside an empty Vue page served the same way.
 * Prints a table and fails nothing. With `--trips` it counts instead how often each screen has to ask the back end, one call
 * after the other, until it stands.
 */
import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import { chromium, devices, type BrowserContextOptions, type Page } from '@playwright/test'
import { build, preview, type InlineConfig } from 'vite'
import { chromiumPath, logIn } from '../e2e/browser.ts'
import { exampleOf } from '../sample/index.ts'
import type { Account } from '../sample/people.ts'
import { getEmployee } from '../src/api/arrangementApi.ts'
import { getCardListPage } from '../src/api/articleApi.ts'
import { getEmployeeMenuByUserInfo } from '../src/api/noticeApi.ts'
import { pageUrl } from '../src/screens/url.ts'
import { printTrips } from './trips.ts'

const tile = '我的通知'
const backButton = 'button[aria-label=返回]'
const slowdown = 4
const starts = 7
const rounds = 50
const listLength = 2000
const [fewPeople, manyPeople] = [150, 1500]

const folder = 'node_modules/.bench'
const emptyPage = `${folder}/empty`
mkdirSync(emptyPage, { recursive: true })
writeFileSync(`${emptyPage}/index.html`, '<div id="app"></div><script type="module" src="main.js"></script>')
writeFileSync(`${emptyPage}/main.js`, `import { createApp, h } from 'vue'\ncreateApp(() => h('button', '${tile}')).mount('#app')`)

const executablePath = await chromiumPath()
const app = await serve(4173, { build: { outDir: `${folder}/app` } })
if (process.argv.includes('--trips')) {
  await printTrips(app.url)
  await app.close()
  rmSync(folder, { recursive: true })
  process.exit()
}
const empty = await serve(4174, { root: emptyPage, configFile: false })

async function serve(port: number, config: InlineConfig) {
  await build({ ...config, logLevel: 'error', build: { ...config.build, emptyOutDir: true } })
  const server = await preview({ ...config, preview: { port, strictPort: false } })
  return { url: server.resolvedUrls!.local[0]!, close: () => server.close() }
}

/** Runs in the page before its own scripts. */
function installWatcher() {
  function findTappable(marker: string) {
    const path = `//*[text()[contains(., '${marker}')]]`
    const found = marker.includes('[')
      ? document.querySelectorAll(marker)
      : [document.evaluate(path, document, null, XPathResult.FIRST_ORDERED_NODE_TYPE).singleNodeValue as Element | null]
    for (const element of found) {
      if (!element?.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue
      const box = element.getBoundingClientRect()
      const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
      const target = element.closest('button') ?? element
      if (target.contains(document.elementFromPoint(x, y))) return { x, y }
    }
    return undefined
  }

  // When Vue has built the first screen, and the browser begins to draw it
  new MutationObserver((_, observer) => {
    if (!document.querySelector('#app')?.firstElementChild) return
    window.built = performance.now()
    observer.disconnect()
  }).observe(document, { childList: true, subtree: true })

  /** The first moment from which the marker could be tapped and stood still for a frame. */
  window.whenUsable = (marker) =>
    new Promise((resolve) => {
      let last: Usable | undefined
      function look() {
        const place = findTappable(marker)
        if (place && place.x === last?.x && place.y === last.y) return resolve(last)
        last = place && { ...place, time: performance.now() }
        requestAnimationFrame(look)
      }
      look()
    })
}

interface Usable {
  x: number
  y: number
  time: number
}

declare global {
  interface Window {
    whenUsable(marker: string): Promise<Usable>
    arrival: Promise<number>
    built: number
    tapped: number
  }
}

type Session = BrowserContextOptions['storageState']

/** Opens the address in a new browser, whose cache is empty, and waits until the tile can be tapped. */
async function start(url: string, storageState?: Session, rate = slowdown) {
  const browser = await chromium.launch({ executablePath })
  const page = await browser.newPage({ ...devices['Pixel 7'], storageState })
  await page.addInitScript(installWatcher)
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate })
  await page.goto(url, { waitUntil: 'commit' })
  const { time } = await page.evaluate((marker) => window.whenUsable(marker), tile)
  return { browser, page, devtools, time }
}

async function measureStart(...where: Parameters<typeof start>) {
  const { browser, page, time } = await start(...where)
  const files = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name))
  const built = await page.evaluate(() => window.built)
  await browser.close()
  return { time, built, files: files.filter((file) => /\.(js|css)$/.test(file)) }
}

async function kilobytes(files: string[]) {
  const bodies = await Promise.all(files.map(async (file) => (await fetch(file)).arrayBuffer()))
  return Math.round(bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) / 1000)
}

async function signIn(account?: Account) {
  const browser = await chromium.launch({ executablePath })
  const page = await browser.newPage({ ...devices['Pixel 7'], baseURL: app.url })
  await logIn(page, account)
  const state = await page.context().storageState()
  await browser.close()
  return state
}

async function openNext(page: Page) {
  const { x, y } = await page.evaluate((marker) => window.whenUsable(marker), tile)
  await page.evaluate((marker) => {
    window.arrival = new Promise((resolve) => {
      const onClick = () => {
        const start = (window.tapped = performance.now())
        void window.whenUsable(marker).then(({ time }) => resolve(time - start))
      }
      addEventListener('click', onClick, { capture: true, once: true })
    })
  }, backButton)
  await page.touchscreen.tap(x, y)
  return page.evaluate(() => window.arrival)
}

const goBack = (page: Page) =>
  page.evaluate(async (marker) => {
    const start = performance.now()
    const isBack = new Promise<number>((resolve) => {
      addEventListener('popstate', () => resolve(performance.now() - start), { capture: true, once: true })
    })
    history.back()
    return { browser: await isBack, all: (await window.whenUsable(marker)).time - start }
  }, tile)

/** How long after the tap the back end has said whether the user may open the screen. */
const askedFor = (page: Page) =>
  page.evaluate((path) => {
    const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const calls = entries.filter(({ name }) => name.endsWith(path))
    performance.clearResourceTimings()
    return calls.at(-1)!.responseEnd - window.tapped
  }, getEmployeeMenuByUserInfo.path)

async function measureRounds(storageState: Session) {
  const { browser, page, devtools } = await start(app.url, storageState)
  const there: number[] = []
  const asked: number[] = []
  const back: Awaited<ReturnType<typeof goBack>>[] = []

  /** What is still in use after a garbage collection. */
  async function memory() {
    await devtools.send('HeapProfiler.collectGarbage')
    const { usedSize } = await devtools.send('Runtime.getHeapUsage')
    const { nodes } = await devtools.send('Memory.getDOMCounters')
    return { heap: usedSize / 1e6, nodes }
  }

  async function run(count: number) {
    for (let round = 0; round < count; round++) {
      there.push(await openNext(page))
      asked.push(await askedFor(page))
      await page.waitForTimeout(200)
      back.push(await goBack(page))
      await page.waitForTimeout(200)
    }
    return memory()
  }

  const early = await run(40) // Until then the browser still compiles what it meets again and again.
  const late = await run(rounds)
  await browser.close()
  return {
    there: median(there),
    asked: median(asked),
    back: median(back.map(({ all }) => all)),
    browserBack: median(back.map(({ browser }) => browser)),
    heap: late.heap - early.heap,
    nodes: late.nodes - early.nodes,
  }
}

/** Swipes to the end of a long list, whose last page comes meanwhile. */
async function measureScrolling() {
  const { browser, page, devtools } = await start(app.url, await signIn('manager'))
  let rows: object[] = []
  await page.route(`**${getCardListPage.path}`, async (route) => {
    const answer = await (await route.fetch()).json()
    if (!rows.length) rows = answer.data.datalist
    const isEndPage = route.request().postDataJSON().pageIndex > 1
    const [first, length] = isEndPage ? [listLength - 10, 10] : [0, listLength - 10]
    const datalist = Array.from({ length }, (_, index) => ({ ...rows[index % rows.length], id: first + index }))
    await route.fulfill({ json: { ...answer, data: { datalist, isEndPage } } })
  })
  await page.goto(`${app.url}?list#/pages/approval/indexApproval`)
  await page
    .getByRole('article')
    .nth(listLength - 11)
    .waitFor({ state: 'attached' })
  await page.locator('.scroll-list').evaluate((list) => list.scrollTo(0, list.scrollHeight - 5000))
  await page.waitForTimeout(1000)

  const frames = page.evaluate(async () => {
    const times: number[] = []
    const end = performance.now() + 4000
    while ((times.at(-1) ?? 0) < end) times.push(await new Promise(requestAnimationFrame))
    return times.slice(1).map((time, index) => time - times[index]!)
  })
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 200, y }] : [] })
  for (let swipe = 0; swipe < 12; swipe++) {
    await touch('touchStart', 700)
    for (let y = 660; y > 150; y -= 40) await touch('touchMove', y)
    await touch('touchEnd')
    await page.waitForTimeout(100)
  }
  const sorted = (await frames).toSorted((one, other) => one - other)
  await page.getByText('--我也是有底线的--').waitFor()
  await browser.close()
  return { most: sorted[Math.floor(0.95 * sorted.length)]!, longest: sorted.at(-1)! }
}

/** How long the chooser of people takes to stand, from the answer that names so many. */
async function measurePeople(count: number) {
  const { browser, page } = await start(app.url, session)
  await page.route(`**${getEmployee.path}`, async (route) => {
    const answer = await (await route.fetch()).json()
    const [person] = answer.data.datalist
    const datalist = Array.from({ length: count }, (_, employee_id) => ({ ...person, employee_id }))
    await route.fulfill({ json: { ...answer, data: { datalist } } })
  })
  const chooser = 'pages/staffet/employeeStaffet'
  await page.goto(`${app.url}?people#/${pageUrl(chooser, exampleOf(chooser))}`)
  const time = await page.evaluate(async (path) => {
    const { time } = await window.whenUsable('确定')
    const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    return time - entries.find(({ name }) => name.endsWith(path))!.responseEnd
  }, getEmployee.path)
  await browser.close()
  return time
}

function median(numbers: number[]) {
  return numbers.toSorted((one, other) => one - other)[numbers.length >> 1]!
}

/** Starts the app and the empty page by turns, as the machine may be busier at one time than at another. */
async function compareStarts(rate: number) {
  const ofApp: Awaited<ReturnType<typeof measureStart>>[] = []
  const ofNothing: typeof ofApp = []
  for (let run = 0; run < starts; run++) {
    ofApp.push(await measureStart(app.url, session, rate))
    ofNothing.push(await measureStart(empty.url, undefined, rate))
  }
  const [home, nothing] = [ofApp, ofNothing].map((starts) => median(starts.map(({ time }) => time)))
  return { home: home!, nothing: nothing!, built: median(ofApp.map(({ built }) => built)), files: ofApp[0]!.files }
}

const session = await signIn()
const quick = await compareStarts(1)
const slow = await compareStarts(slowdown)
const { there, asked, back, browserBack, heap, nodes } = await measureRounds(session)
const { most, longest } = await measureScrolling()
const growth = (await measurePeople(manyPeople)) / (await measurePeople(fewPeople))

const startRow = ({ home, nothing }: typeof slow, times: number) => ({
  app: Math.round(home),
  'empty page': Math.round(nothing),
  goal: Math.round(times * nothing),
})
/** What takes a while is held against the start of the empty page, as one machine is twice as fast as another. */
const shareOfStart = (share: number) => Math.ceil(share * slow.nothing)
console.log(`With the processor ${slowdown} times slower:`)
console.table({
  'home usable (ms)': startRow(slow, 3),
  'the same at full speed': startRow(quick, 2),
  'JS and CSS of a start, gzipped (kB)': { app: await kilobytes(slow.files), goal: 110 },
  'next screen usable (ms)': { app: Math.round(there), goal: shareOfStart(0.6) },
  'home usable again (ms)': { app: Math.round(back), goal: shareOfStart(0.2) },
  [`19 of 20 frames, scrolling ${listLength} rows (ms)`]: { app: Math.round(most), goal: 17 },
  'the longest of them, as a page comes (ms)': { app: Math.round(longest), goal: shareOfStart(1.2) },
  [`choosing among ${manyPeople} people, as a multiple of ${fewPeople}`]: { app: Number(growth.toFixed(1)), goal: 10 },
  [`growth of DOM nodes in ${rounds} rounds`]: { app: nodes, goal: 0 },
  [`growth of the heap in ${rounds} rounds (MB)`]: { app: Number(heap.toFixed(2)), goal: 0.3 },
})

console.log(`What stands in the way of
- home: its code has come and built it after ${Math.round(slow.built)} ms, and the rest draws it;
- the next screen: the back end says after ${Math.round(asked)} ms whether the user may open it;
- the way back: the browser tells the app of it after ${Math.round(browserBack)} ms.`)

await Promise.all([app.close(), empty.close()])
rmSync(folder, { recursive: true })
