/**
 * Checks everything, or one area and the types of all: `npm test`, `npm test -- repairs`.
 * What begins with a dash goes to the browser tests: `npm test -- repairs --workers=1`.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync } from 'node:fs'

const words = process.argv.slice(2)
const options = words.filter((word) => word.startsWith('-'))
const [area] = words.filter((word) => !options.includes(word))
if (area && !existsSync(`src/areas/${area}`) && !existsSync(`e2e/${area}`)) {
  console.error(`There is neither src/areas/${area} nor e2e/${area}.`)
  process.exit(1)
}

const checks = [
  ['prettier', '--check', '--cache', '.'],
  ['vue-tsc'],
  ['eslint', '--cache', '--cache-location', 'node_modules/.cache/eslint/'],
  ['vitest', 'run', '--dir', 'src', ...(area ? [`areas/${area}/`, '--passWithNoTests'] : [])],
]
const browserTests = ['playwright', 'test', ...(area ? ['--grep', `(^| )${area}/|@${area}\\b`] : []), ...options]

const passed = await Promise.all(checks.map((command) => run(command, 'pipe')))
process.exit(passed.every(Boolean) && (await run(browserTests, 'inherit')) ? 0 : 1)

/** Answers whether the command has passed. Of several at once, each has its say when it ends. */
async function run([command, ...args]: string[], output: 'pipe' | 'inherit') {
  const child = spawn(command!, args, { stdio: ['ignore', output, output] })
  const said: Buffer[] = []
  for (const stream of [child.stdout, child.stderr]) stream?.on('data', (words) => said.push(words))
  const [code] = await once(child, 'close')
  process.stdout.write(Buffer.concat(said))
  return code === 0
}
