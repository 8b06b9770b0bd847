/**
 * The screen stack. Every opened screen owns one entry of the browser's history, and the history decides
 * which screen is on top. The screens under it stay mounted, so going back finds them as they were left.
 */
import { computed, nextTick, shallowReactive, shallowRef, type Component } from 'vue'
import { loadPage } from './table/load-page'
import type { AnyPageUrl, PagePath, PageUrl } from './table/page-table'
import { tabPaths, type TabPath } from './table/root-pages'
import type { BarColours, PageOptions } from './table/screen'
import { closeOverlay } from './overlays'
import { parsePageUrl, type Query } from './url'

export interface Screen {
  id: number
  /** Index of its history entry: 0 for the bottom of the stack. */
  position: number
  url: string
  path: PagePath
  query: Query
  options: PageOptions
  component: Component
  /** Whether a tap on another screen has just opened it. Otherwise it sends nothing by itself. */
  isAsked: boolean
  /** Whether a tap in the app has made its address, be it before a reload. Only then is what it says of a record true. */
  hasOwnAddress: boolean
  /** Whether it has come unasked over what lies below, or taken the place of one that has. */
  interrupts: boolean
  /** The screen may change its title and the colours of its bar at any time. */
  title: string
  bar?: BarColours
  /** What the screen's component hands out by defineExpose. */
  exposed?: unknown
  hooks: ScreenHooks
  /** Where its sheets lie, above all else. */
  sheets: HTMLElement
  /** Set while what was entered is on its way, and the screen takes no taps: says so to whoever taps. */
  tellToWait?: () => void
  /** While a choice brings what depends on it: answers whether any of that has chosen itself */
  choosing?: Promise<boolean>
  /** How many of its actions are at work, save for those that only look what has become of a lost answer. */
  actions: number
  /** Since when there has been any of them */
  busySince: number
  /** When it came on top, or read anew what it shows. */
  freshSince: number
  /** When the one that lay over it has closed by itself */
  uncoveredAt?: number
  /** Whether something has changed while it was covered. */
  missedChange?: boolean
  /** When something on it last couldn't be read for want of a network, until it is tried again. */
  unreadAt?: number
  /** Whether the record or list that it shows has been read */
  hasRead?: boolean
  /** How to load again each record that was loaded in vain and isn't there */
  missing: Set<() => unknown>
  /** How many parts of it say by themselves that something couldn't be read */
  failedParts: number
  /** Whether its record has left its list, so that reading again can't bring it back */
  isGone: boolean
  /** Once it is closed: where the user has gone back to */
  leftFor?: Screen
}

export interface ScreenHooks {
  show: Set<() => void>
  hide: Set<() => void>
  reachBottom: Set<() => void>
  /** Returns true to refuse the way back. */
  backPress: Set<() => boolean>
  barButton: Set<() => void>
  /** Reads what the screen shows: at once, or where it may wait, as soon as that takes nobody from their place. */
  reread: Set<(mayWait?: boolean) => unknown>
  /** Reads what couldn't be read. */
  retry: Set<() => unknown>
  /** Takes over what stands in the search fields. */
  search: Set<() => void>
}

const stack = shallowRef<Screen[]>([])
const openedTabs = shallowRef<Screen[]>([])

export const topScreen = computed(() => stack.value.at(-1))
export const liveScreens = computed(() => [...new Set([...openedTabs.value, ...stack.value])])

/** Acts on a screen at once, or where another one lies over it, as soon as the user comes back to it. */
export async function onceSeen(screen: Screen, act: () => unknown) {
  if (screen === topScreen.value) return act()
  screen.hooks.show.add(function comeBack() {
    screen.hooks.show.delete(comeBack)
    void act()
  })
}

/**
 * Acts once the user sees a screen, such as to tell what has come of their work there. If they have closed it meanwhile, it acts
 * where they went back to. On any other screen it does nothing, as that would seem to be about something else.
 */
export async function onceBack(screen: Screen, act: () => unknown) {
  let back: Screen | undefined = screen
  while (back && !liveScreens.value.includes(back)) back = back.leftFor
  if (back === screen) await onceSeen(screen, act)
  else if (back && back === topScreen.value) await act()
}

/** Whoever goes back right after a screen has closed by itself means that one, and not what has come to light under it. */
export const meansClosed = () => performance.now() - (topScreen.value?.uncoveredAt ?? -Infinity) < 1000

/** What the user was busy with when a notification opened something over it. Ways back from there end here. */
const findInterrupted = () => stack.value.findLast((_, index) => stack.value[index + 1]?.interrupts)

/**
 * The navigation functions. Those made for a screen do nothing once another one is on top: screens get theirs
 * by useNavigation, and only code outside of screens uses the plain ones.
 */
export function navigationOf(screen?: Screen) {
  function guard<Args extends unknown[], Result>(navigate: (...args: Args) => Promise<Result>) {
    return (...args: Args) => inTurn(async () => (!screen || screen === topScreen.value ? await navigate(...args) : undefined))
  }
  return {
    /** Hands out the screen that it has opened, if it has. */
    navigateTo: guard((url: PageUrl) => open(url, !!screen)),
    redirectTo: guard((url: PageUrl) => replace(url, !!screen)),
    /** From a form whose work is done, to its list: back where that lies below already, or else in the place of the form. */
    returnTo: guard((url: PageUrl) => returnTo(url, !!screen)),
    /**
     * Opens the screen that the back end names in a menu or notification, and says whether there is one. A tab opens from a menu
     * alone: a notification would close all that the user is busy with.
     */
    openLink: guard(async (url: string) => {
      const page = await loadPage(parsePageUrl(url).path, isSignedIn()).catch(() => null)
      if (page?.options.tab && screen) await startAgain(page.path)
      else if (page) await open(url as PageUrl)
      return !!page
    }),
    navigateBack: guard(goBack),
    /** From a screen this is a way back too, and closes nothing that was interrupted. */
    switchTab: guard((path: TabPath) => {
      const interrupted = screen && findInterrupted()
      return interrupted && !interrupted.options.tab ? backTo(interrupted.position) : startAgain(path)
    }),
    /** Closes every screen, those of the tab bar too, and starts again with this one. */
    reLaunch: guard((url: AnyPageUrl) => {
      openedTabs.value = []
      return startAgain(url, !!screen)
    }),
    /** Does what no screen may open or close during. Whatever a notification would open meanwhile comes after it. */
    stayFor: guard((work: () => Promise<void>) => work()),
  }
}

export const { navigateTo, openLink, navigateBack, switchTab, reLaunch } = navigationOf()

const isTab = (path: string) => tabPaths.includes(path as TabPath)

let isSignedIn: () => boolean

/** Opens the screen that the address bar names, as after a reload, or else the given one. */
export async function startStack(home: AnyPageUrl, hasSession: () => boolean) {
  isSignedIn = hasSession
  addEventListener('popstate', onPopState)
  launch = history.state?.launch ?? Date.now()
  if (!history.state) history.replaceState({ launch, position: 0 }, '', location.hash || `#/${home}`)
  await inTurn(() => showAt(currentPosition()!)).catch(() => reLaunch(home))
}

let lastTurn: Promise<unknown> = Promise.resolve()

/** Runs navigations one after the other, since the history moves asynchronously. */
function inTurn<Result>(navigation: () => Promise<Result>): Promise<Result> {
  const turn = lastTurn.then(navigation)
  lastTurn = turn.catch(() => {})
  return turn
}

/** Once no navigation is under way any more, such as to a screen that still loads: who is on top then, stays there for now. */
export async function onceSettled() {
  for (let turn; turn !== lastTurn;) await (turn = lastTurn)
}

async function open(url: PageUrl, isAsked = false): Promise<Screen | undefined> {
  if (isTab(parsePageUrl(url).path)) return
  const below = topScreen.value?.position ?? -1
  const screen = await createScreen(url, below + 1, { isAsked })
  if (currentPosition() !== below) return // The user has gone back while it was loading.
  history.pushState(null, '')
  putOnTop(screen)
  return screen
}

/** Puts a screen in the place of the one on top, or of one below it, which closes those between. */
async function replace(url: PageUrl, isAsked: boolean, replaced = topScreen.value) {
  if (isTab(parsePageUrl(url).path)) return
  const { position = 0, interrupts } = replaced ?? {}
  const from = topScreen.value?.position ?? 0
  const screen = await createScreen(url, position, { isAsked, interrupts })
  if (currentPosition() !== from) return // The user has gone back while it was loading.
  await travelTo(position)
  putOnTop(screen)
}

async function returnTo(url: PageUrl, isAsked: boolean) {
  const { path, query } = parsePageUrl(url)
  const lowest = findInterrupted()?.position ?? 0
  const below = stack.value.slice(0, -1).findLast((screen) => screen.path === path && screen.position >= lowest)
  // What the address asks for, such as a tab, only a new screen shows.
  return below && !Object.keys(query).length ? backTo(below.position) : replace(url, isAsked, below)
}

async function startAgain(url: AnyPageUrl, hasOwnAddress = false) {
  const screen = await createScreen(url, 0, { hasOwnAddress })
  await travelTo(0)
  launch = Date.now()
  putOnTop(screen)
}

/** Goes back, unless the screen refuses, and may then tell the screen found there something, like a picker's choice. */
async function goBack<Exposed>(delta = 1, tell?: (found: Exposed) => void) {
  const top = topScreen.value
  if (!top?.position || [...top.hooks.backPress].some((refuses) => refuses())) return
  await backTo(Math.max(top.position - delta, findInterrupted()?.position ?? 0))
  await nextTick()
  tell?.(topScreen.value!.exposed as Exposed)
}

async function backTo(position: number) {
  await travelTo(position)
  await showAt(position)
}

let lastId = 0

type Origin = Partial<Pick<Screen, 'isAsked' | 'interrupts' | 'hasOwnAddress'>>

async function createScreen(url: string, position: number, origin: Origin = {}): Promise<Screen> {
  const { isAsked = false, interrupts = !isAsked, hasOwnAddress = isAsked } = origin
  const { path, query } = parsePageUrl(url)
  const page = await loadPage(path, isSignedIn())
  const openedTab = openedTabs.value.find((screen) => screen.path === path)
  if (openedTab) return openedTab
  const { options } = page
  const screen: Screen = shallowReactive({
    ...page,
    id: ++lastId,
    position: options.tab ? 0 : position,
    url,
    query,
    isAsked,
    hasOwnAddress,
    interrupts,
    title: options.title,
    bar: options.bar,
    hooks: {
      show: new Set(),
      hide: new Set(),
      reachBottom: new Set(),
      backPress: new Set(),
      barButton: new Set(),
      reread: new Set(),
      retry: new Set(),
      search: new Set(),
    },
    sheets: document.createElement('div'),
    actions: 0,
    busySince: 0,
    freshSince: 0,
    missing: shallowReactive(new Set<() => unknown>()),
    failedParts: 0,
    isGone: false,
  })
  if (options.tab) openedTabs.value = [...openedTabs.value, screen]
  return screen
}

/** Gives the current history entry to a screen, which closes all from its position up. */
function putOnTop(screen: Screen) {
  const { position, hasOwnAddress } = screen
  history.replaceState({ launch, position, hasOwnAddress }, '', `#/${screen.url}`)
  for (const other of stack.value) if (other.position > screen.position) other.leftFor = screen
  stack.value = [...stack.value.filter((other) => other.position < screen.position), screen]
}

/** Gives a screen another address once it shows something else, so that a reload finds it as it was. */
export function moveTo(url: PageUrl, screen: Screen) {
  Object.assign(screen, { url, query: parsePageUrl(url).query })
  if (screen === topScreen.value && currentPosition() === screen.position) history.replaceState(history.state, '', `#/${url}`)
}

/** Shows the live screen of a position, or else opens one anew from the address. */
async function showAt(position: number) {
  const live = stack.value.find((screen) => screen.position === position)
  if (live) return putOnTop(live)
  const top = topScreen.value
  try {
    const screen = await createScreen(location.hash.slice(2), position, { hasOwnAddress: history.state?.hasOwnAddress })
    if (currentPosition() === position) putOnTop(screen)
  } catch (error) {
    if (top) putOnTop(top)
    throw error
  }
}

/** Entries of the history carry it. Those of an earlier launch can't be removed, but count as gone. */
let launch: number

function currentPosition(): number | undefined {
  return history.state?.launch === launch ? history.state.position : undefined
}

let onArrival: (() => void) | undefined

/** Moves through the history and waits until the browser is there, unless the user has gone there already. */
async function travelTo(position: number) {
  const delta = position - (currentPosition() ?? position)
  if (delta === 0) return
  await new Promise<void>((resolve) => {
    onArrival = resolve
    history.go(delta)
    // Browsers keep some 50 entries only and ignore a way that leads further back.
    setTimeout(resolve, 1000)
  })
  onArrival = undefined
}

function onPopState() {
  if (onArrival) return onArrival()
  // An address typed by hand or a plain link has made an entry of its own, and closes nothing here.
  const isNew = !history.state
  let isDone = false
  void inTurn(async () => {
    const top = topScreen.value!
    if (isNew) history.replaceState({ launch, position: top.position + 1 }, '')
    const position = currentPosition()
    if (position === undefined) return putOnTop(top)
    if (position < top.position && (isDone || top.hooks.backPress.size)) {
      // The browser has gone back already: undo that before the screen is asked whether it may.
      await travelTo(top.position)
      if (!isDone) await goBack(top.position - position)
    } else {
      await showAt(position)
    }
  })
  // What an answer leads to takes its turn after the above.
  isDone = !isNew && (meansClosed() || closeOverlay())
}
