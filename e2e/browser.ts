import { existsSync, mkdirSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { resolve } from 'node:path'
import type { Page } from '@playwright/test'
import { password, people, type Account } from '../sample/people.ts'
import { login, type LoginResult } from '../src/api/userApi.ts'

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

/** Runs in the page before the app, which trusts an address that a tap of its own has made, as before a reload. */
export function vouchForAddress() {
  if (location.search && !history.state) history.replaceState({ launch: 1, position: 0, hasOwnAddress: true }, '')
}

/** Signs in as the login screen would, which has tests of its own, and starts the app. */
export async function logIn(page: Page, account: Account = 'caretaker') {
  const who = { loginName: people[account].tel, loginPwd: password }
  const answer = await page.request.post(`/api${login.path}`, { data: who })
  const { uuid, user, draloOrganizeList: companies }: Required<LoginResult> = (await answer.json()).data
  await startAnew(page, '/static/avatar.png') // From there the storage can be reached, but no app runs.
  await page.evaluate(
    (session) => {
      for (const [key, value] of Object.entries(session))
        localStorage.setItem(key, typeof value === 'string' ? value : JSON.stringify(value))
    },
    { uuid, admitted: uuid, pwdText: '弱', userData: user, companyList: companies, orgDeta: companies[0] },
  )
  await page.goto('/')
  await page.locator('.screen').waitFor()
}

/** Starts the app with somebody signed in. */
export const beginAs = (page: Page, account: Account) =>
  page.addInitScript((id) => {
    for (const key of ['uuid', 'admitted']) localStorage.setItem(key, `${id}-test`)
    localStorage.setItem('userData', JSON.stringify({ userId: id }))
    localStorage.setItem('orgDeta', '{"orgId":12}')
  }, people[account].id)
