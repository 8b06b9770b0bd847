import { expect, test, vi } from 'vitest'

vi.mock('./app/http', () => ({ baseUrl: '/api' }))
vi.mock('./session', () => ({ userData: {} }))

test('a connection that breaks opens again, ever later where it never lasts', async () => {
  vi.useFakeTimers()
  const sockets: { onopen(): void; onclose(): void }[] = []
  class Socket {
    constructor() {
      sockets.push(this as never)
    }
    addEventListener() {}
    close() {}
  }
  vi.stubGlobal('WebSocket', Socket)
  vi.stubGlobal('location', { href: 'http://localhost/' })
  vi.stubGlobal('addEventListener', () => {})
  const { keepSocket } = await import('./socket')

  const catchUp = vi.fn()
  keepSocket(() => {}, catchUp).open()
  function pauseAfter(seconds: number) {
    const { length } = sockets
    const socket = sockets.at(-1)!
    socket.onopen()
    vi.advanceTimersByTime(1000 * seconds)
    socket.onclose()
    let pause = 0
    for (; sockets.length === length; pause++) vi.advanceTimersByTime(1000)
    return pause
  }
  expect([0, 1, 1, 3600, 1].map(pauseAfter)).toEqual([3, 6, 12, 3, 6])
  expect(catchUp).toHaveBeenCalledTimes(4)
})
