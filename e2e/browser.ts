import { existsSync, mkdirSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { resolve } from 'node:path'
import type { Page } from '@playwright/test'
import { password, people, type Account } from '../sample/people.ts'

/** Chromium comes with an npm package, so that the tests need nothing that npm doesn't bring. */
export async function chromiumPath(): Promise<string> {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  // Makes the package bring its system libraries too, so that any Linux machine will do.
  process.env.AWS_LAMBDA_JS_RUNTIME = 'nodejs24.x'
  // The fonts that it brings know no Chinese. The machine's own may.
  if (existsSync('/etc/fonts')) process.env.FONTCONFIG_PATH = '/etc/fonts'
  // The package unpacks it among the temporary files, where runs of other checkouts would meet half a browser.
  const temporary = tmpdir()
  process.env.TMPDIR = resolve('node_modules/.cache/chromium')
  mkdirSync(process.env.TMPDIR, { recursive: true })
  const { default: chromium } = await import('@sparticuz/chromium')
  const path = await chromium.executablePath()
  process.env.TMPDIR = temporary
  return path
}

/** Covers the app with another one, or brings it back. */
export async function setForeground(page: Page, shown: boolean) {
  await page.evaluate((hidden) => {
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, !shown)
}

export async function pullDown(page: Page, from = 150) {
  const phone = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 200, y }] : [] })
  await touch('touchStart', from)
  for (let way = 20; way <= 300; way += 40) await touch('touchMove', from + way)
  await touch('touchEnd')
}

/**
 * Loads the app anew. Where it is about to go back by itself, as after a success, it no longer does: it would go back from the
 * new page, or keep that from loading.
 */
export async function startAnew(page: Page, address = '/') {
  await page.evaluate(() => (history.go = () => {}))
  await page.goto(address)
}

export async function logIn(page: Page, account: Account = 'caretaker') {
  await startAnew(page)
  await page.getByPlaceholder('请输入手机号').fill(people[account].tel)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByText('我已阅读并同意').click()
  await page.getByRole('button', { name: '立 即 登 录' }).click()
  await page.waitForURL(/index\/index/)
}

/** Starts the app with somebody signed in. */
export const beginAs = (page: Page, account: Account) =>
  page.addInitScript((id) => {
    for (const key of ['uuid', 'admitted']) localStorage.setItem(key, `${id}-test`)
    localStorage.setItem('userData', JSON.stringify({ userId: id }))
    localStorage.setItem('orgDeta', '{"orgId":12}')
  }, people[account].id)
