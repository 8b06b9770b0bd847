import type { Page } from '../../src/load-page'
import { pages, type PagePath } from '../../src/page-table'

/** As on a slow network */
const slowPath = 'pages/repair/stayReceiving'

/** Where components stand that are tried out by themselves */
const trials: Partial<Record<string, () => Promise<{ default: Page['component'] }>>> = {
  'pages/test': () => import('./PhotoScreen.vue'),
  'pages/attendance/daka/index': () => import('./MapScreen.vue'),
}

export async function loadPage(path: string): Promise<Page> {
  if (!Object.hasOwn(pages, path)) throw new Error(`No such screen: ${path}`)
  if (path === slowPath) await new Promise((resolve) => setTimeout(resolve, 300))
  const { default: component } = await (trials[path]?.() ?? import('./AnyScreen.vue'))
  return { path: path as PagePath, options: pages[path as PagePath], component }
}
