/**
 * In which of their companies the user works now, on this phone and at the back end: much of what that answers goes by
 * the company of the session, not by one that the call names.
 */
import { isRefused, longestWay, mayStillArrive, RequestError } from '../api/endpoint'
import { changeCompany } from '../api/repairApi'
import type { OrgDeta } from '../api/types'
import { isCurrent, orgDeta, proDeta, stored, userData, who } from './session'

/** Whether a switch has failed or was cut off, so that the back end may be in another company than this phone. */
const isInDoubt = stored<boolean>('isCompanyInDoubt')

/** When no switch that has hung can arrive any more, counted like performance.now() from the start of the app */
let settledFrom: number | undefined

let switching: Promise<void> | undefined
let settling: Promise<void> | undefined

/** Goes on in another company, once the back end does. If that fails, the user stays where they were. */
export async function enterCompany(company: OrgDeta) {
  await settling?.catch(() => {}) // Of two such calls at once, nobody knows which comes last.
  switching = tell(company)
    .then(() => {
      orgDeta.value = company
      proDeta.value = undefined
    })
    .finally(() => (switching = undefined))
  await switching
}

/**
 * What every other call waits for, so that none is answered for the wrong company. After a lost answer the back end first
 * hears again where this phone is, and before each call as long as a switch that has hung may still arrive. What was asked in
 * a company that the user has left meanwhile isn't sent: whatever still shows it reads it anew.
 */
export async function agreeOnCompany() {
  if (switching) {
    const asked = who()
    await switching.catch(() => {})
    if (!isCurrent(asked)) throw Object.assign(new RequestError(), { lacksNetwork: true })
  }
  if (!isInDoubt.value || !orgDeta.value) return
  settling ??= tell(orgDeta.value)
    .catch(letGo)
    .finally(() => (settling = undefined))
  await settling
}

async function tell({ orgId }: OrgDeta) {
  settledFrom ??= isInDoubt.value ? longestWay : 0
  isInDoubt.value = true // also if the app closes before the answer comes
  const sentAt = performance.now()
  try {
    await changeCompany({ org_id: orgId, userId: userData.value?.userId })
  } catch (error) {
    if (mayStillArrive(error, sentAt)) settledFrom = performance.now() + longestWay
    throw error
  }
  if (performance.now() >= settledFrom) isInDoubt.value = undefined
}

/** Whoever may no longer enter their company hears of it from the calls that follow. */
function letGo(error: unknown) {
  if (!isRefused(error)) throw error
  isInDoubt.value = undefined
}
