import { shallowRef } from 'vue'
import { userApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import { timeText } from '@/common/dates'
import { ask, questions, say, tellSuccess } from '@/common/feedback'
import { ofUser, who } from '@/common/session'
import { splicing } from '@/common/texts'
import { holdBackWhile } from '@/composables/holdBackWhile'
import { findPaid, type OpenOrder } from '@/composables/openOrders'
import { useButton } from '@/composables/useButton'
import { paymentAddress, usePaymentCode } from '@/composables/usePaymentCode'
import { onShow, useScreen } from '@/screens/hooks'
import { liveScreens } from '@/screens/stack'
import { entryOf, isComplete, type BookingDraft, type Place } from './bookings'

interface Income extends OpenOrder {
  money: string
  /** All that the form said */
  entries: string
  /** What the user hears once it is paid. The time tells it from another that is like it otherwise. */
  news: string
}

/** What somebody may still pay, whatever has become of the form */
const openIncomes = ofUser(() => new Set<Income>())

const newsOf = (paid: Income[]) => paid.map(({ news }) => news).join('，\n')

/**
 * The code by which somebody pays what a form says, and the button that makes it. Whoever has scanned an earlier code may still pay
 * by that one. Only the user knows whether the next to pay is somebody else, be it for the same: they hear of each payment, and
 * are asked before a new code whether that is owed besides.
 */
export function useIncomeCode(draft: () => BookingDraft, placeOf: () => Place, empty: () => void) {
  const screen = useScreen()
  const payment = usePaymentCode()
  const incomes = openIncomes()
  /** The income whose code was shown last */
  const latest = shallowRef<Income>()
  const entries = () => JSON.stringify([draft(), placeOf()])

  /** Whoever has left the form hears of it when they open it again, and whoever is just charging something, after that. */
  async function tellPaid(asked?: Income[]) {
    const { paid } = await findPaid(incomes, asked, payment.address)
    if (collecting.value || !liveScreens.value.includes(screen)) return
    const news = paid.filter((income) => incomes.delete(income))
    if (!news.length) return
    const isLatest = news.includes(latest.value!)
    if (isLatest) payment.withdraw()
    const isEntered = isLatest && latest.value!.entries === entries()
    if (isEntered) empty()
    // Beside the news of another payment, a toast would go unseen, or seem to be about that.
    if (isEntered && news.length === 1 && !questions.length) return tellSuccess('已支付', screen)
    const advice = payment.address ? '当前付款码尚未收到付款，请核对' : '请核对后再收费'
    void say(`${newsOf(news)}。\n${advice}。`, undefined, screen)
  }
  onShow(() => tellPaid())

  /** Whether the user wants to charge what the form says, whatever was paid before */
  async function isOwed() {
    const { paid, isUnsure } = await findPaid(incomes)
    if (!paid.length && !isUnsure) return true
    for (const income of paid) incomes.delete(income)
    const news = newsOf(paid) || '暂时无法确认之前的付款码是否已支付'
    const question = `${news}。\n是否还要收取${draft().money}元？`
    if (await ask(question, { confirmButtonText: '继续收费' }, screen)) return true
    if (paid.some((income) => income.entries === entries())) empty()
    return false
  }

  const [collect, collecting] = useButton(async () => {
    if (!isComplete(draft(), placeOf()) || !(await isOwed())) return
    const entry = await entryOf(draft(), placeOf())
    const { project_id, bookkeeping_money } = entry
    const { key, code } = await userApi.getpayClick({ ...who(), project_id, bookkeeping_money, ruleForm: entry })
    if (!key) throw new RequestError('加载失败')
    show(paymentAddress({ key, money: draft().money, proId: project_id ?? undefined }), code)
  })
  // The code charges what the form has said when it was asked for.
  holdBackWhile(collecting)

  function show(address: string, code: string) {
    const { money, classPath } = draft()
    const room = placeOf().selectedBuildingData?.fullName.split(' > ').join('')
    const income = (latest.value = {
      address,
      // Only a 0 means paid.
      askState: async () => ({ code: String((await userApi.getpayJuage({ code }))?.data) }),
      money,
      entries: entries(),
      news: `${timeText(new Date()).slice(0, 5)}的付款码（${splicing(false, [room, classPath.at(-1)!.text], ' ')}）已支付${money}元`,
    })
    incomes.add(income)
    let polls = 0
    payment.start(address, 300, async () => {
      // It is rare that an earlier code gets paid: every fifth time will do.
      await tellPaid(polls++ % 5 ? [income] : undefined)
      return {} // Whoever has paid, others may still.
    })
  }

  return { payment, latest, collect, collecting }
}
