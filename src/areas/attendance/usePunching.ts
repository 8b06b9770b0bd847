import { showToast } from 'vant'
import { computed, onUnmounted, ref, shallowRef } from 'vue'
import type { Told } from '@/api/types'
import { calcTiandituDistance } from '@/common/maps/distance'
import { orgDeta } from '@/common/session'
import { onShow, useNavigation, useScreen } from '@/platform/hooks'
import { getPosition, type Position } from '@/platform/position'
import { PhoneError } from '@/platform/system'
import { pageUrl } from '@/platform/url'
import { useClock } from './clock'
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

export type PunchResult = { type?: number; time: string; status?: number }

/** What all screens for punching do: read the day on each show, measure how far away the user is, and record the punch. */
export function usePunching<Day>(
  read: () => Promise<Day>,
  placeOf: (day: Day) => PunchPlace | null | undefined,
  metresTo = distanceInWgs84,
) {
  const screen = useScreen()
  const { navigateTo } = useNavigation()
  const now = useClock()

  const day = shallowRef<Day>()
  const isLoading = ref(true)
  /** Until the latest reading has ended well */
  const isOutdated = ref(false)
  onShow(load)

  let lastRead = 0
  async function load() {
    screen.title = orgDeta.value?.orgShortName || orgDeta.value?.orgName || screen.title
    const mine = ++lastRead
    isLoading.value = true
    isOutdated.value = true
    try {
      const answer = await read()
      if (mine !== lastRead) return
      day.value = answer
      isOutdated.value = false
    } finally {
      if (mine === lastRead) isLoading.value = false
    }
    if (place.value) await locate()
  }

  /** Whether a punch was sent since the day was read. Even if it failed it may be recorded, so no other may follow yet. */
  const isPunched = computed(() => punchedDay.value === day.value)
  const punchedDay = shallowRef<Day>()
  /** Why what is shown of the day may be out of date */
  const doubt = computed(() => (isLoading.value ? '加载中…' : isOutdated.value || isPunched.value ? '请重新进入本页' : ''))

  const place = computed(() => day.value && placeOf(day.value))
  const numRice = ref<number>()
  const inRange = computed(() => isInRange(numRice.value, place.value?.range))
  const isLocating = ref(false)
  /** Why the phone has no position */
  const trouble = ref('')

  async function locate(): Promise<Position | undefined> {
    isLocating.value = true
    try {
      const here = await getPosition()
      trouble.value = ''
      const { latitude, longitude } = place.value ?? {}
      if (longitude) numRice.value = metresTo(Number(latitude), Number(longitude), here)
      return here
    } catch (error) {
      if (!(error instanceof PhoneError)) throw error
      trouble.value = error.message
      showToast('获取地址失败，将导致部分功能不可用')
    } finally {
      isLocating.value = false
    }
  }

  let hasLeft = false
  onUnmounted(() => (hasLeft = true))

  /** Tells how a punch went. Refusals come as successful answers too. */
  async function record<Answer extends Told>(sending: Promise<Answer | null>, resultOf: (answer: Answer) => PunchResult) {
    try {
      const answer = await sending
      if (answer?.msg !== '成功') showToast(answer?.msg || '打卡失败')
      else if (hasLeft) showToast('打卡成功')
      else await navigateTo(pageUrl('pages/attendance/daka/result', resultOf(answer)))
    } finally {
      punchedDay.value = day.value
    }
  }

  return { now, day, isLoading, load, isPunched, doubt, numRice, inRange, isLocating, trouble, locate, record }
}
