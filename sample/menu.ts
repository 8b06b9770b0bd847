import type { EmployeeMenuItem } from '../src/api/chatApi.ts'
import type { PageUrl } from '../src/screens/table/page-table.ts'
import { register } from './registry.ts'
import type { Caller } from './serve.ts'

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
  for (const row of rows) register(entries, `the menu's item ${row.id}`, itemOf(row))
}

const itemOf = ({ url, icon, parts = [], ...row }: Row): EmployeeMenuItem => ({
  ...row,
  url: `/${url}`,
  icon: `/static/${icon}.png`,
  subMenu: parts.map((text) => ({ text })),
})

const waiting: ((caller: Caller) => Row[])[] = []
/** The same for records that wait there for one person. They stand before all else. */
export const putOnMenu = (rowsFor: (caller: Caller) => Row[]) => void waiting.push(rowsFor)

export const menu = () => [...entries.values()].toSorted((one, other) => one.id - other.id)
export const menuFor = (caller: Caller) => [...waiting.flatMap((rowsFor) => rowsFor(caller)).map(itemOf), ...menu()]
