import { isRefused } from '../api/endpoint'
import * as punchClockApi from '../api/punchClockApi'
import { tellOn, whileLoading } from '../common/feedback'
import { who } from '../common/session'
import type { PageUrl } from '../screens/table/page-table'
import { useNavigation, useScreen } from '../screens/hooks'
import { useButton } from './useButton'

/** Opens a form that only those need who work shifts. Everybody else reads why they get none. */
export function useShiftForm(form: PageUrl, needless: string) {
  const screen = useScreen()
  const { navigateTo } = useNavigation()
  const [open] = useButton(async () => {
    try {
      await whileLoading(() => punchClockApi.getLeaveShift(who()))
    } catch (error) {
      if (!isRefused(error)) throw error
      return tellOn(screen, needless)
    }
    await navigateTo(form)
  })
  return open
}
