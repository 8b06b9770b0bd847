/** In which company people are at work, and what they may open there */
import { employersOf, postIn, worksFor } from '../people.ts'
import type { Caller } from '../serve.ts'
import { perWorld } from '../worlds.ts'

export const mayOpen = (menuId: unknown, orgId: unknown, caller: Caller) =>
  worksFor(caller, caller.account, orgId) && !postIn(caller.account, orgId).closedMenus?.includes(Number(menuId))

/** The company in which each session works, once its user has chosen one. Some calls name none. */
const companyIn = perWorld(() => new Map<string, number>())

export const currentCompany = (caller: Caller) =>
  companyIn(caller).get(caller.uuid) ?? Number((employersOf(caller, caller.account)[0] ?? caller.person.posts[0]).orgId)

export const chooseCompany = (caller: Caller, orgId: number) => companyIn(caller).set(caller.uuid, orgId)
