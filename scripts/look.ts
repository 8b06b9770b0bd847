/** Takes a picture of a screen as a phone shows it, from the app that `npm start` serves. */
import { chromium, devices } from '@playwright/test'
import { globSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { parseArgs } from 'node:util'
import { chromiumPath, logIn, vouchForAddress } from '../e2e/browser.ts'
import { exampleOf } from '../sample/index.ts'
import { people, type Account } from '../sample/people.ts'
import { weathers } from '../sample/weather.ts'
import type { PagePath } from '../src/screens/table/page-table.ts'
import { pageUrl } from '../src/screens/url.ts'

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string', default: 'caretaker' },
    weather: { type: 'string' },
    tap: { type: 'string', multiple: true, default: [] },
    width: { type: 'string', default: '390' },
    height: { type: 'string', default: '844' },
  },
})
const [path, file = 'screen.png'] = positionals
if (!path) {
  console.log(
    `npm run look -- PAGE [FILE.png] [--as ${Object.keys(people).join('|')}|nobody] [--weather ${weathers.join('|')}] [--tap TEXT]... [--width 390] [--height 844]`,
  )
  process.exit(1)
}

if (!globSync(`src/areas/*/${path.split('?')[0]}.vue`).length) {
  console.log(`There is no screen ${path}.`)
  process.exit(1)
}

const browser = await chromium.launch({ executablePath: await chromiumPath() })
const baseURL = `http://localhost:${process.env.PORT ?? 5173}`
const page = await browser.newPage({
  ...devices['Pixel 7'],
  viewport: { width: Number(values.width), height: Number(values.height) },
  deviceScaleFactor: 2,
  locale: 'zh-CN',
  permissions: ['geolocation'],
  geolocation: { latitude: 40.8254, longitude: 111.6681 },
  baseURL,
})
// Nothing but surfaces may lie under the phone's own bars.
const devtools = await page.context().newCDPSession(page)
await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, bottom: 34 } })
page.on('pageerror', (error) => console.error('error in the page:', error.message))
page.on('console', (message) => message.type() === 'error' && console.error('console:', message.text()))

if (values.as === 'nobody') await page.goto('/')
else await logIn(page, values.as as Account)
if (values.weather) await page.context().addCookies([{ name: 'weather', value: values.weather, url: baseURL }])
const url = path.includes('?') ? path : pageUrl(path as PagePath, exampleOf(path as PagePath))
if (url === path && takesSomething(path))
  console.log('Its address is empty: no `openWith` in sample/ names an example for this screen.')
if (path !== 'pages/index/index') {
  await page.addInitScript(vouchForAddress)
  // What stands before the # differs, so that the app starts anew.
  await page.goto(`/?look#/${url}`)
}
await page.waitForLoadState('networkidle')
for (const text of values.tap) {
  await page.getByText(text).locator('visible=true').first().click()
  await page.waitForLoadState('networkidle')
}
await page.waitForTimeout(500)
await page.screenshot({ path: file })
await browser.close()
console.log(`The picture is in ${resolve(file)}`)

function takesSomething(path: string) {
  const row = new RegExp(`'${path}':\\s*screen<`)
  return globSync('src/areas/*/screens.ts').some((file) => row.test(readFileSync(file, 'utf8')))
}
