import { showToast } from 'vant'
import { computed, reactive, ref, shallowReactive, watch } from 'vue'
import { isCutOff } from '@/api/endpoint'
import type { Told } from '@/api/types'
import { calcTiandituDistance } from '@/common/maps/distance'
import { say } from '@/common/feedback'
import { orgDeta, setPersonPost } from '@/common/session'
import { useReading } from '@/composables/useReading'
import { useRecord } from '@/composables/useRecord'
import { onShow, useNavigation, useReread, useScreen } from '@/platform/hooks'
import { getPosition, type Position } from '@/platform/position'
import { topScreen } from '@/platform/stack'
import { PhoneError } from '@/platform/system'
import { pageUrl } from '@/platform/url'
import { useClock } from '@/composables/useClock'
import { isInRange } from './punches'

/** Where one may punch. All may be missing. */
export interface PunchPlace {
  latitude?: number | string
  longitude?: number | string
  /** In metres */
  range?: number | string
}

/** The distance in whole metres */
export type Measure = (latitude: number, longitude: number, here: Position) => number

const distanceInWgs84: Measure = (latitude, longitude, here) =>
  Math.round(calcTiandituDistance(latitude, longitude, here.latitude, here.longitude)[0])

/** Where one button punches on and off without a question, a tap that repeats a lost punch must not be the next one. */
export function warnOfNextPunch(error: unknown): never {
  if (isCutOff(error)) void say('网络中断，刚才的打卡可能已经成功。请核对打卡记录后再继续。')
  throw error
}

export type PunchResult = { type?: number; time: string; status?: number }

/** The punch that is on its way, whichever screen sent it, and when the last one ended that may have been recorded. */
const punches = shallowReactive({ underWay: false, endedAt: -Infinity })

/** Screens that read the day from now on know of the punch, whatever else follows from its answer. */
async function noteEnd<Answer>(sending: Promise<Answer>) {
  try {
    const answer = await sending
    punches.endedAt = performance.now()
    return answer
  } catch (error) {
    if (isCutOff(error)) punches.endedAt = performance.now() // What was refused or never sent can be tried again at once.
    throw error
  }
}

/** What all screens for punching do: read the day on each show, measure how far away the user is, and record the punch. */
export function usePunching<Day>(
  read: () => Promise<Day>,
  placeOf: (day: Day) => PunchPlace | null | undefined,
  metresTo = distanceInWgs84,
) {
  const screen = useScreen()
  const { navigateTo } = useNavigation()
  const now = useClock()

  const {
    record: reading,
    refresh,
    loading: isLoading,
  } = useRecord(async () => {
    const askedAt = performance.now()
    return { askedAt, day: await read() }
  })
  const day = computed(() => reading.value?.day)
  const readPost = useReading(setPersonPost)
  const reread = useReread()
  onShow(load)

  function load() {
    void readPost()
    screen.title = orgDeta.value?.orgShortName || orgDeta.value?.orgName || screen.title
    return refresh()
  }

  const isPunching = computed(() => punches.underWay)
  /** Whether a punch may have been recorded since the day was read, so that no other may follow yet */
  const isOutdated = computed(() => !isPunching.value && !!reading.value && reading.value.askedAt < punches.endedAt)

  const place = computed(() => day.value && placeOf(day.value))
  const numRice = ref<number>()
  const inRange = computed(() => isInRange(numRice.value, place.value?.range))
  const isLocating = ref(false)
  // Whoever has caused the reading, the user may have walked since the last one.
  watch(reading, () => place.value && locate())
  /** Why the phone has no position */
  const trouble = ref('')

  async function measure(): Promise<Position> {
    measuredAt = performance.now()
    const here = await getPosition()
    const { latitude, longitude } = place.value ?? {}
    if (longitude) numRice.value = metresTo(Number(latitude), Number(longitude), here)
    return here
  }

  /** Whoever is still on the way sees by themselves that they have arrived. */
  let measuredAt = 0
  watch(now, () => {
    const isOnTheWay = numRice.value !== undefined && !inRange.value
    if (isOnTheWay && !isLocating.value && performance.now() - measuredAt > 12_000) void measure().catch(() => {})
  })

  async function locate(): Promise<Position | undefined> {
    isLocating.value = true
    try {
      const here = await measure()
      trouble.value = ''
      return here
    } catch (error) {
      if (!(error instanceof PhoneError)) throw error
      trouble.value = error.message
      showToast('获取地址失败，将导致部分功能不可用')
    } finally {
      isLocating.value = false
    }
  }

  /** Tells how a punch went, and reads again the day and the badges. Refusals come as successful answers too. */
  async function record<Answer extends Told>(sending: Promise<Answer | null>, resultOf: (answer: Answer) => PunchResult) {
    punches.underWay = true
    try {
      const answer = await noteEnd(sending)
      if (!answer) return // The day, read again, knows better.
      if (answer.msg !== '成功') return void showToast(answer.msg || '打卡失败')
      const result = pageUrl('pages/attendance/daka/result', resultOf(answer))
      await navigateTo(result)
      if (topScreen.value?.url !== result) showToast('打卡成功') // The user is elsewhere by now.
    } finally {
      punches.underWay = false
      if (screen === topScreen.value) void reread()
    }
  }

  const range = reactive({ distance: numRice, inRange, isLocating, trouble })
  return { now, day, isLoading, load, isPunching, isOutdated, range, locate, record }
}
