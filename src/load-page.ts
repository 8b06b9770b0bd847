import type { Component } from 'vue'
import type { PageOptions, PagePath } from './page-table'
import { rootPages } from './root-pages'

export interface Page {
  path: PagePath
  options: PageOptions
  component: Component
}

// The app starts with one of these, and must not wait for the long lists of all screens.
const rootFiles = import.meta.glob<Component>(
  ['./pages/login/login.vue', './pages/index/index.vue', './pages/index/indexone.vue', './pages/mine/{message,mine}.vue'],
  { import: 'default' },
)

const loadLists = () => Promise.all([import('./page-table'), import('./page-files')])

/** Loads the screen of a path, or fails if the page table has none there. */
export async function loadPage(path: string): Promise<Page> {
  const file = `./${path}.vue`
  if (Object.hasOwn(rootPages, path) && rootFiles[file]) {
    setTimeout(loadLists, 1000) // before the user goes on from here
    return { path: path as PagePath, options: rootPages[path as keyof typeof rootPages], component: await rootFiles[file]() }
  }
  const [{ pages }, { pageFiles }] = await loadLists()
  if (!Object.hasOwn(pages, path)) throw new Error(`No such screen: ${path}`)
  const load = pageFiles[file] ?? (() => import('./platform/UnwrittenScreen.vue').then((module) => module.default))
  return { path: path as PagePath, options: pages[path as PagePath], component: await load() }
}
