import { computed, onUnmounted, ref } from 'vue'
import { dateText } from '../common/dates'
import { onHide, onShow } from '../screens/hooks'

/** The present time, written anew every second while the user sees the screen. */
export function useClock() {
  const now = ref(new Date())
  let timer: ReturnType<typeof setInterval>

  const tick = () => (now.value = new Date())
  const stop = () => clearInterval(timer)
  onShow(() => {
    stop()
    tick()
    timer = setInterval(tick, 1000)
  })
  onHide(stop)
  onUnmounted(stop)
  return now
}

/** Today, for forms that offer no earlier day. It is another date only once another day has begun. */
export function useToday() {
  const now = useClock()
  return computed<Date>((before) => (before && dateText(before) === dateText(now.value) ? before : now.value))
}
