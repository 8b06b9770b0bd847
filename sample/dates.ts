import { dateText } from '../src/common/dates.ts'

/** A day as the back end writes it, counted from today: -1 is yesterday. */
export function dayFromNow(days: number): string {
  const date = new Date()
  date.setDate(date.getDate() + days)
  return dateText(date)
}
