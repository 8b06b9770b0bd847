import type { Screen } from './stack'

/** Also the title of a sheet, which tells what it asks for */
const fields = 'input, textarea, [aria-checked], .van-field__control--custom, .choice-cell, .photo-field img, .form-sheet > h2'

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
