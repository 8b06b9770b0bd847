/**
 * Prints what screens can be built from, by room, each piece in its own words: `npm run parts`, or only what some words
 * find, `npm run parts -- date`. A component's own words stand before its props, a function's before the function.
 */
import { globSync, readFileSync } from 'node:fs'
import { basename, dirname } from 'node:path'

const wanted = process.argv.slice(2).map((word) => word.toLowerCase())
const rooms = ['components/**/*.vue', 'composables/**/*.ts', 'common/**/*.ts', 'screens/{hooks,url}.ts', 'platform/**/*.ts']
// What keeps the app itself running, no screen has to know.
const inside = ['**/*.test.ts', 'composables/base/**', 'common/app/**']
const files = rooms.flatMap((pattern) => globSync(pattern, { cwd: 'src', exclude: inside }).toSorted())

let room = ''
for (const file of files) {
  for (const [name = '', comment = ''] of piecesIn(file)) {
    const line = `  ${name.padEnd(22)} ${comment.replaceAll(/\s*\n \* ?/g, ' ').trim()}`
    if (!wanted.every((word) => line.toLowerCase().includes(word))) continue
    if (dirname(file) !== room) console.log(`\n@/${(room = dirname(file))}`)
    console.log(line)
  }
}

function piecesIn(file: string): (string | undefined)[][] {
  const text = readFileSync(`src/${file}`, 'utf8')
  if (!file.endsWith('.vue')) {
    const functions = text.matchAll(/^\/\*\*((?:(?!\*\/).)*)\*\/\nexport (?:async |function |const |class )+(\w+)/gms)
    return [...functions].map(([, comment, name]) => [name, comment])
  }
  const comment = text.split('<script setup')[1]?.match(/^\/\*\*((?:(?!\*\/).)*)\*\/\n(?!export)/ms)?.[1]
  return [[basename(file, '.vue'), comment]]
}
