/** Checks all that needs no browser, or one area and the types of all: `npm run check`, `npm run check -- repairs`. */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, rmSync } from 'node:fs'

const words = process.argv.slice(2)
export const options = words.filter((word) => word.startsWith('-'))
export const [area] = words.filter((word) => !options.includes(word))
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
