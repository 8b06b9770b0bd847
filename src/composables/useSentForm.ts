import { nextTick } from 'vue'
import { entriesOn, onEntry } from '../platform/entries'
import { openSheet } from '../platform/overlays'
import type { Screen } from '../platform/stack'
import { lastButton } from '../platform/taps'

/**
 * What the user has sent, for as long as nobody knows what has become of it: they may correct it meanwhile, or turn to another
 * button.
 */
export function useSentForm(screen: Screen | undefined, entries?: () => unknown) {
  /** What stands on the button that they have tapped last for it */
  let button: string | null
  /** Where they have sent it from. Around it, news may take fields away or bring others. */
  let sheet: Element | undefined
  let sent: string | undefined
  let isCorrected = false

  const read = () => JSON.stringify([button, entries ? entries() : screen && entriesOn(screen, sheet)])
  const compare = () => void (isCorrected = read() !== sent)

  function noteSent() {
    sheet = screen && openSheet(screen)
    sent = read()
  }

  /** What is read may take the form away, so what the user enters is compared at once, also while they wait for it. */
  async function compareWhile<Answer>(reading: () => Promise<Answer>): Promise<Answer> {
    compare()
    const stop = screen && onEntry(() => nextTick(compare))
    try {
      return await reading()
    } finally {
      stop?.()
    }
  }

  return {
    noteTap: () => void (button = lastButton),
    noteSent,
    compareWhile,
    isCorrected: () => isCorrected,
    isSheetGone: () => !!sheet && !sheet.isConnected,
  }
}
