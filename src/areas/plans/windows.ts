import type { PlanWindow } from '@/api/cycleplanApi'

/** By `unitCyclePeriod` */
export const periods = ['日', '周', '月', '季', '年']
export const mostWindows = 6

export type Edge = 'start' | 'end'
export type Field = Exclude<keyof PlanWindow, 'name'>
/** Windows are filled in this order: another choice empties whatever follows it. */
const fields: Field[] = ['startMonth', 'startTime', 'endMonth', 'endTime']

export const emptyWindows = (count: number): PlanWindow[] =>
  Array.from({ length: count }, (_, name) => ({ name, startTime: null, endTime: null, startMonth: null, endMonth: null }))

const hasMonths = (period: number) => period >= 3
export const fieldsOf = (period: number, edge: Edge): Field[] =>
  hasMonths(period) ? [`${edge}Month`, `${edge}Time`] : [`${edge}Time`]

export const isComplete = (period: number, window: PlanWindow) =>
  fields.every((field) => window[field] !== null || (field.endsWith('Month') && !hasMonths(period)))

/** What has to be chosen before this one, in words */
export function missingBefore(windows: PlanWindow[], index: number, edge: Edge): string | undefined {
  if (edge === 'end') return windows[index]!.startTime === null ? `请先选择第${index + 1}次开始时间` : undefined
  return index && windows[index - 1]!.endTime === null ? `请先完善第${index}次循环` : undefined
}

/** Times of day count as numbers, too: 08:30 is 830. */
const numberOf = (value: PlanWindow[Field]) => Number(String(value).replace(':', ''))

/** Why a choice can't be taken: windows follow each other within a period. */
export function refusalOf(
  period: number,
  windows: PlanWindow[],
  index: number,
  field: Field,
  value: PlanWindow[Field],
): string | undefined {
  const isStart = field.startsWith('start')
  if (isStart && !index) return undefined
  const own = { ...windows[index]!, [field]: value }
  const [month, time] = isStart ? [own.startMonth, own.startTime] : [own.endMonth, own.endTime]
  const earlier = windows[index - 1]!
  const [lastMonth, lastTime] = isStart ? [earlier.endMonth, earlier.endTime] : [own.startMonth, own.startTime]

  const mayBeEqual = field.endsWith('Month') || (!isStart && period > 0)
  const isLaterMonth = field.endsWith('Time') && numberOf(month) > numberOf(lastMonth)
  const [chosen, limit] = (field.endsWith('Month') ? [month, lastMonth] : [time, lastTime]).map(numberOf) as [number, number]
  if (isLaterMonth || chosen > limit || (mayBeEqual && chosen === limit)) return undefined
  return isStart
    ? `${index + 1}次循环的开始时间不能小于等于${index}次循环的结束时间`
    : `${index + 1}次循环的结束时间不能小于${period ? '' : '等于'}${index + 1}次循环的开始时间`
}

export function withChoice(windows: PlanWindow[], index: number, field: Field, value: PlanWindow[Field]): PlanWindow[] {
  const emptied = Object.fromEntries(fields.slice(fields.indexOf(field) + 1).map((later) => [later, null]))
  return emptyWindows(windows.length).map((empty, position) => {
    if (position > index) return empty
    return position === index ? { ...windows[index]!, [field]: value, ...emptied } : windows[position]!
  })
}

// In words

interface Choice {
  text: string
  value: string | number
}
const upTo = (count: number, first = 1): string[] => Array.from({ length: count }, (_, index) => String(index + first))
const asChoices = (values: string[]): Choice[] => values.map((value) => ({ text: value, value }))
const numbered = (texts: string[]): Choice[] => texts.map((text, index) => ({ text, value: index + 1 }))

const hours = asChoices(upTo(24, 0).map((hour) => hour.padStart(2, '0')))
const quarters = asChoices(['00', '15', '30', '45'])
const weekdays = numbered(['周一', '周二', '周三', '周四', '周五', '周六', '周日'])
const quarterMonths = numbered(['本季度一月', '本季度二月', '本季度三月'])

/** What there is to choose from, in one column or two */
export function columnsOf(period: number, field: Field): Choice[][] {
  if (field.endsWith('Month')) return [period === 3 ? quarterMonths : asChoices(upTo(12))]
  if (!period) return [hours, quarters]
  return [period === 1 ? weekdays : asChoices(upTo(28))]
}

const edgeWords = { start: '开始', end: '结束' }
export const placeholderOf = (period: number, edge: Edge) => `选择${edgeWords[edge]}${[2, 4].includes(period) ? '日期' : '时间'}:`

export function titleOf(period: number, edge: Edge, field: Field): string {
  const times = ['时间', '日期', '日期 (号)', '时间 (号)', '日期 (号)']
  return `${periods[period]}循环${edgeWords[edge]}${field.endsWith('Month') ? '月份' : times[period]}`
}

export function textOf(period: number, window: PlanWindow, edge: Edge): string {
  const [month, time] = edge === 'start' ? [window.startMonth, window.startTime] : [window.endMonth, window.endTime]
  if (month === null && time === null) return ''
  if (period === 0) return String(time)
  if (period === 1) return weekdays[Number(time) - 1]!.text
  if (period === 2) return `${time}号`
  return period === 3 ? `本季度第${month}月 ${time ?? ''}号` : `${month}月 ${time ?? ''}日`
}
