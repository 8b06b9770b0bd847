/** Serves the app that a Vite configuration describes. Builds it first, unless it stands there as it is now. */
import { createHash } from 'node:crypto'
import { existsSync, globSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { build, preview } from 'vite'

const configFile = process.argv[2]!
const outDir = `node_modules/.cache/e2e/${configFile.replaceAll('/', '-')}`
const common = { configFile, logLevel: 'error', build: { outDir, emptyOutDir: true } } as const

const stampFile = `${outDir}.stamp`
const stamp = stampOf([
  'index.html',
  'package-lock.json',
  'vite.config.ts',
  '.env*',
  'src/**',
  'public/**',
  'e2e/stack/**',
  'sample/*.ts',
])
if (!existsSync(stampFile) || readFileSync(stampFile, 'utf8') !== stamp) {
  rmSync(stampFile, { force: true })
  await build(common)
  writeFileSync(stampFile, stamp)
}
await preview(common)

/** Differs whenever one of the files does, or a setting that comes from outside. */
function stampOf(patterns: string[]) {
  const hash = createHash('sha256')
  for (const file of globSync(patterns).toSorted()) if (statSync(file).isFile()) hash.update(file).update(readFileSync(file))
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('VITE_'))
  return hash.update(JSON.stringify(settings)).digest('hex')
}
