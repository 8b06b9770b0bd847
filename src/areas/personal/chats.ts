import { shallowRef, type ShallowRef } from 'vue'
import { userData, who, type Id } from '@/common/session'
import { useNavigation } from '@/platform/hooks'
import { pageUrl } from '@/platform/url'
import type { Partner, Writer } from './handed-over'
import type { Message } from './settle-messages'

export const isOwner = ({ userType }: Partner) => Number(userType) === 2

export function useChats() {
  const { navigateTo } = useNavigation()
  return (partner: Partner, { userName, userHeadPortrait }: Writer = userData.value ?? {}) =>
    navigateTo(pageUrl('pages/mine/chat2', { val: partner, logerInfo: { userName, userHeadPortrait } }))
}

interface Talk {
  /** What has come and gone since the history was read, the newest first */
  added: ShallowRef<Message[]>
  /** The ids that the history has had */
  seen: Set<Id | undefined>
}

const talks = new Map<string, Talk>()

/** What the chat with somebody knows that the history may not: it outlives the screen, as a lost message has to come back. */
export function talkWith(partner?: Partner): Talk {
  const { user_id, org_id } = who()
  const key = [user_id, org_id, partner?.userId, partner?.fromPosition || partner?.toPosition].join()
  const talk = talks.get(key) ?? { added: shallowRef([]), seen: new Set() }
  talks.set(key, talk)
  return talk
}
