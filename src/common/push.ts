import { deletePushAlias, onNotification, setPushAlias } from '../platform/push'
import { playSound, vibrate } from '../platform/signals'
import { openLink } from '../platform/stack'
import { userData } from './session'
import { adminBaseUrl } from './settings'

/** Sends notifications for the signed-in user to this phone: after the login, and at each launch. */
export async function registerPush() {
  const userId = userData.value?.userId
  if (userId) await setPushAlias(`JG_${userId}`).catch(() => {})
}

/** Ends them. Logging out goes on even if it fails. */
export async function unregisterPush() {
  await deletePushAlias().catch(() => {})
}

export const listenToNotifications = () => onNotification(signal, open)

function signal() {
  void vibrate(2000)
  const { origin } = new URL(adminBaseUrl, location.href)
  setTimeout(playSound(`${origin}/static/media/tx.e3598bf6.mp3`), 15_000)
}

function open(extras: string) {
  try {
    const { toUrl } = JSON.parse(extras)
    if (toUrl) void openLink(toUrl)
  } catch {
    // What comes with a notification need not be for the app.
  }
}
