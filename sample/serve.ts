/**
 * A small back end with made-up data. The app's own API modules say what it must answer, and the compiler
 * holds it to that.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { text } from 'node:stream/consumers'
import type { Endpoint, LockedEndpoint, RecordEndpoint } from '../src/api/endpoint.ts'
import { accountOf, personOf, type Account, type Person } from './people.ts'
import { register } from './registry.ts'
import { respond } from './weather.ts'
import { perWorld, visitorOf, type Visitor } from './worlds.ts'

export interface Caller extends Visitor {
  account: Account
  person: Person
  /** The session that the call came with */
  uuid: string
}

/** Says no to the user, in these words. */
export class Refusal extends Error {
  readonly code: number
  readonly data?: object

  constructor(message: string, code = 1, data?: object) {
    super(message)
    this.code = code
    this.data = data
  }
}

type AnyEndpoint = Endpoint<never, unknown> | LockedEndpoint<never, unknown>
type BodyOf<E> = E extends LockedEndpoint<infer Body, unknown> ? Body : E extends Endpoint<infer Body, unknown> ? Body : never
/** What satisfies all of several endpoints at once. */
type ReplyOf<E> = (
  E extends Endpoint<never, infer Reply> | LockedEndpoint<never, infer Reply> ? (reply: Reply) => void : never
) extends (reply: infer All) => void
  ? All
  : never

type Answer = (body: never, visitor: Visitor, headers: IncomingMessage['headers'], id: string) => unknown
const answers = new Map<string, Answer>()
const recordAnswers = new Map<string, Answer>()

/** Answers an endpoint, or all that share one path, for whoever is signed in. */
export function serve<E extends AnyEndpoint>(
  endpoints: E | E[],
  answer: (body: BodyOf<E>, caller: Caller) => ReplyOf<E> | Promise<ReplyOf<E>>,
) {
  const all = [endpoints].flat()
  const needsToken = all.some((endpoint) => 'needsToken' in endpoint)
  for (const path of new Set(all.map(({ path }) => path))) {
    register(answers, path, (body: BodyOf<E>, visitor, headers) => {
      const caller = callerOf(visitor, headers.uuid)
      if (needsToken && !tokensIn(visitor).delete(String(headers.csrftoken))) throw new Refusal('页面已过期，请重新提交')
      return answer(body, caller)
    })
  }
}

/** Answers an endpoint whose path ends in the id of a record. */
export function serveRecord<Reply>(endpoint: RecordEndpoint<Reply>, answer: (id: string, caller: Caller) => Reply) {
  register(recordAnswers, endpoint.path, (_, visitor, headers, id) => answer(id, callerOf(visitor, headers.uuid)))
}

/** Answers an endpoint that is open to everyone. */
export function serveOpenly<Body, Reply>(endpoint: Endpoint<Body, Reply>, answer: (body: Body, visitor: Visitor) => Reply) {
  register(answers, endpoint.path, (body: Body, visitor) => answer(body, visitor))
}

/** Each is good for one call. */
export const tokensIn = perWorld(() => new Set<string>())

const endedSessionsIn = perWorld(() => new Set<string>())
export const endSession = (visitor: Visitor, uuid: string) => endedSessionsIn(visitor).add(uuid)

/** Session ids begin with the user's id, so that they outlive a restart of this back end. */
export const newSession = (account: Account) => `${personOf(account).id}-${Math.random().toString(36).slice(2, 12)}`

export function callerOf(visitor: Visitor, uuid: unknown): Caller {
  const account = typeof uuid === 'string' && accountOf(uuid.split('-')[0])
  if (!account || endedSessionsIn(visitor).has(uuid)) throw new Refusal('请登录', -1)
  return { ...visitor, account, person: personOf(account), uuid }
}

/** One page of a list that is asked for by pageIndex. */
export function pageOf<Row>(rows: Row[], pageIndex: number | string = 1, size = 10) {
  const end = Number(pageIndex) * size
  return { datalist: rows.slice(end - size, end), isEndPage: end >= rows.length, total: rows.length }
}

export async function handle(request: IncomingMessage, response: ServerResponse) {
  const reply = (status: number, envelope: object) => respond(request, response, status, envelope)
  const { pathname, searchParams } = new URL(request.url!, 'http://localhost')
  const recordPath = [...recordAnswers.keys()].find((path) => pathname.startsWith(path))
  const answer = answers.get(pathname) ?? (recordPath && recordAnswers.get(recordPath))
  if (!answer) return reply(200, { code: 1, msg: `示例后台还没有 ${pathname}` })
  try {
    const body = request.method === 'GET' ? Object.fromEntries(searchParams) : JSON.parse(await text(request))
    const data = await answer(body as never, visitorOf(request), request.headers, pathname.slice(recordPath?.length))
    // Some replies carry a message of their own for the user.
    const msg = typeof data === 'object' && data && 'msg' in data ? data.msg : '成功'
    reply(200, { code: 0, msg, data })
  } catch (error) {
    if (error instanceof Refusal) return reply(200, { code: error.code, msg: error.message, data: error.data })
    console.error(error)
    reply(500, { code: 1, msg: String(error) })
  }
}
