import type { Page } from '@playwright/test'
import { exampleOf } from '../sample'
import { written } from '../scripts/written'
import type { PagePath } from '../src/page-table'
import { pageUrl } from '../src/platform/url'
import { expect, logIn, test } from './fixtures'

const paths = Object.keys(written) as PagePath[]

for (const area of new Set(Object.values(written))) {
  const screens = paths.filter((path) => written[path] === area)
  test(`the screens of ${area} open without an error`, async ({ page }) => {
    test.setTimeout(20_000 + screens.length * 2_000)
    const errors: string[] = []
    page.on('pageerror', (error) => errors.push(error.message))
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
    const settle = watchRequests(page)

    async function open(path: PagePath) {
      await page.evaluate((url) => (location.hash = `/${url}`), pageUrl(path, exampleOf(path)))
      await settle()
      expect.soft(page.url()).toContain(`#/${path}`)
    }

    await logIn(page, 'head')
    for (const path of screens) {
      await open(path)
      await open('pages/index/index') // which closes the screen
      expect.soft(errors.splice(0), path).toEqual([])
    }
  })
}

/** What it returns waits until the page has asked for nothing more for a moment. */
function watchRequests(page: Page) {
  let open = 0
  page.on('request', () => open++)
  page.on('requestfinished', () => open--)
  page.on('requestfailed', () => open--)
  return async () => {
    for (let quiet = 0; quiet < 3; quiet = open ? 0 : quiet + 1) await page.waitForTimeout(20)
  }
}
