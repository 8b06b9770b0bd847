import { Refusal } from '../serve.ts'
import { perWorld, type Visitor } from '../worlds.ts'
import { spendTicket } from './captcha.ts'

/** Every SMS brings this code. */
export const smsCode = '246810'

const numbersWithCodeIn = perWorld(() => new Set<string>())

/** Some services don't ask for the ticket of the captcha. */
export const sendCodeAtOnce = (visitor: Visitor, tel: string) => void numbersWithCodeIn(visitor).add(tel)

/** Sends a code to whoever has solved the captcha. */
export function sendCode(visitor: Visitor, tel: string, ticket: string) {
  if (!spendTicket(visitor, ticket)) throw new Refusal('请先完成安全验证')
  sendCodeAtOnce(visitor, tel)
}

export function checkCode(visitor: Visitor, tel: string, code: string) {
  if (code !== smsCode || !numbersWithCodeIn(visitor).has(tel)) throw new Refusal('验证码不正确')
}

/** A code changes one thing. */
export function spendCode(visitor: Visitor, tel: string, code: string) {
  checkCode(visitor, tel, code)
  numbersWithCodeIn(visitor).delete(tel)
}
