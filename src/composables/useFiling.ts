import { lastChange } from '../api/endpoint'
import { ask, say } from '../common/feedback'
import type { PageUrl } from '../page-table'
import { navigateTo } from '../platform/stack'
import { holdBackWhile } from './holdBackWhile'
import { isCutOff, useAction } from './useAction'

/**
 * For the button of a form that files something new: the action, and whether it runs. The way back waits for the
 * answer. If it gets lost there is no record to read: what was entered stays, the user is offered their own list, and
 * nothing is sent again without their word. Where it files more than one thing, `about` tells them apart.
 */
export function useFiling<Args extends unknown[]>(
  send: (...args: Args) => Promise<unknown>,
  ownList?: PageUrl,
  about: (...args: Args) => unknown = () => undefined,
) {
  let startedAt = 0
  const doubts = new Set<unknown>()

  const [file, filing] = useAction(async (...args: Args) => {
    const subject = about(...args)
    if (doubts.has(subject) && !(await ask('上次提交的结果未知，再次提交可能会重复。', { confirmButtonText: '再次提交' }))) return
    startedAt = performance.now()
    try {
      await send(...args)
      doubts.delete(subject)
    } catch (error) {
      if (!isCutOff(error) || lastChange < startedAt) throw error // What got lost was only read.
      doubts.add(subject)
      await offerList()
    }
  })

  async function offerList() {
    const message = '网络中断，不知道是否已经提交成功。'
    if (!ownList) return say(message)
    const wantsToSee = await ask(`${message}请先查看记录，以免重复提交。`, { confirmButtonText: '查看记录' })
    if (wantsToSee) await navigateTo(ownList)
  }

  holdBackWhile(filing)
  return [file, filing] as const
}
