import { nextTick, onBeforeUnmount, ref, watch } from 'vue'
import {
  begunInPassing,
  isCutOff,
  isRefused,
  lacksNetwork,
  lastChange,
  lastDeed,
  longestWay,
  mayStillArrive,
  RequestError,
} from '../api/endpoint'
import { onEvent } from '../common/events'
import { say, tellFailure, tellToLook, tellTooLate, tips } from '../common/feedback'
import { isCurrent, who } from '../common/session'
import { networkOrPause } from '../common/timing'
import { findScreen, onRetry, onShow, useReread } from '../platform/hooks'
import { liveScreens, topScreen, type Screen } from '../platform/stack'
import { noteSettled } from '../platform/taps'
import { useSentForm } from './useSentForm'

/**
 * For a button that sends something: the action, deaf to further taps while it runs, and whether it runs. The user
 * hears of a failure. If the answer gets lost, or what has come of the change couldn't be read, `lookUp` reads how things
 * stand, and does so again by itself until it could: `load` of a record and `refresh` of a list say whether they could.
 * Before that a tap sends nothing. Where the back end refuses the change, somebody else was faster, and the screen shows
 * what they have done.
 *
 * A change that has hung may still arrive after `lookUp` has found nothing of it. The user may go on by then, but for as long
 * as it may, `lookUp` is asked again whenever the screen is read anew. So what it does on finding the change done, such as to
 * close its form, it does by `finishLate`, which comes back as the third: once only, and with an eye to whether the user has
 * corrected the form since it was sent. One that can tell that the change has not been done says so by `failLate`, the fourth.
 */
export function useAction<Args extends unknown[]>(
  send: (...args: Args) => Promise<unknown>,
  lookUp?: () => Promise<boolean>,
  /** What the form holds, unless that is all that stands on its sheet, or else on the screen */
  entries?: () => unknown,
) {
  const screen = findScreen()
  const reread = useReread()
  const running = ref(false)
  const form = useSentForm(screen, entries)
  let isInDoubt = false
  /** Whether the answer to the latest change got lost, and it may have got through, or still do so */
  let isMissing = false
  /** From when on it can't arrive any more */
  let settledFrom = 0
  /** Whether it has just turned out that the change has got through */
  let hasArrived = false

  onRetry(() => isInDoubt && whileDeaf(look))
  // What the screen reads again then may look settled already, or as if somebody else had been faster.
  const follow = () => screen === topScreen.value && (isInDoubt || isMissing) && whileDeaf(look)
  if (screen && lookUp) {
    onEvent('getOwnerAppRedDotsInfo', follow)
    onShow(follow)
    // The button itself may go with what has been read, and with it whatever else would ask.
    onBeforeUnmount(() => (isInDoubt || isMissing) && liveScreens.value.includes(screen) && whileDeaf(look))
  }

  async function run(...args: Args) {
    if (!running.value || isInDoubt) form.noteTap()
    if (running.value && isInDoubt) tips('正在确认上次操作的结果，请稍候')
    else await whileDeaf(() => (isInDoubt ? lookFirst() : sendNow(args)))
  }

  async function sendNow(args: Args) {
    const startedAt = performance.now()
    const wasMissing = isMissing
    const takeBack = lookUp && form.noteSent()
    isMissing = false
    try {
      await atWork(() => send(...args))
    } finally {
      // Where a field was missing, or the user has said no, an earlier change may still arrive.
      if (lastDeed < startedAt) {
        isMissing = wasMissing
        takeBack?.()
      }
    }
    const isUnread = lastDeed >= startedAt && screen?.unreadAt !== undefined && screen.unreadAt >= lastDeed
    isInDoubt = isUnread && !!lookUp
  }

  async function atWork(step: () => Promise<unknown>) {
    if (screen && !screen.actions++) screen.busySince = performance.now()
    try {
      await step()
    } finally {
      if (screen) screen.actions--
    }
  }

  async function whileDeaf(step: () => Promise<unknown>) {
    if (running.value) return
    running.value = true
    const startedAt = performance.now()
    let isLost = false
    hasArrived = false
    try {
      await step()
    } catch (error) {
      if (!(error instanceof RequestError)) throw error
      tellFailure(error)
      if (screen && lacksNetwork(error)) screen.unreadAt = performance.now()
      isLost = !!lookUp && isCutOff(error)
      if (isLost) settledFrom = Math.max(settledFrom, performance.now() + (mayStillArrive(error, startedAt) ? longestWay : 0))
      isMissing ||= isLost
      if (isLost) await look()
      else if (lookUp && isRefused(error) && lastDeed >= startedAt) await reread()
    } finally {
      running.value = false
      const isLeft = !!screen && screen !== topScreen.value
      noteSettled((isLost || hasArrived) && !isLeft ? tellToLook : undefined)
      showChange(screen)
    }
  }

  async function look() {
    if (screen && !liveScreens.value.includes(screen)) return
    isInDoubt = true
    const startedAt = performance.now()
    isInDoubt = !(await form.compareWhile(lookUp!))
    if (!isInDoubt && startedAt >= settledFrom) isMissing = false
    if (isInDoubt && screen) screen.unreadAt = performance.now()
  }

  async function lookFirst() {
    await look()
    if (screen !== topScreen.value) return
    if (isInDoubt) tips('暂时无法确认上次操作的结果，请稍后再试')
    else if (!hasArrived) tellToLook()
  }

  /**
   * Finishes a form that turns out to have arrived. If the user has corrected it since, it stays as it is, and they hear
   * that the earlier version counts, after which the screen may `goOn`. Where only a reading failed after the answer, all of
   * that is done already.
   */
  async function finishLate(finish: () => unknown, goOn?: () => unknown) {
    if (!isMissing) return
    isMissing = false
    hasArrived = true
    if (form.isCorrected()) void say('网络中断前提交的内容已经生效，之后填写的内容没有提交。', {}, screen).then(goOn)
    else await finish()
  }

  /** Where nothing of the change is found, and its sheet has gone, as others were faster: the user hears that theirs is off. */
  async function failLate() {
    await nextTick()
    if (!isMissing || !screen || !form.isSheetGone()) return
    isMissing = false
    tellTooLate(screen)
  }

  return [run, running, finishLate, failLate] as const
}

/**
 * Where the user has gone elsewhere before the answer, the screen that they see there reads again what it shows, and so
 * does the one that they have left, once they come back.
 */
function showChange(changedOn: Screen | undefined) {
  const top = topScreen.value
  if (!top || top === changedOn) return
  if (changedOn && lastChange > changedOn.freshSince) changedOn.isOutdated = true
  if (lastChange < top.freshSince) return
  top.freshSince = performance.now()
  for (const read of top.hooks.reread) read()
}

/**
 * For a change that nobody waits for, such as clearing a mark while its record opens: a failure disturbs nobody, and what the
 * network has lost is sent again until it arrives, so it has to be something that can be done twice. Where a screen shows the
 * record, that has to be read first, or the mark would go before the news was seen: it is what `navigateTo` hands out, unless
 * something else has come up instead. By the time of the answer the user may be back where the mark was, so whatever they see
 * reads again, save for the record's own screen.
 */
export async function inPassing(send: () => Promise<unknown>, recordScreen?: Screen) {
  const asked = who()
  if (recordScreen && !recordScreen.hasRead) await new Promise((goOn) => watch(() => recordScreen.hasRead, goOn, { once: true }))
  const isLost = () => begunInPassing(send).then(() => false, lacksNetwork)
  for (let pause = 3000; (await isLost()) && isCurrent(asked); pause = Math.min(2 * pause, 30_000)) await networkOrPause(pause)
  showChange(recordScreen)
}
