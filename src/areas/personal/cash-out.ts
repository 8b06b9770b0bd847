import { withdrawalsApi } from '@/api'
import { askDirectly } from '@/common/direct'
import { adminBaseUrl } from '@/common/settings'

/** The SMS codes of the service that pays money out, which closes accounts, too. Its answers have codes of their own. */
export const sendCashOutCode = (to: { tel: string; slide_ticket?: string }) =>
  askDirectly(withdrawalsApi.cashOutSendVerificationCode, to, { base: adminBaseUrl })

/** Answers what is wrong with a code, if anything is. */
export async function problemOfCode(
  typed: { tel: string; slide_ticket?: string; code: string },
  problem: string,
): Promise<string | undefined> {
  const { code, msg } = await askDirectly(withdrawalsApi.checkCashOutVerificationCode, typed, { base: adminBaseUrl })
  return String(code) === '0' ? undefined : msg || problem
}
