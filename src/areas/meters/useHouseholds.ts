import { showToast } from 'vant'
import { ref, shallowRef } from 'vue'
import type { Id } from '@/api/types'
import { choose } from '@/common/choose'
import { sameId } from '@/common/session'
import { useAction } from '@/composables/useAction'
import { useScreen } from '@/platform/hooks'

interface Way<Household> {
  /** The list from which the first meter was opened */
  list: Household[]
  first: Household | undefined
  idOf: (household: Household) => Id
  /** Brings a meter on screen. */
  show: (household: Household) => unknown
  /** 户 or 个, as in 第 2 户/共 9 户 */
  unit: string
  /** The way out, beside those to the households */
  exit: string
  leave: () => unknown
}

/**
 * Goes from door to door. What has been read leaves the list for good, and the user stands in the gap: `goOn` offers them
 * the households on either side.
 */
export function useHouseholds<Household>({ list, first, idOf, show, unit, exit, leave }: Way<Household>) {
  const screen = useScreen()
  const left = shallowRef(list)
  const find = (household: Household) => left.value.findIndex((one) => sameId(idOf(one), idOf(household)))
  const gap = ref(first ? Math.max(find(first), 0) : 0)

  /** Another meter of the same room may stand anywhere: the way goes on from where it was. */
  function leaveOut(household: Household) {
    const index = find(household)
    if (index < 0) return
    left.value = left.value.filter((_, other) => other !== index)
    if (index < gap.value) gap.value--
  }

  const [goOn] = useAction(async () => {
    const { [gap.value - 1]: previous, [gap.value]: next } = left.value
    const way = await choose([...(previous ? ['上一户'] : []), ...(next ? ['下一户'] : []), exit], screen)
    if (way === exit) return leave()
    const household = way === '上一户' ? previous : next
    if (!way || !household) return
    await show(household)
    gap.value = find(household)
    showToast(`第 ${gap.value + 1} ${unit}/共 ${left.value.length} ${unit}`)
  })

  return { leaveOut, goOn }
}
