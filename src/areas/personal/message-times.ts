import { dateText, parseDate, upToMinutes } from '@/common/dates'
import type { Message } from './settle-messages'

/** Whether a message comes so long after another that its time stands above it */
export function isLongAfter(earlier: Message['beginTime'], later: Message['beginTime']): boolean {
  const passed = parseDate(later).getTime() - parseDate(earlier).getTime()
  return !(passed < 3 * 60_000)
}

/** The time of a message, without the parts of its date that go without saying */
export function labelOf(time: string, today = dateText(new Date())): string {
  const [date = '', clock = ''] = upToMinutes(time).split(' ')
  if (date === today) return clock
  return date.slice(0, 4) === today.slice(0, 4) ? `${date.slice(5)} ${clock}` : `${date} ${clock}`
}
