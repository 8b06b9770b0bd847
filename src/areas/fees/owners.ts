interface Masked {
  /** Of a name of two characters the first one, in place of the second */
  hidesFirst?: boolean
  /** How many characters of a name of four or more */
  hidden?: number
}

/** An owner's name as lists show it, such as 王*强. A single character isn't shown. */
export function maskOwner(name: string | null | undefined, { hidesFirst, hidden = 2 }: Masked = {}): string {
  if (!name || name.length < 2) return ''
  if (name.length === 2) return hidesFirst ? `*${name[1]}` : `${name[0]}*`
  const stars = name.length === 3 ? 1 : hidden
  return name[0] + '*'.repeat(stars) + name.slice(1 + stars)
}

/** The first ten characters of a longer name */
export const shorten = (name: string | null | undefined) => (name && name.length > 10 ? `${name.slice(0, 10)}...` : name)
