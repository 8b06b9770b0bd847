import type { WebSocket } from 'ws'
import { accounts, personOf, superiorsOf, type Account } from './people.ts'
import { perWorld, type Visitor } from './worlds.ts'

const socketsIn = perWorld(() => new Map<WebSocket, string>())

export function join(visitor: Visitor, socket: WebSocket, userId: string) {
  const sockets = socketsIn(visitor)
  sockets.set(socket, userId)
  socket.on('close', () => sockets.delete(socket))
}

/** Sends something to every screen that somebody has open for it. */
export function send(visitor: Visitor, to: number, message: object) {
  for (const [socket, userId] of socketsIn(visitor)) if (userId === String(to)) socket.send(JSON.stringify(message))
}

/**
 * Tells the phones of some people that something of theirs has changed, and those of all above them, who see it too: the app
 * asks for its counters again, and for what it shows.
 */
export function notify(visitor: Visitor, ...whom: Account[]) {
  const concerned = whom.flatMap((account) => [account, ...superiorsOf(visitor, account)])
  for (const account of new Set(concerned)) send(visitor, personOf(account).id, {})
}

/** For what the whole staff can see */
export const notifyAll = (visitor: Visitor) => notify(visitor, ...accounts)
