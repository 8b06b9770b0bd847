import { topScreen } from './stack'

/**
 * Drops taps that were meant for something else. Whoever taps twice may hit another button the second time: the next step of
 * an order, one on a screen, sheet or dialog that has come up, or one that the first tap has uncovered. The same goes for a
 * row of a list that has only just moved under the finger.
 */
export function listenToTaps() {
  let isFinger = false
  addEventListener('pointerdown', ({ pointerType }) => (isFinger = pointerType === 'touch'), { capture: true, passive: true })
  addEventListener(
    'click',
    (event) => {
      if (isFinger) hear(event)
      const element = event.target as Element
      if (!element.closest('.busy')) lastTap = performance.now()
      if (!element.closest('.van-dialog')) lastButton = labelOf(element)
    },
    { capture: true },
  )
}

const readingTime = 500
/** Whoever reads of a failure tries again a little later. */
const retryingTime = 3000
/** What comes up later than that after a tap has come by itself. */
const responseTime = 200
const thumb = 40

interface Tap {
  x: number
  y: number
  time: number
  control: Element
  label: string | null
  /** What stands around it too: the next row of a list may have taken over its buttons. */
  text: string | null
}

/** When the user last tapped on anything. While a wait covers the screen, there is nothing to tap on. */
export let lastTap = -Infinity

/** What stands on the button that the user has tapped last, but for those that only confirm it */
export let lastButton = ''

/** Without the time or count that may run on it */
const labelOf = (element: Element) => (controlAt(element).textContent ?? '').replace(/[\d:]/g, '')

let last: Tap | undefined
let settledAt = -Infinity
let coveredAt = -Infinity
let movedAt = -Infinity
let movedOnes: { from?: Element; at: number } = { at: -Infinity }
/** A box whose parts push each other: if a row goes, all that follows in the box moves up, also other tables. */
const scrolled = 'main, .scroll-list'
let explain: (() => void) | undefined

/**
 * An action has ended, and its screen shows what has come of it. If the action seems to have failed, a tap that reaches
 * nothing then needs an explanation.
 */
export function noteSettled(explanation?: () => void) {
  settledAt = performance.now()
  explain = explanation
}

/** A sheet, dialog or picker has come up, and what lies there now is another button. */
export function noteCovered() {
  coveredAt = performance.now()
  if (coveredAt - lastTap > responseTime) noteMoved()
}

/** What lies under the thumb has become something else, wherever that is: for a moment no tap reaches anything. */
export const noteMoved = () => void (movedAt = performance.now())

/** The same for an element alone and all below it, such as the rows of a list. */
export function noteMovedFrom(element?: Element) {
  const at = performance.now()
  // Of many rows that move at once, the first one counts.
  const isKnown = element && at - movedOnes.at < readingTime && hasMovedWith(element)
  movedOnes = { from: isKnown ? movedOnes.from : element, at }
}

const controlAt = (element: Element) => element.closest('button, a, label, input, [role]') ?? element

function hear(event: MouseEvent) {
  const element = event.target as Element
  const control = controlAt(element)
  const tap: Tap = {
    x: event.clientX,
    y: event.clientY,
    time: event.timeStamp, // A slow phone may hear of it late.
    control,
    label: control.textContent,
    text: textAround(control),
  }
  if (hasJustMoved(tap) || (last && isUnread(tap, last))) {
    event.preventDefault()
    event.stopImmediatePropagation()
    if (seemsToHaveFailed() && settledAt > (last?.time ?? Infinity)) {
      explain!()
      noteSettled()
    }
  } else {
    last = tap
  }
}

const openedAt = () => topScreen.value?.freshSince ?? 0
const seemsToHaveFailed = () => !!explain && settledAt > openedAt() && performance.now() - settledAt < retryingTime

const textAround = (control: Element) => (control.closest('article, li') ?? control).textContent

const hasGone = (control: Element) => control.getClientRects().length === 0

function hasJustMoved({ control, time }: Tap) {
  return time - movedAt < readingTime || (time - movedOnes.at < readingTime && hasMovedWith(control))
}

function hasMovedWith(element: Element) {
  const { from } = movedOnes
  if (!from || from === element) return !!from
  const isBelow = from.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_FOLLOWING
  return Boolean(isBelow && (from.closest(scrolled) ?? from.parentElement)?.contains(element))
}

function isUnread(tap: Tap, before: Tap) {
  const isElsewhere = Math.hypot(tap.x - before.x, tap.y - before.y) >= thumb
  if (isElsewhere || (tap.control === before.control && tap.text === before.text)) return false
  const isOther = tap.control === before.control && tap.label !== before.label
  const isNew = (changedAt: number, time: number) => changedAt > before.time && tap.time - changedAt < time
  return (
    isNew(Math.max(settledAt, coveredAt, openedAt()), readingTime) ||
    (seemsToHaveFailed() && isNew(settledAt, retryingTime)) ||
    ((hasGone(before.control) || isOther) && tap.time - before.time < readingTime)
  )
}
