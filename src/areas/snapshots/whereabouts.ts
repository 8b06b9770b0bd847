import { showAuthTipModal } from '@/common/permissionTips'
import { getPosition, toGcj02 } from '@/platform/position'
import { PhoneError } from '@/platform/system'

/** Where the phone is, as Chinese maps have it, or nothing where the user or the phone won't say. */
export async function findWhereabouts() {
  if (!(await showAuthTipModal('android.permission.ACCESS_FINE_LOCATION'))) return
  try {
    return await toGcj02(await getPosition())
  } catch (error) {
    if (!(error instanceof PhoneError)) throw error
  }
}
