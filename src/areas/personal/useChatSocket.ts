import { emit } from '@/common/events'
import { openSocket } from '@/common/socket'
import { onHide, onShow, onUnload } from '@/platform/hooks'

const pause = 3000

/**
 * The socket on which a screen hears of messages, and sends them: a new one each time the screen is shown, and another
 * when it breaks. What has come meanwhile, `catchUp` reads.
 */
export function useChatSocket(onMessage: (message: unknown) => void, catchUp: () => unknown, query?: Record<string, string>) {
  let socket: WebSocket | undefined
  let timer: ReturnType<typeof setTimeout>

  function connect(isAgain = false) {
    disconnect()
    const opened = openSocket((message) => {
      emit('getUserList')
      onMessage(message)
    }, query)
    opened.onopen = () => isAgain && catchUp()
    opened.onclose = () => {
      if (socket === opened) timer = setTimeout(connect, pause, true)
    }
    socket = opened
  }

  function disconnect() {
    clearTimeout(timer)
    const former = socket
    socket = undefined
    former?.close()
  }

  const connectAgain = () => connect(true)
  onShow(() => {
    connect()
    addEventListener('online', connectAgain)
  })
  /** The screen still hears of messages while another lies above it, but doesn't fight for its connection. */
  onHide(() => {
    clearTimeout(timer)
    removeEventListener('online', connectAgain)
  })
  onUnload(() => {
    disconnect()
    removeEventListener('online', connectAgain)
  })

  /** Sends only over an open connection, and answers whether there was one. */
  return function send(message: object): boolean {
    if (navigator.onLine === false || socket?.readyState !== WebSocket.OPEN) {
      if (socket?.readyState !== WebSocket.CONNECTING) connect(true)
      return false
    }
    socket.send(JSON.stringify(message))
    return true
  }
}
