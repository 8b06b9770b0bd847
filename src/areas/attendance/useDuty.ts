import { computed } from 'vue'
import { dutyApi } from '@/api'
import type { DutyPunch } from '@/api/dutyApi'
import { shortTime } from '@/common/dates'
import { usePunching, type Measure } from './usePunching'
import { useStrayPunch } from './useStrayPunch'

type DutyDay = Awaited<ReturnType<typeof dutyApi.getDutyClockDet>>

const isFree = ({ whetherDuty }: DutyDay) => Number(whetherDuty) === 2

/** The day's duty and how it has been punched. */
export function useDuty(read: () => Promise<DutyDay>, metresTo?: Measure) {
  const punching = usePunching('值班打卡', read, placeOf, metresTo)
  const { now, day, progress, record, warnOfNextPunch } = punching

  const hasDuty = computed(() => !!day.value && !isFree(day.value))
  /** 1 to be punched on, 2 off, 3 both done */
  const clockType = computed(() => (!day.value?.goTimeInfo ? 1 : day.value.outTimeInfo ? 3 : 2))
  const card = computed(() => ({
    begin: day.value?.goTime || '--日--:--',
    end: day.value?.outTime || '--日--:--',
    toWorkData: shown(day.value?.goTimeInfo, 1),
    offWorkData: shown(day.value?.outTimeInfo, 2),
  }))

  const stray = useStrayPunch(
    punching,
    computed(() => clockType.value > 1),
  )
  const obstacle = computed(() => progress.value || stray.obstacle.value)

  /** Whether this is the punch on or off duty, the back end decides. */
  async function punch(body: Parameters<typeof dutyApi.punchBeondutyClock>[0]) {
    if (!(await stray.mayPunch())) return
    const time = shortTime(now.value)
    const sending = stray.follow(() => dutyApi.punchBeondutyClock(body))
    await record(sending, ({ clock_commuting: type, clock_state: status }) => ({ type, time, status })).catch(warnOfNextPunch)
  }

  return { ...punching, hasDuty, clockType, card, obstacle, doubt: stray.doubt, punch }
}

function placeOf(day: DutyDay) {
  return isFree(day) ? null : { latitude: day.latitude, longitude: day.longitude, range: day.beonduty_range }
}

/** Any clock_state but 0 means that the duty began late, or ended early. */
function shown(punch: DutyPunch | null | undefined, lapse: number) {
  return punch ? { ...punch, clock_state: Number(punch.clock_state) && lapse } : { clock_state: 5 }
}
