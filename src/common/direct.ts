import { baseUrl } from './http'

export interface Answer<Data> {
  code?: unknown
  data?: Data
}

/** Asks without the session, and without a word to the user if it fails. Rejects only if no answer comes. */
export async function askDirectly<Data>({ path }: { path: string }, body: object, base = baseUrl): Promise<Answer<Data>> {
  const headers = { 'content-type': 'application/json' }
  const response = await fetch(base + path, { method: 'POST', headers, body: JSON.stringify(body) })
  return response.json().catch(() => ({}))
}
