import { expect, test, type Page } from '@playwright/test'
import { uploadVideo } from '../../src/api/uploadApi'
import { beginAs } from '../browser'
import { button, chooseFiles, field, loseCall, sheetButton } from '../fixtures'

test.beforeEach(async ({ page }) => {
  await beginAs(page, 'caretaker')
  await page.goto('/#/pages/patrol/patrolDetail')
})

async function choose(page: Page, label: string, option: string) {
  await field(page, label).click()
  const picker = page.locator('.van-picker').filter({ visible: true })
  await picker.getByText(option, { exact: true }).click()
  await picker.getByRole('button', { name: '确认' }).click()
  await expect(picker).toBeHidden()
}

test('who is chosen by company, department and post goes with the post', async ({ page }) => {
  await field(page, '选择人员').click()
  await expect(page.getByText('请先选择岗位')).toBeVisible()
  await choose(page, '公司', '总公司')
  await choose(page, '项目', '阳光花园')
  await choose(page, '部门', '客服部')
  await choose(page, '岗位', '楼栋管家')
  await field(page, '选择人员').click()
  await page.getByText('王建军').click()
  await button(page, '确定').click()
  await expect(field(page, '选择人员')).toContainText('王建军')
  await choose(page, '项目', '翠湖苑')
  await expect(field(page, '部门')).toContainText('请选择')
  await expect(field(page, '选择人员')).toContainText('请选择人员')
})

test('a choice that the screen refuses leaves the field as it was', async ({ page }) => {
  await choose(page, '结束时间', '7时')
  await expect(field(page, '结束时间')).toContainText('9时')
  await choose(page, '结束时间', '11时')
  await expect(field(page, '结束时间')).toContainText('11时')
  await field(page, '财务类型').click()
  await page.getByText('办公费').click()
  await page.getByText('文具').click()
  await expect(field(page, '财务类型')).toContainText('办公费 / 文具')
})

test('sheets send what was entered once it is right', async ({ page }) => {
  const told = page.locator('output')
  await button(page, '账户').click()
  await page.getByPlaceholder('请输入银行账号').fill('6222')
  await button(page, '确定').click()
  await expect(page.getByText('请填写正确的银行账号！')).toBeVisible()
  await page.getByPlaceholder('请输入银行账号').fill('6222021234567890')
  await button(page, '确定').click()
  await expect(told).toHaveText('[{"bank_deposit":"","card_number":"6222021234567890"}]')

  await button(page, '批示').click()
  await page.getByPlaceholder('请说输入批示内容...').fill('请尽快')
  await page.getByRole('radio', { name: '是' }).click()
  await sheetButton(page, '批示').click()
  await expect(told).toHaveText('["请尽快","2"]')

  await button(page, '驳回').click()
  await page.getByPlaceholder('请说明理由').fill('  ')
  await button(page, '确认驳回').click()
  await expect(page.getByText('请输入审批意见')).toBeVisible()
  await button(page, '取消').click()
  await button(page, '同意').click()
  await button(page, '确认同意').click()
  await expect(told).toHaveText('[1,""]')
})

test('a screen reader hears what has come up, and goes on where it was', async ({ page }) => {
  const dialog = page.getByRole('dialog')
  await button(page, '账户').click()
  await expect(dialog).toHaveAccessibleName('新增银行卡信息')
  await expect(dialog).toHaveAttribute('aria-modal', 'true')
  await expect(dialog).toBeFocused()
  await button(page, '取消').click()
  await expect(button(page, '账户')).toBeFocused()

  await field(page, '结束时间').click()
  await expect(page.getByRole('dialog', { name: '结束时间' })).toBeFocused()
})

test('a search counts from its button on, and an entry opens to who holds its right', async ({ page }) => {
  await page.getByPlaceholder('请输入名称').fill('水表')
  await expect(page.locator('output')).toBeEmpty()
  await button(page, '搜索').click()
  await expect(page.locator('output')).toHaveText('["水表"]')

  await page.getByText('抄水表').click()
  await expect(page.getByText('您还没有该权限')).toBeVisible()
  await expect(page).toHaveURL(/patrolDetail/)
  await page.getByText('未完成').click()
  await page.getByText('我的未完成').click()
  await expect(page).toHaveURL(/listIndex/)
})

test('videos are taken, played one at a time and deleted one by one', async ({ page }) => {
  const video = await page.evaluate(async () => {
    const canvas = document.createElement('canvas')
    const recorder = new MediaRecorder(canvas.captureStream(10))
    const parts: Blob[] = []
    recorder.ondataavailable = ({ data }) => parts.push(data)
    recorder.start()
    for (let frame = 0; frame < 5; frame++) {
      canvas.getContext('2d')!.fillRect(0, 0, 10 * frame, 100)
      await new Promise((resolve) => setTimeout(resolve, 100))
    }
    const ended = new Promise((resolve) => (recorder.onstop = resolve))
    recorder.stop()
    await ended
    return [...new Uint8Array(await new Blob(parts).arrayBuffer())]
  })
  await loseCall(page, uploadVideo)
  for (const number of [1, 2]) {
    await page.getByText('点击上传视频').click()
    const file = { name: 'video.webm', mimeType: 'video/webm', buffer: Buffer.from(video) }
    await chooseFiles(button(page, '从相册选择'), file)
    if (number === 1) await button(page, '重试').click()
    await expect(button(page, `播放视频${number}`)).toBeVisible()
  }
  await expect(page.getByText('点击上传视频')).toBeHidden()
  await button(page, '播放视频2').click()
  await expect(page.getByRole('tab', { name: '视频2' })).toHaveAttribute('aria-selected', 'true')
  await button(page, '关闭').click()
  await page.getByRole('button', { name: '删除' }).first().dblclick()
  await expect(button(page, '播放视频2')).toBeHidden()
  await expect(button(page, '播放视频1')).toBeVisible()
})

test('a picture in a text opens among all of the text', async ({ page }) => {
  await page.getByAltText('二').click()
  await expect(page.getByText('2 / 2')).toBeVisible()
})

test('a PDF is chosen among the files, uploaded and opened', async ({ page }) => {
  const add = (name: string) =>
    chooseFiles(button(page, '上传裁判书'), { name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
  await add('判决书.docx')
  await expect(page.getByText('仅限PDF格式')).toBeVisible()
  await add('判决书.pdf')
  // In a browser, that is a new tab.
  const file = page.context().waitForEvent('request', (request) => /\/uploads\/\w+\.pdf/.test(request.url()))
  await button(page, '判决书.pdf').click()
  await expect.poll(async () => (await (await file).response())?.status()).toBe(200)
})
