/** The whole back end. Every file in the areas' folders registers what it answers. */
import { globSync } from 'node:fs'
import './approvals.ts'
import './marks.ts'
import './uploads.ts'

for (const file of globSync('*/*.ts', { cwd: import.meta.dirname })) await import(/* @vite-ignore */ `./${file}`)

export { exampleOf } from './examples.ts'
export { menu } from './menu.ts'
