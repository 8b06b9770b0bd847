import type { NoticeRow } from '@/api/noticeApi'
import type { Id } from '@/api/types'

/** What a list tells the notice's own screen: which one it is, and what the user may do to it. */
export interface HandedNotice extends Partial<Pick<NoticeRow, 'state' | 'revocation' | 'recover' | 'cancellation'>> {
  id: Id
  /** The platform's own notices have a word here. */
  notice_type: number | string
  /** The tab from which it was opened: 0 is 我收到的. */
  current?: number
}

export const isUrgent = (type: unknown) => Number(type) !== 1
