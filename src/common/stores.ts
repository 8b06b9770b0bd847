import { appDownloads } from '../api/userApi'
import { openAddress } from '../platform/links'
import { who } from './session'

/** Opens an app's page in the phone's store. The back end counts these ways, by the app_type: 1 Tavelin, 3 the owners' app. */
export function openStore(appPackage: string, app_type: 1 | 3) {
  void openAddress(`market://details?id=${appPackage}`)
  void appDownloads({ ...who(), user_roles: 1, app_type })
}
