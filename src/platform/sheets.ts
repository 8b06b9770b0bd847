import { Dialog, Popup, type PopupProps } from 'vant'
import type { ComponentPublicInstance } from 'vue'
import { findScreen } from './hooks'
import { noteCovered } from './taps'

/**
 * Sheets, dialogs and calendars lie in a layer of the screen that opens them: above its lists and bars, which take no
 * touch on them for their own, and hidden and closed with it. The panels of a dropdown menu stay on their menu.
 */
const teleport = {
  type: [String, Object],
  default: ({ overlayStyle }: PopupProps) => (overlayStyle?.position === 'absolute' ? undefined : findScreen()?.sheets),
}
const setProps = (component: unknown, props: object) => Object.assign((component as { props: object }).props, props)
setProps(Popup, { teleport })
// A notification that opens another screen counts as a way through the history too. The way back closes them by itself.
setProps(Dialog, { closeOnPopstate: Boolean })

/** Toasts cover nothing: they have no overlay. */
const watchShow = {
  immediate: true,
  handler(this: PopupProps, shows: boolean) {
    if (shows && this.overlay) noteCovered()
  },
}

/** What was opened from a sheet closes with it, such as the wheel of one of its fields. */
const around = Symbol('the sheet around')
const closeWithSheet = {
  provide(this: PopupProps) {
    return { [around]: this }
  },
  inject: { around: { from: around, default: undefined } },
  watch: {
    'around.show'(this: ComponentPublicInstance<PopupProps>, isOpen: boolean) {
      if (!isOpen && this.show) this.$emit('update:show', false)
    },
  },
}

Object.assign(Popup, { mixins: [{ watch: { show: watchShow } }, closeWithSheet] })
