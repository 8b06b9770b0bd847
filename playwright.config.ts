import { defineConfig, devices } from '@playwright/test'
import { chromiumPath } from './e2e/browser'

// Next to the port of `npm start`, which may be running.
const port = Number(process.env.PORT ?? 5173) + 1
const url = `http://localhost:${port}`

export default defineConfig({
  testDir: 'e2e',
  timeout: 20_000,
  fullyParallel: true,
  workers: '75%',
  use: {
    ...devices['Pixel 7'],
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    baseURL: url,
    launchOptions: { executablePath: await chromiumPath() },
  },
  webServer: { command: 'npm run build && npx vite preview', env: { PORT: String(port), TZ: 'Asia/Shanghai' }, url, reuseExistingServer: false },
})
