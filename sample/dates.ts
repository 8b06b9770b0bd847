/** Times as the back end writes them, counted from the present. */
import { dateText, dateTimeText, parseDate } from '../src/common/dates.ts'

export const now = () => dateTimeText(new Date())
export const minutesAgo = (minutes: number) => dateTimeText(new Date(Date.now() - minutes * 60_000))

/** A day, counted from today: -1 is yesterday. */
export function dayFromNow(days: number): string {
  const date = new Date()
  date.setDate(date.getDate() + days)
  return dateText(date)
}

/** A time some days after another day or time: daysAfter('2024-05-06', -1, '08:30') */
export function daysAfter(day: string, days: number, time: string): string {
  const date = parseDate(day)
  date.setDate(date.getDate() + days)
  return `${dateText(date)} ${time}:00`
}

/** A time some days from today, such as on(-1, '08:30') */
export const on = (days: number, time: string) => `${dayFromNow(days)} ${time}:00`

/** The same for what has happened already: what would still lie ahead today was a moment ago. */
export const past = (days: number, time: string) => (on(days, time) < now() ? on(days, time) : minutesAgo(1))

/** A month, counted from this one, such as 2024-05 */
export function monthFromNow(months: number): string {
  const date = new Date()
  return dateText(new Date(date.getFullYear(), date.getMonth() + months)).slice(0, 7)
}
