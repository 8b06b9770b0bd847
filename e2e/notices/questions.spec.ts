/*
 * Follows a question and its standard answer through several accounts, each on a page of its own:
 * one asks, another answers or hands it on, and others do or don't find it in their list. The
 * forms are first submitted incomplete to see the refusal, then completed. Before a card is
 * expected to be missing, a card that must be there is awaited, because a list that is still
 * loading would pass as well.
 */
import { getnewlyData } from '../../src/api/answerApi'
import { button, choosePhotos, colleague, expect, logIn, openScreen, photo, test } from '../fixtures'
import { card, choose } from './pieces'

test('a colleague answers a question, and the answer stays for everybody whom it concerns', async ({ page }) => {
  await logIn(page)
  await page.getByRole('button', { name: '增加提问' }).click()
  await page.getByPlaceholder('请输入问题名称').fill('快递柜断电找谁？')
  await page.getByPlaceholder('请描述问题的具体内容').fill('南门快递柜黑屏。')
  await button(page, '增加提问').click()
  await expect(page.getByText('请选择回答人')).toBeVisible()
  await page.getByText('选择回答人：').click()
  // Clicks 20 pixels in from the row's top left corner; without a position the click would go to
  // the middle of the row.
  await page
    .locator('.person-row')
    .filter({ hasText: '欧阳慕晴' })
    .click({ position: { x: 20, y: 20 } })
  await page.getByRole('button', { name: '点击上传图片' }).click()
  await choosePhotos(page, photo)
  await expect(page.getByAltText('图片1')).toBeVisible()
  await button(page, '增加提问').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(page).toHaveURL(/indexAnswer/)

  const manager = await colleague(page, 'manager')
  await manager.getByRole('tab', { name: '全部功能' }).click()
  const entry = manager.getByRole('button', { name: '标准答案' })
  // A string given to toHaveText must match the whole text, so a count of 12 would fail here,
  // while toContainText below would let it pass.
  await expect(entry).toHaveText('2 标准答案')
  await entry.click()
  await expect(manager.getByRole('tab', { name: '我的回答' })).toContainText('2')
  await manager.getByRole('tab', { name: '我的回答' }).click()
  const question = card(manager, '快递柜断电找谁？')
  await expect(question).toHaveClass(/urgent/)
  await expect(question).toContainText('客服部-楼栋管家-王建军')
  await question.click()
  await expect(manager.getByAltText('图片1')).toBeVisible()
  await button(manager, '确认回答').click()
  const sheet = manager.locator('.form-sheet')
  const confirm = sheet.getByRole('button', { name: '确认回答' })
  const text = manager.getByPlaceholder('请回答正确的标准答案')
  await text.fill('找工程部值班室，电话 8001。')
  await confirm.click()
  // The same words can stand in the field and in the message. An assertion on several matches
  // throws, so last() narrows them to one.
  await expect(manager.getByText('请选择公司', { exact: true }).last()).toBeVisible()
  // No option is named for company and project: the wheel is confirmed where it stands. A
  // department is then still asked for, so these two alone are no sufficient scope.
  await sheet.getByText('请选择公司').click()
  await button(manager, '确认').click()
  await sheet.getByText('请选择项目').click()
  await button(manager, '确认').click()
  await confirm.click()
  await expect(manager.getByText('请选择部门，否则必须勾选公司以下或项目以下')).toBeVisible()
  // The answer typed before both refusals must still be there, since it is not typed again before
  // the last confirmation.
  await expect(text).toHaveValue('找工程部值班室，电话 8001。')
  await choose(manager, '部门：', '客服部')
  await confirm.click()
  await expect(question).toContainText('已回答')
  await expect(question).not.toHaveClass(/urgent/)
  // Nobody answers it twice.
  await question.click()
  // The question's text may also be on the covered list, so the match is narrowed to what is
  // visible.
  await expect(manager.getByText('南门快递柜黑屏。').locator('visible=true')).toBeVisible()
  await expect(button(manager, '确认回答')).toBeHidden()
  await expect(manager.getByText('找工程部值班室，电话 8001。').locator('visible=true')).toBeVisible()

  await page.getByRole('tab', { name: '我的提问' }).click()
  await card(page, '快递柜断电找谁？').click()
  await expect(page.getByText('找工程部值班室，电话 8001。')).toBeVisible()
  await expect(page.getByText('绿源物业管理有限公司 阳光花园 客服部以下所有员工')).toBeVisible()

  // Tells for each account whether the answer concerns it. Number() turns that into the expected
  // count of cards: false gives 0, true gives 1.
  const others = { repairer: false, head: true } as const
  for (const [account, isConcerned] of Object.entries(others)) {
    const other = await colleague(page, account as keyof typeof others)
    await openScreen(other, 'pages/answer/indexAnswer')
    // This card is awaited first as a sign that the list has loaded. Without it, a count of 0 for
    // the repairer would be met by an empty list.
    await expect(card(other, '业主交费后多久能开发票？')).toBeVisible()
    await expect(card(other, '快递柜断电找谁？')).toHaveCount(Number(isConcerned))
  }
})

test('a question that is handed on waits with somebody else', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/answer/indexAnswer')
  await manager.getByRole('tab', { name: '我的回答' }).click()
  const question = card(manager, '消防水压低于多少要上报？')
  await question.click()
  await button(manager, '转移问题').click()
  await button(manager, '确认转移').click()
  await expect(manager.getByText('请选择转移对象')).toBeVisible()
  await button(manager, '选择孙海涛').click()
  // A second colleague is tapped after the first, without undoing the first choice. The question
  // is then looked for with the repairer.
  await button(manager, '选择李伟').click()
  await button(manager, '确认转移').click()
  await expect(manager.getByText('转移成功！')).toBeVisible()
  // Shows that the list is there again; toBeHidden alone would also pass while no card has been
  // drawn.
  await expect(card(manager, '业主要求查看监控怎么办理？')).toBeVisible()
  await expect(question).toBeHidden()

  const repairer = await colleague(manager, 'repairer')
  await openScreen(repairer, 'pages/answer/indexAnswer')
  await repairer.getByRole('tab', { name: '我的回答' }).click()
  await expect(card(repairer, '消防水压低于多少要上报？')).toHaveClass(/urgent/)
})

test('an answer that somebody writes for others needs a scope, and says nothing of what is hidden', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/answer/increaseAnswer')
  await page.getByPlaceholder('请输入问题名称').fill('门禁卡丢失怎么补办？')
  await page.getByPlaceholder('请描述问题的具体内容').fill('业主常问。')
  await page.getByText('增加答案').click()
  await page.getByPlaceholder('请输入标准答案的正确内容').fill('带身份证到客服中心，工本费 20 元。')
  const submit = button(page, '增加标准答案')
  await submit.click()
  await expect(page.getByText('请选择部门，否则必须勾选公司以下或项目以下')).toBeVisible()
  await choose(page, '适用部门：', '客服部')
  // Ticks the first of the boxes, after a department has been chosen. The request must then carry
  // the company's mark and null for project and department, although 客服部 was picked a step
  // earlier.
  await page.getByRole('checkbox', { name: '以下' }).first().click()
  // The wait begins before the click, as it sees just those requests that go out after it was set
  // up.
  const sent = page.waitForRequest(`**${getnewlyData.path}`)
  await submit.click()
  // Compares the listed fields and ignores the others that the form sends.
  expect((await sent).postDataJSON()).toMatchObject({
    sy_org_id_down: 2,
    sy_project_id: null,
    sy_dept_id: null,
    answer_answer_answer: '带身份证到客服中心，工本费 20 元。',
  })
  await expect(card(page, '门禁卡丢失怎么补办？')).toBeVisible()
})
