import { shell } from '../../areas/shell/screens.ts'
import { attendance } from '../../areas/attendance/screens.ts'
import { repairs } from '../../areas/repairs/screens.ts'
import { patrols } from '../../areas/patrols/screens.ts'
import { meters } from '../../areas/meters/screens.ts'
import { fees } from '../../areas/fees/screens.ts'
import { duties } from '../../areas/duties/screens.ts'
import { work } from '../../areas/work/screens.ts'
import { plans } from '../../areas/plans/screens.ts'
import { goods } from '../../areas/goods/screens.ts'
import { finance } from '../../areas/finance/screens.ts'
import { staff } from '../../areas/staff/screens.ts'
import { incidents } from '../../areas/incidents/screens.ts'
import { records } from '../../areas/records/screens.ts'
import { notices } from '../../areas/notices/screens.ts'
import { documents } from '../../areas/documents/screens.ts'
import { snapshots } from '../../areas/snapshots/screens.ts'
import { personal } from '../../areas/personal/screens.ts'
import { rankings } from '../../areas/rankings/screens.ts'
import { rootPages, type TabPath } from './root-pages.ts'
import type { PageOptions, QueryOfRow } from './screen.ts'

/** The screens of each area, beside the root pages: a title, or a title and what else is special about the window. */
export const areas = {
  shell,
  attendance,
  repairs,
  patrols,
  meters,
  fees,
  duties,
  work,
  plans,
  goods,
  finance,
  staff,
  incidents,
  records,
  notices,
  documents,
  snapshots,
  personal,
  rankings,
}

type Areas = typeof areas
type Table = { [Area in keyof Areas]: (rows: Areas[Area]) => void }[keyof Areas] extends (rows: infer All) => void ? All : never

export type PagePath = keyof Table | keyof typeof rootPages
/** What a screen has to be handed in its address. */
export type QueryOf<Path extends PagePath> = Path extends keyof Table ? QueryOfRow<Table[Path]> : Record<string, never>
/** What can be opened on top of another screen: everything but the tabs. */
export type PageUrl = WithQuery<Exclude<PagePath, TabPath>>
export type AnyPageUrl = WithQuery<PagePath>
type WithQuery<Path extends string> = Path | `${Path}?${string}`

export const pages: Record<PagePath, PageOptions> = Object.assign({}, rootPages, ...Object.values(areas))
