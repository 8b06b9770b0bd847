import { nextTick } from 'vue'
import { entriesOn, onEntry } from '../../screens/entries'
import { sheetsOver } from '../../screens/overlays'
import type { Screen } from '../../screens/stack'
import { lastButton } from '../../screens/taps'

/**
 * What the user has sent, for as long as nobody knows what has become of it: they may correct it meanwhile, or turn to another
 * button.
 */
export function useSentForm(screen: Screen | undefined, entries?: () => unknown) {
  /** What stands on the button that they have tapped last for it */
  let button = ''
  /** The sheets that were open when they sent it. The first holds the form: fields around it may change with the news. */
  let sheets: Element[] = []
  let sent: string | undefined
  let isCorrected = false

  const read = () => JSON.stringify([button, entries ? entries() : screen && entriesOn(screen, sheets[0])])
  /** Whether they have opened another form */
  const isElsewhere = () =>
    !!screen && sheetsOver(screen).some((sheet) => !sheets.includes(sheet) && sheet.querySelector('input, textarea'))
  const compare = () => void (isCorrected = read() !== sent || isElsewhere())

  /** Hands out how to take that back, if nothing was sent after all. */
  function noteSent() {
    const before = { sheets, sent }
    sheets = screen ? sheetsOver(screen) : []
    sent = read()
    return () => void ({ sheets, sent } = before)
  }

  /** What is read may remove the form from the screen. So it is compared before, and after each entry until then. */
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
    isSheetGone: () => sheets[0]?.isConnected === false,
  }
}
