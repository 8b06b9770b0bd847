import { showToast } from 'vant'
import { ref, watch } from 'vue'
import { userApi } from '@/api'
import type { Id } from '@/api/types'
import type { BookkeepingEntry } from '@/api/userApi'
import { dateText } from '@/common/dates'
import { ask, say } from '@/common/feedback'
import { faultInFen } from '@/common/money'
import { useToday } from '@/composables/useClock'
import { useFiling } from '@/composables/useFiling'
import { useNavigation, useScreen } from '@/screens/hooks'

/** The code of each way of payment. Bookings name both. */
const ways: Record<string, string> = {
  现金: '1',
  扫码收费: '2',
  银行卡对私账户: '4',
  银行卡对公账户: '5',
  支票: '6',
  POS机: '7',
  微信: '8',
  支付宝: '9',
}

export interface BookingDraft {
  /** The chosen class, after those above it */
  classPath: { id: Id; text: string }[]
  money: string
  day: string
  way: string
  payee: string
  summary: string
  voucher: string | null
}

/** The unit that books, and all else that only one of the forms asks for */
export type Place = Pick<BookkeepingEntry, 'org_id' | 'project_id' | 'bookkeeping_type'> & Partial<BookkeepingEntry>

/** Today, until another day is chosen. At a counter the form stays open overnight. */
export function useBookingDay() {
  const today = useToday()
  const day = ref(dateText(today.value))
  watch(today, (now, before) => {
    if (day.value === dateText(before)) day.value = dateText(now)
  })
  return day
}

/** Says what is missing. */
export function isComplete({ classPath, money, way }: BookingDraft, { org_id, project_id }: Place): boolean {
  const missing =
    (!classPath.length && '请选择分类') ||
    (!money && '请输入金额') ||
    (!(Number(money) > 0) && '请输入正确的金额') ||
    faultInFen(money) ||
    (!way && '请选择支出方式') ||
    (!org_id && !project_id && '请选择入账单位')
  if (missing) showToast(missing)
  return !missing
}

/** What the back end calls a booking. The ids of its class and of those above it have to be looked up. */
export async function entryOf(draft: BookingDraft, place: Place): Promise<BookkeepingEntry> {
  const { one_id, two_id, three_id, four_id } = await userApi.getClass({ id: draft.classPath.at(-1)!.id })
  return {
    bookkeeping_class_id: one_id ?? null,
    bookkeeping_class_twoid: two_id ?? null,
    bookkeeping_class_threeid: three_id ?? null,
    bookkeeping_class_fourid: four_id ?? null,
    bookkeeping_money: draft.money,
    bookkeeping_cycle_start_time: draft.day,
    bookkeeping_cycle_end_time: null,
    bookkeeping_time: draft.day,
    bookkeeping_district_code: null,
    bookkeeping_outsourcing_id: null,
    bookkeeping_abstract: draft.summary || null,
    bookkeeping_payee: draft.payee || null,
    bookkeeping_voucher: draft.voucher,
    bookkeeping_payment_method: ways[draft.way] ?? '1',
    resource: draft.way,
    classList: null,
    ...place,
  }
}

/** The button that books an expense, and whether it runs. What was booked is gone from the form, or one more tap would repeat it. */
export function useExpense(draft: () => BookingDraft, placeOf: () => Place, empty: () => void) {
  const screen = useScreen()
  const { switchTab } = useNavigation()
  return useFiling(async () => {
    if (!isComplete(draft(), placeOf())) return
    const answer = await userApi.getsubmitForm(await entryOf(draft(), placeOf()))
    if (!answer || Number(answer.code ?? 0) !== 0) return say('保存支出记账失败，请重新提交申请', undefined, screen)
    empty()
    const words = { confirmButtonText: '前往列表', cancelButtonText: '返回设置' }
    if (await ask('保存支出记账成功，前往pc端进行查看', words, screen)) await switchTab('pages/index/index')
  })
}
