/*
 * Covers the publishing of finished work, from the caretaker's request to the manager's decision,
 * its change and its revocation. A second superior keeps the same item open or listed, so the
 * tests can see what happens to someone whose phone is behind. In several tests the decision
 * reaches the back end while its answer is lost, and getPublicityDetails is what the app then
 * relies on to learn the outcome. Blocking that reading as well leaves the app in doubt until it
 * is let through.
 */
import type { Page } from '@playwright/test'
import { getPublicityDetails, updateDraloOaWorkPublic, waitWorkPublicity, waitYesPublicity } from '../../src/api/workflowApi'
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
  refuseCall,
  sheetButton,
  test,
} from '../fixtures'
import { describeWork } from './pieces'

/**
 * Other screens stay in the page with tabs of their own, so hidden ones are left out. The exact
 * name matters for single characters such as 月, which longer names can contain.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).filter({ visible: true })

test('finished work is shown to owners for a month, until that is revoked', async ({ page: caretaker }) => {
  await logIn(caretaker, 'caretaker')
  const manager = await colleague(caretaker, 'manager')
  await openScreen(caretaker, 'pages/organization/newlyOrganization')
  await describeWork(caretaker, '粉刷单元门厅')
  // Without a picture there is nothing to publish, so the question appears after the upload.
  await expect(field(caretaker, '工作公示')).toBeHidden()
  await caretaker.getByRole('button', { name: '上传图片' }).click()
  await choosePhotos(caretaker, photo)
  await field(caretaker, '工作公示').getByRole('radio', { name: '是' }).click()
  await button(caretaker, '确认新增工作记录').click()
  await expect(card(caretaker, '粉刷单元门厅')).toContainText('已申请公示')

  const head = await colleague(caretaker, 'head')
  await openScreen(head, 'pages/workPublicity/workPublicity')
  // The card has to be there before the list is cut off on the next line, since the head taps this
  // outdated row later.
  await expect(card(head, '粉刷单元门厅')).toBeVisible()
  await head.route(`**${waitWorkPublicity.path}`, (route) => route.abort()) // Its phone hears of nothing new.

  await openScreen(manager, 'pages/workPublicity/workPublicity')
  await card(manager, '粉刷单元门厅').click()
  await button(manager, '确认公示').click()
  // Confirmed with no period ticked, this has to be turned down.
  await button(manager, '确定').click()
  await expect(manager.getByText('请选择公示类型')).toBeVisible()
  // A longer period brings the shorter ones with it, so ticking 年 ticks 日 too. Taking 年 away again
  // leaves 月 ticked.
  await manager.getByRole('checkbox', { name: '年' }).click()
  await expect(manager.getByRole('checkbox', { name: '日' })).toBeChecked()
  await manager.getByRole('checkbox', { name: '年' }).click()
  await expect(manager.getByRole('checkbox', { name: '月' })).toBeChecked()
  // The decision is stored but not confirmed to the phone, which still has to drop the item and go
  // on with the next one.
  await loseAnswer(manager, waitYesPublicity)
  await button(manager, '确定').click()
  await expect(card(manager, '南门广场大扫除')).toBeVisible()
  await expect(card(manager, '粉刷单元门厅')).toBeHidden()

  // Whoever still has it on their list isn't asked any more.
  await card(head, '粉刷单元门厅').click()
  await expect(head.locator('footer').getByRole('button', { name: '返回' })).toBeVisible()
  await expect(button(head, '确认公示')).toBeHidden()

  await tab(manager, '已公示').click()
  // Each round checks the tab that is open and then turns to the next. The first round sees the
  // tab open at the start, the second sees 周, and the line after the loop sees 月.
  for (const period of ['周', '月']) {
    await expect(card(manager, '粉刷单元门厅')).toBeVisible()
    await tab(manager, period).click()
  }
  await expect(card(manager, '粉刷单元门厅')).toBeVisible()
  // 年 was unticked before the decision, so the record may not be listed there.
  await tab(manager, '年').click()
  await expect(card(manager, '粉刷单元门厅')).toBeHidden()
  await tab(manager, '月').click()
  await card(manager, '粉刷单元门厅').click()
  await button(manager, '撤销公示').click()
  await button(manager, '确定').click()
  await expect(tab(manager, '月')).toBeVisible()
  await expect(card(manager, '粉刷单元门厅')).toBeHidden()
})

test('a choice that was corrected after its answer got lost isn’t taken for what counts', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/workPublicity/workPublicity')
  await card(manager, '南门广场大扫除').click()
  await button(manager, '确认公示').click()
  await manager.getByRole('checkbox', { name: '年' }).click()
  // With the details out of reach, the app can't find out whether the decision arrived, and has to
  // show a network error.
  await manager.route(`**${getPublicityDetails.path}`, (route) => route.abort())
  await loseAnswer(manager, waitYesPublicity)
  await button(manager, '确定').click()
  await expect(manager.getByText('网络错误')).toBeVisible()
  // Changes the form while the first choice is already stored. Once the details can be read again,
  // the user must learn that this later tick wasn't sent.
  await manager.getByRole('checkbox', { name: '周' }).click()
  await manager.unroute(`**${getPublicityDetails.path}`)
  await expect(manager.getByText('之后填写的内容没有提交')).toBeVisible()
  await sheetButton(manager, '确定').click()
  await expect(manager.locator('footer').getByRole('button', { name: '返回' })).toBeVisible()
  await expect(manager.getByRole('main').getByText('已公示')).toBeVisible()
})

test('a back end that is busy for a moment leaves the item open', async ({ page: manager }) => {
  await logIn(manager, 'manager')
  await openScreen(manager, 'pages/workPublicity/workPublicity')
  // A refused reading says nothing about the item itself. It may not be treated like one that is
  // already decided, so the buttons for the decision remain.
  await refuseCall(manager, getPublicityDetails)
  await card(manager, '南门广场大扫除').click()
  await button(manager, '确认公示').click()
  await expect(button(manager, '确定')).toBeVisible()
})

test('what no longer exists once it is decided closes with the decision, and tells whoever else has it open', async ({
  page: manager,
}) => {
  await logIn(manager, 'manager')
  const head = await colleague(manager, 'head')
  // Both superiors have the published record open before one of them changes it.
  for (const phone of [head, manager]) {
    await openScreen(phone, 'pages/workPublicity/workPublicity')
    await tab(phone, '已公示').click()
    await card(phone, '中心花园补种').click()
  }
  await button(manager, '修改公示').click()
  await manager.getByRole('checkbox', { name: '月' }).click()
  // The news are faster than the failure.
  await manager.route(`**${updateDraloOaWorkPublic.path}`, async (route) => {
    // Lets the change happen at the back end but throws the answer away. The abort waits until
    // both phones show the notice, which fixes the order of news and failure.
    await route.fetch()
    for (const phone of [head, manager]) await expect(phone.getByText('该记录已被处理或撤回')).toBeVisible()
    await route.abort()
  })
  await button(manager, '确定').click()
  // The manager's own decision made the record go, so it ends as a success despite the notice and
  // the failed call.
  await expect(manager.getByText('公示状态已更新')).toBeVisible()
  await expect(tab(manager, '已公示')).toBeVisible()
  await button(head, '返回上一页').click()
  await expect(tab(head, '已公示')).toBeVisible()
})
