/*
 * Tests the iPhone branch of the storage, with one map for the keychain and one for the
 * preferences. loadStorage copies the keychain into memory, and storage.set writes to both.
 * Calling loadStorage again plays the next start of the app, and emptying the preferences plays
 * its removal, which the keychain outlives.
 */
import { KeychainAccess } from '@aparajita/capacitor-secure-storage'
import { beforeEach, expect, test, vi } from 'vitest'
import { loadStorage, storage } from './storage'

const { keychain, preferences, access } = vi.hoisted(() => ({
  keychain: new Map<string, string>(),
  preferences: new Map<string, string>(),
  access: { value: undefined as unknown },
}))
vi.mock('./system', () => ({ system: 'ios' }))
vi.mock('@capacitor/preferences', () => ({
  Preferences: {
    get: async ({ key }: { key: string }) => ({ value: preferences.get(key) ?? null }),
    set: async ({ key, value }: { key: string; value: string }) => void preferences.set(key, value),
  },
}))
// Keeps the rest of the real module, since storage.ts and the first test both read KeychainAccess
// from it.
vi.mock('@aparajita/capacitor-secure-storage', async (original) => ({
  ...(await original<object>()),
  SecureStorage: {
    setDefaultKeychainAccess: async (chosen: unknown) => void (access.value = chosen),
    keys: async () => [...keychain.keys()],
    getItem: async (key: string) => keychain.get(key) ?? null,
    setItem: async (key: string, text: string) => void keychain.set(key, text),
    clear: async () => keychain.clear(),
  },
}))
vi.stubGlobal('addEventListener', () => {})

beforeEach(() => {
  keychain.clear()
  preferences.clear()
})

test('an iPhone keeps everything where no backup carries it to another one', async () => {
  await loadStorage()
  storage.set('uuid', 'session')
  // storage.set doesn't wait for its write, but the fake fills the map within the call.
  expect([...keychain]).toEqual([['uuid', 'session']])
  expect([...preferences.values()]).not.toContain('session')
  expect(access.value).toBe(KeychainAccess.afterFirstUnlockThisDeviceOnly)
})

test('what an iPhone has kept is there at the next start, but not once the app has been removed', async () => {
  await loadStorage()
  // The load before has left its mark in the preferences, so the next one doesn't clear the
  // keychain.
  keychain.set('uuid', 'session')
  await loadStorage()
  expect(storage.get('uuid')).toBe('session')

  preferences.clear()
  await loadStorage()
  expect(keychain.size).toBe(0)
})
