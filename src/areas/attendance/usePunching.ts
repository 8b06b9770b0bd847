import { showToast } from 'vant'
import { computed, reactive, ref, shallowReactive, shallowRef, watch } from 'vue'
import { isCutOff, longestWay, mayStillArrive, RequestError } from '@/api/endpoint'
import type { Told } from '@/api/types'
import { calcTiandituDistance } from '@/common/maps/distance'
import { say } from '@/common/feedback'
import { isCurrent, ofUser, orgDeta, setPersonPost, who } from '@/common/session'
import { throttle } from '@/common/timing'
import { useReading } from '@/composables/useReading'
import { useRecord } from '@/composables/useRecord'
import { onShow, useNavigation, useReread, useScreen } from '@/screens/hooks'
import { getPosition, mayLocate, needsPermission, type Position } from '@/platform/position'
import { topScreen } from '@/screens/stack'
import { PhoneError } from '@/platform/system'
import { pageUrl } from '@/screens/url'
import { useClock } from '@/composables/useClock'
import { isInRange } from './punches'

/** Where one may punch. All may be missing. */
interface PunchPlace {
  latitude?: number | string
  longitude?: number | string
  /** In metres */
  range?: number | string
}

/** The distance in whole metres */
export type Measure = (latitude: number, longitude: number, here: Position) => number

const distanceInWgs84: Measure = (latitude, longitude, here) =>
  Math.round(calcTiandituDistance(latitude, longitude, here.latitude, here.longitude)[0])

/** How long a position counts as the present one, if the phone gives no other, in milliseconds */
const presentFor = 60_000

type PunchResult = { type?: number; time: string; status?: number }

/** A shift and a duty are punched each by itself, often on the same day. The tabs for them have these names. */
type PunchKind = '正常打卡' | '值班打卡'

/**
 * The punch that is on its way, whichever screen sent it, when the last one ended that may have been recorded, and until when
 * one that has hung may still be.
 */
const ownPunches = ofUser(() =>
  shallowReactive({ underWay: undefined as PunchKind | undefined, endedAt: -Infinity, openUntil: -Infinity }),
)

/** Screens that read the day from now on know of the punch, whatever else follows from its answer. */
async function noteEnd<Answer>(sending: Promise<Answer>, punches: ReturnType<typeof ownPunches>) {
  const sentAt = performance.now()
  try {
    const answer = await sending
    punches.endedAt = performance.now()
    return answer
  } catch (error) {
    if (isCutOff(error)) punches.endedAt = performance.now() // What was refused or never sent can be tried again at once.
    if (mayStillArrive(error, sentAt)) punches.openUntil = performance.now() + longestWay
    throw error
  }
}

/** What all screens for punching do: read the day on each show, measure how far away the user is, and record the punch. */
export function usePunching<Day>(
  kind: PunchKind,
  read: () => Promise<Day>,
  placeOf: (day: Day) => PunchPlace | null | undefined,
  metresTo = distanceInWgs84,
) {
  const screen = useScreen()
  const { navigateTo } = useNavigation()
  const now = useClock()
  const punches = ownPunches()

  const {
    record: reading,
    refresh,
    loading: isLoading,
  } = useRecord(async () => {
    const askedAt = performance.now()
    return { askedAt, day: await read() }
  })
  const day = computed(() => reading.value?.day)
  /** When the day was asked for that is known */
  const readAt = computed(() => reading.value?.askedAt ?? Infinity)
  const readPost = useReading(setPersonPost)
  const reread = useReread()
  onShow(load)
  // A new day has begun. The back end's clock may be a little behind the phone's.
  watch(() => new Date(now.value.getTime() - 10_000).getDate(), reread)
  /** For as long as a punch that has hung may still arrive */
  const lookForPunch = throttle(reread, 8000)
  watch(now, () => performance.now() < punches.openUntil && lookForPunch())

  function load() {
    void readPost()
    screen.title = orgDeta.value?.orgShortName || orgDeta.value?.orgName || screen.title
    return refresh()
  }

  /** What the button says while any punch is on its way, as no other may follow yet */
  const progress = computed(() => punches.underWay && (punches.underWay === kind ? '正在打卡…' : `${punches.underWay}提交中…`))
  /** Whether a punch may have been recorded since the day was read, so that no other may follow yet */
  const isOutdated = computed(() => !punches.underWay && readAt.value < punches.endedAt)

  const place = computed(() => day.value && placeOf(day.value))
  const fix = shallowRef<{ here: Position; at: number }>()
  const isPresent = computed(() => !!fix.value && Math.abs(now.value.getTime() - fix.value.at) < presentFor)
  const numRice = computed(() => {
    const { latitude, longitude } = place.value ?? {}
    return latitude && longitude && isPresent.value ? metresTo(Number(latitude), Number(longitude), fix.value!.here) : undefined
  })
  const inRange = computed(() => isInRange(numRice.value, place.value?.range))
  const isLocating = ref(false)
  // Whoever has caused the reading, the user may have walked since the last one.
  watch(reading, () => place.value && locate())

  const failure = shallowRef<PhoneError>()
  /** Why the phone has no position */
  const trouble = computed(() => (isPresent.value ? '' : (failure.value?.message ?? '')))

  let measuring = 0
  let measuredAt = 0
  async function measure(): Promise<Position | undefined> {
    const at = (measuredAt = Date.now())
    measuring++
    try {
      const here = await getPosition()
      if (at >= (fix.value?.at ?? 0)) fix.value = { here, at }
      failure.value = undefined
      return here
    } catch (error) {
      if (!(error instanceof PhoneError)) throw error
      failure.value = error
      if (needsPermission(error)) fix.value = undefined
    } finally {
      measuring--
    }
  }

  /** Whoever is on the way sees by themselves that they have arrived, and whoever leaves can't punch from afar. */
  watch(now, async () => {
    const pause = inRange.value && !failure.value ? 30_000 : 12_000
    if (!place.value || measuring || Date.now() - measuredAt < pause) return
    measuredAt = Date.now()
    if (!failure.value || !needsPermission(failure.value) || (await mayLocate())) await measure()
  })

  async function locate(): Promise<Position | undefined> {
    isLocating.value = true
    const here = await measure().finally(() => (isLocating.value = false))
    if (!here && screen === topScreen.value) showToast('获取地址失败，将导致部分功能不可用')
    return here
  }

  /** Tells how a punch went, and reads again the day and the badges. Refusals come as successful answers too. */
  async function record<Answer extends Told>(sending: Promise<Answer | null>, resultOf: (answer: Answer) => PunchResult) {
    punches.underWay = kind
    const sender = who()
    const company = orgDeta.value?.orgShortName || orgDeta.value?.orgName || ''
    /** Whoever is elsewhere by now, on the tab for the other kind or in another company, reads which punch it is about. */
    const named = (words: string) => {
      if (!isCurrent(sender)) return `${company}${kind}：${words}`
      return screen === topScreen.value ? words : `${kind}：${words}`
    }
    try {
      const answer = await noteEnd(sending, punches)
      if (!answer) {
        // The day, read again, knows better: here it shows by itself.
        if (screen !== topScreen.value) showToast(named('没有收到结果，请核对打卡记录'))
        return
      }
      if (answer.msg !== '成功') return void showToast(named(answer.msg || '打卡失败'))
      const punch = resultOf(answer)
      const result = pageUrl('pages/attendance/daka/result', punch)
      await navigateTo(result)
      if (topScreen.value?.url !== result) showToast(named(`${Number(punch.type) === 1 ? '上班' : '下班'}打卡成功`))
    } catch (error) {
      // Without a word, as after a refusal to a session that is over, the user would believe that they have punched.
      const words = error instanceof RequestError && (error.message || (isCurrent(sender) && '打卡失败'))
      if (words) error.message = named(words)
      throw error
    } finally {
      punches.underWay = undefined
      if (screen === topScreen.value) void reread()
    }
  }

  /** Where one button may punch on and off without a question, a tap that repeats a lost punch must not be the next one. */
  function warnOfNextPunch(error: unknown): never {
    if (isCutOff(error)) void say('网络中断，刚才的打卡可能已经成功。请核对打卡记录后再继续。', {}, screen)
    throw error
  }

  const range = reactive({ distance: numRice, inRange, isLocating, trouble })
  return { now, day, readAt, isLoading, load, lookForPunch, progress, isOutdated, range, locate, record, warnOfNextPunch }
}
