/** What a screen calls in its setup to take part in the life of the stack. */
import { hasInjectionContext, inject, onBeforeMount, onUnmounted, type InjectionKey } from 'vue'
import { navigationOf, topScreen, type Screen, type ScreenHooks } from './stack'
import type { Query } from './url'

export const screenKey: InjectionKey<Screen> = Symbol('screen')

/** What the code stands on, if it is a screen. */
export const findScreen = () => (hasInjectionContext() ? inject(screenKey, undefined) : undefined)

/** The screen on which the code stands: `const { id } = useScreen().query` reads its address, `useScreen().title = '…'` names it. */
export function useScreen(): Screen {
  const screen = inject(screenKey)
  if (!screen) throw new Error('Only a component on a screen can use this')
  return screen
}

/** Why a screen doesn't open */
export class NotTapped extends Error {}

/**
 * For a screen that shows or sends what its address says, beyond the ids by which it reads a record: it opens only by a tap in
 * the app. Who comes by a link or a notification is told so in its place.
 */
export function demandTap() {
  if (!useScreen().hasOwnAddress) throw new NotTapped()
}

/**
 * The ways to other screens and back: `navigateTo` opens one, `redirectTo` puts it in the place of this one, `returnTo` leads from
 * a form to its list, `openLink` goes where the back end says, and then there are `navigateBack` and `switchTab`.
 */
export const useNavigation = () => navigationOf(useScreen())

/** Runs once, after the setup and before the first drawing. */
export function onLoad(callback: (query: Query) => void) {
  const { query } = useScreen()
  onBeforeMount(() => callback(query))
}

export const onUnload = onUnmounted
/** Also when the app comes back to the foreground with this screen on top, and onHide when it leaves. */
export const onShow = hook('show')
export const onHide = hook('hide')
export const onReachBottom = hook('reachBottom')
export const onBackPress = hook('backPress')
/** A tap on the button of the navigation bar. */
export const onBarButton = hook('barButton')
/** Reads again when something may have changed that the screen shows. Outside of a screen it does nothing. */
export const onReread = (read: (mayWait?: boolean) => unknown) => void (findScreen() && hook('reread')(read))

/**
 * Something on the screen couldn't be read for want of a network, and may be by now: there is one again, or the user has
 * come back, or a while has passed.
 */
export const onRetry = (read: () => unknown) => void (findScreen() && hook('retry')(read))

/** A list on the screen is about to be read from its top: what search fields show counts from now on. */
export const onSearch = (takeOver: () => void) => void (findScreen() && hook('search')(takeOver))

/**
 * For what a tap opens only after an answer: `const hasStayed = tapHere()`, and then whether the user is still there. Opened
 * later, it would come over something else.
 */
export function useStay() {
  const screen = useScreen()
  let visit = 0
  onHide(() => screen === topScreen.value || visit++) // A look at another app is no way to somewhere else.
  return function tapHere() {
    const tapped = visit
    return () => visit === tapped
  }
}

/** Reads again all lists and records of the screen, and answers whether it could. */
export function useReread() {
  const screen = findScreen()
  return async () => {
    const answers = await Promise.all([...(screen?.hooks.reread ?? [])].map((read) => read()))
    return !answers.includes(false)
  }
}

/**
 * For a change that the screen shows already, such as a like: all its lists and records read themselves again as after news from
 * the back end, and so leave whoever is far down a long list where they are.
 */
export function useNews() {
  const screen = findScreen()
  return () => screen?.hooks.reread.forEach((read) => read(true))
}

function hook<Name extends keyof ScreenHooks>(name: Name) {
  type Callback = ScreenHooks[Name] extends Set<infer C> ? C : never
  return (callback: Callback) => {
    const callbacks = useScreen().hooks[name] as Set<Callback>
    callbacks.add(callback)
    onUnmounted(() => callbacks.delete(callback))
  }
}
