import type { TimeLimit } from '@/api/arrangementApi'

export interface ChosenLimit extends TimeLimit {
  start: string
  end: string
}

export const units = [
  { text: '分', value: 1, most: 60 },
  { text: '时', value: 2, most: 24 },
  { text: '天', value: 3, most: 31 },
  { text: '月', value: 4, most: 12 },
]

/** Within some minutes, for a start. How many has to be chosen: nobody means one. */
export const newLimit = (): ChosenLimit => ({ time_type: 1, timeNumber: null, timeType2: 1, start: '', end: '' })

/** Asks for what is missing. */
export function problemOf({ time_type, timeNumber, start, end }: ChosenLimit) {
  if (time_type === 1) return timeNumber ? undefined : '请输入期间内时间'
  if (!start) return '请输入开始时间'
  return end ? undefined : '请输入结束时间'
}

/** As requests tell it, beside the two times, whose names differ */
export const limitOf = ({ time_type, timeNumber, timeType2 }: ChosenLimit): TimeLimit => ({ time_type, timeNumber, timeType2 })
