import { computed, onUnmounted, ref } from 'vue'
import { dateText, getWeekday, timeText } from '../common/dates'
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

/** 8:05:00 */
export const shortTime = (date: Date) => timeText(date).replace(/^0/, '')

/** 2024年5月6日 */
export const longDate = (date: Date) => `${date.getFullYear()}年${date.getMonth() + 1}月${date.getDate()}日`

/** (周一) */
export const weekdayOf = (date: Date) => `(${getWeekday(dateText(date))})`
