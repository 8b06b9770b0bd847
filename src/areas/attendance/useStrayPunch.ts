import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import type { Duty } from '@/api/dutyApi'
import { isCutOff } from '@/api/endpoint'
import type { Id } from '@/api/types'
import { parseDate } from '@/common/dates'
import { askAbout } from '@/common/feedback'
import { sameId } from '@/common/session'
import { useReread, useScreen } from '@/platform/hooks'

/** What fails sooner, in milliseconds, has ended. A call that has hung so long may still be on its way. */
const hanging = 10_000
/** How much longer it may take until it arrives */
const longestWay = 60_000
const readingPause = 8000

/** The punch on duty on which the app has given up, whichever screen sent it */
const stray = shallowRef<{ duty: Id | undefined; until: number }>()

const warning = '刚才的打卡可能还会送达。现在再打一次，其中一次可能会被记为下班打卡。'

/**
 * The back end takes whichever punch of a duty comes second for the one off duty. So while the one on duty may still arrive,
 * the screen reads the day and offers no other: only who would be late by waiting may send one, and is asked first.
 */
export function useStrayPunch(
  { now, day, readAt }: { now: Ref<Date>; day: Ref<Partial<Duty> | undefined>; readAt: Ref<number> },
  isOn: Ref<boolean>,
) {
  const screen = useScreen()
  const reread = useReread()

  /** Seconds until it can't arrive any more, or none once the day shows what has become of it */
  const wait = ref(0)
  let askedAt = 0
  watch(
    [now, day],
    () => {
      const { duty, until = 0 } = stray.value ?? {}
      const time = performance.now()
      const isOpen = !isOn.value && readAt.value < until && sameId(duty, day.value?.id)
      wait.value = isOpen ? Math.max(1, Math.ceil((until - time) / 1000)) : 0
      if (!isOpen || time - askedAt < readingPause) return
      askedAt = time
      void reread()
    },
    { immediate: true },
  )

  const isUrgent = computed(() => {
    const left = parseDate(day.value?.goTime).getTime() - now.value.getTime()
    return left > 0 && left < wait.value * 1000
  })
  const obstacle = computed(() => (wait.value && !isUrgent.value ? `请等 ${wait.value} 秒` : ''))
  const doubt = computed(() => (wait.value ? '网络超时，刚才的打卡可能还会送达，正在确认。' : ''))

  async function mind(send: () => Promise<void>) {
    const words = { confirmButtonText: '再打一次', cancelButtonText: '再等等' }
    if (wait.value && !(await askAbout(() => isOn.value, warning, words, screen))) return
    const wasOn = isOn.value
    const sentAt = performance.now()
    try {
      await send()
    } catch (error) {
      const time = performance.now()
      const hung = isCutOff(error) && time - sentAt > hanging
      if (hung && !wasOn) stray.value = { duty: day.value?.id, until: time + longestWay }
      throw error
    }
  }

  return { obstacle, doubt, mind }
}
