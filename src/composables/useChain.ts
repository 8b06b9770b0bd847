import { shallowReactive } from 'vue'
import { RequestError } from '../api/endpoint'
import type { Id } from '../api/types'
import { tellOn, whileLoading } from '../common/feedback'
import type { Option } from '../common/options'
import { sameId, who } from '../common/session'
import { topScreen } from '../screens/stack'
import { keepCurrent } from './base/keepCurrent'

export type Ids<Field extends string> = Record<Field, Id | null>

export interface ChainLevel<Field extends string> {
  label: string
  placeholder?: string
  required?: boolean
  /** Looks up what there is to choose, given the ids above. */
  read: (ids: Ids<Field>) => Promise<Option[]>
  /** Names the option that chooses itself, if any: `firstOne`, `onlyOne`, `ownCompany`. */
  start?: (options: Option[]) => Option | undefined
  /** Need not be chosen: a company has departments that belong to no project. */
  optional?: boolean
  /** Leaves out what is taken elsewhere. */
  hides?: (id: Id) => boolean
  /** Takes no taps while there is only one option, as in a filter, which that wouldn't narrow. */
  needsSeveral?: boolean
  /** What a tap says as long as nothing is chosen above, where that needs words of its own */
  blockedText?: string
}

export interface Chain<Field extends string> {
  levels: Record<Field, ChainLevel<Field>>
  /** What is chosen on each level, for the request: null where nothing is. */
  ids: Ids<Field>
  /** What there is to choose, once it has been read */
  options: Partial<Record<Field, Option[]>>
  /** Chooses, or takes the choice back. */
  choose: (field: Field, id: Id | null) => Promise<void>
  /** Reads the first level, unless that has been done. */
  begin: () => void
  /** Starts again from the top, as for another project. */
  reload: () => Promise<void>
  /** Empties all levels, to begin anew once they are needed. */
  forget: () => void
  /** Reads again what there is to choose. Of what is chosen, only what is gone is emptied. Answers whether it could. */
  refresh: () => Promise<boolean>
  /** Where a choice is gone, until the user chooses anew */
  gone: Partial<Record<Field, boolean>>
  /** For a tap on a level without options: reads what failed to come, or says why there is nothing. */
  supply: (field: Field) => Promise<void>
}

export const firstOne = (options: Option[]) => options[0]
export const onlyOne = (options: Option[]) => (options.length === 1 ? options[0] : undefined)
export const ownCompany = (options: Option[]) => options.find(({ value }) => sameId(value, who().org_id))

/**
 * Choices of which each depends on those above, such as company, project, department, post and person. Whoever chooses
 * anew empties what stands below, and late answers to the former choice are dropped. What the network has lost is read again
 * by itself. `ChainFields` draws them, and reads them again where the back end has refused what was chosen.
 */
export function useChain<Field extends string>(levels: Record<Field, ChainLevel<Field>>): Chain<Field> {
  const fields = Object.keys(levels) as Field[]
  const ids = shallowReactive(Object.fromEntries(fields.map((field) => [field, null])) as Ids<Field>) as Ids<Field>
  const options = shallowReactive({}) as Chain<Field>['options']
  const gone = shallowReactive({}) as Chain<Field>['gone']
  /** The latest reading of each level. Whoever chooses above it drops it. */
  const readings: Partial<Record<Field, Promise<Option[]>>> = {}
  let hasBegun = false

  function empty(from: number) {
    for (const field of fields.slice(from)) {
      ids[field] = null
      delete options[field]
      delete gone[field]
      delete readings[field]
    }
  }

  async function choose(field: Field, id: Id | null) {
    const below = fields.indexOf(field) + 1
    empty(below)
    delete gone[field]
    ids[field] = id
    if (id !== null || levels[field].optional) await read(below)
  }

  /** Reads a level, and goes on below as far as levels choose themselves or aren't needed. */
  async function read(index: number): Promise<void> {
    const field = fields[index]
    if (!field) return
    const { start, optional } = levels[field]
    const reading = (readings[field] = levels[field].read(ids))
    noteReading()
    // What nobody has to choose, and nothing chooses by itself, holds up nothing below.
    const isOpen = optional && !start
    const below = isOpen && ids[field] === null && !options[fields[index + 1]!] ? read(index + 1) : undefined
    try {
      const found = await reading
      if (reading !== readings[field]) return
      options[field] = found
      if (isOpen || ids[field] !== null) return await below // The screen may have chosen it before it could be read.
      const chosen = start?.(found)
      if (chosen || optional) await choose(field, chosen?.value ?? null)
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      if (reading === readings[field]) noteReading(error)
    }
  }
  const noteReading = keepCurrent(() => {
    const index = fields.findIndex((field) => !options[field])
    return findOpen(index) === undefined && read(index)
  })

  /** What has to be chosen before a level can be read */
  const findOpen = (index: number) =>
    fields.slice(0, index).find((one) => options[one] && ids[one] === null && !levels[one].optional)

  const begin = () => hasBegun || reload()

  function forget() {
    hasBegun = false
    empty(0)
  }

  async function reload() {
    hasBegun = true
    empty(0)
    await read(0)
  }

  let refreshing: Promise<boolean> | undefined
  const refresh = () => (refreshing ??= readAgain().finally(() => (refreshing = undefined)))

  async function readAgain(): Promise<boolean> {
    for (const [index, field] of fields.entries()) {
      if (!options[field]) {
        if (hasBegun) await read(index)
        return !hasBegun || !!options[field]
      }
      const reading = (readings[field] = levels[field].read(ids))
      try {
        const found = await reading
        if (reading !== readings[field]) return true // Meanwhile the user has chosen anew.
        options[field] = found
      } catch (error) {
        if (!(error instanceof RequestError)) throw error
        return reading !== readings[field]
      }
      const id = ids[field]
      if (id !== null && !options[field].some(({ value }) => sameId(value, id))) {
        // No option chooses itself here: the user would send what they haven't seen.
        const emptied = choose(field, null)
        gone[field] = true
        await emptied
        return true
      }
      if (id === null && !levels[field].optional) return true
    }
    return true
  }

  async function supply(field: Field) {
    const screen = topScreen.value
    const index = fields.indexOf(field)
    const unread = fields.findIndex((one) => !options[one])
    if (!findOpen(index) && unread >= 0 && unread <= index) {
      await whileLoading(() => read(unread))
      if (!options[fields[unread]!]) return // The user has heard why.
    }
    const isEmpty = options[field]?.every(({ value }) => levels[field].hides?.(value))
    // There may be nothing here as an optional level above was left open.
    const open =
      findOpen(index) ?? (isEmpty && fields.slice(0, index).findLast((one) => options[one]?.length && ids[one] === null))
    if (open) tellOn(screen, levels[field].blockedText ?? `请先选择${nameOf(levels[open])}`)
    else if (isEmpty) tellOn(screen, '暂无数据')
  }

  return { levels, ids, options, choose, begin, reload, forget, refresh, gone, supply }
}

/** What a level is about, without the words around it */
const nameOf = ({ label }: { label: string }) => label.replace(/^选择|[：:]$/g, '')
