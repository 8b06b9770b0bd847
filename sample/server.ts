import type { PreviewServer, ViteDevServer } from 'vite'
import { WebSocketServer } from 'ws'
import './index.ts'
import { accountOf } from './people.ts'
import { say } from './personal/store.ts'
import { handle } from './serve.ts'
import { join } from './sockets.ts'
import { showSite } from './site.ts'
import { handOut } from './uploads.ts'
import { visitorOf } from './worlds.ts'

export function mount({ httpServer, middlewares }: ViteDevServer | PreviewServer) {
  middlewares.use('/api', (request, response) => void handle(request, response))
  middlewares.use('/uploads', handOut)
  middlewares.use('/h5', (request, response) => void showSite(request, response))

  const sockets = new WebSocketServer({ noServer: true })
  httpServer?.on('upgrade', (request, socket, head) => {
    const { pathname, searchParams } = new URL(request.url!, 'http://localhost')
    if (!pathname.endsWith('/websocket/dralo')) return
    const visitor = visitorOf(request)
    const userId = searchParams.get('userId') ?? ''
    const account = accountOf(userId)
    sockets.handleUpgrade(request, socket, head, (client) => {
      join(visitor, client, userId)
      if (account) client.on('message', (data) => say(visitor, account, JSON.parse(String(data))))
    })
  })
}
