import { nextTick, onBeforeUnmount, watch } from 'vue'
import {
  begunInPassing,
  isCutOff,
  isRefused,
  lacksNetwork,
  lastOwnChange,
  lastOwnSending,
  longestWay,
  mayStillArrive,
  RequestError,
} from '../api/endpoint'
import { onEvent } from '../common/events'
import { say, tellToLook, tellTooLate, tips } from '../common/feedback'
import { isCurrent, who } from '../common/session'
import { networkOrPause } from '../common/timing'
import { findScreen, onRetry, onShow, useReread } from '../screens/hooks'
import { liveScreens, topScreen, type Screen } from '../screens/stack'
import { showChange, useDeafness } from './base/useDeafness'
import { useSentForm } from './base/useSentForm'

/** What follows a change, and how to find out what has become of one whose answer got lost */
interface Proof<Args extends unknown[], Answer> {
  /** Reads how things stand, and says whether it could: `load` of a record, `refresh` of a list. */
  read: () => Promise<boolean>
  /** Whether that shows the change as done, by the arguments that were sent, and by this user where others can do the same. */
  isDone: (...sent: Args) => unknown
  /** Takes away the sheet that it was sent from. If that has gone without it, the user hears that others were faster. */
  close?: (...sent: Args) => unknown
  /**
   * What else follows a success, by what `send` has answered. After a lost answer that is undefined, and whoever has corrected
   * the form since hears instead that the earlier version counts.
   */
  finish?: (answer: Answer | undefined, ...sent: Args) => unknown
  /** What follows that */
  goOn?: () => unknown
  /** What the form holds, unless that is all that stands on its sheet, or else on the screen */
  entries?: () => unknown
}

/**
 * What there is still to find out about the latest change. Nothing more is sent while it is `unread`, as what has come of it
 * couldn't be read, or `lost`, as no answer came and nobody could look. It is `late` where a look has found nothing of it.
 * Then the user may go on, and it is looked for again whenever the screen is read anew, for as long as it may still arrive.
 */
type Doubt = 'unread' | 'lost' | 'late' | undefined

/**
 * For a button that changes something: the action, deaf to further taps while it runs, and whether it runs. The user
 * hears of a failure. If the answer gets lost, or what has come of the change couldn't be read, `lookUp` reads how things
 * stand, and does so again by itself until it could: `load` of a record and `refresh` of a list say whether they could.
 * Where the screen closes or says something once the change is done, a `Proof` takes the place of that reading, and `send` only
 * sends: what follows does so after a lost answer too, and not where nothing was sent. Where the back end refuses the change,
 * somebody else was faster, and the screen shows what they have done. A button that changes nothing, or nothing that could be
 * looked up, needs no more than `useButton`.
 */
export function useAction<Args extends unknown[], Answer>(
  send: (...args: Args) => Promise<Answer>,
  lookUp: (() => Promise<boolean>) | NoInfer<Proof<Args, Answer>>,
) {
  const screen = findScreen()
  const reread = useReread()
  const { running, whileDeaf, atWork } = useDeafness(followUp)
  type Known = Partial<Proof<Args, Answer>> & Pick<Proof<Args, Answer>, 'read'>
  const proof: Known = typeof lookUp === 'function' ? { read: lookUp } : lookUp
  const form = useSentForm(screen, proof.entries)
  let doubt: Doubt
  /** What was sent last */
  let sent: Args | undefined
  /** From when on it can't arrive any more */
  let settledFrom = 0

  const mustLook = () => doubt === 'unread' || doubt === 'lost'
  onRetry(() => mustLook() && whileDeaf(look))
  // The screen reads itself again at the same moments. That may bring the change to light: who has made it, only `look` tells.
  const follow = () => screen === topScreen.value && doubt && whileDeaf(look)
  if (screen) {
    onEvent('getOwnerAppRedDotsInfo', follow)
    onShow(follow)
    // Once this component has gone, as its record no longer offers the button, nothing else here would look.
    onBeforeUnmount(() => doubt && liveScreens.value.includes(screen) && whileDeaf(look))
  }

  async function run(...args: Args) {
    if (!running.value || mustLook()) form.noteTap()
    if (running.value && mustLook()) tips('正在确认上次操作的结果，请稍候')
    else await whileDeaf(() => (mustLook() ? lookFirst() : sendNow(args)))
  }

  async function sendNow(args: Args) {
    const startedAt = performance.now()
    const hasSent = () => lastOwnSending >= startedAt
    const before = { doubt, sent }
    const takeBack = form.noteSent()
    doubt = undefined
    sent = args
    try {
      await atWork(async () => {
        const answer = await send(...args)
        if (hasSent()) await finish(answer, args)
      })
    } finally {
      // Nothing was sent, as a field was missing or the user has said no. So the earlier change is still the latest.
      if (!hasSent()) {
        ;({ doubt, sent } = before)
        takeBack()
      }
    }
    const isUnread = hasSent() && screen?.unreadAt !== undefined && screen.unreadAt >= lastOwnChange
    if (isUnread) doubt = 'unread'
  }

  async function followUp(error: RequestError, startedAt: number) {
    if (isCutOff(error)) {
      doubt = 'lost'
      settledFrom = Math.max(settledFrom, performance.now() + (mayStillArrive(error, startedAt) ? longestWay : 0))
      await look()
      return true
    }
    if (isRefused(error) && lastOwnSending >= startedAt) await reread()
  }

  /** Answers whether it has turned out that the change has got through. */
  async function look(): Promise<boolean> {
    if (screen && !liveScreens.value.includes(screen)) return false
    const isMissing = doubt !== 'unread'
    doubt = isMissing ? 'lost' : 'unread'
    const startedAt = performance.now()
    const couldRead = await form.compareWhile(proof.read)
    if (!couldRead) {
      if (screen) screen.unreadAt = performance.now()
      return false
    }
    await nextTick() // Until then, a component holds the record from before.
    const isDone = isMissing && !!sent && !!(await proof.isDone?.(...sent))
    // Others were faster, and its sheet has gone.
    const isTooLate = isMissing && !isDone && !!proof.close && form.isSheetGone()
    if (isDone) await finish(undefined, sent!, form.isCorrected())
    if (isTooLate) tellTooLate(screen!)
    doubt = isMissing && !isDone && !isTooLate && startedAt < settledFrom ? 'late' : undefined
    return isDone
  }

  async function finish(answer: Answer | undefined, args: Args, isCorrected = false) {
    proof.close?.(...args)
    if (isCorrected) void say('网络中断前提交的内容已经生效，之后填写的内容没有提交。', {}, screen).then(proof.goOn)
    else await proof.finish?.(answer, ...args)
  }

  async function lookFirst() {
    const hasArrived = await look()
    if (screen !== topScreen.value) return hasArrived
    if (mustLook()) tips('暂时无法确认上次操作的结果，请稍后再试')
    else if (!hasArrived) tellToLook()
    return hasArrived
  }

  return [run, running] as const
}

/**
 * For a change that nobody waits for, such as clearing a mark while its record opens. Nobody hears of a failure, and what the
 * network has lost is sent again until it arrives: take it only for what can be done twice. `recordScreen` is the screen that shows
 * the record, as `navigateTo` hands it out. The change waits until that has read it, or the mark would go before the news was
 * seen. After the answer whatever the user sees reads again, as the mark may stand there, but for the record's own screen.
 */
export async function inPassing(send: () => Promise<unknown>, recordScreen?: Screen) {
  const asked = who()
  if (recordScreen && !recordScreen.hasRead) await new Promise((goOn) => watch(() => recordScreen.hasRead, goOn, { once: true }))
  const isLost = () => begunInPassing(send).then(() => false, lacksNetwork)
  for (let pause = 3000; isCurrent(asked) && (await isLost()); pause = Math.min(2 * pause, 30_000)) await networkOrPause(pause)
  showChange(recordScreen)
}
