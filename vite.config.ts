import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import icons from 'unplugin-icons/vite'
import iconNames from 'unplugin-icons/resolver'
import components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'
import { backEnd } from './sample/plugin.ts'

// Each worktree whose servers run at the same time needs a PORT of its own.
const address = { port: Number(process.env.PORT ?? 5173), strictPort: true }

const vantStyles = readdirSync('node_modules/vant/es')
  .map((component) => `vant/es/${component}/style/index`)
  .filter((style) => existsSync(`node_modules/${style}.mjs`))

export default defineConfig({
  plugins: [
    vue(),
    components({ dirs: [], resolvers: [VantResolver(), iconNames({ enabledCollections: ['ph'] })], dts: false }),
    icons({ compiler: 'vue3', scale: 1 }),
    backEnd(),
    fontFiles(),
    oneFirstPicture(),
    wholeAddresses(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  server: address,
  preview: address,
  // Components get their imports only when compiled: found one by one, each would reload the page.
  optimizeDeps: { include: ['vant/es', 'pdfjs-dist/legacy/build/pdf.worker.min.mjs', ...vantStyles] },
  build: {
    // Cheap phones keep old web views for years. What those lack besides syntax is in platform/older-phones.ts.
    target: ['chrome80', 'ios15'],
    chunkSizeWarningLimit: 900, // The PDF viewer's, which only its own screen loads
    // All that every start needs in one file: otherwise each Vant component in it becomes a request of its own.
    rolldownOptions: {
      output: {
        codeSplitting: { groups: [{ name: 'start', tags: ['$initial'] }] },
        // The PDF viewer asks for these by their names.
        assetFileNames: ({ names }) => `assets/[name]${names[0]?.endsWith('_nowasm_fallback.js') ? '' : '-[hash]'}[extname]`,
      },
      checks: { ineffectiveDynamicImport: false }, // The home screen is part of the start on purpose.
    },
  },
})

/** How the addresses that the app calls have to begin on a phone: nothing serves it but itself, and all else is encrypted. */
const neededOnPhones = {
  VITE_PRODUCTION_API_BASE: 'https://',
  VITE_API_BASE: 'https://',
  VITE_ADMIN_API_BASE: 'https://',
  VITE_CASH_OUT_API_BASE: 'https://',
  VITE_H5_URL: 'https://',
  VITE_WECHAT_PROFILE_URL: 'https://',
  VITE_MAP_URL: 'https://',
  VITE_SOCKET_SCHEME: 'wss:',
}

const mayBeEmpty = ['VITE_API_BASE', 'VITE_WECHAT_PROFILE_URL']

function wholeAddresses(): Plugin {
  return {
    name: 'whole-addresses',
    configResolved({ mode, env }) {
      if (mode !== 'phones') return
      const faults = Object.entries(neededOnPhones)
        .filter(([name, start]) => !env[name].startsWith(start) && (env[name] || !mayBeEmpty.includes(name)))
        .map(([name, start]) => `${name} has to begin with ${start}`)
      if (faults.length) throw new Error(`Phones could not reach what they call. In .env.phones.local, ${faults.join(', ')}`)
    },
  }
}

/** Web views would otherwise draw an empty page first, while the start has arrived but not yet begun. */
function oneFirstPicture(): Plugin {
  return {
    name: 'one-first-picture',
    transformIndexHtml: {
      order: 'post',
      handler: (html) => html.replace('<script type="module"', '$& blocking="render"'),
    },
  }
}

/** Vant brings its icon font within its styles. As a file of its own it loads when the first icon needs it. */
function fontFiles(): Plugin {
  return {
    name: 'font-files',
    generateBundle(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type !== 'asset' || !file.fileName.endsWith('.css')) continue
        file.source = String(file.source).replace(/data:font\/woff2;[^,)]*,([^)]+)/g, (_, base64: string) => {
          const font = this.emitFile({ type: 'asset', name: 'icons.woff2', source: Buffer.from(base64, 'base64') })
          return `/${this.getFileName(font)}`
        })
      }
    },
  }
}
