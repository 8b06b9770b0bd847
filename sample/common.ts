import { Refusal } from './serve.ts'

/** The app sends ids as numbers or as digits. */
export const same = (one: unknown, other: unknown) => String(one) === String(other)

/** What a call is about, or a refusal where it no longer exists */
export function found<Found>(one: Found | undefined): Found {
  if (!one) throw new Refusal('该记录已不存在')
  return one
}

// Above all ids that worlds begin with
let lastId = 1_000_000
export const nextId = () => ++lastId

/** Gives the records that every world begins with the same ids in each. */
export function numberFrom<Row extends { id: number }>(first: number, rows: Row[]): Row[] {
  rows.forEach((row, index) => (row.id = first + index))
  return rows
}
