import { runnerImport, type Plugin, type PreviewServer, type ViteDevServer } from 'vite'

/** Serves the sample back end on the port of Vite's development and preview servers. */
export function backEnd(): Plugin {
  return {
    name: 'back-end',
    async configureServer(server) {
      const files = await mount(server)
      // What is made up or answered anew starts the server again.
      server.config.configFileDependencies.push(...files)
      server.watcher.on('add', (file) => file.startsWith(import.meta.dirname) && server.restart())
    },
    async configurePreviewServer(server) {
      await mount(server)
    },
  }
}

async function mount(server: ViteDevServer | PreviewServer): Promise<string[]> {
  const { module, dependencies } = await runnerImport<typeof import('./server.ts')>(`${import.meta.dirname}/server.ts`)
  module.mount(server)
  return dependencies
}
