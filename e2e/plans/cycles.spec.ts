/*
 * Plays out cycle plans between a caretaker and the superiors, mostly on several phones at once. A
 * plan brings work, the work is completed with a photo, and a superior then grades it or leaves an
 * instruction. Calls are refused, cut off or robbed of their answers on the way, and the tests
 * check that no deed is counted twice and no success is claimed wrongly. What one phone does is
 * confirmed on another where it matters.
 */
import type { Page } from '@playwright/test'
import { addInstructions, getcompleteData2, getdetailData, getdetailData1, punishCycleWork } from '../../src/api/cycleplanApi'
import { getrejectionReason } from '../../src/api/organizationApi'
import type { PagePath } from '../../src/screens/table/page-table'
import { setForeground } from '../browser'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  logIn,
  loseAnswer,
  openScreen,
  photo,
  pick,
  refuseCall,
  sheetButton,
  test,
} from '../fixtures'

/**
 * Typed as a page path, so a misspelt screen fails to compile.
 */
const hub: PagePath = 'pages/cycleplan/indexCycle'
/**
 * The visible filter is needed because cells of the same name may remain in the document on
 * covered screens.
 */
const entry = (page: Page, name: string) => page.locator('.van-cell').filter({ hasText: name }).filter({ visible: true })

async function fillWindow(page: Page, cell: string, weekday: string) {
  // A filled cell shows its weekday in place of this label, so the first match is the earliest
  // cell still empty. That is how the same call fills cycle 1 and later cycle 2.
  await button(page, cell).first().click()
  await sheetButton(page, weekday).click()
  await button(page, '确认').click()
}

test('a weekly plan brings the caretaker work', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const caretaker = await colleague(manager, 'caretaker')
  await openScreen(caretaker, hub)
  const count = entry(caretaker, '我的待完成').locator('.van-badge')
  const before = Number(await count.innerText())

  await openScreen(manager, hub)
  await button(manager, '新建循环计划').click()
  await manager.getByPlaceholder('请输入循环计划名称').fill('清洗垃圾桶')
  await manager.getByPlaceholder('请输入工作位置').fill('一期垃圾房')
  await pick(manager, '项目', '阳光花园')
  await pick(manager, '部门', '客服部')
  await expect(manager.getByText('王建军')).toBeVisible()
  await pick(manager, '选择类型', '周')
  // Two cycles a week ask for two windows, each with a start and an end.
  await manager.getByPlaceholder('1-6的循环次数').fill('2')
  await manager.getByPlaceholder('请填写工作内容').fill('冲洗并消毒。')
  await button(manager, '确认新增计划').click()
  // Sent without any window, the plan is turned down and the form stays open for the steps below.
  await expect(manager.getByText('请完善循环信息')).toBeVisible()

  await fillWindow(manager, '选择开始时间:', '周一')
  await fillWindow(manager, '选择结束时间:', '周六')
  // Cycle 1 ends on Saturday, so a second start on Saturday is refused; it has to lie after that
  // end.
  await fillWindow(manager, '选择开始时间:', '周六')
  await expect(manager.getByText('2次循环的开始时间不能小于等于1次循环的结束时间')).toBeVisible()
  // The one Saturday left is the end of cycle 1. The refused start was not kept, so its cell is
  // still empty for the next call.
  await expect(manager.getByRole('main').getByRole('button', { name: '周六' })).toHaveCount(1)
  await fillWindow(manager, '选择开始时间:', '周日')
  // A window may start and end on the same day.
  await fillWindow(manager, '选择结束时间:', '周日')
  await manager.getByRole('button', { name: '点击上传图片' }).click()
  await choosePhotos(manager, photo)
  await button(manager, '确认新增计划').click()
  await expect(entry(manager, '我的待完成')).toBeVisible()

  await openScreen(caretaker, hub)
  // Retries until the badge differs from the number read before the plan existed.
  await expect(count).not.toHaveText(String(before))
  await entry(caretaker, '我的待完成').click()
  await expect(card(caretaker, '清洗垃圾桶').first()).toHaveClass(/urgent/)
})

test('work is done once and graded once, also where the answers get lost', async ({ page: caretaker }) => {
  await logIn(caretaker, 'caretaker')
  const manager = await colleague(caretaker, 'manager')
  const own = { hasText: '检查照明、门禁和卫生' }

  await openScreen(caretaker, hub)
  await entry(caretaker, '我的待完成').click()
  // Locators are evaluated at each use, so this one counts 2 now and 1 once today's work is done.
  const lobby = card(caretaker, '大厅巡检').filter(own)
  await expect(lobby).toHaveCount(2)
  await lobby.last().click() // tomorrow's
  await button(caretaker, '返回上一页').click()
  await lobby.first().click()
  await button(caretaker, '确认完成').click()
  await caretaker.getByPlaceholder('请说明工作内容').fill('2单元门禁失灵，已报修。')
  await caretaker.getByRole('button', { name: '点击上传完成图片' }).click()
  await choosePhotos(caretaker, photo)
  // Answers in the server's place, so nothing is recorded. Code 0 with null data is no
  // confirmation, and the page must say so and keep the text.
  await caretaker.route(`**${getcompleteData2.path}`, (route) => route.fulfill({ json: { code: 0, data: null } }), { times: 1 })
  const send = button(caretaker, '确认完成')
  await send.click()
  await expect(caretaker.getByText('未确认完成，请重试')).toBeVisible()
  await expect(caretaker.getByPlaceholder('请说明工作内容')).toHaveValue('2单元门禁失灵，已报修。')
  // From here the call is no longer stubbed, but its answer is lost. The form is sent again as it
  // stands, without retyping or choosing the photo again.
  await loseAnswer(caretaker, getcompleteData2)
  await send.click()
  // What remains is tomorrow's work.
  await expect(lobby).toHaveCount(1)

  await openScreen(manager, hub)
  await entry(manager, '直属下级已完成').click()
  await card(manager, '大厅巡检').first().click()
  await expect(manager.getByText('2单元门禁失灵，已报修。')).toBeVisible()
  await button(manager, '批示').click()
  await manager.getByRole('radio', { name: '未达标' }).click()
  await manager.getByPlaceholder('请输入审批内容').fill('照片看不清，请补拍。')
  await button(manager, '确认批示').click()
  // A grade below standard needs a photo, so the first attempt is held back.
  await expect(manager.getByText('请上传照片')).toBeVisible()
  await manager.getByRole('button', { name: '点击上传照片' }).click()
  await choosePhotos(manager, photo)
  await loseAnswer(manager, punishCycleWork)
  await button(manager, '确认批示').click()
  await expect(button(manager, '返回上一页')).toBeVisible()

  await openScreen(caretaker, hub)
  await entry(caretaker, '我的已完成').click()
  await card(caretaker, '大厅巡检').first().click()
  // A count of exactly one rules out that the lost answer led to a second grading.
  await expect(caretaker.getByText('照片看不清，请补拍。')).toHaveCount(1)
  await expect(caretaker.getByText('未达标')).toBeVisible()
})

test('what one superior has punished no other one calls good', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const head = await colleague(manager, 'head')
  // Both forms are filled in before either is sent, so the manager's is out of date when its turn
  // comes. The const assertion keeps the pairs as tuples; otherwise phone would be typed as page
  // or number.
  for (const [phone, type] of [
    [manager, 1],
    [head, 2],
  ] as const) {
    await openScreen(phone, `pages/cycleplan/cycleList?state=2&type=${type}`)
    await card(phone, '大厅巡检').first().click()
    await button(phone, '批示').click()
    await phone.getByPlaceholder('请输入审批内容').fill('已看过。')
  }
  await head.getByRole('radio', { name: '虚假完成' }).click()
  await head.getByRole('button', { name: '点击上传照片' }).click()
  await choosePhotos(head, photo)
  await button(head, '确认批示').click()
  await expect(head.getByText('批示成功')).toBeVisible()

  await button(manager, '确认批示').click()
  await expect(manager.getByText('该工作已批示')).toBeVisible()
  // The refusal must not cost the manager what was typed.
  await expect(manager.getByPlaceholder('请输入审批内容')).toHaveValue('已看过。')
  await button(manager, '取消').click()
  await expect(manager.getByRole('article').getByText('虚假完成')).toBeVisible()
  // Both superiors wrote the same words, so a single match means that the head's remark was stored
  // and the manager's was not.
  await expect(manager.getByText('已看过。')).toHaveCount(1)
})

test('missed work stands out until it is read', async ({ page }) => {
  await logIn(page, 'caretaker')
  await openScreen(page, hub)
  await entry(page, '直属下级未完成').click()
  await expect(page.getByText('您还没有该权限')).toBeVisible()
  await expect(entry(page, '我的未完成').locator('.van-badge')).toHaveText('1')
  await entry(page, '我的未完成').click()
  await expect(card(page, '大厅巡检')).toHaveClass(/urgent/)
  const marks: string[] = []
  // Collects the digit after the id in detail requests: a URL with /details/2307/1 adds "1", and
  // any other adds nothing. It listens before the card is opened, so the first read is included.
  page.on('request', (request) => marks.push(...(/\/details\/\d+\/(\d)/.exec(request.url())?.slice(1) ?? [])))
  await card(page, '大厅巡检').click()
  await expect(button(page, '返回上一页')).toBeVisible()
  await setForeground(page, false)
  // Coming back to the foreground makes the page read the details again, which the poll below
  // waits for.
  await setForeground(page, true)
  await expect.poll(() => marks.length).toBeGreaterThan(1)
  // Number("0") is falsy, so the filter drops the zeros. For "1" then "0" one mark is left: the
  // later read must not report the work as read again.
  expect(marks.filter(Number)).toHaveLength(1)
  await button(page, '返回上一页').click()
  await expect(card(page, '大厅巡检')).not.toHaveClass(/urgent/)
  // The exact text leaves no room for a count on the tab.
  await expect(page.getByRole('tab', { name: '我的' })).toHaveText('我的')
  await page.goBack()
  // With nothing missed the badge is gone altogether and doesn't show 0.
  await expect(entry(page, '我的未完成').locator('.van-badge')).toHaveCount(0)
})

test('a plan is voided with a reason and restored, and its work goes and comes with it', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const caretaker = await colleague(manager, 'caretaker')
  const plan = card(manager, '大厅巡检')

  await openScreen(manager, 'pages/cycleplan/plan/index')
  await plan.click()
  await button(manager, '作废').click()
  await manager.getByPlaceholder('请说明理由').fill('改由保洁负责')
  // A refused call leaves the plan as it was and the reason form open, so the same button is
  // pressed again below.
  await refuseCall(manager, getrejectionReason)
  await button(manager, '确定').click()
  await expect(manager.getByText('系统繁忙')).toBeVisible()
  await expect(manager.getByText('作废成功')).toHaveCount(0)
  // This time the answer is lost, yet the plan must end up shown as voided.
  await loseAnswer(manager, getrejectionReason)
  await button(manager, '确定').click()
  await expect(plan).toContainText('作废')

  await openScreen(caretaker, 'pages/cycleplan/becompleted/index')
  // Waiting for the other card proves that the list has loaded; on an empty page the absence
  // checked next would mean nothing.
  await expect(card(caretaker, '地下车库')).toBeVisible()
  await expect(card(caretaker, '大厅巡检')).toHaveCount(0)

  await plan.click()
  await expect(manager.getByText('改由保洁负责').last()).toBeVisible()
  await button(manager, '恢复').click()
  // Restoring goes through here without a reason typed in.
  await button(manager, '确定').click()
  await expect(plan).toContainText('正常')
  await openScreen(caretaker, 'pages/cycleplan/becompleted/index')
  await expect(card(caretaker, '大厅巡检')).toBeVisible()
})

test('what is done on an earlier screen is done on all', async ({ page: caretaker }) => {
  await logIn(caretaker, 'caretaker')
  const manager = await colleague(caretaker, 'manager')
  await openScreen(caretaker, 'pages/cycleplan/becompleted/index')
  await card(caretaker, '地下车库').click()
  await button(caretaker, '确认完成').click()
  await caretaker.getByPlaceholder('请说明工作内容').fill('通道畅通。')
  await caretaker.getByRole('button', { name: '点击上传完成图片' }).click()
  await choosePhotos(caretaker, photo)
  await button(caretaker, '确认完成').click()
  // The lobby card shows that the list is back, so the garage card's absence is a real result.
  await expect(card(caretaker, '大厅巡检').first()).toBeVisible()
  await expect(card(caretaker, '地下车库')).toHaveCount(0)

  await openScreen(manager, 'pages/cycleplan/success/indexTow')
  await card(manager, '地下车库').click()
  await expect(manager.getByText('通道畅通。')).toBeVisible()
  await button(manager, '批示').click()
  await manager.getByPlaceholder('请说输入批示内容').fill('辛苦了。')
  await loseAnswer(manager, addInstructions)
  await sheetButton(manager, '批示').click()
  await expect(manager.getByText('批示成功')).toBeVisible()
  await expect(button(manager, '返回')).toHaveCount(2) // on the bar, and in place of the instruction

  // The same work is opened through a different list, where the instruction must appear once even
  // though its answer was lost.
  await openScreen(caretaker, 'pages/cycleplan/cycleList?state=2&type=0')
  await card(caretaker, '地下车库').click()
  await expect(caretaker.getByText('辛苦了。')).toHaveCount(1)
})

test('whose word never arrived hears nothing of success, though another superior has done the same', async ({ page }) => {
  await logIn(page, 'manager')
  const head = await colleague(page, 'head')
  // Routes belong to one page, so the other phone keeps its connection.
  const cut = async (...endpoints: { path: string }[]) => {
    for (const { path } of endpoints) await page.route(`**${path}`, (route) => route.abort())
  }

  const instruct = async (phone: Page, words: string) => {
    await openScreen(phone, 'pages/cycleplan/success/detailSuccess?id=2307')
    await button(phone, '批示').click()
    await phone.getByPlaceholder('请说输入批示内容').fill(words)
    // Cut after the details have loaded and the text is typed. The sending and the reading back
    // both fail, so this phone can't learn what became of its word.
    if (phone === page) await cut(addInstructions, getdetailData)
    await sheetButton(phone, '批示').click()
  }
  await instruct(page, '请补拍照片。')
  await expect(page.getByText('网络错误')).toBeVisible()
  await instruct(head, '已看过。')
  await expect(head.getByText('批示成功')).toBeVisible()
  await page.unrouteAll()
  // Nothing is pressed after the connection returns; the page has to find out by itself. It sees
  // an instruction, but the head's, and must not take it for its own.
  await expect(page.getByText('状态已有变化，刚才的操作无法继续')).toBeVisible()
  await expect(button(page, '返回').last()).toBeVisible()

  const change = async (phone: Page, deed: '作废' | '恢复') => {
    await openScreen(phone, 'pages/cycleplan/plan/detaliPlan?id=2201')
    await button(phone, deed).click()
    await phone.getByPlaceholder('请说明理由').fill('改由保洁负责')
    if (phone === page) await cut(getrejectionReason, getdetailData1)
    await button(phone, '确定').click()
  }
  await change(page, '作废')
  await expect(page.getByText('网络错误')).toBeVisible()
  // The plan is voided and restored by the head, so its state is the one the manager started from,
  // although the manager's own request never arrived.
  for (const deed of ['作废', '恢复'] as const) {
    await change(head, deed)
    await expect(head.getByText(`${deed}成功`)).toBeVisible()
  }
  await page.unrouteAll()
  // Attached is enough, as the open form may cover it. It shows that the page has read the plan
  // again.
  await expect(page.getByText('恢复人')).toBeAttached()
  // Gives a wrongly claimed success time to appear before the check that there is none.
  await page.waitForTimeout(500)
  await expect(page.getByText('操作成功')).toBeHidden()
  await expect(page.getByPlaceholder('请说明理由')).toHaveValue('改由保洁负责')
})
