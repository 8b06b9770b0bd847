import { computed } from 'vue'
import type { ClockDay, ClockRecord } from '@/api/punchClockApi'
import { timeText } from '@/common/dates'
import { who } from '@/common/session'
import { judgeClockAndStatus, punchState, type PunchWindows } from './punches'
import { usePunching, type Measure } from './usePunching'

export const hourText = (moment: number) => timeText(new Date(moment)).slice(0, 5)

/** The day's shift and its next punch. */
export function useShifts(read: () => Promise<ClockDay>, windows: PunchWindows, metresTo?: Measure) {
  const punching = usePunching('正常打卡', read, placeOf, metresTo)
  const { now, day, range } = punching

  const judged = computed(() => day.value && judgeClockAndStatus(day.value, now.value.getTime(), windows))
  const currentList = computed(() => judged.value?.currentList ?? [])
  const newClockData = computed(() => judged.value?.newClockData)

  /** Why nothing can be punched now */
  const obstacle = computed(() => {
    if (!newClockData.value) return '现在没有要打的卡'
    const { opensAt } = newClockData.value
    if (opensAt) return `${hourText(opensAt)} 起可打卡`
    if (range.inRange) return ''
    const { frequency_longitude, frequency_range } = day.value!.draloOaFrequenc!
    if (!frequency_longitude || !frequency_range) return '没有设置打卡地点'
    if (range.isLocating) return '正在定位…'
    return range.distance === undefined ? '没有位置' : '不在考勤范围'
  })

  /** The next punch as it is recorded when made now. */
  function takePunch(clock_time: string, date: string): ClockRecord {
    const { draloOaFrequenc, draloOaFrequencyUser } = day.value!
    const next = newClockData.value!
    const [clock_year, clock_month, clock_day] = date.split('-').map(Number)
    return {
      user_id: who().user_id,
      frequency_id: draloOaFrequenc!.id,
      frequency_user_id: draloOaFrequencyUser?.[0]?.id ?? '',
      frequency_hour_id: next.hour.id,
      clock_time,
      clock_state: punchState(next, now.value.getTime()),
      clock_commuting: next.clock_commuting,
      clock_year,
      clock_month,
      clock_day,
      id: next.id ?? null,
    }
  }

  return { ...punching, judged, currentList, newClockData, obstacle, takePunch }
}

function placeOf({ draloOaFrequenc: shift }: ClockDay) {
  return shift && { latitude: shift.frequency_latitude, longitude: shift.frequency_longitude, range: shift.frequency_range }
}
