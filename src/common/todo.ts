import type { PagePath } from '../page-table'
import { navigationOf, topScreen } from '../platform/stack'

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
