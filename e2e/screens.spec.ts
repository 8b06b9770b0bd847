import { exampleOf } from '../sample'
import { weathers } from '../sample/weather'
import { written } from '../scripts/written'
import type { PagePath } from '../src/screens/table/page-table'
import { pageUrl } from '../src/screens/url'
import { tabPaths } from '../src/screens/table/root-pages'
import { expect, logIn, test } from './fixtures'
import { countCalls, travel, travelBack } from './travel'

/** Has nothing to show, whatever the weather. */
const blank: PagePath = 'pages/mine/share'

const isTab = (path: string) => Number(tabPaths.some((tab) => tab === path))
// A tab closes the screens over it, and would then read its own data whenever one more has been closed: so they come last.
const paths = (Object.keys(written) as PagePath[]).sort((one, other) => isTab(one) - isTab(other))

for (const area of new Set(Object.values(written))) {
  for (const weather of ['good', ...weathers] as const) {
    test(`the screens of ${area}, weather: ${weather}`, { tag: `@${area}` }, async ({ page, context, baseURL }) => {
      const errors: string[] = []
      page.on('pageerror', (error) => errors.push(error.message))
      // Browsers write there of every failed call.
      if (weather === 'good') page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))

      await page.addInitScript(countCalls)
      await logIn(page, 'head')
      // Ways back lead to a screen that reads nothing.
      await page.evaluate(travel, { url: 'pages/test?below' })
      await context.addCookies([{ name: 'weather', value: weather, url: baseURL }])
      for (const path of paths.filter((path) => written[path] === area)) {
        const faults = await page.evaluate(travel, { url: pageUrl(path, exampleOf(path)), isBlank: path === blank })
        if (weather === 'good') expect.soft(page.url()).toContain(`#/${path}`)
        if (!isTab(path)) await page.evaluate(travelBack)
        expect.soft([...faults, ...errors.splice(0)], path).toEqual(path === blank ? ['blank'] : [])
      }
    })
  }
}
