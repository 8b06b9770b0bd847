/**
 * Prints what screens can be built from, each piece in its own words, and first in each room what most areas use:
 * `npm run parts`. `npm run parts -- date` finds pieces by words. Of a few, or of one that is called by its name, it also
 * prints the import, what the piece takes, and a short file that uses it.
 */
import { globSync, readFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'

const rooms = ['components/**/*.vue', 'composables/**/*.ts', 'common/**/*.ts', 'screens/{hooks,url}.ts', 'platform/**/*.ts']
const few = 5
/** What begins at the start of a line, with all that is indented below, and without the comment above */
const statements = /^(?!\/\*)\S.*(?:\n(?:[ )}\]].*)?(?=\n))*/gm

const sources = new Map(
  globSync('src/**/*.{vue,ts}', { exclude: ['**/*.test.ts'] }).map((file) => [file, readFileSync(file, 'utf8')]),
)
const users = findUsers()
const wanted = process.argv.slice(2).map((word) => word.toLowerCase())

const files = rooms.flatMap((pattern) =>
  // What keeps the app itself running, no screen has to know.
  globSync(`src/${pattern}`, { exclude: ['**/*.test.ts', 'src/composables/base/**', 'src/common/app/**'] }).toSorted(),
)
const found = files.flatMap(piecesIn).filter(({ line, isInner }) => {
  if (!wanted.length) return !isInner
  return wanted.every((word) => line.toLowerCase().includes(word))
})
if (!found.length) console.log(`Nothing says “${wanted.join(' ')}” of itself. Try another word, or none to see everything.`)

for (const room of new Set(found.map(({ file }) => dirname(file)))) {
  console.log(`\n${room.replace('src', '@')}`)
  const pieces = found.filter(({ file }) => dirname(file) === room)
  for (const piece of pieces.toSorted((one, other) => other.models.length - one.models.length)) {
    console.log(piece.line)
    if (wanted.length && (found.length <= few || wanted.includes(piece.name.toLowerCase()))) explain(piece)
  }
}

type Piece = ReturnType<typeof pieceOf>

function piecesIn(file: string): Piece[] {
  const text = sources.get(file)!
  if (!file.endsWith('.vue')) {
    const functions = text.matchAll(/^\/\*\*((?:(?!\*\/).)*)\*\/\nexport (?:async |function |const |class )+(\w+)/gms)
    return [...functions].map(([, comment = '', name = '']) => pieceOf(file, name, comment))
  }
  const comment = text.split('<script setup')[1]?.match(/^\/\*\*((?:(?!\*\/).)*)\*\/\n(?!export)/ms)?.[1]
  return comment ? [pieceOf(file, basename(file, '.vue'), comment)] : []
}

function pieceOf(file: string, name: string, comment: string) {
  const using = users.get(file.endsWith('.vue') ? file : `${file} ${name}`) ?? []
  // The shell starts the app and signs people in, as no other area does.
  const models = using.filter((user) => /^src.areas.(?!shell)/.test(user))
  const line = `  ${name.padEnd(22)} ${comment.replaceAll(/\s*\n \* ?/g, ' ').trim()}`
  return { file, name, line, models, isInner: using.length > 0 && !models.length }
}

function explain({ file, name, models }: Piece) {
  const isComponent = file.endsWith('.vue')
  const imported = isComponent ? name[0]!.toUpperCase() + name.slice(1) : `{ ${name} }`
  const taken = statementsOf(file).flatMap((code) => {
    if (isComponent) return /\bdefine[A-Z]\w+[<(]/.test(code) ? code : []
    // Of a function, how it is called
    return new RegExp(`^export .*\\b${name}\\b`).test(code) ? code.match(/^.*(?:(?<=\()\n(?: .*\n)*\).*)?/)![0] : []
  })
  const types = new Set(taken.join().match(/\b[A-Z]\w+(?:Options|Props)\b/g))
  const [model] = models
    .filter((user) => user.endsWith('.vue'))
    .toSorted((one, other) => sources.get(one)!.length - sources.get(other)!.length)
  const lines = [
    `import ${imported} from '${file.replace('src', '@').replace('.ts', '')}'`,
    ...[...types].flatMap(findType),
    ...taken,
    ...(model ? [`// as in ${model}`] : []),
  ]
  console.log(`\n${lines.join('\n')}\n`.replaceAll(/^(?=.)/gm, '    '))
}

function statementsOf(file: string): string[] {
  const [script = ''] = sources.get(file)!.split('<template>')
  return (script.match(statements) ?? []).map((code) => code.trim())
}

function findType(name: string): string[] {
  const declaration = new RegExp(`^(?:export )?(?:interface|type) ${name}\\b`)
  const files = [...sources.keys()].filter((file) => sources.get(file)!.includes(` ${name}`))
  return files.flatMap(statementsOf).filter((code) => declaration.test(code))
}

/** By file, and for functions also by name: the files that import it */
function findUsers() {
  const users = new Map<string, string[]>()
  for (const [user, text] of sources)
    for (const [, names = '', from = ''] of text.matchAll(/^import (?:type )?([^']*) from '([@.][^']*)'/gm)) {
      const path = from.startsWith('@') ? from.replace('@', 'src') : join(dirname(user), from)
      const keys = path.endsWith('.vue')
        ? [path]
        : (names.match(/\w+/g) ?? []).map((name) => `${path.replace('.ts', '')}.ts ${name}`)
      for (const key of keys) users.set(key, [...(users.get(key) ?? []), user])
    }
  return users
}
