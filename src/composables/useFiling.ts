import { ref } from 'vue'
import { isCutOff, isRefused, lastOwnChange } from '../api/endpoint'
import { ask, say, tellFailure, tellOn } from '../common/feedback'
import type { PageUrl } from '../screens/table/page-table'
import { findScreen, useNavigation, useReread } from '../screens/hooks'
import type { Screen } from '../screens/stack'
import { holdBackWhile } from './holdBackWhile'
import { useButton } from './useButton'

interface FilingOptions<Args extends unknown[]> {
  /** Takes away the sheet that the form is, before the list opens. What was entered stays in it. */
  close?: () => void
  /** Where the form files more than one thing, which of them is in doubt */
  about?: (...args: Args) => unknown
}

/** Before something goes out again that may have been filed already */
export const askToRepeat = (screen?: Screen) =>
  ask('上次提交的结果未知，再次提交可能会重复。', { confirmButtonText: '再次提交' }, screen)

/**
 * For the button by which the user submits a form, and so files something new: the action, and whether it runs. The way
 * back waits for the answer. If it gets lost there is no record to read: what was entered stays, the user is offered their
 * own list, and nothing is sent again without their word. If the back end refuses it, what there was to choose may have
 * changed: the screen reads that again. What `ChainFields` has filled in only after the tap, the user sees before it goes out.
 */
export function useFiling<Args extends unknown[]>(
  send: (...args: Args) => Promise<unknown>,
  ownList?: PageUrl | (() => PageUrl),
  { close, about }: FilingOptions<Args> = {},
) {
  const screen = findScreen()
  const reread = useReread()
  const { navigateTo } = useNavigation()
  let startedAt = 0
  const doubts = new Set<unknown>()
  const sending = ref(false)

  const [file, filing] = useButton(async (...args: Args) => {
    if (await screen?.choosing) return tellOn(screen, '已自动填写相关选项，请核对后再提交')
    const subject = about?.(...args)
    if (doubts.has(subject) && !(await askToRepeat(screen))) return
    startedAt = performance.now()
    try {
      await sendHeldBack(args)
      if (lastOwnChange >= startedAt) doubts.delete(subject) // Otherwise nothing was sent, as something was missing.
    } catch (error) {
      if (lastOwnChange < startedAt) throw error // Nothing was sent: a reading before that has failed.
      if (isCutOff(error)) {
        doubts.add(subject)
        await offerList()
      } else if (isRefused(error)) {
        tellFailure(error)
        await reread()
      } else throw error
    }
  })

  async function sendHeldBack(args: Args) {
    sending.value = true
    try {
      await send(...args)
    } finally {
      sending.value = false
    }
  }

  async function offerList() {
    const message = '网络中断，不知道是否已经提交成功。'
    if (!ownList) return say(message, undefined, screen)
    const wantsToSee = await ask(`${message}请先查看记录，以免重复提交。`, { confirmButtonText: '查看记录' }, screen)
    if (!wantsToSee) return
    close?.()
    await navigateTo(typeof ownList === 'function' ? ownList() : ownList)
  }

  holdBackWhile(sending)
  return [file, filing] as const
}
