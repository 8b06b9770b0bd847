import { meetingApi } from '@/api'
import { RequestError } from '@/api/endpoint'
import type { MeetingChange } from '@/api/meetingApi'
import { say } from '@/common/feedback'
import { holdBackWhile } from '@/composables/holdBackWhile'
import { useAction } from '@/composables/useAction'
import { useScreen } from '@/screens/hooks'

/** For the button of a form that changes what a meeting is about, or who runs it: sends what was entered, and confirms it. */
export function useMeetingChange(entries: () => Omit<MeetingChange, 'id'> | undefined) {
  const screen = useScreen()
  const [save, saving] = useAction(async () => {
    const change = entries()
    if (!change) return
    if ((await meetingApi.xgMeetZtai({ id: screen.query.id!, ...change })) !== 0) throw new RequestError('修改失败')
    await say('修改成功', undefined, screen)
  })
  holdBackWhile(saving)
  return [save, saving] as const
}
