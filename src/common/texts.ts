/** What the back end may send in place of a text */
type Text = string | null | undefined

/** Joins what there is of the parts, as in the path of a post: project, department, post. */
export function splicing(dedupe: boolean, parts: unknown[], separator = '-'): string {
  const present = parts.filter(Boolean)
  return (dedupe ? [...new Set(present)] : present).join(separator)
}

/** The label of a field where it stands alone, such as over a sheet */
export const withoutColon = (label: string) => label.replace(/[：:]/, '')

/** Words around fields, of which missing ones draw nothing: phrase`${user_name}的申请` */
export const phrase = (words: TemplateStringsArray, ...fields: unknown[]) =>
  String.raw({ raw: words }, ...fields.map((field) => field ?? ''))

/** The words of a text that comes as HTML, for a preview: without spaces and lines. */
export const plainText = (html: Text) =>
  new DOMParser().parseFromString(html ?? '', 'text/html').body.textContent.replace(/\s/g, '')

// Numbers to mask come as texts of digits, or from some back ends as numbers.
type Digits = Text | number

/** Keeps both ends of a number that not everybody should read, with at most three stars between them. */
export function hideIt(head: number, tail: number, number: Digits): string {
  const text = String(number ?? '')
  const hidden = Math.max(text.length - head - tail, 0)
  return text.slice(0, head) + '*'.repeat(Math.min(hidden, 3)) + text.slice(Math.max(text.length - tail, head))
}

/** 138****5678 */
export const maskPhone = (number: Digits) => String(number ?? '').replace(/^(\d{3})\d{4}(\d{4})$/, '$1****$2')

/** Hides the same places as maskPhone in numbers of any length. */
export function maskAnyNumber(number: Digits): string {
  const text = String(number ?? '')
  return text && `${text.slice(0, 3)}****${text.slice(7)}`
}

/** 138****5678, and of a shorter number 123** */
export function maskMiddle(number: Digits): string {
  const text = String(number ?? '')
  return text.slice(0, 3) + '*'.repeat(text.slice(3, 7).length) + text.slice(7)
}

/** 138****5678, 471**789 and 1*34: hides less of a shorter number. */
export function maskByLength(number: Digits): string {
  const text = String(number ?? '')
  if (!text) return ''
  const [head, hidden] = text.length > 10 ? [3, 4] : text.length > 5 ? [3, 2] : [1, 1]
  return text.slice(0, head) + '*'.repeat(hidden) + text.slice(head + hidden)
}

export const isMobileNumber = (text: string) => /^1[3-9]\d{9}$/.test(text)

/**
 * Lets a long name break between its parts, and never within a room's number: 一期-1栋-1单元-|402, 王建军提交的|离职申请.
 * A heading takes the class of the same name with it.
 */
export const breakable = (name: Text) =>
  String(name ?? '')
    .replace(/(-|期|栋|楼|单元)(?=\d)/g, '$1\u200b')
    .replace(/(\d) (?=[期栋号楼单层室])/g, '$1\u00a0')
    .replace(/的(?=[^的]{2,}$)/, '的\u200b')

/** What a text says as JSON, or undefined if it is none */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
