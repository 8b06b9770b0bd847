import { nextTick } from 'vue'
import { isCutOff } from '../api/endpoint'
import { findScreen } from '../platform/hooks'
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
    finish: (entry: Entry) => unknown
    /** What else follows once the record has been read, such as clearing its mark. */
    follow?: () => unknown
  },
) {
  const screen = findScreen()
  let sent: { entry: Entry; before: number } | undefined

  const [add, adding, finishLate] = useAction(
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
      sent = undefined
      record.finish(mine)
      await record.read()
      record.follow?.()
    },
    async () => {
      const couldRead = await record.read()
      await nextTick() // Until then, a component holds the record from before.
      if (!couldRead || !sent || record.count(sent.entry) <= sent.before) return couldRead
      const { entry: arrived } = sent
      sent = undefined
      await finishLate(() => record.finish(arrived))
      record.follow?.()
      return true
    },
    entry,
  )
  return [add, adding] as const
}
