/*
 * Follows the badges as each kind of employee would: the first tests open whatever is badged and
 * look for something waiting there, the last one works through the cashier's tasks until their
 * counts are gone. Both start from a tile and return to a tab or to home before the next, since
 * tiles are looked up on the uncovered screen only.
 */
import type { Account } from '../../sample/people'
import { button, card, choosePhotos, expect, logIn, openScreen, photo, test } from '../fixtures'
import { countCalls } from '../travel'

const tabs = { 首页: /index\/index$/, 全部功能: /indexone$/, 我的: /mine\/mine$/ }

for (const account of ['caretaker', 'repairer', 'cashier', 'manager', 'head'] satisfies Account[]) {
  test(`the ${account} finds what the badges count`, async ({ page }) => {
    // Has to be in place before the login loads the app, so that window.openCalls counts from the
    // start.
    await page.addInitScript(countCalls)
    await logIn(page, account)
    // The head is met by two reminders, which are closed in this order before the tiles can be
    // clicked.
    if (account === 'head') for (const reminder of ['知道了', '我知道了']) await button(page, reminder).click()
    const screen = page.locator('.screen:not(.covered)')
    const tiles = screen.locator('.tile')
    const badged = tiles.filter({ has: page.locator('.van-badge') })
    // What counts as waiting is a list entry, a badge outside the tiles, or a button to punch in
    // or out.
    const waiting = screen.locator('article, .van-badge:not(.tile *)').or(screen.getByRole('button', { name: '班打卡' }))
    for (const [tab, address] of Object.entries(tabs)) {
      await page.getByRole('tab', { name: tab }).click()
      await expect(page).toHaveURL(address)
      // The texts below are read at once, without waiting. So a first badge has to be there and no
      // call may be open, or the loop would miss tiles or run over none.
      await badged.first().waitFor()
      await page.waitForFunction(() => !window.openCalls)
      for (const text of await badged.allTextContents()) {
        // Leaves the bare name to find the tile by: "3 待盖章" becomes "待盖章".
        const name = text.replace(/[\d+\s]/g, '')
        await tiles.filter({ hasText: name }).first().click()
        await expect(page).not.toHaveURL(address)
        await expect(waiting.first(), name).toBeVisible()
        await page.goBack()
        await expect(page).toHaveURL(address)
      }
    }
  })
}

test('the cashier works off whatever home counts', async ({ page }) => {
  const tile = (name: string) => page.locator('.screen:not(.covered) .tile').filter({ hasText: name })
  const open = async (name: string, row: string) => {
    await tile(name).click()
    await card(page, row).first().click()
  }
  const addPhoto = async (name: string) => {
    await page.getByRole('button', { name }).click()
    await choosePhotos(page, photo)
  }
  const expectDone = async (name: string) => {
    await openScreen(page, 'pages/index/index')
    // The pattern is tied to the start, so a count in front of the name fails: " 待开票" passes,
    // "2待开票" doesn't.
    await expect(tile(name)).toHaveText(new RegExp(`^\\s*${name}`))
  }
  await logIn(page, 'cashier')

  await tile('我的通知').click()
  // Each notice has to be opened by itself, as reading one takes only that one off the count.
  for (const notice of ['二次供水水箱清洗公告', '节假日值班安排', '照片水印', '消防演练安排']) {
    await card(page, notice).click()
    await expect(page.getByText('尊敬的陈静')).toBeVisible()
    await page.goBack()
  }
  await expectDone('我的通知')

  await open('报修待处理', '待缴')
  await button(page, '扫码收费').click()
  await expect(page.getByText('已缴')).toBeVisible()
  await expectDone('报修待处理')

  await open('待盖章', '待盖章')
  await button(page, '盖章').click()
  await addPhoto('点击上传盖章图片')
  await button(page, '确认盖章').click()
  await expect(page.getByText('盖章完成')).toBeVisible()
  await expectDone('待盖章')

  await open('待报销', '待报销')
  await button(page, '确认报销').click()
  await page.getByText('公司对公账户').click()
  await page.getByPlaceholder('请输入报销摘要').fill('对讲机电池')
  await addPhoto('点击上传报销凭证')
  await button(page, '确认').click()
  await expect(page.getByText('报销成功')).toBeVisible()
  await expectDone('待报销')

  // Three invoices are due, and each round starts from home again because open() begins at the
  // tile.
  for (const number of ['10000001', '10000002', '10000003']) {
    await open('待开票', '待开票')
    await button(page, '开票').click()
    await page.getByPlaceholder('请输入发票号码', { exact: true }).fill(number)
    await addPhoto('点击上传发票图片')
    await button(page, '确定开票').click()
    await expect(card(page, '已开票').first()).toBeVisible()
    await openScreen(page, 'pages/index/index')
  }
  await expectDone('待开票')
  await expect(page.getByRole('tab', { name: '首页' })).toHaveText(/^\s*首页/)
})
