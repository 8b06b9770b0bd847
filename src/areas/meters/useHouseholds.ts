import { ref, shallowRef, watch, type ShallowRef } from 'vue'
import type { Id } from '@/api/types'
import { choose } from '@/common/choose'
import { ask, tellOn, whileLoading } from '@/common/feedback'
import { sameId } from '@/common/session'
import { useButton } from '@/composables/useButton'
import { useItem } from '@/composables/useItem'
import type { PageUrl } from '@/screens/table/page-table'
import { useNavigation, useScreen } from '@/screens/hooks'
import { moveTo, onceSeen } from '@/screens/stack'

export const yesOrNo = { confirmButtonText: '是', cancelButtonText: '否' }

interface Way<Household> {
  /** The meter on screen */
  meter: ShallowRef<Household | undefined>
  idOf: (household: Household) => Id
  /** Brings a meter on screen. */
  show: (household: Household) => unknown
  /** The address under which the screen opens at a meter with the rest of the way */
  address: (place: { item: Household; par: Household[]; gap: number }) => PageUrl
  /** Reads which households follow after so many of the way. */
  readOn?: (count: number) => Promise<Household[]>
  /** 户 or 个, as in 第 2 户/共 9 户 */
  unit: string
  /** The way out, beside those to the households */
  exit: string
  leave: () => unknown
}

/**
 * Goes from door to door, from the `first` meter through the list from which that was opened. What has been read leaves the
 * list for good, and the user stands in the gap: `goOn` offers them the households on either side. A reload changes nothing.
 */
export function useHouseholds<Household>({ meter, idOf, show, address, readOn, unit, exit, leave }: Way<Household>) {
  const screen = useScreen()
  const { navigateTo } = useNavigation()
  const first = useItem<Household>().value
  const left = shallowRef(useItem<Household[]>('par').value ?? [])
  const find = (household: Household) => left.value.findIndex((one) => sameId(idOf(one), idOf(household)))
  const gap = ref(useItem<number>('gap').value ?? (first ? Math.max(find(first), 0) : 0))

  watch([meter, left, gap], ([item, par, gap]) => item && moveTo(address({ item, par, gap }), screen))

  /** Another meter of the same room may stand anywhere: the way goes on from where it was. */
  function leaveOut(household: Household) {
    const index = find(household)
    if (index < 0) return
    left.value = left.value.filter((_, other) => other !== index)
    if (index < gap.value) gap.value--
  }

  const [goOn] = useButton(async () => {
    if (readOn && !left.value[gap.value]) {
      const further = await whileLoading(() => readOn(left.value.length), undefined, screen)
      left.value = [...left.value, ...further.filter((household) => find(household) < 0)]
    }
    const { [gap.value - 1]: previous, [gap.value]: next } = left.value
    const way = await choose([...(previous ? ['上一户'] : []), ...(next ? ['下一户'] : []), exit], screen)
    if (way === exit) return leave()
    const household = way === '上一户' ? previous : next
    if (!way || !household) return
    await show(household)
    // Somebody else may have read it by now.
    const index = find(household)
    if (index < 0) return
    gap.value = index
    tellOn(screen, `第 ${index + 1} ${unit}/共 ${left.value.length} ${unit}`)
  })

  /** After a reading: collects at once what it comes to, if there is a bill and the user wants that, and goes on from there. */
  async function collectAndGoOn(bill: PageUrl | undefined, title?: string) {
    const question = '当前抄表数据保存成功,是否现场收费'
    if (bill && (await ask(question, { ...yesOrNo, ...(title && { title }) }, screen))) await navigateTo(bill)
    await onceSeen(screen, () => goOn())
  }

  return { first, left, leaveOut, goOn, collectAndGoOn }
}
