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

/** Within some minutes, for a start: one, or as many as have to be chosen yet */
export const newLimit = (timeNumber: 1 | null): ChosenLimit => ({ time_type: 1, timeNumber, timeType2: 1, start: '', end: '' })

/** As requests tell it, beside the two times, whose names differ */
export const limitOf = ({ time_type, timeNumber, timeType2 }: ChosenLimit): TimeLimit => ({ time_type, timeNumber, timeType2 })
