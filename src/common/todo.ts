import type { PagePath } from '../screens/table/page-table'
import { navigationOf, topScreen } from '../screens/stack'

const screens = {
  workScheduleList: 'pages/arrangement/indexArrangement',
  equipmentList: 'pages/facilities/facilitiesIndex',
  cyclePlanList: 'pages/cycleplan/indexCycle',
  completed: 'pages/repair/index',
} satisfies Record<string, PagePath>

/** Opens the area that a to-do belongs to, if the app has one for it. */
export function waitThindFn({ routAddress }: { routAddress?: string }) {
  const screen = screens[routAddress as keyof typeof screens]
  if (screen) void navigationOf(topScreen.value).navigateTo(screen)
}
