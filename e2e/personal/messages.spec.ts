import { roomAt } from '../../sample/estates'
import { people } from '../../sample/people'
import { deleteOrRevocation, getmessageInfoApi, updateDotMessage } from '../../src/api/chatApi'
import { reportAdd } from '../../src/api/reportApi'
import { setForeground } from '../browser'
import { button, choosePhotos, colleague, expect, logIn, loseCall, openScreen, photo, refuseCall, test } from '../fixtures'

// Two people sign in one after the other.
test.describe.configure({ timeout: 60_000 })

test('colleagues write to each other, and read along at once', async ({ page }) => {
  await logIn(page, 'cashier')
  await page.getByRole('tab', { name: '私信' }).click()
  await page.getByText('员工通讯录').click()
  await button(page, '发消息给王建军').click()
  const text = (of = page) => of.getByPlaceholder('请输入消息')
  const message = (words: string, of = page) => of.locator('.message').filter({ hasText: words })
  await text().fill('3号楼的收据放在前台了')

  await page.context().setOffline(true)
  await button(page, '发送').click()
  await expect(page.getByText('没有连接，消息未发送')).toBeVisible()
  await expect(text()).toHaveValue('3号楼的收据放在前台了')
  await page.context().setOffline(false)
  await expect(async () => {
    await button(page, '发送').click()
    await expect(text()).toHaveValue('', { timeout: 500 })
  }).toPass()

  const other = await colleague(page, 'caretaker')
  await other.getByRole('tab', { name: '私信' }).click()
  const talk = other.getByRole('article').filter({ hasText: '陈静' })
  await expect(talk).toContainText('3号楼的收据放在前台了')
  await text().fill('有两张')
  await button(page, '发送').click()
  await expect(talk).toContainText('有两张')
  await talk.click()
  await text(other).fill('马上去拿')
  await button(other, '发送').click()
  await expect(message('马上去拿')).toBeVisible()

  // What was sent before the last message can be taken back, and only if the back end agrees.
  await page.route(`**${deleteOrRevocation.path}`, (route) => route.fulfill({ json: { code: 1, msg: '已超过撤回时间' } }), {
    times: 1,
  })
  const first = message('3号楼的收据放在前台了')
  await expect(async () => {
    await first.locator('p').click({ button: 'right' }) // The history may just take the message over.
    await page.getByText('撤回', { exact: true }).click({ timeout: 1000 })
  }).toPass()
  await expect(page.getByText('已超过撤回时间')).toBeVisible()
  await expect(first).toBeVisible()
  // Nothing more is sent before the refusal has been followed by a look at the history.
  await expect(async () => {
    await first.locator('p').click({ button: 'right' })
    await page.getByText('撤回', { exact: true }).click()
    await expect(first).toBeHidden({ timeout: 1000 })
  }).toPass()
  await expect(message('有两张')).toBeVisible()
})

test('a message that a dead connection has swallowed comes back into the field, wherever the user has been', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '私信' }).click()
  const open = () => page.getByRole('article').filter({ hasText: '李伟' }).click()
  const text = page.getByPlaceholder('请输入消息')
  await open()

  async function sendInVain(words: string, closes = false) {
    await text.fill(words)
    await page.evaluate((closes) => {
      const { send } = WebSocket.prototype
      WebSocket.prototype.send = function () {
        WebSocket.prototype.send = send
        if (closes) this.close()
      }
    }, closes)
    await button(page, '发送').click()
    await expect(page.locator('.message').filter({ hasText: words })).toBeVisible()
  }
  async function expectBack(words: string) {
    await expect(text).toHaveValue(words, { timeout: 10_000 })
    await expect(page.getByText('消息没有送达，请重新发送')).toBeVisible()
    await expect(page.locator('.message').filter({ hasText: words })).toBeHidden()
  }

  await sendInVain('灯换好了吗？', true)
  await expectBack('灯换好了吗？')

  await sendInVain('我在2单元')
  await setForeground(page, false)
  await setForeground(page, true)
  await expectBack('我在2单元')

  await sendInVain('梯子带了吗？')
  await page.locator('.van-nav-bar__left').click()
  await open()
  await expectBack('梯子带了吗？')
  await button(page, '发送').click()
  await page.locator('.van-nav-bar__left').click()
  await expect(page.getByRole('article').filter({ hasText: '李伟' })).toContainText('梯子带了吗？')
})

test('what was read loses its mark, also if the network loses the call', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '私信' }).click()
  const talk = page.getByRole('article').filter({ hasText: '欧阳慕晴' })
  await expect(talk.locator('.van-badge')).toHaveText('1')
  const onTab = page.getByRole('tab', { name: '私信' }).locator('.van-badge')
  await expect(onTab).toHaveText('3')
  await loseCall(page, updateDotMessage)
  await talk.click()
  await page.locator('.message').first().waitFor()
  await page.locator('.van-nav-bar__left').click()
  await expect(talk.locator('.van-badge')).toBeHidden()
  await expect(onTab).toHaveText('2')
})

test('who has looked for a colleague finds all conversations again', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '私信' }).click()
  const talks = page.getByRole('article').filter({ visible: true })
  await expect(talks.filter({ hasText: '欧阳慕晴' })).toBeVisible()
  await page.getByPlaceholder('请输入物业员工姓名').fill('李')
  await page.getByText('搜索', { exact: true }).click()
  await expect(talks).toHaveCount(1)
  await button(page, '切换搜索对象').click()
  await page.getByRole('tab', { name: '首页' }).click()
  await page.getByRole('tab', { name: '私信' }).click()
  await expect(talks.filter({ hasText: '欧阳慕晴' })).toBeVisible()
})

test('a message that got nowhere is told of in the list, outlives the app, and is sent once', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '私信' }).click()
  const talk = page.getByRole('article').filter({ hasText: '李伟' })
  const text = page.getByPlaceholder('请输入消息')
  const write = async (words: string) => {
    await talk.click()
    await text.fill(words)
    await page.evaluate(() => (WebSocket.prototype.send = () => {}))
    await button(page, '发送').click()
    await expect(page.locator('.message').filter({ hasText: words })).toBeVisible()
  }
  await write('阀门关了吗？')
  await page.locator('.van-nav-bar__left').click()
  await expect(talk).toContainText('[未发送] 阀门关了吗？')

  await talk.click()
  await expect(text).toHaveValue('阀门关了吗？')
  await text.fill('')
  await page.locator('.van-nav-bar__left').click()
  await expect(talk).not.toContainText('未发送')

  // The phone ends the app while the answer is open.
  await write('二楼漏水了')
  await openScreen(page, 'pages/mine/message')
  await expect(talk).toContainText('[未发送] 二楼漏水了')
  await talk.click()
  await button(page, '发送').click()
  await expect(text).toHaveValue('')
  await page.locator('.van-nav-bar__left').click()
  await expect(talk).toContainText('二楼漏水了')
  await expect(talk).not.toContainText('未发送')
  await talk.click()
  await expect(page.locator('.message').filter({ hasText: '二楼漏水了' })).toHaveCount(1)
})

test('a link to a chat opens it under the name that its partner has', async ({ page }) => {
  await logIn(page)
  const { id, name } = people.repairer
  const val = encodeURIComponent(JSON.stringify({ userId: id, userType: 1, userName: '总经理 赵国强' }))
  await page.evaluate((val) => (location.hash = `/pages/mine/chat2?val=${val}`), val)
  await expect(page.getByPlaceholder('请输入消息')).toBeVisible()
  await expect(page.locator('.van-nav-bar__title').filter({ visible: true })).toHaveText(name)
  await page.goBack()
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible()
})

test('what was only typed goes with whoever signs out', async ({ page }) => {
  await logIn(page)
  const talk = page.getByRole('article').filter({ hasText: '李伟' })
  await page.getByRole('tab', { name: '私信' }).click()
  await talk.click()
  await page.getByPlaceholder('请输入消息').fill('别告诉别人')
  await openScreen(page, 'pages/mine/message')
  await expect(talk).toContainText('[未发送] 别告诉别人')
  await openScreen(page, 'pages/mine/setuptow')
  await button(page, '退出登录').click()
  await expect(page).toHaveURL(/login/)
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('别告诉别人')
})

test('a connection that only seems to be there is noticed in the chat', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '私信' }).click()
  await page.getByRole('article').filter({ hasText: '李伟' }).click()
  const text = page.getByPlaceholder('请输入消息')
  await text.fill('我到了')
  await page.evaluate(() => (WebSocket.prototype.send = () => {}))
  await button(page, '发送').click()
  await expect(text).toHaveValue('')
  await expect(text).toHaveValue('我到了')
})

test('older messages come in their place, however many new ones have come since', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '私信' }).click()
  await page.getByRole('article').filter({ hasText: '欧阳慕晴' }).click()
  const messages = page.locator('.message')
  await expect(messages.first()).toContainText('检查改到下午两点了。')
  for (const word of ['收到', '好的']) {
    await page.getByPlaceholder('请输入消息').fill(word)
    await button(page, '发送').click()
  }
  await page.locator('.messages').evaluate((box) => (box.scrollTop = -box.scrollHeight))
  await expect(messages).toHaveCount(17)
  await expect(messages.last()).toContainText('早，1号楼电梯的年检标志到期了吗？')
  await expect(messages.first()).toContainText('好的')
})

test('what an owner writes from another home is not for the conversation about this one', async ({ page }) => {
  const [here, elsewhere] = ['一期-1号楼-2单元-202', '二期-3号楼-1单元-101']
  const written = { message: '灯又坏了', beginTime: '2027-01-02 09:00:00', mineMsg: '0', id: 1 }
  let hear!: (message: string, fromPosition: string) => void
  await page.routeWebSocket(/userType=2/, (socket) => {
    socket.connectToServer()
    hear = (message, fromPosition) =>
      socket.send(JSON.stringify({ user_id: roomAt(101, here).owner.id, userType: 2, message, fromPosition }))
  })
  await logIn(page)
  await page.evaluate(() => (URL.parse = (url, base) => new URL(url, base))) // Playwright's sockets need it.
  await page.getByRole('tab', { name: '私信' }).click()
  await page.getByRole('article').filter({ hasText: here }).click()
  await expect(page.locator('.message')).toContainText('您好，楼道灯什么时候能修好？')

  const marked: unknown[] = []
  page.on('request', (request) => {
    if (request.url().endsWith(updateDotMessage.path)) marked.push(request.postDataJSON().toPosition)
  })
  await page.route(`**${getmessageInfoApi.path}`, async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    answer.data.dataList.push(written)
    await route.fulfill({ response, json: answer })
  })
  hear('车库的门打不开', elsewhere)
  hear(written.message, here)
  await expect(page.getByText(written.message)).toBeVisible()
  await expect(page.getByText('车库的门打不开')).toBeHidden()
  await expect.poll(() => marked.filter(Boolean)).toEqual([here])
})

test('an owner is found by room, and reported with a picture that outlives a refusal', async ({ page }) => {
  await logIn(page)
  await page.getByRole('tab', { name: '私信' }).click()
  await button(page, '切换搜索对象').click()
  await page.getByPlaceholder('请输入房间号').fill('一期-1-2-202')
  await page.getByText('搜索', { exact: true }).click()
  await page.getByRole('article').click()
  await button(page, '更多').click()
  await page.getByText('举报').click()
  await page.getByText('辱骂我或他人').click()
  await page.getByPlaceholder('请说明原因').fill('在群里骂人')
  await page.getByText('上传图片').click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()

  await refuseCall(page, reportAdd)
  await button(page, '确认提交举报').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.getByPlaceholder('请说明原因')).toHaveValue('在群里骂人')
  await expect(page.getByAltText('图片1')).toBeVisible()
  const report = page.waitForRequest(`**${reportAdd.path}`)
  await button(page, '确认提交举报').click()
  expect((await report).postDataJSON()).toMatchObject({ report_type: '2', report_init_id: people.caretaker.id })
  await expect(page).toHaveURL(/mine\/chat2/)
})

test('the address book opens departments to those who may see them', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/mine/mailLists')
  await page.getByText('绿源物业管理有限公司', { exact: true }).click()
  await page.getByText('总经办').click()
  await expect(page.getByText('级别不够,无法查看')).toBeVisible()
  await page.getByText('阳光花园物业服务中心').click()
  await page.getByText('工程部').click()
  await button(page, '发消息给李伟').click()
  await expect(page.getByText('2单元的灯我下午去换。')).toBeVisible()
})
