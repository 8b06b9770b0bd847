/** Notifications of the push service, by a plugin of our own in the phone projects. Browsers get none. */
import { registerPlugin, type PluginListenerHandle } from '@capacitor/core'
import { onPhone } from './system'

interface PushPlugin {
  setAlias(options: { alias: string }): Promise<void>
  deleteAlias(): Promise<void>
  addListener(event: 'received', callback: () => void): Promise<PluginListenerHandle>
  addListener(event: 'opened', callback: (notification: { extras: string }) => void): Promise<PluginListenerHandle>
}

const Push = registerPlugin<PushPlugin>('Push')

/** The name by which the back end reaches this phone from now on */
export async function setPushAlias(alias: string) {
  if (onPhone) await Push.setAlias({ alias })
}

export async function deletePushAlias() {
  if (onPhone) await Push.deleteAlias()
}

/** Tells of notifications that arrive, and of the text that the back end has put into one that the user taps. */
export async function onNotification(arrived: () => void, opened: (extras: string) => void) {
  if (!onPhone) return
  await Push.addListener('received', arrived)
  await Push.addListener('opened', ({ extras }) => opened(extras))
}
