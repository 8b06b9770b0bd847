import { shallowRef, watch } from 'vue'
import type { RedDotCounters } from '../api/chatApi'
import { loadCounters } from '../common/counters'
import { onEvent } from '../common/events'
import { who, type Id } from '../common/session'
import { itemList } from '../common/tiles'
import { inOrder } from '../common/timing'
import { onShow, useScreen } from '../screens/hooks'
import { topScreen } from '../screens/stack'
import { setTabBarBadge } from '../screens/tab-bar'
import { useReading } from './useReading'

const counters = shallowRef<RedDotCounters>({})

function show(now: RedDotCounters) {
  counters.value = now
  const { count, count2, count3, count4 } = now
  ;[count, count2, count3, count4].forEach((number, tab) => setTabBarBadge(tab, number))
}
// What waits for one user in one company says nothing about another.
watch(
  () => Object.values(who()).join(),
  () => show({}),
)

const menuIds = itemList.flatMap(({ project }) => project.map(({ menuId }) => menuId))
const countAnew = inOrder((tmp: Id[]) => loadCounters('yuangong_home', tmp))

/**
 * Keeps the badges of the tab bar current while the user is on this one of its screens. Hands out the counters behind them, and the
 * way to count anew. A tab without entries of its own `asksFor` none, and keeps only the badge of 我的 current.
 */
export function useTabBadges(asksFor: Id[] = menuIds) {
  const screen = useScreen()
  const count = useReading(async () => {
    const answer = await countAnew(asksFor)
    // The back end may count only what it is asked for.
    if (answer) show({ ...counters.value, ...(asksFor.length ? answer : { count4: answer.count4 }) })
  }, true)
  onShow(count)
  onEvent('getUserList', () => screen === topScreen.value && count())
  return { counters, count }
}
