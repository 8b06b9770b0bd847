import { exampleOf } from '../sample'
import { written } from '../scripts/written'
import type { PagePath } from '../src/screens/table/page-table'
import { pageUrl } from '../src/screens/url'
import { expect, logIn, test } from './fixtures'
import { countCalls, travel, travelBack } from './travel'

const mark = '伪造'

/** Marks every Chinese text in what an address says of a record. By ids, codes and days a screen finds the real one. */
function forge(said: unknown, field?: string): unknown {
  if (typeof said === 'string') return /[^\x20-\x7e]/.test(said) && field !== 'result' ? `${mark}${said}` : said
  if (Array.isArray(said)) return said.map((part) => forge(part))
  if (said === null || typeof said !== 'object') return said
  return Object.fromEntries(Object.entries(said).map(([field, part]) => [field, forge(part, field)]))
}

/** All screens whose address can say something false. Those that pay, decide or write to somebody have to be among them. */
const forgeries = (Object.keys(written) as PagePath[]).flatMap((path) => {
  const query = exampleOf(path)
  const forged = forge(query) as typeof query
  return JSON.stringify(forged) === JSON.stringify(query) ? [] : { path, url: pageUrl(path, forged) }
})
const path = 'pages/charge/fees/feesCharge'
/** Of a project that isn't the user's, the app knows no name. */
forgeries.push({ path, url: pageUrl(path, { pro_id: 999, pro_name: `${mark}花园` }) })

const musts: PagePath[] = [
  // pays
  'pages/charge/feename/detailsFeename',
  'pages/charge/feename/codeCharge',
  'pages/charge/heating/detailSheating',
  'pages/charge/heating/codeheating',
  'pages/charge/parking/detailsParking',
  'pages/charge/parking/codeParking',
  'pages/charge/fees/detailsFees',
  'pages/charge/fees/codefees',
  'pages/charge/fees/eledetailsFees',
  'pages/charge/fees/codefeesPower',
  'pages/meter/dianDetalsMeter',
  'pages/meter/ownerDetalsMeter',
  'pages/mine/withdrAwal2',
  'pages/mine/withdrAwal3',
  // decides
  'pages/arrangement/examineAndApprove',
  'pages/arrangement/hang/upReassignment',
  'pages/cycleplan/becompleted/completedTime',
  'pages/facilities/confirmFacilites',
  'pages/fitment/inspectionFitment',
  'pages/mine/apply/renovationInfo',
  'pages/mine/apply/renovationdetail',
  'pages/mine/blacklistapplyDetail',
  'pages/mine/dismissal/dismissalDetail',
  'pages/mine/increase/increaseDetail',
  'pages/mine/settlement/settlementDetail',
  'pages/shift/shiftDetail',
  'pages/staffet/rewardAndPunishmentApprovalList',
  // writes to somebody, or says what nobody has
  'pages/charge/feename/payHistory',
  'pages/charge/heating/payHistory',
  'pages/charge/parking/payHistory',
  'pages/mine/chat2',
  'pages/mine/manualDelist',
  'pages/withyou/principal',
]

test('what a link says of a record is neither shown nor sent', async ({ page }) => {
  expect(forgeries.map(({ path }) => path)).toEqual(expect.arrayContaining(musts))
  await page.addInitScript(countCalls)
  await logIn(page, 'head')
  await page.evaluate(travel, { url: 'pages/test?below' })
  const sent: string[] = []
  page.on('request', (request) => void sent.push(decodeURIComponent(request.url()), request.postData() ?? ''))

  for (const { path, url } of forgeries) {
    await page.evaluate(travel, { url, isTapped: false })
    const top = page.locator('.screen:not(.covered)')
    const text = await top.innerText()
    // Some fields show only with another choice.
    await top.locator('[role=radio]').evaluateAll((choices: HTMLElement[]) => choices.forEach((choice) => choice.click()))
    const entered = await top
      .locator('input, textarea')
      .evaluateAll((fields) => fields.map((field) => (field as HTMLInputElement).value))
    const seen = [text, ...entered, ...sent.splice(0)].join('\n')
    expect
      .soft(
        seen.split('\n').filter((line) => line.includes(mark)),
        path,
      )
      .toEqual([])
    await page.evaluate(travelBack)
  }
})

test('what is as true as its address opens by a tap alone', async ({ page }) => {
  await page.addInitScript(countCalls)
  await logIn(page)
  const paths: PagePath[] = ['pages/attendance/daka/result', 'pages/warehouse/collect', 'pages/webview/pdfWebview']
  for (const path of paths) {
    await page.evaluate(travel, { url: pageUrl(path, exampleOf(path)), isTapped: false })
    await expect.soft(page.getByText('请从应用内打开该页面'), path).toBeVisible()
    await page.evaluate(travelBack)
  }
})
