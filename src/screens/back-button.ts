import { closeOverlay } from './overlays'
import { meansClosed, navigationOf, topScreen } from './stack'

// What the phone's back button does. Answers whether there was anything to go back from.
export function pressBack(): boolean {
  const top = topScreen.value
  if (meansClosed() || closeOverlay()) return true
  // At the bottom of the stack there is only what the screen itself goes back from.
  if (!top?.position) return [...(top?.hooks.backPress ?? [])].some((refuses) => refuses())
  void navigationOf(top).navigateBack()
  return true
}
