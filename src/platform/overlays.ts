/**
 * Closes what lies open over the screen, as a tap beside it does, or a dialog by its cancelling button.
 * Answers whether there was something.
 */
export function closeOverlay(): boolean {
  const overlays = [...document.querySelectorAll<HTMLElement>('.van-overlay')].filter(isOpen)
  const [top] = overlays.sort((one, other) => Number(other.style.zIndex) - Number(one.style.zIndex))
  const dialogButton = top?.nextElementSibling?.querySelector<HTMLElement>('.van-dialog__cancel, .van-dialog__confirm')
  const target = dialogButton ?? top
  target?.click()
  return Boolean(target)
}

const isOpen = (overlay: HTMLElement) => overlay.offsetWidth > 0 && !overlay.className.includes('-leave-')
