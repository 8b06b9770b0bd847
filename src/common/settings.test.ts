import { expect, test, vi } from 'vitest'
import { resolveConfig } from 'vite'

test('a build for phones takes only addresses that encrypt what is sent there', { timeout: 60_000 }, async () => {
  const address = 'https://staff.example.com'
  const needed = ['VITE_PRODUCTION_API_BASE', 'VITE_ADMIN_API_BASE', 'VITE_CASH_OUT_API_BASE', 'VITE_H5_URL']
  const addresses = Object.fromEntries(needed.map((name) => [name, address]))
  const build = (settings: Record<string, string>) => {
    for (const [name, value] of Object.entries({ ...addresses, VITE_API_BASE: '', ...settings })) vi.stubEnv(name, value)
    return resolveConfig({ logLevel: 'silent' }, 'build', 'phones')
  }
  await build({})
  await build({ VITE_API_BASE: 'https://test.example.com/api' })
  for (const [name, value] of [
    ['VITE_API_BASE', 'http://test.example.com/api'],
    ['VITE_CASH_OUT_API_BASE', 'http://money.example.com'],
    ['VITE_CASH_OUT_API_BASE', '/api'],
    ['VITE_SOCKET_SCHEME', 'ws:'],
  ] as const)
    await expect(build({ [name]: value })).rejects.toThrow(`${name} has to begin with`)
})
