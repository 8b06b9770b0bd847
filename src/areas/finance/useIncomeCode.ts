import { userApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import type { BookkeepingEntry } from '@/api/userApi'
import { say, tellSuccess } from '@/common/feedback'
import { who } from '@/common/session'
import { useButton } from '@/composables/useButton'
import { paymentAddress, usePaymentCode } from '@/composables/usePaymentCode'
import { useScreen } from '@/screens/hooks'

interface Order {
  code: string
  money: string
  /** What the form said, without which it would be emptied after it has gone on to another payment */
  entries: string
}

/**
 * The code by which somebody pays what a form says, and the button that makes it. Whoever has scanned an earlier code of the form
 * may still pay by that one. So the back end is asked about all of them, and nobody gets a new code once one was paid.
 */
export function useIncomeCode(makeEntry: () => Promise<BookkeepingEntry | undefined>, entries: () => string, empty: () => void) {
  const screen = useScreen()
  let orders: Order[] = []
  let paid: Order | undefined
  const payment = usePaymentCode(endPaid)

  /** Only a 0 means paid. */
  async function findPaid() {
    const answers = await Promise.all(orders.map(({ code }) => userApi.getpayJuage({ code })))
    paid = orders.find((_, index) => String(answers[index]?.data) === '0')
    return { code: paid ? '0' : '1' }
  }

  function endPaid() {
    const { money, entries: charged } = paid!
    orders = []
    payment.stop()
    if (entries() !== charged) return say(`之前的付款码已支付${money}元，请核对后再收费。`, undefined, screen)
    empty()
    tellSuccess('已支付', screen)
  }

  const [collect, collecting] = useButton(async () => {
    const charged = entries()
    const entry = await makeEntry()
    if (!entry) return
    await findPaid()
    if (paid) return endPaid()
    const { project_id, bookkeeping_money } = entry
    const { key, code } = await userApi.getpayClick({ ...who(), project_id, bookkeeping_money, ruleForm: entry })
    if (!key) throw new RequestError('加载失败')
    const money = bookkeeping_money!
    orders.push({ code, money, entries: charged })
    payment.start(paymentAddress({ key, money, proId: project_id ?? undefined }), 300, findPaid)
  })
  return { payment, collect, collecting }
}
