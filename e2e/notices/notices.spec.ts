/*
 * Browser tests that follow a notice from the form where it is written to the people who receive
 * it, and on through revoking, restoring, editing and declaring it void. Senders and receivers
 * have pages of their own, kept open side by side, so a change by one can be watched in the list
 * of the other. Requests are refused, altered or left without an answer through their api paths,
 * and the payload of some is read to check what was really sent. Steps build on each other within
 * a test: a later one often relies on a screen, a locator or a refusal set up earlier.
 */
import type { Page } from '@playwright/test'
import {
  addDraloOaNotice,
  getDraloOaBuild,
  getDraloOaNoticeById,
  revocation,
  updateDraloOaNoticeById,
} from '../../src/api/noticeApi'
import { MeetrinDetail } from '../../src/api/meetingApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  field,
  logIn,
  loseAnswer,
  openScreen,
  photo,
  pick,
  refusal,
  refuseCall,
  tab,
  test,
} from '../fixtures'

/**
 * Both conditions must hold for the same element, and :visible leaves out tiles that are in the
 * DOM but not on show.
 */
const tile = (page: Page) => page.getByRole('button', { name: '我的通知' }).and(page.locator('.tile:visible'))
/** The fields of the form. Tabs below it have some, too. */
const entry = (page: Page) => page.getByPlaceholder('请输入', { exact: true }).locator('visible=true')

test('an unread notice opens with its pictures, and counts no more', async ({ page }) => {
  await logIn(page)
  // The count falls by one for each notice opened: 4 here, 3 after the first, 2 after the one
  // about the platform.
  await expect(tile(page)).toHaveText('4 我的通知')
  await tile(page).click()
  await expect(page.getByRole('tab', { name: '我收到的' })).toContainText('4')
  const notice = card(page, '阳光花园二次供水水箱清洗公告')
  await expect(notice.locator('.van-badge--dot')).toBeVisible()

  const detail = `**${getDraloOaNoticeById.path}`
  await page.route(detail, (route) => route.fulfill(refusal))
  await notice.click()
  await expect(button(page, '重试')).toBeVisible()
  // Lift the refusal before pressing 重试, or the second attempt fails like the first.
  await page.unroute(detail)
  await button(page, '重试').click()
  await expect(page.getByText('尊敬的王建军，您好')).toBeVisible()
  await expect(page.getByAltText('图片')).toHaveCount(2)
  await expect(page.locator('.action-bar button')).toHaveCount(0)

  await page.goBack()
  await expect(notice.locator('.van-badge--dot')).toBeHidden()
  await expect(page.getByRole('tab', { name: '我收到的' })).toContainText('3')
  await card(page, '版本更新').click() // of the platform
  await expect(page.getByText('尊敬的王建军，您好')).toBeVisible()
  await page.goBack()
  await expect(card(page, '版本更新').locator('.van-badge--dot')).toBeHidden()
  await page.goBack()
  await expect(tile(page)).toHaveText('2 我的通知')
})

test('a notice reaches one post alone, until it is revoked, and again once it is restored', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  const caretaker = await colleague(manager, 'caretaker')
  const repairer = await colleague(manager, 'repairer')
  await manager.getByRole('tab', { name: '全部功能' }).click()
  await button(manager, '发布通知').click()
  const publish = button(manager, '发布')
  // Publishing is tried after each field, and each time the form names the next one missing:
  // category, then website display, then range.
  await entry(manager).first().fill('楼栋管家周会改期')
  await publish.click()
  await expect(manager.getByText('请选择通知分类')).toBeVisible()
  await pick(manager, '分类：', '人事行政')
  await publish.click()
  await expect(manager.getByText('请选择是否在官网展示')).toBeVisible()
  await field(manager, '官网展示：').getByText('否').click()
  await publish.click()
  await expect(manager.getByText('请选择通知范围')).toBeVisible()

  await manager.getByText('通知范围：').click()
  await button(manager, '确认').click()
  await expect(manager.getByText('未选择对应通知范围')).toBeVisible()
  // The last name repeats the second. That click takes the department out again along with the
  // post chosen under it, which leaves 楼栋管家 as the whole range.
  for (const name of ['绿源物业管理有限公司', '阳光花园-工程部', '水电维修工', '阳光花园-客服部', '楼栋管家', '阳光花园-工程部'])
    await manager.getByRole('checkbox', { name }).click()
  await button(manager, '确认').click()
  // Pressing the range shown in the form opens the choice again, with the earlier ticks still set.
  await manager.getByText('员工：阳光花园-客服部-楼栋管家').click()
  await expect(manager.getByRole('checkbox', { name: '楼栋管家' })).toBeChecked()
  await button(manager, '确认').click()
  // The line break and the < are there on purpose: the receiver must see both as they were typed.
  await entry(manager).nth(1).fill('周会改到周三。\n气温 < 5 度时改线上。')
  await button(manager, '上传图片 （选填）').click()
  await choosePhotos(manager, photo)
  await expect(manager.getByAltText('图片1')).toBeVisible()
  // Only the first attempt is refused. The title must still be there, and the second attempt goes
  // out without filling in anything again.
  await refuseCall(manager, addDraloOaNotice)
  await publish.click()
  await expect(manager.getByText('系统繁忙')).toBeVisible()
  await expect(entry(manager).first()).toHaveValue('楼栋管家周会改期')
  const sent = manager.waitForRequest(`**${addDraloOaNotice.path}`)
  await publish.click()
  // 否 for the website display is sent as 2.
  expect((await sent).postDataJSON()).toMatchObject({ notice_website_display: 2 })
  await expect(manager.getByText('发布成功')).toBeVisible()

  // A locator is looked up afresh at each use, so this one serves for opening the notice and later
  // for seeing it vanish and return.
  const mine = card(caretaker, '楼栋管家周会改期')
  await tile(caretaker).click()
  await mine.click()
  // useInnerText reads the text as rendered, where a line break counts as whitespace, and
  // toHaveText folds that into the single space expected here.
  await expect(caretaker.locator('.rich-text')).toHaveText('周会改到周三。 气温 < 5 度时改线上。', { useInnerText: true })
  await caretaker.goBack()
  await tile(repairer).click()
  // This notice reaches the repairer too. Seeing it first proves that the list is there, so the
  // absence checked next means something.
  await expect(card(repairer, '阳光花园二次供水水箱清洗公告')).toBeVisible()
  await expect(card(repairer, '楼栋管家周会改期')).toBeHidden()

  await openScreen(manager, 'pages/notice/index')
  await manager.getByRole('tab', { name: '我发布的' }).click()
  await card(manager, '楼栋管家周会改期').click()
  await button(manager, '撤销').click()
  await button(manager, '确认撤销').click()
  await expect(manager.getByText('请输入撤销原因!')).toBeVisible()
  await manager.getByPlaceholder('请说输入原因...').fill('时间有误。')
  await refuseCall(manager, revocation)
  await button(manager, '确认撤销').click()
  await expect(manager.getByText('系统繁忙')).toBeVisible()
  // The reason isn't typed again, so this succeeds only if it outlived the refused call.
  await button(manager, '确认撤销').click()
  await expect(manager.getByText('撤销成功')).toBeVisible()
  // The caretaker went back to the list earlier and does nothing now, so the list has to drop the
  // notice by itself, and regain it after the restoring below.
  await expect(mine).toBeHidden()

  await card(manager, '楼栋管家周会改期').click()
  await button(manager, '恢复').click()
  await manager.getByPlaceholder('请说输入原因...').fill('已更正。')
  await button(manager, '确认恢复').click()
  await expect(manager.getByText('恢复成功')).toBeVisible()
  await expect(mine).toBeVisible()
})

test('a notice reaches all owners whom its range names, and is found among one’s own after a lost answer', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/notice/release')
  await entry(page).first().fill('二次供水停水')
  await pick(page, '分类：', '人事行政')
  await field(page, '官网展示：').getByText('是').click()
  await field(page, '通知内容：').getByPlaceholder('请输入').fill('明早停水。')

  const trees = `**${getDraloOaBuild.path}`
  // Only requests that ask for arrears fail. The others go on to the server, so one tab can break
  // while its neighbours still load.
  await page.route(trees, (route) => (route.request().postDataJSON().arrears ? route.fulfill(refusal) : route.continue()))
  await field(page, '通知范围：').click()
  await tab(page, '欠费楼栋').click()
  await expect(button(page, '重试')).toBeVisible()
  await tab(page, '业态').click()
  await expect(page.getByRole('checkbox')).toHaveText(['阳光花园', '翠湖苑'])
  await tab(page, '业主').click()
  const choose = async (...names: string[]) => {
    // Names such as 2号楼 can match more than one box, and last() settles on the final match in page
    // order.
    for (const name of names) await page.getByRole('checkbox', { name }).last().click()
    await button(page, '确认').click()
  }
  // Both projects have a 1号楼.
  await choose('阳光花园', '一期', '2号楼', '翠湖苑', '南区', '1号楼')
  // Confirming stops to name the buildings left out beside a ticked one: 2号楼 was ticked in the
  // first project, which leaves 1号楼, and the other way round in the second.
  await expect(page.getByText('阳光花园-一期-1号楼、翠湖苑-南区-2号楼没有勾选')).toBeVisible()
  await button(page, '确定').click()
  // The first two names were clicked before, so this undoes them. The second project leaves the
  // range, and 一期 without a single building ticked stands for the whole phase.
  await choose('翠湖苑', '2号楼', '二期', '3号楼')
  await expect(field(page, '通知范围：')).toContainText('业主：阳光花园-一期、阳光花园-二期-3号楼')

  await page.unroute(trees)
  // The notice is stored although the page never hears so. Publishing again would risk a
  // duplicate, hence the way through 查看记录 to find it.
  await loseAnswer(page, addDraloOaNotice)
  await button(page, '发布').click()
  await button(page, '查看记录').click()
  await card(page, '二次供水停水').click()
  // The id comes into being with the notice, so it is read from the element that follows its
  // label.
  const id = await page.getByText('编号：').locator('xpath=following-sibling::*[1]').innerText()
  await openScreen(page, `pages/notice/noticeDetail?id=${id}`)
  await expect(page.getByText('业主(72)个')).toBeVisible()
})

test('a notice that is yet to be published is edited, and one that counts is declared void with a reason', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/notice/index')
  await page.getByRole('tab', { name: '我发布的' }).click()
  await expect(card(page, '春季绿化养护停车提示')).toContainText('待发布')
  await card(page, '春季绿化养护停车提示').click()
  await button(page, '编辑').click()
  // The second visible entry is the content; the first is the title.
  const content = entry(page).nth(1)
  await expect(content).toHaveValue('养护当天请勿在绿化带旁停车。\n已停放的车辆请配合挪开。')
  await content.fill('')
  await button(page, '编辑').click()
  await expect(page.getByText('请输入通知内容')).toBeVisible()
  await content.fill('养护改期，另行通知。')
  // It can't expire before it is published.
  await page.getByText('失效时间：').locator('visible=true').click()
  await button(page, '下一步').click()
  await button(page, '确认').click()
  const releaseTime = field(page, '发布时间：')
  // The year is taken from the form rather than written down, so the test doesn't depend on the
  // date it runs.
  const year = Number((await releaseTime.innerText()).match(/\d{4}/)![0])
  async function releaseIn(year: number) {
    await releaseTime.click()
    // Limited to visible buttons, since more than one picker may hold the same year.
    await page
      .getByRole('button', { name: `${year}`, exact: true })
      .filter({ visible: true })
      .click()
    await button(page, '下一步').click()
    await button(page, '确认').click()
    await expect(releaseTime).toContainText(`${year}`)
  }
  // A year later puts the release after the expiry chosen above. If the form shows 2030, this
  // tries 2031, is turned down, and goes back to 2030.
  await releaseIn(year + 1)
  await button(page, '编辑').click()
  await expect(page.getByText('失效时间须晚于发布时间')).toBeVisible()
  await releaseIn(year)
  // A source is typed in and then given up for 本公司. What was typed must not be sent along, hence
  // the null expected for forwardObject.
  await page.getByText('其他单位').click()
  await page.getByPlaceholder('请输入通知来源的单位').fill('居委会')
  await page.getByText('本公司').click()
  const sent = page.waitForRequest(`**${updateDraloOaNoticeById.path}`)
  await button(page, '编辑').click()
  expect((await sent).postDataJSON()).toMatchObject({ notice_name: '春季绿化养护停车提示', forwardObject: null, updateType: 1 })
  const { notice_release_time, notice_invalid_time } = (await sent).postDataJSON()
  expect(notice_invalid_time > notice_release_time).toBe(true)
  await expect(page.locator('.rich-text').locator('visible=true')).toHaveText('养护改期，另行通知。')
  // Editing doesn't publish: the notice is still waiting for its release time.
  await expect(page.getByRole('definition').getByText('待发布')).toBeVisible()

  await openScreen(page, 'pages/notice/noticeDetail?id=7001')
  await button(page, '作废').click()
  const reason = page.getByPlaceholder('请说明理由')
  await reason.fill('停水取消。')
  await refuseCall(page, updateDraloOaNoticeById)
  await button(page, '确定').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(reason).toHaveValue('停水取消。')
  await button(page, '确定').click()
  await expect(page.getByText('已作废')).toBeVisible()
  await expect(button(page, '作废')).toBeHidden()
})

test('what a list knows of a notice or a meeting stays, though the answer about it alone leaves that out', async ({ page }) => {
  await logIn(page)
  // The real answer is fetched and passed on without its name and state. One list of fields serves
  // both calls, as deleting a key that isn't there does nothing.
  for (const { path } of [getDraloOaNoticeById, MeetrinDetail])
    await page.route(`**${path}`, async (route) => {
      const answer = await (await route.fetch()).json()
      for (const field of ['state', 'notice_name', 'met_state', 'met_title']) delete answer.data[field]
      await route.fulfill({ json: answer })
    })
  const rows = {
    'pages/notice/index': ['关于统一更换工牌的通知', '已作废'],
    'pages/meeting/indexMeeting': ['上月工作总结会', '会议结束'],
  } as const
  for (const [list, [name, state]] of Object.entries(rows)) {
    // Object.entries gives the keys back as plain strings, so the cast restores the paths that
    // openScreen accepts.
    await openScreen(page, list as keyof typeof rows)
    await card(page, name).click()
    // The notice or meeting has to be opened from its list. With the answer stripped, the name and
    // state in the head can come only from what the list had loaded.
    const head = page.locator('.record-head').locator('visible=true')
    await expect(head).toContainText(name)
    await expect(head).toContainText(state)
  }
})
