import { showToast } from 'vant'
import { computed, triggerRef, watch } from 'vue'
import { chatApi } from '@/api'
import type { ReadMark } from '@/api/chatApi'
import { dateTimeText } from '@/common/dates'
import { emit } from '@/common/events'
import { tellOn } from '@/common/feedback'
import { orgDeta, sameId, who, type Id } from '@/common/session'
import { oneByOne } from '@/common/timing'
import { useAction } from '@/composables/useAction'
import { usePagedList } from '@/composables/usePagedList'
import { inForeground } from '@/platform/phone'
import { onHide, onShow, onUnload, useScreen } from '@/screens/hooks'
import { isOwn, isOwner, isSamePlace, markRead, readHistory, takeOver, talkWith } from './chats'
import type { Partner, Writer } from './handed-over'
import { isLongAfter } from './message-times'
import { patience, type Message } from './settle-messages'
import { useChatSocket } from './useChatSocket'

interface Incoming {
  user_id?: Id
  userHeadPortrait?: string | null
  message?: string
  begin_time?: string
  userType?: number
  toPosition?: string
  fromPosition?: string
}

/**
 * What the user and somebody else write to each other, the newest first. Nobody confirms what is sent: only the history can
 * prove that it has arrived, and what that lacks for long comes back into the field. `onNew` follows each message that is added.
 */
export function useTalk(partner: Partner | undefined, writer: Writer | undefined, onNew: () => void) {
  const screen = useScreen()
  const orgId = orgDeta.value?.orgId ?? ''
  const talk = talkWith(partner)
  const { added, text } = talk
  /** What had been added when the latest reading was asked for */
  let asked: Message[] = []

  const history = usePagedList<Message>(
    async (pageIndex) => {
      const before = added.value
      const datalist = await readHistory(partner!, orgId, pageIndex)
      if (pageIndex === 1) asked = before
      return { datalist }
    },
    { idOf: ({ id }) => id },
  )
  const messages = computed(() => [...added.value, ...history.rows])

  let nextReading: ReturnType<typeof setTimeout> | undefined

  watch(
    () => history.rows,
    (rows) => {
      const unproven = asked.filter(({ sentAt = Infinity }) => performance.now() - sentAt >= patience)
      if (takeOver(talk, rows, asked)) tellOn(screen, '消息没有送达，请重新发送')
      asked = []
      clearTimeout(nextReading)
      if (added.value.some(isOwn)) nextReading = setTimeout(history.refresh, patience)
      // What looks like a connection may have been dead for long.
      if (added.value.some((message) => !message.isAtRisk && unproven.includes(message))) renewConnection()
    },
    { flush: 'sync' },
  )
  // Nobody would see there what has come of it.
  onHide(() => clearTimeout(nextReading))
  onUnload(() => clearTimeout(nextReading))

  function add(message: Message) {
    const [last] = messages.value
    const timeFlag = !last || isLongAfter(last.beginTime, message.beginTime)
    added.value = [{ ...message, timeFlag, key: Symbol('new') }, ...added.value]
    onNew()
  }

  async function loadOlder() {
    // Pages count from the newest message: the next one would bring again what was added.
    const uncounted = added.value.filter(({ missedAt }) => missedAt === undefined)
    if (history.hasMore && uncounted.length >= history.rows.length) await history.refresh()
    else await history.loadMore()
  }

  // Hearing

  function hear(incoming: unknown) {
    const { user_id, message, begin_time, userHeadPortrait, userType, toPosition, fromPosition } = incoming as Incoming
    // A notice without words may tell of a message that was taken back.
    if (message === undefined) return void (partner && history.refresh())
    if (!partner || !sameId(user_id, partner.userId)) return
    if (!isSamePlace(partner, { fromPosition, toPosition })) return void history.refresh() // It knows if only the words differ.
    add({ message, beginTime: begin_time ?? dateTimeText(new Date()), headImg: userHeadPortrait, mineMsg: '0' })
    unread = { by_user_id: user_id!, toPosition: Number(userType) === 2 ? toPosition || fromPosition : null }
    if (inForeground.value) markAllRead()
  }

  /** What has come while the app was in a pocket, nobody has read yet. */
  let unread: Omit<ReadMark, 'user_id' | 'orgId'> | undefined

  function markAllRead() {
    if (unread) void markRead({ user_id: who().user_id, ...unread, orgId }, screen)
    unread = undefined
  }
  /** Wherever the user has come from, and whatever has come without a word of it, they read it now. */
  onShow(() => {
    if (!partner) return
    unread ??= { by_user_id: partner.userId, fromPosition: isOwner(partner) ? (partner.fromPosition ?? undefined) : null }
    markAllRead()
  })

  /** Each connection is a new one, and nobody knows what the former has still carried. */
  function catchUp() {
    for (const message of added.value) message.isAtRisk = true
    triggerRef(added)
    return history.refresh()
  }
  onShow(() => partner && catchUp())
  const { send: sendToPartner, renew: renewConnection } = useChatSocket(hear, catchUp, {
    userType: String(partner?.userType ?? 1),
  })
  onUnload(() => emit('getUserList'))

  // Writing

  function send() {
    if (!text.value || !partner) return
    const messageId = `${who().user_id}-${partner.userId}-${Date.now()}`
    const toPosition = partner.fromPosition || partner.toPosition || undefined
    const isSent = sendToPartner({ message: text.value, user_id: partner.userId, messageId, orgId, toPosition })
    if (!isSent) return showToast('没有连接，消息未发送，请稍后再试')
    const headImg = writer?.userHeadPortrait
    const beginTime = dateTimeText(new Date())
    add({ messageId, message: text.value, beginTime, headImg, mineMsg: '1', sentAt: performance.now() })
    text.value = ''
    clearTimeout(nextReading)
    nextReading = setTimeout(history.refresh, patience)
  }

  const [takeBackNow] = useAction(async (message: Message, type: number) => {
    if (!messages.value.some((other) => other === message || sameId(other.id, message.id))) return
    const { id, userId, messageId = '' } = message
    message.isTakenBack = true
    await chatApi.deleteOrRevocation({ userId, id, type, messageId })
    added.value = added.value.filter((other) => other !== message)
    history.rows = history.rows.filter((other) => other !== message)
    await history.refresh()
  }, history.refresh)

  return { history, messages, text, loadOlder, send, takeBack: oneByOne(takeBackNow) }
}
