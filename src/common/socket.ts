import { baseUrl } from './app/http'
import { userData } from './session'
import { productionApiBase, socketHost, socketScheme } from './settings'
import { parseJson } from './texts'

const shortestPause = 3000
const longestPause = 60_000

/**
 * A connection on which the back end talks to the user. `open` begins a new one, which opens again whenever it breaks, after
 * growing pauses or as soon as there is a network. What has come meanwhile, `catchUp` reads. After `rest` it still listens,
 * but opens no more. `renew` replaces one that seems dead. `send` answers whether there was one to send over. Whoever opens
 * it closes it.
 */
export function keepSocket(onMessage: (message: unknown) => void, catchUp: () => unknown, query?: Record<string, string>) {
  let socket: WebSocket | undefined
  let timer: ReturnType<typeof setTimeout>
  let pause = shortestPause
  let isKept = false

  function connect(isAgain: boolean) {
    disconnect()
    const opened = openSocket(onMessage, query)
    let openedAt = Infinity
    opened.onopen = () => {
      openedAt = performance.now()
      if (isAgain) catchUp()
    }
    opened.onclose = () => {
      if (socket !== opened || !isKept) return
      // What takes a connection only to drop it would be asked again and again.
      if (performance.now() - openedAt > longestPause) pause = shortestPause
      timer = setTimeout(connect, pause, true)
      pause = Math.min(2 * pause, longestPause)
    }
    socket = opened
  }

  function disconnect() {
    clearTimeout(timer)
    const former = socket
    socket = undefined
    former?.close()
  }

  const renew = () => connect(true)

  function open() {
    isKept = true
    connect(false)
    addEventListener('online', renew)
  }
  function rest() {
    isKept = false
    clearTimeout(timer)
    removeEventListener('online', renew)
  }
  function close() {
    rest()
    disconnect()
  }

  function send(message: object): boolean {
    if (navigator.onLine === false || socket?.readyState !== WebSocket.OPEN) {
      if (socket?.readyState !== WebSocket.CONNECTING) connect(true)
      return false
    }
    socket.send(JSON.stringify(message))
    return true
  }

  return { open, rest, renew, close, send }
}

function openSocket(onMessage: (message: unknown) => void, query: Record<string, string> = {}): WebSocket {
  const search = new URLSearchParams({ appType: '1', ...query, userId: String(userData.value?.userId ?? '') })
  const socket = new WebSocket(`${socketBase()}/websocket/dralo?${search}`)
  socket.addEventListener('message', ({ data }) => {
    const message = parseJson(data)
    if (message !== undefined) onMessage(message)
  })
  return socket
}

/** Production may have a host of its own for sockets. Otherwise they are served beside the calls. */
function socketBase() {
  if (socketHost && baseUrl === productionApiBase) return `${socketScheme}//${socketHost}`
  return new URL(baseUrl, location.href).href.replace(/^http/, 'ws')
}
