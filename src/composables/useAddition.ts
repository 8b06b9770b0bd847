import { isCutOff } from '../api/endpoint'
import { findScreen } from '../screens/hooks'
import { useAction } from './useAction'
import { askToRepeat } from './useFiling'

/**
 * For words that join others on a record, such as an instruction or a reply: the action that sends them, and whether it
 * runs. If the answer gets lost, they have got through once `count` finds more of them on the record than before. Until
 * then they may still arrive, and nothing goes out again without a question.
 */
export function useAddition<Entry>(
  /** What the form holds */
  entry: () => Entry,
  send: (entry: Entry) => Promise<unknown>,
  record: {
    /** Reads the record again, and says whether it could. */
    read: () => Promise<boolean>
    /** How often it holds the same of the user's */
    count: (entry: Entry) => number
    /** Empties the form, and closes it. */
    finish: () => unknown
    /** What else follows a success, such as clearing its mark. */
    follow?: () => unknown
  },
) {
  const screen = findScreen()
  let sent: { entry: Entry; before: number } | undefined

  return useAction(
    async () => {
      if (sent && !(await askToRepeat(screen))) return
      const mine = entry()
      sent = { entry: mine, before: record.count(mine) }
      try {
        await send(mine)
      } catch (error) {
        if (!isCutOff(error)) sent = undefined
        throw error
      }
    },
    {
      read: record.read,
      isDone: () => sent && record.count(sent.entry) > sent.before,
      close() {
        sent = undefined
        record.follow?.()
      },
      finish() {
        record.finish()
        return record.read()
      },
      entries: entry,
    },
  )
}
