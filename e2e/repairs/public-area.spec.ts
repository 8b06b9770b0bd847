/*
 * Plays staff at work on tasks in public areas: accepting, refusing and completing them, looking
 * up reporters, and liking, answering and following. Most checks concern what the screen shows
 * while an answer is late, lost or contradicted by a list read meanwhile. Routes change or hold
 * the calls, and sending the page to the background and back makes it read its data again. Tasks
 * and comments are found by their text, and a second page stands for another member of staff or
 * another phone. Each interception is set just before the step it is meant for, since earlier it
 * would catch other calls.
 */
import type { Page } from '@playwright/test'
import { commentData, followList, givethumbs } from '../../src/api/clapApi'
import { confirmOrder, eddData, pendList, userData } from '../../src/api/snapshotApi'
import { getviewPhone } from '../../src/api/userApi'
import type { PagePath } from '../../src/screens/table/page-table'
import { pageUrl } from '../../src/screens/url'
import { setForeground } from '../browser'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  field,
  holdCalls,
  logIn,
  loseAnswer,
  loseNetwork,
  openScreen,
  photo,
  sheetButton,
  test,
} from '../fixtures'

/**
 * The type lets the compiler reject a path that isn't among the app's pages.
 */
const pending: PagePath = 'pages/withyou/pending'
/**
 * Part of the remarks of one sample task, by which its card is found in each list.
 */
const lamp = '楼道灯不亮'

test('a repairer sees a task through, and publishes it with a photo', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  const task = card(page, lamp)
  await task.waitFor()
  // While the list can't be read again, the button for starting must appear on the strength of the
  // accepted order alone.
  const letGo = await holdCalls(page, pendList)
  await task.getByRole('button', { name: '同意接单' }).click()
  await task.getByRole('button', { name: '开始处理' }).click()
  letGo()
  await task.getByRole('button', { name: '完成' }).click()

  await expect(page.getByText(lamp).filter({ visible: true })).toBeVisible()
  // Nothing has been written yet, so the form must complain and stay open for the words that
  // follow.
  await button(page, '确认已完成').click()
  await expect(page.getByText('还没有填写完成说明')).toBeVisible()
  await button(page, '取消').click()
  await page.getByPlaceholder('请输入完成内容').fill('已换成声控灯。')
  const yes = (label: string) => field(page, label).getByRole('radio', { name: '是' })
  const addPhoto = async () => {
    await page.getByRole('button', { name: '上传维修后照片' }).click()
    await choosePhotos(page, photo)
  }
  // Without a photo, a tap on yes must leave publication unchecked. It runs once before there is a
  // photo and once after the photo has been deleted.
  const staysPrivate = async () => {
    await yes('工作公示').click()
    await expect(yes('工作公示')).not.toBeChecked()
  }
  await staysPrivate()
  await addPhoto()
  await yes('工作公示').click()
  await page.getByRole('button', { name: '不文明公示' }).click()
  // The name needs to be exact, because 不文明公示 contains 文明公示 and would match as well.
  await page.getByRole('button', { name: '文明公示', exact: true }).click()
  await yes('文明公示').click()

  // Deleting the photo takes back what depended on it: publication, the kind chosen and the yes
  // given to it. After the new photo just publication and report are answered, so the request must
  // carry 1 and 1, and 0 for both fields of civilization.
  await page.getByRole('button', { name: '删除' }).click()
  await staysPrivate()
  await expect(field(page, '不文明公示')).toBeVisible()
  await addPhoto()
  await yes('工作公示').click()
  await yes('工作汇报').click()

  // Not awaited here: the wait has to be running before the tap that sends the request.
  const sent = page.waitForRequest('**/updateDraloOaTakePhotosOrderRecordById')
  await page.getByRole('button', { name: '确认已完成' }).click()
  expect((await sent).postDataJSON()).toMatchObject({
    publicity: 1,
    report: 1,
    record_civilization: 0,
    record_civilization_type: 0,
  })
  await expect(task).toContainText('工程部-水电维修工-李伟')
  await expect(task).toContainText('已换成声控灯。')
  await expect(task.getByText('已完成')).toBeVisible()
  await expect(task.getByRole('img', { name: '图片1' })).toHaveCount(2)

  const manager = await colleague(page, 'manager')
  // The completed task must turn up in both lists, one for the report and one for the publication
  // chosen in the form.
  for (const screen of ['pages/report/reportIndex', 'pages/workPublicity/workPublicity'] as const) {
    await openScreen(manager, screen)
    await expect(card(manager, lamp)).toBeVisible()
  }
})

test('a task refused with a reason goes to the manager, who may look up who reported it', async ({ page }) => {
  await logIn(page, 'repairer')
  const manager = await colleague(page, 'manager')
  // The manager's list is empty at first, so the task found there later can have come only through
  // the refusal.
  await openScreen(manager, pending)
  await expect(manager.getByText('--暂无公区待处理信息--')).toBeVisible()

  await openScreen(page, pending)
  await card(page, lamp).getByRole('button', { name: '拒绝接单' }).click()
  const dialog = page.getByRole('dialog')
  // An empty reason is refused with a message, and the dialog stays open to be filled in.
  await dialog.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('请输入拒绝理由！')).toBeVisible()
  await dialog.getByPlaceholder('请说明理由').fill('今天在外培训')
  await dialog.getByRole('button', { name: '确定' }).click()
  await expect(card(page, lamp)).toHaveCount(0)

  await openScreen(manager, pending)
  await expect(card(manager, lamp)).toContainText('派单人：李伟')
  const lookUp = () => card(manager, lamp).getByRole('button', { name: '林秀兰' }).click()
  // The first lookup ends with its outcome unknown. The second tap must therefore ask before
  // submitting again, instead of sending quietly.
  await loseAnswer(manager, getviewPhone)
  await lookUp()
  await expect(manager.getByText('不知道是否已经提交成功')).toBeVisible()
  await button(manager, '确定').click()
  await lookUp()
  await button(manager, '再次提交').click() // It may stand in the records already.
  await expect(button(manager, '再次提交')).toBeHidden()
  // The question may still be closing.
  const reporter = manager.getByRole('dialog').filter({ hasText: '查看报修人电话' })
  // Just the first digits are compared, enough to show that this number isn't masked from the
  // start.
  await expect(reporter).toContainText('电话：13')
  // Changing the hash leaves the page without closing the dialog by hand. It must not cover the
  // other page, and must be there again, number included, after going back.
  await manager.evaluate(() => (location.hash = '#/pages/repair/listIndex')) // as a notification does
  await expect(reporter).toBeHidden()
  await manager.goBack()
  await expect(reporter).toContainText('电话：13')

  await openScreen(manager, 'pages/index/index')
  await manager.getByRole('tab', { name: '私信' }).click()
  // The reason given for the refusal reaches the manager as a private message.
  await expect(manager.getByText('今天在外培训')).toBeVisible()
})

test('who has reported anonymously can be called, and stays unnamed', async ({ page }) => {
  await page.route(`**${pendList.path}`, async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    // Marks each task of the answer as reported anonymously; the rest of the answer stays as the
    // server gave it.
    for (const task of answer.data.datalist) task.privacy_classification = 2
    await route.fulfill({ response, json: answer })
  })
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  await card(page, lamp).getByRole('button', { name: '匿名用户' }).click()
  // The text locator finds the element with the number, and that same element must carry the
  // anonymous name.
  await expect(page.getByText('电话：13')).toContainText('姓名：匿名用户')
  await expect(card(page, lamp)).not.toContainText('林秀兰')
})

test('staff like and answer a comment, take an answer back, and follow who wrote it', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  await card(page, lamp).getByRole('button', { name: '评论' }).click()
  const comment = card(page, '昨天差点踩空')
  const like = comment.getByRole('button', { name: '点赞' })
  // Refuses just one like, so the second tap goes through to the server. The count must stand at 0
  // after the refusal and at 1 after the second tap.
  await page.route(`**${givethumbs.path}`, (route) => route.fulfill({ json: { code: 1, msg: '操作频繁' } }), { times: 1 })
  await like.click()
  await expect(page.getByText('操作频繁')).toBeVisible()
  await expect(like).toHaveText('0')
  await like.click()
  await expect(like).toHaveText('1')

  await comment.getByRole('button', { name: '回复' }).click()
  await page.getByPlaceholder('请输入回复内容').fill('今天下午就去换灯')
  await page.getByRole('button', { name: '发送' }).click()
  await expect(page.getByPlaceholder('请输入回复内容')).toHaveValue('')
  // The new answer raises the total to 5 and the answers below this comment to 3; deleting it
  // brings those back to 2.
  await expect(page.getByText('评论人数：5条')).toBeVisible()
  await page.goBack()
  await page.getByRole('button', { name: '点击查看3条评论' }).click()
  await expect(like).toHaveText('1')
  await expect(card(page, '辛苦了')).toContainText('许安娜 回复 王建军')
  await card(page, '今天下午就去换灯').getByRole('button', { name: '删除' }).click()
  await expect(page.getByRole('button', { name: '点击查看2条评论' })).toBeVisible()

  await comment.getByRole('button', { name: '高志强的主页' }).click()
  await page.getByRole('button', { name: '关注+' }).click()
  await expect(page.getByRole('button', { name: '取消关注' })).toBeVisible()
  await expect(card(page, '减速带松了')).toContainText('处理中')
  // A count of 0 is also met by a page that isn't drawn yet, so the card of this person's task is
  // awaited first.
  await expect(page.getByRole('button', { name: '删除' })).toHaveCount(0)
})

test('a like or a follow stays as tapped, whatever is read meanwhile', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  // Makes the page read the given data again by way of the background. The wait for the answer
  // begins before the switch, because the reading may start as soon as the page is back.
  const lookElsewhere = async (answer: string) => {
    const read = page.waitForResponse(`**${answer}`)
    await setForeground(page, false)
    await setForeground(page, true)
    await read
    await page.waitForTimeout(200) // until it is drawn
  }
  const like = card(page, lamp).getByRole('button', { name: '点赞' })
  const count = Number(await like.innerText())
  const letLike = await holdCalls(page, givethumbs)
  await like.click()
  // The like is still held, so this list carries the old count. Drawing it must not undo the tap:
  // with 2 before, 3 has to stay.
  await lookElsewhere(pendList.path)
  await expect(like).toHaveText(`${count + 1}`)
  letLike()
  // Nothing is awaited between letLike and this line, so the list that is read after the like
  // can't slip by unnoticed.
  await page.waitForResponse(`**${pendList.path}`)
  await expect(like).toHaveText(`${count + 1}`)

  await card(page, lamp).getByRole('button', { name: '评论' }).click()
  await card(page, '昨天差点踩空').getByRole('button', { name: '高志强的主页' }).click()
  const letFollow = await holdCalls(page, followList)
  await button(page, '关注+').click()
  // The same for a follow: the data of this person, read while the call is held, still say that
  // nobody followed, yet the button must not turn back.
  await lookElsewhere(userData.path)
  await expect(button(page, '取消关注')).toBeVisible()
  letFollow()
  await page.waitForResponse(`**${userData.path}`)
  await expect(button(page, '取消关注')).toBeVisible()

  // The user follows by now, so there is at least one follower; a count of 0 would be a page that
  // hasn't caught up.
  await expect(page.getByText('粉丝：')).toHaveText(/粉丝：[1-9]/)
  // Three characters stand before the number: 粉丝：12 gives 12.
  const followers = Number((await page.getByText('粉丝：').innerText()).slice(3))
  // The answer to unfollowing is lost, and still the count must go down by one and the button
  // offer to follow again.
  await loseAnswer(page, followList)
  await button(page, '取消关注').click()
  await expect(page.getByText('粉丝：')).toHaveText(`粉丝：${followers - 1}`)
  await expect(button(page, '关注+')).toBeVisible()
})

test('an answer that got lost is still there to be sent again, and has no say in the next one', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  await card(page, lamp).getByRole('button', { name: '评论' }).click()
  let cut = () => {}
  const isCut = new Promise<void>((resolve) => (cut = resolve))
  // Keeps the first answer under way until cut is called, then breaks it off. The answer to the
  // other comment, sent later, goes through untouched.
  await page.route(`**${commentData.path}`, async (route) => (await isCut, route.abort()), { times: 1 })
  const words = page.getByPlaceholder('请输入回复内容')
  await card(page, '昨天差点踩空').getByRole('button', { name: '回复' }).click()
  await words.fill('今天下午就去换灯')
  await button(page, '发送').click()
  // A tap beside the sheet would close it, but while the words are being sent the user must be
  // told to wait.
  await page.mouse.click(200, 100) // beside the sheet
  await expect(page.getByText('正在提交，请稍候')).toBeVisible()
  // What is asked about the comment waits there for the user, who has looked at a notification.
  await page.evaluate(() => (location.hash = '#/pages/repair/listIndex'))
  await expect(words).toBeHidden()
  // The failure is awaited from before the cut, so that it can't be missed.
  const isLost = page.waitForEvent('requestfailed')
  cut()
  await isLost
  // The message is hidden anyway at first, so the check after it needs this pause to notice one
  // that appears on the wrong page.
  await page.waitForTimeout(300)
  await expect(page.getByText('网络中断')).toBeHidden()
  await page.goBack()
  await expect(page.getByText('网络中断')).toBeVisible()
  await button(page, '确定').click()
  // After the failure the sheet is still open with its words, ready to be sent again.
  await expect(words).toHaveValue('今天下午就去换灯')

  await expect(page.getByText('网络中断')).toBeHidden()
  // With nothing under way any more, the same tap now closes the sheet, and the next answer starts
  // from another comment.
  await page.mouse.click(200, 100)
  await card(page, '最好换成声控的').getByRole('button', { name: '回复' }).click()
  await words.fill('已经订了')
  await button(page, '发送').click()
  await expect(page.getByText('发送成功')).toBeVisible()
})

/** All tasks that are open wait for an answer, as on a busy morning. */
const letAllWait = (page: Page) =>
  page.route(`**${pendList.path}`, async (route) => {
    const response = await route.fetch()
    // Works on the text of the answer and needs it without a space after the colon:
    // "problem_status":5 becomes "problem_status":3. The server's own record of the tasks isn't
    // touched.
    await route.fulfill({ response, body: (await response.text()).replace(/"problem_status":[45]/g, '"problem_status":3') })
  })

test('a tap reaches no task that has only just come under the finger', async ({ page }) => {
  await letAllWait(page)
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  await card(page, lamp).waitFor()
  // Of several matching routes the one set last is asked first, so this takes over from letAllWait
  // for the next reading. It puts a new task on top and thereby pushes the others down.
  await page.route(`**${pendList.path}`, async (route) => {
    const response = await route.fetch()
    const { data, ...rest } = await response.json()
    const [first] = data.datalist
    // Copied from the first row so that it has all fields a row needs; its id, remarks and status
    // are its own.
    const added = { ...first, record_id: 9000, photo_remarks: '地下室积水', problem_status: 3 }
    await route.fulfill({ json: { ...rest, data: { ...data, datalist: [added, ...data.datalist] } } })
  })
  const decisions: unknown[] = []
  // Answers by itself, so no order reaches the server, and notes the ids in the order in which
  // they were sent.
  await page.route(`**${confirmOrder.path}`, (route) => {
    decisions.push(route.request().postDataJSON().id)
    return route.fulfill({ json: { code: 0, data: {} } })
  })
  // By hand it would come too late on a busy machine.
  const tapped = page.evaluate(async () => {
    // Looks once per frame for the new row and taps in the same go, before any time has passed for
    // the user to see what moved.
    while (!document.body.textContent.includes('地下室积水')) await new Promise(requestAnimationFrame)
    dispatchEvent(new PointerEvent('pointerdown', { pointerType: 'touch' }))
    const accept = [...document.querySelectorAll('button')].filter((button) => button.textContent.includes('同意接单'))
    // The second of the buttons for accepting, which belongs to a task that the new one has just
    // pushed down.
    accept[1]!.click()
  })
  // Brings about the reading that adds the row, while the loop in the page is already watching for
  // it.
  await setForeground(page, false)
  await setForeground(page, true)
  await tapped
  // After this pause a tap has to count again.
  await page.waitForTimeout(600)
  await card(page, '地下室积水').getByRole('button', { name: '同意接单' }).tap()
  // Had the early tap been taken, its id would stand before 9000 and the list could never match.
  await expect.poll(() => decisions).toEqual([9000])
})

test('words for one task or comment stand in no other dialog', async ({ page }) => {
  await letAllWait(page)
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  const reason = page.getByPlaceholder('请说明理由')
  const refuse = (text: string) => card(page, text).getByRole('button', { name: '拒绝接单' }).click()
  const close = () => page.getByRole('button', { name: '取消' }).click()
  await refuse(lamp)
  await reason.fill('灯具没货')
  await close()
  // The reason for the same task is still there when its dialog opens again, while the dialog for
  // the lift must start empty.
  await refuse(lamp)
  await expect(reason).toHaveValue('灯具没货')
  await close()
  await refuse('电梯')
  await expect(reason).toHaveValue('')
  await close()

  await card(page, lamp).getByRole('button', { name: '评论' }).click()
  const words = page.getByPlaceholder('请输入回复内容')
  const answer = (text: string) => card(page, text).getByRole('button', { name: '回复' }).click()
  await answer('昨天差点踩空')
  await words.fill('今天下午就去换灯')
  // Going back closes the sheet with words unsent, which must not turn up in the answer to another
  // comment.
  await page.goBack()
  await answer('最好换成声控的')
  await expect(words).toHaveValue('')
})

test('a list of likers shows whom the user follows, even if the answer got lost', async ({ page }) => {
  await logIn(page, 'repairer')
  const open = () => openScreen(page, pageUrl('pages/withyou/item', { item: { id: 301, click_fabulous_count: 4 } }))
  await open()
  await loseAnswer(page, followList)
  await button(page, '关注').first().click()
  await expect(button(page, '取消关注')).toHaveCount(1)
  // Opened again, the list has to show the follow although its answer never came.
  await open()
  await expect(button(page, '取消关注')).toHaveCount(1)

  // A notification leads to the page of another one, whom the user follows there.
  await button(page, '关注').first().waitFor()
  // Takes the id from the first row that still offers to follow, so that it is a person other than
  // the one followed above.
  const id = await page
    .locator('.person-row')
    .filter({ has: button(page, '关注') })
    .first()
    .locator('p')
    .innerText()
  // The function runs in the browser and can't see variables of the test, so the address is passed
  // in as an argument.
  await page.evaluate((url) => (location.hash = `#/${url}`), pageUrl('pages/withyou/focus', { item: { user_id: id } }))
  await button(page, '关注+').click()
  await expect(button(page, '取消关注')).toBeVisible()
  await page.goBack()
  // The list wasn't opened anew this time; going back to it must show the follow made on the other
  // page as well.
  await expect(button(page, '取消关注')).toHaveCount(2)
})

test('comments are counted as they stand, even if the list below couldn’t be read since', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  const open = () => card(page, lamp).getByRole('button', { name: '评论' }).click()
  await open()
  await expect(page.getByText('评论人数：4条')).toBeVisible()
  await card(page, '昨天差点踩空').getByRole('button', { name: '回复' }).click()
  await page.getByPlaceholder('请输入回复内容').fill('今天下午就去换灯')
  // From here the list of tasks can't be read, so it keeps the count from before the answer. The
  // comments, opened again from that list, must still say 5.
  await page.route(`**${pendList.path}`, (route) => route.abort())
  await button(page, '发送').click()
  await expect(page.getByText('评论人数：5条')).toBeVisible()
  await page.mouse.click(200, 100) // beside the sheet
  await expect(button(page, '发送')).toBeHidden()
  await page.goBack()
  await open()
  await expect(page.getByText('评论人数：5条')).toBeVisible()
})

test('a task that its reporter takes back while it is being completed is said to be gone', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  await card(page, '减速带').getByRole('button', { name: '完成' }).click()
  await page.getByPlaceholder('请输入完成内容').fill('已拧紧。')
  // An empty list, as it would be after the task was taken back; coming to the foreground makes
  // the form learn of it.
  await page.route(`**${pendList.path}`, (route) => route.fulfill({ json: { code: 0, data: { datalist: [], isEndPage: true } } }))
  await setForeground(page, false)
  await setForeground(page, true)
  await expect(page.getByText('该记录已被处理或撤回')).toBeVisible()
  await button(page, '返回上一页').click()
  await expect(page.getByText('--暂无公区待处理信息--')).toBeVisible()
})

test('who fills in the form of a task that was completed elsewhere hears of it, and finds no form the next time', async ({
  page,
}) => {
  await logIn(page, 'repairer')
  const otherPhone = await colleague(page, 'repairer')
  const words = (phone: Page) => phone.getByPlaceholder('请输入完成内容')
  // Both phones have the form open and filled in before either sends it, which is what makes the
  // second one outdated.
  for (const phone of [page, otherPhone]) {
    await openScreen(phone, pending)
    await card(phone, '减速带').getByRole('button', { name: '完成' }).click()
    await words(phone).fill('已拧紧。')
  }
  await button(otherPhone, '确认已完成').click()
  // Nothing is tapped on this page in between: it must find out by itself, and keep what was
  // typed.
  await expect(page.getByText('状态已有变化，刚才的操作无法继续')).toBeVisible()
  await expect(words(page)).toHaveValue('已拧紧。')
  // A changed address opens the page afresh, and now that the task is completed there is no form
  // to fill in.
  await page.evaluate(() => (location.hash += '&again'))
  await expect(page.getByText('该记录已被处理或撤回')).toBeVisible()
})

/** Completes a task, the answer to which gets lost together with the network. */
async function finishCutOff(page: Page) {
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  await card(page, '减速带').getByRole('button', { name: '完成' }).click()
  await page.getByPlaceholder('请输入完成内容').fill('已拧紧。')
  // Set once the form is open, as the form itself still needs the network. The tests that call
  // this function go on with the page offline and the outcome unknown.
  await loseNetwork(page, eddData)
  await button(page, '确认已完成').click()
  await expect(page.getByText('网络错误')).toBeVisible()
}

test('a task finished just before the network went closes its form, and shows as done', async ({ page, context }) => {
  await finishCutOff(page)
  await context.setOffline(false)
  // No second tap is made: once online, the page must find out that the task was completed and
  // leave the form.
  await expect(card(page, '减速带').getByText('已完成')).toBeVisible()
})

test('who has corrected the form since hears that the earlier version counts', async ({ page, context }) => {
  await finishCutOff(page)
  // Changed while offline, after 已拧紧 had been sent. The form may not close as if these words had
  // been accepted, and must keep them after the message.
  await page.getByPlaceholder('请输入完成内容').fill('已更换。')
  await context.setOffline(false)
  await expect(page.getByText('之后填写的内容没有提交')).toBeVisible()
  await button(page, '确定').click()
  await expect(page.getByPlaceholder('请输入完成内容')).toHaveValue('已更换。')
})

test('a reason corrected after the refusal has got through is said not to count', async ({ page, context }) => {
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  await card(page, lamp).getByRole('button', { name: '拒绝接单' }).click()
  const reason = page.getByPlaceholder('请说明理由')
  await reason.fill('今天在外培训')
  await loseNetwork(page, confirmOrder)
  await button(page, '确定').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await reason.fill('没有合适的灯具')
  await context.setOffline(false)
  await expect(page.getByText('之后填写的内容没有提交')).toBeVisible()
  // The dialog for the reason has a 确定 of its own, so the one that belongs to the message has to
  // be asked for separately.
  await sheetButton(page, '确定').click()
  await expect(reason).toBeHidden()
  await expect(card(page, lamp)).toHaveCount(0)
})

test('a refusal that never arrived can be corrected and sent, however far down the task stands', async ({ page, context }) => {
  // Six pages come before the tasks that there are.
  await page.route(`**${pendList.path}`, async (route) => {
    const query = route.request().postDataJSON()
    // The number of invented pages before the one asked for, at most 6. Pages 1 to 6 are copies of
    // the server's first page; page 7 gives 6 and fetches page 1 as it is, page 8 fetches page 2.
    const earlier = Math.min(query.pageIndex - 1, 6)
    const response = await route.fetch({ postData: { ...query, pageIndex: query.pageIndex - earlier } })
    const answer = await response.json()
    if (earlier < 6) {
      // The copies need ids of their own, such as 2-0 for the first row of page 2, and other
      // remarks, so that the lamp is found no earlier than page 7.
      const copies = answer.data.datalist.map((row: object, index: number) => ({
        ...row,
        record_id: `${query.pageIndex}-${index}`,
        photo_remarks: '路灯不亮',
      }))
      // Saying that more pages follow keeps the list loading, even where the server's first page
      // was its last.
      answer.data = { datalist: copies, isEndPage: false }
    }
    await route.fulfill({ response, json: answer })
  })
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  // Scrolls to the last row again and again until the lamp's card has loaded. The short timeout
  // lets the next scroll follow soon.
  await expect(async () => {
    await page.getByRole('article').last().scrollIntoViewIfNeeded()
    await expect(card(page, lamp)).toBeVisible({ timeout: 300 })
  }).toPass()
  await card(page, lamp).getByRole('button', { name: '拒绝接单' }).click()
  const reason = page.getByPlaceholder('请说明理由')
  await reason.fill('今天在外培训')
  // The network goes before the call is broken off, so the page is offline when it hears of the
  // failure. The refusal never reaches the server.
  await page.route(`**${confirmOrder.path}`, async (route) => (await context.setOffline(true), route.abort()), { times: 1 })
  await button(page, '确定').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await reason.fill('没有合适的灯具')

  await context.setOffline(false)
  // Catches the first order sent from now on, which must hold the corrected reason and not the one
  // that failed.
  const sent = page.waitForRequest(`**${confirmOrder.path}`)
  // Until all pages have been searched, a tap is only told to wait.
  await expect(async () => {
    await button(page, '确定').click()
    await expect(reason).toBeHidden({ timeout: 1000 })
  }).toPass()
  expect((await sent).postDataJSON()).toMatchObject({ refused_content: '没有合适的灯具' })
})

test('a refusal that turns out to have got through leaves the dialog for another task alone', async ({ page, context }) => {
  await letAllWait(page)
  await logIn(page, 'repairer')
  await openScreen(page, pending)
  const reason = page.getByPlaceholder('请说明理由')
  const refuse = async (text: string) => {
    await card(page, text).getByRole('button', { name: '拒绝接单' }).click()
    await reason.fill('没有配件')
    await button(page, '确定').click()
  }
  await loseNetwork(page, confirmOrder)
  await refuse(lamp)
  await expect(page.getByText('网络错误')).toBeVisible()
  await button(page, '取消').click()
  await refuse('电梯')
  // While it is unknown whether the first refusal got through, a second one must not be sent; its
  // dialog stays open.
  await expect(page.getByText('暂时无法确认上次操作的结果')).toBeVisible()
  await context.setOffline(false)
  await expect(card(page, lamp)).toHaveCount(0)
  const sent = page.waitForRequest(`**${confirmOrder.path}`)
  // That the button can still be tapped shows that settling the first refusal closed just its own
  // matter. Both reasons read the same, so it isn't the words that tell the dialogs apart.
  await button(page, '确定').click()
  expect((await sent).postDataJSON()).toMatchObject({ refused_content: '没有配件' })
})
