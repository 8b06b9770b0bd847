import { Clipboard } from '@capacitor/clipboard'

export async function copyText(text: string) {
  try {
    await Clipboard.write({ string: text })
  } catch (error) {
    throw new Error('复制失败，请长按文字复制', { cause: error })
  }
}
