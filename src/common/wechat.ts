import { askWechatForCode } from '../platform/wechat'
import { askDirectly } from './direct'
import { wechatProfileUrl } from './settings'

/** Who somebody is in WeChat, by the names that WeChat gives its fields */
export interface WechatProfile {
  openid: string
  nickname?: string
  headimgurl?: string
}

/**
 * Lets the user agree in WeChat, and reads who they are there. The code that comes of it can only be exchanged with a secret
 * that no phone may hold, so a service does that. Without one, nothing offers WeChat.
 */
export async function askWechatForProfile(): Promise<WechatProfile | undefined> {
  const code = await askWechatForCode()
  const answer = await askDirectly<WechatProfile>({ path: '' }, { code }, { base: wechatProfileUrl })
  const profile = answer.data ?? (answer as Partial<WechatProfile>)
  return profile.openid ? { ...profile, openid: profile.openid } : undefined
}
