import type { HandledPeople, HandledPerson } from '@/api/eventApi'
import type { Id } from '@/api/types'
import { splicing } from '@/common/texts'

/** Somebody who is rewarded, punished or warned for an event */
export interface Handled {
  id: Id
  /** With department and post, as it has to be the right one who pays */
  name: string
  portrait?: string | null
  /** 1 奖励, 2 惩罚, 3 警告 */
  kind: number
  /** Whole yuan */
  money: number | string
  /** 1 puts it into the employee's record of warnings. */
  warning: number
}

export const [rewarded, warned] = [1, 3]

/** The words of a kind, with the colour of the theme in which it stands */
export const kinds: Record<number, { word: string; colour: string }> = {
  1: { word: '奖励', colour: 'passed' },
  2: { word: '惩罚', colour: 'refused' },
  3: { word: '警告', colour: 'waiting' },
}

export const handledFrom = (person: HandledPerson): Handled => ({
  id: person.by_dispose_people_id,
  name: splicing(false, [person.deptName, person.postName, person.by_dispose_people]),
  portrait: person.userHeadPortrait,
  kind: Number(person.rewards_and_punishments),
  money: person.money,
  warning: Number(person.warning),
})

/** The same people for a request */
export function handledPeople(people: Handled[]): HandledPeople {
  const each = (valueOf: (person: Handled) => unknown) => people.map(valueOf).join(',') || null
  return {
    by_dispose_people: each(({ id }) => id),
    rewards_and_punishments: each(({ kind }) => kind),
    money: each(({ kind, money }) => (kind === warned ? 0 : money)),
    warning: each(({ warning }) => warning),
  }
}
