/**
 * What the types of the API modules promise of each answer, for a back end that keeps no more than its word: fields that no type
 * names stay out, and those that may be missing come only every other time.
 */
import { createRequire } from 'node:module'
import type { Symbol, Type, TypeChecker, TypeReference } from 'typescript'
import * as api from '../src/api/index.ts'

const directory = `${import.meta.dirname}/../src/api/index.ts`

/** What tells whether more pages follow always comes along, like all lists: without rows nobody could try out the fields of any. */
const pageMarks = new Set(['isEndPage', 'total', 'pages', 'current', 'curPage', 'pageSize'])

let promises: ReturnType<typeof readPromises> | undefined
const calls = new Map<string, number>()

/** The answer of a path as its types have it. What is missing from it comes with the next answer to the same session. */
export function keepWord(pathname: string, session: string, data: unknown): unknown {
  const { typesOf, thin } = (promises ??= readPromises())
  const key = `${session} ${pathname}`
  const turn = calls.get(key) ?? 0
  calls.set(key, turn + 1)
  return thin(data, typesOf(pathname), turn)
}

function readPromises() {
  // The compiler takes long to load, and nobody else needs it here.
  const ts = createRequire(import.meta.url)('typescript') as typeof import('typescript')
  const program = ts.createProgram([directory], {
    strict: true,
    target: ts.ScriptTarget.ESNext,
    module: ts.ModuleKind.Preserve,
    allowImportingTsExtensions: true,
    noEmit: true,
    types: [],
  })
  const checker = program.getTypeChecker()
  const replies = repliesIn(checker, checker.getSymbolAtLocation(program.getSourceFile(directory)!)!)

  /** Endpoints may share a path, or end in the id of a record. */
  function typesOf(pathname: string): Type[] {
    const exact = replies.filter(({ path }) => path === pathname)
    return (exact.length ? exact : replies.filter(({ path }) => pathname.startsWith(path))).map(({ reply }) => reply)
  }

  function thin(value: unknown, types: Type[], turn: number): unknown {
    if (typeof value !== 'object' || value === null) return value
    const shapes = types.flatMap((type) => (type.isUnion() ? type.types : [type]))
    // Of some answers the app reads nothing.
    if (!shapes.length || shapes.some(({ flags }) => flags & (ts.TypeFlags.Any | ts.TypeFlags.Unknown))) return value
    if (Array.isArray(value)) {
      const rows = shapes.filter((type) => checker.isArrayType(type))
      const rowTypes = rows.flatMap((type) => checker.getTypeArguments(type as TypeReference))
      return value.map((row, index) => thin(row, rowTypes, turn + index))
    }
    let choice = turn
    const fields = Object.entries(value).flatMap(([name, field]) => {
      const promised = shapes.flatMap((type) => checker.getPropertyOfType(type, name) ?? [])
      // What one of the endpoints that share a path is promised is never missing.
      const mayBeMissing =
        !Array.isArray(field) && !pageMarks.has(name) && promised.every(({ flags }) => flags & ts.SymbolFlags.Optional)
      if (!promised.length || (mayBeMissing && choice++ % 2)) return []
      return [[name, thin(field, promised.map(checker.getTypeOfSymbol), turn)]]
    })
    return Object.fromEntries(fields)
  }

  return { typesOf, thin }
}

/** The answer of each endpoint, by its path */
function repliesIn(checker: TypeChecker, modules: Symbol): { path: string; reply: Type }[] {
  return checker.getExportsOfModule(modules).flatMap((module) =>
    checker.getExportsOfModule(checker.getAliasedSymbol(module)).flatMap((endpoint) => {
      const { path } = (api as unknown as Record<string, Record<string, { path?: string }>>)[module.name][endpoint.name] ?? {}
      const reply = checker.getTypeArguments(checker.getTypeOfSymbol(endpoint) as TypeReference)?.at(-1)
      return path && reply ? [{ path, reply }] : []
    }),
  )
}
