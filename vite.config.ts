import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import icons from 'unplugin-icons/vite'
import iconNames from 'unplugin-icons/resolver'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'
import { backEnd } from './sample/plugin.ts'

// Each worktree whose servers run at the same time needs a PORT of its own.
const address = { port: Number(process.env.PORT ?? 5173), strictPort: true }

export default defineConfig({
  plugins: [
    vue(),
    components({ dirs: [], resolvers: [VantResolver(), iconNames({ enabledCollections: ['ph'] })], dts: false }),
    icons({ compiler: 'vue3', scale: 1 }),
    backEnd(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  server: address,
  preview: address,
  build: {
    chunkSizeWarningLimit: 600, // The PDF viewer's, which only its own screen loads
    // All that every start needs in one file: otherwise each Vant component in it becomes a request of its own.
    rolldownOptions: { output: { codeSplitting: { groups: [{ name: 'start', tags: ['$initial'] }] } } },
  },
})
