import { fileURLToPath } from 'node:url'
import { defineConfig, mergeConfig } from 'vite'
import app from '../../vite.config.ts'

/** The app as it is, but each path opens the same made-up screen. */
export default mergeConfig(
  app,
  defineConfig({
    define: { 'import.meta.env.VITE_MAP_KEY': '"k1"' },
    resolve: { alias: [{ find: /^.*\/load-page$/, replacement: fileURLToPath(new URL('load-page.ts', import.meta.url)) }] },
  }),
)
