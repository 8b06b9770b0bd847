/**
 * Checks everything, or one area and the types of all: `npm test`, `npm test -- repairs`.
 * What begins with a dash goes to the browser tests: `npm test -- repairs --workers=1`.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, rmSync } from 'node:fs'

const words = process.argv.slice(2)
const options = words.filter((word) => word.startsWith('-'))
const [area] = words.filter((word) => !options.includes(word))
if (area && !existsSync(`src/areas/${area}`) && !existsSync(`e2e/${area}`)) {
  console.error(`There is neither src/areas/${area} nor e2e/${area}.`)
  process.exit(1)
}

const cache = 'node_modules/.cache'
const passed = await Promise.all([
  run('prettier --check --cache .'),
  checkTypes(),
  run(`eslint --cache --cache-location ${cache}/eslint/`),
  run(`vitest run --dir src --testTimeout 60000 ${area ? `areas/${area}/ --passWithNoTests` : ''}`),
])
if (passed.includes(false)) process.exit(1)

const inBrowser = spawn('playwright', ['test', ...(area ? ['--grep', `(^| )${area}/|@${area}\\b`] : []), ...options], {
  stdio: 'inherit',
})
process.exit((await once(inBrowser, 'close'))[0] ?? 1)

/** Answers whether the command has passed. Of several at once, each has its say when it ends. */
async function run(command: string, tell = true): Promise<boolean> {
  const said: Buffer[] = []
  const child = spawn(command, { shell: true })
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (words) => said.push(words))
  const [code] = await once(child, 'close')
  if (tell) process.stdout.write(Buffer.concat(said))
  return code === 0
}

/** After a change only what it touches. In another order than usual, that finds errors where there are none. */
async function checkTypes() {
  const results = `${cache}/types.tsbuildinfo`
  const command = `vue-tsc --incremental --tsBuildInfoFile ${results}`
  if (await run(command, false)) return true
  rmSync(results, { force: true })
  return run(command)
}
