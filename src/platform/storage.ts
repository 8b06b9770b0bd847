import { Preferences } from '@capacitor/preferences'
import { shallowReactive } from 'vue'
import { onPhone } from './system'

const texts = shallowReactive(new Map<string, string>())

/** Reads all that the phone keeps, so that screens can read it at once from then on. */
export async function loadStorage() {
  const keys = onPhone ? (await Preferences.keys()).keys : Object.keys(localStorage)
  const read = async (key: string) => (onPhone ? (await Preferences.get({ key })).value : localStorage.getItem(key)) ?? ''
  for (const [key, text] of await Promise.all(keys.map(async (key) => [key, await read(key)] as const))) texts.set(key, text)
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
    if (onPhone) void Preferences.set({ key, value: text })
    else localStorage.setItem(key, text)
  },
  remove(key: string) {
    texts.delete(key)
    if (onPhone) void Preferences.remove({ key })
    else localStorage.removeItem(key)
  },
  clear() {
    texts.clear()
    if (onPhone) void Preferences.clear()
    else localStorage.clear()
  },
}
