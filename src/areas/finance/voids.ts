import { applyApi } from '@/api'
import type { VoidRequest } from '@/api/applyApi'
import { bookingSubjects } from '@/common/money'

/** What waits for the user, and what anybody was ever asked for */
export const readVoidsToDecide = (pageIndex: number) => applyApi.getConditionList({ pageIndex })
export const readAllVoids = (pageIndex: number) => applyApi.getConditionList({ level: 1, pageIndex })

/** By the book_subject. Where it is 0, the booking names its class itself. */
const subjects: Record<string, string> = {
  1: '物业费',
  2: '维修费',
  3: '公共收益',
  4: '代扣代缴',
  5: '押金',
  6: '工资',
  7: '社保',
  8: '个税',
  9: '采购',
  10: '设备维保费',
  11: '设备维修费',
  12: '工程材料款',
  13: '其他',
  20: '社保',
  21: '公积金',
  22: '个税',
  23: '退款',
  25: '平台开通费',
  26: '线上收费手续费',
  27: '初始余额',
}

/** By the invalid_status, from 1 */
export const stateWords = ['待审批', '通过', '拒绝']

/** The class of a voided booking, whether that has a code or only its name */
export function classOf({ book_subject, book_subject_child, book_types }: VoidRequest) {
  if (book_subject != null && Number(book_subject) === 0) return namedClass(book_types)
  const child = bookingSubjects[book_subject_child ?? '']
  return (subjects[book_subject ?? ''] ?? '') + (child ? `/${child}` : '')
}

/** The names of a class and of those above it end in a slash. */
export const namedClass = (names: string | null | undefined) => names?.replace(/\/$/, '')
