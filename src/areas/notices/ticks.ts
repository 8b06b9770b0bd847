import type { ChoiceNode, Id } from '@/api/types'

/** One of the things to tick, and what shows below it once it is */
export interface TickNode {
  id: Id
  name: string
  below: TickNode[]
}

export const nodeOf = ({ id, nam, lower }: ChoiceNode): TickNode => ({ id, name: nam, below: (lower ?? []).map(nodeOf) })

/** What a node is ticked by: its ids from the top of the tree, as names may stand there twice */
export const pathOf = ({ id }: TickNode, above = '') => `${above}/${id}`

/** The ids of what is ticked on each of so many levels. What lies below an unticked node counts only `alsoHidden`. */
export function tickedOn(depth: number, nodes: TickNode[], ticks: string[], alsoHidden = false): Id[][] {
  const levels: Id[][] = Array.from({ length: depth }, () => [])
  function collect(nodes: TickNode[], level: number, above?: string) {
    for (const node of level < depth ? nodes : []) {
      const path = pathOf(node, above)
      const isTicked = ticks.includes(path)
      if (isTicked) levels[level]!.push(node.id)
      if (isTicked || alsoHidden) collect(node.below, level + 1, path)
    }
  }
  collect(nodes, 0)
  return levels
}

/**
 * What the ticks come to, each by the way down to it. What is ticked above something else only leads there, and what stands alone
 * at the top is left out of the way.
 */
export function namesOf(nodes: TickNode[], ticks: string[], above = '', way: string[] = []): string[] {
  return nodes.flatMap((node) => {
    const path = pathOf(node, above)
    if (!ticks.includes(path)) return []
    const names = [...way, node.name]
    const below = namesOf(node.below, ticks, path, way.length || nodes.length > 1 ? names : [])
    return below.length ? below : [names.join('-')]
  })
}
