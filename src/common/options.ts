import type { Id } from '../api/types'
import { companyName } from './scope'

/** One of the things that a field offers to choose from. */
export interface Option {
  text: string
  value: Id
}

/** The rows of a look-up as options, by the fields that hold the id and the name: `optionsOf(rows, 'dept_id', 'dept_name')`. */
export const optionsOf = <Row>(rows: Row[], id: keyof Row, name: keyof Row): Option[] =>
  rows.map((row) => ({ text: String(row[name] ?? ''), value: row[id] as Id }))

/** The same for companies, of which the user's own is called 总公司. */
export const companyOptions = <Row>(rows: Row[], id: keyof Row, name: keyof Row): Option[] =>
  optionsOf(rows, id, name).map(({ text, value }) => ({ text: companyName(value, text), value }))
