import { deletePushAlias, onNotification, setPushAlias } from '../../platform/push'
import { playSound, setLauncherBadge, vibrate } from '../../platform/signals'
import { openLink } from '../../screens/stack'
import { tabBar } from '../../screens/tab-bar'
import { signedInUser } from '../session'
import { adminBaseUrl } from '../settings'

/**
 * The phone gets the notifications and badges of whoever is signed in, and none once they have left.
 * Before the first login the push service may not start: nobody has agreed to the privacy policy yet.
 */
export async function moveNotifications(userId: unknown, before: unknown) {
  if (userId) return setPushAlias(`JG_${userId}`)
  if (!before) return
  tabBar.badges.fill('')
  await Promise.all([deletePushAlias(), setLauncherBadge(0)])
}

export const listenToNotifications = () => onNotification(signal, open)

function signal() {
  void vibrate(2000)
  const { origin } = new URL(adminBaseUrl, location.href)
  const silence = playSound(`${origin}/static/media/tx.e3598bf6.mp3`)
  setTimeout(silence, 15_000)
}

function open(extras: string) {
  if (!signedInUser.value) return
  try {
    const { toUrl } = JSON.parse(extras)
    if (toUrl) void openLink(toUrl)
  } catch {
    // What comes with a notification need not be for the app.
  }
}
