import { App } from '@capacitor/app'
import { Capacitor } from '@capacitor/core'
import { version } from '../../package.json'

export const system = Capacitor.getPlatform() as 'android' | 'ios' | 'web'
export const onPhone = system !== 'web'

/** The name by which the stores know the app, and its version. */
export async function installedApp(): Promise<{ id: string; version: string }> {
  return onPhone ? App.getInfo() : { id: '', version }
}

/** What the phone or its user refuses, in words for the user, who hears them even if no screen catches it. */
export class PhoneError extends Error {}
