/** What people have written to each other, and to owners. */
import { nextId, same } from '../common.ts'
import { minutesAgo, now, on } from '../dates.ts'
import { pathOf, roomAt } from '../estates.ts'
import { people, personOf, profileOf, type Account } from '../people.ts'
import { send } from '../sockets.ts'
import { perWorld, type Visitor } from '../worlds.ts'

export interface Message {
  id: number
  orgId: number
  /** User ids: of staff, of an owner, or of the system */
  from: number
  to: number
  /** The room by which an owner is told, if one of the two is one */
  room: string | null
  /** By which the phone that sent it may take it back */
  messageId?: string
  text: string
  time: string
  isRead: boolean
  /** The sender has deleted it for themselves. */
  isHidden?: boolean
}

/** Tells of decisions. */
export const system = 1

const { caretaker, repairer, manager } = people
const room = roomAt(101, '一期-1号楼-2单元-202')

/** Enough for a second page */
const smallTalk = [
  '早，1号楼电梯的年检标志到期了吗？',
  '月底到期，维保单位说周四来。',
  '好，到时候你跟一下。',
  '收到，我提前贴通知。',
  '上周的巡查照片传一下。',
  '传到工作记录里了。',
  '看到了，地下车库东侧的积水处理了吗？',
  '昨天下午排完了，排水沟也清了。',
  '辛苦。业主群里有人问快递柜的事。',
  '联系过厂家，明天上午来修。',
  '二期门口的道闸又不灵了。',
  '李伟已经过去看了，遥控器没电，换了电池。',
]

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
  const pair = [manager.id, caretaker.id] as const
  return [
    ...smallTalk.map((text, n) =>
      message(pair[n % 2], pair[1 - (n % 2)], text, on(-3, `${9 + Math.floor(n / 4)}:0${n % 4}`), true),
    ),
    message(system, caretaker.id, '您的病假申请已通过审批。', on(-7, '17:20'), true),
    message(manager.id, caretaker.id, '明天上午消防检查，麻烦提前看一下楼道有没有杂物。', on(-1, '16:20'), true),
    message(caretaker.id, manager.id, '好的，下班前我走一遍。', on(-1, '16:24'), true),
    message(room.owner.id, caretaker.id, '您好，楼道灯什么时候能修好？', minutesAgo(70)),
    message(repairer.id, caretaker.id, '2单元的灯我下午去换。', minutesAgo(42)),
    message(manager.id, caretaker.id, '检查改到下午两点了。', minutesAgo(15)),
  ]
})

export const unreadBy = (visitor: Visitor, account: Account, orgId: number) =>
  messagesIn(visitor).filter((message) => message.to === personOf(account).id && message.orgId === orgId && !message.isRead)

/** What two have written to each other in a company, the oldest first, as one of them sees it. Owners write from a room. */
export function talkOf(visitor: Visitor, account: Account, other: unknown, orgId: unknown, room?: string | null): Message[] {
  const own = personOf(account).id
  return messagesIn(visitor).filter(
    (message) =>
      same(message.orgId, orgId) &&
      [message.from, message.to].includes(own) &&
      same(message.from === own ? message.to : message.from, other) &&
      (!room || !message.room || message.room === room) &&
      !(message.isHidden && message.from === own),
  )
}

/** A message as the chat sends it */
interface Outgoing {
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

/** Tells somebody by the system what they would find on none of their lists. */
export function inform(visitor: Visitor, account: Account, orgId: number, text: string) {
  const { id: to } = personOf(account)
  const time = now()
  messagesIn(visitor).push({ id: nextId(), orgId, from: system, to, room: null, text, time, isRead: false })
  send(visitor, to, {})
}

/** Takes a message back from both. */
export function recall(visitor: Visitor, message: Message) {
  const messages = messagesIn(visitor)
  messages.splice(messages.indexOf(message), 1)
  send(visitor, message.to, {})
}
