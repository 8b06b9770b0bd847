/**
 * Prints what screens can be built from, each piece in its own words, and first in each room what most areas use:
 * `npm run parts`. `npm run parts -- date` finds pieces by their words, or else by those in their code. Of a few, or of one
 * that is called by its name, it also prints the import, what the piece takes, and a short file that uses it.
 */
import { globSync, readFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'

const rooms = [
  'components/**/*.vue',
  'styles/pieces.css',
  'composables/**/*.ts',
  'common/**/*.ts',
  'screens/{hooks,url}.ts',
  'platform/**/*.ts',
]
const few = 5
/** A piece's own words, and its name below them */
const functions = /^\/\*\*((?:(?!\*\/).)*)\*\/\nexport (?:async |function |const |class )+(\w+)/gms
const classes = /^\/\*((?:(?!\*\/).)*)\*\/\n\.([\w-]+) \{/gms
/** What begins at the start of a line, with all that is indented below, and without the comment above */
const statements = /^(?!\/\*)\S.*(?:\n(?:[ )}\]].*)?(?=\n))*/gm

const sources = new Map(
  globSync('src/**/*.{vue,ts,css}', { exclude: ['**/*.test.ts'] }).map((file) => [file, readFileSync(file, 'utf8')]),
)
const users = findUsers()
const wanted = process.argv.slice(2).map((word) => word.toLowerCase())

const files = rooms.flatMap((pattern) =>
  // What keeps the app itself running, no screen has to know.
  globSync(`src/${pattern}`, { exclude: ['**/*.test.ts', 'src/common/app/**'] }).toSorted(),
)
const pieces = files.flatMap(piecesIn)
const holdsAll = (text: string) => wanted.every((word) => text.toLowerCase().includes(word))
let found = pieces.filter(({ line, isInner }) => (wanted.length ? holdsAll(line) : !isInner))
if (!found.length) found = pieces.filter((piece) => !piece.isInner && holdsAll(codeOf(piece)))
if (!found.length) console.log(`Nothing says “${wanted.join(' ')}” of itself. Try another word, or none to see everything.`)

for (const room of new Set(found.map(({ file }) => dirname(file)))) {
  console.log(`\n${room.replace('src', '@')}`)
  const inRoom = found.filter(({ file }) => dirname(file) === room)
  for (const piece of inRoom.toSorted((one, other) => other.models.length - one.models.length)) {
    console.log(piece.line)
    if (wanted.length && (found.length <= few || wanted.includes(piece.name.toLowerCase()))) explain(piece)
  }
}

type Piece = ReturnType<typeof pieceOf>

function piecesIn(file: string): Piece[] {
  const text = sources.get(file)!
  if (!file.endsWith('.vue')) {
    const found = text.matchAll(file.endsWith('.css') ? classes : functions)
    return [...found].map(([, comment = '', name = '']) => pieceOf(file, name, comment))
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

function explain(piece: Piece) {
  const { file, name, models } = piece
  const [model = ''] = models
    .filter((user) => user.endsWith('.vue'))
    .toSorted((one, other) => sources.get(one)!.length - sources.get(other)!.length)
  const imported = file.endsWith('.vue') ? name[0]!.toUpperCase() + name.slice(1) : `{ ${name} }`
  const lines = file.endsWith('.css')
    ? [
        sources
          .get(model)
          ?.match(new RegExp(`<[^<]*\\bclass="[^"]*\\b${name}\\b[^<]*`))?.[0]
          .trim() ?? '',
      ]
    : [`import ${imported} from '${file.replace('src', '@').replace('.ts', '')}'`, ...takenBy(piece)]
  if (model) lines.push(`// as in ${model}`)
  console.log(`\n${lines.join('\n')}\n`.replaceAll(/^(?=.)/gm, '    '))
}

/** What a component is given, or how a function is called, after the types of its own that it names */
function takenBy(piece: Piece): string[] {
  const taken = piece.file.endsWith('.vue')
    ? statementsOf(piece.file).filter((code) => /\bdefine[A-Z]\w+[<(]/.test(code))
    : [codeOf(piece).match(/^.*(?:(?<=\()\n(?: .*\n)*\).*)?/)![0]]
  const types = new Set(taken.join().match(/\b[A-Z]\w+(?:Options|Props)\b/g))
  return [...[...types].flatMap(findType), ...taken]
}

/** All of a component, or what declares a function */
function codeOf({ file, name }: Piece): string {
  if (file.endsWith('.vue')) return sources.get(file)!
  return statementsOf(file).find((code) => new RegExp(`^export .*\\b${name}\\b`).test(code)) ?? ''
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

/** By file, and for functions and classes also by name: the files that use it */
function findUsers() {
  const users = new Map<string, string[]>()
  const note = (key: string, user: string) => users.set(key, [...(users.get(key) ?? []), user])
  for (const [user, text] of sources) {
    const classNames = [...text.matchAll(/\bclass="([^"]*)"/g)].flatMap(([, names = '']) => names.split(' '))
    for (const name of new Set(classNames)) note(`src/styles/pieces.css ${name}`, user)
    for (const [, names = '', from = ''] of text.matchAll(/^import (?:type )?([^']*) from '([@.][^']*)'/gm)) {
      const path = from.startsWith('@') ? from.replace('@', 'src') : join(dirname(user), from)
      const keys = path.endsWith('.vue')
        ? [path]
        : (names.match(/\w+/g) ?? []).map((name) => `${path.replace('.ts', '')}.ts ${name}`)
      for (const key of keys) note(key, user)
    }
  }
  return users
}
