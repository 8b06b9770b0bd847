import { computed, effectScope, ref, shallowRef, watch, type Ref, type ShallowRef } from 'vue'
import { chatApi } from '@/api'
import type { ReadMark } from '@/api/chatApi'
import type { Who } from '@/api/types'
import { emit } from '@/common/events'
import { isCurrent, stored, unsent, userData, who, type Id } from '@/common/session'
import { inPassing } from '@/composables/useAction'
import { useNavigation } from '@/screens/hooks'
import type { Screen } from '@/screens/stack'
import { pageUrl } from '@/screens/url'
import type { Partner, Writer } from './handed-over'
import { settle, type Message } from './settle-messages'

export const isOwner = ({ userType }: Partner) => Number(userType) === 2
/** What an owner is called, who need not have a nickname */
export const ownersName = ({ userNickname, userId }: Partner) => userNickname || `Vip${userId}`

export const chatUrl = (partner: Partner, { userName, userHeadPortrait }: Writer = userData.value ?? {}) =>
  pageUrl('pages/mine/chat2', { val: partner, logerInfo: { userName, userHeadPortrait } })

export function useChats() {
  const { navigateTo } = useNavigation()
  return (partner: Partner, writer?: Writer) => navigateTo(chatUrl(partner, writer))
}

/** Takes the mark off what the user has read, in the list of chats and on its tab. */
export async function markRead(mark: ReadMark, screen?: Screen) {
  await inPassing(() => chatApi.updateDotMessage(mark), screen)
  emit('getUserList')
}

type Places = Pick<Partner, 'fromPosition' | 'toPosition'>
const placesOf = ({ fromPosition, toPosition }: Places) => [fromPosition, toPosition].filter(Boolean)

/** Whether two places are of the same conversation: owners have one for each of their homes. Where none is named, nothing tells. */
export function isSamePlace(one: Places, other: Places): boolean {
  const [places, others] = [placesOf(one), placesOf(other)]
  return !places.length || !others.length || places.some((place) => others.includes(place))
}

// What the phone knows of a conversation and the back end may not

interface Talk {
  /** What has come and gone since the history was read, the newest first */
  added: ShallowRef<Message[]>
  /** The ids that the history has had */
  seen: Set<Id | undefined>
  /** What the user has not sent yet, or a dead connection has swallowed */
  text: Ref<string>
}

interface Whose extends Who {
  partner: Partner
}

/** Nobody else may have got what the user has sent, so the phone keeps it. */
const kept = unsent<Record<string, Whose & { sent: Message[]; seen: (Id | undefined)[] }>>('messages')
/** What they have only typed goes as they sign out. */
const typed = stored<Record<string, Whose & { text: string }>>('typedMessages')

/** Keeps something of a conversation, or nothing any more. */
function put<Value>(records: Ref<Record<string, Value> | undefined>, key: string, value: Value | undefined) {
  const { [key]: before, ...others } = records.value ?? {}
  if (value) records.value = { ...others, [key]: value }
  else if (before) records.value = others
}

const talks = new Map<string, Talk>()

function keyOf(partner?: Partner) {
  const { user_id, org_id } = who()
  return [user_id, org_id, partner?.userId, partner?.fromPosition || partner?.toPosition].join()
}

/** The conversation with somebody, which outlives its screen. */
export function talkWith(partner?: Partner): Talk {
  const key = keyOf(partner)
  const talk = talks.get(key) ?? restore(key, partner && { ...who(), partner })
  talks.set(key, talk)
  return talk
}

function restore(key: string, whose?: Whose): Talk {
  const { sent = [], seen } = kept.value?.[key] ?? {}
  const added = shallowRef(sent.map((message) => ({ ...message, key: Symbol('kept'), isAtRisk: true, missedAt: undefined })))
  const talk: Talk = { added, seen: new Set(seen), text: ref('') }
  if (!whose) return talk
  effectScope(true).run(() => {
    talk.text = computed({
      get: () => typed.value?.[key]?.text ?? '',
      set: (text) => put(typed, key, text ? { ...whose, text } : undefined),
    })
    watch(added, () => {
      const sent = added.value.filter(isOwn)
      put(kept, key, sent.length ? { ...whose, sent, seen: [...talk.seen] } : undefined)
    })
  })
  return talk
}

export const isOwn = ({ mineMsg }: Message) => mineMsg !== '0'

/** What the user has written to somebody who hasn't got it */
export const unsentTo = (partner: Partner) => typed.value?.[keyOf(partner)]?.text

const ownTalks = () => Object.values({ ...typed.value, ...kept.value }).filter(isCurrent)

/** Whom the user has written to, as far as the back end knows nothing of it */
export function strangersTo(conversations: Partner[]): Partner[] {
  const known = new Set(conversations.map(keyOf))
  return ownTalks().flatMap(({ partner }) => (known.has(keyOf(partner)) ? [] : { ...partner, dot: 0 }))
}

/** A page of what both have written, the newest first */
export async function readHistory(partner: Partner, orgId: Id, pageIndex = 1): Promise<Message[]> {
  const { dataList } = await chatApi.getmessageInfoApi({
    userId: who().user_id,
    byUserId: partner.userId,
    pageIndex: pageIndex - 1,
    recordSize: 10,
    appType: 1,
    userType: partner.userType,
    fromPosition: partner.fromPosition ?? null,
    toPosition: partner.toPosition ?? null,
    orgId,
  })
  // Whose each is, and what it says, may come as numbers.
  const rows = dataList.map((row): Message => {
    return { ...row, message: String(row.message ?? ''), mineMsg: String(row.mineMsg) === '0' ? '0' : '1' }
  })
  return rows.reverse()
}

/** Leaves to the history what it has by now, and answers whether something is lost. That comes back into the field. */
export function takeOver({ added, seen, text }: Talk, rows: Message[], asked: Message[]): boolean {
  const { added: open, lost } = settle(added.value, { rows, seen, asked, now: performance.now() })
  for (const { id } of rows) seen.add(id)
  added.value = open
  text.value = [...lost.map(({ message }) => message).reverse(), text.value].filter(Boolean).join('\n')
  return lost.length > 0
}

/** Looks what has become of all that the user has sent without a proof that it arrived. Answers whether some still may. */
export async function lookForSent(): Promise<boolean> {
  const open = Object.values(kept.value ?? {}).filter(isCurrent)
  for (const { partner, org_id } of open) {
    const talk = talkWith(partner)
    const asked = talk.added.value
    for (const message of asked) message.isAtRisk = true // Its connection closed with the chat.
    takeOver(talk, await readHistory(partner, org_id), asked)
  }
  return open.some(({ partner }) => talkWith(partner).added.value.some(isOwn))
}
