import { existsSync } from 'node:fs'
import { examples } from '../sample'
import { pages, type PagePath } from '../src/page-table'
import { pageUrl } from '../src/platform/url'
import { expect, logIn, openScreen, test } from './fixtures'

const paths = (Object.keys(pages) as PagePath[]).filter((path) => existsSync(`src/${path}.vue`))
const areaOf = (path: PagePath) => path.split('/')[1]

for (const area of new Set(paths.map(areaOf))) {
  const screens = paths.filter((path) => areaOf(path) === area)
  test(`the screens of ${area} open without an error`, async ({ page }) => {
    test.setTimeout(20_000 + screens.length * 3_000)
    const errors: string[] = []
    page.on('pageerror', (error) => errors.push(error.message))
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))

    await logIn(page, 'head')
    for (const path of screens) {
      await openScreen(page, pageUrl(path, examples[path]))
      await page.waitForLoadState('networkidle')
      expect.soft(page.url()).toContain(`#/${path}`)
      expect.soft(errors.splice(0), path).toEqual([])
    }
  })
}
