import { meetingApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import type { MeetingChange } from '@/api/meetingApi'
import { say } from '@/common/feedback'
import { holdBackWhile } from '@/composables/holdBackWhile'
import { useAction } from '@/composables/useAction'
import { useRecord } from '@/composables/useRecord'
import { onLoad, useScreen } from '@/screens/hooks'

/**
 * For a form that changes what the meeting of the screen is about, or who runs it: the meeting, and the button that sends what was
 * entered, if that is anything, and confirms it.
 */
export function useMeetingChange(entries: () => Omit<MeetingChange, 'id'> | undefined) {
  const screen = useScreen()
  const { id = '' } = screen.query
  const { record: meeting, load, refresh } = useRecord(() => meetingApi.MeetrinDetail({ id }))
  onLoad(load)

  const [save, saving] = useAction(async () => {
    const change = entries()
    if (!change) return
    if (String(await meetingApi.xgMeetZtai({ id, ...change })) !== '0') throw new RequestError('修改失败')
    await say('修改成功', undefined, screen)
  }, refresh)
  holdBackWhile(saving)
  return { meeting, save, saving }
}
