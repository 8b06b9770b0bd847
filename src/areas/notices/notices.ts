import type { NoticeRow } from '@/api/noticeApi'
import type { Id } from '@/api/types'

/** What a list tells the notice's own screen: what it knows of it, and what the user may do to it. */
export interface HandedNotice extends Partial<NoticeRow> {
  id: Id
  /** The platform's own notices have a word here. */
  notice_type: number | string
  /** The tab from which it was opened: 0 is 我收到的. */
  current?: number
}

/** The state of a notice that is still to be published. Its sender may change it until then. */
export const notYet = '待发布'

/** What a list knows of a notice, without what the user may do to it */
export const factsOf = ({ id, notice_name, notice_type, notice_content, state, begin_time, forwardObject }: NoticeRow) => ({
  id: id!,
  notice_name,
  notice_type,
  notice_content,
  state,
  begin_time,
  forwardObject,
})

export const isUrgent = (type: unknown) => Number(type) !== 1
