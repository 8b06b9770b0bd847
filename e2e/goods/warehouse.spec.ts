import type { Page } from '@playwright/test'
import { people } from '../../sample/people'
import { goodsApi } from '../../src/api'
import {
  button,
  call,
  card,
  choosePhotos,
  colleague,
  expect,
  logIn,
  loseAnswer,
  openScreen,
  photo,
  pick,
  sessionOf,
  test,
} from '../fixtures'

// Several people sign in one after another.
test.describe.configure({ timeout: 120_000 })

/** Opens goods from a list. */
async function openFrom(page: Page, list: Parameters<typeof openScreen>[1], name: string) {
  await openScreen(page, list)
  await card(page, name).first().click()
}

async function decide(page: Page, title: string, decision: '同意' | '拒绝', opinion: string) {
  await openFrom(page, 'pages/article/indexArticle?type=My', title)
  await button(page, decision).click()
  await button(page, '确认').click()
  await expect(page.getByText('请输入审核内容').last()).toBeVisible()
  await page.getByPlaceholder('请输入审核内容').fill(opinion)
  await button(page, '确认').click()
  await expect(page).toHaveURL(/indexArticle/)
}

test('goods are asked for, agreed to, got ready and collected', async ({ page }) => {
  await logIn(page)
  await openFrom(page, 'pages/warehouse/articleList', '拖把')
  await button(page, '申请领用').click()
  await page.getByPlaceholder('请说明理由').fill('2号楼保洁。')
  await page.getByPlaceholder('请输入数量').fill('0')
  await button(page, '确定').click()
  await expect(page.getByText('请输入领取数量')).toBeVisible()
  await page.getByPlaceholder('请输入数量').fill('13')
  await button(page, '确定').click()
  await expect(page.getByText('领用数量不得大于实际数量')).toBeVisible()
  await page.getByPlaceholder('请输入数量').fill('3')
  await button(page, '确定').click()
  await expect(page.getByText('已提交,请等候审批')).toBeVisible()

  const manager = await colleague(page, 'manager')
  await decide(manager, '申请领用拖把', '同意', '同意领用。')
  await openFrom(manager, 'pages/warehouse/toBeIssued', '拖把')
  await expect(manager.getByRole('main').getByText('3', { exact: true })).toBeVisible()
  await loseAnswer(manager, goodsApi.updateDelivery)
  await button(manager, '备货完毕可领取').click()
  await button(manager, '确定').click()
  await expect(manager.getByText('操作成功')).toBeVisible()
  await expect(card(manager, '绝缘手套')).toBeVisible()
  await expect(card(manager, '拖把')).toBeHidden()

  await openFrom(page, 'pages/warehouse/articleShift', '拖把')
  await expect(page.getByRole('main').getByText('3', { exact: true })).toBeVisible() // and not the number that is left in stock
  await button(page, '处理').click()
  await button(page, '确认领取').click()
  await expect(page).toHaveURL(/articleShift/)
  await openFrom(page, 'pages/warehouse/keepThings', '拖把')
  await button(page, '已消耗').click()
  await button(page, '确认').click()
  await expect(page.getByText('物品已消耗', { exact: true })).toBeVisible()
})

test('whoever is refused goods reads why', async ({ page }) => {
  const manager = await colleague(page, 'manager')
  await decide(manager, '申请领用绝缘手套', '拒绝', '请先送检旧手套。')
  await logIn(page, 'repairer')
  await openFrom(page, 'pages/warehouse/collectionToBeReceived?type=applied', '绝缘手套')
  await expect(page.getByText('请先送检旧手套。')).toBeVisible()
  await expect(page.getByText('已拒绝')).toBeVisible()
})

test('a keeper passes goods on, and has them again if the colleague refuses', async ({ page }) => {
  await logIn(page)
  const pass = async () => {
    await openFrom(page, 'pages/warehouse/custodyGoodsList', '应急手电')
    await button(page, '转移').click()
    await button(page, '确认').click()
    await expect(page.getByText('请选择部门').last()).toBeVisible()
    await pick(page, '接收人部门：', '工程部')
    await pick(page, '岗位：')
    await button(page, '确认').click()
    await expect(page.getByText('请选择人员').last()).toBeVisible()
    await pick(page, '人员姓名：', '李伟')
    await button(page, '确认').click()
    await expect(page).toHaveURL(/custodyGoodsList/)
    await expect(card(page, '垃圾袋')).toBeVisible()
    await expect(card(page, '应急手电')).toBeHidden()
  }
  const repairer = await colleague(page, 'repairer')
  const answer = async (choice: '接收' | '拒收') => {
    await openFrom(repairer, 'pages/warehouse/beReceived', '应急手电')
    await button(repairer, '处理').click()
    await repairer.getByRole('radio', { name: choice }).click()
    if (choice === '拒收') await repairer.getByPlaceholder(/原因/).fill('电池漏液。')
    await button(repairer, `确认${choice}`).click()
    await expect(repairer.getByText('暂无物品信息')).toBeVisible()
  }

  await pass()
  await answer('拒收')
  await openScreen(page, 'pages/mine/message')
  await expect(page.getByText('李伟拒收了“应急手电”：电池漏液。')).toBeVisible()
  await pass()
  await answer('接收')
  await openScreen(repairer, 'pages/warehouse/custodyGoodsList')
  await expect(card(repairer, '应急手电')).toBeVisible()
})

test('who looks at the whole company passes goods on within their own project', async ({ page }) => {
  await logIn(page, 'head')
  await openFrom(page, 'pages/warehouse/custodyGoodsList', '电动巡逻车')
  await button(page, '转移').click()
  await pick(page, '接收人部门：', '秩序部')
  await pick(page, '岗位：', '巡逻岗')
  await pick(page, '人员姓名：', '孙海涛')
  await button(page, '确认').click()
  await expect(page).toHaveURL(/custodyGoodsList/)
  await expect(card(page, '会议桌')).toBeVisible()
  await expect(card(page, '电动巡逻车')).toBeHidden()
})

test('goods are written off once, with photos, after a superior has agreed', async ({ page }) => {
  await logIn(page, 'repairer')
  await openFrom(page, 'pages/warehouse/keepThings', '冲击钻')
  await button(page, '报废申请').click()
  await button(page, '确认').click()
  await expect(page.getByText('请输入报废原因', { exact: true })).toBeVisible()
  await expect(page.getByLabel('报废数量：')).toHaveValue('1（全部）')
  await page.getByPlaceholder('请输入报废原因').fill('电机烧毁。')
  await pick(page, '报废类型：', '人为损坏')
  await expect(page.getByLabel('赔偿金额：')).toHaveValue('680.00 元')
  await page.getByRole('button', { name: /上传报废物品图片/ }).click()
  await choosePhotos(page, photo)
  await expect(page.locator('.van-popup').getByAltText('图片1')).toBeVisible()
  await button(page, '确认').click()
  await expect(page.getByText('已提交,请等候审批')).toBeVisible()
  await card(page, '冲击钻').click()
  await button(page, '入库').click()
  await expect(page.getByText('已提交审核，请勿重新提交')).toBeVisible()

  const manager = await colleague(page, 'manager')
  await openFrom(manager, 'pages/article/indexArticle?type=My', '申请报废冲击钻')
  await expect(manager.getByAltText('图片1')).toHaveCount(2) // of the drill, and of what has become of it
  await expect(manager.getByText('赔偿金额：').locator('+ dd')).toHaveText('680元')
  await decide(manager, '申请报废冲击钻', '同意', '同意报废。')
  await openFrom(manager, 'pages/warehouse/articleListArrears', '冲击钻')
  await expect(manager.getByRole('main').getByText('电机烧毁。')).toBeVisible()
})

test('of two loans of the same goods, the right one ends', async ({ page }) => {
  await logIn(page)
  await openFrom(page, 'pages/warehouse/articleList', '折叠人字梯')
  await button(page, '申请借用').click()
  await page.getByPlaceholder('请说明理由').fill('挂横幅。')
  await page.getByPlaceholder('请输入天数').fill('0')
  await button(page, '确定').click()
  await expect(page.getByText('请输入借用天数')).toBeVisible()
  await page.getByPlaceholder('请输入天数').fill('3')
  await button(page, '确定').click()
  await expect(page.getByText('已提交,请等候确认')).toBeVisible()

  const keeper = await colleague(page, 'repairer')
  for (const borrower of ['王建军', '孙海涛']) {
    await openScreen(keeper, 'pages/warehouse/keepThings')
    await expect(card(keeper, borrower)).toContainText('待确认')
    await card(keeper, borrower).click()
    await button(keeper, '借用确认').click()
    await button(keeper, '同意').click()
    await expect(keeper).toHaveURL(/keepThings/)
  }
  await openFrom(page, 'pages/warehouse/collectionToBeReceived?type=borrowed', '折叠人字梯')
  await button(page, '归还').click()
  await button(page, '确定').click()
  await expect(card(page, '折叠人字梯')).toContainText('已归还')

  const others = { pageIndex: 1, pagesize: 20, org_id: 12, pro_id: null, user_id: people.guard.id, articles_name: '' }
  const answer = await call(page, goodsApi.getMyBorrowedArticlesList, others, await sessionOf(page, 'guard'))
  expect(answer.data.list!.map(({ return_state }) => return_state)).toEqual([0])
})

test('the next shift gets the goods of a duty, several at once', async ({ page }) => {
  await logIn(page)
  await openFrom(page, 'pages/warehouse/keepThings', '平板电脑')
  await button(page, '临时物品').click()
  await button(page, '确定').click()
  await expect(page).toHaveURL(/keepThings/)

  await openScreen(page, 'pages/warehouse/collectionToBeReceived?type=temporary')
  await expect(page.getByRole('article')).toHaveCount(3)
  await button(page, '一键移交').click()
  await button(page, '确认移交').click()
  await expect(page.getByText('请选择接收人').last()).toBeVisible()
  await pick(page, '接收人：', '李伟')
  await button(page, '确认移交').click()
  await expect(page.getByText('请选择需要转移的物品')).toBeVisible()
  for (const model of ['GP-328', 'T-10']) await page.getByRole('checkbox', { name: model }).click()
  await page.getByPlaceholder('请输入备注').fill('对讲机电量不足。')
  await button(page, '确认移交').click()
  await expect(page.getByText('移交成功')).toBeVisible()
  await expect(page.getByRole('article')).toHaveCount(1)

  const next = await colleague(page, 'repairer')
  await openScreen(next, 'pages/warehouse/collectionToBeReceived?type=temporary')
  await expect(card(next, '对讲机')).toBeVisible()
  await expect(card(next, '平板电脑')).toBeVisible()
  await openScreen(next, 'pages/mine/message')
  await expect(next.getByText(/移交给您.*对讲机电量不足。/)).toBeVisible()
})

test('whoever stands above the approver may decide, and reads what about', async ({ page }) => {
  await logIn(page, 'repairer')
  await openFrom(page, 'pages/warehouse/keepThings', '冲击钻')
  await button(page, '入库').click()
  await button(page, '确认').click()
  await expect(page.getByText('已提交,请等候审批')).toBeVisible()
  await expect(card(page, '冲击钻')).toContainText('待入库')

  const head = await colleague(page, 'head')
  await openScreen(head, 'pages/article/indexArticle?type=All')
  await expect(head.getByRole('article').first()).toContainText('申请入库冲击钻')
  await head.getByRole('article').first().click()
  await button(head, '同意').click()
  const sheet = head.getByRole('dialog')
  await expect(sheet).toContainText('入库冲击钻 1 个')
  await expect(sheet).toContainText('保管人：欧阳慕晴')
  await head.getByPlaceholder('请输入审核内容').fill('同意入库。')
  await button(head, '确认').click()
  await expect(head).toHaveURL(/indexArticle/)

  const manager = await colleague(page, 'manager')
  await openScreen(manager, 'pages/warehouse/custodyGoodsList')
  await expect(card(manager, '冲击钻')).toBeVisible()
})

test('without a receiver nothing is handed over, and the ticks stay', async ({ page }) => {
  await logIn(page)
  await page.route(`**${goodsApi.transGoods.path}`, (route) => route.fulfill({ json: { code: 0, data: { datalist: [] } } }))
  await openScreen(page, 'pages/warehouse/collectionToBeReceived?type=temporary')
  await button(page, '一键移交').click()
  const radio = page.getByRole('checkbox', { name: '对讲机' })
  await radio.click()
  await button(page, '确认移交').click()
  await expect(page.getByText('请选择接收人')).toBeVisible()
  await expect(radio).toBeChecked()
  await expect(page.getByText('暂无可用接收人')).toBeVisible()
})

test('a refusal keeps what was entered, and a success that comes like a failure is none', async ({ page }) => {
  await logIn(page, 'repairer')
  const path = `**${goodsApi.wareHousing.path}`
  await page.route(path, (route) => route.fulfill({ json: { code: 500, msg: '仓库正在盘点' } }), { times: 1 })
  await openFrom(page, 'pages/warehouse/keepThings', '冲击钻')
  await button(page, '入库').click()
  const remark = page.getByPlaceholder('请输入备注')
  await remark.fill('工程已结束。')
  await button(page, '确认').click()
  await expect(page.getByText('仓库正在盘点')).toBeVisible()
  await expect(remark).toHaveValue('工程已结束。')

  await page.route(path, async (route) => (await route.fetch(), route.fulfill({ json: { code: 200, msg: '操作成功' } })))
  await button(page, '确认').click()
  await expect(page.getByText('已提交,请等候审批')).toBeVisible()
  await expect(page).toHaveURL(/keepThings/)
})
