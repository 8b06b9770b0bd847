/*
 * Follows a procedure from its writing through correction and approval to its deletion, with an
 * author and one or two superiors on pages of their own. Several tests cut off a request or its
 * answer on purpose, or change what the list returns, to see that the app finds out how things
 * stand instead of assuming it. Saving a correction and passing a procedure go through the same
 * call, workflowQueRen, while workflowList tells what the back end holds. Handlers are therefore
 * put in place at the exact point where the next call should meet them.
 */
import type { Page, Route } from '@playwright/test'
import { deleteDetail, workflowAdd, workflowList, workflowQueRen } from '../../src/api/workflowApi'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  holdCalls,
  logIn,
  loseAnswer,
  loseCall,
  openScreen,
  photo,
  pick,
  test,
  turnTo,
} from '../fixtures'

/**
 * `current` is the caption the button bears at the moment, such as 选择项目 before anything is chosen.
 * The choice counts once it is confirmed.
 */
async function choosePart(page: Page, current: string, option: string) {
  await button(page, current).click()
  await button(page, option).click()
  await button(page, '确认').click()
}

test('a procedure is written, corrected, passed and deleted', async ({ page: author }) => {
  await logIn(author, 'repairer')
  const manager = await colleague(author, 'manager')
  await openScreen(author, 'pages/workPress/index')
  await button(author, '新增流程').click()
  await author.getByPlaceholder('请输入工作流程的名称').fill('更换水表流程')
  await pick(author, '分类', '工程维修')
  // The only company has chosen itself, and brings its projects.
  await expect(button(author, '总公司')).toBeDisabled()
  await choosePart(author, '选择项目', '阳光花园')
  await choosePart(author, '选择部门', '工程部')
  // The position has filled itself in after the department was chosen, and leaves nothing to tap.
  await expect(button(author, '水电维修工')).toBeDisabled()
  await author.getByPlaceholder('如：客服中心').fill('工程部')
  await author.getByPlaceholder('请输入流程内容').fill('关闭入户阀门。')
  await author.getByRole('button', { name: '点击上传图片' }).click()
  await choosePhotos(author, photo)
  await button(author, '新增下一步').click()
  const create = button(author, '确认创建流程')
  // The step just added is still empty, so this attempt has to stop at the message and create
  // nothing.
  await create.click()
  await expect(author.getByText('流程步骤内容未填写完整')).toBeVisible()
  await author.getByPlaceholder('请输入流程内容').last().fill('更换水表，记录底数。')

  // The outer code 0 reports a call that worked, while the inner code 1 carries the refusal. The
  // app has to look at the inner one and show its message.
  const refusal = { json: { code: 0, data: { code: 1, msg: '该流程名称已存在' } } }
  // Answers one call in place of the back end; the next attempt gets through for real.
  await author.route(`**${workflowAdd.path}`, (route) => route.fulfill(refusal), { times: 1 })
  await create.click()
  await button(author, '确定').click()
  await expect(author.getByText('该流程名称已存在')).toBeVisible()
  // Nothing is typed again here, so the form must have kept its contents through the refusal.
  await create.click()
  await button(author, '确定').click()
  await expect(author.getByText('工作流程新增成功！')).toBeVisible()
  await button(author, '确定').click()
  await card(author, '更换水表流程').click()
  await expect(author.getByText('水电维修工该岗位下所有人员')).toBeVisible()
  await expect(author.locator('.record-head')).toContainText('待审核')

  await openScreen(manager, 'pages/workPress/securityStaffList')
  await card(manager, '更换水表流程').click()
  await button(manager, '修改工作流程').click()
  await manager.getByPlaceholder('请输入').first().fill('关闭入户阀门，告知业主。')
  // Taken before the upload, as a base for both later checks: with 1 picture now, there must be 2
  // in the form and 2 again once the saved procedure is opened. Pictures of covered screens are
  // left out by the visible filter.
  const pictures = await manager.getByRole('img', { name: /^图片/ }).filter({ visible: true }).count()
  await manager.getByRole('button', { name: /^图片/ }).last().click()
  await choosePhotos(manager, photo)
  await expect(manager.getByRole('img', { name: /^图片/ }).filter({ visible: true })).toHaveCount(pictures + 1)
  await button(manager, '提交').click()
  await card(manager, '更换水表流程').click()
  await expect(manager.getByText('关闭入户阀门，告知业主。')).toBeVisible()
  await expect(manager.getByRole('img', { name: /^图片/ }).filter({ visible: true })).toHaveCount(pictures + 1)
  await expect(manager.getByText('阳光花园-工程部-水电维修工该岗位下所有人员')).toBeVisible()
  // The approval takes effect but its answer doesn't arrive. The app has to notice that by itself
  // and move on, so the procedure leaves the list of those waiting while the next one stays.
  await loseAnswer(manager, workflowQueRen)
  await button(manager, '通过').click()
  await button(manager, '确定').click()
  await expect(card(manager, '夜间巡逻交接流程')).toBeVisible()
  await expect(card(manager, '更换水表流程')).toBeHidden()
  await card(manager, '夜间巡逻交接流程').click()
  await button(manager, '拒绝').click()
  await expect(manager.getByText('确定拒绝“夜间巡逻交接流程”吗？')).toBeVisible()
  await button(manager, '确定').click()
  await expect(manager.getByText('已拒绝')).toBeVisible()
  await button(manager, '确定').click()

  await openScreen(manager, 'pages/workPress/index')
  // Decided procedures are gone from the list of those waiting, so their outcome is looked up
  // among all of them.
  await turnTo(manager, '全部流程')
  await expect(card(manager, '夜间巡逻交接流程')).toContainText('未通过')
  await card(manager, '更换水表流程').click()
  await expect(manager.locator('.record-head')).toContainText('已发布')
  await openScreen(author, 'pages/workPress/index')
  await card(author, '更换水表流程').click()
  await expect(author.locator('.record-head')).toContainText('已发布')
  await button(author, '删除').click()
  // Cancelling must leave the procedure in place, which the second tap on the same button relies
  // on.
  await button(author, '取消').click()
  await button(author, '删除').click()
  // Set after the cancelled attempt, right before the deletion that really goes out. Success must
  // be reported although its answer is lost.
  await loseAnswer(author, deleteDetail)
  await button(author, '确定').click()
  await expect(author.getByText('删除成功！')).toBeVisible()
  await button(author, '确定').click()
  await expect(button(author, '新增流程')).toBeVisible()
  await expect(card(author, '更换水表流程')).toBeHidden()
  // The manager still has the procedure open from the check above, and has to hear that it is
  // gone.
  await expect(manager.getByText('该记录已被处理或撤回')).toBeVisible()
})

test('a change that never got through is not taken for saved, and no procedure loses all its steps', async ({ page }) => {
  await logIn(page, 'manager')
  await openScreen(page, 'pages/workPress/securityStaffList')
  await card(page, '夜间巡逻交接流程').click()
  await button(page, '修改工作流程').click()
  await page.getByRole('button', { name: '图片' }).first().click()
  await choosePhotos(page, photo)
  // Filled by the route handler below at the moment the change is cut off. Only a reading of the
  // list that is answered after that counts, not one from before.
  let lookedUp: Promise<unknown> | undefined
  const loseRequest = (route: Route) => {
    lookedUp = page.waitForResponse(`**${workflowList.path}`)
    return route.abort()
  }
  await page.route(`**${workflowQueRen.path}`, loseRequest, { times: 1 })
  await button(page, '提交').click()
  // The handler runs some time after the click. Awaiting lookedUp while it is still undefined
  // would return at once and prove nothing.
  await expect.poll(() => !!lookedUp).toBe(true)
  await lookedUp
  // The list has shown that nothing was saved, so the form stays open for another try and no
  // success is reported.
  await expect(button(page, '提交')).toBeEnabled()
  await expect(page.getByText('操作成功')).toBeHidden()

  // Goes from the last step to the first, so that no deletion can change the number of a step that
  // is still to go.
  for (const step of [3, 2, 1]) {
    await button(page, `删除第${step}步`).click()
    await expect(button(page, `删除第${step}步`)).toBeHidden()
    await page.waitForTimeout(500) // A second tap within that time would be taken for a double one.
  }
  // A procedure without steps is turned down with the same message as one with an empty step.
  await button(page, '提交').click()
  await expect(page.getByText('流程步骤内容未填写完整')).toBeVisible()
  await button(page, '新增流程步数').click()
  await page.getByPlaceholder('请输入').fill('双方签字。')
  const request = page.waitForRequest(`**${workflowQueRen.path}`)
  await button(page, '提交').click()
  // The steps travel as one string, hence the search for the new text within it.
  expect((await request).postDataJSON()).toMatchObject({ workflow_step: expect.stringContaining('双方签字。') })
  await expect(card(page, '夜间巡逻交接流程')).toBeVisible()
})

test('the back end alone decides who may delete a procedure, also after a reading that failed', async ({ page }) => {
  await logIn(page, 'manager')
  // Marks each row of the list as one that may be deleted, whatever the back end really says. The
  // rest of the answer passes through unchanged.
  await page.route(`**${workflowList.path}`, async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    for (const row of answer.data.datalist) Object.assign(row, { delete: 1, falg: 1 })
    await route.fulfill({ response, json: answer })
  })
  await openScreen(page, 'pages/workPress/index')
  await turnTo(page, '全部流程')
  await expect(card(page, '夜间巡逻交接流程')).toBeVisible()
  // Comes after the list is shown, so that it hits the reading which opening the procedure sets
  // off. The delete button has to stand there all the same.
  await loseCall(page, workflowList)
  await card(page, '夜间巡逻交接流程').click()
  await expect(page.getByText('一小时之内可删除记录')).toBeVisible()
  await expect(button(page, '删除')).toBeVisible()
})

test('of two superiors who change the same procedure, the later one is asked before the other’s change is lost', async ({
  page: manager,
}) => {
  await logIn(manager, 'manager')
  const head = await colleague(manager, 'head')
  // Both open the form before either submits, so the head's copy is out of date as soon as the
  // manager saves.
  for (const superior of [manager, head]) {
    await openScreen(superior, 'pages/workPress/securityStaffList')
    await card(superior, '夜间巡逻交接流程').click()
    await button(superior, '修改工作流程').click()
    await expect(superior.getByPlaceholder('请输入').first()).toBeVisible()
  }
  await manager.getByPlaceholder('请输入').first().fill('清点对讲机。')
  await button(manager, '提交').click()
  await expect(card(manager, '夜间巡逻交接流程')).toBeVisible()

  let sent = 0
  // Adds 1 for each request that would save a change, since Number(true) is 1 and Number(false) is
  // 0. It listens before the first submission and stays in place to the end.
  head.on('request', (request) => void (sent += Number(request.url().endsWith(workflowQueRen.path))))
  const question = head.getByText('其他人刚刚修改过该流程')
  // Before saving, the app reads the list to see whether the procedure has changed. Holding that
  // reading leaves time to move to another screen while the check is still under way.
  const letGo = await holdCalls(head, workflowList)
  await head.getByPlaceholder('请输入').last().fill('双方签字。')
  await button(head, '提交').click()
  await head.evaluate(() => (location.hash = '/pages/workPress/securityStaffList')) // as a notification does
  await expect(button(head, '新增流程')).toBeVisible()
  letGo()
  await expect(card(head, '夜间巡逻交接流程')).toBeVisible()
  // The question belongs to the form, which now lies beneath the list. It may not appear over
  // another screen, but has to be waiting when the user comes back.
  await expect(question).toBeHidden()
  await head.goBack()
  await expect(question).toBeVisible()

  // While the question lies open, the procedure changes once more.
  await card(manager, '夜间巡逻交接流程').click()
  await button(manager, '修改工作流程').click()
  await manager.getByPlaceholder('请输入').first().fill('清点对讲机和钥匙。')
  await button(manager, '提交').click()
  await expect(card(manager, '夜间巡逻交接流程')).toBeVisible()
  // Insisting applies to the change the question was about. The manager has saved again since, so
  // the head is asked once more and nothing goes out.
  await button(head, '仍要提交').click()
  await expect(question).toBeVisible()
  await button(head, '取消').click()
  // Cancelling keeps the draft.
  await expect(head.getByPlaceholder('请输入').last()).toHaveValue('双方签字。')
  // Two attempts to save were made, and neither may have sent a request.
  expect(sent).toBe(0)
})

test('a procedure shows how it stands, and not how it stood in the list', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/workPress/index')
  await turnTo(manager, '全部流程')
  await expect(card(manager, '夜间巡逻交接流程')).toBeVisible()
  // Installed after the list has been read, so the list keeps the old state while the reading on
  // opening brings state 2, which is shown as 已发布.
  await manager.route(`**${workflowList.path}`, async (route) => {
    const response = await route.fetch()
    const answer = await response.json()
    for (const row of answer.data.datalist) row.workflow_state = 2
    await route.fulfill({ response, json: answer })
  })
  await card(manager, '夜间巡逻交接流程').click()
  await expect(manager.locator('.record-head')).toContainText('已发布')
})
