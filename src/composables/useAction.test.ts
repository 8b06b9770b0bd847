import { expect, test, vi } from 'vitest'
import { change, RequestError } from '../api/endpoint'
import { userData } from '../common/session'
import { inPassing, useAction } from './useAction'
import { useButton } from './useButton'

const { told, retries } = vi.hoisted(() => ({ told: vi.fn(), retries: new Set<() => unknown>() }))
vi.mock('../common/feedback', () => ({ tellFailure: told, tellToLook: vi.fn(), tips: vi.fn() }))
vi.mock('../screens/hooks', () => ({
  findScreen: vi.fn(),
  useReread: () => vi.fn(),
  onRetry: (retry: () => unknown) => retries.add(retry),
}))

test('an action ignores taps while it runs, tells of its refusal and may then run again', async () => {
  const refusal = new RequestError('refused')
  const send = vi.fn().mockRejectedValueOnce(refusal).mockResolvedValue(undefined)
  const [submit, submitting] = useButton(send)
  const taps = [submit(), submit()]
  expect(submitting.value).toBe(true)
  await Promise.all(taps)
  expect(told).toHaveBeenCalledExactlyOnceWith(refusal)
  expect(submitting.value).toBe(false)
  await submit()
  expect(send).toHaveBeenCalledTimes(2)
})

test('a fault in the app itself is not taken for a refusal', async () => {
  const [submit, submitting] = useButton(() => Promise.reject(new TypeError('undefined is not a function')))
  await expect(submit()).rejects.toThrow(TypeError)
  expect(submitting.value).toBe(false)
})

test('after a lost answer a tap looks how things stand, and sends nothing until it could', async () => {
  const send = vi.fn().mockRejectedValueOnce(new RequestError('网络超时', undefined, undefined, true))
  const lookUp = vi.fn().mockResolvedValue(true).mockResolvedValueOnce(false).mockResolvedValueOnce(false)
  const [submit] = useAction(send, lookUp)
  for (const [sent, looked] of [
    [1, 1],
    [1, 2],
    [1, 3],
    [2, 3],
  ]) {
    await submit()
    expect([send.mock.calls.length, lookUp.mock.calls.length]).toEqual([sent, looked])
  }
})

test('once the screen tries again nobody has to tap to see what has become of it', async () => {
  const send = vi.fn().mockRejectedValueOnce(new RequestError('网络超时', undefined, undefined, true))
  const lookUp = vi.fn().mockResolvedValue(true).mockResolvedValueOnce(false)
  const [submit, submitting] = useAction(send, lookUp)
  await submit()
  for (let time = 0; time < 2; time++) for (const retry of retries) void retry()
  await vi.waitFor(() => expect(submitting.value).toBe(false))
  expect(lookUp).toHaveBeenCalledTimes(2)
  await submit()
  expect(send).toHaveBeenCalledTimes(2)
})

test.each([new RequestError('refused', 1, {}), new RequestError('网络错误')])(
  'a change that was refused or never sent needs no look',
  async (failure) => {
    const lookUp = vi.fn()
    const send = vi.fn().mockRejectedValueOnce(failure)
    const [submit] = useAction(send, lookUp)
    await submit()
    await submit()
    expect(send).toHaveBeenCalledTimes(2)
    expect(lookUp).not.toHaveBeenCalled()
  },
)

let answerEarlier = () => {}
const earlier = change(new Promise<void>((resolve) => (answerEarlier = resolve)))

test.each<[string, (building: string) => Promise<unknown>, unknown[][]]>([
  ['an answer', (building) => change(Promise.resolve(`${building}已保存`)), [['一号楼已保存', '一号楼']]],
  [
    'a lost answer',
    () => change(Promise.reject(new RequestError('网络超时', undefined, undefined, true))),
    [[undefined, '一号楼']],
  ],
  ['a refusal', () => change(Promise.reject(new RequestError('refused', 1, {}))), []],
  ['a no to a question, though an earlier change is answered meanwhile', () => (answerEarlier(), earlier), []],
])('what follows a success does so once, and after nothing else: %s', async (_, send, follows) => {
  const finish = vi.fn()
  const [submit] = useAction(send, { read: () => Promise.resolve(true), isDone: () => true, finish })
  await submit('一号楼')
  expect(finish.mock.calls).toEqual(follows)
})

test('a mark that the network has lost is cleared by a later try, and by none once somebody else has signed in', async () => {
  vi.useFakeTimers()
  for (const name of ['addEventListener', 'removeEventListener']) vi.stubGlobal(name, vi.fn())
  vi.stubGlobal('localStorage', { setItem: vi.fn() })
  userData.value = { userId: 1 } as never
  const send = vi.fn().mockRejectedValue(new RequestError('网络错误', undefined, undefined, true))
  const clearing = inPassing(send)
  await vi.advanceTimersByTimeAsync(3000)
  expect(send).toHaveBeenCalledTimes(2)
  userData.value = { userId: 2 } as never
  await vi.runAllTimersAsync()
  await clearing
  expect(send).toHaveBeenCalledTimes(2)
  vi.useRealTimers()
})
