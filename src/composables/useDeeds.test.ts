import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { change, RequestError } from '@/api/endpoint'
import { useDeeds } from '@/composables/useDeeds'

const leaveWith = vi.hoisted(() => vi.fn())
vi.mock('@/composables/useLeaveWith', () => ({ useLeaveWith: () => leaveWith }))
vi.mock('@/common/feedback', () => ({ tellFailure: vi.fn(), tellToLook: vi.fn() }))

interface Seen {
  state: number
  refused?: string
}
const lost = new RequestError('网络错误', undefined, undefined, true)

/** Refuses a piece of work that reads so `before` and `after`. Without a reading nothing could be read. */
async function refuse(before: Seen | undefined, after: Seen | undefined) {
  leaveWith.mockClear()
  const seen = ref(before)
  const refresh = vi.fn(async () => {
    seen.value = after
    return !!after
  })
  const send = vi.fn(() => change(Promise.reject<string>(lost)))
  const [act] = useDeeds(seen, refresh)
  await act({ send, traceIn: ({ refused }) => refused })
  return { sent: send.mock.calls.length, reads: refresh.mock.calls.length, leaves: leaveWith.mock.calls.length === 1 }
}

test.each<[string, Seen, Seen, boolean]>([
  ['its own trace', { state: 1 }, { state: 8, refused: '10:00' }, true],
  ['its own trace, though the state stays', { state: 8, refused: '09:00' }, { state: 8, refused: '10:00' }, true],
  ['another state', { state: 1 }, { state: 2 }, false],
  ['a trace from before', { state: 1, refused: '09:00' }, { state: 2, refused: '09:00' }, false],
])('a deed whose answer got lost is judged by what the work shows: %s', async (_, before, after, leaves) => {
  expect(await refuse(before, after)).toEqual({ sent: 1, reads: 1, leaves })
})

test('nothing is sent while nobody knows how the work stands', async () => {
  expect(await refuse(undefined, undefined)).toEqual({ sent: 0, reads: 1, leaves: false })
})
