/** Days, weeks, months and years, by which points and collection count. */
import { dateText } from '../../src/common/dates.ts'

export type Period = 'day' | 'week' | 'month' | 'year'

/** From the first day to the one after the last. Times of the back end compare with both. */
export interface Span {
  begin: string
  end: string
}

/** The period that a day belongs to, or the one before it (-1) */
export function spanOf(period: Period, of = new Date(), turn = 0): Span {
  const [year, month, day] = [of.getFullYear(), of.getMonth(), of.getDate()]
  const monday = day - ((of.getDay() + 6) % 7)
  const start = (turns: number) =>
    ({
      day: new Date(year, month, day + turns),
      week: new Date(year, month, monday + 7 * turns),
      month: new Date(year, month + turns),
      year: new Date(year + turns, 0),
    })[period]
  return { begin: dateText(start(turn)), end: dateText(start(turn + 1)) }
}

export const isWithin = (time: string, { begin, end }: Span) => time >= begin && time < end
