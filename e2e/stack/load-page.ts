/*
 * Resolves a path to its options from the page table and a component that is imported only when
 * asked for.
 */
import type { Component } from 'vue'
import type { Page } from '../../src/screens/table/load-page'
import { pages, type PagePath } from '../../src/screens/table/page-table'

/** As on a slow network */
const slowPath = 'pages/repair/stayReceiving'

const others: Partial<Record<PagePath, () => Promise<{ default: Component }>>> = {
  'pages/repair/replaceRepair': () => import('./ChangeScreen.vue'),
  'pages/repair/listIndex': () => import('./ListScreen.vue'),
  'pages/apply/buka2': () => import('./PhotoScreen.vue'),
  'pages/attendance/daka/index': () => import('./MapScreen.vue'),
  'pages/test': () => import('./PartsScreen.vue'),
  'pages/staffet/employeeStaffet': () => import('./PeopleScreen.vue'),
  'pages/clap/clapIndex': () => import('./FeedScreen.vue'),
  'pages/patrol/patrolDetail': () => import('./PiecesScreen.vue'),
}

export async function loadPage(path: string): Promise<Page> {
  // Looks at own keys alone, so an inherited name such as `toString` is refused too, and the casts
  // below hold.
  if (!Object.hasOwn(pages, path)) throw new Error(`No such screen: ${path}`)
  if (path === slowPath) await new Promise((resolve) => setTimeout(resolve, 300))
  // A path without an entry in `others` still gets its own options from the table, but `AnyScreen`
  // as its component.
  const load = others[path as PagePath] ?? (() => import('./AnyScreen.vue'))
  return { path: path as PagePath, options: pages[path as PagePath], component: (await load()).default }
}
