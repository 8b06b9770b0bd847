/** Takes a picture of a screen as a phone shows it, from the app that `npm start` serves. */
import { chromium, devices } from '@playwright/test'
import { parseArgs } from 'node:util'
import { chromiumPath, logIn } from '../e2e/browser.ts'
import { people, type Account } from '../sample/people.ts'

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string', default: 'caretaker' },
    tap: { type: 'string', multiple: true, default: [] },
    width: { type: 'string', default: '390' },
    height: { type: 'string', default: '844' },
  },
})
const [path, file = 'screen.png'] = positionals
if (!path) {
  console.log(
    `npm run look -- PAGE [FILE.png] [--as ${Object.keys(people).join('|')}|nobody] [--tap TEXT]... [--width 390] [--height 844]`,
  )
  process.exit(1)
}

const browser = await chromium.launch({ executablePath: await chromiumPath() })
const page = await browser.newPage({
  ...devices['Pixel 7'],
  viewport: { width: Number(values.width), height: Number(values.height) },
  deviceScaleFactor: 2,
  locale: 'zh-CN',
  permissions: ['geolocation'],
  geolocation: { latitude: 40.8254, longitude: 111.6681 },
  baseURL: `http://localhost:${process.env.PORT ?? 5173}`,
})
// Nothing but surfaces may lie under the phone's own bars.
const devtools = await page.context().newCDPSession(page)
await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, bottom: 34 } })
page.on('pageerror', (error) => console.error('error in the page:', error.message))
page.on('console', (message) => message.type() === 'error' && console.error('console:', message.text()))

if (values.as === 'nobody') await page.goto('/')
else await logIn(page, values.as as Account)
// What stands before the # differs each time, so that the app starts anew.
if (path !== 'pages/index/index') await page.goto(`/?look#/${path}`)
await page.waitForLoadState('networkidle')
for (const text of values.tap) {
  await page.getByText(text).locator('visible=true').first().click()
  await page.waitForLoadState('networkidle')
}
await page.waitForTimeout(500)
await page.screenshot({ path: file })
await browser.close()
