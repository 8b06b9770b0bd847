import type { Id } from '@/common/session'

export interface Message {
  /** Only those that the history has brought have one. */
  id?: Id
  userId?: Id
  /** Only those sent from this screen have one. */
  messageId?: string
  message: string
  beginTime?: string | null
  headImg?: string | null
  mineMsg: '0' | '1'
  timeFlag?: boolean
  /** By which the screen tells those apart that have no id yet */
  key?: symbol
  /** When it went out from this screen */
  sentAt?: number
  /** Whether the connection over which it was sent is no more, and may have swallowed it */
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
 * them, if need be under words that the back end has changed. The others stay, until they have been missing for so long
 * that they are lost.
 */
export function settle(added: Message[], { rows, seen, asked, now }: Reading) {
  const firstSeen = rows.findIndex(({ id }) => seen.has(id))
  const fresh = seen.size ? rows.slice(0, firstSeen < 0 ? rows.length : firstSeen) : rows.slice(0, added.length)
  const isTaken = (isMeant: (row: Message) => boolean) => {
    const match = fresh.findIndex(isMeant)
    if (match >= 0) fresh.splice(match, 1)
    return match >= 0
  }
  const open = added
    .filter(({ mineMsg, message }) => !isTaken((row) => row.mineMsg === mineMsg && row.message === message))
    .filter(({ mineMsg, isAtRisk }) => mineMsg === '0' || isAtRisk || !isTaken((row) => row.mineMsg === '1'))
  const over = open.filter((message) => asked.includes(message) && isOver(message, now))
  return {
    added: open.filter((message) => !over.includes(message)),
    lost: over.filter(({ mineMsg, isTakenBack }) => mineMsg === '1' && !isTakenBack),
  }
}

function isOver(message: Message, now: number) {
  if (message.mineMsg === '0' || message.isTakenBack) return true
  return !!message.isAtRisk && now - (message.missedAt ??= now) >= patience
}
