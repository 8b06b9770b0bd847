import { computed, ref, watch, type Ref } from 'vue'
import type { Duty } from '@/api/dutyApi'
import { longestWay, mayStillArrive } from '@/api/endpoint'
import type { Id, Who } from '@/api/types'
import { parseDate } from '@/common/dates'
import { askAbout } from '@/common/feedback'
import { isCurrent, sameId, unsent, who } from '@/common/session'
import { useScreen } from '@/screens/hooks'

/** From when a call is sent until it can't arrive any more, as the app gives up on it after 15 seconds */
const longestWait = 15_000 + longestWay

/** The punch on duty that may still arrive, whichever screen sent it, and until when by the phone's clock */
const stray = unsent<Who & { duty: Id | undefined; until: number }>('dutyPunch')

/** For how long it still may. A phone whose clock was set back meanwhile doesn't know. */
function timeLeft(duty: Id | undefined) {
  const mark = stray.value
  if (!mark || !isCurrent(mark) || !sameId(mark.duty, duty)) return -Infinity
  const left = mark.until - Date.now()
  return left > longestWait ? -Infinity : left
}

const warning = '刚才的打卡可能还会送达。现在再打一次，其中一次可能会被记为下班打卡。'

/**
 * The back end takes whichever punch of a duty comes second for the one off duty. So while the one on duty may still arrive,
 * the screen reads the day and offers no other: only who would be late by waiting may send one, and is asked first.
 */
export function useStrayPunch(
  {
    now,
    day,
    readAt,
    progress,
    lookForPunch,
  }: {
    now: Ref<Date>
    day: Ref<Partial<Duty> | undefined>
    readAt: Ref<number>
    progress: Ref<unknown>
    lookForPunch: () => void
  },
  isOn: Ref<boolean>,
) {
  const screen = useScreen()

  /** Seconds until it can't arrive any more, or none once the day shows what has become of it */
  const wait = ref(0)
  watch(
    [now, day, progress],
    () => {
      const left = timeLeft(day.value?.id)
      const isOpen = !isOn.value && !progress.value && readAt.value < performance.now() + left
      wait.value = isOpen ? Math.max(1, Math.ceil(left / 1000)) : 0
      if (isOpen) lookForPunch()
    },
    { immediate: true },
  )

  const isUrgent = computed(() => {
    const left = parseDate(day.value?.goTime).getTime() - now.value.getTime()
    return left > 0 && left < wait.value * 1000
  })
  const obstacle = computed(() => (wait.value && !isUrgent.value ? `请等 ${wait.value} 秒` : ''))
  const doubt = computed(() => (wait.value ? '刚才的打卡可能还会送达，正在确认。' : ''))

  /** Whether a punch may be sent now */
  async function mayPunch() {
    const words = { confirmButtonText: '再打一次', cancelButtonText: '再等等' }
    return !wait.value || (await askAbout(() => isOn.value, warning, words, screen))
  }

  /** Sends a punch, and keeps in mind that it may still arrive, also if the app closes before the answer comes. */
  async function follow<Answer>(send: () => Promise<Answer>) {
    if (isOn.value) return send()
    const earlier = stray.value
    const punch = { ...who(), duty: day.value?.id }
    const sentAt = performance.now()
    stray.value = { ...punch, until: Date.now() + longestWait }
    try {
      const answer = await send()
      stray.value = earlier
      return answer
    } catch (error) {
      const hung = mayStillArrive(error, sentAt)
      // A browser that leaves the app ends its calls as well. Then nothing follows, and the mark stays.
      await new Promise((resolve) => setTimeout(resolve))
      stray.value = hung ? { ...punch, until: Date.now() + longestWay } : earlier
      throw error
    }
  }

  return { obstacle, doubt, mayPunch, follow }
}
