import type { PagePath, QueryOf } from './table/page-table'

export type Query = Record<string, string>

/** Where a screen needs a value, `undefined` won't do. Where it doesn't, null counts as none. */
type Sent<Query> = { [Key in keyof Query]: undefined extends Query[Key] ? Query[Key] | null : Query[Key] }

/** Builds the URL of a screen, with all that its row in the page table asks for. Whole records travel in it as JSON. */
export function pageUrl<Path extends PagePath>(path: Path, query: Sent<QueryOf<Path>>): Path | `${Path}?${string}` {
  const pairs = Object.entries(query)
    .filter(([, value]) => value != null)
    .map(([key, value]) => `${key}=${encodeURIComponent(typeof value === 'string' ? value : JSON.stringify(value))}`)
  return pairs.length ? `${path}?${pairs.join('&')}` : path
}

export function parsePageUrl(url: string): { path: string; query: Query } {
  const [path = '', search] = url.replace(/^\//, '').split(/\?(.*)/s)
  return { path, query: Object.fromEntries(new URLSearchParams(search)) }
}
