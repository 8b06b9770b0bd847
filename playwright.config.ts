import { defineConfig, devices } from '@playwright/test'
import { chromiumPath } from './e2e/browser'

// The tests count days like the phones and the back end, also when it is still yesterday here.
process.env.TZ = 'Asia/Shanghai'

// Next to the port of `npm start`, which may be running.
const port = Number(process.env.PORT ?? 5173) + 1
const addressOf = (port: number) => `http://localhost:${port}`
const serve = (port: number, config: string) => ({
  command: `node e2e/serve.ts ${config}`,
  env: { PORT: String(port) },
  url: addressOf(port),
  reuseExistingServer: false,
  timeout: 300_000,
})

export default defineConfig({
  testDir: 'e2e',
  // What works ends long before. On a machine with much else to do it still has to.
  timeout: 180_000,
  expect: { timeout: 20_000 },
  fullyParallel: true,
  workers: '75%',
  retries: process.env.CI ? 1 : 0,
  use: {
    ...devices['Pixel 7'],
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    actionTimeout: 20_000,
    launchOptions: { executablePath: await chromiumPath() },
  },
  projects: [
    { name: 'app', testIgnore: 'stack/**', use: { baseURL: addressOf(port) } },
    { name: 'stack', testMatch: 'stack/*.spec.ts', use: { baseURL: addressOf(port + 1) } },
  ],
  webServer: [serve(port, 'vite.config.ts'), serve(port + 1, 'e2e/stack/vite.config.ts')],
})
