/*
 * Checks the sample back end from two sides: most tests send typed API calls through a page and
 * read the answer's code, message or data, while the ledger test calls the stores directly in the
 * test process. Calls made for a person carry the uuid of that person's session. Several tests
 * change data and then read it again, often as someone else, so the order of the steps within a
 * test matters.
 */
import type { Page } from '@playwright/test'
import { roomAt } from '../sample/estates'
import { viewer } from '../sample/examples'
import { chargeForFee, owedFees } from '../sample/fees/store'
import { bookingWith, expenseClasses } from '../sample/finance/store'
import { openPayment, paymentsForRoom, paymentState } from '../sample/payments'
import { serveOpenly } from '../sample/serve'
import { findGap } from '../sample/shell/captcha'
import { smsCode } from '../sample/shell/sms'
import { people, type Account } from '../sample/people'
import { arrangementApi, arrangementApi1, chargeApi, meterApi, reimApi, userApi, workflowApi } from '../src/api'
import { call, expect, sessionFor, sessionOf, test } from './fixtures'

// What the sample back end itself promises to all areas, asked without the app

async function ticket(page: Page): Promise<string> {
  // The challenge has to exist before the gap is asked for, since findGap is sent no challenge id.
  // The id goes into the last call only, beside the x that was found, and what comes back is the
  // ticket for one request of an SMS code.
  const captcha = await call(page, userApi.getSliderCaptcha, {})
  const gap = await call(page, findGap, {})
  const { challengeId } = captcha.data as { challengeId: string }
  return (await call(page, userApi.checkSliderCaptcha, { challengeId, x: gap.data })).data.slide_ticket!
}

test('whoever changes their number signs in with the new one alone', async ({ page }) => {
  const { id, tel } = people.caretaker
  const newTel = '13900139001'
  // This session is opened with the old number and carries the whole change, so it has to be taken
  // before that number stops working.
  const { uuid } = (await sessionFor(page, tel)).data
  // Both numbers ask for a code, each with a freshly solved captcha.
  for (const number of [tel, newTel]) {
    await call(page, userApi.getObtain, { tel: number, slide_ticket: await ticket(page) }, uuid)
  }
  const change = { user_id: id, tel, user_tel: newTel, code: smsCode, code1: smsCode }
  // The wrong code goes first. As the same request with the right code1 succeeds right after it, a
  // failed try neither changes the number nor uses up the codes.
  expect((await call(page, userApi.getReplace, { ...change, code1: '000000' }, uuid)).msg).toBe('验证码不正确')
  expect((await call(page, userApi.getReplace, change, uuid)).code).toBe(0)
  expect((await sessionFor(page, tel)).msg).toBe('手机号或密码错误')
  expect((await sessionFor(page, newTel)).data.user.userTel).toBe(newTel)
})

test('a message reaches the colleague’s phone', async ({ page }) => {
  const { caretaker, manager } = people
  await page.goto('/')
  // The function runs in the browser and can't see the test's variables, so both ids are handed
  // over as an argument. The page has to be on the app's origin by then, because the socket's
  // address is relative.
  const arrived = await page.evaluate(
    async ([from, to]) => {
      const open = (userId: number) => {
        const socket = new WebSocket(`/api/websocket/dralo?appType=1&userId=${userId}`)
        return new Promise<WebSocket>((resolve) => socket.addEventListener('open', () => resolve(socket)))
      }
      // Both sockets are open before anything is sent, and the listener below is attached before
      // that too; otherwise the message could pass by unheard and the await would hang until the
      // test times out.
      const [sender, receiver] = [await open(from), await open(to)]
      const message = new Promise<string>((resolve) => receiver.addEventListener('message', ({ data }) => resolve(data)))
      sender.send(JSON.stringify({ message: '收到', user_id: to, messageId: '1', orgId: 12 }))
      return JSON.parse(await message)
    },
    [caretaker.id, manager.id],
  )
  // The meaning of user_id turns round on the way: the sender names the receiver in it, the
  // receiver finds the sender there.
  expect(arrived).toMatchObject({ user_id: caretaker.id, userName: caretaker.name, message: '收到', userType: 1 })
})

test('work that is done for owners to see waits until somebody decides about it', async ({ page }) => {
  const [manager, caretaker] = [await sessionOf(page, 'manager'), await sessionOf(page, 'caretaker')]
  const own = { pageIndex: 1, org_id: 12, user_idS: people.caretaker.id, work_state: 0 }
  const [work] = (await call(page, arrangementApi.getTableData, own, caretaker)).data.datalist
  const key = { pid: work.pid, work_detail_id: work.work_detail_id }
  const completion = {
    ...key,
    operation: 4 as const,
    work_complete_person: people.caretaker.id,
    work_complete_content: '已清理',
    work_complete_images: '/uploads/1.svg',
    work_complete_publicity: 1 as const,
    work_complete_publicity2: 0 as const,
    record_civilization_type: 0 as const,
    record_civilization: 0 as const,
  }
  // The caretaker accepts the work first and completes it afterwards, with the same pid and
  // work_detail_id.
  await call(page, arrangementApi1.getupdateAccepted, key, caretaker)
  expect((await call(page, arrangementApi.updateWork, completion, caretaker)).code).toBe(0)

  const waiting = { pageIndex: 1, project_id: 101, user_id: people.manager.id, work_state: 1 as const }
  const [item] = (await call(page, workflowApi.waitWorkPublicity, waiting, manager)).data.datalist
  // The manager's entry is matched by what the caretaker wrote on completion, so it can't be
  // satisfied by some other work that was waiting already.
  expect(item).toMatchObject({ work_name: work.work_name, work_content: '已清理', user_name: people.caretaker.name })
})

test('what somebody reads off a meter is on the bill until it is paid', async ({ page }) => {
  const uuid = await sessionOf(page, 'caretaker')
  const due = { current: 1, size: 10, projectId: 101, meterType: '1', district: null, floor: null, unit: null, houseNumber: null }
  const [meter] = (await call(page, meterApi.getWaterMeterListPage, { ...due, meterNo: null }, uuid)).data.records
  const reading = { userId: people.caretaker.id, readingVouchers: null, remark: '', readingSource: 1 as const }
  const read = (value: number) =>
    call(page, meterApi.saveDraloWater, { ...reading, meterId: meter.meterId!, currentReadingValue: String(value) }, uuid)
  // A reading equal to the last one is refused, one that is 10 higher is taken, and a further one
  // is refused although it is higher still. With a last value of 100, that is 100 no, 110 yes, 120
  // no; the bill then shows a usage of 10, not 20.
  expect((await read(Number(meter.lastMeterValue))).code).toBe(1)
  expect((await read(Number(meter.lastMeterValue) + 10)).code).toBe(0)
  expect((await read(Number(meter.lastMeterValue) + 20)).code).toBe(1)

  const room = { meterType: 1, projectId: 101, roomId: meter.roomId! }
  // A function, because the bill is read twice: before the payment, to get the orders that are
  // paid, and after it, to see that none is left.
  const billed = async () => (await call(page, chargeApi.getCollectWaterFeesList, room, uuid)).data.draloWaterOrderDetailVO!
  const orderList = await billed()
  expect(orderList.at(-1)).toMatchObject({ usageAmount: 10, arrearsAmount: 10 * Number(meter.price) })
  const payment = { ...room, paymentSource: 'app', readingSource: 1, meterCategory: 2, totalAmount: 0, orderList } as const
  const { code: orderCode } = (await call(page, meterApi.WaterPayment, payment, uuid)).data
  // Two codes are in play: the outer one tells whether the call worked, the string in data how the
  // payment stands. It is polled, since the payment needn't be through on the first question.
  await expect.poll(async () => (await call(page, meterApi.WaterPaymentStatus, { orderCode }, uuid)).data.code).toBe('0')
  expect(await billed()).toEqual([])
})

test('nothing has two answers', () => {
  // The back end serves findGap already, as the captcha tickets above rely on it. A second handler
  // must throw, and the message has to contain the path.
  expect(() => serveOpenly(findGap, () => 0)).toThrow(findGap.path)
})

test('what is paid stands in the ledger and in the books, once, though two codes were scanned for it', () => {
  const cashier = { ...viewer('cashier'), world: 'ledger' }
  const { id } = roomAt(101, '一期-1号楼-1单元-202')
  const paidBefore = paymentsForRoom(cashier, id)
  const [fee] = owedFees(cashier, 'property', id)
  // Both payments are opened for the same debt before either is asked about, so the second can't
  // be turned down at the opening.
  const codes = [1, 2].map(() => openPayment(cashier, [{ debt: fee!, charge: chargeForFee(fee!, false) }]).code)
  // Asking for the state is what moves a payment on, so the codes are asked in turn, three times
  // each. The answers must then have settled: the first is paid, the second is not.
  for (const code of [...codes, ...codes, ...codes]) paymentState(cashier, code)
  expect(codes.map((code) => paymentState(cashier, code).code)).toEqual(['0', '1'])

  // The newest payment comes first. That the rest equals the list from before proves that exactly
  // one was added.
  const [payment, ...others] = paymentsForRoom(cashier, id)
  expect(others).toEqual(paidBefore)
  expect(payment).toMatchObject({ fee: '物业服务费', money: fee!.money, begin: fee!.begin, collector: 'cashier' })
  const booking = bookingWith(cashier, payment!.id)!
  expect(booking).toMatchObject({ direction: 1, code: payment!.code, money: payment!.money })
  expect(booking.classes.map(({ text }) => text)).toEqual(['物业收费', '物业服务费'])
})

test('one booking is claimed once, and nobody grants their own claim', async ({ page }) => {
  const claim = (claimant: Account, book_code: string) => ({
    reim_org_id: 12,
    reim_project_id: null,
    reim_user_id: people[claimant].id,
    reim_name: '文具',
    reim_financial_type: expenseClasses[0]!.id,
    reim_money: 86,
    reim_explain: '客服前台',
    reim_images: '/uploads/1.svg',
    is_tally: 1 as const,
    pay: 7,
    payee: '晨晖文具店',
    refund_type: 1,
    book_code,
    refund_extra_info: {},
  })
  // Files the claim in the claimant's own session and returns just the answer's code: 0 for taken,
  // 1 for refused.
  const file = async (claimant: Account, number: string) =>
    (await call(page, reimApi.addReimbursement, claim(claimant, number), await sessionOf(page, claimant))).code
  expect(await file('caretaker', 'CW20240602')).toBe(0)
  // Only claimant and number differ between these claims. The repairer fails with the number that
  // the caretaker has used and succeeds with another, so the refusal was due to the number and not
  // to the person.
  expect(await file('repairer', 'CW20240602')).toBe(1)
  expect(await file('repairer', 'CW20240620')).toBe(0)
  expect(await file('head', 'CW20240625')).toBe(1)
})
