import { exampleOf } from '../sample'
import { weathers } from '../sample/weather'
import { written } from '../scripts/written'
import type { PagePath } from '../src/screens/table/page-table'
import { pageUrl } from '../src/screens/url'
import { tabPaths } from '../src/screens/table/root-pages'
import { expect, logIn, test } from './fixtures'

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
      await page.evaluate(travel, 'pages/test?below')
      await context.addCookies([{ name: 'weather', value: weather, url: baseURL }])
      for (const path of paths.filter((path) => written[path] === area)) {
        const faults = await page.evaluate(travel, pageUrl(path, exampleOf(path)))
        if (weather === 'good') expect.soft(page.url()).toContain(`#/${path}`)
        if (!isTab(path)) await page.evaluate(travel)
        expect.soft([...faults, ...errors.splice(0)], path).toEqual(path === blank ? ['blank'] : [])
      }
    })
  }
}

declare global {
  interface Window {
    openCalls: number
  }
}

/** Runs in the page before the app. */
function countCalls() {
  const { fetch } = window
  window.openCalls = 0
  window.fetch = async (...call) => {
    window.openCalls++
    try {
      const response = await fetch(...call)
      await response.clone().arrayBuffer()
      return response
    } finally {
      window.openCalls--
    }
  }
}

/** Runs in the page: opens a screen over the one on top, or goes back, and says what is wrong with what stands there then. */
async function travel(url: string | void): Promise<string[]> {
  // The web views of older phones, which the tests hold to, have no checkVisibility.
  const isShown = (element: Element) => element.getClientRects().length > 0
  const findTop = () => document.querySelector('.screen:not(.covered)')
  const before = findTop()
  if (url) location.hash = `/${url}`
  else history.back()

  /** Whether there is nothing but a first line below the title bar. */
  function isBlank() {
    const body = findTop()!.querySelector('.screen-body')!
    const firstLine = body.getBoundingClientRect().top + 60
    const holdsText = (element: Element) => [...element.childNodes].some((node) => node instanceof Text && node.data.trim())
    return ![...body.querySelectorAll('*')].some(
      (element) =>
        (element.matches('img, svg, canvas, iframe, input') || holdsText(element)) &&
        isShown(element) &&
        element.getBoundingClientRect().bottom > firstLine,
    )
  }

  // Counted in frames, the wait is as long as the page is slow. Some things, like a PDF, are drawn after the last answer.
  for (let frame = 0, quiet = 0; frame < 300 && (quiet < 3 || isBlank()); frame++) {
    await new Promise(requestAnimationFrame)
    quiet = findTop() === before || window.openCalls ? 0 : quiet + 1
  }
  const words = document.body.innerText.match(/.*(null|undefined|NaN).*/g) ?? []
  return [...(isBlank() ? ['blank'] : []), ...words]
}
