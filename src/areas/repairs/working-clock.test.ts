/*
 * Plays short scripts against a working clock under fake timers. Each row lists steps that tap,
 * let time pass or bring a reading from the back end; they run in order on a clock of the row's
 * own. At the end the row compares the seconds shown, the word on the button and the seconds last
 * told to the back end. Replies take fake time too, so a later step can overtake one that is still
 * on its way.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { RequestError } from '@/api/endpoint'
import { useWorkingClock } from './working-clock'

type Clock = ReturnType<typeof useWorkingClock>
/**
 * What a step returns is awaited before the next one, so only steps that move the time return a
 * promise.
 */
type Step = (clock: Clock) => unknown

/**
 * The clock clears its interval when its scope is disposed, so the clocks need a scope, which is
 * stopped after the last row.
 */
const scope = effectScope()
afterAll(() => scope.stop())
beforeEach(() => vi.useFakeTimers())

const told = vi.fn()

/**
 * Settles only once a later step has moved the fake time far enough. Without a reply it fails
 * then.
 */
async function answer<Reply>(after: number, reply?: Reply) {
  await new Promise((resolve) => setTimeout(resolve, after * 1000))
  if (reply === undefined) throw new Error()
  return reply
}

const pass =
  (seconds: number): Step =>
  () =>
    vi.advanceTimersByTimeAsync(seconds * 1000)
/**
 * Moves the time of day without firing any timer, as when a phone sleeps.
 */
const sleep =
  (seconds: number): Step =>
  () =>
    vi.setSystemTime(Date.now() + seconds * 1000)
/** What is tapped is answered so many seconds later, or fails then. */
const tap =
  (on: boolean, after: number, reply?: 'fails'): Step =>
  (clock) => {
    // Not awaited: the answer needs a later `pass`, so waiting here would never end. `turn` throws
    // a failure on to its caller, hence the empty catch.
    clock.turn(on, (seconds) => (told(seconds), answer(after, reply ? undefined : true))).catch(() => {})
  }
/** Pauses the clock, or goes on, and is answered at once, or given up after 15 seconds. */
const setRunning =
  (runs: boolean, hangs = false): Step =>
  (clock) => {
    // The clock calls `tell` before `setRunning` first waits, so this answer serves this one call.
    // What the clock reports by itself later, from within `adjust`, gets the default again and
    // succeeds at once.
    tell = () => (hangs ? answer(15).catch(() => Promise.reject(timeout)) : Promise.resolve())
    clock.setRunning(runs).catch(() => {})
    tell = () => Promise.resolve()
  }
const timeout = new RequestError('网络超时', undefined, undefined, true)
let tell = () => Promise.resolve<unknown>(undefined)
const start = (after = 0, reply?: 'fails') => tap(true, after, reply)
const stop = (after = 0, reply?: 'fails') => tap(false, after, reply)
const adjust =
  (seconds: number, runs: boolean, after = 0): Step =>
  (clock) =>
    void clock.adjust(() => answer(after, { seconds, hasBegun: seconds > 0, runs }))
/**
 * As a first step, these three set where a row begins: not begun, paused at 100 seconds, or
 * running from 100. Later in a row they are further readings.
 */
const fresh = adjust(0, false)
const paused = adjust(100, false)
const running = adjust(100, true)

// The numbers can be followed by hand. For the hung pause that gets through late: 100 + 20 seconds
// are told as 120, the call fails 15 seconds later, and the clock shows 135 as if never paused.
// The running reading makes 120 a late pause. After 3600 seconds of sleep a reading paused at 120
// is therefore overruled: the clock reports 3735 and goes on to 3736. A row without a last number
// expects that nothing was told.
test.each<[string, Step[], seconds: number, statusStr: string, told?: number]>([
  ['nothing is offered before the back end has told', [adjust(100, true, 5), pass(4)], 0, ''],
  ['an accepted order waits for its start', [fresh, pass(60)], 0, '开始维修'],
  ['the work counts from the tap on', [fresh, pass(60), start(5), pass(20)], 20, '暂停维修', 0],
  ['a start that fails has never been', [fresh, pass(1), start(5, 'fails'), pass(20)], 0, '开始维修', 0],
  [
    'a new start outlives an answer that knows nothing of it',
    [fresh, pass(1), start(), pass(3), fresh, pass(3)],
    6,
    '暂停维修',
    0,
  ],
  ['a running repair goes on from where the back end stands', [running, pass(20)], 120, '暂停维修'],
  ['a paused one stays there', [paused, pass(20)], 100, '继续维修'],
  ['a pause counts from the tap on', [running, pass(20), stop(5), pass(60)], 120, '继续维修', 120],
  ['while a pause is on its way, the button stays', [running, pass(20), stop(5), pass(4)], 120, '暂停维修', 120],
  [
    'a reading that doesn’t know yet of a pause on its way doesn’t start the clock again',
    [running, pass(20), stop(5), pass(2), adjust(122, true), pass(60)],
    120,
    '继续维修',
    120,
  ],
  ['a pause or finish that fails has cost no time', [running, pass(20), stop(15, 'fails'), pass(60)], 180, '暂停维修', 120],
  [
    'it can be sent again, with the time until then',
    [running, stop(15, 'fails'), pass(20), stop(), pass(60)],
    120,
    '继续维修',
    120,
  ],
  ['a resume that fails adds no time', [paused, pass(1), start(15, 'fails'), pass(60)], 100, '继续维修', 100],
  ['pauses do not count', [running, pass(10), stop(), pass(50), start(), pass(5)], 115, '暂停维修', 110],
  ['a tap overtakes an older answer', [running, pass(10), adjust(100, true, 5), stop(), pass(60)], 110, '继续维修', 110],
  ['so does one that fails', [running, pass(10), adjust(0, false, 5), stop(1, 'fails'), pass(10)], 120, '暂停维修', 110],
  [
    'a pause of which only the answer got lost has been one',
    [running, pass(20), stop(1, 'fails'), pass(10), adjust(120, false), pass(60)],
    120,
    '继续维修',
    120,
  ],
  [
    'a back end that doesn’t count on by itself costs no time',
    [running, pass(20), stop(1, 'fails'), pass(10), running],
    130,
    '暂停维修',
    120,
  ],
  [
    'a pause that has hung, and gets through after the clock was found running, is out of date',
    [running, pass(20), setRunning(false, true), pass(15), adjust(135, true), sleep(3600), adjust(120, false), pass(1)],
    3736,
    '暂停维修',
    3735,
  ],
  [
    'so it is where the user has paused again since',
    [running, pass(20), setRunning(false, true), pass(20), setRunning(false), pass(10), adjust(120, false), pass(60)],
    140,
    '继续维修',
    140,
  ],
  [
    'any other pause is somebody’s',
    [running, pass(20), setRunning(false, true), pass(15), adjust(135, true), pass(60), adjust(140, false), pass(60)],
    140,
    '继续维修',
    120,
  ],
  [
    'one that has hung, and got through all the same, has been one',
    [running, pass(20), setRunning(false, true), pass(15), adjust(120, false), pass(60)],
    120,
    '继续维修',
    120,
  ],
  ['what was worked on another screen counts', [paused, pass(20), adjust(700, false), pass(20)], 700, '继续维修'],
  ['a pause on another screen does not', [running, pass(60), adjust(140, true), pass(10)], 150, '暂停维修'],
  ['a reading on a slow network moves nothing', [running, pass(20), adjust(121, true, 8), pass(10)], 130, '暂停维修'],
  ['nor does one after a slow start', [fresh, pass(1), start(10), pass(30), adjust(20, true), pass(1)], 31, '暂停维修', 0],
  ['the time goes on while the phone sleeps', [running, pass(1), sleep(3600), pass(1)], 3702, '暂停维修'],
])('%s', async (_, steps, seconds, statusStr, lastTold) => {
  // All rows share this mock, and a row that tells nothing would otherwise see the last call of
  // the one before.
  told.mockClear()
  const clock = scope.run(() => useWorkingClock((seconds) => (told(seconds), tell())))!
  for (const step of steps) {
    await step(clock)
    // Lets answers due at once settle before the next step, without moving the time.
    await vi.advanceTimersByTimeAsync(0)
  }
  expect([clock.seconds.value, clock.statusStr.value, told.mock.lastCall?.[0]]).toEqual([seconds, statusStr, lastTold])
})
