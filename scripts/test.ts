/**
 * Checks everything, or one area and the types of all: `npm test`, `npm test -- repairs`.
 * What begins with a dash goes to the browser tests: `npm test -- repairs --workers=1`.
 */
import { spawnSync } from 'node:child_process'
import { area, options } from './check.ts' // It ends here if that fails.

const chosen = area ? ['--grep', `(^| )${area}/|@${area}\\b`] : []
process.exit(spawnSync('playwright', ['test', ...chosen, ...options], { stdio: 'inherit' }).status ?? 1)
