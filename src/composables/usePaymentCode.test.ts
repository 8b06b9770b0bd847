import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { paymentAddress, usePaymentCode } from './usePaymentCode'

vi.mock('../common/settings', () => ({ webBaseUrl: 'https://pay.example.com' }))

const onPaid = vi.fn()
const onExpired = vi.fn()
const screen = effectScope()
const payment = screen.run(() => usePaymentCode(onPaid, onExpired))!

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.resetAllMocks())

test('the address names the order, the amount as it came, and the project if there is one', () => {
  expect(paymentAddress({ key: 'WX1', money: 12.5, proId: 101 })).toBe(
    'https://pay.example.com/adapay?key=WX1&money=12.5&proId=101',
  )
  expect(paymentAddress({ key: 'WX1', money: '12.50' })).toBe('https://pay.example.com/adapay?key=WX1&money=12.50')
})

test('only the text 0 means paid, and a failed question is asked again', async () => {
  const askState = vi.fn().mockResolvedValueOnce({ code: 0 }).mockRejectedValueOnce(new Error()).mockResolvedValue({ code: '0' })
  payment.start('address', 200, askState)
  await vi.advanceTimersByTimeAsync(5000)
  expect(payment).toMatchObject({ address: 'address', secondsLeft: 195 })
  expect(onPaid).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(5000)
  expect(payment.address).toBe('')
  expect(onPaid).toHaveBeenCalledOnce()
  expect(askState).toHaveBeenCalledTimes(3)
})

test('a code expires, but who paid in time has paid', async () => {
  let answer: (state: { code: string }) => void
  const askState = vi.fn(() => new Promise<{ code: string }>((resolve) => (answer = resolve)))
  payment.start('address', 3, askState)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(payment).toMatchObject({ address: '', secondsLeft: 0 })
  expect(onExpired).toHaveBeenCalledOnce()
  expect(askState).toHaveBeenCalledOnce()
  answer!({ code: '0' })
  await vi.advanceTimersByTimeAsync(0)
  expect(onPaid).toHaveBeenCalledOnce()
})

test('a code is over in time, though the phone has slept', async () => {
  payment.start('address', 300)
  await vi.advanceTimersByTimeAsync(2000)
  vi.setSystemTime(Date.now() + 600_000)
  await vi.advanceTimersByTimeAsync(1000)
  expect(payment).toMatchObject({ address: '', secondsLeft: 0 })
  expect(onExpired).toHaveBeenCalledOnce()
})

test('a new code takes the place of the earlier one, though not of an answer that is on its way', async () => {
  let answer: (state: { code: string }) => void
  const askEarlier = vi.fn(() => new Promise<{ code: string }>((resolve) => (answer = resolve)))
  const ask = vi.fn(async () => ({ code: '1' }))
  payment.start('earlier', 10, askEarlier)
  await vi.advanceTimersByTimeAsync(3000)
  payment.start('address', 200, ask)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(payment).toMatchObject({ address: 'address', secondsLeft: 190 })
  expect(askEarlier).toHaveBeenCalledOnce()
  expect(ask).toHaveBeenCalledTimes(5)
  answer!({ code: '0' })
  await vi.advanceTimersByTimeAsync(0)
  expect(payment.address).toBe('')
  expect(onPaid).toHaveBeenCalledOnce()
})

test('leaving the screen ends all', async () => {
  const ask = vi.fn(async () => ({ code: '1' }))
  payment.start('address', 200, ask)
  await vi.advanceTimersByTimeAsync(2000)
  screen.stop()
  payment.start('prepared too late', 200, ask)
  await vi.advanceTimersByTimeAsync(300_000)
  expect(ask).toHaveBeenCalledOnce()
  expect(onPaid).not.toHaveBeenCalled()
  expect(onExpired).not.toHaveBeenCalled()
})
