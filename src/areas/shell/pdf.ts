/** Opens PDF documents with nothing but what the app brings: phones read them offline, and Chinese ones too. */
import 'core-js/stable' // The viewer is written for the newest browsers.
import { getDocument, PDFWorker } from 'pdfjs-dist/legacy/build/pdf.mjs'
import Worker from './pdf-worker?worker'

export type { PDFDocumentProxy } from 'pdfjs-dist'

/** Chinese character maps, fonts that documents may leave out, and decoders for scans, for older phones in plain JavaScript */
const files = import.meta.glob<string>(
  [
    '/node_modules/pdfjs-dist/cmaps/{Adobe-GB1,GB,UniGB,Adobe-CNS1,B5,CNS,ET,HK,UniCNS}*.bcmap',
    '/node_modules/pdfjs-dist/standard_fonts/*.pfb',
    '/node_modules/pdfjs-dist/wasm/{jbig2,openjpeg}{.wasm,_nowasm_fallback.js}',
  ],
  { query: '?url&no-inline', import: 'default', eager: true },
)
const addresses = new Map(Object.entries(files).map(([path, address]) => [path.split('/').at(-1), address]))

/** The worker looks for the plain decoders by itself, under their own names. */
const wasmUrl = addresses.get('jbig2_nowasm_fallback.js')!.replace(/[^/]+$/, '')

class BinaryDataFactory {
  async fetch({ filename }: { filename: string }) {
    const address = addresses.get(filename)
    if (!address) throw new Error(`No ${filename}`)
    return new Uint8Array(await (await fetch(address)).arrayBuffer())
  }
}

export function openPdf(url: string) {
  const port = new Worker()
  const loading = getDocument({
    url,
    disableRange: true, // Read whole, a document keeps all its pages when the network goes.
    worker: PDFWorker.create({ port }),
    BinaryDataFactory,
    useWorkerFetch: false,
    wasmUrl,
  })
  return {
    document: loading.promise,
    async close() {
      await loading.destroy()
      port.terminate()
    },
  }
}
