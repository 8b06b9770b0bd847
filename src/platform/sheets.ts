import { Popup, type PopupProps } from 'vant'
import { findScreen } from './hooks'

/**
 * Sheets, dialogs and calendars lie in a layer of the screen that opens them: above its lists and bars, which take no
 * touch on them for their own, and hidden and closed with it. The panels of a dropdown menu stay on their menu.
 */
const teleport = {
  type: [String, Object],
  default: ({ overlayStyle }: PopupProps) => (overlayStyle?.position === 'absolute' ? undefined : findScreen()?.sheets),
}
Object.assign((Popup as unknown as { props: object }).props, { teleport })
