/** The only way to the back end: adds the session, judges the answer, notices when the session is lost. */
import { showToast } from 'vant'
import { isCutOff, isInPassing, noteAnswer, RequestError, type Client } from '../../api/endpoint'
import { changeCompany } from '../../api/repairApi'
import { firstPicture } from '../../screens/first-picture'
import { topScreen } from '../../screens/stack'
import { openToAll } from '../../screens/table/root-pages'
import { agreeOnCompany } from '../company'
import { currentSession, endSession, isClosing, sameId, uuid, who } from '../session'
import { hosts } from '../settings'
import { parseJson } from '../texts'
import { getPostTokenFn } from '../token'

export const baseUrl = hosts.prod

interface Envelope {
  success?: unknown
  code?: unknown
  ret?: unknown
  status?: unknown
  msg?: string
  message?: string
  errorMessage?: string
  errMsg?: string
  data?: unknown
}

/**
 * Fails without a word unless its asker is still signed in, or again: whoever comes next would take the answer for their own, and
 * whatever follows it would be done in their name.
 */
export async function forAsker<Answer>(asking: Promise<Answer>): Promise<Answer> {
  const session = uuid.value
  const { user_id } = who()
  const hasLeft = () => !!session && !(uuid.value && sameId(user_id, who().user_id))
  try {
    const answer = await asking
    if (hasLeft()) throw new RequestError()
    return answer
  } catch (error) {
    // Whoever comes back has to know what may still arrive.
    throw hasLeft() ? new RequestError('', undefined, undefined, isCutOff(error)) : error
  }
}

let isLocked = false

async function request(
  method: string,
  path: string,
  body: object,
  lock = false,
  updateToken = false,
  timeout = 15_000,
): Promise<unknown> {
  // Screens see that the session has ended, and would read anew while they close.
  if (!uuid.value && isClosing()) throw new RequestError()
  if (lock && isLocked) {
    showToast('请勿频繁点击！')
    throw new RequestError()
  }
  if (lock) isLocked = true
  const asked = currentSession()
  const isUnasked = isInPassing
  try {
    await firstPicture
    // A change of company can't wait for itself.
    if (path !== changeCompany.path) await agreeOnCompany().catch(neverSent)
    if (updateToken) await getPostTokenFn().catch(neverSent)
    // If the user has signed out since, it still goes out in their name. Otherwise the session may have got its token only now.
    const session = asked.uuid === uuid.value ? currentSession() : asked
    const { status, text } = await send(method.toUpperCase(), baseUrl + path, { uuid: asked.uuid, ...body }, timeout, session)
    noteAnswer(text.length)
    return judge(status, text, asked.uuid, isUnasked)
  } finally {
    if (lock) isLocked = false
  }
}

export const $requestResHandle = (...call: Parameters<typeof request>) => forAsker(request(...call))

export const client: Client = {
  $get: (path, body) => $requestResHandle('get', path, body),
  $post: (path, body, timeout) => $requestResHandle('post', path, body, false, false, timeout),
  $put: (path, body) => $requestResHandle('put', path, body),
  $lock: ({ url = '', method = 'post', lock, updateToken } = {}, body = {}) =>
    $requestResHandle(method, url, body, lock, updateToken),
}

export type Session = ReturnType<typeof currentSession>

/** Sends a call as it is, and fails if no answer comes. */
export async function send(method: string, address: string, body: object, timeout: number, session?: Session) {
  if (navigator.onLine === false) throw new RequestError('网络错误')
  const isGet = method === 'GET'
  const query = isGet ? `?${new URLSearchParams(Object.entries(body).filter(([, value]) => value != null))}` : ''
  const signal = AbortSignal.timeout(timeout)
  // The phones' own HTTP, which replaces fetch there, knows no signals.
  const timedOut = new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))
  const answer = fetch(address + query, {
    method,
    headers: { 'content-type': 'application/json', ...session },
    body: isGet ? undefined : JSON.stringify(body),
    signal,
  }).then(async (response) => ({ status: response.status, text: await response.text() }))
  try {
    return await Promise.race([answer, timedOut])
  } catch {
    throw cutOff(signal.aborted ? '网络超时' : '网络错误')
  }
}

function judge(status: number, text: string, session: string, isUnasked: boolean) {
  const envelope = parseRecord(text)
  // Whatever stands between the phone and the back end answers with pages of its own.
  if (status !== 401 && (status !== 200 || !envelope)) throw cutOff((envelope && messageOf(envelope)) || '网络错误')

  const needsSession = session !== '' || !isOpenToAll()
  const canEndSession = needsSession && session === uuid.value
  if (status === 401 && canEndSession) void endSession()

  const { data } = envelope ?? {}
  // A record with a code of its own is a second envelope, whose message counts.
  if (isRecord(data) && !('code' in data) && envelope?.msg !== undefined) data.msg = envelope.msg
  if (envelope && succeeded(envelope)) return data

  const isSignedOut = status === 401 || (tellsOfLostSession(envelope) && !(isRecord(data) && data.notLogin))
  if (isSignedOut && canEndSession) void endSession()
  // Whoever has signed in since would take it for an answer to them, and knows that the earlier session is over.
  const isLate = !!uuid.value && session !== uuid.value
  const message = envelope && !(isSignedOut && isLate) ? messageOf(envelope) : ''
  if (!isUnasked && !isLate) showToast(message || '网络错误')
  // Without a session the back end looks at nothing that was sent. So that is no refusal of it.
  const refusal = needsSession && isSignedOut ? undefined : (envelope ?? text)
  throw new RequestError(message, envelope?.code || envelope?.ret, refusal)
}

/** What failed went ahead of the call. */
function neverSent(error: unknown): never {
  if (!(error instanceof RequestError)) throw error
  const { errorMessage, errorCode, data, lacksNetwork } = error
  throw Object.assign(new RequestError(errorMessage, errorCode, data), { lacksNetwork })
}

/** The call was sent, and nobody knows what has become of it. */
export const cutOff = (message: string) => new RequestError(message, undefined, undefined, true)

function succeeded({ success, code, ret, status }: Envelope) {
  return success === true || code === 0 || ret === 0 || status === 200
}

function messageOf({ errorMessage, errMsg, message, msg }: Envelope) {
  return errorMessage || errMsg || message || msg || ''
}

/** Whether people without a session make calls on this screen. */
const isOpenToAll = () => openToAll.includes(topScreen.value?.path ?? '')

function tellsOfLostSession({ status, code, msg }: Envelope = {}) {
  return !uuid.value || status === 401 || (String(code) === '-1' && msg === '请登录')
}

function parseRecord(text: string): Envelope | undefined {
  const value = parseJson(text)
  return isRecord(value) ? value : undefined
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}
