import type { WebSocket } from 'ws'
import { personOf, type Account } from './people.ts'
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

/** Tells the phones of some people that something has changed, which makes the app ask for its counters again. */
export function notify(visitor: Visitor, ...accounts: Account[]) {
  for (const account of new Set(accounts)) send(visitor, personOf(account).id, {})
}
