/**
 * All data belongs to a world, named by a cookie: people share one unless they bring another, as every browser
 * test does.
 */
import type { IncomingMessage } from 'node:http'

export interface Visitor {
  world: string
}

export const visitorOf = ({ headers }: IncomingMessage): Visitor => ({
  world: headers.cookie?.match(/\bworld=([^;]+)/)?.[1] ?? 'shared',
})

/** Data that each world has for itself, made when it is first asked for. */
export function perWorld<Data>(make: (visitor: Visitor) => Data): (visitor: Visitor) => Data {
  const made = new Map<string, Data>()
  return ({ world }) => {
    if (!made.has(world)) made.set(world, make({ world }))
    return made.get(world)!
  }
}
