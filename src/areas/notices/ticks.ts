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
 * The ways from the top to all that is taken, no further down than so many levels. Where nothing below a node is taken, it counts
 * with all that is there.
 */
const waysTo = (depth: number, nodes: TickNode[], isTaken: (way: TickNode[]) => boolean, above: TickNode[] = []): TickNode[][] =>
  nodes.flatMap((node) => {
    const way = [...above, node]
    if (!isTaken(way)) return []
    const below = way.length < depth ? node.below : []
    if (!below.length) return [way]
    const taken = waysTo(depth, below, isTaken, way)
    return taken.length ? taken : waysTo(depth, below, () => true, way)
  })

/**
 * What is ticked, for a call that takes one list for each level. Beside a finer choice, or if it is to be `inFull`, a node that was
 * ticked whole brings what lies below it: otherwise it might count for nothing. Nodes may go by the same name, and then the lists
 * mean more than was ticked: `unticked` names the rest.
 */
export function listsOf(
  depth: number,
  nodes: TickNode[],
  ticks: string[],
  inFull = false,
): { lists: Id[][]; unticked: string[] } {
  const deepest = inFull ? depth : tickedOn(depth, nodes, ticks).filter(({ length }) => length).length
  const ways = waysTo(deepest, nodes, (way) => ticks.includes(way.reduce((above, node) => pathOf(node, above), '')))
  const lists = Array.from({ length: depth }, (_, level) => [...new Set(ways.flatMap((way) => way[level]?.id ?? []))])
  const chosen = new Set(ways.map((way) => way.at(-1)))
  const meant = waysTo(deepest, nodes, (way) => lists[way.length - 1]!.includes(way.at(-1)!.id))
  const others = meant.filter((way) => !chosen.has(way.at(-1)))
  return { lists, unticked: others.map((way) => way.map(({ name }) => name).join('-')) }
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
