import { change } from '../api/endpoint'
import { baseUrl, cutOff, forAsker, send, type Session } from './app/http'

export interface Answer<Data> {
  code?: unknown
  msg?: string
  data?: Data
}

interface DirectOptions {
  /** Where it asks, if not the back end itself */
  base?: string
  /** In whose name it asks, if not in nobody's. The answer then counts whoever is signed in by now, as after signing out. */
  session?: Session
  timeout?: number
}

/**
 * Asks without a session of its own, and without a word to the user if the answer is a refusal: the code is the caller's to
 * read. Fails if no answer comes within a minute.
 */
export async function askDirectly<Data>(
  { path, isChange }: { path: string; isChange?: boolean },
  body: object,
  { base = baseUrl, session, timeout = 60_000 }: DirectOptions = {},
): Promise<Answer<Data>> {
  const sending = send('POST', base + path, session ? { uuid: session.uuid, ...body } : body, timeout, session)
  const answer = isChange ? change(sending) : sending
  const { status, text } = await (session ? answer : forAsker(answer))
  try {
    return JSON.parse(text) ?? {}
  } catch {
    if (status === 401) return { code: status } // The session has ended: that needs no words.
    throw cutOff('网络错误')
  }
}
