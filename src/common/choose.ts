import { ActionSheet } from 'vant'
import 'vant/es/action-sheet/style'
import { createApp, h, ref, watch } from 'vue'
import { closeWithSheetOn } from '../screens/sheets'
import { topScreen } from '../screens/stack'

/**
 * Offers a few ways to go on, and answers which one the user takes, if any. It closes with the sheet that it was opened from,
 * and when another screen comes on top, and doesn't open where that has happened already to the screen that it belongs to.
 */
export function choose<Option extends string>(options: Option[], screen = topScreen.value): Promise<Option | undefined> {
  if (screen !== topScreen.value) return Promise.resolve(undefined)
  return new Promise((resolve) => {
    const show = ref(true)
    const stop = watch(topScreen, () => (show.value = false))
    const sheet = createApp(() =>
      h(ActionSheet, {
        show: show.value,
        actions: options.map((name) => ({ name, callback: () => resolve(name) })),
        cancelText: '取消',
        closeOnClickAction: true,
        transitionAppear: true,
        teleport: 'body',
        'onUpdate:show': () => (show.value = false),
        onClosed() {
          resolve(undefined)
          stop()
          sheet.unmount()
        },
      }),
    )
    closeWithSheetOn(screen, sheet)
    sheet.mount(document.createElement('div'))
  })
}
