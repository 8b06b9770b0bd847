import { closeToast, showSuccessToast, showToast, type DialogProps, type ToastOptions } from 'vant'
import { computed, shallowReactive, watch } from 'vue'
import { lacksNetwork, lastOwnChange } from '../api/endpoint'
import { liveScreens, onceBack, onceSeen, topScreen, type Screen } from '../screens/stack'
import { lastTap } from '../screens/taps'

const unseen = '最新内容暂时无法显示'
let success = { message: '', at: -Infinity, show: showSuccessToast }

/** How long a reading may take that has begun when the user has left the screen. */
const readingTime = 20_000

/**
 * Tells of a success, in a toast, with a check mark unless it may be a colleague's. If the list below can't be read then, that
 * doesn't look as if the change had failed. Where something else lies over its screen by now, it would seem to be about that: the
 * user hears of it when they come back. Once they have left the screen, they hear of it only where they went back to.
 */
export function tellSuccess(message: string, screen = topScreen.value, isOwn = true) {
  const show = isOwn ? showSuccessToast : showToast
  function tell() {
    success = { message, at: performance.now(), show }
    show(message)
  }
  if (screen) void onceBack(screen, tell)
}

/** The same for a change that its screen shows by itself, where that couldn't be read again. */
export const tellUnseenSuccess = (message: string, screen: Screen) => tellSuccess(`${message}\n${unseen}`, screen)

/** Tells of a failure in the words that came with it. Some need none: the user knows already. */
export function tellFailure(error: unknown) {
  const message = error instanceof Error ? error.message : String(error)
  if (!message) return
  // What has failed after another tap has nothing to do with it.
  const isUnread = lacksNetwork(error) && Math.max(lastOwnChange, lastTap) <= success.at
  const hidesSuccess = isUnread && performance.now() - success.at < readingTime
  if (hidesSuccess) success.show(`${success.message}\n${unseen}`)
  else showToast(message)
}

/** Says in a toast what a screen has found out meanwhile. Where the user has gone elsewhere, it waits for them there. */
export function tellOn(screen: Screen | undefined, words: string | ToastOptions) {
  if (screen) void onceSeen(screen, () => showToast(words))
  else showToast(words)
}

const tooLate = '状态已有变化，刚才的操作无法继续'
let tooLateAt = -Infinity

/** The record no longer allows what the user was just about to send, and its sheet has gone. */
export function tellTooLate(screen: Screen) {
  tooLateAt = performance.now()
  tellOn(screen, tooLate)
}

/** A short notice at the top of the screen. */
export const tips = (message: string) => void showToast({ message, className: 'tip', position: 'top', duration: 3000 })

/**
 * The tap was meant for what the screen has shown before. Whoever has just been told that it is done, or can't be any more,
 * hears that again: asked to tap once more, they would do it to whatever has taken that place.
 */
export function tellToLook() {
  if (success.at > lastTap) success.show(success.message)
  else if (tooLateAt > lastTap) showToast(tooLate)
  else tips('已显示最新情况，如有需要请再点一次')
}

export const noRight = '您还没有该权限，如需要请找自己上级申请！'
/** What is refused only after an answer names the screen that was tapped, and waits there for the user. */
export const refuse = (screen = topScreen.value) => void (screen && onceSeen(screen, () => tips(noRight)))
// It would seem to be about the next screen.
watch(topScreen, () => document.querySelector('.tip') && closeToast())

interface Question {
  id: number
  /** Where it was asked: it hides with that screen, and is answered by a no if that closes. */
  screen?: Screen
  options: Partial<DialogProps>
  isOpen: boolean
  answer: (agrees: boolean) => void
}

/** What the user is asked or told, one after the other. */
export const questions = shallowReactive<Question[]>([])

/**
 * Asks a question, and answers whether the user agrees. Closing it in any other way is a no. It belongs to the screen on
 * top, or to the one that has worked on something since, and waits there for the user. What follows another question names
 * its screen: where that has closed, the answer was a no, and so is this one.
 */
export const ask = (message: string, options?: Partial<DialogProps>, screen?: Screen) =>
  open({ message, showCancelButton: true, ...options }, screen)

/**
 * Asks before a change to a record that colleagues change too. Where it no longer is in the state that the user was asked
 * about, as the screen has read it meanwhile, a yes counts for nothing.
 */
export async function askAbout(stateOf: () => unknown, ...question: Parameters<typeof ask>): Promise<boolean> {
  const state = stateOf()
  if (!(await ask(...question))) return false
  const isSame = stateOf() === state
  if (!isSame) tellToLook()
  return isSame
}

/** Says something that the user has to confirm. */
export async function say(message: string, options?: Partial<DialogProps>, screen?: Screen): Promise<void> {
  await open({ message, ...options }, screen)
}

let lastId = 0

function open(options: Partial<DialogProps>, screen = topScreen.value): Promise<boolean> {
  if (screen && !liveScreens.value.includes(screen)) return Promise.resolve(false)
  return new Promise((answer) => {
    const words = { title: '提示', confirmButtonText: '确定', ...options }
    questions.push(shallowReactive({ id: ++lastId, screen, options: words, isOpen: true, answer }))
  })
}

interface Wait {
  message: string
  screen?: Screen
}
const waits = shallowReactive(new Map<symbol, Wait>())

/** What the screen on top is busy with. Shown over it, and nothing can be tapped meanwhile. */
export const busyWith = computed(() => [...waits.values()].findLast(({ screen }) => screen === topScreen.value)?.message)

/** Shows that a screen is busy until the work has ended. The work may change the message while it goes on. */
export async function whileLoading<Result>(
  work: (tell: (message: string) => void) => Promise<Result>,
  message = '加载中',
  screen = topScreen.value,
): Promise<Result> {
  const key = Symbol()
  const tell = (now: string) => void waits.set(key, { message: now, screen })
  tell(message)
  try {
    return await work(tell)
  } finally {
    waits.delete(key)
  }
}
