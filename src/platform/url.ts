/*
 * Turns a screen's path and query into one URL and back; values come back as strings, so whoever
 * reads a record parses its JSON.
 */
import type { PagePath } from '../page-table'

export type Query = Record<string, string>

/** Builds the URL of a screen. Whole records travel in it as JSON. */
export function pageUrl<Path extends PagePath>(path: Path, query: Record<string, unknown> = {}): Path | `${Path}?${string}` {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => `${key}=${encodeURIComponent(typeof value === 'string' ? value : JSON.stringify(value))}`)
  return pairs.length ? `${path}?${pairs.join('&')}` : path
}

export function parsePageUrl(url: string): { path: string; query: Query } {
  // Splits at the first question mark only: 'a?b=1?2' gives 'a' and 'b=1?2'.
  const [path = '', search] = url.replace(/^\//, '').split(/\?(.*)/s)
  return { path, query: Object.fromEntries(new URLSearchParams(search)) }
}
