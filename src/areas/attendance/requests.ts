/** What the screens of leave and missed punches have in common. */
import type { AttendanceRequest } from '@/api/articleApi'
import { dateText, dayOf, getWeekday, parseDate } from '@/common/dates'
import { phrase, splicing } from '@/common/texts'

/** The kinds of leave, in the order of the form, each with its picture. */
const leaveKinds = {
  事假: 'personal',
  陪产假: 'paternity',
  产假: 'maternity',
  病假: 'sick',
  丧假: 'bereavement',
  婚假: 'marriage',
  年假: 'annual',
}

export const leaveOptions = Object.keys(leaveKinds).map((kind) => ({ text: kind, value: kind }))

export function pictureOf({ approval_type, approval_detail_type }: AttendanceRequest): string {
  if (Number(approval_type) === 1) return '/static/record/missed-punch.png'
  return `/static/leave/${leaveKinds[approval_detail_type as keyof typeof leaveKinds] ?? 'personal'}.png`
}

/** By the approval_state */
export const stateWords = ['待审批', '通过', '拒绝', '已撤销']

/** What a missed punch makes good, by its replacement_card_type */
export const punchKinds = ['', '补迟到', '补早退', '补缺卡', '补旷工', '补请假']

/** What a superior agrees to, or refuses */
export function subjectOf(request: AttendanceRequest): string {
  const { user_name, approval_type, approval_detail_type, replacement_card_type, repair_time } = request
  if (Number(approval_type) === 1) return phrase`${user_name}${punchKinds[replacement_card_type ?? 0] || '补卡'}：${repair_time}`
  return phrase`${user_name}${approval_detail_type}：${splicing(false, [request.leave_begin_time, request.leave_end_time], ' 到 ')}`
}

const dayLength = 86_400_000

/** The calendar days of a leave, such as 12日(周二) */
export function daysOf({ leave_begin_time, leave_end_time }: AttendanceRequest): string[] {
  if (!leave_begin_time || !leave_end_time) return []
  const begin = parseDate(dayOf(leave_begin_time))
  const end = parseDate(dayOf(leave_end_time))
  const count = Math.round((end.getTime() - begin.getTime()) / dayLength) + 1
  return Array.from({ length: Math.max(count, 0) }, (_, index) => {
    const day = new Date(begin.getFullYear(), begin.getMonth(), begin.getDate() + index)
    return `${day.getDate()}日(${getWeekday(dateText(day))})`
  })
}
