import type { Page } from '@playwright/test'
import { people } from '../../sample/people'
import { projectName } from '../../src/api/chargeApi'
import { addData, clapList, clapMessageList, commentData, commentList, deleteClapList } from '../../src/api/clapApi'
import { quitUserAppLog } from '../../src/api/userApi'
import { pageUrl } from '../../src/screens/url'
import {
  button,
  call,
  card,
  choosePhotos,
  colleague,
  expect,
  holdCalls,
  logIn,
  lookAndGoBack,
  openScreen,
  photo,
  sessionOf,
  sheetButton,
  test,
  turnTo,
} from '../fixtures'

const feed = 'pages/clap/clapIndex'
const refuse = (page: Page, { path }: { path: string }, answer: object) =>
  page.route(`**${path}`, (route) => route.fulfill({ json: answer }), { times: 1 })

test('what an employee publishes stands on top of their homepage, and in the feed of their colleagues', async ({ page }) => {
  await logIn(page, 'caretaker')
  const letEstates = await holdCalls(page, projectName)
  await page.getByText('发布随手拍').click()
  const words = page.getByPlaceholder('请发表此刻要分享的心情')
  await words.waitFor()
  const publish = button(page, '发布随手拍').locator('visible=true')
  await publish.click()
  await expect(page.getByText('请先选择发布的小区')).toBeVisible()
  letEstates()
  await page.getByText('阳光花园').locator('visible=true').waitFor()
  await publish.click()
  await expect(page.getByText('请输入内容或上传图片')).toBeVisible()

  const addPhoto = async () => {
    await page.getByRole('button', { name: '点击上传图片' }).click()
    await choosePhotos(page, photo)
  }
  await words.fill('南门的银杏黄了。')
  await addPhoto()
  await addPhoto()
  await refuse(page, addData, { code: 0, data: { code: 500, msg: '内容含有敏感词' } })
  await publish.click()
  await expect(page.getByText('内容含有敏感词')).toBeVisible()
  await expect(words).toHaveValue('南门的银杏黄了。')

  await button(page, '删除').first().click()
  const sent = page.waitForRequest(`**${addData.path}`)
  await publish.click()
  expect((await sent).postDataJSON()).toMatchObject({ pro_id: 101, second_photo: null, type_classification: 3 })
  await expect(page.getByText('王建军的主页')).toBeVisible()
  await expect(page.getByRole('article').locator('visible=true').first()).toContainText('南门的银杏黄了。')

  const reader = await colleague(page, 'head')
  await reader.context().grantPermissions(['geolocation'])
  await reader.context().setGeolocation({ latitude: 40.8254, longitude: 111.6681 })
  await openScreen(reader, feed)
  await reader.getByText('你原来这么高冷').waitFor()
  for (const tab of ['小区', '全部', '同城']) {
    await turnTo(reader, tab)
    await expect(card(reader, '南门的银杏黄了。')).toBeVisible()
  }
  await turnTo(reader, '小区')
  await reader.getByText('当前项目').click()
  await reader.getByText('翠湖苑').last().click()
  await expect(card(reader, '荷花开了')).toBeVisible()
  await expect(card(reader, '南门的银杏黄了。')).toHaveCount(0)

  await turnTo(reader, '全部')
  await expect(card(reader, '南门的银杏黄了。').getByRole('button', { name: '删除' })).toHaveCount(0)
  await lookAndGoBack(page)
  await turnTo(page, '全部')
  await card(page, '南门的银杏黄了。').getByRole('button', { name: '删除' }).click()
  await expect(page.getByText('删除数据成功')).toBeVisible()
  await expect(card(reader, '南门的银杏黄了。')).toHaveCount(0)
})

test('colleagues talk below a post, and call each other by name', async ({ page: author }) => {
  await logIn(author, 'caretaker')
  const reader = await colleague(author, 'manager')
  await openScreen(reader, feed)
  await turnTo(reader, '全部')
  const board = card(reader, '新的公告栏')
  await board.getByRole('button', { name: '点赞' }).click()
  await board.getByRole('button', { name: '评论' }).click()
  const words = (page: Page) => page.getByPlaceholder('说点什么')
  await button(reader, '发送').click()
  await expect(reader.getByText('请输入评论内容')).toBeVisible()
  await words(reader).fill('一期也换一块吧')
  await refuse(reader, commentData, { code: 1, msg: '操作频繁' })
  await button(reader, '发送').click()
  await expect(reader.getByText('操作频繁')).toBeVisible()
  await expect(words(reader)).toHaveValue('一期也换一块吧')
  await button(reader, '发送').click()
  await expect(card(reader, '新的公告栏').getByRole('button', { name: '评论' })).toHaveText('2')

  await openScreen(author, feed)
  await button(author, '我的主页').click()
  const messages = author.getByRole('tab', { name: '互动消息' })
  await expect(messages).toContainText('3')
  await messages.click()
  await card(author, '一期也换一块吧').click()
  await expect(card(author, '一期也换一块吧')).toBeInViewport()

  // A chosen name of which the last letter is deleted goes whole, and calls nobody. What was typed goes letter by letter.
  await words(author).pressSequentially('@李伟明天带梯孑')
  await words(author).press('Backspace')
  await expect(words(author)).toHaveValue('@李伟明天带梯')
  await words(author).fill('')
  await words(author).pressSequentially('问问@欧阳慕')
  await author.getByRole('button', { name: '欧阳慕晴' }).click()
  await expect(words(author)).toHaveValue('问问@欧阳慕晴 ')
  await words(author).press('Backspace')
  await words(author).press('Backspace')
  await expect(words(author)).toHaveValue('问问')
  await words(author).fill('问问@欧阳慕晴')
  await words(author).fill('')
  await expect(words(author)).toHaveValue('')
  await words(author).fill('问问')
  await words(author).pressSequentially('@赵国强')
  await author.getByRole('button', { name: '赵国强' }).click()
  await words(author).pressSequentially('行吗？')
  const sent = author.waitForRequest(`**${commentData.path}`)
  await button(author, '发送').click()
  expect((await sent).postDataJSON()).toMatchObject({ text: '问问@赵国强 行吗？', mentionUserIds: [1005] })
  await expect(words(author)).toHaveValue('')

  // What is meant for one doesn't stand in the field for all.
  await card(author, '一期也换一块吧').getByRole('button', { name: '回复' }).click()
  const answer = author.getByPlaceholder('请输入回复内容')
  await answer.fill('下周就换')
  await expect(words(author)).toHaveValue('')
  await sheetButton(author, '发送').click()
  await expect(answer).toBeHidden()
  await expect(author.getByText('下周就换')).toBeInViewport()

  // Below their own post, authors delete what others have written.
  await card(author, '字大').getByRole('button', { name: '删除' }).click()
  await button(author, '确定').click()
  await expect(card(author, '字大')).toHaveCount(0)
  await author.goBack()
  await expect(messages).toHaveText('互动消息1')

  // Who is answered finds the words, though they stand below others.
  await openScreen(reader, feed)
  await button(reader, '我的主页').click()
  await reader.getByRole('tab', { name: '互动消息' }).click()
  await card(reader, '下周就换').click()
  await expect(reader.getByText('下周就换').locator('visible=true')).toBeInViewport()

  const called = await colleague(author, 'head')
  await openScreen(called, feed)
  await button(called, '我的主页').click()
  await called.getByRole('tab', { name: '互动消息' }).click()
  await card(called, '@我').click()
  await expect(called.getByText('问问@赵国强 行吗？')).toBeVisible()
})

test('a portrait leads to whom one may follow, unless they want to stay unknown', async ({ page }) => {
  await logIn(page, 'caretaker')
  await openScreen(page, feed)
  await expect(card(page, '谢谢物业')).toBeVisible()
  await expect(card(page, '楼道灯不亮')).toHaveCount(0)
  await turnTo(page, '全部')
  const secret = card(page, '电动车推进楼道')
  await secret.scrollIntoViewIfNeeded()
  await expect(secret).toContainText('匿名用户')
  await expect(secret.getByRole('button', { name: '的主页' })).toBeDisabled()

  await card(page, '楼道灯不亮').getByRole('button', { name: '林秀兰...的主页' }).click()
  await expect(card(page, '楼道灯不亮')).toBeVisible()
  await expect(page.getByText('我也是有底线的')).toBeVisible()
  await expect(secret).toHaveCount(0)
  await button(page, '关注Ta+').click()
  await expect(button(page, '取消关注')).toBeVisible()
  await page.goBack()
  await turnTo(page, '关注')
  await expect(card(page, '楼道灯不亮')).toBeVisible()
  await expect(page.getByText('我也是有底线的')).toBeVisible()
  await expect(secret).toHaveCount(0)
})

test('who has posted anonymously stays unnamed below their post and in messages about it', async ({ page }) => {
  await logIn(page, 'repairer')
  await openScreen(page, feed)
  await turnTo(page, '全部')
  await card(page, '电动车推进楼道').getByRole('button', { name: '评论' }).click()
  await expect(card(page, '照片是我早上下楼时拍的')).toContainText('匿名用户')
  await card(page, '车主已经把车推走了').getByRole('button', { name: '回复' }).waitFor()
  await button(page, '点击查看3条评论').click()
  await expect(card(page, '今天没有再看到')).toContainText('匿名用户')
  await expect(card(page, '插座也封上了')).toContainText('李伟 回复 匿名用户')
  await expect(card(page, '那我就放心了')).toContainText('匿名用户 回复 李伟')
  await expect(page.getByText('林秀兰').locator('visible=true')).toHaveCount(0)

  await openScreen(page, feed)
  await button(page, '我的主页').click()
  await page.getByRole('tab', { name: '互动消息' }).click()
  await expect(card(page, '那我就放心了')).toContainText('匿名用户')
  await expect(card(page, '那我就放心了')).not.toContainText('林秀兰')
})

test('whoever writes below a long thread finds their words there, and so do the others', async ({ page }) => {
  const uuid = await sessionOf(page, 'manager')
  const { datalist } = (await call(page, clapList, { pageIndex: 1, selectUserId: people.manager.id }, uuid)).data
  const post = datalist.find(({ photo_remarks }) => photo_remarks?.includes('新的公告栏'))!
  const comment = { id: post.id, user_id: people.manager.id, by_user_id: post.user_id }
  for (let count = 1; count <= 20; count++) await call(page, commentData, { ...comment, text: `第${count}条` }, uuid)

  await logIn(page, 'head')
  await openScreen(page, feed)
  await turnTo(page, '全部')
  await card(page, '新的公告栏').getByRole('button', { name: '评论' }).click()
  await page.getByPlaceholder('说点什么').fill('大家都看到了')
  await button(page, '发送').click()
  await expect(card(page, '大家都看到了')).toBeVisible()

  const author = await colleague(page, 'caretaker')
  await openScreen(author, feed)
  await turnTo(author, '全部')
  await card(author, '新的公告栏').getByRole('button', { name: '评论' }).click()
  await expect(card(author, '大家都看到了')).toBeVisible()
})

test('everybody reads what has become of a reported matter', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, feed)
  await turnTo(page, '全部')
  const lawn = card(page, '草坪的喷头坏了')
  await lawn.scrollIntoViewIfNeeded()
  await lawn.getByRole('button', { name: '已完成' }).click()
  await expect(lawn).toContainText('工程部-水电维修工-李伟')
  await expect(lawn).toContainText(/14:00 至15:20/)
  await lawn.getByRole('button', { name: '地图' }).click()
  await expect(page.getByText('地图定位')).toBeVisible()
  await button(page, '关闭').click()

  await lawn.getByRole('button', { name: '的主页' }).click()
  await expect(page.getByText('孙海涛的主页')).toBeVisible()
  await lawn.getByRole('button', { name: '已完成' }).click()
  await expect(page.getByText('处理人：欧阳慕晴')).toBeVisible()
  await expect(card(page, '接单人：李伟')).toContainText('喷头已更换')
})

test('a report that somebody works on goes only after a question, and its task stays with them', async ({ page }) => {
  await call(page, quitUserAppLog, { userId: people.guard.id, logType: '2' }, await sessionOf(page, 'guard')) // Their other phone lets nobody else in.
  await logIn(page, 'guard')
  await openScreen(page, feed)
  await button(page, '我的主页').click()
  const bench = card(page, '凉亭的长椅松动')
  await bench.getByRole('button', { name: '删除' }).click()
  await expect(page.getByRole('dialog')).toContainText('凉亭的长椅松动')
  await expect(bench).toBeVisible()
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).click()
  await expect(bench).toHaveCount(0)

  const repairer = await colleague(page, 'repairer')
  await openScreen(repairer, 'pages/withyou/pending')
  await expect(repairer.getByText('凉亭的长椅松动')).toBeVisible()
})

test('a post that is gone takes its thread along', async ({ page }) => {
  await logIn(page, 'caretaker')
  await openScreen(page, feed)
  await turnTo(page, '全部')
  await card(page, '新的公告栏').getByRole('button', { name: '评论' }).click()
  await page.getByPlaceholder('说点什么').waitFor()
  const sent = page.waitForRequest(`**${deleteClapList.path}`)
  await card(page, '新的公告栏').getByRole('button', { name: '删除' }).click()
  const { id } = (await sent).postDataJSON()
  await expect(page.getByRole('tab', { name: '全部' })).toBeVisible()
  await expect(card(page, '新的公告栏')).toHaveCount(0)
  await openScreen(page, pageUrl('pages/clap/careComment', { questionId: id }))
  await expect(page.getByText('暂无数据')).toBeVisible()
  await expect(page.getByPlaceholder('说点什么')).toHaveCount(0)
})

test('messages go on after every full page, and lead to their comment wherever it stands', async ({ page }) => {
  await page.route(`**${clapMessageList.path}`, async (route) => {
    const { pageno } = route.request().postDataJSON()
    const response = await route.fetch({ postData: { pagesize: 10, pageno: 1 } })
    const answer = await response.json()
    const list = answer.data.dralo_portal_interactive_message_list
    const earlier = Array.from({ length: 10 }, (_, index) => ({ ...list.all[0], replyContent: `收到${index}` }))
    list.all = [earlier, list.all][pageno - 1] ?? []
    await route.fulfill({ response, json: answer })
  })
  await page.route(`**${commentList.path}`, async (route) => {
    const query = route.request().postDataJSON()
    const response = await route.fetch({ postData: { ...query, pageIndex: 1 } })
    const answer = await response.json()
    const [first] = answer.data.datalist
    const earlier = Array.from({ length: 10 }, (_, index) => ({ ...first, id: -index, comment_content: `收到${index}` }))
    answer.data.datalist = [earlier, answer.data.datalist][query.pageIndex - 1] ?? []
    await route.fulfill({ response, json: answer })
  })
  await logIn(page, 'caretaker')
  await openScreen(page, feed)
  await button(page, '我的主页').click()
  await page.getByRole('tab', { name: '互动消息' }).click()
  await card(page, '收到9').scrollIntoViewIfNeeded()
  await card(page, '字大').click()
  await expect(card(page, '字大')).toBeInViewport()
})
