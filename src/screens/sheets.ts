import { Dialog, Popup, type PopupProps } from 'vant'
import type { App, ComponentPublicInstance } from 'vue'
import { findScreen, screenKey } from './hooks'
import type { Screen } from './stack'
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

type Sheet = ComponentPublicInstance<PopupProps> & { screen?: Screen }
/** Those that are open, in the order in which they have come up */
const openSheets = new Set<Sheet>()

/** Toasts cover nothing: they have no overlay. */
const watchShow = {
  immediate: true,
  handler(this: Sheet, shows: boolean) {
    openSheets.delete(this)
    if (!shows || !this.overlay) return
    openSheets.add(this)
    noteCovered()
  },
}

/** What was opened from a sheet closes with it, such as the wheel of one of its fields. */
const around = Symbol('the sheet around')
const closeWithSheet = {
  provide(this: Sheet) {
    return { [around]: this }
  },
  inject: { around: { from: around, default: undefined }, screen: { from: screenKey, default: undefined } },
  watch: {
    'around.show'(this: Sheet, isOpen: boolean) {
      if (!isOpen && this.show) this.$emit('update:show', false)
    },
  },
}
/** The same for what draws itself apart from the screen that it was opened from. */
export const closeWithSheetOn = (screen: Screen | undefined, app: App) =>
  app.provide(
    around,
    [...openSheets].findLast((sheet) => sheet.screen === screen),
  )

const noteSheet = {
  watch: { show: watchShow },
  unmounted(this: Sheet) {
    openSheets.delete(this)
  },
}
Object.assign(Popup, { mixins: [noteSheet, closeWithSheet] })
