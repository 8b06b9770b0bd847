import type { WebSocket } from '@playwright/test'
import { getAppDotCount, getEmpRedDotsCount } from '../../src/api/chatApi'
import { setForeground } from '../browser'
import { expect, logIn, test } from '../fixtures'

test('one socket listens for the signed-in user while the app is in the foreground', async ({ page }) => {
  const sockets: WebSocket[] = []
  const open = () => sockets.filter((socket) => !socket.isClosed()).map((socket) => new URL(socket.url()).search)
  page.on('websocket', (socket) => sockets.push(socket))

  await page.goto('/')
  await page.waitForLoadState('networkidle')
  expect(open()).toEqual([])
  await logIn(page)
  await expect.poll(open).toEqual([expect.stringMatching(/^\?appType=1&userId=\d+$/)])
  await setForeground(page, false)
  await expect.poll(open).toEqual([])
  await setForeground(page, true)
  await expect.poll(open).toHaveLength(1)
})

test('a connection that breaks opens again, and what was missed is read', async ({ page }) => {
  await page.addInitScript(() => {
    globalThis.WebSocket = class extends globalThis.WebSocket {
      constructor(address: string | URL) {
        super(address)
        addEventListener('break', () => this.close())
        this.addEventListener(
          'open',
          () => (document.body.dataset.opened = String(Number(document.body.dataset.opened ?? 0) + 1)),
        )
      }
    }
  })
  await logIn(page)
  for (const opened of ['1', '2', '3']) {
    await expect(page.locator('body')).toHaveAttribute('data-opened', opened)
    await page.waitForLoadState('networkidle')
    const counting = page.waitForRequest(`**${getEmpRedDotsCount.path}`)
    await page.evaluate(() => dispatchEvent(new Event('break')))
    await counting
  }
})

test('messages that come at once make the badges count once', async ({ page }) => {
  await page.addInitScript(() => {
    globalThis.WebSocket = class extends globalThis.WebSocket {
      constructor(address: string | URL) {
        super(address)
        const receive = () => this.dispatchEvent(new MessageEvent('message', { data: '{}' }))
        addEventListener('burst', () => Array.from({ length: 5 }, receive))
        this.addEventListener('open', () => document.body.classList.add('listens'))
      }
    }
  })
  let counts = 0
  await logIn(page)
  await page.locator('.listens').waitFor()
  await page.waitForTimeout(1000)
  page.on('request', (request) => request.url().endsWith(getEmpRedDotsCount.path) && counts++)
  await page.evaluate(() => dispatchEvent(new Event('burst')))
  await expect.poll(() => counts).toBeGreaterThan(0)
  await page.waitForTimeout(500)
  expect(counts).toBe(1)
})

test('the icon of the app counts anew as the user leaves, who has read or done something since', async ({ page }) => {
  await page.addInitScript(() => {
    navigator.setAppBadge = async (count) => void (document.body.dataset.onIcon = String(count))
  })
  await logIn(page)
  await page.route(`**${getAppDotCount.path}`, (route) => route.fulfill({ json: { code: 0, data: { zcount: 10 } } }))
  await setForeground(page, false)
  await expect(page.locator('body')).toHaveAttribute('data-on-icon', '10')
})

test('the app turns grey and back as the back end says, and stays as it is without an answer', async ({ page }) => {
  let code: string | number | undefined = '0'
  let asked = 0
  await page.route('**/appDiscoloration', (route) => {
    asked++
    return code === undefined ? route.abort() : route.fulfill({ json: { code } })
  })
  const look = page.locator('html')
  await page.goto('/')
  await expect(look).toHaveCSS('filter', 'grayscale(1)')
  for (const [answer, filter] of [
    [undefined, 'grayscale(1)'],
    [1, 'none'],
  ] as const) {
    code = answer
    const before = asked
    await setForeground(page, false)
    await setForeground(page, true)
    await expect.poll(() => asked).toBe(before + 1)
    await expect(look).toHaveCSS('filter', filter)
  }
})
