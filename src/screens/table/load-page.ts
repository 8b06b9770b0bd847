import type { Component } from 'vue'
import type { PagePath } from './page-table'
import { byPath } from './page-paths'
import { openToAll, rootPages } from './root-pages'
import type { PageOptions } from './screen'

export interface Page {
  path: PagePath
  options: PageOptions
  component: Component
}

// The app starts with one of these, and must not wait for the long lists of all screens.
const rootFiles = byPath(
  import.meta.glob<Component>(
    [
      '../../areas/shell/pages/{login/login,index/index,index/indexone}.vue',
      '../../areas/personal/pages/mine/{message,mine}.vue',
    ],
    { import: 'default' },
  ),
)

const loadLists = () => Promise.all([import('./page-table'), import('./page-files')])

/** Loads the screen of a path, or fails if the page table has none there, or none for people without a session. */
export async function loadPage(path: string, isSignedIn: boolean): Promise<Page> {
  if (!isSignedIn && !openToAll.includes(path)) throw new Error(`Nobody is signed in to see ${path}`)
  if (Object.hasOwn(rootPages, path) && rootFiles[path]) {
    setTimeout(loadLists, 1000) // before the user goes on from here
    return { path: path as PagePath, options: rootPages[path as keyof typeof rootPages], component: await rootFiles[path]() }
  }
  const [{ pages }, { pageFiles }] = await loadLists()
  if (!Object.hasOwn(pages, path)) throw new Error(`No such screen: ${path}`)
  return { path: path as PagePath, options: pages[path as PagePath], component: await pageFiles[path]!() }
}
