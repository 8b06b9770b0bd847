/** Prints by area how many screens of the page table are written, and which are missing. */
import { areas } from '../src/screens/table/page-table.ts'
import { written } from './written.ts'

const rows = Object.entries(areas).map(([area, screens]) => ({ area, paths: Object.keys(screens) }))
const isMissing = (path: string) => !(path in written)
const count = (paths: string[]) => `${paths.length - paths.filter(isMissing).length} of ${paths.length}`

for (const { area, paths } of rows) {
  console.log(count(paths).padEnd(10), area)
  for (const path of paths.filter(isMissing)) console.log(' '.repeat(12), path)
}
console.log(`\n${count(rows.flatMap(({ paths }) => paths))} screens are written.`)
