import type { Screen } from './stack'

/** Also the title of a sheet, which tells what it asks for */
const fields =
  'input, textarea, [aria-checked], .van-field__control--custom, .choice-cell, .photo-field img, .photo-field video, .tiles img, .form-sheet > h2'

/**
 * What stands in the fields of a screen and its sheets, or of one sheet alone: typed, ticked, chosen or photographed. Two
 * readings tell whether the user has changed anything between them.
 */
export function entriesOn({ sheets }: Screen, form: Element | null = sheets.parentElement): string {
  const found = form?.querySelectorAll<HTMLInputElement>(fields) ?? []
  return JSON.stringify(
    [...found].map((field) => [field.value ?? field.textContent, field.getAttribute('aria-checked'), field.getAttribute('src')]),
  )
}

/** Tells of whatever the user enters by typing or tapping, until the function that comes back is called. */
export function onEntry(hear: () => unknown) {
  const kinds = ['input', 'click']
  for (const kind of kinds) addEventListener(kind, hear)
  return () => kinds.forEach((kind) => removeEventListener(kind, hear))
}

/**
 * Waits until the user is in none of the fields with these names. It is for an answer that fills them: there it would come
 * under the fingers of who is typing, and what they compose, as from pinyin, no form knows of before it is complete. Fill only
 * what is still empty then.
 */
export async function leaving(...names: string[]) {
  const isThere = () => names.includes((document.activeElement as HTMLInputElement | null)?.name ?? '')
  while (isThere()) {
    await new Promise((goOn) => addEventListener('focusout', goOn, { once: true }))
    await new Promise((goOn) => setTimeout(goOn)) // By then the next field has the focus.
  }
}
