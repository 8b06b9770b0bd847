import type { Page } from '@playwright/test'
import { people, type Account } from '../../sample/people'

/** Starts the app with somebody signed in. */
export const beginAs = (page: Page, account: Account) =>
  page.addInitScript((id) => {
    for (const key of ['uuid', 'admitted']) localStorage.setItem(key, `${id}-test`)
    localStorage.setItem('userData', JSON.stringify({ userId: id }))
    localStorage.setItem('orgDeta', '{"orgId":12}')
  }, people[account].id)
