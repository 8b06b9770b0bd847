import { RequestError } from '@/api/endpoint'
import { PhoneError } from '@/platform/system'
import { askWechatForProfile, type WechatProfile } from '@/common/wechat'

/** Who the user is in WeChat, or nothing if they have thought better of it */
export async function authorise(): Promise<WechatProfile | undefined> {
  try {
    return await askWechatForProfile()
  } catch (error) {
    if (error instanceof PhoneError || error instanceof RequestError) throw error
  }
}
