/*
 * Drives lists, pickers and choosers in a browser, and checks both what the user sees and what the
 * components report. The first two tests work on list screens; the others open one page that holds
 * many parts. There an `output` element shows the latest report as JSON, which is why expected
 * texts carry quotes and brackets. `flick` returns while the wheel still moves, so the next tap
 * meets a turning wheel.
 */
import { expect, test, type Page, type Route } from '@playwright/test'
import { projectName } from '../../src/api/chargeApi'
import type { ScopeNode } from '../../src/api/types'
import { beginAs, pullDown } from '../browser'

test.beforeEach(async ({ page }) => {
  await page.routeWebSocket(/./, () => {}) // Lists would be read anew with the first news.
  await beginAs(page, 'head')
})

/**
 * A locator is looked up anew at each use, so this follows whichever screen shows at that moment,
 * also inside `rows` after the way back.
 */
const screen = (page: Page) => page.locator('.screen:visible')

test('a list goes on at its bottom, also after a failed page, and keeps its place under another screen', async ({ page }) => {
  await page.goto('/#/pages/repair/listIndex')
  const rows = screen(page).getByRole('article')
  // The height is read when scrolling, so the new row count must be awaited between two calls, or
  // the second would go to the old bottom.
  const toBottom = () =>
    screen(page)
      .locator('.scroll-list')
      .evaluate((list) => list.scrollTo(0, list.scrollHeight))
  await expect(rows).toHaveCount(10)
  await toBottom()
  await expect(rows).toHaveCount(20)
  await toBottom()
  // Ten rows come per page: the third page fails once, the retry makes 30, and the last page adds
  // only 5.
  await screen(page).getByRole('button', { name: '加载失败，点此重试' }).click()
  await expect(rows).toHaveCount(30)
  await toBottom()
  await expect(screen(page).getByText('--我也是有底线的--')).toBeVisible()
  await expect(rows).toHaveCount(35)

  // The number before the dash rises from 1 to 2 on the way back and to 3 after the pull, which
  // tells rows read anew from rows left standing. All 35 must be there again, or row 26 could not
  // keep its place.
  await screen(page).getByText('1-26').click()
  await expect(screen(page).getByRole('heading', { name: 'repairDetail' })).toBeVisible()
  await page.goBack()
  await expect(screen(page).getByText('2-26')).toBeInViewport()
  await expect(rows).toHaveCount(35)

  await toBottom()
  await screen(page).getByRole('button', { name: '回到顶部' }).click()
  await expect(screen(page).getByText('2-10')).toBeInViewport()
  await pullDown(page)
  await expect(screen(page).getByText('3-10')).toBeInViewport()
  await screen(page).getByText('筛选').click()
  await expect(rows).toHaveCount(10)
})

test('whoever reads a list keeps their place, and their taps, while it changes above them', async ({ page }) => {
  let posts = Array.from({ length: 40 }, (_, index) => 40 - index)
  await page.route('**/posts', (route) => {
    // `pageIndex` counts from 1: page 2 gives `end` 20 and the slice 10 to 20, posts 30 to 21.
    // `posts` is read at each request, so a reassignment shows in the next answer.
    const end = 10 * route.request().postDataJSON().pageIndex
    return route.fulfill({ json: { code: 0, data: { datalist: posts.slice(end - 10, end), total: posts.length } } })
  })
  await page.goto('/#/pages/clap/clapIndex')
  const list = page.locator('.scroll-list')
  const post = (id: number) => page.getByRole('article').filter({ hasText: `第${id}条` })
  const topOf = async (id: number) => Math.round((await post(id).boundingBox())!.y)
  /** Others change the list, and the user taps as soon as it shows that. */
  async function change(now: number[], tapAt: number) {
    // The order matters: the new list must be in place before `tellNews`, and the observer must
    // watch before it too, or the change could slip by. Two frames let the layout settle. The tap
    // is in the same `evaluate`, so no trip between test and browser delays it.
    posts = now
    await list.locator('.rows').evaluate(async (rows, y) => {
      const changed = new Promise((resolve) => new MutationObserver(resolve).observe(rows, { subtree: true, childList: true }))
      window.tellNews()
      await changed
      for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame)
      dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'touch' }))
      ;(document.elementFromPoint(200, y) as HTMLElement).click()
    }, tapAt + 20)
  }
  const scrollTo = (top: number) => list.evaluate((list, top) => (list.scrollTop = top), top)

  await scrollTo(9999)
  await expect(post(25)).toBeAttached()
  await scrollTo(900)
  const place = await topOf(32)
  const taps = page.locator('output')
  // Both lists are built before the loop runs, so the second is the original 40 posts. Two posts
  // come in above 32, then go again; both times 32 must keep its height and take the tap.
  for (const [now, heard] of [
    [[42, 41, ...posts], '点了32'],
    [posts, '点了32,32'],
  ] as const) {
    await change([...now], place)
    expect(await topOf(32)).toBe(place)
    await expect(taps).toHaveText(heard)
  }
  // Of those that show, one goes to the top, and takes nobody along.
  await change([34, ...posts.filter((id) => id !== 34)], place)
  expect(await topOf(32)).toBe(place)

  // At the top one sees what is new, and no tap reaches it.
  await scrollTo(0)
  // `posts` now begins with 34, so the tap aims at the top row. 43 comes in above it, and the
  // unchanged output shows that neither was tapped.
  await change([43, ...posts], await topOf(34))
  await expect(post(43)).toBeInViewport()
  await expect(taps).toHaveText('点了32,32')
  await scrollTo(1900)
  await page.getByRole('button', { name: '回到顶部' }).click()
  // The change comes without waiting for the way up to end; the list must still arrive at the top.
  await change([44, ...posts], place)
  await expect(post(44)).toBeInViewport()
})

test('a time is chosen between two others', async ({ page }) => {
  await page.goto('/#/pages/test')
  for (const [field, bound] of [
    ['最晚：', '2024-05-06 08:30'],
    ['最早：', '2124-05-06 08:30'],
  ] as const) {
    const choose = async () => {
      await page.getByText(field).click()
      for (const step of ['下一步', '确认']) await page.getByRole('button', { name: step }).click()
      await expect(page.getByText(bound)).toBeVisible()
    }
    // No wheel is turned, so the bound itself is taken. In the second round its text shows
    // already; what counts then is that 下一步 can be clicked again.
    await choose()
    await choose() // It starts with the day again.
  }
})

test('a double tap on the day takes no time of day that nobody has seen', async ({ page }) => {
  await page.goto('/#/pages/test')
  await page.getByText('最晚：').click()
  // Both clicks go to the same element, even if its label has changed 100 ms later. Had the second
  // one confirmed the time, 确认 would not be left to tap below.
  await page.getByRole('button', { name: '下一步' }).evaluate(async (button: HTMLElement) => {
    dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'touch' }))
    button.click()
    await new Promise((resolve) => setTimeout(resolve, 100))
    button.click()
  })
  await page.waitForTimeout(600)
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('2024-05-06 08:30')).toBeVisible()
})

/** Lets a wheel turn for a second, to its first or last entry. */
const flick = (page: Page, wheel: number, towards: 'first' | 'last') =>
  page
    .locator('.van-picker-column')
    .nth(wheel)
    .evaluate(
      (target, way) => {
        const touch = (type: string, clientY: number) => {
          const touches = [new Touch({ identifier: 0, target, clientX: 0, clientY })]
          target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
        }
        // Up by 100 pixels leads towards the last entry, down towards the first. The events follow
        // each other at once, which makes the move a fling that goes on after `touchend`.
        touch('touchstart', 0)
        touch('touchmove', way)
        touch('touchend', way)
      },
      towards === 'first' ? 100 : -100,
    )

test('a wheel that still turns counts for where it will stop, and nothing counts that nobody has seen', async ({ page }) => {
  await page.goto('/#/pages/test')
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const confirm = page.getByRole('button', { name: '确认' })
  const time = page.locator('.van-field').filter({ hasText: '最早：' })
  await time.click()
  // Wheels count from 0: year, month, day, then 3 for the hour. Nothing waits for the wheel, so
  // 下一步 must take the 31st, where it will stop, not the 6th, where it started.
  await flick(page, 2, 'last')
  await tap('下一步')
  await tap('确认')
  await expect(time).toContainText('2124-05-31 08:30')
  await time.click()
  await tap('下一步')
  await flick(page, 3, 'first')
  await tap('确认')
  await expect(time).toContainText('2124-05-31 00:30')

  await time.click()
  // The time is still 00:30 from the round before. Back on the 6th it has to become 08:30, so the
  // first 确认 only brings that into view and the second takes it.
  await flick(page, 2, 'first')
  await tap('下一步')
  await tap('确认')
  await expect(confirm).toBeVisible() // On that day no time before 08:30 can be chosen.
  await tap('确认')
  await expect(time).toContainText('2124-05-06 08:30')

  const told = page.locator('output')
  await tap('分类')
  // The first 确认 must leave the picker open with 子3 in view; on the way back to 类1 a single one is
  // expected to do.
  await flick(page, 0, 'last')
  await tap('确认')
  await expect(page.getByText('子3')).toBeVisible()
  await tap('确认')
  await expect(told).toHaveText('[{"value":2,"label":"类2"},{"value":1,"label":"子1"}]')
  await tap('分类')
  await flick(page, 0, 'first')
  await tap('确认')
  await expect(told).toHaveText('[{"value":1,"label":"类1"},{"value":1,"label":"子1"}]')
})

test('a month is chosen by year and month', async ({ page }) => {
  await page.goto('/#/pages/test')
  const month = page.locator('.van-field').filter({ hasText: '选择年月' })
  await month.click()
  // The month wheel is still turning to January when the year is tapped, and must get there all
  // the same.
  await flick(page, 1, 'first')
  await page.locator('.van-picker-column').first().getByText('2025').click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(month).toContainText('2025-01')
})

test('a wheel that was left while it turned starts anew, and takes taps', async ({ page }) => {
  await page.goto('/#/pages/test')
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const told = page.locator('output')
  await tap('分类')
  await flick(page, 0, 'last')
  await tap('取消')
  await expect(page.locator('.van-picker')).toBeHidden()
  await tap('分类')
  // Had the cancelled turn lived on, 类2 would be reported instead of 类1.
  await tap('子1')
  await tap('确认')
  await expect(told).toHaveText('[{"value":1,"label":"类1"},{"value":1,"label":"子1"}]')
})

test('the place chosen last stands at once, and gives way only if it turns out to be gone', async ({ page }) => {
  await page.goto('/#/pages/test')
  const told = page.locator('output')
  await page.getByText('总公司', { exact: true }).click()
  await page.getByText('翠湖苑', { exact: true }).click()
  for (const [isGone, place] of [
    [false, '翠湖苑'],
    [true, '绿源物业管理有限公司'],
  ] as const) {
    let letGo = () => {}
    // The executor runs at once, so `letGo` is the real resolve before it is called. Until then
    // the answer is held back, and the name shown after the reload cannot come from it.
    const released = new Promise<void>((resolve) => (letGo = resolve))
    const answer = async (route: Route) => {
      await released
      const reply = await (await route.fetch()).json()
      if (isGone) reply.data.datalist = reply.data.datalist.filter((node: ScopeNode) => node.node_name !== '翠湖苑')
      await route.fulfill({ json: reply })
    }
    await page.route(`**${projectName.path}`, answer, { times: 1 })
    await page.reload()
    await expect(told).toHaveText('"翠湖苑"')
    // Has to be waiting before `letGo`, or the response could pass unnoticed.
    const isAnswered = page.waitForResponse(`**${projectName.path}`)
    letGo()
    await isAnswered
    await expect(told).toHaveText(`"${place}"`)
  }
})

test('components tell what has been chosen', async ({ page }) => {
  await page.goto('/#/pages/test')
  const told = page.locator('output')
  const tap = (text: string) => page.getByText(text, { exact: true }).click()

  await expect(told).toHaveText('"绿源物业管理有限公司"')
  await tap('总公司')
  await tap('翠湖苑')
  await expect(told).toHaveText('"翠湖苑"')
  await page.reload()
  await expect(page.getByRole('button', { name: '当前项目' })).toContainText('翠湖苑')

  await tap('申请记录')
  await expect(told).toHaveText('{"currentIndex":1}')
  await tap('已处理')
  // The tap is reported, yet 待处理 stays selected. Tapping 申请记录 again, already the current one, must
  // report nothing, so the output keeps its text.
  await expect(told).toHaveText('[1,false]')
  await expect(page.getByRole('tab', { name: '待处理' })).toHaveAttribute('aria-selected', 'true')
  await tap('申请记录')
  await expect(told).toHaveText('[1,false]')

  await expect(page.getByText('东门')).toBeVisible()
  await tap('有效')
  await tap('全部状态')
  await expect(told).toHaveText('[[{"text":"全部状态","value":0}]]')

  // `all` does not wait, so the boxes must be on the page by now. The first is the header's: it
  // selects both rows and stays checked only while both are selected.
  const [header, first, second] = await page.getByRole('checkbox').all()
  await header!.click()
  await expect(told).toHaveText('[0,1]')
  await first!.click()
  await expect(told).toHaveText('[1]')
  await expect(header!).not.toBeChecked()
  await first!.click()
  await second!.click()
  await second!.click()
  await expect(header!).toBeChecked()
  // A deleted row must leave the selection too: unchecking the remaining row then gives [], not
  // [1].
  await tap('删除2')
  await page.getByRole('checkbox').last().click()
  await expect(told).toHaveText('[]')
  await expect(header!).not.toBeChecked()
  await page.getByRole('checkbox').last().click()
  await expect(told).toHaveText('[0]')

  await page.getByText('你好').click({ button: 'right' })
  await tap('撤回')
  await expect(told).toHaveText('["撤回",1,"id为空","消息",4]')

  await tap('分类')
  await page.getByText('类2').click()
  await tap('确认')
  await expect(told).toHaveText('[{"value":2,"label":"类2"},{"value":1,"label":"子1"}]')
})

test('a refusal and a look at a phone number ask for the reason', async ({ page }) => {
  await page.goto('/#/pages/test')
  await page.getByRole('button', { name: '拒绝' }).click()
  await page.getByPlaceholder('请说明理由').fill('重复')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.locator('output')).toHaveText('"重复"')
  await page.getByRole('button', { name: '取消' }).click()

  const masked = page.getByRole('button', { name: '138****5678' })
  await masked.click()
  // Without a reason the number stays masked: the button is found by its masked name again after
  // closing.
  await page.getByRole('button', { name: '确认查看' }).click()
  await expect(page.getByText('请输入原因')).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).click()
  await masked.click()
  await page.getByPlaceholder('请说明查看电话原因').fill('联系业主')
  await page.getByRole('button', { name: '确认查看' }).click()
  await expect(page.getByText('13812345678')).toBeVisible()
})
