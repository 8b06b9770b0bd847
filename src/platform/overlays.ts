import type { Screen } from './stack'

/**
 * Closes what lies open over the screen by its cancelling button or cross, or as a tap beside it does.
 * Answers whether there was something. A sheet whose fields are on their way stays, and leaves the way back to its screen.
 */
export function closeOverlay(): boolean {
  const overlays = [...document.querySelectorAll<HTMLElement>('.van-overlay')].filter(isOpen)
  const [top] = overlays.sort((one, other) => Number(other.style.zIndex) - Number(one.style.zIndex))
  const button = top?.nextElementSibling?.querySelector<HTMLElement>(
    '.van-dialog__cancel, .van-dialog__confirm, [aria-label="关闭"]',
  )
  const target = button ?? top
  target?.click()
  return Boolean(target)
}

const isOpen = (overlay: HTMLElement) =>
  overlay.offsetWidth > 0 && !overlay.className.includes('-leave-') && !overlay.closest('.covered, [inert]')

/** The sheet or dialog of a screen that lies open over it */
export const openSheet = ({ sheets }: Screen) =>
  [...sheets.querySelectorAll('.van-popup')].find((sheet) => sheet.getClientRects().length)
