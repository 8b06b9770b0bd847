/** What happens when the app starts, comes to the foreground and leaves it. */
import { watch } from 'vue'
import { appDiscoloration, getAppDotCount } from '../../api/chatApi'
import { followKeyboard, hideSplash, setGrey } from '../../platform/display'
import { inForeground } from '../../platform/phone'
import { setLauncherBadge } from '../../platform/signals'
import { askDirectly } from '../direct'
import { emit } from '../events'
import { listenToNotifications, moveNotifications } from './push'
import { getWhetherByForceLoginFun, isCurrent, signedInUser, who } from '../session'
import { productionApiBase } from '../settings'
import { tellWhoHasLeft } from '../sign-out'
import { keepSocket } from '../socket'
import { keyboard } from './store'
import { debounce } from '../timing'
import { checkUpdater } from '../updates'

export function launch() {
  setTimeout(attempt, 3000, hideSplash)
  attempt(listenToNotifications)
  attempt(checkUpdater)
  attempt(tellWhoHasLeft)
  followKeyboard((height) => Object.assign(keyboard, { isModalActive: height > 0, keyHeight: height }))

  function onForeground() {
    // Who leaves the app sees its icon, and has read or done some of what it counts.
    if (signedInUser.value) attempt(refreshBadge)
    if (!inForeground.value) return
    attempt(refreshGrey)
    if (signedInUser.value) attempt(getWhetherByForceLoginFun)
  }
  watch(inForeground, onForeground, { immediate: true })

  addEventListener('online', () => {
    // A call that was on its way when the network went may still fail.
    if (signedInUser.value) attempt(() => getWhetherByForceLoginFun().catch(getWhetherByForceLoginFun))
  })

  watch(signedInUser, (userId, before) => attempt(() => moveNotifications(userId, before)), { immediate: true })

  const listener = () => inForeground.value && signedInUser.value
  watch(listener, listenToCounters, { immediate: true })
}

/** The user hasn't asked for any of this: what fails is left out, without a word. */
function attempt(step: () => Promise<unknown>) {
  step().catch(() => {})
}

async function refreshBadge() {
  const asked = who()
  const { zcount } = await getAppDotCount({ ...asked, appType: 1 })
  if (isCurrent(asked)) await setLauncherBadge(Number(zcount ?? 0))
}

async function refreshGrey() {
  const { code } = await askDirectly(appDiscoloration, { appType: 5 }, { base: productionApiBase })
  setGrey(String(code) === '0')
}

function listenToCounters(userId: unknown, _: unknown, onCleanup: (end: () => void) => void) {
  if (!userId) return
  // Several come at once, as after a login.
  const tell = debounce(() => emit('getOwnerAppRedDotsInfo'), 300)
  const { open, close } = keepSocket(tell, tell) // Nobody has told this phone what has changed while it was closed.
  open()
  onCleanup(close)
}
