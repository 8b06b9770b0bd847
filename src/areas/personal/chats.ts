import { userData } from '@/common/session'
import { useNavigation } from '@/platform/hooks'
import { pageUrl } from '@/platform/url'
import type { Partner, Writer } from './handed-over'

export const isOwner = ({ userType }: Partner) => Number(userType) === 2

export function useChats() {
  const { navigateTo } = useNavigation()
  return (partner: Partner, { userName, userHeadPortrait }: Writer = userData.value ?? {}) =>
    navigateTo(pageUrl('pages/mine/chat2', { val: partner, logerInfo: { userName, userHeadPortrait } }))
}
