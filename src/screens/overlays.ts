import { topScreen, type Screen } from './stack'

/**
 * Closes what lies open over the screen by its cancelling button or cross, or as a tap beside it does.
 * Answers whether there was something, if only what closes already: whoever goes back just then means that too. A sheet
 * whose fields are on their way stays, and leaves the way back to its screen.
 */
export function closeOverlay(): boolean {
  // What has closed for the screen on top to come is none of its own.
  const hasJustCome = performance.now() - (topScreen.value?.freshSince ?? 0) < closingTime
  const overlays = [...document.querySelectorAll<HTMLElement>('.van-overlay')].filter(
    (overlay) => isOpen(overlay) && !(hasJustCome && isClosing(overlay)),
  )
  const [top] = overlays.sort((one, other) => Number(other.style.zIndex) - Number(one.style.zIndex))
  const button = top?.nextElementSibling?.querySelector<HTMLElement>(
    '.van-dialog__cancel, .van-dialog__confirm, [aria-label="关闭"]',
  )
  if (top && !isClosing(top)) (button ?? top).click()
  return Boolean(top)
}

const closingTime = 500
const isClosing = (overlay: HTMLElement) => overlay.className.includes('-leave-')
const isOpen = (overlay: HTMLElement) => overlay.offsetWidth > 0 && !overlay.closest('.covered, [inert]')

/** The sheets and dialogs of a screen that lie open over it */
export const sheetsOver = ({ sheets }: Screen) =>
  [...sheets.querySelectorAll('.van-popup')].filter((sheet) => sheet.getClientRects().length)
