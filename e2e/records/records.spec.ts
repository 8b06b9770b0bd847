/*
 * Tests the filing of work records and the reports that grow out of them, which superiors read,
 * instruct and discuss with the author. The first half fills in the form for new work, where room,
 * owner, vehicle and project depend on each other and answers may come late. The second half
 * follows a report between caretaker and manager, with drafts, unread marks and replies in turn.
 * Again and again a call is held, refused or lost at a chosen moment, and the tests check that
 * nothing typed disappears and nothing is sent twice. Listeners are registered before the action
 * whose request or answer they wait for.
 */
import type { Page } from '@playwright/test'
import { getdetailsData, getorganizationData, getRoomOwner } from '../../src/api/organizationApi'
import { getCorporateLevel } from '../../src/api/rankingApi'
import { checkMessage, deleteRedDot, handlereply, redDetails, reply, selectWorkReport, written } from '../../src/api/workflowApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  compose,
  expect,
  field,
  holdCalls,
  logIn,
  loseAnswer,
  loseCall,
  openScreen,
  photo,
  pick,
  refuseCall,
  sheetButton,
  tab,
  test,
} from '../fixtures'
import { describeWork } from './pieces'

/**
 * Answers a yes-or-no question within its own field, since several fields offer the same 是 and 否.
 */
const answer = (page: Page, question: string, choice: '是' | '否') =>
  field(page, question).getByRole('radio', { name: choice }).click()

test('work in a flat is recorded with its masked owner, and superiors find it', async ({ page: caretaker }) => {
  await logIn(caretaker, 'caretaker')
  const manager = await colleague(caretaker, 'manager')
  await openScreen(caretaker, 'pages/organization/indexOrganization')
  await button(caretaker, '新增工作记录').click()
  // The project comes as a default, and the rooms offered below belong to it.
  await expect(field(caretaker, '所属单位')).toContainText('阳光花园')
  await describeWork(caretaker, '更换厨房水龙头')
  await pick(caretaker, '被服务类型', '业主')
  await pick(caretaker, '区号', '一期')
  await pick(caretaker, '楼号', '1号楼')
  await pick(caretaker, '单元号', '1单元')
  const save = button(caretaker, '确认新增工作记录')
  // The room is still missing, so saving has to stop with a hint.
  await save.click()
  await expect(caretaker.getByText('请选择门牌号').last()).toBeVisible()
  await pick(caretaker, '门牌号', '201')
  await expect(caretaker.getByPlaceholder('请输入被服务人姓名')).toHaveValue(/\*/)
  // The number arrives masked, with three digits, four stars and four digits, as in 139****0086.
  await expect(caretaker.getByPlaceholder('请输入被服务人电话')).toHaveValue(/^\d{3}\*{4}\d{4}$/)

  // Of two owners, one is chosen.
  await pick(caretaker, '门牌号', '101')
  await caretaker.getByRole('radio', { name: '欧阳海燕' }).click()
  await button(caretaker, '确定').click()
  // The list offers the full name 欧阳海燕, while the field receives it with the third character
  // masked.
  await expect(caretaker.getByPlaceholder('请输入被服务人姓名')).toHaveValue('欧阳*燕')

  // Neither the camera nor a refusal costs what was entered.
  await caretaker.getByRole('button', { name: '上传图片' }).click()
  await choosePhotos(caretaker, photo)
  await expect(field(caretaker, '工作公示')).toBeVisible()
  // The refusal is set for the next attempt to save, after which the form must still hold its
  // contents.
  await refuseCall(caretaker, getorganizationData)
  await save.click()
  await expect(caretaker.getByText('系统繁忙')).toBeVisible()
  await expect(caretaker.getByPlaceholder('请输入工作名称')).toHaveValue('更换厨房水龙头')
  // This time the record is stored and just its answer is lost. The app leads to the records,
  // where a count of 1 shows that it wasn't created twice.
  await loseAnswer(caretaker, getorganizationData)
  await save.click()
  await button(caretaker, '查看记录').click()
  await expect(card(caretaker, '更换厨房水龙头')).toHaveCount(1)

  // The record itself may only know when it was made.
  await manager.route(`**${getdetailsData.path}`, async (route) => {
    const { data, ...answer } = await (await route.fetch()).json()
    // A key set to undefined is dropped when the answer is turned into JSON, so the phone receives
    // no such field at all.
    await route.fulfill({ json: { ...answer, data: { ...data, record_complete_time: undefined } } })
  })
  await openScreen(manager, 'pages/organization/indexOrganization?type=1')
  await card(manager, '更换厨房水龙头').click()
  await expect(manager.getByText('更换水龙头，试水正常。')).toBeVisible()
  await expect(manager.locator('main', { hasText: '编号：' })).toContainText('完成时间：')
})

test('who lives in a room is asked at every choice of it, and never replaces what the user has typed', async ({ page }) => {
  await logIn(page, 'caretaker')
  await openScreen(page, 'pages/organization/newlyOrganization')
  const name = page.getByPlaceholder('请输入被服务人姓名')
  await pick(page, '被服务类型', '租户')
  // String keys keep the order they are written in, so area, building and unit are picked from the
  // outside in, each before the one that depends on it.
  for (const [level, choice] of Object.entries({ 区号: '一期', 楼号: '1号楼', 单元号: '1单元' })) await pick(page, level, choice)
  // Held so that the owner's name arrives in the middle of typing, when the answer is let go
  // inside the callback below.
  const letGo = await holdCalls(page, getRoomOwner)
  await pick(page, '门牌号', '201')
  await compose(name, '周立军', async () => {
    const answered = page.waitForResponse(`**${getRoomOwner.path}`)
    letGo()
    await answered
    // Gives a late overwrite time to happen. Checked at once, the typed name would pass even if it
    // were replaced a moment later.
    await page.waitForTimeout(300)
  })
  await name.blur()
  await page.waitForTimeout(300)
  await expect(name).toHaveValue('周立军')
  // Choosing the same room again counts as a new choice and fills in its owner, even though a name
  // was typed before.
  await pick(page, '门牌号', '201')
  await expect(name).toHaveValue(/\*/)

  const letGoAgain = await holdCalls(page, getRoomOwner)
  await pick(page, '门牌号', '101')
  // The party changes while the question about the owner is still unanswered. The answer then
  // comes for a choice that no longer applies, and may not open the list of owners.
  await pick(page, '被服务类型', '政府单位')
  const answeredAgain = page.waitForResponse(`**${getRoomOwner.path}`)
  letGoAgain()
  await answeredAgain
  await page.waitForTimeout(300)
  await expect(page.getByText('请选择业主信息')).toBeHidden()
  await pick(page, '被服务类型', '租户')
  await button(page, '返回').click()
  // Room 101 has more than one owner, so this ends in a question and not in a name filled in
  // directly.
  await pick(page, '门牌号', '101')
  await expect(page.getByText('请选择业主信息')).toBeVisible()
  await button(page, '返回').click()

  await loseCall(page, getRoomOwner)
  // Waits for the failure itself, so that the online event below comes after it and not while the
  // call is still running.
  const failed = page.waitForEvent('requestfailed')
  await pick(page, '门牌号', '201')
  await failed
  await page.waitForTimeout(300)
  // Pretends that the network is back. The owner has to be asked for again without another choice
  // of the room.
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(name).toHaveValue(/\*/)
})

test('whoever has turned to their second company files work there', async ({ page }) => {
  await logIn(page, 'caretaker')
  await button(page, '切换公司').click()
  await button(page, '安居乐物业服务有限公司').click()
  await button(page, '我已阅读').click()
  await openScreen(page, 'pages/organization/newlyOrganization')
  // Company and project must both come from the company the user has turned to, not from the one
  // active at login.
  await expect(field(page, '选择公司')).toContainText('总公司')
  await expect(field(page, '所属单位')).toContainText('金桂小区')
})

test('only what the chosen party asks for is sent, and another project empties it', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/organization/newlyOrganization')
  await describeWork(page, '协助验收')
  await pick(page, '工作类型', '绿化')
  await pick(page, '被服务类型', '车辆')
  // Part of the plate in small letters is enough: 6k2 finds 蒙A·6K218.
  await page.getByPlaceholder('请输入车牌号').fill('6k2')
  await button(page, '搜索').click()
  await page.locator('.van-cell').filter({ hasText: '蒙A·6K218' }).click()
  await page.getByPlaceholder('请输入被服务人姓名').fill('周立军')
  await page.getByPlaceholder('请输入被服务人电话').fill('13904710086')

  // Another project takes away the vehicle and the type of work, which were chosen for the one
  // before.
  await pick(page, '所属单位', '翠湖苑')
  await expect(page.getByPlaceholder('请输入车牌号')).toHaveValue('')
  await expect(field(page, '工作类型')).toContainText('请选择类型')
  await pick(page, '工作类型', '保洁')
  // This plate is typed by hand and not picked from the search. The next line changes to a party
  // without a vehicle, so the plate may not be sent either.
  await page.getByPlaceholder('请输入车牌号').fill('蒙A00001')
  await pick(page, '被服务类型', '公区服务')
  await answer(page, '工作汇报', '是')
  const request = page.waitForRequest(`**${getorganizationData.path}`)
  await button(page, '确认新增工作记录').click()
  // Name and phone number were typed for the vehicle's driver, yet they go out as null and the
  // plate as an empty string, because the party chosen last asks for none of them.
  expect((await request).postDataJSON()).toMatchObject({
    record_company: 10,
    record_vehicle_vehiclecode: '',
    record_vehicle_vehiclecode_id: null,
    record_person_name: null,
    record_person_number: null,
    isAddMill: 2,
    record_publicity_is: 0,
    record_publicity_is2: '1',
  })
})

test('a report is read, instructed once and answered in turns, also where answers get lost', async ({ page: caretaker }) => {
  await logIn(caretaker, 'caretaker')
  const manager = await colleague(caretaker, 'manager')
  await openScreen(manager, 'pages/report/reportIndex')
  const count = tab(manager, '直属下级').locator('.van-badge')
  // Kept as a base: with 3 unread reports now, the badge has to show 4 after the new one and 3
  // again once it is instructed.
  const before = Number(await count.innerText())

  await openScreen(caretaker, 'pages/organization/newlyOrganization')
  await describeWork(caretaker, '检查天台门锁')
  await answer(caretaker, '工作汇报', '是')
  await button(caretaker, '确认新增工作记录').click()
  await expect(card(caretaker, '检查天台门锁')).toBeVisible()

  await openScreen(manager, 'pages/report/reportIndex')
  await expect(count).toHaveText(String(before + 1))
  await expect(card(manager, '检查天台门锁')).toHaveClass(/urgent/)
  await card(manager, '检查天台门锁').click()
  await button(manager, '批示').click()
  const send = sheetButton(manager, '批示')
  // Sending without words has to be turned down.
  await send.click()
  await expect(manager.getByText('内容不可为空')).toBeVisible()

  const words = manager.getByPlaceholder('请说输入批示内容')
  await words.fill('钥匙交给监控室保管。')
  await refuseCall(manager, written)
  await send.click()
  await expect(manager.getByText('系统繁忙')).toBeVisible()
  await expect(words).toHaveValue('钥匙交给监控室保管。')
  // A refused instruction doesn't count as reading the report, so the hint about the red dot
  // remains.
  await expect(manager.getByText('需要点击已阅后红点消失')).toBeAttached()
  // The instruction is stored although no answer comes. The app has to find it, close the sheet
  // and show the words once, not twice.
  await loseAnswer(manager, written)
  await send.click()
  await expect(button(manager, '已批示')).toBeVisible()
  await expect(words).toBeHidden()
  await expect(manager.getByText('钥匙交给监控室保管。')).toHaveCount(1)
  await manager.goBack()
  await expect(count).toHaveText(String(before))
  await expect(card(manager, '检查天台门锁')).not.toHaveClass(/urgent/)

  await openScreen(caretaker, 'pages/report/reportIndex?type=2')
  await card(caretaker, '检查天台门锁').click()
  await button(caretaker, '回复').click()
  await button(caretaker, '发送').click()
  await expect(caretaker.getByText('内容不可为空')).toBeVisible()
  await caretaker.getByPlaceholder('请输入回复内容').fill('已交接。')
  await loseAnswer(caretaker, reply)
  await button(caretaker, '发送').click()
  await expect(caretaker.getByPlaceholder('请输入回复内容')).toBeHidden()
  await expect(caretaker.getByText('已交接。')).toHaveCount(1)
  // After a reply it is the other side's turn, so the button is gone until the manager has
  // written.
  await expect(button(caretaker, '回复')).toBeHidden()

  // Runs from within the manager's held-up reply further down. It can find a button to reply with
  // because that reply is stored by then.
  async function answerBack() {
    await openScreen(caretaker, 'pages/report/reportIndex?type=2')
    await card(caretaker, '检查天台门锁').click()
    await button(caretaker, '展开回复消息').click()
    await button(caretaker, '回复').click()
    await caretaker.getByPlaceholder('请输入回复内容').fill('辛苦了。')
    await button(caretaker, '发送').click()
    await expect(caretaker.getByText('辛苦了。')).toBeVisible()
  }

  await openScreen(manager, 'pages/report/reportIndex')
  await expect(card(manager, '检查天台门锁')).toHaveClass(/urgent/)
  // The row loses its red also where the user is back before that is answered.
  const letGo = await holdCalls(manager, handlereply)
  const read = manager.waitForRequest(`**${handlereply.path}`)
  await card(manager, '检查天台门锁').click()
  await read
  // Waits for the list that is read on the way back, which is answered while the marking as read
  // is still held. That list can't know yet that the reply was read, but the row must lose its red
  // even so.
  const listed = manager.waitForResponse(`**${selectWorkReport.path}`)
  await manager.goBack()
  await listed
  letGo()
  await expect(card(manager, '检查天台门锁')).not.toHaveClass(/urgent/)
  await card(manager, '检查天台门锁').click()
  await button(manager, '展开回复消息').click()
  await button(manager, '回复').click()
  await manager.getByPlaceholder('请输入回复内容').fill('收到。')
  // The answer gets lost, and the caretaker has replied before the manager's phone can look again.
  await manager.route(`**${reply.path}`, async (route) => (await route.fetch(), await answerBack(), route.abort()), { times: 1 })
  await button(manager, '发送').click()
  await expect(manager.getByPlaceholder('请输入回复内容')).toBeHidden()
  // The manager's words are no longer the last in the conversation. The app must still recognise
  // them as sent, and show them a single time.
  await expect(manager.getByText('收到。')).toHaveCount(1)
  await expect(manager.getByText('辛苦了。')).toBeVisible()
  // The caretaker has answered, so the turn is the manager's again.
  await expect(button(manager, '回复')).toBeVisible()
})

test('the reports of one person are instructed or marked as read', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/report/reportIndex')
  const count = tab(manager, '直属下级').locator('.van-badge')
  const before = Number(await count.innerText())
  await tab(manager, '按人员查询').click()
  await card(manager, '李伟').click()
  // One report is marked as read and the other is instructed. Each counts as read, so the badge
  // loses 2 in total.
  await card(manager, '修复地库道闸').getByRole('button', { name: '阅读' }).click()
  await expect(card(manager, '修复地库道闸')).toContainText('已阅读')
  await card(manager, '修剪中心花园绿篱').getByRole('button', { name: '批示' }).click()
  await manager.getByPlaceholder('请说输入批示内容').fill('很好。')
  await sheetButton(manager, '批示').click()
  await expect(card(manager, '修剪中心花园绿篱')).toContainText('已阅读')
  await manager.goBack()
  // Going back from the person's reports has to bring the new count, such as 3 where there were 5.
  await expect(count).toHaveText(String(before - 2))
  await expect(card(manager, '李伟')).toContainText('未读汇报：0')
})

test('a draft stays with its report, and an instruction is sent once, although its answer and the network are lost', async ({
  page: manager,
}) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/report/reportIndex')
  await tab(manager, '按人员查询').click()
  await card(manager, '李伟').click()
  const instruct = (title: string) => card(manager, title).getByRole('button', { name: '批示' }).click()
  // Taps a point outside the sheet, which closes it without sending.
  const tapBeside = () => manager.mouse.click(190, 70)
  // Looks at the visible field alone, so that one left over in a closed sheet can't be mistaken
  // for it.
  const words = manager.getByPlaceholder('请说输入批示内容').filter({ visible: true })
  const passesOn = manager.getByRole('radio', { name: '是' }).filter({ visible: true })

  await instruct('修剪中心花园绿篱')
  await words.fill('很好。')
  await passesOn.click()
  await tapBeside()
  await instruct('修复地库道闸')
  // Another report starts with an empty field and nothing ticked, while the first one gets both
  // its words and its tick back when it is opened again.
  await expect(words).toHaveValue('')
  await expect(passesOn).not.toBeChecked()
  await tapBeside()
  await instruct('修剪中心花园绿篱')
  await expect(words).toHaveValue('很好。')
  await expect(passesOn).toBeChecked()

  let sent = 0
  // Counts each request that sends an instruction, to prove at the end that there was one.
  manager.on('request', (request) => void (sent += Number(request.url().endsWith(written.path))))
  // Cuts off the reading as well, so the app can't tell whether the instruction with the lost
  // answer has arrived.
  await manager.route(`**${getdetailsData.path}`, (route) => route.abort())
  await loseAnswer(manager, written)
  await sheetButton(manager, '批示').click()
  await expect(manager.getByText('网络')).toBeVisible()
  // The sheet is closed while this is still open, and the app has to go on finding out by itself.
  await tapBeside()
  await manager.unroute(`**${getdetailsData.path}`)
  // With the details readable again, the stored instruction is found and reported without being
  // sent anew.
  await expect(manager.getByText('批示成功')).toBeVisible()
  await expect(words).toBeHidden()
  expect(sent).toBe(1)
  await instruct('修剪中心花园绿篱')
  // What was sent is no longer a draft, so the sheet opens empty.
  await expect(words).toHaveValue('')
})

test('an instruction that is there isn’t taken for the next one, nor sent twice because something else has failed', async ({
  page: manager,
}) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/report/reportIndex')
  await card(manager, '修复地库道闸').click()
  const words = manager.getByPlaceholder('请说输入批示内容')
  // Screen and sheet both have a button for instructions, so each is looked up within its own
  // part. The pattern below also matches 已批示, the caption after the first instruction.
  const send = manager.locator('.van-popup').getByRole('button', { name: '批示' })
  const open = () => manager.locator('.screen-body footer').getByRole('button', { name: /批示/ }).click()
  let sent = 0
  manager.on('request', (request) => void (sent += Number(request.url().endsWith(written.path))))

  // The red dot has nothing to do with it.
  await loseCall(manager, redDetails)
  await open()
  await words.fill('很好。')
  await send.click()
  await expect(manager.getByText('批示成功')).toBeVisible()
  await expect(manager.getByText('很好。')).toBeVisible()
  await expect(manager.getByText('网络错误')).toBeHidden()
  await expect(words).toHaveValue('')

  // Nor has the reading after the next one.
  await manager.route(`**${checkMessage.path}`, (route) => route.abort())
  await open()
  await words.fill('请拍照。')
  await send.click()
  await expect(words).toBeHidden()
  await expect(manager.getByText('批示成功')).toBeVisible()
  await open()
  await words.fill('请写明费用。')
  // Lets the reading through while the next instruction is being written. The earlier one appears,
  // and the new words stay in the field.
  await manager.unroute(`**${checkMessage.path}`)
  await expect(manager.getByText('请拍照。')).toBeVisible()
  await expect(words).toHaveValue('请写明费用。')
  expect(sent).toBe(2)

  // What has got lost on its way may still arrive.
  await manager.waitForTimeout(1000)
  await loseCall(manager, written)
  await send.click()
  await expect(manager.getByText('网络错误')).toBeVisible()
  await manager.waitForTimeout(1000)
  // After a lost call this tap doesn't send at once, but asks whether to submit again, since the
  // first attempt may have arrived.
  await send.click()
  await button(manager, '再次提交').click()
  await expect(manager.getByText('请写明费用。')).toHaveCount(1)
  await expect(words).toBeHidden()
  // The call that got lost counts as well: 2 from before, 1 lost and 1 sent again make 4.
  expect(sent).toBe(4)
})

test('a report that is marked as read doesn’t close under who has begun to write', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/report/reportIndex')
  await card(manager, '修复地库道闸').click()
  // Holds the marking as read, so that its answer comes when the user is already writing an
  // instruction.
  const letGo = await holdCalls(manager, deleteRedDot)
  await button(manager, '已阅').click()
  await button(manager, '批示').click()
  const words = manager.getByPlaceholder('请说输入批示内容')
  await words.fill('请拍照。')
  const answered = manager.waitForResponse(`**${deleteRedDot.path}`)
  letGo()
  await answered
  // The hint goes away since the report is now read, but the screen and the sheet with the draft
  // have to stay.
  await expect(manager.getByText('需要点击已阅后红点消失')).toBeHidden()
  await expect(words).toHaveValue('请拍照。')
})

test('words that were added after an answer got lost stay', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/report/reportIndex')
  await card(manager, '修复地库道闸').click()
  await button(manager, '批示').click()
  const words = manager.getByPlaceholder('请说输入批示内容')
  await words.fill('很好。')
  // Keeps the app from looking up whether the instruction has arrived, which leaves time to add to
  // it.
  await manager.route(`**${checkMessage.path}`, (route) => route.abort())
  await loseAnswer(manager, written)
  await sheetButton(manager, '批示').click()
  await expect(manager.getByText('网络')).toBeVisible()
  await words.fill('很好。请附上发票。')
  await manager.unroute(`**${checkMessage.path}`)
  // What is found at the back end is the shorter text, so the user is told that the rest wasn't
  // sent.
  await expect(manager.getByText('之后填写的内容没有提交')).toBeVisible()
  await button(manager, '确定').click()
  // The whole text remains, including the part that did arrive.
  await expect(words).toHaveValue('很好。请附上发票。')
})

test('a project that comes late as the default costs nothing of what was typed before', async ({ page }) => {
  await logIn(page, 'caretaker')
  // Holds the call that the default project waits for, so that the form can be filled in before
  // there is one.
  const letGo = await holdCalls(page, getCorporateLevel)
  await openScreen(page, 'pages/organization/newlyOrganization')
  await pick(page, '被服务类型', '车辆')
  await page.getByPlaceholder('请输入车牌号').fill('蒙A00001')
  letGo()
  await expect(field(page, '所属单位')).toContainText('阳光花园')
  // A project chosen by hand empties the plate, as an earlier test expects. One that fills in an
  // empty field by itself may not do so.
  await expect(page.getByPlaceholder('请输入车牌号')).toHaveValue('蒙A00001')
})
