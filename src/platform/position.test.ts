/*
 * Runs followInBackground against a make-believe Android phone and a fake clock. The fake holds
 * one callback at a time: start puts it there, stop drops it, and moveTo sends a position through
 * it. Starts and stops queue up as promises, so the tests let the clock run before they move the
 * phone. Queue and followers belong to the module, so a follower left unended would still be there
 * for a later test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { followInBackground } from './position'

type Tell = (position?: object | null, error?: object) => void

/** An Android phone, which follows for one at a time and says no while positions are switched off. */
const phone = vi.hoisted(() => {
  let tell: Tell | undefined
  return {
    isOff: false,
    start: vi.fn(async (_: object, callback: Tell) => {
      // A refused start leaves the earlier callback in place; only stop makes room for another.
      if (tell || phone.isOff) callback(null, { code: tell ? 'ALREADY_STARTED' : 'NOT_AUTHORIZED' })
      else tell = callback
    }),
    stop: async () => void (tell = undefined),
    moveTo: (latitude: number) => tell?.({ latitude, longitude: 111, accuracy: 10 }),
  }
})
vi.mock('@capgo/background-geolocation', () => ({ BackgroundGeolocation: phone }))
vi.mock('@capacitor/geolocation', () => ({ Geolocation: {} }))
vi.mock('./permissions', () => ({ refusalTexts: {} }))
vi.mock('./system', () => ({ onPhone: true, system: 'android' }))

beforeEach(() => void vi.useFakeTimers())

test('a phone whose positions are switched on only later is followed from then on, until the end', async () => {
  const seen: number[] = []
  const follow = () => followInBackground('', '', ({ latitude }) => seen.push(latitude))
  phone.isOff = true
  const end = follow()
  await vi.advanceTimersByTimeAsync(60_000)
  phone.isOff = false
  // Each refusal sets a retry 5000 ms later: the one at 60 s is still refused, the one at 65 s
  // succeeds.
  await vi.advanceTimersByTimeAsync(5000)
  phone.moveTo(40)
  end()
  await vi.runAllTimersAsync()
  phone.moveTo(41)
  expect(seen).toEqual([40])

  phone.isOff = true
  // Ended before its queued start has run, which then finds itself no longer last among the
  // followers and returns.
  follow()()
  phone.isOff = false
  phone.start.mockClear()
  await vi.runAllTimersAsync()
  expect(phone.start).not.toHaveBeenCalled()
})

test('a patrol that covers another one gives the phone back to it', async () => {
  const seen = vi.fn()
  const end = followInBackground('', '', seen)
  followInBackground('', '', () => {})()
  await vi.advanceTimersByTimeAsync(0)
  phone.moveTo(40)
  expect(seen).toHaveBeenCalledOnce()
  end()
})

test('an app that starts anew takes over from one that was closed without a word', async () => {
  // Takes the phone without a follower, so a start without a stop before it would get
  // ALREADY_STARTED.
  await phone.start({}, () => {})
  const seen = vi.fn()
  followInBackground('', '', seen)
  await vi.advanceTimersByTimeAsync(0)
  phone.moveTo(40)
  expect(seen).toHaveBeenCalledOnce()
})
