import { baseUrl } from './http'
import { userData } from './session'
import { productionApiBase, socketHost, socketScheme } from './settings'

/** Opens a socket on which the back end talks to the user. Whoever opens it closes it. */
export function openSocket(onMessage: (message: unknown) => void, query: Record<string, string> = {}): WebSocket {
  const search = new URLSearchParams({ appType: '1', ...query, userId: String(userData.value?.userId ?? '') })
  const socket = new WebSocket(`${socketBase()}/websocket/dralo?${search}`)
  socket.addEventListener('message', ({ data }) => {
    const message = parse(data)
    if (message !== undefined) onMessage(message)
  })
  return socket
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Production may have a host of its own for sockets. Otherwise they are served beside the calls. */
function socketBase() {
  if (socketHost && baseUrl === productionApiBase) return `${socketScheme}//${socketHost}`
  return new URL(baseUrl, location.href).href.replace(/^http/, 'ws')
}
