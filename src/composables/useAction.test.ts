import { expect, test, vi } from 'vitest'
import { RequestError } from '../api/endpoint'
import { useAction } from './useAction'

const told = vi.hoisted(() => vi.fn())
vi.mock('../common/feedback', () => ({ tellFailure: told }))

test('an action ignores taps while it runs, tells of its refusal and may then run again', async () => {
  const refusal = new RequestError('refused')
  const send = vi.fn().mockRejectedValueOnce(refusal).mockResolvedValue(undefined)
  const [submit, submitting] = useAction(send)
  const taps = [submit(), submit()]
  expect(submitting.value).toBe(true)
  await Promise.all(taps)
  expect(told).toHaveBeenCalledExactlyOnceWith(refusal)
  expect(submitting.value).toBe(false)
  await submit()
  expect(send).toHaveBeenCalledTimes(2)
})

test('a fault in the app itself is not taken for a refusal', async () => {
  const [submit, submitting] = useAction(() => Promise.reject(new TypeError('undefined is not a function')))
  await expect(submit()).rejects.toThrow(TypeError)
  expect(submitting.value).toBe(false)
})
