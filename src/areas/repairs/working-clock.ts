import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { isRefused, mayStillArrive } from '@/api/endpoint'

/** How a repairer's work stands, in the word of the button that goes on with it. Empty until the back end has told. */
type WorkState = '' | '开始维修' | '暂停维修' | '继续维修'

interface Reading {
  /** Milliseconds worked until the clock was last started or stopped */
  worked: number
  /** When it was started, if it runs */
  since?: number
  /** How long the network took then: the back end's clock may have started that much earlier or later. */
  delay: number
  statusStr: WorkState
}

/**
 * The time that a repairer works. The clock goes by the time of day, so that it is right after the phone has slept.
 * A tap counts from its moment on. If the back end doesn't hear of it, the clock goes on as if nobody had tapped. `report`
 * tells the back end of a pause, and of its end.
 */
export function useWorkingClock(report: (seconds: number, runs: boolean) => Promise<unknown>) {
  const reading = shallowRef<Reading>({ worked: 0, delay: 0, statusStr: '' })
  const now = ref(Date.now())
  const timer = setInterval(() => (now.value = Date.now()), 250)
  onScopeDispose(() => clearInterval(timer))

  const workedUntil = (time: number) => {
    const { worked, since } = reading.value
    return since === undefined ? worked : worked + Math.max(time - since, 0)
  }
  const seconds = computed(() => Math.floor(workedUntil(now.value) / 1000))
  const statusStr = computed(() => reading.value.statusStr)

  function set(worked: number, runs: boolean, statusStr: WorkState, delay: number) {
    now.value = Date.now()
    reading.value = { worked, since: runs ? now.value : undefined, delay, statusStr }
  }

  let isTurning = false

  /** Starts or stops the clock as of the tap, and tells the back end how many seconds it showed then. */
  async function turn<Reply>(on: boolean, tell: (seconds: number) => Promise<Reply>, tappedAt = Date.now()): Promise<Reply> {
    const before = reading.value
    const worked = workedUntil(tappedAt)
    now.value = Date.now()
    reading.value = { ...before, worked, since: on ? tappedAt : undefined }
    isTurning = true
    try {
      const reply = await tell(Math.floor(worked / 1000))
      reading.value = { ...reading.value, delay: Date.now() - tappedAt, statusStr: on ? '暂停维修' : '继续维修' }
      return reply
    } catch (error) {
      reading.value = { ...before }
      throw error
    } finally {
      isTurning = false
    }
  }

  /** The seconds of pauses that have hung: nobody knows yet whether the back end has heard of them */
  let hungPauses: number[] = []
  /** Those after which the clock has gone on. If the back end hears of one now, that is out of date. */
  let latePauses: number[] = []
  function noteProgress() {
    latePauses.push(...hungPauses)
    hungPauses = []
  }

  /** Pauses the clock as of the tap, or lets it go on. */
  async function setRunning(runs: boolean, tappedAt = Date.now()) {
    const sentAt = performance.now()
    let sent = 0
    try {
      await turn(runs, (seconds) => report((sent = seconds), runs), tappedAt)
      noteProgress()
    } catch (error) {
      if (!runs && mayStillArrive(error, sentAt)) hungPauses.push(sent)
      if (isRefused(error)) latePauses = [] // It knows better.
      throw error
    }
  }

  /**
   * Sets the clock by the back end's where that one stands elsewhere, unless a tap has overtaken the answer: the same order
   * may be worked on from another screen or phone. While a tap is on its way, nobody can say whether the answer knows of it.
   * Where the back end stands at a pause that has reached it too late, it is set by this clock instead.
   */
  async function adjust(ask: () => Promise<{ seconds: number; hasBegun: boolean; runs: boolean }>) {
    const before = reading.value
    const askedAt = Date.now()
    const { seconds, hasBegun, runs } = await ask()
    if (runs) noteProgress()
    const started = runs ? '暂停维修' : '继续维修'
    const statusStr = hasBegun ? started : before.statusStr || '开始维修'
    if (isTurning || reading.value !== before || (statusStr === before.statusStr && agrees(seconds, askedAt))) return
    if (!runs && latePauses.includes(seconds)) return setRunning(before.since !== undefined)
    set(seconds * 1000, statusStr === '暂停维修', statusStr, Date.now() - askedAt)
  }

  /** While both run, only a difference that the network doesn't explain is one: the clock was paused elsewhere. */
  function agrees(seconds: number, askedAt: number) {
    const { worked, since, delay } = reading.value
    // Some back ends don't count on by themselves. Those stand where the clock was started, or tell no time yet.
    if (!seconds || seconds === Math.floor(worked / 1000)) return true
    if (since === undefined) return false
    const tolerance = delay + 2000 // Both leave out parts of seconds.
    return seconds * 1000 >= workedUntil(askedAt) - tolerance && seconds * 1000 <= workedUntil(Date.now()) + tolerance
  }

  return { seconds, statusStr, turn, setRunning, adjust }
}
