/** What people have written to each other, and to owners. */
import { nextId } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { pathOf, roomAt } from '../estates.ts'
import { people, personOf, profileOf, type Account } from '../people.ts'
import { send } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export interface Message {
  id: number
  orgId: number
  /** User ids: of staff, or of an owner */
  from: number
  to: number
  /** The room by which an owner is told, if one of the two is one */
  room: string | null
  /** By which the phone that sent it may take it back */
  messageId?: string
  text: string
  time: string
  isRead: boolean
}

const { caretaker, repairer, manager } = people
const room = roomAt(101, '一期-1栋-2单元-202')

export const messagesIn = perWorld(() => {
  const message = (from: number, to: number, text: string, time: string, isRead = false): Message => ({
    id: nextId(),
    orgId: 12,
    from,
    to,
    room: [from, to].includes(room.owner.id) ? pathOf(room) : null,
    text,
    time,
    isRead,
  })
  return [
    message(manager.id, caretaker.id, '明天上午消防检查，麻烦提前看一下楼道有没有杂物。', on(-1, '16:20'), true),
    message(caretaker.id, manager.id, '好的，下班前我走一遍。', on(-1, '16:24'), true),
    message(room.owner.id, caretaker.id, '您好，楼道灯什么时候能修好？', minutesAgo(70)),
    message(repairer.id, caretaker.id, '2单元的灯我下午去换。', minutesAgo(42)),
    message(manager.id, caretaker.id, '检查改到下午两点了。', minutesAgo(15)),
  ]
})

export const unreadBy = (visitor: Visitor, account: Account, orgId: number) =>
  messagesIn(visitor).filter((message) => message.to === personOf(account).id && message.orgId === orgId && !message.isRead)

/** A message as the chat sends it */
export interface Outgoing {
  message: string
  /** To whom */
  user_id: number | string
  messageId: string
  orgId: number | string
  toPosition?: string
}

/** Keeps a message, and passes it on to the other's phone. */
export function say(visitor: Visitor, sender: Account, { message, user_id, messageId, orgId, toPosition }: Outgoing) {
  const { id, name } = personOf(sender)
  const to = Number(user_id)
  const time = now()
  messagesIn(visitor).push({
    id: nextId(),
    orgId: Number(orgId),
    from: id,
    to,
    room: toPosition ?? null,
    messageId,
    text: message,
    time,
    isRead: false,
  })
  const userHeadPortrait = profileOf(visitor, sender).portrait || null
  send(visitor, to, { user_id: id, userName: name, userHeadPortrait, message, begin_time: time, userType: 1 })
}
