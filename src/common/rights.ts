/** What the back end has opened to the user in the current company. */
import { ref } from 'vue'
import * as noticeApi from '../api/noticeApi'
import type { MenuTab } from '../api/types'
import { findScreen, useScreen, useStay } from '../screens/hooks'
import { refuse, tellFailure } from './feedback'
import { uuid, who, type Id } from './session'

/** Whether the user may use a function. What has no menu id is the back end's to grant, too. Entries take `useEntries`. */
export async function mayOpen(menuId?: Id): Promise<boolean> {
  const answer = await noticeApi.getEmployeeMenuByUserInfo({ menuId, org_id: who().org_id }).catch(fail)
  return (typeof answer === 'string' ? answer : answer?.data) === 'true'
}

/**
 * For the entries of a screen: opens one if the user may use it, and refuses it otherwise. While a slow answer is on its way
 * they may tap another one, which counts then: `enter(menuId, () => navigateTo(url))`.
 */
export function useEntries() {
  const screen = useScreen()
  const tapHere = useStay()
  let latest: symbol

  return async (menuId: Id | undefined, open: () => unknown) => {
    const tap = (latest = Symbol())
    const hasStayed = tapHere()
    const isOpen = await mayOpen(menuId)
    if (tap !== latest) return
    if (!isOpen) refuse(screen)
    else if (hasStayed()) await open()
  }
}

/** The user has tapped something, and waits. */
function fail(error: unknown): never {
  tellFailure(error)
  throw error
}

/** Tabs that need a right each, and refuse to be chosen without it. Over a list, take `GuardedTabs`. */
export function useGuardedTabs(guarded: MenuTab[], load: () => unknown, current = ref(0)) {
  const tabs = ref(guarded)
  const screen = findScreen()

  async function checkTabs() {
    const { datalist } = await noticeApi.getHeadRed({ list: tabs.value, org_id: who().org_id, uuid: uuid.value })
    if (datalist.length) tabs.value = datalist.map((tab) => ({ ...tab, state: !!Number(tab.state) }))
  }

  let latest: symbol

  async function chooseTab(index: number) {
    const tap = (latest = Symbol())
    // The first check may still be under way, or has failed.
    if (tabs.value[index]?.state === undefined) await checkTabs().catch(fail)
    if (tap !== latest) return
    if (!tabs.value[index]?.state) return refuse(screen)
    current.value = index
    load()
  }

  return { tabs, current, checkTabs, chooseTab }
}
