import { isMobileNumber } from '@/common/texts'

/** What to say about a mobile number that can't be used. */
export function problemOfNumber(mobile: string): string {
  if (!mobile) return '请输入手机号码'
  return isMobileNumber(mobile) ? '' : '手机号码输入有误'
}
