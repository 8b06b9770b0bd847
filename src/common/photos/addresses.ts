import { parseJson } from '../texts.ts'

/** Whatever stands before an address, or at the end */
const separator = /\s*[,;@]\s*(?=(?:https?:)?\/|$)/

/**
 * The addresses of pictures, or videos, in whatever form the back end keeps them: joined by a comma, a semicolon or an @,
 * as a list, or as JSON of any of these.
 */
export function picturesIn(value: unknown): string[] {
  if (Array.isArray(value)) return value.flatMap(picturesIn)
  if (typeof value === 'object' && value !== null) return picturesIn((value as { url?: unknown }).url)
  if (typeof value !== 'string') return []
  if (/^\s*(["[{]|null$)/.test(value)) return picturesIn(parseJson(value))
  return value.split(separator).filter(Boolean)
}
