import { globSync } from 'node:fs'
import type { PagePath } from '../src/screens/table/page-table.ts'
import { byPath } from '../src/screens/table/page-paths.ts'

/** The area that each written screen belongs to. */
export const written = byPath(
  Object.fromEntries(globSync('src/areas/*/pages/**/*.vue').map((file) => [file, file.split(/[\\/]/)[2]])),
) as Partial<Record<PagePath, string>>
