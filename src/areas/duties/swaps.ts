import { shiftApi } from '@/api'
import type { PlannedDay, Swap } from '@/api/shiftApi'
import { getWeekday } from '@/common/dates'
import { who } from '@/common/session'
import { phrase, splicing } from '@/common/texts'

/** What a swap is about, as lists and as records call it */
const kinds = [
  { listName: '值班调班', name: '值班换班', picture: '/static/zb.jpg' },
  { listName: '值日调班', name: '值日换班', picture: '/static/mine/duty.png' },
  { listName: '排班调休', name: '排班调休', picture: '/static/pb.png' },
] as const

/** Working days and days of rest are swapped alike. */
export const kindOf = (shift_type: unknown) => kinds[Number(shift_type) - 1] ?? kinds[2]

export const isPending = (swap: Swap) => Number(swap.shift_state) === 0
export const decidedAt = (swap: Swap) => (isPending(swap) ? null : swap.updateTime)

/** The day with which what is swapped begins */
export const dayOf = (span: string | null | undefined) => (span ?? '').split(' ')[0]!

/** Such as 2024-05-06 周一, as swaps are about days */
export const withWeekday = (span: string | null | undefined) => splicing(false, [dayOf(span), getWeekday(dayOf(span))], ' ')

/** What its decider agrees to, or refuses: of a duty, who has which day from then on */
export function subjectOf({ user_name, shift_type, active_time, passive_time }: Swap): string {
  const [given, got] = [active_time, passive_time].map(withWeekday)
  if (Number(shift_type) < 3 && got) return phrase`您值${given}，${user_name}值${got}`
  return phrase`${user_name}的${kindOf(shift_type).listName}：${splicing(false, [given, got], ' 调换到 ')}`
}

/** "2024-05-06 08:00 - 2024-05-06 09:00", as a day duty is swapped */
export function daySpan({ duty_time, go_time, down_time }: Pick<shiftApi.DayDuty, 'duty_time' | 'go_time' | 'down_time'>) {
  return `${duty_time} ${go_time} - ${duty_time} ${down_time}`
}

/** Its hours: 08:00到09:00 */
export function hoursOf(span: string) {
  const [, from, , , to] = span.split(' ')
  return [from, to].filter(Boolean).join('到')
}

export const isWorkingDay = ({ frequency_state }: PlannedDay) => Number(frequency_state) === 0

// The lists in which a swap stands. Each read page by page.

export const readDutySwaps = (pageIndex: number) => shiftApi.getDutyshift({ ...who(), shift_type: 1, pageIndex })
export const readDayDutySwaps = (pageIndex: number) => shiftApi.getShiftList({ ...who(), shift_type: 2, pageIndex })
export function readDayMoves(pageIndex: number) {
  const { user_id, org_id: orgId } = who()
  return shiftApi.getShiftList({ user_id, orgId, shift_type: 3, pageIndex })
}

/** What the user decides, or all that their subordinates have filed: 1 duties, 2 day duties, 3 days of the shift plan */
export const approvalsOf = (kind: number | undefined, ofAll: boolean) => (pageIndex: number) =>
  shiftApi.getShiftList({
    pageIndex,
    orgId: who().org_id,
    by_user_id: ofAll ? null : who().user_id,
    ...(kind === 3 ? { shift_type: null, rest: 1 } : { shift_type: kind ? String(kind) : null }),
  })
