import { Dialog, Popup, type PopupProps } from 'vant'
import { nextTick, type App, type ComponentPublicInstance, type Ref } from 'vue'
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
// Whoever hears the screen goes by what is in a sheet, not by what lies around it.
const overlayProps = { type: Object, default: () => ({ tabindex: -1, 'aria-hidden': true }) }
setProps(Popup, { teleport, overlayProps })
// A notification that opens another screen counts as a way through the history too. The way back closes them by itself.
setProps(Dialog, { closeOnPopstate: Boolean })

type Sheet = ComponentPublicInstance<PopupProps> & {
  screen?: Screen
  popupRef: Ref<HTMLElement | undefined>
  /** What had the focus before */
  opener?: HTMLElement
}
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

/**
 * Screen readers call a sheet by its title, by what it says, or by the button that has opened it, and read on in it. The focus
 * returns once it has closed.
 */
const titles = [
  'h2, .van-dialog__header, .van-picker__title, .van-action-sheet__header, .van-calendar__header-title',
  '.van-dialog__message',
]
const typedInto = 'textarea, input:not([readonly])'
let named = 0

const readAloud = {
  watch: {
    show: {
      immediate: true,
      async handler(this: Sheet, shows: boolean) {
        if (!this.overlay) return
        const before = document.activeElement
        await nextTick()
        const sheet = this.popupRef.value
        if (!sheet) return
        if (!shows) {
          // A keyboard that came up again would cover what the user turns to.
          if (sheet.contains(before) && !this.opener?.matches(typedInto)) this.opener?.focus({ preventScroll: true })
          return
        }
        const title = [...titles.map((kind) => sheet.querySelector(kind)), before].find(
          (title) => title?.textContent || title?.ariaLabel,
        )
        if (title && title !== document.body) sheet.setAttribute('aria-labelledby', (title.id ||= `sheet-${++named}`))
        sheet.setAttribute('aria-modal', 'true')
        sheet.querySelector(':scope > .van-popup__close-icon')?.setAttribute('aria-label', '关闭')
        this.opener = before instanceof HTMLElement ? before : undefined
        if (!sheet.contains(document.activeElement)) sheet.focus({ preventScroll: true })
      },
    },
  },
}

Object.assign(Popup, { mixins: [noteSheet, closeWithSheet, readAloud] })
