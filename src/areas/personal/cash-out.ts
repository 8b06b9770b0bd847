import { withdrawalsApi } from '@/api'
import { askDirectly, type Answer } from '@/common/direct'
import { tellOn } from '@/common/feedback'
import { adminBaseUrl } from '@/common/settings'
import type { Screen } from '@/screens/stack'

// The service that pays money out. It also sends the SMS code that closes an account.

/** What it says instead of a plain yes. Its answers have codes of their own. */
export const refusalIn = ({ code, msg }: Answer<unknown>, otherwise: string) =>
  String(code) === '0' ? undefined : msg || otherwise

/** Asks for an SMS code. Whatever the answer, the user has to wait before asking again, so they hear of a refusal. */
export async function sendCashOutCode(to: { tel: string; slide_ticket?: string }, screen: Screen) {
  const answer = await askDirectly(withdrawalsApi.cashOutSendVerificationCode, to, { base: adminBaseUrl })
  const refusal = refusalIn(answer, '')
  if (refusal) tellOn(screen, refusal)
}

/** Answers what is wrong with a code, if anything is. */
export const problemOfCode = async (typed: { tel: string; slide_ticket?: string; code: string }, problem: string) =>
  refusalIn(await askDirectly(withdrawalsApi.checkCashOutVerificationCode, typed, { base: adminBaseUrl }), problem)
