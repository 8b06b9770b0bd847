import type { Page } from '@playwright/test'
import { exampleOf } from '../../sample'
import { getApproval, getRevoke, sureStamped } from '../../src/api/userApi'
import { getSealTypes } from '../../src/api/usingChapter'
import { pageUrl } from '../../src/screens/url'
import {
  button,
  card,
  choosePhotos,
  colleague,
  expect,
  holdCalls,
  logIn,
  lookAndGoBack,
  loseAnswer,
  openScreen,
  photo,
  pick,
  refusal,
  test,
} from '../fixtures'

// Several people sign in one after the other.
test.describe.configure({ timeout: 90_000 })

const seal = (page: Page, name: string) => page.getByRole('checkbox').filter({ hasText: name })

const report = { name: '通知.docx', mimeType: 'application/octet-stream', buffer: Buffer.from('通知') }

async function openApprovals(page: Page, entry: string) {
  await openScreen(page, 'pages/mine/apply/apply')
  await page.getByRole('button', { name: /^用章审批/ }).click()
  await page.getByRole('button', { name: new RegExp(entry) }).click()
}

test('an application goes from superior to superior to whoever keeps the seal, and back with photos', async ({ page }) => {
  const title = '电梯停运通知'
  await logIn(page)
  await openScreen(page, 'pages/using/usingIndex')
  await button(page, '申请用章').click()

  const missing = async (text: string) => {
    await button(page, '确认用章申请').click()
    await expect(page.getByRole('dialog')).toContainText(text)
    await button(page, '确定').click()
  }
  await expect(seal(page, '阳光花园项目章')).toBeVisible()
  await missing('请填写盖章文件名称')
  await page.getByPlaceholder('请输入盖章文件名称!').fill(title)
  await page.getByPlaceholder('请说明原因!').fill('张贴在大厅。')
  await button(page, '合同专用章').click()
  await expect(page.locator('.van-image-preview')).toBeVisible()
  await page.goBack()
  await missing('请选择印章类型') // Who looks at a seal hasn't chosen it.
  await seal(page, '合同专用章').locator('.van-checkbox__icon').click()
  await missing('请上传盖章文件')
  await page.getByText('上传文件').click()
  await expect(page.frameLocator('iframe').getByText('选择文件')).toBeVisible()
  await page.goBack() // The form is still there.
  await page.getByText('上传文件').click()
  await page.frameLocator('iframe').locator('input').setInputFiles(report)
  await expect(page.getByRole('button', { name: /\.docx$/ })).toBeVisible()
  await missing('请最少上传一张盖章图片')
  await page.getByText('点击上传盖章位置图片').click()
  await choosePhotos(page, photo)
  await button(page, '确认用章申请').click()
  await button(page, '前往列表').click()
  await expect(card(page, title)).toContainText('待审批')

  for (const account of ['manager', 'head'] as const) {
    const superior = await colleague(page, account)
    await openApprovals(superior, '^我的审批')
    await card(superior, title).click()
    await button(superior, '同意').click()
    await expect(superior.getByRole('dialog')).toContainText(title)
    if (account === 'head') await loseAnswer(superior, getApproval)
    await button(superior, '确认同意').click()
    await expect(superior).toHaveURL(/approvalUsing/)
    await expect(card(superior, title)).toBeHidden()
  }

  const keeper = await colleague(page, 'cashier')
  const tile = keeper.getByRole('button', { name: '待盖章' }).and(keeper.locator('.tile:visible'))
  await expect(tile).toContainText('2')
  await tile.click()
  await card(keeper, title).click()
  await button(keeper, '盖章').click()
  await expect(keeper.getByRole('dialog')).toContainText('合同专用章（总公司）')
  await keeper.getByText('点击上传盖章图片').click()
  await choosePhotos(keeper, photo)
  await loseAnswer(keeper, sureStamped)
  await button(keeper, '确认盖章').click()
  await expect(keeper).toHaveURL(/waitStamped$/)
  await expect(card(keeper, '绿化养护补充协议')).toBeVisible()
  await expect(card(keeper, title)).toBeHidden()
  await lookAndGoBack(keeper)
  await expect(tile).toContainText('1')

  await card(page, title).filter({ hasText: '盖章完成' }).click()
  await page.getByRole('tab', { name: '审批记录' }).click()
  await expect(page.getByText('同意', { exact: true })).toHaveCount(2)
  await page.getByRole('tab', { name: '盖章记录' }).click()
  await expect(page.getByText('盖章人：')).toBeVisible()
  await expect(page.getByAltText('图片1')).toBeVisible()
  await expect(button(page, '撤回用章申请')).toBeHidden()
})

test('a document that was chosen first stands in the form', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/commPdfFile')
  await page.frameLocator('iframe').locator('input').setInputFiles(report)
  await expect(page.getByRole('button', { name: /\.docx$/ })).toBeVisible()
  await button(page, '删除文件').click()
  await expect(page.getByRole('button', { name: /\.docx$/ })).toBeHidden()
})

test('a refusal comes with its reason, and who decides on what was withdrawn hears that', async ({ page }) => {
  await logIn(page)
  const manager = await colleague(page, 'manager')
  const [withdrawn, refused] = ['二期电梯年检停运告知书', '施工单位进场证明']

  await openScreen(page, 'pages/using/usingIndex?type=1')
  await card(page, withdrawn).click()
  await openApprovals(manager, '^我的审批')
  await card(manager, withdrawn).click()
  await button(manager, '同意').click()
  const letGo = await holdCalls(manager, getApproval)
  await button(manager, '确认同意').click()

  await button(page, '撤回用章申请').click()
  await button(page, '取消').click()
  await button(page, '撤回用章申请').click()
  await button(page, '确认撤销').click()
  await expect(card(page, withdrawn)).toContainText('已撤回')
  letGo()
  await expect(manager.getByText('该申请已撤回')).toBeVisible()
  await expect(manager.locator('.state-tag:visible').first()).toHaveText('已撤回')
  await lookAndGoBack(manager)
  await expect(manager.getByText('暂无用章待我审批数据')).toBeVisible()

  const repairer = await colleague(page, 'repairer')
  await openScreen(repairer, 'pages/using/usingIndex?type=1')
  await card(repairer, refused).click()
  await expect(repairer.getByText('审批拒绝')).toBeVisible()
  await repairer.getByRole('tab', { name: '审批记录' }).click()
  await expect(repairer.getByText('请先补齐施工单位的资质证书')).toBeVisible()
  await expect(button(repairer, '撤回用章申请')).toBeHidden()
})

test('an approval that never arrives is not told as given where the application was withdrawn meanwhile', async ({ page }) => {
  const title = '二期电梯年检停运告知书'
  const manager = await colleague(page, 'manager')
  await openApprovals(manager, '^我的审批')
  await card(manager, title).click()
  await button(manager, '同意').click()
  const withdrawn = page.waitForResponse(`**${getRevoke.path}`)
  await manager.route(`**${getApproval.path}`, async (route) => (await withdrawn, route.abort()), { times: 1 })
  await button(manager, '确认同意').click()

  await logIn(page)
  await openScreen(page, 'pages/using/usingIndex?type=1')
  await card(page, title).click()
  await button(page, '撤回用章申请').click()
  await button(page, '确认撤销').click()
  await expect(card(page, title)).toContainText('已撤回')
  await expect(manager.getByText('状态已有变化，刚才的操作无法继续')).toBeVisible()
  await expect(manager).toHaveURL(/approvalDetail/)
})

test('nobody goes on stamping what was withdrawn', async ({ page }) => {
  const title = '绿化养护补充协议'
  await logIn(page, 'cashier')
  await openScreen(page, 'pages/using/waitStamped')
  await card(page, title).click()
  await button(page, '盖章').click()
  await expect(button(page, '确认盖章')).toBeVisible()

  const applicant = await colleague(page, 'manager')
  await openScreen(applicant, 'pages/using/usingIndex?type=1')
  await card(applicant, title).click()
  await button(applicant, '撤回用章申请').click()
  await button(applicant, '确认撤销').click()
  await expect(button(page, '确认盖章')).toBeHidden()
  await expect(button(page, '返回上一页')).toBeVisible()
})

test('superiors see all below them, and stamp nothing from there', async ({ page }) => {
  await logIn(page, 'manager')
  await openApprovals(page, '^全部下级审批')
  await card(page, '停车费收费标准公示').click()
  await expect(button(page, '返回上一页')).toBeVisible()
  await expect(button(page, '盖章')).toBeHidden()
  await openScreen(page, 'pages/using/waitStamped')
  await card(page, '停车费收费标准公示').click()
  await expect(button(page, '盖章')).toBeVisible()
})

test('whoever opens the row of a seal decides on the application that it shows', async ({ page }) => {
  await logIn(page, 'head')
  const { item } = exampleOf('pages/using/approvalDetail')
  const row = { ...item, id: 1, application_id: item.id }
  await openScreen(page, pageUrl('pages/using/waitStampedDetail', { item: row }))
  await button(page, '拒绝').click()
  await button(page, '确认拒绝').click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await openScreen(page, 'pages/using/Approved')
  await expect(card(page, item.stamp_file_name)).toContainText('审批拒绝')
})

test('nobody stamps one application by a link that shows another', async ({ page }) => {
  await logIn(page, 'cashier')
  const { item } = exampleOf('pages/using/waitStampedDetail')
  const open = (row: object) =>
    page.evaluate((url) => (location.hash = url), `/${pageUrl('pages/using/waitStampedDetail', { item: { ...item, ...row } })}`)
  await open({})
  await expect(button(page, '盖章')).toBeVisible()
  await open({ id: 1, application_id: item.id })
  await expect(button(page, '返回上一页')).toBeVisible()
  await expect(button(page, '盖章')).toBeHidden()
})

test('of two lists of seals, one stands while the other has still to be read', async ({ page }) => {
  await logIn(page)
  await page.route(`**${getSealTypes.path}`, (route) => {
    const isOfProject = !!(route.request().postDataJSON() as { pro_id: unknown }).pro_id
    return isOfProject ? route.fulfill(refusal) : route.continue()
  })
  await openScreen(page, 'pages/using/increaseUsing')
  await expect(seal(page, '合同专用章')).toBeVisible()
  await expect(seal(page, '阳光花园项目章')).toBeHidden()
  await seal(page, '合同专用章').locator('.van-checkbox__icon').click()
  await page.unroute(`**${getSealTypes.path}`)
  await button(page, '加载失败，点此重试').click()
  await expect(seal(page, '阳光花园项目章')).toBeVisible()
  await expect(seal(page, '合同专用章')).toBeChecked()
})

test('seals of another company never stand under the chosen one', async ({ page }) => {
  await logIn(page, 'head')
  await openScreen(page, 'pages/using/increaseUsing')
  let letGo = () => {}
  const isReleased = new Promise<void>((resolve) => (letGo = resolve))
  await page.route(`**${getSealTypes.path}`, async (route) => (await isReleased, route.continue()), { times: 1 })
  await pick(page, '选择公司：', '安居乐物业服务有限公司')
  await expect(page.getByText('分公司章：')).toBeHidden()
  await pick(page, '选择公司：', '总公司')
  await expect(seal(page, '财务专用章')).toBeVisible()
  const late = page.waitForResponse(`**${getSealTypes.path}`)
  letGo()
  await late
  await page.waitForTimeout(300)
  await expect(page.getByText('分公司章：')).toBeHidden()
  await expect(seal(page, '财务专用章')).toBeVisible()
})
