import type { LeaveShiftDay, LeaveShiftHour, LeaveShiftMonth } from '@/api/punchClockApi'
import { pad } from '@/common/dates'

/** Numbers all segments, so that those without a gap between them have consecutive numbers. */
export function numberSegments(months: LeaveShiftMonth[]) {
  let key = 1
  months.forEach((month, position) =>
    (month.day ??= []).forEach((day, index, days) => {
      const before = days[index - 1]
      const dayIsMissing = before ? day.days - before.days !== 1 : position === 1 && Number(day.days) !== 1
      if (dayIsMissing) key++
      for (const hour of (day.draloOaFrequencyHour ??= [])) hour.key = key++
    }),
  )
}

/** Makes true or false of what may come as 0, be it a number or a text. */
export function readMarks(months: LeaveShiftMonth[]) {
  const days = months.flatMap(({ day }) => day)
  for (const row of [...months, ...days]) row.status = !!Number(row.status)
  for (const row of [...days, ...days.flatMap((day) => day.draloOaFrequencyHour)]) row.selected = !!Number(row.selected)
}

const timeOf = ({ years, months, days }: LeaveShiftDay, hour: string) => hour && `${years}-${pad(months)}-${pad(days)} ${hour}`

const chosenIn = (months: LeaveShiftMonth[]) =>
  months
    .flatMap(({ day }) => day)
    .flatMap((day) => day.draloOaFrequencyHour.filter(({ selected }) => selected).map((hour) => ({ day, hour })))

/** Keeps what was open and chosen before another reading, and answers whether all that was chosen is still there. */
export function keepChoice(months: LeaveShiftMonth[], before: LeaveShiftMonth[]): boolean {
  const days = before.flatMap(({ day }) => day)
  for (const month of months) {
    month.status = !!before.find((other) => other.year === month.year && other.month === month.month)?.status
    for (const day of month.day) {
      const earlier = days.find((other) => timeOf(other, '-') === timeOf(day, '-'))
      day.status = !!earlier?.status
      for (const hour of day.draloOaFrequencyHour) {
        const isSame = (other: LeaveShiftHour) => other.hour_upper === hour.hour_upper && other.hour_lower === hour.hour_lower
        hour.selected = !!earlier?.draloOaFrequencyHour.find(isSame)?.selected
      }
      day.selected = day.draloOaFrequencyHour.some(({ selected }) => selected)
    }
  }
  return chosenIn(months).length === chosenIn(before).length
}

/** From the first to the last chosen segment, or what is wrong with the choice. */
export function chosenPeriod(months: LeaveShiftMonth[]): { beginTime: string; endTime: string } | string {
  const chosen = chosenIn(months)
  const [first, last] = [chosen.at(0), chosen.at(-1)]
  if (!first || !last) return '请选择请假时间！'
  const isGapless = chosen.every(({ hour }, index) => hour.key === first.hour.key! + index)
  if (!isGapless) return '请假时间需要连续，如请假时间不连续，请分批次申请！'
  const beginTime = timeOf(first.day, first.hour.hour_upper)
  const endTime = timeOf(last.day, last.hour.hour_lower)
  return beginTime && endTime ? { beginTime, endTime } : '参数异常！'
}

/** A day counts as chosen while any of its segments is. */
export function toggleSegment(day: LeaveShiftDay, hour: LeaveShiftHour) {
  hour.selected = !hour.selected
  day.selected = day.draloOaFrequencyHour.some(({ selected }) => selected)
}

export function toggleDay(day: LeaveShiftDay) {
  day.selected = !day.selected
  for (const hour of day.draloOaFrequencyHour) hour.selected = day.selected
}
