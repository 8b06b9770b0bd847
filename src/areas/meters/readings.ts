import type { DueMeter, Meter, OlderMeter } from '@/api/meterApi'
import { dateText, parseDate } from '@/common/dates'
import { phrase, splicing } from '@/common/texts'

/** Where a meter is: the room of an owner's, and the name of any other, or else what is known of its room */
export const placeOf = ({ meterType, district, floor, unit, houseNumber, meterName }: Partial<Meter>) =>
  Number(meterType) === 1 && district
    ? phrase`${district}-${floor}-${unit}-${houseNumber}`
    : meterName || splicing(false, [floor, unit, houseNumber])

/** The same in the older records, which say it in one word where there is no room */
export const olderPlaceOf = ({ district, floor, unit, house_number, doorCode }: OlderMeter) =>
  splicing(false, [district, floor, unit, house_number]) || doorCode

const isGiven = (value: unknown) => value != null && value !== ''

/** A last reading of 0 counts as none. */
export const lastValueOf = ({ lastMeterValue, meterInitialValue }: Partial<DueMeter>) =>
  Number(lastMeterValue) || Number(meterInitialValue) || 0

/** What has been used since the last reading, and what that costs in yuan, if the price is known */
export function usageOf(meter: Partial<DueMeter>, value: string) {
  const difference = (Number(value) || 0) - lastValueOf(meter)
  const usage = difference > 0 ? difference * (Number(meter.meterRate) || 1) : 0
  return { usage, amount: isGiven(meter.price) ? usage * Number(meter.price) : null }
}

/** Why a reading can't be saved, if it can't */
export function findFault(value: string, last: number): string | undefined {
  if (!Number(value)) return '本次抄表量不能为空'
  if (!(Number(value) > last)) return '本次抄表量必须大于上次抄表量'
}

const monthsOf = (cycle: DueMeter['cycleValue']) => Number.parseInt(String(cycle)) || 1

/** When a meter is to be read again. A day that the month doesn't have runs on into the next one. */
export function nextReadingDate(last: string | null | undefined, cycle: DueMeter['cycleValue']): string {
  const date = parseDate(last)
  date.setMonth(date.getMonth() + monthsOf(cycle))
  return Number.isNaN(date.getTime()) ? '--' : dateText(date)
}

/** How many whole days ago a meter was read, and whether that is too long */
export function daysSince(last: string | null | undefined, cycle: DueMeter['cycleValue'] = 1) {
  const days = Math.floor((Date.now() - parseDate(last).getTime()) / 86_400_000) || 0
  return { days, isOverdue: days > 30 * monthsOf(cycle) }
}
