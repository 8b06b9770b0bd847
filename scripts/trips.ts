/** Counts how often each screen has to ask the back end, one call after the other, until it stands. */
import { chromium, devices } from '@playwright/test'
import { beginAs, chromiumPath } from '../e2e/browser.ts'
import { exampleOf } from '../sample/index.ts'
import type { PagePath } from '../src/screens/table/page-table.ts'
import { tabPaths } from '../src/screens/table/root-pages.ts'
import { pageUrl } from '../src/screens/url.ts'
import { written } from './written.ts'

declare global {
  interface Window {
    /** Opens a screen over the one on top, or goes back, and says after how many trips it stood. */
    travel(url: string): Promise<{ trips: number; calls: string[] }>
  }
}

/** Runs in the page before the app. */
function countTrips() {
  const delay = 300
  const { fetch } = window
  let [trips, underWay, lastTrip] = [0, 0, 0]
  let calls: string[] = []
  let visit = 0

  window.fetch = async (...call) => {
    const address = String(call[0])
    if (!address.includes('/api/')) return fetch(...call)
    const [mine, trip] = [visit, lastTrip + 1]
    calls.push(`${trip} ${address.split('/').findLast(Boolean)}`)
    underWay++
    try {
      const response = await fetch(...call)
      await new Promise((resolve) => setTimeout(resolve, delay))
      return response
    } finally {
      // What the app asks on an answer belongs to the next trip, and what it draws then to this one.
      if (mine === visit) {
        underWay--
        lastTrip = Math.max(lastTrip, trip)
      }
    }
  }

  const findTop = () => document.querySelector('.screen:not(.covered)')
  addEventListener('DOMContentLoaded', () =>
    new MutationObserver((changes) => {
      if (changes.some(({ target }) => findTop()?.contains(target))) trips = lastTrip
    }).observe(document, { childList: true, characterData: true, subtree: true }),
  )

  window.travel = async (url) => {
    const before = findTop()
    if (url) location.hash = `/${url}`
    else history.back()
    visit++
    ;[trips, underWay, lastTrip] = [0, 0, 0]
    calls = []
    // Some screens close by themselves, and from the last one there is no way back.
    for (let quiet = 0, looks = 0; quiet < 20 && looks < 500; looks++) {
      await new Promise((resolve) => setTimeout(resolve, 10))
      quiet = findTop() === before || underWay ? 0 : quiet + 1
    }
    return { trips, calls }
  }
}

/** Opens all screens that are written, and prints those that need more than one trip. */
export async function printTrips(baseURL: string) {
  const browser = await chromium.launch({ executablePath: await chromiumPath() })
  const page = await browser.newPage({ ...devices['Pixel 7'], baseURL })
  await beginAs(page, 'head')
  await page.addInitScript(countTrips)
  await page.goto('/')
  await page.waitForURL(/index\/index/)
  const travel = (url: string) => page.evaluate((url) => window.travel(url), url)
  await travel('pages/test?below') // Ways back lead to a screen that reads nothing.

  const counts: number[] = []
  const paths = (Object.keys(written) as PagePath[]).filter((path) => !tabPaths.some((tab) => tab === path))
  for (const path of paths) {
    const { trips, calls } = await travel(pageUrl(path, exampleOf(path)))
    await travel('')
    counts[trips] = (counts[trips] ?? 0) + 1
    if (trips > 1) console.log(trips, path, calls)
  }
  counts.forEach((count, trips) => console.log(`Trips: ${trips}, screens: ${count}`))
  await browser.close()
}
