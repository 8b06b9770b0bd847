import { change } from '../api/endpoint'
import { baseUrl, cutOff, send } from './http'
import { uuid } from './session'

export interface Answer<Data> {
  code?: unknown
  msg?: string
  data?: Data
}

interface DirectOptions {
  /** Where it asks, if not the back end itself */
  base?: string
  withSession?: boolean
}

/**
 * Asks without the session, and without a word to the user if the answer is a refusal: the code is the caller's to
 * read. Fails if no answer comes within a minute.
 */
export async function askDirectly<Data>(
  { path, isChange }: { path: string; isChange?: boolean },
  body: object,
  { base = baseUrl, withSession = false }: DirectOptions = {},
): Promise<Answer<Data>> {
  const sending = send('POST', base + path, withSession ? { uuid: uuid.value, ...body } : body, 60_000, withSession)
  const { text } = await (isChange ? change(sending) : sending)
  try {
    return JSON.parse(text) ?? {}
  } catch {
    throw cutOff('网络错误')
  }
}
