import type { Page } from '../../src/load-page'
import { pages, type PagePath } from '../../src/page-table'

/** As on a slow network */
const slowPath = 'pages/repair/stayReceiving'

export async function loadPage(path: string): Promise<Page> {
  if (!Object.hasOwn(pages, path)) throw new Error(`No such screen: ${path}`)
  if (path === slowPath) await new Promise((resolve) => setTimeout(resolve, 300))
  const { default: component } = await import('./AnyScreen.vue')
  return { path: path as PagePath, options: pages[path as PagePath], component }
}
