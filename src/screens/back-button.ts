import { closeOverlay } from './overlays'
import { meansClosed, navigationOf, topScreen } from './stack'

// What the phone's back button does. Answers whether there was anything to go back from.
export function pressBack(): boolean {
  const top = topScreen.value
  if (meansClosed() || closeOverlay()) return true
  if (!top?.position) return false
  void navigationOf(top).navigateBack()
  return true
}
