import type { EmployeeMenuItem } from '../src/api/chatApi.ts'
import type { PageUrl } from '../src/screens/table/page-table.ts'
import { register } from './registry.ts'

interface Row {
  /** By which `counterNames` of the tab knows what its badge counts */
  id: number
  /** The right to open it */
  menuId: number
  text: string
  url: PageUrl
  /** One of the tiles in `scripts/pictures.ts`, such as index3/mynotice */
  icon: string
  /** What else the search finds it by */
  parts?: string[]
}

const entries = new Map<string, EmployeeMenuItem>()

/**
 * Puts an area's functions into the all-functions tab. Any free `id` and `menuId` will do: everybody may open what their
 * `closedMenus` don't name.
 */
export function addToMenu(...rows: Row[]) {
  for (const { url, icon, parts = [], ...row } of rows) {
    const item = { ...row, url: `/${url}`, icon: `/static/${icon}.png`, subMenu: parts.map((text) => ({ text })) }
    register(entries, `the menu's item ${row.id}`, item)
  }
}

export const menu = () => [...entries.values()].toSorted((one, other) => one.id - other.id)
