import { getForce } from '../api/userApi'
import { openAddress } from '../platform/links'
import { installedApp, onPhone } from '../platform/system'
import { askDirectly } from './direct'
import { ask } from './feedback'
import { h5BaseUrl } from './settings'

/** The version of the app on this phone, and the latest one that the stores have */
export async function findVersions() {
  const { id, version } = await installedApp()
  const { data } = await askDirectly<{ edition_number?: string }>(getForce, { app_type: 1 })
  const latest = data?.edition_number ?? ''
  return { id, version, latest, isOld: latest.localeCompare(version, undefined, { numeric: true }) > 0 }
}

/** Offers a newer version of the app, if the stores have one. */
export async function checkUpdater() {
  if (!onPhone) return
  const { id, latest, isOld } = await findVersions()
  if (!isOld) return
  if (!(await ask(`发现新版本${latest}，是否现在更新？`, { confirmButtonText: '去更新' }))) return
  // Only Android knows this kind of address.
  if (!(await openAddress(`market://details?id=${id}`))) await openAddress(`${h5BaseUrl}/#/pages/h5goTo/h5appDownYg`)
}
