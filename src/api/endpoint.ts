/**
 * How the API modules name the back end's endpoints: one line each, typed on both sides of the wire. The line also
 * says what an answer without data means: to `record` a failure, to `list` and `rows` an empty list, and nothing wrong
 * to `post` and `submit`, for changes, and to `find`, for what need not be there.
 */
import type { InnerAnswer, ListPage } from './types.ts'

export interface Client {
  $get(path: string, body: object): Promise<unknown>
  $post(path: string, body: object, timeout?: number): Promise<unknown>
  $put(path: string, body: object): Promise<unknown>
  $lock(options?: LockOptions & { url?: string; method?: string }, body?: object): Promise<unknown>
}

/** A call that failed. What the back end itself refused has been shown to the user already. */
export class RequestError extends Error {
  readonly errorMessage: string
  readonly errorCode: unknown
  /** The whole envelope, if there was one. What only tells of a lost session is none. */
  readonly data: unknown
  /** Whether the call was sent and no answer came, so that nobody knows what the back end has done. */
  readonly isCutOff: boolean
  /** Whether it failed for want of a network, sent or not, or as the user has changed company: another try may do better. */
  lacksNetwork: boolean

  constructor(errorMessage = '', errorCode?: unknown, data?: unknown, isCutOff = false) {
    super(errorMessage)
    this.errorMessage = errorMessage
    this.errorCode = errorCode
    this.data = data
    this.isCutOff = isCutOff
    this.lacksNetwork = isCutOff || navigator.onLine === false
  }
}

/** Whether the back end has answered, and said no. To whoever has lost their session it has said nothing yet. */
export const isRefused = (error: unknown): error is RequestError => error instanceof RequestError && error.data !== undefined

/** Whether a call was sent and no answer has come, so that nobody knows what the back end has done. */
export const isCutOff = (error: unknown) => error instanceof RequestError && error.isCutOff

/** How much longer a call may take to arrive once the app has given it up, in milliseconds */
export const longestWay = 60_000

/** Whether a failed call may still arrive, as it has hung for long before the app gave it up. What fails sooner has ended. */
export const mayStillArrive = (error: unknown, sentAt: number) => isCutOff(error) && performance.now() - sentAt > 10_000

/** Whether a call has failed for want of a network, sent or not. */
export const lacksNetwork = (error: unknown) => error instanceof RequestError && error.lacksNetwork

export interface LockOptions {
  /** Of all calls with this lock, the app sends one at a time. */
  lock?: boolean
  /** Fetches a fresh CSRF token first. */
  updateToken?: boolean
}

export interface Endpoint<Body, Reply> {
  (body: Body): Promise<Reply>
  path: string
  isChange?: boolean
  needsToken?: boolean
}

export interface LockedEndpoint<Body, Reply> {
  (options: LockOptions, body: Body): Promise<Reply>
  path: string
}

/** An endpoint whose path ends in the id of a record. */
export interface RecordEndpoint<Reply> {
  (id: number | string): Promise<Reply>
  path: string
}

let client: Client

/** When the back end last answered a change, or the answer got lost: what was read before may be out of date. */
export let lastChange = -Infinity
/** The same for what the user has sent. What the app does in passing, such as clearing a mark, is none of that. */
export let lastOwnChange = -Infinity
/** When an answer last came that a weak network takes long to bring, such as a whole car park */
export let lastLargeAnswer = -Infinity
/** How many of the user's changes are on their way */
export let ownChangesUnderWay = 0
/** Whether the user knows nothing of the calls that begin just now */
export let isInPassing = false

/** Counts a change that is on its way. Those that go through an endpoint's own line count by themselves. */
export function change<Reply>(sending: Promise<Reply>): Promise<Reply> {
  const isOwn = !isInPassing
  if (isOwn) ownChangesUnderWay++
  return sending.finally(() => {
    lastChange = performance.now()
    if (!isOwn) return
    lastOwnChange = lastChange
    ownChangesUnderWay--
  })
}

/** Notes how many characters an answer has. */
export function noteAnswer(size: number) {
  if (size > 100_000) lastLargeAnswer = performance.now()
}

/** Begins what the app does by itself: a mark to be cleared, or a reading after news. A refusal isn't told at once. */
export function begunInPassing<Result>(begin: () => Result): Result {
  const isWithin = isInPassing
  isInPassing = true
  try {
    return begin()
  } finally {
    isInPassing = isWithin
  }
}

/** The app connects its HTTP client here at start-up, a test whatever it wants to answer with. */
export function connect(to: Client) {
  client = to
}

/** Changes something. Calls end after 15 seconds, unless they name another time in milliseconds. */
/* @__NO_SIDE_EFFECTS__ */
export function post<Body extends object = object, Reply = unknown>(
  path: string,
  timeout?: number,
): Endpoint<Body, Reply | null> {
  return Object.assign((body: Body) => change(client.$post(path, body, timeout)).then(orNull<Reply>), {
    path,
    isChange: true,
  })
}

/** The same where the back end asks for a fresh CSRF token, which goes ahead of the call: no screen has to know. */
/* @__NO_SIDE_EFFECTS__ */
export function submit<Body extends object = object, Reply = unknown>(
  path: string,
  method: 'post' | 'put' = 'post',
): Endpoint<Body, Reply | null> {
  const call = (body: Body) => change(client.$lock({ url: path, method, updateToken: true }, body)).then(orNull<Reply>)
  return Object.assign(call, { path, isChange: true, needsToken: true })
}

/** What screens hand to a `locked` endpoint: one such call at a time, each with a fresh CSRF token. */
export const underLock: LockOptions = { lock: true, updateToken: true }

/** The same under the app's lock, if the screen asks for it. */
/* @__NO_SIDE_EFFECTS__ */
export function locked<Body extends object = object, Reply = unknown>(url: string): LockedEndpoint<Body, Reply | null> {
  const call = (options: LockOptions, body: Body) => change(client.$lock({ url, ...options }, body)).then(orNull<Reply>)
  return Object.assign(call, { path: url })
}

/** Reads a record that has to be there. */
/* @__NO_SIDE_EFFECTS__ */
export function record<Body extends object = object, Reply = unknown>(path: string, timeout?: number): Endpoint<Body, Reply> {
  return Object.assign((body: Body) => client.$post(path, body, timeout).then(found<Reply>), { path })
}

/** Reads one by GET, with the body in the address. */
/* @__NO_SIDE_EFFECTS__ */
export function get<Body extends object = object, Reply = unknown>(path: string): Endpoint<Body, Reply> {
  return Object.assign((body: Body) => client.$get(path, body).then(found<Reply>), { path })
}

/** The same for one that need not be there. */
/* @__NO_SIDE_EFFECTS__ */
export function getOrNull<Body extends object = object, Reply = unknown>(path: string): Endpoint<Body, Reply | null> {
  return Object.assign((body: Body) => client.$get(path, body).then(orNull<Reply>), { path })
}

/* @__NO_SIDE_EFFECTS__ */
export function recordById<Reply = unknown>(path: string): RecordEndpoint<Reply> {
  return Object.assign((id: number | string) => client.$get(path + id, {}).then(found<Reply>), { path })
}

/** Reads a record that need not be there. */
/* @__NO_SIDE_EFFECTS__ */
export function find<Body extends object = object, Reply = unknown>(path: string): Endpoint<Body, Reply | null> {
  return Object.assign((body: Body) => client.$post(path, body).then(orNull<Reply>), { path })
}

/** The field that holds the rows of a list, where it isn't `datalist`. */
type RowsField<Reply> = Reply extends { datalist: unknown[] } ? [] : [field: keyof Reply & string]

/** Reads a list, or a page of one. */
/* @__NO_SIDE_EFFECTS__ */
export function list<Body extends object = object, Reply extends object = ListPage<unknown>>(
  path: string,
  ...rowsField: RowsField<Reply>
): Endpoint<Body, Reply> {
  const [field = 'datalist'] = rowsField as string[]
  const read = async (body: Body) => {
    const reply = (await client.$post(path, body)) as Partial<Reply> | null
    return { ...reply, [field]: arrayOf(reply?.[field as keyof Reply]) } as Reply
  }
  return Object.assign(read, { path })
}

/** Reads a list that comes as its bare rows. */
/* @__NO_SIDE_EFFECTS__ */
export function rows<Body extends object = object, Row = unknown>(path: string): Endpoint<Body, Row[]> {
  return Object.assign((body: Body) => client.$post(path, body).then(arrayOf<Row>), { path })
}

/**
 * What an answer holds that says by a code of its own whether anything was done. A refusal fails like any other:
 * `accepted(await staffApi.infoByUpdate1(decision))`.
 */
export function accepted<Data>(answer: InnerAnswer<Data> | null, doneCode = 0): Data | null {
  if (String(answer?.code) !== String(doneCode)) throw new RequestError(answer?.msg || '操作失败', answer?.code, answer)
  return answer!.data ?? null
}

const orNull = <Reply>(reply: unknown) => (reply ?? null) as Reply | null

function found<Reply>(reply: unknown): Reply {
  if (reply == null || reply === '') throw new RequestError('加载失败')
  return reply as Reply
}

const arrayOf = <Row>(value: unknown): Row[] => (Array.isArray(value) ? value : [])
