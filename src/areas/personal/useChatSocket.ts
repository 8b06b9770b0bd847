import { emit } from '@/common/events'
import { keepSocket } from '@/common/socket'
import { onHide, onShow, onUnload } from '@/screens/hooks'

/**
 * The socket on which a screen hears of messages, and sends them: a new one each time the screen is shown, and another
 * when it breaks. What has come meanwhile, `catchUp` reads. `send` answers whether there was a connection.
 */
export function useChatSocket(onMessage: (message: unknown) => void, catchUp: () => unknown, query?: Record<string, string>) {
  const tell = (message: unknown) => {
    emit('getUserList')
    onMessage(message)
  }
  const { open, rest, renew, close, send } = keepSocket(tell, catchUp, query)
  onShow(open)
  /** The screen still hears of messages while another lies above it, but doesn't fight for its connection. */
  onHide(rest)
  onUnload(close)
  return { send, renew }
}
