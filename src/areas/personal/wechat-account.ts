import { PhoneError } from '@/platform/system'
import { askWechatForCode } from '@/platform/wechat'

/** What WeChat gives out about the user's account there, or nothing if they have thought better of it */
export async function authorise(): Promise<string | undefined> {
  try {
    return await askWechatForCode()
  } catch (error) {
    if (error instanceof PhoneError) throw error
  }
}
