import { Clipboard } from '@capacitor/clipboard'
import { PhoneError } from './system'

export async function copyText(text: string) {
  try {
    await Clipboard.write({ string: text })
  } catch (error) {
    throw new PhoneError('复制失败，请长按文字复制', { cause: error })
  }
}
