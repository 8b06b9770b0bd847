import * as chatApi from '../api/chatApi'
import { isCurrent, uuid, who, type Id } from './session'

/** What waits for the user in the current company, or nothing if either is another one before the answer comes. */
export async function loadCounters(
  source: chatApi.RedDotQuery['source'],
  menuIds: Id[],
): Promise<chatApi.RedDotCounters | undefined> {
  const asked = who()
  const counters = await chatApi.getEmpRedDotsCount({
    ...asked,
    uuid: uuid.value,
    tmp: menuIds,
    notice_type: '员工端',
    source,
    appType: 1,
    ...(source === 'yuangong_home' && { messageType: 4 }),
  })
  return isCurrent(asked) ? counters : undefined
}
