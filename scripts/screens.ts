/** Prints by folder how many screens of the page table are written, and which are missing. */
import { existsSync } from 'node:fs'
import { pages } from '../src/page-table.ts'

const paths = Object.keys(pages)
const folderOf = (path: string) => path.split('/').slice(0, -1).slice(0, 2).join('/')
const missing = (paths: string[]) => paths.filter((path) => !existsSync(`src/${path}.vue`))
const written = (paths: string[]) => `${paths.length - missing(paths).length} of ${paths.length}`

for (const folder of [...new Set(paths.map(folderOf))].sort()) {
  const screens = paths.filter((path) => folderOf(path) === folder)
  console.log(written(screens).padEnd(10), folder)
  for (const path of missing(screens)) console.log(' '.repeat(12), path)
}
console.log(`\n${written(paths)} screens are written.`)
