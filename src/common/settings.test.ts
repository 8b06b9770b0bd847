import { expect, test, vi } from 'vitest'
import { resolveConfig } from 'vite'

test('a build for phones takes only addresses that encrypt what is sent there', { timeout: 60_000 }, async () => {
  const build = (base: string) => {
    vi.stubEnv('VITE_API_BASE', base)
    return resolveConfig({ logLevel: 'silent' }, 'build', 'phones')
  }
  vi.stubEnv('VITE_PRODUCTION_API_BASE', 'https://staff.example.com/api')
  vi.stubEnv('VITE_ADMIN_API_BASE', 'https://staff.example.com/admin')
  await expect(build('http://test.example.com/api')).rejects.toThrow('set VITE_API_BASE to an https:// address')
  await build('https://test.example.com/api')
  await build('')
})
