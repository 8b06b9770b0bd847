import type { Id } from '@/common/session'

export interface Message {
  /** Only those that the history has brought have one. */
  id?: Id
  userId?: Id
  /** Only those sent from this screen have one. */
  messageId?: string
  message: string
  beginTime: string
  headImg?: string | null
  mineMsg: '0' | '1'
  timeFlag?: boolean
  /** By which the screen tells those apart that have no id yet */
  key?: string
  /** Whether the connection has broken since it was sent, and may have swallowed it */
  isAtRisk?: boolean
  /** Whether the user has asked to take it back */
  isTakenBack?: boolean
  /** When the history was first without it */
  missedAt?: number
}

/** How long a message may be on its way before the history has to have it */
export const patience = 5000

interface Reading {
  /** What the history has now, and the ids that it had before, the newest first */
  rows: Message[]
  seen: Set<Id | undefined>
  /** What was added before this reading was asked for */
  asked: Message[]
  now: number
}

/**
 * Finds what the history has taken over of the messages that were added on the screen: each new row stands for one of
 * them. The others stay, until they have been missing for so long that they are lost, or known under other words.
 */
export function settle(added: Message[], { rows, seen, asked, now }: Reading) {
  const firstSeen = rows.findIndex(({ id }) => seen.has(id))
  const fresh = seen.size ? rows.slice(0, firstSeen < 0 ? rows.length : firstSeen) : rows.slice(0, added.length)
  const open = added.filter(({ mineMsg, message }) => {
    const match = fresh.findIndex((row) => row.mineMsg === mineMsg && row.message === message)
    if (match >= 0) fresh.splice(match, 1)
    return match < 0
  })
  const isOver = (message: Message) =>
    asked.includes(message) && (message.mineMsg === '0' || message.isTakenBack || now - (message.missedAt ??= now) >= patience)
  const over = open.filter(isOver)
  return {
    added: open.filter((message) => !over.includes(message)),
    lost: over.filter(({ mineMsg, isTakenBack, isAtRisk }) => mineMsg === '1' && !isTakenBack && isAtRisk),
  }
}
