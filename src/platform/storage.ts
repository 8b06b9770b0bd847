import { KeychainAccess, SecureStorage } from '@aparajita/capacitor-secure-storage'
import { Preferences } from '@capacitor/preferences'
import { shallowReactive } from 'vue'
import { system } from './system'

/** Where the texts outlive the app. */
interface Store {
  keys(): Promise<string[]>
  getItem(key: string): Promise<string | null>
  setItem(key: string, text: string): Promise<void>
  removeItem(key: string): Promise<void>
}

const browser: Store = {
  keys: async () => Object.keys(localStorage),
  getItem: async (key) => localStorage.getItem(key),
  setItem: async (key, text) => localStorage.setItem(key, text),
  removeItem: async (key) => localStorage.removeItem(key),
}

const preferences: Store = {
  keys: async () => (await Preferences.keys()).keys,
  getItem: async (key) => (await Preferences.get({ key })).value,
  setItem: (key, value) => Preferences.set({ key, value }),
  removeItem: (key) => Preferences.remove({ key }),
}

/** Backups carry an iPhone's preferences to other phones. What its keychain holds for this phone alone stays there. */
const store = { web: browser, android: preferences, ios: SecureStorage }[system]

async function openKeychain() {
  await SecureStorage.setDefaultKeychainAccess(KeychainAccess.afterFirstUnlockThisDeviceOnly)
  // It outlives the app: whoever installs that again starts anew.
  if (await preferences.getItem('installed')) return
  await SecureStorage.clear()
  await preferences.setItem('installed', 'yes')
}

const texts = shallowReactive(new Map<string, string>())

/** Reads all that the phone keeps, so that screens can read it at once from then on. */
export async function loadStorage() {
  if (system === 'ios') await openKeychain()
  const read = async (key: string) => [key, (await store.getItem(key)) ?? ''] as const
  for (const [key, text] of await Promise.all((await store.keys()).map(read))) texts.set(key, text)
  addEventListener('storage', followOtherTab)
}

/** In a browser, signing in or out and changing the company count for all tabs. */
function followOtherTab({ key, newValue }: StorageEvent) {
  if (key === null) texts.clear()
  else if (newValue === null) texts.delete(key)
  else texts.set(key, newValue)
}

/** What the phone keeps over restarts. Reads follow changes, like a ref. */
export const storage = {
  get: (key: string) => texts.get(key),
  set(key: string, text: string) {
    texts.set(key, text)
    void store.setItem(key, text)
  },
  remove(key: string) {
    texts.delete(key)
    void store.removeItem(key)
  },
  clear(keeps: (key: string) => boolean = () => false) {
    for (const key of [...texts.keys()]) if (!keeps(key)) storage.remove(key)
  },
}
