/*
 * Checks that askWechatForCode returns a code only if the state it sent comes back with it.
 */
import { expect, test, vi } from 'vitest'
import { askWechatForCode } from './wechat'

const { auth } = vi.hoisted(() => {
  // wechat.ts reads both values as it loads, so they have to stand before the import runs.
  vi.stubEnv('VITE_WECHAT_APP_ID', 'wx1')
  vi.stubEnv('VITE_WECHAT_UNIVERSAL_LINK', 'https://www.example.com/')
  return { auth: vi.fn() }
})
vi.mock('@capgo/capacitor-wechat', () => ({
  CapacitorWechat: { auth, initialize() {}, isInstalled: () => ({ installed: true }) },
}))
vi.mock('./system', () => ({ onPhone: true, PhoneError: Error }))

test('a code counts only as the answer to what was asked', async () => {
  auth.mockImplementation(async ({ state }) => ({ code: 'own', state }))
  expect(await askWechatForCode()).toBe('own')
  // An answer without a state has to fail just like one with a wrong state.
  for (const state of ['strange', undefined]) {
    auth.mockResolvedValue({ code: 'strange', state })
    await expect(askWechatForCode()).rejects.toThrow('微信授权失败')
  }
})
