import { reactive } from 'vue'

/** The bar under the tab screens. A screen that needs its place, like one with a sheet over everything, hides it. */
export const tabBar = reactive({ hidden: false, badges: ['', '', '', ''] })

/** Puts a count on a tab, counting from 0 at the left. No count, no badge. */
export function setTabBarBadge(index: number, count: number | undefined) {
  tabBar.badges[index] = badgeText(count)
}

export function badgeText(count: number | undefined, inFull = false): string {
  if (!(Number(count) > 0)) return '' // Some counts come as text.
  return Number(count) > 99 && !inFull ? '99+' : String(count)
}
