/*
 * Drives the repair forms in a browser as a member of staff who files for an owner, and checks
 * what the owner fields, the messages and the lists of repairs then show. The tests hold back,
 * lose or replace answers of the calls for rooms, owners and debts to see what becomes of typed
 * and looked-up values. Such an interception has to stand before the step that sends the call, and
 * a wait for an answer has to begin before that answer is let go. The two locators at the top are
 * shared by the tests; each test logs in for itself.
 */
import type { Page } from '@playwright/test'
import { roomAt } from '../../sample/estates'
import { projectName } from '../../src/api/chargeApi'
import { addRepair } from '../../src/api/eventApi'
import { getRoomOwnerall } from '../../src/api/organizationApi'
import { getOwnerInfo, getProperty } from '../../src/api/repairApi'
import {
  button,
  choosePhotos,
  colleague,
  compose,
  expect,
  field,
  holdCalls,
  logIn,
  loseAnswer,
  openScreen,
  photo,
  pick,
  test,
} from '../fixtures'

const owner = (page: Page) => page.getByPlaceholder('报修人姓名')
const phone = (page: Page) => page.getByPlaceholder('报修人电话')

test('a repair filed for an owner reaches customer service, once', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/repair/replaceRepair')
  await button(page, '代业主报修').click()
  await pick(page, '报修位置：', '二期', '5号楼', '302')
  // The masked form has eleven characters: 13 and a digit, four asterisks, four digits, as in
  // 138****1234. Waiting for it also makes sure that the owner has been looked up before the form
  // is filled further.
  await expect(phone(page)).toHaveValue(/^13\d\*{4}\d{4}$/)
  await pick(page, '报修类型', '门窗维修')
  // Two minutes before noon the afternoon slot is picked, and at 12:01 the picker is confirmed
  // without naming a slot. The filed repair must still say 13:00 to 18:00, so a shorter list of
  // slots may not shift the choice.
  await page.clock.setSystemTime('2030-05-06T11:58:00')
  await pick(page, '预约维修时间：', '13:00~18:00')
  await page.clock.setSystemTime('2030-05-06T12:01:00')
  await pick(page, '预约维修时间：') // The slot of the morning has gone.
  await page.getByPlaceholder('为了提供更好的服务').fill('阳台门把手松动。')
  await page.getByText('上传待维修照片').click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()
  // One minute after the chosen slot has ended, filing must be refused. The clock then goes back
  // to 12:02, so that the same form can be sent without picking a time again.
  await page.clock.setSystemTime('2030-05-06T18:01:00')
  await button(page, '确认报修').click()
  await expect(page.getByText('该时间已不能预约，请重新选择!')).toBeVisible()
  await page.clock.setSystemTime('2030-05-06T12:02:00')
  // With the answer lost, the form can't tell from it whether the repair was stored, and the
  // double click adds a second tap. Either could file a duplicate, which the count in the
  // manager's list would show as 2.
  await loseAnswer(page, addRepair)
  await button(page, '确认报修').dblclick()
  await button(page, '查看记录').click()

  // This list writes the room without separators, the manager's list below with hyphens, hence the
  // two filters. The visible option leaves out matches that are in the document but hidden.
  const filed = page.getByRole('article').filter({ hasText: '二期5号楼1单元302室', visible: true })
  await expect(filed).toContainText('客服待接单')
  await filed.click()
  await expect(page.getByText('阳台门把手松动。')).toBeVisible()
  await expect(page.getByText(/13:00:00~ 18:00:00/)).toBeVisible()
  // A visibility check fails when its locator matches several elements, so last() settles on one
  // picture of that name.
  await expect(page.getByAltText('图片1').last()).toBeVisible()

  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/repair/index')
  const order = manager.getByRole('article').filter({ hasText: '二期-5号楼-1单元-302' })
  // Waits for the list to load and rules out a second copy of the repair in one step; the click
  // after it also needs a single match.
  await expect(order).toHaveCount(1)
  await order.click()
  await expect(manager.getByText('阳台门把手松动。')).toBeVisible()
  await expect(manager.getByAltText('图片1')).toBeVisible()
})

test('a repair for the room that the form begins with is only filed once that is confirmed', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/lostarticle/increasewarranty')
  await expect(page.getByText('一期 - 1号楼 - 1单元 - 101')).toBeVisible()
  await phone(page).fill('13900001111')
  await pick(page, '报修类型', '门窗维修')
  await pick(page, '预约维修时间：')
  // The words speak of building 5 while the form stands at building 1, a case in which the
  // question about the room lets the user notice the mistake.
  await page.getByPlaceholder('为了提供更好的服务').fill('水管爆了，在5栋')
  let filed = 0
  // Listens from before the first tap, so that no filing goes uncounted. The counter goes up just
  // for addresses that end in the path of addRepair.
  page.on('request', (request) => request.url().endsWith(addRepair.path) && filed++)
  await button(page, '确认报修').click()
  await expect(page.getByText('报修位置：阳光花园 一期-1号楼-1单元-101？')).toBeVisible()
  await button(page, '取消').click()
  expect(filed).toBe(0)
  await button(page, '确认报修').click()
  await button(page, '确定').click()
  await expect(page.getByText('保存成功')).toBeVisible()
  // A plain expect doesn't retry, so the message of success is awaited first. A call that the
  // cancelled question had sent late would make this 2.
  expect(filed).toBe(1)
})

test('another room or project leaves nothing of the former owner', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/lostarticle/increasewarranty')
  // Fits the room line whatever the estate, phase or unit, so the same locator serves before and
  // after the change of project.
  const room = page.getByText(/ - \d+号楼 - /)
  await pick(page, '报修位置：', '2单元', '401')
  await expect(page.getByText('该业主存在未支付订单')).toBeVisible()
  await expect(phone(page)).toHaveValue(/./)
  // Read after the field is known to hold something; inputValue doesn't wait for a value and could
  // return the empty string.
  const number = await phone(page).inputValue()
  // Focus empties the field for typing, and leaving it with nothing typed must bring the masked
  // number back.
  await phone(page).focus()
  await expect(phone(page)).toHaveValue('')
  await owner(page).focus()
  await expect(phone(page)).toHaveValue(number)

  // Tapping another building and then cancelling must leave the room at 401 in building 1.
  await field(page, '报修位置：').click()
  await button(page, '2号楼').click()
  await button(page, '取消').click()
  await expect(room).toHaveText('一期 - 1号楼 - 2单元 - 401')

  // What there is to know of the next room comes only after another project has been chosen.
  let answerLate = () => {}
  // The promise runs its function at once, so answerLate is already the resolver when the route
  // below is set. Both lookups wait on the same promise and go on together.
  const late = new Promise<void>((resolve) => (answerLate = resolve))
  await page.route(/getOwnerInfoByRoomId|getProperty/, async (route) => (await late, route.continue()))
  await pick(page, '报修位置：', '402')
  // The fields must be empty while the answers for 402 are still held, not just once they arrive.
  await expect(owner(page)).toHaveValue('')
  await expect(phone(page)).toHaveValue('')
  await page.getByText('当前项目：').click()
  await page.getByText('翠湖苑').click()
  await expect(room).toHaveText('南区 - 1号楼 - 1单元 - 101')
  // Both waits start before the answers are let go, or a quick answer could pass unseen.
  const answers = [page.waitForResponse(/getOwnerInfoByRoomId/), page.waitForResponse(/getProperty/)]
  answerLate()
  for (const answer of answers) await (await answer).finished()
  // The field is empty already, so the next check would pass at once. Waiting for the whole
  // answers and then for a frame gives a late owner the chance to show up wrongly.
  await page.evaluate(() => new Promise(requestAnimationFrame))
  await expect(owner(page)).toHaveValue('')
  await button(page, '确认报修').click()
  await expect(page.getByText('报修人电话不能为空!')).toBeVisible()
})

test('an owner’s number is shown for a reason', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/repair/replaceRepair')
  await expect(page.getByText('---我是有底线---')).toBeVisible() // though there is nothing to scroll
  await page.getByText('已缴').click()
  // The full number comes from the sample data, so the test follows it if the sample changes.
  const number = page.getByText(roomAt(101, '二期-5号楼-2单元-301').owner.tel)
  await button(page, '点击查看电话').click()
  // Closing the question without a reason must reveal nothing; the number appears after a reason
  // has been given.
  await button(page, '关闭').click()
  await expect(number).toBeHidden()
  await button(page, '点击查看电话').click()
  await page.getByPlaceholder('请说明查看电话原因').fill('与业主确认上门时间')
  await button(page, '确认查看').click()
  await expect(number).toBeVisible()
})

test('once the owner has paid, the next repair can be filed', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/lostarticle/increasewarranty')
  await expect(page.getByText('当前项目：')).toBeVisible()
  const debt = page.getByText('该业主存在未支付订单')
  await pick(page, '报修位置：', '2单元', '401')
  await expect(debt).toBeVisible()
  // The message goes by itself. Unless that is awaited, the check after the next tap could be met
  // by this first message.
  await expect(debt).toBeHidden()
  await button(page, '确认报修').click()
  await expect(debt).toBeVisible()
  // From here on the lookup says that nothing is owed. The form gets past the debt just if it asks
  // again when filing, instead of relying on what it learnt when the room was picked.
  await page.route(`**${getProperty.path}`, (route) => route.fulfill({ json: { code: 0, data: true } }))
  await button(page, '确认报修').click()
  // No type of repair was chosen, so this complaint shows that the check for debts has been
  // passed.
  await expect(page.getByText('请选择报修类型!')).toBeVisible()
})

test('a tap on the room waits for the rooms, and the owner comes once there is a network again', async ({ page, context }) => {
  // Held from before the login, so the rooms can't have come by the time their row is tapped. The
  // picker has to open by itself after letGo.
  const letGo = await holdCalls(page, getRoomOwnerall)
  await logIn(page)
  await openScreen(page, 'pages/lostarticle/increasewarranty')
  await expect(page.getByText('当前项目：')).toBeVisible()
  await page.getByText('报修位置：', { exact: true }).click()
  letGo()
  await button(page, '402').click()
  // The network goes before the room is confirmed, so the lookup of the owner fails. Nothing is
  // tapped after it returns: the form must repeat the lookup unasked.
  await context.setOffline(true)
  await button(page, '确认').click()
  await expect(page.getByText('网络错误')).toBeVisible()
  await context.setOffline(false)
  await expect(phone(page)).toHaveValue(/./)
})

test('an owner’s masked number doesn’t come under the fingers of who types another', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/lostarticle/increasewarranty')
  const letGo = await holdCalls(page, getOwnerInfo)
  await expect(page.getByText('当前项目：')).toBeVisible()
  await pick(page, '报修位置：', '402')
  await phone(page).focus()
  const answer = page.waitForResponse(`**${getOwnerInfo.path}`)
  letGo()
  await answer
  // The name shows that the answer has been drawn, which gives the check of the still empty phone
  // field its meaning.
  await expect(owner(page)).toHaveValue(/./)
  await expect(phone(page)).toHaveValue('')
  await phone(page).blur()
  await expect(phone(page)).toHaveValue(/^1\d\d\*{4}\d{4}$/)
  await phone(page).focus()
  // Types key by key into the focused field. Had the masked number been put there meanwhile, the
  // digits would be added to it.
  await phone(page).pressSequentially('13900001111')
  await phone(page).blur()
  await expect(phone(page)).toHaveValue('13900001111')
  await pick(page, '报修位置：') // the same room again
  await expect(button(page, '确认')).toBeHidden()
  await expect(phone(page)).toHaveValue('13900001111')
})

test('an owner’s name doesn’t come under the fingers of who composes another', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/lostarticle/increasewarranty')
  await expect(page.getByText('一期 - 1号楼 - 1单元 - 101')).toBeVisible()
  const letGo = await holdCalls(page, getOwnerInfo)
  await pick(page, '报修位置：', '402')
  await compose(owner(page), '王女士', async () => {
    // The answer is let go in the middle of the composition, and the phone number filling in
    // proves that it has arrived before the composition ends.
    letGo()
    await expect(phone(page)).toHaveValue(/./)
  })
  await expect(owner(page)).toHaveValue('王女士')
  await phone(page).focus()
  await expect(owner(page)).toHaveValue('王女士')

  // Once another room is chosen, the typed name gives way to that owner's, which is shown with
  // asterisks.
  await pick(page, '报修位置：', '401')
  await expect(owner(page)).toHaveValue(/\*/)
})

test('a caller typed in stays when the projects come late, and when the first room is chosen', async ({ page }) => {
  await logIn(page)
  const letGo = await holdCalls(page, projectName)
  await openScreen(page, 'pages/lostarticle/increasewarranty')
  const typeCaller = async () => {
    await owner(page).fill('王女士')
    await phone(page).fill('13900001111')
  }
  await typeCaller()
  letGo()
  await expect(page.getByText('一期 - 1号楼 - 1单元 - 101')).toBeVisible()
  const isKept = async () => {
    await expect(owner(page)).toHaveValue('王女士')
    await expect(phone(page)).toHaveValue('13900001111')
  }
  await isKept()
  // Without arguments it confirms the room that already stands in the picker. The wait for the
  // owner's answer starts before the pick, so the checks after it don't run too early.
  const chooseRoom = async (...room: string[]) => {
    const answer = page.waitForResponse(`**${getOwnerInfo.path}`)
    await pick(page, '报修位置：', ...room)
    await answer
    await page.waitForTimeout(200) // until it is drawn
  }
  await chooseRoom() // the one that the form begins with
  await isKept()

  await openScreen(page, 'pages/lostarticle/increasewarranty')
  await expect(page.getByText('一期 - 1号楼 - 1单元 - 101')).toBeVisible()
  await typeCaller()
  await chooseRoom('402')
  await isKept()
  // The first choice of a room keeps the typed caller; this second one must replace both fields
  // with the masked data of the new owner.
  await chooseRoom('401')
  await expect(owner(page)).toHaveValue(/\*/)
  await expect(phone(page)).toHaveValue(/\*{4}/)
})
