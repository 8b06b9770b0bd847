import { showToast } from 'vant'
import { useNavigation } from '../platform/hooks'

/**
 * Confirms a success, leaves the user a moment to read it, and goes back, or wherever else the way leads.
 * To be awaited, so that the button stays busy.
 */
export function useLeaveWith() {
  const { navigateBack } = useNavigation()
  return async (message = '操作成功', way: number | (() => Promise<void>) = 1) => {
    showToast(message)
    await new Promise((resolve) => setTimeout(resolve, 1000))
    await (typeof way === 'number' ? navigateBack(way) : way())
  }
}
