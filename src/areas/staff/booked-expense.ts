import { ref, shallowRef, type Ref } from 'vue'
import { arrangementApi } from '@/api'
import type { BookedExpense } from '@/api/arrangementApi'
import { RequestError } from '@/api/endpoint'
import type { Id } from '@/api/types'
import { tellFailure } from '@/common/feedback'
import { sameId } from '@/common/session'
import type { Chain } from '@/composables/useChain'

/** What a booking knows of an expense */
export interface Expense {
  code: string
  pay: number
  money: string
  classPath: { id: Id; text: string }[]
}

/**
 * Fills a claim in from the books, by the number of the booking. Another number empties what the former one has filled in,
 * and its late answer changes nothing any more.
 */
export function useBookedExpense(expense: Ref<Expense>, place: Chain<'org_id' | 'project_id'>) {
  const booking = shallowRef<BookedExpense>()
  /** Without a booking of this number the claim is filled in by hand. */
  const isUnknown = ref(false)
  let reading: { answer?: Promise<void> } = {}

  /** Lets go of the booking. What it has filled in stays. */
  function forget() {
    reading = {}
    booking.value = undefined
    isUnknown.value = false
    expense.value.pay = 1
  }

  function changeCode(code: string) {
    if (booking.value) {
      Object.assign(expense.value, { money: '', classPath: [] })
      void place.choose('org_id', null)
    }
    forget()
    expense.value.code = code
  }

  /** Once for each number, unless the network failed */
  const lookUp = () => (reading.answer ??= expense.value.code ? fillIn(reading) : undefined)

  async function fillIn(mine: typeof reading) {
    try {
      const found = await arrangementApi.showBookCode({ bookCode: expense.value.code })
      if (mine !== reading) return
      booking.value = found
      expense.value.pay = Number(found.bookPayType)
      expense.value.money = String(found.bookMoney ?? '')
      expense.value.classPath = [{ id: found.financialIds?.at(-1) ?? '', text: found.financialName }]
      if (!place.options.org_id) await place.reload()
      const isOffered = place.options.org_id?.some(({ value }) => sameId(value, found.bookOrgId))
      if (mine === reading) await place.choose('org_id', isOffered ? found.bookOrgId : null)
      if (mine === reading && isOffered) await place.choose('project_id', found.bookProId ?? null)
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      if (mine !== reading) return
      isUnknown.value = true
      if (error.isCutOff) mine.answer = undefined
      tellFailure(error)
    }
  }

  return { booking, isUnknown, changeCode, forget, lookUp }
}
