import { updateDraloOaApprovalrecordById } from '../../src/api/applyApi'
import { expect, logIn, loseAnswer, openScreen, test } from '../fixtures'

test('the statistics say how often somebody was late in a month, and when', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/attendance/attendance/index')
  const month = page.getByText(/^\d{4}\.\d+$/)
  const present = await month.innerText()
  await expect(page.getByLabel('下个月')).toBeDisabled()

  await page.getByLabel('上个月').click()
  await expect(month).not.toHaveText(present)
  const before = await month.innerText()
  const [year, number] = before.split('.')
  const late = page.getByRole('button', { name: '迟到' })
  const times = page.getByRole('listitem')
  await late.click()
  await expect(times.first()).toContainText(`${year}-${number!.padStart(2, '0')}-`)
  await expect(late).toContainText(`${await times.count()}次`)

  await page.route('**/getDraloOaClockListStatistics', (route) => route.abort())
  await page.getByLabel('下个月').click()
  await expect(page.getByText('网络')).toBeVisible()
  await expect(month).toHaveText(before)

  await times.first().getByRole('button', { name: '处理' }).click()
  await page.getByText('补卡申请').click()
  await expect(page).toHaveURL(/apply\/buka$/)
})

test('whoever comes back from an application finds the lapses still open', async ({ page }) => {
  const latList = ['2027-01-04 08:17:42', '2027-01-05 08:21:09'].map((update_time) => ({ update_time }))
  await page.route('**/getDraloOaClockListStatistics', (route) =>
    route.fulfill({ json: { code: 0, data: { latNumber: 2, latList } } }),
  )
  await logIn(page)
  await openScreen(page, 'pages/attendance/attendance/index')
  await page.getByRole('button', { name: '迟到' }).click()
  await page.getByRole('button', { name: '处理' }).first().click()
  await page.getByText('补卡申请').click()
  await expect(page).toHaveURL(/apply\/buka$/)
  await Promise.all([page.waitForResponse('**/getDraloOaClockListStatistics'), page.goBack()])
  await expect(page.getByText('加载中')).toHaveCount(0)
  await expect(page.getByRole('button', { name: '迟到' })).toHaveAttribute('aria-expanded', 'true')
})

test('an older request is revoked from its detail, also if the answer gets lost, and its list knows', async ({ page }) => {
  await logIn(page)
  await openScreen(page, 'pages/apply/apply')
  await page.getByText('申请记录').click()
  const newest = page.getByRole('article').first()
  await expect(newest).toContainText('审批中')
  await newest.click()
  await page.getByRole('button', { name: '撤销' }).click()
  await loseAnswer(page, updateDraloOaApprovalrecordById)
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('操作成功')).toBeVisible()
  await expect(newest).toContainText('已撤销')
})
