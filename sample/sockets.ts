import type { WebSocket } from 'ws'
import { people, type Account } from './people.ts'
import { perWorld, type Visitor } from './worlds.ts'

const socketsIn = perWorld(() => new Map<WebSocket, string>())

export function join(visitor: Visitor, socket: WebSocket, userId: string) {
  const sockets = socketsIn(visitor)
  sockets.set(socket, userId)
  socket.on('close', () => sockets.delete(socket))
}

/** Tells the phones of some people that something has changed, which makes the app ask for its counters again. */
export function notify(visitor: Visitor, ...accounts: Account[]) {
  const ids = accounts.map((account) => String(people[account].id))
  for (const [socket, userId] of socketsIn(visitor)) if (ids.includes(userId)) socket.send('{}')
}
