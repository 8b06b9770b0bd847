import * as chatApi from '../api/chatApi'
import { RequestError } from '../api/endpoint'
import { isCurrent, uuid, who, type Id } from './session'

/** What waits for the user in the current company, or nothing if either is another one before the answer comes. */
export async function loadCounters(
  source: chatApi.RedDotQuery['source'],
  menuIds: Id[],
): Promise<chatApi.RedDotCounters | undefined> {
  const asked = who()
  const ask = () =>
    chatApi.getEmpRedDotsCount({
      ...asked,
      uuid: uuid.value,
      tmp: menuIds,
      notice_type: '员工端',
      source,
      appType: 1,
      ...(source === 'yuangong_home' && { messageType: 4 }),
    })
  const counters = await ask().catch((error) => {
    // One lost answer would look as if nothing waited.
    if (error instanceof RequestError && error.isCutOff) return ask()
    throw error
  })
  return isCurrent(asked) ? counters : undefined
}
