import { KeepAwake } from '@capacitor-community/keep-awake'
import { Keyboard } from '@capacitor/keyboard'
import { SplashScreen } from '@capacitor/splash-screen'
import { onPhone } from './system'

export const hideSplash = () => SplashScreen.hide()

let lastTurn = Promise.resolve()
let wishes = 0

/** Keeps the display on until the function that it returns is called, by all who have asked for it. */
export function keepDisplayOn(): () => void {
  wishes++
  lastTurn = lastTurn.then(KeepAwake.keepAwake).catch(() => {})
  return () => {
    wishes--
    lastTurn = lastTurn.then(() => (wishes ? undefined : KeepAwake.allowSleep())).catch(() => {})
  }
}

/** Shows the whole app in grey, as on days of mourning. */
export function setGrey(grey: boolean) {
  document.documentElement.style.filter = grey ? 'grayscale(1)' : ''
}

/** Tells how high the soft keyboard is whenever it opens, closes or grows. */
export function followKeyboard(tell: (height: number) => void) {
  if (onPhone) {
    void Keyboard.addListener('keyboardWillShow', ({ keyboardHeight }) => tell(keyboardHeight))
    void Keyboard.addListener('keyboardWillHide', () => tell(0))
    return
  }
  visualViewport?.addEventListener('resize', () => {
    const { height, scale } = visualViewport!
    tell(Math.max(0, Math.round(innerHeight - height * scale)))
  })
}
