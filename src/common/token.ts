import { RequestError } from '../api/endpoint'
import * as userApi from '../api/userApi'
import { csrfToken } from './session'

/** Fetches the CSRF token for a call that needs one. It comes as a text, or as the first one of a record. */
export async function getPostTokenFn() {
  const answer = await userApi.getPostToken({})
  const texts =
    typeof answer === 'object' ? Object.entries(answer).flatMap(([name, text]) => (name === 'msg' ? [] : text)) : [answer]
  const token = texts.find((text) => text && typeof text !== 'object')
  if (!token) throw new RequestError('提交失败，请稍后再试')
  csrfToken.value = String(token)
}
