import { showToast } from 'vant'
import { copyText } from '../platform/clipboard'
import { writeSms } from '../platform/links'
import { isMobileNumber } from './texts'

interface Options {
  /** Write to all numbers, not only to the first one. */
  multi?: boolean
  /** Copies the text too, for phones that open the message without it. */
  copy?: boolean
  /** What to say instead of the usual hint */
  tip?: string
}

let lastOpened = -Infinity

/** Opens a text message to the mobile numbers among those given, and answers whether it did. */
export function openSmsCompose(numbers: unknown, body = '', { multi, copy = true, tip }: Options = {}): boolean {
  const mobiles = [numbers]
    .flat()
    .map((number) => String(number ?? '').replace(/[\s-]/g, ''))
    .filter((number) => isMobileNumber(number.replace(/^\+?86/, '')))
  if (!mobiles.length) {
    showToast('手机号异常，无法发送短信')
    return false
  }
  if (Date.now() - lastOpened < 2000) return false
  lastOpened = Date.now()

  if (copy && body) copyText(body).catch(() => {})
  void writeSms(multi ? mobiles.join(';') : mobiles[0]!, body)
  showToast({ message: tip ?? (body ? '短信内容已复制，若输入框为空请粘贴后发送' : '已打开短信'), duration: 2500 })
  return true
}
