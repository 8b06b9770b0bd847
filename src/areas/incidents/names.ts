import { splicing } from '@/common/texts'

export interface Named {
  name: string
  /** Their department and post */
  post: string
}

/** What some people are called. Namesakes are told apart by their posts. */
export const namesOf = (people: Named[]) =>
  people.map(({ name, post }) => {
    const hasNamesake = people.filter((other) => other.name === name).length > 1
    return hasNamesake ? splicing(false, [post, name]) : name
  })
