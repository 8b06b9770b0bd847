const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** What the back end may send in place of a text */
type Text = string | null | undefined

/** Reads the back end's times, such as 2024-05-06 08:00:00, as local ones on every phone. */
export function parseDate(text: Text): Date {
  return new Date(
    (text ?? '')
      .replace(/-/g, '/')
      .replace('T', ' ')
      .replace(/\.\d+$/, ''),
  )
}

/** The weekday of a date, or the text itself if it is none. */
export function getWeekday(text: Text): string {
  return weekdays[parseDate(text).getDay()] ?? text ?? ''
}

/** 8 as 08 */
export const pad = (number: number) => String(number).padStart(2, '0')

/** 2024-05-06 */
export function dateText(date: Date): string {
  return `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`
}

/** 08:00:00 */
export function timeText(date: Date): string {
  return [date.getHours(), date.getMinutes(), date.getSeconds()].map(pad).join(':')
}

/** 8:05:00 */
export const shortTime = (date: Date) => timeText(date).replace(/^0/, '')

/** 2024年5月6日 */
export const longDate = (date: Date) => `${date.getFullYear()}年${date.getMonth() + 1}月${date.getDate()}日`

/** (周一) */
export const weekdayOf = (date: Date) => `(${getWeekday(dateText(date))})`

/** This day in another year, for the bounds of a field */
export function inYears(years: number): Date {
  const day = new Date()
  day.setFullYear(day.getFullYear() + years)
  return day
}

/** 2024-05-06 08:00:00, as the back end writes times */
export const dateTimeText = (date: Date) => `${dateText(date)} ${timeText(date)}`

/** 2024-05-06, from a time of the back end */
export const dayOf = (time: Text) => time?.slice(0, 10) ?? ''

/** 2024-05-06 08:00, from a time of the back end */
export const upToMinutes = (time: Text) => (time ?? '').split(':', 2).join(':')

/** 01小时 02分钟 05秒, from seconds */
export function tiemFilter(seconds: number | string | null | undefined): string {
  const time = Math.max(Number(seconds) || 0, 0)
  return `${pad(Math.floor(time / 3600))}小时 ${pad(Math.floor(time / 60) % 60)}分钟 ${pad(Math.floor(time % 60))}秒`
}

const units = [
  [31_104_000_000, '年前'],
  [2_592_000_000, '个月前'],
  [86_400_000, '天前'],
  [3_600_000, '小时前'],
  [60_000, '分钟前'],
] as const

/** How long ago a time was, in its largest unit. What is no time stays as it is, and the future is now. */
export function timeDiff(text: Text): string {
  if (!text) return ''
  const passed = Date.now() - parseDate(text.replace(/[年月]/g, '-').replace('日', '')).getTime()
  if (Number.isNaN(passed)) return text
  const unit = units.find(([length]) => passed >= length)
  return unit ? Math.floor(passed / unit[0]) + unit[1] : '刚刚'
}
