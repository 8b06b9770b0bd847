/** How the API modules name the back end's endpoints: one line each, typed on both sides of the wire. */
export interface Client {
  $get(path: string, body: object): Promise<unknown>
  $post(path: string, body: object, timeout?: number): Promise<unknown>
  $put(path: string, body: object): Promise<unknown>
  $lock(options?: LockOptions & { url?: string; method?: string }, body?: object): Promise<unknown>
}

export interface LockOptions {
  /** Of all calls with this lock, the app sends one at a time. */
  lock?: boolean
  /** Fetches a fresh CSRF token first. */
  updateToken?: boolean
}

export interface Endpoint<Body, Reply> {
  (body: Body): Promise<Reply>
  path: string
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

/** The app connects its HTTP client here at start-up, a test whatever it wants to answer with. */
export function connect(to: Client) {
  client = to
}

/** Calls end after 15 seconds, unless they name another time in milliseconds. */
/* @__NO_SIDE_EFFECTS__ */
export function post<Body extends object = object, Reply = unknown>(path: string, timeout?: number): Endpoint<Body, Reply> {
  return Object.assign((body: Body) => client.$post(path, body, timeout) as Promise<Reply>, { path })
}

/* @__NO_SIDE_EFFECTS__ */
export function get<Body extends object = object, Reply = unknown>(path: string): Endpoint<Body, Reply> {
  return Object.assign((body: Body) => client.$get(path, body) as Promise<Reply>, { path })
}

/* @__NO_SIDE_EFFECTS__ */
export function getRecord<Reply = unknown>(path: string): RecordEndpoint<Reply> {
  return Object.assign((id: number | string) => client.$get(path + id, {}) as Promise<Reply>, { path })
}

/* @__NO_SIDE_EFFECTS__ */
export function put<Body extends object = object, Reply = unknown>(path: string): Endpoint<Body, Reply> {
  return Object.assign((body: Body) => client.$put(path, body) as Promise<Reply>, { path })
}

/* @__NO_SIDE_EFFECTS__ */
export function locked<Body extends object = object, Reply = unknown>(url: string): LockedEndpoint<Body, Reply> {
  const call = (options: LockOptions, body: Body) => client.$lock({ url, ...options }, body) as Promise<Reply>
  return Object.assign(call, { path: url })
}
