import { ref, shallowRef, type Ref } from 'vue'
import { arrangementApi } from '@/api'
import type { BookedExpense } from '@/api/arrangementApi'
import { lacksNetwork, RequestError } from '@/api/endpoint'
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
  /** The booking belongs to a company or project that the user can't choose: they say themselves which one it shall be. */
  const isElsewhere = ref(false)
  let reading: { answer?: Promise<void> } = {}
  /** What the last booking has filled in, even if the user has let go of it since */
  let filled: { money?: string; classPath?: Expense['classPath']; company?: Id } = {}

  /** Lets go of the booking. What it has filled in stays. */
  function forget() {
    reading = {}
    booking.value = undefined
    isUnknown.value = isElsewhere.value = false
    expense.value.pay = 1
  }

  function changeCode(code: string) {
    emptyFilled()
    forget()
    expense.value.code = code
  }

  /** What the user has changed by hand stays. */
  function emptyFilled() {
    const { money, classPath, company } = filled
    filled = {}
    if (expense.value.money === money) expense.value.money = ''
    if (expense.value.classPath === classPath) expense.value.classPath = []
    if (company && sameId(place.ids.org_id, company)) void place.choose('org_id', null)
  }

  /** Once for each number, unless the network failed */
  const lookUp = () => (reading.answer ??= expense.value.code ? fillIn(reading) : undefined)

  async function fillIn(mine: typeof reading) {
    try {
      const found = await arrangementApi.showBookCode({ bookCode: expense.value.code })
      if (mine !== reading) return
      booking.value = found
      isUnknown.value = false
      expense.value.pay = Number(found.bookPayType)
      expense.value.money = String(found.bookMoney ?? '')
      expense.value.classPath = [{ id: found.financialIds?.at(-1) ?? '', text: found.financialName }]
      const { money, classPath } = expense.value
      filled = { money, classPath }
      if (!place.options.org_id) await place.reload()
      if (mine !== reading) return
      isElsewhere.value = !place.options.org_id?.some(({ value }) => sameId(value, found.bookOrgId))
      if (isElsewhere.value) return
      filled.company = found.bookOrgId
      await place.choose('org_id', found.bookOrgId)
      if (mine !== reading) return
      const projects = found.bookProId ? place.options.project_id : undefined
      isElsewhere.value = !!projects && !projects.some(({ value }) => sameId(value, found.bookProId))
      if (!isElsewhere.value) await place.choose('project_id', found.bookProId ?? null)
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      if (mine !== reading) return
      isUnknown.value = true
      if (lacksNetwork(error)) mine.answer = undefined
      tellFailure(error)
    }
  }

  return { booking, isUnknown, isElsewhere, changeCode, forget, lookUp }
}
